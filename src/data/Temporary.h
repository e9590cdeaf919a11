// What one screen leaves for the next. Nothing here is stored.
#pragma once

#include "core/Record.h"
#include "data/CharacterPromotion.h"
#include "data/Enumerations.h"
#include "engine/Math.h"

namespace Orvane {
struct NwoItem;
struct NwoMorvaDetailInfo;
struct NwoSymbol;
struct NwoRodRewardResult;
struct RodFinish;
enum class BattleType;
}  // namespace Orvane

namespace Orvane::Data {

class Character;
class Party;
class SupportCharacter;

enum class DestinyBonusProductionTiming { None, BiographyQuestCleared, FateBranch, PotentialUp, CharacterDetail };

struct Temporary {
    static constexpr int32_t NoTab = 999;

    // What is to be fought: a quest, or a giant of a raid.
    uint32_t currentSelectedQuestId() const { return selectedQuestId; }  // 0: a giant
    void SetCurrentSelectedQuestId(uint32_t questId);
    bool currentSelectedQuestResult = false;  // it was won
    int32_t raidTargetMorvaId() const { return targetMorvaId; }
    void SetRaidTargetMorvaId(int32_t morvaId);  // no quest is selected then
    std::shared_ptr<NwoMorvaDetailInfo> raidTargetMorvaDetail;
    uint32_t GetMorvaRankFromNwoMorvaDetailInfo() const;  // row of `MorvaRank`
    int32_t raidAttackType = 0;
    bool chatToSaveRaidBattle = false;  // a call for help has led the player there
    bool isRaidElapsedForRescue = false;
    std::shared_ptr<SupportCharacter> supportCharacter;  // who helps

    // What a quest granted.
    struct QuestResult {
        List<NwoItem> first_clear_bonus_item_list;
        uint32_t potentialup_character_id = 0;
        bool IsEmpty() const { return first_clear_bonus_item_list == nullptr && potentialup_character_id == 0; }
    };
    QuestResult questResult;
    List<NwoItem> questResultNewItemList;
    List<NwoSymbol> questResultNewSymbolList;
    uint32_t lastClearQuestId = 0;

    // The quest screen.
    Vector2 questMapLastPosition;
    uint32_t currentSelectedBiographyCharacterId = 0;
    int32_t currentSelectedBiographyCharacterUserId = 0;
    bool isOpenFateBranch = false;
    bool isBiographyCharacterSelected = false;
    uint32_t selectedEventId = 0;
    int32_t selectedQuestType = 0;  // a `QuestType` of that screen
    int32_t selectedQuestTabIndex = NoTab;

    int32_t customizePage = 0;  // the one that the team's menu begins with, a `CustomizePage`

    // Who went into the battle.
    std::vector<int32_t> battleMemberServerIdsLaw;
    std::vector<int32_t> battleMemberServerIdsChaos;
    void PreserveBattleMember();
    void ResetBattleMemberServerIds();

    // The production for a destiny bonus that an operation raised.
    DestinyBonusProductionTiming destinyBonusProductionTiming = DestinyBonusProductionTiming::None;
    uint32_t destinyBonusProductionCharacterBaseId = 0;
    int32_t destinyBonusProductionCharacterPreviousStatus = 0;
    int32_t destinyBonusProductionCharacterPreviousLevel = 0;
    void SetDestinyBonusProductionDataPre(uint32_t characterBaseId);  // before the operation
    void SetDestinyBonusProductionData(uint32_t characterBaseId, DestinyBonusProductionTiming timing);
    void ResetDestinyBonusProductionData();

    std::shared_ptr<Party> cacheRaidPreset;  // the preset that is being edited
    bool isPartyChangedByFateBranch = false;
    List<CharacterPromotion> characterPromotionList;  // to present on the way home
    bool isPlayCharacterPromation = false;

    // Battles against players.
    std::string antEnemeyPlayerName;
    BattleType battleType{};
    int64_t rodExpiredAt = 0;
    bool isAttackParty = false;
    int32_t selectedRodParty = 0;          // its index and 1; 0: none
    int32_t selectedCourseAtAntTopUI = 0;  // -1: that of the event
    int32_t encryptKey = 0;                // for the logs of battles between players
    bool isRodMockBattle = false;
    // Of the last league battle, for its result screen.
    struct Enemy {
        std::shared_ptr<Character> character;
        ArmyId sideId;
        bool isDead;
        int32_t hp;
        float hpRate;
    };
    std::vector<Enemy> enemyTeam;
    std::shared_ptr<RodFinish> rodFinish;
    std::vector<std::shared_ptr<NwoRodRewardResult>> untoldRodResults;  // until the player has seen them
    bool isRodMockBattleToEditParty = false;

    // How far the history of the player's own Morva has been played again.
    struct MorvaPreview {
        int32_t morvaId = 0;
        int line = -1;  // the one that plays; -1: none
    } morvaPreview;
    bool zenbelRoomButtonNotice = false;
    bool shopNoticeDailyExchange = false;

private:
    uint32_t selectedQuestId = 0;
    int32_t targetMorvaId = 0;
};

}  // namespace Orvane::Data
