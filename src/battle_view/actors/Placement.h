// Where the members of both sides stand.
#pragma once

#include "data/Character.h"
#include "engine/SceneObject.h"

namespace Orvane::Resource {
struct BattleObjectSetting;
}

namespace Orvane::Battle {

class Team;

constexpr size_t SlotNum = 4;  // of each side

struct SideSetting {
    explicit SideSetting(uint32_t patternId);
    std::array<Vector3, SlotNum> positions;
    std::array<float, SlotNum> modelOffsetY{};  // how far above the ground each is shown
    float offsetFromCenter = 0;
    int memberCount = 0;
};

struct PositionSetting {
    PositionSetting(SideSetting left, SideSetting right);  // mirrors the second
    SideSetting left, right;  // the player's is the one at +x, which is left as the camera sees it
};

namespace PositionPatternUtility {
constexpr uint32_t InvalidPattern = 0, InitialPattern = 4, PlayerSidePattern = 4, MorvaPattern = 10, FourEnemiesPattern = 12,
                   MorvaVersusMorvaPattern = 1000;
uint32_t GetDefaultPattern(Data::CharacterSize maxMemberSize, Data::CharacterSize minMemberSize, int memberCount);
uint32_t GetDefaultPatternFromTeam(const Team& team);
uint32_t GetOffsetPatternId(Data::CharacterSize battleSize);
}  // namespace PositionPatternUtility

inline PositionSetting GeneratePositionSetting(uint32_t playerSidePatternId, uint32_t enemySidePatternId) {
    return {SideSetting(playerSidePatternId), SideSetting(enemySidePatternId)};
}
PositionSetting GeneratePositionSettingAutomatically(bool hasPlayerMorva, bool hasEnemyMorva, Data::CharacterSize battleSize,
                                                     uint32_t enemySidePatternId);

// On a slot: how far above the ground the model below it is shown.
class ModelOffset : public ComponentOf<ModelOffset> {
public:
    float y = 0;
};

// The anchors of a battle's stage: the slots where actors stand, and what the stagings aim at.
class ObjectReference {
public:
    explicit ObjectReference(SceneObject& root);  // makes the slots below it

    using Slots = std::array<Ref<SceneObject>, SlotNum>;
    Slots leftSides, rightSides;
    Ref<SceneObject> camera;
    Vector3 center, leftSideFront, rightSideFront;
    int leftSideEnabledNumber = 0, rightSideEnabledNumber = 0;

    void ApplySetting(const PositionSetting& setting);
    void Update();  // after a slot has moved

    const Slots& GetSlots(bool isRight) const { return isRight ? rightSides : leftSides; }
    Vector3 GetTargetSideCenterPosition(bool isRight) const { return sides[isRight].center; }
    float GetDownstagePositionBySide(bool isRight) const { return sides[isRight].downstage; }
    // The slots of a side from the front to the back, then those that nobody uses.
    const std::array<int, SlotNum>& GetOrderOfPlacement(bool isRight) const { return sides[isRight].order; }

private:
    struct Side {
        Vector3 center;
        float downstage = 0;
        std::array<int, SlotNum> order{0, 1, 2, 3};
    };
    std::array<Side, 2> sides;
};

}  // namespace Orvane::Battle
