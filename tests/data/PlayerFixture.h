// A running client with a handful of units, symbols, items and rules, and a storage folder of its own.
#pragma once

#include "TableRows.h"
#include "TestFolder.h"
#include "core/Singleton.h"

namespace Orvane {

class PlayerFixture : public testing::Test {
protected:
    PlayerFixture();
    ~PlayerFixture() override;

    TestFolder folder;
    ManagerStore client;
};

}  // namespace Orvane
