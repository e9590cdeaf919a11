/*
 * Checks the edges of the device and of time: which input is refused, when services answer, and
 * how dates are written. The device records what it was asked to do, and the tests read those
 * records. Refused input can leave lines in the log, which TakeLog removes at the end so that they
 * do not count against later checks.
 */
#include "engine/Device.h"
#include "core/DateTime.h"
#include "engine/Clock.h"
#include "engine/Log.h"

using namespace Orvane;

TEST(Device, OpensWebAddressesOnly) {
    Device device;
    // The scheme may be written in capitals.
    const std::vector<std::string> ofTheWeb = {"https://example.org/a", "HTTP://example.org"};
    for (const std::string& address : ofTheWeb) device.OpenAddress(address);
    // Refused are an address with nothing after its scheme, other schemes, a blank in front, and a
    // scheme that merely begins like https.
    for (const char* other : {"", "https://", "file:///etc/passwd", "javascript:alert(1)", " https://x", "httpsx://a"})
        device.OpenAddress(other);
    EXPECT_EQ(device.openedAddresses, ofTheWeb);
    TakeLog();
}

TEST(Device, ServicesAnswerWithTheNextMessages) {
    Device device;
    std::string heard;
    device.store.onMessage.Add(Owner::Nobody(), [&](const std::string& name, const std::string&) { heard += name + " "; });
    // Asks for the inventory while messages are being delivered. That answer must wait for the
    // next delivery and not slip into the one under way, so the two calls below bring one name
    // each.
    device.push.onTokenReceived.Add(Owner::Nobody(), [&](const std::string&) {
        heard += "token ";
        device.QueryInventory();
    });
    device.RequestPushToken("1");
    EXPECT_EQ(heard, "");
    device.DeliverMessages();
    EXPECT_EQ(heard, "token ");
    device.DeliverMessages();
    EXPECT_EQ(heard, "token QueryInventoryCallback ");
}

TEST(Device, ReadsItsBattery) {
    Device device;
    // One field, three fields or a word for a number: each is dropped whole, and the level stays
    // at 0.
    for (const char* nonsense : {"", "80", "1,80,2", "1,x"}) device.ReceiveBattery(nonsense);
    EXPECT_EQ(device.batteryLevel, 0);
    // The first number tells the state, where 1 is charging and 2 is not; the second is the level.
    device.ReceiveBattery("1,80");
    EXPECT_TRUE(device.isCharging);
    device.ReceiveBattery("2,79");
    EXPECT_FALSE(device.isCharging);
    EXPECT_EQ(device.batteryLevel, 79);
    TakeLog();
}

// Phones' stores write them as forms are written.
TEST(Device, ReadsReceipts) {
    // The commas part the fields before anything is decoded. In a field %2B becomes a plus sign
    // and a bare plus a blank, so "s%2Bg+h" reads "s+g h". The first field is not returned, and
    // with only two there is no receipt.
    EXPECT_EQ(Device::Store::Read("x,%7B%22a%22%3A1%7D,s%2Bg+h"), std::pair(std::string(R"({"a":1})"), std::string("s+g h")));
    EXPECT_FALSE(Device::Store::Read("x,y"));
}

TEST(DateTime, WritesPatterns) {
    struct Case {
        int64_t seconds;
        const char* pattern;
        const char* text;
    };
    // Doubled letters fill up with zeros and single ones do not. The second -1 lies before 1970,
    // so the division into days must round down to get 23:59:59 of the day before.
    for (auto [seconds, pattern, text] : std::initializer_list<Case>{
             {0, "yyyy/MM/dd HH:mm:ss", "1970/01/01 00:00:00"},
             {951827696, "MM/dd_HH:mm", "02/29_12:34"},
             {951827696, "y-M-d H:m:s", "2000-2-29 12:34:56"},
             {-1, "yyyy-MM-dd HH:mm:ss", "1969-12-31 23:59:59"},
         })
        EXPECT_EQ(DateTime{seconds}.ToString(pattern), text);
    EXPECT_EQ(DateTime::FromDate(2000, 2, 29, 12, 34, 56).seconds, 951827696);
    // Days count from Sunday as 0, so 2 is a Tuesday.
    EXPECT_EQ(DateTime{951827696}.DayOfWeek(), 2);
    // No text is expected of the extremes; they only have to be written without a crash or an
    // endless loop.
    DateTime{INT64_MAX}.ToString("yyyy");
    DateTime{INT64_MIN}.ToString("yyyy");
}

TEST(Clock, StandsStillForTests) {
    Clock::StopAt(1000);
    double real = Clock::RealSeconds();
    Clock::Advance(2.5);
    EXPECT_EQ(Clock::UnixMilliseconds(), 1002500);
    EXPECT_DOUBLE_EQ(Clock::RealSeconds() - real, 2.5);
    // The clock is shared, so it has to run again for whoever comes next.
    Clock::Run();
    EXPECT_GT(Clock::UnixSeconds(), 1600000000);
}
