/*
 * Shows a card with the title of a quest and the character it belongs to, then tells the caller
 * that it has gone. Play fills the card and starts it; from there the phase goes from In through
 * Waits and Out back to Hidden, moved on by the end of an animation, by time or by a touch. The
 * callback of the caller is kept in whenOver and runs after the card has been hidden.
 */
#include "story/BiographyTitleSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Owned.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "scenes/BiographyTitle.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BiographyTitle;

SCENE_SCRIPT(BiographyTitleSceneScript);

constexpr uint32_t Jingle = SOUNDCUE::BGM_bgm_jingle_90000;

void BiographyTitleSceneScript::OnInitialize() {
    // The sheet is remembered so that OnRelease unloads the same one.
    jingleSheet = RowOrEmpty(Accessor::SoundCue, Jingle).cueSheet;
    SoundManager::Instance().LoadResource(jingleSheet, {});
}

void BiographyTitleSceneScript::OnRelease() { SoundManager::Instance().UnloadResource(jingleSheet, false); }

void BiographyTitleSceneScript::Play(uint32_t questId, Owner owner, std::function<void()> onFinished) {
    constexpr float Stays = 1.5f;
    const uint32_t chosen = Data::LocalData::Instance().temporary->currentSelectedBiographyCharacterId;
    const uint32_t related = RowOrEmpty(Accessor::CharacterBase, chosen).relatedBaseId;
    // A related character takes precedence, and the root of its evolution gives the name. If 5 is
    // chosen and related to 3, the root of 3 is named; if it is related to 0, the root of 5.
    const uint32_t whose = RowOrEmpty(Accessor::CharacterBase, related ? related : chosen).evoRootCharacterID;
    const std::string epithet = MessageUtility::GetCharacterAnotherName(whose);
    GetElement(TxtLabel_Card_Title).SetDownloadMessageId(int(RowOrEmpty(Accessor::Quest, questId).nameId));
    GetElement(TxtLabel_Names_Name).SetText(MessageUtility::GetCharacterName(whose));
    GetElement(TxtLabel_Names_Epithet).SetText(epithet);
    GetElement(TxtLabel_Names_Epithet).SetActive(!epithet.empty());

    left = Stays;
    phase = Phase::In;
    GetElement(AnimGrp_uiBiographyTitle_Card).SetActive(true);
    SoundManager::Instance().PlaySound(Jingle);
    GetElement(AnimGrp_uiBiographyTitle_Card).PlayAnimation("In", this, [this, finish = Owned(std::move(owner), std::move(onFinished))] {
        phase = Phase::Waits;
        whenOver = [this, finish] {
            phase = Phase::Hidden;
            GetElement(AnimGrp_uiBiographyTitle_Card).SetActive(false);
            finish();
        };
    });
}

// A touch brings the whole card, and the next one ends it.
void BiographyTitleSceneScript::OnUpdate() {
    const bool isTouched = phase != Phase::Hidden && OrvaneTouch::IsTouch();
    UIAnimationController& card = GetElement(AnimGrp_uiBiographyTitle_Card).GetAnimationController();
    // Returning here keeps one touch from doing two things, should Skip bring the card to Waits at
    // once.
    if (isTouched && phase == Phase::In) return card.Skip("In");
    if (isTouched && phase == Phase::Out) return card.Skip("Out");
    // The time runs only in Waits, since the first test cuts off the rest. With 1.5 seconds and
    // frames of 0.5, the third frame ends the wait.
    if (phase != Phase::Waits || ((left -= GetWorld().deltaTime) > 0 && !isTouched)) return;
    phase = Phase::Out;
    GetElement(AnimGrp_uiBiographyTitle_Card).PlayAnimation("Out", this, whenOver);
    if (isTouched) card.Skip("Out");
}

}  // namespace Orvane
