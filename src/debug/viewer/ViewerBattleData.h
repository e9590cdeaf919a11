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
        Normal,
        Morva,
        MorvaVersusMorva,
        // From here on each is special.
        Prologue,
        VorgathFirstVersusParty,
        VorgathFirstVersusMorva,
        VorgathSecondVersusParty,
        CaveFirstVersusMorva,
        CaveSecondVersusParty,
        Test,
    };
    PartyData playerTeam, enemyTeam, playerTeamMorva, enemyTeamMorva;
    SpecialBattle prologueBattle, partyVersusVorgathFirst, morvaVersusVorgathFirst, vorgathSecond;
    SpecialBattle caveFirstVersusMorva, caveSecondVersusParty, testBattle;
    Text backgroundResourceName;

    static BattleData Read(const std::string& path);
    const SpecialBattle* GetSpecialBattleData(Kind kind) const;  // none: it is not special
    const PartyData& GetTeamByBattleType(Kind kind, bool hasMorva, bool isPlayerSide) const;
    const Text& GetBackgroundResourceName(Kind kind) const;
};

}  // namespace Orvane::Battle::Graphic
