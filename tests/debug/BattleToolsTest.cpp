// The developers' tools in a running battle, as a developer taps through them.
#include "battle_view/ShownBattle.h"

#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/factors/Factor.h"
#include "battle/skills/Skill.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/SystemMenu.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "debug/battle/BattleCheater.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugBattleCheat.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {

using namespace UIElement::DebugBattleCheat;

// Two models are checked side by side: battle().model runs ahead, and view() follows as it plays
// what happened. Own, Enemy and Of pick between them with isSeen, and a change that takes effect
// at once must show in both.
class BattleToolsTest : public ShownBattle {
protected:
    void Begin(std::shared_ptr<Data::Battle> setup) {
        // Automatic selection is kept in the save, so it is switched off before Start. Otherwise
        // the battle could choose by itself and not rest at SelectCommand, where Wait has to catch
        // it.
        for (auto key : {Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest,
                         Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Raid})
            Data::LocalSave::SetBool(key, false);
        SetOwnParty(60);
        Start(std::move(setup));
        Wait();
        BattleCheater::Load();
        play.Sees("End the battle");
    }
    void Wait() {
        Watch([this] { return view().stateId() == StateId::SelectCommand; });
        play.Frames(60);
    }
    // One round: automatic selection starts it and is stopped as soon as the view runs commands,
    // so that the next SelectCommand is not chosen through before Wait arrives there.
    void Fight() {
        static_cast<UI::Controller&>(*view().hud).sceneScript->systemMenu->SetAutomatic(true);
        Watch([this] { return view().stateId() == StateId::RunCommand; });
        view().hud->StopAutomaticSelection();
        Wait();
    }
    void Open(std::string_view page) {
        play.Tap(page);
        play.Frame();
        play.Picture("tools-" + std::string(page));
    }
    void Write(uint64_t field, int copy, std::string text) {
        auto* input = Global::sceneController()
                          .FindSceneBase<UISceneBase>(SCENES::DebugBattleCheat)
                          ->GetElement(field, copy)
                          .GetComponent<InputField>();
        // A failed assertion leaves this helper alone; the test that called it goes on.
        ASSERT_TRUE(input);
        input->Focus();
        input->SetText(std::move(text));
        input->Unfocus();
    }
    Character& Own(size_t place, bool isSeen = false) const { return *Of(isSeen).team(TeamId::Player).membersOnField.at(place); }
    Character& Enemy(size_t place, bool isSeen = false) const { return *Of(isSeen).team(TeamId::Enemy).membersOnField.at(place); }
    const Model& Of(bool isSeen) const { return isSeen ? static_cast<const Model&>(view()) : *battle().model; }
};

TEST_F(BattleToolsTest, ElementsAreFilledAtTheNextFight) {
    Begin(Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300}, 60)}, 0));
    play.Picture("tools-menu");
    for (int turn = 0; turn < 2; ++turn) play.Tap(Btn_skip_elementBlastAutoSkipDelayButton);
    play.Sees("Skip EB : 8.00 [sec]");
    // The skip delay is a setting and no cheat, so the flag is still clear here. Scheduling the
    // elements below sets it, and the battle can no longer be resumed.
    EXPECT_FALSE(battle().model->saveData->isCheatDetected);
    for (const char* further : {"Sleepiness", "ActionCancel"}) {  // the list opens around the last choice
        play.Tap(Img_settings_badConditionDropdown);
        play.Picture("tools-choices");
        play.Tap(further);
    }
    for (bool isSeen : {false, true}) {
        Own(0, isSeen).GetElements()->amounts = {9, 3, 0, 10};
        Enemy(0, isSeen).GetElements()->amounts.fill(4.5f);
    }
    std::vector<float> differences;
    battle().model->stateMachine->onChangeState.Add(scene(), [&](StateId state) {
        if (state != StateId::RunCommand) return;
        // Takes itself as a parameter, since a lambda has no name to call itself by. An
        // EffectComplex holds further effects, so the list is walked in depth and the differences
        // come out in the order of the effects.
        auto collect = [&](auto& self, const std::vector<Effect*>& effects) -> void {
            for (const Effect* effect : effects) {
                if (auto* one = dynamic_cast<const EffectModifyElementAmount*>(effect)) differences.push_back(one->difference);
                if (auto* all = dynamic_cast<const EffectModifyElementAmounts*>(effect))
                    differences.insert(differences.end(), all->differences.begin(), all->differences.end());
                if (auto* several = dynamic_cast<const EffectComplex*>(effect)) self(self, several->effectList);
            }
        };
        collect(collect, battle().commandContainer->GetQueueByState(state)->front()->effectList);
    });
    play.Tap(Btn_cheat_choose, 0);
    for (int place : {0, 1, 4}) play.Tap(Tog_targets_target, place);
    play.Picture("tools-targets");
    play.Tap(Btn_targetSelector_Ok);
    play.Sees("At the next fight: Full elements");
    play.Picture("tools-scheduled");
    EXPECT_TRUE(battle().model->saveData->isCheatDetected);
    EXPECT_FALSE(battle().model->saveData->CanResume());
    play.Tap(Btn_menuObject_Hide);
    Fight();
    // Full is 10: the enemy at 4.5 gains 5.5, then the player's 9, 3, 0 and 10 gain 1, 7, 10 and
    // 0. What follows is cut off, as the amounts of the other chosen target were not set here.
    ASSERT_GE(differences.size(), 5u);
    differences.resize(5);
    EXPECT_EQ(differences, (std::vector<float>{5.5f, 1, 7, 10, 0}));
}

