/*
 * Checks and describes what a quest demands of the party. One half picks the sides that may fight,
 * tests their characters against the element rule and works out their average level. The other
 * half turns the quest's row into text: for the long form each rule adds lines to a shared list,
 * which is then cut and joined, and the header uses a shorter form of its own. Both halves read
 * the elements through ListElements, so the check and the text start from the same list.
 */
#include "screens/quest/QuestRules.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MatchCondition.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {
namespace {

// The answer of GetRandomCharacterUIdFromParty when the party offers nobody.
constexpr uint32_t FirstHeroId = 10000100;
constexpr size_t RuleMessageLineCount = 3;

const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }
bool IsMorvaBattle(const QUEST& quest) { return quest.battleType == QUESTENUMERATION::BattleTypeMorva; }
std::string Text(int messageId, const std::vector<Variable>& variables = {}) {
    return MessageManager::GetMessageWithVariables(messageId, variables);
}
std::string Downloaded(uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); }

// The elements that a quest admits; none: it admits all.
std::vector<Element> ListElements(const QUEST& quest) {
    std::vector<Element> elements;
    const MATCHCONDITION& condition = RowOrEmpty(Accessor::MatchCondition, quest.ruleCondition);
    // A condition of another category gives an empty list, which callers read as no limit on
    // elements.
    if (condition.category != ENUMERATION::MatchCategoryElement) return elements;
    for (uint32_t element : condition.conditions) {
        // The first 0 ends the list, so elements must fill the places from the front.
        if (element == 0) break;
        elements.push_back(Element(element));
    }
    return elements;
}

}  // namespace

// --- Who may come along

bool IsRuleConditionPassed(const Data::Character* character, uint32_t questId) {
    // An empty place breaks no rule. Only element conditions are enforced here: for one of another
    // category ListElements is empty, and everybody passes.
    if (!character || !character->isValid() || questId == 0 || ListElements(Row(questId)).empty()) return true;
    return Data::MatchCondition{Row(questId).ruleCondition}.IsMatch(*character);
}

bool IsRuleConditionPassedParty(const Data::Party* party, uint32_t questId, bool ignoreSupportMemberIndex) {
    if (!party) return false;
    for (const Data::Side* side : GetEnablePartySides(party, questId))
        for (int index = 0; index < Data::Side::MemberCapacity; ++index) {
            // The lent character stands at one index of the starting side only. The same index on
            // another side holds a character of the player's own, who is tested in any case.
            const bool isLent = index == Data::Party::SupportMemberIndex && side->id == party->startingSideId;
            if (!(isLent && ignoreSupportMemberIndex) && !IsRuleConditionPassed(side->GetCharacter(index).get(), questId)) return false;
        }
    return true;
}

std::vector<const Data::Side*> GetEnablePartySides(const Data::Party* party, uint32_t questId) {
    if (!party) return {};
    const QUEST& quest = Row(questId);
    // A Morva battle ignores the army rule, so all sides take part in it.
    const uint8_t rule = IsMorvaBattle(quest) ? uint8_t(QUESTENUMERATION::RuleNone) : quest.rules[0];
    std::vector<const Data::Side*> sides;
    for (const Data::Side& side : party->sides) {
        if (rule == QUESTENUMERATION::RulePartyLaw && side.id != ArmyId::Law) continue;
        if (rule == QUESTENUMERATION::RulePartyChaos && side.id != ArmyId::Chaos) continue;
        // The pointers lead into the party, so the caller must keep it alive while using them.
        sides.push_back(&side);
    }
    return sides;
}

int32_t CalcSidesTotalLevel(const std::vector<const Data::Side*>& sides) {
    int32_t total = 0;
    for (const Data::Side* side : sides) {
        const auto& support = side->supportMember;
        const bool hasSupport = support && support->isValid();
        // A support member takes one of the places. With a capacity of 5 and a support, 4 are left
        // for the side's own members.
        int places = Data::Side::MemberCapacity - hasSupport;
        bool isEmpty = true;
        for (const auto& member : side->memberData) {
            if (!member || !member->isValid()) continue;
            isEmpty = false;
            // Empty entries were skipped above and use up no place. With 4 places left, the levels
            // of the first four valid members count and a fifth adds nothing.
            if (places-- > 0) total += member->character->level;
        }
        // The support counts only beside at least one member of the side's own, so a side with
        // nobody else adds 0.
        if (hasSupport && !isEmpty) total += support->memberData->character->level;
    }
    return total;
}

