// What the player is shown one after another, whoever asks for it: rises, results, news.
//
//     static Steps Show(Season season, std::function<void()> onEnd) {
//         Word seen;
//         Borrow<SeasonSceneScript>(SceneId, Owner::Nobody(), [=, end = Promised(Owner::Nobody(), seen)](auto& screen) { screen.Show(season, end); });
//         co_yield seen;
//         onEnd();
//     }
//
//     PlayInTurn(Show(season, Promised(std::move(owner), std::move(onEnd))));
//
// One whose turn comes only when the player has left the screen that asked for it is let go of, as `Promised` tells its asker.
#pragma once

#include "core/Steps.h"

namespace Orvane {

void PlayInTurn(Steps staging);  // begins at once when nothing else plays

}  // namespace Orvane
