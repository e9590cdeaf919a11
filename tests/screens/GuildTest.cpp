// The guild screen: founding, finding, joining, leading and leaving.
#include "net/api/Guild.h"
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataGuild.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/api/Symbol.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "scenes/Chat.h"
#include "scenes/CommonDialogAtText.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/GuildCreateDialog.h"
#include "scenes/GuildManager.h"
#include "scenes/GuildManagerDetail.h"
#include "scenes/GuildManagerEmblem.h"
#include "scenes/GuildManagerRecruitmentSymbol.h"
#include "scenes/GuildManagerSetStyleDialog.h"
#include "scenes/GuildSearchDialog.h"
#include "scenes/GuildSetAcceptModeDialog.h"
#include "scenes/GuildSymbolDonation.h"
#include "screens/guild/GuildSettingsPanel.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GuildManager;
namespace Page = UIElement::GuildManagerDetail;
namespace Create = UIElement::GuildCreateDialog;
namespace Donation = UIElement::GuildSymbolDonation;
namespace Wanted = UIElement::GuildSearchDialog;

namespace {

// Plays the guild screens against a sample server by taps and typed words, and checks both what is
// shown and what the client's own data holds. The constructor stops the clock, furnishes the
// player and brings her home; a test then usually changes the server's game, calls Open and goes
// on from the list of guilds. Who leads, who has joined and who has applied stand in the server's
// deeds for a guild number, so a test can alter them without the client knowing. Hours and days
// pass through Later, which moves the stopped clock.
struct Guilds : testing::Test {
    Guilds() {
        // The first number is a midnight in UTC, so the clock stands at ten in the morning.
        // Messages that tests date at eight o'clock then lie in the past, read as UTC, and sums of
        // hours come out the same on whatever day the tests run.
        Clock::StopAt(1'767'225'600 + 10 * 3600);
        // Must be set before ComeHome below. It raises the rank in both places that carry it, and
        // gives twenty fragments of each symbol that has any, from which the sharing tests can
        // give.
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            mia.state.user_data.rank = mia.state.user_profile.rank = 60;  // she may have three guilds
            for (const SYMBOL& symbol : Sample::Rows(Accessor::Symbol))
                if (symbol.fragment) mia.Give(symbol.fragment, 20, gains);
        };
        play.ComeHome();
    }

    void Open() {
        play.GoTo(SCENES::GuildManager);
        play.Wait(1);  // the home screen's menu goes
    }
    // The pause lets the screen settle before the picture. Where another pause is needed, a test
    // calls Picture itself.
    void Look(const std::string& name) {
        play.Wait(0.6f);
        play.Picture(name);
    }
    // Only presses the button and does not wait for what comes of it, so a caller goes on with
    // Sees or Until, or with another tap.
    void Agree() { play.Tap(UIElement::CommonDialogAtText::Btn_Dialog_BtnR02); }
    // The text is set into the JSON as it is, so a quotation mark or a backslash in it would have
    // to come already escaped. The message goes to the chat of guild 1, signed by Wren, and the
    // time is written like 2026-01-01T08:00:00.
    void SayInGuild(std::string_view text, std::string_view time) {
        play.server.chat.AddMessage("G1", R"({"userNo":"300000001","userName":"Wren","userIconID":"0","messageType":"1","message":")" +
                                              std::string(text) + R"(","timestamp":")" + std::string(time) + "\"}");
    }
    // Goes through the guild numbers from 1 and stops at the first that is right, because a filled
    // id ends the loop. The result is empty if none is right. The question is asked of one guild
    // after another, so whatever the caller's lambda notes down on the way belongs, at the end, to
    // the guild that was found.
    std::string FindId(const std::function<bool(const Sample::Guild&)>& isRight) {
        std::string id;
        play.server.Change([&](Sample::Game& game) {
            for (int32_t number = 1; id.empty() && number <= int32_t(Sample::Guilds); ++number)
                if (const Sample::Guild guild = Sample::GetGuild(game.players.front(), number); isRight(guild)) id = guild.data.display_id;
        });
        return id;
    }
    // Starts from the guild screen, where the search button is. The id goes into the second input
    // field; the first one takes a name.
    void Search(const std::string& id) {
        play.Tap("Find a Guild");
        play.Tap(Wanted::Img_Dialog_InputField2);
        play.Type(id);
        play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    }
    // Counts from where the clock stands now, so calls add up: 120 and then 86400 seconds make a
    // day and two minutes.
    void Later(int64_t seconds) { Clock::StopAt(Clock::UnixSeconds() + seconds); }
    // Reads the client's copy and not the server's game. Null means that the client does not count
    // the guild among the player's own. Tests ask anew for each check instead of keeping the
    // pointer, since the data change with the server's replies.
    const Data::DataGuild* GetOwn(int32_t id) const {
        const auto* found = Global::localData().guilds.Find(id);
        return found ? found->get() : nullptr;
    }

