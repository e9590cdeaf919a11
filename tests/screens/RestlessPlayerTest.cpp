// Players who tap, drag, hold, type and go back at random, on a bad network, and whose phone sleeps meanwhile. The
// game must live through all of it, and then bring them home like anybody else.
#include "Play.h"
#include "Soak.h"

#include "battle/BattleSave.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/records/Quest.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/NetworkManager.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/Tutorial.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

using namespace Orvane;

namespace {

// What becomes of the requests. Each fate is drawn by the seed; nobody waits for real time.
class BadNetwork {
public:
    using Answer = std::optional<std::pair<int, std::string>>;

    BadNetwork(Sample::Server& server, uint32_t seed) : random(seed), bundles(server.bundles) {
        server.interrupt = [this](const std::string& path, const std::string&) { return Decide(path); };
    }
    ~BadNetwork() { Release(); }

    float failures = 0, delays = 0;  // how many of all requests
    bool isNewDay = false;           // the server refuses whoever has logged in yesterday

    // Lets all replies come but the one that is late.
    void Deliver() {
        Http& http = Singleton<Http>::Instance();
        while (http.Update() > 0 && !isHolding) http.Update(2);
    }
    void Release() {
        std::lock_guard lock(mutex);
        isHolding = false;
        released.notify_all();
    }

private:
    static std::string Refusal(int result, int control) {
        return R"({"result_code":")" + std::to_string(result) + R"(","control_code":)" + std::to_string(control) + R"(,"title":[0,1234],"text":[0,1236]})";
    }

    Answer Decide(const std::string& path) {
        if (random.RandBoolWithRate(delays)) {
            std::unique_lock lock(mutex);
            isHolding = true;
            released.wait(lock, [this] { return !isHolding; });
        }
        if (random.RandBoolWithRate(failures)) {
            static const std::pair<int, std::string> Failures[] = {
                {500, ""}, {200, ""}, {200, "<html>Log in to the café's network</html>"}, {200, "{}"}, {404, "{}"}, {200, Refusal(9005, 1)},
                {200, Refusal(7, 3)}, {200, Refusal(7, 9)}, {200, Refusal(7, 1003)}, {200, Refusal(7, 77)}};
            return Failures[size_t(random.Range(0, int32_t(std::size(Failures))))];
        }
        if (path == "/api/user/login") isNewDay = false;
        const bool needsLogin = path.starts_with("/api/home/") || path.starts_with("/api/board/");
        if (isNewDay && needsLogin) return std::pair(200, Refusal(3001, 4));
        // Downloads of an older version stay where they were.
        if (path.starts_with("/resources/"))
            if (auto file = ReadFile(bundles + path.substr(path.rfind('/')))) return std::pair(200, *file);
        return std::nullopt;
    }

    MtRandom random;
    const std::string bundles;
    std::mutex mutex;
    std::condition_variable released;
    std::atomic<bool> isHolding = false;
};

class RestlessPlayer : public testing::Test, protected Soak {
protected:
    RestlessPlayer() { TakeLog(); }  // of earlier tests

    void UseNetwork() {
        Singleton<Http>::Instance().isNetworkReachable = [this] { return isOnline; };
    }

    void Frame(float seconds = 1 / 60.0f) {
        network->Deliver();
        Clock::Advance(double(seconds));
        play->Frame(seconds);
        for (const std::string& line : TakeLog()) {
            Tell("  " + line);
            if (line.find(" failed: ") != line.npos || line.find("ended with an error") != line.npos || line.find("cannot be opened") != line.npos)
                ADD_FAILURE() << line << Story();
        }
        if (!play->client->world.isQuitting) return;
        Tell("starts again");
        play->Restart();
        UseNetwork();
    }
    void Wait(float seconds) {
        for (; seconds > 0; seconds -= 0.05f) Frame(0.05f);
    }

