/*
 * Fills an icon with the picture, frame, stars and marks of one unit. Setup keeps the data if it
 * is a character and draws what depends on the unit alone; the other setters add what depends on
 * the screen, such as the status line, the party frame, event marks and boosts. Those that need
 * the unit read it back through characterData(), so they belong after Setup. SetDisplayType also
 * records whether the unit is a guest, which SetTextureBoostEffectIcon relies on later.
 */
#include "screens/icons/UnitIcon.h"

#include "data/Character.h"
#include "data/CharacterUsageChecker.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SortTypes.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "scenes/IconSet.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/rod/BonusFlag.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/UISprite.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::IconSet;

UnitIcon::UnitIcon(IconSetSceneScript& pool, int key) : IconBase(pool, Btn_uiIconSet01_uiUnitset01, key) {
    // Marks start hidden, except the rarity, whose stars are set by SetRarity.
    for (const MarkElement& one : GetMarks())
        if (one.mark != IconMark::Rarity) SetMark(one.mark, false);
    // These elements have no entry in GetMarks(), so the loop above doesn't reach them.
    for (uint64_t id :
         {SAtlas_LeftMarks_BoostEffect, Node_uiUnitset01_DestinyBonus, SAtlas_uiUnitset01_BonusFlag, Img_uiUnitset01_BonusFlagEffect})
        GetElement(id).SetActive(false);
    SetCautionText(CautionText::None);
    SetStatusText("");
}

std::span<const IconBase::MarkElement> UnitIcon::GetMarks() const {
    using enum IconMark;
    // A mark can own several elements: MultiSelect has three images here and PossessionPanel two,
    // so each has a row of its own.
    static constexpr MarkElement marks[] = {
        {New, TxtLabel_uiUnitset01_New, "In"},
        {MultiSelect, Img_uiUnitset01_Selected2},
        {MultiSelect, Img_uiUnitset01_Selected3},
        {MultiSelect, Img_uiIconSet01_Selected4},
        {Rarity, Img_uiUnitset01_Rarity},
        {PossessionPanel, AnimGrp_uiIconSet01_Possession, "Wait"},
        {PossessionPanel, Img_uiIconSet01_PossessionCover, "", true},
        {Lock, Img_RightMarks_Lock},
        {Max, Img_uiUnitset01_Most},
        {Buff, Img_RightMarks_Buff},
        {FateBranch, Img_RightMarks_FateBranch},
        {TypeBoost, AnimGrp_LeftMarks_TypeBoost},
        {Potential, Img_uiUnitset01_Potential},
        {DropEffect, AnimGrp_RightMarks_DropEffect, "On"},
        {MorvaBonusEffect, AnimGrp_RightMarks_MorvaEffect, "On"},
        {RodBonusEffect, AnimGrp_RightMarks_RodEffect, "On"},
        {RodAttackPartyEffect, Node_LeftMarks_RodAttack},
        {RodDefencePartyEffect, Node_LeftMarks_RodDefence},
    };
    return marks;
}
uint64_t UnitIcon::GetEnabledImage() const { return Img_uiUnitset01_Enabled; }

