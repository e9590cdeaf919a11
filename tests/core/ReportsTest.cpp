/*
 * Sends milestones, analytics flags and error reports, and reads from the Device what has arrived
 * there. Attribution and analytics each need their own initialization first, and what is sent
 * earlier is lost instead of kept. Crash reports work without such a step here.
 */
#include "core/Advertise.h"
#include "core/Singleton.h"
#include "core/SkyledgeAnalyticsController.h"
#include "data/ErrorReport.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "net/records/Player.h"

using namespace Orvane;

namespace {

struct ReportsTest : testing::Test {
    ManagerStore client;
    Device& device = Singleton<Device>::Instance();
};

}  // namespace

TEST_F(ReportsTest, Milestones) {
    AdvertiseAttribution advertise;
    // Comes before Initialize and is missing from the list below, so it is not sent later either.
    advertise.SendToken(Milestone::REGISTER);
    advertise.Initialize();
    advertise.SendToken(Milestone::CHARA_RARITY_UP);
    advertise.SendToken(Milestone::GACHA, 12);
    advertise.SendToken(Milestone::USER_ID, 7);
    advertise.SendPurchase(120);
    // The order is that of the calls. A number goes along under a name that depends on the
    // milestone, and a milestone without a number has no parameters.
    EXPECT_EQ(device.attributionEvents,
              (std::vector<Device::Report>{{Setting("attribution_chara_rarity_up"), {}},
                                           {Setting("attribution_gacha"), {{"event_id_", "12"}}},
                                           {Setting("attribution_user_id"), {{"user_info", "7"}}},
                                           {Setting("attribution_purchase"), {{"revenue", "120"}, {"currency", "JPY"}}}}));
}

TEST_F(ReportsTest, AnalyticsWaitForTheirService) {
    using namespace SkyledgeAnalyticsController;
    // The answer tells whether the flag was sent. This one is not made up for once the service is
    // there.
    EXPECT_FALSE(SetAnalyticsFlag(AnalyticsFlag::FIRST_GACHA_BEGIN));
    InitializeSkyledgeAnalytics("device-1");
    EXPECT_TRUE(SetAnalyticsFlag(AnalyticsFlag::FIRST_GACHA_COMPLETE));
    // Marks the end of the flags and is refused as one.
    EXPECT_FALSE(SetAnalyticsFlag(AnalyticsFlag::ANALYTICS_FLAG_END));
    EXPECT_EQ(device.analytics.events, (std::vector<Device::Report>{{"first_gacha_complete", {}}}));
}

TEST_F(ReportsTest, CrashReportsKnowThePlayer) {
    NwoUserProfile profile;
    profile.profile_id = 12345;
    profile.name = "Mira";
    ErrorReport::SetUserProfile(profile);
    ErrorReport::KeyValue::SetString(ErrorReportKey::BattleState, "Begin");
    // The number is filled up to nine digits and grouped by threes.
    EXPECT_EQ(device.crashReporter.userId, "000,012,345");
    // SetUserProfile adds the name beside the keys that are set by hand.
    EXPECT_EQ(device.crashReporter.keys, (std::map<std::string, std::string>{{"BattleState", "Begin"}, {"UserName", "Mira"}}));
    // A condition that holds leaves no report, so only the exception is found below.
    ErrorReport::Assert(true, "fine");
    ErrorReport::ReportException(std::runtime_error("lost"));
    EXPECT_EQ(device.crashReporter.errors, std::vector<std::string>{"lost"});
}
