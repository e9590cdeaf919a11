// Requests that no client sends, players who come at a bad moment, and a server that must keep its word.
#include "SampleGame.h"
#include "data/ItemUtility.h"
#include "data/PlayerStatus.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "net/Utility.h"
#include "net/api/App.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "net/api/Takeover.h"
#include "sample/Deeds.h"
#include "sample/EarlierGames.h"
#include "sample/Game.h"
#include "screens/title/WebApiServerInitializer.h"
#include "tables/Achievement.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"

#include <httplib.h>

using namespace Orvane;

namespace {

// Puts the server into awkward moments: a day that ends during a battle, a reply that is lost, a
// disk without room, and player files that other versions have written. SampleServerRules works
// with the server that play brings along. KeptPlayers points the client at servers that read their
// players from a file, and restarts them on it to see what survives. Both begin battles with
// MakeStart and end them by the battle id from its reply. A file belongs to one server at a time,
// so the old one has to go before the next one opens it.
ApiQuestStart MakeStart(int32_t quest, int32_t stamina) {
    ApiQuestStart start;
    start.request = {.quest_id = quest, .party_no = 1, .use_stamina = stamina, .start_side_priority = 1};
    return start;
}

struct SampleServerRules : SampleGame {
    static constexpr int32_t Bridge = 11020300, Hunt = 20000101, NinthWave = 60000901;

    void Finish(uint32_t battle) {
        ApiQuestFinish finish;
        finish.request.battle_id = battle;
        // The log is marked as present but says nothing about the battle, which is enough for the
        // server to accept the end of these quests.
        finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
        EXPECT_EQ(Send(finish), 0);
    }
};

// The hunts change at midnight, also for those who are out on one.
TEST_F(SampleServerRules, AHuntMayEndAfterMidnight) {
    for (int32_t quest : {12010100, 12010200}) {
        ApiQuestStart first = MakeStart(quest, 6);
        ASSERT_EQ(Send(first), 0);
        Finish(first.response->replace.battle_id);
    }
    // The fixture stops the clock at midnight, so this makes it 23:59. The hunt begins then, and
    // 120 seconds later, at 00:01 of the next day, its end must still be accepted.
    Clock::Advance(24 * 3600 - 60);
    ApiQuestStart hunt = MakeStart(Hunt, 4);
    ASSERT_EQ(Send(hunt), 0);
    Clock::Advance(120);
    Finish(hunt.response->replace.battle_id);
}

TEST_F(SampleServerRules, LastWeeksGuildMissionsCountNothingOfThisWeek) {
    const auto hasRaisedMost = [this] {
        ApiGuildLasttimemissionboard last;
        EXPECT_EQ(Send(last), 0);
        return last.response->replace.board_mission_list.at(0).missions.at(3).mvp_user_name == "Mia";
    };
    // The deed is counted straight on the server, in the current week. The board of last week must
    // not show it until a whole week has gone by.
    play.server.Change([](Sample::Game& game) { Sample::Count(game.players.back(), ACHIEVEMENTCATEGORY::CharacterBuild, 0, 1000); });
    EXPECT_FALSE(hasRaisedMost());
    Clock::Advance(Sample::Week);
    EXPECT_TRUE(hasRaisedMost());
}

// Nobody applies any more, so nobody may go.
TEST_F(SampleServerRules, GuildsGoOnWithoutTheirFounder) {
    const int32_t guild = FoundGuild(AutoAccept);
    auto count = [&] {
        ApiGuildMemberlist members;
        members.request.guild_id = guild;
        EXPECT_EQ(Send(members), 0);
        return members.response->replace.guild_member_count;
    };
    // The guild accepts people by itself, so a month is time enough for members to gather, one of
    // whom can take over.
    Clock::Advance(30 * 24 * 3600);
    const int32_t before = count();
    ApiGuildMemberlist members;
    members.request.guild_id = guild;
    ASSERT_EQ(Send(members), 0);
    ApiGuildDelegateleader give;
    // The lead goes to the last member on the list, and the request is sent while Mia still leads.
    give.request = {guild, members.response->replace.guild_member_list.back().user_id};
    ASSERT_EQ(Send(give), 0);
    EXPECT_EQ(count(), before);
    Clock::Advance(60 * 24 * 3600);
    // The founder has handed over the lead, so the number must neither grow nor shrink in the
    // sixty days after it.
    EXPECT_EQ(count(), before);
}

// The reply gets lost, and the device with it. What was paid for must not be asked for again.
TEST_F(SampleServerRules, WhoeverPaidToRiseRisesAlsoAfterARestart) {
    ApiQuestStart start = MakeStart(Bridge, 9);
    ASSERT_EQ(Send(start), 0);
    ApiQuestBattlecontinue rise;
    rise.request.continue_key = start.response->replace.continue_key;
    ASSERT_EQ(Send(rise), 0);
    // Read after the first payment, so the comparison below sees what the second request costs,
    // which must be nothing.
    const int64_t gems = ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree);
    // The same request goes out again with the same key. It must succeed, because a client that
    // never got the first reply has no other way to go on.
    EXPECT_EQ(Send(rise), 0) << "with the key that the device has kept";
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree), gems);
}

