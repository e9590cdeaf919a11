// What the screens ask of a phone: pictures of less than 90 MB on its card, and the whole screen painted no more than five
// times a frame. ORVANE_COSTS=1 prints what each of them takes.
#include "Challenge.h"
#include "StartDownloads.h"
#include "battle_view/ShownBattle.h"
#include "core/Global.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/draw/GlPainter.h"
#include "engine/ui/Graphics.h"
#include "sample/Game.h"
#include "scenes/BattleUI.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Both limits are strict, and a megabyte here is 2^20 bytes, so a screen that takes exactly 90 MB,
// which is 94,371,840 bytes, fails.
constexpr double MostMegabytes = 90, MostScreens = 5;

// Shows the world of a running Play in a hidden window of its own and holds what the painter
// reports against the limits. It keeps Play by reference, so it has to be declared after the Play
// that it measures and go before it.
struct Costs {
    Play& play;
    Window window{{.width = 1280, .height = 720, .hidden = true, .realTime = false}};

    // Pumps the window the given number of times and reads the cost once, after the last pump.
    // Play itself steps from the second pump on: the default of 2 steps it once, 40 steps it 39
    // times.
    void Look(const std::string& name, int frames = 2) {  // the first one asks for pictures
        // The cast is unchecked: it holds as long as the window paints with a GlPainter.
        auto& painter = static_cast<GlPainter&>(window.GetPainter());
        painter.drawsLuxury = true;
        for (int frame = 0; frame < frames; ++frame) {
            window.Pump(play.client->world);
            if (frame > 0) play.Frame();
        }
        const Batches::Cost cost = painter.GetCost();
        const double megabytes = double(cost.bytes) / (1 << 20);
        // Printed before the limits are compared, so a screen that fails shows its numbers as
        // well.
        if (std::getenv("ORVANE_COSTS")) std::printf("%-30s %5.1f MB %5.1f screens\n", name.c_str(), megabytes, double(cost.screens));
        // Expectations rather than assertions: a screen that is too dear is named, and the tour
        // goes on to the next.
        EXPECT_LT(megabytes, MostMegabytes) << name;
        EXPECT_LT(cost.screens, MostScreens) << name;
    }
};

struct BattleCost : Battle::ShownBattle {};

}  // namespace

TEST(ScreenCost, SuitsAPhone) {
    Play play({"Agreement"});
    play.ComeHome();
    Costs costs{play};
    costs.Look("home");
    // GoTo jumps straight to a scene, so nobody picks a quest on the way. It is chosen here,
    // before the tour.
    Global::localData().temporary->SetCurrentSelectedQuestId(120000101);
    // One Play and one window go through this list in order, so a screen is measured with whatever
    // the ones before it have left behind.
    const std::pair<const char*, uint32_t> screens[]{{"quests", SCENES::Quest},
                                                     {"parties", SCENES::EditParty},
                                                     {"helpers", SCENES::FriendSelect},
                                                     {"raids", SCENES::RaidTop},
                                                     {"raid's parties", SCENES::EditRaidPreset},
                                                     {"team", SCENES::CharacterCustomize},
                                                     {"characters", SCENES::CharacterList},
                                                     {"strengthening", SCENES::CharacterStrengthen},
                                                     {"goodbye", SCENES::CharacterGoodBye},
                                                     {"roads of fate", SCENES::FateBranch},
                                                     {"symbols", SCENES::SymbolBuild},
                                                     {"new symbols", SCENES::SymbolCreation},
                                                     {"owned symbols", SCENES::SymbolPossession},
                                                     {"Zenbel room", SCENES::ZenbelRoom},
                                                     {"Zenbel growth", SCENES::ZenbelStrengthen},
                                                     {"guild", SCENES::GuildManager},
                                                     {"friends", SCENES::Friend},
                                                     {"camp", SCENES::Camp},
                                                     {"possessions", SCENES::CampPossessionItem},
                                                     {"options", SCENES::CampOption},
                                                     {"memories", SCENES::Recollection},
                                                     {"achievements", SCENES::Achievement},
                                                     {"presents", SCENES::PresentBox},
                                                     {"shop", SCENES::Shop},
                                                     {"summoning", SCENES::GachaSelect}};
    for (const auto& [name, sceneId] : screens) {
        play.GoTo(sceneId);
        play.Wait(1);
        costs.Look(name);
    }
}

// The screens on which players meet others, and the war's map while everybody fights.
TEST(ScreenCost, SuitsAPhoneWhereOthersAreMet) {
    const std::pair<BattleType, uint32_t> Modes[] = {
        {BattleType::Ant, SCENES::AntTop}, {BattleType::Rod, SCENES::RodTop}, {BattleType::GranWars, SCENES::GranWarsMain}};
    for (const auto& [type, sceneId] : Modes) {
        // Each mode begins from the same fixed moment, so neither the day of the run nor the mode
        // before it has a say in what the helpers find.
        Clock::StopAt(1'800'000'000);
        // The war has to be entered before it is fought, so it starts at the entry and goes on to
        // the battles after EnterWar below.
        type == BattleType::GranWars ? GoToEntry() : GoToBattles(type);
        Play play({"Agreement"});
        play.furnish = [](Sample::Player& mia, Sample::Gains&) { MakeMember(mia); };
        play.ComeHome();
        StartDownloads(play);
        if (type == BattleType::GranWars) {
            EnterWar();
            play.Wait(1);
            GoToBattles(type);
        }
        play.GoTo(sceneId);
        if (type == BattleType::GranWars) play.SkipStory();
        play.Wait(2);
        Costs costs{play};
        costs.Look("scene " + std::to_string(sceneId));
        if (type != BattleType::GranWars) continue;

        // The map is opened directly and not by way of a round's button, so the round is set by
        // hand first.
        Global::localData().dataGranWars->currentSeletedRound = 1;
        play.GoTo(SCENES::GranWarsFight);
        play.Wait(12);  // with the opening
        costs.Look("the war's map");
    }
    // The clock is shared by the whole program and has to run again for the tests that come after.
    Clock::Run();
}

// Cut-ins, blasts and the sky of a summoning may ask for more: they last a second or two.
TEST_F(BattleCost, SuitsAPhone) {
    using namespace UIElement::BattleUI;
    // If the computer chose the commands, the battle would not stand still at SelectCommand, which
    // the measuring waits for.
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
    SetOwnParty(40);
    Start(Data::Battle::Quest(79, {Wave({30000100, 30000200, 30000300, 30000400}, 60)}, 0));
    const auto waitsForChoice = [&] { return IsFighting() && view().stateId() == Battle::StateId::SelectCommand; };
    // An assertion, since without a battle that waits there is nothing to tap below.
    ASSERT_TRUE(play.Until(waitsForChoice, 6000));
    play.Wait(1);
    Costs costs{play};
    costs.Look("battle");
    play.Tap(Btn_PositionAttack2_BtnAttack2, 0);
    play.Sees("Target:");
    costs.Look("skill");
    play.Tap(Btn_SystemSet02_BtnSystem01);
    play.Wait(1);
    costs.Look("dialog over a battle", 40);  // which has become one picture
}
