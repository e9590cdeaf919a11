/*
 * Decides where both sides stand and puts the stage's slots there. A pattern id selects a table
 * row, SideSetting reads it, PositionSetting mirrors the right side, and ApplySetting moves the
 * slots and derives the points that stagings aim at. It ends with Update, which recomputes centres
 * and order from the slots' actual positions and has to be called again whenever a slot is moved.
 */
#include "battle_view/actors/Placement.h"

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/camera/BattleCamera.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

using Data::CharacterSize;

// --- Patterns

uint32_t PositionPatternUtility::GetDefaultPattern(CharacterSize maxMemberSize, CharacterSize minMemberSize, int memberCount) {
    switch (maxMemberSize) {
        case CharacterSize::SizeS:
            // For small members the count is itself the pattern id: three of them use pattern 3.
            if (memberCount >= 1 && memberCount <= 4) return uint32_t(memberCount);
            break;
        case CharacterSize::SizeM:
            if (memberCount == 1) return 5;
            // With a medium one as the largest, a medium and a small take 6, two mediums take 8.
            if (memberCount == 2) return minMemberSize == CharacterSize::SizeS ? 6 : 8;
            if (memberCount == 3) return 7;
            break;
        case CharacterSize::SizeL:
            if (memberCount == 1) return 9;
            break;
        case CharacterSize::SizeXL:
        case CharacterSize::SizeXXL:
            if (memberCount == 1) return 10;
            break;
        default: break;
    }
    // Combinations without a row of their own, such as two large members or an empty team, end
    // here.
    return InitialPattern;
}

uint32_t PositionPatternUtility::GetDefaultPatternFromTeam(const Team& team) {
    if (team.isPlayerTeam()) return InitialPattern;
    // Has to come before GetDefaultPattern, which would give four small enemies pattern 4.
    if (team.membersOnField.size() == SlotNum) return FourEnemiesPattern;  // beasts are wider than heroes
    return GetDefaultPattern(team.maxMemberSize, team.GetMinMemberSize(), int(team.membersOnField.size()));
}

uint32_t PositionPatternUtility::GetOffsetPatternId(CharacterSize battleSize) {
    switch (battleSize) {
        case CharacterSize::SizeS: return POSITIONPATTERN::SizeSOffset;
        case CharacterSize::SizeM: return POSITIONPATTERN::SizeMOffset;
        case CharacterSize::SizeL: return POSITIONPATTERN::SizeLOffset;
        case CharacterSize::SizeXL:
        case CharacterSize::SizeXXL: return POSITIONPATTERN::SizeXLOffset;
        default: return InitialPattern;
    }
}

// --- Settings

SideSetting::SideSetting(uint32_t patternId) {
    const POSITIONPATTERN row = Accessor::PositionPattern[patternId];
    for (size_t i = 0; i < SlotNum; ++i) {
        positions[i] = {row.position[i].x, 0, row.position[i].z};
        // The row's y lifts only the model; the slot itself stays at height 0.
        modelOffsetY[i] = row.position[i].y;
    }
    offsetFromCenter = row.offsetFromCenter;
    // The count later bounds loops over arrays of SlotNum entries, so a row that says 6 is cut to
    // 4.
    memberCount = std::clamp(row.memberCount, 0, int(SlotNum));  // of a downloaded table
}

// Rows are written for the left side.
PositionSetting::PositionSetting(SideSetting left, SideSetting newRight) : left(left), right(newRight) {
    // A place at x = 3 becomes x = -3; depth and height stay as they are.
    for (Vector3& position : right.positions) position.x = -position.x;
    right.offsetFromCenter = -right.offsetFromCenter;
}

// Who faces a giant steps back, as far as the largest one needs.
static void ApplyOffsetOfMorvaBattle(SideSetting& side, CharacterSize battleSize) {
    const POSITIONPATTERN offset = Accessor::PositionPattern[PositionPatternUtility::GetOffsetPatternId(battleSize)];
    // Here y goes into the slot's position, unlike the y of a base row, which becomes
    // modelOffsetY.
    for (size_t i = 0; i < SlotNum; ++i) side.positions[i] += {offset.position[i].x, offset.position[i].y, offset.position[i].z};
    side.offsetFromCenter += offset.offsetFromCenter;
}

