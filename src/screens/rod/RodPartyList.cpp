/*
 * Prepares the parties of guild members for display and draws them, in a list or singly. A
 * RodPartyRow settles from the server's record what is hidden, missing or there, and the drawing
 * reads it. RodPartyPanel draws one row with an icon for each place, and RodPartyList keeps one
 * panel for each copy its view hands it. Places are numbered through both sides, law first and
 * then chaos, in FindPlace, totalHp, wasDown and the icons alike, so that order can only be
 * changed in all of them together.
 */
#include "screens/rod/RodPartyList.h"

#include "core/Format.h"
#include "core/MsgId.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/records/Player.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/BonusFlag.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/widgets/Utility.h"

namespace Orvane {
namespace {

constexpr int SideSize = Data::Side::MemberCapacity, PlaceCount = 2 * SideSize;
constexpr int FirstOfOpponent = 1000;  // copies of the second list

enum Hidden { IsHidden = 1, IsAttackPartyHidden = 2 };  // bits of `filtering_status`

// Null where the side has fewer members than places. The pointer leads into `party` and is good
// only as long as that lives.
const NwoRodPartyMember* FindPlace(const NwoRodParty& party, int place) {
    const auto& side = place < SideSize ? party.law : party.chaos;
    const size_t index = size_t(place % SideSize);
    return index < side.size() ? &side[index] : nullptr;
}
bool IsSecret(const NwoRodPartyMember& member) { return member.filtering_status & IsHidden; }
bool IsThere(const NwoRodPartyMember& member) { return member.character.present && member.character.char_id != 0; }

}  // namespace

// A negative leaderId means none, and a hidden member is not given away as the leader. Without a
// party `units` stays null, which ShowPlace allows for.
RodPartyRow::RodPartyRow(Data::RodMember whose, bool isAttack, int32_t leaderId)
    : member(std::move(whose)),
      isAttack(isAttack),
      isLeader(leaderId >= 0 && uint32_t(leaderId) == member->user_id && !(member->filtering_status & IsHidden)),
      isOwn(member->user_id == uint32_t(Data::LocalData::Instance().userData().profile_id)) {
    const auto& party = GetParty();
    isHidden = isAttack && member->filtering_status & IsAttackPartyHidden;
    isMissing = IsEmpty();
    if (!party.present) return;
    auto made = std::make_shared<Data::Party>();
    made->ApplyRodParty(party);
    units = std::move(made);
    // Full hp is worked out for filled places only, each with the value of its own side.
    for (int place = 0; place < PlaceCount; ++place)
        if (const auto* one = FindPlace(party, place); one && IsThere(*one))
            totalHp[size_t(place)] = DataUtility::GetHP(*one, place < SideSize ? party.law_zenbel : party.chaos_zenbel);
}

// One member on each side is enough.
bool RodPartyRow::IsComplete(const NwoRodParty& party) {
    return std::ranges::any_of(party.law, IsThere) && std::ranges::any_of(party.chaos, IsThere);
}

// Places kept secret count as filled, so a party that may not be seen is not shown as missing.
bool RodPartyRow::IsEmpty() const {
    auto isSeen = [](const NwoRodPartyMember& one) { return IsThere(one) || IsSecret(one); };
    return !std::ranges::any_of(GetParty().law, isSeen) && !std::ranges::any_of(GetParty().chaos, isSeen);
}

// A side is lost when no one there has hp left and at least one of them is not marked in wasDown.
// With hp 0, 0, 0 and one marked the answer is true; with all three marked, or nobody there, it is
// false. Negative hp counts as standing.
bool RodPartyRow::HasLost(size_t side) const {
    const auto& members = side == 0 ? GetParty().law : GetParty().chaos;
    bool isLost = false;
    for (size_t i = 0; i < members.size() && i < size_t(SideSize); ++i) {
        if (!IsThere(members[i])) continue;
        if (members[i].hp != 0) return false;
        isLost |= !wasDown[side * SideSize + i];
    }
    return isLost;
}

// Either way of being hidden, by the member's attack party bit or by the party's own, gives 0.
uint32_t RodPartyRow::GetFlag() const { return isHidden || GetParty().filtering_status & IsHidden ? 0 : GetParty().bonus_flag; }

// --- One row

RodPartyPanel::RodPartyPanel(UISceneBase& screen, const RodPartyElements& elements, int copy)
    : screen(&screen), elements(elements), copy(copy) {
    MakePlaces();
}

// Does nothing while the icon scene is not there, which is why Show calls it again if the first
// icon is empty. Each full run duplicates the places, so it must not be repeated for icons that
// exist.
void RodPartyPanel::MakePlaces() {
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    if (!pool || !screen) return;
    const auto& icon = elements.icon;
    for (int place = 0; place < PlaceCount; ++place) {
        const int number = GetCopyOfPlace(place);
        const UIElementObject root = screen->DuplicateObject(icon.root, number);
        root.SetActive(true);
        root.SetParentCopy(elements.places[size_t(place / SideSize)], copy);
        const UIElementObject holder = screen->GetElement(icon.place, number);
        IconSet& made = pool->Duplicate(holder.GetSceneObject(), screen->sceneId, number);
        FitInto(holder, made.node);
        made.GetUnitIcon().GetRoot().SetActiveUIEvent(UIEventType::DisableOn, true);
        for (auto* touched : {&made.GetUnitIcon().onClick, &made.GetUnitIcon().onDisableClick})  // also who has fallen
            touched->Add(this, [this](UIEvent&) {
                if (onIconClick) onIconClick();
            });
        icons[size_t(place)] = &made.GetUnitIcon();
    }
}

void RodPartyPanel::Show(const RodPartyRow& row, bool isOpponent) {
    const NwoRodGuildMember& member = *row.member;
    const auto& party = row.GetParty();
    Get(elements.root).PlayAnimation(isOpponent ? "Opponent" : "My");
    Get(elements.root).PlayAnimation(row.isAttack ? "Attack" : "Defense");
    Get(elements.number).SetText(row.number ? std::to_string(row.number) : "");
    Get(elements.leader).SetActive(row.isLeader);
    Get(elements.you).SetActive(row.isOwn);
    Get(elements.name).SetText(member.user_name);
    Get(elements.rank).SetMessageId(MsgId::UIRodBattlePhasePlayerRank, {{"rank", member.user_rank}});
    Get(elements.strength).SetNumberToText(party.strength_value, true);
    // Rank 0 hides the icon; an absent party gets it without a look at its strength.
    const uint32_t strengthRank = party.present ? DataUtility::GetPartyRankFromStrength(party.strength_value) : 0;
    Get(elements.strengthRank).SetActive(strengthRank != 0);
    if (strengthRank) Get(elements.strengthRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(strengthRank), true));
    if (row.count) Get(elements.count).SetNumberToText(*row.count);
    else Get(elements.count).SetMessageId(MsgId::UICommonHyphen);
    for (size_t i = 0; i < elements.defeats.size(); ++i) Get(elements.defeats[i]).SetActive(int(i) < row.defeats);
    Get(elements.target).SetActive(row.target != RodPartyRow::Target::No);
    Get(elements.target).ChangeAtlasSprite(row.target == RodPartyRow::Target::Attacked ? "ui_ROD_Bg_Title02_002" : "ui_ROD_Bg_Title02_001");
    // start_side_priority counts from 1: 1 marks law, 2 marks chaos, and other values mark
    // neither.
    for (size_t side : {0u, 1u}) {
        const bool isFirst = party.start_side_priority == int32_t(side) + 1;
        Get(elements.first[side]).SetActive(isFirst);
        Get(elements.firstGround[side]).SetActive(isFirst);
    }
    Get(elements.missing).SetActive(row.isMissing);
    Get(elements.missingText).SetActive(row.isMissing);
    Get(elements.missingText).SetMessageId(MsgId::UIRodTopPartySetNoText);
    Get(elements.detail).SetButtonInteractable(row.canBeSeen);

