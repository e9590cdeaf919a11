// How the rounds of a guild war go.
#include "sample/Courses.h"
#include "sample/GuildWar.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {

namespace {

// Works out how a round of a guild war stands at a given time, by replaying it from the start on
// each call. GetWarRound gathers both teams, lays them out as a Fight, asks GetBlows for the blows
// and lets Strike apply those up to the time, which yields wounds, points and events. Line-ups and
// entry times rest on draws over season, round and number, so that repeated calls agree; what the
// player did comes from WarDeeds. The classes of guilds decide who meets whom and who fills the
// gaps of a team.
constexpr size_t PeopleOfATeam = ForcesOfATeam * (1 + PartiesOfAForce);
constexpr int32_t Strikes = 2;  // of everybody else, so that somebody still stands in the evening

// Takes what the target was worth before and after the blow; the difference goes to the striker's
// team. A blow at somebody who is not in the struck team changes nothing and leaves no event.
void Strike(WarRound& round, const Blow& blow) {
    constexpr uint32_t ForForce = 10;
    // As the client names them.
    enum { MorvaDamage = 6, MorvaPartFalls, MorvaFalls, PartyHalves, PartyFalls, ForceFallsWithMorva, ForceFallsWithParty };
    WarTeam& striker = blow.side == 0 ? round.own : round.rival;
    WarTeam& struck = blow.side == 0 ? round.rival : round.own;
    const auto target = std::ranges::find(struck.fighters, blow.target, &WarFighter::number);
    if (target == struck.fighters.end()) return;
    const WarPoints before = GetWarPoints(*target);
    const uint32_t statusBefore = GetWarStatus(*target);
    // At least 1, as the places are divided by it next and the target may have fallen before.
    const int32_t healthBefore = std::max(target->health, 1);
    target->health -= blow.damage;
    // Places shrink with the health, rounded up, so that one with something left keeps at least 1
    // while the fighter stands. With health going from 300 to 200, a place at 100 becomes (100 *
    // 200 + 299) / 300 = 67.
    for (int32_t& left : target->left) left = (left * target->health + healthBefore - 1) / healthBefore;
    // A blow that knows what it left of each place overrules the estimate, and has to do so before
    // the worth is taken again.
    if (!blow.left.empty()) target->left = blow.left;
    const WarPoints after = GetWarPoints(*target);

    NwoGranWarsEffectData effect;
    effect.party_point = before.party - after.party;
    effect.main_core_point = before.main - after.main;
    effect.sub_law_core_point = before.law - after.law;
    effect.sub_chaos_core_point = before.chaos - after.chaos;
    effect.status = GetWarStatus(*target);
    // The target's health is lowered already, so a force whose last fighter falls here no longer
    // stands.
    const bool forceStands =
        std::ranges::any_of(struck.fighters, [&](const WarFighter& one) { return one.force == target->force && one.health > 0; });
    if (blow.fells && !forceStands) effect.suppressed_point = ForForce;
    // The end of a force is tested first, as such a blow also fells. For a party whose status
    // stays the same, effect_type is not set at all.
    if (target->isMorva)
        effect.effect_type = effect.suppressed_point         ? ForceFallsWithMorva
                             : blow.fells                    ? MorvaFalls
                             : effect.status != statusBefore ? MorvaPartFalls
                                                             : MorvaDamage;
    else if (blow.fells) effect.effect_type = effect.suppressed_point ? ForceFallsWithParty : PartyFalls;
    else if (effect.status != statusBefore) effect.effect_type = PartyHalves;
    striker.points +=
        effect.party_point + effect.main_core_point + effect.sub_law_core_point + effect.sub_chaos_core_point + effect.suppressed_point;
    ++striker.strikes;
    round.events.push_back({blow, effect});
}

// The strongest become Morva, unless the player says otherwise. Comrades look for another place in each round.
WarTeam Gather(const Player& player, int64_t season, int32_t round, uint32_t team) {
    const WarDeeds& deeds = GetWarDeeds(player, season);
    const uint32_t self = Self(player);
    WarTeam gathered{.id = team};
    for (uint32_t number : GetWarPeople(player, season, team))
        gathered.fighters.push_back({.number = number, .strength = GetWarStrength(player, season, number)});
    // Sorts downwards by wish, strength and number. Others have wish 1; the player has 2 when they
    // want to be Morva and comes first, or else 0 and comes last. The number settles equal
    // strengths.
    std::ranges::sort(gathered.fighters, std::greater(), [&](const WarFighter& one) {
        const int wish = one.number != self ? 1 : deeds.style == AsMorva ? 2 : 0;
        return std::tuple(wish, one.strength, one.number);
    });
    for (int32_t i = 0; i < ForcesOfATeam; ++i) {
        gathered.fighters[size_t(i)].isMorva = true;
        gathered.fighters[size_t(i)].force = uint32_t(i + 1);
    }
    const auto parties = std::span(gathered.fighters).subspan(ForcesOfATeam);
    std::ranges::sort(parties, {}, [&](const WarFighter& one) { return Draw(season, round, one.number); });
    for (size_t i = 0; i < parties.size(); ++i) parties[i].force = uint32_t(i % ForcesOfATeam + 1);
    const auto own = std::ranges::find(parties, self, &WarFighter::number);
    // Nobody moves the other way, so a granted wish can leave one force larger than another.
    if (own != parties.end())
        if (const uint32_t* wished = deeds.places.Find(round)) own->force = *wished;
    return gathered;
}

// All guilds of the world, forty by forty, those of about the same rank together.
const std::vector<std::vector<int32_t>>& GetClasses() {
    static const auto classes = [] {
        std::vector<int32_t> guilds(Guilds);
        std::iota(guilds.begin(), guilds.end(), 1);
        std::ranges::stable_sort(
            guilds, {}, [](int32_t guild) { return GetRankOf(FirstPerson + uint32_t(guild - 1) * PeopleOfAGuild + PeopleOfAGuild / 2); });
        std::vector<std::vector<int32_t>> made;
        // The step has to land exactly on the end, so Guilds must be a multiple of GuildsOfAClass.
        for (auto first = guilds.begin(); first != guilds.end(); first += GuildsOfAClass) made.emplace_back(first, first + GuildsOfAClass);
        return made;
    }();
    return classes;
}

struct Stand {
    size_t kind = 1, place = 0;  // guilds that players have founded begin above the smallest
};
// A guild in none of the classes gets kind 1 and a place from its number, so that callers can
// treat it like the others.
Stand FindStand(int32_t guild) {
    const auto& classes = GetClasses();
    for (size_t kind = 0; kind < classes.size(); ++kind)
        if (const auto found = std::ranges::find(classes[kind], guild); found != classes[kind].end())
            return {kind, size_t(found - classes[kind].begin())};
    return {.place = size_t(guild % GuildsOfAClass)};
}

// Who fills the gaps of a team: half of a guild from the class above and half of one from that below, whom no rival may ask.
std::vector<uint32_t> GetHelpers(uint32_t team) {
    const auto& classes = GetClasses();
    const auto [kind, place] = FindStand(GetGuildOf(team));
    std::vector<uint32_t> helpers;
    // Starts at 0 or 1 by the team's parity, so the two teams of a guild get different helpers. A
    // class at either end has one neighbour and takes the class beyond it as well: kind 0 asks 2
    // and 1. There must be at least three classes.
    for (uint32_t i = team % 2; i < PeopleOfAGuild; i += 2)
        for (size_t other : {kind > 0 ? kind - 1 : kind + 2, kind + 1 < classes.size() ? kind + 1 : kind - 2})
            helpers.push_back(FirstPerson + uint32_t(classes[other][place] - 1) * PeopleOfAGuild + i);
    return helpers;
}

}  // namespace

