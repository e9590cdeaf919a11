/*
 * Plays quests through the client's requests against the sample server and checks the replies, the
 * player's session and the prices paid. A typical test sends a start, takes battle_id from its
 * answer and sends a finish with that id, so the finish depends on a start that succeeded. Tests
 * reach into the server's state with play.server.Change, mostly to open a quest or refill stamina,
 * and move Clock to cross the end of a season. A few read the game's tables alone or call the
 * server's own functions. The test of restarts runs on a server of its own, since it must replace
 * it halfway.
 */
#include "sample/Quests.h"
#include "SampleGame.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "sample/Morva.h"
#include "sample/Tables.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"

#include <httplib.h>

using namespace Orvane;

namespace {

// The ids are shared by several tests. As a struct its members are public, and Start is static, so
// the plain TEST of restarts below can use Start and Bridge without being one of these tests.
struct SampleQuests : SampleGame {
    static constexpr int32_t Bridge = 11020300, Inn = 11020400, Spent = 11020200, FirstOfTwo = 12010100, Hunt = 20000101, Walk = 60010100;
    static constexpr int32_t Tower = 140000101, SecondFloor = 140000201;

    // Builds the request but does not send it. The caller names the price in stamina because the
    // server compares it with its own: Bridge costs 9, and both 8 and 10 are refused.
    static ApiQuestStart Start(int32_t quest, int32_t stamina) {
        ApiQuestStart start;
        start.request.quest_id = quest;
        start.request.party_no = 1;
        start.request.start_side_priority = 1;
        start.request.use_stamina = stamina;
        return start;
    }
    // Sends the least that counts as a fought battle: a log marked present at both levels, won on
    // turn 5. The caller owns the finish, so the reply can be read afterwards and the same object
    // can be sent again with another battle id.
    int32_t Finish(ApiQuestFinish& finish, uint32_t battle) {
        finish.request.battle_id = battle;
        finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
        finish.request.battle_log.battle_base.last_turn = 5;
        return Send(finish);
    }
};

}  // namespace

// Follows one story quest through payment, victory and unlocking, then tries to collect and to
// play it a second time.
TEST_F(SampleQuests, AVictoryIsPaidOnceAndOpensTheNextQuest) {
    const int32_t stamina = Global::localData().GetCurrentStamina();
    ApiQuestStart start = Start(Bridge, 9);
    ASSERT_EQ(Send(start), 0);
    EXPECT_EQ(Global::localData().GetCurrentStamina(), stamina - 9);
    EXPECT_EQ(start.response->replace.battle_wave.size(), 2u);
    EXPECT_EQ(start.response->replace.last_play_quest_id_list[QUESTENUMERATION::TypeStory], Bridge);

    ApiQuestFinish finish;
    // An unknown battle gets the same code as one that was already finished. It is sent first, so
    // the success on the next line also shows that a refused finish leaves the open battle alone.
    EXPECT_EQ(Finish(finish, 99), ApiQuestFinish::ERROR_ALREADY_FINISHED) << "another battle";
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    const auto& reply = *finish.response;
    EXPECT_EQ(reply.replace.new_quest_id_list, List<uint32_t>{Inn});
    EXPECT_EQ(reply.insert.zenbel_list.size(), 1u) << "the first clear gives a Zenbel";
    EXPECT_EQ(reply.update.quest_list[0].clear_count, 1);
    EXPECT_GT(reply.update.user_data.sum_exp, 0);
    EXPECT_EQ(reply.update.character_list.size(), 4u) << "only one side fought, without its reserve, whom nobody replaced";
    EXPECT_GT(reply.update.character_list[0].total_exp, 0);

    const uint32_t battle = start.response->replace.battle_id;
    // The battle was closed by the finish above, so the same id is refused. This refusal is what
    // keeps a repeated request from being rewarded twice.
    EXPECT_EQ(Finish(finish, battle), ApiQuestFinish::ERROR_ALREADY_FINISHED);
    EXPECT_EQ(Send(start), ApiQuestStart::ERROR_QUEST_START) << "stories are played once";
}

TEST_F(SampleQuests, WrongStartsFailWithTheirCodesAndCostNothing) {
    using Api = ApiQuestStart;
    // One refused start. The optional change alters the request after Start has filled it in; rows
    // without one hold an empty function, which is why it is tested before the call.
    struct Row {
        int32_t quest, stamina, result;
        std::function<void(Api::Request&)> change = {};
    };
    // The whole user data is kept as JSON, so one comparison at the end catches a change made by
    // any of the starts, whichever field it touched.
    const std::string before = JsonMapper::ToJson(session.user_data);
    // Each row is meant to be wrong in one way, so that its code can't come from another check.
    // The two price codes say how the real price differs from the offer: Bridge costs 9, so an
    // offer of 8 finds it increased and an offer of 10 finds it decreased.
    for (const Row& row : std::vector<Row>{
             {Inn, 10, Api::ERROR_QUEST_RELEASE_DATE},
             {Spent, 9, Api::ERROR_QUEST_START},
             {Bridge, 8, Api::ERROR_QUEST_START_USE_STAMINA_INCREASE},
             {Bridge, 10, Api::ERROR_QUEST_START_USE_STAMINA_DECREASE},
             {Bridge, 9, Api::ERROR_INVALID_PARTY, [](auto& request) { request.party_no = 2; }},
             {Bridge, 9, Api::ERROR_QUEST_RULE, [](auto& request) { request.npc_id = 4; }},
             {Bridge, 9, Api::ERROR_QUEST_RULE, [](auto& request) { request.support_profile_id = 5; }},
             {SecondFloor, 0, Api::ERROR_QUEST_RELEASE_DATE},
         }) {
        Api start = Start(row.quest, row.stamina);
        if (row.change) row.change(start.request);
        EXPECT_EQ(Send(start), row.result) << row.quest;
    }
    // Walk is a quest of this event. It is offered its proper price of 5, which leaves the ended
    // event as the reason for the refusal.
    play.server.endedEvents = {82401};
    Api ended = Start(Walk, 5);
    EXPECT_EQ(Send(ended), Api::ERROR_QUEST_EXPIRED);
    EXPECT_EQ(JsonMapper::ToJson(session.user_data), before);
}

