// Every modal dialog. Requests of one kind are shown one after another; the kinds do not wait for each
// other. A callback is not called once its owner is gone: the dialog then counts as answered.
//
//     Global::dialogManger().OpenDialog(CommonDialogType::ButtonYesNo, header, text, this,
//                                       [this](DialogButton button) { … });
#pragma once

#include "core/DialogTypes.h"
#include "engine/SceneObject.h"

namespace Orvane {

class ApiCore;
class DialogBase;

class DialogManager : public Component {
public:
    using Options = DialogOptions;
    using ErrorCode = DialogErrorCode;

    // `onClick` runs when a button is pressed, `onClose` when the dialog has disappeared.
    void OpenDialog(CommonDialogType type, std::string header, std::string message, Owner owner = Owner::Nobody(),
                    DialogCallback onClick = {}, DialogCallback onClose = {}, Options options = {});
    void OpenDialogByMessageId(CommonDialogType type, int headerMessageId, int bodyMessageId, Owner owner = Owner::Nobody(),
                               DialogCallback onClick = {}, DialogCallback onClose = {}, Options options = {});
    void OpenDialogForDownloadConfirm(float megabytes, Owner owner, DialogCallback onClick);

    void OpenErrorDialog(ErrorDialogType type, std::string header, std::string message, Owner owner = Owner::Nobody(),
                         DialogCallback onClick = {}, DialogCallback onClose = {}, ErrorCode code = {});
    void OpenErrorDialogByMessageId(ErrorDialogType type, int headerMessageId, int bodyMessageId, Owner owner = Owner::Nobody(),
                                    DialogCallback onClick = {}, DialogCallback onClose = {}, ErrorCode code = {});
    void OpenErrorDialogAtReturnToTitle(std::string header, std::string message, ErrorCode code, uint32_t sceneId);
    void OpenErrorDialogAtOffline(Owner owner, DialogCallback onClick, int result, std::string apiCode);
    // For a failed request, with the caller's layout or that of the reply's control code.
    void OpenApiErrorDialog(ApiCore& api, ErrorDialogType type, Owner owner = Owner::Nobody(), DialogCallback onClick = {},
                            DialogCallback onClose = {});
    // The request queue's own: `retry` sends the failed request again, `resume` lets the queue go on
    // without it. Each must know its own failure, since the dialog closes after a retry may have failed.
    void OpenApiErrorDialog(ApiCore& api, std::function<void()> retry, std::function<void()> resume);
    // What an error layout's buttons do by themselves: try again, or go to the title. None for most layouts.
    static DialogCallback GetClickAction(ErrorDialogType type, std::function<void()> retry);
    bool Exists(ErrorDialogType type) const;  // waiting, not yet shown

    // What an action consumes, and whether the player wants it. A dialog that is closed without an answer calls
    // nobody. The second one offers less than was asked for.
    void OpenConfirmationDialog(std::string message, std::vector<ConfirmationParam> rows, Owner owner, DialogCallback onClick = {},
                                DialogCallback onClose = {}, std::string underCautionText = {});
    void OpenConfirmationNotEnougthDialog(std::vector<ConfirmationParam> rows, Owner owner, DialogCallback onClick = {},
                                          DialogCallback onClose = {}, std::string underCautionText = {});

    // Goes to the title by the blank scene and a soft restart, to any other scene by a fade.
    static void ChangeScene(uint32_t sceneId);

    // The kinds of dialogs. The first three are there from the start; the others' scenes are loaded when
    // they are first asked for.
    enum class Kind { Common, CommonAtText, Error, Confirmation, NotEnough, Pass };
    static constexpr size_t KindCount = 6;
    void Register(Kind kind, DialogBase& dialog);
    void Unregister(Kind kind);
    void Request(Kind kind, std::function<void(DialogBase&)> open, int type = 0);
    bool IsRegistered(Kind kind) const;

    bool IsOpenDialog() const;
    bool IsOpenedDialog() const;  // the first open one is fully shown
    bool IsOpenErrorDialog() const;
    bool isReadyErrorDialog() const { return IsRegistered(Kind::Error); }
    bool CloseDialog(Kind kind);

    // While set, requests wait.
    bool suppressesDialog = false;
    void Release(bool isErrorDialogForceClose);

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers + 3}; }

private:
    void OpenConfirmation(Kind kind, std::string message, std::vector<ConfirmationParam> rows, Owner owner, DialogCallback onClick,
                          DialogCallback onClose, std::string underCautionText);

    enum class State { Init, Open, Opening, Update, Closing };
    struct Waiting {
        int type;
        std::function<void(DialogBase&)> open;
    };
    struct Control {
        Ref<DialogBase> dialog;
        std::deque<Waiting> waiting;
        State state = State::Init;

        bool IsOpen() const { return state == State::Open || state == State::Opening || state == State::Update; }
        void Step();
        void ForceClose();
    };
    Control& Of(Kind kind) { return controls[size_t(kind)]; }
    const Control& Of(Kind kind) const { return controls[size_t(kind)]; }

    std::array<Control, KindCount> controls;
};

}  // namespace Orvane
