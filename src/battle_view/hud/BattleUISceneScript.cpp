/*
 * Owns the parts of the battle screen and lends them what they share: the bound controller,
 * delayed and touch actions, back keys, additive scenes and button listeners. OnInitialize makes
 * the parts, Setup binds a controller to them, and EndBattle takes them down so that the next
 * Setup can build them anew. In between, each frame passes through UpdateParts, and whether
 * `progress` exists tells whether the parts do. The free functions at the end turn points of the
 * battlefield into pixels through the map camera.
 */
#include "battle_view/hud/BattleUISceneScript.h"

#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/Activations.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/CourseViews.h"
#include "battle_view/hud/ElementPoints.h"
#include "battle_view/hud/ItemDropPlayer.h"
#include "battle_view/hud/Numbers.h"
#include "battle_view/hud/SkillDetailViewer.h"
#include "battle_view/hud/SkipController.h"
#include "battle_view/hud/SystemMenu.h"
#include "battle_view/hud/TeamViews.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleUI.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BattleUI;
using namespace Battle::UI;

SCENE_SCRIPT(BattleUISceneScript);

// Defaulted here and not in the header, which only declares the parts' classes: a unique_ptr can
// destroy its object only where the class is complete.
BattleUISceneScript::BattleUISceneScript() = default;
BattleUISceneScript::~BattleUISceneScript() = default;

// In this order: a part may use those before it.
void BattleUISceneScript::OnInitialize() {
    progress = std::make_unique<Progress>(*this);
    progressDirection = std::make_unique<ProgressDirection>(*this);
    skillDetailViewer = std::make_unique<SkillDetailViewer>(*this);
    elementPoints = std::make_unique<ElementPoints>(*this);
    playerTeam = std::make_unique<PlayerTeam>(*this);
    enemyTeam = std::make_unique<EnemyTeam>(*this);
    systemMenu = std::make_unique<SystemMenu>(*this);
    commandMenu = std::make_unique<CommandMenu>(*this);
    itemDropPlayer = std::make_unique<ItemDropPlayer>(*this);
    damageVisualizer = std::make_unique<DamageVisualizer>(*this);
    messages = std::make_unique<Messages>(*this);
    totalDamage = std::make_unique<TotalDamage>(*this);
    skillDirection = std::make_unique<SkillDirection>(*this);
    symbolActivation = std::make_unique<SymbolActivation>(*this);
    zenbelActivation = std::make_unique<ZenbelActivation>(*this);
    bonusActivation = std::make_unique<BonusActivation>(*this);
    skipController = std::make_unique<SkipController>(*this);
    antStatus = std::make_unique<AntStatus>(*this);
    questPartyStatus = std::make_unique<QuestPartyStatus>(*this);
}

void BattleUISceneScript::Setup(Controller& newController) {
    if (boundController) EndBattle();
    if (!progress) OnInitialize();  // it has shown another battle, and stayed for this one
    // Bound after the parts are made, so their constructors cannot count on controller(); what
    // needs the battle belongs in Initialize, which runs from here on.
    boundController = &newController;
    systemMenu->Initialize();
    progress->Initialize();
    antStatus->Initialize();
    questPartyStatus->Initialize();
}

void BattleUISceneScript::EndBattle() {
    // Listeners, waiting actions and loaded scenes go before the parts, because their callbacks
    // may hold pointers into them, as the panels' listeners do.
    eventDistributor = {};
    delayActions.Clear();
    touchActions.Clear();
    backKeys.RemoveAll();
    sceneLoader.UnloadAll();
    // Roughly the reverse of OnInitialize, since a later part may use an earlier one. Resetting a
    // null pointer does nothing, so OnRelease can repeat all this.
    questPartyStatus = nullptr, antStatus = nullptr, skipController = nullptr, skillDirection = nullptr, totalDamage = nullptr,
    messages = nullptr;
    bonusActivation = nullptr, zenbelActivation = nullptr, symbolActivation = nullptr;
    damageVisualizer = nullptr, itemDropPlayer = nullptr, commandMenu = nullptr, systemMenu = nullptr, enemyTeam = nullptr,
    playerTeam = nullptr;
    elementPoints = nullptr;
    skillDetailViewer = nullptr, progressDirection = nullptr, progress = nullptr;
    if (const SceneObject* object = GetSceneObject())  // the next battle opens what it needs
        for (SceneObject* child : object->GetChildren()) child->SetActive(false);
}

