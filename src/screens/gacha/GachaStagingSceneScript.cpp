/*
 * Plays a draw as one coroutine with four parts: the book is pulled open, the lights fly, each
 * result is revealed, and the stories of first meetings follow. The first two parts share one
 * clock, time, which frames, drags and touches move; the Pose methods work out places and colours
 * from it afresh, so it may jump or run back. Skip() only raises a flag that the loops test.
 * OnInEventPreStart() has to build the lights before OnInEventPost() decides whether there is
 * anything to play.
 */
#include "screens/gacha/GachaStagingSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "scenes/GachaStaging.h"
#include "screens/gacha/FirstObtainScenario.h"
#include "screens/gacha/GachaLights.h"
#include "screens/gacha/GachaResultStaging.h"
#include "screens/gacha/GachaRoot.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::GachaStaging;

SCENE_SCRIPT(GachaStagingSceneScript);

namespace {

// After the opening, in seconds. The lights gather before they come down, and then all is white.
constexpr double Gathering = 0.9, Falling = 2.1, White = 2.7, End = 2.75;

// The table holds thousandths of a second: 1500 gives 1.5.
double GetSeconds(uint32_t constant) { return double(RowOrEmpty(Accessor::GachaConstant, constant).value) / 1000; }

// From 0 to 1 between two moments, gently.
float Pass(double time, double from, double to) {
    // Clamped, so it stays 0 before the first moment and 1 after the second. The two must differ,
    // as their distance is the divisor.
    const float part = Clamp01(float((time - from) / (to - from)));
    // Slow at both ends and quickest in the middle: a quarter of the way gives 0.0625 * 2.5 =
    // 0.156, half gives 0.5.
    return part * part * (3 - 2 * part);
}
Color Fade(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

}  // namespace

// --- Coming and going

void GachaStagingSceneScript::OnPreAwake() {
    Needs({SCENES::CharacterCard, SCENES::SymbolCard, SCENES::IconSet});
    // Paired with Unload() in OnRelease(); Run() needs the player only at its end, for the
    // stories.
    Global::scenarioPlayer().Load();
}

void GachaStagingSceneScript::OnInitialize() {
    results = std::make_shared<GachaResultStaging>(*this);
    OnClick(Btn_uiGachaTouch_BtnSkip, [this] { Skip(); });
    // All four kinds go to OnDrag(), which tells them apart by event.kind.
    if (auto* touch = GetElement(EvTr_Canvas_Block).GetComponent<EventTrigger>())
        for (PointerKind kind : {PointerKind::BeginDrag, PointerKind::Drag, PointerKind::EndDrag, PointerKind::Click})
            touch->entries[kind].Add(this, [this](const PointerEvent& event) { OnDrag(event); });
}

void GachaStagingSceneScript::OnInEventPreStart() {
    // Returning here leaves lights null, and OnInEventPost() takes that as the sign that there is
    // nothing to play.
    if (!gachaRoot || !gachaRoot->gachaData->IsValid()) return;
    lights = std::make_shared<GachaLights>(*gachaRoot->gachaData);
    if (SceneObject* place = GetObject(Node_uiGachaStaging_Host)) host = LivingFigure::Show(*place, "Corvessin", false);
    // Shows the closed book from the start. It reads lights->book, so it must come after the
    // lights are made.
    PoseBook();
}

void GachaStagingSceneScript::OnInEventPost() {
    // With lights the show runs; a visit without valid data goes straight to its result, and
    // without a visit the way leads home.
    if (lights) runner.Add(Run(), true);
    else if (gachaRoot) gachaRoot->ChangeResultScene();
    else Global::transitionController().ChangeScene(SCENES::HomeNavi);
}

void GachaStagingSceneScript::OnRelease() { Global::scenarioPlayer().Unload(); }

void GachaStagingSceneScript::OnUpdate() {
    runner.Update();
    results->Update(GetWorld().deltaTime);
    // Full white is gone after 0.4 seconds. While the lights fall, LetLightsFly() sets the value
    // anew in each frame and so overrides the fade.
    white = std::max(0.f, white - GetWorld().deltaTime * 2.5f);
    GetElement(Img_uiGachaTouch_White).SetColor(Fade({}, white));
}

Steps GachaStagingSceneScript::Run() {
    // Each part is kept in a local, which lives in the coroutine's frame while the part is being
    // played.
    auto opening = OpenBook();
    co_yield opening;
    auto flight = LetLightsFly();
    co_yield flight;
    auto reveal = Reveal();
    co_yield reveal;
    GetElement(Btn_uiGachaTouch_BtnSkip).SetActive(false);  // nobody new is sent away in the middle of a word
    // This runs after a skip too: the flag cuts the earlier parts short but not the stories.
    auto stories = PlayFirstObtainScenarios(gachaRoot->gachaData->gachaResults);
    co_yield stories;
    hasEnded = true;
    if (!DataUtility::IsFirstTutorial(DataUtility::GetTutorialPhase()))
        gachaRoot->ChangeResultScene();  // else the tutorial goes on by itself
}

bool GachaStagingSceneScript::HasEnded() {
    const SceneController& scenes = Global::sceneController();
    // While the screen exists its own flag decides. Without it, a scene still loading or a
    // transition under way counts as not ended, so asking too early does not give a false yes.
    if (const auto* screen = scenes.FindSceneBase<GachaStagingSceneScript>(SceneId)) return screen->hasEnded;
    return !scenes.IsLoading(SceneId) && !Global::transitionController().isTransitioning;
}

// --- The player's finger

void GachaStagingSceneScript::OnDrag(const PointerEvent& event) {
    constexpr double SecondsPerPixel = 0.001;
    constexpr float Touch = 12;  // what goes further has been dragged
    switch (event.kind) {
        case PointerKind::BeginDrag: isDragged = true; break;
        case PointerKind::EndDrag: isDragged = false; break;
        case PointerKind::Drag:
            // Pulling left has a negative delta and moves the clock forward: 300 pixels are 0.3
            // seconds. Pulling right closes the book again, but not below 0. The lights in flight
            // follow the same clock, so a pull moves them too.
            if (isDragged) time = std::max(0., time - double(event.delta.x) * SecondsPerPixel);
            break;
        default:
            // Only the sideways distance counts, so that the click which ends a drag does not
            // hurry anything.
            if (std::abs(event.position.x - event.pressPosition.x) < Touch) Hurry();
    }
}

// The book opens by itself, the lights come down, the card turns up.
void GachaStagingSceneScript::Hurry() {
    // The clock decides what a touch does. Before the opening the book starts to open by itself;
    // strictly between the two skip limits the clock jumps ahead, and the max keeps it from going
    // back; at other times the touch is passed on to the results.
    const double now = time, opening = GetSeconds(GACHACONSTANT::StagingStartThreshold);
    if (now < opening) opensByItself = true;
    else if (now > GetSeconds(GACHACONSTANT::StagingFirstTimeInvalidSkip) && now < GetSeconds(GACHACONSTANT::StagingFirstTimeValidSkip))
        time = std::max(now, GetSeconds(GACHACONSTANT::StagingFirstTimeAfterSkip));
    else results->Hurry();
}

void GachaStagingSceneScript::Skip() {
    // The flag is not lowered again. Reveal() tests it only between two results, so the one being
    // shown has to be hurried as well.
    isSkipped = true;
    results->Hurry();
}

// --- The book and its lights

Steps GachaStagingSceneScript::OpenBook() {
    constexpr double GivenBack = 0.01;  // in each frame in which nobody pulls
    const double opening = GetSeconds(GACHACONSTANT::StagingStartThreshold);
    const UIElementObject guidance = GetElement(AnimGrp_uiGachaBefore);
    guidance.PlayAnimation("Wait");
    while (time < opening && !isSkipped) {
        // By itself the book opens at twice the speed of the clock. Otherwise it falls shut by a
        // fixed amount per frame, unless a finger holds it.
        if (opensByItself) time += GetWorld().deltaTime * 2;
        else if (!isDragged) time = std::max(0., time - GivenBack);
        GetElement(Canvas_uiGachaBefore).SetActive(!isDragged && !opensByItself);
        PoseBook();
        co_yield nextFrame;
    }
    GetElement(Canvas_uiGachaBefore).SetActive(false);
    // After a skip the clock may still be short of the opening; the parts that follow expect an
    // open book.
    time = std::max(time, opening);
}

Steps GachaStagingSceneScript::LetLightsFly() {
    const double opening = GetSeconds(GACHACONSTANT::StagingStartThreshold);
    // Drops what the last pull went too far, so the flight starts at exactly 0 for PoseLight().
    time = opening;
    FillList(Node_Ga0001_Light, lights->lights.size(), [this](int i) { PoseLight(i); });
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_GachaPageChange);
    // No cheers leave the host as he is, one gives "Cast", more give "Win". He may be missing if
    // the scene has no place for him.
    if (host && lights->cheers) host->Play(lights->cheers > 1 ? "Win" : "Cast");
    // Lasts 2.75 seconds, a little beyond the moment at which the white is full, so the change to
    // the results is covered.
    while (time < opening + End && !isSkipped) {
        PoseBook();
        for (int i = 0; i < int(lights->lights.size()); ++i) PoseLight(i);
        white = Pass(time, opening + Falling + 0.2, opening + White);
        co_yield nextFrame;
        // Moved on after the wait, so the first frame shows the lights at their start and each
        // later one uses its own deltaTime.
        time += GetWorld().deltaTime;
    }
}

