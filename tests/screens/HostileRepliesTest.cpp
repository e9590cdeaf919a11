// Replies that nobody should send. Whatever they say, the player goes on.
#include "RestlessPlayer.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "sample/Rivals.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/RaidTop.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {

// Drives a whole client through seeded rounds while the network is hostile, then through two fixed
// replies that are valid in form but absurd in content. The seeded tests first bring the player
// somewhere with the hostility not yet raised, then raise it, change scene or begin a battle, and
// let time pass. The fixed ones put an interrupt on the server before the request they want to
// answer.
class HostileReplies : public RestlessPlayer {
protected:
    // Needs the friend selection that PrepareFor leads to. Both settings are saved before the
    // taps, so that the battle finds them when it begins and needs no commands from the test.
    void BeginBattle() {
        using enum Data::LocalSaveKey;
        for (Data::LocalSaveKey key : {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsFastMode_Quest})
            Data::LocalSave::SetBool(key, true);
        play->Tap("Go Alone");
        play->Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    }
};

TEST_F(HostileReplies, StopNoScreen) {
    ForSeeds(2, 200, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            // Home is reached before the hostility goes up, so a failure here is not the work of
            // the replies under test.
            EXPECT_TRUE(ComesHome()) << Story();
            static constexpr uint32_t Screens[] = {SCENES::RaidTop,
                                                   SCENES::RaidPreview,
                                                   SCENES::RaidProgress,
                                                   SCENES::RaidRecord,
                                                   SCENES::RaidRanking,
                                                   SCENES::FriendSelect,
                                                   SCENES::EditParty,
                                                   SCENES::Quest,
                                                   SCENES::Shop,
                                                   SCENES::GachaSelect,
                                                   SCENES::ZenbelRoom,
                                                   SCENES::ZenbelStrengthen,
                                                   SCENES::SymbolBuild,
                                                   SCENES::SymbolCreation,
                                                   SCENES::SymbolSale,
                                                   SCENES::SymbolDisassembly,
                                                   SCENES::PresentBox,
                                                   SCENES::Achievement,
                                                   SCENES::Friend,
                                                   SCENES::CharacterForFriendUse,
                                                   SCENES::CharacterStrengthen,
                                                   SCENES::FateBranch,
                                                   SCENES::CharacterGoodBye,
                                                   SCENES::HomeNavi};
            Global::localData().temporary->SetCurrentSelectedQuestId(72000100);
            network->hostility = 0.5f;
            // Draw includes both of its ends, hence the size less one: 24 screens give the indices
            // 0 to 23.
            Global::transitionController().ChangeScene(Screens[Draw(0, std::size(Screens) - 1)]);
            Wait(3);
        });
    });
}

// Whoever leads a guild sees all of its pages.
TEST_F(HostileReplies, StopNoGuild) {
    ForSeeds(2, 200, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            // Must be set before the player comes home, so that the account is loaded with it. The
            // rank goes into user_data and user_profile alike to keep the two in step.
            play->server.furnish = [](Sample::Player& player, Sample::Gains&) {
                player.state.user_data.rank = player.state.user_profile.rank = 60;
                Sample::GetDeeds(player, 1).leader = player.state.user_data.profile_id;
            };
            EXPECT_TRUE(ComesHome()) << Story();
            network->hostility = 0.5f;
            network->aims = {"/api/guild/", "/api/symbol/", "/api/friend/"};
            Global::transitionController().ChangeScene(SCENES::GuildManager);
            Wait(3);
        });
    });
}

// They begin battles, judge them, and pay for them.
TEST_F(HostileReplies, StopNoBattle) {
    ForSeeds(2, 300, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            PrepareFor(72000100, SCENES::FriendSelect);
            // About half of the rounds name their aims. These leave out /api/quest/start, so a
            // battle can begin although the hostility is 1, and its end meets the bad replies.
            if (Draw(0, 1)) network->aims = {"/api/quest/finish", "/api/quest/retire", "/api/quest/getlist"};
            network->hostility = 1;
            BeginBattle();
            // Anything from no time to 90 seconds, so that rounds stop at different points of a
            // battle.
            Wait(random.RangeF(0, 90));
        });
    });
}

TEST_F(HostileReplies, WithoutEnemiesEndTheBattle) {
    PlayRound(1, [this] {
        PrepareFor(72000100, SCENES::FriendSelect);
        // Answers the start of the quest alone; nullopt leaves other paths to the server. The
        // reply reports success and has two waves: the first holds one enemy, the second is an
        // empty object without an enemy_list.
        play->server.interrupt = [&](const std::string& path, const std::string&) {
            return path == "/api/quest/start"
                       ? std::optional(std::pair(
                             200,
                             R"({"result_code":"0","replace":{"battle_id":5,"battle_wave":[{"enemy_list":[{"enemy_uid":1,"enemy_id":30000100,"enemy_level":1}]},{}]}})"))
                       : std::nullopt;
        };
        BeginBattle();
        play->Sees("To Title");
    });
}

// A row costs 88 KB, so a million of them would cost some 90 GB.
TEST_F(HostileReplies, EndWhereNobodyScrolls) {
    // At 88 KB a row, building all of them would take about 264 MB, which a test can still survive
    // if it fails.
    constexpr int Giants = 3000;
    std::string list;
    for (int i = 0; i < Giants; ++i) list += R"(,{"morva_id":5,"end_date":1800003600,"detail_info":{"level":1}})";
    PlayRound(1, [&] {
        EXPECT_TRUE(ComesHome()) << Story();
        play->server.interrupt = [&](const std::string& path, const std::string&) {
            // Each entry was added with a comma in front, so substr(1) drops the first one. It
            // would throw on an empty list, so Giants must be at least 1.
            return path == "/api/raid/geteventinfo"
                       ? std::optional(std::pair(200, R"({"result_code":"0","replace":{"normal_morva_list":[)" + list.substr(1) + "]}}"))
                       : std::nullopt;
        };
        Global::transitionController().ChangeScene(SCENES::RaidTop);
        play->IsAt(SCENES::RaidTop);
        auto hasRow = [](int row) {
            return bool(UIElementGlobalManager::Instance().GetDuplicateElement(UIElement::RaidTop::Btn_Content_Plate, row));
        };
        // Shows that the list has arrived. Without it, the next check would pass on an empty
        // screen too.
        EXPECT_TRUE(hasRow(0));
        EXPECT_FALSE(hasRow(Giants - 1));
    });
}

}  // namespace Orvane
