/*
 * Shows a giant's old and new rank as two icons, and closes on a touch or by itself after a while.
 * One timer serves both: Activate resets it and Update, driven by the scene, moves it on.
 */
#include "screens/raid/RaidRankUpSceneScript.h"

#include "engine/World.h"
#include "scenes/RaidRankUp.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RaidRankUp;

SCENE_SCRIPT(RaidRankUpSceneScript);

RaidRankUp::RaidRankUp(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_UIRaidRankUp01, AnimGrp_UIRaidRankUp01_UpGroupset, Btn_UIRaidRankUp01_BtnScreenTouch) {
    constexpr float TouchIgnoreTime = 1;
    OnClick(Btn_UIRaidRankUp01_BtnScreenTouch, [this] {
        // Touches in the first second are ignored, so one left over from the previous screen does
        // not close this at once.
        if (timer > TouchIgnoreTime) Close();
    });
}

void RaidRankUp::Activate(int rankBefore, int rankAfter, Owner owner, std::function<void()> onClosed) {
    timer = 0;
    GetElement(SAtlas_LvSet_IconRankBefore).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(rankBefore, false));
    GetElement(SAtlas_LvSet_IconRankAfter).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(rankAfter, false));
    Open();
    WhenClosed(std::move(owner), std::move(onClosed));
}

void RaidRankUp::Update(float deltaTime) {
    constexpr float AutoCloseTime = 5;
    // Time counts just while the dialog is shown; past five seconds it closes untouched.
    if (IsShow() && (timer += deltaTime) > AutoCloseTime) Close();
}

void RaidRankUpSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

}  // namespace Orvane
