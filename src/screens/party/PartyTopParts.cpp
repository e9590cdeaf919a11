/*
 * Fills the parts of the party screen from a Data::Party and from the numbers in GlobalData, and
 * plays their animations. Elements are found by the ids of EditPartyTopSubScene. Where they form a
 * row, such as lamps, gauges or effects, the id is that of the first plus an index, so the ids of
 * a row must stay consecutive. The member and Zenbel parts mostly hand ids and animation names to
 * their base classes, which do the moving and the change of side.
 */
#include "screens/party/PartyTopParts.h"

#include "data/DataUtility.h"
#include "data/ElementUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "scenes/EditPartyTopSubScene.h"
#include "screens/party/EditPartyUtility.h"
#include "tables/System.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::EditPartyTopSubScene;
using Data::LocalData;
using enum DataUtility::PartyStrengthType;

// --- Which party

static uint64_t Lamp(int index) { return Tog_Numbers_Number1 + uint64_t(index); }

// Shows one lamp for each stored party, up to LampNum: with 5 parties, lamps 0 to 4 are shown and
// 5 to 11 hidden. The lamp of the starting party can be touched even if CheckActive refuses it, so
// the party on show does not begin greyed out.
AffectPartyChangeUI::AffectPartyChangeUI(UISceneBase& scene, int startPartyIndex) : UIPartsBase(scene) {
    for (int i = 0; i < LampNum; ++i) {
        GetElement(Lamp(i)).SetActive(size_t(i) < LocalData::Instance().parties.size());
        GetElement(Lamp(i)).SetToggleInteractable(i == startPartyIndex || CheckActive(i));
    }
}

// The index counts from 0 but the numbers in the session count from 1, hence the + 1. Whoever
// chooses the attacking party may not take the defending one, and the other way round: if party 3
// defends, index 2 gives false under RodAttack. The other strength types refuse nothing.
bool AffectPartyChangeUI::CheckActive(int index) {
    const GlobalData& session = GlobalData::Instance();
    switch (DataUtility::GetPartyStrengthType()) {
        case RodAttack: return index + 1 != session.using_party_number_rod_defence;
        case RodDefence: return index + 1 != session.using_party_number_rod_attack;
        default: return true;
    }
}

// An index outside 0 to 11 is ignored, because the id computed from it would belong to some other
// element.
void AffectPartyChangeUI::SetPartyIndex(int index) const {
    if (index >= 0 && index < LampNum) GetElement(Lamp(index)).ToggleSilently(true);
}

// Replaces what the constructor decided. Lamps beyond the end of `flags` keep their state, and
// flags beyond the last lamp are ignored.
void AffectPartyChangeUI::SwitchPartyNumLampGray(const std::vector<int>& flags) const {
    for (int i = 0; i < LampNum && size_t(i) < flags.size(); ++i) GetElement(Lamp(i)).SetToggleInteractable(flags[size_t(i)] != 0);
}

void AffectPartyChangeUI::SetInteractableSideChangeButton(bool isOn) const {
    GetElement(Btn_BottomBtn_BtnChangeset).SetButtonInteractable(isOn);
}
void AffectPartyChangeUI::SetInteractablePartyChangeButton(bool isOn) const {
    for (uint64_t arrow : {Btn_uipartyTop01_IcomArrowL, Btn_uipartyTop01_IcomArrowR}) GetElement(arrow).SetButtonInteractable(isOn);
}

// --- What it is

void BackGroundUI::SetArmy(ArmyId army, bool silently) const {
    // Whatever is not Law gets the look of Chaos.
    const std::string_view side = army == ArmyId::Law ? "Law" : "Chaos";
    const UIElementObject root = GetElement(AnimGrp_uipartyTop01);
    root.PlayAnimation(side);
    // The look comes from the animation itself, so even a silent change has to play it, and then
    // skips it at once.
    if (silently) root.GetAnimationController().Skip(side);
}

void PartyInfo::SetPartyName(const std::string& name) const { GetElement(Txt_PartyName_Name).SetText(name); }

