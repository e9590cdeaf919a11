// Stories: their steps, people and resources.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Unrelated groups share the same numbers, so a value means something only together with its
// prefix: 1 is ActionPause, FaceSmile, TimingStartQuest and ResourceTextureBG alike.
struct SCENARIOCONSTANT {
    // Not in numeric order: FaceSpecial_2 to FaceSpecial_10 come last, after FaceSpecial_11. The
    // rule still holds that FaceSpecial_n is n + 4, so they run from 5 to 15.
    CONSTANTS(True = 1, False = 0, ActorNum = 3, MessageDefaultWaitTime = 10, MessageCommaWaitTime = 100, MessagePeriodWaitTime = 200,
              MessageFastModeTime = 500, AutoPageMessageInterval = 2000, AutoPageVoiceInterval = 1000, ActionNone = 0, ActionPause = 1,
              PositionNone = 0, PositionOutsideRight = 1, PositionOutsideLeft = 2, PositionCenter = 3, PositionInsideRight = 4,
              PositionInsideLeft = 5, FaceNone = 0, FaceSmile = 1, FaceSad = 2, FaceSurprise = 3, FaceAnger = 4, FaceSpecial_1 = 5,
              FaceSpecial_11 = 15, TimingNone = 0, TimingStartQuest = 1, TimingFinishQuest = 2, TimingBeginWave = 3, TimingEndWave = 4,
              TimingEventOnly = 5, TimingRetreat = 6, ResourceNone = 0, ResourceTextureBG = 1, ResourcePicture = 2, ResourceTemplateBG = 3,
              ResourceScreenEffect = 4, ResourceBGSet = 5, ResourceActorEffect = 6, ResourceWholeEffect = 7, ResourceActorAura = 8,
              ResourceActorBGEffect = 9, ResourceMovie = 10, ResourceActorMaterial = 11, FaceSpecial_2 = 6, FaceSpecial_3 = 7,
              FaceSpecial_4 = 8, FaceSpecial_5 = 9, FaceSpecial_6 = 10, FaceSpecial_7 = 11, FaceSpecial_8 = 12, FaceSpecial_9 = 13,
              FaceSpecial_10 = 14);
};

struct SCENARIOEDITORBASE_CHARACTER {
    uint32_t position = 0;
    float offsetX = 0;
    float offsetY = 0;
    int32_t priority = 0;
    // Starts at 0, not 1, so an entry that was never filled in would shrink to nothing if this is
    // used as a factor.
    float scale = 0;
    uint32_t icon = 0;
    uint32_t face = 0;
    uint32_t animation = 0;
    uint32_t effect = 0;
    uint8_t light = 0;
};
static_assert(sizeof(SCENARIOEDITORBASE_CHARACTER) == 40);

struct SCENARIOEDITORBASE_BRANCH {
    int32_t msgId = 0;
    uint32_t start = 0;
    uint32_t end = 0;
    uint32_t next = 0;
};
static_assert(sizeof(SCENARIOEDITORBASE_BRANCH) == 16);

struct SCENARIOEDITORBASE {
    uint32_t action = 0;
    uint32_t bgm = 0;
    uint32_t environmental = 0;
    uint32_t se = 0;
    uint32_t voice = 0;
    uint32_t bg = 0;
    uint32_t bgAnimation = 0;
    uint32_t bgEffect = 0;
    // Three slots, the same number as SCENARIOCONSTANT::ActorNum but written as a literal, so
    // changing one does not change the other. Each slot adds 40 bytes to the size asserted below.
    std::array<SCENARIOEDITORBASE_CHARACTER, 3> character{};
    uint32_t nameId = 0;
    int32_t speechId = 0;
    std::array<SCENARIOEDITORBASE_BRANCH, 3> branch{};
    std::array<uint32_t, 10> interruptProcess{};
    uint8_t autoSkip = 0;
    uint8_t bgm_stop = 0;
    uint8_t env_stop = 0;
};
// 32 bytes of leading ids, 3 * 40 of characters, 8 for nameId and speechId, 3 * 16 of branches, 10
// * 4 of interruptProcess and three single bytes make 251, which 4-byte alignment rounds up to
// 252.
static_assert(sizeof(SCENARIOEDITORBASE) == 252);