void BattleUISceneScript::LoadSceneAdditive(uint32_t sceneId, Owner owner, std::function<void()> onSceneLoad) {
    sceneLoader.LoadSceneAdditive(sceneId, std::move(owner), std::move(onSceneLoad));
}

void BattleUISceneScript::OnScreenMaskCalculated() {
    playerTeam->Show();
    enemyTeam->Show();
    systemMenu->Show();
}

void BattleUISceneScript::OnApplyLocalSaveData() {
    playerTeam->ShowElements(!controller().IsOn(Option::HidesElements));
    progress->Show();
}

void BattleUISceneScript::OnUpdate() {
    // Nothing is updated between EndBattle and the next Setup, when the parts are null.
    // UpdateParts itself does not check, so any other caller must.
    if (progress) UpdateParts(GetWorld().deltaTime);
}

void BattleUISceneScript::UpdateParts(float deltaTime) {
    itemDropPlayer->Update(deltaTime);
    skillDetailViewer->Update(deltaTime);
    delayActions.Update(deltaTime);
    touchActions.Update();
    damageVisualizer->Update(deltaTime);
    messages->Update(deltaTime);
    elementPoints->Update(deltaTime);
}

void BattleUISceneScript::FixedUpdate() {
    if (itemDropPlayer) itemDropPlayer->FixedUpdate();
}

void BattleUISceneScript::OnRelease() { EndBattle(); }

Battle::ViewModel& BattleUISceneScript::viewModel() const { return controller().viewModel; }
Battle::Team& BattleUISceneScript::playerSide() const { return viewModel().team(TeamId::Player); }
CommandSelection& BattleUISceneScript::commandSelection() const { return *controller().commandSelection; }

TeamView& BattleUISceneScript::GetTeamById(TeamId teamId) const {
    if (teamId == TeamId::Player) return *playerTeam;
    return *enemyTeam;
}

CharacterPanel* BattleUISceneScript::GetCharacterPanel(const Battle::Character& character) const {
    CharacterPanel* panel = GetTeamById(character.team.id).GetPanel(character.memberIndex);
    // A place in the team can pass to another member, so the panel at that index counts only while
    // it shows this very character.
    return panel && panel->character == &character ? panel : nullptr;
}

// Routes the events of one button copy to the actions in `presses`, where an empty action does
// nothing. Holding works the same on a disabled button, while a press on it goes to `refused`
// instead of `click`.
void BattleUISceneScript::Listen(uint64_t elementId, int copy, Presses presses) {
    auto run = [](const std::function<void()>& action) {
        if (action) action();
    };
    // Read before the move below, after which `presses` can no longer be relied on.
    const bool explains = bool(presses.refused);
    eventDistributor.AddListenerByDuplicateIndex(elementId, copy, [presses = std::move(presses), run](UIEvent& event) {
        switch (event.eventType) {
            case UIEventType::On: return run(presses.click);
            case UIEventType::DisableOn: return run(presses.refused);
            case UIEventType::OnAnimationEnd: return run(presses.clickEnd);
            case UIEventType::PressLong:
            case UIEventType::DisablePressLong: return run(presses.hold);
            case UIEventType::PressExit:
            case UIEventType::DisablePressExit: return run(presses.release);
            case UIEventType::BackKey: return run(presses.backKey ? presses.backKey : presses.click);
            default: return;
        }
    });
    const UIElementObject element = GetElement(elementId, copy);
    for (UIEventType type : {UIEventType::DisablePressLong, UIEventType::OnAnimationEnd}) element.SetActiveUIEvent(type, true);
    if (explains) element.SetActiveUIEvent(UIEventType::DisableOn, true);
}