    Vector2 DrawPoint() {
        const Vector2 size = GetScreen(play->client->world).size;
        return {random.RangeF(0, size.x), random.RangeF(0, size.y)};
    }

    static Vector2 MiddleOf(const SceneObject& object) { return Vector2(object.GetWorldMatrix().TransformPoint(object.GetRect().Center())); }

    // All that a finger reaches.
    std::vector<SceneObject*> FindControls() {
        World& world = play->client->world;
        std::vector<SceneObject*> controls;
        for (const Canvas* canvas : GetCanvases(world))
            canvas->GetSceneObject()->ForEach<Selectable>([&](Selectable& control) {
                SceneObject* object = control.GetSceneObject();
                if (!control.IsActive()) return;
                const SceneObject* under = FindUnder(world, MiddleOf(*object));
                while (under && under != object) under = under->GetParent();
                if (under) controls.push_back(object);
            });
        return controls;
    }

    void Press(Vector2 from, Vector2 to, float seconds) {
        constexpr int finger = 0;
        auto input = [this]() -> Input& { return GetInput(play->client->world); };  // of a new game, after each frame
        input().FingerDown(finger, from);
        Frame();
        if (!(from == to)) {
            input().FingerMove(finger, (from + to) * 0.5f);
            Frame();
            input().FingerMove(finger, to);
        }
        Wait(seconds);
        input().FingerUp(finger, to);
    }
    void PressKey(Key key) {
        GetInput(play->client->world).KeyDown(key);
        Frame();
        GetInput(play->client->world).KeyUp(key);
    }

    void Tell(std::string what) { story.push_back(std::move(what)); }
    std::string Story() const {
        std::string told = "\nThe player:";
        for (const std::string& event : story) told += "\n  " + event;
        World& world = play->client->world;
        const SceneObject* top = FindUnder(world, GetScreen(world).size * 0.5f);
        if (top) told += "\nOver all: " + top->GetPath();
        if (!EventSystemController::Instance().Enabled()) told += "\nInput is off.";
        if (Global::transitionController().isTransitioning) told += "\nThe screen changes.";
        if (Global::networkManager().IsPauseState()) told += "\nRequests wait.";
        told += "\nMain screen: " + std::to_string(Global::sceneController().currentSceneId);
        return told + "\nThe screen:\n" + play->Screen();
    }

    void DoAnything() {
        const auto controls = FindControls();
        SceneObject* control = controls.empty() ? nullptr : controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
        const Vector2 place = control && Draw(0, 9) ? MiddleOf(*control) : DrawPoint();
        const std::string name = control ? control->GetPath() : "nothing";
        switch (Draw(0, 23)) {
            default: Tell("taps " + name); return Press(place, place, 0);
            case 0:
                Tell("taps twice " + name);
                Press(place, place, 0);
                return Press(place, place, 0);
            case 1: Tell("holds " + name); return Press(place, place, random.RangeF(0.3f, 1.5f));
            case 2: Tell("drags " + name); return Press(place, DrawPoint(), random.RangeF(0, 0.3f));
            case 3:
                Tell("taps with two fingers " + name);
                GetInput(play->client->world).FingerDown(1, DrawPoint());
                Press(place, place, 0);
                return GetInput(play->client->world).FingerUp(1, place);
            case 4:
            case 5:
            case 6: Tell("goes back"); return PressKey(Key::Back);
            case 7: {
                static constexpr const char* Texts[] = {"Mia", "  ", "\n", "😀😀😀😀😀😀😀", "shit", "a name that is much too long for the field", "12345", "$(Name)"};
                Tell("types");
                GetInput(play->client->world).Type(Texts[Draw(0, std::size(Texts) - 1)]);
                Frame();
                return PressKey(Draw(0, 1) ? Key::Enter : Key::Backspace);
            }
            case 8: Tell("waits"); return Wait(random.RangeF(0, 5));
            case 9: {
                const float hours = Draw(0, 3) ? 0.01f : 26;
                Tell("sleeps for " + std::to_string(hours) + " hours");
                play->client->world.Pause(true);
                Clock::Advance(double(hours) * 3600);
                network->isNewDay |= hours > 24;
                play->client->world.Pause(false);
                return;
            }
            case 10:
                Tell("comes to another network");
                network->failures = Draw(0, 2) ? 0 : 0.5f;
                network->delays = Draw(0, 2) ? 0 : 0.5f;
                isOnline = Draw(0, 4) > 0;
                return;
            case 11: Tell("gets the late reply"); return network->Release();
            case 12:
                play->server.isInMaintenance = Draw(0, 2) == 0;
                if (Draw(0, 2) == 0) play->server.resourceVersion = std::to_string(Draw(1, 3));
                play->server.announcesMissions = Draw(0, 1);
                Tell(play->server.isInMaintenance ? "finds the game closed" : "finds version " + play->server.resourceVersion);
                return;
            case 13: Tell("has a slow phone"); return Frame(random.RangeF(0.1f, 3));
            case 14:
                Tell("taps " + name + ", is called away, and the game is gone");
                Press(place, place, random.RangeF(0, 0.5f));
                Wait(random.RangeF(0, 0.5f));
                play->Restart();
                return UseNetwork();
        }
    }

