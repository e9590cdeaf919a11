// The First Mountain is not felled: he goes at the star on his gauge.
#include "SampleGame.h"
#include "battle/PlayedByComputer.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Command.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "tables/Quest.h"

namespace Orvane::Battle {

TEST_F(SampleGame, TheFirstMountainGoesAtTheStarOnHisGauge) {
    constexpr uint32_t Mountain = 12020200;
    play.server.Change([](Sample::Game& game) {
        ApiUserLogin::Replace& mia = game.players.front().state;
        mia.quest_list.clear();
        // Counts all other story quests as cleared once, so that this one is open whatever comes
        // before it.
        for (const QUEST& quest : Accessor::Quest)
            if (quest.questType == QUESTENUMERATION::TypeStory && quest.uid != Mountain)
                mia.quest_list.push_back({.quest_id = int32_t(quest.uid), .clear_count = 1});
        for (NwoCharacter& unit : mia.char_list) unit.level = 20;
    });
    const Data::Party& party = *Global::localData().parties.at(0);
    ApiQuestMorvastart start;
    start.request.quest_id = int32_t(Mountain);
    start.request.side_priority = 1;
    // The stamina sent is the cost in the quest's own table row.
    start.request.use_stamina = int32_t(RowOrEmpty(Accessor::Quest, Mountain).conditions[0].num);
    start.request.law_party_character_uid_list = party.sides[0].CreateServerIdList(true);
    start.request.chaos_party_character_uid_list = party.sides[1].CreateServerIdList(true);
    ASSERT_EQ(Send(start), 0);

    const auto& reply = start.response->replace;
    // The battle is built from the server's reply, and the data must be in place before the battle
    // is opened.
    Global::SetBattleData(Data::Battle::MorvaQuest(uint32_t(reply.battle_id), reply.battle_wave, 0, reply.battle_morva_data));
    BattleRoot battle;
    const auto simulator = OpenBattle(battle);
    Character& mountain = *battle.model->team(TeamId::Enemy).members.front();
    const int32_t whole = mountain.status->hp;
    Command blow(StateId::RunCommand);
    // A blow worth his whole health would fell anyone else.
    mountain.TakeDamage(whole, nullptr, nullptr, &blow, AttackEffectivity::Normal, false);
    // Reads what the blow left him and restores his full health in the same step, so that the
    // battle begins unspoilt.
    EXPECT_GT(std::exchange(mountain.status->hp, whole), 0) << "felled by one blow";
    while (simulator->state == StateId::SelectCommand && battle.model->progress->turnCount < 100) PlayTurn(battle, *simulator);
    // The player wins although he is alive: it is enough that his health has sunk below the line
    // on the gauge.
    EXPECT_EQ(simulator->state, StateId::Win);
    EXPECT_TRUE(mountain.IsAlive());
    EXPECT_LT(mountain.status->hp, mountain.morvaPart->data->gLineHp);

    // His goals can be met although he leaves so early.
    int64_t most = mountain.status->hpMax() - mountain.morvaPart->data->gLineHp;
    // He yields only the health above his line, while the other members, from the second on, can
    // be beaten down completely. The sum is the most damage the battle allows.
    for (const Character* arm : std::span(battle.model->team(TeamId::Enemy).members).subspan(1)) most += arm->status->hpMax();
    // A goal for total damage has to lie below that sum; goals of other categories are passed
    // over.
    for (const auto& goal : RowOrEmpty(Accessor::QuestMissionSet, RowOrEmpty(Accessor::Quest, Mountain).missionSet).missionSet)
        if (const QUESTMISSION& mission = RowOrEmpty(Accessor::QuestMission, goal.mission);
            mission.category == QUESTMISSIONCATEGORY::OverTotalDamage)
            EXPECT_LT(mission.parameters[0], most);
}

}  // namespace Orvane::Battle