TEST_F(SampleServerRules, NobodyBecomesSomebodyElseOrStandsInTwoPlaces) {
    constexpr int32_t Enemy = 30000100;
    ApiPartySet set;
    set.request.party_no = set.request.side_priority = 1;
    set.request.update_party_info = session.party_list[0];
    // A reference into the request: the change below alters what is sent and leaves the session's
    // own party as it is.
    NwoPartyMember& member = set.request.update_party_info.law[0];
    // The member keeps its own unit id but claims to have been another character before. Saving
    // such a party is allowed; restoring it must not turn the unit into that character.
    member.restore_info = NwoPartyRestoreInfo{.user_character_id = member.user_character_id, .character_id = Enemy};
    ASSERT_EQ(Send(set), 0);
    ApiPartyRestore restore;
    restore.request.party_no = 1;
    // The result does not matter here. What counts is the character that the session holds for
    // this unit afterwards.
    Send(restore);
    EXPECT_NE(std::ranges::find(session.char_list, member.user_character_id, &NwoCharacter::id)->char_id, Enemy);

    ApiQuestMorvastart start;
    start.request.quest_id = NinthWave;
    start.request.side_priority = 1;
    // One unit is named for all eight places, four on each side, and the start has to be refused.
    start.request.law_party_character_uid_list = start.request.chaos_party_character_uid_list = {1, 1, 1, 1};
    EXPECT_NE(Send(start), 0);
}

TEST_F(SampleServerRules, AnAccountMovesOnlyWithItsOneTimePassword) {
    play.server.Change(
        [](Sample::Game& game) { game.players.back().makerAccount = {.id = "mia", .password = "secret", .oneTimePassword = "123456"}; });
    ApiTakeovertolmekidCheck check;
    check.request.tolmek_id = "mia";
    check.request.tolmek_id_password = "secret";
    ASSERT_EQ(Send(check), 0);
    ASSERT_TRUE(check.response->replace.credential.present);
    ApiTakeovertolmekidExecute move;
    // The token from the first step is passed on although the one-time password was not given in
    // between. Id and password alone must not be enough to move the account.
    move.request.session_id = std::string(check.response->replace.credential.token);
    move.request.new_uuid = "another device";
    EXPECT_NE(Send(move), 0) << "the one-time password was never asked for";
}

TEST_F(SampleServerRules, StrangersThrowNobodyOut) {
    // A plain HTTP client without any account. Its fifty first requests must not push out the
    // session that play has open.
    httplib::Client stranger(play.server.Address());
    for (int i = 0; i < 50; ++i) stranger.Post("/api/app/init", "{}", "application/json");
    ApiHomeGetnow api;
    EXPECT_EQ(Send(api), 0);
    // 5 << 20 makes 5,242,880 letters, or 5 MiB. The server may answer with status 413 or drop the
    // connection, which leaves no reply at all.
    const auto reply = stranger.Post("/api/user/prelogin", R"({"uuid":")" + std::string(5 << 20, 'A') + "\"}", "application/json");
    EXPECT_TRUE(!reply || reply->status == 413) << "no body is endless";
}

