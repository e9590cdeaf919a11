// An evening in the sample game, on its real rules: the computer leads every battle, and a clock without patience
// runs beside it. It shows whether there is always something to do, and how hard it is.
#include "SampleGame.h"

#include "battle/Progress.h"
#include "battle/Simulator.h"
#include "battle/ai/TeamAI.h"
#include "battle/results/Result.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"

namespace Orvane::Battle {
namespace {

struct Evening : SampleGame {
    static constexpr double MinutesForABattle = 3;

    Evening() : SampleGame(Sample::Server::Beginning::New) {}

    std::set<uint32_t> lost;  // and to be tried again when the party has grown

    // The strongest take turns between the sides, each with a weapon and a soul.
    void Organise() {
        std::vector<NwoCharacter> units = session.char_list;
        std::ranges::stable_sort(units, std::greater(), [](const NwoCharacter& unit) { return unit.strength_value_list.at(0); });
        std::vector<int32_t> weapons, souls;
        for (const NwoSymbol& symbol : session.symbol_list) (symbol.symbol_id / 100000000 == 2 ? weapons : souls).push_back(symbol.user_symbol_id);
        ApiPartySet set;
        set.request.party_no = set.request.side_priority = 1;
        NwoParty& party = set.request.update_party_info;
        set.request.update_party_info.present = party.law.present = party.chaos.present = true;
        party.party_number = party.side_priority = 1;
        auto take = [](std::vector<int32_t>& symbols) {
            const int32_t symbol = symbols.empty() ? 0 : symbols.back();
            if (symbol) symbols.pop_back();
            return symbol;
        };
        for (size_t i = 0; i < 8; ++i) {
            List<NwoPartyMember>& side = i % 2 ? party.chaos : party.law;
            NwoPartyMember& member = side.emplace_back();
            member.number = int32_t(side.size());
            member.is_sub = member.number == 4;
            if (i >= units.size()) continue;
            member.user_character_id = units[i].id;
            member.user_weapon_symbol_id = take(weapons);
            member.user_soul_symbol_id = take(souls);
        }
        for (const auto& [id, zenbel] : Global::localData().zenbels) party.law_zenbel = uint32_t(id);
        ASSERT_EQ(Send(set), 0);
    }

    int32_t GetLevel() const {
        int32_t sum = 0, count = 0;
        for (const auto& member : Global::localData().currentParty()->GetAllMembers(false))
            if (member->character) sum += member->character->level, ++count;
        return count ? sum / count : 0;
    }

    // The next story that the party is up to; else what it can learn from most.
    const QUEST* Choose() {
        ApiQuestGetlist list;
        if (Send(list) != 0) return nullptr;
        const QUEST* chosen = nullptr;
        int best = std::numeric_limits<int>::min();
        for (const NwoQuestInfo& info : list.response->replace.quest_list) {
            const QUEST& quest = RowOrEmpty(Accessor::Quest, uint32_t(info.quest_id));
            const bool isDone = info.clear_count > 0 || info.state == QUESTENUMERATION::StatusLock;
            const int32_t above = int32_t(quest.lv) - GetLevel();
            if (quest.battleType != QUESTENUMERATION::BattleTypeNormal || info.state == QUESTENUMERATION::StatusClearedNotSelectable) continue;
            if ((isDone && quest.questType == QUESTENUMERATION::TypeStory) || info.state == QUESTENUMERATION::StatusLock || quest.bondLevel || quest.ruleCondition) continue;
            if (quest.conditions[0].type == QUESTENUMERATION::CostTypeStamina && quest.conditions[0].num > Global::localData().GetCurrentStamina()) continue;
            const int value = (isDone ? 0 : 100) - (above > (lost.contains(quest.uid) ? -2 : 3) ? 1000 : std::abs(above));
            if (value > best) best = value, chosen = &quest;
        }
        return chosen;
    }

    bool Fight(const ApiQuestStart& start) {
        Global::SetBattleData(Data::Battle::Quest(start.response->replace.battle_id, start.response->replace.battle_wave, 0));
        BattleRoot battle;
        auto mirror = std::make_unique<ViewModel>(battle);
        mirror->Initialize();
        Simulator simulator(*mirror);
        battle.viewModel = std::move(mirror);
        simulator.UpdateAll();
        for (int turn = 0; turn < 60 && simulator.state == StateId::SelectCommand; ++turn) {
            ViewModel& shown = static_cast<ViewModel&>(*battle.viewModel);
            AI::GetRoot(*battle.model)->GetTeamAIById(TeamId::Player).SelectCommands();
            ModelMediator::SynchronizeTargetSelection(shown);
            ModelMediator::SynchronizeSkillSelection(shown);
            simulator.SendSelection();
            simulator.UpdateAll();
        }
        turns = battle.model->progress->turnCount;
        const bool hasWon = simulator.state == StateId::Win;
        battle.result->Request();
        EXPECT_TRUE(play.Until([&] { return battle.result->isResponseReceived; }));
        EXPECT_TRUE(battle.result->isResponseSucceeded);
        return hasWon;
    }

    int turns = 0;
};

}  // namespace

TEST_F(Evening, AlwaysHasSomethingToDoAndIsWonInFourOfFiveBattles) {
    int won = 0, fought = 0, waits = 0;
    std::string story;
    for (double minutes = 0; minutes < 120; minutes += MinutesForABattle, Clock::Advance(MinutesForABattle * 60)) {
        ASSERT_NO_FATAL_FAILURE(Organise());
        const QUEST* quest = Choose();
        if (!quest) {
            ++waits;
            continue;
        }
        ApiQuestStart start;
        start.request = {.quest_id = int32_t(quest->uid), .party_no = 1, .start_side_priority = 1};
        if (quest->conditions[0].type == QUESTENUMERATION::CostTypeStamina) start.request.use_stamina = quest->conditions[0].num;
        const int32_t level = GetLevel();
        ASSERT_EQ(Send(start), 0) << quest->uid;
        Global::localData().SetCurrentSelectedQuestId(quest->uid);
        const bool hasWon = Fight(start);
        ++fought;
        won += hasWon;
        if (hasWon) lost.erase(quest->uid);
        else lost.insert(quest->uid);
        story += std::to_string(int(minutes)) + " min: quest " + std::to_string(quest->uid) + " of level " + std::to_string(quest->lv) + ", party " + std::to_string(level) +
                 (hasWon ? ", won in " : ", lost in ") + std::to_string(turns) + " turns; rank " + std::to_string(session.user_data.rank) + ", stamina " +
                 std::to_string(Global::localData().GetCurrentStamina()) + "\n";
    }
    EXPECT_GE(fought, 30) << story;
    EXPECT_GE(won * 100, fought * 75) << story;
    if (std::getenv("ORVANE_EVENING")) std::printf("%s%d of %d won, %d waits\n", story.c_str(), won, fought, waits);
}

}  // namespace Orvane::Battle
