// What symbols and Zenbel promise to bring is brought, in every mode alike.
#include "sample/GainBoost.h"

#include "SampleGame.h"
#include "data/Character.h"
#include "data/CharacterTimeLimitedBoost.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/SymbolUtility.h"
#include "net/api/Home.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "sample/Courses.h"
#include "sample/Game.h"
#include "tables/Character.h"
#include "tables/Factor.h"

using namespace Orvane;

namespace {

// Plays the same quest and the same raid with a plain player and with one whose symbols and Zenbel
// promise more, and compares what comes in. Begin makes a new client and server each time, Dress
// changes the player before signing in, and WinQuest and StrikeGiant return the sums. Other tests
// hold the client's announced numbers against the server's own. The clock stands still, so that
// both runs meet the same events.
constexpr uint32_t HarvestMoon = 300000008, GoodTeacher = 12, GoodCompany = 13;

// Turns every symbol whose id begins with 3 into the same one and gives the first Zenbel two
// abilities. The Zenbel must also be put into the party, since the bonus is asked for by party.
void Dress(Sample::Player& mia) {
    for (NwoSymbol& symbol : mia.state.symbol_list)
        if (symbol.symbol_id / 100000000 == 3) symbol.symbol_id = HarvestMoon;
    mia.state.zenbel_list.at(0).equip_ability_list = {{.ability_id = GoodTeacher, .value = 15}, {.ability_id = GoodCompany, .value = 15}};
    mia.state.party_list.at(0).law_zenbel = mia.state.zenbel_list[0].zenbel_id;
}

struct GainBoost : testing::Test {
    struct Gained {
        int64_t experience = 0, bond = 0, points = 0;
    };

