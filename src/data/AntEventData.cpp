/*
 * Takes over the season's state from a reply and answers questions about the series under way. The
 * constructor copies the reply's replace part into the base, and the getters read its last battle
 * record and its bonus cards.
 */
#include "data/AntEventData.h"

namespace Orvane {

enum BonusCardStatus { Active = 1, Finished = 2 };

AntEventData::AntEventData(const ApiAntEventinfo& api) {
    if (!api.response) return;
    static_cast<ApiAntEventinfo::Replace&>(*this) = api.response->replace;
    const auto& insert = api.response->insert;
    rewardNewItemIdList.assign(insert.known_symbol_id_list.begin(), insert.known_symbol_id_list.end());
    // Ids of new items follow the known symbols in the same list.
    for (const NwoItem& item : insert.item_list) rewardNewItemIdList.push_back(item.item_id);
}

int32_t AntEventData::GetBattleProgress() const {
    const auto& battles = user_ant_info.battle_process;
    return battles.empty() ? 0 : battles.back().battle_count;
}

// A progress above 0 proves that the list has a last record, so back() is valid here.
int32_t AntEventData::GetCurrentCource() const { return GetBattleProgress() > 0 ? user_ant_info.battle_process.back().select_cource : 0; }

std::vector<NwoAntBonusCard> AntEventData::GetAvailableBonusCards() const {
    std::vector<NwoAntBonusCard> cards(bonus_card_list.begin(), bonus_card_list.end());
    // The active card stays in the list; only finished ones go.
    std::erase_if(cards, [](const NwoAntBonusCard& card) { return card.status == Finished; });
    return cards;
}

uint32_t AntEventData::GetActiveBonusCardId() const {
    const auto active = std::ranges::find(bonus_card_list, Active, &NwoAntBonusCard::status);
    return active == bonus_card_list.end() ? 0 : active->bonus_card_id;
}

}  // namespace Orvane
