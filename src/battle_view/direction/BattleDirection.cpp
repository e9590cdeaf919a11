/*
 * Turns what happens in the battle's model into what is seen. Initialize connects the view, stage,
 * camera and actors; from then on a change of state fills a queue of commands, and UpdateDirection
 * plays it one command at a time, with cut-ins going before the commands. Update runs apart from
 * that and keeps effects and graphics going. The render modes changed along the way are kept in
 * one list, which is settled after each command or cut-in. Without a view model only the view and
 * the effects are set up, so much here tests its pointers first.
 */
#include "battle_view/direction/BattleDirection.h"

#include "assets/AssetMap.h"
#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle/Controller.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/direction/ReverseRushCommandExecutor.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/hud/Hud.h"
#include "data/Battle.h"
#include "data/CharacterResourceCache.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

namespace {
// Takes the place of a missing HUD, so the rest can use view.hud without asking.
Hud silentHud;
constexpr uint32_t MusicOfVorgathSecond = 10153000;
}  // namespace

BattleDirection::BattleDirection()
    : actorContainer(std::make_unique<BattleDirectionActorContainer>()), effect(std::make_unique<BattleEffect>()) {}
// Defined here, where the types that the members own are complete, as deleting them requires.
BattleDirection::~BattleDirection() = default;

void BattleDirection::Initialize(const BattleView& newView) {
    // A second call does nothing, even with another view.
    if (isInitialized) return;
    view = newView;
    if (!view.hud) view.hud = &silentHud;
    directionBranchOverwriter = std::make_unique<DirectionBranchOverwriter>();
    effect->Initialize();
    isInitialized = true;
    if (!view.viewModel) return;  // somebody looks at actors without a battle, and brings a camera and a field
    // Must come before UpdateCamera, as a special battle may put another camera into the reference
    // here.
    UpdateObjectReference();
    UpdateCamera();
    viewModel().onStatusEffectChanged = [this](StatusEffect&) { ++statusEffectChanges; };
    viewModel().stateMachine->onChangeState.Add(this, [this](StateId stateId) { OnChangeState(stateId); });
    commandExecutor = std::make_unique<DirectionCommandExecutor>(*this);
    commandExecutor->onCommandExecutionEnd = [this](bool) { OnCommandExecutionEnd(); };
    sideChangeDirection = CreateSideChangeDirection(*this);
    waveChangeDirection = CreateWaveChangeDirection(*this);
    winDirection = CreateWinDirection(*this);
    loseDirection = CreateLoseDirection(*this);
    commanderDirection = CreateCommanderDirection(*this);
    cutInDirectionContainer = std::make_unique<CutInDirectionContainer>(*this);
    InitializeField();
    // The player's side is visible at once only when a battle is resumed after its first turn: at
    // turnCount 1 it starts hidden, at 2 it is shown. The enemy's starts hidden either way.
    InitializeCharacters(TeamId::Player, viewModel().progress->turnCount > 1);
    InitializeCharacters(TeamId::Enemy, false);
    AddLoadWait(LoadWait([this] { return effect->IsLoaded(); }, "BattleEffect"));
    AddLoadWait(LoadWait([this] { return actorContainer->IsAllActorReady(); }, "ActorContainer"));
    PlayMusic();
}

// --- Playing

void BattleDirection::OnChangeState(StateId stateId) {
    // A change that comes while commands still play is dropped, not queued, and playingStateId
    // keeps its value.
    if (!isInitialized || isPlaying) return;
    playingStateId = stateId;
    viewModel().commandContainer.ConvertCommands(*viewModel().modelToViewModel, stateId);
    currentCommandQueue = viewModel().commandContainer.GetQueueByState(stateId);
    // A state may have no queue or an empty one; then nothing plays, and the checks below end the
    // matter.
    isPlaying = currentCommandQueue && !currentCommandQueue->empty();
    currentTiming = ActionTiming::Invalid;
    if (!isPlaying) return;
    effect->ReadPictures();
    // The cut-ins have to see the whole queue, so this comes before ToNextCommand takes the first
    // command out of it.
    cutInDirectionContainer->ProcessTargetCommand(*currentCommandQueue);
    ToNextCommand();
}

// The queue must not be empty: front() has no check of its own, so both callers make sure first.
void BattleDirection::ToNextCommand() {
    currentCommand = currentCommandQueue->front();
    currentCommandQueue->pop_front();
    currentTiming = currentCommand->timing;
}

