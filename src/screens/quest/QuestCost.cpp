/*
 * Works out what a quest takes from the player and compares it with what they hold. The costs are
 * the conditions in the quest's row, and campaigns from the player's status lower the stamina
 * among them. Boost quests can be played several times at once, so their prices are gathered by
 * ListPrices and multiplied or divided by the number of runs. Items consumed only for the first
 * clear drop out once the quest is cleared.
 */
#include "screens/quest/QuestCost.h"

#include "core/Global.h"
#include "data/BattleOptions.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {
namespace {

const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }
uint32_t EventTypeOf(const QUEST& quest) { return RowOrEmpty(Accessor::SpecialQuest, quest.specialQuestCondition).type; }
bool IsEventQuest(uint32_t questId, uint32_t eventType) {
    const QUEST& quest = Row(questId);
    return quest.questType == QUESTENUMERATION::TypePeriodLimit && EventTypeOf(quest) == eventType;
}

bool IsStamina(const QUEST_CONDITIONS& cost) { return cost.type == QUESTENUMERATION::CostTypeStamina; }
bool IsItemOfEveryRun(const QUEST_CONDITIONS& cost) {
    return cost.type == QUESTENUMERATION::CostTypeItem && cost.consumeType == QUESTENUMERATION::ItemConsumedTypeUsually;
}

// What a boost quest is paid with: how much there is, and how much one run takes.
struct Price {
    int64_t held, needed;
};
// Keeps the order of the conditions, which matters to GetMaxQuestBoostCount because it looks at
// the first price. Items taken only for the first clear are not listed.
std::vector<Price> ListPrices(uint32_t questId) {
    std::vector<Price> prices;
    for (const QUEST_CONDITIONS& cost : Row(questId).conditions) {
        if (IsStamina(cost)) prices.push_back({Global::localData().GetCurrentStamina(), GetQuestCostStamina(questId)});
        if (IsItemOfEveryRun(cost)) prices.push_back({ItemUtility::GetItemCount(cost.id), cost.num});
    }
    return prices;
}

bool CanPay(uint32_t questId, int64_t times) {
    // The product is formed in 64 bits, so 32-bit amounts do not wrap. With 50 held and 20 needed,
    // two runs take 40 and are covered, three would take 60.
    return IsBoostQuest(questId) &&
           std::ranges::any_of(ListPrices(questId), [&](const Price& price) { return price.held >= price.needed * times; });
}

}  // namespace

// --- Stamina

uint32_t GetQuestCostStamina(uint32_t questId) {
    const auto& costs = Row(questId).conditions;
    const auto stamina = std::ranges::find_if(costs, IsStamina);
    if (stamina == costs.end()) return 0;
    // The reduction is rounded up, in the player's favour: 15 stamina at a rate of 0.5 gives 7.5,
    // rounded to 8, and the quest costs 7.
    const float reduced = std::ceil(float(stamina->num) * GetBoostStaminaReduceRate(questId));
    return uint32_t(std::max(float(stamina->num) - reduced, 0.0f));
}

float GetBoostStaminaReduceRate(uint32_t questId) {
    const Data::PlayerStatus* status = Global::playerStatus();
    if (!status) return 0;
    // Magnifications are in thousandths and add up over all matching campaigns: 250 and 500 give
    // 0.75. The cap at 1 means that a quest can become free but no cheaper.
    float rate = 0;
    for (const NwoBoostInfo& campaign : status->boostInfoList) {
        if (!IsBoostTargetQuest(campaign, questId)) continue;
        for (const NwoBoostEffect& effect : campaign.boost_effect_list)
            if (effect.boost_effect_category == ENUMERATION::BoostEffectCategoryStamina) rate += float(effect.magnification) / 1000.0f;
    }
    return std::min(rate, 1.0f);
}

// A campaign for a kind of quests, all of them unless it names some.
bool IsBoostTargetQuest(const NwoBoostInfo& boostInfo, uint32_t questId) {
    // The kind of quest has to match first, even for a campaign that names this quest.
    if (boostInfo.boost_category != ENUMERATION::BoostCategoryQuest || boostInfo.boost_category_param != GetQuestType(questId))
        return false;
    // A mismatch must not end the search, since a later target may still name the quest. If a
    // campaign names quests 11 and 12, quest 12 matches at the second target and 13 is refused.
    // Targets of other categories do not narrow the campaign.
    bool namesSome = false;
    for (const NwoBoostConditions& condition : boostInfo.boost_conditions_list)
        for (const NwoBoostTarget& target : condition.boost_target_list) {
            if (target.target_category != ENUMERATION::BoostTargetSelectQuest) continue;
            if (target.target_category_param == questId) return true;
            namesSome = true;
        }
    return !namesSome;
}

