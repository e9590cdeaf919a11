// How the computer plays a team. The player's team has one too, for the automatic mode.
#pragma once

#include "battle/Types.h"
#include "data/Battle.h"

namespace Orvane::Battle::AI {

class CharacterAI;
class TeamAI;

// Of one logical model. Everything here lives in the battle's arena.
class Root {
public:
    explicit Root(Model& model) : model(model) {}
    void Initialize();
    void InitializeTeam(TeamId id);  // for the enemies of the next wave
    void UpdateMembersOnField();
    TeamAI& GetTeamAIById(TeamId id) const { return *teams.at(size_t(ToIndex(id))); }

    Model& model;

private:
    std::vector<TeamAI*> teams;
};

Root* GetRoot(const Model& model);  // none: a mirror decides nothing

// Numbers of the `AICONSTANT` table. A missing one is 0.
int32_t Constant(uint32_t uid);
float ConstantRate(uint32_t uid);  // stored in thousandths

}  // namespace Orvane::Battle::AI