// Begins with the default for each of the four elements, lets each valid member add to the one
// element it has, and then adds what the abilities of the side's Zenbel give. A side without
// members or Zenbel gives the defaults.
PartyInfo::ElementAmounts PartyInfo::GetTotalInitialElementAmount(const Data::Side& side) {
    ElementAmounts amounts;
    amounts.fill(ElementUtility::ElementAmountDefault());
    for (const auto& member : side.memberData) {
        if (!member->isValid()) continue;
        const auto element = size_t(ToIndex(member->character->element()));
        // An element without a gauge counts for nothing. A negative index is caught here too,
        // since the cast turns it into a huge number.
        if (element >= amounts.size()) continue;
        amounts[element] = std::clamp(amounts[element] + member->character->totalInitialElementAmount(), ElementUtility::ElementAmountMin,
                                      ElementUtility::ElementAmountMax);
    }
    if (!side.zenbel) return amounts;
    for (const auto* abilities : {&side.zenbel->abilities.statusAbilities, &side.zenbel->abilities.itemAbilities})
        for (const Data::ZenbelAbility& ability : *abilities) {
            // Abilities of other categories do not touch the elements.
            if (!ability.IsElementAmountCategory()) continue;
            const uint32_t category = ability.Row().category;
            // The values are stored in tenths, so 15 adds 1.5. The category for all adds to each
            // amount, while Fire + 2 adds to amounts[2] alone. This holds only while the
            // categories of the elements follow one another in the same order as the indices from
            // ToIndex.
            for (uint32_t i = 0; i < amounts.size(); ++i)
                if (category == ZENBELENUMERATION::AbilityCategoryElementAmountAll ||
                    category == ZENBELENUMERATION::AbilityCategoryElementAmountFire + i)
                    amounts[i] += float(ability.value) / 10;
        }
    return amounts;
}

void PartyInfo::SetElementAmount(const Data::Party& party) const {
    for (uint64_t side = 0; side < party.sides.size(); ++side) {
        const ElementAmounts amounts = GetTotalInitialElementAmount(party.sides[side]);
        for (uint64_t i = 0; i < amounts.size(); ++i) {
            const uint64_t place = side * amounts.size() + i;
            const float whole = std::trunc(amounts[i]);
            GetElement(TxtLabel_LawFire_Amount + place).SetNumberToText(int64_t(whole));
            GetElement(Img_LawFire_Gage + place).SetGauge(amounts[i] - whole);
        }
    }
}

// Compares party numbers directly, without the shift by one that an index needs. Each label is
// decided by itself, so one party can be marked for several battles.
void PartyInfo::SetPartyLabel(const Data::Party& party) const {
    const GlobalData& session = GlobalData::Instance();
    for (const auto& [label, number] : {std::pair(Btn_InUse_Quest, session.using_party_number_quest),
                                        {Btn_InUse_Raid, session.using_party_number_raid},
                                        {Btn_InUse_Ant, session.using_party_number_ant},
                                        {Btn_InUse_RodAttack, session.using_party_number_rod_attack},
                                        {Btn_InUse_RodDefence, session.using_party_number_rod_defence}})
        GetElement(label).PlayAnimation(party.number == number ? "Disabled" : "Wait");
}

// The error goes before the warning: if the defenders are blocked, only the error is shown, and
// the warning is left for a party that has defenders but is not blocked. Without a league defence
// for this party, a default Defenders decides.
void PartyInfo::SetRodPartyWarning(const Data::Party& party) const {
    constexpr int NobodyLeft = 8022;
    const auto defence = EditPartyUtility::FindLeagueDefence(party);
    const auto defenders = defence ? EditPartyUtility::FindDefenders(party, *defence) : EditPartyUtility::Defenders();
    GetElement(Node_uipartyTop01_RodWarning).SetActive(defenders.isAny && !defenders.isBlocked);
    GetElement(Node_uipartyTop01_RodError).SetActive(defenders.isBlocked);
    GetElement(TxtLabel_RodError_Text).SetMessageId(NobodyLeft);
}

// --- What it is worth

PartyStringthInfo::PartyStringthInfo(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiANTHeader01) {
    // The part starts hidden. SetPartyStrength switches the rank but not the whole, so whoever
    // uses the part must make it active.
    animatedElementId = AnimGrp_uiANTHeader01;
    SetActive(false);
}

// The server has counted its Zenbels.
static bool IsCounted(const Data::Party& party) {
    // Looks for the stored party with the same number, passing over null entries, and compares the
    // Zenbels side by side. A party that is not stored, or has another Zenbel on just one side, is
    // not counted; two sides that both have none are equal.
    const auto& parties = LocalData::Instance().parties;
    const auto stored = std::ranges::find_if(parties, [&](const auto& one) { return one && one->number == party.number; });
    return stored != parties.end() && std::ranges::equal(party.sides, (*stored)->sides, {}, &Data::Side::zenbel, &Data::Side::zenbel);
}

