/*
 * Runs the dialog that opens over a battle: a group of tabs, each filled again whenever its
 * content is shown, and a button for giving the battle up. `InitializeByViewModel` has to come
 * first, because it stores the model and settings that the pages read and adds the tabs; until
 * then `Show` does nothing. `Show` opens the dialog at the first tab, and from there each tab runs
 * its own fill function. Giving up only sets `isResigned` and closes the dialog; the battle itself
 * is not touched from here.
 */
#include "battle_view/BattleOptionSceneScript.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle_view/ItemDropList.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "scenes/BattleOption.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BattleOption;

SCENE_SCRIPT(BattleOptionSceneScript);

namespace {

constexpr int SettingsTitle = 3045, MissionsTitle = 3046;

// Joins a tab to the function that fills its page. Filling at every showing, not once at the
// start, keeps the page in step with a battle that goes on between two looks.
class FilledTab : public Tab {
public:
    FilledTab(const UIElementObject& toggle, const UIElementObject& content, std::function<void()> fill)
        : Tab(toggle, content), fill(std::move(fill)) {}
    void ShowContent() override {
        Tab::ShowContent();
        fill();
    }

private:
    std::function<void()> fill;
};

// Read anew at each call. An id of 0 counts as no quest, and `ShowBattleInfo` then asks for no
// rules.
uint32_t GetQuestId() { return Data::LocalData::Instance().temporary->currentSelectedQuestId(); }

// Only a quest has its name in a table row and among the downloaded messages; the other listed
// types have one fixed message each. A type not listed gives an empty title, for which `ShowTitle`
// hides the ground too.
std::string GetBattleTitle(BattleType type) {
    switch (type) {
        case BattleType::Quest:
            return MessageManager::GetMessage(int(RowOrEmpty(Accessor::Quest, GetQuestId()).nameId), MessageType::Download);
        case BattleType::Raid: return MessageManager::GetMessage(3047);
        case BattleType::GranWars: return MessageManager::GetMessage(3048);
        case BattleType::Ant: return MessageManager::GetMessage(7158);
        case BattleType::Rod: return MessageManager::GetMessage(8006);
        default: return "";
    }
}

}  // namespace

void BattleOptionSceneScript::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogBattleOption, AnimGrp_uiDialogBattleOption_Dialogset, Btn_Dialog_BtnCloses);
    dialog->OnClick(Btn_Dialog_BtnCloses, [this] { Hide(); });
    dialog->OnClick(Btn_Dialog_BtnRetreat, [this] { ConfirmResign(); });
    // The row of a switch is its index in `settings`, because `ShowSettings` fills the list in
    // that same order. `at` throws for a row beyond the list.
    OnClick(Tog_Switch_On, [this](int row) { settings.at(size_t(row)).option->SetOptionEnabled(true); });
    OnClick(Tog_Switch_Off, [this](int row) { settings.at(size_t(row)).option->SetOptionEnabled(false); });
}

// The model and the options behind `settings` are held by plain pointers, so they must live as
// long as the dialog is used. The order of the tabs counts: `Show` opens index 0, which is the
// information tab.
void BattleOptionSceneScript::InitializeByViewModel(Battle::Model& model, std::vector<OptionSetting> newSettings) {
    viewModel = &model;
    settings = std::move(newSettings);
    AddTab(Tog_Tabs_InformationTab, Node_Dialog_Information, [this] { ShowBattleInfo(); });
    AddTab(Tog_Tabs_DropsTab, Node_Dialog_Drops, [this] {
        ShowTitle("");
        ShowItemDropList(*this, GLayout_Viewport_DropList, *viewModel->progress);
        // Set at each fill in both directions, since the first item may have dropped since the
        // last look.
        GetElement(Txt_Drops_NoDrops).SetActive(viewModel->progress->dropItems.empty());
    });
    AddTab(Tog_Tabs_SettingsTab, Node_Dialog_Settings, [this] { ShowSettings(); });
    // The one tab that is kept, because `Show` has to enable or disable it by the battle's type.
    missionTab = AddTab(Tog_Tabs_MissionsTab, Node_Dialog_Missions, [this] { ShowMissions(); });
    tabGroup.RegisterSwitchEventListenerWith(eventDistributor);
}

std::shared_ptr<Tab> BattleOptionSceneScript::AddTab(uint64_t toggle, uint64_t content, std::function<void()> fill) {
    // Pages start hidden, so that none is seen before its tab is chosen.
    GetElement(content).SetActive(false);
    auto tab = std::make_shared<FilledTab>(GetElement(toggle), GetElement(content), std::move(fill));
    tabGroup.AddTab(tab);
    return tab;
}

