// Whom an event makes stronger counts for more before its battles, and in them.
#include "SampleGame.h"
#include "data/CharacterTimeLimitedBoost.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/api/Home.h"
#include "sample/Game.h"
#include "sample/Morva.h"
#include "sample/Tables.h"
#include "tables/Character.h"

using namespace Orvane;

// Checks one event from three sides: the special strength that the client reckons for a party, the
// boost it can look up right after login, and the attack of the giant that the server makes. Each
// time a quest of the event is set against the usual case, and only characters of the one line may
// gain.
static constexpr uint32_t HighWater = 60000901, Hathra = 100009;

TEST_F(SampleGame, FavouritesOfAnEventAreWorthMoreThere) {
    ApiHomeNotice news;
    EXPECT_EQ(Send(news), 0);  // which events there are
    auto& local = Data::LocalData::Instance();
    // Puts each character alone into a new party, so that no bonus can hide behind another's, and
    // adds up what they get.
    auto worth = [&](uint32_t quest) {
        local.temporary->SetCurrentSelectedQuestId(quest);
        uint32_t sum = 0;
        for (const auto& [id, unit] : local.characters) {
            Data::Party party;
            party.sides[0].memberData[0]->character = unit;
            const uint32_t special = DataUtility::GetSpecialStrengthFromParty(party, quest, true);
            EXPECT_EQ(special != 0, quest == HighWater && unit->baseId() == Hathra) << unit->name();
            sum += special;
        }
        return sum;
    };
    // 75 + 60 + 30 + 10 = 175, and the division leaves no rest.
    EXPECT_EQ(worth(HighWater), 300u / 4 + 60 + 30 + 10);
    EXPECT_EQ(worth(11020300), 0u);
}

// Whoever comes back into a battle has not been at home, where the news are told.
TEST_F(SampleGame, FavouritesOfAnEventAreKnownFromTheLoginOn) {
    EXPECT_NE(Data::CharacterTimeLimitedBoost(Hathra, HighWater).eventCharacterGrowrhId, 0u);
}

TEST_F(SampleGame, FavouritesOfAnEventMakeItsGiantStronger) {
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& mia = game.players.front();
        for (const NwoCharacter& unit : mia.state.char_list) {
            Sample::OpenBattle battle;
            battle.side = 1;
            battle.law = {unit.id};
            // Taken before the quest is set; unit and side stay the same, so only the event can
            // make the difference. The line is compared, not the single form.
            const int32_t usual = Sample::MakeMorva(mia, battle).main_core_param.attack;
            battle.quest = HighWater;
            const uint32_t line = Sample::Row(Accessor::Character, uint32_t(unit.char_id)).baseId;
            EXPECT_EQ(Sample::MakeMorva(mia, battle).main_core_param.attack > usual, line == Hathra) << unit.char_id;
        }
    });
}
