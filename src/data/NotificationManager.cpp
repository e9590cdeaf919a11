/*
 * Plans a local notification for the moment when stamina or raid stamina will be full, and reports
 * the news option as a tag. Login, changed options and new user data lead to `UpdateLocalPush`,
 * where `Plan` works out the delay and either cancels or schedules. The due time of a registered
 * notification is kept in the local save, with 0 for none, so a repeated plan can be recognised
 * even after a restart.
 */
#include "data/NotificationManager.h"

#include "core/Global.h"
#include "core/MathUtility.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/KitraManeger.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane {

namespace {

constexpr int64_t ErrorTime = 1100;  // milliseconds between two times that count as the same

// Also reads what older versions stored, which was a rounded float.
int64_t ReadDue(Data::LocalSaveKey key) { return Truncate<int64_t>(std::strtod(Data::LocalSave::GetString(key).c_str(), nullptr)); }

void SaveDue(Data::LocalSaveKey key, int64_t due) {
    Data::LocalSave::SetString(key, std::to_string(due));
    Data::LocalSave::Save();
}

}  // namespace

void NotificationManager::UserLogin() {
    isLoggedIn = true;
    UpdateNotificationSw();
}

void NotificationManager::UpdateUserData(const NwoUser& data) {
    userData = data;
    // Data that arrives before the login is only kept; `UserLogin` plans from it.
    if (isLoggedIn) UpdateLocalPush();
}

void NotificationManager::UpdateNotificationSw() {
    UpdateLocalPush();
    UpdateKitraTag();
}

void NotificationManager::UpdateLocalPush() {
    if (!userData) return;
    const NwoUser& user = *userData;
    const NwoPushNotice& wanted = GlobalData::Instance().push_notice;
    // Without a player status the maximum is 0, which makes `Plan` cancel the notification.
    const int32_t maxStamina = Global::playerStatus() ? Global::playerStatus()->maxStamina() : 0;
    Plan(staminaPush, wanted.stamina_notice_flg, {user.stamina, user.stamina_last_change_time, maxStamina, CONSTANT::UserStaminaHealTime});
    Plan(raidStaminaPush, wanted.raid_stamina_notice_flg,
         {user.raid_stamina, user.raid_stamina_last_change_time, RaidUtility::MaxRaidStamina, CONSTANT::UserRaidStaminaHealTime});
}

void NotificationManager::Plan(LocalPush& push, bool isWanted, const Stamina& stamina) {
    const int64_t passed = GeneralUtility::CalculateTimeDifferenceLong(stamina.lastChangeTime, true);
    // At least 1, since the span divides below.
    const int64_t span = std::max(1, Accessor::Constant[stamina.healTimeConstant].value);
    const int64_t current = stamina.value + passed / span;
    if (!isWanted || stamina.value >= stamina.max || current >= stamina.max) return Cancel(push);
    // The part of the current span that has already passed is taken off. With value 3, maximum 10,
    // a span of 300 and 700 seconds passed, `current` is 5 and the delay 5 * 300 - 100 = 1400
    // seconds.
    const int64_t delay = (stamina.max - current) * span - passed % span;
    if (delay > 0) Schedule(push, delay);
}

void NotificationManager::Schedule(LocalPush& push, int64_t delay) {
    const int64_t due = Clock::UnixMilliseconds() + delay * 1000;
    const int64_t registered = ReadDue(push.dueKey);
    // The delay is in whole seconds but the clock in milliseconds, so planning the same moment
    // again gives a slightly different time. Such a plan leaves the registered notification alone.
    if (registered > 0 && std::abs(due - registered) < ErrorTime) return;
    Cancel(push);

    // Set after `Cancel`, which resets it to 0.
    push.requestedDue = due;
    // The callback may run later, so it keeps a reference to `push`, which lives as long as this
    // manager. The due time is saved only there, so that the save speaks of notifications that
    // were really registered.
    KitraManeger::Instance().DeviceRegist([&push, due] {
        if (push.requestedDue != due) return;  // another one was wanted since, or none
        Singleton<Device>::Instance().notifications[push.id] = {MessageManager::GetMessage(push.messageId), due, {}, 0};
        SaveDue(push.dueKey, due);
    });
}

void NotificationManager::Cancel(LocalPush& push) {
    // Cleared before the early return, so that a registration still under way is dropped too.
    push.requestedDue = 0;
    if (ReadDue(push.dueKey) <= 0) return;
    Singleton<Device>::Instance().notifications.erase(push.id);
    SaveDue(push.dueKey, 0);
}

void NotificationManager::UpdateKitraTag() {
    const int tag = GlobalData::Instance().push_notice.operation_notice_flg ? 1 : 0;
    KitraManeger::Instance().TagRegist(tag, tag);
}

}  // namespace Orvane
