/*
 * Loads groups of messages into the MessageManager and asks for single texts by id. Built-in
 * groups are read at once from files in a temporary folder, while downloads and overwrites are
 * queued in Downloads until a test delivers them. Each load is a hold that needs its own unload,
 * also when it was asked for while the file was still on its way. Texts then pass through
 * replacements of ids and the filling of variables.
 */
#include "data/MessageManager.h"

#include "TableRows.h"
#include "TestFolder.h"
#include "assets/Cryption.h"
#include "assets/ResourceSystem.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MessageWriter.h"
#include "data/MessageUtility.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/World.h"
#include "tables/Text.h"

using namespace Orvane;
using namespace std::string_literals;

namespace {

// Hands out assets when the test says so.
struct Downloads : ResourceSystem {
    void RequestAsset(Owner owner, std::string_view name, OnFinished onFinished) override {
        waiting.push_back({std::string(name), owner, onFinished});
    }
    // Takes the queue out before it answers, so that a callback may ask again without changing the
    // list being walked. Requests whose owner has died are dropped unanswered, and a null asset is
    // passed on with an error text.
    void Deliver(std::shared_ptr<Asset> asset) {
        for (auto& request : std::exchange(waiting, {}))
            if (request.owner.IsAlive()) request.onFinished(asset, asset ? "" : "File Not Found");
    }
    struct Request {
        std::string name;
        Owner owner;
        OnFinished onFinished;
    };
    std::vector<Request> waiting;
};

struct MessageManagerTest : testing::Test {
    MessageManagerTest() {
        // Built-in files are now looked for in the test's own folder, so a group holds just what
        // the test has written there. This must come before the first LoadGroup.
        Resources::SetRoot(folder.path);
        // Row 101 has the file name of row 1, but the type of an overwrite. The tests load it
        // through LoadOverwriteGroup(1), never by its own number.
        SetRows(Accessor::MessageResource, {{1, TextOf("common"), int(MessageType::Buildin), {}},
                                            {2, TextOf("secret"), int(MessageType::Buildin), {}},
                                            {101, TextOf("common"), int(MessageType::BuildInOverwrite), {}},
                                            {1001, TextOf("folder/later"), int(MessageType::Download), {}}});
    }
    ~MessageManagerTest() override { Resources::SetRoot(""); }

    void Ship(const std::string& name, const std::map<int, std::string>& texts) {
        WriteFile(folder / ("message/ja/" + name + "_ja.msg"), WriteMessageFile(texts));
    }
    std::shared_ptr<Asset> File(const std::map<int, std::string>& texts) { return std::make_shared<TextAsset>(WriteMessageFile(texts)); }

    // Members are built in the order in which they stand. The store is there before the lines
    // below reach for the World and the MessageManager, and it goes after them.
    ManagerStore client;
    TestFolder folder;
    Downloads& downloads = Singleton<World>::Instance().GetLastingScene().AddRoot("Downloads").Add<Downloads>();
    MessageManager& messages = MessageManager::Instance();
};

}  // namespace

TEST_F(MessageManagerTest, FillsVariablesAndFollowsReplacements) {
    SetRows(Accessor::MessageReplacementBuildin, {{9, 10}, {8, 9}, {7, 7}});
    Ship("common", {{7, "seven"}, {9, "nine"}, {10, "A\xFF\x01\xFF\0\0\xFF"s + "B\xFF\x02\r$(Num:000)"}});
    messages.LoadGroup(1);
    EXPECT_EQ(MessageManager::GetMessageWithVariables(9, {{"Num", 5}}), "A<color=#FF0000FF>B</color>\n005");
    // Id 9 is shown as 10. But 8 leads to 9, which is itself replaced, and 7 leads to itself: both
    // give an empty text, though the file holds "nine" and "seven".
    EXPECT_EQ(MessageManager::GetMessage(8), "");
    EXPECT_EQ(MessageManager::GetMessage(7), "");
    // The type chooses where to look. Id 10 is loaded as a built-in text, so it is not found among
    // the downloads, and a type that does not exist finds nothing either.
    EXPECT_EQ(MessageManager::GetMessage(10, MessageType::Download), "");
    EXPECT_EQ(MessageManager::GetMessage(10, MessageType(99)), "");

    struct Case {
        const char* message;
        const char* value;
        const char* filled;
    };
    // The zeros give a least width: 5 becomes 005, but 12345 is not cut. Names must match whole,
    // so $(Number) stays, as does a variable without its closing bracket. What was filled in is
    // not searched again, or a value of $(Num:1) would be filled once more.
    for (auto [message, value, filled] : std::initializer_list<Case>{
             {"$(Num)+$(Num)", "7", "7+7"},
             {"$(Num:000)", "12345", "12345"},
             {"$(Num:)", "5", "5"},
             {"$(Num:00) $(Number) $(Num", "$(Num:1)", "$(Num:1) $(Number) $(Num"},
             {"$(Num:00", "5", "$(Num:00"},
         })
        EXPECT_EQ(MessageManager::AssignValueToVariables(message, {{"Num", value}}), filled);
    EXPECT_EQ(MessageManager::AssignValueToVariables("$(Name): $(Num)", {{"Name", "$(Num)"}, {"Num", 5}}), "$(Num): 5")
        << "others write their names";
}

