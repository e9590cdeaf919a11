/*
 * Stages a timeline with actors borrowed from the battle and returns them afterwards. Play builds
 * a director and moves the actors below this object, or leaves them in the battle until the first
 * inner timeline is over and BindLate fetches them. LateUpdate watches for the end, which may come
 * by time or by Skip, and there hands over the veil, cleans up and calls back, in this order. Each
 * TimelineBindInfo notes an actor's state when it is made, so it has to be made before the actor
 * is moved. The functions at the end turn text into timelines and give null when that fails.
 */
#include "battle_view/timeline/TimelinePlayer.h"

#include "assets/Asset.h"
#include "battle/actors/Character.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/ProtoBattleUtility.h"
#include "battle_view/timeline/Clips.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Paths.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "ui/basic/ScreenMask.h"

namespace Orvane {

using Battle::BattleActor;
using Battle::BattleCamera;
using Battle::BattleDirection;

namespace {

// In the order of TimelineTarget, whose value is the index here. The first is the attacker, which
// other code below relies on.
constexpr std::string_view BindNames[] = {"AttackerTrackGroup01", "TargetTrackGroup01",  "TargetTrackGroup02", "TargetTrackGroup03",
                                          "TargetTrackGroup04",   "SpecialTrackGroup01", "SpecialTrackGroup02"};
constexpr std::string_view Branch = "ConditionalBranch", Voices = "Voices";

BattleCamera* GetBattleCamera() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction ? direction->camera.Get() : nullptr;
}

Quaternion GetRotation(const SceneObject* object) {
    Quaternion all;
    // Each parent's rotation goes on the left, so the result is the rotation in the world.
    for (; object; object = object->GetParent()) all = object->GetPlacement().rotation * all;
    return all;
}

}  // namespace

std::string_view GetBindName(TimelineTarget type) { return BindNames[size_t(type)]; }

// --- Who plays

TimelineBindInfo::TimelineBindInfo(std::string_view trackName, ActorProxy& actor)
    : trackName(trackName),
      actor(&actor),
      backupPosition(actor.GetSceneObject()->GetPosition()),
      backupRotation(GetRotation(actor.GetSceneObject())),
      backupScaleXY(actor.GetActorScaleX()),
      backupIsRightSide(actor.isRightSide()),
      backupParent(actor.GetSceneObject()->GetParent()) {}

void TimelineBindInfo::Restore() const {
    // The actor may have been destroyed during the play.
    if (!actor) return;
    SceneObject& object = *actor->GetSceneObject();
    object.SetActive(true);
    if (SceneObject* model = actor->GetModelTransform()) model->SetActive(true);
    actor->SetActorScaleXY(backupScaleXY);
    // The parent comes first, as the local rotation below is worked out against it.
    object.SetParent(backupParent.Get());
    object.SetLocalScale({1, 1, 1});
    object.SetPosition(backupPosition);
    // Takes the parent's rotation in the world off the noted one, so that both together give the
    // old rotation again.
    object.SetLocalRotation(GetRotation(object.GetParent()).Inverse() * backupRotation);
    actor->ChangeSide(backupIsRightSide);
    actor->ApplyModelOffsetY();
    actor->SetControlColor({0.5f, 0.5f, 0.5f, 1});  // whatever had tinted it before is over
    actor->SetDisableLookAt(false);
}

const Battle::Character* TimelinePlayer::GetAttacker() const {
    for (const TimelineBindInfo& record : play.bindList) {
        const auto* actor = record.trackName == BindNames[0] ? dynamic_cast<const BattleActor*>(record.actor.Get()) : nullptr;
        // Whoever gets an attacker from here can use its data without another check.
        if (actor && actor->character && actor->character->data) return actor->character;
    }
    return nullptr;
}

// --- The play

