// What a summoning brought, from the server's answer until its result has been left.
#pragma once

#include "net/records/Gacha.h"
#include "net/records/Item.h"

namespace Orvane {

struct PrizeData {
    // One of these.
    std::shared_ptr<const NwoCharacter> character{};
    std::shared_ptr<const NwoSymbol> symbol{};
    std::shared_ptr<const NwoItem> item{};
    std::shared_ptr<const NwoZenbel> zenbel{};

    int32_t num = 1;
    bool isNew = false;          // the player never had one
    int32_t productionType = 0;  // how brightly it comes: 0 normal, 1 rare, 2 rainbow
    bool isPickUp = false;

    int32_t rarity() const;  // 0 for items and Zenbels
    bool IsHighRarity() const;
};

// One draw. A character may bring a weapon and a soul.
struct GachaResultData {
    std::vector<PrizeData> prizes;

    bool IsValid() const { return !prizes.empty(); }
    bool IsHighRarity() const { return std::ranges::any_of(prizes, &PrizeData::IsHighRarity); }
    int32_t GetProductionType() const;
};

using ResultData = GachaResultData;

// The offer that was drawn from, and the button that was pressed.
struct GachaPress {
    int32_t scheduleId = 0, gachaId = 0;
    Maybe<NwoGachaButton> gachaButton;
    List<NwoGachaButton> gachaButtons;  // all of the offer
    bool isBoxGacha = false, isStepupGacha = false;
    int32_t boxGachaSetNo = 0;
    List<int32_t> rankingIdList;  // the order of those among whom the player chooses; may be missing
};

// Whoever shows it reads the one that the visit holds (`GachaRoot::gachaData`).
struct GachaData : GachaPress {
    std::vector<GachaResultData> gachaResults;
    int32_t productionType = 0, bookType = 0, bookColor = 0;  // how the whole draw is staged
    int32_t nextGachaId = 0;                                  // the offer to which the player returns
    bool isRetryable = false;
    int64_t gachaMedalNum = 0;
    List<NwoItem> bonusList;
    Maybe<NwoGachaBoxResult> boxResult;
    Maybe<NwoGachaOnechanceResult> chanceResult;
    Maybe<NwoGachaParam> nextGachaParam;

    bool IsValid() const { return !gachaResults.empty(); }
    bool ExistGachaBonus() const { return !bonusList.empty() || gachaMedalNum > 0; }
};

}  // namespace Orvane
