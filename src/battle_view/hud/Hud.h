// What those who show a battle tell and ask of its HUD. This one shows nothing and answers at once, so that a battle
// goes on without a HUD, too.
#pragma once

#include "battle/command/Effect.h"
#include "engine/Math.h"

namespace Orvane::Battle {

enum class ProgressDirectionType {
    GameOver,
    RaidTimeout,
    QuestClear,
    NormalWave,
    FinalWave,
    GvGBattleBegin,
    GvGWin,
    GvGTimeout,
    BattleEnd,
    MorvaCoreExpose,
    AntBattleBegin,
    AntWin,
    AntLose,
    AntDraw,
    BarrierBroken,
    RodBattleBegin,
    RodWin,
    RodLose,
    RodDraw,
};

class Hud {
public:
    virtual ~Hud() = default;
    using OnEnd = std::function<void()>;  // may be none; else it is called, whatever happens

    // Numbers, icons and messages of what was applied to the mirror.
    virtual EffectActivator& effectActivator() { return silentActivator; }
    virtual void UpdateTarget() {}
    virtual void UpdateTeam(TeamId) {}
    virtual void UpdateHpByTeamId(TeamId) {}
    virtual void UpdateSurvivorsCounter() {}
    virtual void UpdateWaveCount() {}
    virtual void UpdateTurnCount() {}
    virtual void UpdateReverseRushLevel() {}

    // Banners and titles.
    virtual void PlaySkillDirection(const Skill&) {}
    virtual void PlayTotalDamage(int32_t, OnEnd onHide) { End(onHide); }
    virtual void PlayProgressDirection(ProgressDirectionType, OnEnd onFinished) { End(onFinished); }
    virtual void PlayWave(int /*waveCount*/, int /*waveCountTotal*/, OnEnd onFinished) { End(onFinished); }

    // What a party brings besides its members, while it takes effect. The stagings decide for how long.
    virtual void ShowWholeBody(const Team& /*ofGiant*/, OnEnd onShown) { End(onShown); }  // who stands in a giant's core
    virtual void HideWholeBody(const Team& /*ofGiant*/, OnEnd onHidden) { End(onHidden); }
    virtual void ShowZenbelActivation(const Zenbel&) {}  // who supports a rush
    virtual void HideZenbelActivation() {}
    virtual void AddSymbol(const Character& /*owner*/) {}  // its soul symbol gets a card among those of its side
    virtual bool AreSymbolsLoading() const { return false; }
    virtual void FadeSymbols(bool /*isIn*/, OnEnd onEnd) { End(onEnd); }
    virtual void SlideSymbols(bool /*isIn*/, TeamId, OnEnd onEnd) { End(onEnd); }
    virtual void ShowBonus(const Team&, OnEnd onShown) { End(onShown); }  // the card of an Ant course, the flag of a Rod course
    virtual void HideBonus(OnEnd onHidden) { End(onHidden); }

    // Itself.
    virtual void LoadScene(uint32_t /*sceneId*/, OnEnd onLoaded) { End(onLoaded); }  // which a staging needs, and which leaves with the HUD
    virtual void BeginCutscene() {}
    virtual void EndCutscene() {}
    virtual void Hide(OnEnd onFinish) { End(onFinish); }
    virtual void Show(OnEnd onFinish) { End(onFinish); }
    virtual void HideWithCommandButtons(OnEnd onFinish) { End(onFinish); }
    virtual void ShowMorvaSubParts() {}
    virtual void ShowCommandSelectionWithoutSelection() {}
    virtual void HideCommandSelection() {}
    virtual bool isAutomatic() const { return false; }
    virtual bool isElementBlastSkipMode() const { return false; }

    // Where a touch skips what plays.
    enum class Skip { ElementBlast = 1, MorvaAppearance };
    virtual void BeginSkip(Skip, std::function<void()> /*skip*/) {}
    virtual void EndSkip(Skip) {}

    // What falls out of a dead enemy.
    virtual void PlayItemDrop(uint32_t /*itemId*/, Vector3 /*position*/, bool /*isFlipped*/) {}
    virtual void PlayAbsorbElementBall(Vector3 /*position*/, bool /*isFlipped*/) {}
    virtual bool IsItemDropPlaying() const { return false; }

    // --- What the battle's states tell and ask.
    virtual void OnBattleLoaded() {}  // shows all numbers, and takes on the player's settings
    virtual void SetInformationLocked(bool) {}  // it goes on showing the wave that has fallen
    virtual void StopAutomaticSelection() {}  // a story or the tutorial wants the player
    virtual void BeginCommandSelection(ViewModel& viewModel);  // this one lets the computer select
    virtual bool IsSelectingCommands() const { return false; }  // or still hides its buttons
    virtual bool IsPlayingDamage() const { return false; }
    virtual bool IsTelling() const { return false; }  // what nobody can have read yet: a staging that covers it waits
    virtual void PlayContinue(bool /*isBegin*/, OnEnd onFinished) { End(onFinished); }
    virtual void SaveSettings() {}

protected:
    static void End(const OnEnd& onEnd) {
        if (onEnd) onEnd();
    }

private:
    EffectActivator silentActivator;
};

}  // namespace Orvane::Battle