TEST_F(SampleServerRules, HasAPageWhereverAButtonLeads) {
    ApiAppInit start;
    ASSERT_EQ(Send(start), 0);
    // Puts the addresses from the reply into the session, from which the buttons are checked
    // below.
    WebApiServerInitializer::Apply(start);
    const std::string address = play.server.Address();
    for (const std::string& page :
         {session.weburl_evaluation, session.weburl_wiki, session.weburl_forget_tolmekid, session.weburl_forget_password,
          session.weburl_id_registration, session.weburl_acquired_point, session.weburl_credit, session.weburl_inquiry,
          session.weburl_transactions, session.weburl_privacy_policy, session.weburl_home_notice_button}) {
        ASSERT_TRUE(page.starts_with(address)) << page;
        // The client is made for the address alone, so the beginning of the page is cut off and
        // the path remains.
        const auto reply = httplib::Client(address).Get(page.substr(address.size()));
        EXPECT_TRUE(reply && reply->status == 200) << page;
    }
}

// One answer takes its time, and nobody else waits for it.
TEST_F(SampleServerRules, HoldsOneRequestAlone) {
    Sample::Hold late(play.server, "/api/home/getnow");
    bool isTold = false;
    Global::networkManager().Connect(ApiHomeGetnow(), Owner::Nobody(), [&](ApiHomeGetnow&) { isTold = true; });
    // Waits until the request has reached the server. Without this the other request below could
    // be answered before anything is held, and the test would show nothing.
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    EXPECT_TRUE(httplib::Client(play.server.Address()).Post("/api/app/init", "{}", "application/json"));
    // Ten frames give the held reply time to arrive, in case it was not held after all.
    play.Frames(10);
    EXPECT_FALSE(isTold);
    late.End();
    EXPECT_TRUE(play.Until([&] { return isTold; }));
}

// A server whose players stand in a file.
struct KeptPlayers : testing::Test {
    void MoveTo(std::unique_ptr<Sample::Server>& server, const std::string& file) {
        // The new server is built before the assignment destroys the old one. For a file that the
        // old one still has open, server must be reset first, as Update does, or the constructor
        // throws.
        server = std::make_unique<Sample::Server>(file);
        GlobalData::Instance().base_url = GlobalData::Instance().url = server->Address();
    }
    void LogIn() { play.LogIn(); }
    // The next version reads what an earlier one wrote, which began its file with this word.
    void Update(const std::string& firstWord = "time") {
        ApiHomeGetnow api;
        EXPECT_EQ(Send(play, api), 0);  // it is saved
        server.reset();
        const std::string text = ReadFile(file).value_or("");
        // Drops whatever stands before the given word and opens the object anew:
        // {"version":9,"time":5,...} becomes {"time":5,...}. With "version" as the word, the file
        // keeps its version. A word that is missing would make substr throw.
        ASSERT_TRUE(WriteFile(file, "{" + text.substr(text.find("\"" + firstWord + "\":"))));
        MoveTo(server, file);
    }
    // What another server finds in the file.
    bool CanFinish(uint32_t battle) {
        // The first server still holds its file, so the second one gets a copy of what is on the
        // disk by now. The copy must not exist yet, so a test can ask this once.
        std::filesystem::copy_file(file, file + "+");
        MoveTo(restarted, file + "+");
        LogIn();
        ApiQuestFinish finish;
        finish.request.battle_id = battle;
        return Send(play, finish) == 0;
    }

    std::unique_ptr<Sample::Server> server, restarted;  // they outlive the client, for whose connections they would wait
    Play play{{"Loading"}};
    // Declared after play, because it needs the folder that play has set up.
    const std::string file = play.folder / "players";
};

