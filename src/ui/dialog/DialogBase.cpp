#include "ui/dialog/DialogBase.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/MessageManager.h"
#include "engine/Guard.h"
#include "engine/ui/Graphics.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

void DialogBase::OnInitialize() { state = State::Init; }

void DialogBase::Show(uint64_t newCanvasId, uint64_t newAnimGroupId, uint32_t soundCue, DialogCallback newOnClick, DialogCallback newOnClose) {
    canvasId = newCanvasId;
    animGroupId = newAnimGroupId;
    onClick = std::move(newOnClick);
    onClose = std::move(newOnClose);
    answer = DialogButton::Negative;
    state = State::Showing;

    const UIElementObject canvas = GetElement(canvasId);
    canvas.SetActive(true);
    if (SceneObject* object = canvas.GetSceneObject()) {
        SceneObject& catcher = object->AddChild("tempCreatedPlane");
        catcher.Place([](Placement& place) {
            place.anchorMin = {0, 0};
            place.anchorMax = {1, 1};
        });
        catcher.Add<EmptyGraphic>();
        touchCatcher = &catcher;
    }
    Global::inputBackKeyController().Add(canvas);
    SoundManager::Instance().PlaySound(soundCue);
    GetElement(animGroupId).PlayAnimation("In", this, [this] {
        if (touchCatcher) touchCatcher->Destroy();
        OnShow();
        state = State::Show;
    });
}

void DialogBase::CloseDialog(std::optional<DialogButton> pressed) {
    if (state != State::Show) return;
    state = State::Hiding;
    if (pressed) {
        answer = *pressed;
        Guarded("The answer to a dialog", std::exchange(onClick, {}), answer);
    }
    GetElement(animGroupId).PlayAnimation("Out", this, [this] { Disappear(); });
}

void DialogBase::Disappear() {
    Global::inputBackKeyController().Remove(GetElement(canvasId));
    OnHide();
    GetElement(canvasId).SetActive(false);
    Guarded("The end of a dialog", std::exchange(onClose, {}), answer);
    state = State::Hide;
}

void MessageDialogBase::OnInitialize() {
    DialogBase::OnInitialize();
    GetElement(elements.canvas).SetActive(false);
}

void MessageDialogBase::ShowMessage(const Layout& layout, std::string_view header, std::string_view message, uint32_t soundCue,
                                    DialogCallback onClick, DialogCallback onClose) {
    labels = layout.labels;
    for (size_t place = 0; place < PlaceCount; ++place) {
        const Button& button = elements.buttons[place];
        GetElement(button.button).SetActive(labels[place] != 0);
        if (labels[place] != 0) GetElement(button.label).SetMessageId(labels[place]);
    }
    GetElement(elements.header).SetText(header);
    GetElement(elements.message).SetText(message);
    Show(elements.canvas, elements.animGroup, soundCue, std::move(onClick), std::move(onClose));
}

// One button accepts. Of two, the right one does; of three, the outer left one, and the others lead elsewhere.
std::optional<DialogButton> MessageDialogBase::GetAnswer(uint64_t elementId) const {
    for (size_t place = 0; place < PlaceCount; ++place) {
        if (elements.buttons[place].button != elementId || labels[place] == 0) continue;
        const bool isOfThree = labels[LeftOutside] != 0;
        switch (place) {
            case Left: return DialogButton::Negative;
            case Center: return isOfThree ? DialogButton::Link1 : DialogButton::Positive;
            case RightOutside: return DialogButton::Link2;
            default: return DialogButton::Positive;
        }
    }
    return std::nullopt;
}

std::optional<DialogButton> MessageDialogBase::GetBackKeyAnswer() const {
    if (labels[LeftOutside] != 0) return std::nullopt;
    if (labels[Center] != 0) return DialogButton::Positive;
    return backKeyDeclines ? std::optional(DialogButton::Negative) : std::nullopt;
}

void MessageDialogBase::DeliverUIEvents(UIEventManagement events) {
    for (const UIEvent& event : events) {
        const auto answer = event.eventType == UIEventType::BackKey ? GetBackKeyAnswer() : GetAnswer(event.uniqueId);
        if (answer) CloseDialog(answer);
    }
}

}  // namespace Orvane