void BattleDirection::UpdateDirection(float deltaTime) {
    if (!isPlaying) return;
    if (commanderDirection) commanderDirection->Update(deltaTime);

    // A command that a cut-in has already shown is not executed again; with currentCommand empty,
    // the executor is only updated and the queue moves on.
    if (currentCommand && cutInDirectionContainer->IsExecutedCommand(*currentCommand)) currentCommand = nullptr;
    if (CutInDirection* cutIn = cutInDirectionContainer->currentDirection()) {
        if (cutIn->hasDirection() && !cutIn->isPlaying()) {
            // The cut-in waits until the HUD has finished telling, and the commands wait with it.
            if (hud().IsTelling()) return;
            cutIn->Begin();
        }
        cutIn->Update(deltaTime);
        if (cutIn->isPlaying()) return;
        // Once the cut-in is over, the picture is settled and the commands go on within the same
        // update.
        cutInDirectionContainer->ToNextDirection();
        SettlePicture();
    }

    // currentCommand is cleared by OnCommandExecutionEnd, so until then Execute can be handed the
    // same command on several updates.
    if (currentCommand) commandExecutor->Execute(currentCommand);
    commandExecutor->Update(deltaTime);
    if (commandExecutor->isPlaying) return;
    // The next command is only fetched here and starts with the next update, so a queue of three
    // takes at least three updates.
    if (!currentCommandQueue->empty()) return ToNextCommand();
    isPlaying = false;
    currentCommandQueue = nullptr;
    // Darkening may last over several commands, so it is lifted when the queue has run out.
    if (camera) camera->obstacleManager->DisableObstacleControl(BattleObstacleManager::Strategy::ColorDarken);
}

void BattleDirection::OnCommandExecutionEnd() {
    currentCommand = nullptr;
    SettlePicture();
}

void BattleDirection::SettlePicture() {
    // The list is emptied before the loop, so an entry added while the modes are being reset would
    // land in the new list and not disturb this one. Actors that are gone by now are skipped.
    for (const auto& [changed, changer] : std::exchange(renderModeChangedActors, {}))
        if (changed) changed->SetRenderMode(ActorRenderMode::Default);
    if (camera) camera->SetDefaultCamera();  // which also brings back those who stood in its way
}

void BattleDirection::Update(float) {
    if (!isInitialized) return;
    effect->LoadProcess();
    for (const auto& side : graphics)
        for (const auto& graphic : side)
            if (graphic) graphic->Update();
}

void BattleDirection::AddLoadWait(Wait wait) {
    // Who looks at the battle without a loading screen need not give a callback; the wait is then
    // dropped.
    if (view.addLoadWait) view.addLoadWait(std::move(wait));
}

void BattleDirection::PlayMusic() {
    // A battle resumed with the enemy already below half starts with the later music right away.
    if (!ChangeMusicOfVorgathSecond(false))
        SoundManager::Instance().PlaySound(viewModel().battleData->GetBackgroundMusic(viewModel().progress->waveIndex));
}

bool BattleDirection::ChangeMusicOfVorgathSecond(bool isForce) {
    for (const Character* enemy : viewModel().team(TeamId::Enemy).members)
        if (enemy->isBehavingMorva() && (isForce || enemy->status->hp * 2 < enemy->status->hpMax())) {
            SoundManager::Instance().PlaySound(MusicOfVorgathSecond);
            return true;
        }
    return false;
}

// --- What the actors' state graphs and the timelines tell

void BattleDirection::ActivateEffect(bool keepsTargetList) {
    // State graphs can call in when no battle is attached; then there is no executor and the call
    // is ignored.
    if (commandExecutor) GetActiveCommandExecutor().ActivateEffect(keepsTargetList);
}
void BattleDirection::UpdateTargetList() {
    if (commandExecutor) GetActiveCommandExecutor().UpdateTargetList();
}
void BattleDirection::OnSkipElementBlast() {
    if (commandExecutor) GetActiveCommandExecutor().ActivateEffectsUntilElementBlastTimelineEndWithoutDirection();
}
void BattleDirection::EndElementBlastTimeline() {
    // Lowered before the effects are activated, so whatever they set off already finds the
    // timeline ended.
    isElementBlastTimelineDirection = false;
    OnSkipElementBlast();
}

// --- What plays

Rush* BattleDirection::GetPlayingRush() const {
    // The commander's rush goes before one in the cut-ins. A cast from a null pointer gives null,
    // so a missing commander needs no test of its own.
    if (auto* commander = dynamic_cast<Rush*>(commanderDirection.get()); commander && commander->IsPlayingDirection()) return commander;
    auto* rush = cutInDirectionContainer ? dynamic_cast<Rush*>(cutInDirectionContainer->currentDirection()) : nullptr;
    return rush && rush->IsPlayingDirection() ? rush : nullptr;
}

