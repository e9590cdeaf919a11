// Raids. Giants roam for some hours; whoever finds one calls others, and all strike until it falls. What the other
// players do follows from the clock, here as everywhere.
#include "sample/Raids.h"

#include "engine/Random.h"
#include "net/api/Raid.h"
#include "sample/Blows.h"
#include "sample/Deeds.h"
#include "sample/GainBoost.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Morva.h"
#include "sample/People.h"
#include "sample/Places.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Achievement.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane::Sample {

// What sample/world/raids.json says: one event a season, in turn. Its button leads to a shop whose tokens the missions pay
// in place of Sulmet, to a summoning, or to where crests are bartered.
struct RaidEvent {
    // Every number here may stay 0. Without a shop the event counts as one with weekly missions,
    // and without a token GetReward pays coins as they stand in the mission table.
    std::string name;
    uint32_t shop = 0, token = 0, summoning = 0;
};
struct RaidWorld {
    // GetEvent picks by the season number modulo the size of this list, so it must hold at least
    // one event. With three events, season 7 takes the one at index 1. A change in the length of
    // the list moves the events of past seasons, too.
    std::vector<RaidEvent> raidEvents;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::RaidEvent, name, shop, token, summoning);
RECORD(Sample::RaidWorld, raidEvents);
RECORD(Sample::RaidBlow, at, damage, score);
RECORD(Sample::RaidEntry, id, finder, kind, level, foundAt, helpSince, helpAskedAt, main, law, chaos, blows, turns, defeated, struckAt,
       isTold);
RECORD(Sample::RaidProgress, entries, own, ownDetail, untold, battles, creator, suppression, strikes, answers, fallen, sentOut, rewarded,
       stamped, rankExperience, record);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// Three places lean on this: GetCalls looks back this far, GetStrikes ends the fight then, and the
// cleaning in ApiRaidGeteventinfo needs records to last longer than this.
constexpr int64_t Stay = 4 * Hour;  // of every giant
constexpr uint32_t Roaming[] = {140100, 140200, MORVA::Orvela};

// Texts of the history and the missions, in content/messages/downloadCommon.json.
enum Message { Found = 910001, Struck, CalledForHelp, Fell, Left, Fought, Strikes = 910101, Answers, Falls, Becomes };

// A row ties a text to one of the counters in RaidProgress. The row with id 0 has no counter, as
// its progress is the number of other rows that are accomplished.
struct Mission {
    uint32_t id;  // 0: all of the others
    Message text;
    int32_t RaidProgress::* count;
    uint32_t target, item, num;
};
// The target of the last row is the number of the rows above it, six. Whoever adds or removes a
// mission must change that target as well, or the last reward comes too early or not at all.
constexpr Mission Missions[] = {
    {1, Strikes, &RaidProgress::strikes, 3, Coins, 3000},
    {2, Answers, &RaidProgress::answers, 2, OatBiscuit, 1},
    {3, Falls, &RaidProgress::fallen, 2, ITEMSTACK::MorvaCore, 1},
    {4, Strikes, &RaidProgress::strikes, 10, ITEMSTACK::MorvaCore, 2},
    {5, Becomes, &RaidProgress::sentOut, 1, Coins, 5000},
    {6, Falls, &RaidProgress::fallen, 5, FreePoints, 20},
    {0, Strikes, nullptr, 6, FreePoints, 30},
};

// The answer is capped at the target, so callers can test for equality. With 7 strikes, mission 1
// answers 3 of 3 and mission 4 answers 7 of 10.
uint32_t GetProgress(const Mission& mission, const RaidProgress& raids) {
    if (std::ranges::count(raids.rewarded, mission.id)) return mission.target;  // whatever it asks for by now
    if (mission.count) return std::min(uint32_t(raids.*mission.count), mission.target);
    // Rows without a counter are skipped before the call, which keeps this recursion one step
    // deep. Without that test the last mission would ask for its own progress without end.
    return uint32_t(
        std::ranges::count_if(Missions, [&](const Mission& one) { return one.count && GetProgress(one, raids) == one.target; }));
}

const RaidEvent& GetEvent(int64_t season) {
    const auto& events = World<RaidWorld>().raidEvents;
    return events.at(size_t(season) % events.size());
}

// Both the list of missions and the present that is sent take their reward from here, so they
// agree. With a token in the event, 3000 coins become 30 tokens and 5000 become 50; rewards other
// than coins stay as they are.
NwoItem GetReward(const Mission& mission, int64_t season) {
    constexpr int64_t SulmetOfAToken = 100;  // as the fair changes them
    const uint32_t token = GetEvent(season).token;
    return token && mission.item == Coins ? MakeItem(token, mission.num / SulmetOfAToken) : MakeItem(mission.item, mission.num);
}

// The bands follow each other without a gap: 1, 2 to 3, 4 to 10, and from 11 on, where 0 stands in
// place of a last rank. The list for the screen and the payment through TellPrize both read this
// table.
constexpr Prize Prizes[] = {{1, 1, FreePoints, 100}, {2, 3, FreePoints, 60}, {4, 10, FreePoints, 30}, {11, 0, FreePoints, 10}};

List<NwoMorvaRankingReward> GetRankingRewards() {
    List<NwoMorvaRankingReward> rewards;
    for (const Prize& prize : Prizes) {
        NwoMorvaRankingReward& band = rewards.emplace_back();
        band.rankStartNumber = prize.first;
        band.rankEndNumber = prize.last;
        band.reward.emplace_back().reward = MakeItem(prize.item, prize.num);
    }
    return rewards;
}

// --- The giants, and what the others do about them

struct Strike {
    // An index into People(), not a profile id; for that, FirstPerson must be added.
    size_t person;
    int64_t time;
    int32_t share;  // of the hit points, in thousandths

    // The product is formed in 64 bits, since hit points times a share may not fit into 32. The
    // division rounds down.
    int64_t GetDamage(const NwoMorvaDetailInfo& giant) const { return int64_t(giant.main_core_param.max_hp) * share / FullHealth; }
};

// Once there was a call, everybody comes by twice; sixteen of their own level are enough.
std::vector<Strike> GetStrikes(const RaidEntry& entry) {
    // Built at the first call and kept for as long as the program runs, as the parties of these
    // people are needed for every giant. The number of a fighter is the index of the person, and
    // comes back as the striker of a blow.
    static const std::vector<Fighter> strikers = [] {
        std::vector<Fighter> all;
        for (size_t person = 0; person < People().size(); ++person)
            all.push_back(
                {.number = uint32_t(person), .strength = MakeParty(People()[person]).GetStrength(), .strikes = 2, .isTarget = false});
        return all;
    }();
    std::vector<Strike> strikes;
    // A giant that the player has found gets no strikes from others until ApiRaidMorvarescue sets
    // helpSince.
    if (entry.helpSince == 0) return strikes;
    constexpr int64_t Needed = 16, Least = 4000, ForLevel = 180;
    // The id of the fight comes from the entry's own number and time, so that the same giant leads
    // to the same fight whenever it is computed. Nothing of it is stored. A late call shortens the
    // fight, because its end hangs on when the giant was found.
    Fight fight{.id = Draw(entry.id, entry.foundAt), .start = entry.helpSince, .end = entry.foundAt + Stay, .sides = {strikers, {}}};
    // At level 50 one opponent counts 4000 + 180 * 50 = 13000, and sixteen of them make a strength
    // of 208000.
    fight.sides[1].push_back({.number = 0, .strength = Needed * (Least + ForLevel * entry.level), .strikes = 0, .isGiant = true});
    for (const Blow& blow : GetBlows(fight, {}, Now())) strikes.push_back({blow.striker, blow.time, blow.damage});
    return strikes;
}

// One in six roams with a rare core, and leaves another one.
bool IsRare(const RaidEntry& entry) { return Draw(entry.id, entry.foundAt, 6) % 6 == 0; }

