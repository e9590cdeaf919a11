#include "battle_view/hud/SkipController.h"
#include "battle/actors/Character.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/hud/Controller.h"
#include "data/Character.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::Battle::UI {

void SkipController::OnBegin(Hud::Skip type, std::function<void()> skip) {
    OnEnd(type);
    Offer& offer = Of(type);
    const bool isBlast = type == Hud::Skip::ElementBlast;
    if (screen.controller().IsOn(isBlast ? Option::SkipsElementBlasts : Option::SkipsMorvaAppearance))
        offer.touch = screen.touchActions.Add(Touch::Phase::Began, skip);
    const std::optional<float> seconds =
        isBlast && skipsByItself.value_or(screen.controller().isElementBlastSkipMode()) ? GetSecondsToSkip() : std::nullopt;
    if (seconds) offer.delay = screen.delayActions.Add(std::move(skip), fixedDelaySeconds.value_or(*seconds));
}

void SkipController::OnEnd(Hud::Skip type) {
    const Offer offer = std::exchange(Of(type), {});
    if (offer.touch) screen.touchActions.Remove(offer.touch);
    if (offer.delay) offer.delay->Abort();
}

std::optional<float> SkipController::GetSecondsToSkip() const {
    const BattleDirection* direction = BattleDirection::Instance();
    const BattleActor* actor = direction ? direction->GetActiveCommandExecutor().agentActor.Get() : nullptr;
    if (!actor || !actor->isMorva()) return {};
    return actor->character && actor->character->data
               ? RowOrEmpty(Accessor::Character, actor->character->data->uid).secondsToSkipElementBlastAutomatically
               : 0;
}

}  // namespace Orvane::Battle::UI
