// What becomes of a battle that the last session left: the player gets it back or gives it up. Battles
// against players can be resumed once.
#pragma once

#include "engine/Object.h"

namespace Orvane {

template <class Api>
struct BattleOf;

class BattleResumption : public Object {
public:
    // `onEnd` hears whether there is a battle to go on with. It runs once after an offer that answered true.
    explicit BattleResumption(std::function<void(bool resumes)> onEnd) : onEnd(std::move(onEnd)) {}

    // Each answers whether it has opened a dialog.
    bool OpenCancelResumeBattleDialogByResumeCount();
    bool OpenResumeBattleDialog();

private:
    void Resume();
    void ResumeByState();
    void ResumeRequest();
    void CollectAntBattle();
    template <class Api>
    void Resend(BattleOf<Api> battle);
    void OfferAgain();
    void Fail();
    void Decline();
    template <class Api>
    void Retire(const Api& api);
    void Drop();

    const std::function<void(bool resumes)> onEnd;
};

}  // namespace Orvane
