/*
 * Stands between the course of the battle and its screen, passing on updates of panels and
 * counters, stagings, and the player's settings. The screen may be absent: updates then do
 * nothing, and a staging that takes a callback ends at once, so whoever waits for it can go on.
 * Updates of one character look up its panel first, and most of them are held back while the
 * controller is locked. Settings are read once the battle is loaded, kept in memory, and written
 * back as a whole. The choice of commands is left to the selection object created with the
 * controller, which also holds the flag for automatic play.
 */
#include "battle_view/hud/Controller.h"
#include "battle/actors/Character.h"

#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Activations.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/CourseViews.h"
#include "battle_view/hud/ItemDropPlayer.h"
#include "battle_view/hud/Numbers.h"
#include "battle_view/hud/SkipController.h"
#include "battle_view/hud/SystemMenu.h"
#include "battle_view/hud/TeamViews.h"
#include "core/CountableAction.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/LocalSave.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleUI.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

using Data::LocalSaveKey;

struct OptionRow {
    LocalSaveKey key;
    int name, description;
};
// Rows belong to options by position, so they must stand in the order of the Option enum. The
// assertion below compares only the counts: two swapped rows would still compile, and each option
// would be saved under the other's key.
constexpr OptionRow OptionRows[] = {{LocalSaveKey::Battle_IsSkillDetailOnSelectionDisabled, 3840, 3841},
                                    {LocalSaveKey::Battle_IsAssistCommandSelectionByAI, 3263, 3264},
                                    {LocalSaveKey::Battle_IsElementBlastSkippable, 3141, 3142},
                                    {LocalSaveKey::Battle_IsAutomaticTargetSelectionEnabled, 3143, 3144},
                                    {LocalSaveKey::Battle_IsElementIndicatorDisabled, 3145, 3146},
                                    {LocalSaveKey::Battle_IsMorvaAppearanceSkippable, 3842, 3843}};
static_assert(std::size(OptionRows) == size_t(Option::Num));

}  // namespace

Controller::Controller(ShownViewModel& shown)
    : viewModel(shown),
      commandSelection(std::make_unique<CommandSelection>(*this)),
      activator(CreateEffectActivator(*this)),
      shown(shown) {}
Controller::~Controller() {
    // The screen may serve another controller by now, whose battle must not be ended from here.
    if (sceneScript && &sceneScript->controller() == this) sceneScript->EndBattle();
}

void Controller::SetBattleUISceneScript(BattleUISceneScript& newScreen) {
    // Stored before Setup, so that whatever Setup calls back here already finds the screen.
    sceneScript = &newScreen;
    newScreen.Setup(*this);
}

// --- What the player has set

Controller::Keys Controller::GetKeys() const {
    using enum Data::LocalSaveKey;
    // Automatic play and speed are remembered apart for each kind of battle named here; the
    // remaining kinds share the keys of Quest.
    switch (viewModel.battleType()) {
        case BattleType::Raid: return {Battle_IsAutomaticCommandSelectionEnabled_Raid, Battle_IsFastMode_Raid};
        case BattleType::GranWars: return {Battle_IsAutomaticCommandSelectionEnabled_Gran, Battle_IsFastMode_Gran};
        case BattleType::Ant: return {Battle_IsAutomaticCommandSelectionEnabled_Ant, Battle_IsFastMode_Ant};
        case BattleType::Rod: return {Battle_IsAutomaticCommandSelectionEnabled_Rod, Battle_IsFastMode_Rod};
        default: return {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsFastMode_Quest};
    }
}

void Controller::ApplyLocalSaveData() {
    const Keys keys = GetKeys();
    // Only a saved "on" is applied, as automatic play is off in a new selection.
    if (Data::LocalSave::GetBool(keys.automatic)) {
        if (sceneScript) sceneScript->systemMenu->SetAutomatic(true);
        else commandSelection->OnAutoToggled(true);
    }
    const uint32_t mode = Data::LocalSave::GetUint(keys.fastMode);
    const bool isTaught = DataUtility::IsBattleTutorialFirst() || DataUtility::IsBattleTutorialSecond();  // at its own pace
    // A saved number outside the enum, such as FastMode::Num itself, becomes Normal instead of a
    // mode that does not exist. The two tutorials run at Normal whatever was saved.
    SetFastMode(mode < uint32_t(FastMode::Num) && !isTaught ? FastMode(mode) : FastMode::Normal);
    // Only isOn is written, not isTouched, so loading does not count as a change by the player
    // when ApplyOptions runs.
    for (size_t i = 0; i < options.size(); ++i) options[i].isOn = Data::LocalSave::GetBool(OptionRows[i].key);
    viewModel.root.presentation.isAssisted = IsOn(Option::AssistsSelection);
}

