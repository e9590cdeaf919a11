/*
 * Opens mission boards in a dialog scene of its own and passes updates, input and detail requests
 * to the board on show. The static openers load the icon and dialog scenes first; then Show makes
 * one of the two views the current one and lets it open. Guild boards can also be fetched from the
 * server, and a reply without boards leads to the caller's callbacks instead of a dialog.
 * currentView ties this together: it stays set after a board closes, and Show asks it whether it
 * has finished hiding.
 */
#include "screens/home/HomeMissionDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "engine/World.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(HomeMissionDialogSceneScript);

// Opening. One board at a time: the next one waits until the player has closed the one before.

void HomeMissionDialogSceneScript::LoadAndOpen(BoardView view, std::function<void(HomeMissionDialogSceneScript&)> open) {
    // The hold on the back key is captured, so it lasts as long as a copy of this function does,
    // through the loading of both scenes.
    auto run = [=, backKey = Global::inputBackKeyController().Hold()] {
        auto* screen = Global::sceneController().FindSceneBase<HomeMissionDialogSceneScript>(SCENES::HomeMissionDialog);
        if (screen && screen->IsInitialized()) screen->Show(view, open);
    };
    Global::sceneController().EnsureLoaded(SCENES::IconSet, Owner::Nobody(), [run] {
        Global::sceneController().EnsureLoaded(SCENES::HomeMissionDialog, Owner::Nobody(), run);
    });
}

void HomeMissionDialogSceneScript::Show(BoardView view, std::function<void(HomeMissionDialogSceneScript&)> open) {
    // Goes through Show again after the close, not straight to open: another waiting board may
    // have taken its turn first, and then this one waits once more.
    if (currentView && !currentView->IsHideAnimationEnd()) return currentView->WhenClosed(this, [this, view, open] { Show(view, open); });
    if (view == BoardView::Home) currentView = homeMissionDialog;
    else currentView = guildMissionDialog;
    open(*this);
}

void HomeMissionDialogSceneScript::OpenHomeMissionDialog(std::shared_ptr<HomeMissionDataList> data, HomeMissionCallbacks callbacks) {
    // The view is reached through the screen that is passed in, because it does not exist until
    // the scene has been initialized.
    LoadAndOpen(BoardView::Home, [=](HomeMissionDialogSceneScript& screen) { screen.homeMissionDialog->Open(data, callbacks); });
}

void HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(uint32_t startPage, HomeMissionPages pageData,
                                                             HomeMissionCallbacks callbacks) {
    LoadAndOpen(BoardView::Home,
                [=](HomeMissionDialogSceneScript& screen) { screen.homeMissionDialog->OpenPage(startPage, pageData, callbacks); });
}

void HomeMissionDialogSceneScript::OpenGuildMissionDialog(std::shared_ptr<const GuildMissionBoardDataList> boards, Owner owner,
                                                          OnGuildMissionClosed onClosed) {
    // The current board is asked for at closing time; the captured pointer keeps the boards alive
    // until then.
    const auto end = Promised(std::move(owner), [boards, onClosed = std::move(onClosed)] {
        if (onClosed) onClosed(boards->currentBoard());
    });
    LoadAndOpen(BoardView::Guild, [boards, end](HomeMissionDialogSceneScript& screen) {
        screen.ownerSceneId = Global::sceneController().currentSceneId;
        screen.guildMissionDialog->OpenDialog(boards, end);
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
        [=, backKey = Global::inputBackKeyController().Hold()](Api& reply) {
            const int32_t result = reply.Result();
            // The player reads the error first, and the callback runs from the dialog's answer: an
            // expired board ends in onClosed with null, ERROR_NOT_AFFILIATION in
            // onNotAffiliationError alone.
            if (result == Api::ERROR_BOARD_EXPIRE || result == Api::ERROR_NOT_AFFILIATION)
                return Global::dialogManger().OpenApiErrorDialog(reply, ErrorDialogType::ButtonClose, owner, {}, [=](DialogButton) {
                    if (result == Api::ERROR_BOARD_EXPIRE) closeWithoutBoard();
                    else if (onNotAffiliationError) onNotAffiliationError();
                });
            // Other errors, and replies without a list of boards, end at once in onClosed with
            // null.
            if (result != Api::SUCCESS || !reply.response->replace.present || reply.response->replace.board_mission_list == nullptr)
                return closeWithoutBoard();
            const auto& season = reply.response->replace;
            // LoadAndOpen takes its own hold on the back key while this handler still has one, so
            // the key is not let go in between.
            HomeMissionDialogSceneScript::OpenGuildMissionDialog(
                std::make_shared<GuildMissionBoardDataList>(isCurrentSeason, season.start_date, season.end_date, season.member_join_date,
                                                            season.board_mission_list),
                owner, onClosed);
        },
        closeWithoutBoard);
}

void HomeMissionDialogSceneScript::OpenGuildMissionDialog(Owner owner, OnGuildMissionClosed onClosed,
                                                          std::function<void()> onNotAffiliationError) {
    RequestBoards<ApiGuildMissionboard>(true, std::move(owner), std::move(onClosed), std::move(onNotAffiliationError));
}

void HomeMissionDialogSceneScript::OpenLasttimeGuildMissionDialog(Owner owner, std::function<void()> onClosed,
                                                                  std::function<void()> onNotAffiliationError) {
    // Drops the board argument, so that both kinds of request can share RequestBoards.
    auto closed = [onClosed = std::move(onClosed)](const GuildMissionBoardData*) {
        if (onClosed) onClosed();
    };
    RequestBoards<ApiGuildLasttimemissionboard>(false, std::move(owner), std::move(closed), std::move(onNotAffiliationError));
}

// Details of rewards.

bool HomeMissionDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // False means that the home board is still moving and openDetail has not run. With no
    // function, or with a guild's board on show, nothing is opened here and the answer is true.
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
    // The function is empty because the call serves only to make the screen below give room;
    // ClosedUnitDetail tells it when that is over.
    if (auto* screen = GetOwnerAs<IUsingDetail>()) screen->RequestOpenDetail([] {});
}

void HomeMissionDialogSceneScript::ClosedUnitDetail() {
    if (auto* screen = GetOwnerAs<IUsingDetail>()) screen->ClosedDetail();
}

// The screen's life.

void HomeMissionDialogSceneScript::OnInitialize() {
    // Both views live as long as the scene and serve one opening after another.
    homeMissionDialog = std::make_shared<HomeMissionDialogView>(*this);
    homeMissionDialog->Initialize();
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
    // Cleared before the views are released, so that updates and input no longer reach them
    // through it.
    currentView = nullptr;
    homeMissionDialog->Release();
    guildMissionDialog->Release();
}

}  // namespace Orvane
