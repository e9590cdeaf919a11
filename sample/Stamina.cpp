// Stamina for items and points.
#include "sample/Courses.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Item.h"

namespace Orvane::Sample {

// Answers three requests to refill stamina: the player's own, the raid one and that of Ant
// courses. Each handler takes its price in gems or items, adds the stamina and lastly calls tell.
// What was spent goes into the same update, so cost and result arrive together.
static const Feature stamina([](Game& game) {
    constexpr int32_t Price = 10, AntStamina = 5, AntRecoveries = 3;
    // Takes user_data as it stands, so it must come after every change to the player.
    auto tell = [](const Player& player, auto& update) {
        update.present = true;
        update.user_data = player.state.user_data;
    };
    game.On<ApiUserRecovery>([=](Player* player, const ApiUserRecovery::Request& request, ApiUserRecovery::Response& reply) {
        const int32_t most = player->GetMaxStamina();
        if (request.recovery_type == 2) {
            player->SpendGems(Price, reply.update.item_list);
            player->AddStamina(most);
        } else if (request.use_item_list.empty()) {
            throw Refusal{ApiCore::ERROR_VALIDATION};
        }
        for (const NwoItem& item : request.use_item_list) {
            // Items go with recovery_type 1 alone: a request for gems that lists items too is
            // refused.
            if (request.recovery_type != 1 || (item.item_id != HoneyCake && item.item_id != OatBiscuit))
                throw Refusal{ApiCore::ERROR_VALIDATION};
            reply.update.item_list.push_back(player->Spend(item.item_id, item.num));
            // A biscuit gives half the maximum, rounded up: with a maximum of 25, two of them add
            // 2 * 13 = 26.
            player->AddStamina(int32_t(item.num) * (item.item_id == HoneyCake ? most : (most + 1) / 2));
        }
        tell(*player, reply.update);
    });
    game.On<ApiUserRaidstaminarecovery>(
        [=](Player* player, const ApiUserRaidstaminarecovery::Request& request, ApiUserRaidstaminarecovery::Response& reply) {
            int32_t missing = Player::MaxRaidStamina - player->GetRaidStamina();
            if (missing <= 0) Refuse(ApiUserRaidstaminarecovery::ERROR_STAMINA_MAX, "Nobody is tired yet.");
            if (request.recovery_type == 2) {
                player->SpendGems(Price, reply.update.item_list);
            } else {
                const ITEMCONSUMABLE& item = Row(Accessor::ItemConsumable, request.item_id);
                if (item.consumableType != ITEMENUMERATION::ConsumableTypeRaidStaminaHeal) throw Refusal{ApiCore::ERROR_VALIDATION};
                // missing starts as all that is lacking, and a Percentage item fills that whatever
                // its value. Others are capped: lacking 2, an item of 3 adds 2.
                if (item.type != ITEMENUMERATION::Percentage) missing = std::min<int32_t>(missing, item.value);
                reply.update.item_list.push_back(player->Spend(request.item_id, 1));
            }
            player->AddRaidStamina(missing);
            tell(*player, reply.update);
        });
    game.On<ApiUserAntstaminarecovery>([=](Player* player, ApiUserAntstaminarecovery::Response& reply) {
        CheckCourseRecovery(*player);
        NwoUser& user = player->state.user_data;
        // Once the count stands at 3, this refuses before gems are spent.
        if (user.ant_recovery_count >= AntRecoveries) throw Refusal{1};
        player->SpendGems(Price, reply.update.item_list);
        user.ant_stamina += AntStamina;
        ++user.ant_recovery_count;
        tell(*player, reply.update);
    });
});

}  // namespace Orvane::Sample
