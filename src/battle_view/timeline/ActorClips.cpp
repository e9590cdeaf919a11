/*
 * Defines the clips that a staging is built from: how actors move and look, what effects and
 * pictures appear, and where the camera stands. Each clip reads its words once in its constructor,
 * and bad words throw there in several of them. While playing, the enter, frame and leave handlers
 * compute values for the current second and write them to the actor, the field, the camera or an
 * object of the clip. Effect and Picture share the placement of PlacedClip, and the table at the
 * end lists the kinds by name.
 */
#include "battle/actors/Character.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/timeline/Clips.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

using Battle::BattleActor;
using Battle::BattleDirection;

namespace {

// --- Of the one whom the group is about

class Animate : public BattleClip {
public:
    explicit Animate(const ActionWords& words) : BattleClip(words), state(words.Text()), fade(words.Number("fade")) {}
    // Who has its own way of standing within blasts keeps it.
    void OnEnter() override {
        const Actor* actor = GetActor();
        if (!actor || !actor->animator || !actor->animationNameOnElementBlastTimeline.empty()) return;
        // A state the animator doesn't know is replaced by "Attack1", so the actor still moves
        // when the named animation is absent for it.
        const bool isKnown = actor->animator->Knows(GetActorProxy()->GetAnimatorStateName(state));
        GetActorProxy()->AnimatorCrossFade(false, isKnown ? state : "Attack1", fade, 0, 0);
    }

private:
    const std::string state;
    const float fade;
};

class Stand : public BattleClip {
public:
    explicit Stand(const ActionWords& words) : BattleClip(words), at(words.Way("at")), size(words.Way("size", {1, 0, 0})) {}
    void OnEnter() override { OnFrame(0); }
    void OnFrame(double seconds) override {
        ActorProxy* actor = GetActorProxy();
        const TimelinePlayer* player = GetPlayer();
        // The actor is moved only once it hangs directly under the player's object. Before that
        // its place belongs to the battle, and a write here would shift it there.
        if (!actor || !player || actor->GetSceneObject()->GetParent() != player->GetSceneObject()) return;  // it still fights
        actor->GetSceneObject()->SetLocalPosition(player->ToStage(Pass(at, seconds)));
        actor->SetActorScaleXY(Pass(size, seconds).x * Fit(*actor, *player));
    }

private:
    // A person's blast is filmed from nearby, where a giant would lose its head.
    static float Fit(const ActorProxy& actor, const TimelinePlayer& player) {
        const auto* fighter = dynamic_cast<const BattleActor*>(&actor);
        const Battle::Character* attacker = player.GetAttacker();
        // Four things must come together: a huge fighter, an attacker that is known and not huge
        // itself, and the projection mode EB. Otherwise the factor is 1. With a size of 1 a Morva
        // is then drawn at 0.5 and another huge fighter at 0.7.
        if (!fighter || !IsHuge(fighter->character) || !attacker || IsHuge(attacker) ||
            player.GetPlay().projectionMode != GraphicUtility::ProjectionMode::EB)
            return 1;
        return actor.isMorva() ? 0.5f : 0.7f;
    }