// A playing rush may bring its own executor, and events from the actors then belong to that one.
// Otherwise commandExecutor is dereferenced, so callers must check that it exists.
DirectionCommandExecutor& BattleDirection::GetActiveCommandExecutor() const {
    CutInDirection* cutIn = cutInDirectionContainer ? cutInDirectionContainer->currentDirection() : nullptr;
    Rush* rush = cutIn && cutIn->isPlaying() ? dynamic_cast<Rush*>(cutIn) : nullptr;
    return rush && rush->executor() ? *rush->executor() : *commandExecutor;
}

Command* BattleDirection::GetActiveCommand() const { return commandExecutor ? GetActiveCommandExecutor().activeCommand() : nullptr; }

bool BattleDirection::IsDeadDirection() const {
    // Asks the main executor only, not one that a rush brings.
    return commandExecutor && std::any_of(commandExecutor->playingActors.begin(), commandExecutor->playingActors.end(),
                                          [](const auto& actor) { return actor && actor->fsm.isDeadDirection(); });
}

bool BattleDirection::IsDownDirection() const {
    return commandExecutor && std::any_of(commandExecutor->playingActors.begin(), commandExecutor->playingActors.end(),
                                          [](const auto& actor) { return actor && actor->fsm.isDownDirection(); });
}

bool BattleDirection::IsElementBlastDirection() const {
    return commandExecutor && commandExecutor->agentActor && commandExecutor->agentActor->fsm.isPlayingElementBlast();
}

// --- The actors

BattleActor* BattleDirection::GetActorFromCharacter(const Character* character) const {
    return actorContainer->GetActorFromCharacter(character);
}

// With the order 2, 0, 1 the member with index 0 gets 1. A member that is not in the order gets
// the length of the order.
int BattleDirection::GetOrderOfPlacement(const Character& character) const {
    const auto& order = view.objectReference->GetOrderOfPlacement(!character.team.isPlayerTeam());
    return int(std::find(order.begin(), order.end(), character.memberIndex) - order.begin());
}

void BattleDirection::InitializeCharacters(TeamId teamId, bool isVisible) {
    const Team& team = viewModel().team(teamId);
    Graphics& made = graphics[size_t(ToIndex(teamId))];
    made.resize(team.members.size());
    // Main parts and ordinary members come first, because the sub parts in the next loop share the
    // graphic of the main part and would otherwise copy an empty pointer. The graphics are indexed
    // by memberId, which must be below the number of members.
    for (Character* member : team.members)
        if (!member->morvaPart || member->morvaPart->isMain())
            made[size_t(member->memberId)] = std::make_shared<CharacterGraphic>(*this, *member);
    for (const Character* member : team.members)
        if (member->morvaPart && member->morvaPart->isSub())
            made[size_t(member->memberId)] = made[size_t(team.morva->mainPart->character.memberId)];
    UpdateMembersOnField(teamId, isVisible);
}

void BattleDirection::UpdateMembersOnField(TeamId teamId, bool isVisible) {
    actorContainer->UpdateMembersOnField(viewModel().team(teamId), graphics[size_t(ToIndex(teamId))], isVisible);
}

void BattleDirection::UpdateMembers(TeamId teamId, bool isVisible) {
    actorContainer->ClearTeam(teamId);
    graphics[size_t(ToIndex(teamId))].clear();
    // After the team's actors and graphics are cleared, entries whose actor is gone are dropped;
    // those of the other team stay.
    std::erase_if(renderModeChangedActors, [](const auto& changed) { return !changed.first; });
    InitializeCharacters(teamId, isVisible);
}

void BattleDirection::UpdateMember(Character& member) {
    graphics[size_t(ToIndex(member.team.id))][size_t(member.memberId)] = std::make_shared<CharacterGraphic>(*this, member);
    UpdateMembersOnField(member.team.id, true);
}

// The graphics stay as they are and only move under their slots. Slots go by memberIndex, while
// the graphics lie by memberId.
void BattleDirection::OnWaveChange() {
    actorContainer->OnWaveChange();
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy})
        for (const auto& graphic : graphics[size_t(ToIndex(teamId))])
            if (graphic)
                graphic->UpdateParentTransform(
                    *view.objectReference->GetSlots(teamId == TeamId::Enemy)[size_t(graphic->character.memberIndex)]);
}

// A special battle's own takes the place of the other one.
static void ReplaceCamera(ObjectReference& reference, const std::string& cameraTemplate) {
    SceneObject* former = reference.camera.Get();
    const auto* camera = former ? former->Get<BattleCamera>() : nullptr;
    // Nothing happens if the camera already has this template, so repeated calls do not pile up
    // cameras.
    if (!camera || cameraTemplate.empty() || camera->cameraTemplate == cameraTemplate) return;
    reference.camera = AddBattleCamera(*former->GetParent(), cameraTemplate).GetSceneObject();
    // The former camera is switched off, not destroyed; UpdateCamera later takes up the new one
    // through the reference.
    former->SetActive(false);
}

