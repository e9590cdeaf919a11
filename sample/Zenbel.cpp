// The Zenbel room: who sits at the bowl eats and grows, also while the player is away.
#include "sample/Zenbel.h"
#include "sample/News.h"

#include "core/MathUtility.h"
#include "data/Growth.h"
#include "data/ZenbelFeeding.h"
#include "engine/Random.h"
#include "net/api/Zenbel.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Quests.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Item.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::Sample {

// Lets the zenbels at a player's bowl eat and grow without a clock running: a Bowl keeps how it
// stood at since, and a request about the room first calls Eat to bring it up to the present. Eat
// cuts the time where a pass ends or a campaign begins; for each piece a Table plans the feeding,
// the guests grow, and Tell gathers the changes in a Meal for the answer. Seats and food may
// change only after that, or past time would be counted by the new state. GetRoomNotice looks
// ahead from the same Bowl without changing it.
struct Bowl {
    NwoZenbelRoomSlot slot;
    uint32_t food = 0;
    uint32_t boost = 0;  // the seconds that it lasts
    int64_t since = 0;   // when it stood there like this; 0: nobody has come yet
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Bowl, slot, food, boost, since);
}

namespace Orvane::Sample {
namespace {

using Constant = ZENBELCONSTANT;
using Ability = NwoZenbelAbility;

const Part<Bowl> bowls("zenbelBowl");

int32_t ValueOf(uint32_t constant) { return Row(Accessor::ZenbelConstant, constant).value; }

// Table and the setting of seats rely on the order: index 2 is the place that needs a pass.
std::array<uint32_t, 3> GetPlaces(const NwoZenbelRoomSlot& slot) {
    return {slot.set_zenbel_id_1, slot.set_zenbel_id_2, slot.set_vip_zenbel_id};
}

int32_t GetTotalExperience(const NwoZenbel& zenbel, int32_t level) {
    if (level <= 1) return 0;
    auto table = Rows(Accessor::ZenbelGrowth);
    return FindGrowth(table, table.begin() + Row(Accessor::Zenbel, zenbel.zenbel_type_id).growthId, level).TotalExp(level);
}

const ZENBELABILITYBASE& RowOf(const Ability& ability) { return Row(Accessor::ZenbelAbilityBase, ability.ability_id); }
bool CanRise(const Ability& ability) { return ability.value < RowOf(ability).maxEffectValue; }

// A full gauge raises an ability by a stage. It stays full while there is none to raise.
bool RaiseAbility(NwoZenbel& zenbel) {
    const auto limit = uint32_t(ValueOf(Constant::StatusAbilityGageLimit));
    std::vector<Ability*> rising;
    for (Ability& ability : zenbel.own_ability_list)
        if (CanRise(ability)) rising.push_back(&ability);
    if (zenbel.ability_exp < limit || rising.empty()) return false;
    Ability& raised = *rising[size_t(RandomBetween(0, int(rising.size()) - 1))];
    const ZENBELABILITYBASE& row = RowOf(raised);
    // Stages are evenly spaced: from 10 to 50 in 5 stages, each raise adds 40 / 4 = 10. An ability
    // with a single stage divides by 1, and the greatest value is the ceiling.
    raised.value =
        std::min(raised.value + (row.maxEffectValue - row.minEffectValue) / std::max(row.maxStageNum - 1, 1u), row.maxEffectValue);
    raised.is_update = true;
    // Anything above the limit is dropped with the raise. If that was the last possible one, the
    // gauge stays at the limit instead of emptying.
    zenbel.ability_exp = std::ranges::any_of(zenbel.own_ability_list, CanRise) ? 0 : limit;
    RenewPlaces(zenbel);
    return true;
}

struct Meal {
    List<NwoZenbel> grown;
    List<NwoZenbelGrowthResult> results;
};

void Tell(Meal& meal, const NwoZenbel& zenbel, bool isLevelUp, bool isAbilityUp) {
    // A zenbel may grow in several pieces of one meal. Its older copy goes, so the list has it
    // once, in its last state; the flags below add up instead.
    std::erase_if(meal.grown, [&](const NwoZenbel& told) { return told.zenbel_id == zenbel.zenbel_id; });
    meal.grown.push_back(zenbel);
    auto result = std::ranges::find(meal.results, zenbel.zenbel_id, &NwoZenbelGrowthResult::zenbel_id);
    if (result == meal.results.end()) result = meal.results.insert(meal.results.end(), {.zenbel_id = zenbel.zenbel_id});
    result->is_levelup |= isLevelUp;
    result->is_update_ability |= isAbilityUp;
}

// Who sits at the bowl, and how they eat from it as it stood. The third place is for those who have a pass.
struct Table {
    // Null where nobody eats. The pointers lead into the player's zenbel_list, so a Table must not
    // outlive a change to that list.
    std::array<NwoZenbel*, 3> guests{};
    std::array<ZenbelFeeding::Eater, 3> needs;
    ZenbelFeeding feeding;

