// What the screens show after an Ant battle: both parties as they fought, and what it brought. Scores and the
// summary they take from the reply's own records.
#pragma once

#include "data/PartyMember.h"
#include "net/records/Ant.h"

namespace Orvane::Data {

struct AntPartyMember : PartyMember {
    AntPartyMember(const NwoAntPartyMember& record, const Maybe<NwoAntCharacterCorrection>& zenbelCorrection, std::string_view playerName);

    uint32_t number;
    bool isAlive;
    NwoAntCharacterCorrection characterCorrection, weaponSymbolCorrection, soulSymbolCorrection, zenbelCorrection;
};

struct AntParty {
    explicit AntParty(const NwoAntParty& record);

    NwoAntParty record;      // its ranks, strengths and score
    std::string playerName;  // in one line
    List<AntPartyMember> law, chaos;
};

struct AntBattleReward {
    explicit AntBattleReward(const NwoAntBattleReward& record);

    std::shared_ptr<DataItem> rewardNormal, rewardBoost;
};

}  // namespace Orvane::Data
