/*
 * Shows the one party that screen.shown points to. OnOpen copies it into units and then fills the
 * owner, the places, the zenbels and the figures from it. ShowUnit removes from this copy whatever
 * the member's hidden bits cover, and GetPartyMember, ShowFigures and the flag's effect check read
 * the copy afterwards, so the units have to be shown before them. The hidden bits themselves,
 * strength and health are still read from the party as it was received.
 */
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/DataUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Zenbel.h"
#include "scenes/RodGuildParty.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/rod/BonusFlag.h"
#include "screens/rod/GuildPartyParts.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RodGuildParty;

namespace {

constexpr int SideSize = Data::Side::MemberCapacity;
// A panel's number is 100 plus its place, so place 5 is panel 105; GetPartyMember takes the 100
// off again.
constexpr int FirstPanel = 100;  // among those that screens have borrowed
constexpr int FlagNumber = 3000, FirstZenbel = 4000;

// The bits combine: a status of 5 hides the unit and its soul but leaves the weapon in view.
enum HiddenOfMember { Unit = 1, Weapon = 2, Soul = 4 };         // bits of `filtering_status`
// The two zenbel bits go by which side starts, not by law and chaos.
enum HiddenOfParty { FlagHidden = 1, FirstZenbelHidden = 2, OtherZenbelHidden = 4 };

struct SideElements {
    uint64_t units, first, zenbel, empty, secret, zenbelName, zenbelLevel;
};
// Index 0 is law and index 1 chaos, in the same order as units.sides; one side number is used for
// both.
constexpr SideElements Sides[] = {{HLayout_PanelSetLaw_Unitpos, Node_PanelSetLaw_MainTag, Node_Zenbel_Place, Node_Zenbel_Empty,
                                   Node_Zenbel_BgSecret, TxtLabel_Zenbel_TextName, TxtLabel_Zenbel_TextLevel},
                                  {HLayout_PanelSetChaos_Unitpos, Node_PanelSetChaos_MainTag, Node_Zenbel_Place_1, Node_Zenbel_Empty_1,
                                   Node_Zenbel_BgSecret_1, TxtLabel_Zenbel_TextName_1, TxtLabel_Zenbel_TextLevel_1}};

}  // namespace

GuildPartyPartsDetail::GuildPartyPartsDetail(RodGuildPartySceneScript& screen)
    : UIPartsBase(screen, AnimGrp_uiRODFormation_uiRODFormationParty01), screen(screen) {
    // Just the figures change; the units and their panels stay as OnOpen has left them.
    OnClick(Btn_PlayerInfo_BtnHP, [this] {
        isHPView = !isHPView;
        ShowFigures();
    });
}

void GuildPartyPartsDetail::OnOpen() {
    const auto& party = screen.shown.GetParty();
    // Started afresh, because ShowUnit has emptied parts of the copy from the previous opening.
    units = Data::Party();
    units.ApplyRodParty(party);
    isHPView = screen.isOnlyDetail;
    // Without the PartySet scene the detail still opens, but ShowUnit then makes no panels.
    if (auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet))
        sets->SetInterface(&screen, nullptr, &screen);
    screen.OpenTitle(UICOMMONTITLEGUIDESETTINGS::TitleGuideAntPartyInfo);
    ShowOwner();
    for (int place = 0; place < PlaceCount; ++place) ShowUnit(place);
    for (int side : {0, 1}) ShowZenbel(side);
    // Has to follow the units: it asks whether a character is there, and ShowUnit may have taken a
    // hidden one out.
    ShowFigures();
    // The characters are taken from units after the hiding, so a hidden unit cannot make the flag
    // shine. A hidden flag is set up as secret and does not shine for anybody.
    Borrow<BonusFlagSetSceneScript>(SCENES::BonusFlagSet, this, [this](BonusFlagSetSceneScript& flags) {
        flags.Duplicate(screen.GetObject(Node_PlayerInfo_IconFlag), SceneId, FlagNumber)
            .SetupWithEffectCheck(units.bonusFlagId, units.GetAllCharacters(), screen.shown.GetParty().filtering_status & FlagHidden);
    });
}

void GuildPartyPartsDetail::OnClose() { screen.CloseTitleAndGuide(); }

