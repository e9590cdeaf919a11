// An evening in the sample game, on its real rules: the computer leads every battle, and a clock without patience
// runs beside it. It shows whether there is always something to do, and how hard it is.
#include "SampleGame.h"

#include "../battle/PlayedByComputer.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/results/FinishLog.h"
#include "battle_view/flow/Result.h"
#include "data/Battle.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LoginData.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/api/Character.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "screens/quest/QuestCost.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::Battle {
namespace {

// Plays the game through the client's own requests to the sample server, with the computer giving
// the commands in battle. In the long evening, a pass spends books, saves a party and strikes a
// giant if there is one; otherwise it chooses a quest, starts it, fights it and sends in the
// result. The chapter and damage tests go another way: Lead puts a ready party on the server,
// Start opens the quest and FightOut plays it without sending a result. Levels, choice and start
// all read the party in session, so Organise or Lead has to come before them.
struct Evening : SampleGame {
    // Every pass of the evening costs this much, also one that only waits, so 120 minutes make 40
    // passes.
    static constexpr double MinutesForABattle = 3;

    Evening() : SampleGame(Sample::Server::Beginning::New) {}

    // Holds quest uids. Choose asks for a stronger party before it takes one of these again, and
    // the evening leaves the new try out of its rate of wins. A win takes the uid out.
    std::set<uint32_t> lost;  // and to be tried again when the party has grown

    // The strongest take turns between the sides, but for those who belong to one, each with a weapon and a soul.
    void Organise() {
        // Sorted as a copy, so that the session's own list keeps its order.
        std::vector<NwoCharacter> units = session.char_list;
        std::ranges::stable_sort(units, std::greater(), [](const NwoCharacter& unit) { return unit.strength_value_list.at(0); });
        std::vector<int32_t> weapons, souls;
        // The leading digit of the nine tells the kind: 300000008 / 100000000 is 3 and goes to the
        // souls, while an id that begins with 2 is a weapon.
        for (const NwoSymbol& symbol : session.symbol_list)
            (symbol.symbol_id / 100000000 == 2 ? weapons : souls).push_back(symbol.user_symbol_id);
        ApiPartySet set;
        set.request.party_no = set.request.side_priority = 1;
        NwoParty& party = set.request.update_party_info;
        set.request.update_party_info.present = party.law.present = party.chaos.present = true;
        party.party_number = party.side_priority = 1;
        // Takes from the back and removes what it gives, so no symbol is worn twice. An empty list
        // gives 0, which leaves the slot bare.
        auto take = [](std::vector<int32_t>& symbols) {
            const int32_t symbol = symbols.empty() ? 0 : symbols.back();
            if (symbol) symbols.pop_back();
            return symbol;
        };
        constexpr size_t Places = 4;
        // The member is added first, so the size is already its number: the first gets 1, and the
        // fourth gets 4 and is the sub. Unit 0 leaves before take is called, so that an empty
        // place uses up no weapon or soul.
        auto add = [&](List<NwoPartyMember>& side, int32_t unit) {
            NwoPartyMember& member = side.emplace_back();
            member.number = int32_t(side.size());
            member.is_sub = side.size() == Places;
            if (!unit) return;
            member.user_character_id = unit;
            member.user_weapon_symbol_id = take(weapons);
            member.user_soul_symbol_id = take(souls);
        };
        // Runs from strong to weak. A neutral unit goes to the shorter side, to Law when both are
        // equal: with 0 and 0 it joins Law, with 1 and 0 Chaos. The others may only join their own
        // side; if that is full they are passed over, and the loop goes on for the sake of the
        // other side.
        for (const NwoCharacter& unit : units) {
            const auto army = ArmyId(RowOrEmpty(Accessor::Character, uint32_t(unit.char_id)).army);
            const bool isLaw = army == ArmyId::Neutral ? party.law.size() <= party.chaos.size() : army == ArmyId::Law;
            if (List<NwoPartyMember>& side = isLaw ? party.law : party.chaos; side.size() < Places) add(side, unit.id);
        }
        // Fills short sides up with empty places, so that both are always sent with four members.
        for (auto* side : {&party.law, &party.chaos})
            while (side->size() < Places) add(*side, 0);
        // The last Zenbel of the list stays, and it goes to Law alone. Without any, the field
        // keeps its initial value.
        for (const auto& [id, zenbel] : Global::localData().zenbels) party.law_zenbel = uint32_t(id);
        // A failed ASSERT leaves only this method, which is why the evening calls it within
        // ASSERT_NO_FATAL_FAILURE.
        ASSERT_EQ(Send(set), 0);
    }

