// A season of the guild's missions: a row of boards that its members work through together, one after another.
#pragma once

#include "net/records/Guild.h"

namespace Orvane {

struct GuildMissionData : NwoGuildBoardMission {
    enum State : uint32_t { Closed, Open, Achieved };

    bool isAchieved() const { return new_achieved; }  // since the player last looked
    bool isCompleted() const { return state == Achieved; }
    uint32_t unitType() const { return is_numerator == 1 ? unit_type : 0; }
    bool isFraction() const { return is_numerator == 0; }
};

struct GuildMissionBoardData {
    explicit GuildMissionBoardData(const NwoGuildMissionBoard& record);

    uint32_t boardUid;
    std::optional<GuildMissionData> completeMissionData;  // stands for the whole board
    std::vector<GuildMissionData> missions;

    bool isCompleted() const { return completeMissionData && (completeMissionData->isAchieved() || completeMissionData->isCompleted()); }
    bool isReleased() const { return completeMissionData && completeMissionData->state != GuildMissionData::Closed; }
    bool existAchievedMission() const { return std::ranges::any_of(missions, &GuildMissionData::isAchieved); }
};

struct GuildMissionBoardDataList {
    GuildMissionBoardDataList(bool currentSeason, int64_t startDate, int64_t endDate, int64_t memberJoinDate,
                              const List<NwoGuildMissionBoard>& boardMissionList);

    bool currentSeason;  // or the one before
    int64_t startDate, endDate;
    int64_t memberJoinDate;
    std::vector<GuildMissionBoardData> list;
    int currentBoardIndex;  // of the one that the guild works on; -1: there is none

    const GuildMissionBoardData* currentBoard() const { return currentBoardIndex < 0 ? nullptr : &list[size_t(currentBoardIndex)]; }
    bool existAchievedMission() const { return std::ranges::any_of(list, &GuildMissionBoardData::existAchievedMission); }
    bool isParticipation() const { return memberJoinDate <= startDate; }  // who joined later only looks on
};

}  // namespace Orvane
