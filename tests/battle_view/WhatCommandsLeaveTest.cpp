// What a command has done to the picture ends with it.
#include "ShownBattle.h"

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/DirectionEffectActivator.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/SystemMenu.h"
#include "data/LocalSave.h"
#include "engine/ui/Camera.h"

namespace Orvane::Battle {

// Begin stops at the first choice of commands, and EndTurn has one turn played and stops at the
// next choice. So the tests look at the picture between commands, when nothing of a command should
// be left in it.
class WhatCommandsLeave : public ShownBattle {
protected:
    // The player is asked for commands, and takes their time.
    void Begin(std::initializer_list<int32_t> enemies, int32_t level, int32_t ownLevel) {
        // The setting is stored outside the battle, so it is written before the start and does not
        // depend on what an earlier test left.
        Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
        SetOwnParty(ownLevel);
        Start(Data::Battle::Quest(86, {Wave(enemies, level)}, 0));
        WaitForChoice();
    }
    void WaitForChoice() {
        Watch([this] { return view().stateId() == StateId::SelectCommand; });
        play.Frames(60);
    }
    // The computer chooses only until the commands run; then the choice is taken back, so that one
    // turn passes and the next choice stays open. The battle may end in that turn, which is why
    // callers ask IsFighting afterwards.
    void EndTurn() {
        static_cast<UI::Controller&>(*view().hud).sceneScript->systemMenu->SetAutomatic(true);
        Watch([this] { return view().stateId() == StateId::RunCommand; });
        view().hud->StopAutomaticSelection();
        WaitForChoice();
    }
    BattleDirection& direction() const { return *view().direction; }
    // The slot must be filled: the pointer is followed without a check. The actor is looked up at
    // each call, which also holds after a battle has been resumed.
    BattleActor& At(TeamId teamId, size_t slot) const { return *direction().actorContainer->GetActorsOnField(teamId)[slot]; }
    int CountOnStage(std::string_view name) const {
        return int(std::ranges::count(direction().view.root->GetChildren(), name,
                                      [](const SceneObject* child) { return std::string_view(child->name); }));
    }
};

TEST_F(WhatCommandsLeave, NobodyStaysBeforeTheOthers) {
    Begin({30000100, 30000200, 30000300}, 25, 20);
    EndTurn();
    ASSERT_TRUE(IsFighting());
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy})
        for (const auto& actor : direction().actorContainer->GetActorsOnField(teamId))
            if (actor && !actor->isDead) {
                // Rank 0 and full opacity are how an actor stands when no command has brought it
                // forward or faded it. Empty slots and the dead are passed over.
                EXPECT_EQ(0, actor->GetActor()->GetSceneObject()->Get<WorldGroup>()->rank) << actor->character->name();
                EXPECT_EQ(1, actor->GetActor()->fadeColor.a) << actor->character->name();
            }
}

TEST_F(WhatCommandsLeave, TheCameraComesHomeWhenACommanderHasLedItsSide) {
    Begin({30000700, 30000700, 30000700}, 45, 60);
    bool hasCharged = false;
    direction().commanderDirection->onDirectionEnd.Add(Owner::Nobody(), [&](bool) { hasCharged = true; });
    // The charge comes when the battle decides on it, so up to 8 turns are played and the loop
    // ends after the one that had it.
    for (int turn = 0; turn < 8 && !hasCharged; ++turn) EndTurn();
    ASSERT_TRUE(hasCharged && IsFighting());
    EXPECT_LT((direction().camera->GetPosition() - direction().camera->GetDefaultVCPosition()).Length(), 0.01f);
}