int32_t CalcPartyAverageLevel(uint32_t questId) {
    const auto party = Global::localData().currentParty();
    const auto sides = GetEnablePartySides(party.get(), questId);
    // Empty places count in the divisor, so a party with gaps has a lower average. With two sides
    // of 5 places and a total of 437, the result is 437 / 10 = 43, rounded down. No sides give 0,
    // which also avoids dividing by zero.
    return sides.empty() ? 0 : CalcSidesTotalLevel(sides) / (int32_t(sides.size()) * Data::Side::MemberCapacity);
}

uint32_t GetRandomCharacterUIdFromParty(const std::vector<uint32_t>& excluded) {
    std::vector<uint32_t> ids;
    // Each id is taken once, so a character who is in the party twice is no more likely to be
    // drawn.
    if (const auto party = Global::localData().currentParty())
        for (const auto& character : party->GetAllCharacters())
            if (character && !ListUtility::Contains(excluded, character->uid) && !ListUtility::Contains(ids, character->uid))
                ids.push_back(character->uid);
    return ids.empty() ? FirstHeroId : ids[size_t(RandomBetween(0, int64_t(ids.size()) - 1))];
}

// --- As a text. Each rule adds its line, or none.

namespace {

using Lines = std::vector<std::string>;

void AddRuleUseItem(Lines& lines, uint32_t questId) {
    const QUEST& quest = Row(questId);
    for (const QUEST_CONDITIONS& cost : quest.conditions) {
        if (cost.type != QUESTENUMERATION::CostTypeItem) continue;
        // A cost that is not of the usual kind applies only until the quest is cleared, so its
        // line goes away afterwards.
        if (cost.consumeType != QUESTENUMERATION::ItemConsumedTypeUsually && IsClearedQuest(questId)) continue;
        const bool isBefore = cost.timing == QUESTENUMERATION::ItemConsumedTimingStart;
        const int after =
            quest.questType == QUESTENUMERATION::TypeBiography ? MsgId::QuestRuleBiographyUseItemPost : MsgId::QuestRuleUseItemPost;
        lines.push_back(
            Text(isBefore ? MsgId::QuestRuleUseItemPre : after, {{"ItemName", ItemUtility::GetItemName(cost.id)}, {"count", cost.num}}));
    }
}

void AddRuleVersusMorva(Lines& lines, uint32_t questId) {
    if (Row(questId).enemyType == QUESTENUMERATION::EnemyTypeMorva) lines.push_back(Text(MsgId::QuestRulePartyVersusMorva));
}

void AddRuleArmy(Lines& lines, uint32_t questId) {
    const uint8_t rule = Row(questId).rules[0];
    if (rule == QUESTENUMERATION::RulePartyLaw) lines.push_back(Text(MsgId::QuestRuleArmyLawOnly));
    if (rule == QUESTENUMERATION::RulePartyChaos) lines.push_back(Text(MsgId::QuestRuleArmyChaosOnly));
}

void AddRuleMatchCondition(Lines& lines, uint32_t questId) {
    const std::vector<Element> elements = ListElements(Row(questId));
    if (elements.empty()) return;
    const std::string first = MessageUtility::GetElementString(elements[0]);
    // The second form reads elements[1], so it must be used only with two elements or more.
    const std::string target =
        elements.size() == 1
            ? Text(MsgId::UICommonElementCharacter, {{"element", first}})
            : Text(MsgId::QuestRuleMultiElementFormat, {{"element1", first}, {"element2", MessageUtility::GetElementString(elements[1])}});
    lines.push_back(Text(MsgId::QuestRuleLimit, {{"target", target}}));
}

void AddRuleContinueLimit(Lines& lines, uint32_t questId) {
    const int32_t limit = Row(questId).continueLimit;
    // 0 forbids continuing, a positive number limits it, and a negative one adds no line: 3 gives
    // the line with the count 3, -1 gives nothing.
    if (limit == 0) lines.push_back(Text(MsgId::QuestRuleContinueDisable));
    if (limit > 0) lines.push_back(Text(MsgId::QuestRuleContinueCount, {{"count", limit}}));
}

void AddRuleNotAccompany(Lines& lines, uint32_t questId) {
    if (Row(questId).friendSupportListBlind == 1) lines.push_back(Text(MsgId::QuestRuleNotAccompany));
}

void AddRulePlayerRank(Lines& lines, uint32_t questId) {
    if (const int32_t rank = Row(questId).requiredPlayerRank) lines.push_back(Text(MsgId::QuestRulePlayerRank, {{"rank", rank}}));
}

void AddRuleRequiredStrength(Lines& lines, uint32_t questId) {
    if (Row(questId).requiredStrengthValue != 0) lines.push_back(GetRuleRequiredStrength(questId));
}

std::string NameCharacter(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Character, uid).nameId); }

