// What all dialogs share: they open when hidden, take one answer when fully shown, and close.
#pragma once

#include "core/DialogTypes.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class DialogBase : public UISceneBase {
public:
    enum class State { Init, Showing, Show, Hiding, Hide };
    State state = State::Init;

    bool isHide() const { return state == State::Init || state == State::Hide; }
    virtual void ForceClose() { CloseDialog(std::nullopt); }

protected:
    // The canvas is shown and its group "In" played; touches wait until that has ended.
    void Show(uint64_t canvasId, uint64_t animGroupId, uint32_t soundCue, DialogCallback onClick, DialogCallback onClose);
    // Nothing unless the dialog is fully shown. Without an answer only `onClose` is called.
    void CloseDialog(std::optional<DialogButton> answer);
    // What follows the group "Out". A dialog that hands over to another calls it at once.
    void Disappear();

    void OnInitialize() override;
    virtual void OnShow() {}  // fully shown
    virtual void OnHide() {}  // disappeared, before anyone is told

    uint64_t canvasId = 0, animGroupId = 0;

private:
    DialogCallback onClick, onClose;
    DialogButton answer = DialogButton::Negative;
    Ref<SceneObject> touchCatcher;
};

// A dialog of a header, a text and up to five buttons, of which a layout shows some.
class MessageDialogBase : public DialogBase {
protected:
    enum Place { Left, Center, Right, LeftOutside, RightOutside, PlaceCount };
    struct Button {
        uint64_t button = 0, label = 0;
    };
    struct Elements {
        uint64_t canvas, animGroup, header, message;
        std::array<Button, PlaceCount> buttons;
    };
    // The message of each button that is shown, 0 for the others.
    struct Layout {
        int type;
        std::array<int, PlaceCount> labels;
    };

    MessageDialogBase(const Elements& elements, bool backKeyDeclines) : elements(elements), backKeyDeclines(backKeyDeclines) {}

    void ShowMessage(const Layout& layout, std::string_view header, std::string_view message, uint32_t soundCue, DialogCallback onClick,
                     DialogCallback onClose);

    void OnInitialize() override;
    void DeliverUIEvents(UIEventManagement events) override;

    const Elements elements;

private:
    std::optional<DialogButton> GetAnswer(uint64_t elementId) const;
    std::optional<DialogButton> GetBackKeyAnswer() const;

    const bool backKeyDeclines;  // on layouts of two buttons; otherwise it does nothing there
    std::array<int, PlaceCount> labels{};
};

}  // namespace Orvane
