// The league's parties of a guild: all of them, one more closely, and the order in which they defend.
#include "scenes/RodGuildParty.h"
#include "RodMatch.h"
#include "core/Global.h"
#include "core/Json.h"
#include "data/PlayerStatus.h"
#include "screens/rod/RodDefenceOrder.h"
#include "screens/rod/RodGuildPartySceneScript.h"

using namespace Orvane;
using namespace UIElement::RodGuildParty;
using Screen = RodGuildPartySceneScript;

// Those with priority 0 have no place in the line and stand behind it, the stronger first: D with
// 900 before E with 500.
TEST(RodDefenceOrder, MovesOneAndKeepsTheOthersInLine) {
    Data::RodMembers members;
    for (auto [priority, strength] : {std::pair{1, 100}, {2, 300}, {3, 200}, {0, 900}, {0, 500}}) {
        NwoRodGuildMember& member = *members.emplace_back(std::make_shared<NwoRodGuildMember>());
        // The new member is already counted in size(), hence the - 1: the first is A.
        member.user_name = std::string(1, char('A' + members.size() - 1));
        member.defense_priority = priority;
        member.defense_party = NwoRodParty();
        member.defense_party.strength_value = uint32_t(strength);
    }
    RodDefenceOrder order(members);
    auto tell = [&] {
        std::string all;
        for (const auto& [member, priority] : order.places) all += std::string(member->user_name) + std::to_string(priority) + " ";
        return all;
    };
    // Asked anew before each move, because the places shift. A name that is not there would give
    // the size, which is no valid place.
    auto find = [&](std::string_view name) {
        return size_t(std::ranges::find(order.places, name, [](const auto& place) { return std::string_view(place.member->user_name); }) -
                      order.places.begin());
    };
    EXPECT_EQ(tell(), "A1 B2 C3 D0 E0 ");
    order.Raise(find("A"));
    order.Lower(find("C"));
    EXPECT_EQ(tell(), "A1 B2 C3 D0 E0 ") << "there is nowhere to go";
    // D had no place and gets the next free one, 4, at the end of the line.
    order.Lower(find("D"));
    EXPECT_EQ(tell(), "A1 B2 C3 D4 E0 ");
    order.Raise(find("D"));
    // D has changed places with C and stands third. When A leaves, the others close up to 1, 2 and
    // 3, and A with its 100 goes behind E with 500.
    order.Reset(find("A"));
    EXPECT_EQ(tell(), "B1 D2 C3 E0 A0 ");
}

namespace {

// Answers the league's requests itself, while others go on to the server. asked keeps their paths
// and order the last order that was sent. A test sets isLeader before Open, when the guild is
// asked for, and isRefused before it sends an order.
struct RodGuildParty : testing::Test {
    Play play{{"Blank"}};
    std::vector<std::string> asked;
    std::optional<ApiRodDefensepriority::Request> order;
    bool isRefused = false, isLeader = true;
    int closed = 0;

    NwoRodGuild MakeGuild() const {
        constexpr const char* Names[] = {"Mia", "Wren", "Marrow", "Lark", "Sorrel", "Fenn"};
        NwoRodGuild guild;
        guild.guild_info = NwoRodGuildInfo();
        // Without the lead, it belongs to 901, who is Wren.
        guild.guild_info.leader_id = isLeader ? int32_t(GlobalData::Instance().user_data.profile_id) : 901;
        guild.reward_boost_value = 35;
        guild.guild_member_list = List<NwoRodGuildMember>(std::vector<NwoRodGuildMember>{});
        for (int i = 0; i < 6; ++i) {
            NwoRodGuildMember& member = guild.guild_member_list.emplace_back();
            // The first member is the player; the others are 901 to 905.
            member.user_id = i ? uint32_t(900 + i) : GlobalData::Instance().user_data.profile_id;
            member.user_name = Names[i];
            member.user_rank = 20 + i;
            member.avator_character_id = 10000300;
            // Fenn has no attack party, and Sorrel's defence below lacks its chaos side, so
            // neither list has six whole parties. Attack falls from 9000 while defence rises from
            // 4000, so the two lists differ in order.
            if (i != 5) member.attack_party = RodMatch::MakeParty(uint32_t(9000 - 1000 * i), i);
            member.defense_party = RodMatch::MakeParty(uint32_t(4000 + 1000 * i), i + 3, 40);
            if (i == 4) member.defense_party.chaos = List<NwoRodPartyMember>(std::vector<NwoRodPartyMember>{});
            member.defense_priority = i < 3 ? i + 1 : 0;
            (i % 2 ? member.valid_reward_boost_value : member.invalid_reward_boost_value) = 5 * i;
        }
        return guild;
    }

    RodGuildParty() {
        play.ComeHome();
        play.GoTo(SCENES::Blank);
        Global::playerStatus()->boostInfoList = {};  // whatever campaign there is today
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (!path.starts_with("/api/rod/")) return std::nullopt;
            asked.push_back(path);
            if (path == "/api/rod/defensepriority") {
                order = JsonMapper::ToObject<ApiRodDefensepriority::Request>(body);
                return std::pair(200, isRefused ? R"({"result_code":"1","control_code":3})" : R"({"result_code":"0"})");
            }
            // Made anew for each answer and with the same priorities as ever: an order that was
            // sent does not find its way into it.
            ApiRodGuildinfo::Replace reply;
            reply.guild = MakeGuild();
            return std::pair(200, R"({"result_code":"0","replace":)" + JsonMapper::ToJson(reply) + "}");
        };
    }
    // The handler holds this, and play is destroyed after the members that the handler writes to,
    // so it is taken away first.
    ~RodGuildParty() override { play.server.interrupt = {}; }

