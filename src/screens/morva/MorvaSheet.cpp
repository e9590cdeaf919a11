/*
 * Fills a MorvaSheet in one of two ways: Of copies the exact numbers of a Morva's record, while
 * Expect works out from two groups of units and a leader the range in which the numbers will lie.
 * Both fill the same fields, so that a screen can draw either alike; isExpected, a core without
 * life and the look of each skill tell them apart. In both, the first skill place is kept for the
 * element blast and the others follow it.
 */
#include "screens/morva/MorvaSheet.h"

#include "data/Character.h"
#include "data/MessageManager.h"
#include "data/MorvaDailyBuff.h"
#include "net/records/Quest.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"

namespace Orvane {
namespace {

using Skills = std::array<MorvaSheet::Skill, 4>;

// The server lists the strongest last. Without an element blast, that place stays empty.
Skills ListSkills(const List<uint32_t>& uids) {
    Skills skills;
    const size_t count = std::min(uids.size(), skills.size());
    // The last uid decides where the list begins: at 0 if it is an element blast, else at 1. With
    // {a, b, c} and c a blast, the places are c, b, a, hidden; if c is none, they are hidden, c,
    // b, a. An empty list reads no uid and leaves all four hidden.
    size_t place = count && Data::Skill(uids[count - 1]).type() != SkillType::ElementBlast;
    // Walks from the last uid to the first. Four uids without a blast have only three places, so
    // the first one is left out.
    for (size_t i = count; i-- > 0 && place < skills.size();) skills[place++] = {MorvaSheet::Skill::Known, uids[i]};
    return skills;
}

// Only the server knows the element blast; whose it is shows.
Skills ExpectSkills(const std::array<uint32_t, 3>& uids, uint32_t blastOf) {
    using Skill = MorvaSheet::Skill;
    Skills skills{{{}, {Skill::Unknown}, {Skill::Unknown}, {Skill::Unknown}}};
    if (blastOf) {
        // A throwaway unit, equipped automatically only to learn which blast it would carry.
        Data::Character unit(blastOf, 1, 1, 0);
        unit.EquipSkillAutomatically();
        const auto blast = std::ranges::find(unit.equippedSkills, SkillType::ElementBlast, &Data::Skill::type);
        if (blast != unit.equippedSkills.end()) skills[0] = {Skill::OnlyIcon, blast->uid};
    }
    // Zeros are skipped and the known skills close up: {0, 7, 0} gives 7 in place 1 and leaves
    // places 2 and 3 unknown.
    size_t place = 1;
    for (uint32_t uid : uids)
        if (uid) skills[place++] = {Skill::Known, uid};
    return skills;
}

// Takes a core or its optional_core, as both have these fields. The order must be that of Attack,
// Defense, Agility in MorvaSheet.
template <class Core>
std::array<std::string, MorvaSheet::ValueCount> GetValues(const Core& core) {
    return {std::to_string(core.attack), std::to_string(core.defense), std::to_string(core.agility)};
}

MorvaSheet::Form ExpectForm(const MORVA& row, uint32_t blastOf) {
    MorvaSheet::Form form;
    // Only the main part can show a blast; the 0 of the other two keeps their first place hidden.
    // The values stay empty for Expect to fill.
    form.parts = {{{row.baseCharacterUid, ExpectSkills(row.baseskill_main, blastOf)},
                   {row.subLawCharacterUid, ExpectSkills(row.baseskill_sub1, 0)},
                   {row.subChaosCharacterUid, ExpectSkills(row.baseskill_sub2, 0)}}};
    return form;
}

// Each end of the range is wrapped on its own when raised, then both go into the message as MinNum
// and MaxNum.
std::string GetRange(int32_t lowest, int32_t highest, bool isRaised, int message) {
    constexpr int Raised = 3973;
    auto show = [&](int32_t value) {
        return isRaised ? MessageManager::GetMessageWithVariables(Raised, {{"Status", value}}) : std::to_string(value);
    };
    return MessageManager::GetMessageWithVariables(message, {{"MinNum", show(lowest)}, {"MaxNum", show(highest)}});
}

}  // namespace

Element GetExpectedElement(const Data::MorvaUnits& units) {
    std::array<int, 4> counts{};
    // Empty places, invalid units and elements outside Fire to Earth do not count.
    for (const auto& unit : units)
        if (unit && unit->isValid() && unit->element() >= Element::Fire && unit->element() <= Element::Earth)
            ++counts[size_t(unit->element()) - size_t(Element::Fire)];
    const auto most = std::ranges::max_element(counts);
    // Counts {0, 2, 1, 0} give the element after Fire; {1, 3, 3, 0} are a tie and {0, 0, 0, 0} has
    // nobody, so both are Indefinite.
    return *most && std::ranges::count(counts, *most) == 1 ? Element(int(Element::Fire) + int(most - counts.begin())) : Element::Indefinite;
}

MorvaSheet MorvaSheet::Of(const NwoMorvaDetailInfo& morva) {
    MorvaSheet sheet;
    sheet.lowestRank = sheet.highestRank = morva.morva_rank;
    const std::array parts{&morva.main_core_param, &morva.sub_law_core_param, &morva.sub_chaos_core_param};
    // The other form exists only if all three parts have it; one missing part rules it out.
    const bool hasOptional = std::ranges::all_of(parts, [](const auto* part) { return part->optional_core.present; });
    if (hasOptional) sheet.optional = Form{.parts = {}, .values = GetValues(parts[Main]->optional_core)};
    sheet.usual.values = GetValues(*parts[Main]);
    for (size_t i = 0; i < parts.size(); ++i) {
        const NwoMorvaCoreParam& part = *parts[i];
        // A part with 300 of 1200 HP has a life of 0.25; a maximum of 0 gives 0 instead of a
        // division by zero.
        sheet.cores[i] = {Element(part.element), part.rare, std::to_string(part.hp),
                          part.max_hp ? float(part.hp) / float(part.max_hp) : 0.f};
        sheet.usual.parts[i] = {uint32_t(part.character_id), ListSkills(part.skill_id_list)};
        if (hasOptional)
            sheet.optional->parts[i] = {uint32_t(part.optional_core.character_id), ListSkills(part.optional_core.skill_id_list)};
    }
    return sheet;
}

MorvaSheet MorvaSheet::Expect(const Data::MorvaUnits& law, const Data::MorvaUnits& chaos, const Data::Character& leader,
                              const NwoRaidDailyBuff* dailyBuff, int32_t stageRank) {
    using Data::MorvaForecast;
    namespace Buff = Data::MorvaDailyBuff;
    MorvaSheet sheet;
    sheet.isExpected = true;
    const MORVA& row = RowOrEmpty(Accessor::Morva, leader.morvaId());
    sheet.usual = ExpectForm(row, row.baseCharacterUid);
    if (row.optional_morva) sheet.optional = ExpectForm(RowOrEmpty(Accessor::Morva, row.optional_morva), row.baseCharacterUid);

    auto isFavoured = [&](const auto& unit) { return unit && Buff::IsSubjectedEffect(dailyBuff, *unit); };
    // One favoured unit in either group is enough; the leader is not asked. Which values are
    // marked then depends on the statuses that the buff names.
    const bool hasBuff = std::ranges::any_of(law, isFavoured) || std::ranges::any_of(chaos, isFavoured);
    sheet.isRaised = {hasBuff && Buff::IsSubjectedEffect(dailyBuff, StatusType::Attack),
                      hasBuff && Buff::IsSubjectedEffect(dailyBuff, StatusType::Defense),
                      hasBuff && Buff::IsSubjectedEffect(dailyBuff, StatusType::Agility)};
    sheet.isHpRaised = hasBuff && Buff::IsSubjectedEffect(dailyBuff, StatusType::HP);

    const MorvaForecast forecast(law, chaos, leader, dailyBuff, stageRank);
    sheet.lowestRank = Data::GetMorvaRank(forecast.lowest);
    sheet.highestRank = Data::GetMorvaRank(forecast.highest);
    constexpr int Values = 3018, Hp = 3019;
    auto range = [&](MorvaForecast::Value value, bool isRaised, int message) {
        return GetRange(forecast.lowest[value], forecast.highest[value], isRaised, message);
    };
    sheet.usual.values = {range(MorvaForecast::Attack, sheet.isRaised[Attack], Values),
                          range(MorvaForecast::Defence, sheet.isRaised[Defense], Values),
                          range(MorvaForecast::Agility, sheet.isRaised[Agility], Values)};
    // The forecast has one set of values, so both forms show the same.
    if (sheet.optional) sheet.optional->values = sheet.usual.values;
    // The main part takes the leader's element, the others the most frequent one of their group.
    // The empty last field means no life, which hides the gauge.
    sheet.cores = {{{leader.element(), false, range(MorvaForecast::Hp, sheet.isHpRaised, Hp), {}},
                    {GetExpectedElement(law), false, range(MorvaForecast::LawHp, sheet.isHpRaised, Hp), {}},
                    {GetExpectedElement(chaos), false, range(MorvaForecast::ChaosHp, sheet.isHpRaised, Hp), {}}}};
    return sheet;
}

}  // namespace Orvane
