/*
 * Shows a party from its record: the player's line, a panel for each member place of both sides,
 * and the Zenbel of each side. Open stores the record, builds a Data::Party from it and opens the
 * page; OnOpen then fills everything from these two, so both must be set first. Find is the step
 * before for a ranking entry: it fetches the record and hands it to the caller. Pressing a
 * character or symbol leads on to its own detail screen.
 */
#include "screens/ant/PlayersBattlePartyInfoSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "scenes/PlayersBattlePartyInfo.h"
#include "screens/ant/AntUtility.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::PlayersBattlePartyInfo;
using Self = PlayersBattlePartyInfoSceneScript;

SCENE_SCRIPT(PlayersBattlePartyInfoSceneScript);

static constexpr int SideNum = 2, MemberNum = Data::Side::MemberCapacity;

void Self::Open(const NwoAntParty& party, Owner owner, std::function<void()> onClosed) {
    // Promised binds onClosed to its owner before the scene is borrowed, and the callback carries
    // it along. That is why the early return for a page already open does not call it.
    Borrow<Self>(SceneId, Owner::Nobody(), [party, end = Promised(std::move(owner), std::move(onClosed))](Self& screen) {
        if (screen.IsOpened()) return;
        screen.record = party;
        // Starting from an empty party keeps anything the new record does not fill from lingering
        // from the party shown before.
        screen.party = {};
        screen.party.ApplyAntParty(party);
        screen.OpenDetail(UICOMMONTITLEGUIDESETTINGS::TitleGuideAntPartyInfo, end);
    });
}

// The place and the score are those that the player has seen.
void Self::Find(const NwoAntRankingInfo& ranked, Owner owner, std::function<void(const NwoAntParty& party)> onFound) {
    ApiAntPartydetails api;
    api.request.profile_id = uint32_t(ranked.friend_profile.profile_id);
    Global::networkManager().Connect(api, std::move(owner), [=](ApiAntPartydetails& done) {
        // onFound is called only when a party came back. A successful answer without one returns
        // true and a failed one false, so a caller must not count on hearing from onFound.
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.party_info.present) return done.Result() == ApiCore::SUCCESS;
        // A copy is made because name, avatar, score and rank are replaced by those of the ranking
        // entry, while the rest stays as the server answered.
        NwoAntParty party = done.response->replace.party_info;
        party.player_name = ranked.friend_profile.name;
        party.avator_character_id = ranked.friend_profile.avator_character_id;
        party.score = ranked.score_point;
        party.rank = int32_t(ranked.score_rank);
        onFound(party);
        return true;
    });
}

// PartySet lends the member panels and IconSet the icons of the Zenbel. ShowMember uses PartySet
// without a fallback, so both have to stay listed here.
void Self::OnPreAwake() { Needs({SCENES::PartySet, SCENES::IconSet}); }

void Self::OnInitialize() { SetPage(Canvas_uiANTFormationParty01); }

void Self::OnOpen() {
    ShowPlayer();
    // ShowMember appends one set for each panel, so the old ones have to go before the list is
    // filled again.
    members.clear();
    FillList(Node_Members_CharaPanel, SideNum * MemberNum, [this](int panel) { ShowMember(panel); });
    for (int side = 0; side < SideNum; ++side) ShowZenbel(side);
}

void Self::ShowPlayer() const {
    constexpr Color Boosted{1, 0.34f, 0.34f, 1}, Usual{1, 1, 1, 1};
    const auto all = party.GetAllMembers();
    // A single weapon or soul symbol with the bonus, anywhere in the party, is enough to colour
    // the strength. Empty symbol places are passed over.
    const bool hasAntBonus = std::ranges::any_of(all, [](const auto& member) {
        return std::ranges::any_of(std::array{member->weaponSymbol, member->soulSymbol},
                                   [](const auto& symbol) { return symbol && symbol->status.hasAntBonus; });
    });
    GetElement(Txt_PlayerInfoPanel_PlayerNameText).SetText(StringSurrogateUtility::ToNameLine(record.player_name));
    GetElement(SAtlas_PlayerInfoPanel_CharaFace)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, record.avator_character_id).iconTextureName);
    GetElement(TxtLabel_PlayerInfoPanel_RankingNum)
        .SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01RankingNum, {{"rank", AntUtility::GetRankText(record.rank)}});
    GetElement(TxtLabel_PlayerInfoPanel_HighScoreNum)
        .SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01HighScoreNum,
                      {{"score", StringUtility::NumberToCommaSeparateString(record.score)}});
    GetElement(TxtLabel_PlayerInfoPanel_StrengthValueNum).SetNumberToText(record.correction_strength_value, true);
    GetElement(TxtLabel_PlayerInfoPanel_StrengthValueNum).SetColor(hasAntBonus ? Boosted : Usual);
    GetElement(SAtlas_PlayerInfoPanel_IconRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(record.party_rank, false));
    // The two tags exclude each other: whatever is not Law is marked as Chaos.
    GetElement(Img_Law_MainTag).SetActive(party.startingSideId == ArmyId::Law);
    GetElement(Img_Chaos_MainTag).SetActive(party.startingSideId != ArmyId::Law);
}

