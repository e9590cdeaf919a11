// The screen on which battles are fought. It loads the scenes that lie over a battle, makes the battle in its first
// frame and drives it from then on. The battle ends with its scene.
#pragma once

#include "core/SceneBase.h"

namespace Orvane {

class MultiSceneLoader;
namespace Battle {
class BattleRoot;
class ShownViewModel;
namespace UI {
class Controller;
}
}  // namespace Battle

// The texts of a battle, for as long as somebody holds them.
struct BattleTexts {
    BattleTexts();
    ~BattleTexts();
    BattleTexts(const BattleTexts&) = delete;
};

class BattleSceneScript : public SceneBase {
public:
    BattleSceneScript();
    ~BattleSceneScript() override;

    std::unique_ptr<Battle::BattleRoot> battleRoot;  // none before the first frame, or when there is no battle
    Battle::ShownViewModel* viewModel = nullptr;     // the root's
    void UnloadBeforeLoadResultScene();

protected:
    void OnPreAwake() override;
    bool IsInEventStart() override;
    void OnInEventPre() override;
    void OnOutEventPre() override;
    void OnOutEventPost() override;
    void OnFinalize() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    void BeginBattle();
    void Stop(std::string_view reason);

    std::optional<BattleTexts> texts;
    Battle::UI::Controller* hud = nullptr;  // the view model's
    std::unique_ptr<MultiSceneLoader> sceneLoader;
    bool isBegun = false;
    bool isLeft = false;      // another screen is on its way
    bool hasArrived = false;  // the change of the screen has come to it: the tips that hid its loading are gone
};

}  // namespace Orvane
