/*
 * Keeps a Zenbel's figure in a place of a screen and moves it by names and numbers from the
 * tables. Setting an id replaces the body, either with a living figure or, where there is none,
 * with a picture that is loaded. One-off animations are blended in over whatever runs; a habit
 * waits until the figure stands or follows its former habit. The effects have a controller of
 * their own, so stopping the body alone does not stop them.
 */
#include "screens/zenbel/ZenbelAnimationSet.h"

#include "assets/CharacterResource.h"
#include "assets/sound/SoundManager.h"
#include "engine/ui/Animator.h"
#include "scenes/ZenbelSet.h"
#include "tables/Accessor.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::ZenbelSet;

SCENE_SCRIPT(ZenbelSetSceneScript);

namespace {

constexpr float FadeSeconds = 0.15f;

// A pattern without a row gives an empty row's name instead of failing.
std::string_view GetAnimationName(uint32_t pattern) { return RowOrEmpty(Accessor::ZenbelAnimationPattern, pattern).animationName; }
std::string_view Standing() { return GetAnimationName(ZENBELANIMATIONPATTERN::Stay); }
ZENBELEMOTION GetEmotions(uint32_t zenbelId) {
    return RowOrEmpty(Accessor::ZenbelEmotion, RowOrEmpty(Accessor::Zenbel, zenbelId).emotionPattern);
}

}  // namespace

ZenbelAnimationSet::ZenbelAnimationSet(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, CanvasGroup_ZenbelPool_uiZenbelSet01, duplicateIndex) {
    SetActive(true);
    GetElement(CanvasGroup_Upper_Effects).SetActive(false);
}

void ZenbelAnimationSet::SetZenbelId(uint32_t newZenbelId) {
    // Setting the same id again keeps the body and what it is doing.
    if (std::exchange(zenbelId, newZenbelId) == newZenbelId) return;
    SceneObject* place = GetElement(Node_uiZenbelSet01_Body).GetSceneObject();
    if (!place) return;
    // The former body goes first, so that two never stand in the place together.
    if (SceneObject* former = place->Find("Whole")) former->Destroy();
    const std::string_view picture = RowOrEmpty(Accessor::Zenbel, zenbelId).wholeTextureName;
    // Takes the name after the last slash: "a/b/c" gives "c". Without a slash, rfind gives npos,
    // and adding 1 wraps to 0, so the whole name is used.
    if (LivingFigure::Show(*place, picture.substr(picture.rfind('/') + 1), false)) return;
    ZenbelResource{zenbelId}.LoadWholeTexture(this, [this, newZenbelId](std::shared_ptr<const Sprite> picture) {
        // Another Zenbel may have been set while the picture was loading; its late picture is then
        // dropped.
        if (zenbelId == newZenbelId)
            CharacterResource::CreateWholeTextureObject(std::move(picture), GetElement(Node_uiZenbelSet01_Body).GetSceneObject());
    });
}

// Changes just the opacity. The body stays active, so GetAnimator still finds it and animations
// run on.
void ZenbelAnimationSet::SetVisible(bool isVisible) const { GetRoot().SetCanvasGroupAlpha(isVisible ? 1 : 0); }

void ZenbelAnimationSet::PlayEmotionalAnimation(ZenbelEmotionType type) const {
    // Num is a count, not a feeling, and would read past the end of the pattern.
    if (size_t(type) >= size_t(ZenbelEmotionType::Num)) return;
    const ZENBELEMOTION_PATTERN feeling = GetEmotions(zenbelId).pattern[size_t(type)];
    if (feeling.animation) PlayAnimation(GetAnimationName(feeling.animation));
    if (feeling.effect) {
        const UIElementObject place = GetElement(CanvasGroup_Upper_Effects);
        // The group is off after construction and after a reverse rush, so it is switched on
        // before its effect plays.
        place.SetActive(true);
        UIAnimationController& effects = place.GetAnimationController();
        effects.StopAll();
        effects.Update();
        effects.Play(RowOrEmpty(Accessor::ZenbelEffectPattern, feeling.effect).effectAnimationName);
    }
    if (feeling.se) SoundManager::Instance().PlaySound(feeling.se);
}

void ZenbelAnimationSet::PlayReverseRushAnimation() const {
    GetElement(CanvasGroup_Upper_Effects).SetActive(false);
    PlayAnimation(GetAnimationName(GetEmotions(zenbelId).reverseRush));
}

// Null while the body's place is inactive or has no animator below it; callers must expect that.
Animator* ZenbelAnimationSet::GetAnimator() const {
    SceneObject* place = GetElement(Node_uiZenbelSet01_Body).GetSceneObject();
    return place && place->IsActive() ? place->GetBelow<Animator>() : nullptr;
}

void ZenbelAnimationSet::PlayAnimation(std::string_view name) const {
    if (Animator* animator = GetAnimator()) animator->CrossFade(name, FadeSeconds);
}

bool ZenbelAnimationSet::SetHabit(std::string_view motion) {
    // Asked before the habit changes. Afterwards a figure still in its old habit would look busy,
    // and the new one would never begin.
    const bool isFree = !IsPlayingAnimation();
    habit = motion;
    Animator* animator = GetAnimator();
    // Being free implies that there is an animator, so the pointer needs no check of its own. When
    // this answers false because the figure is busy, the habit is merely remembered, and a later
    // call has to start it.
    if (!isFree || animator->IsInState(habit)) return false;
    animator->CrossFade(habit, FadeSeconds);
    return true;
}

bool ZenbelAnimationSet::IsPlayingAnimation() const {
    const Animator* animator = GetAnimator();
    return !animator || !(animator->IsInState(Standing()) || animator->IsInState(habit));
}

// Goes straight to standing without the usual blend, and not back to the habit; the next SetHabit
// can begin that.
bool ZenbelAnimationSet::StopAnimation() const {
    Animator* animator = GetAnimator();
    if (animator) animator->Play(Standing());
    return animator != nullptr;
}

// The effects end even when the body is not seen; the answer speaks of the body alone.
bool ZenbelAnimationSet::StopEmotionalAnimation() const {
    UIAnimationController& effects = GetElement(CanvasGroup_Upper_Effects).GetAnimationController();
    effects.SkipAll();
    effects.StopAll();
    return StopAnimation();
}

}  // namespace Orvane