    if (auto* flags = Global::sceneController().FindSceneBase<BonusFlagSetSceneScript>(SCENES::BonusFlagSet); flags && screen) {
        BonusFlag& flag = flags->Duplicate(screen->GetObject(elements.flag, copy), screen->sceneId, copy);
        flag.SetActive(party.present);
        // The row's constructor fills `units` for a party that is present, so it can be used here
        // without a check.
        if (party.present) flag.SetupWithEffectCheck(party.bonus_flag, row.units->GetAllCharacters(), party.filtering_status & IsHidden);
    }
    if (!icons[0]) MakePlaces();  // the icons have come since
    for (int place = 0; place < PlaceCount; ++place) ShowPlace(place, row, isOpponent);
}

void RodPartyPanel::ShowPlace(int place, const RodPartyRow& row, bool isOpponent) {
    UnitIcon* icon = icons[size_t(place)].Get();
    if (!icon) return;
    auto get = [&](uint64_t element) { return screen->GetElement(element, GetCopyOfPlace(place)); };
    const auto& ids = elements.icon;
    const NwoRodPartyMember* member = FindPlace(row.GetParty(), place);
    // GetAllCharacters has to follow the numbering of FindPlace, or the unit and its hp would
    // belong to different places.
    const auto unit = row.units ? row.units->GetAllCharacters()[size_t(place)] : nullptr;
    const bool isThere = unit && unit->isValid(), isSecret = member && IsSecret(*member);
    const int32_t total = row.totalHp[size_t(place)];
    const bool isFallen = isThere && member && member->hp == 0;
    // An empty place wears the defeat mark along with its side, once that is lost and the row asks
    // for it.
    const bool isLost = row.marksLostSides && !isThere && !isSecret && row.HasLost(size_t(place / SideSize));

    // The gauge is full for a secret or empty place, for negative hp and without a usable total;
    // otherwise 300 of 1200 gives 0.25. Testing isThere before the hp also keeps a null `member`
    // from being read.
    icon->SetActive(isThere);
    get(ids.secret).SetActive(isSecret || (isThere && row.isHidden));
    get(ids.defeat).SetActive(isLost || (isFallen && !row.wasDown[size_t(place)]));
    get(ids.gauge).SetActive(isThere || isSecret);
    get(ids.gauge).PlayAnimation(isOpponent ? "Opponent" : "My");
    get(ids.gaugeFill).SetGauge(isSecret || !isThere || member->hp < 0 || total <= 0 ? 1 : float(member->hp) / float(total));
    get(ids.element).SetActive(isSecret && member->character_element != 0);
    if (isSecret) get(ids.elementIcon).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(Element(member->character_element)));
    if (!isThere) return;
    icon->isVisibleLockIcon = false;
    icon->Setup(unit);
    icon->SetDisplayType(int(UnitIcon::StatusText::Level));
    icon->SetSpecialIcon();
    icon->SetRodSpecialIcon();
    icon->SetBonusFlagEffect(row.GetFlag());
    // A disabled icon still answers a touch, since MakePlaces listens to onDisableClick as well.
    icon->SetIntalactable(!isFallen && !row.wasDown[size_t(place)]);
}

