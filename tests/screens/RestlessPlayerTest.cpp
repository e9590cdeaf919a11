// Players who tap, drag, hold, type and go back at random, on a bad network, and whose phone sleeps meanwhile. The
// game must live through all of it, and then bring them home like anybody else.
#include "RestlessPlayer.h"
#include "Challenge.h"

#include "battle/BattleSave.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Device.h"
#include "net/records/Quest.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Player.h"
#include "sample/Rivals.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Starts rounds of random play from many different places in the game. Each test hands PlayRound a
// seed and a callback, and the callback arranges the state in which the round begins. What the
// server gives the player is set before PrepareFor or ComesHome enters the game. Some tests come
// home first, change the local data or the save, and only then call the transition or restart that
// depends on it. Draw varies the details from round to round.
TEST_F(RestlessPlayer, StartsAnew) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [] {}); });
}

// Wherever the opening is left, it goes on, and it ends.
TEST_F(RestlessPlayer, IsNewHere) {
    ForSeeds(2, 120, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.beginning = Sample::Server::Beginning::Tutorial;
            // The argument changes from round to round and the result is dropped, unlike in
            // IsAtHome, so a round that has not come home by then goes on from where it is.
            ComesHome(Draw(0, 60));
        });
    });
}

TEST_F(RestlessPlayer, IsAtHome) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [this] { EXPECT_TRUE(ComesHome()) << Story(); }); });
}

TEST_F(RestlessPlayer, ChoosesAMorva) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { Draw(0, 1) ? PrepareFor(0, SCENES::RaidChange) : PrepareFor(60000901, SCENES::QuestMorvaMemberSelect); });
    });
}

TEST_F(RestlessPlayer, RestsAtTheCamp) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            constexpr uint32_t Rooms[] = {SCENES::Camp, SCENES::CampOption, SCENES::Recollection, SCENES::CampPossessionItem,
                                          SCENES::OptionTolmekCollaboration};
            // Draw includes its upper bound, so the last index is the size less one: five rooms
            // give 0 to 4. A room added to the list is drawn without a change here.
            PrepareFor(0, Rooms[Draw(0, int(std::size(Rooms)) - 1)]);
        });
    });
}

TEST_F(RestlessPlayer, EditsTheParty) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [this] { PrepareFor(0, SCENES::EditParty); }); });
}

TEST_F(RestlessPlayer, LeadsAGuild) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.furnish = [](Sample::Player& player, Sample::Gains&) {
                player.state.user_data.rank = player.state.user_profile.rank = 60;
                // The player's own profile id is entered as the leader, so that the guild screen
                // opens for someone who leads and not for a plain member.
                Sample::GetDeeds(player, 1).leader = player.state.user_data.profile_id;
            };
            play->server.Change([](Sample::Game& game) { game.isLively = true; });
            PrepareFor(0, SCENES::GuildManager);
        });
    });
}

TEST_F(RestlessPlayer, WorksOnSymbols) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
                for (uint32_t fragment : {800000001, 800000002, 805000000, 900000001, 905000000}) player.Give(fragment, 200, gains);
                player.Give(200000001, 10, gains);
            };
            // SymbolBuild stands twice, so two of the six possible draws lead there. The 5 below
            // is the last index and has to grow with the list.
            constexpr uint32_t Rooms[] = {SCENES::SymbolBuild, SCENES::SymbolBuild,       SCENES::SymbolCreation,
                                          SCENES::SymbolSale,  SCENES::SymbolDisassembly, SCENES::SymbolPossession};
            PrepareFor(0, Rooms[Draw(0, 5)]);
        });
    });
}

