#include "screens/achievement/AchievementSceneScript.h"

#include "assets/sound/Voices.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "scenes/Achievement.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "screens/common/PageButtons.h"
#include "screens/home/MissionPanel.h"
#include "screens/home/MissionTransition.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Achievement.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/lists/UIListView.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Achievement;

SCENE_SCRIPT(AchievementSceneScript);

namespace {

constexpr uint32_t Host = 10010201;

struct Term {
    TermType type;
    uint32_t guide;
    const SystemVoiceUtility::Greeting& greeting;
};
constexpr Term Terms[] = {
    {TermType::Daily, UICOMMONTITLEGUIDESETTINGS::TitleGuideAchievementDaily, SystemVoiceUtility::EnterDailyAchievement},
    {TermType::Accumulation, UICOMMONTITLEGUIDESETTINGS::TitleGuideAchievementAccumulation,
     SystemVoiceUtility::EnterPermanentlyAchievement},
    {TermType::Limited, UICOMMONTITLEGUIDESETTINGS::TitleGuideAchievementPeriodLimited, SystemVoiceUtility::EnterLimitedAchievement},
};

constexpr int PageNumber = 16, NoAchievements = 7580;

size_t RowsPerPage() { return size_t(std::max(1, Accessor::AchievementConstant[ACHIEVEMENTCONSTANT::ListMaxCount].value)); }

MissionPanel::Reward GetReward(const Data::DataItemAll& item) {
    const auto entry = ItemUtility::ConvertToItemOrZenbedOrCharacter(item.itemId, 1, 1, 0);
    return {.itemId = item.itemId,
            .num = uint32_t(item.num()),
            .level = 1,
            .rarity = entry.character ? uint32_t(entry.character->minRarity()) : 0};
}

OutGameBottomMenuSceneScript* FindMenu() { return UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); }

}  // namespace

// --- Coming and going

void AchievementSceneScript::OnPreAwake() {
    Needs({SCENES::IconSet, SCENES::ActiveCharacter});
    RequestAchievementCurrentInfo(DelayEntry());
}

void AchievementSceneScript::OnInitialize() {
    OnClick(Btn_Content_PanelSet, [this](int copy) {
        const auto page = GetPage();
        if (const int row = rows->GetListIndex(copy); row >= 0 && size_t(row) < page.size())
            OnPressAchievement(AchievementData(page[size_t(row)]));
    });
    OnClick(Btn_MainFrame_Btnall, [this] { OnPressAll(); });
    OnClick(OutOfUse(Btn_MainFrame_Btnall), [] {
        constexpr int Header = 6700, Text = 3148;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text);
    });
}

void AchievementSceneScript::OnInEventPreStart() {
    rows = std::make_shared<UIListView>(*this, UIListView::Ids{ScrRect_List_ScrollView, VLayout_Viewport_Content, Btn_Content_PanelSet},
                                        [this](int index, int copy) { FillPanel(GetPage()[size_t(index)], copy); });
    pages = std::make_shared<PageButtons>(
        *this,
        PageButtons::Elements{HLayout_MainFrame_Pageset, Btn_Pageset_BtnTop, Btn_Pageset_BtnBack, TxtLabel_BtnText_Textpagenumber,
                              Btn_Pageset_BtnNext, Btn_Pageset_BtnEnd, PageNumber},
        this, [this](int page) { ShowList(page, false); });
    GetElement(Txt_List_TextNoContent).SetMessageId(NoAchievements);
    ShowTerm(achievementInformations.empty() ? TermType::Daily : achievementInformations.begin()->first);
    ShowSums();
    if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter)) {
        figures->OnClose();  // whoever stood at home
        figures->OnCutInCharacter(CharacterSide::Left, Host, false);
    }
}

BottomMenuTabs AchievementSceneScript::CreateBottomMenuTabSetting() {
    auto tabs = std::make_shared<std::vector<BottomMenuTabSetting>>();
    for (const Term& term : Terms) {
        BottomMenuTabSetting& setting = tabs->emplace_back();
        setting.message = AchievementUtility::GetTermTypeMessageId(term.type);
        setting.onClick = [this, type = term.type](int) { ShowTerm(type); };
        setting.onDisableClick = [name = setting.message](int) {
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, std::get<int32_t>(name), NoAchievements);
        };
        setting.onInitialize = [this](int, UIElementObject) { ShowBadges(); };
        setting.isInteractable = term.type != TermType::Limited || achievementInformations.contains(term.type);
    }
    return tabs;
}

