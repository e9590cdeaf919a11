#include "sample/Morva.h"

#include "data/Growth.h"
#include "data/MorvaRank.h"
#include "sample/Growth.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Morva.h"
#include "tables/Quest.h"

namespace Orvane::Sample {
namespace {

const MORVACORE* FindCore(uint32_t morva, uint32_t kind) {
    auto cores = Rows(Accessor::MorvaCore);
    auto core = std::ranges::find_if(cores, [&](const MORVACORE& one) { return one.morva_type == morva && one.core_type == kind && !one.rare; });
    return core == cores.end() ? nullptr : core;
}

// Of giants and of characters.
template <class Growth>
GiantValues GetGrowth(const TableOf<Growth>& growth, uint32_t id, int32_t level) {
    auto table = Rows(growth);
    auto rows = FindGrowth(table, table.begin() + id, level);
    return {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), rows.Value(&Growth::elementPower), rows.Value(&Growth::agility)};
}

// What a fate branch adds.
GiantValues GetTypeGrowth(const CHARACTER& row, int32_t level) {
    using Growth = CHARACTERTYPEGROWTH;
    if (row.fateBranchType == 0 || row.typeGrowthId == 0) return {};
    auto table = Rows(Accessor::CharacterTypeGrowth);
    auto rows = FindGrowth(table, table.begin() + row.typeGrowthId, level);
    if (!rows) return {};
    return {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), 0, rows.Value(&Growth::agility)};
}

GiantValues GetDestiny(const Player& player, const CHARACTER& row) {
    const uint32_t line = SharedLine(row.baseId), number = Row(Accessor::CharacterBase, line).destinyBonus;
    const auto base = std::ranges::find(player.state.character_base_list, int32_t(line), &NwoCharacterBase::character_base_id);
    if (number == 0 || base == player.state.character_base_list.end() || base->destiny_bonus_status == 0) return {};
    const auto& levels = Rows(Accessor::CharacterDestinyBonus)[number].values;
    if (size_t(base->destiny_bonus_level) >= levels.size()) return {};
    const CHARACTERDESTINYBONUS_VALUES& destiny = levels[size_t(base->destiny_bonus_level)];
    return {destiny.hp, destiny.attack, destiny.defense, 0, destiny.agility};
}

// As the unit's own sheet says it.
GiantValues GetValues(const Player& player, const NwoCharacter& unit) {
    const CHARACTER& row = Row(Accessor::Character, uint32_t(unit.char_id));
    GiantValues sum = GetGrowth<CHARACTERGROWTH>(Accessor::CharacterGrowth, row.growthId, unit.level);
    sum += GetTypeGrowth(row, unit.level);
    sum += GetDestiny(player, row);
    if (const size_t step = size_t(unit.potential) - 1; step < row.potential.size()) {
        const CHARACTERPOTENTIAL& potential = Rows(Accessor::CharacterPotential)[row.potential[step]];
        sum += {potential.hp, potential.attack, potential.defense, potential.elementPower, potential.agility};
    }
    return sum;
}

GiantValues GetValues(const Player& player, const List<int32_t>& side, const NwoRaidDailyBuff& favour, int32_t& totalLevel) {
    GiantValues sum;
    for (const NwoCharacter& unit : player.state.char_list) {
        if (std::ranges::count(side, unit.id) == 0) continue;
        GiantValues own = GetValues(player, unit);
        const std::array values{&own.hp, &own.attack, &own.defense, &own.agility, &own.elementPower};  // as the favour numbers them
        for (const NwoRaidDailyBuffDetail& detail : favour.detail_list)
            if (favour.element == GetElement(unit) && detail.param - 1 < values.size()) {
                int32_t& value = *values[detail.param - 1];
                value += value * int32_t(detail.coefficient) / 100;
            }
        sum += own;
        totalLevel += unit.level;
    }
    return sum;
}

// As its forecast names it.
uint8_t GetRank(const NwoMorvaDetailInfo& giant) {
    const NwoMorvaCoreParam& main = giant.main_core_param;
    return Data::FindMorvaRank({main.max_hp, main.attack, main.defense, main.elementPower, main.agility, giant.sub_law_core_param.max_hp, giant.sub_chaos_core_param.max_hp},
                               [](uint32_t uid) { return Row(Accessor::Constant, uid).value; },
                               [](uint32_t uid) { return Row(Accessor::MorvaConstant, uid).value; }, Rows(Accessor::MorvaRank));
}

}  // namespace