    GainBoost() { Clock::StopAt(1'767'225'600); }
    // The old client has to be gone before a new one is made, hence the nullptr first. The
    // furnishing is handed over before SignIn, which is when the player comes into being.
    void Begin(bool isDressed) {
        play = nullptr;  // one client at a time
        play = std::make_unique<Play>(std::vector<std::string>{"Loading"});
        if (isDressed) play->furnish = [](Sample::Player& mia, Sample::Gains&) { Dress(mia); };
        play->SignIn();
    }
    // Experience is the total that the changed characters have now, not what they gained. Two sums
    // can therefore be compared only if both players began alike, as they do after Begin.
    template <class Reply>
    static Gained Sum(const Reply& reply) {
        Gained gained;
        for (const NwoCharacter& unit : reply.update.character_list) gained.experience += unit.total_exp;
        for (const NwoCharacterGetBondPoint& bond : reply.replace.character_get_bond_point_list) gained.bond += bond.bond_point;
        return gained;
    }
    // The log is empty and only marked as present, so no battle has to be played for the reward.
    Gained WinQuest() {
        ApiQuestStart start;
        start.request = {.quest_id = 11020300, .party_no = 1, .use_stamina = 9, .start_side_priority = 1};
        EXPECT_EQ(Send(*play, start), 0);
        ApiQuestFinish finish;
        finish.request.battle_id = start.response->replace.battle_id;
        finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
        EXPECT_EQ(Send(*play, finish), 0);
        return Sum(*finish.response);
    }
    Gained StrikeGiant() {
        ApiRaidGeteventinfo info;
        EXPECT_EQ(Send(*play, info), 0);
        // The giant exists only once the event's info has been asked for, so its level is set
        // after that and before the battle starts.
        play->server.Change([](Sample::Game& game) { game.players.front().raids.entries.back().level = 5; });  // as strong each time
        ApiRaidBattlestart start;
        start.request = {
            .morva_id = info.response->replace.normal_morva_list.at(0).morva_id, .attack_type = 1, .party_no = 1, .start_side_priority = 1};
        EXPECT_EQ(Send(*play, start), 0);
        ApiRaidBattlefinish finish;
        finish.request.main_core_damage = 1000;
        EXPECT_EQ(Send(*play, finish), 0);
        Gained gained = Sum(*finish.response);
        gained.points = finish.response->replace.bonus_score;
        return gained;
    }

    std::unique_ptr<Play> play;
};

}  // namespace

TEST_F(GainBoost, BringsWhatThePartyScreenSays) {
    Begin(true);
    for (uint32_t category : {FACTORCATEGORY::AntCoinGainRateBoost, FACTORCATEGORY::RaidScoreGainRateBoost}) {
        // The server reckons in tenths of the client's unit: 15 on the screen must be 150 there.
        const int32_t told = SymbolUtility::GetRewardBonusEffect(Data::LocalData::Instance().parties.at(0).get(), category);
        EXPECT_GT(told, 0);
        play->server.Change([&](Sample::Game& game) { EXPECT_EQ(Sample::GetGainBoost(game.players.front(), 1, category), told * 10); });
    }
    // Fifteen days in seconds. The same party then gets nothing more for raid points.
    Clock::Advance(15 * 86400);
    play->server.Change([](Sample::Game& game) {
        EXPECT_EQ(Sample::GetGainBoost(game.players.front(), 1, FACTORCATEGORY::RaidScoreGainRateBoost), 0)
            << "until the next fair has been told";
    });
}

TEST_F(GainBoost, CountsInQuestsAndRaids) {
    Begin(false);
    // Quest first and raid second, in the same order as for the dressed player below, so that both
    // carry the same history into the raid.
    const Gained quest = WinQuest(), raid = StrikeGiant();
    EXPECT_EQ(raid.points, 0);
    Begin(true);
    const Gained betterQuest = WinQuest(), betterRaid = StrikeGiant();
    EXPECT_GT(betterQuest.experience, quest.experience);
    EXPECT_GT(betterQuest.bond, quest.bond);
    EXPECT_GT(betterRaid.experience, raid.experience);
    EXPECT_GT(betterRaid.bond, raid.bond);
    EXPECT_GT(betterRaid.points, 0);
}

TEST_F(GainBoost, AFavouriteOfTheFairBringsAsManyTokensAsItSays) {
    constexpr int32_t Fair = 60000101, Dessa = 10000600;
    play = std::make_unique<Play>(std::vector<std::string>{"Loading"});
    play->furnish = [](Sample::Player& mia, Sample::Gains&) {  // one Dessa among others
        // Only kinds are exchanged and ids stay, so the party still points to the same units: its
        // first place in Law becomes Dessa, and all others become somebody whom the fair does not
        // favour.
        const int32_t first = mia.state.party_list.at(0).law.at(0).user_character_id;
        for (NwoCharacter& unit : mia.state.char_list) unit.char_id = unit.id == first ? Dessa : CHARACTER::Corvessin;
    };
    play->SignIn();
    ApiQuestStart start;
    start.request = {.quest_id = Fair, .party_no = 1, .use_stamina = 6, .start_side_priority = 1};
    ASSERT_EQ(Send(*play, start), 0);
    ApiQuestFinish finish;
    finish.request.battle_id = start.response->replace.battle_id;
    finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
    ASSERT_EQ(Send(*play, finish), 0);
    const auto& more = finish.response->replace.boost_item_list;
    // Exactly one entry, as there is one favourite in the party.
    ASSERT_EQ(more.size(), 1u);

    ApiHomeNotice news;
    ASSERT_EQ(Send(*play, news), 0);
    const auto dessa =
        std::ranges::find(Data::LocalData::Instance().characters, Dessa, [](const auto& one) { return int32_t(one.second->uid); })->second;
    Data::CharacterTimeLimitedBoost favour;
    favour.eventCharacterGrowrhId = DataUtility::GetBonusIconVisible(dessa->baseId(), 0).growthId;
    const std::string promise = favour.GetAbilityDescription(*dessa);
    // The number that the server paid must stand in the client's text: for 3 tokens it looks for
    // "3 more tokens".
    EXPECT_NE(promise.find(std::to_string(more[0].num) + " more tokens"), promise.npos) << promise;
}