const std::vector<int32_t>& GetWarClass(int32_t guild) { return GetClasses()[FindStand(guild).kind]; }

int32_t GetLeft(const WarFighter& fighter, size_t place) {
    if (fighter.health <= 0) return 0;
    if (!fighter.left.empty()) return fighter.left.at(place);
    // Stretches a slice of the health to the full scale: with health 300, the slice from 0 to 500
    // gives 60 percent of FullHealth.
    auto count = [&](int32_t from, int32_t to) { return std::clamp(fighter.health - from, 0, to - from) * FullHealth / (to - from); };
    if (!fighter.isMorva) return place < PlacesOfASide ? count(0, 500) : count(500, FullHealth);
    // A Morva loses place 1 first, then 2, and 0 last. At health 600, place 1 is empty, place 2
    // has 100 of 250 left and place 0 is whole.
    return place == 0 ? count(0, 500) : place == 1 ? count(750, FullHealth) : count(500, 750);
}

// What can still be won from the fighter: up to 5 for a party, 10 + 5 + 5 for a Morva. Rounded up,
// so the last point goes when nothing is left; a party at half its health still holds 3 of 5.
WarPoints GetWarPoints(const WarFighter& fighter) {
    auto count = [](int32_t left, int32_t points) { return uint32_t((left * points + FullHealth - 1) / FullHealth); };
    if (!fighter.isMorva) return {.party = count(fighter.health, 5)};
    return {.main = count(GetLeft(fighter, 0), 10), .law = count(GetLeft(fighter, 1), 5), .chaos = count(GetLeft(fighter, 2), 5)};
}

