// Where the go buttons of missions lead.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class MissionTransition : uint32_t {
    None,
    DailyQuest,
    CharacterLevelUp,
    RaidTop,
    Gacha,
    Quest,
    AntTop,
    ZenbelRoom,
    BiographyQuest,
    SymbolBuild,
    SymbolTop,
    Friend,
    BeginnerQuest,
    FateBranch,
    EventQuest,
    Achievement,
    RodTop,
    GuildTop,
    ExploreQuest,  // not on the boards of guilds
};

// None, and whatever a later server may name, leads nowhere.
void GoToMission(MissionTransition transition);
bool CanGoToMission(MissionTransition transition);

}  // namespace Orvane
