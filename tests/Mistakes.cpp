// No test passes in which the game met a mistake of its makers. Chance is the same for each, and none reads what others logged.
#include "engine/Log.h"
#include "engine/Mistake.h"
#include "engine/Random.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {

class Mistakes : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        StartChance(1);
        TakeMistakes();
        TakeLog();
    }
    void OnTestEnd(const testing::TestInfo&) override {
        for (const std::string& mistake : TakeMistakes()) ADD_FAILURE() << mistake;
    }
};

const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new Mistakes);
    return true;
}();

}  // namespace
}  // namespace Orvane