// Whoever makes room hears what they would have heard.
TEST_F(KeptPlayers, GoOnOnceTheDiskHasRoomAgain) {
    MoveTo(server, file);
    play.SignIn();
    // A directory takes this name, so no file can be opened for writing under it.
    std::filesystem::create_directory(file + ".new");  // nothing can be written any more
    uint32_t battle = 0;
    // Connect is used directly because Send would wait for the request to leave the queue, and it
    // stays there until Retry is tapped. A battle of 0 means that no answer has been told yet.
    Global::networkManager().Connect(MakeStart(SampleServerRules::Bridge, 9), Owner::Nobody(),
                                     [&](ApiQuestStart& done) { battle = done.response->replace.battle_id; });
    play.Sees("Please free some space");
    EXPECT_EQ(battle, 0u);
    std::filesystem::remove(file + ".new");
    play.Tap("Retry");
    EXPECT_TRUE(play.Until([&] { return battle != 0; }));
    EXPECT_TRUE(CanFinish(battle)) << "it is kept";
}

// A clock that ran ahead, and was set right while the server was away: days go on from where they were, until it has caught up.
TEST_F(KeptPlayers, HaveATimeThatOnlyGoesOn) {
    const int64_t start = 1'800'000'000;
    Clock::StopAt(start);
    MoveTo(server, file);
    play.SignIn();
    // Sets the clock to the given day, logs in, and returns the day that the server tells, both
    // counted from the start.
    const auto askAt = [&](int64_t day) {
        Clock::StopAt(start + day * Sample::Day);
        LogIn();
        ApiHomeGetnow api;
        EXPECT_EQ(Send(play, api), 0);
        EXPECT_EQ(WebNetwork::Utility::NowServerDateTime().seconds, api.response->replace.now) << "clients follow";
        return (api.response->replace.now - start) / Sample::Day;
    };
    // On the second call the clock is 60 days ahead, and on the third it is back at day 1. The
    // server stays at 60 instead of falling back, and one real day later it says 61.
    for (const auto& [day, told] : {std::pair(0, 0), {60, 60}, {1, 60}, {2, 61}}) EXPECT_EQ(askAt(day), told);
    server.reset();
    MoveTo(server, file);
    // The restart must not lose the lead: days 3 and 4 are told as 62 and 63. Day 70 lies beyond
    // that, so from there on the clock and the server agree.
    for (const auto& [day, told] : {std::pair(3, 62), {4, 63}, {70, 70}, {71, 71}}) EXPECT_EQ(askAt(day), told);
}

// Whoever had read Rerirav's story before it taught him anything.
TEST_F(KeptPlayers, HaveWhatTheirQuestsOpenByNow) {
    MoveTo(server, file);
    play.SignIn();
    // The cleared quest is written into the list directly, so no finish request could open
    // anything. It is left to the login to notice what is due.
    server->Change([](Sample::Game& game) { game.players.front().state.quest_list.push_back({.quest_id = 30000101, .clear_count = 1}); });
    LogIn();
    EXPECT_TRUE(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav));
    EXPECT_TRUE(Global::playerStatus()->IsReriravMorvaTypeChangeReleased() &&
                Accessor::SystemReleaseFlag[SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav].releaseMessageId)
        << "nobody tells";
}

// In files of earlier versions the gauge of a bond is empty below the last level.
TEST_F(KeptPlayers, SeeHowFarTheirBondsHaveCome) {
    MoveTo(server, file);
    play.SignIn();
    server->Change([](Sample::Game& game) {
        NwoCharacterBase& line = game.players.front().state.character_base_list.front();
        // A bond of 3 with 1859 points in total but an empty gauge. Reaching that level took 1000
        // of them, so 1859 - 1000 = 859 must show after the update.
        std::tie(line.bond, line.total_bond_point, line.bond_point) = std::tuple(3, 1859, 0);
    });
    Update();
    LogIn();
    EXPECT_EQ(GlobalData::Instance().character_base_list.front().bond_point, 859);
}