// By these elements the player chooses a helper.
TEST_F(SampleQuests, TheySayWhoAwaitsThem) {
    // The loop runs inside Change because MakeWaves needs a player of the running game. Nothing is
    // changed by it.
    play.server.Change([](Sample::Game& game) {
        for (const QUEST& quest : Accessor::Quest) {
            // Quests without a battle have no enemies to count, and a zero in the first place
            // means that the quest foretells no element.
            if (quest.battleType == QUESTENUMERATION::BattleTypeNone || quest.trendList[0] == 0) continue;
            // Counts the enemies of all waves by element, each enemy once, however often its unit
            // appears.
            std::map<uint32_t, int> met;
            for (const NwoQuestWave& wave : Sample::MakeWaves(game.players.front(), quest))
                for (const NwoQuestEnemy& enemy : wave.enemy_list) ++met[RowOrEmpty(Accessor::Character, uint32_t(enemy.enemy_id)).element];
            // Needs at least one entry in met, so every quest that gets this far must make at
            // least one enemy.
            const int most = std::ranges::max(met | std::views::values);
            // One of the foretold elements must be the commonest, ties included, and the check
            // after it wants each of them to be met at all. With three enemies of element 1 and
            // two of element 2, the list {1, 2} passes, {2} misses the commonest and {1, 3}
            // promises an element that nobody has. Zeros are empty places.
            EXPECT_TRUE(std::ranges::any_of(quest.trendList, [&](uint32_t told) { return told && met[told] == most; })) << quest.uid;
            EXPECT_TRUE(std::ranges::all_of(quest.trendList, [&](uint32_t told) { return told == 0 || met[told]; })) << quest.uid;
        }
    });
}

// A unit's value, its symbols' and both Zenbel's, as the player sees it.
TEST_F(SampleQuests, SomeAreOnlyForStrongParties) {
    // The quest is looked up by its demand and not by an id, so the test holds for whichever quest
    // the tables make demanding.
    const auto found = std::ranges::find_if(Accessor::Quest, [](const QUEST& quest) { return quest.requiredStrengthValue != 0; });
    ASSERT_NE(found, Accessor::Quest.end());
    const QUEST& demanding = *found;
    // First the party is one point short and must be refused, then it has exactly what is required
    // and must be let in. So the limit itself is enough.
    for (const uint32_t missing : {1u, 0u}) {
        play.server.Change([&](Sample::Game& game) {
            auto& state = game.players.front().state;
            state.user_data.rank = demanding.requiredPlayerRank;
            // The other quests under the same condition are entered as cleared, and the rank is
            // raised above, so that strength is left as the reason for a refusal.
            for (const QUEST& quest : Accessor::Quest)
                if (quest.specialQuestCondition == demanding.specialQuestCondition && quest.uid != demanding.uid)
                    state.quest_list.insert(state.quest_list.begin(), {.quest_id = int32_t(quest.uid), .clear_count = 1});
            // All units and symbols are set to zero, so the party is worth just what the next
            // lines give it.
            for (NwoCharacter& unit : state.char_list) unit.strength_value_list = {0};
            for (NwoSymbol& symbol : state.symbol_list) symbol.strength_value_list = {0};
            NwoParty& party = state.party_list[0];
            party.law_zenbel_strength_value = 100;
            party.chaos_zenbel_strength_value = 0;
            // Together with the 100 of the law Zenbel this makes the required value less what is
            // missing. For a demand of 5000 and 1 missing, the symbol gets 4899 and the party
            // 4999. It counts because the next line puts it in the hands of the first law unit.
            state.symbol_list[0].strength_value_list = {demanding.requiredStrengthValue - 100 - missing};
            party.law[0].user_weapon_symbol_id = state.symbol_list[0].user_symbol_id;
        });
        ApiQuestStart start = Start(int32_t(demanding.uid), int32_t(demanding.conditions[0].num));
        EXPECT_EQ(Send(start), missing ? int32_t(ApiQuestStart::ERROR_QUEST_RULE) : 0) << missing;
    }

    // Whoever may start with a helper in the list of helpers may start here.
    ApiQuestSupportlist helpers;
    // The list is asked for this very quest, and each of its helpers is then tried in turn.
    helpers.request.quest_id = int32_t(demanding.uid);
    ASSERT_EQ(Send(helpers), 0);
    for (const NwoSupportUser& user : helpers.response->replace.support_user_list) {
        const NwoSupportCharacter& lent = user.support_character_list.at(0);
        Data::PartyMember helper;
        helper.ApplyNwoSupportCharacter(lent, user.name);
        // The helper's worth is worked out with the client's function and the party is given
        // exactly the rest. If the server valued a helper lower than the client does, the start
        // would fall short and fail.
        const uint32_t worth =
            DataUtility::GetStrengthFromCharacter(helper.character.get(), helper.weaponSymbol.get(), helper.soulSymbol.get());
        play.server.Change([&](Sample::Game& game) {
            auto& state = game.players.front().state;
            // Refilled for each helper, since the starts in this loop are not finished and several
            // prices would add up.
            state.user_data.stamina = 40;
            // The symbol from the first part of the test would otherwise still count and hide a
            // helper who is valued too low.
            state.symbol_list[0].strength_value_list = {0};
            state.party_list[0].law_zenbel_strength_value = demanding.requiredStrengthValue - worth;
        });
        ApiQuestStart start = Start(int32_t(demanding.uid), int32_t(demanding.conditions[0].num));
        start.request.support_profile_id = user.profile_id;
        start.request.support_element = lent.element;
        EXPECT_EQ(Send(start), 0) << user.name;
    }
}