// Without a party, or with one that is not counted yet, the rank is hidden and the number emptied.
// It must therefore be called again once the stored party has the same Zenbels.
void PartyStringthInfo::SetPartyStrength(const Data::Party* party) const {
    constexpr int Red = 7473;
    const bool isKnown = party && IsCounted(*party);
    GetElement(SAtlas_Strength_Rank).SetActive(isKnown);
    if (!isKnown) return GetElement(TxtLabel_Strength_Number).SetText("");
    uint32_t boost = 0;
    // GetPartyStrength also fills `boost`, so it has to run before `boost` is tested. A boost
    // other than 0 puts the number into a message instead of showing it plainly.
    const std::string strength = StringUtility::NumberToCommaSeparateString(party->GetPartyStrength(false, &boost));
    if (boost) GetElement(TxtLabel_Strength_Number).SetMessageId(Red, {{"Text", strength}});
    else GetElement(TxtLabel_Strength_Number).SetText(strength);
    GetElement(SAtlas_Strength_Rank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(party->GetPartyRank()), false));
}

void PartyStringthInfo::PlayStatusUpEffect(Owner owner, std::function<void()> onEnd) const {
    GetElement(AnimGrp_uiANTHeader01).PlayAnimation("Ef_Up", std::move(owner), std::move(onEnd));
}

// --- Who is in it

PartyMember::PartyMember(UISceneBase& scene, int duplicateId)
    : PartyMemberBase(scene, duplicateId,
                      {.root = AnimGrp_PositionCenter_Party,
                       .nodeLaw = Node_Party_FrontSet,
                       .nodeChaos = Node_Party_InsideSet,
                       .places = {{{Node_FrontSet_Slot1, Node_FrontSet_Slot2, Node_FrontSet_Slot3, Node_FrontSet_Slot4},
                                   {Node_InsideSet_Slot1, Node_InsideSet_Slot2, Node_InsideSet_Slot3, Node_InsideSet_Slot4}}},
                       .viewType = PartySet::ViewType::EditParty,
                       .shades = {Img_FrontSet_Shade, Img_InsideSet_Shade}},
                      {"To_Front", "To_Inside", "Priority"}) {}

// Only the side that begins gets the effect, and only at places with a valid member; without such
// a side nothing plays. The third member of Law uses AnimGrp_FrontSet_Up1 + 2.
void PartyMember::PlayStatusUpEffect(const Data::Party& party) const {
    const Data::Side* side = party.startingSide();
    if (!side) return;
    for (size_t i = 0; i < std::min<size_t>(MemberNum, side->memberData.size()); ++i) {
        if (!side->memberData[i]->isValid()) continue;
        const UIElementObject effect = GetElement((side->id == ArmyId::Law ? AnimGrp_FrontSet_Up1 : AnimGrp_InsideSet_Up1) + i);
        effect.SetActive(true);
        // The callback keeps its own copy of `effect`, because the loop has long gone on when the
        // animation ends.
        effect.PlayAnimation("Ef_Up", this, [effect] { effect.SetActive(false); });
    }
}

PartyMemberController::PartyMemberController(UISceneBase& scene)
    : PartyMemberControllerBase(scene, {.root = AnimGrp_uipartyTop01_Positionparty,
                                        .nodePosCenter = Node_Positionparty_PositionCenter,
                                        .nodePosRight = Node_Positionparty_PositionRight,
                                        .nodePosLeft = Node_Positionparty_PositionLeft}) {}

// --- And their Zenbels

PartyZenbel::PartyZenbel(UISceneBase& scene, uint32_t sceneId)
    : PartyZenbelBase(scene, sceneId,
                      {.root = AnimGrp_uipartyTop01_Zenbel,
                       .nodeLaw = Btn_Zenbel_ZenbelLaw,
                       .nodeChaos = Btn_Zenbel_ZenbelChaos,
                       .nameLaw = TxtLabel_ZenbelLaw_Name,
                       .nameChaos = TxtLabel_ZenbelChaos_Name,
                       .zenbelPosLaw = Node_ZenbelLaw_Place,
                       .zenbelPosChaos = Node_ZenbelChaos_Place},
                      {"To_Front", "To_Inside", "Priority", "Move_L", "In_L", "Move_R", "In_R"}) {
    // Each side shows either its lock or its free place, never both. The flag is read only here,
    // so a release that comes later shows when the part is built anew.
    const bool isLocked = !GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel);
    for (uint64_t lock : {Node_ZenbelLaw_Lock, Node_ZenbelChaos_Lock}) GetElement(lock).SetActive(isLocked);
    for (uint64_t free : {Node_ZenbelLaw_Free, Node_ZenbelChaos_Free})
        GetElement(free).SetActive(!isLocked);  // whoever comes stands before it
}

// SwitchArmy of the base class calls this after it has set currentSide, either at once or when the
// priority animation ends. The base puts the current side in front, and then the shade is moved to
// the other one.
void PartyZenbel::ChangePriority() {
    PartyZenbelBase::ChangePriority();
    GetElement(Img_ZenbelLaw_Shade).SetActive(currentSide != ArmyId::Law);
    GetElement(Img_ZenbelChaos_Shade).SetActive(currentSide != ArmyId::Chaos);
}

}  // namespace Orvane
