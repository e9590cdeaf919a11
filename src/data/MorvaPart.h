// A Morva is several units in one: a main part and sub parts. When a part's HP falls to a G-line, the
// battle reacts.
#pragma once

#include "engine/Std.h"

namespace Orvane {
struct NwoMorvaCoreParam;
}

namespace Orvane::Data {

enum class MorvaPartType { None, Main, Sub };

struct MorvaPart {
    static constexpr int32_t InvalidGLineHp = -1;

    MorvaPartType type = MorvaPartType::None;
    int32_t index = 0;  // 0 is the main part
    int32_t gLineHp = InvalidGLineHp;
    int32_t gLineHp2 = InvalidGLineHp;
    bool isRare = false;
    uint32_t coreCharacterId = 0;

    void ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& param, int32_t partIndex, uint32_t coreId);
    void InitializeForQuest(int32_t partIndex, int32_t hpMax, bool isMorvaVersusMorvaBattle, bool isVorgathFirst);
    void SetupGlineForQuest(int32_t hpMax, bool isMorvaVersusMorvaBattle, bool isVorgathFirst);

private:
    void SetIndex(int32_t partIndex);
};

}  // namespace Orvane::Data
