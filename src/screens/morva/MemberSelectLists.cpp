/*
 * Two panels of the member selection: one lists the player's units, the other the stored parties.
 * Both read their state from `screen.data` and hand a choice back to the screen, so they change no
 * party themselves. The unit list draws through a small set of reused icons, where the key of an
 * icon stays and the item it shows changes with scrolling. `Setup` must run before units are
 * sorted or drawn, as it creates the module that holds the items; the party panels are filled by
 * their own `Setup` and marked by `SetActiveEffect`.
 */
#include "screens/morva/MemberSelectLists.h"

#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/MorvaForecast.h"
#include "data/Temporary.h"
#include "scenes/MorvaMemberSelect.h"
#include "screens/icons/SortDialogSceneScript.h"
#include "screens/morva/MorvaMemberSelectSceneScript.h"
#include "screens/quest/QuestRules.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::MorvaMemberSelect;

// Unit and party icons come from the same pool under the same scene id, so the numbers must
// differ: panel 3 asks for 20003.
constexpr int PresetIconIndexOffset = 20000;

// --- Units

MemberSelectUnitList::MemberSelectUnitList(MorvaMemberSelectSceneScript& screen)
    : UIPartsBase(screen, Img_uiRaidChange01_panelUnitSet), screen(screen) {
    reusingLayout.RegisterCallback(this, [this](ReusingLayoutController::UpdateData cell) { UpdateIcon(cell.duplicateIndex, false); });
    OnClick(Btn_PanelT_sortBtn, [this] {
        Borrow<SortDialogSceneScript>(SCENES::SortDialog, this, [this](SortDialogSceneScript& dialog) {
            dialog.Open(module->sortDialogType(), module->sortType, this,
                        [this](int sortType) { Sort(sortType, module->isAscendingSort); });
        });
    });
    OnClick(Btn_PanelT_UpDownBtn, [this] { Sort(module->sortType, !module->isAscendingSort); });
}

void MemberSelectUnitList::Setup() {
    const bool isRaid = screen.data.type == ExecType::Raid;
    IconListSettings settings{.settingId = isRaid ? ICONLISTSETTING::MorvaMemberSelectRaid : ICONLISTSETTING::MorvaMemberSelectQuest,
                              .option = IconListOption::DisablePossession,
                              .iconListType = DataUtility::IconListType::MorvaSortie};
    module = std::make_shared<IconListModule>(IconListKind::Character, AnyRef(), nullptr, std::move(settings));
    module->getStatus = [this](const IconData& data) { return GetStatus(*GetIf<Data::Character>(data)); };
    // The party is shared, not copied, so later edits are seen through the cache as well.
    Global::localData().temporary->cacheRaidPreset = screen.data.editParty;  // all lists mark who is in it
    MakeIcons();
    UpdateSortData({module});
    // Also tells the layout how many items there are, so it has to follow `MakeIcons`, which sets
    // the layout up.
    Sort(module->sortType, module->isAscendingSort);
    GetElement(TxtLabel_NumSet_count).SetNumberToText(module->itemNum());
    GetElement(TxtLabel_NumSet_MAXcount).SetText("/" + std::to_string(ItemUtility::GetCharacterBoxMax(true)));
}

void MemberSelectUnitList::MakeIcons() {
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    // The icons are made once and kept when `Setup` runs again with a new module. If the pool is
    // missing, a later `Setup` tries again.
    if (!pool || !icons.empty()) return;
    const UIElementObject grid = GetElement(GLayout_Viewport_Content);
    reusingLayout.fitsColumns = true;
    reusingLayout.Setup(grid, [=, this, pool = Ref(pool)](int number) {
        if (!pool) return UIElementObject();
        IconSet& icon = pool->Duplicate(grid.GetSceneObject(), SceneId, number);
        // Holds the key and not the item, since the icon is reused: the one with key 3 may show
        // item 27 after scrolling. The index is therefore looked up at the moment of the click.
        icon.GetUnitIcon().SetEvent(UIEventType::On, this, [this, key = icon.key](UIEvent&) {
            const int index = reusingLayout.GetIndex(key);
            if (IsShow() && ListUtility::IsInRange(module->items, index))
                screen.OnSelectListCharacter(std::get<std::shared_ptr<Data::Character>>(module->items[size_t(index)]->data));
        });
        icons[icon.key] = &icon;
        return icon.node;
    });
    reusingLayout.AddTopFixedObject(*GetElement(Btn_Content_IconRemoveSet).GetSceneObject());
}

void MemberSelectUnitList::OnOpen() { module->RequestUnsetNewFlagAPI(); }

void MemberSelectUnitList::OnRelease() {
    // There is no module if `Setup` has never run.
    if (module) SaveSortData({module});
}

void MemberSelectUnitList::Sort(int sortType, bool isAscending) {
    module->Sort(sortType, isAscending);
    reusingLayout.SetLimited(module->itemNum());
    reusingLayout.ResetPosition();
    GetElement(TxtLabel_sortBtn_Textsort).SetMessageId(module->GetSortMessageId());
    GetElement(AnimGrp_UpDownBtn_Direction).PlayAnimation(isAscending ? "Up" : "Down");
}

void MemberSelectUnitList::UpdateIconAll(bool statusOnly) {
    // Icons that are switched off are passed over.
    for (const auto& [key, icon] : icons)
        if (icon && icon->node.GetSceneObject() && icon->node.GetSceneObject()->IsActiveSelf()) UpdateIcon(key, statusOnly);  // seen or not
}