// The state of a giant at this moment: what the player took off, from the record, together with
// what the others did by now. It is computed anew each time and changes nothing in the record. It
// holds a reference to the entry, so it must not outlive that, nor a change to the vector in which
// the entry lies.
struct Giant {
    explicit Giant(const RaidEntry& entry)
        : entry(entry), strikes(GetStrikes(entry)), detail(MakeMorva(entry.kind, entry.level)), end(entry.foundAt + Stay) {
        detail.main_core_param.rare = IsRare(entry);
        int32_t share = 0;
        // The main core alone decides. This compares with the full hit points, not with hp, which
        // is lowered further down.
        auto isStanding = [&] {
            return entry.main + int64_t(detail.main_core_param.max_hp) * share / FullHealth < detail.main_core_param.max_hp;
        };
        // Blows are appended as they happen, so the last one is the latest. With no blow, 0 lies
        // before every strike.
        const int64_t ownLast = entry.blows.empty() ? 0 : entry.blows.back().at;
        auto last = strikes.begin();
        // Strikes up to the player's last blow count in any case, since the giant still stood when
        // that blow fell. Later ones count until it falls, the felling one included. Of 1000 hit
        // points the player took 300, and each later strike takes 400: at 300 and at 700 it
        // stands, so two strikes are added, and a third is dropped.
        for (; last != strikes.end() && (last->time <= ownLast || isStanding()); ++last) share += last->share;
        strikes.erase(last, strikes.end());  // nobody strikes what has fallen
        // This must follow the erasing, so that the last strike left is the one that counted. The
        // giant ends with whichever blow came last, the player's or another's.
        if (!isStanding()) end = std::max(ownLast, strikes.empty() ? 0 : strikes.back().time);
        // The strikes of others take the same share of each part, while the player's damage is
        // kept for each part by itself. A part of 5000 that lost a quarter to others and 1000 to
        // the player has 5000 - 1250 - 1000 = 2750 left.
        auto hurt = [&](NwoMorvaCoreParam& part, int32_t own) {
            part.hp = std::max(0, part.hp - int32_t(int64_t(part.max_hp) * share / FullHealth) - own);
        };
        hurt(detail.main_core_param, entry.main);
        hurt(detail.sub_law_core_param, entry.law);
        hurt(detail.sub_chaos_core_param, entry.chaos);
    }
    // The two sub cores may be at zero while the giant still stands.
    bool IsFallen() const { return detail.main_core_param.hp == 0; }
    // True for a fallen giant as well as for one whose time ran out. Whoever must tell the two
    // apart has to ask IsFallen first.
    bool IsOver() const { return IsFallen() || end <= Now(); }

    const RaidEntry& entry;
    std::vector<Strike> strikes;
    NwoMorvaDetailInfo detail;
    int64_t end;
};

// What the player alone took off. Zero means that they had no hand in it, and then neither a
// result nor a place among those present is due.
int64_t GetDamage(const RaidEntry& entry) { return int64_t(entry.main) + entry.law + entry.chaos; }

// Works on the progress alone and pays nothing, so that GetRaidNotice and HasRaidMissions can try
// it on a copy. Both standings turn together, and the answer of one speaks for both.
bool Turn(RaidProgress& raids) {
    const int64_t season = GetPhase(Mode::Raids, Now()).season;
    raids.creator.Turn(season);
    return raids.suppression.Turn(season);
}

// Rewards wait among the presents, as soon as the screen says that the mission is accomplished.
void Reward(Player& player, const Mission& mission, int64_t season) {
    RaidProgress& raids = player.raids;
    // May be called as often as one likes: the list of rewarded missions makes sure that each is
    // paid once a season.
    if (GetProgress(mission, raids) < mission.target || std::ranges::count(raids.rewarded, mission.id)) return;
    raids.rewarded.push_back(mission.id);
    const NwoItem reward = GetReward(mission, season);
    SendPresent(player, reward.item_id, reward.num,
                mission.id ? "Raid mission accomplished." : "Every raid mission of the season is done.");
}

// The missions of a season that ended before the player heard of them are paid, too.
void Turn(Player& player) {
    RaidProgress& raids = player.raids;
    // Read before the standings turn, which puts the new season in its place. Missions are paid
    // with the token of the season in which they were accomplished.
    const int64_t ended = raids.suppression.season;
    if (!Turn(raids)) return;
    if (raids.creator.ended || raids.suppression.ended) raids.rankExperience /= 2;  // told with the places
    // The rewards come before the counters are set back, as they are computed from them. Only then
    // may the lists of rewarded and stamped missions be emptied, so that the new season can pay
    // again.
    for (const Mission& mission : Missions) Reward(player, mission, ended);
    raids.strikes = raids.answers = raids.fallen = raids.sentOut = 0;
    raids.rewarded.clear();
    raids.stamped.clear();
}

}  // namespace

// --- Who finds what

// Ranks grow slower than those who fight.
static int32_t GetLevel(const Player& player) {
    std::vector<int32_t> levels;
    for (const NwoCharacter& unit : player.state.char_list) levels.push_back(unit.level);
    std::ranges::sort(levels, std::greater());
    // The eight highest at most; with fewer units the list keeps its length, so no zeros pull the
    // average down. Levels 50, 48 and 40 make 138 / 3 = 46. Without any unit the level is 1.
    levels.resize(std::min<size_t>(levels.size(), 8));
    return levels.empty() ? 1 : std::accumulate(levels.begin(), levels.end(), 0) / int32_t(levels.size());
}

// The others find one every few hours each, and call for help.
static std::vector<RaidEntry> GetCalls(const Player& player, int64_t time) {
    std::vector<RaidEntry> calls;
    const int32_t ownLevel = std::max(5, GetLevel(player));
    // Starts with the hour in which the oldest giant that may still be here was found. Nothing
    // about calls is stored, so the same hour and person must lead to the same call each time this
    // runs.
    for (int64_t hour = (time - Stay) / Hour; hour <= time / Hour; ++hour)
        for (size_t person = 0; person < People().size(); ++person) {
            // One drawn number decides everything about the call, and different parts of it serve
            // for whether there is one, for the moment within the hour, and for the kind.
            const uint64_t chance = Draw(hour, person, 3);
            RaidEntry call;
            call.foundAt = hour * Hour + int64_t((chance >> 8) % Hour);
            // Passes over those that were not drawn, that are found only later, and that have left
            // by then. A giant that fell in the meantime is still listed; whoever cares asks
            // Giant.
            if (chance % 6 != 0 || call.foundAt > time || call.foundAt + Stay <= time) continue;
            // The hour and the person can be read back from the number, which FindKnown relies on:
            // hour 480123 and person 7 make 48012307. There is room for a hundred people.
            call.id = int32_t(hour % 1000000) * 100 + int32_t(person);
            call.finder = FirstPerson + uint32_t(person);
            call.kind = Roaming[(chance >> 32) % std::size(Roaming)];
            // Two thirds come from the player and one third from the finder. Rank 30 and an own
            // level of 45 make (30 + 90) / 3 = 40.
            call.level = std::max(1, (People()[person].rank + ownLevel * 2) / 3);
            call.helpSince = call.foundAt + 300;
            calls.push_back(call);
        }
    return calls;
}
std::vector<RaidEntry> GetCalls(const Player& player) { return GetCalls(player, Now()); }

bool HasFallen(const Player& player, const RaidEntry& call) {
    // The player's record goes before the call as drawn, because only the record knows the
    // player's own blows.
    const auto own = std::ranges::find(player.raids.entries, call.id, &RaidEntry::id);
    return Giant(own == player.raids.entries.end() ? call : *own).IsFallen();
}

void FindGiant(Player& player) {
    RaidProgress& raids = player.raids;
    // Adding an entry may move the others, so references to entries from before this call must not
    // be used after it.
    RaidEntry& entry = raids.entries.emplace_back();
    // Counted up before use, so own finds start at 1. The handlers that end a battle search for 0
    // when no battle was open, and must not find one of these.
    entry.id = int32_t(++raids.battles);
    entry.finder = Self(player);
    entry.foundAt = Now();
    const uint64_t chance = Draw(entry.id, entry.foundAt);
    entry.kind = Roaming[chance % std::size(Roaming)];
    // The drawn part is 0 to 5, so the level lies between 2 below and 3 above the player's: 44 to
    // 49 for an average of 46.
    entry.level = std::max(1, GetLevel(player) - 2 + int32_t((chance >> 32) % 6));
}

// Also one that has gone: the number of a call tells its hour.
static std::optional<RaidEntry> FindKnown(const Player& player, int32_t id) {
    // The player's own records come first and win over a call with the same number, so their blows
    // are not lost from the history.
    std::vector<RaidEntry> known = player.raids.entries;
    // Asks for the calls as they stood at the end of the hour in the number. For 48012307 that is
    // the start of hour 480124, when a giant found in hour 480123 was surely still there. The
    // limit by Now() keeps out what has not happened yet.
    std::ranges::copy(GetCalls(player, std::min(Now(), (id / 100 + 1) * Hour)), std::back_inserter(known));
    const auto entry = std::ranges::find(known, id, &RaidEntry::id);
    return entry == known.end() ? std::nullopt : std::optional(*entry);
}