void Self::ShowMember(int panel) {
    constexpr int FirstSet = 400;  // of the numbers in the pool
    constexpr uint64_t Stars[] = {Img_Potential_Star1, Img_Potential_Star2, Img_Potential_Star3, Img_Potential_Star4};
    // Panels are numbered through both sides. If a side had six places, panel 8 would be side 1 (8
    // / 6), slot 2 (8 % 6).
    const Data::Side& side = party.sides[size_t(panel / MemberNum)];
    const size_t slot = size_t(panel % MemberNum);
    // A place the side does not have gets an empty member. The panel is then still set up, and
    // pressing it opens nothing.
    const auto member = slot < side.memberData.size() ? side.memberData[slot] : std::make_shared<Data::PartyMember>();
    auto& sets = *Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    // Each panel has a fixed number in the pool: panel 0 takes 400, panel 3 takes 403.
    const auto& set =
        members.emplace_back(sets.Duplicate(FirstSet + panel, GetElement(Node_CharaPanel_Place, panel), PartySet::ViewType::EditParty));
    set->SetupPartyMember(*member);
    // The type of the member pointer decides which OpenMember is called, the one for characters or
    // the one for symbols. The handler holds the member by shared pointer, which keeps it alive as
    // long as the listener.
    auto listen = [&](auto& event, auto shown) {
        event.Add(this, [this, member, shown](UIEventType type, UnitPanel&) {
            if (type == UIEventType::On || type == UIEventType::PressLong) OpenMember(*member, shown);
        });
    };
    listen(set->onCharacterEvent, &Data::PartyMember::character);
    listen(set->onWeaponEvent, &Data::PartyMember::weaponSymbol);
    listen(set->onSoulEvent, &Data::PartyMember::soulSymbol);

    const auto& unit = member->character;
    // A potential of 3 lights stars 1 to 3, as 3 is greater than 0, 1 and 2 but not than 3.
    // Without a character all four are off.
    for (int i = 0; i < int(std::size(Stars)); ++i) GetElement(Stars[i], panel).SetActive(unit && unit->potential > i);
    GetElement(Node_CharaPanel_Blast, panel).SetActive(unit != nullptr);
    GetElement(Node_CharaPanel_DBonusIcon, panel).SetActive(unit && unit->destinyBonus.isEnabled);
    // What stands above is also set for an empty place, to hide its parts; what follows reads the
    // character and needs one.
    if (!unit) return;
    GetElement(TxtLabel_Blast_TextEBLv, panel)
        .SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01EBLv, {{"level", unit->abilityLevel}});
    const bool isMost = unit->destinyBonusLevel == Data::CharacterDestinyBonus::LevelMax();
    GetElement(TxtLabel_DBonusIcon_DBonusNum, panel).SetText(isMost ? "MAX" : std::to_string(unit->destinyBonusLevel));
}

void Self::ShowZenbel(int side) const {
    // The entries stand in the order of the party's sides, Law at 0 and Chaos at 1.
    constexpr struct {
        uint64_t place, name, level;
    } Places[] = {{Node_Law_Zenbel, Txt_Law_ZenbelName, TxtLabel_Law_ZenbelLevel},
                  {Node_Chaos_Zenbel, Txt_Chaos_ZenbelName, TxtLabel_Chaos_ZenbelLevel}};
    const auto& [place, name, level] = Places[side];
    const auto& zenbel = party.sides[size_t(side)].zenbel;
    // A Zenbel whose uid is 0 counts as none and gets the texts for an empty place.
    const bool isThere = zenbel && zenbel->uid;
    GetElement(place).SetActive(isThere);
    if (!isThere) {
        GetElement(name).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01CharaNameEmpty);
        GetElement(level).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01LvEmpty);
        return;
    }
    IconSetSceneScript::Show(GetElement(place), side, zenbel);
    GetElement(name).SetText(zenbel->name());
    GetElement(level).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01Lv, {{"level", zenbel->level}});
}

// --- What is looked at more closely

void Self::OpenMember(Data::PartyMember& member, std::shared_ptr<Data::Character> Data::PartyMember::* unit) {
    // An empty place has nothing to open. Otherwise the shared pointer is copied into the request,
    // so the character lives on even if this page's party is replaced. The detail screen opens
    // only inside the request, and its closing has to be reported through ClosedDetail.
    if (!(member.*unit)) return;
    RequestOpenDetail([this, shown = member.*unit] {
        CharacterDetailSceneScript::Open(shown, this, {.ownerSceneId = SceneId, .onClosed = [this] { ClosedDetail(); }});
    });
}

// Serves weapon and soul symbols alike; the pointer to the field tells which of the two is meant.
void Self::OpenMember(Data::PartyMember& member, std::shared_ptr<Data::Symbol> Data::PartyMember::* symbol) {
    if (!(member.*symbol)) return;
    RequestOpenDetail(
        [this, shown = member.*symbol] { SymbolPossessionDetailSceneScript::Open(shown, this, {.onReturn = [this] { ClosedDetail(); }}); });
}

}  // namespace Orvane
