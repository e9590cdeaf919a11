// The requests of the guild war's screens. The queue sends one after another, and each has callbacks of its own. A refusal is
// explained to the player: some lead away (home when there is no war, to the lobby when the phase is over, to where one gets
// what is missing), and after the others whoever asked hears of it.
//
//     ApiGranwarsfightperiodWishrequest api;
//     api.request = {data.currentRound(), force};
//     GranWars::Connect<ApiGranwarsfightperiodWishrequest>(api, this, [this](auto& done) { data.Apply(done.response->replace.own_team_force_positions); });
#pragma once

#include "engine/Object.h"
#include "net/api/GranWars.h"

namespace Orvane::GranWars {

template <class Api>
void Connect(const Api& api, Owner owner, std::function<void(Api& done)> onDone, std::function<void()> onRefused = {});

void Explain(ApiCore& refused, Owner owner, std::function<void()> onRefused = {});  // what others have asked
// Messages with a button to close it.
void ShowNotice(int title, int text, Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});

}  // namespace Orvane::GranWars