TEST_F(RestlessPlayer, RaisesCharacters) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            // The fixture is captured because Draw is called while the player is being furnished,
            // once for each unit. So units with 1000000 points of added experience can stand
            // beside units with 100.
            play->server.furnish = [this](Sample::Player& player, Sample::Gains& gains) {
                for (uint32_t item : {Sample::FreePoints, Sample::Coins, uint32_t(ITEMSTACK::StarScroll), uint32_t(ITEMSTACK::PlatinumDoll),
                                      uint32_t(ITEMSPECIAL::TypeSphere_Attack_L), uint32_t(ITEMSPECIAL::TypeSphere_Attack_S),
                                      uint32_t(ITEMCONSUMABLE::ExpTicketAll)})
                    player.Give(item, 3000, gains);
                for (NwoCharacterBase& base : player.state.character_base_list) base.evolution = 1;
                for (NwoCharacter& unit : player.state.char_list) player.AddExperience(unit, Draw(0, 1) ? 1000000 : 100);
            };
            constexpr uint32_t Rooms[] = {SCENES::CharacterStrengthen, SCENES::FateBranch, SCENES::CharacterGoodBye, SCENES::CharacterList};
            PrepareFor(0, Rooms[Draw(0, 3)]);
        });
    });
}

TEST_F(RestlessPlayer, OpensPresents) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.announcesMissions = true;
            play->server.furnish = [](Sample::Player& player, Sample::Gains&) {
                // i % 3 is 0 for ten of the thirty presents, which bring 200000001, and the others
                // bring coins. The amounts run from 1 to 30: i = 3 sends 4 of 200000001, and i = 4
                // sends 5 coins.
                for (int i = 0; i < 30; ++i) Sample::SendPresent(player, i % 3 ? Sample::Coins : 200000001u, 1 + i, "Take it.");
            };
            PrepareFor(0, Draw(0, 1) ? SCENES::PresentBox : SCENES::Achievement);
        });
    });
}

TEST_F(RestlessPlayer, MeetsPeople) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { PrepareFor(0, Draw(0, 1) ? SCENES::Friend : SCENES::CharacterForFriendUse); });
    });
}

TEST_F(RestlessPlayer, GoesShopping) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            PrepareFor(0, SCENES::Shop);
            // Set after PrepareFor, so the way to the shop does not depend on this draw. The
            // device is a singleton and keeps the buyer until something sets it again.
            Singleton<Device>::Instance().store.buyer = Device::Store::Buyer(Draw(0, 3));
        });
    });
}

TEST_F(RestlessPlayer, VisitsZenbel) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            // The pass is drawn here, while the lambda is made, and kept in it. However often the
            // lambda runs, its answer stays the same within the round.
            play->server.furnish = [hasPass = Draw(0, 1)](Sample::Player& player, Sample::Gains& gains) {
                for (uint32_t food : {800000001u, 900000001u, uint32_t(ITEMSPECIAL::ZenbelGummy0)}) player.Give(food, 30, gains);
                if (hasPass) Sample::ExtendPass(player, 2);
            };
            PrepareFor(0, SCENES::ZenbelRoom);
        });
    });
}

TEST_F(RestlessPlayer, Summons) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
                for (uint32_t currency : {Sample::FreePoints, ITEMSTACKEXCHANGE::GachaMedal, ITEMCONSUMABLE::GachaOnechance, 500000010u})
                    player.Give(currency, 3000, gains);
            };
            PrepareFor(0, SCENES::GachaSelect);
        });
    });
}

TEST_F(RestlessPlayer, PreparesForRaids) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { PrepareFor(0, Draw(0, 2) ? SCENES::EditRaidPreset : SCENES::RaidRanking); });
    });
}

TEST_F(RestlessPlayer, LooksForAQuest) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            EXPECT_TRUE(ComesHome()) << Story();
            // ChangeQuestScene takes no arguments, so the choice has to lie in the temporary data
            // before the call. It is a type from 0 to 14, an event from 82101 to 82401 in steps of
            // 100, or a quest picked from the table by position and passed on by its uid.
            Data::Temporary& left = *Global::localData().temporary;
            if (Draw(0, 1)) left.selectedQuestType = Draw(0, 14);
            else if (Draw(0, 1)) left.selectedEventId = 82001 + 100 * uint32_t(Draw(1, 4));
            else
                Global::localData().temporary->SetCurrentSelectedQuestId(
                    Accessor::Quest.begin()[Draw(0, int32_t(Accessor::Quest.GetSize()) - 1)].uid);  // as after its battle
            TransitionUtility::ChangeQuestScene();
            Wait(2);
        });
    });
}

