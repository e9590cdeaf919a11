/*
 * Keeps three places at a bowl in step with the server and works out their growth between its
 * replies. A reply goes through Apply, which stores food, boost time and guests together with the
 * server's time. Update then runs Plan, which hands all that to the feeding model, and Show, which
 * turns the growth at this moment into each slot's state. GetBowl reads those states, so it needs
 * an Update first. When Show finds a new level or newly full abilities, it sets hasNews for the
 * caller to fetch with TakeNews.
 */
#include "screens/zenbel/ZenbelRoom.h"

#include "core/Global.h"
#include "core/MathUtility.h"
#include "core/Owned.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/Zenbel.h"
#include "data/ZenbelStrengthenUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Zenbel.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Zenbel.h"

namespace Orvane {
namespace {

using Data::Zenbel;
using Constant = ZENBELCONSTANT;
using Boost = ZenbelFeeding::Boost;

int32_t ValueOf(uint32_t constant) { return RowOrEmpty(Accessor::ZenbelConstant, constant).value; }

// What is added to growth this week, until a time.
Boost FindCampaign(int64_t since) {
    const Data::PlayerStatus* status = Global::playerStatus();
    return status ? FindZenbelCampaign(status->boostInfoList, since) : Boost{};
}

// A pass that has ended is ended everywhere, also when the room was left before the answer came. None: it failed.
template <class Api, class Then>
void Ask(const Api& api, Owner owner, Then then) {
    using Response = typename Api::Response;
    // The request belongs to nobody, so its answer is handled even after the owner has gone; only
    // the follow-up is bound to the owner. SetVipDays comes before it, so the follow-up already
    // finds the pass ended.
    const auto answer = Owned(std::move(owner), std::function<void(const Response*)>(std::move(then)));
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [answer](Api& done) {
            const Response* reply = done.Result() == ApiCore::SUCCESS ? done.response : nullptr;
            if (reply && reply->replace.vip_update) GlobalData::Instance().SetVipDays(0);
            answer(reply);
        },
        [answer] { answer(nullptr); });
}

}  // namespace

bool ZenbelRoom::IsVip() { return GlobalData::Instance().vip_days > 0; }
bool ZenbelRoom::HasCampaign() { return FindCampaign(WebNetwork::Utility::NowServerDateTime().seconds).rate > 0; }
// The table holds tenths of a percent, and the division drops the rest: 505 gives 50.
int32_t ZenbelRoom::GetGummyRate() { return int32_t(RowOrEmpty(Accessor::ItemSpecial, ITEMSPECIAL::ZenbelGummy0).optionValue[1]) / 10; }
bool ZenbelRoom::IsShortOfFood() const { return feeding.GetFood(second) <= float(ValueOf(Constant::AutoGrowthMeterEmptyEquivalentValue)); }

// --- From frame to frame

void ZenbelRoom::Update() {
    // While growth is counted up the clock stands at 0, so the meal does not move on meanwhile. A
    // server time before since gives 0 too, not a negative stretch.
    second = counted < 1 ? 0 : float(std::max<int64_t>(0, WebNetwork::Utility::NowServerDateTime().seconds - since));
    Plan();
    // Growth stops with the meal: if it ends after 100 seconds and 160 have passed, the slots grow
    // for 100.
    const float eating = std::min(second, feeding.GetEnd());
    for (size_t i = 0; i < slots.size(); ++i) Show(i, eating);
}

void ZenbelRoom::Plan() {
    std::array<ZenbelFeeding::Eater, VipSlot + 1> eaters;
    for (size_t i = 0; i < slots.size(); ++i) {
        const Zenbel* zenbel = slots[i].zenbel.get();
        // The eater keeps its default, so an index in eaters stays that of the slot, by which Show
        // asks for growth.
        if (!zenbel || (i == VipSlot && !IsVip())) continue;
        // What it can still take: with 1000 experience at levelMax and 700 now, 300. Ability
        // experience counts only for one at the limit level.
        eaters[i] = {zenbel->CalculateTotalExp(zenbel->levelMax) - zenbel->characterExp,
                     zenbel->isLimitLevel() ? Zenbel::AbilityExpLimit() - zenbel->abilityExp : 0};
    }
    feeding.Plan({ValueOf(Constant::AutoGrowthMeterConsumePerZenbel), ValueOf(Constant::AutoGrowthMeterGainExp),
                  ValueOf(Constant::AutoGrowthMeterGainStatusAbilityPoint)},
                 food, {{gummySeconds, GetGummyRate()}, FindCampaign(since)}, eaters);
}