    // Is built before the constructor's body runs, although it is declared last, so the body can
    // already use it.
    Play play{{"Blank"}};
};

}  // namespace

TEST_F(Guilds, ShowsThePlayersGuilds) {
    Open();
    play.Sees("The Lamplighters");
    Look("guild-top");
    play.Tap(Btn_Joined_GuildPanelSet01, 0);
    play.Sees("We keep the lamp on the hill lit.");
    Look("guild-detail-member");
    play.Tap(Page::Btn_BtnSet_BtnMembers);
    play.Sees("Wren");
    Look("guild-members");
    {
        // Keeps the answer to the profile request back until the block ends. Meanwhile the player
        // has already gone back from the members to the guild's page.
        Sample::Hold late(play.server, "/api/friend/search");
        play.Tap(Btn_Content_Memberpanelset01, 0);
        play.Until([&] { return late.HasCome(); });
        play.Back();
        play.Sees("We keep the lamp on the hill lit.");
    }
    // Gives the late answer time to arrive; without the pause the check below would pass before
    // anything could go wrong.
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("Wren")) << "the profile comes where nobody waits for it";
    play.Back();
    play.Sees("My Guilds");
    play.Back();
    play.IsAt(SCENES::Home);
}

// All a leader can do, until the lead is given away.
TEST_F(Guilds, AreFoundedLedAndLeft) {
    Open();
    play.Tap("Start a Guild");
    // The name is still empty here, so the dialog must refuse and stay open.
    play.Tap("Start It");
    play.Sees("Please enter a guild name.");
    play.Tap("Close");
    play.Tap(Create::Img_Name_InputField);
    play.Type("Nine Owls");
    Look("guild-create");
    play.Tap(Create::Img_Says_Introduction);
    play.Type(" We have an admin.");  // nobody may call themselves so
    play.Tap("Start It");
    play.Sees("contains words that cannot be used");
    play.Tap("Close");
    // One guild is what she had from the start. The refused words must not have founded a second
    // one with some cleaned text in their place.
    EXPECT_EQ(Global::localData().GetParticipatingGuilDataList().size(), 1u) << "was founded with other words than the player's";
    play.Tap("Start It");
    play.Sees("Disband");
    Look("guild-detail-leader");

    // Word gets round.
    const int32_t id = Global::localData().GetParticipatingGuilDataList().back()->guildID;
    // Nobody asks to join a guild in the moment it is founded; an hour has to pass before there
    // are applicants.
    Later(3600);
    play.Tap(Page::Btn_BtnSet_BtnApplicants);
    play.Sees("Refuse All");
    Look("guild-applicants");
    const int32_t waiting = GetOwn(id)->memberPendingCount;
    // Three are needed: one to accept, one to refuse, and at least one left for Refuse All. The
    // test stops here if there are fewer, as the taps below would find no rows.
    ASSERT_GE(waiting, 3);
    // Always presses the first row. Whoever has been answered leaves the list, so the next
    // applicant moves up to that place.
    auto answer = [&](uint64_t button, std::string_view question) {
        play.Tap(button, 0);
        play.Sees(question);
        Agree();
    };
    answer(Btn_Memberpanelset01_BtnFirst, "Accept");
    // The founder and the one accepted make two. With three waiting before, two must be left now;
    // waiting for the member count first makes sure that the reply has been taken in.
    play.Until([&] { return GetOwn(id)->memberNumber == 2; });
    EXPECT_EQ(GetOwn(id)->memberPendingCount, waiting - 1);
    answer(Btn_Memberpanelset01_BtnSecond, "Refuse");
    play.Sees("The application has been refused.");
    play.Tap("Close");
    play.Tap(Btn_Set01_BtnRefusal);
    Agree();
    play.Tap("Close");
    play.Sees("Nobody is waiting at the door.");
    play.Back();

    play.Tap(Page::Btn_BtnSet_BtnExpulsion);
    play.Tap(Btn_Memberpanelset01_BtnFirst, 0);  // oneself
    play.Sees("The guild leader cannot be dismissed.");
    play.Tap("Close");
    play.Back();

    play.Tap(Page::Btn_BtnSet_BtnChangeLeader);
    Look("guild-new-leader");
    // Row 0 is the leader, as the dismissal above has shown, so row 1 is the member who was
    // accepted.
    play.Tap(Btn_Memberpanelset01_BtnFirst, 1);
    Agree();
    play.Sees("The guild has a new leader.");
    play.Tap("Close");
    // A leader is offered Disband and a member Leave, so this word shows that the page has
    // followed the change.
    play.Sees("Leave");
    EXPECT_EQ(GetOwn(id)->identification, Data::DataGuild::MyIdentification::Member);
    play.Tap("Leave");
    Agree();
    play.Sees("You have left the guild.");
    play.Tap("Close");
    play.Sees("My Guilds");
    // The guild is gone from the client's data, but not from the server: the search by name below
    // must still find it, as somebody else leads it now.
    EXPECT_EQ(GetOwn(id), nullptr);
    play.Tap("Find a Guild");
    play.Tap(Wanted::Img_Dialog_InputField);
    play.Type("Nine Owls");
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("Search Results");
    EXPECT_EQ(play.Text(Txt_Result_Name_2, 0), "Nine Owls");
    Look("guild-found-again");
}

