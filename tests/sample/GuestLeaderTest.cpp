/*
 * Asks the server for the battle of one quest and checks the Morva it answers with against a
 * forecast made on the client's side. The quest row names the guest, a neutral character is the
 * only other fighter, and both go into the request and the forecast alike. The giant must have the
 * guest's Morva as its core, and its values must lie within the forecast's bounds.
 */
#include "SampleGame.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MorvaForecast.h"
#include "data/PartyMember.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/System.h"

using namespace Orvane;

static constexpr int32_t Learnt = SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav;

// Also when nobody else stands on the guest's side, and the player's own Rerirav has learnt to become another Morva.
TEST_F(SampleGame, AGuestLeadsTheMorvaThatWasForetold) {
    play.server.Change([](Sample::Game& game) {
        auto& mia = game.players.front().state;
        mia.release_id_list.push_back(Learnt);
        // Without a record of the quest the player counts as not having played it yet.
        std::erase_if(mia.quest_list, [](const NwoQuestInfo& quest) { return quest.quest_id == int32_t(QUEST::QuestFirstTransformMorva); });
    });
    session.release_id_list.push_back(Learnt);
    const QUEST& quest = RowOrEmpty(Accessor::Quest, QUEST::QuestFirstTransformMorva);
    Data::PartyMember guest;
    guest.ApplyQuestNPCCharacter(quest.transformMorvaNpcId);
    const auto other = std::ranges::find_if(Global::localData().characters, [](const auto& known) {
                           return known.second->armyId() == ArmyId::Neutral;
                       })->second;

    ApiQuestMorvastart start;
    start.request.quest_id = int32_t(quest.uid);
    start.request.side_priority = 1;
    // Four zeros leave the law side without anyone of the player's, which is the case under test.
    start.request.law_party_character_uid_list = {0, 0, 0, 0};
    start.request.chaos_party_character_uid_list = {other->serverId, 0, 0, 0};
    start.request.use_stamina = int32_t(quest.conditions[0].num);
    ASSERT_EQ(Send(start), 0);
    const NwoMorvaDetailInfo& giant = start.response->replace.battle_morva_data;
    EXPECT_EQ(giant.main_core_param.character_id, int32_t(RowOrEmpty(Accessor::Morva, guest.character->morvaId()).baseCharacterUid));
    const Data::MorvaForecast forecast({guest.character}, {other}, *guest.character);
    // The order of these seven values must match that of forecast.lowest and forecast.highest,
    // since the loop compares them by index alone.
    const Data::MorvaForecast::Values values{giant.main_core_param.max_hp,     giant.main_core_param.attack,
                                             giant.main_core_param.defense,    giant.main_core_param.elementPower,
                                             giant.main_core_param.agility,    giant.sub_law_core_param.max_hp,
                                             giant.sub_chaos_core_param.max_hp};
    for (size_t i = 0; i < values.size(); ++i) {
        EXPECT_GE(values[i], forecast.lowest[i]) << "value " << i;
        EXPECT_LE(values[i], forecast.highest[i]) << "value " << i;
    }
}