// Whoever had heard the answer to the start would have fought, or given up.
TEST_F(SampleQuests, ABattleThatNobodyHeardOfCostsNothingOnceAnotherBegins) {
    // Reads both currencies at once from the client's data, so each step can be compared with a
    // single pair.
    auto has = [] { return std::pair(Global::localData().GetCurrentStamina(), ItemUtility::GetItemCount(ITEMSTACK::MorvaCore)); };
    const auto [stamina, cores] = has();
    ApiQuestMorvastart advent;
    advent.request.quest_id = 60000901;
    advent.request.side_priority = 1;
    // This start wants the units of both sides by their ids, where the other kind of start names a
    // party by its number.
    for (const NwoPartyMember& member : session.party_list[0].law)
        advent.request.law_party_character_uid_list.push_back(member.user_character_id);
    for (const NwoPartyMember& member : session.party_list[0].chaos)
        advent.request.chaos_party_character_uid_list.push_back(member.user_character_id);
    ASSERT_EQ(Send(advent), 0);
    // Both requests are built beforehand, and bridge is sent twice: once to be dropped unanswered
    // and once after the retreat.
    ApiQuestStart bridge = Start(Bridge, 9), walk = Start(Walk, 5);
    ASSERT_EQ(Send(bridge), 0);
    // The advent battle was never finished or given up, so whatever it cost is back and only
    // Bridge's 9 are gone. From 40 stamina the steps run 40, 31 with Bridge, 35 once Walk replaces
    // it, and 26 when Bridge is started again after the retreat.
    EXPECT_EQ(has(), std::pair(stamina - 9, cores));
    ASSERT_EQ(Send(walk), 0);
    EXPECT_EQ(has(), std::pair(stamina - 5, cores));
    // Giving up closes the battle on the player's own word. Walk's 5 therefore stay paid when the
    // next battle starts, unlike the price of a battle that was merely left.
    ApiQuestRetire retire;
    retire.request.battle_id = walk.response->replace.battle_id;
    ASSERT_EQ(Send(retire), 0);
    ASSERT_EQ(Send(bridge), 0);
    EXPECT_EQ(has(), std::pair(stamina - 5 - 9, cores)) << "who gave up has paid";
}

TEST_F(SampleQuests, AGoalCountsTheMorvaThatItNames) {
    constexpr uint32_t Lights = QUEST::EP2First6;
    // The same quest is won twice, first without an Orvela and then with one, so the goal is seen
    // both missed and met.
    for (bool isOrvela : {false, true}) {
        play.server.Change([](Sample::Game& game) {
            Sample::Player& mia = game.players.front();
            mia.state.user_data.stamina = 40;
            // The entry is removed and added again as not cleared, because the first round has won
            // the quest and a story can't be started twice. The quest that must come before it is
            // read from its releaseFlg.
            std::erase_if(mia.state.quest_list, [](const NwoQuestInfo& quest) { return quest.quest_id == int32_t(Lights); });
            const int32_t before = int32_t(RowOrEmpty(Accessor::Quest, Lights).releaseFlg[0]);
            mia.state.quest_list.push_back({.quest_id = before, .state = QUESTENUMERATION::StatusClear, .clear_count = 1});
            mia.state.quest_list.push_back({.quest_id = int32_t(Lights), .state = QUESTENUMERATION::StatusNotClear});
        });
        List<int32_t> units;
        for (const NwoCharacter& unit : session.char_list) units.push_back(unit.id);
        // Moves the wanted units to the front and keeps the order within both groups. In the first
        // round the units that are no Orvela lead, in the second an Orvela stands at the very
        // head.
        std::ranges::stable_partition(units, [&](int32_t id) {
            const auto unit = std::ranges::find(session.char_list, id, &NwoCharacter::id);
            return (RowOrEmpty(Accessor::Character, uint32_t(unit->char_id)).morva_type == MORVA::Orvela) == isOrvela;
        });
        ApiQuestMorvastart start;
        start.request.quest_id = int32_t(Lights);
        start.request.side_priority = 1;
        start.request.use_stamina = 10;
        // The first eight ids fill the sides, 0 to 3 law and 4 to 7 chaos. The first round needs
        // at least eight units that are no Orvela, or one would slip in.
        for (size_t i = 0; i < 8; ++i)
            (i < 4 ? start.request.law_party_character_uid_list : start.request.chaos_party_character_uid_list).push_back(units.at(i));
        ASSERT_EQ(Send(start), 0);
        ApiQuestFinish finish;
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
        // The count of goal 1 is compared with a bool, so it must be 0 in the first round and 1 in
        // the second.
        EXPECT_EQ(std::ranges::count(finish.response->replace.clear_mission_list, 1), isOrvela) << "Use the Morva Orvela";
    }
}

// The goal names a person, so it must also be met by another unit of hers than the one the party
// began with.
TEST_F(SampleQuests, AGoalCountsWhoeverBearsTheNameThatItSays) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        Sample::Gains gains;
        // Units are given as items, so the item that stands for this character is looked up first.
        // Gains then holds the new unit, whose id the next line needs.
        mia.Give(std::ranges::find(Accessor::ItemCharacter, uint32_t(CHARACTER::EP2_Mirela), &ITEMCHARACTER::characterId)->uid, 1, gains);
        mia.state.party_list.at(0).law.at(3).user_character_id = gains.units.at(0).id;  // in place of the first Mirela
        *std::ranges::find(mia.state.quest_list, Spent, &NwoQuestInfo::quest_id) = {.quest_id = Spent,
                                                                                    .state = QUESTENUMERATION::StatusNotClear};
    });
    ApiQuestStart start = Start(Spent, 9);
    ASSERT_EQ(Send(start), 0);
    ApiQuestFinish finish;
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    EXPECT_TRUE(std::ranges::count(finish.response->replace.clear_mission_list, 3)) << "Clear with Mirela alive";
}

