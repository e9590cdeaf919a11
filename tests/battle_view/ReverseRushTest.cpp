/*
 * Plays a rush on the battle's screen and checks the order and length of its states, what it
 * leaves in the view's model, where the camera ends and that either side can start it. A test
 * starts its battle first and then calls Choose, which charges both models, selects the rush in
 * the rules' model and returns once the view's direction plays. From there the tests sample the
 * direction through the condition they hand to Watch. Watch also returns when the battle leaves
 * its screen or a check has failed.
 */
#include "ShownBattle.h"

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/direction/ReverseRushDirection.h"
#include "engine/World.h"
#include "tables/Skill.h"

namespace Orvane::Battle {

using State = ReverseRushDirection::State;

class ShownRush : public ShownBattle {
protected:
    // Goes on to the choice of commands, where both sides are fully charged and one of them chooses to rush.
    void Choose(TeamId teamId) {
        // Both models get the same level, because the view's arrival at SelectCommand compares
        // them and a level set in one alone would fail there.
        Watch([this] { return view().stateId() == StateId::SymbolActivate; });
        for (Model* model : {static_cast<Model*>(&view()), battle().model.get()})
            for (TeamId each : {TeamId::Player, TeamId::Enemy}) model->team(each).reverseRushes.level = 3;
        // Only the rules' model is told of the choice; the wait below shows that the view has
        // followed it.
        battle().model->team(teamId).reverseRushes.Select();
        Watch([this] { return rush() && rush()->isPlaying(); });
    }
    // Null while there is no direction yet, so a condition can ask for it in any frame.
    ReverseRushDirection* rush() const {
        const BattleDirection* direction = BattleDirection::Instance();
        return direction ? direction->cutInDirectionContainer->Find<ReverseRushDirection>() : nullptr;
    }
};

TEST_F(ShownRush, GoesFromTheIntroductionToTheLastBlessing) {
    SetOwnParty(40);
    Data::Party& party = *Global::localData().parties[0];
    party.sides[1].memberData[3]->character = nullptr;     // three will charge in …
    party.sides[1].reverseRush = REVERSERUSH::LawDefault;  // … and heal their friends
    Start(Data::Battle::Quest(80, {Wave({30000900, 30001000}, 60)}, 0));
    Choose(TeamId::Player);

    // One entry for each change of state, with the world time at which it was first seen. The
    // distance between two neighbours is therefore the length of the earlier one.
    std::vector<std::pair<State, double>> steps;
    int blows = 0, attacker = -1, pictures = 0;
    const double begin = play.client->world.time;
    Watch([&] {
        // One picture for each quarter of a second of world time. Numbers start at 100, so that
        // the names rush100, rush101 and so on sort in the order they were taken.
        if (play.client->world.time > begin + 0.25 * pictures) play.Picture("rush" + std::to_string(100 + pictures++));
        const State now = rush()->currentState();
        if (steps.empty() || steps.back().first != now) steps.emplace_back(now, play.client->world.time);
        // The attacker's number is read only while the executor has a command; -1 stands for
        // nobody.
        const int striking =
            rush()->executor()->command ? static_cast<ReverseRushDirectionCommandExecutor*>(rush()->executor())->attackerNumber : -1;
        // The exchange runs only in the Rush state, and a blow counts when the number changes: -1,
        // 0, 0, 1, 2 gives three. A number of 3 or more is remembered but not counted.
        if (now == State::Rush && std::exchange(attacker, striking) != striking && striking < 3) ++blows;
        EXPECT_EQ(now != State::Linked && now != State::Idle, rush()->IsPlayingDirection());
        return !rush()->isPlaying();
    });
    std::vector<State> order;
    for (const auto& [state, time] : steps) order.push_back(state);
    EXPECT_EQ((std::vector{State::Load, State::SideOut, State::Timeline, State::Rush, State::RushWait, State::Finish, State::FadeIn,
                           State::ActorWait, State::FadeOut, State::TotalDamage, State::EnemyTeamEffect, State::PlayerTeamEffect,
                           State::Linked, State::Idle}),
              order);
    EXPECT_EQ(3, blows);
    // Gives 0 for a state that was not seen, and for the last one, which has no successor to
    // measure against. The shortest length expected below is 0.2, so a 0 fails there too.
    const auto lasts = [&](State state) {
        for (size_t i = 0; i + 1 < steps.size(); ++i)
            if (steps[i].first == state) return steps[i + 1].second - steps[i].second;
        return 0.0;
    };
    // Times are taken on frames, so each length may be off a little; the tolerance covers that.
    for (const auto& [state, seconds] : {std::pair(State::RushWait, 0.6),
                                         {State::Finish, 0.2},
                                         {State::FadeOut, 1.5},
                                         {State::EnemyTeamEffect, 2.0},
                                         {State::PlayerTeamEffect, 2.0}})
        EXPECT_NEAR(seconds, lasts(state), 0.05) << int(state);
    EXPECT_EQ(ArmyId::Chaos, view().team(TeamId::Player).sideIdOnField);
    EXPECT_EQ(0, view().team(TeamId::Player).reverseRushes.level);
    Watch([this] { return view().stateId() == StateId::SelectCommand; });  // where both models are compared
}

TEST_F(ShownRush, DoesNotLingerOverAFieldThatItHasEmptied) {
    SetOwnParty(60);
    Global::localData().parties[0]->sides[1].reverseRush = REVERSERUSH::LawDefault;
    Start(Data::Battle::Quest(81, {Wave({30000100}, 1)}, 0));
    Choose(TeamId::Player);
    int framesOverNobody = 0;
    Watch([&] {
        // Adds one for each frame spent on the effect over the enemy's team, which has nobody left
        // to show it on once its single member has fallen.
        framesOverNobody += rush()->currentState() == State::EnemyTeamEffect;
        return !rush()->isPlaying();
    });
    EXPECT_EQ(0, framesOverNobody);
    Watch();
    EXPECT_TRUE(Visited().ends_with("Win Result End")) << Visited();
}

TEST_F(ShownRush, TellsTheRestWhereAllAreSeen) {
    Start(MakeRandom(3));
    Choose(TeamId::Player);
    Watch([this] { return !rush()->isPlaying(); });
    const BattleCamera& camera = *view().direction->camera;
    EXPECT_LT((camera.GetPosition() - camera.GetDefaultVCPosition()).Length(), 0.01f);
}

TEST_F(ShownRush, TheOtherSideKnowsItToo) {
    Start(MakeRandom(4));  // against another player
    Choose(TeamId::Enemy);
    Watch([this] { return rush()->currentState() == State::Timeline; });
    play.Wait(1.5f);
    play.Picture("rushOfEnemy");
    Watch([this] { return rush()->currentState() == State::RushWait; });
    play.Picture("rushOfEnemyBlows");
    // Either will do, as nothing here fixes whether both sides outlive the blows.
    Watch([this] { return view().stateId() == StateId::SelectCommand || view().stateId() == StateId::End; });
}

}  // namespace Orvane::Battle
