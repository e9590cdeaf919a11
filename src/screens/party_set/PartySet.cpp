/*
 * Fills one panel of a party with a unit, its weapon and its soul, and marks what helps or forbids
 * the unit. SetupPartyMember is the way in: it picks the unit, and SetupCharacter then resets the
 * panel, notes the picture, writes the details and adds the bans. The picture takes two steps:
 * SetImage merely records what is due, and a later call of RequestPicture loads it. The viewType
 * given at construction steers most choices, such as frames, covers and whether the symbols can be
 * touched.
 */
#include "screens/party_set/PartySet.h"

#include "assets/CharacterResource.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "scenes/PartySet.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/quest/QuestRules.h"
#include "screens/rod/BonusFlag.h"
#include "tables/UISprite.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::PartySet;
using DataUtility::PartyStrengthType;

// Where a weapon or a soul is shown, and with what when there is none.
struct PartySet::SymbolPlace {
    // Filled by position in SetWeaponIcon and SetSoulIcon, so a new or moved field must be changed
    // in both lists too. The ids share one type, and the compiler would not notice a mix-up.
    uint64_t ground, kind, icon;
    uint32_t emptyGround, lockedGround;
    uint64_t eventBoost, raidScore, morvaBonus, antBonus, experienceBoost;
};

namespace {

// In order from the first star, since ShowUnit lights those whose index is below the rarity: a
// rarity of 4 shows Star1 to Star4.
constexpr uint64_t Stars[] = {Img_Stars_Star1, Img_Stars_Star2, Img_Stars_Star3, Img_Stars_Star4, Img_Stars_Star5, Img_Stars_Star6};

bool IsRodParty(PartyStrengthType shown) { return shown == PartyStrengthType::RodAttack || shown == PartyStrengthType::RodDefence; }

}  // namespace

// A new panel begins empty. The calls below already read viewType, which the initializer list has
// set by then.
PartySet::PartySet(UISceneBase& scene, int duplicateId, ViewType viewType)
    : UnitPanel(scene, Btn_PartySetPool_uiPartySet01, Btn_PartySetPool_uiPartySet01, duplicateId), viewType(viewType) {
    SetupCharacter(nullptr);
    SetWeaponIcon(nullptr);
    SetSoulIcon(nullptr);
}

void PartySet::OnUIEvent(UIEvent& event) {
    if (event.uniqueId == Btn_uiPartySet01_Weapon) onWeaponEvent(event.eventType, *this);
    else if (event.uniqueId == Btn_uiPartySet01_Soul) onSoulEvent(event.eventType, *this);
    else UnitPanel::OnUIEvent(event);
}

// The unit to restore counts only when the character pointer is null. A character whose uid is 0
// still wins and is shown as an empty place.
void PartySet::SetupPartyMember(const Data::PartyMember& member) {
    if (!member.character && member.restoreCharacter) SetupRestoreCharacter(member.restoreCharacter.get());
    else SetupCharacter(member.character.get());
    SetSoulIcon(member.soulSymbol.get());
    SetWeaponIcon(member.weaponSymbol.get());
}

void PartySet::SetupRestoreCharacter(const Data::Character* unit) {
    // Has to come first: SetupCharacter goes through SetEmpty, which hides both the cover and the
    // text that are switched on below.
    SetupCharacter(unit);
    GetElement(Img_uiPartySet01_Restore).SetActive(true);
    if (viewType == ViewType::FriendSelect) GetElement(TxtLabel_uiPartySet01_EmptyText).SetActive(true);
}

// --- The unit

void PartySet::SetupCharacter(const Data::Character* unit) {
    // A null pointer and a uid of 0 both mean an empty place. The method then leaves pictureUid
    // and the picture alone, so the same unit can come back without a new load.
    const bool isEmpty = !unit || unit->uid == 0;
    // Also needed for a unit that is there, because it clears the covers of the one before.
    // ShowWhatForbids sets the bans again afterwards.
    SetEmpty(isEmpty);
    if (isEmpty) return;
    SetImage(unit->uid);
    ShowUnit(*unit);
    ShowWhatForbids(*unit);
}

