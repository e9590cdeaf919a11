/*
 * Plays the cut-in of a giant's skill: sets the texts, brings in the living figure or else a
 * picture, then runs the animation in, and out on request. `run` numbers the cut-ins; late
 * callbacks compare their number with it, so a former picture or animation can't touch the current
 * one. `Finish` reports the end of the way in, once for each cut-in at most.
 */
#include "screens/granwars/GranSkillDialogSceneScript.h"

#include "assets/CharacterResource.h"
#include "core/Owned.h"
#include "data/GranSkill.h"
#include "data/MessageManager.h"
#include "scenes/GranSkillDialog.h"
#include "tables/Character.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::GranSkillDialog;

SCENE_SCRIPT(GranSkillDialogSceneScript);

void GranSkillDialogSceneScript::OnInitialize() {
    GetElement(AnimGrp_uiGranskillOverlays01).SetActive(false);
    SwitchSkipButton(false);
    OnClick(Btn_UIEventMain_BtnSkip, [this] {
        if (auto skip = onClickSkipButton) skip();
    });
}

void GranSkillDialogSceneScript::SwitchSkipButton(bool isVisible) const { GetElement(Canvas_uiGranskillSkipBtn01).SetActive(isVisible); }

void GranSkillDialogSceneScript::PlayGranSkillCutIn(uint32_t granSkillId, bool isOwn, Owner owner, std::function<void()> onFinish) {
    // Both have to come first: the new number cuts off the former cut-in's callbacks, and its
    // `onFinish` must run before it is overwritten below.
    ++run;
    Finish();
    onPlayInFinish = Owned(std::move(owner), std::move(onFinish));
    const Data::GranSkill skill(granSkillId);
    GetElement(Node_TextSet_Ef).SetActive(isOwn);
    GetElement(Node_TextSet_RivalEf).SetActive(!isOwn);
    GetElement(TxtLabel_TextSet_FontDescription)
        .SetMessageId(MsgId::GranSkillCatInDescription, {{"Name", skill.name()}, {"Description", skill.description()}});

    SceneObject& place = *GetObject(CanvasGroup_GranSkillActivate_enAll);
    if (SceneObject* former = place.Find("Whole")) former->Destroy();
    const CharacterResource giant{skill->characterId};
    const bool isAlive =
        LivingFigure::Show(place, CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, giant.uid).wholeResourceName), !isOwn);
    if (isAlive || !giant.IsWholeTextureTemplateNameValid()) return Begin();
    isDownload = true;
    giant.RequestWholeTexture(this, [this, &place, now = run](std::shared_ptr<const Sprite> picture) {
        // If cut-in 1 still waits when cut-in 2 starts, its picture arrives with 1 while `run` is
        // 2, and is dropped.
        if (now != run) return;
        CharacterResource::CreateWholeTextureObject(std::move(picture), &place);
        Begin();  // in words alone when there is none
    });
}

void GranSkillDialogSceneScript::Begin() {
    isDownload = false;
    const UIElementObject root = GetElement(AnimGrp_uiGranskillOverlays01);
    root.GetAnimationController().StopAll();
    root.GetAnimationController().Update();
    root.SetActive(true);
    root.PlayAnimation("In", this, [this, now = run] {
        if (now == run) Finish();
    });
}

void GranSkillDialogSceneScript::Finish() {
    // Emptied before the call, so that a callback which starts another cut-in is not run again by
    // it.
    if (auto finished = std::exchange(onPlayInFinish, nullptr)) finished();
}

void GranSkillDialogSceneScript::PlayOut(Owner owner, std::function<void()> onFinish) {
    GetElement(AnimGrp_uiGranskillOverlays01)
        .PlayAnimation("Out", this, [this, now = run, ended = Owned(std::move(owner), std::move(onFinish))] {
            // Stays visible if a new cut-in has begun meanwhile; the caller is told either way.
            if (now == run) GetElement(AnimGrp_uiGranskillOverlays01).SetActive(false);
            ended();
        });
}

bool GranSkillDialogSceneScript::Skip() {
    // Before `Begin` there is no animation to stop, and the arriving picture would bring the
    // overlay back.
    if (isDownload) return false;
    const UIElementObject root = GetElement(AnimGrp_uiGranskillOverlays01);
    root.GetAnimationController().StopAll();
    root.GetAnimationController().Update();
    root.SetActive(false);
    return true;
}

}  // namespace Orvane