    bool IsHome() {
        if (Global::sceneController().currentSceneId != SCENES::Home || Global::transitionController().isTransitioning) return false;
        if (!EventSystemController::Instance().Enabled()) return false;
        const SceneObject* quests = UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Btn_Quest_Button).GetSceneObject();
        return quests && std::ranges::count(FindControls(), quests) > 0;
    }

    // As anybody would who wants to play.
    bool ComesHome(int steps = 120) {
        network->failures = network->delays = 0;
        isOnline = true;
        play->server.isInMaintenance = false;
        network->Release();
        for (int step = 0; step < steps; ++step) {
            Wait(1);
            if (IsHome()) return true;
            if (FollowsPointer()) continue;
            const auto controls = FindControls();
            auto tap = [&](std::string_view name) {
                auto found = std::ranges::find_if(controls, [&](const SceneObject* object) { return object->name == name; });
                if (found == controls.end()) return false;
                Tell("taps " + (*found)->GetPath());
                Press(MiddleOf(**found), MiddleOf(**found), 0);
                return true;
            };
            if (Draw(0, 1) && tap("GameStart")) continue;
            if (tap("BtnAGREER")) continue;
            if (tap("BtnNextPage") || tap("BtnCLOSURE") || tap("BtnFight")) continue;
            if (tap(Draw(0, 1) ? "BtnR02" : "BtnDecisionFemale")) continue;  // she, and whoever asks is told yes
            if (tap("EditName")) {
                Wait(0.2f);
                GetInput(play->client->world).Type("Mia");
                Frame();
                PressKey(Key::Enter);
                Wait(0.2f);
                tap("Decide");
                continue;
            }
            if (!controls.empty() && Draw(0, 1)) {
                SceneObject* any = controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
                tap(any->name);
            } else {
                Tell("goes back");
                PressKey(Key::Back);
            }
        }
        return false;
    }

    // The tutorial lets them touch nothing else.
    bool FollowsPointer() {
        const SceneObject* pointer = UIElementGlobalManager::Instance().GetElement(UIElement::Tutorial::AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01).GetSceneObject();
        const SceneObject* under = pointer && pointer->IsActive() ? FindUnder(play->client->world, MiddleOf(*pointer)) : nullptr;
        if (!under || !under->GetPath().starts_with("Tutorial/")) return false;
        Tell("touches what is pointed at");
        Press(MiddleOf(*pointer), MiddleOf(*pointer), 0);
        return true;
    }

    // On the screen before a quest's battle, or a raid's.
    void PrepareFor(uint32_t questId, uint32_t sceneId) {
        EXPECT_TRUE(ComesHome()) << Story();
        Global::localData().temporary->SetCurrentSelectedQuestId(questId);
        Global::transitionController().ChangeScene(sceneId);
        Wait(2);
    }

