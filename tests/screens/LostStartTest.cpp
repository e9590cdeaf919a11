// The server has begun a battle and taken its price, but its answer never came, and the device ends in that moment.
#include "Play.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "scenes/ConfirmationDialog.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;

TEST(LostStart, IsSentAgainAfterAKill) {
    Clock::StopAt(1'800'000'000);
    Play play;
    play.SignIn();
    play.KeepAccount();
    play.Restart();
    play.StartGame();
    play.Tap("OK");  // the size of the download
    play.IsAt(SCENES::Home);
    constexpr uint32_t Moss = 72000100;
    Global::localData().temporary->SetCurrentSelectedQuestId(Moss);
    play.GoTo(SCENES::FriendSelect);

    const std::string start = "/api/quest/start";
    Sample::Hold late(play.server, start);
    play.Tap("Go Alone");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    for (int second = 0; second < 200 && !play.Shows("Retry"); ++second) {
        Clock::Advance(1);
        play.Frame();
    }
    EXPECT_TRUE(play.Shows("Retry")) << play.Screen();
    late.End();
    play.Restart();
    play.StartGame();
    play.Sees("Resume it?");

    // The network is no better now.
    play.server.interrupt = [&](const std::string& path, const std::string&) { return path == start ? std::optional(std::pair(500, std::string())) : std::nullopt; };
    play.Tap("Yes");
    play.Wait(2);
    play.server.interrupt = {};
    play.Restart();
    play.StartGame();
    play.Sees("Resume it?");
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([] { return Global::battleData() != nullptr; })) << play.Screen();
}
