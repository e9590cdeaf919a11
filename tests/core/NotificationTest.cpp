/*
 * Follows local and remote notifications from the player's data to the Device. NotificationManager
 * works out when stamina will be full and registers that time, but counts it as registered only
 * once the device has confirmed it, which happens in DeliverMessages. KitraManeger needs a token
 * first, which comes the same way. The clock stands still, so due times can be compared to the
 * second.
 */
#include "data/KitraManeger.h"
#include "data/NotificationManager.h"

#include "TableRows.h"
#include "TestFolder.h"
#include "core/Global.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/GlobalData.h"
#include "tables/System.h"

using namespace Orvane;
using enum Data::LocalSaveKey;

namespace {

constexpr int64_t now = 1700000000;

// A player with a push id, who wants to hear of everything and has spent stamina 100 seconds ago.
struct NotificationTest : testing::Test {
    NotificationTest() {
        // Stops the clock before times are worked out, or the seconds that pass would shift the
        // results.
        Clock::StopAt(now);
        SetRows(Accessor::Constant, {{CONSTANT::UserStaminaHealTime, 300}, {CONSTANT::UserRaidStaminaHealTime, 600}});
        Data::LocalSave::SetString(SkyledgeUserId, "player");
        NwoPushNotice wanted;
        wanted.stamina_notice_flg = wanted.raid_stamina_notice_flg = wanted.operation_notice_flg = true;
        GlobalData::Instance().push_notice = wanted;
        user.stamina = Singleton<Data::PlayerStatus>::Instance().maxStamina() - 10;
        // Ten points are missing at 300 seconds each, and 100 seconds have passed: full in 10 *
        // 300 - 100 = 2900 seconds.
        user.stamina_last_change_time = int32_t(now - 100);
        user.raid_stamina = 2;
        // More than one step of 600 seconds has passed. The 550 expected below are 2 * 600 - 650.
        user.raid_stamina_last_change_time = int32_t(now - 650);
        notifications.UpdateUserData(user);
    }
    ~NotificationTest() override { Clock::Run(); }

    void StartPush() {
        KitraManeger::Instance().Initialize();
        device.DeliverMessages();  // the token
    }
    // In seconds from now; 0 when there is none.
    int64_t Due(int id) {
        auto found = device.notifications.find(id);
        // The device keeps milliseconds, the tests count in seconds.
        return found == device.notifications.end() ? 0 : found->second.due / 1000 - now;
    }

    ManagerStore client;
    TestFolder folder;
    Device& device = Singleton<Device>::Instance();
    NotificationManager& notifications = NotificationManager::Instance();
    NwoUser user;
};

}  // namespace

TEST_F(NotificationTest, TellWhenStaminaIsFull) {
    StartPush();
    notifications.UserLogin();
    EXPECT_EQ(Due(1), 0) << "the registration is not confirmed yet";
    device.DeliverMessages();
    EXPECT_EQ(Due(1), 10 * 300 - 100);
    EXPECT_EQ(Due(2), 550);
    EXPECT_EQ(device.push.tags, (std::map<int, int>{{1, 1}}));
    // The saved time is what later updates are compared with. It is in milliseconds, as on the
    // device.
    EXPECT_EQ(Data::LocalSave::GetString(StamienaLocalPush), std::to_string((now + 2900) * 1000));

    // Only the device forgets; the saved time stays. Were the same time registered again, it would
    // turn up here.
    device.notifications.clear();
    notifications.UpdateUserData(user);
    device.DeliverMessages();
    EXPECT_EQ(Due(1), 0) << "the same time is not registered again";

    user.stamina += 5;
    notifications.UpdateUserData(user);
    // With 5 and 1 more, four points are missing: 4 * 300 - 100 = 1100. The confirmation of the
    // first time must not win over the second.
    user.stamina += 1;
    notifications.UpdateUserData(user);  // before the first was confirmed
    device.DeliverMessages();
    EXPECT_EQ(Due(1), 4 * 300 - 100);

    user.stamina += 4;
    // Stamina is full now, so the notification is withdrawn at once, without waiting for the
    // device, and 0 is saved.
    notifications.UpdateUserData(user);
    EXPECT_EQ(Due(1), 0);
    EXPECT_EQ(Data::LocalSave::GetString(StamienaLocalPush), "0");
}

TEST_F(NotificationTest, WithoutATokenNothingCountsAsRegistered) {
    notifications.UserLogin();
    device.DeliverMessages();
    // Had a time been saved here, the update after StartPush would take it for registered and the
    // player would never be told.
    EXPECT_FALSE(Data::LocalSave::HasKey(StamienaLocalPush));
    StartPush();
    notifications.UpdateUserData(user);
    device.DeliverMessages();
    EXPECT_EQ(Due(1), 2900);
}

TEST_F(NotificationTest, ReadsTheRoundedTimesOfOlderVersions) {
    // This is 1700000000000 milliseconds written as a float. It has to be read as a number for the
    // notification to be withdrawn and 0 saved.
    Data::LocalSave::SetString(StamienaLocalPush, "1.7E+12");
    StartPush();
    user.stamina += 10;
    notifications.UpdateUserData(user);
    notifications.UserLogin();
    EXPECT_EQ(Data::LocalSave::GetString(StamienaLocalPush), "0");
}

TEST_F(NotificationTest, SendsMessagesOnceItIsRegistered) {
    KitraManeger::Instance().MessageRegist("player", "lost");  // nobody is registered yet
    StartPush();
    KitraManeger::Instance().MessageRegist("Android", "Welcome", {{"launch", "home"}});
    // Initialize has been called and the token is here, but the registration is confirmed only by
    // the next delivery. Until then the message waits, unlike the one sent before StartPush, which
    // is dropped.
    EXPECT_TRUE(device.push.sentMessages.empty());
    device.DeliverMessages();
    ASSERT_EQ(device.push.sentMessages.size(), 1);
    EXPECT_EQ(device.push.sentMessages[0].text, "Welcome");
}

TEST_F(NotificationTest, CountsRemoteMessages) {
    StartPush();
    // A second start must not add a second listener, or m7 would be reported twice.
    StartPush();  // the title has come again
    // The first three carry no message id and must pass without an exception or a report.
    for (const char* userInfo : {"", "no json", "{}", R"({"aleart": "News!", "badge": 1, "mid": "m7"})"})
        device.push.onNotification(userInfo);
    device.DeliverMessages();
    EXPECT_EQ(device.push.readMessages, std::vector<std::string>{"m7"});
}
