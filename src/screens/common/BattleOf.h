// What the answer to a start means, at once or after a restart: one row for each request that begins a battle.
#pragma once

#include "battle/BattleSave.h"
#include "data/BattleEnumerations.h"
#include "net/records/Ant.h"

namespace Orvane {

struct ApiAntBattlestart;
struct ApiGranwarsfightperiodBattlestart;
struct ApiQuestMorvarestart;
struct ApiQuestMorvastart;
struct ApiQuestRestart;
struct ApiQuestStart;
struct ApiRaidBattlestart;
struct ApiRodBattlestart;
struct ApiRodExercisebattlestart;

//     Waits    the save's state until the answer; `Invalid`: the request is never sent again
//     Begun    its state then; `Invalid`: nothing of this battle is kept
//     Make     the battle. None: the answer brought none
//     Prepare  what comes first, when the battle begins at once. It calls `enter`
//     FollowsBattle   there is no screen to go back to
//
// What the answer leaves out stands in the row.
template <class Api>
struct BattleOf;

struct QuestRow {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::Quest;
    static constexpr State Begun = State::ScenarioBeforeBattle;
};

template <>
struct BattleOf<ApiQuestStart> : QuestRow {
    static constexpr State Waits = State::RequestQuestStart;
    std::shared_ptr<Data::Battle> Make(const ApiQuestStart& done) const;
};

template <>
struct BattleOf<ApiQuestRestart> : QuestRow {
    static constexpr State Waits = State::RequestQuestRestart;
    static constexpr bool FollowsBattle = true;
    std::shared_ptr<Data::Battle> Make(const ApiQuestRestart& done) const;
};

template <>
struct BattleOf<ApiQuestMorvastart> : QuestRow {
    static constexpr State Waits = State::RequestQuestMorvastart, Begun = State::MorvaChange;
    std::function<void(std::function<void()> enter)> playChange = {};  // how the party becomes a giant
    std::shared_ptr<Data::Battle> Make(const ApiQuestMorvastart& done) const;
    void Prepare(std::function<void()> enter) const { playChange ? playChange(std::move(enter)) : enter(); }
};

template <>
struct BattleOf<ApiQuestMorvarestart> : QuestRow {
    static constexpr State Waits = State::RequestQuestMorvarestart, Begun = State::MorvaChange;
    static constexpr bool FollowsBattle = true;
    std::shared_ptr<Data::Battle> Make(const ApiQuestMorvarestart& done) const;
};

template <>
struct BattleOf<ApiRaidBattlestart> {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::Raid;
    static constexpr State Waits = State::RequestRaidBattlestart, Begun = State::ReadyToBattle;
    std::shared_ptr<Data::Battle> Make(const ApiRaidBattlestart& done) const;
    void Prepare(std::function<void()> enter) const;
};

template <>
struct BattleOf<ApiGranwarsfightperiodBattlestart> {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::GranWars;
    static constexpr State Waits = State::Invalid, Begun = State::ReadyToBattle;
    std::shared_ptr<Data::Battle> Make(const ApiGranwarsfightperiodBattlestart& done) const;
};

template <>
struct BattleOf<ApiAntBattlestart> {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::Ant;
    static constexpr State Waits = State::RequestAntBattlestart, Begun = State::ReadyToBattle;
    Maybe<NwoAntParty> own, enemy;  // from the reply that prepared the battle, with its key in `Temporary::encryptKey`
    uint32_t bonusCardId = 0, battleField = 0;
    std::shared_ptr<Data::Battle> Make(const ApiAntBattlestart& done) const;
    void Prepare(std::function<void()> enter) const;
};

template <>
struct BattleOf<ApiRodBattlestart> {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::Rod;
    static constexpr State Waits = State::RequestRodBattlestart, Begun = State::ReadyToBattle;
    std::shared_ptr<Data::Battle> Make(const ApiRodBattlestart& done) const;
};

template <>
struct BattleOf<ApiRodExercisebattlestart> {
    using State = BattleSave::State;
    static constexpr BattleType Type = BattleType::Rod;
    static constexpr State Waits = State::Invalid, Begun = State::Invalid;
    std::shared_ptr<Data::Battle> Make(const ApiRodExercisebattlestart& done) const;
};

}  // namespace Orvane