    const std::pair<Vector3, Vector3> at, size;
};

class Side : public BattleClip {
public:
    explicit Side(const ActionWords& words) : isRight(words.Choice({}, {"left", "right"}) == 1) {}
    void OnEnter() override {
        if (ActorProxy* actor = GetActorProxy()) actor->ChangeSide(isRight);
    }

private:
    const bool isRight;
};

class Tint : public BattleClip {
public:
    explicit Tint(const ActionWords& words) {
        const std::string text = words.Text("from");
        for (std::string_view rest = text; !rest.empty();) {
            // Colours are separated by " to ". For "ffffff to 000000" the first cut is at 6, and
            // 10 characters are removed, leaving "000000"; without a further separator the cut
            // falls on the end and the loop stops.
            const size_t to = std::min(rest.find(" to "), rest.size());
            colors.push_back(ToColor(Trim(rest.substr(0, to))));
            rest.remove_prefix(std::min(to + 4, rest.size()));
        }
        // With at least one colour assured here, the subtraction of 1 from the size in OnFrame
        // can't wrap round.
        if (colors.empty()) throw std::invalid_argument("from which colour?");
    }
    void OnEnter() override {
        // The colour found on entering is put back on leaving, so the tint doesn't outlast the
        // clip.
        if (const Actor* actor = GetActor()) before = actor->controlColor;
    }
    void OnFrame(double seconds) override {
        // Spreads the clip's time evenly over the colours. With three of them, three quarters of
        // the time gives 1.5, halfway from the second to the third. At the end place is 2, and
        // both indices stay on the last colour.
        const float place = Clamp01(float(seconds / (end - start))) * float(colors.size() - 1);
        const size_t from = std::min(size_t(place), colors.size() - 1), to = std::min(from + 1, colors.size() - 1);
        if (ActorProxy* actor = GetActorProxy()) actor->SetControlColor(Lerp(colors[from], colors[to], place - float(from)));
    }
    void OnLeave() override {
        if (ActorProxy* actor = GetActorProxy()) actor->SetControlColor(before);
    }

private:
    std::vector<Color> colors;
    Color before{0.5f, 0.5f, 0.5f, 1};
};

// Is there only while such clips last.
class Seen : public BattleClip {
public:
    using BattleClip::BattleClip;
    void OnPlay() override {
        TimelinePlayer* player = GetPlayer();
        if (!player || player->HasBound()) return Show(false);
        player->onBound.Add(this, [this] { Show(false); });  // until then it still fights
    }
    void OnEnter() override { Show(true); }
    // Repeated in each frame because another clip of this kind may overlap; its OnLeave hides the
    // same model, and this brings it back.
    void OnFrame(double) override { Show(true); }
    void OnLeave() override { Show(false); }
    // When the staging stops the model is shown whatever the clips did before, so the actor isn't
    // left invisible.
    void OnStop() override { Show(true); }

private:
    void Show(bool isSeen) {
        const ActorProxy* actor = GetActorProxy();
        if (SceneObject* model = actor ? actor->GetModelTransform() : nullptr) model->SetActive(isSeen);
    }
};

// --- Of the battle

class Notify : public BattleClip {
public:
    using BattleClip::BattleClip;
    void OnEnter() override {
        if (BattleDirection* direction = BattleDirection::Instance()) direction->ActivateEffect(false);
    }
};

class HideField : public BattleClip {
public:
    // Without "meanwhile" the field is gone from the start of playing until the stop; with it,
    // from the clip's start to its end. OnStop shows it in both cases, which also covers a staging
    // stopped in the middle of a clip.
    explicit HideField(const ActionWords& words) : isMeanwhile(words.Has("meanwhile")) {}
    void OnPlay() override {
        if (!isMeanwhile) Hide();
    }
    void OnEnter() override {
        if (isMeanwhile) Hide();
    }
    void OnLeave() override {
        if (isMeanwhile) Show();
    }
    void OnStop() override { Show(); }

private:
    void Hide() {
        const BattleDirection* direction = BattleDirection::Instance();
        field = direction ? direction->field.Get() : nullptr;
        if (!field) return;
        field->SetVisible(false);
        field->ForceEnableColorCorrect(true);
    }
    void Show() {
        // The field is empty if it was never hidden by this clip, and then nothing is changed.
        if (!field) return;
        field->SetVisible(true);
        field->ForceEnableColorCorrect(false);
    }