    Table(Player& player, const Bowl& bowl, bool hasPass) {
        const int32_t highest = ValueOf(Constant::LevelLimit), gauge = ValueOf(Constant::StatusAbilityGageLimit);
        for (size_t i = 0; i < guests.size(); ++i) {
            const uint32_t id = GetPlaces(bowl.slot)[i];
            // Without a pass the third guest keeps the seat but gets nothing.
            if (id == 0 || (i == 2 && !hasPass)) continue;
            const NwoZenbel& zenbel = *(guests[i] = &FindZenbel(player, id));
            // The first need is the experience still missing up to the level limit. The second,
            // for the ability gauge, is 0 unless that limit is the highest there is.
            needs[i] = {GetTotalExperience(zenbel, zenbel.level_limit) - int32_t(zenbel.total_exp),
                        zenbel.level_limit == highest ? gauge - int32_t(zenbel.ability_exp) : 0};
        }
        // The campaign is looked up at since and holds for the whole plan, which is why Eat ends a
        // piece where a campaign begins.
        feeding.Plan({ValueOf(Constant::AutoGrowthMeterConsumePerZenbel), ValueOf(Constant::AutoGrowthMeterGainExp),
                      ValueOf(Constant::AutoGrowthMeterGainStatusAbilityPoint)},
                     float(bowl.food),
                     {{int32_t(bowl.boost), int32_t(Row(Accessor::ItemSpecial, ITEMSPECIAL::ZenbelGummy0).optionValue[1]) / 10},
                      FindZenbelCampaign(GetCampaigns(bowl.since), bowl.since)},
                     needs);
    }

