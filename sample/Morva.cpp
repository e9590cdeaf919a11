/*
 * Works out how strong a giant is and fills the record that describes it. For a battle, the units
 * of each side are summed into GiantValues, a guest is added to the side that starts, and the
 * leader decides the kind of giant. The plain MakeMorva then mixes those sums with the growth
 * tables into a main core and two sub cores. The battle's MakeMorva finally overwrites leader,
 * rarity, elements and rank, so these steps must follow the plain call. Called without sums, the
 * plain one builds a giant from its level and stage bonus alone.
 */
#include "sample/Morva.h"

#include "data/BattleEnumerations.h"
#include "data/Growth.h"
#include "data/MorvaRank.h"
#include "sample/Growth.h"
#include "sample/News.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Skill.h"

namespace Orvane::Sample {

// Where in sample/world/raids.json each kind is met. Of which it says nothing: where the client likes.
struct GiantHome {
    uint32_t morva = 0, field = 0;
};
struct GiantHomes {
    std::vector<GiantHome> homes;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::GiantHome, morva, field);
RECORD(Sample::GiantHomes, homes);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// Takes the first row that fits kind of giant, kind of core and rarity. The result is null when
// there is none, so callers have to test it.
const MORVACORE* FindCore(uint32_t morva, uint32_t kind, bool isRare = false) {
    auto cores = Rows(Accessor::MorvaCore);
    auto core = std::ranges::find_if(
        cores, [&](const MORVACORE& one) { return one.morva_type == morva && one.core_type == kind && bool(one.rare) == isRare; });
    return core == cores.end() ? nullptr : core;
}

// Of giants and of characters.
template <class Growth>
GiantValues GetGrowth(const TableOf<Growth>& growth, uint32_t id, int32_t level) {
    // The id serves as an offset to the row where the search starts, so it must lie within the
    // table.
    auto table = Rows(growth);
    auto rows = FindGrowth(table, table.begin() + id, level);
    // The order has to match the fields of GiantValues, with elementPower before agility.
    return {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), rows.Value(&Growth::elementPower),
            rows.Value(&Growth::agility)};
}

// What a fate branch adds.
GiantValues GetTypeGrowth(const CHARACTER& row, int32_t level) {
    using Growth = CHARACTERTYPEGROWTH;
    // A zero in either column means that the branch adds nothing.
    if (row.fateBranchType == 0 || row.typeGrowthId == 0) return {};
    auto table = Rows(Accessor::CharacterTypeGrowth);
    auto rows = FindGrowth(table, table.begin() + row.typeGrowthId, level);
    if (!rows) return {};
    // The 0 holds the place of elementPower, which this table does not raise.
    return {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), 0, rows.Value(&Growth::agility)};
}

// The bonus is looked up by the shared line of the unit's base, not by the unit. It counts only if
// the table names a bonus, the player has that base and its status is not zero. The level is a
// direct index, so level 0 reads the first entry, while a level past the end, or a negative one
// made huge by the cast, yields nothing.
GiantValues GetDestiny(const Player& player, const CHARACTER& row) {
    const uint32_t line = SharedLine(row.baseId), number = Row(Accessor::CharacterBase, line).destinyBonus;
    const auto base = std::ranges::find(player.state.character_base_list, int32_t(line), &NwoCharacterBase::character_base_id);
    if (number == 0 || base == player.state.character_base_list.end() || base->destiny_bonus_status == 0) return {};
    const auto& levels = Rows(Accessor::CharacterDestinyBonus)[number].values;
    if (size_t(base->destiny_bonus_level) >= levels.size()) return {};
    const CHARACTERDESTINYBONUS_VALUES& destiny = levels[size_t(base->destiny_bonus_level)];
    return {destiny.hp, destiny.attack, destiny.defense, 0, destiny.agility};
}