    const bool isMeanwhile;
    Ref<FieldProxy> field;
};

// --- Things that belong to the staging

// A giant decides whether something is there: "part 1, as broken", or "ofCore" when its core can be seen.
class GiantCondition {
public:
    explicit GiantCondition(const ActionWords& words)
        : isOfCore(words.Has("ofCore")),
          partIndex(words.Whole("part", -1)),
          look(words.Choice("as", {"whole", "normal", "rare", "broken", "brokenRare"})) {}
    bool Holds(const Actor* actor, const TimelinePlayer* player) const {
        // Without a battle direction this test is passed over, so "ofCore" things appear; within a
        // battle they need a player whose cut-in has the core seen.
        if (isOfCore && BattleDirection::Instance() && !(player && player->GetPlay().cutIn.isCoreSeen)) return false;
        if (partIndex < 0) return true;
        // A condition on a part fails when there is no actor or when the actor has no part of that
        // index.
        if (!actor || size_t(partIndex) >= actor->morvaParts.size()) return false;
        const auto& part = actor->morvaParts[size_t(partIndex)];
        // "whole" asks only that the part isn't broken, rare or not. The other looks fix both
        // marks: "normal" is neither, "rare" is rare and unbroken, "broken" is broken and not
        // rare, "brokenRare" is both.
        return look == 0 ? !part.isBroken : part.isBroken == (look >= 3) && part.isRare == (look == 2 || look == 4);
    }

private:
    const bool isOfCore;
    const int partIndex, look;
};

// What clips place on a node of their actor, or on the stage.
class PlacedClip : public BattleClip {
public:
    explicit PlacedClip(const ActionWords& words)
        : BattleClip(words),
          node(words.Text("on")),
          at(words.Way("at")),
          size(words.Way("size", {1, 0, 0})),
          turned(words.Way("turned")),
          turns(words.Has("turns")),
          grows(words.Has("grows")),
          condition(words) {}
    void OnFrame(double newSeconds) override {
        seconds = newSeconds;
        // While an actor is followed, only the time is noted here; the placing is left to the
        // actor's update, which uses the latest second.
        if (!following) Place();
    }
    void OnLeave() override {
        if (followed) followed->updateTimelineEffect.Remove(following);
    }

protected:
    // Where the actor stands is known at the end of the frame.
    void Follow(SceneObject& newObject) {
        object = &newObject;
        seconds = 0;
        followed = node.empty() ? nullptr : GetActor();
        following = followed ? followed->updateTimelineEffect.Add(this, [this] { Place(); }) : 0;
        Place();
    }
    // What belongs to somebody is not there without them.
    bool IsThere() const { return (node.empty() || GetActor()) && condition.Holds(GetActor(), GetPlayer()); }

    Ref<SceneObject> object;
    float unit = 1;  // that makes it as wide as a unit of the world

private:
    void Place() {
        const TimelinePlayer* player = GetPlayer();
        if (!object || !player) return;
        const SceneObject* anchor = followed ? followed->SearchNode(node) : nullptr;
        // The vector keeps the node's scale, so its length serves as the growth factor and its
        // direction as the turn. A missing node counts as upright and of size 1.
        const Vector3 up = anchor ? anchor->GetWorldMatrix().TransformVector({0, 1, 0}) : Vector3(0, 1, 0);
        // Measures how far the node leans within the picture plane. An up of (0, 1, 0) gives 0
        // degrees, and (-1, 0, 0) gives 90.
        const Quaternion turn = Quaternion::FromEuler({0, 0, turns ? std::atan2(-up.x, up.y) / Degree : 0});
        const float flip = player->GetPlay().isFlip ? -1.f : 1.f, larger = grows ? up.Length() : 1,
                    width = Pass(size, seconds).x * unit * larger;
        const Vector3 place = Pass(at, seconds);
        // The offset from a node is turned and scaled with it when "turns" and "grows" are set.
        // Its x is negated unless the staging is flipped, while a place on the stage leaves the
        // conversion to the player.
        object->SetPosition(followed ? GetAnchor() + turn * Vector3{-place.x * flip, place.y, place.z} * larger : player->ToWorld(place));
        object->Place([&](Placement& placement) {
            placement.rotation = turn * Quaternion::FromEuler({0, 0, -flip * Pass(turned, seconds).x});
            placement.scale = {-flip * width, width, 1};  // drawn as it is seen, and the camera sees x grow to the left
        });
    }

    Vector3 GetAnchor() const {
        // Tries the named node, then the mark "hit", then the actor's own position, so something
        // is always found. It must be called only while an actor is followed.
        if (const SceneObject* found = followed->SearchNode(node)) return found->GetPosition();
        const ActorMark* hit = followed->FindMark("hit");  // not everybody has a head
        return hit ? hit->GetPosition() : followed->GetSceneObject()->GetPosition();
    }