// Those that were seen are new no more.
void AchievementSceneScript::OnBackEvent() {
    if (std::exchange(isWaiting, true)) return;
    ApiAchievementConfirmed api;
    for (const auto& [term, information] : achievementInformations)
        if (termTypeViewHistory.contains(term)) std::ranges::copy(information.newIds(), std::back_inserter(api.request.achievement_ids));
    auto leave = [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); };
    if (api.request.achievement_ids.empty()) return leave();
    Global::networkManager().Connect(api, this, [leave](ApiAchievementConfirmed&) { leave(); }, leave);
}

// --- The server

void AchievementSceneScript::RequestAchievementCurrentInfo(std::shared_ptr<void> entry) {
    Global::networkManager().Connect(ApiAchievementCurrentinfo(), this, [this, entry = std::move(entry)](ApiAchievementCurrentinfo& done) {
        if (done.Result() != ApiCore::SUCCESS) return;
        const auto& now = done.response->replace;
        achievementInformations.clear();
        AchievementUtility::ConvertToAchievementInformations(now.achievement_list, achievementInformations);
        trophies = {now.gold_trophy, now.silver_trophy, now.copper_trophy};
        if (!rows) return;  // it is still coming
        if (!achievementInformations.contains(currentTermType) && !achievementInformations.empty())
            ShowTerm(achievementInformations.begin()->first);
        else ShowList(pages->GetPage(), true);
        ShowSums();
        if (auto* menu = FindMenu()) menu->Reopen(SceneId);
    });
}

template <class Api>
void AchievementSceneScript::Receive(Api api, void (*tell)(const Maybe<typename Api::Replace>&)) {
    if (std::exchange(isWaiting, true)) return;
    Global::networkManager().Connect(
        api, this,
        [this, tell](Api& done) {
            isWaiting = false;
            if (done.Result() != ApiCore::SUCCESS) {
                const bool isTooLate = done.Result() == Api::ERROR_RECEIPT_TIME_LIMIT_EXCEEDED;
                return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, this, {},
                                                                 [this, isTooLate](DialogButton) {
                                                                     if (isTooLate) RequestAchievementCurrentInfo();
                                                                 });
            }
            tell(done.response->replace);
            const auto& update = done.response->update;
            AchievementUtility::ConvertToAchievementInformations(done.response->insert.achievement_list, achievementInformations);
            AchievementUtility::ConvertToAchievementInformations(update.achievement_list, achievementInformations);
            if (update.present) trophies = {update.gold_trophy, update.silver_trophy, update.copper_trophy};
            ShowList(pages->GetPage(), true);
            ShowSums();

            auto isComplete = [this](TermType term) {
                return achievementInformations.contains(term) && achievementInformations[term].isAllComplete();
            };
            AchievementVoice::Received received{{}, isComplete(TermType::Daily), isComplete(TermType::Limited)};
            for (const NwoAchievement& one : update.achievement_list)
                if (one.state == AchievementData::Received) received.achievementIds.push_back(one.achievement_id);
            achievementVoice.Play(received, std::is_same_v<Api, ApiAchievementBulkreceived>);
        },
        [this] { isWaiting = false; });
}

// One that is reached brings its reward, any other leads to where it can be reached.
void AchievementSceneScript::OnPressAchievement(const AchievementData& achievement) {
    if (achievement.state != AchievementData::Completed)
        return GoToMission(MissionTransition(RowOrEmpty(Accessor::Achievement, achievement.uid).translation));
    ApiAchievementReceived api;
    api.request.achievement_id = achievement.uid;
    Receive(api, AchievementUtility::ShowReceivedItems);
}

void AchievementSceneScript::OnPressAll() {
    ApiAchievementBulkreceived api;
    for (const auto& [term, information] : achievementInformations)
        std::ranges::copy(information.completedIds(), std::back_inserter(api.request.achievement_ids));
    if (!api.request.achievement_ids.empty()) Receive(api, AchievementUtility::ShowBulkreceivedItems);
}

// --- What is shown

