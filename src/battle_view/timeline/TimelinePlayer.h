// Plays a timeline with the battle's own actors in it: takes them from where they stand, lets the clips move them, and
// puts them back. Every play has its own choices, which its clips and the timelines within it read.
#pragma once

#include "battle_view/graphics/GraphicUtility.h"
#include "engine/Event.h"
#include "engine/Timeline.h"

namespace Orvane {

class ActorProxy;
enum class Element;
class Asset;
class Camera;
struct Sprite;
namespace Battle {
class Character;
}

// Groups that are about actors bear these names.
enum class TimelineTarget { Attacker01, Target01, Target02, Target03, Target04, Special01, Special02 };
std::string_view GetBindName(TimelineTarget type);

// An actor of a staging, and how it stood when this was made.
struct TimelineBindInfo {
    TimelineBindInfo(std::string_view trackName, ActorProxy& actor);
    void Restore() const;

    std::string trackName;  // the group that is about it
    Ref<ActorProxy> actor;
    Vector3 backupPosition;
    Quaternion backupRotation;
    float backupScaleXY;
    bool backupIsRightSide;
    Ref<SceneObject> backupParent;
};

// What the cut-in of an element blast shows of whoever strikes.
struct TimelineCutIn {
    std::shared_ptr<const Sprite> picture;  // none: the clip's own
    bool active = true;                     // false: without a picture of its own it shows nobody
    bool isCommon = false;                  // the short one, which is the same for all
    bool isCoreSeen = false;                // the picture is that of a giant's core
    Vector3 position, scale{1, 1, 1};       // of who is seen in it
    std::vector<std::shared_ptr<const Sprite>> members;  // who charges in, for one that introduces several
};

struct TimelinePlay {
    std::vector<TimelineBindInfo> bindList;
    bool isFlip = false;  // whoever strikes stands on the right
    GraphicUtility::ProjectionMode projectionMode = GraphicUtility::ProjectionMode::AppearOrDead;
    int army = -1;            // whose colours it bears: Law, Chaos, Neutral, a giant's; -1: nobody's
    int branchNo = 0;         // of the groups ConditionalBranch00, ConditionalBranch01 … only this one plays
    bool delayBind = false;   // the actors join when the first timeline within it has ended; until then the battle is seen
    bool hideEffect = false;  // the battle's own effects wait
    TimelineCutIn cutIn;
    Element element{};       // whose colours it bears outside a battle
    bool holdsAtEnd = false;  // it stays in its last moment, until it is destroyed
};

class TimelinePlayer : public Component {
public:
    // Once. `finishCallback` comes when the actors stand where they stood; its owner is expected to destroy this then.
    void Play(std::shared_ptr<const Timeline> timeline, TimelinePlay newPlay, std::function<void()> finishCallback);
    void Skip(std::function<void()> onSkipped);  // it ends in this frame

    // --- For its clips.
    const TimelinePlay& GetPlay() const { return play; }
    const Battle::Character* GetAttacker() const;  // none: nobody whom a battle knows
    // Another timeline within this one, about the same actors.
    TimelineDirector& AddDirector(SceneObject& object, std::shared_ptr<const Timeline> timeline) const;
    // Places are told as the left side sees them: forwards, up, towards the camera.
    Vector3 ToStage(Vector3 place) const { return {-place.x, place.y, place.z}; }
    bool HasBound() const { return isBound; }  // its actors have joined it
    Event<> onBound;                           // … only now
    Camera& GetCamera();  // its own, from the first clip on that asks for one
    Camera* FindCamera() const { return camera.Get(); }
    std::vector<Ref<SceneObject>> belongings;  // what clips have left on the stage: gone with the staging
    TimelineDirector* GetDirector() const { return director.Get(); }
    Vector3 ToWorld(Vector3 place) const { return GetSceneObject()->GetWorldMatrix().TransformPoint(ToStage(place)); }

protected:
    void LateUpdate() override;
    void OnDisable() override { End(); }
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Actors + 50}; }

private:
    bool IsFinish() const;
    void StartBind(const TimelineBindInfo& record);
    void BindLate();
    void FitCamera();
    void HandOverVeil() const;
    void End();

    TimelinePlay play;
    Ref<TimelineDirector> director;
    Ref<Camera> camera;
    double firstTimelineLength = 0;
    bool isBound = false, isSkipped = false, hasEnded = false;
    std::function<void()> finishCallback, onSkipped;
};

// The text of a timeline with all that the battle's clips can do; none, and a line in the log, when it is damaged.
std::shared_ptr<const Timeline> ReadTimelineAsset(const std::shared_ptr<Asset>& asset);
std::shared_ptr<const Timeline> GetTimeline(const std::string& name);  // one that ships with the client

}  // namespace Orvane
