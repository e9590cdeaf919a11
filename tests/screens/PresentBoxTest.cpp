// The box in which presents wait.
#include "scenes/PresentBox.h"
#include "Play.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "net/api/Present.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Zenbel.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::PresentBox;

namespace {

// Fills a present box in one of two ways and taps through its scene, checking texts, icons and the
// player's local data. Enter puts its own replies in place of the sample game's, both for the list
// and for receiving, while the tests that set play.furnish let the sample game send the presents
// and answer for itself. Enter's replies read box and hasRoom, and leave the request they were
// given in wanted.
struct PresentBox : testing::Test {
    Play play{{"Blank"}};
    List<NwoPresent> box;  // the oldest first
    ApiPresentReceive::Request wanted;
    std::function<bool(uint32_t id)> hasRoom = [](uint32_t) { return true; };

    void Enter(uint32_t count) {
        play.ComeHome();
        for (uint32_t id = 1; id <= count; ++id) {
            NwoPresent& present = box.emplace_back();
            present.present_id = id;
            present.present_item = Sample::MakeItem(Sample::HoneyCake, 1);
            present.message = "No. " + std::to_string(id);
            // Dates rise with the ids, so that present 1 is the oldest and the order of the box
            // agrees with both.
            present.distribution_date = 1'700'000'000 + id;
        }
        // The replies capture the fixture and not copies of its members, so hasRoom and box count
        // as they are at the moment of the request.
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiPresentList>([this](auto*, auto& reply) {
                reply.replace.present = reply.replace.present_list.present = true;
                reply.replace.present_list = box;
            });
            game.On<ApiPresentReceive>([this](auto*, const auto& request, auto& reply) {
                wanted = request;
                // A present without room is simply missing from the deletions. The reply is still
                // a success, and the client has to notice the gap by itself.
                reply.delete_.present = reply.insert.present = reply.update.present = true;
                for (const NwoPresent& present : box)
                    if (std::ranges::count(request.target_present_ids, present.present_id) && hasRoom(present.present_id))
                        reply.delete_.present_list.push_back(present);
            });
        });
        play.GoTo(SCENES::PresentBox);
    }
};

}  // namespace

TEST_F(PresentBox, SaysSoWhenNothingHadRoom) {
    hasRoom = [](uint32_t) { return false; };
    Enter(2);
    play.Tap(Btn_Presentset_BtnReceive, 0);
    play.Sees("You have no room for this yet.");
    // Copy 0 of the button belongs to the newest present: of the ids 1 and 2 it asks for 2, and
    // for that one alone.
    EXPECT_EQ(wanted.target_present_ids, std::vector<uint32_t>{2});
}

TEST_F(PresentBox, ShowsThingsAtTheirLevel) {
    constexpr uint32_t IronSword = 200000002;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { Sample::SendPresent(mia, IronSword, 1, "For you"); };
    play.ComeHome();
    play.GoTo(SCENES::PresentBox);
    IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::PresentBox, 1);  // below that of the first mission
    ASSERT_TRUE(icon);
    const auto* sword = GetIf<Data::Symbol>(icon->GetIcon(icon->currentViewType).GetData());
    ASSERT_TRUE(sword);
    EXPECT_EQ(sword->level, 1);
}

TEST_F(PresentBox, SetsArriveAsWhatTheyStandFor) {
    // These are ids of sets. What must arrive is the sword with uid 200000002 at level 5 with an
    // option bonus, and ZENBEL::BOW at level 10.
    constexpr uint32_t TrainedSword = 1100000001, GrownBiscuit = 1500000001;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        for (uint32_t set : {TrainedSword, GrownBiscuit}) Sample::SendPresent(mia, set, 1, "For you");
    };
    play.ComeHome();
    const Data::LocalData& player = Global::localData();
    play.GoTo(SCENES::PresentBox);
    play.Tap("Take All");
    play.Sees("Iron Sword: 1");
    EXPECT_TRUE(std::ranges::any_of(player.symbols, [](auto& own) {
        return own.second->uid == 200000002 && own.second->level == 5 && own.second->optionBonus[0].IsValid();
    }));
    EXPECT_TRUE(std::ranges::any_of(player.zenbels, [](auto& own) { return own.second->uid == ZENBEL::BOW && own.second->level == 10; }));
}

// Another account may have played on the device before.
TEST_F(PresentBox, TellsOnlyWhatThePlayerHasReceived) {
    play.furnish = [](Sample::Player& player, Sample::Gains&) { Sample::SendPresent(player, Sample::HoneyCake, 1, "For you"); };
    play.ComeHome("Noa");
    play.GoTo(SCENES::PresentBox);
    play.Tap(Btn_Presentset_BtnReceive, 0);
    play.Sees("You received:");
    // The first account has to have received something by now, or the empty history at the end
    // would prove nothing.
    Global::transitionController().ResetScene(SCENES::Title);
    play.Sees("TOUCH TO START");
    play.ComeHome("Mia");
    play.GoTo(SCENES::PresentBox);
    play.Tap("History");
    play.Sees("You have not received any presents yet.");
}