void BattleUISceneScript::Explain(uint64_t reason) {
    for (uint64_t other : {Node_Hint_Charging, Node_Hint_Locked, Node_Hint_Alone, Node_Hint_Busy})
        GetElement(other).SetActive(other == reason);
    const UIElementObject hint = GetElement(AnimGrp_uiBattle02_Hint);
    // A hint still on its way is cut short so that In starts from the beginning. Activation
    // follows the stop, so that nothing the stop may set off leaves the group hidden.
    Battle::UI::StopAtOnce(hint);
    hint.SetActive(true);
    hint.PlayAnimation("In", this, [hint] { hint.SetActive(false); });
}

float BattleUISceneScript::GetPixelsPerUnit() const {
    const SceneObject* canvas = GetObject(Canvas_uiBattleWords);
    // The length of the transformed up vector is the canvas's vertical scale: at a scale of 2, one
    // unit covers 2 pixels.
    return canvas ? canvas->GetWorldMatrix().TransformVector({0, 1, 0}).Length() : 1;
}

void BattleUISceneScript::SetCanvasesVisible(bool isVisible) {
    for (uint64_t canvas : {Canvas_uiBattle02, Canvas_uiBattleAnt, Canvas_uiBattleWords})
        if (SceneObject* object = GetObject(canvas)) object->Get<Canvas>()->SetEnabled(isVisible);
}

namespace Battle::UI {

const Camera* GetMapCamera() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && direction->camera ? direction->camera->GetCurrentMapCamera() : nullptr;
}

static Rect GetView(const Camera& camera) {
    const Vector2 screen = GetScreen(camera.GetWorld()).size;
    const Rect& part = camera.viewport;
    // The viewport is a fraction of the screen: on 1920 by 1080, x 0.25 and width 0.5 give a view
    // from pixel 480 that is 960 wide.
    return {part.x * screen.x, part.y * screen.y, part.width * screen.x, part.height * screen.y};
}

// Margins are fractions of the view, not pixels. For a view from 480 to 1440, left and right
// margins of 0.1 take off 96 each, so x stays within 576 and 1344. Opposite margins must not add
// up to more than 1, because std::clamp is undefined when its lower bound exceeds the upper.
Vector3 ClampToScreen(Vector3 screenPosition, Margins margins) {
    const Camera* camera = GetMapCamera();
    if (!camera) return screenPosition;
    const Rect view = GetView(*camera);
    return {std::clamp(screenPosition.x, view.x + view.width * margins.left, view.XMax() - view.width * margins.right),
            std::clamp(screenPosition.y, view.y + view.height * margins.bottom, view.YMax() - view.height * margins.top), 0};
}

Vector3 GetScreenPosition(Vector3 worldPosition, Margins margins) {
    const Camera* camera = GetMapCamera();
    return camera ? ClampToScreen(camera->Project(worldPosition), margins) : Vector3();
}

bool IsOutOfScreen(Vector3 worldPosition) {
    const Camera* camera = GetMapCamera();
    // Without a camera nothing counts as out of view. No margins apply here, unlike in
    // ClampToScreen.
    return camera && !GetView(*camera).Contains(Vector2(camera->Project(worldPosition)));
}

void StopAtOnce(const UIElementObject& element) {
    UIAnimationController& animation = element.GetAnimationController();
    // Updating by hand lets the stop take effect before the caller goes on, so that PlayAnimation
    // can follow in the same frame.
    animation.StopAll(true, true);
    animation.Update();
}

}  // namespace Battle::UI
}  // namespace Orvane