// One enemy evades for some turns, which shows around it.
TEST_F(WhatCommandsLeave, AnAuraGoesWithWhatItShows) {
    Begin({30001500, 30001900}, 60, 40);
    // An effect that is switched off may still be in the list, so it has to be enabled to count.
    auto evades = [this] {
        return std::ranges::any_of(At(TeamId::Enemy, 0).character->status->statusEffects(), [](const StatusEffect* effect) {
            return effect->enabled && effect->data->commonEffectType == int(CommonEffectType::Floating);
        });
    };
    // IsFighting is asked before evades, which needs an enemy in slot 0.
    for (int turn = 0; turn < 8 && IsFighting() && !evades(); ++turn) EndTurn();
    ASSERT_TRUE(IsFighting() && evades());
    // Exactly one: a second would mean that the aura was begun again with a later command.
    EXPECT_EQ(1, CountOnStage("floating"));
    KillAndResume();
    WaitForChoice();
    ASSERT_TRUE(evades());
    EXPECT_EQ(1, CountOnStage("floating")) << "a battle that goes on shows it, too";
    for (int turn = 0; turn < 8 && IsFighting() && evades(); ++turn) EndTurn();
    ASSERT_TRUE(IsFighting() && !evades());
    EXPECT_EQ(0, CountOnStage("floating"));
}

// Some blows also reach the places beside their target.
TEST_F(WhatCommandsLeave, WhoeverHasFallenIsHurtNoMore) {
    Begin({30000100, 30000200}, 5, 20);
    BattleActor& fallen = At(TeamId::Enemy, 0);
    EffectAttack blow;
    blow.Set(At(TeamId::Player, 0).character, fallen.character);
    blow.damageAmount = 1;
    // The one who is down comes first. The other way round, the damage shown for the standing one
    // could still be playing when the fallen one is checked.
    for (const bool stands : {false, true}) {
        fallen.SetActive(stands);
        DirectionEffectActivator(*direction().commandExecutor).Attack(blow);
        EXPECT_EQ(stands, view().hud->IsPlayingDamage());
    }
}

// What lies over a side is told for the left one, whoever plays it.
TEST_F(WhatCommandsLeave, EffectsOverASideAreMirroredForTheRightOne) {
    Begin({30000100, 30000200}, 5, 20);
    SceneObject& root = *direction().view.root;
    // Two kinds of effect, two sides to attach to and two actors make eight cases.
    for (const char* action : {"EffectPlay hitFire, attachMode AttackerParty", "EffectPlay hitFire, attachMode TargetParty",
                               "EffectLoopPlay loopFlame, attach AttackerParty", "EffectLoopPlay loopFlame, attach TargetParty"})
        for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) {
            SCOPED_TRACE(action + std::string(teamId == TeamId::Player ? " by the left side" : " by the right side"));
            BattleActor& actor = At(teamId, 0);
            // The actor's own graph is replaced by one that does nothing until Go and then plays
            // this action with an offset of 2 to the side.
            actor.fsm.Initialize(std::make_shared<const StateGraph>(
                ReadStateGraph("Stay\n  on Go: Go\nGo\n  " + std::string(action) + ", offset 2 1 0\n", ActorActions::GetAll())));
            const size_t before = root.GetChildren().size();
            actor.SendFsmEvent("Go");
            play.Frame();
            // The effect is taken to be the newest child of the root, so there must be one more
            // than before.
            ASSERT_LT(before, root.GetChildren().size());
            // An enemy with AttackerParty gives true == true, the right side; an enemy with
            // TargetParty gives true == false, the left. For the player it is the other way round:
            // TargetParty gives false == false, the right.
            const bool isRight = (teamId == TeamId::Enemy) == std::string_view(action).ends_with("AttackerParty");
            const Vector3 way =
                root.GetChildren().back()->GetPosition() - direction().view.objectReference->GetTargetSideCenterPosition(isRight);
            // The offset of 2 stays 2 on the left and becomes -2 on the right, measured from the
            // middle of that side.
            EXPECT_NEAR(isRight ? -2 : 2, way.x, 0.001f);
            play.Frames(60);
        }
}

}  // namespace Orvane::Battle
