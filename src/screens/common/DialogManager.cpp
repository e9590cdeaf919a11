/*
 * Queues requests for dialogs by kind and shows those of one kind one after another. The Open
 * functions wrap their arguments in a closure, and Request puts it in the queue of its kind,
 * loading the scene first where the table names one. Nothing opens until a dialog has been
 * registered for the kind. From then on Update moves each control on by one step a frame: it takes
 * the next request when the dialog is hidden, and otherwise copies the dialog's own state. Error
 * requests also pass through helpers that write the error code and choose what a click does.
 */
#include "core/DialogManager.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Owned.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/StorageError.h"
#include "core/TransitionController.h"
#include "data/MessageManager.h"
#include "net/ApiCore.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "screens/common/ConfirmationDialog.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/dialog/CommonDialog.h"
#include "ui/dialog/ErrorDialog.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {
namespace {

struct OnDemandScene {
    uint32_t sceneId;
    const char* lockKey;  // keeps touches away while the scene loads
};
// Indexed by Kind, so the rows must keep the order of that enum. A row without a sceneId loads
// nothing: requests of that kind wait until a dialog registers.
constexpr OnDemandScene OnDemandScenes[DialogManager::KindCount] = {
    {},
    {},
    {},
    {SCENES::ConfirmationDialog, "ConfirmationDialogWaitOpen"},
    {SCENES::ConfirmationNotEnougthDialog, "ConfirmationNotEnougthDialogWaitOpen"},
    {SCENES::ZenbelConfirmationPassDialog, "ConfirmationPassDialogWaitOpen"},
};

std::string GetBuildinMessage(int id) { return MessageManager::GetMessage(id, MessageType::Buildin); }

std::string AppendErrorCode(std::string message, const DialogManager::ErrorCode& code) {
    // With result 0 and an empty apiCode the message comes back unchanged, even if httpStatusCode
    // is set.
    if (code.result == 0 && code.apiCode.empty()) return message;
    // The current scene becomes part of the error code, so this has to run while the scene that
    // failed is still current.
    const uint32_t sceneId = Global::sceneController().currentSceneId;
    message += MessageManager::GetMessageWithVariables(
        MsgId::ErrorCodeFormat,
        {{"DateTimeFormat", WebNetwork::Utility::FromUnixTime(WebNetwork::Utility::NowServerUnixTime()).ToString("yyyy/MM/dd HH:mm:ss")},
         {"ErrorCode", NetworkManager::CreateErrorCode(code.result, code.apiCode, sceneId)}});
    message += "\n";
    if (code.httpStatusCode != 0)
        message += MessageManager::GetMessageWithVariables(MsgId::HttpStatusCodeFormat,
                                                           {{"HttpStatusCode", std::to_string(code.httpStatusCode)}}) +
                   "\n";
    return message;
}

// A control code may say that the player is not to see the error's numbers.
DialogManager::ErrorCode GetVisibleCode(ApiCore& api) {
    const WEBAPICONTROLCODE* row = Accessor::WebApiControlCode.Find(uint32_t(api.Reply().control_code));
    // A missing row hides the numbers as well. The empty code returned here makes AppendErrorCode
    // leave the message as it is.
    if (!row || row->isErrorCodeVisible != 1) return {};
    return {api.Result(), std::string(api.ApiCode()), api.responseCode};
}

}  // namespace

// Requests.

void DialogManager::Request(Kind kind, std::function<void(DialogBase&)> open, int type) {
    const OnDemandScene& scene = OnDemandScenes[size_t(kind)];
    SceneController& scenes = Global::sceneController();
    // Queued before any check, so the request is kept whether the dialog is there, is being loaded
    // or has yet to register.
    Of(kind).waiting.push_back({type, std::move(open)});
    // While the scene is already loading, the load under way serves this request too; a second one
    // would take the touch lock again.
    if (!scene.sceneId || Of(kind).dialog || scenes.IsLoading(scene.sceneId)) return;
    EventSystemController::Instance().SetEnabled(false, scene.lockKey);
    // The manager is held through a Ref, since the load can outlast it. The row may be captured by
    // reference because the table is static.
    scenes.LoadSceneAdditiveAutoUnload(scene.sceneId, Owner::Nobody(), [self = Ref(this), kind, &scene] {
        // Comes before the check of self, so that touches return even if the manager is gone. The
        // key must be the one used to lock.
        EventSystemController::Instance().SetEnabled(true, scene.lockKey);
        // If the loaded scene brought no dialog, nothing would ever take these requests, so they
        // are dropped and the next Request can try the load again.
        if (self && !self->IsRegistered(kind)) self->Of(kind).waiting.clear();
    });
}

