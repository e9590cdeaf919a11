// The way into a battle of the guild league, and what is seen when it is over.
#include "Play.h"
#include "battle/SampleBattles.h"
#include "core/SceneController.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/api/Rod.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconSet.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/RodBattleResult.h"
#include "scenes/RodPreBattle.h"
#include "screens/rod/RodBattleResultSceneScript.h"
#include "screens/rod/RodPreBattleSceneScript.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;

namespace {

// Stops the clock and takes away the common menus, as they are absent in a battle, before each
// test opens its screen. Member makes either side of a match, and PartyOf comes from
// SampleBattles.
struct RodBattle : testing::Test, Battle::SampleBattles {
    void SetUp() override {
        Clock::StopAt(1'800'000'000);
        play.ComeHome();
        Global::sceneController().UnloadOutGameCommon();
        play.Wait(0.5f);
    }

    // Attack and defence are the same party, with one unit at 900 hp and one at 0. It goes through
    // ReadRodMembers, so the screens get members in the form that a list from the server is turned
    // into.
    Data::RodMember Member(uint32_t id, const char* name, uint32_t strength) {
        NwoRodGuildMember member;
        member.user_id = id;
        member.user_name = name;
        member.avator_character_id = 10000300;
        member.remaining_attack_count = 2;
        NwoRodParty party = PartyOf<NwoRodParty, NwoRodPartyMember>(40);
        party.strength_value = strength;
        party.start_side_priority = 1;
        party.law[1].hp = 900;
        party.chaos[2].hp = 0;
        member.attack_party = member.defense_party = party;
        return Data::ReadRodMembers(List<NwoRodGuildMember>{member}).at(0);
    }

    Play play;
};

TEST_F(RodBattle, BeginsFromBothParties) {
    using namespace UIElement::RodPreBattle;
    constexpr uint64_t Accept = UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE,
                       Decline = UIElement::ConfirmationDialog::Btn_Dialog_BtnRETURN;
    const int64_t now = Clock::UnixSeconds();
    bool isClosed = false;
    // The player's strength is always 1000, so rival decides how the two compare, and left is the
    // number of seconds until the phase ends. isClosed is never set back and tells of the first
    // closing alone.
    auto open = [&](uint32_t rival, int64_t left, bool isMock = false) {
        RodPreBattleSceneScript::Open(
            {.player = Member(7, "Mia", 1000), .enemy = Member(42, "Wren", rival), .phaseEnd = now + left, .isMock = isMock},
            Owner::Nobody(), [&] { isClosed = true; });
        play.Sees("Wren");
    };
    // Just on both borders: 2000 is twice the player's 1000, and 3540 seconds are 59 minutes. The
    // second opening lies one point and one second below, at 1999 and 3539, and is asked something
    // else.
    open(2000, 3540);
    play.Wait(0.5f);
    play.Picture("prebattle");
    play.Tap(Btn_uiRODBattleStandby01_BtnBattleStart);
    play.Sees("much stronger");
    play.Sees("60 minutes");
    play.Picture("prebattle-question");
    play.Tap(Decline);
    EXPECT_TRUE(RodPreBattleSceneScript::GoBack());
    EXPECT_TRUE(play.Until([&] { return isClosed; }));
    // Nothing is open any more, so there is nothing to go back from.
    EXPECT_FALSE(RodPreBattleSceneScript::GoBack());

    open(1999, 3539);
    // Changes the side that begins. Member set it to 1, and the request below has to carry 2.
    play.Tap(Btn_uiRODBattleStandby01_BtnChangeset);
    play.Tap(Btn_uiRODBattleStandby01_BtnBattleStart);
    play.Sees("before the battle phase ends");
    play.SeesNot("much stronger");
    std::string sent;
    // Refuses the start of the battle and keeps what was sent; an empty optional leaves any other
    // path to the server. Both returns spell out the same type, as a lambda without a declared
    // return type needs.
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path != "/api/rod/battlestart") return std::optional<std::pair<int, std::string>>();
        sent = body;
        return std::optional(std::pair(200, std::string(R"({"result_code":"2","control_code":3})")));
    };
    play.Tap(Accept);
    play.Sees("already attacking");
    EXPECT_NE(sent.find(R"("target_user_id":42,"start_side_priority":2)"), sent.npos) << sent;
    // A start that was refused must leave no battle behind to be resumed.
    EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::Invalid);
    play.Tap("Close");
    play.Tap(Btn_uiRODBattleStandby01_BtnBattleStart);  // it can be tried again
    play.Tap(Decline);
    // The first GoBack closes the league's screen and the second the mock one. The mock battle
    // begins with Law, as Member has it, and must not overwrite the Chaos that was chosen before
    // for the league.
    for (const bool isMock : {true, false}) {
        EXPECT_TRUE(RodPreBattleSceneScript::GoBack());
        play.Wait(0.5f);
        open(1999, 3539, isMock);
        EXPECT_EQ(play.Text(TxtLabel_FrontSet_TextPower), isMock ? "Law" : "Chaos") << "as it was chosen for the league";
    }
}

