// The battles of the developer's actor viewer, which asks no server: who stands on each side, and on which stage.
#pragma once

#include "assets/BattleResources.h"

namespace Orvane::Battle::Graphic {

struct PartyData {
    static constexpr size_t MaxMemberNum = 4;
    std::vector<uint32_t> membersOnField, backupMembers;  // characters, by their numbers
    bool IsValid() const { return membersOnField.size() <= MaxMemberNum && backupMembers.size() <= MaxMemberNum; }
};

// One whose places, people and stage are its own.
struct SpecialBattle {
    enum class BattleType { Normal, VersusMorva, MorvaVersusMorva };
    BattleType type = BattleType::Normal;
    Resource::BattleObjectSetting setting;
    PartyData playerTeam, enemyTeam;
    Text backgroundResourceName;

    bool hasPlayerMorva() const { return type == BattleType::MorvaVersusMorva; }
    bool hasEnemyMorva() const { return type != BattleType::Normal; }
};

struct BattleData {
    enum class Kind {
        Normal, Morva, MorvaVersusMorva,
        Prologue, VorgathFirstVersusParty, VorgathFirstVersusMorva, VorgathSecondVersusParty,  // from here on each is special
        CaveFirstVersusMorva, CaveSecondVersusParty, Test,
    };
    PartyData playerTeam, enemyTeam, playerTeamMorva, enemyTeamMorva;
    SpecialBattle prologueBattle, partyVersusVorgathFirst, morvaVersusVorgathFirst, vorgathSecond;
    SpecialBattle caveFirstVersusMorva, caveSecondVersusParty, testBattle;
    Text backgroundResourceName;

    const SpecialBattle* GetSpecialBattleData(Kind kind) const;  // none: it is not special
    const PartyData& GetTeamByBattleType(Kind kind, bool hasMorva, bool isPlayerSide) const;
    const Text& GetBackgroundResourceName(Kind kind) const;
};

// How the viewer plays.
struct Parameter {
    bool abortElementalBlast = false, showesTimelineDebugText = false;
    int loopCount = 0;
    struct ShakeParameter {
        bool isEnabled = false;  // in place of what the actor's state graph says
        std::string name;
        float oscillationDuration = 0, blendInTime = 0, blendOutTime = 0, frequency = 0, amplitude = 0;
    } shake;
};

}  // namespace Orvane::Battle::Graphic
