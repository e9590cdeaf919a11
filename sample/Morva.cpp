#include "sample/Morva.h"

#include "data/Growth.h"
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

GiantValues GetGrowth(const MORVACORE& core, int32_t level) {
    auto table = Rows(Accessor::MorvaCoreGrowth);
    auto rows = FindGrowth(table, table.begin() + core.growthId, level);
    using Growth = MORVACOREGROWTH;
    return {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), rows.Value(&Growth::elementPower), rows.Value(&Growth::agility)};
}

GiantValues GetValues(const Player& player, const List<int32_t>& side, int32_t& totalLevel) {
    GiantValues sum;
    auto table = Rows(Accessor::CharacterGrowth);
    for (const NwoCharacter& unit : player.state.char_list) {
        if (std::ranges::count(side, unit.id) == 0) continue;
        auto rows = FindGrowth(table, table.begin() + Row(Accessor::Character, uint32_t(unit.char_id)).growthId, unit.level);
        using Growth = CHARACTERGROWTH;
        sum += {rows.Value(&Growth::hp), rows.Value(&Growth::attack), rows.Value(&Growth::defense), rows.Value(&Growth::elementPower), rows.Value(&Growth::agility)};
        totalLevel += unit.level;
    }
    return sum;
}

}  // namespace

// A giant is worth what it grew to, and what those who became it bring along.
NwoMorvaDetailInfo MakeMorva(uint32_t morvaType, int32_t level, const GiantValues& ofLaw, const GiantValues& ofChaos) {
    const MORVA& morva = Row(Accessor::Morva, morvaType);
    auto correct = [](uint32_t row, int32_t growth, int32_t brought) {
        const MORVACORRECTIONPARAM& rule = Rows(Accessor::MorvaCorrectionParam)[row];
        return int32_t(rule.baseParamC * (rule.baseParamA * float(growth) + rule.baseParamB * float(brought)) * (rule.ParamA + rule.ParamC * rule.ParamB));
    };
    auto makeCore = [&](uint32_t kind, uint32_t unit, const std::array<uint32_t, 3>& skills, uint32_t hpRow, const GiantValues& brought) {
        using Rule = MORVACORRECTIONPARAM;
        NwoMorvaCoreParam part;
        const MORVACORE* core = FindCore(morvaType, kind);
        if (!core) return part;
        const GiantValues growth = GetGrowth(*core, level);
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

// The first on the starting side leads, and gives the giant its kind.
NwoMorvaDetailInfo MakeMorva(const Player& player, const OpenBattle& battle) {
    const List<int32_t>& first = battle.side == 1 ? battle.law : battle.chaos;
    auto leader = std::ranges::find(player.state.char_list, first.empty() ? 0 : first[0], &NwoCharacter::id);
    uint32_t unit = leader != player.state.char_list.end() ? uint32_t(leader->char_id) : 0;
    if (const QUESTNPC* npc = Find(Accessor::QuestNpc, battle.npc); npc && unit == 0) unit = npc->npcCharacterId;
    uint32_t kind = Row(Accessor::Character, unit).morva_type;
    if (!Find(Accessor::Morva, kind)) kind = MORVA::Orvela;
    int32_t totalLevel = 0;
    const GiantValues law = GetValues(player, battle.law, totalLevel), chaos = GetValues(player, battle.chaos, totalLevel);
    NwoMorvaDetailInfo giant = MakeMorva(kind, std::max(1, totalLevel / 8), law, chaos);
    giant.main_core_character_id = unit;
    return giant;
}

}  // namespace Orvane::Sample
