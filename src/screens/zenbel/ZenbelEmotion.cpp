/*
 * Picks emotions by weighted chance and lets each slot of the room show them one after another.
 * Update first looks for something to answer, Greet's flag or the flags on the room's slots, and
 * otherwise runs a timer for each occupied slot. Both ways lead through UpdateEmotion into a
 * slot's waiting queue, from which Update plays one entry at a time while the slot is not busy.
 * isBusy and play must be set before the first Update, since both are called without a check.
 */
#include "screens/zenbel/ZenbelEmotion.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "engine/Random.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {

using Condition = ZENBELEMOTIONCONDITION;

void ZenbelEmotion::UpdateEmotion(uint32_t condition, Slots slots, bool showsLevelUp, bool showsAbilityUp) {
    const ZENBELEMOTIONCONDITION row = RowOrEmpty(Accessor::ZenbelEmotionCondition, condition);
    // Timers restart even for slots that are then dropped as busy or not drawn, so these wait a
    // whole interval again.
    for (size_t slot : slots) moods[slot].timer = 0;
    if (condition == Condition::Regular || condition == Condition::RegularLessFood)
        std::erase_if(slots, [this](size_t slot) { return IsBusy(slot); });
    const int32_t all = std::accumulate(row.emotionRate.begin(), row.emotionRate.end(), 0);
    for (int64_t count = std::min(RandomBetween(row.targetMin, row.targetMax), std::ssize(slots)); count > 0; --count) {
        // A drawn slot leaves the list, so nobody is drawn twice for one event.
        const auto chosen = slots.begin() + RandomBetween(0, std::ssize(slots) - 1);
        const size_t slot = *chosen;
        slots.erase(chosen);
        if (all <= 0) continue;
        // With rates {50, 30, 20} and a draw of 60, 60 - 50 leaves 10 and 10 - 30 falls below
        // zero, so type 1 is taken. A rate of 0 leaves rest above zero and is passed over.
        int64_t rest = RandomBetween(1, all);
        size_t type = 0;
        while ((rest -= row.emotionRate[type]) > 0) ++type;
        moods[slot].waiting.push_back({ZenbelEmotionType(type), showsLevelUp, showsAbilityUp});
    }
}

void ZenbelEmotion::Reset(size_t slot) {
    moods[slot].waiting.clear();
    moods[slot].news.reset();
}

void ZenbelEmotion::Update(ZenbelRoom& room, float deltaTime) {
    const bool isNews =
        std::ranges::any_of(room.slots, [](const ZenbelSlot& slot) { return slot.isLevelUp || slot.isUpdateAbility || slot.isSet; });
    if (room.counted >= 1 && (isDue || isNews)) {
        // Until the fade-in has finished, the flags stay set and the regular timers stand still.
        if (Global::transitionController().IsTransitionFadeInFinished()) React(room);
    } else if (room.counted >= 1) {
        for (size_t i = 0; i < moods.size(); ++i) {
            Mood& mood = moods[i];
            if (!room.slots[i].zenbel) continue;
            if (mood.timer > mood.interval) {
                UpdateEmotion(room.IsShortOfFood() ? Condition::RegularLessFood : Condition::Regular, {i});
                mood.interval = 0;
            }
            if (mood.interval == 0) {
                const int64_t usual = RowOrEmpty(Accessor::ZenbelConstant, ZENBELCONSTANT::ZenbelEmotionUpdateTime).value;
                const int64_t offset = RowOrEmpty(Accessor::ZenbelConstant, ZENBELCONSTANT::ZenbelEmotionOffsetTime).value;
                // A usual time of 20 with an offset of 5 gives 15 to 25, in steps of a thousandth.
                mood.interval = float(usual) + float(RandomBetween(-offset * 1000, offset * 1000)) / 1000;
            }
            mood.timer += deltaTime;
        }
    }
    for (size_t i = 0; i < moods.size(); ++i) {
        Mood& mood = moods[i];
        if (isBusy(i)) continue;
        // news was set when the last entry began, so the sound comes once that entry is over and
        // before the next one starts.
        if (std::exchange(mood.news, {})) SoundManager::Instance().PlaySound(SOUNDCUE::SE_StatusupShort);
        if (mood.waiting.empty()) continue;
        const Info next = mood.waiting.front();
        mood.waiting.pop_front();
        if (next.showsLevelUp || next.showsAbilityUp) mood.news = next;
        play(i, next);
    }
}

// What has happened comes first, then newcomers, then the player.
void ZenbelEmotion::React(ZenbelRoom& room) {
    isDue = false;
    Slots grown, taught, placed, all;
    for (size_t i = 0; i < room.slots.size(); ++i) {
        ZenbelSlot& slot = room.slots[i];
        if (!slot.zenbel) continue;
        all.push_back(i);
        if (std::exchange(slot.isLevelUp, false)) grown.push_back(i);
        if (std::exchange(slot.isUpdateAbility, false)) taught.push_back(i);
        if (std::exchange(slot.isSet, false)) placed.push_back(i);
    }
    if (!grown.empty()) UpdateEmotion(Condition::Strengthen, grown, true);
    if (!taught.empty()) UpdateEmotion(Condition::Strengthen, taught, false, true);
    // The isSet flags are already cleared here, so newcomers get no reaction of their own when
    // somebody has grown or learnt.
    if (!grown.empty() || !taught.empty()) return;
    if (!placed.empty()) UpdateEmotion(Condition::SetToRoom, placed);
    else UpdateEmotion(room.IsShortOfFood() ? Condition::MoveToRoomLessFood : Condition::MoveToRoom, all);
}

}  // namespace Orvane
