/*
 * Works out a prize's rarity, from its own record or the symbol table, and how brightly a whole
 * draw is staged.
 */
#include "screens/gacha/GachaData.h"

#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Symbol.h"

namespace Orvane {

int32_t PrizeData::rarity() const {
    if (character) return character->rarelity;
    return symbol ? int32_t(RowOrEmpty(Accessor::Symbol, uint32_t(symbol->symbol_id)).rarelity) : 0;
}

bool PrizeData::IsHighRarity() const {
    return rarity() >= int64_t(RowOrEmpty(Accessor::GachaConstant, GACHACONSTANT::ThresholdSwitchRareEffect).value);
}

// Several prizes give the highest type, so 0, 2 and 1 give 2; an empty result gives 0.
int32_t GachaResultData::GetProductionType() const {
    if (prizes.size() == 1) return prizes[0].productionType;
    int32_t brightest = 0;
    for (const PrizeData& prize : prizes) brightest = std::max(brightest, prize.productionType);
    return brightest;
}

}  // namespace Orvane