bool IsNamedByCampaign(uint32_t questId) {
    const Data::PlayerStatus* status = Global::playerStatus();
    // IsBoostTargetQuest also accepts campaigns that name no quest at all, so the targets are
    // searched once more for this very id.
    return status && std::ranges::any_of(status->boostInfoList, [&](const NwoBoostInfo& boost) {
               return IsBoostTargetQuest(boost, questId) &&
                      std::ranges::any_of(boost.boost_conditions_list, [&](const NwoBoostConditions& condition) {
                          return std::ranges::any_of(condition.boost_target_list, [&](const NwoBoostTarget& target) {
                              return target.target_category == ENUMERATION::BoostTargetSelectQuest &&
                                     target.target_category_param == questId;
                          });
                      });
           });
}

// --- Several times at once

bool IsBoostQuest(uint32_t questId) {
    if (questId == 0) return false;
    const QUEST& quest = Row(questId);
    switch (quest.questType) {
        case QUESTENUMERATION::TypeFree:
        case QUESTENUMERATION::TypeDaily:
        case QUESTENUMERATION::TypeMaterial:
        case QUESTENUMERATION::TypeBond: return true;
        case QUESTENUMERATION::TypePeriodLimit: {
            const uint32_t type = EventTypeOf(quest);
            // Relies on the order of the event types: those up to Advent count, except
            // Breakthrough. A new type placed before Advent would be let in without further
            // change.
            return type <= QUESTENUMERATION::SpecialQuestTypeAdvent && type != QUESTENUMERATION::SpecialQuestTypeBreakthrough;
        }
        default: return false;
    }
}

bool IsWantedSeveralTimes(uint32_t questId) {
    return IsBoostQuest(questId) && IsClearedQuest(questId) && Data::LocalDataTogetherOption::enableOption();
}

bool ConfirmOverAdventBoostSetting(uint32_t questId) { return CanPay(questId, Global::localData().adventQuestBoostNum()); }
bool ConfirmOverAdventBoostSettingOnce(uint32_t questId) { return CanPay(questId, 1); }

int32_t GetMaxQuestBoostCount(uint32_t questId) {
    if (!IsBoostQuest(questId)) return 1;
    const int64_t most = Accessor::QuestConstant[QUESTCONSTANT::AdventQuestBulkStartMaxNum].value;
    // The first price alone sets the limit. With a maximum of 10, 65 held and 20 needed allow 3
    // runs, while 15 held give 0, so callers must expect 0.
    const std::vector<Price> prices = ListPrices(questId);
    // Also guards the division: stamina reduced to 0 by campaigns allows the full maximum.
    if (prices.empty() || prices[0].needed == 0) return int32_t(most);
    return int32_t(std::min(most, prices[0].held / prices[0].needed));
}

// --- Kinds of events

bool IsAdventQuest(uint32_t questId) { return IsEventQuest(questId, QUESTENUMERATION::SpecialQuestTypeAdvent); }
bool IsRewardQuest(uint32_t questId) { return IsEventQuest(questId, QUESTENUMERATION::SpecialQuestTypeReward); }
bool IsPeriodLimitTreasureBossQuest(uint32_t questId) {
    return IsEventQuest(questId, QUESTENUMERATION::SpecialQuestTypeTreasure) && Row(questId).bossQuest == 1;
}

// --- Items

QuestItem GetConfirmItem(uint32_t questId) {
    QuestItem item;
    // The last item condition with an id wins, whether or not the item would still be consumed.
    for (const QUEST_CONDITIONS& cost : Row(questId).conditions)
        if (cost.type == QUESTENUMERATION::CostTypeItem && cost.id != 0) item = {cost.id, cost.num};
    return item;
}

uint32_t FindMissingItem(uint32_t questId) {
    for (const QUEST_CONDITIONS& cost : Row(questId).conditions) {
        if (cost.type != QUESTENUMERATION::CostTypeItem) continue;
        // Once the quest is cleared, an item for the first clear is no longer asked for, so
        // lacking it does no harm. Amounts are compared for a single run.
        if (cost.consumeType == QUESTENUMERATION::ItemConsumedTypeFirst && IsClearedQuest(questId)) continue;
        if (ItemUtility::GetItemCount(cost.id) < cost.num) return cost.id;
    }
    return 0;
}

bool IsConsumeItem(uint32_t questId, const QUEST_CONDITIONS& condition) {
    // A condition without an id or a number takes nothing and is passed over.
    if (condition.num == 0 || condition.id == 0 || condition.type != QUESTENUMERATION::CostTypeItem) return false;
    return condition.consumeType != QUESTENUMERATION::ItemConsumedTypeFirst || !IsClearedQuest(questId);
}

uint32_t GetConsumedItem(uint32_t questId) {
    uint32_t item = 0;
    for (const QUEST_CONDITIONS& cost : Row(questId).conditions)
        if (IsConsumeItem(questId, cost)) item = cost.id;
    return item;
}

}  // namespace Orvane::QuestUtility
