/*
 * Plays the game at random over a bad network, then checks that the player still gets home and
 * sees what the server keeps. Open sets up a round, PlayRound fills it with random actions and the
 * checks, and Close takes it down. The server's hooks and the player share one BadNetwork, whose
 * rates the player changes while playing. Time stands still except where the player advances it,
 * mostly in Frame, which also reads the log. Any frame may end in a restart, so pointers into the
 * world must not be kept across one.
 */
#include "RestlessPlayer.h"

#include "AlterJson.h"
#include "assets/sound/ExternalSound.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "sample/Game.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/Tutorial.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

// --- The network

BadNetwork::BadNetwork(Sample::Server& server, uint32_t seed) : random(seed), bundles(server.bundles) {
    // The hooks hold a pointer to this object, so they must be emptied before it is destroyed, as
    // Close does.
    server.interrupt = [this](const std::string& path, const std::string&) { return Decide(path); };
    server.loses = [this](const std::string& path) { return path.starts_with("/api/") && random.RandBoolWithRate(lost); };
    server.alters = [this](const std::string& path, std::string& answer) {
        // Aims are beginnings of paths. Without any nothing is altered, however high the hostility
        // is.
        const bool isAimedAt = std::ranges::any_of(aims, [&](const std::string& aim) { return path.starts_with(aim); });
        if (!isAimedAt || !random.RandBoolWithRate(hostility)) return;
        // Values under these keys stay as they are, so an altered answer keeps its result and its
        // versions and only its contents turn strange.
        static const std::set<std::string_view> spared{"result_code", "control_code", "retrans_key", "auth_key",
                                                       "res_version", "res_ver",      "app_ver"};
        answer = AlterJson(answer, random, random.Range(1, 7), [](std::string_view key) { return spared.contains(key); });
    };
}

void BadNetwork::Deliver() {
    // Stops as soon as a reply is held. Waiting for zero open requests would hang, because the
    // release comes from the same player who is waiting here.
    Http& http = Singleton<Http>::Instance();
    while (http.Update() > 0 && !isHolding) http.Update(2);
}

void BadNetwork::Release() {
    // The flag changes under the lock that Decide waits with, so the wake-up cannot slip between
    // its check and its sleep.
    std::lock_guard lock(mutex);
    isHolding = false;
    released.notify_all();
}

static std::string Refusal(int result, int control) {
    // The result goes out as a string, the control code as a number: Refusal(7, 3) starts with
    // {"result_code":"7","control_code":3.
    return R"({"result_code":")" + std::to_string(result) + R"(","control_code":)" + std::to_string(control) +
           R"(,"title":[0,1234],"text":[0,1236]})";
}

// The rules are tried in order and the first that answers wins; nullopt leaves the request to the
// server. A delay gives no answer of its own, so a request that was held can still fail
// afterwards.
std::optional<std::pair<int, std::string>> BadNetwork::Decide(const std::string& path) {
    if (random.RandBoolWithRate(delays)) {
        std::unique_lock lock(mutex);
        isHolding = true;
        // Sleeping gives up the lock, which lets Release take it. This blocks the calling thread,
        // so it must not be the one that plays, or nobody would be left to release it.
        released.wait(lock, [this] { return !isHolding; });
    }
    if (random.RandBoolWithRate(failures)) {
        static const std::pair<int, std::string> Failures[] = {{500, ""},
                                                               {200, ""},
                                                               {200, "<html>Log in to the café's network</html>"},
                                                               {200, "{}"},
                                                               {404, "{}"},
                                                               {200, Refusal(9005, 1)},
                                                               {200, Refusal(7, 3)},
                                                               {200, Refusal(7, 9)},
                                                               {200, Refusal(7, 1003)},
                                                               {200, Refusal(7, 77)}};
        // Relies on Range leaving out its upper end: with ten entries the index runs from 0 to 9.
        return Failures[size_t(random.Range(0, int32_t(std::size(Failures))))];
    }
    // Has a rate of its own, which ComesHome does not set back as it does the failures, delays and
    // losses.
    if (path.starts_with("/api/") && random.RandBoolWithRate(unheard)) return std::pair(500, "");
    // DoAnything starts a new day after a long sleep. From then on calls for home and board are
    // refused until a login gets this far; a login that failed above does not, and the day stays
    // new.
    if (path == "/api/user/login") isNewDay = false;
    const bool needsLogin = path.starts_with("/api/home/") || path.starts_with("/api/board/");
    if (isNewDay && needsLogin) return std::pair(200, Refusal(3001, 4));
    // Downloads of an older version stay where they were.
    if (path.starts_with("/resources/"))
        if (auto file = ReadFile(bundles + path.substr(path.rfind('/')))) return std::pair(200, *file);
    // Also reached by a download that is not among the bundles. For /resources/3/a the file looked
    // for is bundles + "/a", so the version in the path plays no part.
    return std::nullopt;
}

