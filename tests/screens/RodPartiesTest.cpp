// What the players of a guild bring to its league: parties for attack and defence, and the flags that they carry.
#include "Play.h"
#include "core/Global.h"
#include "core/Json.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/GlobalData.h"
#include "net/api/Rod.h"
#include "scenes/RodSelectParty.h"
#include "scenes/SelectBonusFlag.h"
#include "screens/rod/RodInfo.h"
#include "screens/rod/RodSelectPartySceneScript.h"
#include "screens/rod/SelectBonusFlagSceneScript.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"

using namespace Orvane;
using namespace UIElement::RodSelectParty;

// Checks what the attack and defence parties of a league may hold, and what the server hears of
// it. The first two tests look at the pair of flags, once as a plain value and once through its
// dialog. The others share a fixture that opens the party screen over a blank one, collects its
// partyset requests and answers them itself. The party numbers live in the GlobalData session,
// where the tests write them and read back what the screen made of them.
TEST(BonusFlagPair, NeverNamesAFlagTwice) {
    const std::vector<uint32_t> flags = {1, 2, 3};
    struct Case {
        BonusFlagPair before;
        uint32_t flag;
        bool isAttack;
        BonusFlagPair after;
    };
    // A flag taken from the other side is swapped: {1, 2} with 2 for attack gives {2, 1}. An old
    // flag that is not on offer, such as 9 or 0, cannot be handed over, so the other side gets the
    // first free one instead: {9, 1} with 1 for attack leaves 2 for defence.
    for (const auto& [before, flag, isAttack, after] : std::vector<Case>{{{1, 2}, 3, true, {3, 2}},
                                                                         {{1, 2}, 2, true, {2, 1}},
                                                                         {{1, 2}, 1, false, {2, 1}},
                                                                         {{1, 2}, 1, true, {1, 2}},
                                                                         {{9, 1}, 1, true, {1, 2}},  // 9 went with the last league
                                                                         {{0, 2}, 2, true, {2, 1}}}) {
        // Choose changes the pair in place and the case is const, so it works on a copy.
        BonusFlagPair pair = before;
        pair.Choose(flag, isAttack, flags);
        EXPECT_EQ(std::pair(pair.attack, pair.defence), std::pair(after.attack, after.defence)) << before.attack << before.defence << flag;
    }
}

TEST(SelectBonusFlag, GivesEachPartyItsOwn) {
    using Flags = SelectBonusFlagSceneScript;
    Play play{{"Blank"}};
    play.ComeHome();
    RodInfo info;
    info.eventInfo.event_id = 1;
    // The largest signed 32-bit number, so that the change date still lies ahead.
    info.eventInfo.bonus_change_date = 0x7fffffff;
    info.partyInfo.attack_party_bonus = 1;
    info.partyInfo.defense_party_bonus = 2;
    BonusFlagPair chosen;
    Flags::OpenDialog(info, Flags::State::AttackSelect, [&](BonusFlagPair pair) { chosen = pair; });
    play.Sees("Choose Bonus Flag");
    play.Sees("The flags change when the time is up.");
    play.Wait(0.5f);
    play.Picture("flags");
    // Copies count from 0, so this is flag 2, which defence holds: attack takes it and defence
    // gets 1 in return.
    play.Tap(UIElement::SelectBonusFlag::Btn_Content_Flag, 1);
    play.Wait(0.3f);
    play.Picture("flags-exchanged");
    play.Back();
    play.Wait(0.5f);
    EXPECT_EQ(std::pair(chosen.attack, chosen.defence), std::pair(2u, 1u));

    // Kept from the first opening and compared a single frame after the second, so the term has to
    // stand there at once and not only after a later update.
    const std::string term = play.Text(UIElement::SelectBonusFlag::TxtLabel_Dialog_TextTerm);
    Flags::OpenDialog(info, Flags::State::View);
    play.Frame();
    EXPECT_EQ(play.Text(UIElement::SelectBonusFlag::TxtLabel_Dialog_TextTerm), term);
    play.Sees("Bonus Flags");
    play.Wait(0.5f);
    play.Picture("flags-view");
}

namespace {

struct RodSelectParty : testing::Test {
    Play play{{"Blank"}};
    RodInfo info;
    std::vector<ApiRodPartyset::Request> sent;
    bool isRefused = false;
    Ref<RodSelectPartySceneScript> screen;

