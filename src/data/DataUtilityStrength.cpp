/*
 * Adds up the strength of a party or of one unit, ranks it, and decides which event marks a unit
 * shows. What counts depends on shared state: the selected quest, or without one the scenes behind
 * the current one, which GetPartyStrengthType reduces to a single type. GetBonusIconVisible
 * matches a unit against the server's event entries and clock. The special strength sums use its
 * marks as a gate, and the other icon functions clear some of them to suit the screen.
 */
#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/Growth.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/PartyRank.h"
#include "data/Scenes.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/CharacterGrowth.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane::DataUtility {
namespace {

using Data::PartyStrengthData;

uint32_t SelectedQuest() { return Data::LocalData::Instance().temporary->currentSelectedQuestId(); }
// The condition serves as an event id: it is compared with event_id of the event entries and
// target_id of the special strengths.
uint32_t EventOf(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId).specialQuestCondition; }
bool IsCurrentScene(uint32_t sceneId) { return Data::LocalData::IsCurrentScene(sceneId); }
bool HasBackScene(uint32_t sceneId) { return Data::LocalData::Instance().HasBackScene(sceneId); }

// A list too short for the kind gives 0 instead of a read past its end.
uint32_t At(const std::vector<uint32_t>& strengths, PartyStrengthData kind) {
    return size_t(kind) < strengths.size() ? strengths[size_t(kind)] : 0;
}

// A list's default value and both boosts.
uint32_t WithBoosts(const std::vector<uint32_t>& strengths) {
    uint32_t sum = 0;
    // Slots 1 and 2 hold the whole strength including a boost, so only the difference from slot 0
    // is added: 100, 130, 110 gives 100 + 30 + 10 = 140.
    for (size_t i = 0; i < std::min<size_t>(strengths.size(), 3); ++i) sum += i == 0 ? strengths[0] : strengths[i] - strengths[0];
    return sum;
}

}  // namespace

PartyStrengthType GetPartyStrengthType() {
    if (uint32_t quest = SelectedQuest()) {
        if (RowOrEmpty(Accessor::Quest, quest).questType != QUESTENUMERATION::TypePeriodLimit) return PartyStrengthType::Normal;
        bool isAdvent = RowOrEmpty(Accessor::SpecialQuest, EventOf(quest)).type == QUESTENUMERATION::SpecialQuestTypeAdvent;
        return isAdvent ? PartyStrengthType::Advent : PartyStrengthType::Special;
    }
    // Reached only without a selected quest. The first match wins, so AntTop outranks the raid and
    // rod scenes.
    if (HasBackScene(SCENES::AntTop)) return PartyStrengthType::Ant;
    if (HasBackScene(SCENES::FriendSelect) || HasBackScene(SCENES::RaidTop)) return PartyStrengthType::Raid;
    if (HasBackScene(SCENES::RodTop))
        return Data::LocalData::Instance().temporary->isAttackParty ? PartyStrengthType::RodAttack : PartyStrengthType::RodDefence;
    return PartyStrengthType::Other;
}

// Members without a character are skipped. A list too short for the kind falls back to its default
// value: a unit with just 100 counts 100 for a boosted kind too, so GetDetailedStrengthFromParty
// finds a boost of 0 for it.
uint32_t GetCharacterStrengthFromParty(const Data::Party& party, PartyStrengthData kind, bool withoutSupport) {
    uint32_t sum = 0;
    for (const auto& member : party.GetAllMembers(withoutSupport)) {
        if (!member->character) continue;
        const auto& strengths = member->character->strengthValueList;
        sum += At(strengths, size_t(kind) < strengths.size() ? kind : PartyStrengthData::Default);
    }
    return sum;
}