    // Books go to whoever has learnt least, and stars to those whom they stop.
    void Study() {
        // Looks anew at each call, so a lesson that has raised one character can send the next
        // books to another. The list must not be empty, since the result of min_element is read at
        // once.
        auto weakest = [this] { return *std::ranges::min_element(session.char_list, {}, &NwoCharacter::level); };
        // Goes over a copy, because an answer to Send may change session.char_list during the
        // loop.
        for (const NwoCharacter& unit : std::vector<NwoCharacter>(session.char_list)) {
            // Rarities count from 1 and rows from 0, so rarity 3 reads row 2. Whoever is still
            // below that row's highest level needs no star yet.
            if (unit.level < int32_t(Accessor::CharacterRarelity[uint32_t(unit.rarelity) - 1].lvMax)) continue;
            ApiCharacterRarelityup star;
            star.request.target_user_character_id = unit.id;
            // The result is not looked at: a refused star leaves the character as it was, and the
            // evening goes on.
            Send(star);
        }
        // Walks through all ids between the two, so the kinds of books must lie within this range.
        // The whole stock of one kind goes to one character, and the weakest is looked for again
        // before the next kind.
        for (uint32_t book = ITEMCONSUMABLE::ExpTicketFireSmall; book <= ITEMCONSUMABLE::ExpTicketAllLarge; ++book) {
            const int64_t num = ItemUtility::GetItemCount(book);
            if (num == 0) continue;
            ApiCharacterLevelup lesson;
            lesson.request.target_user_character_id = weakest().id;
            lesson.request.use_item_list = {{.item_id = book, .num = num}};
            Send(lesson);
        }
    }

    // The average over both sides, rounded down: levels 10, 11, 12 and 12 give 45 / 4 = 11. Empty
    // places carry the id 0, are not found among the characters and so do not pull it down. A
    // party of nobody has level 0.
    int32_t GetLevel() const {
        int32_t sum = 0, count = 0;
        for (const auto* side : {&session.party_list.at(0).law, &session.party_list.at(0).chaos})
            for (const NwoPartyMember& member : *side)
                if (auto unit = std::ranges::find(session.char_list, member.user_character_id, &NwoCharacter::id);
                    unit != session.char_list.end())
                    sum += unit->level, ++count;
        return count ? sum / count : 0;
    }

    // The next story that the party is up to; else what it can learn from most.
    const QUEST* Choose() {
        ApiQuestGetlist list;
        if (Send(list) != 0) return nullptr;
        const QUEST* chosen = nullptr;
        // Starts at the lowest int, so that even a quest with the penalty of 1000 is taken when
        // nothing better is left.
        int best = std::numeric_limits<int>::min();
        for (const NwoQuestInfo& info : list.response->replace.quest_list) {
            const QUEST& quest = RowOrEmpty(Accessor::Quest, uint32_t(info.quest_id));
            const bool isDone = info.clear_count > 0 || info.state == QUESTENUMERATION::StatusLock;
            // Positive when the quest is above the party, negative when it is below.
            const int32_t above = int32_t(quest.lv) - GetLevel();
            // Start knows two ways into a battle, the normal one and the one against a Morva, so
            // other battle types are dropped here. Of the Morva battles only those of the story
            // remain.
            if (quest.battleType != QUESTENUMERATION::BattleTypeNormal &&
                (quest.battleType != QUESTENUMERATION::BattleTypeMorva || quest.questType != QUESTENUMERATION::TypeStory))
                continue;
            if (info.state == QUESTENUMERATION::StatusClearedNotSelectable) continue;
            // A finished story is not repeated, while other finished quests may be. Quests with a
            // bond level or a rule condition are left out altogether.
            if ((isDone && quest.questType == QUESTENUMERATION::TypeStory) || info.state == QUESTENUMERATION::StatusLock ||
                quest.bondLevel || quest.ruleCondition)
                continue;
            if (quest.requiredPlayerRank > session.user_data.rank) continue;
            // What the stamina does not suffice for is no choice. If that rules out everything,
            // nullptr comes back and the evening counts a wait.
            if (int(QuestUtility::GetQuestCostStamina(quest.uid)) > Global::localData().GetCurrentStamina()) continue;
            // For a party of level 20, a new story of level 22 is worth 110 - 2 = 108, another new
            // quest of level 20 is worth 100, and a finished one of level 20 is worth 0. At level
            // 24 the story is 4 above, more than the 3 allowed, and falls to 110 - 1000 = -890. A
            // story lost before must lie at least 2 below the party: level 19 still gives -890,
            // level 18 gives 108.
            const int value = (isDone                                           ? 0
                               : quest.questType == QUESTENUMERATION::TypeStory ? 110
                                                                                : 100) -
                              (above > (lost.contains(quest.uid) ? -2 : 3) ? 1000 : std::abs(above));
            // Only a higher value replaces the choice, so of equals the first in the server's list
            // wins. The pointer leads to the table's row and not into the answer, which ends with
            // this method.
            if (value > best) best = value, chosen = &quest;
        }
        return chosen;
    }