    RodSelectParty() {
        play.ComeHome();
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path != "/api/rod/partyset") return std::nullopt;
            sent.push_back(JsonMapper::ToObject<ApiRodPartyset::Request>(body).value());
            // A refusal also comes as HTTP 200; only the codes in the body tell it apart.
            return std::pair(200, isRefused ? R"({"result_code":"3","control_code":3})" : R"({"result_code":"0"})");
        };
        // Attack starts with flag 1 and defence with 3, on which the choice of flags further down
        // relies.
        info.partyInfo = {0, 0, 1, 3, true};
        info.eventInfo.event_id = 1;
        play.GoTo(SCENES::Blank);
    }
    // The handler holds the address of this fixture, and play, declared first, is destroyed after
    // sent. Without the reset, a late request could write into a vector that is gone.
    ~RodSelectParty() override { play.server.interrupt = {}; }

    void Open(int attack, int defence) {
        GlobalData::Instance().using_party_number_rod_attack = attack;
        GlobalData::Instance().using_party_number_rod_defence = defence;
        // The screen stays empty until this callback has run, so the numbers must be in the
        // session before it opens.
        Borrow<RodSelectPartySceneScript>(SCENES::RodSelectParty, Owner::Nobody(), [this](RodSelectPartySceneScript& opened) {
            screen = Ref(&opened);
            opened.Open(info);
        });
        ASSERT_TRUE(play.Until([this] { return bool(screen); }));
        play.Wait(1);
    }
};

}  // namespace

TEST_F(RodSelectParty, NeverAttacksWithTheDefenders) {
    GlobalData& session = GlobalData::Instance();
    const int last = int(Global::localData().parties.size());
    // Party numbers count from 1, so neither 0 nor 99 names a party here, and the screen replaces
    // both with the first two.
    Open(0, 99);  // as a new player, or after a change of the rules
    EXPECT_EQ(std::pair(session.using_party_number_rod_attack, session.using_party_number_rod_defence), std::pair(1, 2));
    struct Step {
        int attack, defence;
        uint64_t arrow;
        int next;
    };
    // The arrows wrap around and skip the party of the other side. With five parties, right from 5
    // reaches 1, which defends, and goes on to 2; left from 1 reaches 5, also taken, and stops at
    // 4; left from 2 passes 1 and ends at 5.
    for (const auto& [attack, defence, arrow, next] : {Step{last, 1, Btn_PartyNameSet_IconArrowR, 2},
                                                       {1, last, Btn_PartyNameSet_IconArrowL, last - 1},
                                                       {2, 1, Btn_PartyNameSet_IconArrowL, last}}) {
        session.using_party_number_rod_attack = attack;
        session.using_party_number_rod_defence = defence;
        play.Tap(arrow);
        play.Wait(0.6f);
        EXPECT_EQ(session.using_party_number_rod_attack, next);
    }
    session.using_party_number_rod_attack = 1;
    session.using_party_number_rod_defence = 2;
    Global::localData().parties[1]->sides[1] = Global::localData().parties[0]->sides[1];  // all of chaos defends
    // Defence moves from 2 to 3 and then back to 2, which now has the same chaos side as party 1,
    // the attacker. Only the way back may bring the message.
    play.Tap(Btn_PartyNameSet_IconArrowR_1);
    play.Wait(0.6f);
    play.SeesNot("Each side needs");
    play.Tap(Btn_PartyNameSet_IconArrowL_1);
    play.Wait(0.6f);
    play.Sees("Each side needs");
    play.Picture("select-blocked");
}

TEST_F(RodSelectParty, TellsTheServerWhatWasChosen) {
    Open(1, 2);
    play.Tap(Btn_PartyPanel_BtnChange);
    play.Wait(0.1f);
    play.Reply();
    // ASSERT rather than EXPECT, since the next line reads sent[0].
    ASSERT_EQ(sent.size(), 1u) << "at once";
    EXPECT_EQ(std::pair(sent[0].attack_party_start_side_priority, sent[0].defense_party_start_side_priority), std::pair(2, 1));
    play.Wait(0.6f);

    // Defence asks for flag 1, which attack holds. Attack cannot have 3 in exchange, so it gets 2.
    play.Tap(Btn_PartyPanel_BtnFlag_1);
    play.Wait(0.5f);
    play.Tap(UIElement::SelectBonusFlag::Btn_Content_Flag, 0);
    play.Back();
    play.Wait(0.5f);
    play.Reply();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(std::pair(sent[1].update_party_info.attack_party_bonus, sent[1].update_party_info.defense_party_bonus), std::pair(2u, 1u))
        << "3 has gone";

    // From 1 the arrow passes 2, which defends, and stops at 3. This change is not sent until the
    // screen closes, and the second Close must not send it again.
    play.Tap(Btn_PartyNameSet_IconArrowR);
    play.Wait(0.6f);
    EXPECT_EQ(sent.size(), 2u);
    screen->Close();  // whichever way the player goes
    screen->Close();
    play.Wait(0.1f);
    play.Reply();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(sent[2].update_party_info.attack_party_number, 3);

    isRefused = true;
    std::optional<bool> answer;
    screen->Save(Owner::Nobody(), [&](bool isSaved) { answer = isSaved; });
    play.Tap("Confirm");
    // An empty optional does not equal false, so this waits until the callback has really reported
    // the failure.
    EXPECT_TRUE(play.Until([&] { return answer == false; })) << "and the player can go on";
}
