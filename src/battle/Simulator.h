// Takes a mirror through a battle without showing anything: a resumed battle up to where it was interrupted,
// and tests. It goes the way that a shown battle goes.
#pragma once

#include "battle/Mirror.h"

namespace Orvane::Battle {

class Simulator {
public:
    explicit Simulator(ViewModel& viewModel, std::unique_ptr<ModelUpdateEffectActivator> activator = nullptr);

    StateId state = StateId::Initialize;  // whose commands were applied last

    // Passes one state. False: it waits for the model, for a selection or a decision, or the battle is over.
    bool Update();
    // With the model, until the player is asked. What the save recorded is answered from there.
    void UpdateAll();
    // Only to where the battle was interrupted. Answers with the state from which it goes on; none: it must begin again.
    StateId Resume();

    void SendSelection();  // what was selected on the mirror
    void SendDecision(bool continues);

private:
    bool Enter(StateId next);
    bool KeepVictory();
    void SelectSavedCommands();
    StateId EndTurn();
    void EndSimulation();

    ViewModel& viewModel;
    std::unique_ptr<ModelUpdateEffectActivator> activator;
    bool isInputSent = false;
    bool isResuming = false;
};

}  // namespace Orvane::Battle
