// What the player sees and touches in a battle: both sides' panels, the choice of commands, numbers, banners and
// menus. Its parts are made with the screen; the battle is bound to them once both are there.
//
// A part asks the battle through its screen. Whoever else shows the battle speaks to the `Hud`, which bears that this
// screen is gone.
#pragma once

#include "battle/Types.h"
#include "core/DelayAction.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/scenes/MultiSceneLoader.h"

namespace Orvane {

class Camera;

namespace Battle::UI {

class AntStatus;
class BonusActivation;
class CharacterPanel;
class CommandMenu;
class CommandSelection;
class Controller;
class DamageVisualizer;
class ElementPoints;
class EnemyTeam;
class ItemDropPlayer;
class Messages;
class PlayerTeam;
class Progress;
class ProgressDirection;
class QuestPartyStatus;
class SkillDetailViewer;
class SkillDirection;
class SkipController;
class SymbolActivation;
class SystemMenu;
class TeamView;
class TotalDamage;
class ZenbelActivation;

// Where the screen shows points of the battlefield, in pixels. Nothing leaves the camera's part of the screen, less
// these margins.
struct Margins {
    float left = 0, right = 0, top = 0, bottom = 0;
};
const Camera* GetMapCamera();  // none while no battle is shown
Vector3 GetScreenPosition(Vector3 worldPosition, Margins margins = {});
Vector3 ClampToScreen(Vector3 screenPosition, Margins margins);
bool IsOutOfScreen(Vector3 worldPosition);

void StopAtOnce(const UIElementObject& element);  // so that a group can start again although it runs

}  // namespace Battle::UI

class BattleUISceneScript : public UISceneBase {
public:
    BattleUISceneScript();
    ~BattleUISceneScript() override;

    void Setup(Battle::UI::Controller& newController);
    void EndBattle();  // all its parts go with the battle that they show, and with them whatever they still wait for
    void OnScreenMaskCalculated();  // the battle is about to appear
    void OnApplyLocalSaveData();    // and what the player had set holds again
    void UpdateParts(float deltaTime);

    Battle::UI::Controller& controller() const { return *boundController; }
    Battle::ViewModel& viewModel() const;
    Battle::Team& playerSide() const;
    Battle::UI::CommandSelection& commandSelection() const;
    Battle::UI::TeamView& GetTeamById(TeamId teamId) const;
    Battle::UI::CharacterPanel* GetCharacterPanel(const Battle::Character& character) const;  // none: it has none now

    std::unique_ptr<Battle::UI::Progress> progress;
    std::unique_ptr<Battle::UI::ProgressDirection> progressDirection;
    std::unique_ptr<Battle::UI::ElementPoints> elementPoints;
    std::unique_ptr<Battle::UI::PlayerTeam> playerTeam;
    std::unique_ptr<Battle::UI::EnemyTeam> enemyTeam;
    std::unique_ptr<Battle::UI::SystemMenu> systemMenu;
    std::unique_ptr<Battle::UI::CommandMenu> commandMenu;
    std::unique_ptr<Battle::UI::ItemDropPlayer> itemDropPlayer;
    std::unique_ptr<Battle::UI::DamageVisualizer> damageVisualizer;
    std::unique_ptr<Battle::UI::Messages> messages;
    std::unique_ptr<Battle::UI::TotalDamage> totalDamage;
    std::unique_ptr<Battle::UI::SkillDirection> skillDirection;
    std::unique_ptr<Battle::UI::SkillDetailViewer> skillDetailViewer;
    std::unique_ptr<Battle::UI::SymbolActivation> symbolActivation;
    std::unique_ptr<Battle::UI::ZenbelActivation> zenbelActivation;
    std::unique_ptr<Battle::UI::BonusActivation> bonusActivation;
    std::unique_ptr<Battle::UI::SkipController> skipController;
    std::unique_ptr<Battle::UI::AntStatus> antStatus;
    std::unique_ptr<Battle::UI::QuestPartyStatus> questPartyStatus;

    DelayActionContainer delayActions;
    TouchActionContainer touchActions;
    BackKeyElementRegister backKeys;
    void LoadSceneAdditive(uint32_t sceneId, Owner owner, std::function<void()> onSceneLoad);  // it goes with the battle

    // What is done to a button, or to one copy of it. Who holds it learns more, also while it cannot be pressed.
    struct Presses {
        std::function<void()> click, hold, release{}, clickEnd{}, backKey{};  // without its own, the back key clicks
        std::function<void()> refused{};  // a press while it is out of use
    };
    void Listen(uint64_t elementId, int copy, Presses presses);

    void Explain(uint64_t reason);  // one of the scene's hints

    float GetPixelsPerUnit() const;
    // A place to hide in without becoming inactive: its animations go on.
    void SetCanvasesVisible(bool isVisible);

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void FixedUpdate() override;
    void OnRelease() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts, .fixedUpdate = true}; }

private:
    Ref<Battle::UI::Controller> boundController;
    MultiSceneLoader sceneLoader;
};

}  // namespace Orvane