void BattleOptionSceneScript::ShowTitle(const std::string& title) {
    GetElement(Img_Dialog_TitleGround).SetActive(!title.empty());
    GetElement(Txt_TitleGround_Title).SetText(title);
}

void BattleOptionSceneScript::ShowBattleInfo() {
    ShowTitle(GetBattleTitle(viewModel->battleType()));
    // No quest and a quest without rule text end alike: the label is emptied and the hint that
    // there are no rules appears.
    const std::string rules = GetQuestId() ? QuestUtility::GetRuleText(GetQuestId()) : "";
    GetElement(TxtLabel_Information_Rules).SetText(rules);
    GetElement(Txt_Information_NoRules).SetActive(rules.empty());
}

void BattleOptionSceneScript::ShowSettings() {
    ShowTitle(MessageManager::GetMessage(SettingsTitle));
    FillList(CanvasGroup_List_Setting, settings.size(), [this](int i) {
        const OptionSetting& setting = settings[size_t(i)];
        GetElement(TxtLabel_Setting_Name, i).SetMessageId(setting.name);
        GetElement(TxtLabel_Setting_Description, i).SetMessageId(setting.description);
        // Turns on whichever of the two switches matches the option's present state. It is done
        // silently because nothing changes here; the click handlers in `OnInitialize` are for
        // changes by the player.
        GetElement(setting.option->IsOptionEnabled() ? Tog_Switch_On : Tog_Switch_Off, i).ToggleSilently(true);
    });
}

void BattleOptionSceneScript::ShowMissions() {
    ShowTitle(MessageManager::GetMessage(MissionsTitle));
    constexpr std::pair<uint64_t, uint64_t> Missions[] = {{Img_Mission1_Lamp1, TxtLabel_Mission1_Text1},
                                                          {Img_Mission2_Lamp2, TxtLabel_Mission2_Text2},
                                                          {Img_Mission3_Lamp3, TxtLabel_Mission3_Text3}};
    int index = 0;
    for (const auto& [lamp, text] : Missions) {
        const bool isCleared = QuestUtility::IsQuestMissionCleared(GetQuestId(), index);
        GetElement(lamp).SetActive(isCleared);
        if (isCleared) GetElement(lamp).PlayAnimation("Achieve");
        // `index` goes up only here, after the lamp has used it, so lamp and text in one round
        // belong to the same mission: 0, then 1, then 2.
        GetElement(text).SetText(QuestUtility::GetQuestMissionMessage(GetQuestId(), index++));
    }
}

void BattleOptionSceneScript::Show(Owner owner, std::function<void()> whenHidden) {
    // A call while the dialog is open is ignored, and its `whenHidden` is dropped without being
    // run.
    if (!viewModel || dialog->IsShow()) return;
    const uint32_t tutorial = DataUtility::GetTutorialPhase();
    // The player can't give up during the first tutorial. Phase 0 leaves the button usable, and so
    // does a phase that `IsFirstTutorial` denies.
    GetElement(Btn_Dialog_BtnRetreat).SetButtonInteractable(tutorial == 0 || !DataUtility::IsFirstTutorial(tutorial));
    dialog->Open();
    dialog->WhenClosed(std::move(owner), std::move(whenHidden));
    tabGroup.SwitchByIndex(0);
    // Checked at each opening, since it depends on the quest selected at that time. Battles other
    // than quests, and quests without missions, leave the tab disabled.
    missionTab->SetEnabled(viewModel->battleType() == BattleType::Quest && QuestUtility::IsQuestMissionExist(GetQuestId()));
}

void BattleOptionSceneScript::Hide() {
    // The tabs are told through the closing's callback and not at once, so that the page is not
    // taken away ahead of the dialog.
    dialog->Close(this, [this] { tabGroup.OnHide(); });
}

void BattleOptionSceneScript::ConfirmResign() {
    constexpr int Header = 4022, Ant = 4023, Rod = 8030, Other = 7157;
    const BattleType type = viewModel->battleType();
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, Header,
                                                 type == BattleType::Ant   ? Ant
                                                 : type == BattleType::Rod ? Rod
                                                                           : Other,
                                                 this, [this](DialogButton button) {
                                                     if (button != DialogButton::Positive) return;
                                                     // Set before `Hide`, so that the callback given to
                                                     // `Show` already finds it when the dialog closes.
                                                     // With any other answer the dialog stays open and
                                                     // the flag as it was.
                                                     isResigned = true;
                                                     Hide();
                                                 });
}

}  // namespace Orvane