    struct Growth {
        uint32_t experience = 0, ability = 0;
        int32_t level = 0;  // that it has reached
    };
    Growth GetGrowth(size_t i, float seconds) const {
        const NwoZenbel& zenbel = *guests[i];
        // Growth goes into experience until the need is met, and the rest into the ability gauge:
        // 120 with a need of 100 gives 100 and 20. A need below 0 counts as 0.
        const int32_t growth = Truncate(feeding.GetGrowth(i, std::min(seconds, feeding.GetEnd()))),
                      experience = std::min(growth, std::max(needs[i].experience, 0));
        const float total = float(zenbel.total_exp + uint32_t(experience));
        // The level never falls, even if the experience would give a lower one.
        return {
            uint32_t(experience), uint32_t(growth - experience),
            std::max(zenbel.level, GetZenbelLevel(total, zenbel.level_limit, [&](int32_t at) { return GetTotalExperience(zenbel, at); }))};
    }
};

void Eat(Player& player, Bowl& bowl, int64_t until, bool hasPass, Meal& meal) {
    // Planned before anybody grows, since needs and food are read from the state at the start of
    // the piece.
    const Table table(player, bowl, hasPass);
    const auto seconds = float(until - bowl.since);
    for (size_t i = 0; i < table.guests.size(); ++i) {
        if (!table.guests[i]) continue;
        const Table::Growth growth = table.GetGrowth(i, seconds);
        NwoZenbel& zenbel = *table.guests[i];
        const int32_t level = std::exchange(zenbel.level, growth.level);
        const size_t abilities = zenbel.own_ability_list.size();
        zenbel.total_exp += growth.experience;
        zenbel.ability_exp += growth.ability;
        // Reads the level just set and may add abilities; their number was taken beforehand so
        // that new ones are noticed.
        LearnAbilities(zenbel);
        const bool isRaised = RaiseAbility(zenbel);  // perhaps one that was learnt after the gauge had filled
        if (growth.experience + growth.ability || isRaised)
            Tell(meal, zenbel, zenbel.level > level, isRaised || zenbel.own_ability_list.size() > abilities);
    }
    bowl.food = uint32_t(table.feeding.GetFood(seconds));
    // The boost runs down by the clock, whether or not there was food: 600 seconds less a piece of
    // 900 leave 0. This needs the old since, which therefore moves last.
    bowl.boost = uint32_t(std::max<int64_t>(0, bowl.boost - (until - bowl.since)));
    bowl.since = until;
}

// Campaigns begin in the morning.
int64_t GetNextCampaign(int64_t since, int64_t now) {
    constexpr int64_t Morning = 5 * Hour;
    auto begins = [](int64_t time) {
        return std::ranges::any_of(GetCampaigns(time), [time](const NwoBoostInfo& campaign) {
            return campaign.boost_category == ENUMERATION::BoostCategoryZenbel && campaign.start_date == time;
        });
    };
    // Starts at the first 5 o'clock after since. From 04:00 on day 3 that is 05:00 the same day;
    // from 05:00 exactly it is the next day, so that the caller's loop gets on each time.
    for (int64_t morning = (since - Morning) / Day * Day + Day + Morning; morning < now; morning += Day)
        if (begins(morning)) return morning;
    return now;
}

Meal Eat(Player& player, int64_t now) {
    Meal meal;
    Bowl& bowl = bowls(player);
    if (bowl.since == 0) {
        bowl.since = now;
        // Whoever has played for some days has set the table before.
        const auto& zenbels = player.state.zenbel_list;
        if (player.state.zenbel_tutorial_progress_key == ZENBELTUTORIAL::Finish && zenbels.size() >= 2) {
            bowl.slot = {.set_zenbel_id_1 = zenbels[0].zenbel_id, .set_zenbel_id_2 = zenbels[1].zenbel_id};
            bowl.food = uint32_t(ValueOf(Constant::AutoGrowthMeterLimit) / 2);
        }
    }
    const int64_t passEnd = GetPassEnd(player);
    // Each piece ends later than it began: at a coming campaign, at the end of a pass that still
    // runs, or now. The pass is judged at the beginning of the piece and holds throughout it.
    while (bowl.since < now) {  // until something changes
        const bool hasPass = bowl.since < passEnd;
        Eat(player, bowl, std::min(GetNextCampaign(bowl.since, now), hasPass ? passEnd : now), hasPass, meal);
    }
    return meal;
}

NwoZenbelRoom Describe(const Player& player) {
    const Bowl& bowl = bowls(player);
    NwoZenbelRoom room;
    room.slot = bowl.slot;
    room.auto_growth_meter = bowl.food;
    // This is told in the answer; the food itself is not cut down to it and may exceed it.
    room.growth_meter_max =
        uint32_t(ValueOf(Constant::AutoGrowthMeterLimit) + (HasPass(player) ? ValueOf(Constant::AutoGrowthMeterVipAdditionalLimit) : 0));
    room.boost_effect_time = bowl.boost;
    return room;
}

// Answers what a gummy or a fragment fills, and the seconds for which a gummy hurries growth.
std::pair<int32_t, int32_t> GetFood(uint32_t itemId) {
    const ITEMSPECIAL& gummy = Row(Accessor::ItemSpecial, itemId);
    // The boost lasts as many seconds as the fill divided by the consumption: 600 at 2 makes 300.
    if (gummy.type == ITEMENUMERATION::ItemSpecialTypeZenbelGummy)
        return {gummy.optionValue[0], gummy.optionValue[0] / ValueOf(Constant::AutoGrowthMeterConsumePerZenbel)};
    // What is no gummy is taken for a fragment, whose rarity gives the fill. A fill of 0 is
    // refused.
    const int32_t food = int32_t(Row(Accessor::SymbolRarelity, Row(Accessor::ItemStackSymbolFragment, itemId).rarelity).zenbelMeterValue);
    if (food == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    return {food, 0};
}

const Feature zenbelRoom([](Game& game) {
    game.On<ApiZenbelGetroominfo>([](Player* player, ApiZenbelGetroominfo::Response& reply) {
        Meal meal = Eat(*player, reply.server_time);
        reply.update.present = reply.replace.present = true;
        // Reads meal.grown, so it has to come before the list is moved away.
        reply.update.party_list = GetPartiesOf(*player, meal.grown);
        reply.update.update_zenbel_list = std::move(meal.grown);
        reply.replace.growth_result_list = std::move(meal.results);
        reply.replace.zenbel_room = Describe(*player);
        reply.replace.zenbel_progress_id = player->state.zenbel_tutorial_progress_key;
    });
    // The other three tell the same in another order.
    auto tell = [](Player& player, Meal meal, auto& room, auto& reply) {
        reply.update.present = reply.replace.present = true;
        reply.update.party_list = GetPartiesOf(player, meal.grown);
        reply.update.update_zenbel_list = std::move(meal.grown);
        reply.replace.growth_result_list = std::move(meal.results);
        reply.replace.vip_update = TakePassEnd(player);
        room = Describe(player);
    };
    game.On<ApiZenbelUpdateinfo>([tell](Player* player, ApiZenbelUpdateinfo::Response& reply) {
        tell(*player, Eat(*player, reply.server_time), reply.update.update_zenbel_room, reply);
    });
    game.On<ApiZenbelSetzenbelslot>(
        [tell](Player* player, const ApiZenbelSetzenbelslot::Request& request, ApiZenbelSetzenbelslot::Response& reply) {
            Meal meal = Eat(*player, reply.server_time);
            NwoZenbelRoomSlot& slot = bowls(*player).slot;
            const auto ids = GetPlaces(request.slot_data);
            // FindZenbel refuses an id that the player does not own, and the count refuses one
            // zenbel in two places. Empty places may repeat.
            for (size_t i = 0; i < ids.size(); ++i)
                if (ids[i] && FindZenbel(*player, ids[i]).zenbel_id && std::ranges::count(ids, ids[i]) > 1)
                    throw Refusal{ApiCore::ERROR_VALIDATION};
            // Whoever already has the third place may stay there after the pass has ended; a
            // newcomer needs a pass.
            if (ids[2] && ids[2] != slot.set_vip_zenbel_id && !HasPass(*player)) throw Refusal{ApiCore::ERROR_VALIDATION};
            slot = request.slot_data;
            tell(*player, std::move(meal), reply.update.update_zenbel_room, reply);
            reply.replace.zenbel_progress_id = player->state.zenbel_tutorial_progress_key;
        });
    game.On<ApiZenbelUsegrowthmeteritem>(
        [tell](Player* player, const ApiZenbelUsegrowthmeteritem::Request& request, ApiZenbelUsegrowthmeteritem::Response& reply) {
            Meal meal = Eat(*player, reply.server_time);
            Bowl& bowl = bowls(*player);
            for (const NwoItem& item : request.use_item_list) {
                // Throws for an item that is no food before any of that item is spent.
                const auto [food, boost] = GetFood(item.item_id);
                reply.update.item_list.push_back(player->Spend(item.item_id, item.num));
                bowl.food += uint32_t(food * item.num);  // what rises above the rim is not lost
                bowl.boost += uint32_t(boost * item.num);
            }
            Count(*player, ACHIEVEMENTCATEGORY::ZenbelGiveFood);
            tell(*player, std::move(meal), reply.update.zenbel_room, reply);
            reply.replace.zenbel_progress_id = player->state.zenbel_tutorial_progress_key;
        });
    game.On<ApiZenbelBuyenegummy>([](Player* player, const ApiZenbelBuyenegummy::Request& request, ApiZenbelBuyenegummy::Response& reply) {
        const ITEMSPECIAL& gummy = Row(Accessor::ItemSpecial, request.item_id);
        const int64_t price = int64_t(gummy.optionValue[2]) * request.num;
        // A price of 0, as for a num of 0, is refused before gems are spent.
        if (gummy.type != ITEMENUMERATION::ItemSpecialTypeZenbelGummy || price <= 0) throw Refusal{ApiCore::ERROR_VALIDATION};
        Gains gains;
        player->SpendGems(price, gains.items);
        player->Give(request.item_id, request.num, gains);
        reply.update.present = reply.insert.present = true;
        reply.update.item_list = std::move(gains.items);
        reply.insert.item_list = std::move(gains.newItems);
    });
    // Abilities that level and points have earned already are made up for at login.
    game.atLogin.push_back([](Player& player) {
        for (NwoZenbel& zenbel : player.state.zenbel_list) LearnAbilities(zenbel);
    });
});

}  // namespace

// Reckoned from the bowl as it stood last.
NwoZenbelNotice GetRoomNotice(Player& player) {
    NwoZenbelNotice notice;
    const Bowl& bowl = bowls(player);
    if (bowl.since == 0) return notice;
    // Takes all the time since then as one piece, with the pass and the campaign of its start,
    // where Eat would cut it.
    const Table table(player, bowl, bowl.since < GetPassEnd(player));
    const auto seconds = float(Now() - bowl.since);
    for (size_t i = 0; i < table.guests.size(); ++i) {
        if (!table.guests[i]) continue;
        const NwoZenbel& zenbel = *table.guests[i];
        const Table::Growth growth = table.GetGrowth(i, seconds);
        // Less than 1 counts as empty, since the bowl keeps whole units.
        notice.is_food_shortage |= table.feeding.GetFood(seconds) < 1;
        notice.is_level_up |= growth.level > zenbel.level;
        // The same condition under which RaiseAbility would raise a stage.
        notice.is_special_ability_upgrade |= zenbel.ability_exp + growth.ability >= uint32_t(ValueOf(Constant::StatusAbilityGageLimit)) &&
                                             std::ranges::any_of(zenbel.own_ability_list, CanRise);
    }
    return notice;
}

NwoZenbel& FindZenbel(Player& player, uint32_t id) {
    const auto zenbel = std::ranges::find(player.state.zenbel_list, id, &NwoZenbel::zenbel_id);
    if (zenbel == player.state.zenbel_list.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *zenbel;
}

void LearnAbilities(NwoZenbel& zenbel) {
    const ZENBEL& kind = Row(Accessor::Zenbel, zenbel.zenbel_type_id);
    // Experience is lifted to what the level requires, so it cannot lie below the level.
    zenbel.total_exp = std::max(zenbel.total_exp, uint32_t(GetTotalExperience(zenbel, zenbel.level)));
    // With a default of 5 and 3 for each further level, level 4 has 5 + 3 * 3 = 14.
    zenbel.total_point =
        ValueOf(Constant::StatusAbilityDefaultPoint) + ValueOf(Constant::StatusAbilityGainPointPerLevelup) * (zenbel.level - 1);
    zenbel.own_ability_list.present = true;
    // The first status goes by level, the other four by the points put into them. A required value
    // of 0 marks an unused entry, and abilities already owned are skipped, so calling this again
    // adds nothing twice and keeps raised values.
    for (auto [status, points] : {std::pair(kind.hpStatus, zenbel.level),
                                  {kind.attackStatus, zenbel.attack_point},
                                  {kind.defenseStatus, zenbel.defense_point},
                                  {kind.agilityStatus, zenbel.agility_point},
                                  {kind.specialStatus, zenbel.special_point}})
        for (const auto& [required, ability] : Row(Accessor::ZenbelStatus, status).abilities)
            if (required && points >= int32_t(required) && std::ranges::count(zenbel.own_ability_list, ability, &Ability::ability_id) == 0)
                zenbel.own_ability_list.push_back(
                    {.ability_id = ability, .value = Row(Accessor::ZenbelAbilityBase, ability).minEffectValue, .is_update = true});
    RenewPlaces(zenbel);
}

List<NwoParty> GetPartiesOf(Player& player, const List<NwoZenbel>& grown) {
    List<NwoParty> parties;
    for (NwoParty& party : player.state.party_list) {
        if (std::ranges::none_of(grown, [&](const NwoZenbel& zenbel) {
                return zenbel.zenbel_id == party.law_zenbel || zenbel.zenbel_id == party.chaos_zenbel;
            }))
            continue;
        // Strengths are renewed in the player's own party first, so the copy in the answer has
        // them too.
        player.UpdateStrengths(party);
        parties.push_back(party);
    }
    return parties;
}

void EatAfterBattle(Player& player, uint32_t constant, int32_t runs, List<NwoZenbelMeterConsumeResult>& told) {
    Bowl& bowl = bowls(player);
    told.present = true;
    if (bowl.since == 0) return;
    const Table table(player, bowl, HasPass(player));
    const auto seconds = float(Now() - bowl.since);
    for (size_t i = 0; i < table.guests.size(); ++i)
        if (table.guests[i])
            told.push_back({.zenbel_type_id = table.guests[i]->zenbel_type_id,
                            .is_consumed = seconds < table.feeding.GetEnd() && !table.feeding.IsFull(i, seconds)});
    // Moving since back makes the next meal longer by that many seconds, so a battle feeds the
    // guests as waiting would. Three runs at 60 add 180. The results above are told from before
    // the shift.
    bowl.since -= int64_t(ValueOf(constant)) * runs;
}

}  // namespace Orvane::Sample