// The player's own record of a giant that still stands. Whoever answers a call gets one.
static RaidEntry& FindStanding(Player& player, int64_t id, bool isCall) {
    // The reference that comes back is good until the next entry is added. ApiRaidQuick therefore
    // asks again for each giant and keeps none of them.
    auto entry = std::ranges::find(player.raids.entries, int32_t(id), &RaidEntry::id);
    if (entry == player.raids.entries.end() && isCall) {
        const std::vector<RaidEntry> calls = GetCalls(player);
        if (auto call = std::ranges::find(calls, int32_t(id), &RaidEntry::id); call != calls.end()) {
            // From here on the giant lives in the player's records, where blows can be added. The
            // iterator must be taken anew, since the vector may have moved.
            player.raids.entries.push_back(*call);
            entry = std::prev(player.raids.entries.end());
        }
    }
    using Api = ApiRaidBattlestart;
    if (entry == player.raids.entries.end()) Refuse(Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME, "This Morva has gone.");
    const Giant giant(*entry);
    // Asked before IsOver, which is true for a fallen giant, too; the other way round, every
    // fallen one would be reported as gone.
    if (giant.IsFallen()) Refuse(Api::ERROR_ALREADY_MORVA_DEFEATED, "Others have felled this Morva.");
    if (giant.IsOver()) Refuse(Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME, "This Morva has gone.");
    return *entry;
}

static std::string GetName(const Player& player, uint32_t profileId) {
    // For a number below FirstPerson the subtraction wraps round to a huge value, which fails the
    // next test. So whoever is not one of the people is taken for the player.
    const size_t person = profileId - FirstPerson;
    return person < People().size() ? std::string(People()[person].name) : std::string(player.state.user_data.name);
}

static NwoRaidPlateInfo MakePlate(const Player& player, const RaidEntry& entry) {
    const Giant giant(entry);
    // A set, since a person may strike twice and should count once among those present.
    std::set<size_t> people;
    for (const Strike& strike : giant.strikes) people.insert(strike.person);
    NwoRaidPlateInfo plate;
    plate.morva_id = entry.id;
    plate.sort_id = entry.id;
    plate.end_date = giant.end;
    plate.current_room_people = int32_t(people.size()) + (GetDamage(entry) > 0);
    // The others' fights are not played out, so each strike counts as 3 defeated and 6 turns. With
    // 4 strikes, and 5 defeated in 9 turns by the player, the plate shows 17 and 33.
    plate.defeated_characters_count = entry.defeated + int32_t(giant.strikes.size()) * 3;
    plate.total_turn = entry.turns + int32_t(giant.strikes.size()) * 6;
    plate.creator_name = plate.rescue_name = GetName(player, entry.finder);
    plate.is_attack = GetDamage(entry) > 0;
    plate.detail_info = giant.detail;
    return plate;
}

static List<NwoMorvaHistory> MakeHistory(const Player& player, const RaidEntry& entry) {
    const Giant giant(entry);
    List<NwoMorvaHistory> history;
    history.present = true;
    auto add = [&](Message message, int64_t time, const std::string& name, int64_t damage = 0) {
        NwoMorvaHistory line;
        line.message_id = message;
        line.speech_date = time;
        line.text_tag_info["Name"] = Text(name);
        line.text_tag_info["Damage"] = Text(std::to_string(damage));
        history.push_back(line);
    };
    add(Found, entry.foundAt, GetName(player, entry.finder));
    for (const RaidBlow& blow : entry.blows) add(Struck, blow.at, player.state.user_data.name, blow.damage);
    if (entry.helpSince) add(CalledForHelp, entry.helpSince, GetName(player, entry.finder));
    for (const Strike& strike : giant.strikes) add(Struck, strike.time, People()[strike.person].name, strike.GetDamage(giant.detail));
    if (giant.IsOver()) add(giant.IsFallen() ? Fell : Left, std::min(giant.end, Now()), GetName(player, entry.finder));
    // The lines were added by kind and are put in order of time here. The sort is stable, so at
    // equal times the find stays in front and the end stays last.
    std::ranges::stable_sort(history, {}, &NwoMorvaHistory::speech_date);
    return history;
}

// In thousandths, of all coins.
static int32_t GetCampaignBonus(int64_t time) {
    return GetCampaignBonus(ENUMERATION::BoostCategoryMorva, ENUMERATION::BoostEffectCategorySulmet, time);
}

// How a giant ended that the player had a hand in. What it left is given once.
static NwoMorvaSuppressionData TellEnd(Player& player, RaidEntry& entry, Gains& gains) {
    const Giant giant(entry);
    // Set at once, since giving is tied to it: the caller passes over entries that are told, and
    // the drop is not given again.
    entry.isTold = true;
    NwoMorvaSuppressionData result;
    int64_t damage = 0;
    for (const RaidBlow& blow : entry.blows) {
        damage += blow.damage;
        result.score += blow.score;
    }
    result.creator_user_name = GetName(player, entry.finder);
    result.morva_rank = giant.detail.morva_rank;
    result.morva_character_id = uint32_t(giant.detail.main_core_param.character_id);
    result.drop.present = result.boost_item.present = true;
    auto give = [&](uint32_t id, int64_t num) {
        result.drop.push_back(MakeItem(id, num));
        player.Give(id, num, gains);
    };
    // Level 40 gives 200 + 400 = 600 coins.
    const int64_t coins = 200 + 10 * entry.level;
    give(Coins, coins);
    // The campaigns that ran at the player's last strike count, not those of today. With 500
    // thousandths, 600 coins bring 300 more, which are listed twice, as a drop and as a boost, but
    // given once.
    if (const int64_t more = coins * GetCampaignBonus(entry.struckAt) / 1000) {
        give(Coins, more);
        result.boost_item.push_back(result.drop.back());
    }
    if (giant.IsFallen()) {
        // One core for having found it and one for a rare giant, so none, one or two. For an
        // answered call without a rare core nothing is given.
        if (const int32_t cores = (entry.finder == Self(player)) + IsRare(entry)) give(ITEMSTACK::MorvaCore, cores);
        ++player.raids.fallen;
        Count(player, ACHIEVEMENTCATEGORY::MorvaSuppressed, entry.kind);
        ++player.raids.record.break_morva_count;
        // Set in the result and added to the season's score in one go: 8000 points at level 40.
        // The points of the single blows were added by CountStrike and are only summed up for
        // display above.
        player.raids.suppression.score += result.bonus_score = 200 * entry.level;
    }

    // Collected per person, since both visits of somebody belong in one line of the ranking.
    std::map<size_t, int64_t> damages;
    for (const Strike& strike : giant.strikes) damages[strike.person] += strike.GetDamage(giant.detail);
    std::vector<NwoDamageRankData>& ranking = result.damage_ranking;
    for (auto [person, damage] : damages)
        ranking.push_back({.rank = 0, .name = People()[person].name, .damage = int32_t(damage), .is_myself = 0});
    ranking.push_back(
        {.rank = 0, .name = player.state.user_data.name, .damage = int32_t(std::min<int64_t>(damage, INT32_MAX)), .is_myself = 1});
    // The highest damage comes first. At equal damage the order stays as it was, with the player
    // behind the others, and everybody still gets a rank of their own.
    std::ranges::stable_sort(ranking, std::greater(), &NwoDamageRankData::damage);
    for (size_t place = 0; place < ranking.size(); ++place) ranking[place].rank = int32_t(place + 1);
    return result;
}

// --- Scores

// Everybody's grow through the season, each at their own pace.
static std::vector<Place> GetScores(int32_t type, int64_t time) {
    const std::vector<Phase> phases = GetPhases(Mode::Raids, GetPhase(Mode::Raids, time).season);
    // The season is stretched to the 168 hours of a week, however long it lasts, so scores end up
    // alike for short and long ones. Halfway through this is 84.
    const int64_t start = phases.front().start, hours = (time - start) * (Week / Hour) / (phases.back().end - start);
    std::vector<Place> scores;
    // Rank 30 with a drawn pace of 45 has 30 * 45 * 84 = 113400 points halfway through. The type
    // goes into the draw, so a person has a pace of their own in each of the two rankings, and the
    // season gives a new one.
    for (size_t person = 0; person < People().size(); ++person)
        scores.push_back({.number = FirstPerson + uint32_t(person),
                          .score = People()[person].rank * int64_t(20 + Draw(person, phases.front().season, type) % 40) * hours});
    return scores;
}

// Any type but the creators' stands for suppression, also one that a request made up.
// ApiRaidOffsetranking chooses its list by the same test, so the two must stay alike.
static const Standing& GetStanding(const Player& player, int32_t type) {
    return type == MORVAENUMERATION::MorvaRankingTypeCreator ? player.raids.creator : player.raids.suppression;
}

