// From the last "yes" into a battle, by way of the server:
//
//     BattleOf<ApiAntBattlestart> battle{own, enemy, cardId, field};
//     StartBattle(std::move(api), std::move(battle), this, [](ApiAntBattlestart& refused) { … });
//
// Until the battle's screen is there, or the refusal, no other battle starts and the back key rests. What opens by itself
// must wait as well: ask `IsBattleStarting`. The battle comes also when its owner has gone.
//
// The request is kept on the device before it is sent, exactly as it was: should the game end before the answer, the next
// start-up sends it again. What the answer means is one row of `BattleOf`, for both.
#pragma once

#include "core/Global.h"
#include "core/Owned.h"
#include "core/StorageError.h"
#include "net/NetworkManager.h"
#include "screens/common/BattleOf.h"

namespace Orvane {

bool IsBattleStarting();

namespace StartingBattle {

std::shared_ptr<void> Hold();  // none: a battle is starting already
bool KeepRequest(BattleType type, BattleSave::State state, const std::string& request);
void ForgetRequest(BattleSave::State state);  // that one alone, never a running battle
void Keep(std::shared_ptr<Data::Battle> battle, BattleSave::State state);
void Enter(std::shared_ptr<void> hold);
void TellOfNoRoom();
void TellOfRefusal(ApiCore& api);  // when nobody is left to explain it

// False: the answer brought no battle.
template <class Api>
bool Begin(const Api& done, const BattleOf<Api>& row) {
    if (done.Result() != ApiCore::SUCCESS) return false;
    auto battle = row.Make(done);
    if (battle) Keep(battle, BattleOf<Api>::Begun);
    return battle != nullptr;
}

}  // namespace StartingBattle

bool IsAnswered(const ApiCore& api);  // else nobody knows whether the server has begun the battle, and taken its price
void EnterBattle();                   // the one that has begun, by way of its story

// `onRefused` explains why there is no battle, also to a result of 0 that brought none; as with `Connect`, it may answer
// false. `onGivenUp` hears of the other ends, which the player has been told of: no room on the device, or no answer.
template <class Api, class OnRefused>
void StartBattle(Api api, BattleOf<Api> battle, Owner owner, OnRefused onRefused, std::function<void()> onGivenUp = {}) {
    using Row = BattleOf<Api>;
    constexpr bool isKept = Row::Waits != BattleSave::State::Invalid;
    const auto hold = StartingBattle::Hold();
    if (!hold) return;
    onGivenUp = Owned(owner, std::move(onGivenUp));
    if constexpr (isKept) {
        if (!StartingBattle::KeepRequest(Row::Type, Row::Waits, api.GetPOSTDATA())) {
            StartingBattle::ForgetRequest(Row::Waits);
            if constexpr (requires { Row::FollowsBattle; })
                return OpenErrorDialogAtStorage(owner, [=] { StartBattle(api, battle, owner, onRefused, onGivenUp); });
            StartingBattle::TellOfNoRoom();
            return onGivenUp();
        }
        api.onSending = [](const std::string& request) { StartingBattle::KeepRequest(Row::Type, Row::Waits, request); };
    }
    auto onAnswer = [=](Api& done) mutable {
        if (StartingBattle::Begin(done, battle)) {
            auto enter = [hold] { StartingBattle::Enter(hold); };
            if constexpr (requires { battle.Prepare(enter); }) battle.Prepare(enter);
            else enter();
            return true;
        }
        if (isKept && IsAnswered(done)) StartingBattle::ForgetRequest(Row::Waits);
        if (!owner.IsAlive()) {
            StartingBattle::TellOfRefusal(done);
        } else if constexpr (std::is_same_v<bool, decltype(onRefused(done))>) {
            return onRefused(done);
        } else {
            onRefused(done);
        }
        return true;
    };
    Global::networkManager().Connect(api, Owner::Nobody(), std::move(onAnswer), onGivenUp);
}

}  // namespace Orvane
