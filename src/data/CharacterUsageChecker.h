// Tells where a unit of the player's is used, for the mark on its icon.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// Icons add it to their display status.
enum class OrganizedFrame { None = 0, Npc = 256, Party = 512, Morva = 768, Support = 1024, Avatar = 1280, Home = 1536, AllocateBit = 3840 };

// Answers from a snapshot, which its first question or `UpdateCache` takes.
class CharacterUsageChecker {
public:
    using ServerIds = std::set<uint32_t>;
    using Sources = std::map<OrganizedFrame, std::function<ServerIds()>>;

    // A screen that edits one of the places brings what stands there now, saved or not.
    explicit CharacterUsageChecker(Sources overrides = {});

    void UpdateCache();
    bool IsUsage(uint32_t serverId) { return FindFrame(serverId) != OrganizedFrame::None; }
    OrganizedFrame FindFrame(uint32_t serverId);
    bool IsUsedIn(OrganizedFrame frame, uint32_t serverId);

private:
    Sources sources;
    std::map<OrganizedFrame, ServerIds> cache;  // a unit in several places gets the mark of the first
};

}  // namespace Orvane
