/*
 * Decides whether a character and an element satisfy a table row, which holds conditions of one
 * category joined by "and" or "or". Most categories compare an id directly; the multiple one takes
 * each condition for the id of another row and recurses. The public overloads all end in the
 * private one, which counts the depth.
 */
#include "data/MatchCondition.h"

#include "data/Character.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/System.h"

namespace Orvane::Data {
namespace {

using Number = ENUMERATION;
constexpr int MostDepth = 16;  // conditions may name further ones, and downloaded ones even themselves

bool IsKnown(uint8_t category) { return category <= Number::MatchCategoryElement || category == Number::MatchCategoryMultiple; }

}  // namespace

bool MatchCondition::isValid() const {
    const MATCHCONDITION* row = Accessor::MatchCondition.Find(tableId);
    return row && IsKnown(row->category);
}

bool MatchCondition::IsMatch(const Character& target) const { return IsMatch(target.uid, target.element()); }

bool MatchCondition::IsMatch(uint32_t characterId, Element element, int depth) const {
    if (!isValid() || depth > MostDepth) return false;
    const MATCHCONDITION row = Accessor::MatchCondition[tableId];
    const CHARACTER& kind = RowOrEmpty(Accessor::Character, characterId);
    auto matches = [&](uint32_t condition) {
        switch (row.category) {
            case Number::MatchCategoryNone: return true;
            case Number::MatchCategoryArmy: return Orvane::IsMatch(ArmyId(kind.army), ArmyId(condition));
            case Number::MatchCategoryCharacterClass: return kind.characterClass == condition;
            case Number::MatchCategoryCharacterBase:
                return GetCharacterBaseIdFromUid(characterId) == condition;  // also of enemies, who have no line
            case Number::MatchCategoryCharacter: return characterId == condition;
            case Number::MatchCategoryElement: return uint32_t(element) == condition;
            default: return MatchCondition{condition}.IsMatch(characterId, element, depth + 1);
        }
    };
    // Zero marks an unused slot, except for armies and the category none. Without that exception,
    // a row of category none filled with zeros would match nobody.
    bool isArmy = row.category == Number::MatchCategoryArmy, appliesToZero = isArmy || row.category == Number::MatchCategoryNone;
    bool isAny = row.type == Number::MatchTypeOr, isAll = row.type == Number::MatchTypeAnd;
    bool hasMatched = false;
    for (uint32_t condition : row.conditions) {
        if (condition == 0 && !appliesToZero) continue;
        bool isMatch = matches(condition);
        if (isAny && isMatch) return true;
        if (isAll && !isMatch) return false;
        hasMatched |= isMatch;
        // For an army only the first condition counts.
        if (isArmy) break;
    }
    // An "and" row arrives here without a mismatch, which is also so when all its slots were
    // skipped. `hasMatched` keeps such a row, say a character class with only zeros, from matching
    // everybody.
    return isAll && hasMatched;
}

}  // namespace Orvane::Data