TEST_F(BattleToolsTest, WhatIsTypedHoldsInTheModelAndOnTheScreen) {
    Begin(Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300}, 60)}, 0));
    for (bool isSeen : {false, true}) {
        StatusValueContainer& values = Enemy(0, isSeen).status->values;
        // The same values go into both models, as each is compared below. Attack is 1000 with 20
        // percent and 50 on top, which makes 1250; the second 20 percent is not part of the
        // default and adds 250 as a buff.
        values.GetStatusValueIntByType(StatusType::Attack)->OverwriteDefaultValue(1000);
        values.AppendStatusValue(StatusType::Attack, 50, 0.2f, true, StatusValueType::Default);
        values.AppendStatusValue(StatusType::Attack, 0, 0.2f, true);
        values.GetStatusValueIntByType(StatusType::HP)->OverwriteDefaultValue(3000);
        Enemy(0, isSeen).status->hp = 1200;
        Own(0, isSeen).GetElements()->amounts = {9.75f, 3, 0, 10};
    }
    auto expect = [&](int32_t attack, int32_t buff, int32_t hp, int32_t hpMax) {
        for (bool isSeen : {false, true}) {
            const Status& status = *Enemy(0, isSeen).status;
            const StatusValue& value = *status.values.GetStatusValueIntByType(StatusType::Attack);
            EXPECT_EQ(value.fixedDefaultValue, attack);
            EXPECT_EQ(value.fixedValue - value.fixedDefaultValue, buff);
            EXPECT_EQ(status.hp, hp);
            EXPECT_EQ(status.hpMax(), hpMax);
        }
    };
    expect(1250, 250, 1200, 3000);
    Open("Worth");
    play.Sees("1250 +");
    play.Tap(Btn_statusViewer_resistances);
    play.Sees("Frostbite");
    play.Back();

    Open("Other values");
    play.Tap(Tog_statusTargets_statusMember, 4);
    // The second value replaces the first instead of adding to it. The typed number is the attack
    // without its buff, and the buff follows it: 20 percent of 1800 is 360.
    for (const char* attack : {"1500", "1800"}) {
        Write(Img_value_valueField, 1, attack);
        play.Tap(Btn_statusController_Apply);
    }
    expect(1800, 360, 1200, 3000);
    Write(Img_value_valueField, 0, "5000");
    play.Tap(Btn_statusController_Apply);
    expect(1800, 360, 5000, 5000);
    // Reverting gives back the maximum of 3000 and fills hp up to it; the 1200 from before do not
    // return.
    play.Tap(Btn_statusController_Revert);
    expect(1250, 250, 3000, 3000);
    // The two ends of int32_t. Whatever they make of the attack in between, reverting must lead
    // back to 1250 and 250, so the value from before has to be kept apart from what is typed.
    for (const char* much : {"2147483647", "-2147483648"}) {
        Write(Img_value_valueField, 1, much);
        play.Tap(Btn_statusController_Apply);
    }
    play.Tap(Btn_statusController_RevertAll);
    expect(1250, 250, 3000, 3000);
    play.Back();

    Open("Elements");
    // 3.25 is taken as 3.2, so typing goes by tenths. The 9.75 in an untouched field must not pass
    // through the same rounding when the button applies them.
    Write(Img_amount_field, 1, "3.25");
    play.Tap(Btn_elementController_ApplyElements);
    for (bool isSeen : {false, true})
        EXPECT_EQ(Own(0, isSeen).GetElements()->amounts, (std::array<float, 4>{9.75f, 3.2f, 0, 10}))
            << "what nobody touched stays as it was";
    play.Back();
    Open("What happens");
    play.Sees("ViewModel");
    play.Tap("command");
    play.Sees("Command.Effects");
    play.Tap("actor");
    play.Tap(Btn_views_originalButton, 3);
    play.Sees("boostlevel");
    play.Picture("tools-character");
}