void Controller::SaveSettings() {
    const Keys keys = GetKeys();
    Data::LocalSave::SetBool(keys.automatic, commandSelection->isAutomatic);
    Data::LocalSave::SetUint(keys.fastMode, uint32_t(fastMode));
    for (size_t i = 0; i < options.size(); ++i) Data::LocalSave::SetBool(OptionRows[i].key, options[i].isOn);
    Data::LocalSave::Save();
}

void Controller::SetFastMode(FastMode mode) {
    fastMode = mode;
    // Two flags are made of one mode: Normal gives false and false, ElementBlastSkip true and
    // true, and any other mode true and false.
    shown.SetFastMode(fastMode != FastMode::Normal, fastMode == FastMode::ElementBlastSkip);
    if (sceneScript) sceneScript->systemMenu->ShowFastMode(fastMode);
}

std::vector<OptionSetting> Controller::GetOptionSettings() {
    std::vector<OptionSetting> settings;
    // Hands out pointers into options, so the settings are changed in place and ApplyOptions finds
    // them there. They must not be kept longer than this controller.
    for (size_t i = 0; i < options.size(); ++i) settings.push_back({&options[i], OptionRows[i].name, OptionRows[i].description});
    return settings;
}

void Controller::ApplyOptions() {
    viewModel.root.presentation.isAssisted = IsOn(Option::AssistsSelection);
    // Reading the mark clears it, so one change acts once however often the options are applied.
    const auto isTouched = [this](Option option) { return std::exchange(options[size_t(option)].isTouched, false); };
    // The mark is asked first, so it is cleared even when the option has just been switched off.
    if (isTouched(Option::AssistsSelection) && IsOn(Option::AssistsSelection))
        commandSelection->SelectSkillByAI();  // else what was chosen stays
    if (!sceneScript) return;
    // A change of this option lifts the exemption for the current wave, and must do so before the
    // targets are selected below.
    if (isTouched(Option::SelectsTargets)) sceneScript->enemyTeam->isIgnoreAutomaticTargetSelectionOnThisWave = false;
    if (commandSelection->isVisible) sceneScript->enemyTeam->SelectTargetAutomatically();
    sceneScript->playerTeam->ShowElements(!IsOn(Option::HidesElements));
}

// --- The battle's course

void Controller::OnBattleLoaded() {
    if (sceneScript) sceneScript->OnScreenMaskCalculated();
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) UpdateTeam(teamId);
    UpdateWaveCount();
    UpdateTurnCount();
    UpdateSurvivorsCounter();
    if (sceneScript) sceneScript->itemDropPlayer->SetItemCount(int(viewModel.progress->dropItems.size()));
    // Comes after the teams and counters are filled, since it may switch on automatic play, and
    // before the screen is told that the settings are there.
    ApplyLocalSaveData();
    if (sceneScript) sceneScript->OnApplyLocalSaveData();
}

void Controller::StopAutomaticSelection() {
    // Nothing is saved when there was nothing to stop.
    if (!isAutomatic()) return;
    if (sceneScript) sceneScript->systemMenu->SetAutomatic(false);
    else commandSelection->OnAutoToggled(false);
    SaveSettings();  // an interrupted battle goes on waiting for the player
}

void Controller::BeginCommandSelection(ViewModel&) {
    // Suggested before the panels open, so the player finds the choice already made. Under
    // automatic play, BeginSelection has the AI choose anew.
    if (IsOn(Option::AssistsSelection)) commandSelection->SelectSkillByAI();
    UpdateReverseRushLevel();
    commandSelection->BeginSelection();
    // Visible means that the player chooses. Otherwise SelectAutomatically has already brought the
    // AI's targets over.
    if (sceneScript && commandSelection->isVisible) sceneScript->enemyTeam->SelectTargetAutomatically();
}