void DialogManager::OpenDialog(CommonDialogType type, std::string header, std::string message, Owner owner, DialogCallback onClick,
                               DialogCallback onClose, Options options) {
    // The closure runs in a later frame, so it keeps copies of all it needs. The type is stored
    // beside it as an int, because a queued closure cannot be asked for it.
    Request(
        options.ignoreRichText ? Kind::CommonAtText : Kind::Common,
        [=, onClick = Owned(owner, std::move(onClick)),
         onClose = Promised(owner, std::move(onClose), DialogButton::Negative)](DialogBase& dialog) {
            static_cast<CommonDialogBase&>(dialog).OpenDialog(type, header, message, owner, onClick, onClose, options);
        },
        int(type));
}

void DialogManager::OpenDialogByMessageId(CommonDialogType type, int headerMessageId, int bodyMessageId, Owner owner,
                                          DialogCallback onClick, DialogCallback onClose, Options options) {
    OpenDialog(type, GetBuildinMessage(headerMessageId), GetBuildinMessage(bodyMessageId), std::move(owner), std::move(onClick),
               std::move(onClose), options);
}

void DialogManager::OpenDialogForDownloadConfirm(float megabytes, Owner owner, DialogCallback onClick) {
    char size[32];
    // Two decimals at all times: 12.5 becomes "12.50".
    std::snprintf(size, sizeof size, "%.2f", double(megabytes));
    OpenDialog(CommonDialogType::ButtonOk, GetBuildinMessage(MsgId::UICommonDownloadSizeNoticeHeader),
               MessageManager::GetMessageWithVariables(MsgId::UICommonDownloadSizeNotice, {{"DownloadTotalSize", size}}), std::move(owner),
               std::move(onClick));
}

void DialogManager::OpenErrorDialog(ErrorDialogType type, std::string header, std::string message, Owner owner, DialogCallback onClick,
                                    DialogCallback onClose, ErrorCode code) {
    // The code is appended while the closure is made, so the time and scene in it are those of the
    // request, not of the moment when the dialog gets its turn.
    Request(
        Kind::Error,
        [=, message = AppendErrorCode(std::move(message), code), onClick = Owned(owner, std::move(onClick)),
         onClose = Promised(owner, std::move(onClose), DialogButton::Negative)](DialogBase& dialog) {
            static_cast<ErrorDialogSceneScript&>(dialog).OpenDialog(type, header, message, onClick, onClose);
        },
        int(type));
}

void DialogManager::OpenErrorDialogByMessageId(ErrorDialogType type, int headerMessageId, int bodyMessageId, Owner owner,
                                               DialogCallback onClick, DialogCallback onClose, ErrorCode code) {
    OpenErrorDialog(type, GetBuildinMessage(headerMessageId), GetBuildinMessage(bodyMessageId), std::move(owner), std::move(onClick),
                    std::move(onClose), std::move(code));
}

void DialogManager::OpenErrorDialogAtReturnToTitle(std::string header, std::string message, ErrorCode code, uint32_t sceneId) {
    // The scene changes on closing, not on a click, and whichever button is reported. Nobody owns
    // the request, so it does not depend on the screen that made it.
    OpenErrorDialog(
        ErrorDialogType::ReturnToTitle, std::move(header), std::move(message), Owner::Nobody(), {},
        [sceneId](DialogButton) { ChangeScene(sceneId); }, std::move(code));
}

void DialogManager::OpenErrorDialogAtOffline(Owner owner, DialogCallback onClick, int result, std::string apiCode) {
    // The HTTP status is passed as 0, which leaves its line out of the message.
    OpenErrorDialogByMessageId(ErrorDialogType::OfflineErrorOnlyRetry, MsgId::NetworkErrorHeader, MsgId::NetworkOfflineError,
                               std::move(owner), std::move(onClick), {}, {result, std::move(apiCode), 0});
}