void ZenbelRoom::Show(size_t place, float eating) {
    ZenbelSlot& slot = slots[place];
    // Taken out before now is cleared, because isPerfect below compares with the frame before.
    const ZenbelSlot::State before = std::exchange(slot.now, {});
    if (!slot.zenbel) return;
    const Zenbel& zenbel = *slot.zenbel;
    ZenbelSlot::State& now = slot.now;
    const float cap = float(zenbel.CalculateTotalExp(zenbel.levelMax)), limit = float(Zenbel::AbilityExpLimit());
    // Experience comes first; what is more than the last level takes goes into abilities.
    float exp = float(zenbel.characterExp), abilityExp = float(zenbel.abilityExp);
    float gain = feeding.GetGrowth(place, eating);
    if (counted < 1) {
        // Rolls the record back to what was last seen, then adds the counted part again. With a
        // cap and experience of 1000, 300 gained and 50 more for abilities, counted at 0.5 gives
        // 700 + 175 = 875; at 0.9 the gain is 315, of which 300 reach the cap and 15 go on to
        // abilities.
        exp -= float(slot.gainedExp);
        abilityExp -= float(slot.gainedAbilityExp);
        gain = float(slot.gainedExp + slot.gainedAbilityExp) * counted;
    }
    const float toCap = std::max(cap - exp, 0.0f);
    exp += std::min(gain, toCap);
    abilityExp += std::max(gain - toCap, 0.0f);
    if (abilityExp < 0) abilityExp += limit;  // it was full meanwhile

    now.zenbelId = zenbel.uid;
    now.level = GetZenbelLevel(exp, zenbel.levelMax, [&](int32_t level) { return zenbel.CalculateTotalExp(level); });
    now.isAtLastLevel = now.level == Zenbel::LevelLimit();
    const float begin = float(zenbel.CalculateTotalExp(now.level)),
                end = now.level < zenbel.levelMax ? float(zenbel.CalculateTotalExp(now.level + 1)) : begin;
    now.levelGauge = ZenbelStrengthenUtility::CalcFillAamount(exp - begin, end - begin);
    now.abilityGauge = std::min(ZenbelStrengthenUtility::CalcFillAamount(abilityExp, limit), 1.0f);
    // The record has points only for its own level. Level 12 against 10 in the record, at 2 points
    // per level, adds 4; during the count-up the difference can be negative and takes points off.
    now.freePoints =
        ZenbelStrengthenUtility::GetFreePoints(zenbel) + (now.level - zenbel.level) * ValueOf(Constant::StatusAbilityGainPointPerLevelup);
    // True for whoever could still take more, also when the bowl is empty; GetBowl tells Hungry
    // from Full by it.
    now.isEating = !feeding.IsFull(place, eating);
    if (const ZenbelFeeding::Section* section = feeding.FindSection(place, eating)) {
        // 120 experience missing at a growth of 0.5 per second makes 240 seconds.
        now.nextTime = int32_t(std::ceil((now.isAtLastLevel ? limit - abilityExp : end - exp) / section->growth));
        now.pace = feeding.GetFood(second) < 1 ? ZenbelSlot::Pace::Hungry
                   : section->boost > 0        ? ZenbelSlot::Pace::Boosted
                                               : ZenbelSlot::Pace::Usual;
    } else if (now.isAtLastLevel) {
        // The answer of the frame before is kept while the same Zenbel stays at its last level
        // without growing; HasLearntAll runs only when it gets there.
        now.isPerfect = before.zenbelId == now.zenbelId && before.isAtLastLevel && before.nextTime == -1
                            ? before.isPerfect
                            : ZenbelStrengthenUtility::HasLearntAll(zenbel);
    }

    if (counted < 1) return;
    // knownLevel only rises here, and known is its value from before, so each level is told once.
    // With known 10 and level 12, an ability threshold of 11 counts as reached now, one of 10 does
    // not.
    const int32_t known = std::exchange(slot.knownLevel, std::max(slot.knownLevel, now.level));
    const bool isFull = now.isAtLastLevel && now.abilityGauge >= 1, isNewlyFull = !std::exchange(slot.isKnownFull, isFull) && isFull;
    if (now.level <= known && !isNewlyFull) return;
    const auto isReached = [&](const ZENBELSTATUS_ABILITIES& next) {
        return int64_t(next.required_point) > known && int64_t(next.required_point) <= now.level;
    };
    slot.isLevelUp |= now.level > known;
    slot.isUpdateAbility |=
        isNewlyFull || std::ranges::any_of(ZenbelStrengthenUtility::GetThresholds(zenbel, ZenbelPath::Level), isReached);
    hasNews = true;
}