// It is worth what the guest brings, too, as its forecast says.
TEST_F(SampleQuests, AGuestLeadsTheFirstMorva) {
    constexpr uint32_t Hill = QUEST::QuestFirstTransformMorva;
    const uint32_t guest = RowOrEmpty(Accessor::QuestNpc, RowOrEmpty(Accessor::Quest, Hill).transformMorvaNpcId).npcCharacterId;
    // The rest of the test speaks of Rerirav by name, in the release flag below, so it stops here
    // if the table names another guest.
    ASSERT_EQ(guest, uint32_t(CHARACTER::Rerirav));
    play.server.Change([=](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        mia.state.user_data.stamina = 40;
        std::erase_if(mia.state.quest_list, [](const NwoQuestInfo& quest) { return quest.quest_id == int32_t(Hill); });
        mia.state.quest_list.push_back({.quest_id = int32_t(Hill), .state = QUESTENUMERATION::StatusNotClear});
        // Two battles that differ in the guest alone. The first law place is left at 0 for him and
        // the player's unit stands second, so any difference in max_hp must come from what he
        // brings.
        Sample::OpenBattle alone, led;
        alone.side = led.side = 1;
        alone.law = led.law = {0, mia.state.char_list[0].id};
        led.npc = RowOrEmpty(Accessor::Quest, Hill).transformMorvaNpcId;
        EXPECT_GT(Sample::MakeMorva(mia, led).sub_law_core_param.max_hp, Sample::MakeMorva(mia, alone).sub_law_core_param.max_hp);
        // What the player's own has learnt is not the guest's.
        mia.state.release_id_list.push_back(SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav);
    });
    ApiQuestMorvastart start;
    start.request.quest_id = int32_t(Hill);
    start.request.side_priority = 1;
    start.request.use_stamina = 8;
    // A 0 is an empty place. The request doesn't mention the guest: the server must find him
    // through the quest's own row.
    start.request.law_party_character_uid_list = {0, 0, 0, 0};  // he may be alone on his side
    start.request.chaos_party_character_uid_list = {session.char_list[1].id, 0, 0, 0};
    ASSERT_EQ(Send(start), 0);
    EXPECT_EQ(start.response->replace.battle_morva_data.main_core_character_id, guest);
    // The player has just been given the release for Rerirav's other type, yet the guest must keep
    // his own. His type is asked for with true, where the test of the player's own Rerirav below
    // passes false.
    EXPECT_EQ(start.response->replace.battle_morva_data.main_core_param.character_id,
              int32_t(RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(guest, true)).baseCharacterUid));
    ApiQuestFinish finish;
    EXPECT_EQ(Finish(finish, start.response->replace.battle_id), 0);
}

TEST_F(SampleQuests, TheEighthSunEndsTheFirstEpisode) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        mia.state.user_data.stamina = 40;
        // Clears every quest from Chapter0 to Chapter15 except the last one. The check that
        // follows can then show that the episode still counts as unfinished without it.
        for (const QUEST& quest : Sample::Rows(Accessor::Quest))
            if (quest.chapter >= QUESTCHAPTER::Chapter0 && quest.chapter <= QUESTCHAPTER::Chapter15 && quest.uid != QUEST::EpisodeOneFinal)
                mia.state.quest_list.insert(mia.state.quest_list.begin(), {.quest_id = int32_t(quest.uid), .clear_count = 1});
    });
    EXPECT_FALSE(QuestUtility::IsClearPartOne());
    ApiQuestStart start = Start(QUEST::EpisodeOneFinal, 12);
    ASSERT_EQ(Send(start), 0);
    ApiQuestFinish finish;
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    EXPECT_TRUE(QuestUtility::IsClearPartOne());
}

// Screens foretell the one that the server makes.
TEST_F(SampleQuests, ReriravComesToBecomeAnotherMorva) {
    constexpr int32_t OneStoneEach = 30000101;
    // Lets the server make the Morva of the player's Rerirav and compares it with what the client
    // foretells at that moment. It is called before and after the quest, so both sides must change
    // their answer together.
    auto become = [&] {
        NwoMorvaDetailInfo giant;
        // The result is written through a reference and read right after, which relies on Change
        // having run its function by the time it returns.
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& player = game.players.front();
            player.state.char_list[0].char_id = int32_t(CHARACTER::Rerirav);
            Sample::OpenBattle battle;
            battle.side = 1;
            battle.law = {player.state.char_list[0].id};
            giant = Sample::MakeMorva(player, battle);
        });
        EXPECT_EQ(giant.main_core_param.character_id,
                  int32_t(RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(CHARACTER::Rerirav, false)).baseCharacterUid));
        return giant.main_core_param.character_id;
    };
    const int32_t before = become();
    // Enters the character line that the quest is about as one the player has got. Turning a unit
    // into Rerirav, as become does, leaves this list as it was.
    play.server.Change([&](Sample::Game& game) {
        const uint32_t line = RowOrEmpty(Accessor::Quest, OneStoneEach).targetCharacterBaseId;
        game.players.front().state.character_base_list.push_back({.character_base_id = int32_t(line), .is_got_character = true});
    });
    ApiQuestStart start = Start(OneStoneEach, 5);
    ASSERT_EQ(Send(start), 0);
    ApiQuestFinish finish;
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    EXPECT_NE(become(), before);
}

TEST_F(SampleQuests, WhoeverFallsRisesForGemsWithEachKeyOnce) {
    // Returns the result and the key for the next time. The reply is read only after a success; a
    // failure gives 0 as its key.
    auto rise = [&](int32_t key) {
        ApiQuestBattlecontinue rise;
        rise.request.continue_key = key;
        const int32_t result = Send(rise);
        return std::pair(result, result == 0 ? rise.response->update.continue_key : 0);
    };
    ApiQuestStart start = Start(Bridge, 9);
    ASSERT_EQ(Send(start), 0);
    const int64_t gems = ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree);
    const int32_t key = start.response->replace.continue_key;
    // The start hands out the first key and each success hands out the next one, so the keys form
    // a chain.
    const auto [result, next] = rise(key);
    ASSERT_EQ(result, 0);
    EXPECT_LT(ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree), gems);
    EXPECT_EQ(rise(next).first, 0);
    // The first key is tried again after its successor was used, and must stay refused.
    EXPECT_NE(rise(key).first, 0);
}