// --- All of them

RodPartyList::RodPartyList(UISceneBase& screen, const RodPartyElements& elements, Place place, Side side)
    : screen(&screen),
      elements(elements),
      side(side),
      view(
          screen, {place.scrollRect, place.content, elements.root}, [this](int index, int copy) { ShowRow(index, copy); },
          side == Own ? 0 : FirstOfOpponent) {
    screen.eventDistributor.AddClick(elements.button, this, [this](int copy) { Tell(onChosen, copy); });
    screen.eventDistributor.AddClick(elements.detail, this, [this](int copy) { Tell(onDetail, copy); });
}

// The rows are stored before the view is told their number, as ShowRow reads them from there.
void RodPartyList::Show(std::vector<RodPartyRow> newRows) {
    rows = std::move(newRows);
    view.SetItemNum(int(rows.size()), std::exchange(isShown, true));
}

// A copy can come back for another row, so the panel is kept by copy and filled again, and its
// click handler holds the copy and not the index.
void RodPartyList::ShowRow(int index, int copy) {
    if (index < 0 || size_t(index) >= rows.size() || !screen) return;
    auto& panel = panels[copy];
    if (!panel) {
        panel = std::make_shared<RodPartyPanel>(*screen, elements, copy);
        panel->onIconClick = [this, copy] { Tell(onChosen, copy); };
    }
    panel->Show(rows[size_t(index)], side == Opponent);
}

// What it tells may show other rows.
void RodPartyList::Tell(const std::function<void(const RodPartyRow&)>& listener, int copy) {
    // Clicks are registered by element and tell only the copy, so two lists with the same elements
    // on one screen can hear each other's; a copy without a panel here is not this list's. The
    // view then says which row the copy shows now.
    const int index = panels.contains(copy) ? view.GetListIndex(copy) : -1;
    if (!listener || index < 0 || size_t(index) >= rows.size()) return;
    // Copied, because a listener that calls Show replaces `rows`, and a reference into it would
    // dangle.
    const RodPartyRow row = rows[size_t(index)];
    listener(row);
}

}  // namespace Orvane
