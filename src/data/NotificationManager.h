// Tells the player, also while the game is closed, when stamina and raid stamina are full again; and keeps
// the push service informed whether the player wants news of the game.
#pragma once

#include "core/Singleton.h"
#include "data/LocalSaveKey.h"
#include "net/records/Player.h"

namespace Orvane {

class NotificationManager : public Singleton<NotificationManager> {
public:
    void UserLogin();
    void UpdateUserData(const NwoUser& data);  // with every reply that has the player's record
    void UpdateNotificationSw();               // when the options have changed

private:
    struct LocalPush {
        int id;
        int messageId;
        Data::LocalSaveKey dueKey;   // when the registered notification is due, in Unix milliseconds
        int64_t requestedDue = 0;    // of the one that waits for its registration
    };
    struct Stamina {
        int32_t value, lastChangeTime, max;
        uint32_t healTimeConstant;
    };
    void UpdateLocalPush();
    void Plan(LocalPush& push, bool isWanted, const Stamina& stamina);
    void Schedule(LocalPush& push, int64_t delay);
    void Cancel(LocalPush& push);
    void UpdateKitraTag();

    LocalPush staminaPush{1, 4007, Data::LocalSaveKey::StamienaLocalPush};
    LocalPush raidStaminaPush{2, 4006, Data::LocalSaveKey::RadeStamienaLocalPush};
    bool isLoggedIn = false;
    std::optional<NwoUser> userData;
};

}  // namespace Orvane
