// What a battle's report needs beyond its own state: who used what, how often it hit how hard, and when sides
// changed. The battle tells it while it runs; the report reads it once.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {

struct SkillLog {
    static constexpr int32_t InvalidDamageMin = INT32_MAX;
    uint32_t id = 0;
    SkillType type = SkillType::Other;
    int32_t useCount = 0;  // without those that another skill's command brought
    int32_t criticalHitCount = 0;
    int32_t damageMin = InvalidDamageMin, damageMax = 0;  // of one use
    int32_t totalDamage = 0;

    bool isElementBlast() const { return type == SkillType::ElementBlast; }
    int32_t GetDamageMin() const { return damageMin == InvalidDamageMin ? 0 : damageMin; }
};

struct CharacterLog {
    explicit CharacterLog(Character& character);

    Character* character;
    int32_t deadCount = 0;
    int32_t turnCountOnGLineOver = 0;  // of a Morva's part; 0: never
    std::vector<SkillLog*> skillLogs, optionalSkillLogs;
    std::vector<SkillLog*> allSkillLogs;  // also of skills that it came to in battle
    SkillLog* elementBlastLog = nullptr;

    SkillLog& FindSkillLog(const Skill& skill);
    int32_t CountCriticalHit() const;
    int32_t TotalDamageDeal() const;
    int32_t MaxDamageDealBySkill() const;
};

struct ReverseRushLog {
    int32_t count = 0;
    int32_t sideChangeCount = 0;  // reverse rushes among them
    int32_t firstUseTurn = 0;     // 0: none
};

struct TeamLog {
    explicit TeamLog(const Team& team);

    std::vector<CharacterLog> memberLogs;  // by member id
    std::array<ReverseRushLog, 2> reverseRushLogs;  // onto the law side, onto the chaos side
    bool hasMorva;

    CharacterLog* GetMorvaLog(int partIndex);
    int32_t MaxDamageDealBySkill() const;
};

using ElementAmounts = std::array<float, ElementNum>;

struct WaveLog {
    explicit WaveLog(const Team& enemies) : enemyTeamLog(enemies) {}
    std::optional<ElementAmounts> elementAmounts;  // the player's, when it ended
    TeamLog enemyTeamLog;
};

struct TurnLog {
    std::vector<uint32_t> turnDamage, turnHeal;  // what the player's team caused
    std::vector<ElementAmounts> turnElementAmounts;
};

class BattleLog {
public:
    explicit BattleLog(Model& model);

    std::deque<WaveLog> waveLogs;
    TeamLog playerTeamLog;
    TurnLog turnLog;

    TeamLog& GetTeamLogById(TeamId id) { return id == TeamId::Player ? playerTeamLog : waveLogs.back().enemyTeamLog; }
    CharacterLog* GetCharacterLog(const Character& character);  // none: of a wave that is over

    void OnWaveBegin();
    void OnWaveEnd();
    void OnTurnEnd();
    void OnSideChange(const Team& team, bool isReverseRush);
    void OnSkillUse(const Command& command, bool isLinked);
    void OnCharacterDie(const Character& dead);
    void OnGLineOver(const MorvaPart& part);

private:
    Model& model;
};

}  // namespace Orvane::Battle