// What the tables alone say of a unit: growth at its level, the fate branch and the potential. It
// needs no player, so guests can use it as well.
GiantValues GetValues(uint32_t unit, int32_t level, int32_t potentialStep) {
    const CHARACTER& row = Row(Accessor::Character, unit);
    GiantValues sum = GetGrowth<CHARACTERGROWTH>(Accessor::CharacterGrowth, row.growthId, level);
    sum += GetTypeGrowth(row, level);
    // Potential counts from 1, so step 1 reads the first entry. For 0 the subtraction wraps to a
    // huge number, which fails the bounds test and adds nothing.
    if (const size_t step = size_t(potentialStep) - 1; step < row.potential.size()) {
        const CHARACTERPOTENTIAL& potential = Rows(Accessor::CharacterPotential)[row.potential[step]];
        sum += {potential.hp, potential.attack, potential.defense, potential.elementPower, potential.agility};
    }
    return sum;
}

// As the unit's own sheet says it.
GiantValues GetValues(const Player& player, const NwoCharacter& unit) {
    // The destiny bonus is added only here, as it depends on what the player has unlocked.
    GiantValues sum = GetValues(uint32_t(unit.char_id), unit.level, unit.potential);
    sum += GetDestiny(player, Row(Accessor::Character, uint32_t(unit.char_id)));
    return sum;
}

// Whom the battle's event favours brings more along: what its row says, and the attack that its sheet promises.
GiantValues GetEventGain(const OpenBattle& battle, const NwoCharacter& unit, int32_t attack) {
    // A unit that the event does not favour has no row and gains nothing.
    const EVENTCHARACTERGROWTH* favour = FindFavour(battle.quest, unit);
    if (!favour) return {};
    GiantValues gain{favour->hp, favour->attack, favour->defense, 0, favour->agility};
    // Rates are in thousandths of the attack passed in: with an attack of 1200, a parameter of 150
    // adds 180. Several abilities each work from that same attack, not from one another's result.
    for (const uint32_t ability : favour->abilities)
        if (const FACTOR& factor = Row(Accessor::Factor, ability); factor.category == FACTORCATEGORY::BuffRate)
            gain.attack += int32_t(attack * factor.parameters[1] / 1000);
    return gain;
}

// Goes through the player's units and not through the side's ids, so an id that the player does
// not own adds nothing and one listed twice counts once. The total level is added to and not
// reset, which lets two sides share one counter.
GiantValues GetValues(const Player& player, const OpenBattle& battle, const List<int32_t>& side, const NwoRaidDailyBuff& favour,
                      int32_t& totalLevel) {
    GiantValues sum;
    for (const NwoCharacter& unit : player.state.char_list) {
        if (std::ranges::count(side, unit.id) == 0) continue;
        // A favour with an element goes by element, and only one without goes by army. An empty
        // favour has no details, so its comparison changes nothing.
        const bool isFavoured =
            favour.element ? favour.element == GetElement(unit) : favour.army == Row(Accessor::Character, uint32_t(unit.char_id)).army;
        GiantValues own = GetValues(player, unit);
        // Agility comes before elementPower here, the reverse of GiantValues. Reordering these
        // pointers would raise the wrong value.
        const std::array values{&own.hp, &own.attack, &own.defense, &own.agility, &own.elementPower};  // as the favour numbers them
        // Numbers start at 1 for hp and end at 5 for elementPower. A 0 wraps to a huge index and
        // is passed over like those above 5.
        for (const NwoRaidDailyBuffDetail& detail : favour.detail_list)
            if (isFavoured && detail.param - 1 < values.size()) {
                int32_t& value = *values[detail.param - 1];
                // The coefficient is a percentage: 2000 with 15 becomes 2300. Two details for the
                // same value compound, since the second works on the raised one.
                value += value * int32_t(detail.coefficient) / 100;
            }
        sum += own;
        // The event's rate works on the attack already raised by the daily favour, but the event's
        // own gain is not raised by it.
        sum += GetEventGain(battle, unit, own.attack);
        totalLevel += unit.level;
    }
    return sum;
}

