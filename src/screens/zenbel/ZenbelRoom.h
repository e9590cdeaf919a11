// The Zenbel room: who sits at the bowl, what is left in it, and how they grow by it. The server decides; between two of its
// replies the room works out in each frame what the server would say.
//
//     room.Enter([this] { … });
//     room.Update();                                             // in each frame
//     for (const ZenbelSlot& slot : room.slots) Show(slot.now);
#pragma once

#include "core/Ordered.h"
#include "core/Record.h"
#include "data/ZenbelFeeding.h"
#include "engine/Object.h"

namespace Orvane {

struct NwoItem;
struct NwoZenbelRoom;
struct NwoZenbelRoomSlot;
namespace Data {
class Zenbel;
}

struct ZenbelSlot {
    std::shared_ptr<Data::Zenbel> zenbel;  // the player's own record; none: the place is free

    enum class Pace { Usual, Boosted, Hungry };
    struct State {
        uint32_t zenbelId = 0;
        int32_t level = 0;
        int32_t freePoints = 0;
        float levelGauge = 0, abilityGauge = 0;  // 0 … 1
        int32_t nextTime = -1;  // seconds to the next level, and from the last one on to the next ability; -1: it does not grow
        Pace pace = Pace::Usual;
        bool isEating = false, isAtLastLevel = false, isPerfect = false;  // the last: with all abilities at their best

        bool operator==(const State&) const = default;
    };
    State now;
    int32_t knownLevel = 0;  // and what the player has heard of
    bool isKnownFull = false;

    // What has happened, until somebody shows it.
    bool isLevelUp = false, isUpdateAbility = false, isSet = false;
    int32_t gainedExp = 0, gainedAbilityExp = 0;  // while the player was away
};

class ZenbelRoom : public Object {
public:
    static constexpr size_t VipSlot = 2;
    std::array<ZenbelSlot, VipSlot + 1> slots;

    enum class EatingState { NoSlot, Hungry, Eating, Full };
    struct Bowl {
        EatingState state = EatingState::NoSlot;
        float food = 0;
        int32_t max = 0;
        int32_t seconds = 0;        // until nobody eats any longer
        int32_t growthRate = 100;   // percent
        int32_t boostSeconds = 0;   // for each of those who eat; -1: nobody knows
        bool operator==(const Bowl&) const = default;
    };
    Bowl GetBowl(int32_t moreFood = 0, int32_t moreBoost = 0) const;  // as it would be with these
    bool IsShortOfFood() const;
    static bool IsVip();
    static bool HasCampaign();
    static int32_t GetGummyRate();  // percent that gummies add to growth

    void Update();
    bool TakeNews() { return std::exchange(hasNews, false); }  // something has happened that the server should confirm

    bool IsKnown() const { return isEntered; }  // the server has said who sits there
    // By server id, as the player has asked for them, also before the server has answered.
    std::array<uint32_t, VipSlot + 1> GetGuests() const;

    // What has grown while the player was away is counted up from what they saw last.
    float counted = 1;

    // Each calls back when it has ended, well or not.
    void Enter(std::function<void()> then);
    void Refresh(std::function<void()> then);
    void SetGuests(std::array<uint32_t, VipSlot + 1> serverIds, std::function<void(bool)> then);
    void Feed(List<NwoItem> items, std::function<void(bool)> then);
    static void CatchUp(std::function<void()> then = [] {});  // the player's Zenbel get what they have eaten until now

private:
    struct Seen {
        int32_t exp, abilityExp;
    };
    void Apply(const Maybe<NwoZenbelRoom>& room, int64_t serverTime);
    void Plan();
    void Show(size_t slot, float second);

    ZenbelFeeding feeding;
    float second = 0;     // since the server's last word
    int64_t since = 0;    // when that was
    float food = 0;
    int32_t foodMax = 0, gummySeconds = 0;
    std::map<int32_t, Seen> lastSeen;  // by server id
    std::optional<std::array<uint32_t, VipSlot + 1>> asked;  // the latest guests for whom no answer has come yet
    bool hasNews = false, isEntered = false;
};

}  // namespace Orvane