// It is not the one from before the battle, and whoever fights there again has heard it.
TEST_F(SampleQuests, MirelaTalksOnceAfterHerQuest) {
    constexpr uint32_t Mirela = 100002, SisterSpring = 30000201;
    // The talk is looked up as the client does it, and must not be among the scenes that the
    // quest's own row lists.
    const uint32_t talk = QuestUtility::GetBondingScenarioId(Mirela, SisterSpring);
    EXPECT_TRUE(talk);
    EXPECT_EQ(std::ranges::count(Accessor::Quest[SisterSpring].eventId, talk), 0);
    // The same quest is won twice. Both starts succeed, as it is no story, but the bonus for the
    // first clear must come with the first victory alone.
    for (const bool isFirst : {true, false}) {
        ApiQuestStart start = Start(SisterSpring, 5);
        ASSERT_EQ(Send(start), 0);
        ApiQuestFinish finish;
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
        EXPECT_EQ(finish.response->replace.first_clear_bonus_item_list.present, isFirst);
    }
}

TEST_F(SampleQuests, BondQuestsBindMoreThanOthers) {
    constexpr int32_t SisterSpring = 30000201, WalkByTheRiver = 120000101;
    std::vector<int32_t> bonds;
    // Both quests cost 5 stamina and are won once with the same party, so the points of the first
    // unit can be compared directly. The order matters: bonds[1] belongs to WalkByTheRiver.
    for (int32_t quest : {SisterSpring, WalkByTheRiver}) {
        ApiQuestStart start = Start(quest, 5);
        ASSERT_EQ(Send(start), 0);
        ApiQuestFinish finish;
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
        bonds.push_back(finish.response->replace.character_get_bond_point_list.at(0).bond_point);
    }
    EXPECT_GT(bonds[1], bonds[0]) << "for as much stamina";
}

TEST_F(SampleQuests, HuntsComeBackEveryOtherDay) {
    // Asks the server anew on each call, since the answer depends on the day. It uses EXPECT
    // because the ASSERT macros return without a value and can't stand in a lambda that returns
    // one.
    auto isListed = [&](int32_t quest) {
        ApiQuestGetlist list;
        EXPECT_EQ(Send(list), 0);
        return std::ranges::count(list.response->replace.quest_list, quest, &NwoQuestInfo::quest_id) == 1;
    };
    // Two quests are won before the hunt is looked for. Were it still closed, both days would give
    // the same answer and the comparison below would fail.
    ApiQuestStart start = Start(FirstOfTwo, 6);
    ApiQuestFinish finish;
    ASSERT_EQ(Send(start), 0);
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    start = Start(12010200, 6);
    ASSERT_EQ(Send(start), 0);
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    const bool today = isListed(Hunt);
    Clock::Advance(24 * 3600);
    EXPECT_NE(isListed(Hunt), today);

    // Moves to a day on which the hunt is listed. If it was there on the first day, the clock now
    // stands on a day without it and needs one more; otherwise it already stands on the right one.
    if (today) Clock::Advance(24 * 3600);
    start = Start(Hunt, 8);
    // The full price is 8 and the campaign makes it 4, so the offer of 8 is told that the price
    // has decreased, and 4 is taken.
    EXPECT_EQ(Send(start), ApiQuestStart::ERROR_QUEST_START_USE_STAMINA_DECREASE) << "a campaign halves what they cost";
    start = Start(Hunt, 4);
    EXPECT_EQ(Send(start), 0);
}

// Events begin anew, but whoever has seen all of one's stories still finds them among their memories.
TEST_F(SampleQuests, StoriesOutliveTheSeasonInWhichTheyWereTold) {
    constexpr uint32_t LanternWalk = 82401;
    constexpr std::array<std::pair<int32_t, int32_t>, 4> Walk{{{60010100, 5}, {60010200, 6}, {60010300, 7}, {60010400, 8}}};
    // Reads whether the event's stories are free to read. The event must be in the history even
    // while they are not, as the result of the search is used directly.
    const auto isOpen = [&] {
        ApiQuestSpecialquesthistory history;
        EXPECT_EQ(Send(history), 0);
        const auto& events = history.response->replace.special_quest_list;
        return std::ranges::find(events, LanternWalk, &NwoSpecialQuestInfo::event_id)->is_free_reading;
    };
    play.server.Change([](Sample::Game& game) { game.players.back().state.user_data.rank = 17; });
    // Goes to the next multiple of two weeks: from week 3 it is (3 / 2 + 1) * 2 = week 4. Starting
    // right at the boundary leaves a whole season for the four quests.
    Clock::StopAt((Clock::UnixSeconds() / (2 * Sample::Week) + 1) * 2 * Sample::Week);
    for (const auto& [quest, stamina] : Walk) {
        // Asked before each of the four, so three stories won are still not enough.
        EXPECT_FALSE(isOpen());
        ApiQuestStart start = Start(quest, stamina);
        ASSERT_EQ(Send(start), 0);
        ApiQuestFinish finish;
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    }
    // With the season over the event begins anew, and the stories must now be open because all
    // four were won.
    Clock::Advance(2 * Sample::Week);
    EXPECT_TRUE(isOpen());
}

TEST_F(SampleQuests, SomeEnemiesAreRelieved) {
    constexpr int32_t Drill4 = 60000504, Drill5 = 60000505;
    play.server.Change([](Sample::Game& game) {
        auto& mia = game.players.front().state;
        // Counts the drill before this one as cleared, while the next line makes the party strong
        // through its Zenbel.
        mia.quest_list.push_back({.quest_id = Drill4, .clear_count = 1});
        mia.party_list[0].law_zenbel_strength_value = 16000;
    });
    ApiQuestStart start = Start(Drill5, 9);
    ASSERT_EQ(Send(start), 0);
    Data::Party enemies;
    // Reads the last wave the way the client does for its battle. Both sides must then have two
    // members, counting the one who comes in as relief.
    enemies.ApplyQuestEnemy(start.response->replace.battle_wave.back(), false);
    for (const Data::Side& side : enemies.sides) EXPECT_EQ(side.CreatePartyMembersWithSupport().size(), 2u);
    ApiQuestFinish finish;
    EXPECT_EQ(Finish(finish, start.response->replace.battle_id), 0);
}