TEST_F(Guilds, AreFoundAndJoined) {
    Open();
    play.Tap("Find a Guild");
    Look("guild-search");
    play.Tap(Wanted::Tog_Set04_ToggleSort03);  // takes in anybody
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("Search Results");
    Look("guild-results");
    play.Tap(Btn_Result_BtnJoining_2, 0);
    play.Sees("You have joined");
    play.Tap("Close");
    // The guild she began with and the one just joined. This way of joining counts at once, while
    // the next one only leaves an application.
    EXPECT_EQ(Global::localData().GetParticipatingGuilDataList().size(), 2u);
    play.Back();
    play.Sees("My Guilds");  // the question is not asked again

    play.Tap("Find a Guild");
    play.Tap(Wanted::Tog_Set04_ToggleSort02);  // must be asked
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("Search Results");
    play.Tap(Btn_Result_BtnJoining_2, 0);
    play.Sees("has been sent");
    play.Tap("Close");
    play.Back();
    play.Tap("Applications");
    Look("guild-applications");
    play.Tap("Cancel");
    play.Sees("Your application has been withdrawn.");
    play.Tap("Close");
    play.Sees("Every guild that you asked has answered.");
}

TEST_F(Guilds, MayHaveGoneWhenAnApplicationIsWithdrawn) {
    // Puts another answer in place of the usual one for withdrawing: a guild list that is marked
    // as present but has no guild put into it. To the client this means that the guild asked for
    // is no longer there.
    play.server.Change([](Sample::Game& game) {
        game.On<ApiGuildParticipatecancel>([](Sample::Player*, const auto&, ApiGuildParticipatecancel::Response& reply) {
            reply.replace.present = reply.replace.guild_list.present = true;
        });
    });
    Open();
    play.Tap("Find a Guild");
    play.Tap(Wanted::Tog_Set04_ToggleSort02);  // must be asked
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("Search Results");
    const std::string name = play.Text(Txt_Result_Name_2, 0);
    // The same button serves both turns. The first tap applies and the second, on the same row,
    // withdraws.
    for (const char* answer : {"has been sent", "has been withdrawn"}) {
        play.Tap(Btn_Result_BtnJoining_2, 0);
        play.Sees(answer);
        play.Tap("Close");
        play.Wait(0.3f);
    }
    // Another guild must have moved up into the first row, and the name of the one that is gone
    // must not be left anywhere on the screen.
    EXPECT_NE(play.Text(Txt_Result_Name_2, 0), "");
    EXPECT_FALSE(play.Shows(name));
}

