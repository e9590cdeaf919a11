/*
 * Puts other things on the screen while a timeline's clip lasts: scenes with portraits, nested
 * timelines, films, an appearance screen, faces and a frame time readout. A clip reads its words
 * when it is made, and some throw there if the name they need is missing. What it shows is built
 * on entering, or for films when the timeline begins to play, and the matching leave or stop takes
 * it away again. The player's data for the current play decides the side, the army and the
 * portraits. OfCutIns ties the words of a timeline to these clips.
 */
#include "battle_view/timeline/CutInClips.h"

#include "assets/CharacterResource.h"
#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Command.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/MorvaAppearanceSceneScript.h"
#include "battle_view/timeline/Clips.h"
#include "battle_view/timeline/TimelineMovieControl.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/FindRecursive.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Graphics.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/animation/UIGroupContainer.h"
#include "ui/animation/UITweener.h"
#include "ui/basic/ScreenMask.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

namespace Orvane {
namespace {

using Battle::BattleDirection;

constexpr std::string_view CanvasName = "Eb_Canvas2", CenterName = "Chr_Center", BaseName = "AnimationBase", PictureName = "Ef_CutIn";

// Turns an object round by the sign of its x scale, so a second call undoes the first: 1 becomes
// -1, then 1 again.
void Mirror(SceneObject& object) {
    object.Place([](Placement& place) { place.scale.x = -place.scale.x; });
}

// --- Scenes

// Shows a scene while it lasts: its groups "In" play as it comes, its groups "Out" so that they end with it. Of several
// names, each army has its own.
class SceneClip : public BattleClip {
public:
    explicit SceneClip(const ActionWords& words)
        : BattleClip(words), showsLeader(words.Has("leader")), bloomIntensity(words.Number("glows", 1)) {
        // Names are split at white space, so "red blue" gives two scenes, and a text of nothing
        // but spaces gives none and throws.
        std::istringstream text(words.Text("of", words.Text()));
        names.assign(std::istream_iterator<std::string>(text), {});
        if (names.empty()) throw std::invalid_argument("which scene?");
    }
    void OnEnter() override {
        const TimelinePlayer* player = GetPlayer();
        const int army = player ? player->GetPlay().army : -1;
        // With two names, army 1 gets the second. Army -1, which also stands for having no player,
        // and an army beyond the list get the first.
        scene = names[army >= 0 && size_t(army) < names.size() ? size_t(army) : 0];
        World& world = director->GetWorld();
        if (!world.source.has || !world.source.has(scene)) return LogWarning("There is no scene " + scene + " for a cut-in");
        for (SceneObject* root : world.OpenScene(scene).GetRoots()) {
            roots.push_back(root);
            if (player && player->GetPlay().isFlip)
                if (SceneObject* canvas = FindRecursive(*root, CanvasName)) {
                    // The canvas's children are mirrored, then FlipCutin mirrors three nested
                    // objects inside. Where all three exist, the innermost has been turned four
                    // times, and (-1)^4 = 1, so its content faces as before while the layout
                    // around it has changed sides.
                    for (SceneObject* child : canvas->GetChildren()) Mirror(*child);
                    CutinPlayer::FlipCutin(*root);
                }
            root->ForEach<UIGroupContainer>([&](UIGroupContainer& container) {
                animations.push_back(std::make_unique<UIAnimationController>(*container.GetSceneObject()));
            });
        }
        if (player && !player->GetPlay().cutIn.members.empty()) FillMembers(player->GetPlay());  // who then comes one by one
        for (const auto& animation : animations) {
            animation->Play(UIGroupContainer::In);
            // The longest way out counts, delay included: tweens of 0.1 + 0.3 and 0.2 + 0.4
            // seconds make leaving 0.6.
            for (const auto& tween : animation->GetTweeners(UIGroupContainer::Out))
                leaving = std::max(leaving, tween->delay + tween->duration);
        }
        // Has to follow the flipping above, because Fill reads the sign of the centre's scale to
        // keep it mirrored.
        if (player) Fill(player->GetPlay().cutIn);
    }
    void OnFrame(double seconds) override {
        // True just in the frame where isLeaving turns from false to true, so "Out" is started
        // once. With a clip that ends at 3 and leaving at 0.6, that is the first frame at or after
        // 2.4. Without any "Out" tweens leaving stays 0 and nothing is started.
        if (!std::exchange(isLeaving, isLeaving || (leaving > 0 && start + seconds >= end - double(leaving))) && isLeaving)
            for (const auto& animation : animations) animation->Play(UIGroupContainer::Out);
        for (const auto& animation : animations) animation->Update();
    }
    void OnLeave() override {
        animations.clear();
        // A root may already be gone by now, hence the check on its Ref.
        for (const auto& root : std::exchange(roots, {}))
            if (root) root->SetActive(false);
        director->GetWorld().UnloadScene(scene);
        // OnEnter only ever raises leaving, so the old value must not survive into another
        // entering of the same clip.
        leaving = 0;
        isLeaving = false;
    }

private:
    // For each number of them there is an arrangement. A stranger without a picture leaves a free place.
    void FillMembers(const TimelinePlay& play) {
        const auto& members = play.cutIn.members;
        for (const auto& root : roots) {
            if (SceneObject* frame = FindRecursive(*root, "RedFrame")) frame->SetActive(play.isFlip);  // the enemy comes
            // Three members use "Members3" and in it "Member1" to "Member3". A root without an
            // arrangement for that number is passed over.
            SceneObject* arrangement = FindRecursive(*root, "Members" + std::to_string(members.size()));
            if (!arrangement) continue;
            arrangement->SetActive(true);
            for (size_t i = 0; i < members.size(); ++i)
                if (SceneObject* member = FindRecursive(*arrangement, "Member" + std::to_string(i + 1)))
                    CharacterResource::CreateWholeTextureObject(members[i], FindRecursive(*member, "Picture"));
        }
    }

