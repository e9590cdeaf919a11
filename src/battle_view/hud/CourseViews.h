// Where the battle stands: waves and turns, the banners between them, and how many of each side are left.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle::UI {

class Progress : public Object {
public:
    explicit Progress(BattleUISceneScript& screen);

    void Initialize();
    void SetWaveCount(int wave, int waveCountTotal) const;
    void SetTurnCount(int turn, int deadline);  // 0: there is none
    void Show();

private:
    BattleUISceneScript& screen;
    bool hasDeadline = true, isVisible = false;
    int count = 0;  // turns gone, or left
};

class ProgressDirection : public Object {
public:
    explicit ProgressDirection(BattleUISceneScript& screen);

    void Play(ProgressDirectionType type, std::function<void()> onFinished);
    void PlayWave(int newWaveCount, int waveCountTotal, std::function<void()> onFinished);

private:
    BattleUISceneScript& screen;
    UIElementObject current;
    int waveCount = 0, run = 0;
};

// How far a side's rush is charged: three steps.
class RushLevels : public Object {
public:
    RushLevels(BattleUISceneScript& screen, uint64_t root, std::array<uint64_t, 3> glows, TeamId teamId)
        : screen(screen), root(screen.GetElement(root)), glows(glows), teamId(teamId) {}

    std::function<void()> onFull;
    void Update();
    bool CanReverseRush() const;
    bool IsLocked() const;

private:
    BattleUISceneScript& screen;
    const UIElementObject root;
    const std::array<uint64_t, 3> glows;
    const TeamId teamId;
    int level = 0;
};

// A mark for each member of a side, dimmed when it has fallen.
class SurvivorMarks {
public:
    SurvivorMarks(BattleUISceneScript& screen, TeamId teamId, std::vector<uint64_t> marks, uint64_t number = 0)
        : screen(screen), teamId(teamId), marks(std::move(marks)), number(number) {}
    void Initialize(bool hidesOthers);
    void Update();

private:
    int CountSurvivors() const;
    BattleUISceneScript& screen;
    const TeamId teamId;
    const std::vector<uint64_t> marks;
    const uint64_t number;  // text; 0: none
    int shown = 0;
};

// Against another player.
class AntStatus : public Object {
public:
    explicit AntStatus(BattleUISceneScript& screen);
    void Initialize();
    void UpdateCounter();
    void UpdateReverseRushLevel();

private:
    BattleUISceneScript& screen;
    SurvivorMarks own, theirs;
    RushLevels rush;
    bool isEnabled = false;
};

// Enemies of a quest who have others behind them.
class QuestPartyStatus : public Object {
public:
    explicit QuestPartyStatus(BattleUISceneScript& screen);
    void Initialize() { ChangeWave(); }
    void ChangeWave();
    void UpdateCounter();
    void UpdateReverseRushLevel();

private:
    BattleUISceneScript& screen;
    SurvivorMarks marks;
    RushLevels rush;
    bool isEnabled = false;
};

}  // namespace Orvane::Battle::UI