// Stays true after the choice itself, until the menu's hide animation has ended too.
bool Controller::IsSelectingCommands() const { return !commandSelection->CanLeave(); }
bool Controller::IsPlayingDamage() const { return sceneScript && sceneScript->damageVisualizer->IsPlaying(); }
bool Controller::IsTelling() const { return IsPlayingDamage() || (sceneScript && sceneScript->messages->IsPlaying()); }

void Controller::PlayContinue(bool isBegin, OnEnd onFinished) {
    if (!sceneScript) return End(onFinished);
    const UIElementObject veil = sceneScript->GetElement(Canvas_uiBattleContinue);
    // Active before it comes in, and inactive only once it has gone out, so that both animations
    // can be seen.
    if (isBegin) veil.SetActive(true);
    veil.PlayAnimation(isBegin ? "In" : "Out", Owner::Nobody(), [veil, isBegin, onFinished = std::move(onFinished)] {
        if (!isBegin) veil.SetActive(false);
        End(onFinished);
    });
}

// --- Panels

bool Controller::IsUpdatable(const Character& character) const { return character.isOnField && !isLocked; }

CharacterPanel* Controller::GetPanel(const Character& character) const {
    // Null with no screen or for a character off the field, so callers test the result. The lock
    // is not asked here; updates that must respect it go through IsUpdatable as well.
    return sceneScript && character.isOnField ? sceneScript->GetCharacterPanel(character) : nullptr;
}

void Controller::UpdateStatus(const Character& character) {
    if (!IsUpdatable(character)) return;
    auto update = [this](const Character& one) {
        if (CharacterPanel* panel = GetPanel(one)) panel->UpdateStatus();
    };
    // A part that does not know its whole is updated alone, like an ordinary character.
    if (!character.isMorva() || !character.morvaPart->morva) return update(character);
    // A change to one part is shown on the panels of all parts. Those off the field get no panel
    // from GetPanel and are passed over.
    for (const MorvaPart* part : character.morvaPart->morva->parts) update(part->character);
}

void Controller::UpdateElementAmount(const Character* agent, const Character& target) {
    const Elements* elements = target.GetElements();
    // A target without elements has no amount to show, on its own panel or on the others'.
    if (!elements) return;
    for (const Character* member : target.team.membersOnField)  // also those with a pool of their own: a limit is their whole side's
        if (IsUpdatable(*member))
            if (CharacterPanel* panel = GetPanel(*member)) panel->UpdateElementAmount(true, agent);
    if (sceneScript && target.team.isPlayerTeam()) sceneScript->playerTeam->UpdateElements(*elements);
}

void Controller::UpdateTarget() {
    if (sceneScript) sceneScript->enemyTeam->UpdateTargetSelection(true);
}

void Controller::UpdateTeam(TeamId teamId) {
    if (!sceneScript) return;
    Team& team = viewModel.team(teamId);
    sceneScript->GetTeamById(teamId).UpdateWithMembersOnField(team);
    // Only the first entry goes to the team's display; with an empty list the display is left as
    // it was.
    if (team.isPlayerTeam() && !team.elementsList.empty()) sceneScript->playerTeam->UpdateElements(*team.elementsList[0]);
}

void Controller::UpdateHpByTeamId(TeamId teamId) {
    // Walks the survivors only, so the panel of a fallen character is not touched here.
    for (const Character* survivor : viewModel.team(teamId).survivorsOnField)
        if (CharacterPanel* panel = IsUpdatable(*survivor) ? GetPanel(*survivor) : nullptr) panel->UpdateHp();
}

void Controller::UpdateSurvivorsCounter() {
    if (!sceneScript) return;
    sceneScript->antStatus->UpdateCounter();
    sceneScript->questPartyStatus->UpdateCounter();
}

void Controller::UpdateWaveCount() {
    if (!sceneScript) return;
    const Battle::Progress& progress = *viewModel.progress;
    sceneScript->progress->SetWaveCount(progress.waveCount(), viewModel.battleData->waveCount());
    // The exemption lasts one wave, so each new count ends it.
    sceneScript->enemyTeam->isIgnoreAutomaticTargetSelectionOnThisWave = false;
    sceneScript->questPartyStatus->ChangeWave();
}

