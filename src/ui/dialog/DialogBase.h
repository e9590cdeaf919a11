// What all dialogs of the dialog manager share: they open when hidden, take one answer when fully shown, and close.
#pragma once

#include "core/DialogTypes.h"
#include "ui/element/UISceneBase.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class DialogBase : public UISceneBase {
public:
    enum class State { Hide, Showing, Show, Hiding };
    State GetState() const;
    bool isHide() const { return GetState() == State::Hide; }
    void ForceClose() { CloseDialog(std::nullopt); }

protected:
    DialogBase(uint64_t canvas, uint64_t animGroup, uint64_t back = 0) : canvas(canvas), animGroup(animGroup), back(back) {}

    void Show(uint32_t soundCue, DialogCallback onClick, DialogCallback onClose);
    // Nothing unless the dialog is fully shown. Without an answer only `onClose` is called.
    void CloseDialog(std::optional<DialogButton> answer);

    // Makes room for another dialog, and counts as shown until it has come back or ended.
    void StepAside(std::function<void()> afterwards);
    void ComeBack();
    void End();

    void OnInitialize() override;
    virtual void OnShow() {}  // fully shown
    virtual void OnHide() {}  // disappeared, before anyone is told

    std::shared_ptr<DialogPartsBase> panel;

private:
    const uint64_t canvas, animGroup, back;
    DialogCallback onClick, onClose;
    DialogButton answer = DialogButton::Negative;
    bool isAside = false;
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
        Button closing{};  // stands in the middle when all that is left is to close
    };
    // The message of each button that is shown, 0 for the others.
    struct Layout {
        int type;
        std::array<int, PlaceCount> labels;
    };

    explicit MessageDialogBase(const Elements& elements) : DialogBase(elements.canvas, elements.animGroup), elements(elements) {}

    void ShowMessage(const Layout& layout, std::string_view header, std::string_view message, uint32_t soundCue, DialogCallback onClick,
                     DialogCallback onClose);

    void OnInitialize() override;

    const Elements elements;
    bool backKeyDeclines = false;  // on layouts of two buttons; otherwise it does nothing there

private:
    DialogButton GetAnswer(size_t place) const;
    std::optional<DialogButton> GetBackKeyAnswer() const;
    void FitWindow();

    float largestText = 0, windowFrame = 0;  // heights, as the scene has them
    std::array<int, PlaceCount> labels{};
};

}  // namespace Orvane
