// What a battle is fought against, as the reply that starts it says. The player's own party is not part of
// it: that is the data model's current party.
#pragma once

#include "data/BattleEnumerations.h"
#include "data/TableRow.h"
#include "tables/Battle.h"
#include "tables/Factor.h"

namespace Orvane {
struct ApiGranwarsfightperiodBattlestart;
struct ApiRaidBattlestart;
struct ApiTestantBattlestart;
struct NwoAntParty;
struct NwoMorvaDetailInfo;
struct NwoQuestWave;
struct NwoRodParty;
template <class T>
class List;
}  // namespace Orvane

namespace Orvane::Data {

class Character;
class Party;

using TeamAI = ParameterRow<Accessor::TeamAI>;
using CharacterAI = ParameterRow<Accessor::CharacterAI>;

class StatusEffect : public TableRow<Accessor::StatusEffect> {
public:
    using TableRow::TableRow;
    StatusEffectType type() const { return StatusEffectType((*this)->type); }
    bool isExcludedFromCalculation() const { return (*this)->isExcludedFromCalculation == 1; }
};

struct BattleWave {
    std::shared_ptr<Party> enemyParty;  // always there
    uint32_t teamAI = 0;                // 0: the default of the battle's kind
    uint32_t battleField = 0;
    uint32_t backgroundMusic = 0;  // 0: the default of the battle
    std::vector<WinCondition> winConditions;
    uint32_t positionPattern = 0;  // 0: by the sizes of the enemies

    BattleWave();
    BattleWave(const NwoQuestWave& source, bool isMorvaQuest);
    explicit BattleWave(const NwoMorvaDetailInfo& source);

    bool IsMorva() const;  // its enemies then share their elements
};

class Battle {
public:
    BattleType type = BattleType::Quest;
    uint32_t id = 0;  // of the server, or whom it is fought against; 0: none
    uint32_t round = 0;  // of a guild war
    std::vector<uint32_t> alreadyPlayedEventList;
    int32_t deadlineTurn = 0;  // 0: no limit
    bool isScenarioSkipped = false;
    int32_t continueKey = 0;                    // 0: whoever falls has lost
    ArmyId availableArmyId = ArmyId::All;       // the player's sides that may fight
    std::vector<BattleWave> waves;              // quests alone have more than one
    bool isNonPlayer = false;                   // a guild war against a party that nobody controls
    bool isRodMockBattle = false;
    int32_t stageResourceId = 0;                // a background in place of the waves'; 0: none
    std::array<int32_t, ElementNum> playerInitialElementAmounts{}, enemyInitialElementAmounts{};  // thousandths; -1: not given

    // Each also makes the player's party of this battle the current one.
    static std::shared_ptr<Battle> Quest(uint32_t battleId, const List<NwoQuestWave>& waves, int32_t continueKey);
    static std::shared_ptr<Battle> MorvaQuest(uint32_t battleId, const List<NwoQuestWave>& waves, int32_t continueKey,
                                              const NwoMorvaDetailInfo& ownMorva);
    static std::shared_ptr<Battle> Raid(uint32_t raidBattleId, const NwoMorvaDetailInfo& morva);
    // The caller has made the player's party from the same reply.
    static std::shared_ptr<Battle> GranWars(const ApiGranwarsfightperiodBattlestart& api, std::string_view rivalName = {});
    static std::shared_ptr<Battle> Ant(uint32_t battleId, const NwoAntParty& own, const NwoAntParty& enemy, uint32_t bonusCardId,
                                       uint32_t backgroundId);
    static std::shared_ptr<Battle> Rod(uint32_t targetUserId, const NwoRodParty& own, const NwoRodParty& enemy, uint32_t backgroundId,
                                       int32_t deadlineTurn, bool isMockBattle);
    // For developers: between parties that the server keeps for tests, or from the one that the player has.
    // None: it was refused.
    static std::shared_ptr<Battle> TestAnt(const ApiTestantBattlestart& api, int32_t deadlineTurn, bool useCurrentParty);
    static std::shared_ptr<Battle> TestRod(const NwoRodParty& own, const NwoRodParty& enemy, int32_t deadlineTurn, bool useCurrentParty,
                                           uint32_t playerPresetId, uint32_t enemyPresetId);
    std::shared_ptr<const NwoRodParty> tempPlayerParty, tempEnemyParty;  // of a test, until the device is switched off
    uint32_t selectedPlayerPresetId = 0, selectedEnemyPresetId = 0;

    bool isPlayerVersusPlayer() const { return type >= BattleType::GranWars; }
    int32_t waveCount() const { return int32_t(waves.size()); }
    uint32_t GetBackgroundMusic(int waveIndex) const;
    uint32_t GetBackgroundId(int waveIndex) const;
    std::string GetBackgroundResourceName(int waveIndex) const;
    uint32_t GetPositionPattern(int waveIndex) const;
    // By element; none: the team begins as always.
    std::optional<std::array<float, ElementNum>> GetInitialElementAmount(TeamId team) const;

    bool HasMorva() const;  // as the enemy
    bool HasVorgathSecond() const;
};

}  // namespace Orvane::Data