void DialogManager::OpenApiErrorDialog(ApiCore& api, ErrorDialogType type, Owner owner, DialogCallback onClick, DialogCallback onClose) {
    // Invalid means that the caller leaves the choice to the control code in the reply.
    if (type == ErrorDialogType::Invalid) type = ErrorDialogSceneScript::GetErrorDialogType(api.Reply().control_code);
    OpenErrorDialog(type, api.ErrorTitle(), api.ErrorText(), std::move(owner), std::move(onClick), std::move(onClose), GetVisibleCode(api));
}

void DialogManager::OpenApiErrorDialog(ApiCore& api, std::function<void()> retry, std::function<void()> resume) {
    // The type is settled here because the click action depends on it, and it is then handed on so
    // that dialog and action agree.
    const ErrorDialogType type = ErrorDialogSceneScript::GetErrorDialogType(api.Reply().control_code);
    DialogCallback click = GetClickAction(type, std::move(retry));
    // Types without a row in the action table have no click action; for them any button resumes.
    if (!click) click = [resume](DialogButton) { resume(); };
    OpenApiErrorDialog(api, type, Owner::Nobody(), std::move(click), [resume](DialogButton) { resume(); });
}

void DialogManager::OpenConfirmation(Kind kind, std::string message, std::vector<ConfirmationParam> rows, Owner owner,
                                     DialogCallback onClick, DialogCallback onClose, std::string underCautionText) {
    // The cast below is unchecked, so a kind passed here must have a dialog derived from
    // ConfirmationDialogBase. No type is given, as Exists searches only the error queue.
    Request(kind, [=, onClick = Owned(owner, std::move(onClick)), onClose = Owned(owner, std::move(onClose))](DialogBase& dialog) {
        static_cast<ConfirmationDialogBase&>(dialog).OpenDialog(message, rows, onClick, onClose, underCautionText);
    });
}

void DialogManager::OpenConfirmationDialog(std::string message, std::vector<ConfirmationParam> rows, Owner owner, DialogCallback onClick,
                                           DialogCallback onClose, std::string underCautionText) {
    OpenConfirmation(Kind::Confirmation, std::move(message), std::move(rows), std::move(owner), std::move(onClick), std::move(onClose),
                     std::move(underCautionText));
}

void DialogManager::OpenConfirmationNotEnougthDialog(std::vector<ConfirmationParam> rows, Owner owner, DialogCallback onClick,
                                                     DialogCallback onClose, std::string underCautionText) {
    OpenConfirmation(Kind::NotEnough, {}, std::move(rows), std::move(owner), std::move(onClick), std::move(onClose),
                     std::move(underCautionText));
}

bool DialogManager::Exists(ErrorDialogType type) const {
    // Looks only at requests still waiting. Step removes a request before it opens it, so the
    // error on screen is not found.
    return std::ranges::any_of(Of(Kind::Error).waiting, [&](const Waiting& one) { return one.type == int(type); });
}

void DialogManager::ChangeScene(uint32_t sceneId) {
    TransitionController& transitions = Global::transitionController();
    if (sceneId != SCENES::Title) {
        transitions.ChangeScene(sceneId);
        return;
    }
    // The title is reached by way of Blank, and the callback then resets to it; other scenes are
    // changed to directly.
    transitions.ChangeScene(
        SCENES::Blank, [] { Global::transitionController().ResetScene(SCENES::Title); }, TransitionController::FadeOutAtStart);
}

// The dialogs themselves.

void DialogManager::Register(Kind kind, DialogBase& dialog) {
    Control& control = Of(kind);
    // What was asked for before the first dialog of its kind woke has waited for it.
    if (control.dialog) control.waiting.clear();
    control.dialog = &dialog;
    // Back to Init, so that Step first sees the new dialog hidden before it opens anything on it.
    control.state = State::Init;
}

// Resets the whole control, so requests still waiting are dropped together with the pointer to the
// dialog.
void DialogManager::Unregister(Kind kind) { Of(kind) = {}; }
bool DialogManager::IsRegistered(Kind kind) const { return bool(Of(kind).dialog); }

void DialogManager::Update() {
    // While this is set no control steps: requests go on queueing, but none is opened.
    if (suppressesDialog) return;
    for (Control& control : controls) control.Step();
}