// Besides the two buttons, this decides the cover over the symbols, the ground of an empty symbol
// place and the frame of the unit.
bool PartySet::CanChangeSymbols() const { return viewType != ViewType::EditRaidPreset && viewType != ViewType::FriendReword; }

void PartySet::SetEmpty(bool isEmpty) const {
    const bool isPreset = viewType == ViewType::EditRaidPreset, isCovered = !CanChangeSymbols();
    GetElement(Node_uiPartySet01_Unit).SetActive(!isEmpty);
    GetElement(Img_uiPartySet01_Empty).SetActive(isEmpty);
    GetElement(TxtLabel_uiPartySet01_EmptyText).SetActive(isEmpty && !isPreset);
    // All four go off whether the place is empty or not. SetupRestoreCharacter and ShowWhatForbids
    // turn on what applies later in the same pass.
    for (uint64_t cover : {Img_uiPartySet01_Restore, Img_uiPartySet01_Unavailable, Img_uiPartySet01_RuleBan, Img_uiPartySet01_RodBan})
        GetElement(cover).SetActive(false);
    GetElement(Img_uiPartySet01_SymbolCover).SetActive(isCovered);
    if (isCovered) GetElement(AnimGrp_SymbolCover_Icon).PlayAnimation(isPreset ? "Mrv" : "Support");
    for (uint64_t button : {Btn_uiPartySet01_Weapon, Btn_uiPartySet01_Soul}) GetElement(button).SetActive(!isCovered);
}

void PartySet::SetImage(uint32_t characterUid) {
    // Nothing to do while the same unit's picture is there or still due. If its request is already
    // under way, neither holds and a second one is noted; whichever answer comes later then finds
    // picture set and is dropped.
    if (pictureUid == characterUid && (picture || isPictureDue)) return;
    if (picture) {
        // The sprite is handed to the scene before the object that shows it is destroyed. Under
        // another kind of parent the object is just destroyed.
        if (auto* scene = dynamic_cast<PartySetSceneScript*>(GetParent())) scene->KeepPicture(picture->Get<Image>()->sprite);
        picture->Destroy();
    }
    pictureUid = characterUid;
    isPictureDue = true;
}

// One that comes late, for a unit that has gone, is not shown.
bool PartySet::RequestPicture() {
    // Clears the mark while reading it, so one SetImage leads to one request at most. The result
    // tells the caller whether a request went out.
    if (!std::exchange(isPictureDue, false)) return false;
    // The uid is captured by value to compare it on arrival: if unit 10 was requested and the
    // panel has since moved on to 20, the answer for 10 finds 20 in pictureUid and is ignored.
    CharacterResource{pictureUid}.RequestPartyTexture(this, [this, uid = pictureUid](std::shared_ptr<const Sprite> loaded) {
        if (pictureUid != uid || picture) return;
        picture = CharacterResource::CreatePartyTextureObject(std::move(loaded), GetElement(Node_Window_Character).GetSceneObject());
    });
    return true;
}