// The League paid with coins of its own.
TEST_F(KeptPlayers, HaveGuildMedalsForWhatTheLeaguePaidThem) {
    constexpr uint32_t LeagueCoin = 500000011;
    MoveTo(server, file);
    play.SignIn();
    server->Change([](Sample::Game& game) {
        Sample::Gains gains;
        game.players.front().Give(LeagueCoin, 25, gains);
        game.players.front().Give(ITEMSTACKEXCHANGE::GuildMedal, 5, gains);
    });
    LogIn();
    // Counted after the login and with the five medals already given, so just the exchange of the
    // 25 coins can make a difference.
    const int64_t medals = ItemUtility::GetItemCount(ITEMSTACKEXCHANGE::GuildMedal);
    // The first round takes the version out of the file, and 25 coins become 25 medals. The second
    // round leaves the version in, and nothing may be exchanged again.
    for (const char* firstWord : {"time", "version"}) {
        Update(firstWord);
        LogIn();
        EXPECT_EQ(ItemUtility::GetItemCount(ITEMSTACKEXCHANGE::GuildMedal), medals + 25);
        EXPECT_EQ(ItemUtility::GetItemCount(LeagueCoin), 0);
    }
}

// A file of a version that knew neither the game's time nor single blows, from a clock that ran ahead and has been set right.
TEST_F(KeptPlayers, KeepWhatEarlierVersionsWrote) {
    constexpr int64_t Start = 1'800'000'000;
    Clock::StopAt(Start + 60 * Sample::Day);
    MoveTo(server, file);
    play.SignIn();
    int32_t left = 0;
    server->Change([&](Sample::Game& game) {
        Sample::Player& player = game.players.front();
        player.AddStamina(-10);
        left = player.GetStamina();
        // The entry has 700 and 300 as sums and no single blows, as an earlier version would have
        // left it.
        player.raids.entries = {{.id = 1, .main = 700, .law = 300, .struckAt = Sample::Now()}};
        player.raids.entries[0].kind = MORVA::Orvela;
        player.Begin({.type = BattleType::Raid, .giant = 1});
        player.state.using_party_number_raid = 1;
    });
    // The clock goes back sixty days before the file is read again, so the times stored in it now
    // lie in the future.
    Clock::StopAt(Start);
    // Cutting at the players removes both the version and the time, which stand before them.
    Update("players");
    LogIn();
    server->Change([&](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        // Time has run backwards between saving and reading. Stamina must neither fill up nor
        // shrink because of that.
        EXPECT_EQ(player.GetStamina(), left);
        const Sample::RaidEntry& entry = player.raids.entries.at(0);
        // The two sums are turned into one blow of 700 + 300 = 1000.
        ASSERT_EQ(entry.blows.size(), 1u);
        EXPECT_EQ(entry.blows[0].damage, 1000);
        EXPECT_FALSE(player.battle.law.empty()) << "who fights, also learns";
    });
}

TEST_F(KeptPlayers, HaveEndedTheEpisodeWhenTheyHadClearedItsLastQuest) {
    MoveTo(server, file);
    play.SignIn();
    server->Change([](Sample::Game& game) {
        ApiUserLogin::Replace& state = game.players.front().state;
        // The old number is put into the list of quests, the last played quest and the counted
        // deeds, and its chapter into the cleared ones. The update has to carry over all four, or
        // they would contradict each other.
        state.quest_list.push_back({.quest_id = 11030500, .clear_count = 1});
        state.clear_chapter_id_list.push_back(1103);
        state.last_play_quest_id_list = {11030500};
        Sample::Count(game.players.front(), ACHIEVEMENTCATEGORY::QuestClear, 11030500);
    });
    Update();
    server->Change([](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        EXPECT_TRUE(player.HasCleared(QUEST::EpisodeOneFinal));
        EXPECT_EQ(player.state.clear_chapter_id_list.back(), QUESTCHAPTER::Chapter15);
        EXPECT_EQ(player.state.last_play_quest_id_list.at(0), int32_t(QUEST::EpisodeOneFinal));
        EXPECT_EQ(Sample::GetProgress(player, ACHIEVEMENTCATEGORY::QuestClear, QUEST::EpisodeOneFinal), 1);
    });

    // Another quest may have that number by now.
    LogIn();
    server->Change([](Sample::Game& game) { game.players.front().state.quest_list.push_back({.quest_id = 11030500, .clear_count = 1}); });
    // This time the file keeps its version, so it counts as up to date and the number must stay as
    // it is.
    Update("version");
    server->Change([](Sample::Game& game) { EXPECT_TRUE(game.players.front().HasCleared(11030500)); });
}

