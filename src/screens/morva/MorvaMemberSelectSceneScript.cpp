/*
 * Lets the player fill the two sides of a Morva party and hands the result to the host. `data`
 * holds the party being edited, the chosen place and the kind of use; handlers that alter the
 * party change it there first and then call ShowParty, which redraws places, selection, boost and
 * decision button from it. The ways to open the screen differ in what they prepare before the
 * common Setup, which builds the rest once the icon scene is there. Deciding leads to the
 * situation scene, whose answers are passed on to the host.
 */
#include "screens/morva/MorvaMemberSelectSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MorvaDailyBuff.h"
#include "data/Temporary.h"
#include "scenes/MorvaMemberSelect.h"
#include "screens/common/AutoSetDialogSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/menus/CommonTitleGuideSceneScript.h"
#include "screens/morva/MemberSelectLists.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/quest/BoostEffects.h"
#include "screens/quest/QuestRules.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/UISprite.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OutOfUse.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::MorvaMemberSelect;

SCENE_SCRIPT(MorvaMemberSelectSceneScript);

namespace {

// First icon number of the places. ForEachPlace counts on from here through both rows, so with
// four places a side Law has 10000 to 10003 and the third place of Chaos is 10006.
constexpr int PartySlotIndexOffset = 10000;

struct Row {
    ArmyId side;
    uint64_t group;
    uint64_t places[Data::Side::MemberCapacity];
};
// The order is part of the icon numbers: swapping the rows would give each place the other side's
// icon.
constexpr Row Rows[] = {
    {ArmyId::Law,
     AnimGrp_Partyset_unitpositionUp,
     {Btn_unitpositionUp_unit1, Btn_unitpositionUp_unit2, Btn_unitpositionUp_unit3, Btn_unitpositionUp_unit4}},
    {ArmyId::Chaos,
     AnimGrp_Partyset_unitpositionDown,
     {Btn_unitpositionDown_unit1, Btn_unitpositionDown_unit2, Btn_unitpositionDown_unit3, Btn_unitpositionDown_unit4}},
};

// Calls action(slot, place, number) for each place. MakeSlots and ShowSlots both take their
// numbers from here, which is how they reach the same icon.
template <class Action>
void ForEachPlace(Action action) {
    int number = PartySlotIndexOffset;
    for (const Row& row : Rows)
        for (int i = 0; i < Data::Side::MemberCapacity; ++i) action(MemberSelectData::Slot{row.side, i}, row.places[i], number++);
}

MorvaSituationSceneScript* FindSituation() {
    return Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation);
}
OutGameBottomMenuSceneScript* FindBottomMenu() {
    return Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu);
}
CommonTitleGuideSceneScript* FindTitle() {
    return Global::sceneController().FindSceneBase<CommonTitleGuideSceneScript>(SCENES::CommonTitleGuide);
}

}  // namespace

// The situation scene is loaded ahead and kept hidden until ViewMorvaExpectation needs it. The
// icon scene is asked for early as well; Setup still waits for it.
void MorvaMemberSelectSceneScript::OnPreAwake() {
    Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::MorvaSituation, this, [] {
        if (MorvaSituationSceneScript* situation = FindSituation()) situation->SetActive(false);
    });
    IconSetSceneScript::Load(Owner::Nobody());
}

void MorvaMemberSelectSceneScript::OnInitialize() {
    page = std::make_shared<UIPartsBase>(*this, AnimGrp_uiRaidChange01);
    unitList = std::make_shared<MemberSelectUnitList>(*this);
    presetList = std::make_shared<MemberSelectPresetList>(*this);
    for (UIPartsBase* part : {page.get(), static_cast<UIPartsBase*>(unitList.get()), static_cast<UIPartsBase*>(presetList.get())})
        part->Initialize();
    // While the page is hidden nothing is redrawn.
    OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may look different now
        if (!page->IsShow()) return;
        ShowParty();
        unitList->UpdateIconAll(false);
        presetList->Setup();
    });

    // The icon laid over a place gets the same handler in MakeSlots, so a touch on either selects
    // it.
    ForEachPlace([this](Slot slot, uint64_t place, int) { OnClick(place, [this, slot] { OnSelectPosition(slot); }); });
    OnClick(Btn_Partyset_BtnChangeset, [this] { ChangeLeaderSide(); });
    OnClick(Tog_Tabs_TabUnits, [this] { ShowList(false); });
    OnClick(Tog_Tabs_TabPresets, [this] { ShowList(true); });
    // The place stays selected after removal, so the next unit picked from the list can go there.
    OnClick(Btn_Content_IconRemoveSet, [this] {
        if (data.RemoveUnit(data.selectSlot)) ShowParty();
    });
    // The selection is put back before ShowParty, which draws the frame from it.
    OnClick(Btn_uiRaidChange01_BtnReset, [this] {
        data.RemoveUnitAll();
        data.SetDefaultSelectSlot();
        ShowParty();
    });
    OnClick(Btn_uiRaidChange01_BtnRely, [this] { OpenAutomaticOrganize(); });
    OnClick(Btn_uiRaidChange01_Btnusage, [this] { Tell(host.onRanking); });
    OnClick(Btn_uiRaidChange01_BtnDecision, [this] { ViewMorvaExpectation(); });
    // Answers a press on the decision button while ShowParty has it out of use, and says why
    // instead of opening the expectation.
    OnClick(OutOfUse(Btn_uiRaidChange01_BtnDecision), [] {
        constexpr int NotYet = 8386, WhoIsMissing = 8396;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NotYet, WhoIsMissing);
    });
}