// Anything but a character, empty data included, clears the stored data and hides the icon. The
// setters that check characterData() then find null and do nothing, or in the case of
// SetupStatusText just blank the text.
void UnitIcon::Setup(const IconData& newData) {
    const auto* unit = GetIf<Data::Character>(newData);
    data = unit ? newData : IconData();
    SetActive(unit != nullptr);
    if (!unit) return;
    GetElement(Img_uiUnitset01_Decided).GetAnimationController().Sample("Decide", 0, true);
    SetPicture(SAtlas_uiUnitset01_Picture, unit->Row().iconTextureName);
    SetElement(unit->element());
    const Data::FateBranchType type = unit->fateBranchType();
    const bool hasType = type != Data::FateBranchType::None;
    // Set either way, because Setup can be called again with a unit that has no type after one
    // that had.
    GetElement(SAtlas_LeftMarks_FateMini).SetActive(hasType);
    if (hasType) SetPicture(SAtlas_LeftMarks_FateMini, FateBranchUtility::GetTypeBoostMiniIcon(type));
    GetElement(TxtLabel_FateMini_FateBoost).SetText(FateBranchUtility::GetBoostLevelStrNoPercent(unit->fateBranchTypeBoostLevel));
    SetMark(IconMark::FateBranch, FateBranchUtility::IsFateBranchedCharacterUid(unit->uid));
    SetRarity(unit->rarity);
    // A negative rarity is treated as 0 for choosing the sprites; SetRarity above gets the value
    // unchanged.
    const UIUNITICONSPRITE look = UI::Utility::GetUnitSpriteSetting(unit->armyId(), std::max(unit->rarity, 0));
    SetPicture(SAtlas_uiUnitset01_Ground, look.spriteBackgrond);
    SetPicture(SAtlas_uiUnitset01_Frame, look.spriteFrame);
    SetPicture(SAtlas_uiUnitset01_ElementFrame, look.spriteElementFrame);
    SetPicture(SAtlas_uiUnitset01_FateFrame, look.spriteFateBranch);
    // SetLock also looks at isVisibleLockIcon, so that flag has to be set before Setup to take
    // effect here.
    SetLock(unit->sellLock);
}

void UnitIcon::SetElement(Element element) {
    GetElement(SAtlas_uiUnitset01_ElementFrame).SetActive(IsValid(element));
    if (IsValid(element)) SetPicture(SAtlas_ElementFrame_Element, UI::Utility::GetElementIconSpriteName(element));
}

void UnitIcon::SetRarity(int rarity) { SetStars(SAtlas_Rarity_Stars_1, "Icon_Star05", rarity); }

// The number packs two enums, each cut out by its own mask. The status takes the low eight bits
// (mask 255): a low byte of 4 gives HP and 9 gives Empty, whatever the higher bits hold.
void UnitIcon::SetDisplayType(int type) {
    SetupStatusText(StatusText(type & int(StatusText::AllocateBit)));
    const auto frame = OrganizedFrame(type & int(OrganizedFrame::AllocateBit));
    SetupOrganizedFrame(frame);
    // Kept for SetTextureBoostEffectIcon, which has to run after this to leave out the boosts that
    // don't apply to a guest.
    isNPC = frame == OrganizedFrame::Npc;
}

void UnitIcon::ResetLongPressEvent() {
    IconBase::ResetLongPressEvent();
    // Cleared after the base call, so that it ends up false whatever the base does.
    asksForDetail = false;
}

void UnitIcon::SetupStatusText(StatusText status) {
    const auto* unit = characterData();
    if (!unit) return SetStatusText("");
    // The potential mark and the destiny bonus are set for each status, not just their own, so
    // that switching to another status takes them away again.
    const bool isPotential = status == StatusText::Potential;
    SetMark(IconMark::Potential, isPotential);
    SetDestinyBonus(isPotential && unit->destinyBonus.isEnabled, unit->destinyBonusLevel);
    switch (status) {
        case StatusText::Empty: return SetStatusText("");
        case StatusText::Date: return SetStatusText(StringUtility::UnixTimeToDateString(unit->createAt, TimeToStringFormat::yyyyMMdd));
        case StatusText::Potential:
            GetElement(TxtLabel_Potential_PotentialText)
                .SetText(MessageManager::GetMessage(MsgId::UICommonPlus) + std::to_string(unit->potential));
            return SetStatusText("");
        default: break;
    }
    struct Line {
        StatusText status;
        int messageId;
        int32_t (Data::Character::*value)() const;
    };
    static constexpr Line lines[] = {{StatusText::HP, 131, &Data::Character::totalHp},
                                     {StatusText::Attack, 134, &Data::Character::totalAttack},
                                     {StatusText::Defense, 135, &Data::Character::totalDefence},
                                     {StatusText::Agility, 137, &Data::Character::totalAgility},
                                     {StatusText::ElementPower, 136, &Data::Character::totalElementPower}};
    const auto* line = std::ranges::find(lines, status, &Line::status);
    // A status without a row, such as None or Level, falls back to message 133 with the unit's
    // level. For HP the row is found, giving message 131 with the result of totalHp().
    const bool isLevel = line == std::end(lines);
    SetStatusText(IconSetSceneScript::GetValueText(isLevel ? 133 : line->messageId, isLevel ? unit->level : (unit->*line->value)()));
}