TEST_F(BattleToolsTest, SkillsAreLockedForThePlayerAndForcedOnEnemies) {
    Begin(Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300}, 60)}, 0));
    Open("Skills");
    Skill& own = *Own(0).skills.at(1);
    play.Tap(Tog_skillRows_skill, 0);
    for (bool isSeen : {false, true}) EXPECT_TRUE(Own(0, isSeen).skills[1]->IsLocked());
    EXPECT_TRUE(battle().model->saveData->isCheatDetected);
    play.Tap(Tog_skillRows_skill, 0);
    EXPECT_FALSE(own.IsLocked());

    // From here a row forces an enemy's skill instead of locking the player's, and with the option
    // on the forced skill needs no elements.
    play.Tap(Tog_skillLocker_functionToggle);
    play.Tap(Tog_skillLocker_skillModifierOptionToggle);
    // Counted before forcing, so the end can show that releasing the skill takes its modifier away
    // as well.
    const size_t modifiers = Enemy(0).actionParameterCalculators->skillDataModifiers.entries.size();
    play.Tap(Tog_skillRows_skill, 0);
    play.Picture("tools-forced");
    Skill& forced = *Enemy(0).skills.at(1);
    EXPECT_EQ(forced.requiredElementAmount(), 0);
    // The force must live in the battle and not in the scene of the tools, which is gone before
    // the round is fought.
    Global::sceneController().UnloadScene(SCENES::DebugBattleCheat);
    const Skill* chosen = nullptr;
    battle().model->stateMachine->onChangeState.Add(scene(), [&](StateId state) {
        if (state == StateId::RunCommand) chosen = Enemy(0).selectedSkill;
    });
    Fight();
    EXPECT_EQ(chosen, &forced) << "also when the tools have gone";
    BattleCheater::Load();
    Open("Skills");
    play.Tap(Tog_skillLocker_functionToggle);
    play.Tap(Tog_skillRows_skill, 0);
    EXPECT_EQ(Enemy(0).actionParameterCalculators->skillDataModifiers.entries.size(), modifiers);
    EXPECT_EQ(Enemy(0).status->effects().skillModifiable, nullptr);
}

TEST_F(BattleToolsTest, WhoeverLeavesForAnotherToolFindsTheBattleAgain) {
    Begin(Data::Battle::Quest(86, {Wave({30000100}, 60)}, 0));
    play.Tap(Btn_menuObject_Tools);
    play.Tap("Introductions");
    play.IsAt(SCENES::DebugCharacterPromotion);
    play.Tap("Home");
    play.IsAt(SCENES::Title);
    // Opening the tools and leaving through them does not spoil the battle, unlike a scheduled
    // cheat, after which CanResume is false.
    EXPECT_TRUE(Global::battleSaveData().CanResume());
}

