#include "ShownBattle.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/TeamViews.h"
#include "data/LocalSave.h"
#include "scenes/BattleDetails.h"
#include "scenes/BattleUI.h"

namespace Orvane::Battle {

using namespace UIElement::BattleUI;

class Hands : public ShownBattle {
protected:
    Hands() { Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false); }
    UI::Controller& hud() const { return static_cast<UI::Controller&>(*view().hud); }
    bool WaitsForChoice() {
        return play.Until([this] { return IsFighting() && view().stateId() == StateId::SelectCommand && hud().commandSelection->isVisible; }, 6000);
    }
};

TEST_F(Hands, LeadABattle) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000100}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Picture("battle-choice");
    Team& side = view().team(TeamId::Player);

    play.Tap(Btn_Enemyset_Detail, 2);  // two enemies fill their places from the right
    EXPECT_TRUE(side.isTargetSelected && side.targetEnemyIndex == 0);
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    EXPECT_TRUE(side.membersOnField[0]->skills[1]->isSelected());
    play.Picture("battle-chosen");

    const int turn = view().progress->turnCount;
    play.Tap(Btn_Bottomset_BtnFight);
    hud().commandSelection->EndSelection();  // a second tap changes nothing
    play.Wait(1.5f);
    play.Picture("battle-fight");
    ASSERT_TRUE(WaitsForChoice());
    EXPECT_EQ(view().progress->turnCount, turn + 1);

    play.Tap(Tog_SystemSet02_BtnSystem02);  // from now on the computer plays
    Watch();
}

TEST_F(Hands, AskWhatSomebodyCanDo) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(79, {Wave({30000100, 30000100}, 60)}, 0));
    ASSERT_TRUE(WaitsForChoice());
    play.Wait(1);
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    play.Sees("Target:");
    play.Wait(0.5f);
    play.Picture("battle-skill");
    play.SeesNot("Target:");

    const SceneObject* button = hud().sceneScript->GetObject(Btn_PositionAttack1_BtnAttack1, 1);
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
    play.Hold(Btn_Enemyset_Detail, 1, 2);
    play.Sees(view().team(TeamId::Enemy).membersOnField[0]->name());
    EXPECT_FALSE(play.Shows("Symbols")) << "enemies keep their secrets";
    play.Picture("battle-details-enemy");
    play.Back();
    EXPECT_TRUE(WaitsForChoice());
}

TEST_F(Hands, KnowTheirGiantPartByPart) {
    Start(Data::Battle::MorvaQuest(80, {Wave({50001400, 50001401, 50001402}, 30)}, 0, Giant(50001500, 40)));
    ASSERT_TRUE(WaitsForChoice());
    const Team& giant = view().team(TeamId::Player);
    ASSERT_GT(giant.morva->parts.size(), 1u);
    const auto getLastSkill = [&](size_t part) { return giant.morva->parts[part]->character.skills.back()->data.name(); };
    constexpr int MainPart = 4;  // behind the places of a party
    play.Hold(Btn_Playerset02_Detail, 1, MainPart);
    play.Sees("Status");
    play.Sees(getLastSkill(0));
    play.Wait(0.5f);
    play.Picture("battle-details-giant");
    EXPECT_FALSE(play.Shows("Symbols")) << "giants wear none";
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
    KillAndResume();  // whatever was about to appear has gone with the battle
    ASSERT_TRUE(WaitsForChoice());
    while (IsFighting() && view().progress->waveIndex == 0) {
        play.Tap(Btn_Bottomset_BtnFight);
        ASSERT_TRUE(WaitsForChoice());
    }
    const Character* enemy = view().team(TeamId::Enemy).membersOnField.at(0);
    EXPECT_EQ(hud().GetPanel(*enemy), hud().sceneScript->enemyTeam->GetPanel(0));
    play.Sees(enemy->name());
}

}  // namespace Orvane::Battle
