/*
 * Runs a dialog from its opening to its last callback, and lays out messages with up to five
 * buttons. `Show` stores the callbacks and opens the panel; a press or the back key leads to
 * `CloseDialog`, which closes the panel with `End` as the step that follows. `MessageDialogBase`
 * keeps the labels of the current layout and derives from them what a press means.
 */
#include "ui/dialog/DialogBase.h"

#include "assets/sound/SoundManager.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "engine/Guard.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"

namespace Orvane {

DialogBase::State DialogBase::GetState() const {
    // Comes first because stepping aside closes the panel, which would otherwise count as hidden
    // and let another message take this dialog over.
    if (isAside) return State::Show;
    if (!panel || panel->IsHideAnimationEnd()) return State::Hide;
    if (!panel->IsShow()) return State::Hiding;
    return panel->IsAnimationEnd() ? State::Show : State::Showing;
}

void DialogBase::OnInitialize() { panel = std::make_shared<DialogPartsBase>(*this, canvas, animGroup, back); }

void DialogBase::Show(uint32_t soundCue, DialogCallback newOnClick, DialogCallback newOnClose) {
    onClick = std::move(newOnClick);
    onClose = std::move(newOnClose);
    // The answer that `onClose` gets if the dialog closes without a press.
    answer = DialogButton::Negative;
    panel->Open(this, [this] { OnShow(); });
    SoundManager::Instance().PlaySound(soundCue);
}

void DialogBase::CloseDialog(std::optional<DialogButton> pressed) {
    if (!panel || !panel->IsShowAnimationEnd()) return;
    answer = pressed.value_or(answer);
    panel->closeCallback = [this, isAnswer = pressed.has_value()] {
        // The callback is taken out of the member before it runs, so it can't be called twice for
        // one message.
        if (isAnswer) Guarded("The answer to a dialog", std::exchange(onClick, {}), answer);
    };
    panel->Close(this, [this] { End(); });
}

void DialogBase::End() {
    isAside = false;
    onClick = {};
    OnHide();
    // `onClose` is emptied before it runs, so a callback that opens this dialog again can store
    // new callbacks without losing them here.
    Guarded("The end of a dialog", std::exchange(onClose, {}), answer);
}

void DialogBase::StepAside(std::function<void()> afterwards) {
    isAside = true;
    panel->Close(this, std::move(afterwards));
}

void DialogBase::ComeBack() {
    // Callbacks and answer are still those of `Show`, so the dialog goes on where it was.
    isAside = false;
    panel->Open();
}

void MessageDialogBase::OnInitialize() {
    DialogBase::OnInitialize();
    for (size_t place = 0; place < PlaceCount; ++place)
        if (const uint64_t button = elements.buttons[place].button)
            panel->OnClick(button, [this, place] { CloseDialog(GetAnswer(place)); });
    if (elements.closing.button) panel->OnClick(elements.closing.button, [this] { CloseDialog(GetAnswer(Center)); });
    panel->OnClick(elements.canvas, [this] {  // the back key
        if (const auto answer = GetBackKeyAnswer()) CloseDialog(answer);
    });
}

void MessageDialogBase::ShowMessage(const Layout& layout, std::string_view header, std::string_view message, uint32_t soundCue,
                                    DialogCallback onClick, DialogCallback onClose) {
    labels = layout.labels;
    // A lone Close uses the separate closing button, if the scene has one, and hides the usual
    // center button.
    const bool onlyCloses = elements.closing.button && labels[Center] == MsgId::UICommonClose;
    GetElement(elements.closing.button).SetActive(onlyCloses);
    for (size_t place = 0; place < PlaceCount; ++place) {
        const Button& button = elements.buttons[place];
        GetElement(button.button).SetActive(labels[place] != 0 && !(onlyCloses && place == Center));
        if (labels[place] != 0) GetElement(button.label).SetMessageId(labels[place]);
    }
    GetElement(elements.header).SetText(header);
    GetElement(elements.message).SetText(message);
    FitWindow();
    Show(soundCue, std::move(onClick), std::move(onClose));
}

// The window is as high as its text needs.
void MessageDialogBase::FitWindow() {
    constexpr float Least = 90;
    TextGraphic* message = GetElement(elements.message).GetText();
    SceneObject* window = message && GetObject(elements.header) ? GetObject(elements.header)->GetParent() : nullptr;
    if (!window) return;
    SceneObject& text = *message->GetSceneObject();
    // Climbs from the text to the window's direct child that holds it, whose height decides how
    // much text is seen.
    SceneObject* view = &text;
    while (view->GetParent() && view->GetParent() != window) view = view->GetParent();
    auto setHeight = [](SceneObject& object, float height) {  // its upper edge stays
        const float more = height - object.GetRect().height;
        // With a pivot of 0.5, growing by 60 would move each edge by 30, so the position goes down
        // by 30 and the upper edge stays.
        object.Place([more](Placement& place) { place.sizeDelta.y += more, place.position.y -= more * (1 - place.pivot.y); });
    };
    const auto* fitter = text.Get<ContentSizeFitter>();
    const bool scrolls = fitter && fitter->vertical == ContentSizeFitter::Fit::PreferredSize;
    auto makeRoom = [&](float height) {
        setHeight(*view, height);
        // The height of a scrolling text belongs to its fitter, so only the view around it is
        // resized.
        if (view != &text && !scrolls) setHeight(text, height);
    };
    // Measured once, before the first change; later the view has the height of the last message.
    if (largestText == 0) {
        largestText = view->GetRect().height;
        windowFrame = window->GetRect().height - largestText;
    }
    // The text is measured with the full room, not with what the last message left.
    makeRoom(largestText);
    // With 400 for the largest text and a frame of 200, a text of 50 gets 90 and a window of 290,
    // and one of 700 gets 400 and a window of 600. The scene's own height must not be below
    // `Least`, or the bounds of the clamp cross.
    const float height = std::clamp(message->GetPreferredSize().y, Least, largestText);
    makeRoom(height);
    window->SetSize({window->GetRect().width, windowFrame + height});
}

// One button accepts. Of two, the right one does; of three, the outer left one, and the others lead elsewhere.
DialogButton MessageDialogBase::GetAnswer(size_t place) const {
    // Only layouts of three buttons label the outer left place. In `ButtonOverBoxCapacity` that
    // button gives Positive, the center Link1 and the outer right Link2.
    const bool isOfThree = labels[LeftOutside] != 0;
    switch (place) {
        case Left: return DialogButton::Negative;
        case Center: return isOfThree ? DialogButton::Link1 : DialogButton::Positive;
        case RightOutside: return DialogButton::Link2;
        default: return DialogButton::Positive;
    }
}

std::optional<DialogButton> MessageDialogBase::GetBackKeyAnswer() const {
    // With three buttons the back key chooses nothing; with a single one it counts as pressing it.
    if (labels[LeftOutside] != 0) return std::nullopt;
    if (labels[Center] != 0) return DialogButton::Positive;
    return backKeyDeclines ? std::optional(DialogButton::Negative) : std::nullopt;
}

}  // namespace Orvane