    void PlayRound(uint32_t seed, const std::function<void()>& begin) {
        story.clear();
        Clock::StopAt(1'800'000'000);
        isOnline = true;
        play = std::make_unique<Play>();
        play->server.pollingInterval = 10;
        network = std::make_unique<BadNetwork>(play->server, seed);
        UseNetwork();
        begin();
        for (int actions = Draw(20, 120); actions > 0 && !HasFailure(); --actions) {
            DoAnything();
            Wait(random.RangeF(0, 0.6f));
        }
        if (!HasFailure() && !ComesHome(600)) ADD_FAILURE() << "The player does not come home." << Story();
        network->Release();
        play->server.interrupt = {};
        network.reset();
        play.reset();
    }

    std::unique_ptr<Play> play;
    std::unique_ptr<BadNetwork> network;
    bool isOnline = true, isNewcomer = false;
    std::vector<std::string> story;
};

TEST_F(RestlessPlayer, StartsAnew) {
    ForSeeds(2, 60, [this](uint32_t seed) { PlayRound(seed, [] {}); });
}

// Wherever the opening is left, it goes on, and it ends.
TEST_F(RestlessPlayer, IsNewHere) {
    isNewcomer = true;
    ForSeeds(2, 120, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.beginning = Sample::Server::Beginning::Tutorial;
            ComesHome(Draw(0, 60));
        });
    });
}

TEST_F(RestlessPlayer, IsAtHome) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { EXPECT_TRUE(ComesHome()) << Story(); });
    });
}

TEST_F(RestlessPlayer, ChoosesAMorva) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { Draw(0, 1) ? PrepareFor(0, SCENES::RaidChange) : PrepareFor(60000901, SCENES::QuestMorvaMemberSelect); });
    });
}

TEST_F(RestlessPlayer, EditsTheParty) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { PrepareFor(0, SCENES::EditParty); });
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
            Data::Temporary& left = *Global::localData().temporary;
            if (Draw(0, 1)) left.selectedQuestType = Draw(0, 14);
            else if (Draw(0, 1)) left.selectedEventId = 82001 + 100 * uint32_t(Draw(1, 4));
            else
                Global::localData().temporary->SetCurrentSelectedQuestId(Accessor::Quest.begin()[Draw(0, int32_t(Accessor::Quest.GetSize()) - 1)].uid);  // as after its battle
            TransitionUtility::ChangeQuestScene();
            Wait(2);
        });
    });
}

TEST_F(RestlessPlayer, ChoosesAHelper) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { PrepareFor(72000100, SCENES::FriendSelect); });
    });
}

TEST_F(RestlessPlayer, HuntsGiants) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] { PrepareFor(0, SCENES::RaidTop); });
    });
}

TEST_F(RestlessPlayer, HasWonAQuest) {
    ForSeeds(2, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            EXPECT_TRUE(ComesHome()) << Story();
            Data::LocalData& player = Global::localData();
            auto& [id, unit] = *player.characters.begin();
            unit->potential = Draw(0, 4);
            player.temporary->SetCurrentSelectedQuestId(Draw(0, 1) ? QUEST::EpisodeOneFinal : QUEST::PrologueQuest01);
            player.temporary->questResult = {.first_clear_bonus_item_list = {{.item_id = ItemId::Sulmet, .num = 5}, {.item_id = ItemId::PlatinumDoll, .num = 1}},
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
            save.state = BattleSave::State(Draw(0, 1) ? Draw(1, 6) : Draw(100, 106));
            save.resumeCount = Draw(0, 1);
            if (Draw(0, 1)) save.retransApiQuestStartJson = R"({"quest_id":5})";
            save.Save();
            BattleSave::Battle::SaveRequiredData();
            play->Restart();
            UseNetwork();
        });
    });
}

}  // namespace