// What a leader changes is saved at once; what is given up is not.
TEST_F(Guilds, AreChangedByTheirLeaders) {
    play.server.chat.AddMessage(
        "G1",
        R"({"userNo":"300000001","userName":"Wren","userIconID":"0","messageType":"1","message":"Who has filled the lamp tonight? It burns so well that nobody can sleep at all","timestamp":"2026-01-01T08:00:00"})");
    // This is the player's own id, so she leads guild 1 from here on. It has to be set before
    // Open, which shows what the server says then.
    play.server.Change([](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).leader = 100000001; });
    Open();
    play.Tap(Btn_Joined_GuildPanelSet01, 0);
    play.Sees("Disband");
    // Taking the requests empties the list, so that the saves counted later are only those made on
    // this page.
    play.server.TakeRequests();
    // Each call counts the saves since the requests were last taken, by whomever, and forgets
    // them.
    auto countSaves = [&] { return std::ranges::count(play.server.TakeRequests(), "/api/guild/updateinfo"); };

    const int32_t mark = GetOwn(1)->guildEmblemIcon;
    play.Tap(Page::Btn_Emblem_BtnEmblem);
    play.Tap("Marks");
    play.Tap(UIElement::GuildManagerEmblem::Btn_Content_IconEmblemFrame, 2);
    Look("guild-emblem");
    // Leaves the emblem dialog by its return button after another mark was chosen, so the choice
    // is given up.
    play.Tap(UIElement::GuildManagerEmblem::Btn_Dialog_BtnRETURN);
    play.Wait(0.5f);
    play.Tap(Page::Btn_Says_BtnAccept);
    Look("guild-accept");
    play.Tap(UIElement::GuildSetAcceptModeDialog::Tog_Set01_ToggleSort01);
    play.Tap(UIElement::GuildSetAcceptModeDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Approval Needed");
    play.Until([&] { return GetOwn(1)->autoAccept == Data::DataGuild::AutoAcceptEnum::NeedAccept; });
    EXPECT_EQ(GetOwn(1)->guildEmblemIcon, mark);
    // One save for the way of accepting. Had the abandoned emblem been sent as well, there would
    // be two.
    EXPECT_EQ(countSaves(), 1);
    play.Sees("Who has filled the lamp tonight?");
    Look("guild-detail-chat");

    play.Tap(Page::Btn_Says_BtnStyles);
    Look("guild-styles");
    play.Tap(UIElement::GuildManagerSetStyleDialog::Tog_Set01_ToggleSort04);
    play.Tap(UIElement::GuildManagerSetStyleDialog::Btn_Dialog_BtnDECIDE);
    // The result of Until is checked, as it comes back false when the style never changes.
    EXPECT_TRUE(play.Until([&] { return GetOwn(1)->activeTimeStyle == Data::DataGuild::GuildTimeStyleEnum::Night; }));
    play.Wait(0.5f);

    // Called only to throw away the save that the style has caused, so that the next count begins
    // at zero.
    countSaves();
    // Enters the introduction and leaves it again without typing. Leaving the field unchanged must
    // not send anything, and neither must the dialog that is cancelled.
    play.Tap(Page::Img_Says_Introduction);
    play.Tap(Page::Btn_Says_BtnAccept);
    play.Tap("Cancel");
    EXPECT_EQ(countSaves(), 0) << "for nothing";
    play.Tap(Page::Img_Says_Introduction);
    play.Type(" And admin!");  // nobody may call themselves so
    // Tapping another button ends the typing, and this is when the words are judged. The refused
    // text must not remain in the client's data either.
    play.Tap(Page::Btn_BtnSet_BtnMembers);
    play.Sees("contains words that cannot be used");
    play.Tap("Close");
    EXPECT_EQ(GetOwn(1)->guildIntroduction, "We keep the lamp on the hill lit. Newcomers welcome.");
}

// Whoever leads no longer learns it with the next thing that only leaders do.
TEST_F(Guilds, TellWhoLeadsNoLonger) {
    // Changes the leader on the server alone. The client goes on showing what it read last.
    auto giveLeadTo = [&](uint32_t leader) {
        play.server.Change([=](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).leader = leader; });
    };
    const std::vector<std::function<void()>> deeds{
        [&] {
            play.Tap(Page::Btn_Says_BtnAccept);
            play.Tap(UIElement::GuildSetAcceptModeDialog::Btn_Dialog_BtnDECIDE);
        },
        [&] { play.Tap(Page::Btn_BtnSet_BtnApplicants); },
        [&] {
            play.Tap(Page::Btn_BtnSet_BtnExpulsion);
            // Row 0 is the leader, who is turned away with other words, so the tap has to go to
            // somebody else.
            play.Tap(Btn_Memberpanelset01_BtnFirst, 1);
            Agree();
        },
        [&] {
            play.Tap("Disband");
            Agree();
        },
    };
    // Each deed needs a round of its own. The player gets the lead back and opens the screen as
    // leader, and only then is the lead taken away, so that the page still offers what the server
    // will refuse. After the message the list must have been read again: the same guild now offers
    // Leave. Going home lets the next round open the screen afresh.
    for (const auto& act : deeds) {
        giveLeadTo(100000001);
        Open();
        play.Tap(Btn_Joined_GuildPanelSet01, 0);
        play.Sees("Disband");
        giveLeadTo(Sample::FirstPerson);
        act();
        play.Sees("Only the leader of the guild can do this.");
        play.Tap("Close");
        play.Sees("My Guilds");
        play.Tap(Btn_Joined_GuildPanelSet01, 0);
        play.Sees("Leave");
        play.GoTo(SCENES::Home);
    }
}

