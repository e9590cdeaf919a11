// The battle's great moments. Each is made once with the direction, and begun again whenever its moment comes.
#pragma once

#include "battle_view/direction/FieldDirection.h"

namespace Orvane::Battle {

// Led by the view's states.
std::unique_ptr<FieldDirection> CreateSideChangeDirection(BattleDirection& direction);
std::unique_ptr<FieldDirection> CreateWaveChangeDirection(BattleDirection& direction);
std::unique_ptr<FieldDirection> CreateWinDirection(BattleDirection& direction);
std::unique_ptr<FieldDirection> CreateLoseDirection(BattleDirection& direction);

// Cut-ins, in the order in which they play.
std::unique_ptr<CutInDirection> CreateTurnBeginDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateGranSkillDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateSoulSymbolDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateMorvaCutInDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateVGCutinDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateBonusCardDirection(BattleDirection& direction);
std::unique_ptr<CutInDirection> CreateBonusFlagDirection(BattleDirection& direction);

}  // namespace Orvane::Battle