// The cover turns about the fold; its other side is the left page. Light comes out as soon as there is a gap.
void GachaStagingSceneScript::PoseBook() const {
    const double opening = GetSeconds(GACHACONSTANT::StagingStartThreshold);
    // The lower bound avoids a division by zero if the constant is 0. As open goes from 0 to 1,
    // turn goes from 1 through 0 to -1.
    const float open = Clamp01(float(time / std::max(opening, 0.001))), turn = std::cos(open * 180 * Degree);
    constexpr float HalfWidth = 150;
    const UIElementObject book = GetElement(PD_ga0001_Ga0001);
    // Closed, the book is only its right half, so it starts at -150 and slides to 0 as the left
    // page appears.
    book.SetLocalPos({-HalfWidth * (1 - open), book.GetLocalPos().y, 0});  // it stays in the middle
    const UIElementObject cover = GetElement(Img_Ga0001_Cover), page = GetElement(Img_Ga0001_OtherPage);
    cover.SetActive(turn > 0);
    page.SetActive(turn <= 0);
    // The side in view narrows to nothing at half way, then widens on the left: x goes 150, 0,
    // -150. The negative scale mirrors the page, and the height swells by up to 8 percent at half
    // way.
    const UIElementObject turning = turn > 0 ? cover : page;
    turning.SetLocalPos({HalfWidth * turn, 0, 0});
    turning.SetLocalScale({turn, 1 + 0.08f * std::sin(open * 180 * Degree), 1});

    const Color tone = GachaLights::GetColor(lights->book, float(time));
    // Stays 0 until the book is fully open and is full 0.4 seconds later; the pillar is multiplied
    // by it, so it cannot be seen earlier.
    const float out = Pass(time, opening, opening + 0.4);
    GetElement(Img_Ga0001_Rays).SetColor(Fade(tone, 0.15f * open + 0.5f * out));
    GetElement(Img_Ga0001_Glow).SetColor(Fade(tone, 0.1f + 0.4f * open + 0.3f * out));
    GetElement(Img_Ga0001_Pillar).SetColor(Fade(tone, out * (0.75f + 0.15f * std::sin(float(time) * 9))));
    GetElement(Img_Ga0001_Shine).SetColor(Fade(tone, 0.55f * open * open));
}