// One of those whom a quest grants more.
std::string GetBoostTargetText(const MATCHCONDITION& condition, size_t index) {
    // What the value means depends on the category: an army, a class, an element or the id of a
    // row. An empty result tells the caller to add no line.
    const uint32_t value = condition.conditions[index];
    if (value == 0) return "";
    switch (condition.category) {
        case ENUMERATION::MatchCategoryArmy: return MessageUtility::ArmyIdToMessage(ArmyId(value), false);
        case ENUMERATION::MatchCategoryCharacterClass: return Downloaded(RowOrEmpty(Accessor::CharacterClass, value).nameId);
        // A base has no name of its own here; it is named after the character at the root of its
        // evolution.
        case ENUMERATION::MatchCategoryCharacterBase: return NameCharacter(RowOrEmpty(Accessor::CharacterBase, value).evoRootCharacterID);
        case ENUMERATION::MatchCategoryCharacter: return NameCharacter(value);
        case ENUMERATION::MatchCategoryElement: {
            const std::string element = MessageUtility::GetElementString(Element(value));
            return element.empty() ? "" : Text(MsgId::UICommonElementCategory, {{"element", element}});
        }
        default: return "";
    }
}

void AddRuleBoostBaseCondition(Lines& lines, int messageId, uint32_t conditionId) {
    const MATCHCONDITION& condition = RowOrEmpty(Accessor::MatchCondition, conditionId);
    // A text of the condition's own replaces the lines for its single targets.
    if (condition.targetMessageId != 0) return lines.push_back(Text(messageId, {{"target", Downloaded(condition.targetMessageId)}}));
    for (size_t index = 0; index < 3; ++index)
        if (const std::string target = GetBoostTargetText(condition, index); !target.empty())
            lines.push_back(Text(messageId, {{"target", target}}));
}

void AddRuleBoost(Lines& lines, uint32_t questId) {
    const QUEST& quest = Row(questId);
    const bool isExp = std::ranges::count(quest.boostParam, ENUMERATION::BoostEffectCategoryExperience, &QUEST_BOOSTPARAM::boostType) > 0;
    const bool isBond = std::ranges::count(quest.boostParam, ENUMERATION::BoostEffectCategoryBond, &QUEST_BOOSTPARAM::boostType) > 0;
    // A boost is told only if it has both a condition and an effect on experience or bond; other
    // effects add no line.
    if (quest.specialBoostCondition == 0 || !(isExp || isBond)) return;
    const int messageId = isExp && isBond ? MsgId::QuestRuleBoostExpAndBond : isExp ? MsgId::QuestRuleBoostExp : MsgId::QuestRuleBoostBond;
    const MATCHCONDITION& condition = RowOrEmpty(Accessor::MatchCondition, quest.specialBoostCondition);
    if (condition.category != ENUMERATION::MatchCategoryMultiple)
        return AddRuleBoostBaseCondition(lines, messageId, quest.specialBoostCondition);
    // Here the entries are ids of further conditions. Each gets lines of its own, which reads as
    // alternatives, so this is done only where any one of them suffices.
    if (condition.type != ENUMERATION::MatchTypeOr) return;
    for (size_t index = 0; index < 3; ++index) AddRuleBoostBaseCondition(lines, messageId, condition.conditions[index]);
}

}  // namespace