    const std::string node;
    const std::pair<Vector3, Vector3> at, size, turned;
    const bool turns, grows;  // with its node
    const GiantCondition condition;
    double seconds = 0;
    Ref<Actor> followed;
    int following = 0;  // its number there; 0: nobody
};

class Effect : public PlacedClip {
public:
    explicit Effect(const ActionWords& words)
        : PlacedClip(words), name(words.Text()), loops(words.Has("loops")), lasts(words.Has("lasts")) {
        if (name.empty()) throw std::invalid_argument("which effect?");
    }
    void OnEnter() override {
        const BattleDirection* direction = BattleDirection::Instance();
        if (!direction || !direction->effect || !IsThere()) return;
        SceneObject* played = loops ? direction->effect->PlayEffectLoop(WithElement(name, *this), false, {})
                                    : direction->effect->PlayEffect(WithElement(name, *this), false, {});
        if (!played) return;
        if (auto* group = played->Get<WorldGroup>()) group->root = GetBound();
        if (TimelinePlayer* player = GetPlayer()) player->belongings.push_back(played);
        Follow(*played);
    }
    void OnLeave() override {
        // The link to the actor's update is cut before the object ends, so no further placing is
        // asked for it.
        PlacedClip::OnLeave();
        if (!object) return;
        // With "lasts" a running effect is told to stop; an object without a RunningEffect is
        // destroyed even then.
        if (auto* running = object->Get<RunningEffect>(); running && lasts) running->Stop();
        else object->Destroy();
    }

private:
    const std::string name;
    const bool loops, lasts;
};

class Picture : public PlacedClip {
public:
    explicit Picture(const ActionWords& words)
        : PlacedClip(words), name(words.Text()), alpha(words.Way("alpha", {1, 0, 0})), layer(words.Whole("layer", WorldGroup::UsualLayer)) {
        // A "*" stands for the element's colour, which is looked up on entering and not here,
        // where just the words are read. Without a colour the default of Color stays.
        if (words.Has("color") && words.Text("color") != "*") color = ToColor(words.Text("color"));
        isOfElement = words.Text("color") == "*";
        if (!HasPicture(name)) throw std::invalid_argument("there is no picture " + name);
        if (layer < 0 || layer > 31) throw std::invalid_argument("layers go from 0 to 31");
    }
    void OnEnter() override {
        if (!IsThere()) return;
        // The picture becomes a sibling of the player's object if that has a parent, and otherwise
        // a root of the director's scene.
        SceneObject& shown = GetPlayer() && GetPlayer()->GetSceneObject()->GetParent()
                                 ? GetPlayer()->GetSceneObject()->GetParent()->AddChild(name)
                                 : director->GetSceneObject()->GetScene().AddRoot(name);
        shown.Add<WorldGroup>().layer = layer;
        auto& renderer = shown.Add<SpriteRenderer>();
        renderer.sprite = GetPicture(name);
        renderer.catchesTouches = false;
        if (isOfElement) color = GetElementColor(*this);
        // Divides out the picture's own width: 200 pixels at 100 per unit are 2 units wide, so
        // unit is 0.5 and a size of 1 ends up one unit wide. It has to be set before Follow, which
        // places at once.
        unit = renderer.sprite->pixelsPerUnit / renderer.sprite->area.width;
        Follow(shown);
        // Sets the opacity for the start, or the picture would appear in the renderer's own colour
        // until the first frame.
        Fade(0);
    }
    void OnFrame(double seconds) override {
        PlacedClip::OnFrame(seconds);
        Fade(seconds);
    }
    void OnLeave() override {
        PlacedClip::OnLeave();
        if (object) object->Destroy();
    }

private:
    void Fade(double seconds) {
        // The clip's alpha multiplies that of the colour: 0.5 and 0.5 give 0.25. The colour itself
        // is kept unchanged, so frames don't add up.
        if (object) object->Get<SpriteRenderer>()->color = {color.r, color.g, color.b, color.a * Pass(alpha, seconds).x};
    }