// A symbol counts only while the same member also has a character; either symbol may be missing.
uint32_t GetSymbolStrengthFromParty(const Data::Party& party, PartyStrengthData kind, bool withoutSupport) {
    uint32_t sum = 0;
    for (const auto& member : party.GetAllMembers(withoutSupport))
        for (const auto& symbol : {member->weaponSymbol, member->soulSymbol})
            if (member->character && symbol) sum += At(symbol->strengthValueList, kind);
    return sum;
}

// A unit needs a morva or rod mark for this quest; a drop mark alone is not enough. With type
// Other its values for all events count, else just those for the quest's event. The type follows
// the selected quest and the scenes, not questId.
uint32_t GetSpecialStrengthFromParty(const Data::Party& party, uint32_t questId, bool withoutSupport) {
    bool countsAll = GetPartyStrengthType() == PartyStrengthType::Other;
    uint32_t event = EventOf(questId), sum = 0;
    for (const auto& member : party.GetAllMembers(withoutSupport)) {
        if (!member->character || member->character->specialStrengthValueList.empty()) continue;
        CharacterBonusIconVisible marks = GetBonusIconVisible(member->character->baseId(), questId);
        if (!marks.morva && !marks.rod) continue;
        for (const NwoStrengthValue& strength : member->character->specialStrengthValueList)
            if (countsAll || uint32_t(strength.target_id) == event) sum += strength.value;
    }
    return sum;
}

PartyStrength GetDetailedStrengthFromParty(const Data::Party& party, bool withoutSupport) {
    auto read = [&](auto sum, uint32_t& base, uint32_t& antBoost, uint32_t& morvaBoost) {
        // The base is read first because both boosted sums include it: 1000 by default and 1200
        // with the ant effect leave a boost of 200.
        base = sum(party, PartyStrengthData::Default, withoutSupport);
        antBoost = sum(party, PartyStrengthData::AntSpecialEffect, withoutSupport) - base;
        morvaBoost = sum(party, PartyStrengthData::MorvaSpecialEffect, withoutSupport) - base;
    };
    PartyStrength strength;
    read(GetCharacterStrengthFromParty, strength.character, strength.characterAntBoost, strength.characterMorvaBoost);
    read(GetSymbolStrengthFromParty, strength.symbol, strength.symbolAntBoost, strength.symbolMorvaBoost);
    strength.special = GetSpecialStrengthFromParty(party, SelectedQuest(), withoutSupport);

    using Type = SymbolUtility::PartyStrengthType;
    Type type = SymbolUtility::GetPartyStrengthType();
    // Boosts that do not apply to the current type are zeroed while the base values stay. The type
    // is asked of SymbolUtility here, not of GetPartyStrengthType above.
    if (type != Type::Ant && type != Type::Other) strength.characterAntBoost = strength.symbolAntBoost = 0;
    if (type != Type::Morva && type != Type::Raid && type != Type::Other) strength.characterMorvaBoost = strength.symbolMorvaBoost = 0;
    return strength;
}

// Both boosts count whatever the scene, and symbols count even when the character is null.
uint32_t GetStrengthFromCharacter(const Data::Character* character, const Data::Symbol* weaponSymbol, const Data::Symbol* soulSymbol) {
    uint32_t sum = 0;
    if (character) sum += WithBoosts(character->strengthValueList);
    for (const Data::Symbol* symbol : {weaponSymbol, soulSymbol})
        if (symbol) sum += WithBoosts(symbol->strengthValueList);
    if (!character) return sum;
    // Quest 0 accepts a mark from any event now running, while the values added below must still
    // match the selected quest's event.
    CharacterBonusIconVisible marks = GetBonusIconVisible(character->baseId(), 0);
    if (!marks.morva && !marks.rod) return sum;
    for (const NwoStrengthValue& strength : character->specialStrengthValueList)
        if (uint32_t(strength.target_id) == EventOf(SelectedQuest())) sum += strength.value;
    return sum;
}

uint32_t GetPartyRankFromStrength(uint32_t strength) {
    return GetPartyRank(
        strength, Accessor::AntRank, [](uint32_t uid) { return RowOrEmpty(Accessor::AntConstant, uid).value; },
        [](uint32_t uid) { return RowOrEmpty(Accessor::Constant, uid).value; });
}