    // Who is not as high as the room stands at its top: below, only feet are expected. A second picture glows over the first.
    static void ShowFace(const std::shared_ptr<const Sprite>& picture, SceneObject* room, float glow) {
        // The first pass makes the plain picture, the second the glowing one on top of it, with
        // the same position.
        for (const bool glows : {false, true}) {
            SceneObject* shown = CharacterResource::CreateWholeTextureObject(picture, room);
            if (!shown) return;
            // Half the height below the top edge is where the centre belongs: with YMax at 400 and
            // a picture 300 high, y is 250 and the picture reaches up to 400.
            shown->SetLocalPosition({0, room->GetRect().YMax() - shown->GetRect().height / 2, 0});
            if (glows) shown->Get<Image>()->look = std::make_shared<Look>(Look{"Glow", {{"intensity", {glow, 0, 0, 0}}}, nullptr});
        }
    }

    // Whoever strikes is seen in it, or the leader of a giant's team.
    void Fill(const TimelineCutIn& cutIn) {
        // A common cut-in ignores the intensity that the clip's words ask for.
        const float glow = cutIn.isCommon ? 1 : bloomIntensity;
        for (const auto& root : roots) {
            // The canvas may be the root itself or lie somewhere below it.
            SceneObject* canvas = root->name == CanvasName ? root.Get() : FindRecursive(*root, CanvasName);
            SceneObject* base = canvas ? FindRecursive(*canvas, BaseName) : nullptr;
            if (!base) continue;
            if (SceneObject* center = FindRecursive(*canvas, CenterName)) {
                center->SetLocalPosition(cutIn.position);
                // Takes the size from the cut-in but the side from the scene: a scale of 1.2 on a
                // mirrored centre becomes -1.2.
                center->SetLocalScale({center->GetPlacement().scale.x < 0 ? -cutIn.scale.x : cutIn.scale.x, cutIn.scale.y, cutIn.scale.z});
            }
            // The picture's own place is preferred; without one, the base itself serves as the
            // room.
            if (SceneObject* found = FindRecursive(*base, PictureName)) base = found;
            // A leader goes before the cut-in's own picture. Id 0, for no leader or none wanted,
            // falls through to it. The callback keeps the room as a Ref, not as a bare pointer,
            // since the picture may arrive later.
            if (const uint32_t leader = showsLeader ? GetMorvaLeaderId() : 0)
                CharacterResource{leader}.RequestWholeTexture(
                    this, [base = Ref(base), glow](auto picture) { ShowFace(picture, base.Get(), glow); });
            else if (cutIn.picture) ShowFace(cutIn.picture, base, glow);
            else if (!cutIn.active) base->SetActive(false);
        }
    }

