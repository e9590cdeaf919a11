// The dialogs that tell what an action consumes and ask whether the player wants it. Where a quest can be
// played several times at once, the player may change how often.
#pragma once

#include "core/DialogManager.h"
#include "ui/dialog/DialogBase.h"

namespace Orvane {

class ConfirmationDialogBase : public DialogBase {
public:
    void OpenDialog(const std::string& message, std::vector<ConfirmationParam> rows, DialogCallback onClick, DialogCallback onClose,
                    const std::string& underCautionText);

protected:
    struct Elements {
        uint64_t canvas, accept, decline, change, caution, attention;
    };
    ConfirmationDialogBase(DialogManager::Kind kind, const Elements& elements)
        : DialogBase(elements.canvas, elements.canvas, elements.decline), elements(elements), kind(kind) {}

    virtual void ShowRows() = 0;
    // The player has changed how often: true when the dialog goes on with other numbers.
    virtual bool StaysAfterChange() = 0;
    void GoOn();  // after another dialog for which this one has stepped aside

    void OnPreAwake() override;
    void OnInitialize() override;
    void OnHide() override;
    void OnUnloadEventPre() override;

    const Elements elements;
    std::string message;
    std::vector<ConfirmationParam> rows;  // those that can be changed first
    DialogCallback answered;              // also for the dialog that this one hands over to

private:
    void ChangeCount();

    const DialogManager::Kind kind;
    bool hasAnswer = false;
};

class ConfirmationDialogSceneScript : public ConfirmationDialogBase {
public:
    ConfirmationDialogSceneScript();

protected:
    void ShowRows() override;
    bool StaysAfterChange() override;
};

class ConfirmationNotEnougthDialogSceneScript : public ConfirmationDialogBase {
public:
    ConfirmationNotEnougthDialogSceneScript();

protected:
    void ShowRows() override;
    bool StaysAfterChange() override;
    void OnInitialize() override;

private:
    void RecoverStamina();
};

}  // namespace Orvane