// The screen comes when the latest of its chats has been read, as it was written.
TEST_F(Guilds, ShowTheLatestOfTheirChats) {
    SayInGuild("yo", "2026-01-01T08:00:00");
    SayInGuild("<b>hi</b>", "2026-01-01T08:00:05");
    play.GoTo(SCENES::GuildManager);
    // Read without any waiting after GoTo. If the screen came before its chats were read, the text
    // would still be empty here.
    const std::string latest = play.Text(Txt_ChatSet_TextChat, 0);
    // The two messages stand on lines of their own, the older first. The word inside the tag must
    // be there, but the opening tag may not appear unbroken.
    EXPECT_TRUE(latest.starts_with("yo\n") && latest.find("hi") != latest.npos) << latest;
    EXPECT_EQ(latest.find("<b>"), latest.npos) << "is read as a tag";
    Look("guild-top-chat");
}

// Its people have spoken before the player came, and answer within a minute or two.
TEST_F(Guilds, TalkToThePlayer) {
    using namespace UIElement::Chat;
    // Has to be set before the screen is opened, since the check right after Open already expects
    // something to have been said.
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    Open();
    EXPECT_NE(play.Text(Txt_ChatSet_TextChat, 0), "");
    play.Tap(Btn_GuildPanelSet01_BtnChat, 0);
    play.Sees("Send");
    play.Wait(1);
    Look("guild-chat");
    play.Tap(Img_ChatColumn_Column);
    play.Type("Is there tea?");
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Sees("Is there tea?");
    // More than three minutes, which is longer than an answer takes; the seconds of waiting after
    // it let the chat fetch what has come.
    Later(200);
    play.Wait(3);
    Look("guild-chat-answer");
    play.Back();
    // Shows that the two latest messages are the player's question and, on the line below, an
    // answer to it.
    EXPECT_TRUE(play.Until([&] { return play.Text(Txt_ChatSet_TextChat, 0).starts_with("Is there tea?\n"); }))
        << play.Text(Txt_ChatSet_TextChat, 0);
}

// She leads one, belongs to another and has asked a third: that is all she may.
TEST_F(Guilds, AreAllReadBeforeTheyAreShown) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        Sample::GetDeeds(mia, 1).leader = mia.state.user_data.profile_id;
        // Both are dated now: guild 4 has taken her in, and guild 9 has only been asked. With
        // guild 1, which she leads, that makes three, and the application counts like a
        // membership.
        Sample::GetDeeds(mia, 4).joinedAt = Sample::GetDeeds(mia, 9).appliedAt = Clock::UnixSeconds();
    });
    SayInGuild("The Low Bell fell at the fourth try, and I shall never, ever do that again before breakfast. Who is coming?",
               "2026-01-01T08:00:00");
    SayInGuild("hi", "2026-01-01T08:00:05");
    play.GoTo(SCENES::GuildManager);
    // The long message is cut short and ends in an ellipsis, so that the newest one still has its
    // line.
    EXPECT_TRUE(play.Text(Txt_ChatSet_TextChat, 0).ends_with("…\nhi"));
    // The second guild's chat is empty, and must not show the words of the first.
    EXPECT_EQ(play.Text(Txt_ChatSet_TextChat, 1), "");
    play.Tap(Btn_Menu_MenuSub01);
    play.Sees("You cannot belong to any more guilds.");
    play.Tap("Close");
    play.Tap("Applications");
    play.Tap("My Guilds");
    Look("guild-top-three");
}

TEST_F(Guilds, MayBeFull) {
    Open();
    // Ends on the player's own guilds, from where the next search can start. The dialog is closed
    // before Back, as it lies over the results.
    auto join = [&](const std::string& id, std::string_view answer) {
        Search(id);
        play.Sees("Search Results");
        play.Tap(Btn_Result_BtnJoining_2, 0);
        play.Sees(answer);
        Look("guild-full");
        play.Tap("Close");
        play.Back();
        play.Sees("My Guilds");
    };
    // Thirty members are a full guild.
    join(FindId([](const Sample::Guild& guild) { return guild.members.size() == 30; }), "has no free places.");
    // Twenty applications are as many as a guild takes. It must also have fewer than thirty
    // members, or the other refusal could come first.
    join(FindId([](const Sample::Guild& guild) { return guild.data.member_pending_count == 20 && guild.members.size() < 30; }),
         "cannot take any more applications.");
}