TEST_F(RestlessPlayer, ChoosesAHelper) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [this] { PrepareFor(72000100, SCENES::FriendSelect); }); });
}

TEST_F(RestlessPlayer, HuntsGiants) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [this] { PrepareFor(0, SCENES::RaidTop); }); });
}

// On the courses, in the league and at war.
TEST_F(RestlessPlayer, FightsOtherPlayers) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        PlayRound(seed, [this, seed] {
            // The seed and not a draw picks the entry, so three seeds in a row cover all three
            // modes: seed 4 gives 4 % 3 = 1, the Rod.
            constexpr std::pair<BattleType, uint32_t> Modes[] = {
                {BattleType::Ant, SCENES::AntTop}, {BattleType::Rod, SCENES::RodTop}, {BattleType::GranWars, SCENES::GranWarsMain}};
            const auto& [type, screen] = Modes[seed % std::size(Modes)];
            play->furnish = [](Sample::Player& player, Sample::Gains&) { MakeMember(player); };
            // Only for war does the player come home and enter it first. This has to happen before
            // GoToBattles and PrepareFor, which the other two modes reach directly.
            if (type == BattleType::GranWars) {
                GoToEntry();
                EXPECT_TRUE(ComesHome()) << Story();
                EnterWar();
                Wait(1);
            }
            GoToBattles(type);
            PrepareFor(0, screen);
        });
    });
}

TEST_F(RestlessPlayer, HasWonAQuest) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            EXPECT_TRUE(ComesHome()) << Story();
            Data::LocalData& player = Global::localData();
            auto& [id, unit] = *player.characters.begin();
            unit->potential = Draw(0, 4);
            // Client and server must hold the same potential, or they would disagree about this
            // unit. The search goes by id and relies on the first player owning that character,
            // since its result is used at once.
            play->server.Change([&](Sample::Game& game) {
                std::ranges::find(game.players.front().state.char_list, id, &NwoCharacter::id)->potential = unit->potential;
            });
            player.temporary->SetCurrentSelectedQuestId(Draw(0, 1) ? QUEST::EpisodeOneFinal : QUEST::PrologueQuest01);
            // ShowQuestResults takes no arguments either, so the result must be in place before
            // it. The last field holds the id of the character changed above or 0, which gives
            // results with and without a raised character.
            player.temporary->questResult = {
                .first_clear_bonus_item_list = {{.item_id = ItemId::Sulmet, .num = 5}, {.item_id = ItemId::PlatinumDoll, .num = 1}},
                .potentialup_character_id = Draw(0, 1) ? uint32_t(id) : 0};
            TransitionUtility::ShowQuestResults();
            Wait(2);
        });
    });
}

TEST_F(RestlessPlayer, HasLeftABattle) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            EXPECT_TRUE(ComesHome()) << Story();
            NwoQuestWave wave;
            wave.enemy_list = {{.enemy_uid = 1, .enemy_id = 30000100, .enemy_level = 1}};
            const auto battle = Data::Battle::Quest(77, List<NwoQuestWave>{wave}, 0);
            battle->type = Draw(0, 1) ? BattleType::Quest : BattleType::Ant;
            Global::SetBattleData(battle);
            BattleSave::Battle& save = Global::battleSaveData();
            // Picks from two separate ranges of states, 1 to 6 or 100 to 106. The draws around it
            // are independent, so any state can meet either battle type and either resume count.
            save.state = BattleSave::State(Draw(0, 1) ? Draw(1, 6) : Draw(100, 106));
            save.resumeCount = Draw(0, 1);
            if (Draw(0, 1)) save.retransApiQuestStartJson = R"({"quest_id":5})";
            // Both saves come before Restart, since the new start can only take up a battle that
            // has already been written.
            save.Save();
            BattleSave::Battle::SaveRequiredData();
            Restart();
        });
    });
}

}  // namespace