void Controller::UpdateTurnCount() {
    if (sceneScript) sceneScript->progress->SetTurnCount(viewModel.progress->turnCount, viewModel.progress->deadlineTurn);
}

void Controller::UpdateReverseRushLevel() {
    if (!sceneScript) return;
    sceneScript->antStatus->UpdateReverseRushLevel();
    sceneScript->questPartyStatus->UpdateReverseRushLevel();
}

// --- Stagings

void Controller::PlaySkillDirection(const Skill& skill) {
    if (sceneScript) sceneScript->skillDirection->Play(skill);
}

void Controller::PlayTotalDamage(int32_t damage, OnEnd onHide) {
    // With no screen the end is reported at once; whoever waits for it would otherwise never go
    // on. The stagings below keep the same rule.
    if (sceneScript) sceneScript->totalDamage->Play(damage, std::move(onHide));
    else End(onHide);
}

void Controller::PlayProgressDirection(ProgressDirectionType type, OnEnd onFinished) {
    if (sceneScript) sceneScript->progressDirection->Play(type, std::move(onFinished));
    else End(onFinished);
}

void Controller::PlayWave(int waveCount, int waveCountTotal, OnEnd onFinished) {
    if (sceneScript) sceneScript->progressDirection->PlayWave(waveCount, waveCountTotal, std::move(onFinished));
    else End(onFinished);
}

void Controller::LoadScene(uint32_t sceneId, OnEnd onLoaded) {
    // Also ends at once when there is no screen to load with, so onLoaded does not prove that the
    // scene is there. ShowWholeBody therefore still tests what it finds.
    if (!sceneScript || Global::sceneController().IsLoadComplete(sceneId, true)) return End(onLoaded);
    sceneScript->LoadSceneAdditive(sceneId, this, std::move(onLoaded));
}

void Controller::ShowWholeBody(const Team& ofGiant, OnEnd onShown) {
    // A team without a giant gives 0, and for 0 there is nothing to show.
    const uint32_t uid = ofGiant.morva ? ofGiant.morva->coreCharacterUid() : 0;
    if (uid == 0) return End(onShown);
    LoadScene(SCENES::ActiveCharacter, [this, self = Ref(this), isPlayer = ofGiant.isPlayerTeam(), uid, onShown = std::move(onShown)] {
        auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
        auto speak = [this, self, uid, onShown] {
            // The cut-in is not bound to this controller and may end after it. The voice is left
            // out then, but onShown is still called.
            if (self) shown.voicePlayer->PlayMorvaCutIn(uid);
            End(onShown);
        };
        // A missing scene and a cut-in that does not start are treated alike: false is taken to
        // mean that speak will not come, so the end is given here. The lambda holds a copy of
        // onShown, so this one is still usable.
        if (!figures || !figures->PlayBattleMorvaCutIn(isPlayer, uid, Owner::Nobody(), speak)) End(onShown);
    });
}

void Controller::HideWholeBody(const Team& ofGiant, OnEnd onHidden) {
    // The scene is not loaded for this: where it is missing, there is nothing to hide.
    auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
    if (figures) figures->HideBattleMovaCutIn(ofGiant.isPlayerTeam(), Owner::Nobody(), std::move(onHidden));
    else End(onHidden);
}

void Controller::ShowZenbelActivation(const Zenbel& zenbel) {
    if (sceneScript) sceneScript->zenbelActivation->Show(zenbel);
}
void Controller::HideZenbelActivation() {
    if (sceneScript) sceneScript->zenbelActivation->Hide();
}
void Controller::AddSymbol(const Character& owner) {
    if (sceneScript) sceneScript->symbolActivation->Add(owner);
}
// False with no screen, so nobody waits for symbols that will not come.
bool Controller::AreSymbolsLoading() const { return sceneScript && sceneScript->symbolActivation->IsLoading(); }
void Controller::FadeSymbols(bool isIn, OnEnd onEnd) {
    if (sceneScript) sceneScript->symbolActivation->Fade(isIn, std::move(onEnd));
    else End(onEnd);
}
void Controller::SlideSymbols(bool isIn, TeamId side, OnEnd onEnd) {
    if (sceneScript) sceneScript->symbolActivation->Slide(isIn, side, std::move(onEnd));
    else End(onEnd);
}
void Controller::ShowBonus(const Team& team, OnEnd onShown) {
    if (sceneScript) sceneScript->bonusActivation->Show(team, std::move(onShown));
    else End(onShown);
}
void Controller::HideBonus(OnEnd onHidden) {
    if (sceneScript) sceneScript->bonusActivation->Hide(std::move(onHidden));
    else End(onHidden);
}