WarOutcome GetWarOutcome(const WarRound& round) {
    return round.own.points > round.rival.points   ? WarOutcome::Won
           : round.own.points < round.rival.points ? WarOutcome::Lost
                                                   : WarOutcome::Drawn;
}
// 57 points against 40 make 570 + 200 = 770. A draw brings no 200.
uint32_t GetWarScore(const WarRound& round) { return round.own.points * 10 + (round.own.points > round.rival.points ? 200 : 0); }

uint32_t GetWarStatus(const WarFighter& fighter) {
    enum Party : uint32_t { Whole = 1, LawStands, ChaosStands, Fallen };
    if (fighter.health <= 0) return Fallen;
    if (fighter.isMorva) return 1 + (GetLeft(fighter, 1) == 0) + (GetLeft(fighter, 2) == 0);  // parts that have fallen
    auto stands = [&](size_t first) {
        for (size_t i = 0; i < PlacesOfASide; ++i)
            if (GetLeft(fighter, first + i) > 0) return true;
        return false;
    };
    return !stands(0) ? ChaosStands : !stands(PlacesOfASide) ? LawStands : Whole;
}

int64_t GetWarStrength(const Player& player, int64_t season, uint32_t number) {
    if (number == Self(player)) {
        const WarDeeds& deeds = GetWarDeeds(player, season);
        if (deeds.strength) return deeds.strength;
        const NwoParty* party = player.FindParty(deeds.party);
        return party ? int64_t(MakeOwnParty(player, *party).strength_value) : 0;
    }
    static thread_local std::unordered_map<uint32_t, int64_t> known;  // people never change
    // Entered as 0 when first asked for, and 0 means not reckoned yet.
    int64_t& strength = known[number];
    if (strength == 0) strength = MakeParty(GetPerson(number)).GetStrength();
    return strength;
}

int64_t GetWarEntryTime(int64_t season, uint32_t person) {
    const Phase entry = GetPhases(Mode::GuildWar, season).front();
    return entry.start + int64_t(Draw(season, person) % uint64_t(entry.end - entry.start));
}

// Half of those who were in the guild when the war began, and whoever looked for a gap in somebody's wall.
std::vector<uint32_t> GetWarPeople(const Player& player, int64_t season, uint32_t team) {
    const WarDeeds& deeds = GetWarDeeds(player, season);
    const uint32_t self = Self(player);
    const bool isOwn = deeds.season == season && deeds.team == team;
    if (isOwn && !deeds.people.empty()) return deeds.people;
    std::vector<uint32_t> people;
    std::vector<uint32_t> members = GetGuild(player, GetGuildOf(team), GetPhases(Mode::GuildWar, season).front().start).members;
    // The player is taken out before the guild is split by even and odd places, and put in at the
    // end.
    std::erase(members, self);
    for (size_t i = team % 2; i < members.size() && people.size() < PeopleOfATeam; i += 2) people.push_back(members[i]);
    const std::vector<uint32_t> helpers = GetHelpers(team);
    // Helpers come first, then people drawn from the whole world, with a new i at each try.
    // Whoever is anywhere in the guild is passed over too, as its other half belongs to its other
    // team.
    for (size_t i = 0; people.size() < PeopleOfATeam; ++i) {
        const uint32_t other = i < helpers.size() ? helpers[i] : FirstPerson + uint32_t(Draw(season, team, i) % PeopleCount);
        if (std::ranges::count(people, other) == 0 && std::ranges::count(members, other) == 0) people.push_back(other);
    }
    // The player takes the place of whoever would have come last.
    if (isOwn) *std::ranges::max_element(people, {}, [&](uint32_t one) { return GetWarEntryTime(season, one); }) = self;
    return people;
}

// Pairs a class so that everybody meets everybody once in Last rounds. Places whose sum equals the
// turn, counted modulo Last, meet; the one that would meet itself gets the last place.
int32_t GetRivalPlace(int64_t round, int32_t place) {
    constexpr int32_t Last = GuildsOfAClass - 1;
    const auto turn = int32_t(round % Last);
    // With forty guilds and turn 5, place 2 meets 3 and 3 meets 2. Place 22 would meet itself, as
    // 44 leaves 5 on division by 39, and so meets 39. From the other end, 5 * 40 / 2 = 100 leaves
    // 22.
    const int32_t rival = place == Last ? turn * (Last + 1) / 2 % Last : (turn - place + Last) % Last;
    return rival == place ? Last : rival;
}