static std::vector<Place> MakeRanking(const Player& player, int32_t type) {
    return Rank(GetScores(type, Now()), Self(player), GetStanding(player, type).score);
}

static NwoRaidRankingInfo Tell(const Player& player, const Place& place) {
    NwoRaidRankingInfo told;
    told.profile_id = place.number;
    told.score_point = place.score;
    told.score_rank = place.rank;
    told.friend_profile = GetFace(player, place.number);
    return told;
}

static List<NwoRaidRankingInfo> Tell(const Player& player, const std::vector<Place>& places) {
    List<NwoRaidRankingInfo> told;
    told.present = true;
    for (const Place& place : places) told.push_back(Tell(player, place));
    return told;
}

static List<NwoRaidRankingInfo> TellPage(const Player& player, int32_t type, int32_t after) {
    return Tell(player,
                GetPage(MakeRanking(player, type), after, Row(Accessor::MorvaConstant, MORVACONSTANT::MorvaRankingDisplayNumber).value));
}

NwoRaidEventInfo GetRaidEvent() {
    NwoRaidEventInfo event;
    const Phase now = GetPhase(Mode::Raids, Now());
    // The season number serves as the id of the event, and ApiRaidSeasonrankerlist takes the
    // event_id of its request for a season again.
    event.event_id = int32_t(now.season);
    event.event_name = GetEvent(now.season).name;
    event.state = MORVAENUMERATION::EventStateDuration;
    event.end_date = now.end;
    return event;
}

// Of a past season.
static List<NwoRaidRanker> GetRankers(const Player& player, int64_t season, int32_t type) {
    List<NwoRaidRanker> rankers;
    rankers.present = true;
    const int64_t end = GetPhases(Mode::Raids, season).back().end;
    // One moment before the end, because GetScores finds the season from the time and must still
    // find this one. The player takes part with the score kept for that season, not with the
    // present one.
    for (const Place& place : Rank(GetScores(type, end - 1), Self(player), GetStanding(player, type).GetPast(season))) {
        const NwoFriendProfile face = GetFace(player, place.number);
        NwoRaidRanker& ranker = rankers.emplace_back();
        ranker.player_name = face.name;
        ranker.avator_character_id = face.avator_character_id;
        ranker.season_id = ranker.season_num = uint32_t(season);
        ranker.ranking_confirm_date = end;
        ranker.score = place.score;
        ranker.rank = uint32_t(place.rank);
    }
    return rankers;
}

static List<NwoRaidRanker> GetChampions(const Player& player, int32_t type) {
    List<NwoRaidRanker> champions;
    champions.present = true;
    // Starts with the season before the present one and goes back until there are five, taking the
    // first place of each.
    for (int64_t season = GetPhase(Mode::Raids, Now()).season - 1; champions.size() < 5; --season)
        champions.push_back(GetRankers(player, season, type).at(0));
    return champions;
}

// The places of the season before are told once, with what they bring.
static void TellPlaces(Player& player, Gains& gains, ApiRaidGeteventinfo::Replace& reply) {
    auto tell = [&](int32_t type, Standing& standing, Maybe<NwoMorvaRankingRewardNotice>& notice) {
        // The scores go along as a function of time, so that they can be computed for a moment
        // other than now. The type is captured by value, as each of the two standings has its own.
        TellPrize(player, Mode::Raids, standing, [=](int64_t time) { return GetScores(type, time); }, Prizes, gains, notice);
        if (notice.present) reply.before_stage_rank = 1;
    };
    tell(MORVAENUMERATION::MorvaRankingTypeCreator, player.raids.creator, reply.creator_ranking_reward_notice);
    tell(MORVAENUMERATION::MorvaRankingTypeSuppression, player.raids.suppression, reply.suppression_ranking_reward_notice);
}

// --- The player's own giant

struct Treasure {
    int32_t defeats, box;
    uint32_t item;
    int32_t num;
};
// Must stay in rising order of defeats: TellOwnGiant takes the last row for the highest goal, and
// the preview walks up the rows to the best one reached.
constexpr Treasure Treasures[] = {
    {10, MORVAENUMERATION::MorvaCreateRewardTreasureBoxTypeCopper, Coins, 2000},
    {20, MORVAENUMERATION::MorvaCreateRewardTreasureBoxTypeSilver, OatBiscuit, 1},
    {30, MORVAENUMERATION::MorvaCreateRewardTreasureBoxTypeGold, ITEMSTACK::MorvaCore, 2},
};

// Twice as much for one with a rare core.
static NwoItem GetTreasure(const Treasure& treasure, const NwoMorvaDetailInfo& own) {
    return MakeItem(treasure.item, treasure.num * (own.main_core_param.rare ? 2 : 1));
}

// The number of defeats is drawn from the time of each fight: 0 to 3 for Law and 0 to 2 for Chaos.
// A time of 1000006 gives 2 and 250001 % 3 = 2, so 4 together. ApiRaidMorvapreviewhistory splits
// the time in the same way, and both must change together.
static int32_t CountDefeats(const std::vector<Strike>& fights) {
    int32_t count = 0;
    for (const Strike& fight : fights) count += int32_t(fight.time % 4 + fight.time / 4 % 3);
    return count;
}

static NwoRaidPlateInfo MakeOwnPlate(const Player& player) {
    const RaidEntry& own = player.raids.own;
    const std::vector<Strike> fights = GetStrikes(own);
    NwoRaidPlateInfo plate;
    plate.morva_id = own.id;
    plate.end_date = own.foundAt + Stay;
    plate.current_room_people = int32_t(fights.size());
    plate.defeated_characters_count = CountDefeats(fights);
    plate.total_turn = int32_t(fights.size()) * 6;
    plate.creator_name = player.state.user_data.name;
    // The giant as it was made is kept with the progress, since it comes from units of the player
    // and not from a kind and level as the others do.
    plate.detail_info = player.raids.ownDetail;
    int32_t share = 0;
    for (const Strike& fight : fights) share += fight.share;
    // Every part loses the same share of its own hit points, so all break at the same time. There
    // is no lower limit here as there is in Giant, which is why IsOver for a plate asks for zero
    // or less.
    for (Maybe<NwoMorvaCoreParam>* part :
         {&plate.detail_info.main_core_param, &plate.detail_info.sub_law_core_param, &plate.detail_info.sub_chaos_core_param})
        part->hp -= int32_t(int64_t(part->max_hp) * share / FullHealth);
    return plate;
}

static bool IsOver(const NwoRaidPlateInfo& plate) { return plate.detail_info.main_core_param.hp <= 0 || plate.end_date <= Now(); }

// Meant for a plate that is over. If the giant fell, the last strike tells when, and there must be
// one, since the others' strikes are all that takes hit points off here.
static NwoMorvaCreatorData Judge(const Player& player, const NwoRaidPlateInfo& plate) {
    const RaidEntry& own = player.raids.own;
    NwoMorvaCreatorData result;
    result.defeated_num = plate.defeated_characters_count;
    result.total_turn = plate.total_turn;
    result.survival_time = int32_t((plate.detail_info.main_core_param.hp > 0 ? plate.end_date : GetStrikes(own).back().time) - own.foundAt);
    // With 25 defeated and level 40 this is 2500 + 2000 = 4500 points, and the boxes for 10 and
    // for 20 are added below, but not the one for 30.
    result.score = result.defeated_num * 100 + own.level * 50;
    result.creator_user_name = player.state.user_data.name;
    result.morva_rank = plate.detail_info.morva_rank;
    result.morva_character_id = uint32_t(plate.detail_info.main_core_param.character_id);
    result.drop.present = true;
    for (const Treasure& treasure : Treasures)
        if (treasure.defeats <= result.defeated_num)
            result.drop.emplace_back(GetTreasure(treasure, player.raids.ownDetail)).drop_type = 1;  // from a box
    return result;
}

// Its end is kept until the player is told, be it after they have let it go.
static void HearOfOwnGiant(Player& player) {
    RaidProgress& raids = player.raids;
    // Does nothing without a giant, or once its end was noted, so it may be called from several
    // handlers. The result is complete when it is stored, so the giant itself can then be cleared
    // away.
    if (raids.own.id == 0 || raids.own.isTold) return;
    const NwoRaidPlateInfo plate = MakeOwnPlate(player);
    if (!IsOver(plate)) return;
    raids.own.isTold = true;
    raids.untold.push_back(Judge(player, plate));
}

