/*
 * Replays the fights from a giant's history beside a scrolling list of its lines. OnInitialize
 * requests the history, Setup turns it into logList and rows, and the scene may enter once that is
 * done and the timeline is loaded. From OnInEventPost on, control goes in a circle: TimelinePlay
 * starts a fight, CheckTargetSuppressionNum shows a banner where one is due, and NextPlayLog picks
 * the next fight until none is left or the player has chosen one. The line that plays is kept in
 * the temporary data, not in the scene.
 */
#include "screens/raid/RaidPreviewSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RaidPreview.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidPreviewReward.h"
#include "tables/Scenes.h"
#include "ui/basic/ScreenMask.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidPreview;
using Data::LocalSave, Data::LocalSaveKey;

SCENE_SCRIPT(RaidPreviewSceneScript);

namespace {

constexpr int DuplicateObjectMax = 12;     // rows of the list
constexpr int LogListOpenDisplayMax = 1;   // lines above the one that plays, when there is room for them
constexpr int MaxDefeatNum = 999;

const Maybe<NwoRaidPlateInfo>& GetMorva() { return GlobalData::Instance().transform_morva_data; }

// Where the replay has come. It goes on from there after a look at another screen.
int& PlayedLine() {
    auto& preview = Data::LocalData::Instance().temporary->morvaPreview;
    // The place in another giant's history is of no use, so a new id puts the line back to -1,
    // which stands for none. Callers also write through the returned reference.
    if (preview.morvaId != GetMorva().morva_id) preview = {GetMorva().morva_id, -1};
    return preview.line;
}

}  // namespace

// Defined here, where RaidPreviewReward is a complete type: the header just declares it, and
// unique_ptr needs the full type to delete it.
RaidPreviewSceneScript::RaidPreviewSceneScript() = default;
RaidPreviewSceneScript::~RaidPreviewSceneScript() = default;

// --- Its life

void RaidPreviewSceneScript::OnInitialize() {
    for (uint64_t hidden : {AnimGrp_Achievement_TargetFontSet, AnimGrp_Achievement_KillsFontSet, Img_AchieveReward_RareRewardUp,
                            Btn_uiRaidPreview01_BtnPreviewEnd})
        GetElement(hidden).SetActive(false);
    timeline = std::make_unique<RaidPreviewTimeline>(GetSceneObject()->GetScene());
    reward = std::make_unique<RaidPreviewReward>(*this);
    reusingLayout.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) { ShowLine(row); });
    OnClick(Btn_uiRaidPreview01_BtnMrvInfo, [] { Global::transitionController().ChangeScene(SCENES::RaidProgress); });
    OnClick(Btn_uiRaidPreview01_BtnPreviewEnd, [this] { OnPreviewEndButton(); });
    eventDistributor.AddListenerById(Tog_Freamr_BtnScaling, [this](UIEvent&) { OnLogDisplayRegionButton(); });  // also when it goes out
    CallApiRaidMorvapreviewhistory();
}

void RaidPreviewSceneScript::CallApiRaidMorvapreviewhistory() {
    // Setup runs after a failure too; otherwise isInitializedNetwork would stay false and
    // IsInEventStart with it. The reward list is then empty, and PlayOpenTreasureBox calls back at
    // once.
    Global::networkManager().Connect(
        ApiRaidMorvapreviewhistory(), this,
        [this](ApiRaidMorvapreviewhistory& api) {
            if (api.Result() == ApiCore::SUCCESS) reward->Setup(api.response->replace.morva_treasure_list);
            Setup();
        },
        [this] { Setup(); });  // with what is known
}

bool RaidPreviewSceneScript::IsInEventStart() { return isInitializedNetwork && timeline->CheckTimelineResourceLoad(); }

void RaidPreviewSceneScript::OnInEventPreStart() {
    ScreenMask::ScreenMaskOn();
    SetSelectLogPosition();
    SetOwnerSceneIdToChild(SCENES::RaidCommon);
    RaidCommonSceneScript::Find()->Close();
}

void RaidPreviewSceneScript::OnInEventPost() {
    // The replay waits for the animation of the first box that opens, if there is one.
    reward->PlayOpenTreasureBox([this] { StartPlayLog(); });
}

void RaidPreviewSceneScript::OnOutEventPost() {
    RaidSceneBase::OnOutEventPost();
    ScreenMask::ScreenMaskOff();
}

// --- The lines