// As its forecast names it.
uint8_t GetRank(const NwoMorvaDetailInfo& giant) {
    // All five values of the main core count, but of the sub cores only their hp.
    const NwoMorvaCoreParam& main = giant.main_core_param;
    return Data::FindMorvaRank(
        {main.max_hp, main.attack, main.defense, main.elementPower, main.agility, giant.sub_law_core_param.max_hp,
         giant.sub_chaos_core_param.max_hp},
        [](uint32_t uid) { return Row(Accessor::Constant, uid).value; },
        [](uint32_t uid) { return Row(Accessor::MorvaConstant, uid).value; }, Rows(Accessor::MorvaRank));
}

// The element blast comes last.
List<uint32_t> ListSkills(uint32_t unit, const std::array<uint32_t, 3>& base) {
    List<uint32_t> skills;
    // A zero marks an empty slot and is left out; the others keep their order.
    std::ranges::copy_if(base, std::back_inserter(skills), [](uint32_t skill) { return skill != 0; });
    // Of the unit's own skills only element blasts are taken, so the giant's other skills come
    // from the base list alone.
    for (uint32_t skill : Row(Accessor::Character, unit).skills)
        if (SkillType(Row(Accessor::Skill, skill).type) == SkillType::ElementBlast) skills.push_back(skill);
    return skills;
}

// Some can turn into another form in the middle of a battle. It is as strong, and knows other skills.
void AddOtherForm(NwoMorvaDetailInfo& giant, const MORVA& form) {
    // Copies the values that the part has at this moment, so the cores must be finished before a
    // form is added. Only the unit and its skills come from the other form.
    auto add = [](NwoMorvaCoreParam& part, uint32_t unit, const std::array<uint32_t, 3>& skills) {
        part.optional_core = NwoOptionalMorvaCoreParam{int32_t(unit),
                                                       part.attack,
                                                       part.defense,
                                                       part.elementPower,
                                                       part.agility,
                                                       part.elementGain,
                                                       part.initialElementAmount,
                                                       ListSkills(unit, skills)};
    };
    add(giant.main_core_param, form.baseCharacterUid, form.baseskill_main);
    add(giant.sub_law_core_param, form.subLawCharacterUid, form.baseskill_sub1);
    add(giant.sub_chaos_core_param, form.subChaosCharacterUid, form.baseskill_sub2);
}

}  // namespace