PositionSetting GeneratePositionSettingAutomatically(bool hasPlayerMorva, bool hasEnemyMorva, CharacterSize battleSize,
                                                     uint32_t enemySidePatternId) {
    using namespace PositionPatternUtility;
    // Two giants share one dedicated pattern, and nobody is moved back by an offset.
    if (hasPlayerMorva && hasEnemyMorva) return {SideSetting(MorvaVersusMorvaPattern), SideSetting(MorvaVersusMorvaPattern)};
    SideSetting left(hasPlayerMorva ? MorvaPattern : PlayerSidePattern), right(hasEnemyMorva ? MorvaPattern : enemySidePatternId);
    // Offsets are added before the returned PositionSetting mirrors the right side, so the same
    // signs serve both sides.
    if (hasPlayerMorva) ApplyOffsetOfMorvaBattle(right, battleSize);
    if (hasEnemyMorva) ApplyOffsetOfMorvaBattle(left, battleSize);
    return {left, right};
}

// --- The stage

ObjectReference::ObjectReference(SceneObject& root) : camera(AddBattleCamera(root).GetSceneObject()) {
    for (size_t i = 0; i < SlotNum; ++i) {
        leftSides[i] = &root.AddChild("Left" + std::to_string(i));
        rightSides[i] = &root.AddChild("Right" + std::to_string(i));
        // ApplySetting uses this component without a check, so each slot gets one as it is made.
        leftSides[i]->Add<ModelOffset>();
        rightSides[i]->Add<ModelOffset>();
    }
}

void ObjectReference::ApplySetting(const PositionSetting& setting) {
    float depth = 0;
    int enabled = 0;
    for (bool isRight : {false, true}) {
        const SideSetting& side = isRight ? setting.right : setting.left;
        // Unused slots are placed too, but only those below memberCount count towards the depth.
        for (size_t i = 0; i < SlotNum; ++i) {
            SceneObject& slot = *GetSlots(isRight)[i];
            slot.SetPosition(side.positions[i]);
            slot.Get<ModelOffset>()->y = side.modelOffsetY[i];
            if (int(i) < side.memberCount) depth += side.positions[i].z, ++enabled;
        }
    }
    leftSideEnabledNumber = setting.left.memberCount;
    rightSideEnabledNumber = setting.right.memberCount;
    // The mean depth of all used slots of both sides: depths 0, 0 and 3 give 1. With no slot in
    // use it is 0 instead of a division by zero.
    center = {0, 0, enabled > 0 ? depth / float(enabled) : 0};
    leftSideFront = {setting.left.offsetFromCenter, 0, center.z};
    rightSideFront = {setting.right.offsetFromCenter, 0, center.z};
    Update();
}

void ObjectReference::Update() {
    for (bool isRight : {false, true}) {
        Side& side = sides[isRight];
        // Starting afresh puts the order back to 0, 1, 2, 3, so an earlier sort does not influence
        // this one. Downstage starts at 0 and therefore never falls below it.
        side = {};
        const int enabled = isRight ? rightSideEnabledNumber : leftSideEnabledNumber;
        auto placeOf = [&](int slot) { return GetSlots(isRight)[size_t(slot)]->GetPosition(); };
        // The right side stands at mirrored x, so its sign is turned: -2 and -5 compare as 2 and
        // 5, and the smaller is the front on either side.
        auto fromFront = [&](int slot) { return isRight ? -placeOf(slot).x : placeOf(slot).x; };
        for (int i = 0; i < enabled; ++i) {
            side.center += placeOf(i) * (1 / float(enabled));
            side.downstage = std::max(side.downstage, placeOf(i).z);
        }
        // Only used slots are sorted; the rest keep their places at the end. Slots equally far
        // from the front stay in index order. With x of 5, 2 and 4 in use, the order is 1, 2, 0,
        // 3.
        std::stable_sort(side.order.begin(), side.order.begin() + enabled, [&](int a, int b) { return fromFront(a) < fromFront(b); });
    }
}

}  // namespace Orvane::Battle