void MorvaMemberSelectSceneScript::OnRelease() { unitList->Release(); }

// --- Opening and closing

void MorvaMemberSelectSceneScript::Open(MorvaMemberSelectHost newHost) { Setup(ExecType::Quest, std::move(newHost)); }

// Buff and rank experience are stored before Setup, because drawing the party already reads the
// buff.
void MorvaMemberSelectSceneScript::OpenRaid(MorvaMemberSelectHost newHost, const NwoRaidDailyBuff& buff, int32_t stageRankExp) {
    dailyBuff = buff;
    totalStageRankExp = stageRankExp;
    Setup(ExecType::Raid, std::move(newHost));
}

void MorvaMemberSelectSceneScript::OpenGranWarsIndividual(MorvaMemberSelectHost newHost) {
    Setup(ExecType::GranWarsIndividual, std::move(newHost));
}

void MorvaMemberSelectSceneScript::OpenGranWarsBrigade(MorvaMemberSelectHost newHost, const List<NwoGranWarsOrganizeMorvaParty>& parties,
                                                       int currentPresetIndex, bool isOnlyChange) {
    // Stays set until CloseAll and counts only together with the GranWarsBrigade type, so the
    // other ways of opening need not clear it.
    isOnlyChangeMorvaSet = isOnlyChange;
    data.InitializeForGranWarsBrigade(parties, currentPresetIndex);
    Setup(ExecType::GranWarsBrigade, std::move(newHost));
}

void MorvaMemberSelectSceneScript::Setup(ExecType type, MorvaMemberSelectHost newHost) {
    host = std::move(newHost);
    // A buff left from an earlier raid would otherwise still mark units and show the boost gauge.
    if (type != ExecType::Raid) dailyBuff.reset();
    // Must come before the buttons are set up, which depend on data.npcLeader.
    data.Initialize(type);
    // The bottom menu is taken over only for a host that can be told of going back.
    if (auto* menu = FindBottomMenu(); menu && host.onBack) menu->Open(SceneId);
    GetElement(Btn_uiRaidChange01_Btnusage).SetActive(host.onRanking != nullptr);
    // A leader given by the quest fixes the leading side, so there is nothing to swap.
    GetElement(Btn_Partyset_BtnChangeset).SetActive(!data.npcLeader && !IsFixed());
    for (uint64_t id : {Btn_uiRaidChange01_BtnReset, Btn_uiRaidChange01_BtnRely, Node_uiRaidChange01_Tabs})
        GetElement(id).SetActive(!IsFixed());
    GetElement(TxtLabel_BtnDecision_TextDecision)
        .SetMessageId(IsFixed() ? MsgId::UIMorvaMemberSelectDecideForGvG : MsgId::UIMorvaMemberSelectDecide);
    SetActiveRegisterChilds(true);  // a Morva may have been chosen while it was looked at
    // What needs icons waits in here, as the icon scene may still be loading. Places and lists are
    // set up before ShowParty, which redraws all of them.
    IconSetSceneScript::Load(this, [this](IconSetSceneScript& icons) {
        page->Open();
        MakeSlots(icons);
        if (!IsFixed()) unitList->Setup();
        presetList->Setup();
        ShowSides(true);
        ShowParty();
        // A fixed screen starts on the presets, since its tabs are hidden and the player could not
        // switch to them.
        ShowList(IsFixed());
    });
}