// A giant is worth what it grew to, and what those who became it bring along.
NwoMorvaDetailInfo MakeMorva(uint32_t morvaType, int32_t level, const GiantValues& ofLaw, const GiantValues& ofChaos, uint32_t stageBonus) {
    const MORVA& morva = Row(Accessor::Morva, morvaType);
    auto correct = [=](uint32_t row, int32_t growth, int32_t brought) {
        const MORVACORRECTIONPARAM& rule = Rows(Accessor::MorvaCorrectionParam)[row];
        return int32_t(rule.baseParamC * (rule.baseParamA * float(growth) + rule.baseParamB * float(brought)) * (rule.ParamA + rule.ParamC * (rule.ParamB + float(stageBonus))));
    };
    auto makeCore = [&](uint32_t kind, uint32_t unit, const std::array<uint32_t, 3>& skills, uint32_t hpRow, const GiantValues& brought) {
        using Rule = MORVACORRECTIONPARAM;
        NwoMorvaCoreParam part;
        const MORVACORE* core = FindCore(morvaType, kind);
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
        part.g_line = part.max_hp * 2 / 5;
        for (uint32_t skill : skills)
            if (skill) part.skill_id_list.push_back(skill);
        return part;
    };
    GiantValues all = ofLaw;
    all += ofChaos;
    NwoMorvaDetailInfo giant;
    giant.level = level;
    giant.teamAI = int32_t(morva.teamAI);
    giant.main_core_param = makeCore(MORVAENUMERATION::MainCore, morva.baseCharacterUid, morva.baseskill_main, MORVACORRECTIONPARAM::HP, all);
    giant.sub_law_core_param = makeCore(MORVAENUMERATION::SubLawCore, morva.subLawCharacterUid, morva.baseskill_sub1, MORVACORRECTIONPARAM::SubHP, ofLaw);
    giant.sub_chaos_core_param = makeCore(MORVAENUMERATION::SubChaosCore, morva.subChaosCharacterUid, morva.baseskill_sub2, MORVACORRECTIONPARAM::SubHP, ofChaos);
    for (const MORVARANK& rank : Rows(Accessor::MorvaRank))  // from the highest down
        if (giant.morva_rank == 0 && giant.main_core_param.max_hp >= int32_t(rank.mainCoreConditionsHP)) giant.morva_rank = rank.rank;
    return giant;
}

uint32_t GetMorvaOf(uint32_t unit) {
    const uint32_t kind = Row(Accessor::Character, unit).morva_type;
    return Find(Accessor::Morva, kind) ? kind : uint32_t(MORVA::Orvela);
}

uint32_t GetLeader(const Player& player, const OpenBattle& battle) {
    const List<int32_t>& first = battle.side == 1 ? battle.law : battle.chaos;
    const auto leader = std::ranges::find(player.state.char_list, first.empty() ? 0 : first[0], &NwoCharacter::id);
    if (leader != player.state.char_list.end()) return uint32_t(leader->char_id);
    return Row(Accessor::QuestNpc, battle.npc).npcCharacterId;
}

// The element that prevails among them; none when several do.
static std::optional<int32_t> FindElement(const Player& player, std::span<const int32_t> units) {
    std::array<int32_t, 5> counts{};
    for (const NwoCharacter& unit : player.state.char_list)
        if (std::ranges::count(units, unit.id)) ++counts.at(GetElement(unit));
    const auto most = std::ranges::max_element(counts);
    if (*most == 0 || std::ranges::count(counts, *most) > 1) return {};
    return int32_t(most - counts.begin());
}

NwoMorvaDetailInfo MakeMorva(const Player& player, const OpenBattle& battle, const NwoRaidDailyBuff& favour, uint32_t stageBonus) {
    int32_t totalLevel = 0;
    const GiantValues law = GetValues(player, battle.law, favour, totalLevel), chaos = GetValues(player, battle.chaos, favour, totalLevel);
    const uint32_t leader = GetLeader(player, battle);
    NwoMorvaDetailInfo giant = MakeMorva(GetMorvaOf(leader), std::max(1, totalLevel / 8), law, chaos, stageBonus);
    giant.main_core_character_id = leader;
    const std::span<const int32_t> first = battle.side == 1 ? battle.law : battle.chaos;
    giant.main_core_param.element = FindElement(player, first.first(std::min<size_t>(first.size(), 1))).value_or(Row(Accessor::Character, leader).element);
    giant.sub_law_core_param.element = FindElement(player, battle.law).value_or(giant.sub_law_core_param.element);
    giant.sub_chaos_core_param.element = FindElement(player, battle.chaos).value_or(giant.sub_chaos_core_param.element);
    giant.morva_rank = GetRank(giant);
    return giant;
}

}  // namespace Orvane::Sample