// What it brought home is given then, too.
static void TellOwnGiant(Player& player, Gains& gains, ApiRaidGeteventinfo::Replace& reply) {
    RaidProgress& raids = player.raids;
    // Comes first, so that an end that has just come is told in the same reply.
    HearOfOwnGiant(player);
    if (raids.own.id) {
        reply.transform_morva_data = MakeOwnPlate(player);
        reply.exist_previewhistory = true;
    }
    if (raids.untold.empty()) return;
    // One result for each reply, the oldest first; further ones wait for the next time. Items and
    // points are given here and not in Judge, which runs when the end is noted.
    const NwoMorvaCreatorData result = raids.untold.front();
    raids.untold.erase(raids.untold.begin());
    reply.creator_result = result;
    reply.is_complete_suppression_bonus = result.defeated_num >= Treasures[std::size(Treasures) - 1].defeats;
    for (const NwoItem& treasure : result.drop) player.Give(treasure.item_id, treasure.num, gains);
    raids.creator.score += result.score;
    raids.record.max_break_character_count = std::max(raids.record.max_break_character_count, result.defeated_num);
    raids.record.total_break_character_count += result.defeated_num;
}

NwoRaidNotice GetRaidNotice(const Player& player) {
    const NwoRaidEventInfo event = GetRaidEvent();
    // The player may not be changed here, so the season turns on a copy. That shows whether places
    // are waiting to be told, without paying or clearing anything.
    RaidProgress raids = player.raids;
    Turn(raids);
    NwoRaidNotice notice;
    notice.event_id = uint32_t(event.event_id);
    notice.event_state = event.state;
    notice.end_date = event.end_date;
    notice.rescue_count = int32_t(GetCalls(player).size());
    // Either a result is stored already, or the giant is over and nobody has noted it yet.
    notice.flg_creator_result = !raids.untold.empty() || (raids.own.id && !raids.own.isTold && IsOver(MakeOwnPlate(player)));
    // The same conditions under which ApiRaidGeteventinfo calls TellEnd. If they drift apart, the
    // notice promises results that the screen does not have.
    notice.entrant_result_count = int32_t(std::ranges::count_if(
        raids.entries, [](const RaidEntry& entry) { return !entry.isTold && GetDamage(entry) && Giant(entry).IsOver(); }));
    notice.flg_ranking_result = raids.creator.ended || raids.suppression.ended;
    return notice;
}

bool HasRaidMissions(const Player& player) {
    RaidProgress raids = player.raids;
    // A season that has just changed opens all missions again, whatever the old list of rewarded
    // ones says.
    return Turn(raids) ||
           std::ranges::any_of(Missions, [&](const Mission& mission) { return !std::ranges::count(raids.rewarded, mission.id); });
}

// --- Battles

// Whom the player may call: friends, and some who are up.
static NwoMorvaRescueData GetHelpers(const Player& player, const RaidEntry& entry) {
    NwoMorvaRescueData helpers;
    helpers.last_rescue_request_at = entry.helpAskedAt;
    helpers.rescue_profile_list.present = helpers.guild_rescue_data_list.present = true;
    for (const NwoSupportUser& user : GetSupports(player)) {
        NwoMorvaRescueProfile& helper = helpers.rescue_profile_list.emplace_back();
        helper.profile_id = user.profile_id;
        helper.name = user.name;
        helper.rank = user.rank;
        helper.avator_character_id = uint32_t(user.support_character_list.at(0).character.char_id);
        // A new stage for every five ranks, up to the highest: rank 23 gives 1 + 4 = 5, unless
        // that lies above the limit.
        helper.morva_rank = std::min(1 + user.rank / 5, int32_t(MORVAENUMERATION::StageRank_Expert));
        helper.last_login_at = user.last_login_at;
    }
    for (const NwoGuildData& guild : GetOwnGuilds(player)) {
        NwoMorvaRescueGuildData& called = helpers.guild_rescue_data_list.emplace_back();
        called.guild_id = guild.guild_id;
        called.picture_id = guild.picture_id;
        called.frame_id = guild.frame_id;
        called.frame_param_1 = uint32_t(guild.frame_param_1);
        called.frame_param_2 = uint32_t(guild.frame_param_2);
        called.guild_name = guild.guild_name;
        called.membership = guild.membership;
    }
    return helpers;
}

// What a battle took off a giant's parts, and what its result told: that counts what the giant healed, too.
struct Damage {
    int32_t main = 0, law = 0, chaos = 0, told = 0;
};

// It counts however the battle ended. Answers the points that it brings, with those that the party's symbols add.
static std::pair<int32_t, int32_t> CountStrike(Player& player, RaidEntry& entry, const Damage& struck, int32_t party) {
    RaidProgress& raids = player.raids;
    // Before anything is counted, so that the strike falls into the present season and what the
    // old one owed is paid from the old counters.
    Turn(player);
    // Taken before the blow is entered, with the strikes of others up to now: a part can lose no
    // more than it still has. If 5000 are left, a reported 8000 counts as 5000, and a negative
    // number as 0.
    const NwoMorvaDetailInfo before = Giant(entry).detail;
    auto take = [](int32_t damage, const NwoMorvaCoreParam& part) { return std::clamp(damage, 0, part.hp); };
    const int32_t main = take(struck.main, before.main_core_param), law = take(struck.law, before.sub_law_core_param);
    const int32_t chaos = take(struck.chaos, before.sub_chaos_core_param), damage = main + law + chaos;
    entry.struckAt = Now();
    ++raids.record.total_battle_participation_count;
    Count(player, ACHIEVEMENTCATEGORY::MorvaBattle, entry.kind);
    // The battle itself is counted above even when it did no damage. Points, a line in the history
    // and progress in the missions need a blow that took something off.
    if (damage == 0) return {};

    entry.main += main;
    entry.law += law;
    entry.chaos += chaos;
    // Points come from what was really taken off, while the number for the history may be higher.
    // Damage of 12345 gives 1234 points, and a bonus of 150 thousandths adds 185.
    const int32_t told = std::max(damage, struck.told), score = damage / 10;
    const auto bonus = int32_t(int64_t(score) * GetGainBoost(player, party, FACTORCATEGORY::RaidScoreGainRateBoost) / 1000);
    // The time must be the present one, since Giant takes the last entry for the latest. The bonus
    // is part of the score here, so TellEnd can simply add up the blows.
    entry.blows.push_back({Now(), told, score + bonus});
    raids.record.max_damage = std::max(raids.record.max_damage, told);
    raids.suppression.score += score + bonus;
    ++raids.strikes;
    // The blow was added just above, so a size of 1 means the first one. Own finds do not count as
    // answers.
    if (entry.finder != Self(player) && entry.blows.size() == 1) {  // the call is answered once
        ++raids.answers;
        ++raids.record.rescue_count;
    }
    return {score, bonus};
}

// What it pays whoever has fought to the end.
template <class Struck>
static void EndStrike(Player& player, RaidEntry& entry, const Damage& struck, int32_t party, Gains& gains, Struck& reply) {
    RaidProgress& raids = player.raids;
    const auto [score, bonus] = CountStrike(player, entry, struck, party);
    auto& replace = reply.replace;
    // Added and not set, since ApiRaidQuick calls this several times with one reply.
    replace.attack_score += score;
    replace.bonus_score += bonus;
    // An empty drop marks the first strike, so this must stand before the coins are added further
    // down, and before the experience grows.
    if (replace.drop.empty()) replace.before_stage_rank_exp = raids.rankExperience;  // of several strikes, the first
    raids.rankExperience += 15 + entry.level;
    replace.total_stage_rank_exp = raids.rankExperience;
    replace.suppression_score = raids.suppression.score;
    replace.total_score = raids.suppression.score + raids.creator.score;
    // Coins are paid even if the blow did nothing. At level 40 and with a bonus of 500 thousandths
    // this is 500 * 1500 / 1000 = 750.
    const int64_t coins = (100 + 10 * entry.level) * (1000 + GetCampaignBonus(Now())) / 1000;
    replace.drop.push_back(MakeItem(Coins, coins));
    player.Give(Coins, coins, gains);
    player.AddExperience(10 + entry.level / 2);
}

// One element is favoured each day, then Law, then Chaos.
static NwoRaidDailyBuff GetFavour() {
    constexpr uint32_t Elements = 4, Sides = 2;
    // The days go round in six. Days 0 to 3 favour elements 1 to 4 with army 0, day 4 favours army
    // 1 and day 5 army 2, both with element 0. The subtraction is unsigned, and the test in front
    // of it keeps it from going below zero.
    const auto day = uint32_t(Now() / Day % (Elements + Sides));
    const bool isElement = day < Elements;
    return {.group_id = 1,
            .army = isElement ? 0 : day - Elements + 1,
            .element = isElement ? day + 1 : 0,
            .detail_list = {{.param = 1, .coefficient = 20}, {.param = 2, .coefficient = 20}}};
}