void PartySet::ShowUnit(const Data::Character& unit) const {
    std::string level = std::to_string(unit.level);
    // Pads with spaces on the right to three characters, so 7 becomes "7" and two spaces, while
    // 120 stays as it is. A longer number is not cut, because the size never goes below its own
    // length.
    level.resize(std::max<size_t>(level.size(), 3), ' ');
    GetElement(TxtLabel_Unit_Level).SetText(MessageManager::GetMessage(MsgId::UICommonParameterLevel) + level);
    GetElement(Txt_Unit_Name).SetText(unit.name());
    GetElement(SAtlas_Unit_Element).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(unit.element()));
    GetElement(SAtlas_Unit_Army).ChangeAtlasSprite(UI::Utility::GetArmyIconSpriteName(unit.armyId()));
    for (int i = 0; i < int(std::size(Stars)); ++i) GetElement(Stars[i]).SetActive(i < unit.rarity);

    // A negative rarity is raised to 0 for this lookup. The star loop above needs no such care, as
    // it then lights none.
    const UIPARTYSETSPRITE look = UI::Utility::GetPartySetSpriteSetting(unit.armyId(), std::max(unit.rarity, 0));
    const bool isReward = !CanChangeSymbols();
    GetElement(SAtlas_Unit_Background).ChangeAtlasSprite(look.spriteBackgrond);
    // The views with locked symbols come first, then FriendSelect, and everything else gets the
    // ordinary frame.
    GetElement(SAtlas_Unit_Frame)
        .ChangeAtlasSprite(isReward                             ? look.spriteFriendReword
                           : viewType == ViewType::FriendSelect ? look.spriteFrameFriendSelect
                                                                : look.spriteFrame);
    // The branch frame depends on the uid and the type icon on fateBranchType, so either may show
    // without the other. The sprites are set only when their element is visible.
    const bool isBranched = FateBranchUtility::IsFateBranchedCharacterUid(unit.uid);
    GetElement(SAtlas_Unit_FateBranchFrame).SetActive(isBranched);
    if (isBranched) GetElement(SAtlas_Unit_FateBranchFrame).ChangeAtlasSprite(look.spriteFateBranch);
    const bool hasType = unit.fateBranchType() != Data::FateBranchType::None;
    GetElement(SAtlas_Unit_TypeBoost).SetActive(hasType);
    if (hasType) GetElement(SAtlas_Unit_TypeBoost).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostMiniIcon(unit.fateBranchType()));
    GetElement(TxtLabel_Unit_BoostLevel).SetText(FateBranchUtility::GetBoostLevelStrNoPercent(unit.fateBranchTypeBoostLevel));

    const auto bonus = DataUtility::GetBonusIconVisibleWithCheckEvent(unit.baseId());
    const PartyStrengthType shown = DataUtility::GetPartyStrengthType();
    GetElement(AnimGrp_Marks_DropEffect).SetActive(bonus.drop);
    GetElement(AnimGrp_Marks_MorvaEffect).SetActive(bonus.morva);
    // The rod mark needs both the unit's bonus and a party whose strength is being counted for the
    // rod, in attack or defence.
    GetElement(AnimGrp_Marks_RodEffect).SetActive(bonus.rod && IsRodParty(shown));
    // Outside the party editor, or when the strength shown is not for the rod, 0 goes in as the
    // flag id. The call is still made, so that an effect left by the previous unit is set anew.
    SetBonusFlagEffect(&unit, viewType == ViewType::EditParty && IsRodParty(shown) ? Data::LocalData::Instance().rodBonusFlag : 0);
}

// The rule of the chosen quest, and the league's: whoever defends cannot attack.
void PartySet::ShowWhatForbids(const Data::Character& unit) const {
    const bool isQuest = viewType == ViewType::EditParty || viewType == ViewType::FriendSelect;
    const bool isAgainstRule =
        isQuest && !QuestUtility::IsRuleConditionPassed(&unit, Data::LocalData::Instance().temporary->currentSelectedQuestId());
    // The attack can be known from the view itself or, in the party editor, from the kind of
    // strength shown. A defending unit is looked up for attack alone, so the defence party can
    // still be edited.
    const bool isRodAttack = viewType == ViewType::RodAttack ||
                             (viewType == ViewType::EditParty && DataUtility::GetPartyStrengthType() == PartyStrengthType::RodAttack);
    const bool isDefending = isRodAttack && EditPartyUtility::IsInParty(GlobalData::Instance().using_party_number_rod_defence, unit);
    GetElement(Img_uiPartySet01_RuleBan).SetActive(isAgainstRule);
    GetElement(Img_uiPartySet01_RodBan).SetActive(isDefending);
    // The general cover joins either ban, except in the party editor, where just the specific
    // marks appear.
    GetElement(Img_uiPartySet01_Unavailable).SetActive((isAgainstRule || isDefending) && viewType != ViewType::EditParty);
}

