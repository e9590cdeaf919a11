/*
 * Lifts a copy of a control onto a masked layer and passes pointer events from the copy to the
 * original. DuplicateObject builds the whole picture: copies, mask, arrow, words and the hold on
 * the back key. Update then calls Follow to keep them aligned with the control, and
 * DestroyDuplicateObject takes everything down and puts the control's settings back. The first
 * entry of the shown list is the control itself and leads the hole and the arrow; later entries
 * are only looked at.
 */
#include "story/tutorial/TutorialPlate.h"

#include "core/Global.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "scenes/Tutorial.h"
#include "ui/animation/UITweener.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/event/UIEventController.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/Masks.h"

namespace Orvane::Tutorial {

using namespace UIElement::Tutorial;

namespace {

constexpr uint64_t MaskBase = EvTr_uiTutorialfocusparts00_uiTutorialfocusmaskBase00,
                   Arrow = AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01;

// OriginalObject stands for the element itself; another value picks one of its duplicates by
// number.
UIElementObject Find(TutorialPlate::Element element) {
    auto& elements = UIElementGlobalManager::Instance();
    return element.copy == UISceneBase::OriginalObject ? elements.GetElement(element.id)
                                                       : elements.GetDuplicateElement(element.id, element.copy);
}

// Hands what is done to a copy to its original, and tells when that has accepted a touch.
class Deputy : public Component, public PointerHandler {
public:
    Deputy(UIElementObject original, std::function<void()> onUsed) : original(std::move(original)), onUsed(std::move(onUsed)) {}

    bool Takes(PointerKind kind) const override {
        using enum PointerKind;
        return kind == Enter || kind == Exit || kind == Down || kind == Up || kind == Click;
    }