TEST_F(Guilds, OpenToFollowersTakeInWhoeverFollowsTheirLeader) {
    uint32_t leader = 0;
    // The leader is noted for each guild that is tried, right or not. As the search stops at the
    // first right one, the last leader noted is that of the guild whose id comes back.
    const std::string id = FindId([&](const Sample::Guild& guild) {
        leader = guild.members.front();
        return guild.data.auto_accept == int32_t(Data::DataGuild::AutoAcceptEnum::FollowAccept) && guild.members.size() < 30;
    });
    // Following the leader has to be in place before the tap on the join button. The guild then
    // takes her in at once, where otherwise an application might be all she gets.
    play.server.Change([&](Sample::Game& game) { game.players.front().followed.push_back(leader); });
    Open();
    Search(id);
    play.Sees("Open to Followers");
    play.Tap(Btn_Result_BtnJoining_2, 0);
    play.Sees("You have joined");
}

// Whoever has stayed for weeks, and still talks.
TEST_F(Guilds, MayBeLeftToThePlayer) {
    play.server.Change([](Sample::Game& game) {
        game.isLively = true;
        Sample::Player& mia = game.players.front();
        // Begins at 2, as guild 1 is hers already, and goes up to the first number whose draw can
        // be divided by three. Another guild might not hand over its lead in this test.
        int32_t guild = 2;
        while (Sample::Draw(guild, 23) % 3 != 0) ++guild;
        // Twenty days ago, or 1,728,000 seconds before the stopped clock.
        Sample::GetDeeds(mia, guild).joinedAt = Clock::UnixSeconds() - 20 * 86400;
    });
    Open();
    // The second panel, since The Lamplighters hold the first.
    play.Tap(Btn_GuildPanelSet01_BtnChat, 1);
    play.Tap(UIElement::Chat::Img_ChatColumn_Column);
    play.Type("Hello");
    play.Tap(UIElement::Chat::Btn_ChatColumn_BtnSend);
    play.Sees("Hello");
    Later(200);
    play.Sees("You lead now.");
    play.Back();
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::Home);
    // Opens the screen anew, so that the lead is seen to last beyond the chat that announced it.
    Open();
    play.Tap(Btn_Joined_GuildPanelSet01, 1);
    play.Sees("Disband");
    Look("guild-detail-led");
}

// Who aims high parts with those who never say a word, and says so.
TEST_F(Guilds, MayPartWithThePlayer) {
    play.server.Change([](Sample::Game& game) {
        game.isLively = true;
        Sample::Player& mia = game.players.front();
        Sample::GuildDeeds& deeds = Sample::GetDeeds(mia, 1);
        // Starts from the guild as it is and changes only the two values below it, so the name and
        // all else stay the same.
        deeds.data = Sample::GetGuild(mia, 1).data;
        deeds.data.present = true;
        deeds.data.event_type = 2;
        deeds.data.play_style_type = 4;
        // Thirty days of membership without a word. Both times are the same, so nothing lies
        // between her joining and the silence.
        deeds.joinedAt = deeds.heardUntil = Clock::UnixSeconds() - 30 * 86400;
    });
    Open();
    play.Tap(Btn_GuildPanelSet01_ChatSet, 0);
    play.Sees("are you still with us?");
    Look("guild-chat-warning");
    // Two minutes after the warning she must still be a member. The day added below makes 86,520
    // seconds in all, which is past the time she had.
    Later(120);
    play.Wait(3);
    EXPECT_FALSE(play.Shows("You are no longer a member")) << "they have a day to answer";
    Later(86400);
    play.Sees("You are no longer a member of The Lamplighters");
    Look("guild-chat-dismissed");
    play.Tap("Close");
    // This letter belongs to the list of a player without a guild, so it shows that the screen has
    // noticed the loss too.
    play.Sees("Eleven guilds wrote.");
    Look("guild-top-alone");
}

// Also when nobody is in the chat to be told.
TEST_F(Guilds, KnowBetterWhoBelongsToThem) {
    Open();
    // Comes after Open on purpose: the client has already listed the guild, and only going into
    // the chat can tell it that she is no longer in it.
    play.server.Change([](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).joinedAt = 0; });
    play.Tap(Btn_GuildPanelSet01_BtnChat, 0);
    play.Sees("You are no longer a member of The Lamplighters.");
    play.Tap("Close");
    play.Sees("Eleven guilds wrote.");
}

