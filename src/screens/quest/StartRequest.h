// A request that starts a battle. The next start-up sends it again, exactly as it was, should this one end before the answer.
#pragma once

#include "battle/BattleSave.h"
#include "core/Global.h"
#include "net/NetworkManager.h"

namespace Orvane {

std::string ToKeptRequest(const std::string& request);  // who becomes a Morva stands in the local save
bool IsAnswered(const ApiCore& api);                    // else nobody knows whether the server has begun the battle, and taken its price

// False: it could not be kept, so it was not sent. `TellOfNoRoom` says why.
template <class Api, class OnResult>
bool SendStartRequest(Api api, BattleSave::State state, Owner owner, OnResult onResult, std::function<void()> onGivenUp = {}) {
    if (!BattleSave::Battle::SaveRequiredDataForRetryQuestStart(state, ToKeptRequest(api.GetPOSTDATA()))) return false;
    api.onSending = [state](const std::string& json) {  // each attempt has keys of its own
        const std::string kept = ToKeptRequest(json);
        if (Global::battleSaveData().retransApiQuestStartJson != kept) BattleSave::Battle::SaveRequiredDataForRetryQuestStart(state, kept);
    };
    auto onAnswer = [onResult = std::move(onResult)](Api& done) mutable {
        const bool hasBegun = done.Result() == ApiCore::SUCCESS && done.response->replace.present;
        if (!hasBegun && IsAnswered(done)) BattleSave::Battle::Delete();
        return onResult(done);
    };
    Global::networkManager().Connect(api, std::move(owner), std::move(onAnswer), std::move(onGivenUp));
    return true;
}

// A failure that all requests share: their dialog takes over, so the result function answers false.
void LeaveToCommonErrorDialog(ApiCore& api);
void OpenFatalErrorDialog(const ApiCore& api);  // leads to the title
void TellOfNoRoom();                            // on the device

}  // namespace Orvane
