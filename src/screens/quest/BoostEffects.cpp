/*
 * Collects the boost types of a quest into one set of bits for a character that meets its
 * condition.
 */
#include "screens/quest/BoostEffects.h"

#include "data/MatchCondition.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "ui/widgets/Utility.h"

namespace Orvane::QuestUtility {

BoostEffectType GetAffectBoostEffect(uint32_t questId, const Data::Character* character) {
    const QUEST* quest = Accessor::Quest.Find(questId);
    if (!quest || !character || !Data::MatchCondition{quest->specialBoostCondition}.IsMatch(*character)) return BoostEffectType::None;
    int effects = 0;
    // Each type sets the bit of its number: 1 and 3 give 2 | 8 = 10. Type 0 adds nothing.
    for (const QUEST_BOOSTPARAM& boost : quest->boostParam)
        if (boost.boostType != 0) effects |= 1 << boost.boostType % 32;
    return BoostEffectType(effects);
}

}  // namespace Orvane::QuestUtility