void GuildPartyPartsDetail::ShowOwner() const {
    const NwoRodGuildMember& member = *screen.shown.member;
    const uint32_t strength = screen.shown.GetParty().strength_value;
    GetElement(SAtlas_Face_CharaFace)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, uint32_t(member.avator_character_id)).iconTextureName);
    GetElement(Txt_PlayerInfo_TextPlayerName).SetText(member.user_name);
    GetElement(Txt_Strength_Num).SetNumberToText(strength, true);
    GetElement(SAtlas_Strength_IconRank)
        .ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(DataUtility::GetPartyRankFromStrength(strength)), false));
    GetElement(Node_PlayerInfo_Attack).SetActive(screen.shown.isAttack);
    GetElement(Node_PlayerInfo_Defence).SetActive(!screen.shown.isAttack);
    // They say something while a match is fought.
    for (auto [element, count] : {std::pair{TxtLabel_Left_Num, member.remaining_attack_count},
                                  {TxtLabel_Points_Num, member.attack_defeat_point},
                                  {TxtLabel_Held_Num, member.defense_count},
                                  {TxtLabel_Lost_Num, member.defense_defeat_count}})
        GetElement(element).SetText(screen.isOnlyDetail ? std::to_string(count) : MessageManager::GetMessage(MsgId::UICommonHyphen));
}

// --- Who is in it

static const NwoRodPartyMember* FindMember(const NwoRodParty& party, int place) {
    const auto& side = place < SideSize ? party.law : party.chaos;
    const size_t index = size_t(place % SideSize);
    // The received list may be shorter than a side; a place beyond its end gives null.
    return index < side.size() ? &side[index] : nullptr;
}

// Numbers outside the eight places give null. The result is the object held in units and not a
// copy, which ShowUnit uses to hide things from later callers.
std::shared_ptr<Data::PartyMember> GuildPartyPartsDetail::GetPartyMember(int panel) const {
    const int place = panel - FirstPanel;
    if (place < 0 || place >= PlaceCount) return nullptr;
    return units.sides[size_t(place / SideSize)].memberData[size_t(place % SideSize)];
}

void GuildPartyPartsDetail::ShowUnit(int place) {
    const auto& party = screen.shown.GetParty();
    const size_t side = size_t(place / SideSize);
    // The copy is numbered by its place, and the same number reaches each element inside it below.
    const UIElementObject root = screen.DuplicateObject(Node_RodTemplates_uiRODUnit01, place);
    root.SetActive(true);
    root.SetParent(Sides[side].units, false);
    auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    auto& panel = panels[size_t(place)];
    // Made once and used again at later openings, until OnRelease empties the array.
    if (!panel && sets)
        panel = sets->Duplicate(FirstPanel + place, GetElement(Node_uiRODUnit01_Card, place), PartySet::ViewType::RodDefense);

    const NwoRodPartyMember* member = FindMember(party, place);
    // A place without a member hides nothing; it is simply empty.
    const int hidden = member ? member->filtering_status : 0;
    // A reference into units, so what is set to null below stays hidden from ShowFigures and
    // GetPartyMember as well. It relies on units holding an object for each place, even an empty
    // one.
    Data::PartyMember& shown = *GetPartyMember(FirstPanel + place);
    if (hidden & Unit) shown.character = nullptr;
    if (hidden & Weapon) shown.weaponSymbol = nullptr;
    if (hidden & Soul) shown.soulSymbol = nullptr;
    if (panel) {
        panel->SetupPartyMember(shown);
        // A hidden flag is handed over as 0 instead of its id, so the card receives nothing that
        // could tell which flag it is.
        panel->SetBonusFlagEffect(shown.character.get(), party.filtering_status & FlagHidden ? 0 : party.bonus_flag);
    }
    GetElement(Node_uiRODUnit01_BgSecret, place).SetActive(hidden & Unit);
    GetElement(Node_uiRODUnit01_WeaponSecret, place).SetActive(hidden & Weapon);
    GetElement(Node_uiRODUnit01_SoulSecret, place).SetActive(hidden & Soul);
    // The element of a hidden unit may still be known; 0 means that it is not.
    const bool isElementKnown = member && hidden & Unit && member->character_element != 0;
    GetElement(SAtlas_BgSecret_Element, place).SetActive(isElementKnown);
    if (isElementKnown)
        GetElement(SAtlas_BgSecret_Element, place)
            .ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(Element(member->character_element)));

    const Data::Character* unit = shown.character.get();
    // False for an empty place and for a hidden unit alike, so neither shows growth, health or
    // defeat.
    const bool isThere = unit && unit->isValid();
    // Exactly 0 is defeated, while a negative value means not yet fought. isThere is asked first,
    // since member is null where the list has no entry.
    GetElement(Node_uiRODUnit01_Defeat, place).SetActive(isThere && member->hp == 0);
    if (!isThere) return;
    constexpr uint64_t Balls[] = {Img_Ball1_On, Img_Ball2_On, Img_Ball3_On, Img_Ball4_On};
    // A potential of 2 lights the first two balls.
    for (int i = 0; i < int(std::size(Balls)); ++i) GetElement(Balls[i], place).SetActive(unit->potential > i);
    GetElement(TxtLabel_Ability_TextEBLv, place)
        .SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01EBLv, {{"level", unit->abilityLevel}});
    GetElement(Node_StateSet01_DBonusIcon, place).SetActive(unit->destinyBonus.isEnabled);
    const bool isHighest = unit->destinyBonusLevel >= Data::CharacterDestinyBonus::LevelMax();
    GetElement(TxtLabel_DBonusIcon_DBonusNum, place)
        .SetText(isHighest ? MessageManager::GetMessage(MsgId::FateBranchTypeBoostLevelMax) : std::to_string(unit->destinyBonusLevel));
    ShowHealth(place, *member);
}

