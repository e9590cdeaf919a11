/*
 * Fights once with a giant on the player's side and once against it, and waits for a choice of
 * commands at which it has changed its mode. After a picture the battle is killed, resumed and
 * watched until it closes.
 */
#include "ShownBattle.h"

#include "battle/actors/Character.h"
#include "battle/actors/StatusEffectContainer.h"
#include "battle/actors/Team.h"
#include "sample/Morva.h"
#include "tables/Morva.h"

namespace Orvane::Battle {

TEST_F(ShownBattle, AGiantMayTurnAndStillAgrees) {
    SetOwnParty(20);
    for (const bool isOwn : {true, false}) {
        const NwoMorvaDetailInfo orvela = Sample::MakeMorva(MORVA::Orvela, 30);
        if (isOwn) Start(Data::Battle::MorvaQuest(81, {Wave({50001500, 50001501, 50001502}, 40)}, 0, orvela));
        else Start(Data::Battle::Raid(83, orvela));
        int turned = 0;
        Watch([&] {
            if (!IsFighting()) return false;
            const Team& team = view().team(isOwn ? TeamId::Player : TeamId::Enemy);
            if (team.membersOnField.empty() || view().stateId() != StateId::SelectCommand) return false;
            // The count rises only in mode 1, from 0 to 1, which ends the watch; it stays 0 when
            // the giant never turned.
            return team.membersOnField[0]->status->effects().modeIndex == 1 && ++turned == 1;
        });
        EXPECT_GT(turned, 0) << isOwn << Visited();
        play.Picture(isOwn ? "turned-own" : "turned-enemy");
        KillAndResume();
        Watch();
        EXPECT_TRUE(HasClosed());
    }
}

}  // namespace Orvane::Battle