TEST_F(MessageManagerTest, BuiltInFilesAreCounted) {
    Ship("common", {{1, "one"}});
    messages.LoadGroup(1);
    messages.LoadGroup(1);
    messages.UnloadGroup(1);
    EXPECT_EQ(MessageManager::GetMessage(1), "one");
    messages.UnloadGroup(1);
    EXPECT_EQ(MessageManager::GetMessage(1), "");

    // Row 2 is of the same type as row 1, so nothing in the table says that this file is
    // encrypted; loading must cope with both.
    WriteFile(folder / "message/ja/secret_ja.msg", Cryption::EncryptBytes(WriteMessageFile({{2, "two"}})));
    messages.LoadGroup(2);
    EXPECT_EQ(MessageManager::GetMessage(2), "two");
    messages.LoadGroup(3);  // no such row
    EXPECT_FALSE(messages.IsReadyGroup(3));
}

TEST_F(MessageManagerTest, DownloadedFilesArriveLater) {
    messages.LoadGroup(1001);
    // Adds a second hold but no second request. Two unloads are therefore needed below before the
    // text is gone.
    messages.LoadGroup(1001);
    ASSERT_EQ(downloads.waiting.size(), 1u);
    EXPECT_EQ(downloads.waiting[0].name, "folder/later_ja.msg.bytes");
    EXPECT_FALSE(messages.IsLoadComplete());
    downloads.Deliver(File({{5, "five"}}));
    EXPECT_TRUE(messages.IsLoadComplete());
    messages.UnloadGroup(1001);
    EXPECT_EQ(MessageManager::GetMessage(5, MessageType::Download), "five");
    messages.UnloadGroup(1001);
    EXPECT_EQ(MessageManager::GetMessage(5, MessageType::Download), "");

    messages.LoadGroup(1001);
    // A failed download counts as complete, or whoever waits for IsLoadComplete would wait for
    // ever. It leaves no group behind, so the next load asks again.
    downloads.Deliver(nullptr);
    EXPECT_TRUE(messages.IsLoadComplete());

    messages.LoadGroup(1001);
    messages.Initialize();  // what was asked for before concerns nobody
    downloads.Deliver(File({{5, "five"}}));
    EXPECT_FALSE(messages.IsReadyGroup(1001));
}

TEST_F(MessageManagerTest, OverwritesReplaceABuiltInFile) {
    Ship("common", {{1, "one"}, {2, "two"}});
    messages.LoadGroup(1);
    messages.LoadOverwriteGroup(1);
    // These bytes are no message file. The texts that are there must stay, and the failed attempt
    // still counts as a hold.
    downloads.Deliver(std::make_shared<TextAsset>("damaged"));
    EXPECT_EQ(MessageManager::GetMessage(1), "one");
    messages.LoadOverwriteGroup(1);
    downloads.Deliver(File({{1, "uno"}}));
    EXPECT_EQ(MessageManager::GetMessage(1), "uno");
    // An overwrite replaces the file as a whole. Id 2 is not in the new one, and is not taken from
    // the old one.
    EXPECT_EQ(MessageManager::GetMessage(2), "");
    messages.LoadOverwriteGroup(1);
    EXPECT_TRUE(downloads.waiting.empty());
    // One LoadGroup and three LoadOverwriteGroup make four holds, the damaged and the repeated one
    // included. The group is ready before each of the four unloads and gone after the last.
    for (int loads = 0; loads < 4; ++loads) {
        EXPECT_TRUE(messages.IsReadyGroup(1));
        messages.UnloadGroup(1);
    }
    EXPECT_FALSE(messages.IsReadyGroup(1));
    messages.LoadOverwriteGroup(1);
    EXPECT_EQ(downloads.waiting.size(), 1u);
    TakeLog();
}

TEST_F(MessageManagerTest, ARepeatedIdIsReported) {
    std::string file = WriteMessageFile({{1, "one"}, {2, "two"}});
    // An entry takes eight bytes and begins with its id, so this turns the second entry's 2 into a
    // 1. The first of the two wins.
    file[MessageLayout::HeaderSize + 8] = 1;
    WriteFile(folder / "message/ja/common_ja.msg", file);
    messages.LoadGroup(1);
    EXPECT_TRUE(Global::dialogManger().Exists(ErrorDialogType::ButtonClose));
    EXPECT_EQ(MessageManager::GetMessage(1), "one");
}

TEST(Messages, TheBuiltInTextsShip) {
    ManagerStore client;
    // The tables come before the texts, because a group finds its file through its row in
    // MessageResource.
    Accessor::Load(Accessor::LoadType::Resources);
    MessageUtility::Initialize();
    EXPECT_EQ(MessageManager::GetMessage(MsgId::UICommonDate), "$(Day)d $(Hour )h $(Minute)m");
    EXPECT_EQ(MessageManager::GetMessage(3987), "\n");
    EXPECT_EQ(MessageManager::GetMessage(7250), "<color=#FF4040FF>{0:#,0}</color>");
}

TEST(MsgId, IsFoundByName) {
    EXPECT_EQ(MessageManager::ConvertToMessageId("UIBattleWave"), 28);
    // The case of the letters counts, and a name that is not found gives 0.
    EXPECT_EQ(MessageManager::ConvertToMessageId("uibattlewave"), 0);
    EXPECT_EQ(MsgId::UIBattleWave, 28);
}