void UnitIcon::SetStatusText(std::string_view text) {
    GetElement(TxtLabel_uiUnitset01_Status).SetText(text);
    // Empty text hides the label and the ground behind it, so passing "" is how the line is
    // removed.
    for (uint64_t id : {TxtLabel_uiUnitset01_Status, Img_uiUnitset01_StatusGround}) GetElement(id).SetActive(!text.empty());
}

void UnitIcon::SetDestinyBonus(bool isEnabled, int level) {
    const int most = Data::CharacterDestinyBonus::LevelMax();
    // A level outside 0 to most hides the bonus altogether. Within that range, the top level shows
    // an image and an empty label, and lower ones, 0 included, show the plus message and the
    // number.
    const bool isShown = isEnabled && level >= 0 && level <= most;
    GetElement(Node_uiUnitset01_DestinyBonus).SetActive(isShown);
    GetElement(Img_DestinyBonus_DestinyMost).SetActive(isShown && level == most);
    GetElement(TxtLabel_DestinyBonus_DestinyLevel)
        .SetText(isShown && level < most ? MessageManager::GetMessage(MsgId::UICommonPlus) + std::to_string(level) : "");
}

void UnitIcon::SetupOrganizedFrame(OrganizedFrame frame) {
    static const std::map<OrganizedFrame, int> messages = {{OrganizedFrame::Npc, 3307},    {OrganizedFrame::Party, 6694},
                                                           {OrganizedFrame::Morva, 6695},  {OrganizedFrame::Support, 6696},
                                                           {OrganizedFrame::Avatar, 6699}, {OrganizedFrame::Home, 6698}};
    GetElement(Img_uiUnitset01_Organised).SetActive(frame != OrganizedFrame::None);
    // None has no entry, so the label of the hidden frame stays untouched.
    if (auto message = messages.find(frame); message != messages.end())
        GetElement(TxtLabel_Organised_OrganisedText).SetMessageId(message->second);
}

void UnitIcon::SetCautionText(CautionText caution) {
    // Indexed by the enum's value, so the order must follow CautionText: DisableMorvaLeader is 2
    // and gives 7492. The 0 for None is a filler that isn't read.
    constexpr int messages[] = {0, 7491, 7492, 7576};
    GetElement(Node_uiUnitset01_Caution).SetActive(caution != CautionText::None);
    if (caution != CautionText::None) GetElement(TxtLabel_Caution_CautionText).SetMessageId(messages[int(caution)]);
}

UnitIcon::StatusText UnitIcon::GetDispStatusBySortType(CharacterSortType sortType) {
    switch (sortType) {
        case CharacterSortType::Potential: return StatusText::Potential;
        case CharacterSortType::ReceiveDate: return StatusText::Date;
        case CharacterSortType::HP: return StatusText::HP;
        case CharacterSortType::Attack: return StatusText::Attack;
        case CharacterSortType::Defense: return StatusText::Defense;
        case CharacterSortType::Agility: return StatusText::Agility;
        case CharacterSortType::ElementPower: return StatusText::ElementPower;
        // Orders without a status of their own, such as those by element or type, show the level.
        default: return StatusText::Level;
    }
}