// --- The player

RestlessPlayer::RestlessPlayer() { TakeLog(); }  // of earlier tests

void RestlessPlayer::UseNetwork() {
    // Set again after every start, by Open and by Restart. It reads isOnline at each call, so
    // changing that flag is enough to cut the connection.
    Singleton<Http>::Instance().isNetworkReachable = [this] { return isOnline; };
}

void RestlessPlayer::Restart() {
    play->Restart();
    UseNetwork();
}

void RestlessPlayer::Frame(float seconds) {
    // std::clock counts processor time, so five seconds means work done for one frame, not time
    // spent waiting.
    constexpr std::clock_t longest = 5 * CLOCKS_PER_SEC;
    network->Deliver();
    // Open has stopped the clock, so the game's time moves on only by what is added here and by
    // the sleeps in DoAnything.
    Clock::Advance(double(seconds));
    const std::clock_t begin = std::clock();
    play->Frame(seconds);
    EXPECT_GT(longest, std::clock() - begin) << "for one frame" << Story();
    for (const std::string& line : TakeLog()) {
        // Lines about things out of sight are kept out of the story, but they still go through the
        // checks below.
        if (line.find("is out of sight") == line.npos) Tell("  " + line);
        if (network->hostility > 0) continue;  // what breaks by strange values ends alone
        if (line.find(" failed: ") != line.npos || line.find("ended with an error") != line.npos ||
            line.find("cannot be opened") != line.npos)
            ADD_FAILURE() << line << Story();
    }
    // The game wants to quit, so it is started again at once. The old client is destroyed by that,
    // and with it every object and input a caller got before this frame.
    if (!play->client->world.isQuitting) return;
    Tell("starts again");
    Restart();
}

void RestlessPlayer::Wait(float seconds) {
    // Goes in steps of 0.05 seconds and may overshoot: 0.12 takes three frames, 0.15 seconds in
    // all. Unlike Play::Wait, 0 plays none.
    for (; seconds > 0; seconds -= 0.05f) Frame(0.05f);
}

Vector2 RestlessPlayer::DrawPoint() {
    const Vector2 size = GetScreen(play->client->world).size;
    return {random.RangeF(0, size.x), random.RangeF(0, size.y)};
}

Vector2 RestlessPlayer::MiddleOf(const SceneObject& object) {
    return Vector2(object.GetWorldMatrix().TransformPoint(object.GetRect().Center()));
}

std::vector<SceneObject*> RestlessPlayer::FindControls() {
    World& world = play->client->world;
    std::vector<SceneObject*> controls;
    for (const Canvas* canvas : GetCanvases(world))
        canvas->GetSceneObject()->ForEach<Selectable>([&](Selectable& control) {
            SceneObject* object = control.GetSceneObject();
            if (!control.IsActive()) return;
            // A control counts only if its middle can be touched: what lies there must be the
            // control or something inside it. One that is covered by a dialog is left out.
            const SceneObject* under = FindUnder(world, MiddleOf(*object));
            while (under && under != object) under = under->GetParent();
            if (under) controls.push_back(object);
        });
    return controls;
}