// Ends the use for good, unlike Hide, which leaves the situation scene and the bottom menu as they
// are and can be undone by Appear.
void MorvaMemberSelectSceneScript::CloseAll() {
    page->Close();
    isOnlyChangeMorvaSet = false;
    if (MorvaSituationSceneScript* situation = FindSituation()) situation->Close();
    if (auto* menu = FindBottomMenu()) menu->RestoreBeforeScene(SceneId);  // unless the player went back
}

void MorvaMemberSelectSceneScript::Appear() {
    page->Open();
    if (auto* title = FindTitle()) title->RefleshTitleAndGuide();
}

void MorvaMemberSelectSceneScript::Hide() {
    page->Close();
    if (auto* title = FindTitle()) title->Hide();
}

// Only the menu is put back here; the page stays open, and closing it is left to the host.
void MorvaMemberSelectSceneScript::OnBackEvent() {
    if (auto* menu = FindBottomMenu()) menu->RestoreBeforeScene(SceneId);
    Tell(host.onBack);
}

// A host that takes part in the detail view is asked first, with an empty callback, because the
// real one goes to this page's own Close and must not run twice.
bool MorvaMemberSelectSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (host.owner && host.usingDetail) host.usingDetail->RequestOpenDetail([] {});
    page->Close(this, std::move(openDetail));
    return true;
}

// Counterpart of RequestOpenDetail, in reverse order: this page comes back first, then the host is
// told. Everything is redrawn, as the units may have changed in the meantime.
void MorvaMemberSelectSceneScript::ClosedDetail() {
    page->Open();
    ShowParty();
    unitList->UpdateIconAll(false);
    if (host.owner && host.usingDetail) host.usingDetail->ClosedDetail();
}

// --- The eight places

void MorvaMemberSelectSceneScript::MakeSlots(IconSetSceneScript& icons) {
    ForEachPlace([&](Slot slot, uint64_t place, int number) {
        // Setup runs at each opening; an icon that already exists keeps its handler and does not
        // get a second one.
        if (icons.FindIcon(SceneId, number)) return;
        UnitIcon& icon = icons.DuplicateUnit(GetObject(place), SceneId, number);
        icon.SetEvent(UIEventType::On, this, [this, slot](UIEvent&) { OnSelectPosition(slot); });
    });
}

void MorvaMemberSelectSceneScript::ShowSlots() {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons) return;
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    ForEachPlace([&](Slot slot, uint64_t place, int number) {
        const auto unit = data.GetEditCharacter(slot);
        UnitIcon& icon = icons->DuplicateUnit(GetObject(place), SceneId, number);
        // Has to precede ShowGains, which reads the unit back from the icon.
        icon.Setup(unit);
        // The display type is a sum: the status text to show plus the frame, which marks a leader
        // provided by the quest.
        icon.SetDisplayType(int(UnitIcon::StatusText::Level) + int(data.IsNpcLeader(slot) ? OrganizedFrame::Npc : OrganizedFrame::None));
        icon.SetCautionText(QuestUtility::IsRuleConditionPassed(unit.get(), questId) ? UnitIcon::CautionText::None
                                                                                     : UnitIcon::CautionText::DisableBattle);
        ShowGains(icon);
    });
}

// Works on whatever unit the icon carries. An empty icon loses both marks, and boost effects are
// looked up only for quests, as they belong to the selected quest.
void MorvaMemberSelectSceneScript::ShowGains(UnitIcon& icon) const {
    const Data::Character* unit = icon.characterData();
    const bool isQuest = data.type == ExecType::Quest && unit;
    icon.SetMark(IconMark::Buff, unit && Data::MorvaDailyBuff::IsSubjectedEffect(GetDailyBuff(), *unit));
    icon.SetTextureBoostEffectIcon(isQuest
                                       ? QuestUtility::GetAffectBoostEffect(Global::localData().temporary->currentSelectedQuestId(), unit)
                                       : BoostEffectType::None);
}

// To be called after every change of the party. ShowSelection also refreshes the unit list, so
// callers need not do that themselves.
void MorvaMemberSelectSceneScript::ShowParty() {
    ShowSlots();
    ShowSelection();
    ShowBoost();
    GetElement(Btn_uiRaidChange01_BtnDecision).SetButtonInteractableEx(data.IsAllowCreateDecide());
    presetList->SetActiveEffect();
}