// A giant is worth what it grew to, and what those who became it bring along.
NwoMorvaDetailInfo MakeMorva(uint32_t morvaType, int32_t level, const GiantValues& ofLaw, const GiantValues& ofChaos, uint32_t stageBonus) {
    const MORVA& morva = Row(Accessor::Morva, morvaType);
    // Growth and what was brought are weighted, then scaled by a factor that rises with the stage
    // bonus. With baseParamA 1, baseParamB 0.5 and baseParamC 2, a growth of 100 and 40 brought
    // give 240. ParamA 1, ParamB 0, ParamC 0.25 and a bonus of 2 make the factor 1.5, and the
    // result 360. The cast drops the fraction.
    auto correct = [=](uint32_t row, int32_t growth, int32_t brought) {
        const MORVACORRECTIONPARAM& rule = Rows(Accessor::MorvaCorrectionParam)[row];
        return int32_t(rule.baseParamC * (rule.baseParamA * float(growth) + rule.baseParamB * float(brought)) *
                       (rule.ParamA + rule.ParamC * (rule.ParamB + float(stageBonus))));
    };
    // Only hp uses the values in brought, which differ from core to core. The other four take the
    // sum of both sides, so a sub core also attacks with what the opposite side brings.
    auto makeCore = [&](uint32_t kind, uint32_t unit, const std::array<uint32_t, 3>& skills, uint32_t hpRow, const GiantValues& brought) {
        using Rule = MORVACORRECTIONPARAM;
        NwoMorvaCoreParam part;
        const MORVACORE* core = FindCore(morvaType, kind);
        // Without a row for this core, the part keeps its default values.
        if (!core) return part;
        const GiantValues growth = GetGrowth<MORVACOREGROWTH>(Accessor::MorvaCoreGrowth, core->growthId, level);
        part.character_id = int32_t(unit);
        part.element = Row(Accessor::Character, unit).element;
        part.hp = part.max_hp = correct(hpRow, growth.hp, brought.hp);
        part.attack = correct(Rule::Attack, growth.attack, ofLaw.attack + ofChaos.attack);
        part.defense = correct(Rule::Defence, growth.defense, ofLaw.defense + ofChaos.defense);
        part.elementPower = correct(Rule::ElementPow, growth.elementPower, ofLaw.elementPower + ofChaos.elementPower);
        part.agility = correct(Rule::Agility, growth.agility, ofLaw.agility + ofChaos.agility);
        part.elementGain = 1000;
        // Two fifths of the full hp, in whole numbers: 5000 gives 2000.
        part.g_line = part.max_hp * 2 / 5;
        part.skill_id_list = ListSkills(unit, skills);
        return part;
    };
    GiantValues all = ofLaw;
    all += ofChaos;
    NwoMorvaDetailInfo giant;
    giant.level = level;
    giant.teamAI = int32_t(morva.teamAI);
    // Should a kind be listed twice, the last home wins.
    for (const GiantHome& home : World<GiantHomes>().homes)
        if (home.morva == morvaType) giant.battle_field_id = int32_t(home.field);
    // The main core's hp draws on both sides under its own rule. Each sub core's hp draws on its
    // own side and shares the SubHP rule.
    giant.main_core_param =
        makeCore(MORVAENUMERATION::MainCore, morva.baseCharacterUid, morva.baseskill_main, MORVACORRECTIONPARAM::HP, all);
    giant.sub_law_core_param =
        makeCore(MORVAENUMERATION::SubLawCore, morva.subLawCharacterUid, morva.baseskill_sub1, MORVACORRECTIONPARAM::SubHP, ofLaw);
    giant.sub_chaos_core_param =
        makeCore(MORVAENUMERATION::SubChaosCore, morva.subChaosCharacterUid, morva.baseskill_sub2, MORVACORRECTIONPARAM::SubHP, ofChaos);
    // Has to follow the three cores, because the other form copies their values.
    if (const MORVA* form = Find(Accessor::Morva, morva.optional_morva)) AddOtherForm(giant, *form);
    // The first threshold reached sets the rank and the test for zero blocks the later ones, which
    // relies on the table's descending order. With thresholds of 9000, 5000 and 1000, an hp of
    // 6000 takes the second row. Only the main core's hp counts here.
    for (const MORVARANK& rank : Rows(Accessor::MorvaRank))  // from the highest down
        if (giant.morva_rank == 0 && giant.main_core_param.max_hp >= int32_t(rank.mainCoreConditionsHP)) giant.morva_rank = rank.rank;
    return giant;
}

// A unit whose kind has no row in the table becomes Orvela.
uint32_t GetMorvaOf(uint32_t unit) {
    const uint32_t kind = Row(Accessor::Character, unit).morva_type;
    return Find(Accessor::Morva, kind) ? kind : uint32_t(MORVA::Orvela);
}

uint32_t GetMorvaOf(const Player& player, uint32_t unit) {
    // Compared by base, so different units of the same base are treated alike.
    const bool isRerirav = Row(Accessor::Character, unit).baseId == Row(Accessor::Character, CHARACTER::Rerirav).baseId;
    const bool hasChanged =
        isRerirav && std::ranges::count(player.state.release_id_list, SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav) > 0;
    return hasChanged ? uint32_t(MORVA::Orvela) : GetMorvaOf(unit);
}

// Side 1 starts with law, otherwise chaos starts. When that side is empty or its first id is not
// among the player's units, the guest's character leads instead.
uint32_t GetLeader(const Player& player, const OpenBattle& battle) {
    const List<int32_t>& first = battle.side == 1 ? battle.law : battle.chaos;
    const auto leader = std::ranges::find(player.state.char_list, first.empty() ? 0 : first[0], &NwoCharacter::id);
    if (leader != player.state.char_list.end()) return uint32_t(leader->char_id);
    return Row(Accessor::QuestNpc, battle.npc).npcCharacterId;
}

