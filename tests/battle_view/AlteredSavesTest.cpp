/*
 * Plays random battles on the screen, closes each after a random number of frames, alters its save
 * as JSON and opens it again. KillAndAlter returns false where nothing is left to resume, and that
 * seed ends there. Otherwise the battle is watched until it has closed or been refused.
 */
#include "AlterJson.h"
#include "ShownBattle.h"
#include "Soak.h"

#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleContinueDialog.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

namespace Orvane::Battle {

// What the device has kept of a battle may be of another version, or damaged: it is refused, or the battle comes to an end.
class AlteredSaves : public ShownBattle, protected Soak {
protected:
    bool KillAndAlter() {
        const uint32_t battleId = Global::battleSaveData().id();
        for (uint32_t sceneId : {SCENES::BattleContinueDialog, SCENES::Battle}) Global::sceneController().UnloadScene(sceneId, {}, true);
        EXPECT_TRUE(HasClosed());
        if (battleId == 0) return false;  // nobody resumes a guild war
        EXPECT_TRUE(Global::LoadBattleSaveData(battleId));
        const std::string json = JsonMapper::ToJson(Global::battleSaveData());
        // The id is singled out, because the altered save is looked up again under the old
        // battleId.
        auto altered =
            JsonMapper::ToObject<BattleSave::Battle>(AlterJson(json, random, Draw(1, 4), [](std::string_view key) { return key == "id"; }));
        if (!altered) return false;
        EXPECT_TRUE(altered->Save());
        // A refused save is a good end too.
        if (!Global::LoadBattleSaveData(battleId)) return false;
        BattleSave::Battle::LoadRequiredData();
        seenByTurn.clear();
        return true;
    }
    void Answer() {  // whether the fallen rise again
        const SceneObject* button =
            UIElementGlobalManager::Instance().GetElement(UIElement::BattleContinueDialog::Btn_Dialog_BtnRETURN).GetSceneObject();
        if (button && button->IsActive()) play.Tap(UIElement::BattleContinueDialog::Btn_Dialog_BtnRETURN);
    }
};

TEST_F(AlteredSaves, StopNothing) {
    mayBeRefused = true;
    ForSeeds(4, 120, [this](uint32_t seed) {
        Start(MakeRandom(seed));
        int frames = Draw(1, 1500);
        Watch([&] { return frames-- <= 0; });
        if (HasFailure() || !IsFighting() || !KillAndAlter() || !Open()) return;
        for (int visits = 0; !HasFailure() && IsFighting(); ++visits) {
            // After thirteen watches of up to 600 frames each, a battle that still goes on is
            // resigned, so that every seed ends.
            if (visits > 12 && !view().progress->isBattleFinished) view().progress->Resign();
            int left = 600;
            Watch([&] { return left-- <= 0; });
            if (IsFighting()) Answer();
        }
        EXPECT_TRUE(HasClosed() || IsRefused()) << play.Screen();
    });
}

}  // namespace Orvane::Battle
