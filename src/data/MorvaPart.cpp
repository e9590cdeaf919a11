/*
 * Sets up one part of a Morva and the HP values at which its G-lines lie. For a Morva sent by the
 * server the line comes from the record; for a quest it is a share of the maximum HP, with the
 * percentage picked from the constants by the kind of battle and of part. `InvalidGLineHp` marks a
 * line that does not exist, which is different from a line at 0 HP.
 */
#include "data/MorvaPart.h"

#include "core/MathUtility.h"
#include "core/Record.h"
#include "net/records/Quest.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"

namespace Orvane {
RECORD(Data::MorvaPart, type, index, gLineHp, gLineHp2, isRare, coreCharacterId);
}

namespace Orvane::Data {
namespace {

// The rows of `MorvaConstant` that say how many percent of the HP lie above each G-line; 0: no line.
struct Denominators {
    uint32_t first, second;
};

Denominators FindDenominators(bool isMain, bool isMorvaVersusMorvaBattle, bool isVorgathFirst) {
    using Row = MORVACONSTANT;
    if (isMorvaVersusMorvaBattle) {
        if (!isVorgathFirst) return {isMain ? Row::MorvaHpGlineMorvaQuestMainDenominator : Row::MorvaHpGlineMorvaQuestSubDenominator, 0};
        if (isMain) return {Row::MorvaHpGlineVGMorvaQuestMainDenominator, 0};
        return {Row::MorvaHpGlineVGMorvaQuestSubDenominator, Row::MorvaHpGlineVGMorvaQuestSub2Denominator};
    }
    if (!isVorgathFirst) return {isMain ? Row::MorvaHpGlineQuestMainDenominator : Row::MorvaHpGlineQuestSubDenominator, 0};
    // Here the main part has no line at all: both ids are 0, which `GLineHp` turns into
    // `InvalidGLineHp`.
    if (isMain) return {};
    return {Row::MorvaHpGlineVGQuestSubDenominator, Row::MorvaHpGlineVGQuestSub2Denominator};
}

int32_t GLineHp(int32_t hpMax, uint32_t constant) {
    int32_t denominator = constant ? Accessor::MorvaConstant[constant].value : 0;
    if (denominator < 1) return MorvaPart::InvalidGLineHp;
    // The constant is the share above the line: 25 percent of 1000 HP puts the line at 750.
    return Truncate(float(hpMax) * (float(denominator) / -100.0f + 1.0f));
}

}  // namespace

void MorvaPart::SetIndex(int32_t partIndex) {
    index = partIndex;
    type = index == 0 ? MorvaPartType::Main : MorvaPartType::Sub;
}

void MorvaPart::ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& param, int32_t partIndex, uint32_t coreId) {
    SetIndex(partIndex);
    // The record gives the distance from full HP, so 1000 HP and a `g_line` of 300 put the line at
    // 700. The floor of 0 keeps a distance greater than the HP from giving a negative number such
    // as -1, which would read as no line.
    gLineHp = std::max(0, WrappingSubtract(param.hp, param.g_line));
    gLineHp2 = InvalidGLineHp;
    isRare = param.rare;
    coreCharacterId = coreId;
}

void MorvaPart::InitializeForQuest(int32_t partIndex, int32_t hpMax, bool isMorvaVersusMorvaBattle, bool isVorgathFirst) {
    // Comes first, because the setup of the lines reads `type`.
    SetIndex(partIndex);
    SetupGlineForQuest(hpMax, isMorvaVersusMorvaBattle, isVorgathFirst);
    isRare = false;
}

void MorvaPart::SetupGlineForQuest(int32_t hpMax, bool isMorvaVersusMorvaBattle, bool isVorgathFirst) {
    // A part whose type is not set yet counts as the main one only with `isVorgathFirst`,
    // otherwise as a sub part.
    bool isMain = type == MorvaPartType::Main || (isVorgathFirst && type == MorvaPartType::None);
    Denominators denominators = FindDenominators(isMain, isMorvaVersusMorvaBattle, isVorgathFirst);
    gLineHp = GLineHp(hpMax, denominators.first);
    gLineHp2 = GLineHp(hpMax, denominators.second);
}

}  // namespace Orvane::Data