void RaidPreviewSceneScript::Setup() {
    // The lines come first, since the layout takes its number of rows from them and ShowLine reads
    // them.
    ReadLines();
    std::vector<UIElementObject> rows;
    for (int i = 0; i < DuplicateObjectMax; ++i) {
        rows.push_back(DuplicateObject(CanvasGroup_uiRaidPreview01_HistoryPanelSet, i));
        rows.back().SetParent(VLayout_Viewport_Content);
        // The listener knows the copy that was pressed, not its line; OnLogPlayButton asks the
        // layout which line that copy shows now.
        eventDistributor.AddListenerByDuplicateIndex(Tog_HistoryPanel_BtnPlay, i, [this, i](UIEvent&) { OnLogPlayButton(i); });
    }
    reusingLayout.Setup(GetElement(VLayout_Viewport_Content), rows);
    reusingLayout.SetLimited(int(logList.size()));
    reusingLayout.ResetPosition();
    GetElement(TxtLabel_TargetNumber_TextTarget).SetNumberToText(std::clamp(GetMorva().defeated_characters_count, 0, MaxDefeatNum));
    GetElement(Btn_uiRaidPreview01_BtnPreviewEnd).SetActive(IsOwnMorvaOver());
    GetElement(AnimGrp_uiRaidPreview01).PlayAnimation("In");
    isInitializedNetwork = true;
}

void RaidPreviewSceneScript::ReadLines() {
    int total = 0;
    for (const NwoMorvaHistory& event : GlobalData::Instance().log_list) {
        const auto get = [&](const char* key) {
            const int32_t* value = event.preview_info.Find(key);
            return value ? *value : 0;
        };
        Line& line = logList.emplace_back();
        std::vector<Variable> variables;
        for (const auto& [name, value] : event.text_tag_info) variables.emplace_back(name, value);
        line.text = MessageManager::GetDownloadMessageWithVariables(event.message_id, variables);
        line.time = StringUtility::DateToString(GeneralUtility::UnixTimeToDateTime(event.speech_date), TimeToStringFormat::HHmm);
        const int law = std::clamp(get("LawMemberDefeatNum"), 0, MaxDefeatNum),
                  chaos = std::clamp(get("ChaosMemberDefeatNum"), 0, MaxDefeatNum);
        // Losses are added up for each event, also for those that can't be played. From 990, law
        // 15 and chaos 4 give 999, not 1009.
        line.totalDefeatNum = total = std::min(total + law + chaos, MaxDefeatNum);
        // The key's presence makes a line playable, not its value: with 0 there is a fight but
        // nothing to announce.
        if (!event.preview_info.Find("AchievementDefeatCount")) continue;
        line.achievementDefeatCount = get("AchievementDefeatCount");
        line.fight = {line.achievementDefeatCount > 0, law, chaos, get("IsDestroyLawCore") == 1, get("IsDestroyChaosCore") == 1};
    }
}

void RaidPreviewSceneScript::ShowLine(ReusingLayoutController::UpdateData row) {
    // Twelve copies serve the whole list, so row.index is the line and duplicateIndex the copy
    // that shows it at the moment. Indices outside the list are left alone.
    if (row.index < 0 || size_t(row.index) >= logList.size()) return;
    const Line& line = logList[size_t(row.index)];
    const int copy = row.duplicateIndex;
    GetElement(TxtLabel_HistoryPanel_TextTime, copy).SetMessageId(MsgId::UIRaidTopHistoryPanelSetTime, {{"Time", line.time}});
    GetElement(Txt_HistoryPanel_TextComment, copy).SetText(line.text);
    GetElement(Tog_HistoryPanel_BtnPlay, copy).SetActive(line.fight.has_value());
    GetElement(Img_HistoryPanel_TotalNumber, copy).SetActive(line.fight.has_value());
    GetElement(Txt_TotalNumber_TextTotalNum, copy)
        .SetMessageId(MsgId::UIMorvaSelectParticipantsCount, {{"PersonCount", line.totalDefeatNum}});
    ShowSelected(copy, row.index == PlayedLine());
}

void RaidPreviewSceneScript::ShowSelected(int duplicateIndex, bool isSelected) const {
    GetElement(AnimGrp_uiRaidPreview01_HistoryPanelSet, duplicateIndex).PlayAnimation(isSelected ? "On" : "Off");
    // Set silently, since the listener of this toggle starts a replay and ends the automatic one.
    GetElement(Tog_HistoryPanel_BtnPlay, duplicateIndex).ToggleSilently(isSelected);
}

void RaidPreviewSceneScript::SelectLog(int index) {
    const int former = std::exchange(PlayedLine(), index);
    for (int copy = 0; copy < DuplicateObjectMax; ++copy)
        if (const int shown = reusingLayout.GetIndex(copy); shown == former || shown == index) ShowSelected(copy, shown == index);
}

void RaidPreviewSceneScript::SetSelectLogPosition() {
    if (DataUtility::IsTutorial()) return;
    const int above = isOpen ? LogListOpenDisplayMax : 0;
    reusingLayout.SetOverridePositionFromIndex(std::max(PlayedLine() - above, 0));
    reusingLayout.ResetPosition();
}

// --- The replay

void RaidPreviewSceneScript::StartPlayLog() {
    // A line remembered from an earlier visit is played again from its start; otherwise the search
    // begins at the top.
    if (PlayedLine() < 0) NextPlayLog();
    else TimelinePlay();
}