    void OnPointer(PointerEvent& event) override {
        SceneObject* object = original.GetSceneObject();
        if (!object) return;
        // Walks over a copy of the component list, since a handler may add or remove components
        // while it runs.
        for (const auto& component : std::vector(object->GetComponents()))
            if (auto* handler = dynamic_cast<PointerHandler*>(component.get());
                handler && component->IsActive() && handler->Takes(event.kind))
                handler->OnPointer(event);
        const auto& events = UIEventController::Instance();
        // Asked after the handlers have run, because they are what makes the original issue its
        // event. Off counts as well, so that switching a toggle off is also a use.
        const bool isAccepted = events.IssuedUIEvent(original, UIEventType::On) || events.IssuedUIEvent(original, UIEventType::Off);
        // The callback is moved out before it is called. It therefore runs once at most, and it
        // stays alive even if it takes down the plate and this component with it.
        if (event.kind == PointerKind::Click && isAccepted && onUsed) std::exchange(onUsed, nullptr)();
    }

private:
    UIElementObject original;
    std::function<void()> onUsed;
};

// The length of a unit step along x after the world transform, which is the scale whatever the
// rotation: scale 2 turned by 90 degrees gives (0, 2), length 2.
float GetScale(const SceneObject& object) { return object.GetWorldMatrix().TransformVector({1, 0}).Length(); }

void MatchTweens(const SceneObject& copy, const SceneObject& original) {
    std::vector<UITweener*> copies, originals;
    copy.Collect(copies);
    original.Collect(originals);
    // Tweens are paired by position in the two lists, which means nothing if the counts differ.
    if (copies.size() != originals.size()) return;
    for (size_t i = 0; i < copies.size(); ++i) {
        copies[i]->SynchronizeThisWith(*originals[i]);
        if (originals[i]->IsEnabled()) copies[i]->Sample(originals[i]->GetFactor(), false);
    }
}

}  // namespace

TutorialPlate::TutorialPlate(UISceneBase& scene) : scene(&scene) {
    if (SceneObject* dark = scene.GetObject(MaskBase)) {
        auto& mask = dark->GetOrAdd<PointMask>();
        mask.beginMaskRange = 900;  // the whole screen
        mask.duration = 0.3f;
    }
    // Read before DuplicateObject ever writes to the label, or the default text would be lost.
    usualWords = scene.GetElement(TxtLabel_uitutorialtoucharrowset01_TextTouch).GetTextString();
    DestroyDuplicateObject();
}

SceneObject* TutorialPlate::Copy(const UIElementObject& original) {
    SceneObject* object = original.GetSceneObject();
    SceneObject* layer = scene ? scene->GetObject(MaskBase) : nullptr;
    if (!object || !layer) return nullptr;
    SceneObject& copy = object->Copy();
    // The size is taken before the copy changes parent. With both anchors in one point, sizeDelta
    // is the size itself and no longer depends on the layer's extent.
    const Vector2 size = object->GetRect().Size();
    copy.SetParent(layer);
    copy.Place([&](Placement& place) {
        if (!place.hasRect) return;
        place.anchorMin = place.anchorMax = {0.5f, 0.5f};
        place.sizeDelta = size;
    });
    copy.SetPosition(object->GetPosition());
    // The copied controls must not react on their own; the Deputy passes the input to the original
    // instead.
    copy.ForEach<Selectable>([](Selectable& control) { control.SetEnabled(false); });
    shown.push_back({&copy, object});
    return &copy;
}

SceneObject* TutorialPlate::DuplicateObject(const Target& target, std::function<void()> onUsed) {
    DestroyDuplicateObject();
    if (!scene) return nullptr;
    scene->GetElement(Canvas_uiTutorialfocusparts00).SetActive(true);
    backKey = Global::inputBackKeyController().Hold();
    const UIElementObject original = Find(target.element);
    SceneObject* copy = Copy(original);
    if (!copy) {
        // With no object to copy there is nothing to wait for, so the caller is told at once and
        // the tutorial does not get stuck.
        if (onUsed) onUsed();
        return nullptr;
    }
    using enum UIElement::Type;
    const UIElement::Type type = original.GetType();
    const bool isControl = type == Button || type == Toggle || type == CustomButton || type == CustomToggle;
    // A highlighted copy gets no Deputy, and onUsed is not run for it; the caller has to end the
    // highlight by other means.
    if (target.isHighlight) {
        copy->ForEach<Graphic>([](Graphic& graphic) { graphic.catchesTouches = false; });
    } else if (!isControl) {
        if (onUsed) onUsed();
    } else {
        copy->Add<Deputy>(original, std::move(onUsed));
        if (auto* button = original.GetComponent<Orvane::CustomButton>()) {
            // Long presses are off while the copy is shown. The old setting is kept in the
            // closure, and the Ref covers a button that is gone by the time it is put back.
            restore = [button = Ref(button), before = std::exchange(button->longPressStatus, Orvane::CustomButton::LongPress::None)] {
                if (button) button->longPressStatus = before;
            };
        }
    }
    // Copied after the control, so that the control stays at the front of the list. Inactive
    // elements are left out.
    for (const Element& element : target.additional)
        if (const UIElementObject shownOnly = Find(element); shownOnly && shownOnly.GetSceneObject()->IsActive())
            if (SceneObject* extra = Copy(shownOnly)) extra->ForEach<Graphic>([](Graphic& graphic) { graphic.catchesTouches = false; });
    isNew = true;
    staysInPlace = target.staysInPlace;
    // Sets the centre of the mask before its scaling starts. The second call further down is
    // needed because the new text has a new width.
    Follow();

    if (auto* mask = scene->GetElement(MaskBase).GetComponent<PointMask>()) {
        mask->endMaskRange = target.maskRadius;
        mask->PlayScaling(this, {});
    }
    if (target.isHighlight) return copy;
    const UIElementObject arrow = scene->GetElement(Arrow);
    arrow.SetActive(true);
    arrow.PlayAnimation("Wait");
    if (SceneObject* object = arrow.GetSceneObject()) object->SetSiblingIndex(int(object->GetParent()->GetChildren().size()) - 1);
    const Vector3 upright(1, target.isUpsideDown ? -1.f : 1.f, 1);
    arrow.SetLocalScale(upright);
    const UIElementObject words = scene->GetElement(TxtLabel_uitutorialtoucharrowset01_TextTouch);
    words.SetLocalScale(upright);
    words.SetText(target.words.empty() ? usualWords : target.words);
    Follow();
    return copy;
}

// The hole and the arrow are where the copy is, and that is where the control is.
void TutorialPlate::Follow() {
    if (shown.empty() || !shown.front().copy) return;
    SceneObject& copy = *shown.front().copy;
    if (const SceneObject* original = shown.front().original.Get(); original && !staysInPlace) {
        // The copy hangs under another parent, so its local scale is the ratio of world scales:
        // 1.5 for the original and 0.75 for the layer give 2. The lower bound avoids a division by
        // zero.
        const float scale = GetScale(*original) / std::max(GetScale(*copy.GetParent()), 0.0001f);
        copy.SetPosition(original->GetPosition());
        copy.SetLocalScale({scale, scale, 1});
        // Done once, at the first chance to follow.
        if (std::exchange(isNew, false))
            for (const Shown& one : shown)
                if (one.copy && one.original) MatchTweens(*one.copy, *one.original);
    }
    // Measured on the copy, so it also holds when the copy stays in place or the original is gone.
    const Vector3 center = copy.GetWorldMatrix().TransformPoint(Vector3(copy.GetRect().Center()));
    if (auto* mask = scene->GetElement(MaskBase).GetComponent<PointMask>()) mask->maskCenter = Vector2(center);
    scene->GetElement(Arrow).SetPos(center);
    KeepWordsOnScreen(center.x);
}

// Also beside a control at the edge.
void TutorialPlate::KeepWordsOnScreen(float x) const {
    const UIElementObject words = scene->GetElement(TxtLabel_uitutorialtoucharrowset01_TextTouch);
    auto* text = words.GetComponent<TextGraphic>();
    if (!text) return;
    constexpr float Margin = 16;
    const SceneObject& object = *text->GetSceneObject();
    // Half the text plus margin, in screen units: a width of 200 at scale 1.5 gives (100 + 16) *
    // 1.5 = 174. On a screen 1280 wide the centre stays within 174 to 1106, so a control at x = 40
    // has its words at 174.
    const float half = (text->GetPreferredSize().x / 2 + Margin) * GetScale(object), width = GetScreen(object.GetScene().GetWorld()).size.x;
    // Text wider than the screen is left alone, since std::clamp requires the lower bound not to
    // exceed the upper.
    if (width > 2 * half) words.SetPos({std::clamp(x, half, width - half), words.GetPos().y, 0});
}

void TutorialPlate::Update() {
    if (scene) Follow();
}

void TutorialPlate::DestroyDuplicateObject() {
    // The list is emptied before the copies are destroyed, so nothing called meanwhile finds them
    // in it. Calling this with nothing shown does no harm; the constructor does so to hide the
    // layer.
    for (const Shown& one : std::exchange(shown, {}))
        if (one.copy) one.copy->Destroy();
    if (const auto change = std::exchange(restore, nullptr)) change();
    isNew = staysInPlace = false;
    backKey = nullptr;
    if (!scene) return;
    if (auto* mask = scene->GetElement(MaskBase).GetComponent<PointMask>()) mask->endMaskRange = mask->beginMaskRange;
    scene->GetElement(Arrow).SetActive(false);
    scene->GetElement(Canvas_uiTutorialfocusparts00).SetActive(false);
}

// Goes by the layer and not by the copies, so it is also true when the control was not found.
bool TutorialPlate::IsEnabled() const {
    const SceneObject* root = scene ? scene->GetObject(Canvas_uiTutorialfocusparts00) : nullptr;
    return root && root->IsActive();
}

}  // namespace Orvane::Tutorial
