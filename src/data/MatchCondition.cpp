#include "data/MatchCondition.h"

#include "data/Character.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Factor.h"

namespace Orvane::Data {
namespace {

enum Category : uint8_t { None, Army, Class, CharacterBase, CharacterUid, CurrentElement, Multiple = 100 };
enum Type : uint8_t { All, Any };
constexpr int MostDepth = 16;  // conditions may name further ones, and downloaded ones even themselves

bool IsKnown(uint8_t category) { return category <= CurrentElement || category == Multiple; }

}  // namespace

bool MatchCondition::isValid() const {
    const MATCHCONDITION* row = Accessor::MatchCondition.Find(tableId);
    return row && IsKnown(row->category);
}

bool MatchCondition::IsMatch(const Character& target, int depth) const {
    if (!isValid() || depth > MostDepth) return false;
    const MATCHCONDITION row = Accessor::MatchCondition[tableId];
    auto matches = [&](uint32_t condition) {
        switch (row.category) {
            case None: return true;
            case Army: return Orvane::IsMatch(target.armyId(), ArmyId(condition));
            case Class: return target.Row().characterClass == condition;
            case CharacterBase: return target.baseId() == condition;
            case CharacterUid: return target.uid == condition;
            case CurrentElement: return uint32_t(target.element()) == condition;
            default: return MatchCondition{condition}.IsMatch(target, depth + 1);
        }
    };
    bool appliesToZero = row.category == None || row.category == Army;
    bool hasMatched = false;
    for (uint32_t condition : row.conditions) {
        if (condition == 0 && !appliesToZero) continue;
        bool isMatch = matches(condition);
        if (row.type == Any && isMatch) return true;
        if (row.type == All && !isMatch) return false;
        hasMatched |= isMatch;
        if (row.category == Army) break;
    }
    return row.type == All && hasMatched;
}

}  // namespace Orvane::Data