// Giants of higher stages are stronger.
static uint32_t GetStageBonus(const RaidProgress& raids) {
    const auto ranks = Rows(Accessor::MorvaStageRank);
    // Takes the first row whose upper limit is not yet passed, so the rows must come in rising
    // order. Beyond the last limit there is no bonus.
    const auto rank =
        std::ranges::find_if(ranks, [&](const MORVASTAGERANK& one) { return raids.rankExperience <= int64_t(one.userRankMax); });
    return rank == ranks.end() ? 0 : rank->createRankCorrection;
}

// The first result after they were accomplished stamps them, or the next giant that the player becomes.
static List<NwoRaidSpecialMission> TellMissions(Player& player, bool stamps, List<NwoRaidSpecialMission>& news) {
    // Expects that the season has been turned, since rewards are shown and paid for the one that
    // stands here.
    const int64_t season = player.raids.suppression.season;
    List<NwoRaidSpecialMission> missions;
    missions.present = true;
    for (const Mission& mission : Missions) {
        NwoRaidSpecialMission& record = missions.emplace_back();
        record.uid = record.mission_id = mission.id;
        record.group_id = 1;
        record.type = MORVAENUMERATION::SpMissionConditionTypeCharacterDefeat;
        record.target_value = mission.target;
        const NwoItem reward = GetReward(mission, season);
        record.reward_item_id = reward.item_id;
        record.reward_item_num = uint32_t(reward.num);
        record.message = mission.text;
        record.progress = GetProgress(mission, player.raids);
        // Equality is enough, because GetProgress goes no further than the target.
        record.state = record.progress == mission.target;
        Reward(player, mission, season);
        std::vector<uint32_t>& stamped = player.raids.stamped;
        // Paid and stamped are kept apart: the present is sent right away by Reward, while the
        // stamp waits for a reply that shows a result. The list then keeps the same stamp from
        // being told again.
        if (!record.state || !stamps || std::ranges::count(stamped, mission.id)) continue;
        stamped.push_back(mission.id);
        news.push_back(record);
    }
    return missions;
}