    const bool showsLeader;
    const float bloomIntensity;
    std::vector<std::string> names;
    std::string scene;
    std::vector<Ref<SceneObject>> roots;
    std::vector<std::unique_ptr<UIAnimationController>> animations;
    float leaving = 0;  // how long its going takes
    bool isLeaving = false;
};

// --- Timelines and films within

// Runs on its own clock, about the same actors.
class WithinClip : public BattleClip {
public:
    explicit WithinClip(const ActionWords& words) : BattleClip(words), name(words.Text()) {
        if (name.empty()) throw std::invalid_argument("which timeline?");
    }
    void OnEnter() override {
        const TimelinePlayer* player = GetPlayer();
        // Without a player there is nobody to add a director to, so that case ends in the same
        // warning as an unknown name.
        const auto timeline = player ? GetTimeline(name) : nullptr;
        if (!timeline) return LogWarning("There is no timeline " + name);
        object = &director->GetSceneObject()->AddChild(name);
        object->Add<TimelineWithin>(*director, start);
        TimelineDirector& within = player->AddDirector(*object, timeline);
        // Set before Play, so that the inner timeline starts with it; OnLeave is what removes its
        // object.
        within.holdsAtEnd = true;
        within.Play();
    }
    void OnLeave() override {
        if (object) object->Destroy();
    }

private:
    const std::string name;
    Ref<SceneObject> object;
};

class FilmClip : public BattleClip {
public:
    explicit FilmClip(const ActionWords& words)
        : BattleClip(words),
          name(words.Text()),
          offsetFrame(words.Whole("offset")),
          isFree(words.Has("free")),
          isMirrored(words.Has("mirrored")),
          isBehind(words.Has("behind")) {
        if (name.empty()) throw std::invalid_argument("which film?");
    }
    // The film is built when the timeline starts to play, hidden when its clip is left, and
    // destroyed when the timeline stops.
    void OnPlay() override {
        canvas = &director->GetSceneObject()->GetScene().AddRoot("film");
        canvas->Add<Canvas>().order = isBehind ? -1 : 0;
        SceneObject& screen = canvas->AddChild("film");
        screen.Place([&](Placement& place) {  // as wide as the screen, whatever its shape
            place.anchorMin = {0, 0.5f}, place.anchorMax = {1, 0.5f};
            // The anchors span the full width, so only the height is worked out: a canvas 1600
            // wide with a ratio of 1.6 gives 1000.
            place.sizeDelta = {0, canvas->GetRect().width / ScreenMask::ScreenRatio};
        });
        auto& movie = screen.Add<Movie>();
        movie.path = name;
        movie.SetVolume(SoundManager::Instance().GetCategoryVolume(SoundManager::SE));
        const bool isFlip = GetPlayer() && GetPlayer()->GetPlay().isFlip;
        if (isFlip && !isMirrored) Mirror(screen);  // else there is a film for that side
        // The 8 is the length of "eb_movie", so "eb_movie_01" becomes "eb_movie_flip_01". A name
        // without that part keeps its path.
        if (const size_t place = name.find("eb_movie"); isFlip && isMirrored && place != name.npos) movie.path.insert(place + 8, "_flip");
        ExternalMovie::ChangeMoviePath(&movie, movie.path);
        canvas->Add<TimelineMovieControl>(*director, movie, !isFree, offsetFrame);
    }
    void OnLeave() override {
        if (canvas) canvas->SetActive(false);
    }
    void OnStop() override {
        if (canvas) canvas->Destroy();
    }

private:
    const std::string name;
    const int offsetFrame;
    const bool isFree, isMirrored, isBehind;
    Ref<SceneObject> canvas;
};

// --- Screens and people of others

class Appearance : public BattleClip {
public:
    // The step is the place of the word in this list, which OnEnter relies on: 0 opens, 1 shows
    // the name, and anything else hides.
    explicit Appearance(const ActionWords& words) : BattleClip(words), step(words.Choice({}, {"open", "name", "hide"})) {}
    void OnEnter() override {
        auto* screen = Global::sceneController().FindSceneBase<MorvaAppearanceSceneScript>(SCENES::MorvaAppearance);
        if (!screen) return;
        if (step == 0) screen->Open();
        else if (step == 1) screen->ShowName();
        else screen->Hide();
    }

private:
    const int step;
};

// Somebody's face meanwhile. One that they cannot make changes nothing.
class Face : public BattleClip {
public:
    explicit Face(const ActionWords& words) : BattleClip(words), name(words.Text()) {}
    void OnEnter() override {
        const SceneObject* whom = GetBound();
        const SceneObject* face = whom ? FindRecursive(*whom, "face") : nullptr;
        part = face ? face->Get<FigurePart>() : nullptr;
        if (!part) return;
        // Must be saved before the change below, since OnLeave sets both usual and look back to
        // it.
        before = part->usual;
        const auto look = std::ranges::find(part->looks, name, [](const auto& sprite) { return std::string_view(sprite->name); });
        // The place in the list is what counts: with looks "calm" and "angry", the name "angry"
        // sets both fields to 1.
        if (look != part->looks.end()) part->usual = part->look = size_t(look - part->looks.begin());
    }
    void OnLeave() override {
        if (part) part->usual = part->look = before;
    }

private:
    const std::string name;
    Ref<FigurePart> part;
    size_t before = 0;
};

// For those who make stagings: how long each frame takes, in the text that the group is about.
class FrameTime : public BattleClip {
public:
    using BattleClip::BattleClip;
    void OnFrame(double) override {
        auto* text = GetBound() ? GetBound()->Get<TextGraphic>() : nullptr;
        char number[32];
        // Seven significant digits: a frame of a sixtieth of a second reads 0.01666667.
        std::snprintf(number, sizeof number, "%.7g", double(director->GetWorld().deltaTime));
        if (text) text->SetText("deltaTime : " + std::string(number));
    }
};

}  // namespace

// Each name is searched below the object found before it, so the three have to be nested in this
// order. The first one missing ends the work, and what lies deeper stays as it was.
void CutinPlayer::FlipCutin(const SceneObject& root) {
    const SceneObject* above = FindRecursive(root, CanvasName);
    for (std::string_view name : {CenterName, BaseName, PictureName}) {
        SceneObject* found = above ? FindRecursive(*above, name) : nullptr;
        if (!found) return;
        Mirror(*found);
        above = found;
    }
}

std::span<const TimelineClipKind> TimelineClips::OfCutIns() {
    // Static, because the returned span points into it. The word on the left is what a timeline
    // uses to ask for the clip on the right.
    static constexpr TimelineClipKind kinds[] = {
        {"Scene", MakeTimelineClip<SceneClip>},       {Within, MakeTimelineClip<WithinClip>}, {"Film", MakeTimelineClip<FilmClip>},
        {"Appearance", MakeTimelineClip<Appearance>}, {"Face", MakeTimelineClip<Face>},       {"FrameTime", MakeTimelineClip<FrameTime>},
    };
    return kinds;
}

}  // namespace Orvane
