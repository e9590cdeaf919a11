/*
 * Lists the fields of the battle records and answers lookups in them once they are filled. Most
 * lookups turn an enumeration value or number into an array index, and what they do outside the
 * range differs. Effects, patterns, step offsets, cut-ins and shakes fall back to an empty or
 * default value, while camera lookups by a size beyond the arrays throw. Camera choices go through
 * `GetBattleType` first, so that view and field of view follow the same rule. Several answers
 * refer into the record, which must outlive them.
 */
#include "assets/BattleResources.h"

#include "data/Character.h"
#include "data/Enumerations.h"

namespace Orvane {

RECORD(Vector3, x, y, z);
RECORD(Curve::Key, time, value, inSlope, outSlope);
RECORD(Curve, keys);

using namespace Resource;

// From here on each list names the fields of its struct as the header declares them, so the two
// have to change together.
RECORD(BattleObjectSetting, leftSidePositionPatternId, rightSidePositionPatternId, cameraTemplate);
RECORD(CharacterBattleResource, characterId, appearanceResourceName, deadResourceName, faceIconSprite, skillCutInSprite, objectSetting,
       ignoreDownOnOverGLine);
RECORD(LoopSetting, isEnabled, effectType, loopType, additionalPauseTypes);
RECORD(PatternSetting, isEnabled, effectsNormal, effectsMorva);
RECORD(Resource::Effect, normal, morva, offset, cueName, position, loop, pattern);
RECORD(CommonEffectBattleResource, commonEffectResources);
RECORD(BadConditionEffectBattleResource, badconditionResources);
RECORD(EffectBattleResource, effectNames);
RECORD(FsmParametersBattleResource, dropTotalTime, dropDelayTime, commonEffectNameOnHit, commonCueNameOnHit, effectNameOnAttackedCore,
       cueNameOnAttackedCore, effectNameOnCritical, cueNameOnCritical, cueNameOnMiss);
RECORD(CameraClip, position, rotation);
RECORD(ReverseRushBattleResource, lawLoopEffect, chaosLoopEffect, lawFinishEffect, chaosFinishEffect, distanceFromTargetSide,
       stepOffsetByAttackNumber, clip);
RECORD(EffectOldResource, effectNames);
RECORD(CharacterOutGameResource, partyChangeIconSprite, partyChangeSprite);
RECORD(OutGameItemResource, itemIcon);
RECORD(SkillSprites, skillButtonSprites);
RECORD(CutinSettings, characterName, position, scale);
RECORD(CutinResource, cutinSettings, cutinSettings2);
RECORD(CameraTransform, position, rotation);
RECORD(BattleCameraTransform, defaultCamera, leftSideZoomCamera, rightSideZoomCamera);
RECORD(CameraSettingsBattleResource::WithSize, cameraSettingBySize, fieldOfView);
RECORD(CameraSettingsBattleResource::Single, cameraSetting, fieldOfView);
RECORD(CameraSettingsBattleResource::Zoom, characterOffset, partyOffset);
RECORD(CameraSettingsBattleResource, normalBattle, morvaBattle, morvaVersusMorvaBattle, zoomOffsetBySize, footOffsetByTargetSize,
       reverseRushOffset, morvaDownCamera);
RECORD(CameraShakeBattleResource, names, curves);

namespace Resource {
namespace {

const Effect& At(const std::vector<Effect>& effects, int index) {
    // Static, because callers get a reference that must stay valid after the return.
    static const Effect none;
    return index >= 0 && size_t(index) < effects.size() ? effects[size_t(index)] : none;
}

// Who has no size stands as a small one.
size_t SizeIndex(Data::CharacterSize size) { return size_t(std::max(int(size) - 1, 0)); }

}  // namespace

// Patterns count from 0. `isEnabled` is not looked at here, so that check is the caller's.
std::string PatternSetting::GetName(int pattern, bool isMorva) const {
    const auto& effects = isMorva ? effectsMorva : effectsNormal;
    return pattern >= 0 && size_t(pattern) < effects.size() ? effects[size_t(pattern)] : Text();
}

const Effect& CommonEffectBattleResource::GetEffectResource(CommonEffectType type) const {
    // The types count from 1 and the list from 0: type 3 reads entry 2, while type 0 gives -1 and
    // so the empty effect.
    return At(commonEffectResources, int(type) - 1);
}
const Effect& BadConditionEffectBattleResource::GetEffectResource(BadConditionType type) const {
    return At(badconditionResources, int(type) - 1);
}

// Attackers count from 0 here, unlike the effect types above. One beyond the list gets a default
// `Vector3`.
Vector3 ReverseRushBattleResource::GetStepOffset(int attackerNumber) const {
    return attackerNumber >= 0 && size_t(attackerNumber) < stepOffsetByAttackNumber.size()
               ? stepOffsetByAttackNumber[size_t(attackerNumber)]
               : Vector3();
}

// Names are compared as decimal text, so 1024 finds "1024" but not "01024". The first list wins
// when both know the character.
CutinSettings CutinResource::GetSettings(uint32_t characterUid) const {
    const std::string name = std::to_string(characterUid);
    for (const auto* settings : {&cutinSettings, &cutinSettings2})
        for (const CutinSettings& one : *settings)
            if (one.characterName == name) return one;
    // The default scale is 1 on each axis, so the picture keeps its size.
    return {};
}

// The camera.

using Camera = CameraSettingsBattleResource;

// Which side has the Morva makes no difference, only whether none, one or both do.
Camera::BattleType Camera::GetBattleType(bool hasPlayerMorva, bool hasEnemyMorva) {
    if (hasPlayerMorva && hasEnemyMorva) return BattleType::MorvaVersusMorva;
    return hasPlayerMorva || hasEnemyMorva ? BattleType::Morva : BattleType::Normal;
}

// With a Morva on both sides there is a single setting and `size` is ignored. Otherwise sizes 0
// and 1 share entry 0, size 5 takes the last entry, 4, and a size of 6 makes `at` throw. All
// branches name members of this record, so the reference stays valid as long as the record does.
const CameraTransform& Camera::GetCameraTransformByBattleType(BattleType battleType, CameraType cameraType, Size size) const {
    const BattleCameraTransform& setting = battleType == BattleType::MorvaVersusMorva ? morvaVersusMorvaBattle.cameraSetting
                                           : battleType == BattleType::Morva          ? morvaBattle.cameraSettingBySize.at(SizeIndex(size))
                                                                             : normalBattle.cameraSettingBySize.at(SizeIndex(size));
    // Whatever is neither the default nor the left zoom gets the right one.
    return cameraType == CameraType::Default        ? setting.defaultCamera
           : cameraType == CameraType::LeftSizeZoom ? setting.leftSideZoomCamera
                                                    : setting.rightSideZoomCamera;
}

const CameraTransform& Camera::GetDefaultCameraTransform(bool hasPlayerMorva, bool hasEnemyMorva, Size size) const {
    return GetCameraTransformByBattleType(GetBattleType(hasPlayerMorva, hasEnemyMorva), CameraType::Default, size);
}

const CameraTransform& Camera::GetPartyCameraTransform(bool hasPlayerMorva, bool hasEnemyMorva, Size size, bool isRightSide) const {
    return GetCameraTransformByBattleType(GetBattleType(hasPlayerMorva, hasEnemyMorva),
                                          isRightSide ? CameraType::RightSideZoom : CameraType::LeftSizeZoom, size);
}

// These three use the same size index as the cameras, so they too throw for a size above 5.
Vector3 Camera::GetCharacterOffset(Size size) const { return zoomOffsetBySize.at(SizeIndex(size)).characterOffset; }
Vector3 Camera::GetPartyOffset(Size size) const { return zoomOffsetBySize.at(SizeIndex(size)).partyOffset; }
Vector3 Camera::GetTargetFootOffset(Size targetSize) const { return footOffsetByTargetSize.at(SizeIndex(targetSize)); }

// Goes by the attacker alone, not by the battle type: a Morva takes the angle from the setting for
// two of them even when its opponent is none. Anybody else takes that of a normal battle at
// `SizeM`, whatever their own size.
Vector3 Camera::GetZoomCameraRotation(bool isAttackerMorva) const {
    return isAttackerMorva ? morvaVersusMorvaBattle.cameraSetting.defaultCamera.rotation
                           : normalBattle.cameraSettingBySize[SizeIndex(Size::SizeM)].defaultCamera.rotation;
}

int32_t Camera::GetFieldOfViewByBattleType(bool hasPlayerMorva, bool hasEnemyMorva) const {
    // There is no default case; `Normal` leaves the switch for the return below, which also gives
    // every path a value.
    switch (GetBattleType(hasPlayerMorva, hasEnemyMorva)) {
        case BattleType::MorvaVersusMorva: return morvaVersusMorvaBattle.fieldOfView;
        case BattleType::Morva: return morvaBattle.fieldOfView;
        case BattleType::Normal: break;
    }
    return normalBattle.fieldOfView;
}

std::span<const Curve> CameraShakeBattleResource::GetCurves(std::string_view name) const {
    // The curves lie in one flat list, three to a name: the name at index 2 owns curves 6, 7 and
    // 8.
    const size_t first = size_t(std::find(names.begin(), names.end(), name) - names.begin()) * CurveNumber;
    // An unknown name gives the index `names.size()`, which the first test catches. The second
    // catches a list that is too short: with 8 curves, index 2 would need 9, so the answer is
    // empty rather than a partial set.
    if (first / CurveNumber == names.size() || first + CurveNumber > curves.size()) return {};
    // The span points into `curves` and must not be used after that list has changed or gone.
    return std::span(curves).subspan(first, CurveNumber);
}

}  // namespace Resource
}  // namespace Orvane
