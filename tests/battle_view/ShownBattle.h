// Real battles on their screen, without a window. Whenever the view comes to the selection of commands, its model must
// equal the rules' own: what an effect was lost for, or applied twice, or who stands where, all shows there.
//
//     Start(Data::Battle::Quest(77, {Wave({30000100}, 5)}, 0));
//     Watch();
//     EXPECT_EQ(StateId::End, view().stateId());
#pragma once

#include <gtest/gtest.h>

#include "Play.h"
#include "battle/SampleBattles.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"

namespace Orvane::Battle {

class ShownBattle : public testing::Test, protected SampleBattles {
protected:
    ShownBattle();

    void Start(std::shared_ptr<Data::Battle> setup);
    // Ends the battle as when the device is switched off, and comes back to what it has kept: it must stand there as it
    // did before at that turn.
    void KillAndResume();
    bool HasClosed();  // soon after its end, all of it has gone
    bool IsFighting() const { return scene() && scene()->viewModel && view().stateId() != StateId::End; }
    bool Open();
    bool mayBeRefused = false;  // what the device has kept may make no battle
    bool IsRefused();           // then it leads to the title
    // Until the battle has left its screen, or `until` comes true.
    void Watch(const std::function<bool()>& until = {});

    BattleSceneScript* scene() const;
    BattleRoot& battle() const { return *scene()->battleRoot; }
    ShownViewModel& view() const { return *scene()->viewModel; }
    std::string Visited() const;  // the states of the view, in their order

    std::map<std::string, std::string> replies;
    std::vector<std::string> requests;
    Play play{{"CommonDialog", "ErrorDialog"}};
    std::vector<StateId> visited;
    std::map<int32_t, std::string> seenByTurn;
};

void ExpectAgreement(const BattleRoot& battle);
std::string Describe(const Model& model);  // everybody, and how they are

}  // namespace Orvane::Battle