// A unit may bring a stage of its own; else who fights decides who stands where.
void BattleDirection::UpdateObjectReference() {
    ObjectReference& reference = *view.objectReference;
    // The first character with a setting decides, and the rest are not asked. If it gives
    // positions too, they are applied and the function ends; if it gives a camera alone, the
    // positions come from the teams below.
    for (const Character* character : viewModel().characterController->characters) {
        const auto resource = view.characterResources ? view.characterResources->GetResource(character->data->uid) : nullptr;
        if (!resource || !resource->objectSetting.present) continue;
        const auto& [left, right, cameraTemplate] = static_cast<const Resource::BattleObjectSetting&>(resource->objectSetting);
        ReplaceCamera(reference, cameraTemplate);
        if (left == PositionPatternUtility::InvalidPattern) break;  // it brings a camera alone
        return reference.ApplySetting(GeneratePositionSetting(left, right));
    }
    const Team &player = viewModel().team(TeamId::Player), &enemy = viewModel().team(TeamId::Enemy);
    uint32_t pattern = viewModel().battleData->GetPositionPattern(viewModel().progress->waveIndex);
    // A battle without a pattern of its own takes the one that suits the enemy team.
    if (pattern == PositionPatternUtility::InvalidPattern) pattern = PositionPatternUtility::GetDefaultPatternFromTeam(enemy);
    // The larger side sets the size for both: with sizes 1 and 3, the positions are made for 3.
    reference.ApplySetting(GeneratePositionSettingAutomatically(player.hasMorva(), enemy.hasMorva(),
                                                                std::max(player.maxMemberSize, enemy.maxMemberSize), pattern));
}

void BattleDirection::UpdateCamera() {
    const Team &player = viewModel().team(TeamId::Player), &enemy = viewModel().team(TeamId::Enemy);
    SceneObject* cameraObject = view.objectReference->camera.Get();
    if (cameraObject) cameraObject->SetActive(true);
    camera = cameraObject ? cameraObject->Get<BattleCamera>() : nullptr;
    // With no camera in the reference the pointer stays null, which the other methods test for.
    if (!camera) return;
    camera->ApplySettings(player.hasMorva(), enemy.hasMorva(), player.maxMemberSize, enemy.maxMemberSize);
    camera->UpdateDefaultCamera(viewModel(), true);
}

void BattleDirection::InitializeField() {
    field = &view.root->AddChild("BattleField").Add<FieldProxy>();
    field->assetName = viewModel().battleData->GetBackgroundResourceName(viewModel().progress->waveIndex);
    // A battle that the device has kept may name one that is gone.
    if (!AssetMapManager::Instance().ExistsByAssetName(field->assetName))
        field->assetName = RowOrEmpty(Accessor::BattleField, BATTLEFIELD::Default).fileName.View();
    // Shared between the callback and the wait, as both outlive this function. It starts as false.
    const auto isCreated = std::make_shared<bool>();
    field->onCreatedCallback = [isCreated] { *isCreated = true; };
    // A stage that has been created and then vanished counts as loaded, or the wait would never
    // end.
    AddLoadWait(LoadWait([isCreated, stage = field] { return *isCreated && (!stage || stage->HasPictures()); }, "BattleField"));
    UpdateField();
}

void BattleDirection::UpdateField() {
    if (!field) return;
    // A Morva on either side is enough.
    field->SetMorvaBattle(viewModel().team(TeamId::Player).hasMorva() || viewModel().team(TeamId::Enemy).hasMorva());
    field->SwitchPostEffect();
}

bool BattleDirection::IsFloatingField() const { return field && (field->assetName == "st_09025" || field->assetName == "st_09023"); }

// Each actor has one entry, and the last to change it owns it. If A and then B change X,
// ResetRenderMode for A leaves X alone, and only the one for B sets it back.
void BattleDirection::AddRenderModeChangedActor(BattleActor& actor, const BattleActor& agent) {
    for (auto& [changed, changer] : renderModeChangedActors)
        if (changed == &actor) {
            changer = &agent;
            return;
        }
    renderModeChangedActors.push_back({&actor, &agent});
}

void BattleDirection::ResetRenderMode(const BattleActor& agent) {
    for (const auto& [changed, changer] : renderModeChangedActors)
        if (changed && changer == &agent) changed->SetRenderMode(ActorRenderMode::Default);
    // Entries whose actor is gone leave the list as well, whoever made them.
    std::erase_if(renderModeChangedActors, [&](const auto& entry) { return !entry.first || entry.second == &agent; });
}

}  // namespace Orvane::Battle
