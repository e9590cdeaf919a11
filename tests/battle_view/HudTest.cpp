/*
 * Plays battles through their screen with taps, holds and calls to single parts of the HUD, and
 * compares what is shown with what the battle holds. The tests of Hands first start a battle and
 * wait until a command can be chosen. The HUD draws the model from view(), while battle().model is
 * the one that is simulated, so values set by hand go into both where a turn is played with them
 * afterwards. The last test needs no battle and drives the screen that announces a giant.
 */
#include "ShownBattle.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/CourseViews.h"
#include "battle_view/hud/MorvaAppearanceSceneScript.h"
#include "battle_view/hud/Numbers.h"
#include "battle_view/hud/TeamViews.h"
#include "core/SceneController.h"
#include "data/GranSkill.h"
#include "data/LocalSave.h"
#include "data/PartyMember.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "engine/FindRecursive.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleDetails.h"
#include "scenes/BattleOption.h"
#include "scenes/BattleReverseRushDetail.h"
#include "scenes/BattleUI.h"
#include "tables/Factor.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementObject.h"
#include "ui/widgets/Utility.h"

// Belongs to the sanitizer runtime, so linking needs a build that contains it. It is used to count
// allocations in the test of the idle HUD.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*, size_t),
                                                         void (*onFree)(const volatile void*));

namespace Orvane::Battle {

using namespace UIElement::BattleUI;

// The short accessors ask for the view and the HUD anew on every call, so they also hold after a
// battle has been closed and another one opened.
class Hands : public ShownBattle {
protected:
    // The choice between player and computer is stored for each kind of battle. All five are
    // switched off, or the computer would choose and no battle would wait for a tap.
    Hands() {
        for (Data::LocalSaveKey automatic : {Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest,
                                             Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Raid,
                                             Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Gran,
                                             Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Ant,
                                             Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Rod})
            Data::LocalSave::SetBool(automatic, false);
    }
    // One wave, and the half second lets the menu finish coming in. A failed ASSERT leaves only
    // this method, and the test that called it goes on.
    void StartQuest(std::initializer_list<int32_t> enemies, int32_t level, int32_t own = 40) {
        SetOwnParty(own);
        Start(Data::Battle::Quest(77, {Wave(enemies, level)}, 0));
        ASSERT_TRUE(WaitsForChoice());
        play.Wait(0.5f);
    }
    Team& own() const { return view().team(TeamId::Player); }
    BattleUISceneScript& screen() const { return *hud().sceneScript; }
    // Counts the copies of an element that are active, adding 1 for each. The number of copies
    // must not exceed what the screen has.
    int CountActive(uint64_t element, int copies) const {
        int count = 0;
        for (int i = 0; i < copies; ++i) count += screen().GetElement(element, i).GetSceneObject()->IsActive();
        return count;
    }
    void CloseOptions() {
        play.Tap(UIElement::BattleOption::Btn_Dialog_BtnCloses);
        play.Wait(0.5f);
    }
    UI::Controller& hud() const { return static_cast<UI::Controller&>(*view().hud); }
    // IsFighting is asked first, since the view is read right after it. The state alone is not
    // enough: the menu must be visible too, or a tap would come too early. The limit is raised to
    // 6000 because a whole turn may have to play out before the next choice.
    bool WaitsForChoice() {
        return play.Until(
            [this] { return IsFighting() && view().stateId() == StateId::SelectCommand && hud().commandSelection->isVisible; }, 6000);
    }
};

TEST_F(Hands, LeadABattle) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000100}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Picture("battle-choice");
    Team& side = view().team(TeamId::Player);

    play.Tap(Btn_Bottomset_BtnChangeAttack);
    play.Sees("The rush gathers strength");
    play.Tap(Btn_Bottomset_BtnChangeAttack);
    play.Wait(0.5f);
    EXPECT_TRUE(play.Shows("The rush gathers strength")) << "whoever asks again is answered again";
    // Four places are filled from the right, so enemy i of n stands at place 4 - n + i. The first
    // of two is at 4 - 2 + 0 = 2, which must give the target index 0.
    play.Tap(Btn_Enemyset_Detail, 2);  // two enemies fill their places from the right
    EXPECT_TRUE(side.isTargetSelected && side.targetEnemyIndex == 0);
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    EXPECT_TRUE(side.membersOnField[0]->skills[1]->isSelected());
    play.Picture("battle-chosen");

    const int turn = view().progress->turnCount;
    play.Tap(Btn_Bottomset_BtnFight);
    // Calls the end of the selection once more, as a quick second tap would. The count below
    // proves that only one turn was played.
    hud().commandSelection->EndSelection();  // a second tap changes nothing
    play.Wait(1.5f);
    play.Picture("battle-fight");
    // The same hold opens the details while a command is being chosen.
    play.Hold(Btn_Playerset02_Detail, 0.6f, 0);
    play.SeesNot("Symbols");  // nothing covers what happens now
    ASSERT_TRUE(WaitsForChoice());
    EXPECT_EQ(view().progress->turnCount, turn + 1);
    const auto isAffected = [](const Character* one) {
        return !one->isDead &&
               std::ranges::any_of(UI::GenerateBuffList(*one), [](const auto& buff) { return !buff.GetSpriteName().empty(); });
    };
    // Every living member with at least one icon shows its first one, so the number of first icons
    // equals the number of affected members. Effects without a picture do not count, and neither
    // do the dead.
    EXPECT_EQ(CountActive(SAtlas_Buffs_Buff1, 4), std::ranges::count_if(side.membersOnField, isAffected))
        << "what has ended leaves its icon behind";

    play.Tap(Tog_SystemSet02_BtnSystem02);  // from now on the computer plays
    Watch();
}