void GuildPartyPartsDetail::ShowHealth(int place, const NwoRodPartyMember& member) const {
    const auto& party = screen.shown.GetParty();
    // The total depends on the zenbel of the member's own side, so the place has to choose the
    // right one.
    const int32_t total = DataUtility::GetHP(member, place < SideSize ? party.law_zenbel : party.chaos_zenbel);
    const int32_t left = member.hp < 0 ? total : member.hp;  // who has not fought yet
    // With a total of 20000, 5000 left fills a quarter and -1 counts as all 20000. A total of 0
    // shows a full gauge instead of dividing by zero.
    GetElement(Img_Gage_Gagemask, place).SetGauge(total > 0 ? float(left) / float(total) : 1);
    GetElement(TxtLabel_StateSet02_Now, place).SetNumberToText(left, true);
    GetElement(TxtLabel_StateSet02_Total, place).SetText("/ " + StringUtility::NumberToCommaSeparateString(total));
}

void GuildPartyPartsDetail::ShowFigures() {
    for (int place = 0; place < PlaceCount; ++place) {
        const auto member = GetPartyMember(FirstPanel + place);
        const bool isThere = member->character && member->character->isValid();
        // A unit that is there shows one of the two sets; hidden and empty places show neither.
        GetElement(Node_uiRODUnit01_StateSet01, place).SetActive(isThere && !isHPView);
        GetElement(Node_uiRODUnit01_StateSet02, place).SetActive(isThere && isHPView);
    }
    // Outside the mere detail view the button is gone and isHPView stays false from OnOpen on, so
    // growth is shown.
    GetElement(Btn_PlayerInfo_BtnHP).SetActive(screen.isOnlyDetail);
    // The button pictures the view to which a press leads, not the present one.
    GetElement(Node_BtnHP_Health).SetActive(!isHPView);
    GetElement(Node_BtnHP_Growth).SetActive(isHPView);
}

// --- What helps them

void GuildPartyPartsDetail::ShowZenbel(int side) const {
    const auto& party = screen.shown.GetParty();
    const SideElements& elements = Sides[side];
    // The starting side is counted from 1: 1 is law, 2 is chaos.
    const bool isFirst = party.start_side_priority == side + 1;
    // If chaos starts, a status of 2 hides the zenbel of chaos and 4 that of law.
    const bool isHidden = party.filtering_status & (isFirst ? FirstZenbelHidden : OtherZenbelHidden);
    const auto zenbel = units.sides[size_t(side)].zenbel;
    // A uid of 0 counts as no zenbel.
    const bool isSeen = zenbel && zenbel->uid != 0 && !isHidden;
    GetElement(elements.first).SetActive(isFirst);
    GetElement(elements.secret).SetActive(isHidden);
    // Of secret, empty and zenbel just one node is active for a side.
    GetElement(elements.empty).SetActive(!isSeen && !isHidden);
    GetElement(elements.zenbel).SetActive(isSeen);
    // Hidden and empty share the same texts; the secret node tells them apart.
    if (!isSeen) {
        GetElement(elements.zenbelName).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01CharaNameEmpty);
        GetElement(elements.zenbelLevel).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01LvEmpty);
        return;
    }
    GetElement(elements.zenbelName).SetText(StringSurrogateUtility::ToNameLine(zenbel->name()));
    GetElement(elements.zenbelLevel).SetMessageId(MsgId::PlayersBattlePartyInfoUiANTFormationParty01Lv, {{"level", zenbel->level}});
    // If the icon set is not there, the name and level already stand and just the picture is
    // missing.
    if (auto* icons = IconSetSceneScript::Find()) {
        IconSet& icon = icons->Duplicate(GetElement(elements.zenbel).GetSceneObject(), SceneId, FirstZenbel + side);
        FitInto(GetElement(elements.zenbel), icon.node);
        icon.GetItemIcon().Setup(zenbel);
    }
}

}  // namespace Orvane