    // Starts the quest with the whole party; 0: it may.
    template <class Api>
    int32_t Start(const QUEST& quest, Api& api) {
        // Fills in what both kinds of request have in common; the caller has set the party
        // beforehand.
        api.request.quest_id = int32_t(quest.uid);
        api.request.use_stamina = int32_t(QuestUtility::GetQuestCostStamina(quest.uid));
        const int32_t result = Send(api);
        // Set whatever the answer was, and before any battle is opened. Hunt puts 0 here, so that
        // a raid does not go by the quest before it.
        Global::localData().temporary->SetCurrentSelectedQuestId(quest.uid);
        return result;
    }

    // Gives the data from which Fight or a test opens the battle, or nullptr if the server
    // refuses.
    std::shared_ptr<Data::Battle> Start(const QUEST& quest) {
        if (quest.battleType == QUESTENUMERATION::BattleTypeNormal) {
            ApiQuestStart api;
            api.request.party_no = api.request.start_side_priority = 1;
            if (Start(quest, api) != 0) return nullptr;
            return Data::Battle::Quest(api.response->replace.battle_id, api.response->replace.battle_wave, 0);
        }
        // Whatever is not a normal battle comes here. This request names the members themselves
        // instead of a party's number, and empty places go along as 0, so the others keep their
        // positions.
        ApiQuestMorvastart api;
        api.request.side_priority = 1;
        const NwoParty& party = session.party_list.at(0);
        for (const NwoPartyMember& member : party.law) api.request.law_party_character_uid_list.push_back(member.user_character_id);
        for (const NwoPartyMember& member : party.chaos) api.request.chaos_party_character_uid_list.push_back(member.user_character_id);
        if (Start(quest, api) != 0) return nullptr;
        return Data::Battle::MorvaQuest(api.response->replace.battle_id, api.response->replace.battle_wave, 0,
                                        api.response->replace.battle_morva_data);
    }

    // Sixty turns are the limit: a battle that still waits for a command after them counts as not
    // won. The simulator ends with this method, but the battle belongs to the caller, who can
    // still read its progress and its log.
    static bool FightOut(BattleRoot& battle) {
        const std::unique_ptr<Simulator> simulator = OpenBattle(battle);
        for (int turn = 0; turn < 60 && simulator->state == StateId::SelectCommand; ++turn) PlayTurn(battle, *simulator);
        return simulator->state == StateId::Win;
    }

    // The data must be set before BattleRoot is made, as everywhere here. Leaves turns and left
    // behind for the story that the evening tells, and returns the outcome on the field whatever
    // the server answers.
    bool Fight(std::shared_ptr<Data::Battle> start) {
        Global::SetBattleData(std::move(start));
        BattleRoot battle;
        const bool hasWon = FightOut(battle);
        turns = battle.model->progress->turnCount;
        // Summed in 64 bits, since the total is multiplied by 100 before the division: 1500 of
        // 4000 gives 37. The max keeps a team without any strength from dividing by zero.
        int64_t hp = 0, most = 0;
        for (const Character* member : battle.model->team(TeamId::Player).members)
            hp += member->status->hp, most += member->status->hpMax();
        left = int(hp * 100 / std::max<int64_t>(most, 1));
        Result result(battle);
        result.Request();
        // The result is a local object, so waiting here also keeps it alive until its answer has
        // come.
        EXPECT_TRUE(play.Until([&] { return result.isResponseReceived; }));
        EXPECT_TRUE(result.isResponseSucceeded);
        return hasWon;
    }

