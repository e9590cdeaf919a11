/*
 * Queues reports for the attribution service in the device's event list; before `Initialize` both
 * senders return without keeping anything.
 */
#include "core/Advertise.h"

#include "core/Singleton.h"
#include "engine/Device.h"
#include "engine/Settings.h"

namespace Orvane {

namespace {

// Each milestone's name at the service is a setting.
const std::string& TokenOf(Milestone milestone) {
    // The milestone's value is the index, so the names must stand in the order of the enum:
    // `GACHA_CHARACTOR` is 4 and finds "attribution_gacha_character".
    static constexpr const char* settings[] = {
        "attribution_register",        "attribution_finish_tutorial",  "attribution_purchase",
        "attribution_gacha",           "attribution_gacha_character",  "attribution_event",
        "attribution_user_id",         "attribution_chara_level",      "attribution_zenbel_level",
        "attribution_clear_story",     "attribution_clear_biography",  "attribution_morva_create",
        "attribution_ant_battle",      "attribution_chara_strengthen", "attribution_chara_breakthrough",
        "attribution_chara_rarity_up",
    };
    return Setting(settings[size_t(milestone)]);
}

}  // namespace

void AdvertiseAttribution::Initialize() { isInitialized = true; }

void AdvertiseAttribution::SendToken(Milestone milestone, int eventId) {
    if (!isInitialized) return;
    Device::Report event{TokenOf(milestone), {}};
    // An id of 0 means none, and the report then carries no parameters. For `USER_ID` the number
    // is the player's and goes under its own key.
    if (eventId != 0) event.parameters[milestone == Milestone::USER_ID ? "user_info" : "event_id_"] = std::to_string(eventId);
    Singleton<Device>::Instance().attributionEvents.push_back(std::move(event));
}

// Unlike `SendToken` with `PURCHASE`, this adds the amount and its currency.
void AdvertiseAttribution::SendPurchase(int price) {
    if (!isInitialized) return;
    Singleton<Device>::Instance().attributionEvents.push_back(
        {TokenOf(Milestone::PURCHASE), {{"revenue", std::to_string(price)}, {"currency", "JPY"}}});
}

}  // namespace Orvane
