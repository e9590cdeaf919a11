// Impatient fingers touch everything twice. Whatever costs something is asked for once.
#include "../Challenge.h"
#include "../RestlessPlayer.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "sample/Game.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Taps random controls twice in quick succession and fails when a paying request goes out a second
// time as a new wish. Watch hooks into the server and puts suspicious requests into doubles;
// TapTwice produces the taps; the test empties doubles after each touch and reports what it finds.
// Watch has to follow Open, since it wraps the hook of the server that is in play then.
struct QuickTaps : RestlessPlayer {
    // The same words under another key: not a lost request that is sent again, but a second wish.
    void Watch() {
        wishes.clear();  // each round has its own time
        // The earlier hook is captured before it is replaced and still gives the answer in the
        // end, so watching changes no reply.
        play->server.interrupt = [this, inner = play->server.interrupt](const std::string& path, const std::string& body) {
            static const std::set<std::string> Paying{"/api/shop/buysymbol",
                                                      "/api/shop/exchange",
                                                      "/api/shop/expansion",
                                                      "/api/gacha/execute",
                                                      "/api/symbol/create",
                                                      "/api/symbol/build",
                                                      "/api/symbol/sale",
                                                      "/api/symbol/disassembly",
                                                      "/api/character/levelup",
                                                      "/api/character/abilityup",
                                                      "/api/character/rarelityup",
                                                      "/api/character/potentialup",
                                                      "/api/character/typeboost",
                                                      "/api/character/goodbye",
                                                      "/api/zenbel/usegrowthmeteritem",
                                                      "/api/zenbel/levellimitup",
                                                      "/api/user/recovery",
                                                      "/api/user/raidstaminarecovery",
                                                      "/api/user/antstaminarecovery",
                                                      "/api/ant/setbattledata",
                                                      "/api/ant/battlestart",
                                                      "/api/ant/courseretire",
                                                      "/api/rod/battlestart",
                                                      "/api/rod/battlefinish",
                                                      "/api/rod/exercisebattlestart",
                                                      "/api/granwarsentryperiod/guildteamentry",
                                                      "/api/granwarsentryperiod/singleteamentry",
                                                      "/api/granwarsfightperiod/battlestart",
                                                      "/api/granwarsfightperiod/battlefinish"};
            if (Paying.contains(path)) {
                // Cuts the key out of the body. From {"retrans_key":"A","id":5} the name becomes
                // "retrans_key":"A" and the wish the path plus ,"id":5}. Without a key both
                // positions are clamped to the body's end: the name is empty, and such a request
                // is never counted as a double.
                const size_t key = std::min(body.find("\"retrans_key\""), body.size()), end = std::min(body.find(',', key), body.size());
                const std::string wish = path + body.substr(end), name = body.substr(key, end - key);
                const int64_t now = Clock::UnixMilliseconds();
                // Held to the end of this block, so the inner hook runs unlocked.
                std::lock_guard lock(mutex);
                // A wish not met before gets a fresh entry with an empty name, which lets its
                // first request pass.
                auto& [before, at] = wishes[wish];
                // With key A at 1000 ms, key B at 1300 is a double, while B at 1500 is exactly 500
                // later and passes. The same key again is a resend and passes at any time.
                if (!before.empty() && before != name && now - at < 500) doubles.push_back(wish);
                // Updated for resends too, so the half second runs from the latest request and not
                // from the first.
                before = name;
                at = now;
            }
            return inner ? inner(path, body) : std::nullopt;
        };
    }