    // Strikes at a giant: the own one, else where somebody calls. Then calls for help.
    bool Hunt() {
        // Before raids are released there is nothing to ask for, and the evening goes on to a
        // quest.
        if (std::ranges::count(session.release_id_list, SYSTEMRELEASEFLAG::ReleaseRaid) == 0) return false;
        ApiRaidGeteventinfo info;
        if (Send(info) != 0) return false;
        // Both names are references into the answer, so info must live until the last use of own
        // at the end.
        const auto& [own, calls] = std::tie(info.response->replace.normal_morva_list, info.response->replace.rescue_morva_list);
        // Counted before the method can leave, so that a giant which fell since the last look is
        // noticed even when no other stands.
        fallen += int(std::ranges::count_if(info.response->replace.entrant_result,
                                            [](const NwoMorvaSuppressionData& end) { return end.bonus_score > 0; }));
        if (own.empty() && calls.empty()) return false;
        ApiRaidBattlestart start;
        start.request.morva_id = (own.empty() ? calls : own)[0].morva_id;
        // The type has to fit the list from which the giant was taken: Rescue for somebody else's,
        // Normal for the own one.
        start.request.attack_type = int32_t(own.empty() ? MORVAENUMERATION::AttackTypeRescue : MORVAENUMERATION::AttackTypeNormal);
        start.request.party_no = start.request.start_side_priority = 1;
        if (Send(start) != 0) return false;  // the stamina is spent
        Global::localData().temporary->SetCurrentSelectedQuestId(0);
        // The outcome is ignored, as a strike counts even if the giant stands. Only for an own
        // giant is help called afterwards.
        Fight(Data::Battle::Raid(start.response->replace.raid_battle_id, start.response->replace.battle_morva_data));
        ApiRaidMorvarescue call;
        call.request.target_data_list = {{.rescue_type = MORVAENUMERATION::RescueTypeRandom, .target_id_list = {}}};
        if (!own.empty()) Send(call);
        return true;
    }

    // The player has such a party, and of all quests only that one before them.
    void Lead(const Sample::RivalParty& people, const QUEST& quest) {
        // Writes straight into the first player's state on the server, past all requests. The
        // client knows nothing of it before the login at the end.
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& player = game.players.front();
            player.AddStamina(player.GetMaxStamina());
            player.state.quest_list.clear();
            // Every quest is listed: the wanted one with a clear count of 0, and all others with 1
            // and as cleared, so that no earlier chapter is missing.
            for (const QUEST& other : Accessor::Quest) {
                NwoQuestInfo& info = player.state.quest_list.emplace_back();
                info.quest_id = int32_t(other.uid);
                info.clear_count = other.uid != quest.uid;
                info.state = info.clear_count ? QUESTENUMERATION::StatusClear : QUESTENUMERATION::StatusNotClear;
            }
            player.state.char_list.clear();
            player.state.symbol_list.clear();
            // Units and symbols go into the player's lists, and the party refers to them by id, so
            // the lists were emptied before both sides are filled. A symbol that is not present is
            // not added. The fourth is the sub, as in Organise.
            auto stand = [&](const std::vector<Sample::RivalParty::Member>& members, List<NwoPartyMember>& side) {
                side.clear();
                for (const auto& [number, unit, weapon, soul] : members) {
                    player.state.char_list.push_back(unit);
                    for (const Maybe<NwoSymbol>* symbol : {&weapon, &soul})
                        if (symbol->present) player.state.symbol_list.push_back(*symbol);
                    side.push_back({.number = number,
                                    .user_character_id = unit.id,
                                    .user_weapon_symbol_id = weapon.user_symbol_id,
                                    .user_soul_symbol_id = soul.user_symbol_id,
                                    .is_sub = number == 4});
                }
            };
            stand(people.law, player.state.party_list.at(0).law);
            stand(people.chaos, player.state.party_list.at(0).chaos);
            player.state.zenbel_list.clear();
            // Each pair joins a Zenbel with the field of the party where its id belongs, so one
            // loop body serves Law and Chaos.
            for (const auto& [zenbel, place] :
                 {std::pair(&people.lawZenbel, &NwoParty::law_zenbel), {&people.chaosZenbel, &NwoParty::chaos_zenbel}}) {
                player.state.party_list.at(0).*place = zenbel->zenbel_id;
                if (zenbel->present) player.state.zenbel_list.push_back(*zenbel);
            }
        });
        // Fetches the changed state; Start reads the members for a Morva quest from the session,
        // which would otherwise still hold the former party.
        play.LogIn();
    }

    int turns = 0, left = 0;  // percent of the party's strength
    int fallen = 0;           // giants
};

}  // namespace