// One board for all who are impatient, and none for those who have left.
TEST_F(Guilds, ShowTheirMissionsOnce) {
    Open();
    {
        // Holds the board back while the player presses Back. The button's answer is let go when
        // the block ends.
        Sample::Hold late(play.server, "/api/guild/missionboard");
        play.Tap(Btn_Menu_BtnRODMission);
        play.Until([&] { return late.HasCome(); });
        play.Back();
        play.Frames(30);
    }
    // Going back while the answer was on its way has not called the board off; it still comes,
    // once.
    play.Sees("Fell 20 Morva together.");
    Look("guild-missions");
    play.Back();
    play.Wait(1);
    // A single Back must be enough. If a second board had been opened, its text would still be
    // here.
    play.SeesNot("Fell 20 Morva together.");
    // Shows that the screen takes taps again after the board has gone.
    play.Tap("Find a Guild");
    play.Sees("Guild ID");
}

TEST_F(Guilds, OpenAlsoWhenTheServerRefuses) {
    play.server.Change([](Sample::Game& game) {
        // Only the list of her guilds is refused. The screen must open all the same and, once the
        // message is closed, show the guild the client already knew.
        game.On<ApiGuildParticipatinglist>([](Sample::Player*, auto&) { Sample::Refuse(7, "The hall is being swept."); });
    });
    Open();
    play.Sees("The hall is being swept.");
    play.Tap("Close");
    play.Sees("The Lamplighters");
}

// From there one looks for a guild, by any name.
TEST_F(Guilds, AreSoughtFromTheGuildWar) {
    // Must be set before the screen opens. It then begins with the search dialog, which is why
    // nothing here taps the button for it.
    Global::localData().dataGranWars->isFromGransTransition = true;
    Open();
    play.Tap(Wanted::Img_Dialog_InputField);
    play.Type("Admin\U0001F600 & Friends");
    // The emoji is dropped and the rest is cut after nine characters, so that Friends keeps only
    // its first letter. The word that is refused when founding a guild is allowed here, as one
    // only looks for it.
    play.Sees("Admin & F|");
    play.Tap(Wanted::Btn_Dialog_BtnDECIDE);
    play.Sees("No guild is like that.");
}

TEST_F(Guilds, ShareFragments) {
    Open();
    {
        // While the list is held back, the screen may not claim that nobody needs anything.
        Sample::Hold late(play.server, "/api/symbol/otherrecruit");
        play.Tap("Share Fragments");
        play.Until([&] { return late.HasCome(); });
        EXPECT_FALSE(play.Shows("Nobody needs any")) << "is not known yet";
    }
    play.Sees("Last Word Fragment");
    Look("guild-donation");
    play.Tap(Donation::Btn_Btnset_ButtonPlus5Set, 0);
    // Five were asked for, but no more than three can be given.
    EXPECT_EQ(play.Text(Donation::TxtLabel_Progress_TextFragmentNum, 0), "3/3");
    // At three, one more changes nothing, and one less makes two. Had the count gone on to four,
    // three would be left here.
    play.Tap(Donation::Btn_Btnset_ButtonPlus1Set, 0);
    play.Tap(Donation::Btn_Btnset_ButtonMinus1Set, 0);
    EXPECT_EQ(play.Text(Donation::TxtLabel_Btnset_TextSelectNum, 0), "2");
    play.Tap(Donation::Btn_Assignmenpanelset01_BtnAssignment, 0);
    play.Sees("Somebody will be glad of them.");
    EXPECT_EQ(play.Text(Donation::TxtLabel_Star5_TextNum), "0/2");
    // The two that were given now count as progress, one short of the three that are wanted.
    EXPECT_EQ(play.Text(Donation::TxtLabel_Progress_TextFragmentNum, 0), "2/3");
    play.Tap("Close");
    play.Sees("+");
    play.Wait(0.4f);
    play.Picture("guild-medals-won");
    play.Hold(Donation::Node_Assignmenpanelset01_ItemIconPos, 1, 0);
    Look("guild-fragment-held");
    play.Back();
    // Looks for a weapon that can be asked for in fragments and that the client does not yet know.
    const auto stranger = std::ranges::find_if(Accessor::Symbol, [](const SYMBOL& symbol) {
        return symbol.fragment && Data::Symbol(symbol.uid).symbolType() == Data::SymbolType::Weapon &&
               !std::ranges::count(GlobalData::Instance().known_symbol_id_list, symbol.uid);
    });
    GlobalData::Instance().known_symbol_id_list = {stranger->uid};  // no longer one, since a moment ago
    // The server has to know the symbol as well, or it and the client would disagree about what
    // may be asked for.
    play.server.Change([&](Sample::Game& game) { game.players.front().state.known_symbol_id_list.push_back(stranger->uid); });
    play.Tap("Ask for Fragments");
    play.Sees("Fragments needed");
    play.Sees(Data::Symbol(stranger->uid).name());
    Look("guild-recruit");
    play.Hold(UIElement::GuildManagerRecruitmentSymbol::Node_ItemPanelSet_IconPos, 1, 0);
    Look("guild-symbol-held");
    // Colour marks in the description must be turned into colour and not be shown as letters.
    play.SeesNot("<color");
    play.Back();
    play.Tap(UIElement::GuildManagerRecruitmentSymbol::Node_ItemPanelSet_IconPos, 0);
    play.Sees("Requests left: 3");
    Look("guild-recruit-confirm");
    play.Tap("Ask");
    play.Wait(0.5f);
    play.Tap("Asked For");
    play.Sees("Until");
    Look("guild-recruiting");
    // The clock goes from ten in the morning to six in the evening, when the fragments asked for
    // are waiting among the presents.
    Later(8 * 3600);
    play.Back();
    play.GoTo(SCENES::PresentBox);
    play.Sees("Your guild found them for you.");
    Look("guild-fragments-come");
}

