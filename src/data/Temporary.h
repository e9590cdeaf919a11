// What one screen leaves for the next. Nothing here is stored.
#pragma once

#include "core/Record.h"
#include "data/CharacterPromotion.h"
#include "data/Enumerations.h"

namespace Orvane {
struct RodFinish;
}

namespace Orvane::Data {

class Character;

enum class DestinyBonusProductionTiming { None, BiographyQuestCleared, FateBranch, PotentialUp, CharacterDetail };

struct Temporary {
    static constexpr int32_t NoTab = 999;

    // The quest screen.
    uint32_t selectedEventId = 0;
    int32_t selectedQuestType = 0;  // a `QuestType` of that screen
    int32_t selectedQuestTabIndex = NoTab;

    int32_t customizePage = 0;  // the one that the team's menu begins with, a `PageType` of its own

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

    bool isPartyChangedByFateBranch = false;
    List<CharacterPromotion> characterPromotionList;  // to present on the way home
    bool isPlayCharacterPromation = false;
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
    bool isRodMockBattleToEditParty = false;
    // How far the history of the player's own Morva has been played again.
    struct MorvaPreview {
        int32_t morvaId = 0;
        int line = -1;  // the one that plays; -1: none
    } morvaPreview;
    bool zenbelRoomButtonNotice = false;
    bool shopNoticeDailyExchange = false;
};

}  // namespace Orvane::Data
