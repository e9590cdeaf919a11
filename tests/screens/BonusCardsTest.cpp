// Every other season deals cards for one element each, and says so.
#include "Play.h"
#include "StartDownloads.h"
#include "engine/Clock.h"
#include "sample/Calendar.h"
#include "scenes/AntTop.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using Sample::Mode, Sample::Phase;

TEST(BonusCards, NameTheElementThatTheyFavour) {
    auto next = [](int64_t time) { return Sample::FindPhase(Mode::Courses, Phase::Open, time); };
    // The loop wants an odd season. From an even one it looks on from that season's end, where the
    // next open one begins.
    Phase season = next(Clock::UnixSeconds());
    while (season.season % 2 == 0) season = next(season.end);
    // Set before Play is made, so that the sign-in already falls into that season, ten minutes
    // after its start.
    Clock::StopAt(season.start + 600);
    Play play({"Agreement"});
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::AntTop);
    play.Wait(1);
    play.Tap("Round the Tent");
    play.Wait(1);
    play.Tap(UIElement::AntTop::Btn_FightSet_BtnCard);
    play.Wait(2);
    play.Picture("element-cards");
    for (const char* element : {"Fire", "Water", "Air", "Earth"}) play.Sees(std::string(element) + ": attack +30%");
    play.Sees("Rivals: agility -15%");
    // The clock is shared by all tests and would otherwise stand still for the next one.
    Clock::Run();
}