TEST_F(Guilds, KeepTheListWhereAGiftWasRefused) {
    play.server.Change([](Sample::Game& game) {
        // Refuses whatever is given, with the error for too large a number, so the outcome does
        // not depend on how many are chosen.
        game.On<ApiSymbolTransfer>([](Sample::Player*, const ApiSymbolTransfer::Request&, ApiSymbolTransfer::Response&) {
            Sample::Refuse(ApiSymbolTransfer::ERROR_RECRUIT_NUM_LIMIT, "That is too much.");
        });
    });
    Open();
    play.Tap("Share Fragments");
    play.Tap("Souls");
    play.Tap(Donation::Btn_Btnset_ButtonPlus1Set, 0);
    // Kept before giving, so that the first row can be compared afterwards. A refused gift must
    // neither take the row away nor move another into its place.
    const std::string wanted = play.Text(Donation::Txt_Assignmenpanelset01_TextFragmentName, 0);
    play.Tap(Donation::Btn_Assignmenpanelset01_BtnAssignment, 0);
    play.Sees("That is too much.");
    play.Tap("Close");
    play.Wait(0.5f);
    EXPECT_EQ(play.Text(Donation::Txt_Assignmenpanelset01_TextFragmentName, 0), wanted);
}

TEST_F(Guilds, SayWhatTheyNeed) {
    // Without this the guild's people would not speak, and there would be no request to answer in
    // the chat.
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    Open();
    play.Tap(Btn_GuildPanelSet01_BtnChat, 0);
    play.Sees("Send");
    play.Tap(UIElement::Chat::Tog_TabSet_ToggleTab01);
    play.Sees("needs fragments that you have.");
    Look("guild-chat-share");
    // Leads from the message in the chat to the page for giving, where the same fragment is named
    // as when one goes there from the guild screen.
    play.Tap("Give");
    play.Tap("Confirm");
    play.Sees("Last Word Fragment");
}

// Asks the function alone and never opens the guild screen. A line holds 26 characters, a break
// goes between words where it can, and what does not fit into three lines is dropped.
TEST_F(Guilds, KeepTheirIntroductionInThreeLines) {
    // Sixty letters without a space fall into 26, 26 and 8; the third line is then in use, so the
    // b after the break is lost. Exactly 26 stay whole. In the sentence about the lamp, 23
    // characters fit and the next word would make 28, so it goes down. In the last one, 22 fit and
    // the next word, with its exclamation mark, would make 27, one too many.
    for (auto [typed, kept] : std::vector<std::pair<std::string, std::string>>{
             {std::string(60, 'a') + "\nb", std::string(26, 'a') + "\n" + std::string(26, 'a') + "\n" + std::string(8, 'a')},
             {std::string(26, 'a'), std::string(26, 'a')},
             {"a\nb\nc\nd", "a\nb\nc"},
             {"We keep the lamp on the hill lit.", "We keep the lamp on the\nhill lit."},
             {"Twenty-six letters, oh yes! And more.", "Twenty-six letters, oh\nyes! And more."},
             {"", ""},
         })
        EXPECT_EQ(GuildSettingsPanel::FormText(typed), kept) << typed;
}
