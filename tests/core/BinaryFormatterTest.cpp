/*
 * Writes a small graph of records to bytes and reads it back, then checks that sharing, nulls and
 * values survive and that bytes cut short or altered are refused.
 */
#include "core/BinaryFormatter.h"

using namespace Orvane;

namespace {

struct Guest {
    std::string name;
    int visits = 0;
    void OnDeserialized() { ++visits; }
};
struct House {
    std::shared_ptr<Guest> owner, cook;
    std::vector<std::shared_ptr<Guest>> beds;
    Map<std::string, List<int64_t>> bills;
    Text sign;
};

}  // namespace

RECORD(Guest, name);
RECORD(House, owner, cook, beds, bills, sign);

TEST(BinaryFormatter, SharedRecordsComeBackAsOne) {
    auto anna = std::make_shared<Guest>(Guest{"Anna"});
    House house{.owner = anna, .beds = {anna, nullptr, std::make_shared<Guest>(Guest{"Ben"})}, .sign = ""};
    house.bills["May"] = {1, int64_t(1) << 60};
    std::string bytes = BinaryFormatter::Serialize(house);

    auto back = BinaryFormatter::Deserialize<House>(bytes);
    ASSERT_TRUE(back);
    EXPECT_EQ(back->owner, back->beds[0]);
    EXPECT_EQ(back->owner->name, "Anna");
    // Anna is reached twice, as owner and as the first bed, yet is restored once. The field visits
    // is not listed in RECORD, so it starts from 0 and one OnDeserialized call makes it 1.
    EXPECT_EQ(back->owner->visits, 1);
    EXPECT_FALSE(back->cook || back->beds[1]);
    EXPECT_EQ(back->bills["May"][1], int64_t(1) << 60);
    EXPECT_FALSE(back->sign == nullptr);  // empty, not missing

    EXPECT_FALSE(BinaryFormatter::Deserialize<Guest>(bytes));
    for (size_t size = 0; size < bytes.size(); ++size) EXPECT_FALSE(BinaryFormatter::Deserialize<House>(bytes.substr(0, size)));
    for (size_t i = 0; i < bytes.size(); ++i) {
        // A single flipped bit in a fresh copy must be enough for refusal, wherever it falls.
        std::string damaged = bytes;
        damaged[i] ^= 4;
        EXPECT_FALSE(BinaryFormatter::Deserialize<House>(damaged)) << i;
    }
}