    // Chooses one usable control at random, preferring those whose names suggest a decision, and
    // presses it twice at the same spot.
    void TapTwice() {
        // The search minds upper and lower case, which is why some words are listed in both
        // spellings.
        auto holds = [](std::string_view text, std::initializer_list<std::string_view> words) {
            return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
        };
        std::vector<SceneObject*> all, decisive;
        for (SceneObject* control : FindControls()) {
            if (!control->Get<Selectable>()->IsInteractable() || holds(control->name, {"RETURN", "Return", "Back", "CLOSURE", "Cancel"}))
                continue;
            // Menus and header are recognised by their path, as the names of their buttons alone
            // would not give them away. They would lead out of the room under test.
            if (holds(control->GetPath(), {"CommonGlobalMenu/", "CommonHeader/", "OutGameBottomMenu/"})) continue;
            all.push_back(control);
            if (holds(control->name, {"DECIDE", "Decision", "R02", "Buy", "Yellow", "Fight", "BtnSet", "Start", "PartySet01", "Entry"}))
                decisive.push_back(control);
        }
        // Draw includes both ends, as the pick below relies on. A 0 out of 0 to 2 takes from all
        // controls, even when decisive ones are there.
        const auto& choices = !decisive.empty() && Draw(0, 2) ? decisive : all;
        // With nothing to touch, the back key keeps the round from getting stuck.
        if (choices.empty()) return PressKey(Key::Back);
        const SceneObject& control = *choices[size_t(Draw(0, int32_t(choices.size()) - 1))];
        // Worked out once, before the first press, so the second lands on the same spot even if
        // the control has moved or gone by then.
        const Vector2 middle = MiddleOf(control);
        Tell("twice " + control.GetPath());
        Press(middle, middle, 0);
        // With 0 frames the second press follows at once; with up to 4 the screen has a little
        // time to react in between.
        for (int frames = Draw(0, 4); frames > 0; --frames) Frame();
        Press(middle, middle, 0);
    }

    // Guards wishes and doubles, which the server's hook writes while the test reads.
    std::mutex mutex;
    std::map<std::string, std::pair<std::string, int64_t>> wishes;  // with the last one's key and time
    std::vector<std::string> doubles;
};

}  // namespace

TEST_F(QuickTaps, NeverPayTwice) {
    ForSeeds(1, 120, [this](uint32_t seed) {
        Open(seed);
        play->server.beginning = Sample::Server::Beginning::Veteran;
        play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
            // Plenty of each owned item, so that taps are not turned away for lack of means before
            // they reach a paying request. The loop runs over a list built for it, whatever Give
            // does to the player's own.
            for (const NwoItem& item : List<NwoItem>(player.state.item_list)) player.Give(item.item_id, 3000, gains);
            MakeMember(player);
        };
        GoToBattles(BattleType::Rod);
        EXPECT_TRUE(ComesHome()) << Story();
        // Starts after the return home, so requests from the battles before do not count.
        Watch();
        static constexpr uint32_t Rooms[] = {SCENES::AntTop, SCENES::GachaSelect,         SCENES::SymbolBuild, SCENES::SymbolSale,
                                             SCENES::Shop,   SCENES::CharacterStrengthen, SCENES::ZenbelRoom};
        // Three rooms are visited with every seed, and a fourth is drawn from the seven above;
        // AntTop can therefore come twice.
        for (const uint32_t room :
             {uint32_t(SCENES::AntTop), uint32_t(SCENES::RodTop), uint32_t(SCENES::GranWarsMain), Rooms[Draw(0, std::size(Rooms) - 1)]}) {
            Tell("=== " + std::to_string(room));
            Global::transitionController().ChangeScene(room);
            Wait(2);
            for (int touches = 20; touches > 0 && !HasFailure(); --touches) {
                TapTwice();
                // The random pause gives requests time to reach the hook before doubles is read.
                Wait(random.RangeF(0, 1));
                std::lock_guard lock(mutex);
                // The exchange leaves doubles empty, so each one is reported once, together with
                // the story that led to it.
                for (const std::string& wish : std::exchange(doubles, {})) ADD_FAILURE() << "asked for twice: " << wish << "\n" << Story();
            }
            EXPECT_TRUE(ComesHome()) << Story();
        }
        Close();
    });
}