void MorvaMemberSelectSceneScript::ShowSelection() {
    const UIElementObject frame = GetElement(Img_Partyset_EfSelectFrame);
    // There is a single frame, hung under the selected place; it is hidden when nothing is
    // selected or the party cannot be edited.
    frame.SetActive(data.selectSlot && !IsFixed());
    ForEachPlace([&](Slot slot, uint64_t place, int) {
        if (slot == data.selectSlot) frame.SetParentCopy(place, OriginalObject);
    });
    GetElement(Btn_Content_IconRemoveSet).SetButtonInteractable(data.GetEditCharacter(data.selectSlot) != nullptr);
    unitList->UpdateIconAll(true);
}

// Whoever leads stands in front.
void MorvaMemberSelectSceneScript::ShowSides(bool atOnce) {
    // If Chaos leads, its row plays Change_Up and the Law row Change_Down. With atOnce the
    // animation is skipped, for openings and for parties replaced as a whole.
    for (const Row& row : Rows) {
        const UIElementObject element = GetElement(row.group);
        const std::string_view group = row.side == data.leaderSide() ? "Change_Up" : "Change_Down";
        element.PlayAnimation(group);
        if (atOnce) element.GetAnimationController().Skip(group);
    }
}

void MorvaMemberSelectSceneScript::OnSelectPosition(Slot slot) {
    // Selecting the same place again is ignored, which spares a redraw of the whole unit list.
    if (IsFixed() || !data.IsSelectable(slot) || slot == data.selectSlot) return;
    data.selectSlot = slot;
    ShowSelection();
}

void MorvaMemberSelectSceneScript::OnSelectListCharacter(const MemberSelectData::Unit& unit) {
    // A refused unit leaves party and selection as they were.
    if (!data.SelectCharacter(unit)) return;
    // The selection moves on to the next free place, so a party can be filled by touching units
    // alone. When none is free it stays where it is.
    if (const auto next = data.FindNextEmptySlot()) data.selectSlot = *next;
    ShowParty();
}

void MorvaMemberSelectSceneScript::SetPresetData(int index) {
    // The range is tested first, because the second test already reads the entry at that index.
    if (!ListUtility::IsInRange(data.presetData, index) || !data.IsPresetEnabled(*data.presetData[size_t(index)])) return;
    data.SetPresetData(index);
    data.SetDefaultSelectSlot();
    // A preset may be led by the other side, so the rows are arranged anew, without animation.
    ShowSides(true);
    ShowParty();
}

void MorvaMemberSelectSceneScript::ChangeLeaderSide() {
    // A press while either row is still moving is dropped, so the swap in data and the one on
    // screen stay in step.
    for (const Row& row : Rows)
        if (GetElement(row.group).GetAnimationController().IsPlaying()) return;
    data.ChangeLeaderSide();
    ShowSides(false);
    ShowParty();
}

void MorvaMemberSelectSceneScript::OpenAutomaticOrganize() {
    // Nothing changes until the player confirms in the dialog; the party is then rebuilt in one
    // go, and the leading side may be another.
    Borrow<AutoSetDialogSceneScript>(SCENES::AutoSetDialog, this, [this](AutoSetDialogSceneScript& dialog) {
        dialog.Open(
            this,
            [this](const auto& elements, CharacterSortType sortType, const auto& fateBranchTypes) {
                data.ExecAutomaticOrganize(elements, sortType, fateBranchTypes);
                ShowSides(true);
                ShowParty();
            },
            {}, true);
    });
}

void MorvaMemberSelectSceneScript::ShowList(bool ofPresets) {
    // The tabs are set silently because this also runs without a touch, from Setup. The one list
    // closes before the other opens, as they share their place.
    GetElement(Tog_Tabs_TabUnits).ToggleSilently(!ofPresets);
    GetElement(Tog_Tabs_TabPresets).ToggleSilently(ofPresets);
    (ofPresets ? static_cast<UIPartsBase&>(*unitList) : *presetList).Close();
    (ofPresets ? static_cast<UIPartsBase&>(*presetList) : *unitList).Open();
}

// --- A raid's buff of the day: how many of those whom it favours are there