// Checks no obstacle, so a press may well land on nothing. A drag goes by way of the halfway
// point, with a frame there. No frame follows the lift, so a second press right after it goes down
// within the same frame.
void RestlessPlayer::Press(Vector2 from, Vector2 to, float seconds) {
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

void RestlessPlayer::PressKey(Key key) {
    GetInput(play->client->world).KeyDown(key);
    Frame();
    // Fetched a second time, since the frame may have put a new client in place.
    GetInput(play->client->world).KeyUp(key);
}

void RestlessPlayer::PressBottom() {
    const Vector2 size = GetScreen(play->client->world).size;
    Press({size.x / 2, size.y - 4}, {size.x / 2, size.y - 4}, 0);
}

// Names need not be unique; the first control that matches is tapped. False means that nothing was
// touched and no frame has passed, which lets ComesHome try one name after another.
bool RestlessPlayer::TapName(std::string_view name) {
    const auto controls = FindControls();
    auto found = std::ranges::find_if(controls, [&](const SceneObject* object) { return object->name == name; });
    if (found == controls.end()) return false;
    Tell("taps " + (*found)->GetPath());
    Press(MiddleOf(**found), MiddleOf(**found), 0);
    return true;
}

bool RestlessPlayer::TapText(std::string_view text) {
    for (SceneObject* control : FindControls()) {
        bool isMeant = false;
        // A control may carry several labels; one active label with the text is enough.
        control->ForEach<TextGraphic>(
            [&](TextGraphic& label) { isMeant |= label.IsActive() && label.GetText().find(text) != std::string::npos; });
        if (!isMeant) continue;
        Tell("taps \"" + std::string(text) + "\"");
        Press(MiddleOf(*control), MiddleOf(*control), 0);
        return true;
    }
    return false;
}

// googletest evaluates what is streamed into a check only when it fails, so this long description
// costs nothing in the frames that pass.
std::string RestlessPlayer::Story() const {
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

SceneObject* RestlessPlayer::ChooseControl() {
    const auto controls = FindControls();
    if (controls.empty()) return nullptr;
    SceneObject* chosen = nullptr;
    // Takes the least familiar of four random looks: with counts of 3, 0, 2 and 5 the second wins.
    // New controls are soon tried, and worn ones still get a turn when all four looks fall on
    // them. A path not met before counts as 0.
    for (int look = 0; look < 4; ++look) {
        SceneObject* seen = controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
        if (!chosen || familiar[seen->GetPath()] < familiar[chosen->GetPath()]) chosen = seen;
    }
    ++familiar[chosen->GetPath()];
    return chosen;
}

void RestlessPlayer::DoAnything() {
    const SceneObject* control = ChooseControl();
    // One press in ten goes to a random point instead, as does each one when there is no control.
    const Vector2 place = control && Draw(0, 9) ? MiddleOf(*control) : DrawPoint();
    // Copied before anything is pressed, since the control may not outlive the next frame.
    const std::string name = control ? control->GetPath() : "nothing";
    // Of the 26 numbers, 17 have a case of their own and the other 9 end in a plain tap. Holding
    // and going back own three numbers each, which makes them likelier than the rest.
    switch (Draw(0, 25)) {
        default: Tell("taps " + name); return Press(place, place, 0);
        case 0:
            Tell("taps twice " + name);
            Press(place, place, 0);
            return Press(place, place, 0);
        case 1:
        case 15:
        case 16: Tell("holds " + name); return Press(place, place, random.RangeF(0.3f, 1.5f));
        case 2: Tell("drags " + name); return Press(place, DrawPoint(), random.RangeF(0, 0.3f));
        case 3:
            Tell("taps with two fingers " + name);
            // The second finger is down before the first and stays until the first has lifted.
            GetInput(play->client->world).FingerDown(1, DrawPoint());
            Press(place, place, 0);
            return GetInput(play->client->world).FingerUp(1, place);
        case 4:
        case 5:
        case 6: Tell("goes back"); return PressKey(Key::Back);
        case 7: {
            static constexpr const char* Texts[] = {
                "Mia", "  ", "\n", "😀😀😀😀😀😀😀", "shit", "a name that is much too long for the field", "12345", "$(Name)"};
            Tell("types");
            // Typed whether or not a field is open, so the text may also arrive where nobody
            // expects it.
            GetInput(play->client->world).Type(Texts[Draw(0, std::size(Texts) - 1)]);
            Frame();
            return PressKey(Draw(0, 1) ? Key::Enter : Key::Backspace);
        }
        case 8: Tell("waits"); return Wait(random.RangeF(0, 5));
        case 9: {
            // Three sleeps in four last 0.01 hours, 36 seconds. The fourth lasts 26 hours, so a
            // day has surely passed and the server asks for a new login.
            const float hours = Draw(0, 3) ? 0.01f : 26;
            Tell("sleeps for " + std::to_string(hours) + " hours");
            play->client->world.Pause(true);
            // Advanced between the two calls of Pause, so the game finds the time gone when it
            // wakes, without having played a frame in it.
            Clock::Advance(double(hours) * 3600);
            if (hours > 24) network->isNewDay = true;
            play->client->world.Pause(false);
            return;
        }
        case 10:
            Tell("comes to another network");
            // Each of the three troubles comes with a chance of one in three and then hits half of
            // the requests it is drawn for. One time in five the device is offline altogether.
            network->failures = Draw(0, 2) ? 0 : 0.5f;
            network->delays = Draw(0, 2) ? 0 : 0.5f;
            network->lost = Draw(0, 2) ? 0 : 0.5f;
            isOnline = Draw(0, 4) > 0;
            return;
        case 11: Tell("gets the late reply"); return network->Release();
        case 12:
            play->server.isInMaintenance = Draw(0, 2) == 0;
            // One time in three the version becomes 1, 2 or 3, which may be the one it already
            // has. Decide serves the same bundles for each.
            if (Draw(0, 2) == 0) play->server.resourceVersion = std::to_string(Draw(1, 3));
            play->server.announcesMissions = Draw(0, 1);
            Tell(play->server.isInMaintenance ? "finds the game closed" : "finds version " + play->server.resourceVersion);
            return;
        case 13: Tell("has a slow phone"); return Frame(random.RangeF(0.1f, 3));
        case 14:
            Tell("taps " + name + ", is called away, and the game is gone");
            // The restart follows within about a second, so it can fall into a change of screen or
            // an open request.
            Press(place, place, random.RangeF(0, 0.5f));
            Wait(random.RangeF(0, 0.5f));
            return Restart();
    }
}

bool RestlessPlayer::IsHome() {
    if (Global::sceneController().currentSceneId != SCENES::Home || Global::transitionController().isTransitioning) return false;
    if (!EventSystemController::Instance().Enabled()) return false;
    const SceneObject* quests =
        UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Btn_Quest_Button).GetSceneObject();
    // The scene alone does not prove it: the quest button must also be within reach, so a dialog
    // over the home screen means not yet home.
    return quests && std::ranges::count(FindControls(), quests) > 0;
}

bool RestlessPlayer::ComesHome(int steps) {
    // The rates are cleared before the release, so that requests after it are not held again.
    // Hostility is not touched here; PlayRound ends it beforehand.
    network->failures = network->delays = network->lost = 0;
    isOnline = true;
    play->server.isInMaintenance = false;
    network->Release();
    for (int step = 0; step < steps; ++step) {
        Wait(1);
        if (IsHome()) return true;
        if (FollowsPointer()) continue;
        // Has to come before BtnR02 below, which would agree to quitting.
        if (play->Shows("Quit the game?") && TapName("BtnL02")) continue;
        const auto controls = FindControls();
        // The coin leaves other controls a turn, so a start button that leads nowhere cannot use
        // up all the steps.
        if (Draw(0, 1) && TapName("GameStart")) continue;
        if (TapName("BtnAGREER")) continue;
        if (TapName("BtnNextPage") || TapName("BtnCLOSURE") || TapName("BtnFight")) continue;
        if (TapName(Draw(0, 1) ? "BtnR02" : "BtnDecisionFemale")) continue;  // she, and whoever asks is told yes
        if (TapName("EditName")) {
            Wait(0.2f);
            GetInput(play->client->world).Type("Mia");
            Frame();
            PressKey(Key::Enter);
            Wait(0.2f);
            TapName("Decide");
            continue;
        }
        // Nothing known is on the screen, so a random control or the way back has to do. The list
        // is still good: each TapName that got us here returned false and played no frame.
        if (!controls.empty() && Draw(0, 1)) {
            SceneObject* any = controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
            TapName(any->name);
        } else {
            Tell("goes back");
            PressKey(Key::Back);
        }
    }
    return false;
}

bool RestlessPlayer::FollowsPointer() {
    const SceneObject* pointer = UIElementGlobalManager::Instance()
                                     .GetElement(UIElement::Tutorial::AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01)
                                     .GetSceneObject();
    // The pointer's middle must lie on something of the tutorial. If anything else covers it, the
    // touch would go there, and ComesHome tries its other ways first.
    const SceneObject* under = pointer && pointer->IsActive() ? FindUnder(play->client->world, MiddleOf(*pointer)) : nullptr;
    if (!under || !under->GetPath().starts_with("Tutorial/")) return false;
    Tell("touches what is pointed at");
    Press(MiddleOf(*pointer), MiddleOf(*pointer), 0);
    return true;
}

// Writes both sides as sets of lines, the client's into seen and the server's into kept, so order
// does not matter. Five fields or two, both calls for one kind must list the same values in the
// same order, or each of its lines would differ.
void RestlessPlayer::ExpectWhatTheServerKnows() {
    using Possessions = std::set<std::string>;
    auto add = [](Possessions& all, std::string_view kind, auto... numbers) {
        // Kind and numbers are joined by spaces: three of item 5 become "item 5 3".
        std::string line(kind);
        ((line += " " + std::to_string(numbers)), ...);
        all.insert(std::move(line));
    };
    auto addParty = [add](Possessions& all, const NwoParty& party) {
        add(all, "party", party.party_number, party.law_zenbel, party.chaos_zenbel);  // which side begins is said anew with each battle
        // Places without a character are left out. The side is written as 1 for law and 0 for
        // chaos.
        for (const auto* side : {&party.law, &party.chaos})
            for (const NwoPartyMember& member : *side)
                if (member.user_character_id)
                    add(all, "member", party.party_number, side == &party.law, member.number, member.user_character_id,
                        member.user_weapon_symbol_id, member.user_soul_symbol_id);
    };
    auto addProfile = [add](Possessions& all, const NwoUserProfile& one) {
        add(all, "profile of " + std::string(one.name) + ", " + std::string(one.profile_comment), one.birth_month, one.birth_day,
            one.gender, one.element, one.rank, one.avator_character_id, one.first_favorite_user_character_id,
            one.second_favorite_user_character_id);
    };
    Possessions seen, kept;
    const Data::LocalData& data = Global::localData();
    add(seen, "experience and stamina", data.userData().sum_exp, data.GetCurrentStamina());
    addProfile(seen, GlobalData::Instance().user_profile);
    for (const auto& party : data.parties) addParty(seen, party->ConvertToServerData());
    for (const auto& [id, base] : data.characterBases) add(seen, "bond", id, base->total_bond_point, base->evolution);
    // Items that have run out are skipped on both sides, so it makes no difference whether a side
    // still lists them with 0.
    for (const auto& [id, item] : data.items)
        if (item->num) add(seen, "item", id, item->num);
    for (const auto& [id, unit] : data.characters)
        add(seen, "unit", id, unit->uid, unit->rarity, unit->characterTotalExp, unit->potential, unit->abilityLevel, unit->sellLock);
    for (const auto& [id, symbol] : data.symbols) add(seen, "symbol", id, symbol->uid, symbol->level, symbol->userLock);
    for (const auto& [id, zenbel] : data.zenbels)
        add(seen, "Zenbel", id, zenbel->uid, zenbel->level, zenbel->levelMax, zenbel->totalAbilityPoint);
    play->server.Change([&](Sample::Game& game) {
        const auto player = std::ranges::find(game.players, data.userData().profile_id,
                                              [](const Sample::Player& one) { return one.state.user_data.profile_id; });
        // A player the server does not know leaves kept empty, and then all that was seen is
        // reported as unknown.
        if (player == game.players.end()) return;
        const ApiUserLogin::Replace& state = player->state;
        add(kept, "experience and stamina", state.user_data.sum_exp, player->GetStamina());
        addProfile(kept, state.user_profile);
        for (const NwoParty& party : state.party_list) addParty(kept, party);
        for (const NwoCharacterBase& base : state.character_base_list)
            add(kept, "bond", base.character_base_id, base.total_bond_point, base.evolution);
        for (const NwoItem& item : state.item_list)
            if (item.num) add(kept, "item", item.item_id, item.num);
        for (const NwoCharacter& unit : state.char_list)
            add(kept, "unit", unit.id, unit.char_id, unit.rarelity, unit.total_exp, unit.potential, unit.ability, unit.is_lock);
        for (const NwoSymbol& symbol : state.symbol_list)
            add(kept, "symbol", symbol.user_symbol_id, symbol.symbol_id, symbol.level, symbol.is_lock);
        for (const NwoZenbel& zenbel : state.zenbel_list)
            add(kept, "Zenbel", zenbel.zenbel_id, zenbel.zenbel_type_id, zenbel.level, zenbel.level_limit, zenbel.total_point);
    });
    // Only what differs is compared, which keeps the message short: 3 seen and 2 kept of item 5
    // show as "item 5 3" against "item 5 2". The two differences cannot share a line, so they are
    // equal only when both are empty.
    Possessions unknown, lost;
    std::ranges::set_difference(seen, kept, std::inserter(unknown, unknown.end()));
    std::ranges::set_difference(kept, seen, std::inserter(lost, lost.end()));
    EXPECT_EQ(unknown, lost) << "What the player sees is not what the server keeps." << Story();
}

void RestlessPlayer::PrepareFor(uint32_t questId, uint32_t sceneId) {
    EXPECT_TRUE(ComesHome()) << Story();
    // Chosen before the change of scene, so that the new scene finds the quest when it opens.
    Global::localData().temporary->SetCurrentSelectedQuestId(questId);
    Global::transitionController().ChangeScene(sceneId);
    Wait(2);
}

void RestlessPlayer::Open(uint32_t seed, const std::vector<std::string>& scenes) {
    story.clear();
    familiar.clear();
    // Stopped before the game is made, so that each round starts at the same moment.
    Clock::StopAt(1'800'000'000);
    isOnline = true;
    play = std::make_unique<Play>(scenes);
    play->server.pollingInterval = 10;
    // Comes after Play, whose server it hooks into. The first start of the game, in Play's
    // constructor, is therefore undisturbed.
    network = std::make_unique<BadNetwork>(play->server, seed);
    UseNetwork();
}

void RestlessPlayer::Close() {
    // The order matters: first the held requests are let go, so none sleeps on in Decide, then the
    // hooks are emptied, and only then does the network they point to go, with the game last.
    network->Release();
    play->server.interrupt = {};
    play->server.loses = {};
    play->server.alters = {};
    network.reset();
    play.reset();
}

void RestlessPlayer::PlayRound(uint32_t seed, const std::function<void()>& begin) {
    Open(seed);
    begin();
    for (int actions = Draw(20, 120); actions > 0 && !HasFailure(); --actions) {
        DoAnything();
        Wait(random.RangeF(0, 0.6f));
    }
    // The server altered its answers, not its own state. A new start drops the strange values from
    // the client, which would otherwise differ from what the server keeps.
    if (network->hostility.exchange(0) > 0) Restart();  // nothing of it has been kept
    if (!HasFailure() && !ComesHome()) ADD_FAILURE() << "The player does not come home." << Story();
    if (!HasFailure()) ExpectWhatTheServerKnows();
    if (!HasFailure()) {  // and hears nothing there but its music
        const auto effects = SoundManager::Instance().sheetManager.Find(SOUNDCUESHEET::se_system);
        // Sounds still playing get ten seconds to end; a count of 1 is taken to mean that none
        // uses the sheet any more.
        for (int second = 0; second < 10 && effects->refCount > 1; ++second) Wait(1);
        EXPECT_EQ(effects->refCount, 1) << "A sound has no end." << Story();
        const auto music = SoundManager::Instance().GetCurrentBGM();
        EXPECT_EQ(music ? music->cueId : 0, ExternalSound::GetBGMId(SCENES::Home)) << Story();
    }
    Close();
}

}  // namespace Orvane
