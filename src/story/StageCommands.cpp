// What pages do with all that is seen and heard. While the reader rushes on, only the music changes.
#include "core/Global.h"
#include "data/Enumerations.h"
#include "scenes/Event.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioBackGround.h"
#include "story/ScenarioCommands.h"
#include "story/ScenarioMessage.h"
#include "story/ScenarioMovie.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioScreenParts.h"
#include "story/ScenarioSepiaEffect.h"
#include "story/ScenarioSound.h"
#include "tables/Accessor.h"

namespace Orvane::ScenarioCommands {
namespace {

using Category = ScenarioSound::Category;
using PostEffect = ScenarioSepiaEffect::PostEffectType;

uint32_t GetResourceType(uint32_t resourceId) { return RowOrEmpty(Accessor::ScenarioResources, resourceId).resourceType; }
// Once finish has set isMoviePlayed, the same page counts as one without a movie: setup, execute
// and skip pass it by, and isComplete is true at once.
bool IsMovie(const ScenarioInvoker& page) { return GetResourceType(page.row.bg) == SCENARIOCONSTANT::ResourceMovie && !page.isMoviePlayed; }

// During a tutorial timing nothing is set, so the effect that was there before stays.
void Filter(const ScenarioInvoker& page, PostEffect type) {
    if (!IsTutorialTiming(Global::scenarioPlayer().timing())) page.controller.sepiaEffect->Set(type);
}

// A cue of 0 leaves alone what the category is already playing. Any other cue in fast mode stops
// the category instead of starting, so the sound of an earlier page does not run on where a new
// one was due.
void PlayUnlessFast(const ScenarioInvoker& page, Category category, uint32_t cueUid) {
    if (cueUid == 0) return;
    ScenarioSound& sounds = *page.controller.soundPlayer;
    if (page.controller.messagePlayer->fastMode) sounds.Stop(category);
    else sounds.Play(category, cueUid);
}

}  // namespace

// --- What is seen

const ScenarioCommand CrossFadeBG{
    .setup = [](ScenarioInvoker& page, int) { page.controller.backGround->SetupCrossFade(); },
    .execute = [](ScenarioInvoker& page, int) { page.controller.backGround->PlayCrossFade(); },
};

// The argument chooses the reach: 1 takes the whole picture, any other value the background alone.
const ScenarioCommand Sepia{
    .setup = [](ScenarioInvoker& page, int isWhole) { Filter(page, isWhole == 1 ? PostEffect::SepiaWhole : PostEffect::SepiaBackGround); },
};

const ScenarioCommand Monochro{
    .setup = [](ScenarioInvoker& page,
                int isWhole) { Filter(page, isWhole == 1 ? PostEffect::MonochroWhole : PostEffect::MonochroBackGround); },
};

const ScenarioCommand WholeAnimation{
    .execute = [](ScenarioInvoker& page, int) { page.controller.systemUI->animation.Play(uint32_t(page.wholeAnimationId)); },
};

// The picture is put in place by setup and its animation waits for execute.
const ScenarioCommand BG{
    .setup =
        [](ScenarioInvoker& page, int) {
            const uint32_t type = GetResourceType(page.row.bg);
            // With bg 0 the background of an earlier page stays. A movie's id stands in the same
            // field and belongs to the Movie command.
            if (page.row.bg == 0 || type == SCENARIOCONSTANT::ResourceMovie) return;
            const bool isSet = type == SCENARIOCONSTANT::ResourceBGSet;
            // Only a set has its own row read here. If bg is 12 and a set whose backGround is 7,
            // SetupBackGround gets 7 and the effect comes from row 12. If 12 is not a set, it gets
            // 12 itself, and the effect is taken from what id 0 yields, not from row 12.
            const SCENARIORESOURCES& set = RowOrEmpty(Accessor::ScenarioResources, isSet ? page.row.bg : 0);
            page.controller.backGround->SetupBackGround(isSet ? set.backGround : page.row.bg);
            page.controller.backGround->SetScreenEffect(set.screenEffect);
        },
    .execute =
        [](ScenarioInvoker& page, int) {
            constexpr float Blend = 0.5f;  // whoever has looked at it for long does not see it jump
            page.controller.backGround->animation.Play(page.row.bgAnimation, Blend);
        },
};

const ScenarioCommand EffectBG{
    .setup =
        [](ScenarioInvoker& page, int) {
            // The id is handed over as it is, 0 included, so a page without an effect reaches Want
            // too.
            page.controller.backGround->backGroundEffect.Want(page.row.bgEffect,
                                                              page.controller.GetObject(UIElement::Event::Node_moved_Effect));
        },
};

// A page without a movie is complete at once and holds nobody up. With one, the page waits for the
// movie's own isComplete. Skip only stops the movie; it is finish that marks it as played.
const ScenarioCommand Movie{
    .setup =
        [](ScenarioInvoker& page, int) {
            if (IsMovie(page)) page.controller.movie->Setup(page.row.bg);
        },
    .execute =
        [](ScenarioInvoker& page, int) {
            if (IsMovie(page)) page.controller.movie->Play();
        },
    .isComplete = [](const ScenarioInvoker& page, int) { return !IsMovie(page) || page.controller.movie->isComplete; },
    .finish = [](ScenarioInvoker& page, int) { page.isMoviePlayed = true; },
    .skip =
        [](ScenarioInvoker& page, int) {
            if (IsMovie(page)) page.controller.movie->Stop();
        },
};

// --- What is heard

const ScenarioCommand ContinueBGM{
    .execute = [](ScenarioInvoker& page, int) { page.controller.soundPlayer->continuePlayBGM = true; },
};

// The music goes straight to Play and not through PlayUnlessFast, which is why fast mode does not
// silence it. The stop belongs to setup and the new piece to execute, so a page that asks for both
// ends the old one first.
const ScenarioCommand BGM{
    .setup =
        [](ScenarioInvoker& page, int) {
            if (page.row.bgm_stop == SCENARIOCONSTANT::True) page.controller.soundPlayer->Stop(Category::BGM);
        },
    .execute = [](ScenarioInvoker& page, int) { page.controller.soundPlayer->Play(Category::BGM, page.row.bgm); },
};

const ScenarioCommand Environmental{
    .setup =
        [](ScenarioInvoker& page, int) {
            // The stop needs a field of its own, because an environmental of 0 does not end the
            // sound that is running.
            if (page.row.env_stop == SCENARIOCONSTANT::True) page.controller.soundPlayer->Stop(Category::Environmental);
        },
    .execute = [](ScenarioInvoker& page, int) { PlayUnlessFast(page, Category::Environmental, page.row.environmental); },
};

// No step here ends a sound effect with its page, so it may ring on into the next one.
const ScenarioCommand SE{
    .execute = [](ScenarioInvoker& page, int) { PlayUnlessFast(page, Category::SE, page.row.se); },
};

const ScenarioCommand Voice{
    .setup = [](ScenarioInvoker& page, int) { page.controller.textWindow->SetEnableVoiceIcon(page.row.voice != 0); },
    .execute =
        [](ScenarioInvoker& page, int) {
            // A new voice cuts off the old one in either mode; in fast mode nothing then takes its
            // place. A page without a voice touches nothing here and leaves the stopping to
            // finish.
            if (page.row.voice != 0) page.controller.soundPlayer->Stop(Category::Voice);
            PlayUnlessFast(page, Category::Voice, page.row.voice);
        },
    .finish = [](ScenarioInvoker& page, int) { page.controller.soundPlayer->Stop(Category::Voice); },
};

// --- Who speaks

const ScenarioCommand Actor{
    .setup =
        [](ScenarioInvoker& page, int index) {
            // The same index picks the entry of the page and the actor on the stage. It must be
            // valid for both, since neither is checked before use.
            const ScenarioActor::Data& wanted = page.row.character[size_t(index)];
            ScenarioActor& actor = *page.controller.actorController->GetActor(index);
            actor.Setup(wanted);
            if (wanted.icon == 0) actor.Execute();  // who leaves does so at once
        },
    .execute =
        [](ScenarioInvoker& page, int index) {
            // Icon 0 was already carried out in setup; without this test the actor would leave a
            // second time.
            if (page.row.character[size_t(index)].icon != 0) page.controller.actorController->GetActor(index)->Execute();
        },
};

// The effect is passed on whatever the icon is, 0 included.
const ScenarioCommand EffectActor{
    .execute = [](ScenarioInvoker& page,
                  int index) { page.controller.actorController->GetActor(index)->SetEffect(page.row.character[size_t(index)].effect); },
};

}  // namespace Orvane::ScenarioCommands