void RaidPreviewSceneScript::NextPlayLog() {
    if (isPreviewEnd) return;
    // From -1 the search begins at the first line. The remembered line has to lie inside the list
    // here, which TimelinePlay sees to by setting it to -1 when it doesn't.
    const auto next =
        std::find_if(logList.begin() + (PlayedLine() + 1), logList.end(), [](const Line& line) { return line.fight.has_value(); });
    if (isAutoPlay && next != logList.end()) {
        SelectLog(int(next - logList.begin()));
        return TimelinePlay();
    }
    // Either no fight is left or the player has chosen a single one, so no line stays marked.
    SelectLog(-1);
    if (isAutoPlay && IsOwnMorvaOver()) AskForEnd();
}

void RaidPreviewSceneScript::TimelinePlay() {
    const int index = PlayedLine();
    if (index < 0 || size_t(index) >= logList.size() || !logList[size_t(index)].fight) {
        SelectLog(-1);
        return NextPlayLog();  // the history has become shorter
    }
    // Lets a banner tell that it is out of date: if it began in replay 7 and the player has since
    // started the eighth, its end doesn't move the replay on.
    ++replays;
    timeline->Play(*logList[size_t(index)].fight, [this] { CheckTargetSuppressionNum(); });
    SetSelectLogPosition();
}

void RaidPreviewSceneScript::CheckTargetSuppressionNum() {
    const int index = PlayedLine();
    const int count = index >= 0 && size_t(index) < logList.size() ? logList[size_t(index)].achievementDefeatCount : 0;
    if (count < 1) return NextPlayLog();
    const bool isTarget = count == GlobalData::Instance().next_suppression_bonus;
    const UIElementObject banner = GetElement(isTarget ? AnimGrp_Achievement_TargetFontSet : AnimGrp_Achievement_KillsFontSet);
    GetElement(isTarget ? TxtLabel_TargetFontSet_Num : TxtLabel_KillsFontSet_Num).SetNumberToText(count);
    banner.SetActive(true);
    banner.PlayAnimation("In", this, [this, replay = replays] {
        if (replay == replays) NextPlayLog();  // else the player has chosen one meanwhile
    });
    reward->PlayItemIconflash(count);
}

void RaidPreviewSceneScript::OnLogPlayButton(int duplicateIndex) {
    // Nothing here sets this again, so NextPlayLog stops after the chosen fight.
    isAutoPlay = false;
    SelectLog(reusingLayout.GetIndex(duplicateIndex));
    if (isOpen) OnLogDisplayRegionButton();
    TimelinePlay();
}

void RaidPreviewSceneScript::OnLogDisplayRegionButton() {
    isOpen = !isOpen;
    GetElement(AnimGrp_uiRaidPreview01).PlayAnimation(isOpen ? "Open" : "Closes");
    // This method is the toggle's own listener and is also called by OnLogPlayButton, so the
    // toggle is made to match without an event.
    GetElement(Tog_Freamr_BtnScaling).ToggleSilently(isOpen);
    SetSelectLogPosition();
}

// --- The end

void RaidPreviewSceneScript::OnPreviewEndButton() {
    if (!Global::transitionController().isTransitioning) AskForEnd();
}

void RaidPreviewSceneScript::AskForEnd() {
    // The flag keeps a second dialog from opening and makes CanLeave refuse. In the tutorial the
    // test ends before the exchange, so the flag stays as it was.
    if (DataUtility::IsTutorial() || std::exchange(isPreviewEndDialog, true)) return;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UIRaidPreviewEnd,
                                                 MsgId::UIRaidPreviewEndMessage, this, [this](DialogButton button) {
                                                     if (button == DialogButton::Positive) FinishPreview();
                                                     else isPreviewEndDialog = false;
                                                 });
}

void RaidPreviewSceneScript::FinishPreview() {
    // After a yes the flag remains set during the request; this clears it on success and failure
    // alike, or the screen could not be left.
    const auto stay = [this] { isPreviewEndDialog = false; };
    Global::networkManager().Connect(
        ApiRaidMorvapreviewfinish(), this,
        [this, stay](ApiRaidMorvapreviewfinish& api) {
            stay();
            if (api.Result() != ApiCore::SUCCESS) return Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk);
            // Set before the scene changes, so a fight or banner that ends meanwhile makes
            // NextPlayLog return at once.
            isPreviewEnd = true;
            GlobalData::Instance().exist_previewhistory = false;
            // The opened boxes and the place in the replay belonged to the history that is now
            // finished; the next one starts from nothing.
            LocalSave::SetInt(LocalSaveKey::MorvaCreateTreasureBoxCount, 0);
            LocalSave::Save();
            PlayedLine() = -1;
            Global::transitionController().ChangeScene(SCENES::RaidChange);
        },
        stay);
}

}  // namespace Orvane