void Controller::BeginCutscene() {
    if (!sceneScript) return;
    sceneScript->SetCanvasesVisible(false);
    sceneScript->damageVisualizer->HideAll();
}

void Controller::EndCutscene() {
    if (!sceneScript) return;
    sceneScript->SetCanvasesVisible(true);
    sceneScript->damageVisualizer->HideAll();  // they belong to places that were seen meanwhile
}

void Controller::PlayOnCanvases(std::string_view group, const OnEnd& onFinish) {
    if (!sceneScript) return End(onFinish);
    CountableAction finished(Owner::Nobody(), [onFinish] { End(onFinish); });
    // onFinish must come once, after both canvases. The lock holds it back while the two
    // animations are added; were the first to end at once, it would otherwise pass for the whole.
    finished.Lock();
    sceneScript->GetElement(Canvas_uiBattle02).PlayAnimation(group, Owner::Nobody(), finished.Increment());
    sceneScript->GetElement(Canvas_uiBattleAnt).PlayAnimation(group, Owner::Nobody(), finished.Increment());
    finished.Unlock();
}
void Controller::Hide(OnEnd onFinish) { PlayOnCanvases("All_out", onFinish); }
void Controller::Show(OnEnd onFinish) { PlayOnCanvases("All_in", onFinish); }

void Controller::HideWithCommandButtons(OnEnd onFinish) {
    if (!sceneScript) return End(onFinish);
    GetScreen(sceneScript->GetWorld()).frameRate = Screen().frameRate;  // whoever saved power now looks on
    sceneScript->commandMenu->HideButtons();
    // Returns at once if no choice is open. Otherwise the panels go too, and the selection counts
    // its hide animation as usual.
    commandSelection->Hide();
    // Started in either case: the skip at the end needs running animations to bring to their end.
    Hide(std::move(onFinish));
    // Whoever comes back to a battle that is over has not seen it yet, and need not see it go.
    const SceneObject* main = sceneScript->GetObject(Canvas_uiBattle02);
    // An enabled canvas is being watched, so its animations run their full course. Only a disabled
    // one goes on to the skip.
    if (!main || main->Get<Canvas>()->IsEnabled()) return;
    for (uint64_t canvas : {Canvas_uiBattle02, Canvas_uiBattleAnt}) sceneScript->GetElement(canvas).GetAnimationController().Skip();
}

void Controller::ShowMorvaSubParts() {
    if (!sceneScript) return;
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) sceneScript->GetTeamById(teamId).ShowMorvaSubParts(true);
}
void Controller::ShowCommandSelectionWithoutSelection() {
    if (sceneScript) sceneScript->playerTeam->ShowCommandSelectionWithoutSelection();
}
void Controller::HideCommandSelection() {
    if (sceneScript) sceneScript->playerTeam->HideCommandSelection();
}
// Kept by the selection alone, so there is no second copy here that could differ from it.
bool Controller::isAutomatic() const { return commandSelection->isAutomatic; }

void Controller::BeginSkip(Skip type, std::function<void()> skip) {
    // With no screen the function is dropped, as nobody could ask for the skip.
    if (sceneScript) sceneScript->skipController->OnBegin(type, std::move(skip));
}
void Controller::EndSkip(Skip type) {
    if (sceneScript) sceneScript->skipController->OnEnd(type);
}

void Controller::PlayItemDrop(uint32_t itemId, Vector3 position, bool isFlipped) {
    if (sceneScript) sceneScript->itemDropPlayer->PlayItemDrop(itemId, position, isFlipped);
}
void Controller::PlayAbsorbElementBall(Vector3 position, bool isFlipped) {
    if (sceneScript) sceneScript->itemDropPlayer->PlayAbsorbElementBall(position, isFlipped);
}
// False with no screen, as with the damage numbers: drops that were not played must not hold
// anybody up.
bool Controller::IsItemDropPlaying() const { return sceneScript && sceneScript->itemDropPlayer->IsPlaying(); }

}  // namespace Orvane::Battle::UI