void TimelinePlayer::Play(std::shared_ptr<const Timeline> timeline, TimelinePlay newPlay, std::function<void()> newFinishCallback) {
    // Both are stored even without a timeline: with no director IsFinish is true, and the next
    // LateUpdate still restores the actors and calls back.
    play = std::move(newPlay);
    finishCallback = std::move(newFinishCallback);
    if (!timeline) return;  // it ends with the next step
    if (BattleCamera* battleCamera = GetBattleCamera()) battleCamera->timelineCameras.clear();
    // The others are dropped before anything is bound, so they are neither moved nor restored.
    if (timeline->words.Has("alone"))
        std::erase_if(play.bindList, [](const TimelineBindInfo& record) { return record.trackName != BindNames[0]; });
    for (const Timeline::Clip& clip : timeline->clips)  // by start
        if (clip.kind->word == TimelineClips::Within) {
            // The clips are sorted, so the first one found is the earliest. BindLate waits for
            // this length; if it stays 0, BindLate never runs.
            firstTimelineLength = clip.end - clip.start;
            break;
        }
    director = &AddDirector(GetSceneObject()->AddChild("staging"), std::move(timeline));
    // Keeps the last picture standing until End stops the director.
    director->holdsAtEnd = true;
    // A negative width mirrors all that stands below this object.
    if (play.isFlip) GetSceneObject()->SetLocalScale({-1, 1, 1});
    if (!play.delayBind) {
        for (const TimelineBindInfo& record : play.bindList) StartBind(record);
        isBound = true;
    }
    director->Play();
    director->SetTime(0);  // so that nobody is seen where they do not belong yet
}

TimelineDirector& TimelinePlayer::AddDirector(SceneObject& object, std::shared_ptr<const Timeline> timeline) const {
    auto& added = object.Add<TimelineDirector>(timeline);
    for (const TimelineBindInfo& record : play.bindList)
        if (record.actor) added.bound[record.trackName] = record.actor->GetSceneObject();
    // Branch 2 is named "ConditionalBranch02". Of the outermost groups with "ConditionalBranch" in
    // their name, all but the one with exactly this name are muted; groups without it are left
    // alone.
    char branch[32];
    std::snprintf(branch, sizeof branch, "%s%02d", Branch.data(), play.branchNo);
    for (const Timeline::Group& group : timeline->groups)
        if (group.parent < 0 && group.name.find(Branch) != group.name.npos) added.mutes[group.name] = group.name != branch;
    // Some speak in their own blasts already.
    if (const std::string* silent = timeline->words.Find("silent")) {
        // "0" stands for no attacker, and is ruled out below even if the list should contain it.
        const std::string attacker = std::to_string(GetAttacker() ? GetAttacker()->data->uid : 0);
        std::istringstream ids(*silent);
        // Whole words are compared, so 12 in the list does not silence 123.
        added.mutes[std::string(Voices)] = attacker != "0" && std::ranges::count(std::views::istream<std::string>(ids), attacker) > 0;
    }
    return added;
}

void TimelinePlayer::StartBind(const TimelineBindInfo& record) {
    if (!record.actor) return;
    SceneObject& object = *record.actor->GetSceneObject();
    // Only under the new parent do the zero position and the scale of 1 below mean the middle of
    // the staging.
    object.SetParent(GetSceneObject());
    object.SetLocalPosition({});
    object.SetLocalScale({1, 1, 1});
    record.actor->ResetModelOffsetY();
    // Changing sides makes up for the mirrored parent.
    if (play.isFlip) record.actor->ChangeSide(!record.actor->isRightSide());  // the whole staging is mirrored
}

// They leave the battle to join the staging, and nobody else is seen.
void TimelinePlayer::BindLate() {
    // Set at once, so that LateUpdate does not bind a second time.
    isBound = true;
    std::vector<Ref<BattleActor>> actors;
    for (const TimelineBindInfo& record : play.bindList) {
        if (auto* actor = dynamic_cast<BattleActor*>(record.actor.Get())) actors.push_back(actor);
        StartBind(record);
    }
    if (auto* direction = BattleDirection::Instance(); direction && play.hideEffect && !play.bindList.empty())
        direction->BeginElementBlastTimeline();
    if (BattleCamera* battleCamera = GetBattleCamera()) battleCamera->SetActive(false);
    // The actors collected above are handed over as those who stay visible.
    Battle::ProtoBattleUtility::SetActiveScene(false, false, actors);
    onBound();
    // StartBind has just put everybody in the middle, so the same moment is set once more.
    director->SetTime(director->GetTime());  // its clips put them where they belong
}

// Made on the first request and then reused. It hangs beside this object or at the root of the
// scene, so it would not go away with it; belongings lets End destroy it.
Camera& TimelinePlayer::GetCamera() {
    if (camera) return *camera;
    SceneObject* parent = GetSceneObject()->GetParent();  // which is not mirrored
    SceneObject& object = parent ? parent->AddChild("timeline camera") : GetSceneObject()->GetScene().AddRoot("timeline camera");
    belongings.push_back(&object);
    camera = &object.Add<Camera>();
    camera->orthographic = false;
    camera->depth = 10;  // over the battle's own
    if (BattleCamera* battleCamera = GetBattleCamera()) battleCamera->timelineCameras.push_back(camera);
    FitCamera();
    return *camera;
}