void AchievementSceneScript::ShowTerm(TermType type) {
    const Term& term = *std::ranges::find(Terms, type, &Term::type);
    if (type == currentTermType) return;
    const UIElementObject trophyFrame = GetElement(AnimGrp_uiPerformance01_AllTrophyFrame);
    if (type == TermType::Accumulation) {
        trophyFrame.SetActive(true);
        trophyFrame.PlayAnimation("In_Trophy");
    } else if (currentTermType == TermType::Accumulation) {
        trophyFrame.PlayAnimation("Out_Trophy");
    }
    if (termTypeViewHistory.insert(type).second) SystemVoiceUtility::PlayRandomVoice(term.greeting);
    currentTermType = type;
    OpenTitleAndGuide(term.guide);
    if (auto* menu = FindMenu()) menu->ChangeTab(GetFirstActiveTabIndex());
    ShowList(0, false);
}

std::span<const AchievementData> AchievementSceneScript::GetPage() const {
    const auto found = achievementInformations.find(currentTermType);
    if (found == achievementInformations.end()) return {};
    const std::span all(found->second.achievementData);
    const size_t first = std::min(size_t(pages->GetPage()) * RowsPerPage(), all.size());
    return all.subspan(first, std::min(RowsPerPage(), all.size() - first));
}

void AchievementSceneScript::ShowList(int page, bool keepsPlace) {
    const auto found = achievementInformations.find(currentTermType);
    const size_t count = found == achievementInformations.end() ? 0 : found->second.achievementData.size();
    pages->Show(page, PageButtons::Count(int(count), int(RowsPerPage())));
    rows->SetItemNum(int(GetPage().size()), keepsPlace);
    GetElement(Txt_List_TextNoContent).SetActive(count == 0);
}

void AchievementSceneScript::ShowSums() {
    constexpr uint64_t Counts[] = {TxtLabel_TrophySetGold_TextNun, TxtLabel_TrophySetSilver_TextNun, TxtLabel_TrophySetBronze_TextNun};
    for (size_t i = 0; i < trophies.size(); ++i) GetElement(Counts[i]).SetNumberToText(trophies[i]);
    const bool isAnyCompleted =
        std::ranges::any_of(achievementInformations, [](const auto& one) { return !one.second.completedIds().empty(); });
    GetElement(Btn_MainFrame_Btnall).SetButtonInteractableEx(isAnyCompleted);
    ShowBadges();
}

void AchievementSceneScript::ShowBadges() {
    auto* menu = FindMenu();
    for (int tab = 0; menu && tab < int(std::size(Terms)); ++tab) {
        const auto found = achievementInformations.find(Terms[tab].type);
        menu->SetTabNumberIcon(tab, found == achievementInformations.end() ? 0 : int64_t(found->second.completedIds().size()));
    }
}

void AchievementSceneScript::FillPanel(const AchievementData& one, int copy) {
    auto element = [&](uint64_t id) { return GetElement(id, copy); };
    const bool isCompleted = one.state == AchievementData::Completed, isReceived = one.state == AchievementData::Received;
    const auto wayThere = MissionTransition(RowOrEmpty(Accessor::Achievement, one.uid).translation);
    element(Btn_Content_PanelSet).SetButtonEnabled(!isReceived);
    element(Img_TextSet_Textget).SetActive(isCompleted);
    element(Img_PanelSet_EfPanel).SetActive(isCompleted);
    element(Img_TextSet_Textget02).SetActive(isReceived);
    element(Img_PanelSet_DisableBlack).SetActive(isReceived);
    element(Img_TextSet_Textchalleng).SetActive(one.state == AchievementData::InProgress && CanGoToMission(wayThere));
    element(SAtlas_PanelSet_Trophy).SetActive(one.termType == TermType::Accumulation);
    element(SAtlas_PanelSet_Trophy).ChangeAtlasSprite(UI::Utility::GetTrophySpriteName(int(one.trophy)));
    element(Img_PanelSet_TextNEW).SetActive(one.isNew);
    element(TxtLabel_PanelSet_TextConditions).SetText(one.description);
    element(TxtLabel_TextSet_TextNum).SetText(one.progressText);
    element(TxtLabel_PanelSet_TextDay).SetText(one.date);
    element(Img_GageYellow_Gagemask).SetGauge(one.GetGauge());
    MissionPanel::ShowReward(element(Node_PanelSet_uiItemPos), copy, GetReward(one.item), true);
}

}  // namespace Orvane