void PartySet::SetBonusFlagEffect(const Data::Character* unit, uint32_t bonusFlagId) const {
    // Turned off as well as on, since panels are filled again with other units. The animation
    // starts after the element is active.
    const bool isFavoured = BonusFlag::Favours(bonusFlagId, unit);
    GetElement(Img_Unit_BonusFlagEffect).SetActive(isFavoured);
    if (isFavoured) GetElement(Img_Unit_BonusFlagEffect).PlayAnimation("BonusFlag_Ef");
}

// --- What it wears

void PartySet::SetWeaponIcon(const Data::Symbol* symbol) const {
    SetSymbolIcon(
        {SAtlas_Weapon_Ground, Img_Weapon_Kind, SAtlas_Weapon_Icon, TEXTURE::WeaponSymbolBGAttachable, TEXTURE::WeaponSymbolBGNotAttachable,
         Img_Marks_EventBoost, Img_Marks_RaidScore, Img_Marks_MorvaBonus, Img_Marks_AntBonus, Img_Marks_ExperienceBoost},
        symbol);
}
void PartySet::SetSoulIcon(const Data::Symbol* symbol) const {
    SetSymbolIcon(
        {SAtlas_Soul_Ground, Img_Soul_Kind, SAtlas_Soul_Icon, TEXTURE::SoulSymbolBGAttachable, TEXTURE::SoulSymbolBGNotAttachable,
         Img_Marks_EventBoost_1, Img_Marks_RaidScore_1, Img_Marks_MorvaBonus_1, Img_Marks_AntBonus_1, Img_Marks_ExperienceBoost_1},
        symbol);
}

// Shared by weapon and soul, which differ in their places alone. A null symbol and one with uid 0
// are treated alike: the kind picture shows instead of the icon, on a ground that tells whether
// something can be attached here.
void PartySet::SetSymbolIcon(const SymbolPlace& place, const Data::Symbol* symbol) const {
    const uint32_t uid = symbol ? symbol->uid : 0;
    GetElement(place.ground)
        .ChangeAtlasSprite(uid ? UI::Utility::GetSymbolBackGroundName(symbol)
                               : UI::Utility::GetTextureSpriteName(CanChangeSymbols() ? place.emptyGround : place.lockedGround));
    GetElement(place.kind).SetActive(uid == 0);
    GetElement(place.icon).SetActive(uid != 0);
    if (uid) GetElement(place.icon).ChangeAtlasSprite(symbol->iconSpriteName());
    const bool isActive = uid && SymbolUtility::IsActiveLimitedAbility(uid);
    // Without a symbol a default value stands in, and its morvaBonus and ant must be false: they
    // alone keep the last two lines from reading symbol->status through a null pointer. The three
    // lines before those are already stopped by isActive.
    const auto visible = uid ? SymbolUtility::GetBonusIconVisible(uid) : SymbolUtility::BonusIconVisible();
    // These three marks need an ability that is active now, a bonus that is visible now, and a
    // symbol that raises that very gain. The two after them rest on the symbol's own status and do
    // not ask about the ability.
    GetElement(place.eventBoost).SetActive(isActive && visible.drop && SymbolUtility::IsEventGainRateBoost(uid));
    GetElement(place.raidScore).SetActive(isActive && visible.raidScore && SymbolUtility::IsRaidScoreGainRateBoost(uid));
    GetElement(place.experienceBoost).SetActive(isActive && visible.exp && SymbolUtility::IsExpGainRateBoost(uid));
    GetElement(place.morvaBonus).SetActive(visible.morvaBonus && symbol->status.hasMorvaBonus);
    GetElement(place.antBonus).SetActive(visible.ant && symbol->status.hasAntBonus);
}

}  // namespace Orvane
