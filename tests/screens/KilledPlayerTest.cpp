// Players whose game is killed at any moment, also between two files that belong together, on a network that loses requests
// and answers. No battle that was paid for is lost, none is paid twice, and the screen tells what the server knows.
#include "Challenge.h"
#include "LeaveResult.h"
#include "RestlessPlayer.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/ui/Controls.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "net/api/Shop.h"
#include "sample/Game.h"
#include "scenes/BattleContinueDialog.h"
#include "scenes/ConfirmationDialog.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/element/UIElementManager.h"

#include <dlfcn.h>

// --- The device, which stops writing when it is killed

namespace {

// Plays the game with random touches and cuts it off between file changes or between frames. This
// file defines rename and remove itself, and both ask MayWrite, which works on the two variables
// here; the tests set them, and IsKilled reads isDead to end the touching. Two tests play under a
// possible kill, call StartAgain, bring the player home and compare the game with the server. The
// third refuses file changes for a while and lets the same game live on.
std::atomic<int> writesLeft = -1;  // until then; negative: it lives on
std::atomic<bool> isDead = false;

// Counts only paths of the test's own files; others pass freely. With writesLeft at 2, two changes
// succeed and the third finds 0, sets isDead and is refused, as is each one after it. With 0 the
// very next change is refused.
bool MayWrite(const char* path) {
    if (!std::strstr(path, "orvane-test")) return true;
    if (!isDead && writesLeft >= 0) isDead = writesLeft-- == 0;
    return !isDead;
}

// RTLD_NEXT looks past this program's own definition to the next one, the C library's. Without it
// the functions below would find and call themselves.
template <class Function>
Function* Real(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// Judged by the target path. A refused call leaves both files as they were and reports a full
// device through errno, so the game sees an ordinary failure.
extern "C" int rename(const char* from, const char* to) noexcept {
    static const auto real = Real<int(const char*, const char*)>("rename");
    if (MayWrite(to)) return real(from, to);
    errno = ENOSPC;
    return -1;
}
// Draws on the same count as rename, so a kill can also fall between writing one file and deleting
// another.
extern "C" int remove(const char* path) noexcept {
    static const auto real = Real<int(const char*)>("remove");
    if (MayWrite(path)) return real(path);
    errno = EACCES;
    return -1;
}

using namespace Orvane;

namespace {

// Adds two kinds of kill to the restless player: writesLeft strikes at a file change, framesLeft
// after a number of frames. Both lead to IsKilled, and StartAgain clears both.
class KilledPlayer : public RestlessPlayer {
protected:
    // Whoever looks at the server after each frame misses no battle.
    void Watch() {
        play->server.Change([this](Sample::Game& game) {
            if (game.players.empty()) return;
            const Sample::Player& mia = game.players.front();
            // A battle that is over counts as none. Going from 7 to 0 and later to 8 is therefore
            // fine, while 7 followed directly by 8 means that the first was never ended.
            const uint32_t now = mia.battle.isOver ? 0 : mia.battle.id;
            if (battle && now && now != battle) ADD_FAILURE() << "Battle " << battle << " was lost when " << now << " began." << Story();
            battle = now;
        });
    }

    // Until the kill, when one is to come.
    void Live(float seconds) {
        // The kill is looked for before each frame, so framesLeft at 1 still plays one frame. A
        // negative framesLeft is not counted down, and the time alone ends the loop.
        for (; seconds > 0 && !IsKilled(); seconds -= 1 / 30.0f) {
            if (framesLeft > 0) --framesLeft;
            Frame(1 / 30.0f);
            Watch();
        }
    }
    bool IsKilled() const { return isDead || framesLeft == 0; }

    // Also false for an element that has no object at the moment.
    static bool IsShown(uint64_t element) {
        const SceneObject* object = UIElementGlobalManager::Instance().GetElement(element).GetSceneObject();
        return object && object->IsActive();
    }
    // Call only after IsShown, because the object is used here without asking whether it exists.
    void PressElement(uint64_t element) {
        const Vector2 middle = MiddleOf(*UIElementGlobalManager::Instance().GetElement(element).GetSceneObject());
        Press(middle, middle, 0);
    }

    // One touch of somebody who wants to get on: through stories, battles, results and whatever asks.
    void GetOn(bool wantsHome) {
        namespace Rise = UIElement::BattleContinueDialog;
        // The checks below run from the most specific to the most general, and the first that
        // finds something to press ends the touch. Moving one changes what the player does
        // wherever two of them fit.
        constexpr uint64_t Accept = UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE;
        const uint32_t scene = Global::sceneController().currentSceneId;
        if (IsResultShown()) {
            PressBottom();
            return PressKey(Key::Back);
        }
        // With both buttons shown, the first is taken half the time and the second half of the
        // remaining times; otherwise the touch falls through to the checks below.
        for (uint64_t button : {Rise::Btn_Dialog_BtnDECIDE, Rise::Btn_Dialog_BtnRETURN})
            if (scene == SCENES::Battle && Draw(0, 1) && IsShown(button)) return PressElement(button);
        for (std::string_view text : {"TOUCH TO START", "Retry", "Yes", "Go Alone"})
            if (TapText(text)) return;
        if (IsShown(Accept)) return PressElement(Accept);
        // Ends the touch for any battle, so the button names below are tried only outside of one.
        if (scene == SCENES::Battle) return PressBottom();
        for (std::string_view name : {"GameStart", "BtnR02", "BtnCLOSURE", "BtnAGREER", "btnTouch", "BtnSkip"})
            if (TapName(name)) return;
        for (std::string_view text : {"Skip", "OK", "Close"})
            if (TapText(text)) return;
        // A player who does not want home stays put where nothing asks for a touch. Only the quest
        // screen is still pressed on, since the way there may lead into the battle.
        if (!wantsHome && scene != SCENES::Quest) return;
        if (Draw(0, 1)) PressKey(Key::Back);
        else PressBottom();
    }

    // Of a quest, against the giant that the player has found, or against other players.
    void GoToABattle() {
        static constexpr BattleType OfPlayers[] = {BattleType::Ant, BattleType::Rod, BattleType::GranWars};
        if (Draw(0, 1)) {
            const BattleType type = OfPlayers[Draw(0, std::size(OfPlayers) - 1)];
            Tell("=== battle of type " + std::to_string(int(type)));
            // GranWars must be entered before its battles can be fought, so these steps come
            // before GoToBattles.
            if (type == BattleType::GranWars) {
                GoToEntry();
                EnterWar();
                Wait(1);
            }
            GoToBattles(type);
            return Challenge(type);
        }
        static constexpr uint32_t Quests[] = {72000100, 120000101, 11020300, 60010100};
        Data::LocalData& player = Global::localData();
        // Chosen in any case, so there is a quest to fight when no giant turns up below.
        player.temporary->SetCurrentSelectedQuestId(Quests[Draw(0, std::size(Quests) - 1)]);
        if (Draw(0, 2) == 0) {
            // Shared with the callback, because the answer may come after the 60 frames of waiting
            // are over, when this function has already returned.
            auto giant = std::make_shared<std::optional<NwoRaidPlateInfo>>();
            Global::networkManager().Connect(ApiRaidGeteventinfo(), Owner::Nobody(), [giant](ApiRaidGeteventinfo& done) {
                if (const auto& found = done.response->replace.normal_morva_list; !found.empty()) *giant = found[0];
            });
            for (int frame = 0; frame < 60 && !*giant; ++frame) Frame();
            if (*giant) {
                // The quest gives way to the giant: its id goes back to 0 before the target and
                // its details are set.
                player.temporary->SetCurrentSelectedQuestId(0);
                player.temporary->SetRaidTargetMorvaId(int32_t((*giant)->morva_id));
                player.temporary->raidTargetMorvaDetail = std::make_shared<NwoMorvaDetailInfo>((*giant)->detail_info);
                player.temporary->raidAttackType = 1;
            }
        }
        Tell("=== quest " + std::to_string(player.temporary->currentSelectedQuestId()));
        Global::transitionController().ChangeScene(SCENES::FriendSelect);
    }

    // Ends this life, whether or not a kill has struck, and begins the next on the same server.
    // The story line comes first, while the old client can still tell its scene.
    void StartAgain() {
        Tell("--- killed at scene " + std::to_string(Global::sceneController().currentSceneId) + ", in battle " + std::to_string(battle));
        // Set before the client is destroyed, so that nothing its destructors do can reach the
        // files.
        isDead = true;  // it says no last word
        writesLeft = 0;
        play->client.reset();
        // Disarms both kinds of kill, so whoever wants another must set it after this call. isDead
        // has to be false before Restart, or the new game could not write.
        writesLeft = framesLeft = -1;
        isDead = false;
        Restart();
    }

    // One touch of somebody who buys, builds and agrees to everything, and leaves no room by themselves.
    void Spend() {
        auto holds = [](std::string_view text, std::initializer_list<std::string_view> words) {
            return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
        };
        // The buttons that close a deal are in both lists. When there are some, half the touches
        // go to them alone and the rest to any control.
        std::vector<SceneObject*> all, decisive;
        for (SceneObject* control : FindControls()) {
            // Leaves out what cannot be pressed and what leads back, by parts of the control's
            // name.
            if (!control->Get<Selectable>()->IsInteractable() ||
                holds(control->name, {"RETURN", "Return", "Back", "L02", "CLOSURE", "Cancel"}))
                continue;
            // The shared menus and headers lead to other rooms, so whatever lies under them is
            // left out by its path.
            if (holds(control->GetPath(), {"CommonGlobalMenu/", "CommonHeader/", "OutGameBottomMenu/"})) continue;
            all.push_back(control);
            if (holds(control->name, {"DECIDE", "Decision", "R02", "Buy", "Yellow"})) decisive.push_back(control);
        }
        const auto& chosen = !decisive.empty() && Draw(0, 1) ? decisive : all;
        if (chosen.empty()) return DoAnything();
        const SceneObject& control = *chosen[size_t(Draw(0, int32_t(chosen.size()) - 1))];
        Tell("spends at " + control.GetPath());
        Press(MiddleOf(control), MiddleOf(control), 0);
    }

    // For money, which the phone's store takes whatever becomes of the game.
    void BuyGems() {
        Tell("buys gems");
        ApiShopRegisterbirthmonth api;
        api.request = {1990, 5};
        // The purchase starts only when the month of birth has been answered, so a lost request
        // means that nothing is bought. How the purchase ends is ignored here; the test asks the
        // store afterwards.
        Global::networkManager().Connect(api, Owner::Nobody(), [](ApiShopRegisterbirthmonth&) {
            Global::localData().isShopAgeAuthentication = true;
            StarGemData pouch;
            pouch.purchase_id = 2;
            pouch.product_id = "orvane.gems.pouch";
            pouch.name = "Pouch of Gems";
            CashPointUtility::StartPurchaseCashPointCharge(SHOPENUMERATION::GemShopStarGemTab, pouch, Owner::Nobody(), [](PurchaseEnd) {});
        });
    }

    int framesLeft = -1;  // until the kill; negative: none is to come
    // Kept through StartAgain, so that Watch also notices a battle that was lost between two
    // lives.
    uint32_t battle = 0;  // that the server holds open
};

TEST_F(KilledPlayer, LosesNothingAndGetsNothingTwice) {
    ForSeeds(2, 600, [this](uint32_t seed) {
        Open(seed);
        play->furnish = [](Sample::Player& mia, Sample::Gains&) { MakeMember(mia); };
        // Each seed has its own server, and an id from the last one would look like a lost battle.
        battle = 0;
        EXPECT_TRUE(ComesHome()) << Story();
        LetThemFight();
        for (int quest = 0; quest < 3 && !HasFailure(); ++quest) {
            Clock::Advance(5 * 3600);  // stamina comes back
            network->lost = Draw(0, 2) ? 0 : 0.1f;
            network->unheard = Draw(0, 2) ? 0 : 0.1f;
            GoToABattle();
            // Armed only after the way to the battle is prepared. Either 0 to 15 file changes
            // still succeed, or the game has up to 2500 frames, about 83 seconds, and in a third
            // of those cases at most 400.
            if (Draw(0, 1)) writesLeft = Draw(0, 15);
            else framesLeft = Draw(1, Draw(0, 2) ? 2500 : 400);
            // At most 300 seconds of play. A kill that waits for a file change may not have struck
            // by then, and StartAgain ends the game anyway.
            for (int touch = 0; touch < 600 && !IsKilled(); ++touch) {
                Live(0.5f);
                if (!IsKilled()) GetOn(false);
            }
            // Up to two more lives that are killed as well, each within 600 frames, so the
            // recovery is itself interrupted. The frames are set after StartAgain, which would
            // clear them.
            for (int again = Draw(0, 2); again > 0; --again) {
                StartAgain();
                framesLeft = Draw(1, 600);
                while (!IsKilled()) {
                    Live(0.5f);
                    if (!IsKilled()) GetOn(true);
                }
            }
            // The last life has no kill ahead and a network that loses nothing, so failing to come
            // home within 1500 touches is the game's doing.
            StartAgain();
            network->lost = network->unheard = 0;
            for (int touch = 0; touch < 1500 && !IsHome() && !HasFailure(); ++touch) {
                Live(0.5f);
                if (!IsHome()) GetOn(true);
            }
            if (!IsHome()) ADD_FAILURE() << "The player does not come home." << Story();
            play->server.Change([](Sample::Game& game) {  // a war's battle can be given up by nobody: its time runs out
                if (Sample::Player& mia = game.players.front(); mia.battle.type == BattleType::GranWars) mia.LeaveOpenBattle();
            });
            // Looks once more, since battle still holds what was seen before the server was
            // changed just above.
            Watch();
            EXPECT_EQ(battle, 0u) << "The player is home, and the battle goes on." << Story();
            if (!HasFailure()) ExpectWhatTheServerKnows();
        }
        Close();
    });
}

// Wherever else something is paid for, given away or set.
TEST_F(KilledPlayer, FindsInEachRoomWhatWasDoneThere) {
    static constexpr uint32_t Rooms[] = {SCENES::GachaSelect,   SCENES::Shop,
                                         SCENES::SymbolBuild,   SCENES::SymbolCreation,
                                         SCENES::SymbolSale,    SCENES::SymbolDisassembly,
                                         SCENES::ZenbelRoom,    SCENES::GuildManager,
                                         SCENES::Friend,        SCENES::CharacterForFriendUse,
                                         SCENES::CharacterList, SCENES::CharacterGoodBye,
                                         SCENES::PresentBox,    SCENES::Achievement,
                                         SCENES::EditParty,     SCENES::EditRaidPreset,
                                         SCENES::Home,          SCENES::AntTop,
                                         SCENES::RodTop,        SCENES::GranWarsMain};
    ForSeeds(1, 600, [this](uint32_t seed) {
        Open(seed);
        // Plenty of everything, so that purchases are seldom refused for want of means.
        play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
            for (uint32_t item : {Sample::FreePoints, Sample::Coins, uint32_t(ITEMSTACKEXCHANGE::GachaMedal), 800000001u, 800000002u,
                                  805000000u, 900000001u, 905000000u})
                player.Give(item, 3000, gains);
            player.Give(200000001, 10, gains);
        };
        for (int room = 0; room < 4 && !HasFailure(); ++room) {
            const uint32_t scene = Rooms[Draw(0, std::size(Rooms) - 1)];
            // Comes before the losses and the kill are set, so the player reaches the room
            // undisturbed.
            PrepareFor(0, scene);
            Tell("=== room " + std::to_string(scene));
            network->lost = Draw(0, 2) ? 0 : 0.1f;
            network->unheard = Draw(0, 2) ? 0 : 0.1f;
            // Only file changes kill here, which is why the loop below asks isDead alone. In the
            // other half of the rounds the touches simply run out.
            if (Draw(0, 1)) writesLeft = Draw(0, 15);
            if (Draw(0, 3) == 0) BuyGems();
            for (int touches = Draw(1, 60); touches > 0 && !isDead; --touches) {
                Draw(0, 9) ? Spend() : DoAnything();
                Wait(random.RangeF(0, 1));
            }
            StartAgain();
            network->lost = network->unheard = 0;
            if (!ComesHome()) ADD_FAILURE() << "The player does not come home." << Story();
            else ExpectWhatTheServerKnows();
            // The store belongs to the device and outlives the client. Once the player is home,
            // each purchase it took must have been delivered and closed.
            EXPECT_TRUE(Singleton<Device>::Instance().store.GetUnfinished().empty()) << "What was paid for never came." << Story();
        }
        Close();
    });
}

// Nothing finds room for a while.
TEST_F(KilledPlayer, LivesOnAFullDevice) {
    ForSeeds(1, 600, [this](uint32_t seed) {
        Open(seed);
        // One player in four has not been home yet, so the full device meets the very first steps
        // of a new account.
        const bool isNew = Draw(0, 3) == 0;
        if (!isNew) {
            EXPECT_TRUE(ComesHome()) << Story();
        }
        LetThemFight();
        for (int time = 0; time < 3 && !HasFailure(); ++time) {
            if (!isNew) switch (Draw(0, 3)) {
                    case 0: GoToABattle(); break;
                    case 1: PrepareFor(0, SCENES::GachaSelect); break;
                    case 2: PrepareFor(0, SCENES::Shop); break;
                    default: break;
                }
            Tell("--- full");
            // Here it means a full device, not a kill, and the client stays alive. Live would
            // return at once in this state, so the loop uses Wait and watches for failures only.
            isDead = true;
            for (int touches = Draw(5, 80); touches > 0 && !HasFailure(); --touches) {
                switch (Draw(0, 5)) {
                    case 0: DoAnything(); break;
                    case 1: GetOn(true); break;
                    default: GetOn(false);
                }
                Wait(random.RangeF(0, 1.5f));
            }
            // In one case of three the game has to start while nothing can be written.
            if (Draw(0, 2) == 0) Restart();
            if (Draw(0, 1)) Wait(5);
            Tell("--- free");
            isDead = false;
            // Clears whatever else could hold the player up, since from here on the way home must
            // succeed.
            network->failures = network->delays = network->lost = 0;
            network->Release();
            isOnline = true;
            play->server.isInMaintenance = false;
            Wait(1);
            network->Release();
            for (int touch = 0; touch < 1500 && !IsHome() && !HasFailure(); ++touch) {
                Live(0.5f);
                // Three touches in four go on by hand and the fourth tries ComesHome. Its result
                // is dropped, because the loop itself asks IsHome; the cast gives both branches
                // the type void.
                if (!IsHome()) Draw(0, 3) ? GetOn(true) : void(ComesHome(3));
            }
            if (!IsHome()) ADD_FAILURE() << "The player does not come home." << Story();
            if (!HasFailure()) ExpectWhatTheServerKnows();
            // Half the time the comparison is made again after a restart, when the game has only
            // its files and the server to go by.
            if (Draw(0, 1)) {
                Restart();
                EXPECT_TRUE(ComesHome()) << Story();
                if (!HasFailure()) ExpectWhatTheServerKnows();
            }
        }
        // A game that could not write must not have signed up a second player.
        play->server.Change([&](Sample::Game& game) { EXPECT_EQ(game.players.size(), 1u) << Story(); });
        Close();
    });
}

}  // namespace