// At most one step a frame, following the dialog.
void DialogManager::Control::Step() {
    if (!dialog) return;
    if (state == State::Init) {
        // Opening takes two steps: this one only notes that the dialog is free, and the request is
        // opened in the next. With two requests waiting, the second stays queued until the dialog
        // is hidden again.
        if (!waiting.empty() && dialog->isHide()) state = State::Open;
        return;
    }
    if (state == State::Open && !waiting.empty()) {
        // Taken off the queue before it runs, so that a request made from inside open lines up
        // behind the others and cannot disturb this one.
        Waiting next = std::move(waiting.front());
        waiting.pop_front();
        next.open(*dialog);
    }
    // The state is read back from the dialog, not assumed. If open left it hidden, the control
    // returns to Init and the next request gets its turn.
    switch (dialog->GetState()) {
        case DialogBase::State::Hide: state = State::Init; return;
        case DialogBase::State::Showing: state = State::Opening; return;
        case DialogBase::State::Show: state = State::Update; return;
        case DialogBase::State::Hiding: state = State::Closing; return;
    }
}

void DialogManager::Control::ForceClose() {
    // The queue is emptied even without a dialog. With one, Step follows it from Closing until it
    // is hidden.
    waiting.clear();
    if (!dialog) return;
    dialog->ForceClose();
    state = State::Closing;
}

bool DialogManager::IsOpenDialog() const { return std::ranges::any_of(controls, &Control::IsOpen); }
bool DialogManager::IsOpenErrorDialog() const { return Of(Kind::Error).IsOpen(); }

bool DialogManager::IsOpenedDialog() const {
    auto open = std::ranges::find_if(controls, &Control::IsOpen);
    // Update is the state of a dialog fully shown, so one that is still opening or closing does
    // not count.
    return open != controls.end() && open->state == State::Update;
}

bool DialogManager::CloseDialog(Kind kind) {
    // Without a dialog the answer is false and the queue stays untouched; otherwise waiting
    // requests of the kind go too.
    if (!IsRegistered(kind)) return false;
    Of(kind).ForceClose();
    return true;
}

void DialogManager::Release(bool isErrorDialogForceClose) {
    for (Control& control : controls) {
        const bool isError = &control == &Of(Kind::Error);
        if (!isError || isErrorDialogForceClose) control.ForceClose();
        // An error dialog that may stay on screen still loses the requests queued behind it.
        control.waiting.clear();
    }
}

DialogCallback DialogManager::GetClickAction(ErrorDialogType type, std::function<void()> retry) {
    enum Does { Nothing, Retry, GoToTitle };
    struct Action {
        ErrorDialogType type;
        Does positive, negative;
    };
    // Static because the returned callback keeps an iterator into this table after the function
    // has returned.
    static constexpr Action Actions[] = {
        {ErrorDialogType::NetworkError, GoToTitle, GoToTitle}, {ErrorDialogType::Timeout, Retry, GoToTitle},
        {ErrorDialogType::OfflineError, Retry, GoToTitle},     {ErrorDialogType::ResponseError, Retry, GoToTitle},
        {ErrorDialogType::ResourceError, Retry, Nothing},      {ErrorDialogType::OfflineErrorOnlyRetry, Retry, Nothing},
        {ErrorDialogType::Maintenance, Retry, Nothing},
    };
    auto action = std::ranges::find(Actions, type, &Action::type);
    // An empty callback tells the caller that the type has no action of its own.
    if (action == std::end(Actions)) return {};
    return [action, retry = std::move(retry)](DialogButton button) {
        // Any button but Positive counts as negative. For Timeout, Positive retries and the rest
        // lead to the title; for Maintenance the rest do nothing.
        const Does does = button == DialogButton::Positive ? action->positive : action->negative;
        if (does == GoToTitle) DialogManager::ChangeScene(SCENES::Title);
        if (does == Retry && retry) retry();
    };
}

void OpenErrorDialogAtStorage(Owner owner, std::function<void()> retry) {
    constexpr auto type = ErrorDialogType::OfflineErrorOnlyRetry;
    // This type has a row in the table, so Positive calls retry and any other button does nothing.
    DialogCallback click = DialogManager::GetClickAction(type, std::move(retry));
    Global::dialogManger().OpenErrorDialogByMessageId(type, 1204, 1205, std::move(owner), std::move(click), {}, {StorageFailure, "", 0});
}

}  // namespace Orvane