// Flags add up over all entries that fit, whereas eventId, endDate and growthId are those of the
// last one.
CharacterBonusIconVisible GetBonusIconVisible(uint32_t characterBaseId, uint32_t questId) {
    CharacterBonusIconVisible marks;
    uint32_t event = EventOf(questId);
    int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    for (const NwoEventCharacter& entry : GlobalData::Instance().event_character_list) {
        // With an event only its own entries pass. A quest without an event passes none; quest 0
        // without one passes all.
        if (event ? entry.event_id != event : questId != 0) continue;
        // The start is exclusive and the end inclusive: for 100 to 200, second 100 is too early,
        // 101 and 200 fit, and 201 is too late.
        if (now <= entry.start_date || now > entry.end_date) continue;
        // Base id 0 asks for any unit, so a list that is not empty is enough.
        bool isListed =
            characterBaseId ? std::ranges::count(entry.character_base_list, characterBaseId) > 0 : !entry.character_base_list.empty();
        if (!isListed) continue;
        uint32_t type = Accessor::EventCharacterGrowth[entry.growth_id].type;
        // Types 0, 1 and 2 become drop, morva and rod; without this check a higher type would end
        // up as rod.
        if (type > 2) continue;
        (type == 0 ? marks.drop : type == 1 ? marks.morva : marks.rod) = true;
        marks.eventId = entry.event_id;
        marks.endDate = entry.end_date;
        marks.growthId = entry.growth_id;
    }
    return marks;
}

// Clears the marks that the current type rules out. eventId, endDate and growthId stay filled even
// when no flag is left, so they do not prove that a mark shows.
CharacterBonusIconVisible GetBonusIconVisibleWithCheckEvent(uint32_t characterBaseId) {
    CharacterBonusIconVisible marks = GetBonusIconVisible(characterBaseId, SelectedQuest());
    PartyStrengthType type = GetPartyStrengthType();
    bool isOther = type == PartyStrengthType::Other;
    marks.drop &= isOther || type == PartyStrengthType::Special;
    marks.morva &= isOther || type == PartyStrengthType::Advent;
    marks.rod &= type == PartyStrengthType::RodAttack || type == PartyStrengthType::RodDefence ||
                 (isOther && !IsCurrentScene(SCENES::EditRaidPreset) && !IsCurrentScene(SCENES::CharacterForFriendUse));
    return marks;
}

RankingDisplayType GetRankingIconDisplayType() {
    if (IsCurrentScene(SCENES::AntTop)) return RankingDisplayType::Ant;
    uint32_t quest = SelectedQuest();
    if (!quest) return RankingDisplayType::None;
    bool isMorvaEnemy = RowOrEmpty(Accessor::Quest, quest).enemyType == QUESTENUMERATION::EnemyTypeMorva;
    if (IsCurrentScene(SCENES::QuestMorvaMemberSelect))
        return isMorvaEnemy ? RankingDisplayType::MorvaVsMorvaQuest : RankingDisplayType::MorvaVsPartyQuest;
    return isMorvaEnemy ? RankingDisplayType::PartyVsMorvaQuest : RankingDisplayType::PartyVsPartyQuest;
}

// Starts from the marks of all running events. None keeps them, PartyVsMorvaQuest keeps only
// morva, and the other types clear all three.
CharacterBonusIconVisible GetBonusIconVisibleInRankingList(uint32_t characterBaseId, RankingDisplayType type) {
    CharacterBonusIconVisible marks = GetBonusIconVisible(characterBaseId, 0);
    bool isNone = type == RankingDisplayType::None;
    marks.drop &= isNone;
    marks.rod &= isNone;
    marks.morva &= isNone || type == RankingDisplayType::PartyVsMorvaQuest;
    return marks;
}

}  // namespace Orvane::DataUtility