// Out of the pages into a ring, and from there towards the eye.
void GachaStagingSceneScript::PoseLight(int number) const {
    // Each light starts a little after the one before. Number 4 has a delay of 0.2: it rises from
    // 0.12 to 1.02 seconds and falls from 2.2 to 2.7.
    const double since = time - GetSeconds(GACHACONSTANT::StagingStartThreshold), delay = 0.05 * number;
    const auto count = float(lights->lights.size());
    const float out = Pass(since, delay * 0.6, delay * 0.6 + Gathering),
                down = Pass(since, Falling + delay * 0.5, Falling + 0.5 + delay * 0.5);
    // The lights share the circle evenly, starting from a quarter turn, and the whole ring goes
    // round by 0.9 a second.
    const float angle = (float(number) / count + 0.25f) * 360 * Degree + float(since) * 0.9f;
    // A single light keeps to a quarter of the ring, 107.5 instead of 430 sideways, so it stays
    // near the middle.
    const float reach = count > 1 ? 1.f : 0.25f;
    const Vector2 ring{std::cos(angle) * 430 * reach, 250 + std::sin(angle) * 130 * reach}, near{ring.x * 1.7f, ring.y - 620};
    // Squaring down makes the fall gather speed: half of its time covers a quarter of the way.
    const Vector2 place = Lerp(Lerp(Vector2{0, 0}, ring, out), near, down * down);
    // From 0.2 in the book to 1 in the ring and 3.2 at the end, as if it came closer.
    const float size = 0.2f + 0.8f * out + 2.2f * down * down;

    const GachaLights::Light& light = lights->lights[size_t(number)];
    const bool hasTurned = since > Falling - 0.35;
    // A light that changes its kind swells to double size at 1.75 seconds, just when the colour
    // switches, and is back to normal 0.25 seconds before and after.
    const float surprise = light.flying != light.falling ? std::max(0.f, 1 - float(std::abs(since - (Falling - 0.35))) * 4) : 0;
    const UIElementObject object = GetElement(Node_Ga0001_Light, number);
    object.SetLocalPos({place.x, place.y, 0});
    object.SetLocalScale({size * (1 + surprise), size * (1 + surprise), 1});
    // Adding the number gives each light its own moment, so neighbours of one kind are not all at
    // the same point.
    const Color tone = GachaLights::GetColor(hasTurned ? light.falling : light.flying, float(since) + float(number));
    GetElement(Img_Light_Tone, number).SetColor(tone);
    GetElement(Img_Light_Halo, number).SetColor(Fade(tone, 0.7f));
}

// --- What they become

Steps GachaStagingSceneScript::Reveal() {
    GetElement(Canvas_uiGachaResult02).SetActive(!isSkipped);
    // Carries on from the white at the end of the flight, and OnUpdate() lets it fade. After a
    // skip there is no flash.
    white = isSkipped ? 0 : 1;  // from where it fades
    // Results and lights are matched by index, so there must be a result for each light.
    for (size_t i = 0; i < lights->lights.size() && !isSkipped; ++i) {
        auto shown = results->Show(gachaRoot->gachaData->gachaResults[i], lights->lights[i].falling);
        co_yield shown;
    }
}

}  // namespace Orvane