// The companion from the tutorial is the second story of somebody else.
TEST_F(KeptPlayers, KeepTheBondWithTheirCompanion) {
    MoveTo(server, file);
    play.SignIn();
    constexpr int32_t First = 100002, Second = 100102;
    server->Change([](Sample::Game& game) {
        List<NwoCharacterBase>& lines = game.players.front().state.character_base_list;
        // The line of the first story is removed, so that after the update it can only have come
        // from the second one.
        std::erase_if(lines, [](const NwoCharacterBase& line) { return line.character_base_id == First; });
        lines.push_back({.character_base_id = Second, .bond = 3, .total_bond_point = 1000});
    });
    Update();
    LogIn();
    const List<NwoCharacterBase>& lines = GlobalData::Instance().character_base_list;
    const auto line = std::ranges::find(lines, First, &NwoCharacterBase::character_base_id);
    // Has to be an ASSERT, because the next line reads through the iterator.
    ASSERT_NE(line, lines.end());
    EXPECT_EQ(std::pair(line->bond, line->total_bond_point), std::pair(3, 1000));
}

// An earlier version would drop whatever it does not know.
TEST_F(KeptPlayers, StayAsALaterVersionHasStoredThem) {
    // One above the version that this server writes, which makes it a file from the future.
    const std::string text = R"({"version":)" + std::to_string(Sample::StoredVersion + 1) + R"(,"players":[]})";
    ASSERT_TRUE(WriteFile(file, text));
    EXPECT_THROW(Sample::Server earlier(file), std::runtime_error);
    // Refusing to start is not enough: the file must also be left exactly as it was.
    EXPECT_EQ(ReadFile(file), text);
}

TEST_F(KeptPlayers, BelongToOneServerAtATime) {
    MoveTo(server, file);
    EXPECT_THROW(Sample::Server second(file), std::runtime_error);
    // Destroying the first server gives the file free, after which the second can open it.
    server.reset();
    EXPECT_NO_THROW(Sample::Server second(file));
}

// Earlier versions left the hero in the usual folder. The device was full when they were to come along.
TEST(NamedFolder, HasTheWholeHero) {
    TestFolder folder;
    // Valid JSON for an empty list, but blown up by blanks to 100,002 bytes, so that it cannot
    // pass the limit on file size below.
    WriteFile(folder / "orvane/sample-players.json", "[" + std::string(100'000, ' ') + "]");
    WriteFile(folder / "named/preferences", "");
    // XDG_DATA_HOME makes the test's folder the place of the usual data, where
    // orvane/sample-players.json was just written. /bin/true stands in for the game and ends at
    // once.
    const std::string server = "\"" + JoinPath(Resources::Root(), "../orvane_server") + "\"",
                      start = "XDG_DATA_HOME=" + folder.path + " " + server + " /bin/true --data " + (folder / "named");
    // The limit of 64 blocks is smaller than the file, with blocks of 512 bytes as well as 1024.
    // Ignoring XFSZ turns the overrun into a failed write instead of a killed process, so the
    // server itself has to report it.
    EXPECT_NE(std::system(("trap '' XFSZ; ulimit -f 64; " + start).c_str()), 0);
    // The second start has no limit and must succeed, even though the first broke off in the
    // middle of copying.
    EXPECT_EQ(std::system(start.c_str()), 0);
}

// Their own may be interrupted.
TEST(NamedFolder, IsNotWherePlayersTryABattle) {
    TestFolder folder;
    const std::string server = "\"" + JoinPath(Resources::Root(), "../orvane_server") + "\"";
    // Once without a named folder and once with the usual folder named outright; neither may lead
    // a tried battle into the players' own data.
    for (const std::string& named : {std::string(), " --data " + (folder / "orvane")}) {
        // /bin/echo takes the place of the game and prints the arguments that it is given, so the
        // file shows which folder the game would have used.
        EXPECT_EQ(
            std::system(
                ("XDG_DATA_HOME=" + folder.path + " " + server + " /bin/echo --battle Ant" + named + " > " + (folder / "words")).c_str()),
            0);
        EXPECT_NE(ReadFile(folder / "words")->find("--data " + (folder / "orvane/tried")), std::string::npos);
    }
}

}  // namespace
