// What units say, and when.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct CHARACTERSOUND {
    CONSTANTS(NONE = 0);

    uint32_t uid = 0;
    uint32_t voice = 0;
    uint32_t voiceSheet = 0;
    std::array<uint32_t, 3> ingameSheet{};
};
static_assert(sizeof(CHARACTERSOUND) == 24);

// What a touched unit says, and when.
struct CHARACTERVOICECONSTANT {
    // Two numberings overlap here: CommunicationTalk01 and TimeOptionNone are both 0, so they
    // belong in separate switches. As indices, 0 to 7 fit the eight slots of
    // CHARACTERVOICE::communication. CommunicationSmallTalk is 8, one past the end, and must not
    // be used that way.
    CONSTANTS(CommunicationTalk01 = 0, CommunicationTalk02 = 1, CommunicationTouch = 2, CommunicationAtDayTime = 3,
              CommunicationAtMorning = 4, CommunicationAtMidnight = 5, CommunicationBestFriend = 6, CommunicationBirthday = 7,
              CommunicationSmallTalk = 8, TimeOptionNone = 0, TimeOptionSpan = 1, TimeOptionBirthDay = 2);
};

struct CHARACTERVOICE {
    CONSTANTS(NONE = 0);

    uint32_t uid = 0;
    // Eight slots, enough for the numbers up to CommunicationBirthday = 7.
    std::array<uint32_t, 8> communication{};
    uint32_t levelUp = 0;
    uint32_t stageMax = 0;
    uint32_t levelMax = 0;
    uint32_t rarityUp = 0;
    uint32_t abilityUp = 0;
    uint32_t bondUp = 0;
    // Three slots, while CHARACTERBASE::biography has five entries, so an index from there can be
    // used here only up to 2.
    std::array<uint32_t, 3> clearBiography{};
    uint32_t clearFateBranch = 0;
    uint32_t selectedElementBlast = 0;
    std::array<uint32_t, 3> releasedElementBlast{};
    uint32_t releasedElementBlastOfMorva = 0;
    std::array<uint32_t, 3> morvaCutIn{};
    uint32_t reverseRush = 0;
    uint32_t littleDamaged = 0;
    uint32_t heavyDamaged = 0;
    uint32_t healedAnyone = 0;
    uint32_t dead = 0;
    uint32_t battleResult = 0;
    uint32_t bondGift = 0;
    uint32_t enterCamp = 0;
    uint32_t enterQuestSelect = 0;
    std::array<uint32_t, 2> antPreBattle{};
};
static_assert(sizeof(CHARACTERVOICE) == 152);

struct CHARACTERVOICECOMMUNICATION {
    uint32_t type = 0;
    // Both ends of the span are signed whole numbers, and the row itself does not force the first
    // to be the smaller.
    int32_t timeSpanBegin = 0;
    int32_t timeSpanEnd = 0;
    uint16_t bondLevel = 0;
    uint16_t randRate = 0;
    uint8_t timeTable = 0;
};
// 12 + 4 + 1 = 17, padded to 20 for the four-byte fields.
static_assert(sizeof(CHARACTERVOICECOMMUNICATION) == 20);

struct CHARACTERVOICESMALLTALK {
    uint32_t uid = 0;
    uint32_t TargetA = 0;
    uint32_t TargetB = 0;
    // The cue is stored in the entry itself rather than as one more slot of CHARACTERVOICE.
    uint32_t CueId = 0;
};
static_assert(sizeof(CHARACTERVOICESMALLTALK) == 16);

namespace Accessor {
// CHARACTERVOICECOMMUNICATION has no uid and is the only RowTable among the four.
extern const KeyedTable<CHARACTERSOUND> CharacterSound;
extern const RowTable<CHARACTERVOICECOMMUNICATION> CharacterVoiceCommunication;
extern const KeyedTable<CHARACTERVOICESMALLTALK> CharacterVoiceSmallTalk;
extern const KeyedTable<CHARACTERVOICE> CharacterVoice;
}  // namespace Accessor

}  // namespace Orvane
