// What the files of a battle's effects, cameras and units hold; `ReadAsset` reads them. Pictures, effects and
// other objects stand in them by name.
#pragma once

#include "core/Record.h"
#include "engine/Curve.h"
#include "engine/Math.h"

namespace Orvane {

enum class BadConditionType;
enum class CommonEffectType;
namespace Data {
enum class CharacterSize;
}

namespace Resource {

struct BattleObjectSetting {
    uint32_t leftSidePositionPatternId = 0, rightSidePositionPatternId = 0;
    Text cameraTemplate;  // in place of the battle's own camera
};

struct CharacterBattleResource {
    Text characterId;
    Text appearanceResourceName, deadResourceName;  // timelines, in bundles of their own
    Text faceIconSprite, skillCutInSprite;
    Maybe<BattleObjectSetting> objectSetting;
    bool ignoreDownOnOverGLine = false;

    std::string GetAppearanceAssetBundleName() const { return appearanceResourceName.empty() ? "" : appearanceResourceName + ".ab"; }
    std::string GetDeadAssetBundleName() const { return deadResourceName.empty() ? "" : deadResourceName + ".ab"; }
};

struct LoopSetting {
    bool isEnabled = false;
    int32_t effectType = 0, loopType = 0;
    std::vector<int32_t> additionalPauseTypes;
};

struct PatternSetting {
    bool isEnabled = false;
    std::vector<Text> effectsNormal, effectsMorva;
    std::string GetName(int pattern, bool isMorva) const;  // "": there is no such pattern
};

struct Effect {
    Text normal, morva;
    Vector3 offset;
    Text cueName;
    int32_t position = 0;  // on the actor: where it is hit, head, foot, model, between hips and spine
    LoopSetting loop;
    PatternSetting pattern;
    const std::string& GetName(bool isMorva) const { return isMorva ? morva : normal; }
};

struct CommonEffectBattleResource {
    std::vector<Effect> commonEffectResources;
    const Effect& GetEffectResource(CommonEffectType type) const;  // an empty one where the file has none
};

struct BadConditionEffectBattleResource {
    std::vector<Effect> badconditionResources;
    const Effect& GetEffectResource(BadConditionType type) const;
};

struct EffectBattleResource {
    std::vector<Text> effectNames;
};

// What the state graphs of actors share.
struct FsmParametersBattleResource {
    float dropTotalTime = 2, dropDelayTime = 0.7f;
    std::vector<Text> commonEffectNameOnHit, commonCueNameOnHit;  // the usual ones, which the following replace
    Text effectNameOnAttackedCore, cueNameOnAttackedCore, effectNameOnCritical, cueNameOnCritical, cueNameOnMiss;
};

// A flight of the camera made by hand: places, then turns in degrees, over seconds.
struct CameraClip {
    std::array<Curve, 3> position, rotation;
};

// How those who charge in are shown, and where they strike from.
struct ReverseRushBattleResource {
    Effect lawLoopEffect, chaosLoopEffect, lawFinishEffect, chaosFinishEffect;  // by the side that comes
    float distanceFromTargetSide = 0;
    std::vector<Vector3> stepOffsetByAttackNumber;
    CameraClip clip;
    Vector3 GetStepOffset(int attackerNumber) const;
};

struct EffectOldResource {
    std::vector<Text> effectNames;
};

// Pictures outside battles, and those of a battle's buttons.
struct CharacterOutGameResource {
    Text partyChangeIconSprite, partyChangeSprite;
};
struct OutGameItemResource {
    Text itemIcon;
};
struct SkillSprites {
    std::vector<Text> skillButtonSprites;  // the last one is for the element blast
    Text GetElementBlastButtonSprite() const { return skillButtonSprites.empty() ? Text() : skillButtonSprites.back(); }
};

// Where somebody's picture stands in the short cut-in of an element blast.
struct CutinSettings {
    Text characterName;  // the number
    Vector3 position, scale{1, 1, 1};
};
struct CutinResource {
    std::vector<CutinSettings> cutinSettings, cutinSettings2;
    CutinSettings GetSettings(uint32_t characterUid) const;  // of whom no list knows: as it is drawn
};

struct CameraTransform {
    Vector3 position, rotation;
};
struct BattleCameraTransform {
    CameraTransform defaultCamera, leftSideZoomCamera, rightSideZoomCamera;
};

struct CameraSettingsBattleResource {
    static constexpr size_t SizeNum = 5;
    struct WithSize {
        std::array<BattleCameraTransform, SizeNum> cameraSettingBySize;
        int32_t fieldOfView = 0;
    } normalBattle, morvaBattle;
    struct Single {
        BattleCameraTransform cameraSetting;
        int32_t fieldOfView = 0;
    } morvaVersusMorvaBattle;
    struct Zoom {
        Vector3 characterOffset, partyOffset;
    };
    std::array<Zoom, SizeNum> zoomOffsetBySize;
    std::array<Vector3, SizeNum> footOffsetByTargetSize;
    CameraTransform reverseRushOffset, morvaDownCamera;

    enum class BattleType { Normal, Morva, MorvaVersusMorva };
    enum class CameraType { Default, LeftSizeZoom, RightSideZoom };
    using Size = Data::CharacterSize;
    static BattleType GetBattleType(bool hasPlayerMorva, bool hasEnemyMorva);
    const CameraTransform& GetCameraTransformByBattleType(BattleType battleType, CameraType cameraType, Size size) const;
    const CameraTransform& GetDefaultCameraTransform(bool hasPlayerMorva, bool hasEnemyMorva, Size size) const;
    const CameraTransform& GetPartyCameraTransform(bool hasPlayerMorva, bool hasEnemyMorva, Size size, bool isRightSide) const;
    Vector3 GetCharacterOffset(Size size) const;
    Vector3 GetPartyOffset(Size size) const;
    Vector3 GetTargetFootOffset(Size targetSize) const;
    Vector3 GetZoomCameraRotation(bool isAttackerMorva) const;
    int32_t GetFieldOfViewByBattleType(bool hasPlayerMorva, bool hasEnemyMorva) const;
};

struct CameraShakeBattleResource {
    static constexpr size_t CurveNumber = 3;  // for x, y and z
    std::vector<Text> names;
    std::vector<Curve> curves;
    std::span<const Curve> GetCurves(std::string_view name) const;  // empty: there is no such shake
};

}  // namespace Resource
}  // namespace Orvane
