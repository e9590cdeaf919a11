// The computer chooses for the player, too: whole battles without anybody who touches them.
#pragma once

#include "battle/Mirror.h"
#include "battle/Simulator.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {

inline void PlayTurn(BattleRoot& battle, Simulator& simulator) {
    ViewModel& mirror = static_cast<ViewModel&>(*battle.viewModel);
    AI::GetRoot(*battle.model)->GetTeamAIById(TeamId::Player).SelectCommands();
    ModelMediator::SynchronizeTargetSelection(mirror);
    ModelMediator::SynchronizeSkillSelection(mirror);
    for (const Character* member : battle.model->team(TeamId::Player).membersOnField)  // and whom they help, as the screen does
        if (Skill* chosen = mirror.modelToViewModel->ConvertSkill(member->selectedSkill)) chosen->SelectBySkill(*member->selectedSkill);
    simulator.SendSelection();
    simulator.UpdateAll();
}

inline std::unique_ptr<Simulator> OpenBattle(BattleRoot& battle) {
    auto mirror = std::make_unique<ViewModel>(battle);
    mirror->Initialize();
    auto simulator = std::make_unique<Simulator>(*mirror);
    battle.viewModel = std::move(mirror);
    simulator->UpdateAll();
    return simulator;
}

}  // namespace Orvane::Battle