std::string GetRuleRequiredStrength(uint32_t questId) {
    const uint32_t strength = Row(questId).requiredStrengthValue;
    return strength ? Text(MsgId::QuestRuleRequestStrengthen, {{"value", StringUtility::NumberToCommaSeparateString(strength)}}) : "";
}

std::string GetRuleText(uint32_t questId) {
    using Rules = std::vector<void (*)(Lines&, uint32_t)>;
    const QUEST& quest = Row(questId);
    // A text written for the quest replaces all the lines that would be built from its row.
    if (quest.ruleMessageId != 0) return Text(MsgId::QuestUiQuest01Rule, {{"rule", Downloaded(quest.ruleMessageId)}});
    Lines lines;
    auto add = [&](const Rules& rules) {
        for (auto rule : rules) rule(lines, questId);
    };
    // The order is also the priority, since only the first lines are kept. In a normal battle with
    // one item cost, an army rule, an element rule and a continue limit, the limit comes fourth
    // and is dropped.
    add({AddRuleUseItem});
    if (quest.battleType == QUESTENUMERATION::BattleTypeNone) lines.push_back(Text(MsgId::QuestRuleNoBattle));
    if (quest.battleType == QUESTENUMERATION::BattleTypeNormal)
        add({AddRuleVersusMorva, AddRuleArmy, AddRuleMatchCondition, AddRuleContinueLimit, AddRuleNotAccompany});
    if (IsMorvaBattle(quest)) {
        lines.push_back(Text(MsgId::QuestRuleMorvaVersusMorva));
        add({AddRuleMatchCondition, AddRuleContinueLimit});
    }
    add({AddRulePlayerRank, AddRuleRequiredStrength, AddRuleBoost});

    std::string text;
    // The line break goes before each line but the first, so the text neither starts nor ends with
    // one.
    for (size_t i = 0; i < std::min(lines.size(), RuleMessageLineCount); ++i) text += (i ? "\n" : "") + lines[i];
    return lines.empty() ? "" : Text(MsgId::QuestUiQuest01Rule, {{"rule", text}});
}

// --- As a short line

bool IsNeedQuestRuleHeader(uint32_t questId) {
    const QUEST& quest = Row(questId);
    // These three tests match the three steps of GetRuleHeaderText. Change them together, or the
    // header may open without a text.
    return (quest.rules[0] != 0 && !IsMorvaBattle(quest)) || !ListElements(quest).empty() || quest.requiredStrengthValue != 0;
}

std::string GetRuleHeaderText(uint32_t questId) {
    const QUEST& quest = Row(questId);
    Lines lines;
    if (quest.rules[0] != 0 && !IsMorvaBattle(quest)) {
        const bool isLaw = quest.rules[0] == QUESTENUMERATION::RulePartyLaw;
        lines.push_back(Text(MsgId::QuestRuleLimit, {{"target", Text(isLaw ? MsgId::UICommonArmyLaw : MsgId::UICommonArmyChaos)}}));
    }
    const std::vector<Element> elements = ListElements(quest);
    if (!elements.empty()) {
        const bool isOnly = elements.size() == 1;
        std::string target = MessageUtility::GetElementStringWithColorTag(elements[0], isOnly);
        // With two elements their tagged names are put side by side; with one, the flag isOnly
        // asks for its form when standing alone.
        if (!isOnly) target += MessageUtility::GetElementStringWithColorTag(elements[1], false);
        lines.push_back(Text(MsgId::QuestRuleLimit, {{"target", target}}));
    }
    if (quest.requiredStrengthValue != 0) lines.push_back(GetRuleRequiredStrength(questId));
    // A single condition is shown as it is, since the format below needs two. With all three
    // present, the army and the elements are shown, because they are added first.
    if (lines.size() < 2) return lines.empty() ? "" : lines[0];
    return Text(MsgId::QuestRuleHeaderMultiFormatSecond, {{"condition1", lines[0]}, {"condition2", lines[1]}});
}

}  // namespace Orvane::QuestUtility
