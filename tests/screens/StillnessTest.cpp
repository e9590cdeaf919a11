// What moves for ever asks for attention, and what is dim is out of use. So both must be true.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/GlobalGranWarsData.h"
#include "engine/Clock.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "scenes/GranWarsCommonMenu.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;

namespace {

// Checks that only things wanting attention move and only things out of use are dim. The clock
// stands at this moment, and the times of the war are set around it, so its periods cannot run out
// during a test. CountPulsing watches sizes over several frames, while OpenLobby prepares the
// server's answers and then goes to the war's lobby. The answers must be in place before the lobby
// is opened, since it is built from them.
constexpr int64_t Now = 1'767'297'600;

struct Stillness : testing::Test {
    Stillness() { Clock::StopAt(Now); }
    // The clock is shared by all tests, so it has to run again for those that follow.
    ~Stillness() override { Clock::Run(); }

    // Those whose size changes within a second.
    size_t CountPulsing(std::string_view path) {
        std::map<const SceneObject*, float> first;
        std::set<const SceneObject*> pulsing;
        // Six looks, 0.17 seconds apart, span 0.85 seconds from first to last. A movement that
        // happens to be back at its first size in one look is caught in another.
        for (int i = 0; i < 6; ++i) {
            for (const auto& scene : Singleton<World>::Instance().GetScenes())
                for (SceneObject* root : scene->GetRoots())
                    root->ForEach<Graphic>([&](Graphic& graphic) {
                        const SceneObject* object = graphic.GetSceneObject();
                        if (!object->IsActive() || object->GetPath().find(path) == std::string::npos) return;
                        // Only the object's own scale counts. If a parent beats, its children are
                        // not counted along with it.
                        const float scale = object->GetPlacement().scale.x;
                        // try_emplace stores the scale at the first sight and afterwards returns
                        // that first value, so every later look is compared with the beginning.
                        // The set counts each object once, however often it differs.
                        if (first.try_emplace(object, scale).first->second != scale) pulsing.insert(object);
                    });
            play.Wait(0.17f);
        }
        // If nothing matched the path, a count of 0 would look like perfect stillness. This makes
        // a wrong path fail.
        EXPECT_FALSE(first.empty());
        return pulsing.size();
    }

    void OpenLobby(War::PeriodType period, uint32_t entry) {
        play.server.Change([=](Sample::Game& game) {
            game.On<ApiGranwarscommonMenu>([=](auto*, ApiGranwarscommonMenu::Response& reply) {
                auto& menu = reply.replace;
                // Everything is open to the player, so whether an entry is dim depends on how they
                // have entered.
                menu.present = menu.guild_match_opened = menu.single_match_opened = menu.can_entry_guild_team = true;
                menu.event_id = 7;
                menu.entry_team_type = entry;
                menu.round_number_max = 3;
                menu.period = period;
                menu.period_schedule_list = {{uint32_t(period), Now - 100, Now + 3600, 0}};
                // Three rounds at once, each in another phase and all in progress at Now. Only
                // round 2 is being fought.
                menu.phase_schedule_list = {{War::PhaseResult, 1, Now - 50, Now + 900, 0},
                                            {War::PhaseFight, 2, Now - 50, Now + 900, 0},
                                            {War::PhaseFormation, 3, Now - 50, Now + 60, 0}};
            });
            game.On<ApiGranwarsentryperiodSingleteamentryinfo>([](auto*, ApiGranwarsentryperiodSingleteamentryinfo::Response& reply) {
                reply.replace.present = reply.replace.party.present = true;
            });
            // Without present the client would have no record in the answer when the player
            // withdraws.
            game.On<ApiGranwarsentryperiodEntrycancel>(
                [](auto*, ApiGranwarsentryperiodEntrycancel::Response& reply) { reply.replace.present = true; });
        });
        play.ComeHome();
        play.GoTo(SCENES::GranWarsMain);
        play.Wait(1);
    }

    Play play;
};

}  // namespace

TEST_F(Stillness, ThingsInListsLieStill) {
    play.ComeHome();
    for (uint32_t screen : {SCENES::SymbolPossession, SCENES::CampPossessionItem}) {
        play.GoTo(screen);
        play.Wait(1);
        EXPECT_EQ(CountPulsing("/uiItemSet01"), 0u) << screen;
    }
}

TEST_F(Stillness, OnlyTheRoundThatIsFoughtBeats) {
    OpenLobby(War::PeriodFight, 1);
    // Exactly one, so neither the finished round 1 nor round 3, which is still forming, may beat.
    EXPECT_EQ(CountPulsing("/Content/Round"), 1u);
}

TEST_F(Stillness, BothWaysIntoTheWarAreBrightOnceThePlayerHasWithdrawn) {
    OpenLobby(War::PeriodEntry, 2);
    auto isDim = [](uint64_t entry) {
        const auto* looks = Global::sceneController()
                                .FindSceneBase<UISceneBase>(SCENES::GranWarsCommonMenu)
                                ->GetElement(entry)
                                .GetSceneObject()
                                ->Get<CanvasGroup>();
        // An entry without a CanvasGroup has nothing to dim it and counts as bright.
        return looks && looks->alpha < 1;
    };
    // The player has entered alone, so the way in with the guild is closed to them until they
    // withdraw.
    EXPECT_TRUE(isDim(AnimGrp_JoinSet_GuildEntry));
    EXPECT_FALSE(isDim(AnimGrp_JoinSet_SelfEntry));
    play.Tap(Btn_JoinSet_SelfEntry);
    play.Wait(1);
    play.Tap("Withdraw");
    play.Wait(1);
    play.Tap("Yes");
    play.Wait(1);
    play.Tap("Close");
    play.Wait(1);
    play.Picture("war-withdrawn");
    EXPECT_FALSE(isDim(AnimGrp_JoinSet_GuildEntry));
}