// A guest who leads has not learnt what the player's own has.
uint32_t GetMorvaOf(const Player& player, const OpenBattle& battle) {
    const uint32_t leader = GetLeader(player, battle);
    // With a guest, the kind comes from the table alone and the player's releases are not asked.
    return battle.npc ? GetMorvaOf(leader) : GetMorvaOf(player, leader);
}

// The element that prevails among them; none when several do.
static std::optional<int32_t> FindElement(const Player& player, std::span<const int32_t> units) {
    // One counter for each element from 0 to 4; at() throws for a number beyond these.
    std::array<int32_t, 5> counts{};
    for (const NwoCharacter& unit : player.state.char_list)
        if (std::ranges::count(units, unit.id)) ++counts.at(GetElement(unit));
    const auto most = std::ranges::max_element(counts);
    // Counts of 0, 3, 1, 0, 0 give element 1, while 0, 2, 2, 1, 0 give none because two share the
    // lead. Units that the player does not own are not counted, so a side without owned units
    // gives none as well.
    if (*most == 0 || std::ranges::count(counts, *most) > 1) return {};
    return int32_t(most - counts.begin());
}

NwoMorvaDetailInfo MakeMorva(const Player& player, const OpenBattle& battle, const NwoRaidDailyBuff& favour, uint32_t stageBonus) {
    int32_t totalLevel = 0;
    GiantValues law = GetValues(player, battle, battle.law, favour, totalLevel),
                chaos = GetValues(player, battle, battle.chaos, favour, totalLevel);
    // The guest joins the side that starts, with values from the tables alone: no destiny bonus,
    // daily favour or event gain. Its level counts towards the giant's, so this has to come before
    // the giant is made.
    if (battle.npc) {  // who leads them
        const QUESTNPC& guest = Row(Accessor::QuestNpc, battle.npc);
        (battle.side == 1 ? law : chaos) += GetValues(guest.npcCharacterId, guest.level, guest.potential);
        totalLevel += guest.level;
    }
    const uint32_t leader = GetLeader(player, battle);
    const uint32_t kind = GetMorvaOf(player, battle);
    // The level is an eighth of all levels together, rounded down: 430 gives 53. The lower limit
    // keeps a total below 8 from giving level 0.
    NwoMorvaDetailInfo giant = MakeMorva(kind, std::max(1, totalLevel / 8), law, chaos, stageBonus);
    giant.main_core_character_id = leader;
    const MORVACORE* rare = FindCore(kind, MORVAENUMERATION::MainCore, true);
    // Rarity needs a rare main core for this kind, no guest, and a unit of the leader's character
    // that has reached the required rarity.
    giant.main_core_param.rare = rare && !battle.npc && std::ranges::any_of(player.state.char_list, [&](const NwoCharacter& unit) {
                                     return uint32_t(unit.char_id) == leader && unit.rarelity >= int32_t(rare->required_rarelity);
                                 });
    // The main core takes the element of the first unit alone, not the prevailing one. If the
    // player does not own that unit, as with a guest, the leader's table row decides.
    const std::span<const int32_t> first = battle.side == 1 ? battle.law : battle.chaos;
    giant.main_core_param.element =
        FindElement(player, first.first(std::min<size_t>(first.size(), 1))).value_or(Row(Accessor::Character, leader).element);
    // When no element prevails, each sub core keeps the one that it got from its character's row.
    giant.sub_law_core_param.element = FindElement(player, battle.law).value_or(giant.sub_law_core_param.element);
    giant.sub_chaos_core_param.element = FindElement(player, battle.chaos).value_or(giant.sub_chaos_core_param.element);
    // Replaces the rank that the plain MakeMorva took from hp alone, now that the whole giant is
    // known.
    giant.morva_rank = GetRank(giant);
    return giant;
}

}  // namespace Orvane::Sample
