#include "screens/home/HomeMissionDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/World.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "screens/home/MissionPanel.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(HomeMissionDialogSceneScript);

// Whoever asks while the scenes are on their way opens nothing: the one who asked first will.
void HomeMissionDialogSceneScript::LoadAndOpen(std::function<void(HomeMissionDialogSceneScript&)> open) {
    SceneController& scenes = Global::sceneController();
    auto run = [open = std::move(open), &scenes] {
        if (auto* screen = scenes.FindSceneBase<HomeMissionDialogSceneScript>(SCENES::HomeMissionDialog)) open(*screen);
    };
    constexpr uint32_t Required[] = {SCENES::HomeMissionDialog, SCENES::IconSet};
    auto isThere = [&](uint32_t id) { return scenes.IsLoadComplete(id, true); };
    if (std::ranges::all_of(Required, isThere)) return run();
    std::vector<uint32_t> missing;
    std::ranges::copy_if(Required, std::back_inserter(missing), [&](uint32_t id) { return !isThere(id) && !scenes.IsLoading(id); });
    auto waiting = std::make_shared<size_t>(missing.size());
    for (uint32_t id : missing)
        scenes.LoadSceneAdditiveAutoUnload(id, [waiting, run] {
            if (--*waiting == 0) run();
        });
}

// Opening.

void HomeMissionDialogSceneScript::Show(std::shared_ptr<UIPartsBase> view) {
    currentView = std::move(view);
    currentView->SetActive(true);
}

void HomeMissionDialogSceneScript::OpenHomeMissionDialog(std::shared_ptr<HomeMissionDataList> data, HomeMissionCallbacks callbacks) {
    LoadAndOpen([=](HomeMissionDialogSceneScript& screen) {
        if (!data || !screen.homeMissionDialog || screen.homeMissionDialog->IsShow()) return;
        screen.Show(screen.homeMissionDialog);
        screen.homeMissionDialog->Open(data, callbacks);
    });
}

void HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(uint32_t startPage, HomeMissionPages pageData, HomeMissionCallbacks callbacks) {
    LoadAndOpen([=](HomeMissionDialogSceneScript& screen) {
        if (pageData.IsEmpty() || !screen.homeMissionDialog || screen.homeMissionDialog->IsShow()) return;
        screen.Show(screen.homeMissionDialog);
        screen.homeMissionDialog->OpenPage(startPage, pageData, callbacks);
    });
}

void HomeMissionDialogSceneScript::OpenGuildMissionDialog(std::shared_ptr<const GuildMissionBoardDataList> boards, Owner owner, OnGuildMissionClosed onClosed) {
    LoadAndOpen([=](HomeMissionDialogSceneScript& screen) {
        if (!boards || !screen.guildMissionDialog || screen.guildMissionDialog->IsShow()) return;
        screen.ownerSceneId = Global::sceneController().currentSceneId;
        screen.Show(screen.guildMissionDialog);
        screen.guildMissionDialog->OpenDialog(boards, [=] {
            if (onClosed && owner.IsAlive()) onClosed(boards->currentBoard());
        });
    });
}

template <class Api>
static void RequestBoards(bool isCurrentSeason, Owner owner, HomeMissionDialogSceneScript::OnGuildMissionClosed onClosed,
                          std::function<void()> onNotAffiliationError) {
    auto closeWithoutBoard = [=] {
        if (onClosed) onClosed(nullptr);
    };
    Global::networkManager().Connect(
        Api(), owner,
        [=](Api& reply) {
            const int32_t result = reply.Result();
            if (result == Api::ERROR_BOARD_EXPIRE || result == Api::ERROR_NOT_AFFILIATION)
                return Global::dialogManger().OpenApiErrorDialog(reply, ErrorDialogType::ButtonClose, owner, {}, [=](DialogButton) {
                    if (result == Api::ERROR_BOARD_EXPIRE) closeWithoutBoard();
                    else if (onNotAffiliationError) onNotAffiliationError();
                });
            if (result != Api::SUCCESS || !reply.response->replace.present || reply.response->replace.board_mission_list == nullptr) return closeWithoutBoard();
            const auto& season = reply.response->replace;
            HomeMissionDialogSceneScript::OpenGuildMissionDialog(
                std::make_shared<GuildMissionBoardDataList>(isCurrentSeason, season.start_date, season.end_date, season.member_join_date, season.board_mission_list),
                owner, onClosed);
        },
        closeWithoutBoard);
}

void HomeMissionDialogSceneScript::OpenGuildMissionDialog(Owner owner, OnGuildMissionClosed onClosed, std::function<void()> onNotAffiliationError) {
    RequestBoards<ApiGuildMissionboard>(true, std::move(owner), std::move(onClosed), std::move(onNotAffiliationError));
}

void HomeMissionDialogSceneScript::OpenLasttimeGuildMissionDialog(Owner owner, std::function<void()> onClosed, std::function<void()> onNotAffiliationError) {
    auto closed = [onClosed = std::move(onClosed)](const GuildMissionBoardData*) {
        if (onClosed) onClosed();
    };
    RequestBoards<ApiGuildLasttimemissionboard>(false, std::move(owner), std::move(closed), std::move(onNotAffiliationError));
}

// Details of rewards.

bool HomeMissionDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (!openDetail || !currentView || currentView != homeMissionDialog) return true;
    if (!homeMissionDialog->IsAnimationEnded()) return false;
    homeMissionDialog->OnDetailOpen();
    openDetail();
    return true;
}

void HomeMissionDialogSceneScript::ClosedDetail() {
    if (currentView && currentView == homeMissionDialog) homeMissionDialog->OnDetailClose();
}

void HomeMissionDialogSceneScript::OpenUnitDetail() {
    ownerSceneId = Global::sceneController().currentSceneId;
    if (auto* screen = GetOwnerAs<IUsingDetail>()) screen->RequestOpenDetail([] {});
}

void HomeMissionDialogSceneScript::ClosedUnitDetail() {
    if (auto* screen = GetOwnerAs<IUsingDetail>()) screen->ClosedDetail();
}

// The screen's life.

void HomeMissionDialogSceneScript::OnInitialize() {
    homeMissionDialog = std::make_shared<HomeMissionDialogView>(*this);
    homeMissionDialog->SetActive(false);
    guildMissionDialog = std::make_shared<GuildMissionDialogView>(*this);
}

void HomeMissionDialogSceneScript::OnUpdate() {
    if (currentView) currentView->Update(GetWorld().deltaTime);
}

void HomeMissionDialogSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events)
        if (currentView) currentView->OnUIEvent(event);
}

void HomeMissionDialogSceneScript::OnRelease() {
    currentView = nullptr;
    MissionPanel::DeleteRewards();
    homeMissionDialog->Release();
    guildMissionDialog->Release();
}

}  // namespace Orvane