    void Open() {
        RodInfo info;
        info.eventInfo = NwoRodEventInfo();
        // The latest second that fits, so that the event is not over whatever the clock says.
        info.eventInfo.end_date = 0x7fffffff;
        info.specialCharacterIds = List<uint32_t>(std::vector<uint32_t>{100003, 100007});
        Screen::OpenGuildParty(info, Owner::Nobody(), [this] { ++closed; });
        play.Until([] { return Screen::IsOpened(); });
        play.Wait(1);
    }
};

}  // namespace

TEST_F(RodGuildParty, ShowsAllAndOneMoreClosely) {
    Open();
    play.Picture("guild");
    play.Sees("5/5");
    play.Sees("5/6");
    play.Sees("+3%");
    play.Tap(Btn_PartySetL_BtnPaid);
    play.Wait(0.5f);
    play.Picture("guild-boost");
    play.Back();
    play.Wait(0.5f);
    play.Tap(Btn_uiRODPartySet01_Btni, 0);
    // Comes when the first tap has already chosen a party; the 9,000 below belongs to Mia, the
    // first.
    play.Tap(Btn_uiRODPartySet01_Btni, 1);  // too late
    play.Wait(1.5f);
    play.Picture("guild-detail");
    play.Sees("9,000");
    EXPECT_TRUE(Screen::GoBack());
    play.Wait(0.5f);
    play.Sees("Defence Order");
    // The first GoBack has left the closer view. On the list itself it has nothing to do and says
    // so, and the screen has to be closed by CloseGuildParty.
    EXPECT_FALSE(Screen::GoBack());
    Screen::CloseGuildParty();
    play.Wait(0.5f);
    EXPECT_EQ(closed, 1);
    // The closer view asks for nothing more, as the parties came with the guild.
    EXPECT_EQ(asked.size(), 1u);

    auto member = std::make_shared<NwoRodGuildMember>(MakeGuild().guild_member_list[1]);
    member->defense_party.law[1].filtering_status = 1;
    member->defense_party.law[1].character_element = 2;
    member->defense_party.law[0].filtering_status = 6;
    member->defense_party.filtering_status = 2;
    // Opened by itself, the closer view has no list behind it, so GoBack closes the whole screen
    // and calls back, unlike above.
    Screen::OpenPartyInfo({member, false, true}, Owner::Nobody(), [this] { ++closed; });
    play.Wait(1.5f);
    play.Picture("guild-opponent");
    play.Sees("Growth");
    EXPECT_TRUE(Screen::GoBack());
    play.Wait(0.5f);
    EXPECT_EQ(closed, 2);
    EXPECT_FALSE(Screen::IsOpened());
}

TEST_F(RodGuildParty, LetsTheLeaderOrderTheDefence) {
    Open();
    play.Tap(Btn_PartySetR_BtnPriority);
    play.Wait(1);
    play.Picture("guild-order");
    isRefused = true;
    play.Tap(Btn_Panelpriority_BtnDOWN, 2);
    play.Tap(Btn_Panelpriority_BtnRESET, 0);
    play.Tap(Btn_uiRODDialogPriority01_BtnDECIDE);
    play.Tap("Confirm");
    play.Wait(0.5f);
    EXPECT_TRUE(Screen::GoBack());
    play.Wait(1);
    play.Tap(Btn_PartySetR_BtnPriority);
    play.Wait(1);
    // 2000 is the first line of the order. The refused change must not be left in it when it is
    // opened again.
    EXPECT_EQ(play.Text(Txt_uiRODPartySet01_TextName, 2000), "Mia") << "as it was";
    isRefused = false;
    // The refused order was kept as well, and without this the wait below would end before the new
    // one is sent.
    order.reset();
    play.Tap(Btn_Panelpriority_BtnDOWN, 0);  // Mia and Wren
    play.Wait(0.2f);
    play.Tap(Btn_uiRODDialogPriority01_BtnDECIDE);
    ASSERT_TRUE(play.Until([&] { return order.has_value(); })) << play.Screen();
    play.Wait(1);
    // All six are sent, also those without a place, and in their new order: 901 is Wren, who has
    // gone up past Mia.
    ASSERT_EQ(order->defense_priority_list.size(), 6u);
    EXPECT_EQ(order->defense_priority_list[0].user_id, 901u);
    play.Sees("Attack Parties");
    play.Tap(Btn_PartySetR_BtnPriority);
    play.Wait(1);
    EXPECT_EQ(play.Text(Txt_uiRODPartySet01_TextName, 2000), "Wren") << "as it was saved";
}

TEST_F(RodGuildParty, TellsMembersWhoseTaskTheOrderIs) {
    isLeader = false;
    Open();
    play.Tap(Btn_PartySetR_BtnPriority);
    play.Sees("Only the guild leader");
}