void MemberSelectUnitList::UpdateIcon(int key, bool statusOnly) {
    // An unknown key gives an empty entry, which the check below catches along with a list that is
    // not set up.
    const Ref<IconSet> icon = icons[key];
    if (!icon || !module) return;
    module->UpdateIcon(reusingLayout.GetIndex(key), *icon, statusOnly);
    // The gains do not depend on the status, so they are left as they are when just that is
    // refreshed.
    if (!statusOnly) screen.ShowGains(icon->GetUnitIcon());
}

IconStatus MemberSelectUnitList::GetStatus(const Data::Character& unit) const {
    using enum UnitIcon::CautionText;
    const MemberSelectData& data = screen.data;
    const bool isHero = data.limitLeader && data.limitLeader->baseId() == unit.baseId();
    const bool isLeaderPlace = data.selectSlot.index == MemberSelectData::LeaderIndex;
    // The first reason that fits is the one shown. The hero who must lead is barred at every
    // place, while `morvaChangeRestriction` counts just when a leader's place is selected.
    const auto caution = isHero                                               ? DisableSelect
                         : isLeaderPlace && unit.Row().morvaChangeRestriction ? DisableMorvaLeader
                         : !QuestUtility::IsRuleConditionPassed(&unit, Global::localData().temporary->currentSelectedQuestId())
                             ? DisableBattle
                             : None;
    // A unit can be inactive without a caution, when `IsSettable` refuses it for the side of the
    // selected place.
    return {.activate = caution == None && data.IsSettable(unit, data.selectSlot), .cautionText = caution};
}

// --- Parties

MemberSelectPresetList::MemberSelectPresetList(MorvaMemberSelectSceneScript& screen)
    : UIPartsBase(screen, Img_uiRaidChange01_panelPreset), screen(screen) {
    // Goes through `this`, because the constructor's parameter hides the member of the same name.
    OnClick(Btn_Content_PresetPanelSet, [this](int panel) { this->screen.SetPresetData(panel); });
}

void MemberSelectPresetList::Setup() {
    const auto& presets = screen.data.presetData;
    // A negative constant counts as 0. With 12 presets and a limit of 10, ten panels are filled.
    const auto most = size_t(std::max<int64_t>(Accessor::Constant[CONSTANT::MorvaCreateSetMax].value, 0));
    screen.FillList(Btn_Content_PresetPanelSet, std::min(presets.size(), most), [&](int panel) { Show(panel, *presets[size_t(panel)]); });
    SetActiveEffect();
}

void MemberSelectPresetList::Show(int panel, const Data::Party& preset) {
    const auto member = preset.GetMorvaLeader();
    const auto leader = member && member->isValid() ? member->character : nullptr;
    const bool isEnabled = screen.data.IsPresetEnabled(preset);
    GetElement(Btn_Content_PresetPanelSet, panel).SetButtonInteractable(isEnabled);
    // Shown for a party whose leader is not the one required; a party without a leader is disabled
    // without this text.
    GetElement(Txt_PresetPanelSet_TextDisabledAll, panel).SetActive(leader && !isEnabled);
    GetElement(SAtlas_PresetPanelSet_Army, panel).ChangeAtlasSprite(UI::Utility::GetArmyIconSpriteName(preset.startingSideId));
    GetElement(Txt_PresetPanelSet_TextName, panel).SetText(preset.name);
    if (IconSetSceneScript* pool = IconSetSceneScript::Find()) {
        UnitIcon& icon = pool->DuplicateUnit(GetElement(Img_PresetPanelSet_PositionAvatarset, panel).GetSceneObject(), SceneId,
                                             PresetIconIndexOffset + panel);
        icon.Setup(leader);
        // The choice belongs to the button of the whole panel, so the icon has none of its own.
        icon.SetButtonEnabled(false);
        screen.ShowGains(icon);
    }
    GetElement(Node_PresetPanelSet_Ranks, panel).SetActive(leader != nullptr);
    GetElement(TxtLabel_PresetPanelSet_TextNameFragment01, panel).SetActive(leader != nullptr);
    // The forecast below needs a leader; ranks and name have been hidden already for a party
    // without one.
    if (!leader) return;
    auto unitsOf = [&](const Data::Side& side) {
        Data::MorvaUnits units;
        // Empty places are passed on as null, so each unit keeps its position in the list.
        for (const auto& one : side.memberData) units.push_back(one->character);
        return units;
    };
    const Data::MorvaForecast forecast(unitsOf(preset.sides[0]), unitsOf(preset.sides[1]), *leader);
    // The small icon shows the rank of the lowest forecast values, the big one that of the
    // highest.
    for (const auto& [element, values] :
         {std::pair(SAtlas_Ranks_IconMrvRankSmall, forecast.lowest), {SAtlas_Ranks_IconMrvRankBig, forecast.highest}})
        GetElement(element, panel).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(Data::GetMorvaRank(values), false));
    const uint32_t morva = RowOrEmpty(Accessor::Morva, leader->morvaId()).baseCharacterUid;
    GetElement(TxtLabel_PresetPanelSet_TextNameFragment01, panel).SetText(MessageUtility::GetCharacterName(morva));
}

// The mark concerns the party under edit and not the stored one: the chosen panel has it in the
// two war modes while `IsAllowCreateDecide` holds, so this must be called again after changes to
// the party.
void MemberSelectPresetList::SetActiveEffect() {
    const MemberSelectData& data = screen.data;
    const bool isForWar = data.type == ExecType::GranWarsIndividual || data.type == ExecType::GranWarsBrigade;
    for (int panel = 0; panel < int(data.presetData.size()); ++panel)
        GetElement(Img_PresetPanelSet_EfListPanel, panel).SetActive(isForWar && panel == data.presetIndex && data.IsAllowCreateDecide());
}

}  // namespace Orvane
