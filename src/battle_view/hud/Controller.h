// The HUD as the battle's view knows it. It outlives its screen, which goes before the results come; what the player
// has set stays here until the battle's end saves it.
#pragma once

#include "battle_view/BattleOptionSceneScript.h"
#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/Hud.h"
#include "data/LocalSave.h"

namespace Orvane::Battle {
class ShownViewModel;
}

namespace Orvane::Battle::UI {

// The switches of the options' screen, in the order of its rows.
enum class Option { HidesSkillDetail, AssistsSelection, SkipsElementBlasts, SelectsTargets, HidesElements, SkipsMorvaAppearance, Num };

enum class FastMode { Normal, First, ElementBlastSkip, Num };

struct Switch : IOptionSettable {
    bool isOn = false, isTouched = false;  // since the options were last applied
    bool IsOptionEnabled() const override { return isOn; }
    void SetOptionEnabled(bool isEnabled) override { isOn = isEnabled, isTouched = true; }
};

class Controller : public Hud, public Object {
public:
    explicit Controller(ShownViewModel& shown);
    ~Controller() override;

    ViewModel& viewModel;  // the one that is shown
    Ref<BattleUISceneScript> sceneScript;
    void SetBattleUISceneScript(BattleUISceneScript& newScreen);
    bool IsLoaded() const { return bool(sceneScript); }
    const std::unique_ptr<CommandSelection> commandSelection;

    // --- What the player has set. Each kind of battle remembers its own speed.
    std::array<Switch, size_t(Option::Num)> options;
    bool IsOn(Option option) const { return options[size_t(option)].isOn; }
    std::vector<OptionSetting> GetOptionSettings();
    void ApplyOptions();  // the options' screen has closed
    FastMode fastMode = FastMode::Normal;
    void SetFastMode(FastMode mode);
    void ApplyLocalSaveData();  // once the battle has loaded

    // --- While a wave comes, panels are not brought up to date one by one.
    bool isLocked = false;
    bool IsUpdatable(const Character& character) const;
    CharacterPanel* GetPanel(const Character& character) const;
    void UpdateStatus(const Character& character);  // what its lasting effects change
    void UpdateElementAmount(const Character* agent, const Character& target);

    // --- Hud
    EffectActivator& effectActivator() override { return *activator; }
    void UpdateTarget() override;
    void UpdateTeam(TeamId teamId) override;
    void UpdateHpByTeamId(TeamId teamId) override;
    void UpdateSurvivorsCounter() override;
    void UpdateWaveCount() override;
    void UpdateTurnCount() override;
    void UpdateReverseRushLevel() override;
    void PlaySkillDirection(const Skill& skill) override;
    void PlayTotalDamage(int32_t damage, OnEnd onHide) override;
    void PlayProgressDirection(ProgressDirectionType type, OnEnd onFinished) override;
    void PlayWave(int waveCount, int waveCountTotal, OnEnd onFinished) override;
    void LoadScene(uint32_t sceneId, OnEnd onLoaded) override;
    void ShowWholeBody(const Team& ofGiant, OnEnd onShown) override;
    void HideWholeBody(const Team& ofGiant, OnEnd onHidden) override;
    void ShowZenbelActivation(const Zenbel& zenbel) override;
    void HideZenbelActivation() override;
    void AddSymbol(const Character& owner) override;
    bool AreSymbolsLoading() const override;
    void FadeSymbols(bool isIn, OnEnd onEnd) override;
    void SlideSymbols(bool isIn, TeamId side, OnEnd onEnd) override;
    void ShowBonus(const Team& team, OnEnd onShown) override;
    void HideBonus(OnEnd onHidden) override;
    void BeginCutscene() override;
    void EndCutscene() override;
    void Hide(OnEnd onFinish) override;
    void Show(OnEnd onFinish) override;
    void HideWithCommandButtons(OnEnd onFinish) override;
    void ShowMorvaSubParts() override;
    void ShowCommandSelectionWithoutSelection() override;
    void HideCommandSelection() override;
    bool isAutomatic() const override;
    bool isElementBlastSkipMode() const override { return fastMode == FastMode::ElementBlastSkip; }
    void BeginSkip(Skip type, std::function<void()> skip) override;
    void EndSkip(Skip type) override;
    void PlayItemDrop(uint32_t itemId, Vector3 position, bool isFlipped) override;
    void PlayAbsorbElementBall(Vector3 position, bool isFlipped) override;
    bool IsItemDropPlaying() const override;
    void OnBattleLoaded() override;
    void SetInformationLocked(bool newLocked) override { isLocked = newLocked; }
    void StopAutomaticSelection() override;
    void BeginCommandSelection(ViewModel&) override;
    bool IsSelectingCommands() const override;
    bool IsPlayingDamage() const override;
    bool IsTelling() const override;
    void PlayContinue(bool isBegin, OnEnd onFinished) override;
    void SaveSettings() override;

private:
    void PlayOnCanvases(std::string_view group, const OnEnd& onFinish);
    struct Keys {
        Data::LocalSaveKey automatic, fastMode;
    };
    Keys GetKeys() const;
    std::unique_ptr<EffectActivator> activator;
    ShownViewModel& shown;
};

std::unique_ptr<EffectActivator> CreateEffectActivator(Controller& controller);

}  // namespace Orvane::Battle::UI