// ApiRaidGeteventinfo finds the giants and settles what has ended. ApiRaidBattlestart opens a
// battle that remembers the giant's number, and finishing or retiring finds the record again by
// that number. The others' part is computed wherever a Giant is made.
static const Feature raids([](Game& game) {
    game.On<ApiRaidGeteventinfo>([&game](Player* player, const ApiRaidGeteventinfo::Request&, ApiRaidGeteventinfo::Response& reply) {
        ExpectToday(*player);  // its news are told once, and a new day would lead away from them
        RaidProgress& raids = player->raids;
        // Comes before the results are told, so that giants which ended in the meantime count for
        // the season that now runs, and the old missions are settled with their old counters.
        Turn(*player);
        Gains gains;
        auto& replace = reply.replace;
        replace.present = reply.update.present = true;
        for (RaidEntry& entry : raids.entries)
            if (!entry.isTold && Giant(entry).IsOver()) {
                // A giant that the player did not hurt is put away without a result, such as one
                // whose time ran out untouched.
                if (GetDamage(entry)) replace.entrant_result.push_back(TellEnd(*player, entry, gains));
                entry.isTold = true;
            }
        // Told giants stay for a day from when they were found, so their history keeps the
        // player's blows. The day must be longer than Stay: if the record went while the call
        // still ran, the call would show up again as if the player had not struck.
        std::erase_if(raids.entries, [](const RaidEntry& entry) { return entry.isTold && entry.foundAt + Day < Now(); });
        const uint32_t self = Self(*player);
        // After the loop above, so that a giant which has just ended no longer counts and a new
        // one takes its place at once.
        if (std::ranges::none_of(raids.entries, [&](const RaidEntry& entry) { return !entry.isTold && entry.finder == self; }))
            FindGiant(*player);  // the stamina sets the limit
        TellOwnGiant(*player, gains, replace);
        TellPlaces(*player, gains, replace);

        replace.raid_event_info = GetRaidEvent();
        replace.normal_morva_list.present = replace.rescue_morva_list.present = replace.banner_list.present = true;
        for (const RaidEntry& entry : raids.entries)
            if (!entry.isTold && entry.finder == self) replace.normal_morva_list.push_back(MakePlate(*player, entry));
        for (const RaidEntry& call : GetCalls(*player)) {
            auto own = std::ranges::find(raids.entries, call.id, &RaidEntry::id);
            const RaidEntry& entry = own != raids.entries.end() ? *own : call;
            // The player's record is used where there is one, as only it knows their blows. A
            // giant that the others have felled by now is left out.
            if (!Giant(entry).IsOver()) replace.rescue_morva_list.push_back(MakePlate(*player, entry));
        }
        NwoBanner& banner = replace.banner_list.emplace_back();
        banner.image_name = game.server.Address() + "/banners/banner-raids.png";
        banner.trans_url = game.server.Address() + "/pages/raids";
        // Read after the results were told, since those add to both scores.
        replace.total_score = raids.suppression.score + raids.creator.score;
        replace.creator_score = int32_t(raids.creator.score);
        replace.suppression_score = raids.suppression.score;
        replace.total_stage_rank_exp = raids.rankExperience;
        if (const Place own = FindPlace(MakeRanking(*player, MORVAENUMERATION::MorvaRankingTypeSuppression), self); own.rank)
            replace.raid_ranking_info = Tell(*player, own);

        replace.raid_daily_buff = GetFavour();
        const RaidEvent& event = GetEvent(raids.suppression.season);
        replace.is_weekly_mission = event.shop == 0;
        replace.event_shop_id = event.shop;
        replace.event_gacha_id = event.summoning;
        // Stands after everything that can raise a counter, so that a giant which fell just now
        // shows in the missions. Stamps are given only if this reply holds a result.
        replace.special_mission_list =
            TellMissions(*player, replace.creator_result.present || !replace.entrant_result.empty(), reply.update.special_mission_list);
        gains.Tell(reply);
    });
    game.On<ApiRaidMorvahistory>([](Player* player, const ApiRaidMorvahistory::Request& request, ApiRaidMorvahistory::Response& reply) {
        reply.replace.present = reply.replace.log_list.present = true;
        // For an unknown number the list stays empty and no error is raised.
        if (const auto entry = FindKnown(*player, int32_t(request.morva_id))) reply.replace.log_list = MakeHistory(*player, *entry);
    });
    game.On<ApiRaidSupportlist>([](Player* player, ApiRaidSupportlist::Response& reply) {
        reply.replace.present = true;
        reply.replace.support_user_list = GetSupports(*player);
        reply.replace.last_lottery_at = Now() / Hour * Hour;
    });
    game.On<ApiRaidBattlestart>([](Player* player, const ApiRaidBattlestart::Request& request, ApiRaidBattlestart::Response& reply) {
        using Api = ApiRaidBattlestart;
        player->LeaveOpenBattle();
        RaidEntry& entry = FindStanding(*player, request.morva_id, request.attack_type == MORVAENUMERATION::AttackTypeRescue);
        const NwoParty* party = player->FindParty(request.party_no);
        if (!party) throw Refusal{ApiCore::ERROR_VALIDATION};
        // The number of the giant is all that ties the battle to its record; entries may move in
        // the meantime, so no reference is kept.
        OpenBattle battle{
            .type = BattleType::Raid, .raidStamina = 1, .giant = entry.id, .party = request.party_no, .side = request.start_side_priority};
        battle.helper = uint32_t(request.support_profile_id);
        battle.helperElement = request.support_element;
        battle.law = GetPlaces(party->law);
        battle.chaos = GetPlaces(party->chaos);
        auto isEmpty = [](const List<int32_t>& side) { return std::ranges::all_of(side, [](int32_t id) { return id == 0; }); };
        // An empty list counts as empty here, too, so the line that clears the helper's place can
        // rely on a last element. All refusals come before the stamina is taken, and a refused
        // start costs none.
        if (isEmpty(battle.law) || isEmpty(battle.chaos)) Refuse(Api::ERROR_INVALID_PARTY, "Somebody must stand on each side.");
        if (player->GetRaidStamina() < 1) Refuse(Api::ERROR_LACK_OF_RAID_STAMINA, "You don't have enough raid stamina.");
        // The helper goes to the Chaos side if the battle starts with side 2, else to Law. The
        // check above has been made with the player's own units, before this place is cleared.
        if (battle.helper) (battle.side == 2 ? battle.chaos : battle.law).back() = 0;  // whose place the helper takes
        player->AddRaidStamina(-1);
        player->state.using_party_number_raid = request.party_no;
        reply.replace.present = reply.update.present = true;
        reply.replace.battle_morva_data = Giant(entry).detail;
        reply.replace.morva_battle_member_list = *party;
        reply.replace.raid_battle_id = player->Begin(std::move(battle)).id;
        reply.replace.using_party_number_raid = request.party_no;
        reply.update.raid_stamina = player->state.user_data.raid_stamina;
        reply.update.raid_stamina_last_change_time = player->state.user_data.raid_stamina_last_change_time;
    });
    game.On<ApiRaidBattlefinish>([](Player* player, const ApiRaidBattlefinish::Request& request, ApiRaidBattlefinish::Response& reply) {
        RaidProgress& raids = player->raids;
        const auto battle = player->End(BattleType::Raid);
        // Without an open battle the search is for 0, which no own find has, and ends in the
        // refusal. Everything below may therefore use the battle.
        auto entry = std::ranges::find(raids.entries, battle ? battle->giant : 0, &RaidEntry::id);
        if (entry == raids.entries.end()) Refuse(ApiRaidBattlefinish::ERROR_OUT_OF_TERM_EVENT, "This battle is over already.");
        Gains gains;
        // These counts come with the request and are kept within what one battle can bring, as the
        // plates add them up.
        entry->turns += std::clamp(request.elapsed_turn_count, 0, 100);
        entry->defeated += std::clamp(request.law_party_defeated_num, 0, 4) + std::clamp(request.chaos_party_defeated_num, 0, 4);
        const Damage damage{request.main_core_damage, request.sub_law_core_damage, request.sub_chaos_core_damage, request.damage_total};
        EndStrike(*player, *entry, damage, battle->party, gains, reply);
        player->Learn({&battle->law, &battle->chaos}, entry->level, 1, gains, battle->party).Tell(reply);
        EatAfterBattle(*player, ZENBELCONSTANT::AutoGrowthMeterShorteningSecondsByRaid, 1, reply.replace.zenbel_meter_consume_result);
        ThankHelper(*player, battle->helper, battle->helperElement, 1, gains, reply);
        // Asked after the strike is counted: if it felled the giant, there is nobody left to call
        // for.
        if (entry->finder == Self(*player) && !Giant(*entry).IsOver()) reply.replace.rescue_data = GetHelpers(*player, *entry);
        player->UpdateStrengths();
        gains.Tell(reply);
        reply.insert.release_id_list = OpenDoors(*player);
        // Copied at the end, after experience, stamina and strengths have changed, so that the
        // reply shows them as they are now.
        reply.update.user_data = player->state.user_data;
        reply.replace.user_profile = player->state.user_profile;
    });
    game.On<ApiRaidBattleretire>([](Player* player, const ApiRaidBattleretire::Request& request, ResponseCore&) {
        const auto battle = player->End(BattleType::Raid);
        auto entry = std::ranges::find(player->raids.entries, battle ? battle->giant : 0, &RaidEntry::id);
        if (entry == player->raids.entries.end()) return;
        // Who gives up still has the damage counted, with its points, but gets neither coins nor
        // experience. No total is passed, so the history shows what was taken off.
        CountStrike(*player, *entry, {request.main_core_damage, request.sub_law_core_damage, request.sub_chaos_core_damage}, battle->party);
    });
    game.On<ApiRaidMorvarescue>([&game](Player* player, const ApiRaidMorvarescue::Request& request, ResponseCore&) {
        using Api = ApiRaidMorvarescue;
        RaidProgress& raids = player->raids;
        const bool asksAnybody = std::ranges::any_of(request.target_data_list, [](const NwoMorvaRescueTarget& target) {
            return !target.target_id_list.empty() || target.rescue_type == MORVAENUMERATION::RescueTypeRandom;
        });
        const uint32_t self = Self(*player);  // help comes to what the player has found, and struck last
        // Giants that others found are rated -1, below any own find, and an empty list gives the
        // end. The check after this catches both.
        auto entry =
            std::ranges::max_element(raids.entries, {}, [&](const RaidEntry& one) { return one.finder == self ? one.struckAt : -1; });
        if (!asksAnybody || entry == raids.entries.end() || entry->finder != self) throw Refusal{ApiCore::ERROR_VALIDATION};
        const Giant giant(*entry);
        if (giant.IsFallen()) Refuse(Api::ERROR_ALREADY_MORVA_DEFEATED, "This Morva has fallen.");
        if (giant.IsOver()) Refuse(Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME, "This Morva has gone.");
        if (entry->helpAskedAt + Row(Accessor::MorvaConstant, MORVACONSTANT::RescueAgainRequestRequiredTime).value > Now())
            Refuse(Api::ERROR_RESCUE_COUNT_UPPER_LIMIT, "Give them a moment before you call again.");
        entry->helpAskedAt = Now();
        // Set by the first call alone, although later ones move helpAskedAt. The others' fight
        // starts at this time, and moving it would change strikes that have already happened.
        if (entry->helpSince == 0) entry->helpSince = Now();
        // Friends and strangers need no message, since their strikes follow from helpSince. Guilds
        // are told in their chat.
        for (const NwoMorvaRescueTarget& target : request.target_data_list)
            if (target.rescue_type == MORVAENUMERATION::RescueTypeGuild)
                for (uint32_t guild : target.target_id_list) CallGuild(game.server.chat, *player, int32_t(guild), *entry);
    });
    // Several at once, without a fight: each costs a core and a point of stamina, and pays what such a party is worth.
    game.On<ApiRaidQuick>([](Player* player, const ApiRaidQuick::Request& request, ApiRaidQuick::Response& reply) {
        using Api = ApiRaidQuick;
        const NwoParty* party = player->FindParty(request.party_no);
        if (!party) Refuse(Api::ERROR_INVALID_PARTY, "This party is not yours.");
        const auto count = int32_t(request.morva_id_list.size());
        const int32_t cores = Row(Accessor::MorvaConstant, MORVACONSTANT::QuickBattleItemAmountUsed).value;
        if (count == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
        // Stamina and cores must be enough for all giants in the list, though in the end only
        // those that were fought are charged.
        if (player->GetRaidStamina() < count) Refuse(Api::ERROR_LACK_OF_RAID_STAMINA, "You don't have enough raid stamina.");
        if (player->Count(ITEMSTACK::MorvaCore) < int64_t(cores) * count)
            Refuse(Api::ERROR_SHORTAGE_OF_ITEM, "You don't have enough Morva cores.");
        const List<int32_t> law = GetPlaces(party->law), chaos = GetPlaces(party->chaos);
        int32_t worth = 0;
        // The sum of what each unit of the party is worth. With 10000, every giant loses up to
        // 20000 from its main core and up to 5000 from each of the others, limited by what is
        // left.
        for (const NwoCharacter& unit : player->state.char_list)
            if (std::ranges::count(law, unit.id) || std::ranges::count(chaos, unit.id)) worth += int32_t(unit.strength_value_list.at(0));

        Gains gains;
        auto& replace = reply.replace;
        replace.present = true;
        auto& refused = replace.rejection_list;
        int32_t level = 1, fought = 0;
        for (const NwoQuickMorva& choice : request.morva_id_list) {
            // One giant that cannot be fought must not stop the rest. Its refusal is caught here
            // and goes into the list of rejections.
            try {
                RaidEntry& entry = FindStanding(*player, choice.morva_id, choice.is_rescue);
                EndStrike(*player, entry, {worth * 2, worth / 2, worth / 2}, request.party_no, gains, reply);
                level = std::max(level, entry.level);
                ++fought;
            } catch (const Refusal&) {
                // A giant that cannot be found any more still needs a type and a rank in the list,
                // so a first-level one of the first kind stands in.
                const RaidEntry known = FindKnown(*player, int32_t(choice.morva_id)).value_or(RaidEntry{.kind = Roaming[0], .level = 1});
                refused.morva_rejection_list.push_back({.morva_type = int32_t(known.kind), .morva_rank = Giant(known).detail.morva_rank});
            }
        }
        player->AddRaidStamina(-fought);
        EatAfterBattle(*player, ZENBELCONSTANT::AutoGrowthMeterShorteningSecondsByRaid, fought, replace.zenbel_meter_consume_result);
        if (!refused.morva_rejection_list.empty()) {
            refused.present = true;
            // Told as if all had been charged and the rest given back. With 10 points, three
            // giants and two fights, 8 are left, so the reply says 7 before and 8 after, and names
            // the cores for one giant.
            refused.before_refund_raid_stamina = player->state.user_data.raid_stamina - (count - fought);
            refused.refund_raid_stamina = player->state.user_data.raid_stamina;
            refused.refund_item.present = true;
            refused.refund_item.item_id = ITEMSTACK::MorvaCore;
            refused.refund_item.num = int64_t(cores) * (count - fought);
        }
        if (fought) {
            // The party learns once for all fights, from the highest level among them.
            player->Learn({&law, &chaos}, level, fought, gains, request.party_no).Tell(reply);
            gains.items.push_back(player->Spend(ITEMSTACK::MorvaCore, int64_t(cores) * fought));
        }
        player->UpdateStrengths();
        gains.Tell(reply);
        reply.insert.release_id_list = OpenDoors(*player);
        reply.update.user_data = player->state.user_data;
        replace.user_profile = player->state.user_profile;
        replace.using_party_number_raid = player->state.using_party_number_raid = request.party_no;
    });

    // The player's own giant, which the others fight in turn.
    game.On<ApiRaidCreatemorva>([](Player* player, const ApiRaidCreatemorva::Request& request, ApiRaidCreatemorva::Response& reply) {
        using Api = ApiRaidCreatemorva;
        RaidProgress& raids = player->raids;
        const int32_t price = Row(Accessor::MorvaConstant, MORVACONSTANT::MorvaCoreAmountUsed).value;
        // There is one at a time, and ApiRaidMorvapreviewfinish makes room for the next.
        if (raids.own.id) Refuse(Api::ERROR_ALREADY_TRANSFORM, "Your Morva is out already.");
        if (player->Count(ITEMSTACK::MorvaCore) < price) Refuse(Api::ERROR_SHORTAGE_OF_MORVACORE, "You don't have enough Morva cores.");
        OpenBattle battle;
        battle.law = request.law_core_user_character_id_list;
        battle.chaos = request.chaos_core_user_character_id_list;
        // The unit that becomes the main core decides the side: 2 if it stands first in Chaos,
        // otherwise 1.
        battle.side = !battle.chaos.empty() && battle.chaos[0] == request.main_core_user_character_id ? 2 : 1;
        raids.ownDetail = MakeMorva(*player, battle, GetFavour(), GetStageBonus(raids));
        // Starts at 1, since an id of 0 means that there is no giant. Help counts from the first
        // moment, so the others begin to strike without being called.
        raids.own = {.id = int32_t(RandomBetween(1, 1000000)),
                     .finder = Self(*player),
                     .level = raids.ownDetail.level,
                     .foundAt = Now(),
                     .helpSince = Now()};
        Turn(*player);
        ++raids.sentOut;
        ++raids.record.morva_create_count;
        // Must stand before the Count below, which would raise the very number that is compared
        // with 0. It adds 1 the first time that the player becomes this character.
        raids.record.create_morva_type_count +=
            GetProgress(*player, ACHIEVEMENTCATEGORY::MorvaCreate, uint32_t(raids.ownDetail.main_core_param.character_id)) == 0;
        Count(*player, ACHIEVEMENTCATEGORY::MorvaCreate, uint32_t(raids.ownDetail.main_core_param.character_id));
        reply.replace.present = reply.update.present = true;
        reply.update.item_list.push_back(player->Spend(ITEMSTACK::MorvaCore, price));
        reply.replace.transform_morva_data = MakeOwnPlate(*player);
        // The list itself is not needed here, only the news: missions that this step accomplished
        // are stamped in the same reply.
        TellMissions(*player, true, reply.update.special_mission_list);
    });
    game.On<ApiRaidMorvapreviewhistory>([](Player* player, ApiRaidMorvapreviewhistory::Response& reply) {
        reply.replace.present = reply.replace.log_list.present = reply.replace.morva_treasure_list.present = true;
        if (player->raids.own.id == 0) return;
        reply.replace.transform_morva_data = MakeOwnPlate(*player);
        int32_t defeats = 0, announced = 0, share = 0;
        for (const Strike& fight : GetStrikes(player->raids.own)) {
            const int32_t law = int32_t(fight.time % 4), chaos = int32_t(fight.time / 4 % 3);
            defeats += law + chaos;
            NwoMorvaHistory& line = reply.replace.log_list.emplace_back();
            line.message_id = Fought;
            line.speech_date = fight.time;
            line.text_tag_info["Name"] = People()[fight.person].name;
            line.text_tag_info["Count"] = Text(std::to_string(law + chaos));
            const int32_t tens = defeats / 10 * 10;
            // Names each ten once, in the line in which it is passed. If the sum goes 8, 12, 14,
            // 21, the lines carry 0, 10, 0 and 20.
            line.preview_info["AchievementDefeatCount"] = tens > announced ? announced = tens : 0;
            line.preview_info["LawMemberDefeatNum"] = law;
            line.preview_info["ChaosMemberDefeatNum"] = chaos;
            share += fight.share;  // all parts break with the last blow
            line.preview_info["IsDestroyLawCore"] = line.preview_info["IsDestroyChaosCore"] = share >= FullHealth;
        }
        for (const Treasure& treasure : Treasures) {
            reply.replace.morva_treasure_list.push_back({.suppression_count = treasure.defeats,
                                                         .treasure_box = treasure.box,
                                                         .reward_id = treasure.item,
                                                         .reward_num = int32_t(GetTreasure(treasure, player->raids.ownDetail).num)});
            // The first box is the goal as long as none is reached; then each box within the sum
            // replaces the one before. With 5 defeats the goal is 10, with 25 it is 20.
            if (reply.replace.target_suppression_bonus == 0 || treasure.defeats <= defeats)
                reply.replace.target_suppression_bonus = treasure.defeats;  // the best that the replay tells of
        }
    });
    game.On<ApiRaidMorvapreviewfinish>([](Player* player, ResponseCore&) {
        // Before the record is cleared, as the result is computed from it. If the giant is over,
        // its result waits in the untold ones for the next ApiRaidGeteventinfo.
        HearOfOwnGiant(*player);
        player->raids.own = {};
    });

    // --- Places
    game.On<ApiRaidRanking>([](Player* player, const ApiRaidRanking::Request&, ApiRaidRanking::Response& reply) {
        Turn(*player);
        auto& replace = reply.replace;
        replace.present = true;
        replace.raid_event_info = GetRaidEvent();
        replace.creator_score = int32_t(player->raids.creator.score);
        replace.suppression_score = player->raids.suppression.score;
        replace.total_score = player->raids.creator.score + player->raids.suppression.score;
        // Does the same for both rankings: the player's own rank, those around them, and the first
        // page, which starts after place 0.
        auto rank = [&](int32_t type, List<NwoRaidRankingInfo>& top, List<NwoRaidRankingInfo>& around, int32_t& own) {
            const std::vector<Place> places = MakeRanking(*player, type);
            own = FindPlace(places, Self(*player)).rank;
            around = Tell(*player, GetAround(places, Self(*player)));
            top = TellPage(*player, type, 0);
        };
        rank(MORVAENUMERATION::MorvaRankingTypeCreator, replace.creator_ranking, replace.around_me_creator_ranking,
             replace.my_creator_rank);
        rank(MORVAENUMERATION::MorvaRankingTypeSuppression, replace.suppression_ranking, replace.around_me_suppression_ranking,
             replace.my_suppression_rank);
        replace.creator_ranking_reward = replace.suppression_ranking_reward = GetRankingRewards();
    });
    game.On<ApiRaidOffsetranking>([](Player* player, const ApiRaidOffsetranking::Request& request, ApiRaidOffsetranking::Response& reply) {
        reply.replace.present = reply.replace.creator_ranking.present = reply.replace.suppression_ranking.present = true;
        (request.ranking_type == MORVAENUMERATION::MorvaRankingTypeCreator ? reply.replace.creator_ranking
                                                                           : reply.replace.suppression_ranking) =
            TellPage(*player, request.ranking_type, request.ranking_offset);
    });
    game.On<ApiRaidChampionlist>([](Player* player, ApiRaidChampionlist::Response& reply) {
        reply.replace.present = true;
        reply.replace.creator_champion_list = GetChampions(*player, MORVAENUMERATION::MorvaRankingTypeCreator);
        reply.replace.suppression_champion_list = GetChampions(*player, MORVAENUMERATION::MorvaRankingTypeSuppression);
    });
    game.On<ApiRaidSeasonrankerlist>(
        [](Player* player, const ApiRaidSeasonrankerlist::Request& request, ApiRaidSeasonrankerlist::Response& reply) {
            reply.replace.present = true;
            reply.replace.ranking_list = GetRankers(*player, request.event_id, request.ranking_type);
        });
    game.On<ApiRaidRecord>([](Player* player, ApiRaidRecord::Response& reply) {
        reply.replace.present = true;
        reply.replace.record = player->raids.record;
    });
});

}  // namespace Orvane::Sample