ZenbelRoom::Bowl ZenbelRoom::GetBowl(int32_t moreFood, int32_t moreBoost) const {
    Bowl bowl;
    bowl.food = feeding.GetFood(second) + float(moreFood);
    bowl.max = foodMax;
    const float end = feeding.GetEnd();
    // After the meal, second is held at its end, so more food counts in full: an end of 100, 500
    // seconds gone and an end of 160 with the new food give 60.
    bowl.seconds = int32_t(std::ceil(std::max(0.0f, feeding.GetEnd(float(moreFood)) - std::min(second, end))));
    int32_t eating = 0;
    bool isAnybody = false;
    for (size_t i = 0; i < slots.size(); ++i) {
        isAnybody |= slots[i].zenbel && (i != VipSlot || IsVip());
        eating += slots[i].now.isEating;
    }
    using enum EatingState;
    bowl.state = !isAnybody ? NoSlot : eating == 0 ? Full : feeding.GetFood(second) > 0 ? Eating : Hungry;

    // Whoever eats has a part of the boost.
    const Boost campaign = FindCampaign(WebNetwork::Utility::NowServerDateTime().seconds);
    const float left = std::max(0.0f, float(gummySeconds) - second) + float(moreBoost);
    // 3600 seconds of boost, 600 gone and two eaters leave 1500 for each. With nobody eating it
    // divides by 1.
    bowl.boostSeconds = int32_t(left / float(std::max(eating, 1)));
    if (bowl.boostSeconds > 0) bowl.growthRate += GetGummyRate();
    else if (campaign.rate > 0) bowl.boostSeconds = -1;
    bowl.growthRate += campaign.rate;
    return bowl;
}

// --- What the server says

void ZenbelRoom::Apply(const Maybe<NwoZenbelRoom>& room, int64_t serverTime) {
    if (!room.present) return;
    since = serverTime;
    food = float(room.auto_growth_meter);
    foodMax = int32_t(room.growth_meter_max);
    gummySeconds = int32_t(room.boost_effect_time);
    if (!room.slot.present) return;
    const std::array ids = {room.slot.set_zenbel_id_1, room.slot.set_zenbel_id_2, room.slot.set_vip_zenbel_id};
    for (size_t i = 0; i < slots.size(); ++i) {
        const auto zenbel = ids[i] ? Global::localData().GetOwnZenbel(int32_t(ids[i])) : nullptr;
        // The same record keeps its known level and whatever has not been shown yet; only a change
        // of guest clears the slot.
        if (zenbel == slots[i].zenbel) continue;
        slots[i] = {};
        slots[i].zenbel = zenbel;
        if (!zenbel) continue;
        slots[i].knownLevel = zenbel->level;
        slots[i].isKnownFull = zenbel->abilityExp >= Zenbel::AbilityExpLimit();
        // Guests found in the first reply were there already and do not count as newly set.
        slots[i].isSet = isEntered;
    }
    isEntered = true;
}

