/*
 * Checks that log settings outlive the object under which they were made, and how lines are
 * filtered, coloured, divided and saved.
 */
#include "core/FilteredLog.h"

#include "TestFolder.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Paths.h"

using namespace Orvane;

TEST(FilteredLog, KeepsWhatWasWantedAndColoursTheFirstLine) {
    TestFolder folder;
    UseStorageFolder(folder.path);
    TakeLog();
    {
        ManagerStore client;
        Debug::Log(LogFilter::Battle, LogLevel::Error, "nobody asked");
        Debug::EnableFilter(LogFilter::Battle);
        EXPECT_EQ(Debug::SetLogFilterColorTag(LogFilter::Battle, "red"), "");
        EXPECT_EQ(Debug::SetLogFilterColorTag(LogFilter::Battle, "FF8030"), "FF8030");
        Debug::SetLongLogDivide(true);
    }
    // A second store on the same storage folder: the filter, colour and division set under the
    // first still apply.
    ManagerStore client;
    Debug::Log(LogFilter::Battle, LogLevel::Warning, "one\r\ntwo");
    // One character over the 1600 that fit, so the last x becomes an entry of its own.
    Debug::Log(LogFilter::Battle, LogLevel::Info, std::string(1601, 'x'));
    Debug::Log(LogFilter::UI, LogLevel::Info, "nor here");
    EXPECT_EQ(TakeLog(), (std::vector<std::string>{"<color=#FF8030>one</color>\ntwo", std::string(1600, 'x'), "x"}));
    Debug::SaveLog("a", "b", LogLevel::Error);
    Debug::SaveLog("c", "", LogLevel::Info);
    EXPECT_EQ(ReadFile(Storage().temporary + "/errorlog.txt"),
              "type:Error\nlogString:a\nstackTrace:b\ntype:Log\nlogString:c\nstackTrace:\n");
}