    const std::string name;
    const std::pair<Vector3, Vector3> alpha;
    const int layer;
    Color color;
    bool isOfElement = false;
};

// From where the staging is seen. Each clip is a cut.
class CameraClip : public BattleClip {
public:
    explicit CameraClip(const ActionWords& words)
        : BattleClip(words),
          at(words.Way("at", {0, 1, 9})),
          look(words.Way("look", {0, 1, 0})),
          width(words.Way("opens", {30, 0, 0})),
          shake(words.Number("shakes")),
          follows(words.Text("follows")),
          sees(words.Text("sees")),
          background(words.Has("before") ? ToColor(words.Text("before")) : Color::Black()) {}
    void OnEnter() override {
        TimelinePlayer* player = GetPlayer();
        if (!player) return;
        player->GetCamera().background = background;
        // The first view is set on entering, so the cut doesn't show a frame from the former
        // camera position.
        OnFrame(0);
    }
    void OnFrame(double seconds) override {
        TimelinePlayer* player = GetPlayer();
        if (!player) return;
        Camera& camera = player->GetCamera();
        Vector3 from = GetPlace(*player, follows, Pass(at, seconds)), to = GetPlace(*player, sees, Pass(look, seconds));
        // The sway fades in a straight line to nothing: with 0.2, its reach is 0.1 at half the
        // clip. It moves the camera before the direction is computed, so the view stays aimed at
        // its target.
        if (shake > 0) from.y += shake * float(std::sin(seconds * 70) * (1 - seconds / (end - start)));
        const Vector3 way = to - from;
        camera.GetSceneObject()->SetPosition(from);
        // Turns the way to the target into pitch and yaw without roll. A way of (0, 0, -9) gives a
        // pitch of 0 and a yaw of 180 degrees; a higher target gives a negative pitch.
        camera.GetSceneObject()->SetLocalRotation(Quaternion::FromEuler(
            {-std::atan2(way.y, std::sqrt(way.x * way.x + way.z * way.z)) / Degree, std::atan2(way.x, way.z) / Degree, 0}));
        camera.fieldOfView = Pass(width, seconds).x;
    }

private:
    Vector3 GetPlace(const TimelinePlayer& player, const std::string& node, Vector3 place) const {
        const Actor* actor = node.empty() ? nullptr : GetActor();
        const SceneObject* found = actor ? actor->SearchNode(node) : nullptr;
        // Without a node name, an actor or the node itself, the place is read as one on the stage.
        // Otherwise it is an offset from the node, with x mirrored unless the staging is flipped.
        if (!found) return player.ToWorld(place);
        return found->GetPosition() + Vector3{player.GetPlay().isFlip ? place.x : -place.x, place.y, place.z};
    }

    const std::pair<Vector3, Vector3> at, look, width;
    const float shake;
    const std::string follows, sees;
    const Color background;
};

// A colour over all that is seen.
class FadeClip : public BattleClip {
public:
    explicit FadeClip(const ActionWords& words)
        : BattleClip(words), color(ToColor(words.Text("color", "ffffff"))), alpha(words.Way("alpha", {1, 0, 0})) {}
    void OnEnter() override { OnFrame(0); }
    void OnFrame(double seconds) override { Cover(Pass(alpha, seconds).x); }
    // The veil lies on the camera and not on the clip, so it has to be made transparent on leaving
    // or it would stay over the picture.
    void OnLeave() override { Cover(0); }

private:
    void Cover(float part) {
        if (Camera* camera = GetPlayer() ? GetPlayer()->FindCamera() : nullptr)
            camera->veil = {{color.r, color.g, color.b, part}, 31, nullptr};
    }
    const Color color;
    const std::pair<Vector3, Vector3> alpha;
};

}  // namespace

std::span<const TimelineClipKind> TimelineClips::OfActors() {
    // A new clip class needs a row here to be offered. The table is static because the returned
    // span only points to it.
    static constexpr TimelineClipKind kinds[] = {
        {"Animate", MakeTimelineClip<Animate>},     {"Stand", MakeTimelineClip<Stand>},   {"Side", MakeTimelineClip<Side>},
        {"Tint", MakeTimelineClip<Tint>},           {"Seen", MakeTimelineClip<Seen>},     {"Notify", MakeTimelineClip<Notify>},
        {"HideField", MakeTimelineClip<HideField>}, {"Effect", MakeTimelineClip<Effect>}, {"Picture", MakeTimelineClip<Picture>},
        {"Camera", MakeTimelineClip<CameraClip>},   {"Fade", MakeTimelineClip<FadeClip>},
    };
    return kinds;
}

}  // namespace Orvane