// A blast keeps to its picture of 16:9, with bars around it.
void TimelinePlayer::FitCamera() {
    // Runs in each LateUpdate, so a changed screen is followed. Bars appear only if the projection
    // is EB and the viewport does not fill the screen.
    if (!camera) return;
    GraphicUtility::ModifyProjection(*camera, play.projectionMode);
    if (play.projectionMode == GraphicUtility::ProjectionMode::EB && camera->viewport != Rect{0, 0, 1, 1}) ScreenMask::ScreenMaskOnEB();
    else ScreenMask::ScreenMaskOffEB();
}

bool TimelinePlayer::IsFinish() const {
    // With holdsAtEnd, running out of time is not an end, and only a skip or End itself brings it.
    return hasEnded || isSkipped || !director || (!play.holdsAtEnd && director->GetTime() >= director->GetDuration());
}

void TimelinePlayer::LateUpdate() {
    FitCamera();
    if (!isBound && !hasEnded && director && firstTimelineLength > 0 && director->GetTime() >= firstTimelineLength) BindLate();
    if (!IsFinish()) return;
    // Must come before End, which destroys the camera whose veil is read here.
    HandOverVeil();
    End();
    // Taken out before they are called, so neither runs twice, though this place is reached in
    // each later frame. A Skip after the end is therefore still answered.
    const auto finished = std::exchange(finishCallback, nullptr), skipped = std::exchange(onSkipped, nullptr);
    if (finished) finished();
    if (skipped) skipped();
}

// The battle comes back out of the dark in which a staging has ended. A short cut-in is dark all the time.
void TimelinePlayer::HandOverVeil() const {
    BattleCamera* battleCamera = GetBattleCamera();
    // Without a camera of its own, a short cut-in counts as fully dark and anything else as clear.
    const Color color = camera ? camera->veil.color : Color{0.04f, 0.06f, 0.14f, play.cutIn.isCommon ? 1.f : 0.f};
    // A veil less than half opaque is not worth a fade, and a black hole already in progress is
    // left alone.
    if (!battleCamera || color.a < 0.5f || battleCamera->functionContainer->fade.blackHole) return;
    battleCamera->SetFade(color, {color.r, color.g, color.b, 0}, 0.25f, BattleCamera::FadePlaneSortingLayer::HitEffect, {});
}

void TimelinePlayer::Skip(std::function<void()> newOnSkipped) {
    onSkipped = std::move(newOnSkipped);
    // Only a mark: the next LateUpdate ends the play and calls the finish callback first, then
    // this one.
    isSkipped = true;
}

// Also when the battle closes meanwhile: the actors would go with this object. Whoever only hides it is told later.
void TimelinePlayer::End() {
    // Later calls do nothing, so the actors are not put back a second time after the battle has
    // moved them on.
    if (std::exchange(hasEnded, true)) return;
    if (director) director->Stop();  // the clips give back what they have changed, before the actors do
    if (BattleCamera* battleCamera = GetBattleCamera()) battleCamera->timelineCameras.clear();
    for (const auto& object : belongings)
        if (object) object->Destroy();
    for (const TimelineBindInfo& record : play.bindList) record.Restore();
    ScreenMask::ScreenMaskOffEB();
}

// --- The texts

std::shared_ptr<const Timeline> ReadTimelineAsset(const std::shared_ptr<Asset>& asset) {
    // A missing asset and one that is no text both end here.
    const auto* text = dynamic_cast<const TextAsset*>(asset.get());
    if (!text) return nullptr;
    try {
        return std::make_shared<const Timeline>(ReadTimeline(text->bytes, TimelineClips::GetAll()));
    } catch (const std::exception& error) {
        // A mistake in the text costs only this timeline: it is logged, and the null lets the
        // caller choose another.
        LogError(error.what());
        return nullptr;
    }
}

std::shared_ptr<const Timeline> GetTimeline(const std::string& name) {
    // Nothing but a plain file name is accepted, so the path stays within the folder of timelines.
    // A file that cannot be read gives null as well.
    if (!IsPlainFileName(name)) return nullptr;
    const auto text = ReadFile(JoinPath(ContentFolder(), "timelines/" + name));
    return text ? ReadTimelineAsset(std::make_shared<TextAsset>(*text)) : nullptr;
}

}  // namespace Orvane
