// A predicate over the battle, as a row of `BattleCondition` describes it. What its category tests is a row
// of the table in Kinds.cpp.
#pragma once

#include "battle/Types.h"
#include "data/Factor.h"

namespace Orvane::Data {
class Character;
}

namespace Orvane::Battle {

// What conditions may ask of a factor or a status effect beyond their rows. Most have none of it.
struct Traits {
    BadConditionType badCondition = BadConditionType::None;
    MarkingType marking = MarkingType::None;
    OverlapedMarkingType overlapedMarking = OverlapedMarkingType::None;
    StatusType status = StatusType::None;  // that a buff raises or lowers
    bool isAvoidance = false;
    Element element = Element::None;  // whose amount a factor changes
    std::optional<bool> isGoodEffect = std::nullopt;
};

// Who is asked: a character, a factor, or a status effect.
struct Subject {
    Character* character = nullptr;
    Factor* factor = nullptr;
    StatusEffect* statusEffect = nullptr;
};

class Condition {
public:
    using Category = uint32_t;

    explicit Condition(Data::BattleCondition data)
        : data(data), category(data->category), comparisonTargetType(data.comparisonTargetType()) {}
    // Made by code: it compares nobody and has neither flag.
    Condition(Category category, std::vector<int64_t> list) : data(0), category(category), list(std::move(list)) {}

    const Data::BattleCondition data;
    const Category category;
    const ComparisonTarget comparisonTargetType = ComparisonTarget::None;
    std::vector<int64_t> list;           // the parameters that are a list
    std::vector<Condition*> conditions;  // and those that are conditions, at their parameter; may be none

    // The context of the last test. Parts of a complex test keep what their own last test left.
    Character* owner = nullptr;
    Character* target = nullptr;
    Action* action = nullptr;

    // The characters that the row compares, with its or and not.
    bool IsTargetMatched(Character* owner, Character* target, Action* action);
    // These ignore the row's not, unless a category says otherwise.
    bool IsMatched(const Subject& subject);
    bool IsCharacterMatched(Character* character);
    bool IsCharacterDataMatched(const Data::Character& character);
    bool IsSkillMatched(Action* action, Skill* skill);

    bool isSkillCondition() const;           // statistics are then counted by skill
    bool shouldMatchedOnFinalizeEvent() const;  // its hit points are tested again when an action has finished
    std::optional<std::string> CreateParameterText(int index) const;

    bool Lists(int64_t value) const { return std::find(list.begin(), list.end(), value) != list.end(); }
    Condition* Part(int parameter) const { return size_t(parameter) < conditions.size() ? conditions[size_t(parameter)] : nullptr; }

    // Kept by rankings, which draw random numbers for ties.
    struct Ranking {
        int32_t turnCount = 0;
        ActionTiming timing = ActionTiming::Invalid;
        std::vector<Character*> candidates;
    };
    std::array<std::optional<Ranking>, 2> rankings;  // of the battle, and of its mirror, which shares the condition
};

namespace ConditionFactory {
Condition* CreateById(Arena& arena, uint32_t uid);  // none: no such condition
}

// Whom a comparison target names. A missing owner, target or action names nobody.
namespace ComparisonUtility {
std::vector<Character*> GetComparisonCharacters(ComparisonTarget type, Character* owner, Character* target, Action* action);
Character* GetComparisonCharacter(ComparisonTarget type, Character* owner, Character* target, Action* action);
Team* GetComparisonTeam(ComparisonTarget type, Character* owner, Character* target, Action* action);
int32_t CountStatusEffectMatchedConditionByComparisonTargets(ComparisonTarget type, Character* owner, Character* target, Action* action,
                                                             Condition* condition);
}  // namespace ComparisonUtility

// Hit points as conditions and factors see them: during an action's hits, those from before.
namespace ConditionUtility {
int32_t GetCurrentStatusValueIntByType(const Character& character, StatusType type, const Action* action);
float GetStatusValueRateByType(const Character& character, StatusType type, const Action* action);
int32_t GetHpIntByType(const Character& character, ReferenceHPType type, const Action* action);
float GetHpRateByType(const Character& character, ReferenceHPType type, const Action* action);
}  // namespace ConditionUtility

}  // namespace Orvane::Battle