// Guests earn neither experience nor bonds.
void UnitIcon::SetTextureBoostEffectIcon(BoostEffectType type) {
    if (isNPC && (UI::Utility::IsMatch(type, BoostEffectType::Experience) || UI::Utility::IsMatch(type, BoostEffectType::Bond)))
        type = BoostEffectType::None;
    // An empty name means that there is no boost to show: the mark is hidden and its old sprite
    // stays.
    const std::string spriteName = UI::Utility::GetBoostEffectIconSpriteName(type);
    GetElement(SAtlas_LeftMarks_BoostEffect).SetActive(!spriteName.empty());
    if (!spriteName.empty()) SetPicture(SAtlas_LeftMarks_BoostEffect, spriteName);
}

void UnitIcon::SetSpecialIcon() {
    const auto* unit = characterData();
    if (!unit) return;
    const auto visible = DataUtility::GetBonusIconVisibleWithCheckEvent(unit->baseId());
    SetMark(IconMark::DropEffect, visible.drop);
    SetMark(IconMark::MorvaBonusEffect, visible.morva);
    SetMark(IconMark::RodBonusEffect, visible.rod);
}

void UnitIcon::SetRodSpecialIcon() {
    if (const auto* unit = characterData())
        SetMark(IconMark::RodBonusEffect, DataUtility::GetBonusIconVisibleWithCheckEvent(unit->baseId()).rod);
}

void UnitIcon::SetRodIcon() {
    const auto* unit = characterData();
    if (!unit) return;
    const GlobalData& session = GlobalData::Instance();
    // Each mark is set from its own party number, so a unit that stands in both parties carries
    // both.
    SetMark(IconMark::RodDefencePartyEffect, EditPartyUtility::IsInParty(session.using_party_number_rod_defence, *unit));
    SetMark(IconMark::RodAttackPartyEffect, EditPartyUtility::IsInParty(session.using_party_number_rod_attack, *unit));
}

void UnitIcon::SetBonusFlagEffect(uint32_t bonusFlagId) {
    const UIElementObject effect = GetElement(Img_uiUnitset01_BonusFlagEffect);
    const bool isFavoured = BonusFlag::Favours(bonusFlagId, characterData());
    effect.SetActive(isFavoured);
    if (isFavoured) effect.PlayAnimation("BonusFlag_Ef");
}

void UnitIcon::SetBonusFlag() {
    const auto shown = DataUtility::GetPartyStrengthType();
    const bool isLeague = shown == DataUtility::PartyStrengthType::RodAttack || shown == DataUtility::PartyStrengthType::RodDefence;
    // Outside the two league views the flag isn't even looked up, and the icon is hidden.
    const bool isFavoured = isLeague && BonusFlag::Favours(Data::LocalData::Instance().rodBonusFlag, characterData());
    GetElement(SAtlas_uiUnitset01_BonusFlag).SetActive(isFavoured);
    if (isFavoured)
        GetElement(SAtlas_uiUnitset01_BonusFlag).ChangeAtlasSprite(BonusFlag::GetSpriteName(Data::LocalData::Instance().rodBonusFlag));
}

void UnitIcon::SetWaitAnimation(float factor, std::optional<CharacterSortType> sortType) {
    UIAnimationController& animation = GetElement(AnimGrp_uiIconSet01_uiUnitset01).GetAnimationController();
    // The three groups are stopped first, because the icon may have been playing another one under
    // an earlier sort type.
    for (std::string_view group : {"Auto", "On_Element", "On_Type"}) animation.Stop(group);
    const std::string_view group = sortType == CharacterSortType::Element ? "On_Element"
                                   : sortType == CharacterSortType::Type  ? "On_Type"
                                                                          : "Auto";
    if (!animation.IsContainsGroupId(group)) return;  // the scene shows them side by side
    animation.Play(group);
    // Moves the group to the common clock, so that an icon set up late joins the others in step:
    // at 0.5 it starts halfway through.
    animation.Sample(group, factor, false);
}

}  // namespace Orvane