TEST_F(SampleQuests, EachHasItsOwnFavourites) {
    const auto rank = [&](int32_t quest) {
        ApiQuestUsedranking ranking;
        ranking.request.quest_id = quest;
        EXPECT_EQ(Send(ranking), 0);
        return ranking.response->replace.character_id_list;
    };
    EXPECT_NE(rank(Bridge), rank(Inn));
}

// A battle may outlast the season in which it began, also when it is resumed. What that season had opened is shut in the
// next, whatever was left open there.
TEST_F(SampleQuests, ATowerPaysItsLastFloorAndBeginsAnew) {
    constexpr int64_t Season = 4 * Sample::Week;
    // Every climb lets two minutes pass and logs in again before it finishes, so the battle is
    // always a resumed one. The clear count of 1 shows that the floor had not been cleared in that
    // season.
    const auto climb = [&](int32_t floor) {
        ApiQuestStart start = Start(floor, 0);
        EXPECT_EQ(Send(start), 0);
        Clock::Advance(120);
        LogIn();
        ApiQuestFinish finish;
        EXPECT_EQ(Finish(finish, start.response->replace.battle_id), 0);
        EXPECT_EQ(finish.response->replace.after_quest_data.clear_count, 1);
        return *finish.response;
    };
    climb(Tower);
    // One minute before the season ends. The climb that follows starts there and finishes 120
    // seconds later, one minute into the next season, and must still be paid for the old one.
    Clock::StopAt((Clock::UnixSeconds() / Season + 1) * Season - 60);
    const auto last = climb(SecondFloor);
    EXPECT_EQ(last.update.tower_info.arrival_floor, 2);
    EXPECT_TRUE(last.replace.first_time_tower_reward_item.present);
    // In both new seasons the first floor must be new and the second locked. The first round also
    // leaves a battle open on the second floor, and the second round shows that this doesn't keep
    // the floor open.
    for (int season = 0; season < 2; ++season) {
        ApiQuestGetlist list;
        ASSERT_EQ(Send(list), 0);
        for (const NwoQuestInfo& floor : list.response->replace.quest_list)
            if (floor.quest_id == Tower || floor.quest_id == SecondFloor)
                EXPECT_EQ(floor.state, floor.quest_id == Tower ? QUESTENUMERATION::StatusNew : QUESTENUMERATION::StatusLock);
        climb(Tower);
        ApiQuestStart left = Start(SecondFloor, 0);
        EXPECT_EQ(Send(left), 0);
        Clock::Advance(Season);
    }
}

// The one that was won last may begin anew, but nobody has cleared it yet.
TEST_F(SampleQuests, SeveralRunsEndWithTheirSeason) {
    constexpr int32_t FirstTent = 60000101, Stamina = 6;
    play.server.Change([](Sample::Game& game) { game.players.front().state.user_data.rank = 12; });
    // One minute before the event ends, so the 120 seconds that pass in the second run carry its
    // finish past the end.
    Clock::StopAt((Clock::UnixSeconds() / Sample::EventLength + 1) * Sample::EventLength - 60);
    ApiQuestStart start = Start(FirstTent, Stamina);
    ApiQuestFinish finish;
    for (const bool isLast : {false, true}) {
        ASSERT_EQ(Send(start), 0);
        if (isLast) Clock::Advance(120);
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    }
    // Names the battle that was won last, whose id is still in the finish request.
    ApiQuestRestart again;
    again.request.battle_id = finish.request.battle_id;
    again.request.use_stamina = Stamina;
    // Asking for two more runs is refused, while the plain restart is allowed. The refusal comes
    // first, so it also shows that it doesn't use up the battle.
    for (const auto& [runs, result] : {std::pair(2, int32_t(ApiQuestRestart::ERROR_QUEST_EXPIRED)), std::pair(0, 0)}) {
        again.request.boost_count = runs;
        EXPECT_EQ(Send(again), result) << runs;
    }
}

// Until they look at the quests, the server holds what an earlier season had opened.
TEST_F(SampleQuests, EventsCallAlsoWhoeverLeftABattle) {
    play.server.Change([](Sample::Game& game) { game.players.front().state.user_data.rank = 17; });
    // Counts the banners that lead to a special quest, as the home screen gets them.
    auto countCalls = [&] {
        ApiHomeNotice notice;
        EXPECT_EQ(Send(notice), 0);
        return std::ranges::count_if(notice.response->replace.banner_list,
                                     [](const NwoBanner& banner) { return !banner.trans_special_quest_ids.empty(); });
    };
    const auto before = countCalls();
    EXPECT_GT(before, 0);
    ApiQuestStart start = Start(Bridge, 9);
    ASSERT_EQ(Send(start), 0);
    // Time passes with the battle still open and without a request for the quest list. The login
    // alone must bring back as many banners as before.
    Clock::Advance(2 * Sample::EventLength);
    LogIn();
    EXPECT_EQ(countCalls(), before);
}

TEST_F(SampleQuests, ATowerOpensFloorByFloor) {
    ApiQuestStart start = Start(Tower, 0);
    ASSERT_EQ(Send(start), 0);
    ApiQuestFinish finish;
    ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
    EXPECT_EQ(finish.response->update.tower_info.arrival_floor, 1);
    EXPECT_TRUE(finish.response->update.tower_info.new_record);
    EXPECT_TRUE(finish.response->replace.first_time_tower_reward_item.present);
    // The same start fails with ERROR_QUEST_RELEASE_DATE for a player who hasn't won the first
    // floor, as the table of wrong starts shows.
    start = Start(SecondFloor, 0);
    EXPECT_EQ(Send(start), 0);
}