uint32_t GetRivalTeam(int64_t season, int32_t round, uint32_t team) {
    const int32_t guild = GetGuildOf(team);
    const std::vector<int32_t>& guilds = GetWarClass(guild);
    const size_t own = FindStand(guild).place;
    // Rounds count on over the seasons, five to each: round 5 of season 2 is 15 and round 1 of
    // season 3 is 16. A guild that players have founded draws its rival instead.
    size_t place =
        guild > int32_t(Guilds) ? Draw(season, round, guild) % guilds.size() : size_t(GetRivalPlace(season * 5 + round, int32_t(own)));
    if (place == own) place = (place + 1) % guilds.size();  // those who fill its gaps fill this one's, too
    return GetWarTeam(guilds[place], team % 2 + 1);
}

const WarFighter& FindWarFighter(const WarRound& round, uint32_t team, uint32_t number) {
    const WarTeam& side = team == round.rival.id ? round.rival : round.own;
    const auto fighter = std::ranges::find(side.fighters, number, &WarFighter::number);
    if (fighter == side.fighters.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *fighter;
}

WarRound GetWarRound(const Player& player, int64_t season, int32_t number, uint32_t team, int64_t time) {
    const WarDeeds& deeds = GetWarDeeds(player, season);
    const std::vector<Phase> phases = GetPhases(Mode::GuildWar, season);
    const auto battle =
        std::ranges::find_if(phases, [&](const Phase& phase) { return phase.round == number && phase.kind == Phase::Battle; });
    if (battle == phases.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    WarRound round;
    for (const Phase& phase : phases)
        if (phase.round == number && phase.start <= time) round.phase = phase;  // the last one lasts as long as the war
    const uint32_t rival = GetRivalTeam(season, number, team);
    round.own = Gather(player, season, number, team);
    round.rival = Gather(player, season, number, rival);
    if (time < battle->start) {  // until then, the player stands where they have asked to, or nowhere
        const auto self = std::ranges::find(round.own.fighters, Self(player), &WarFighter::number);
        if (self != round.own.fighters.end() && !self->isMorva && !deeds.places.Find(number)) self->force = 0;
        return round;
    }

    // Both sides see the same fight.
    const bool isMirrored = rival < team;
    Fight fight{.id = Draw(season, number, std::min(team, rival)), .start = battle->start, .end = battle->end, .woundsStrikers = false};
    for (const auto& [from, side] : {std::pair(&round.own, isMirrored), {&round.rival, !isMirrored}})
        for (const WarFighter& fighter : from->fighters)
            fight.sides[side].push_back(
                {.number = fighter.number, .strength = fighter.strength, .strikes = fighter.number == Self(player) ? 0 : Strikes});
    std::vector<Blow> own;
    if (deeds.season == season && (deeds.team == team || deeds.team == rival)) {
        // The side as the Fight counts it: 1 if the player's team has the higher number, otherwise
        // 0.
        const int32_t ownSide = (deeds.team == team) == isMirrored;
        for (const WarDeeds::Strike& strike : deeds.strikes) {
            if (strike.round != number) continue;
            own.push_back(strike.blow);
            own.back().side = ownSide;
        }
        std::vector<WarDeeds::Attack> attacks = deeds.past;
        attacks.push_back(deeds.attack);
        for (const WarDeeds::Attack& attack : attacks)
            if (attack.round == number)
                fight.duels.push_back({.side = 1 - ownSide, .target = attack.target, .start = attack.since, .end = attack.until});
    }
    // Asks for blows up to FightLength ahead, so that fights going on now come with their blow,
    // yet not beyond the battle. With an end of 1000 and a length of 100, time 500 asks up to 600
    // and time 950 up to 1000.
    for (Blow blow : GetBlows(fight, own, std::min(time, battle->end - FightLength) + FightLength)) {
        // Turns the Fight's side back into this round's, where 0 is the own team. Strike and the
        // search below read it that way.
        blow.side = blow.side != int32_t(isMirrored);
        if (blow.time <= time) {
            Strike(round, blow);
            continue;
        }
        auto& struck = (blow.side == 0 ? round.rival : round.own).fighters;
        const auto target = std::ranges::find(struck, blow.target, &WarFighter::number);
        if (target != struck.end()) target->fightsUntil = blow.time;
    }
    return round;
}

}  // namespace Orvane::Sample