// At least 70 percent of the first tries must be won and at least one must be lost.
TEST_F(Evening, AlwaysHasSomethingToDoAndIsWonInFourOfFiveBattles) {
    int won = 0, fought = 0, waits = 0, strikes = 0;
    const char* evening = std::getenv("ORVANE_EVENING");  // each number is another one
    // The number is taken as seconds by which the evening begins later. That it is set at all also
    // has the story printed at the end.
    if (evening) Clock::Advance(std::atoi(evening));
    std::string story;
    ApiHomeNotice campaigns;
    ASSERT_EQ(Send(campaigns), 0);
    Global::ApplyBoostInfoByApiHomeNotice(campaigns);
    for (double minutes = 0; minutes < 120; minutes += MinutesForABattle, Clock::Advance(MinutesForABattle * 60)) {
        // Books come before the party, as they can change who is strongest, and the party before
        // Hunt and Choose, which both rely on it.
        Study();
        ASSERT_NO_FATAL_FAILURE(Organise());
        if (Hunt()) {
            ++strikes;
            story += std::to_string(int(minutes)) + " min: a giant, struck for " + std::to_string(turns) + " turns with " +
                     std::to_string(left) + " % left\n";
            continue;
        }
        const QUEST* quest = Choose();
        if (!quest) {
            ++waits;
            continue;
        }
        // Read before the battle, whose experience may raise it.
        const int32_t level = GetLevel();
        std::shared_ptr<Data::Battle> battle = Start(*quest);
        // Choose has already looked at rank and stamina, so a refusal here is a failure and not a
        // wait.
        ASSERT_TRUE(battle) << quest->uid;
        const bool hasWon = Fight(std::move(battle));
        // Must be asked before lost changes below. A quest lost and then won at the second try
        // adds 1 to fought and nothing to won.
        const bool isFirstTry = !lost.contains(quest->uid);
        fought += isFirstTry;
        won += isFirstTry && hasWon;
        if (hasWon) lost.erase(quest->uid);
        else lost.insert(quest->uid);
        story += std::to_string(int(minutes)) + " min: quest " + std::to_string(quest->uid) + " of level " + std::to_string(quest->lv) +
                 ", party " + std::to_string(level) + (hasWon ? ", won in " : ", lost in ") + std::to_string(turns) + " turns with " +
                 std::to_string(left) + " % left; rank " + std::to_string(session.user_data.rank) + ", stamina " +
                 std::to_string(Global::localData().GetCurrentStamina()) + "\n";
    }
    // Of 40 passes, 15 may be waits or second tries.
    EXPECT_GE(fought + strikes, 25) << story;  // two hours at a stretch may run dry
    // Reckoned in whole numbers: 14 wins of 20 are just enough.
    EXPECT_GE(won * 100, fought * 70) << story;
    EXPECT_LT(won, fought) << "nothing is hard\n" << story;
    EXPECT_GT(fallen, 0) << story;
    if (evening)
        std::printf("%s%d of %d won, %d strikes, %d giants fallen, %d waits\n", story.c_str(), won, fought, strikes, fallen, waits);
}

