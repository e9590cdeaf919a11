// What the server tells both teams of a round, in their rooms: that a fight begins, and what it has done.
#pragma once

#include "data/GranWarsRoundData.h"

namespace Orvane {

enum class SystemMessageEffectType {
    None,
    MessageOnly,
    EntryFormation,
    CancelFormation,
    BattleStart,
    BattleFinish,
    MorvaDamage,
    MorvaSubCoreDestroy,
    MorvaDestroy,
    PartyHalfArmyDestroy,
    PartyDestroy,
    MorvaDestroyAndSuppression,
    PartyDestroyAndSuppression,
};

struct GranWarsSystemMessageData {
    int32_t category = 0;
    int32_t priority = 0;  // a lower one never replaces a higher one about the same person
    int32_t effectType = 0;
    int32_t roundNumber = 0;
    int32_t teamId = 0, teamMemberId = 0;  // whom it is about
    int32_t postedTeamId = 0, postedTeamMember = 0;
    int64_t effectTimeLimit = 0;  // when the fight that begins will be over
    int32_t partyStatus = 0, morvaStatus = 0;  // 0: as before
    int32_t point = 0, mainCorePoint = 0, subLawCorePoint = 0, subChaosCorePoint = 0;  // lost
    int32_t forceNumber = 0;
    int32_t suppressedPoint = 0;  // for the whole force

    GranWarsSystemMessageData() = default;
    explicit GranWarsSystemMessageData(const NwoGranWarsEffectData& effect);  // of the player's own last fight
    static std::optional<GranWarsSystemMessageData> Read(const std::string& json);  // none: damaged

    bool HasPoints() const { return GetAllPoint() > 0; }
    int32_t GetAllPoint() const;  // what the other team gains
    bool IsSuppression() const;
    void Apply(GranWarsPlayerData& player) const;  // what they have lost, never more than was left
};

}  // namespace Orvane