// What is given only once is promised only once: the next season begins below the player's record.
TEST_F(SampleQuests, ATowersFirstRewardsDoNotComeBack) {
    const auto look = [&] {
        ApiQuestGetlist list;
        EXPECT_EQ(Send(list), 0);
        return list.response->replace.tower_info_list[0];
    };
    // Two seasons run through the same steps, and only the reward for the first time may tell them
    // apart.
    for (const bool isFirstSeason : {true, false}) {
        NwoTowerInfo tower = look();
        EXPECT_EQ(tower.arrival_floor, 0);
        EXPECT_FALSE(tower.new_record);
        // The first reward of floor 1 is promised in the first season alone. Floor 2 is never won
        // here, so its first reward stays promised, and the ordinary reward of floor 1 returns
        // each season.
        EXPECT_EQ(tower.first_time_tower_reward_dict.Find("1") != nullptr, isFirstSeason);
        EXPECT_TRUE(tower.first_time_tower_reward_dict.Find("2"));
        EXPECT_TRUE(tower.tower_reward_dict.Find("1"));
        for (int climb = 0; climb < 2; ++climb) {  // also up a floor that is known
            ApiQuestStart start = Start(Tower, 0);
            ASSERT_EQ(Send(start), 0);
            ApiQuestFinish finish;
            ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
            // Four victories in all: the first reward comes with one of them, the ordinary one
            // with the first climb of each season.
            EXPECT_EQ(finish.response->replace.first_time_tower_reward_item.present, isFirstSeason && climb == 0);
            EXPECT_EQ(finish.response->replace.tower_reward_item.present, climb == 0);
            tower = look();
            EXPECT_EQ(tower.first_time_tower_reward_dict.Find("1") != nullptr, isFirstSeason) << "it is stamped there";
        }
        Clock::Advance(2 * Sample::EventLength);
    }
}

TEST_F(SampleQuests, APartyIsKeptAsItIsSentUnlessItIsRude) {
    ApiPartySet set;
    set.request.party_no = 2;
    set.request.side_priority = 2;
    set.request.update_party_info = session.party_list[0];
    set.request.update_party_info.party_name = "Second";
    ASSERT_EQ(Send(set), 0);
    // Parties are numbered from 1 but kept from index 0, so party 2 is at index 1.
    EXPECT_EQ(session.party_list[1].party_name, "Second");
    EXPECT_EQ(session.party_list[1].law.size(), 4u);
    set.request.update_party_info.party_name = "Official Support";
    EXPECT_EQ(Send(set), ApiPartySet::ERROR_NGWORD);
    // The name is made acceptable again, so that the next refusal is due to the unit that stands
    // on both sides.
    set.request.update_party_info.party_name = "Twins";
    set.request.update_party_info.chaos[0].user_character_id = set.request.update_party_info.law[0].user_character_id;
    EXPECT_NE(Send(set), 0) << "nobody stands in two places";
    ApiPartySetuse use;
    // Party 2 can still be chosen after the two refused changes.
    use.request = {.party_no = 2, .use = 1};
    ASSERT_EQ(Send(use), 0);
    EXPECT_EQ(session.using_party_number_quest, 2);
}

// The server's file is all that is left of it when somebody kills it.
TEST_F(SampleQuests, NoRuleForbidsAGoal) {
    for (const QUEST& quest : Accessor::Quest) {
        // Reads the tables alone. A quest for one side has nobody on the other to rush in, so a
        // goal that asks for it could not be met. Quests without a mission set are passed over.
        const bool isOneSideAlone = quest.rules[0] == QUESTENUMERATION::RulePartyLaw || quest.rules[0] == QUESTENUMERATION::RulePartyChaos;
        if (!isOneSideAlone || quest.missionSet == 0) continue;
        for (const auto& goal : Accessor::QuestMissionSet[quest.missionSet].missionSet)
            EXPECT_NE(RowOrEmpty(Accessor::QuestMission, goal.mission).category, QUESTMISSIONCATEGORY::UseReverseRash)
                << quest.uid << ": one side has nobody to rush in";
    }
}

TEST(SampleServer, RemembersAfterAKillWhatItsLastAnswerSaid) {
    Play play{{"Loading"}};
    const TestFolder folder;
    // The file that the running server writes to, and the body of the last finish the client sent.
    // Both are declared before the server, so they outlive it and the callback that refers to
    // them.
    std::string file = folder / "players", finished;
    auto server = std::make_unique<Sample::Server>(file);
    // Points the client at a server and listens in on it. The callback keeps the body of each
    // finish and returns nothing, which lets the server answer as usual. It must be set again for
    // every new server.
    auto moveTo = [&](Sample::Server& to) {
        GlobalData::Instance().base_url = GlobalData::Instance().url = to.Address();
        to.interrupt = [&](const std::string& path, const std::string& body) {
            if (path == EndpointOf<ApiQuestFinish>().endpoint.path) finished = body;
            return std::optional<std::pair<int, std::string>>();
        };
    };
    // Copies the file while the old server still runs and starts the new one from the copy:
    // players, then players+, then players++. The old server goes away only after that, so
    // whatever it may write at its end can't reach its successor.
    auto kill = [&] {
        const std::string left = std::exchange(file, file + "+");
        std::filesystem::copy_file(left, file);
        server = std::make_unique<Sample::Server>(file);
        moveTo(*server);
    };
    // Posts the recorded finish once more, word for word and past the client's own code. No answer
    // is treated as an empty text, and what can't be read becomes a default Response.
    auto sendAgain = [&] {
        const auto again =
            httplib::Client(server->Address()).Post(std::string(EndpointOf<ApiQuestFinish>().endpoint.path), finished, "application/json");
        return JsonMapper::ToObject<ApiQuestFinish::Response>(again ? again->body : "").value_or(ApiQuestFinish::Response());
    };
    moveTo(*server);
    play.SignIn();
    // Sends a request and waits until its callback has run, then hands back the request with its
    // response. The callback writes to locals of this function, so the wait has to come before the
    // return.
    auto send = [&](auto api) {
        bool isDone = false;
        Global::networkManager().Connect(api, Owner::Nobody(), [&](auto& done) {
            EXPECT_EQ(done.Result(), 0);
            api = done;
            isDone = true;
        });
        EXPECT_TRUE(play.Until([&] { return isDone; }));
        return api;
    };
    const uint32_t battle = send(SampleQuests::Start(SampleQuests::Bridge, 9)).response->replace.battle_id;
    // Killed between start and finish, so the new server must know the open battle from the file.
    kill();
    play.LogIn();
    ApiQuestFinish finish;
    finish.request.battle_id = battle;
    finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
    finish = send(finish);
    // Killed again right after the victory. The server that gets the repeated finish has not
    // answered it itself, yet must give the same user data and success, not an error or a second
    // payment.
    kill();
    const ApiQuestFinish::Response reply = sendAgain();
    ASSERT_EQ(reply.result_code, "0");
    EXPECT_EQ(JsonMapper::ToJson(reply.update.user_data), JsonMapper::ToJson(finish.response->update.user_data)) << "not paid twice";
}