void ZenbelRoom::Enter(std::function<void()> then) {
    lastSeen.clear();
    // Must come before the request: the gains below are the records' values after the reply less
    // these.
    for (const auto& [id, zenbel] : Global::localData().zenbels) lastSeen[id] = {zenbel->characterExp, zenbel->abilityExp};
    // Who sits there is asked once more: whoever knows nobody would send all away with the first change.
    auto fail = [this, then] {
        hasNews = true;
        then();
    };
    auto enter = [this, then, fail](ApiZenbelGetroominfo& done) {
        if (done.Result() != ApiCore::SUCCESS) return fail();
        const auto& reply = *done.response;
        Apply(reply.replace.zenbel_room, reply.server_time);
        for (ZenbelSlot& slot : slots) {
            if (!slot.zenbel) continue;
            const auto growth =
                std::ranges::find(reply.replace.growth_result_list, uint32_t(slot.zenbel->serverId), &NwoZenbelGrowthResult::zenbel_id);
            if (growth != reply.replace.growth_result_list.end()) {
                slot.isLevelUp = growth->is_levelup;
                slot.isUpdateAbility = growth->is_update_ability;
            }
            const auto seen = lastSeen.find(slot.zenbel->serverId);
            if (seen == lastSeen.end()) continue;
            slot.gainedExp = slot.zenbel->characterExp - seen->second.exp;
            slot.gainedAbilityExp = slot.zenbel->abilityExp - seen->second.abilityExp;
            // Ability experience starts again when full: from 90 to 10 with a limit of 100 is a
            // gain of 20.
            if (slot.gainedAbilityExp < 0) slot.gainedAbilityExp += Zenbel::AbilityExpLimit();
            if (slot.gainedExp + slot.gainedAbilityExp > 0) counted = 0;
        }
        then();
    };
    Global::networkManager().Connect(ApiZenbelGetroominfo(), this, enter, fail);
}

void ZenbelRoom::Refresh(std::function<void()> then) {
    Ask(ApiZenbelUpdateinfo(), this, [this, then](const ApiZenbelUpdateinfo::Response* reply) {
        if (reply) Apply(reply->update.update_zenbel_room, reply->server_time);
        then();
    });
}

void ZenbelRoom::CatchUp(std::function<void()> then) {
    Ask(ApiZenbelUpdateinfo(), Owner::Nobody(), [then = std::move(then)](const ApiZenbelUpdateinfo::Response*) { then(); });
}

std::array<uint32_t, ZenbelRoom::VipSlot + 1> ZenbelRoom::GetGuests() const {
    // A second change made before the first is answered builds on the first and does not undo it.
    if (asked) return *asked;
    std::array<uint32_t, VipSlot + 1> ids{};
    for (size_t i = 0; i < ids.size(); ++i) ids[i] = slots[i].zenbel ? uint32_t(slots[i].zenbel->serverId) : 0;
    return ids;
}

void ZenbelRoom::SetGuests(std::array<uint32_t, VipSlot + 1> ids, std::function<void(bool)> then) {
    ApiZenbelSetzenbelslot api;
    api.request.slot_data = NwoZenbelRoomSlot{ids[0], ids[1], ids[2]};
    asked = ids;
    Ask(api, this, [this, ids, then](const ApiZenbelSetzenbelslot::Response* reply) {
        // An answer to an older choice leaves a newer one standing. A choice that failed is
        // dropped too, and the slots count again.
        if (asked == ids) asked.reset();
        if (reply) Apply(reply->update.update_zenbel_room, reply->server_time);
        then(reply != nullptr);
    });
}

void ZenbelRoom::Feed(List<NwoItem> items, std::function<void(bool)> then) {
    ApiZenbelUsegrowthmeteritem api;
    api.request.use_item_list = std::move(items);
    Ask(api, this, [this, then](const ApiZenbelUsegrowthmeteritem::Response* reply) {
        if (reply) Apply(reply->update.zenbel_room, reply->server_time);
        then(reply != nullptr);
    });
}

}  // namespace Orvane