struct SCENARIOACTION {
    CONSTANTS(NONE = 0, Pause = 1, Narration = 2, ContinueBGM = 3, Animation = 4, HideMsgWindow = 5, Hold = 6, Sepia = 7, CrossFadeBG = 8,
              Monochro = 9);

    uint32_t uid = 0;
    // A row has room for three action codes but only one parameter, so the codes have no parameter
    // slot each.
    std::array<uint32_t, 3> action{};
    std::array<int32_t, 1> parameter{};
};
static_assert(sizeof(SCENARIOACTION) == 20);

struct SCENARIOANIMATION {
    CONSTANTS(NONE = 0, FADEIN = 2, FADEOUT = 3);

    uint32_t uid = 0;
    TableText animName;
};
static_assert(sizeof(SCENARIOANIMATION) == 8);

struct SCENARIOCHARACTER {
    // The ids are built by offsets: a heroine is the hero plus 100000, law adds 11000, chaos 12000
    // and newyear 100. So EP2_Heroine_law is 110000000 + 100000 + 11000 = 110111000.
    CONSTANTS(INVALID = 0, EP2_Hero = 110000000, EP2_Hero_law = 110011000, EP2_Hero_chaos = 110012000, EP2_Heroine = 110100000,
              EP2_Heroine_law = 110111000, EP2_Heroine_chaos = 110112000, EP2_Hero_newyear = 110000100, EP2_Heroine_newyear = 110100100);

    uint32_t uid = 0;
    TableText assetName;
    TableText body;
    // Sixteen entries, as many as the face numbers 0 (FaceNone) to 15 (FaceSpecial_11). An index
    // of 16 or more would run past the array.
    std::array<TableText, 16> face{};
};
static_assert(sizeof(SCENARIOCHARACTER) == 76);

struct SCENARIOCHARACTERNAME {
    // Not the same number as SCENARIOCHARACTER::EP2_Hero, which is 110000000; the two tables have
    // separate ids.
    CONSTANTS(INVALID = 0, EP2_Hero = 100100);

    uint32_t uid = 0;
    uint32_t msgId = 0;
    int32_t messageType = 0;
};
static_assert(sizeof(SCENARIOCHARACTERNAME) == 12);

struct SCENARIOCONDITION {
    CONSTANTS(INVALID = 0);

    uint32_t uid = 0;
    TableText name;
    uint32_t msg = 0;
    int32_t timing = 0;
    int32_t waveCount = 0;
    uint32_t voiceId = 0;
};
static_assert(sizeof(SCENARIOCONDITION) == 24);

struct SCENARIORESOURCES {
    CONSTANTS(INVALID = 0, FullBlackBG = 10000, HalfBlackBG = 90000, CharacterBlur = 109999);

    uint32_t uid = 0;
    TableText assetName;
    uint32_t resourceType = 0;
    uint32_t backGround = 0;
    uint32_t screenEffect = 0;
    // Position, rotation and scale are kept as text here, unlike the float offsets of
    // SCENARIOEDITORBASE_CHARACTER, so they have to be parsed before any arithmetic.
    TableText position;
    TableText rotation;
    TableText scale;
};
static_assert(sizeof(SCENARIORESOURCES) == 32);

namespace Accessor {
extern const KeyedTable<SCENARIOACTION> ScenarioAction;
extern const KeyedTable<SCENARIOANIMATION> ScenarioAnimation;
extern const KeyedTable<SCENARIOCHARACTERNAME> ScenarioCharacterName;
extern const KeyedTable<SCENARIOCHARACTER> ScenarioCharacter;
extern const KeyedTable<SCENARIOCONDITION> ScenarioCondition;
extern const KeyedTable<SCENARIORESOURCES> ScenarioResources;
}  // namespace Accessor

}  // namespace Orvane