void MorvaMemberSelectSceneScript::ShowBoost() {
    constexpr uint64_t BoostIcons[] = {SAtlas_BoostIconset_Icon01, SAtlas_BoostIconset_Icon02, SAtlas_BoostIconset_Icon03,
                                       SAtlas_BoostIconset_Icon04, SAtlas_BoostIconset_Icon05, SAtlas_BoostIconset_Icon06,
                                       SAtlas_BoostIconset_Icon07, SAtlas_BoostIconset_Icon08};
    // A buff favours an army or an element. With neither, the gauge is hidden and the host hears
    // no count.
    const auto army = Data::MorvaDailyBuff::GetSubjectedArmy(GetDailyBuff());
    const auto element = Data::MorvaDailyBuff::GetSubjectedElement(GetDailyBuff());
    GetElement(Img_Partyset_Boostset).SetActive(army || element);
    // Beyond this point there is a buff, which the next line relies on when it dereferences
    // dailyBuff.
    if (!army && !element) return;
    GetElement(SAtlas_Boostset_Favoured).ChangeAtlasSprite(RaidCommonSceneScript::GetBuffSprite(*dailyBuff));

    // An army is one side, so at most its places can count; an element can be on both sides. With
    // three favoured units, an army buff shows four icons with three lit, an element buff eight
    // with three lit.
    const int most = army ? Data::Side::MemberCapacity : int(std::size(BoostIcons));
    // Free places are null here and are passed over before the buff is tested.
    const int count = int(std::ranges::count_if(data.editParty->GetAllCharacters(), [this](const auto& unit) {
        return unit && Data::MorvaDailyBuff::IsSubjectedEffect(GetDailyBuff(), *unit);
    }));
    for (int i = 0; i < int(std::size(BoostIcons)); ++i) {
        const UIElementObject icon = GetElement(BoostIcons[i]);
        icon.SetActive(i < most);
        icon.ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(i < count ? TEXTURE::RaidBoostGageIconOn : TEXTURE::RaidBoostGageIconOff));
    }
    GetElement(TxtLabel_BoostIconset_TextNum).SetMessageId(MsgId::UIMorvaMemberSelectBoostCount, {{"NowCount", count}, {"MaxCount", most}});
    Tell(host.onBoostCount, count, most);
}

// --- What would come of it

void MorvaMemberSelectSceneScript::ViewMorvaExpectation() {
    MorvaSituationSceneScript* situation = FindSituation();
    const auto leader = data.GetLeaderCharacter();
    // The situation scene is loaded separately and the party may have no leader; in either case
    // the press does nothing.
    if (!situation || !leader) return;
    // This screen's elements make way for the expectation. Going back shows them again, and after
    // a decision the next Setup does.
    SetActiveRegisterChilds(false);
    MorvaSituationHost answers;
    answers.owner = this;
    // The host hears of the creation before the decision. The party is read from data when the
    // answer comes, not when the expectation opens.
    answers.onMorvaSet = [this] {
        Tell(host.onCreate, data.editParty);
        Tell(host.onDecide, data.presetIndex, data.editParty);
    };
    answers.onCurrent = [this] { Tell(host.onDecideCurrent, data.editParty->number); };
    answers.onGranSkillInfo = [this] {
        if (host.owner && host.onGranSkillClick) host.onGranSkillClick(data);
    };
    answers.onConfirmation = [this] {
        if (host.owner && host.onPartyContent) host.onPartyContent(data);
    };
    answers.onBack = [this] {
        SetActiveRegisterChilds(true);
        Tell(host.onBackExpectation);
    };
    // Only a quest sets both title and guide, and a raid the title alone; the other types keep the
    // defaults of MorvaSituationHost.
    if (data.type == ExecType::Quest) {
        answers.titleTableId = UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaMemberSelectQuest;
        answers.guideTableId = UICOMMONTITLEGUIDESETTINGS::TitleGuidePrepareMorva;
    } else if (data.type == ExecType::Raid) {
        answers.titleTableId = UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaMemberSelectMorva;
    }
    situation->host = std::move(answers);
    // Apart from the one special case, the type is cast by value, so ExecType and ExpectationType
    // must keep the same numbers for the same uses.
    const auto expectation = data.type == ExecType::GranWarsBrigade && isOnlyChangeMorvaSet ? ExpectationType::GranWarsBrigadeChangeSet
                                                                                            : ExpectationType(data.type);
    // The sides go in fixed order, Law then Chaos, whichever leads; the leader is passed
    // separately.
    situation->SetExpectation(data.GetEditCharacterList(ArmyId::Law), data.GetEditCharacterList(ArmyId::Chaos), leader, expectation,
                              GetDailyBuff(), totalStageRankExp);
    Tell(host.onExpectation);
}

}  // namespace Orvane