// By parties as strong as their levels ask for (the other players'), with Zenbel, without a helper. ORVANE_EVENING=100 plays so many battles of each quest.
TEST_F(Evening, LeadsToChaptersThatAreNeitherTrivialNorHopeless) {
    const char* evening = std::getenv("ORVANE_EVENING");
    // In this test the variable is a number of battles. Unset, not a number or below 6, it gives
    // 6.
    const int tries = std::max(evening ? std::atoi(evening) : 0, 6);
    int won = 0, fought = 0;
    std::string story;
    for (const QUEST& quest : Accessor::Quest) {
        constexpr uint32_t From = 34;
        if (quest.questType != QUESTENUMERATION::TypeStory || quest.lv < From) continue;
        const uint32_t id = quest.uid;
        // Level 34 asks for 1300 + 255 * 34 = 9970, so parties from 9720 to 10220 are let in
        // below.
        const int32_t strength = 1300 + 255 * int32_t(quest.lv);
        int tried = 0, wonHere = 0;
        // Starts with the same person for each quest and ends early when the people run out. If no
        // party fits, nothing is won and the check for this quest fails.
        for (uint32_t person = Sample::FirstPerson; tried < tries && person < Sample::FirstPerson + Sample::PeopleCount; ++person) {
            const Sample::RivalParty party = Sample::MakeParty(Sample::GetPerson(person));
            if (std::abs(int32_t(party.units + party.symbols) - strength) > 250) continue;
            Lead(party, quest);
            std::shared_ptr<Data::Battle> start = Start(quest);
            ASSERT_TRUE(start) << id;
            Global::SetBattleData(std::move(start));
            BattleRoot battle;
            // No result is sent, and Lead sets up the player anew before each battle, so the tries
            // do not build on each other.
            wonHere += FightOut(battle);
            ++tried;
        }
        EXPECT_GT(wonHere, 0) << id;
        story += std::to_string(id) + ": " + std::to_string(wonHere) + " of " + std::to_string(tried) + "\n";
        won += wonHere;
        fought += tried;
    }
    // Over all chapters together, 60 battles would need 39 to 55 wins.
    EXPECT_GE(won * 100, fought * 65) << story;
    EXPECT_LE(won * 100, fought * 92) << story;
    if (evening) std::printf("%s", story.c_str());
}

// A story is won once: its goals of damage are for ordinary parties of its level, as the computer leads them.
TEST_F(Evening, AsksForDamageThatOrdinaryPartiesDo) {
    constexpr int Tries = 15;
    for (uint32_t id : {11010700, 12020200}) {
        const QUEST& quest = RowOrEmpty(Accessor::Quest, id);
        // Without a mission for total damage this stays 0, and then a win alone would do.
        int32_t goal = 0;
        for (const auto& entry : RowOrEmpty(Accessor::QuestMissionSet, quest.missionSet).missionSet)
            if (const QUESTMISSION& mission = RowOrEmpty(Accessor::QuestMission, entry.mission);
                mission.category == QUESTMISSIONCATEGORY::OverTotalDamage)
                goal = int32_t(mission.parameters[0]);
        int met = 0;
        for (uint32_t i = 0; i < Tries; ++i) {
            // Steps of 97 spread the fifteen tries over the people instead of taking neighbours.
            const Sample::Person person = Sample::Train(Sample::GetPerson(Sample::FirstPerson + 97 * i), 0);
            int32_t levels = 0;
            // Adds up what the units lack to the quest's level, and those above it count against
            // the others: for level 20, units of 18, 19 and 23 give 2 + 1 - 3 = 0. The second
            // Train gets this sum, which can be negative.
            for (const Sample::Person::Unit& unit : person.units) levels += int32_t(quest.lv) - unit.level;
            Lead(Sample::MakeParty(Sample::Train(person, levels)), quest);
            Global::SetBattleData(Start(quest));
            BattleRoot battle;
            // The order matters: FightOut has to play the battle before its log can tell the
            // damage, and a lost battle is never asked.
            met += FightOut(battle) && FinishLog::Quest(battle).battle_base.my_morva_data.total_damage >= goal;
        }
        // Of 15 tries, 7 to 14 must meet the goal: within reach, but not given away.
        EXPECT_GE(met, Tries / 2) << id;
        EXPECT_LT(met, Tries) << id;
    }
}

}  // namespace Orvane::Battle
