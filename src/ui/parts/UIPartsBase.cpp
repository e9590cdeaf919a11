/*
 * Moves parts between hidden and shown: `Go` starts the way in or out, and `Arrive` settles the
 * phase and tells those who waited. Each turn raises `moves`, by which an overtaken animation or
 * call knows that it no longer counts. The hooks and listeners may turn the parts round or destroy
 * them, so both methods check before they go on.
 */
#include "ui/parts/UIPartsBase.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/basic/FadeController.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

void UIPartsBase::Go(bool comes, Owner owner, std::function<void()> afterwards) {
    const bool isUnderWay = !IsAnimationEnd(), turns = comes != IsShow();
    Event<>& arrival = comes ? opened : closed;
    // Whoever waited for the opposite arrival is taken out here and told at the end, since that
    // arrival will not come now.
    const Event<> overtaken = turns ? (comes ? closed : opened).Take() : Event<>();
    if (afterwards) arrival.Add(std::move(owner), std::move(afterwards));
    if (!turns) {
        // Already there: told at once. Still on the way, the newcomer waits for `Arrive` with the
        // others.
        if (!isUnderWay) arrival.Take()();
        return;
    }
    phase = comes ? Phase::Showing : Phase::Hiding;
    const int number = ++moves;
    opening = comes ? std::make_shared<int>() : nullptr;
    const Ref self(this);
    const UIElementObject animated = GetAnimated();
    if (comes) SetActive(true);
    if (isUnderWay) animated.GetAnimationController().Stop(comes ? outAnimationKey : inAnimationKey, !comes);  // where it is seen
    if (isModal) inputLock = EventSystemController::Instance().Lock("UIPartsBase");
    EnableBackKey(comes);
    if (comes) OnOpen();
    else OnClose();
    // `OnOpen` may have called for closing: this call holds 4, `moves` is 5, and the inner call
    // has already started its own animation.
    if (self && number == moves) {
        const std::string& way = comes ? inAnimationKey : outAnimationKey;
        UIAnimationController& animations = animated.GetAnimationController();
        if (animations.Play(way)) {
            animations.AddFinishedCallback(way, this, [this, number] {
                if (number == moves) Arrive();
            });
            // Nobody sees it behind the cover of a scene change, which waits for it.
            if (Global::transitionController().fadeController->IsCovered()) SkipAnimation();
        } else {  // out of sight, or overtaken in the same frame
            SkipAnimation();
            Arrive();
        }
    }
    // A local, so it can be called even if the parts are gone by now.
    overtaken();
}

// Whom it tells may let it go.
void UIPartsBase::Arrive() {
    const bool comes = phase == Phase::Showing;
    // What was hidden on its way must not go on when it is seen again.
    if (const SceneObject* object = GetAnimated().GetSceneObject(); object && !object->IsActive()) SkipAnimation();
    // Taken before the hooks run, so that those who start waiting inside them are kept for the
    // next arrival.
    const Event<> told = (comes ? opened : closed).Take();
    inputLock = nullptr;
    if (comes) {
        phase = Phase::Show;
        OnOpened();
    } else {
        const Ref self(this);
        // Held apart from the member, which is gone if `OnClosed` destroys the parts.
        const Ref screen(parent);
        phase = Phase::Hide;
        SetActive(false);
        OnClosed();
        if (auto* listener = dynamic_cast<IPartsCloseNotify*>(screen.Get()); listener && self) listener->OnPartsClose(*this);
    }
    told();
}

void UIPartsBase::SkipAnimation() { GetAnimated().GetAnimationController().Skip(IsShow() ? inAnimationKey : outAnimationKey); }

void UIPartsBase::EnableBackKey(bool isEnabled) {
    backKey = isEnabled && backKeyElementId ? Global::inputBackKeyController().Hold(GetElement(backKeyElementId)) : nullptr;
}

void UIPartsBase::AddClick(uint64_t elementId, std::function<void(int copy)> action) {
    if (!parent) return;
    parent->eventDistributor.AddClick(elementId, this, [this, action = std::move(action)](int copy) {
        // Parts made as a copy answer only to clicks on that copy.
        if (duplicateIndex != UISceneBase::OriginalObject && copy != duplicateIndex) return;
        // Modal parts take clicks only when fully shown, not on their way in or out.
        if (!isModal || phase == Phase::Show) action(copy);
    });
}

void UIPartsBase::Release() {
    if (std::exchange(isRelease, true)) return;
    opening = inputLock = backKey = nullptr;
    OnRelease();
    // Cleared after `OnRelease`, which may still need the screen; from here on `AddClick` does
    // nothing.
    parent = nullptr;
}

}  // namespace Orvane