// Only the first victory of each season costs something, and a battle that is resumed in the next one is not such a victory.
TEST_F(SampleQuests, NobodyWinsInVainForWantOfThePrice) {
    constexpr int32_t FirstBell = 60000601, SecondBell = 60000602;
    play.server.Change([](Sample::Game& game) {
        auto& state = game.players.front().state;
        state.user_data.rank = 22;
        // Both are entered as cleared from earlier, which says nothing of a victory in the present
        // season.
        for (const int32_t bell : {FirstBell, SecondBell})
            state.quest_list.insert(state.quest_list.begin(), {.quest_id = bell, .clear_count = 1});
    });
    Clock::StopAt((Clock::UnixSeconds() / (2 * Sample::Week) + 1) * 2 * Sample::Week - 60);
    ApiQuestStart start = Start(SecondBell, 9);
    ASSERT_EQ(Send(start), 0);
    // The battle began a minute before the season's end and is now a minute into the next one. The
    // finish must succeed, though the test gave the player nothing to pay with.
    Clock::Advance(120);
    LogIn();
    ApiQuestFinish finish;
    EXPECT_EQ(Finish(finish, start.response->replace.battle_id), 0);
}

TEST_F(SampleQuests, WhoeverOnlyPlaysDeadLosesSomethingInPlay) {
    constexpr int32_t ShowOfHands = 12040600, ShadowImp = 30002200, Runs = 10;
    // Sums the extra drops by unit over all runs, because a single run may bring none.
    std::map<int32_t, size_t> lost;
    for (int run = 0; run < Runs; ++run) {
        play.server.Change([](Sample::Game& game) {
            ApiUserLogin::Replace& mia = game.players.front().state;
            mia.user_data.stamina = 40;
            // The list is built anew for every run with all stories but this one, since a story
            // that was won can't be started again.
            mia.quest_list.clear();
            for (const QUEST& quest : Accessor::Quest)
                if (quest.questType == QUESTENUMERATION::TypeStory && quest.uid != ShowOfHands)
                    mia.quest_list.push_back({.quest_id = int32_t(quest.uid), .clear_count = 1});
        });
        ApiQuestStart start = Start(ShowOfHands, 12);
        ASSERT_EQ(Send(start), 0);
        ApiQuestFinish finish;
        // Begins at 1 for a drop that is not among the extra drops counted below. Two extra drops
        // would thus make a list of three.
        size_t found = 1;  // Sulmet
        for (const NwoQuestWave& wave : start.response->replace.battle_wave)
            for (const NwoQuestEnemy& enemy : wave.enemy_list) {
                constexpr int32_t EscapedPlayingDead = 2;
                finish.request.enemy_destroy_list.push_back({.enemy_uid = int32_t(enemy.enemy_uid), .state = EscapedPlayingDead});
                // Adds even a zero, which creates the entry. The last check can then also see the
                // units that lost nothing.
                lost[enemy.enemy_id] += enemy.extra_drop.size();
                found += enemy.extra_drop.size();
            }
        ASSERT_EQ(Finish(finish, start.response->replace.battle_id), 0);
        EXPECT_EQ(finish.response->replace.drop_item_list.size(), found) << "what the player has seen fall";
    }
    // Works in both directions: the ShadowImp must have lost something in the ten runs, and no
    // other unit anything.
    for (const auto& [unit, count] : lost) EXPECT_EQ(count > 0, unit == ShadowImp) << unit;
}

TEST_F(SampleQuests, WhomAQuestNamesFindMore) {
    constexpr int32_t Quarry = 90000101, Runs = 60;
    play.server.Change([](Sample::Game& game) {
        List<NwoQuestInfo>& quests = game.players.front().state.quest_list;
        for (int32_t before : {12010100, 12010200, 12010300}) quests.insert(quests.begin(), {.quest_id = before, .clear_count = 1});
    });
    // Wins the quest 60 times with units of one element and adds up the boosted finds. Many runs
    // are needed for the finds that depend on luck.
    auto countFinds = [&](Element element) {
        int64_t finds = 0;
        for (int run = 0; run < Runs; ++run) {
            play.server.Change([&](Sample::Game& game) {
                Sample::Player& mia = game.players.front();
                mia.state.user_data.stamina = 40;
                // All units get the element, not just those in the party, so it doesn't matter who
                // is fighting.
                for (NwoCharacter& unit : mia.state.char_list) unit.element = int32_t(element);
            });
            ApiQuestStart start = Start(Quarry, 10);
            EXPECT_EQ(Send(start), 0);
            ApiQuestFinish finish;
            EXPECT_EQ(Finish(finish, start.response->replace.battle_id), 0);
            const auto& told = finish.response->replace;
            // A boosted find is listed among the drops as well, next to the drop that it doubles.
            // Hence at least two drops must have the same item and number.
            for (const NwoItem& find : told.boost_item_list)
                EXPECT_GE(std::ranges::count_if(told.drop_item_list,
                                                [&](const NwoItem& drop) { return drop.item_id == find.item_id && drop.num == find.num; }),
                          2);
            finds += int64_t(told.boost_item_list.size());
        }
        return finds;
    };
    // Earth is the element that this quest favours. Fire runs through the same 60 battles and must
    // find nothing more, so the finds come from the element and not from the quest itself.
    EXPECT_GT(countFinds(Element::Earth), 0);
    EXPECT_EQ(countFinds(Element::Fire), 0);
}
