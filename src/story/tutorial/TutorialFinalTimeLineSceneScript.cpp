/*
 * Prepares the closing tutorial timeline with the pictures of two party members and plays it when
 * PlayTimeline is called, passing the caller's callback on to the animation.
 */
#include "story/tutorial/TutorialFinalTimeLineSceneScript.h"

#include "assets/CharacterResource.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "scenes/TutorialFinalTimeLine.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TutorialFinalTimeLine;

SCENE_SCRIPT(TutorialFinalTimeLineSceneScript);

// The hero and the companion that the player chose: the first two of the party that was formed with them.
void TutorialFinalTimeLineSceneScript::OnInitialize() {
    // Puts the timeline at time 0 without playing it, so the scene waits in its opening pose.
    GetElement(PD_ev00003_Timeline).GetAnimationController().Sample("Play", 0, true);
    const auto party = Global::localData().currentParty();
    const Data::Side* side = party ? party->startingSide() : nullptr;
    for (int i = 0; i < 2; ++i) {
        const uint64_t picture = i == 0 ? Img_Timeline_Hero : Img_Timeline_Friend;
        // Without a party or a starting side there is no unit, and both pictures are hidden.
        const auto unit = side ? side->GetCharacter(i) : nullptr;
        GetElement(picture).SetActive(unit != nullptr);
        if (unit)
            CharacterResource{unit->uid}.RequestWholeTexture(this, [this, picture](std::shared_ptr<const Sprite> loaded) {
                // Arrives later than the picture is switched on; if loading fails, the sprite
                // already there stays.
                if (loaded) GetElement(picture).ChangeSprite(std::move(loaded));
            });
    }
}

void TutorialFinalTimeLineSceneScript::PlayTimeline(std::function<void()> onFinished) {
    GetElement(PD_ev00003_Timeline).PlayAnimation("Play", this, std::move(onFinished));
}

}  // namespace Orvane