TEST_F(RodBattle, EndsWithWhatItWasWorth) {
    using namespace UIElement::RodBattleResult;
    // The first of the season's points is the sum of the others: 100 + 100 + 50 + 50 = 300, the
    // total that is awaited below.
    auto finish = std::make_shared<RodFinish>(RodFinish{.defeat_count = 10,
                                                        .defeat_count_add = 2,
                                                        .attack_point = 1200,
                                                        .attack_point_add = 150,
                                                        .reward_num = 5,
                                                        .boost_reward_num = 1,
                                                        .opponent_member_info = *Member(42, "Wren", 8000),
                                                        .season_battle_point_info = NwoRodSeasonPoint{300, 100, 100, 50, 50}});
    auto& battle = *Global::localData().temporary;
    Data::Party party;
    party.ApplyRodParty(finish->opponent_member_info.defense_party);
    const auto units = party.GetAllCharacters();
    // Places 2 and 3 stay empty, and 0 and 1 have fallen, so Law has lost. Of Chaos only place 7
    // has fallen. An initialHp of 0 marks place 0 as fallen before the battle began.
    for (size_t place : {0, 1, 4, 5, 6, 7}) {
        const bool isDead = place < 2 || place == 7;
        units[place]->initialHp = place == 0 ? 0 : -1;
        battle.enemyTeam.push_back({units[place], place < 4 ? ArmyId::Law : ArmyId::Chaos, isDead, isDead ? 0 : 3000, isDead ? 0 : 0.6f});
    }
    battle.rodFinish = finish;
    int ends = 0;
    RodBattleResultSceneScript::Show(Owner::Nobody(), [&] { ++ends; });
    play.Sees("Wren");
    play.Wait(1.5f);
    play.Picture("rodresult");
    const auto& screen = *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RodBattleResult);
    int points = 0;
    // Six enemies were set; without the one at place 0, five are left to give points: 1, 4, 5, 6
    // and 7.
    for (int i = 0; i < 8; ++i) points += bool(screen.GetElement(Img_PartyMemberPoint_Point, i));
    EXPECT_EQ(points, 5);  // of whom two have fallen now; one lay there before
    EXPECT_TRUE(screen.GetElement(AnimGrp_Place_Defeat, 3).GetSceneObject()->IsActive())
        << "nobody stands in the places of a lost side either";
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::RodBattleResult, 5));
    play.Sees("Stats");
    play.Wait(0.5f);
    play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);  // a battle has no menus but for this
    play.SeesNot("Stats");
    play.Tap(Btn_uiRODResult01_BtnNEXT);
    // The total is read only when it has counted to its end and the heading of the page before is
    // gone.
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_SeasonSet_Total) == "300 pt" && !play.Shows("After the match"); }));
    play.Wait(0.5f);
    play.Picture("rodresult-season");
    EXPECT_EQ(ends, 0);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));

    // The dead are the same for both rounds, so the words can differ only by defeat_count_add: 7
    // is not yet complete, 8 is. finish is shared with the battle, so each Show sees the new
    // number.
    for (auto& enemy : battle.enemyTeam) enemy.isDead = true;
    for (const auto& [fallen, mark] : {std::pair(7u, "Beaten"), {8u, "Complete Victory!"}}) {
        finish->defeat_count_add = fallen;
        RodBattleResultSceneScript::Show(Owner::Nobody(), [] {});
        play.Sees(mark);
    }
    play.Wait(1.5f);
    play.Picture("rodresult-complete");
}

}  // namespace