TEST_F(Hands, AskWhatSomebodyCanDo) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(79, {Wave({30000100, 30000100}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    // A short tap chooses the skill and shows its card, which goes away by itself.
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    play.Sees("Target:");
    play.Wait(0.5f);
    play.Picture("battle-skill");
    play.SeesNot("Target:");

    const SceneObject* button = hud().sceneScript->GetObject(Btn_PositionAttack1_BtnAttack1, 1);
    // The finger is put down by hand at the middle of the button, because it has to stay there
    // while the test looks at the screen. The card of a short tap would be gone after these 5
    // seconds.
    const Vector2 finger(button->GetWorldMatrix().TransformPoint(button->GetRect().Center()));
    GetInput(play.client->world).FingerDown(0, finger);
    play.Wait(5);
    EXPECT_TRUE(play.Shows("Target:")) << "as long as it is held";
    play.Picture("battle-skill-held");
    GetInput(play.client->world).FingerUp(0, finger);
    play.SeesNot("Target:");

    play.Hold(Btn_Playerset02_Detail, 1, 0);
    play.Sees("Symbols");
    play.Wait(0.5f);
    play.Picture("battle-details");
    play.Tap(UIElement::BattleDetails::Tog_Tabs_StatusTab);
    play.SeesNot("Target:");
    play.Picture("battle-details-status");
    play.Back();
    play.SeesNot("Symbols");
    // The first of two enemies stands at place 2. The same hold that shows everything about an own
    // member shows only part of it here.
    play.Hold(Btn_Enemyset_Detail, 1, 2);
    play.Sees(view().team(TeamId::Enemy).membersOnField[0]->name());
    EXPECT_FALSE(play.Shows("Symbols")) << "enemies keep their secrets";
    play.Picture("battle-details-enemy");
    play.Back();
    EXPECT_TRUE(WaitsForChoice());
}

TEST_F(Hands, KnowTheirGiantPartByPart) {
    // No party is set up: the giant itself is the player's side.
    Start(Data::Battle::MorvaQuest(80, {Wave({50001400, 50001401, 50001402}, 30)}, 0, Giant(50001500, 40)));
    ASSERT_TRUE(WaitsForChoice());
    const Team& giant = view().team(TeamId::Player);
    // The test opens the second part below, so there must be one.
    ASSERT_GT(giant.morva->parts.size(), 1u);
    const auto getLastSkill = [&](size_t part) { return giant.morva->parts[part]->character.skills.back()->data.name(); };
    // The four places of a party have the numbers 0 to 3, so the giant's own panel follows as 4.
    constexpr int MainPart = 4;  // behind the places of a party
    play.Hold(Btn_Playerset02_Detail, 1, MainPart);
    play.Sees("Status");
    play.Sees(getLastSkill(0));
    play.Wait(0.5f);
    play.Picture("battle-details-giant");
    EXPECT_FALSE(play.Shows("Symbols")) << "giants wear none";
    // The tabs count from 1 and the parts from 0: the second tab belongs to parts[1].
    play.Tap(UIElement::BattleDetails::Tog_Parts_Part2);
    play.Sees(getLastSkill(1));
    play.Picture("battle-details-part");
    play.Back();
    play.SeesNot("Status");
}

TEST_F(Hands, SeeWhoStandsThereNow) {
    SetOwnParty(60);
    Start(Data::Battle::Quest(78, {Wave({30000100, 30000200}, 1), Wave({30000900}, 5)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    // The battle is closed during the first wave and resumed, so the second wave meets panels made
    // by the new screen.
    KillAndResume();  // whatever was about to appear has gone with the battle
    ASSERT_TRUE(WaitsForChoice());
    // A party of level 60 clears a wave of level 1 soon. Should the battle end instead,
    // WaitsForChoice fails and the ASSERT leaves the loop.
    while (IsFighting() && view().progress->waveIndex == 0) {
        play.Tap(Btn_Bottomset_BtnFight);
        ASSERT_TRUE(WaitsForChoice());
    }
    const Character* enemy = view().team(TeamId::Enemy).membersOnField.at(0);
    // The panel found by the character and the panel found by its index must be the same one, or
    // later hits would be shown on a panel of the first wave.
    EXPECT_EQ(hud().GetPanel(*enemy), hud().sceneScript->enemyTeam->GetPanel(0));
    play.Sees(enemy->name());
}

TEST_F(Hands, FindTheirSettingsInTheNextBattleOfItsKind) {
    using enum Data::LocalSaveKey;
    // The raid is started twice from equal setups, so whatever the second one finds switched on
    // comes from the stored settings.
    auto raid = [] { return Data::Battle::Raid(5, Giant(50001400, 20)); };
    SetOwnParty(60);
    Start(raid());
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Picture("battle-raid");
    // Two taps bring the speed to 2, which the second battle must read back as ElementBlastSkip.
    play.Tap(Btn_SystemSet02_BtnSystem03);
    play.Tap(Btn_SystemSet02_BtnSystem03);
    play.Tap(Btn_SystemSet02_BtnSystem01);
    play.Tap(UIElement::BattleOption::Tog_Tabs_SettingsTab);
    play.Picture("battle-options");
    // The switch lies further down than the list shows at first, so it has to be dragged into
    // reach. The value of the option is also the number of its switch.
    play.Drag(UIElement::BattleOption::CanvasGroup_List_Setting, {0, 300}, 2);
    play.Wait(0.5f);
    play.Tap(UIElement::BattleOption::Tog_Switch_On, int(UI::Option::HidesElements));
    CloseOptions();
    play.Tap(Tog_SystemSet02_BtnSystem02);
    Watch();
    EXPECT_TRUE(Data::LocalSave::GetBool(Battle_IsAutomaticCommandSelectionEnabled_Raid));
    EXPECT_EQ(2u, Data::LocalSave::GetUint(Battle_IsFastMode_Raid));
    // This setting holds for every kind of battle, while speed and automatic play are stored by
    // kind: those of a quest have not changed.
    EXPECT_TRUE(Data::LocalSave::GetBool(Battle_IsElementIndicatorDisabled));
    EXPECT_FALSE(Data::LocalSave::GetBool(Battle_IsAutomaticCommandSelectionEnabled_Quest));
    EXPECT_EQ(0u, Data::LocalSave::GetUint(Battle_IsFastMode_Quest));

    ASSERT_TRUE(HasClosed());
    Start(raid());
    // WaitsForChoice would not do here: the computer chooses for itself, so the menu need not
    // become visible.
    ASSERT_TRUE(play.Until([this] { return IsFighting() && view().stateId() == StateId::SelectCommand; }, 6000));
    EXPECT_EQ(UI::FastMode::ElementBlastSkip, hud().fastMode);
    EXPECT_TRUE(hud().IsOn(UI::Option::HidesElements) && hud().isAutomatic());
    play.Tap(Tog_SystemSet02_BtnSystem02);
    EXPECT_FALSE(hud().isAutomatic());
}

TEST_F(Hands, GiveUp) {
    StartQuest({30000900}, 60, 1);
    play.Tap(Btn_SystemSet02_BtnSystem01);
    play.Tap(UIElement::BattleOption::Btn_Dialog_BtnRetreat);
    play.Picture("battle-resign");
    play.Tap("Yes");
    // Watches until the battle has closed. The states it went through are then listed in Visited,
    // and the list must end with the resignation.
    Watch();
    EXPECT_TRUE(Visited().ends_with("Resign End")) << Visited();
}

TEST_F(Hands, ChooseAFriend) {
    StartQuest({30000100, 30000900}, 60);
    // Which character has a skill for a single friend depends on the data, so the test searches
    // for one. It runs with the first it finds and returns. If there is none, it fails at the end
    // instead of passing without a check.
    for (const Character* member : own().membersOnField) {
        for (int i = 0; i < int(member->skills.size()); ++i) {
            Skill& skill = *member->skills[size_t(i)];
            if (skill.currentData().targetType() != TargetType::FriendSingle || !skill.CanSelect()) continue;
            // The skill with index i belongs to the button of the same number, and memberIndex
            // picks the copy of that button.
            const uint64_t button =
                std::array{Btn_PositionAttack1_BtnAttack1, Btn_PositionAttack2_BtnAttack2, Btn_PositionAttack3_BtnAttack3}[size_t(i)];
            play.Tap(button, member->memberIndex);
            play.Wait(0.5f);
            play.Picture("battle-friend");
            // The skill waits for its target. Leaving that choice must leave the skill unchosen,
            // and the next tap starts over.
            play.Back();  // nobody after all
            play.Wait(0.5f);
            EXPECT_FALSE(skill.isSelected());
            play.Tap(button, member->memberIndex);
            play.Wait(0.5f);
            play.Tap(Btn_Front_Choose, 2);
            play.Wait(1);
            EXPECT_TRUE(skill.isSelected());
            EXPECT_EQ(own().membersOnField[2], skill.target);
            play.Picture("battle-friend-chosen");
            // The rush needs a charge in both models. The menu has already come in for this turn,
            // so it is told by hand that it can be used.
            for (Team* team : {&own(), &battle().model->team(TeamId::Player)}) team->reverseRushes.level = 2;
            screen().commandMenu->SetInteractable(true);
            play.Tap(Btn_Bottomset_BtnChangeAttack);
            play.Wait(1);
            play.Back();  // no rush after all
            // Looking at the rush exchanges what the panels show. After going back exactly one
            // member must carry the mark again, the friend chosen before.
            EXPECT_EQ(1, CountActive(Img_Playerset02_Helped, 4)) << "who is still helped";
            play.Tap(Btn_SystemSet02_BtnSystem01);
            play.Tap(UIElement::BattleOption::Tog_Tabs_SettingsTab);
            // Switching the assistance on lets the computer choose anew at once. The old choice
            // and its mark have to go together, or the screen would name a friend whom nobody
            // helps.
            play.Tap(UIElement::BattleOption::Tog_Switch_On, int(UI::Option::AssistsSelection));
            CloseOptions();
            EXPECT_FALSE(skill.isSelected());
            EXPECT_EQ(0, CountActive(Img_Playerset02_Helped, 4)) << "the computer has chosen otherwise";
            play.Tap(Btn_Bottomset_BtnFight);
            EXPECT_TRUE(WaitsForChoice());
            return;
        }
    }
    FAIL() << "Nobody can help a friend";
}

// What an element has is shared: the earlier choice gives way.
TEST_F(Hands, ShareWhatAnElementHas) {
    SetOwnParty(40);
    auto& members = Global::localData().parties[0]->sides[0].memberData;
    // The second member becomes a copy of the first before the battle starts, so both draw on the
    // same element and need the same amount.
    members[1]->character = std::make_shared<Data::Character>(*members[0]->character);
    Start(Data::Battle::Quest(77, {Wave({30000900}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    Character &first = *own().membersOnField[0], &second = *own().membersOnField[1];
    ASSERT_TRUE(first.elementBlast && second.elementBlast);
    const float enough = float(first.elementBlast->requiredElementAmount());
    // Elements count from 1 and the amounts from 0, hence the - 1. Both models get the same
    // amount.
    for (const Team* team : {&own(), &battle().model->team(TeamId::Player)})
        team->elementsList[0]->amounts[size_t(first.status->element) - 1] = enough;
    // The amounts were changed without the HUD being told, so the buttons of both blasts are
    // brought up by hand.
    for (Character* member : {&first, &second}) screen().playerTeam->GetPlayerPanel(*member)->elementBlastButton.Show(true);
    // The condition of the whole test: what is there pays for one blast but not for two. If one
    // needed and used 10, for instance, 10 would be less than 20.
    ASSERT_LT(enough, float(2 * first.elementBlast->elementConsumption()));

    play.Tap(Btn_Playerset02_BtnEB, 0);
    EXPECT_TRUE(first.elementBlast->isSelected());
    play.Wait(0.3f);
    play.Picture("battle-blast");
    play.Tap(Btn_Playerset02_BtnEB, 1);
    // The later tap wins. The first member loses its blast and falls back to its plain attack, so
    // it still has something to do in this turn.
    EXPECT_TRUE(second.elementBlast->isSelected());
    EXPECT_TRUE(first.skills[0]->isSelected());
    EXPECT_EQ(std::vector{&second}, hud().commandSelection->elementBlastSelectedCharacters);
    // A second tap on the same blast takes it back, again in favour of the plain attack.
    play.Tap(Btn_Playerset02_BtnEB, 1);
    EXPECT_TRUE(second.skills[0]->isSelected());
}

// Some faces would miss the middle of the picture, in the long blast as in the short one.
TEST_F(Hands, SeeWhoLetsLoose) {
    StartQuest({30000900}, 60);
    Character& member = *own().membersOnField[1];
    // Both models are filled, since the blast is not only shown here but played.
    for (const Team* team : {&own(), &battle().model->team(TeamId::Player)}) team->elementsList[0]->amounts.fill(10);
    hud().commandSelection->OnSelectElementBlast(member);
    ASSERT_TRUE(member.elementBlast->isSelected());
    play.Tap(Btn_Bottomset_BtnFight);
    Watch([this] { return view().stateId() == StateId::RunCommand; });
    // A message is put up just before the blast. The picture of the blast may open only after
    // IsTelling has become false, or the two would lie over each other.
    screen().messages->Play(member, "Attuned");
    Scene* cutIn = nullptr;
    Watch([&] { return (cutIn = play.client->world.FindScene("BlastLaw")) != nullptr; });
    ASSERT_TRUE(cutIn);
    EXPECT_FALSE(hud().IsTelling()) << "it waits until that has been read";
    play.Sees(member.elementBlast->currentData().name());
    play.Wait(0.4f);
    play.Picture("battle-blast-opens");
    const SceneObject* center = nullptr;
    // Only the first match is kept, whichever root of the scene it lies under.
    for (const SceneObject* root : cutIn->GetRoots())
        if (!center) center = FindRecursive(*root, "Chr_Center");
    ASSERT_TRUE(center);
    // The picture of this member is set off by -25 in height, in place of the usual middle.
    EXPECT_EQ(-25, center->GetLocalPosition().y);
}

TEST_F(Hands, SeeWhatTheirElementsGain) {
    StartQuest({30000900}, 60);
    const UI::CharacterPanel& panel = *screen().playerTeam->GetPanel(0);
    // The second gain starts 0.1 seconds into the first. When the first one ends it must not
    // switch off the arrow that the second still uses.
    for (int i = 0; i < 2; ++i) {
        panel.PlayElementGain();
        play.Wait(0.1f);
    }
    const SceneObject& arrow = *screen().GetObject(AnimGrp_Unit_Gain_1, panel.copy);
    EXPECT_TRUE(arrow.IsActive()) << "the second one does not end the first";
    play.Wait(1);
    EXPECT_FALSE(arrow.IsActive());
}

TEST_F(Hands, TurnTheSidesRound) {
    StartQuest({30000900}, 60);
    for (Team* team : {&own(), &battle().model->team(TeamId::Player)}) team->reverseRushes.level = 2;
    // The charge was set after the turn had begun, so the menu is made to read it again before it
    // can be used.
    screen().commandMenu->OnBeginCommandSelection();
    screen().commandMenu->SetInteractable(true);
    const Character *before = own().membersOnField[0], *behind = own().backupMembers[0];
    // This choice is there to be found again after each look at the other side.
    own().membersOnField[0]->skills[1]->Select();

    play.Tap(Btn_Bottomset_BtnChangeAttack);
    // Going back before the exchange has really begun must still end with the old front and its
    // chosen skill.
    play.Back();  // at once, while the others are still on their way
    play.Wait(1);
    EXPECT_EQ(before, screen().playerTeam->GetPanel(0)->character);
    EXPECT_TRUE(before->skills[1]->isSelected());
    play.Tap(Btn_Bottomset_BtnChangeAttack);
    // After 18 frames the other side is already moving in. Going back now has to bring the first
    // panels to full opacity, although two fades have crossed.
    play.Frames(18);
    play.Back();  // and while they are coming
    play.Wait(1);
    EXPECT_EQ(before, screen().playerTeam->GetPanel(0)->character);
    EXPECT_EQ(1, CombineGroups(*screen().GetObject(Btn_PositionAttack1_BtnAttack1, 0)).alpha);
    play.Tap(Btn_Bottomset_BtnChangeAttack);
    play.Wait(1);
    play.Sees("Rush!");
    play.Picture("battle-rush-card");
    // The panel already shows who would come, before the rush is confirmed.
    EXPECT_EQ(behind, screen().playerTeam->GetPanel(0)->character);
    play.Tap(UIElement::BattleReverseRushDetail::Btn_Root_Run);
    ASSERT_TRUE(WaitsForChoice());
    // Only after Run has the model itself changed: those behind stand in front, and the charge is
    // used up.
    EXPECT_EQ(behind, own().membersOnField[0]);
    EXPECT_EQ(0, own().reverseRushes.level);
}

// Whoever left the front with much of an element still has an attack that needs none.
TEST_F(Hands, SeeWhatThoseBehindCanDo) {
    StartQuest({30000900}, 60);
    auto& amounts = own().elementsList[0]->amounts;
    // The counts of those behind are taken while there is plenty of every element, and then the
    // element is removed. What they could do is judged by stale counts unless the screen looks
    // again when they come forward.
    amounts.fill(10);
    for (const Character* member : own().backupMembers)
        for (Skill* skill : member->skills) skill->UpdateContinuousCount();
    amounts.fill(0);
    own().reverseRushes.level = 2;
    screen().commandMenu->SetInteractable(true);
    play.Tap(Btn_Bottomset_BtnChangeAttack);
    play.Wait(1);
    // Full opacity means that the plain attack is offered. It must be so for all four.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(1, CombineGroups(*screen().GetObject(Btn_PositionAttack1_BtnAttack1, i)).alpha);
}

// Whatever is touched, and however quickly: all come back, and what is marked is what has been chosen.
TEST_F(Hands, TouchAnythingInAnyOrder) {
    // With copies at 0 the element exists once and is asked for as the original. Otherwise one of
    // its copies is drawn at random.
    struct Place {
        uint32_t scene;
        uint64_t element;
        int copies = 0;
    };
    using namespace UIElement;
    constexpr Place BackFromOptions{SCENES::BattleOption, BattleOption::Btn_Dialog_BtnCloses},
        BackFromFriends{SCENES::BattleUI, Btn_Selection_Cancel},
        BackFromRush{SCENES::BattleReverseRushDetail, BattleReverseRushDetail::Btn_Root_Close},
        Rush{SCENES::BattleUI, Btn_Bottomset_BtnChangeAttack};
    // The rush stands here twice, so it is drawn in 2 of 14 cases. It moves the most panels, and a
    // touch during that movement is what mixes things up most easily.
    constexpr Place Places[] = {BackFromOptions,
                                BackFromFriends,
                                BackFromRush,
                                Rush,
                                Rush,
                                {SCENES::BattleUI, Btn_PositionAttack1_BtnAttack1, 4},
                                {SCENES::BattleUI, Btn_PositionAttack2_BtnAttack2, 4},
                                {SCENES::BattleUI, Btn_PositionAttack3_BtnAttack3, 4},
                                {SCENES::BattleUI, Btn_Playerset02_BtnEB, 4},
                                {SCENES::BattleUI, Btn_Front_Choose, 4},
                                {SCENES::BattleUI, Btn_Enemyset_Detail, 4},
                                {SCENES::BattleUI, Btn_SystemSet02_BtnSystem01},
                                {SCENES::BattleOption, BattleOption::Tog_Tabs_SettingsTab},
                                {SCENES::BattleOption, BattleOption::Tog_Switch_On, int(UI::Option::Num)}};
    // The seed is fixed, so every run makes the same touches and a failure comes back.
    MtRandom random(1);
    // Gives a number from 0 to count - 1. The count must not be 0.
    const auto upTo = [&](size_t count) { return int(random.Rand() % uint32_t(count)); };
    const auto touch = [&](const Place& place) {
        const auto* scene = Global::sceneController().FindSceneBase<UISceneBase>(place.scene);
        const SceneObject* button =
            scene ? scene->GetObject(place.element, place.copies ? upTo(size_t(place.copies)) : Play::Original) : nullptr;
        // A scene that is not open, or a button that is hidden, makes the touch do nothing. The
        // list can therefore be drawn from blindly.
        if (!button || !button->IsActive()) return;
        const Vector2 finger(button->GetWorldMatrix().TransformPoint(button->GetRect().Center()));
        GetInput(play.client->world).FingerDown(0, finger);
        play.Frames(1 + upTo(3));
        GetInput(play.client->world).FingerUp(0, finger);
        // The finger stays for 1 to 3 frames. The pause after it is 1 to 4 frames in half of the
        // cases and 1 to 30 in the others, so touches fall into running animations as well as
        // after them.
        play.Frames(1 + upTo(upTo(2) ? 4 : 30));
    };
    StartQuest({30000100, 30000200, 30000300, 30000900}, 50);
    for (Team* team : {&own(), &battle().model->team(TeamId::Player)}) team->reverseRushes.level = 2;
    screen().commandMenu->SetInteractable(true);
    for (int round = 0; round < 20 && !HasFailure(); ++round) {
        for (int i = 0; i < 14; ++i) touch(Places[upTo(std::size(Places))]);
        // Closes whatever the touches have left open. Those that are not open are passed over, and
        // the second before each gives the last one time to close.
        for (const Place& back : {BackFromOptions, BackFromFriends, BackFromRush}) {
            play.Wait(1);
            touch(back);
        }
        play.Wait(2);
        for (int i = 0; i < 4; ++i) {
            SCOPED_TRACE("round " + std::to_string(round) + ", member " + std::to_string(i));
            const Character& member = *own().membersOnField[size_t(i)];
            // After every round the front must be shown again, even if a look at the other side
            // was broken off.
            EXPECT_EQ(&member, screen().playerTeam->GetPanel(i)->character);
            constexpr std::pair<uint64_t, uint64_t> buttons[] = {{Btn_PositionAttack1_BtnAttack1, Img_BtnAttack1_Selected_1},
                                                                 {Btn_PositionAttack2_BtnAttack2, Img_BtnAttack2_Selected_2},
                                                                 {Btn_PositionAttack3_BtnAttack3, Img_BtnAttack3_Selected_3}};
            for (size_t skill = 0; skill < std::size(buttons); ++skill) {
                EXPECT_EQ(1, CombineGroups(*screen().GetObject(buttons[skill].first, i)).alpha);
                // The frame around a button and the choice in the model must say the same.
                EXPECT_EQ(member.skills[skill]->isSelected(), screen().GetObject(buttons[skill].second, i)->Get<Image>()->IsEnabled());
            }
            // With four enemies the place equals the index, 4 - 4 + i = i, so no shift is needed
            // here.
            EXPECT_EQ(own().isTargetSelected && own().targetEnemyIndex == i,
                      screen().GetObject(Img_Enemyset_Cursor, i)->Get<Image>()->IsEnabled());
        }
    }
}

// What needs element calls when it can be paid, not again after a look at those behind.
TEST_F(Hands, HearOnceWhatTheyCanPay) {
    StartQuest({30000900}, 60);
    own().elementsList[0]->amounts.fill(20);
    // The counts depend on the amount and have to be taken again after it was filled.
    view().characterController->UpdateSkillContinuousUseCount();
    own().reverseRushes.level = 2;
    screen().commandMenu->SetInteractable(true);
    // The first selection finds the attack still cooling down and the second finds it ready. It is
    // this change that makes it call.
    for (int turns : {1, 0}) {
        own().membersOnField[0]->skills[0]->cooldownTurn = turns;
        screen().playerTeam->BeginCommandSelection();
    }
    const auto isBlastCalling = [this] { return CountActive(AnimGrp_uiBattle02_Point, 4) > 0; };
    // The call of an attack is seen in its size, which differs from 1 while it lasts.
    const auto isAttackCalling = [this] { return screen().GetObject(Node_Skills_PositionAttack1, 0)->GetPlacement().scale.x != 1; };
    EXPECT_TRUE(play.Until([&] { return isBlastCalling() && isAttackCalling(); }, 60));
    // Both calls run out here, so whatever is seen afterwards would be a new one.
    play.Wait(3);
    play.Tap(Btn_Bottomset_BtnChangeAttack);
    play.Wait(1);
    play.Back();
    // The other side came and went and nothing has become ready meanwhile. The test passes if
    // neither call is seen until the limit of 60 is reached.
    EXPECT_FALSE(play.Until([&] { return isBlastCalling() || isAttackCalling(); }, 60));
}

TEST_F(Hands, KeepAnEnemyInSight) {
    // Set before the battle starts, so that the first selection already picks a target.
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticTargetSelectionEnabled, true);
    StartQuest({30000100, 30000200, 30000300}, 40);
    EXPECT_TRUE(own().isTargetSelected && own().targetEnemyIndex == 0);
    // Place 3 of three enemies is 4 - 3 + 2, hence the index 2. A second tap on the same enemy
    // lets it go.
    play.Tap(Btn_Enemyset_Detail, 3);  // three enemies fill their places from the right
    EXPECT_EQ(2, own().targetEnemyIndex);
    play.Tap(Btn_Enemyset_Detail, 3);
    EXPECT_FALSE(own().isTargetSelected);
    play.Tap(Btn_SystemSet02_BtnSystem01);
    CloseOptions();  // a look at the options brings nothing back
    EXPECT_FALSE(own().isTargetSelected);
    // Counting the wave makes the automatic choice ready again. Before that it stays silent, so an
    // enemy let go by the player is not chosen for them a second time.
    hud().UpdateWaveCount();
    screen().enemyTeam->SelectTargetAutomatically();
    EXPECT_TRUE(own().isTargetSelected && own().targetEnemyIndex == 0);
}

// Suggestions come once in a turn: a look at the options does not bring them back over the player's own choice.
TEST_F(Hands, ChangeWhatIsSuggested) {
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAssistCommandSelectionByAI, true);
    StartQuest({30000100, 30000200, 30000300}, 40);
    Character& member = *own().membersOnField[0];
    // The suggestion must be something else than the plain attack, or the tap below would change
    // nothing and the test could not tell the two apart.
    ASSERT_FALSE(member.skills[0]->isSelected());
    play.Tap(Btn_PositionAttack1_BtnAttack1, 0);
    play.Tap(Btn_Enemyset_Detail, 3);
    play.Tap(Btn_SystemSet02_BtnSystem01);
    CloseOptions();
    // Closing the options begins the selection once more. The player's skill and target must both
    // survive it.
    EXPECT_TRUE(member.skills[0]->isSelected());
    EXPECT_TRUE(own().isTargetSelected && own().targetEnemyIndex == 2);
}

// The marker comes for longer than it goes.
TEST_F(Hands, LetGoOfAnEnemyAtOnce) {
    StartQuest({30000100, 30000200}, 40);
    // The second call with the same enemy lets it go while the marker is still coming in. The
    // shorter way out must win over the longer way in, so nothing is left after half a second.
    screen().enemyTeam->SelectTarget(0);
    screen().enemyTeam->SelectTarget(0);
    play.Wait(0.5f);
    EXPECT_EQ(CombineGroups(*screen().GetElement(AnimGrp_uiBattleWords_Marker).GetSceneObject()).alpha, 0);
}

// More at once than there are widgets: the latest are seen, and all of them end.
TEST_F(Hands, SeeTheLatestOfMany) {
    StartQuest({30000100, 30000200}, 40);
    const Character& enemy = *view().team(TeamId::Enemy).membersOnField[0];
    // One number of each sort for the picture: a critical hit on a weakness, a resisted hit, a
    // miss and a healing.
    screen().damageVisualizer->ShowDamage({.target = &enemy, .amount = 1234, .isCritical = true, .effectivity = AttackEffectivity::Weak});
    screen().damageVisualizer->ShowDamage({.target = &enemy, .amount = 88, .effectivity = AttackEffectivity::Resist});
    screen().damageVisualizer->ShowDamage({.target = own().membersOnField[0], .isMiss = true});
    screen().damageVisualizer->ShowDamage({.target = own().membersOnField[2], .amount = 300, .isHeal = true});
    // Messages of the battle itself may still be up, so the count is taken as a start. The same
    // words three times add only 1 to it.
    const int messages = CountActive(Node_Messages_Message, UI::Messages::MessageNum);
    for (int i = 0; i < 3; ++i) screen().messages->Play(enemy, "Attack down");
    EXPECT_EQ(messages + 1, CountActive(Node_Messages_Message, UI::Messages::MessageNum)) << "the same words";
    screen().skillDirection->Play(*own().membersOnField[0]->skills[1]);
    hud().PlayTotalDamage(12345, {});
    play.Wait(0.4f);
    play.Picture("battle-numbers");
    // The words are repeated while they can still be read. That must not hold up whoever waits for
    // IsPlaying.
    screen().messages->Play(enemy, "Attack down");
    play.Wait(0.3f);
    EXPECT_FALSE(screen().messages->IsPlaying()) << "nobody waits for what has been read before";
    // One more than there are widgets, for the numbers and for the messages. The last of each,
    // 9033 and "Message 25", must be seen, so they take the place of the oldest.
    for (int i = 1; i <= UI::DamageVisualizer::DamageNum + 1; ++i)
        screen().damageVisualizer->ShowDamage({.target = &enemy, .amount = 9000 + i});
    for (int i = 1; i <= UI::Messages::MessageNum + 1; ++i) screen().messages->Play(enemy, "Message " + std::to_string(i));
    // The second name follows at once and has to replace the first.
    for (const Character* member : {own().membersOnField[0], own().membersOnField[1]}) screen().skillDirection->Play(*member->skills[1]);
    play.Frames(3);
    EXPECT_EQ(UI::Messages::MessageNum, CountActive(Node_Messages_Message, UI::Messages::MessageNum));
    play.Sees("Message 25");
    play.Sees(own().membersOnField[1]->skills[1]->data.name());
    EXPECT_TRUE(screen().GetElement(Img_Ground_Picture).GetComponent<Image>()->IsEnabled()) << "whose skill it is";
    EXPECT_TRUE(play.Until([this] { return play.Shows("9033"); }, 300));
    play.Wait(4);
    // Widgets that were taken over in the middle of their run must end like the others, or one
    // would stay on the screen.
    EXPECT_EQ(0, CountActive(AnimGrp_Numbers_Number, UI::DamageVisualizer::DamageNum));
    EXPECT_EQ(0, CountActive(Node_Messages_Message, UI::Messages::MessageNum));
    EXPECT_FALSE(screen().GetElement(AnimGrp_uiBattleNames_SkillNameLeft).GetSceneObject()->IsActive());

    int ended = 0;
    // The second announcement comes before the first is through. Both callbacks must still run,
    // for the battle waits for each of them.
    screen().progressDirection->PlayWave(1, 3, [&] { ++ended; });
    screen().progressDirection->Play(ProgressDirectionType::BarrierBroken, [&] { ++ended; });
    play.Wait(0.5f);
    play.Sees("Barrier broken");
    play.Wait(2);
    play.SeesNot("Barrier broken");
    EXPECT_EQ(2, ended);
}

// The menu comes for longer than it goes.
TEST_F(Hands, LeaveTheChoiceToTheComputerAtOnce) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000900}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    play.Tap(Tog_SystemSet02_BtnSystem02);
    play.Wait(0.5f);
    // The menu may still be coming in when the computer takes over, and nothing of it may be left
    // half a second later.
    EXPECT_EQ(0, CombineGroups(*screen().GetObject(Btn_Bottomset_BtnFight)).alpha);
}

// What had raised a side's limit is over, and what was above it is lost, whoever bore it.
TEST_F(Hands, SeeWhatTheirElementsStillHold) {
    StartQuest({30000900, 30000900}, 60);
    for (auto [id, text] : {std::pair(TeamId::Player, TxtLabel_Unit_Amount_1), {TeamId::Enemy, TxtLabel_Unit_Amount_2}}) {
        const auto& members = view().team(id).membersOnField;
        const Character& member = *members[0];
        const int panel = hud().GetPanel(member)->copy;
        Elements& pool = *member.GetElements();
        // The limit is raised by 2 and 12 is added, so the pool stands at 12. When the limit falls
        // again, the amount must be cut to 10.
        pool.ModifyAmountLimit(member.status->element, 2);
        pool.ModifyAmount(member.status->element, 12);
        hud().UpdateElementAmount(nullptr, member);
        EXPECT_EQ("12", play.Text(text, panel));
        pool.ModifyAmountLimit(member.status->element, -2);
        EffectStatusEffectEnd over;
        // The effect ends on another member than the one whose panel is read. The pool is shared
        // by the side, so every panel with that element has to be updated.
        over.target = members[1];
        hud().effectActivator().StatusEffectEnd(over);
        EXPECT_EQ("10", play.Text(text, panel));
    }
}

// A gauge tells of the one who stands there now.
TEST_F(Hands, SeeHowFarABlastIsCharged) {
    StartQuest({30000900}, 40);
    Character& enemy = *view().team(TeamId::Enemy).membersOnField[0];
    ASSERT_TRUE(enemy.elementBlast);
    // Sets the amount in the pool, lets the first enemy's panel read it and returns how far the
    // gauge is filled. The element counts from 1, as above.
    auto gauge = [&](Character* character, float amount) {
        character->GetElements()->amounts[size_t(character->status->element) - 1] = amount;
        auto& panel = static_cast<UI::EnemyCharacterPanel&>(*screen().enemyTeam->GetPanel(0));
        panel.UpdateWithCharacter(character, true);
        return screen().GetElement(Img_Enemyset_Charge, panel.copy).GetComponent<Image>()->fillAmount;
    };
    const float required = float(enemy.elementBlast->requiredElementAmount());
    // Half of what the blast needs fills half of the gauge, and the full amount fills it to 1.
    EXPECT_FLOAT_EQ(0.5f, gauge(&enemy, required / 2));
    EXPECT_FLOAT_EQ(1, gauge(&enemy, required));
    // The gauge is full, so the selection announces the blast. The enemy's panel must stay fully
    // visible meanwhile.
    screen().enemyTeam->BeginCommandSelection();
    play.Frame();
    EXPECT_EQ(1, CombineGroups(*screen().GetObject(AnimGrp_EnemySet_Enemyset, screen().enemyTeam->GetPanel(0)->copy)).alpha)
        << "it stays while its blast is announced";
    // The same amount with no blast to spend it on must leave the gauge empty. The blast is put
    // back afterwards, because the battle is still open.
    Skill* blast = std::exchange(enemy.elementBlast, nullptr);
    EXPECT_FLOAT_EQ(0, gauge(&enemy, required));
    enemy.elementBlast = blast;
}

TEST_F(Hands, SeeWhatAPartyBrings) {
    Start(MakeRandom(4));  // in an Ant course
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Picture("battle-ant");
    int due = 0;
    // Counts one up when it is called and gives back a callback that counts one down. It has to be
    // called at the moment of handing over, and ended is true once everything handed out has come
    // back.
    auto done = [&due] {
        ++due;
        return [&due] { --due; };
    };
    auto ended = [&] { return due == 0; };
    // The cards, the Zenbel and the bonus lie in scenes of their own, which must be there before
    // anything is shown in them.
    for (uint32_t scene : {SCENES::SymbolCard, SCENES::ZenbelSet, SCENES::BonusCardSet}) hud().LoadScene(scene, done());
    ASSERT_TRUE(play.Until(ended));

    for (TeamId side : {TeamId::Player, TeamId::Enemy})
        for (const Character* member : view().team(side).membersOnField) hud().AddSymbol(*member);
    ASSERT_TRUE(play.Until([&] { return !hud().AreSymbolsLoading(); }));
    // Its end is not waited for here. The first wait in the loop covers both this fade and the
    // slide.
    hud().FadeSymbols(true, done());
    for (TeamId side : {TeamId::Player, TeamId::Enemy}) {
        hud().SlideSymbols(true, side, done());
        ASSERT_TRUE(play.Until(ended));
        play.Sees(view().team(side).membersOnField[1]->memberData->soulSymbol->name());
        play.Picture(side == TeamId::Player ? "battle-symbols" : "battle-symbols-enemy");
        hud().SlideSymbols(false, side, done());
        ASSERT_TRUE(play.Until(ended));
    }
    hud().FadeSymbols(false, done());
    ASSERT_TRUE(play.Until(ended));

    hud().ShowZenbelActivation(*own().zenbelOnField);
    // This one takes no callback, so a fixed time has to do.
    play.Wait(0.5f);
    play.Picture("battle-zenbel");
    hud().HideZenbelActivation();
    hud().ShowBonus(own(), done());
    ASSERT_TRUE(play.Until(ended));
    play.Picture("battle-bonus");
    hud().HideBonus(done());
    EXPECT_TRUE(play.Until(ended));
}

TEST_F(Hands, SeeWhomTheyFightUntilItIsOver) {
    // The name has to be there before the battle opens.
    Global::localData().temporary->antEnemeyPlayerName = "Isolde";
    Start(MakeRandom(5));  // in the league
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Tap(Btn_Bottomset_BtnFight);
    Watch([this] { return view().stateId() == StateId::RunCommand; });
    play.Sees("Isolde");
    bool isHidden = false;
    // The name belongs to what is hidden along with the command buttons, so it stays through the
    // fight and goes only now.
    hud().HideWithCommandButtons([&] { isHidden = true; });
    ASSERT_TRUE(play.Until([&] { return isHidden; }));
    play.SeesNot("Isolde");
}

// A quest may let only one side fight, and says so.
TEST_F(Hands, ReadWhichSideMayFight) {
    for (const auto& [army, only, other] :
         {std::tuple(ArmyId::Law, "Law only", "Chaos only"), std::tuple(ArmyId::Chaos, "Chaos only", "Law only")}) {
        SetOwnParty(40);
        const auto setup = Data::Battle::Quest(77, {Wave({30000900}, 60)}, 0);
        // The restriction is added to the finished setup, before Start hands it over.
        setup->availableArmyId = army;
        Start(setup);
        ASSERT_TRUE(WaitsForChoice());
        play.Wait(0.5f);
        EXPECT_TRUE(play.Shows(only));
        EXPECT_FALSE(play.Shows(other));
        // The battle is closed at once, so that the next pass does not find the words of this one
        // on the screen.
        Global::sceneController().UnloadScene(SCENES::Battle, {}, true);
        ASSERT_TRUE(HasClosed());
    }
}

TEST_F(Hands, SeeWhatAGuildBrings) {
    Start(MakeRandom(3));  // in a guild war
    ASSERT_TRUE(WaitsForChoice());
    int due = 1;
    auto isDone = [&due] { return due == 0; };
    hud().LoadScene(SCENES::GranSkillDialog, [&] { --due; });
    ASSERT_TRUE(play.Until(isDone));
    for (TeamId side : {TeamId::Player, TeamId::Enemy}) {
        Team& team = view().team(side);
        // Each side gets its own skill by hand, 1 and 2, so the texts differ and the wrong side's
        // description would be noticed.
        team.granSkill = TeamBonus{.uid = side == TeamId::Player ? 1u : 2u};
        // Two are due, because both calls must answer, even though the second comes while the
        // first is still loading.
        due = 2;
        hud().ShowBonus(team, [&] { --due; });
        hud().ShowBonus(team, [&] { --due; });  // once more, before the first has come
        ASSERT_TRUE(play.Until(isDone));
        play.Sees(Data::GranSkill(team.granSkill->uid).description());
        play.Picture(side == TeamId::Player ? "battle-gran-skill" : "battle-gran-skill-enemy");
        due = 1;
        hud().HideBonus([&] { --due; });
        ASSERT_TRUE(play.Until(isDone));
        play.SeesNot(Data::GranSkill(team.granSkill->uid).description());
    }
}

TEST_F(Hands, SeeWhatFallsOutOfTheDead) {
    StartQuest({30000100}, 40);
    constexpr uint32_t MossClaw = 400000001, IronSword = 200000002;
    const auto getPicture = [this](int copy) { return screen().GetElement(SAtlas_Icon_Picture, copy).GetComponent<Image>()->sprite; };
    hud().PlayItemDrop(MossClaw, {2, 0, 0}, false);
    hud().PlayItemDrop(IronSword, {3, 0, 0}, false);
    // A thing that is not a piece is shown with its own picture, while the other gets the common
    // one.
    EXPECT_EQ(GetPicture("item/MossClaw"), getPicture(0));
    EXPECT_EQ(GetPicture("DropItem8_1"), getPicture(1)) << "a piece of it";
    play.Wait(0.3f);
    play.Picture("battle-drops");
    // Keeps the lowest opacity seen on any frame in which the item is active. A single frame of
    // fading would pull it below 1, which one look at the end could not show.
    float least = 1;  // it is seen all the way
    EXPECT_TRUE(play.Until(
        [&] {
            const SceneObject& item = *screen().GetObject(SAtlas_Icon_Picture, 0);
            if (item.IsActive()) least = std::min(least, CombineGroups(item).alpha);
            return !hud().IsItemDropPlaying();
        },
        600));
    EXPECT_EQ(least, 1);
    play.Sees("2");
}

TEST_F(Hands, ReadWhatBuffsMakeOfHitPoints) {
    StartQuest({30000900}, 60);
    Character& member = *own().membersOnField[0];
    const auto fill = [this](uint64_t gauge) { return screen().GetElement(gauge, 0).GetComponent<Image>()->fillAmount; };
    // The full width of the bar is the usual 1000 plus the buff. With +200, -300 and 450 points
    // that is 1200: 450 / 1200 = 0.375, and the limit is 900 / 1200 = 0.75. With +200 and 1100
    // points the usual part stops at 1000 / 1200 = 0.8333, and the buffed part reaches 1100 / 1200
    // = 0.9167.
    struct {
        int32_t buff, debuff, hp;
        float usual, all, limit;
    } const cases[] = {{200, 300, 450, 0.375f, 0.375f, 0.75f},
                       {200, 0, 1100, 0.8333f, 0.9167f, 1},
                       {0, 300, 350, 0.35f, 0.35f, 0.7f},
                       {0, 0, 500, 0.5f, 0.5f, 1}};
    for (const auto& one : cases) {
        SCOPED_TRACE("+" + std::to_string(one.buff) + " -" + std::to_string(one.debuff));
        StatusValue& value = *member.status->values.GetStatusValueIntByType(StatusType::HP);
        value = StatusValue(1000);
        // The debuff is kept as a negative number. UpdateValue has to follow, as the value is
        // worked out only then, and the hit points are set after it.
        value.valueAppendant = {.buffValue = one.buff, .debuffValue = -one.debuff};
        value.UpdateValue();
        member.status->hp = one.hp;
        hud().GetPanel(member)->UpdateHp();
        EXPECT_NEAR(one.usual, fill(Img_Gauge_HpBar_1), 0.001);
        EXPECT_NEAR(one.all, fill(Img_Gauge_HpBuff_1), 0.001);
        EXPECT_NEAR(one.limit, fill(Img_Gauge_HpLimit_1), 0.001);
    }
}

namespace {
template <class Kind>
struct Look : Kind {
    using Kind::Kind;
    // An effect that does nothing when it begins, so it can be hung on a member for its icon
    // alone.
    void BeginInternal() override {}
};
}  // namespace

// What is worst first, then what a course brings, and at the end that there is more.
TEST_F(Hands, SeeWhatBefellSomebodyInOrder) {
    StartQuest({30000900}, 60);
    Character& member = *own().membersOnField[0];
    auto& effects = member.status->effects();
    // What the battle has brought is removed, so the list holds only what is added here.
    effects.statusEffects.clear();
    std::vector<uint32_t> kinds;
    const auto icon = [](uint32_t kind) { return std::string(RowOrEmpty(Accessor::StatusEffect, kind).iconSpriteName); };
    // Takes one kind for each different icon and leaves out those without one. Otherwise two kinds
    // could look alike, and a wrong order would pass unnoticed.
    for (const STATUSEFFECT& row : Accessor::StatusEffect)
        if (std::ranges::none_of(kinds, [&](uint32_t kind) { return icon(kind) == row.iconSpriteName.View(); }) &&
            !row.iconSpriteName.empty())
            kinds.push_back(row.uid);
    ASSERT_GE(kinds.size(), 6u);
    // A limit above 1 is what makes an effect stack. Effects with the limit 1 are left as they
    // are.
    const auto add = [&](uint32_t kind, int count, int limit) {
        for (int i = 0; i < count; ++i) {
            StatusEffect* effect = view().arena.New<Look<StatusEffect>>(kind, &member);
            effect->enabled = true;
            if (limit > 1) effect->SetOverlappable(limit);
            effects.statusEffects.push_back(effect);
        }
    };
    // Three of at most five become one icon with the number 3.
    add(kinds[1], 3, 5);
    add(kinds[2], 2, 4);  // too few to be counted: one icon each
    add(kinds[3], 1, 1);
    add(kinds[4], 1, 1);
    effects.badCondition = view().arena.New<Look<BadCondition>>(kinds[5], &member, BadConditionType(1));
    effects.badCondition->enabled = true;
    member.data->buff.zenbel.isValid = true;
    member.data->buff.zenbel.rate = 99;

    std::string shown;
    // Writes one line for each icon, with the number behind it where there is one, so order and
    // counters are compared in a single text.
    for (const UI::DataBuff& buff : UI::GenerateBuffList(member))
        shown += buff.GetSpriteName() + (buff.isCounterEnabled() ? " " + std::to_string(buff.overlapCount) : "") + "\n";
    EXPECT_EQ(icon(kinds[5]) + "\n" + Orvane::UI::Utility::GetTextureSpriteName(24003) + "\n" + icon(kinds[1]) + " 3\n" + icon(kinds[2]) +
                  "\n" + icon(kinds[2]) + "\n" + icon(kinds[3]) + "\n" + icon(kinds[4]) + "\n",
              shown);
    hud().GetPanel(member)->UpdateStatus();
    play.Frames(2);
    play.Picture("battle-icons");
    EXPECT_EQ("3", play.Text(TxtLabel_Buff3_Count_1, 0));
    // The list has 7 entries: the bad condition, the course, one counted stack, two single icons
    // of the next kind and one of each of the last two. There are 6 places, so the last one stands
    // for the rest.
    EXPECT_TRUE(screen().GetElement(SAtlas_Buffs_Buff6, 0).GetSceneObject()->IsActive()) << "it says that there are more";
    // The made-up effects are taken off again before the battle closes.
    effects.badCondition = nullptr;
    effects.statusEffects.clear();
}

TEST_F(Hands, HearWhichWaveComes) {
    StartQuest({30000900}, 60);
    for (int wave : {1, 2, 3}) {
        hud().PlayWave(wave, 4, {});
        play.Wait(0.5f);
        // Each wave is announced half a second after the one before, so the text of the earlier
        // one must have been replaced and not merely covered.
        for (int number : {1, 2, 3}) EXPECT_EQ(number == wave, play.Shows("\"Wave " + std::to_string(number) + "\"")) << play.Screen();
    }
}

// The league's battles are decided by who has more left when the time is up.
TEST_F(Hands, CountWhoIsLeft) {
    Start(MakeRandom(23));
    ASSERT_TRUE(WaitsForChoice());
    // Ends after six turns, or earlier when the battle is over and no further choice comes.
    for (int turn = 0; turn < 6 && !HasFailure() && WaitsForChoice(); ++turn) {
        play.Wait(1);
        EXPECT_EQ(std::to_string(own().GetNumberOfSurvivors()), play.Text(TxtLabel_Versus_OwnNumber)) << "turn " << turn;
        EXPECT_EQ(std::to_string(view().team(TeamId::Enemy).GetNumberOfSurvivors()), play.Text(TxtLabel_Versus_TheirNumber))
            << "turn " << turn;
        // Automatic play is off in these tests, so the skills are picked once for this turn before
        // the fight begins.
        hud().commandSelection->SelectSkillByAI();
        play.Tap(Btn_Bottomset_BtnFight);
        play.Wait(0.5f);
    }
}

// Whoever had fallen before the battle was resumed has no mark, until they rise.
TEST_F(Hands, MarkWhoRisesAgain) {
    Start(MakeRandom(23));
    ASSERT_TRUE(WaitsForChoice());
    // The state is changed on the actor, which is what the marks go by, and not in the model.
    const auto& fallen = BattleDirection::Instance()->actorContainer->GetActorsOnField(TeamId::Player)[0];
    auto countMarks = [&] {
        int count = 0;
        for (uint64_t mark : {AnimGrp_OwnMarks_Mark1, AnimGrp_OwnMarks_Mark2, AnimGrp_OwnMarks_Mark3, AnimGrp_OwnMarks_Mark4,
                              AnimGrp_OwnMarks_Mark5, AnimGrp_OwnMarks_Mark6, AnimGrp_OwnMarks_Mark7, AnimGrp_OwnMarks_Mark8})
            count += screen().GetElement(mark).GetSceneObject()->IsActive();
        return count;
    };
    const int all = countMarks();
    fallen->isDead = true;
    // Setting up with a fallen member stands for a resumed battle: that member gets no mark. When
    // it rises, UpdateCounter alone has to bring the mark back.
    screen().antStatus->Initialize();
    EXPECT_EQ(countMarks(), all - 1);
    fallen->isDead = false;
    screen().antStatus->UpdateCounter();
    EXPECT_EQ(countMarks(), all);
}

// Who fights whom stands below whatever is read about skills and blows.
TEST_F(Hands, ReadEveryCardInTheLeague) {
    Start(Data::Battle::Rod(5, PartyOf<NwoRodParty, NwoRodPartyMember>(40), PartyOf<NwoRodParty, NwoRodPartyMember>(40), 1, 9, true));
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(0.5f);
    const Canvas &names = *screen().GetObject(AnimGrp_uiBattleAnt_Versus)->GetAbove<Canvas>(),
                 &cards = *screen().GetObject(AnimGrp_uiBattle02_SkillDetail)->GetAbove<Canvas>();
    // A canvas with the higher order is drawn later. Where the orders are equal, the place among
    // the siblings decides, so both are compared.
    EXPECT_TRUE(names.order < cards.order ||
                (names.order == cards.order && names.GetSceneObject()->GetSiblingIndex() < cards.GetSceneObject()->GetSiblingIndex()));
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    hud().PlayTotalDamage(1234, {});
    play.Wait(0.5f);
    play.Picture("battle-league");
}

TEST_F(Hands, SeeHowFarARushIsCharged) {
    StartQuest({30000900}, 60);
    // The 0 comes last, after 3, so the stars also have to go out again.
    for (int level : {1, 2, 3, 0}) {
        own().reverseRushes.level = level;
        screen().commandMenu->OnBeginCommandSelection();
        play.Wait(0.5f);
        int lit = 0;
        // A star counts as lit above an opacity of 0.9. The half second before gives it time to
        // get there.
        for (const SceneObject* star : screen().GetObject(CanvasGroup_BtnChangeAttack_LvSet)->GetChildren())
            lit += star->Get<Image>()->color.a > 0.9f;
        EXPECT_EQ(level, lit);
    }
}

TEST_F(Hands, SeeAGiantCrossItsLine) {
    Start(Data::Battle::Raid(5, Giant(50001400, 20)));
    ASSERT_TRUE(WaitsForChoice());
    const UI::CharacterPanel& panel = *hud().GetPanel(*view().team(TeamId::Enemy).membersOnField[0]);
    const SceneObject& mark = *screen().GetObject(Node_Gauge_Line_2, panel.copy)->GetChildren().at(0);
    // Measured in the world, so a change of scale counts wherever above the mark it is made.
    const auto size = [&] { return mark.GetWorldMatrix().TransformVector({0, 1, 0}).Length(); };
    const float before = size();
    panel.OverGLine(false);
    play.Frames(4);
    // Four frames after the line is crossed the mark must have grown by more than a twentieth.
    EXPECT_GT(size(), 1.05f * before);
}

TEST_F(Hands, SeeWhetherTheComputerPlays) {
    StartQuest({30000900}, 60);
    const auto look = [this] { return screen().GetElement(Tog_SystemSet02_BtnSystem02).GetComponent<Image>()->sprite; };
    const auto off = look();
    for (bool isOn : {true, false}) {
        play.Tap(Tog_SystemSet02_BtnSystem02);
        play.Wait(0.5f);
        EXPECT_EQ(isOn, hud().isAutomatic());
    }
    // Switched on and off once, the button must have its first picture again.
    EXPECT_EQ(off, look());
}

// Whatever is on its way when a battle closes has nobody to come to.
TEST_F(Hands, LeaveWhileSomethingIsOnItsWay) {
    for (uint64_t button : {Btn_SystemSet02_BtnSystem01, Btn_Bottomset_BtnChangeAttack})
        for (int frames : {0, 2}) {
            SCOPED_TRACE(std::to_string(frames) + " frames");
            StartQuest({30000900}, 60);
            own().reverseRushes.level = 2;
            screen().commandMenu->SetInteractable(true);
            play.Tap(button);
            play.Frames(frames);
            Global::sceneController().UnloadScene(SCENES::Battle, {}, true);
            ASSERT_TRUE(HasClosed());
        }
}

// Between two touches it only looks whether there is something to do.
TEST_F(Hands, LeaveAnIdleHudInPeace) {
    StartQuest({30000900}, 60);
    // Gives everything that comes in at the start time to end, since only the idle state is
    // measured.
    play.Wait(3);
    // Counted for this thread alone, as others may allocate meanwhile. Both variables are static
    // because the hooks are plain function pointers and cannot capture anything.
    static thread_local bool isCounting = false;
    static int allocations = 0;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { allocations += isCounting; }, [](const volatile void*) {});
    isCounting = true;
    for (int frame = 0; frame < 100; ++frame) screen().UpdateParts(1 / 60.0f);
    // Switched off before the check, which may allocate something itself.
    isCounting = false;
    EXPECT_EQ(0, allocations);
}

TEST(MorvaAppearance, TellsWhoComes) {
    Play play({"CommonDialog"});
    Global::sceneController().LoadSceneAdditive(SCENES::MorvaAppearance);
    // The script is looked up and used right away, so the scene has to be complete first.
    ASSERT_TRUE(play.Until([] { return Global::sceneController().IsLoadComplete(SCENES::MorvaAppearance, true); }));
    auto& screen = *Global::sceneController().FindSceneBase<MorvaAppearanceSceneScript>(SCENES::MorvaAppearance);
    int shown = 0, hidden = 0;
    screen.SetOnHideCallback(Owner::Nobody(), [&] { ++hidden; });
    screen.Play(Data::Character(50001600, 1, 1, 0), true, Owner::Nobody(), [&] { ++shown; });
    EXPECT_TRUE(play.Until([&] { return shown == 1; }));
    play.Picture("giant-emblem");
    screen.Open();
    screen.ShowName();
    play.Wait(1);
    play.Picture("giant-name");
    screen.Hide();
    // The screen is already hiding when the skip arrives. The callback must run once and not
    // twice, or whoever waits for it would go on two times.
    screen.Skip();  // a touch in the last moment
    play.Wait(1);
    EXPECT_EQ(1, hidden);
}

}  // namespace Orvane::Battle