// What the cheats do stands in the table, like all that skills do.
TEST_F(BattleToolsTest, EveryCheatIsShownAsItIs) {
    Begin(Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300}, 60)}, 0));
    play.Tap(Btn_menuObject_Hide);
    int cheats = 0;
    battle().model->stateMachine->onChangeState.Add(scene(), [&](StateId state) {
        if (state != StateId::RunCommand || cheats > 0) return;
        for (uint32_t uid = 4000900001; uid <= 4000900045; ++uid) {
            SCOPED_TRACE(uid);
            Factor* factor = FactorFactory::CreateById(*battle().arena, uid);
            ASSERT_TRUE(factor);
            // The remainders spread the cheats over four own places and three enemies: 4000900001
            // goes to Own(1) and Enemy(2). 45 factors on two targets make the 90 counted below; a
            // failed assertion leaves the lambda early and the count falls short.
            for (Character* target : {&Own(uid % 4), &Enemy(uid % 3)}) {
                auto& command = *battle().arena->New<Command>(state);
                command.timing = ActionTiming::Ready;
                factor->TryActivateSingleTargetWithoutTrigger(*target, *target, nullptr, &command);
                EXPECT_FALSE(command.effectList.empty()) << target->name();
                command.FixCurrentEffect();
                battle().commandContainer->EnqueueCommand(&command);
                ++cheats;
            }
        }
    });
    Fight();
    EXPECT_EQ(cheats, 90);
    Fight();
}

TEST_F(BattleToolsTest, APartOfAGiantKeepsItsForcedSkillBesideTheOthers) {
    NwoMorvaDetailInfo giant = Giant(50001600, 300);
    // Both side cores get a second skill, since the one a row forces is skills[1].
    for (auto* core : {&giant.sub_law_core_param, &giant.sub_chaos_core_param}) core->skill_id_list = {1, 2};
    Begin(Data::Battle::Raid(83, giant));
    Open("Skills");
    play.Tap(Tog_skillLocker_functionToggle);
    for (int part : {0, 1, 2}) play.Tap(Tog_skillRows_skill, part);
    play.Tap(Tog_skillRows_skill, 1);
    // The selector found on Enemy(0) answers for all three parts. Part 1 was tapped twice and is
    // free again, so its answer is nullptr; the others keep skills[1].
    ISkillModifiable* selector = Enemy(0).status->effects().skillModifiable;
    ASSERT_TRUE(selector);
    for (size_t part : {0, 1, 2}) {
        const std::vector<Skill*>& skills = Enemy(part).skills;
        EXPECT_EQ(selector->ModifySkill(skills[0], ActionTiming::Invalid), part == 1 ? nullptr : skills[1]);
    }
}

// The model runs ahead: while the last blow plays, it has the next wave.
TEST_F(BattleToolsTest, WhoeverIsSeenMayHaveNoSuccessor) {
    Begin(Data::Battle::Quest(86, {Wave({30000100, 30000200, 30000300, 30000100}, 1), Wave({30000100}, 60)}, 0));
    static_cast<UI::Controller&>(*view().hud).sceneScript->systemMenu->SetAutomatic(true);
    // Waits for the gap between the two models: the view still runs the last blow on four enemies
    // while the model already selects in the second wave, which has one. Fight would be too late,
    // as it returns only when the view has reached SelectCommand.
    Watch([this] {
        return view().stateId() == StateId::RunCommand && battle().model->stateId() == StateId::SelectCommand &&
               battle().model->progress->waveIndex == 1;
    });
    view().hud->StopAutomaticSelection();
    play.Tap(Btn_cheat_choose, 7);
    // With the player's four at 0 to 3, place 7 is the fourth enemy seen, and the model has nobody
    // there any more.
    play.Tap(Tog_targets_target, 7);
    play.Tap(Btn_targetSelector_Ok);
    Open("What happens");
    play.Sees("wave:2");
    play.Sees("wave:1");
    play.Back();
    Wait();
    // Starts as true, so that a listener that never ran fails too. The cheat was aimed at someone
    // who has gone and must not fall on the one enemy that came after.
    bool isCancelled = true;
    battle().model->stateMachine->onChangeState.Add(scene(), [&](StateId state) {
        if (state == StateId::RunCommand) isCancelled = !Enemy(0).status->effects().actionCanceler.IsEmpty();
    });
    Fight();
    EXPECT_FALSE(isCancelled);
    BattleCheater::Load();
    play.Tap("End the battle");
    EXPECT_TRUE(HasClosed());
}

}  // namespace Orvane::Battle
