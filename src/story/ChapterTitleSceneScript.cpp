/*
 * Shows the title card of a chapter in one of two scenes, which share all their behaviour and
 * differ in scene and jingle. Show loads the scene beside the present one and Change goes over to
 * it; both arrive at OnLoadFinished, which starts the card or, without a usable screen, reports
 * the end at once. The card is filled, waits for its picture, plays In and Out and is closed,
 * which tells the caller. What a touch does meanwhile depends on phase and isSkipped.
 */
#include "story/ChapterTitleSceneScript.h"

#include "assets/Asset.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/ExternalSound.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/MessageManager.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "scenes/ChapterTitle.h"
#include "tables/Accessor.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/basic/ScreenMask.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ChapterTitle;

SCENE_SCRIPT(ChapterTitleSceneScript);
SCENE_SCRIPT(ChapterTitleEpisodeTwoSceneScript);

namespace {

constexpr float WaitSkipInAnim = 1;  // seconds in which a touch does nothing yet
constexpr uint32_t FirstChapter = 1101, TutorialPhase = 500;

}  // namespace

ChapterTitleSceneScript::ChapterTitleSceneScript() : ChapterTitleScreen(SCENES::ChapterTitle, SOUNDCUE::BGM_bgm_jingle_90002) {}
ChapterTitleEpisodeTwoSceneScript::ChapterTitleEpisodeTwoSceneScript()
    : ChapterTitleScreen(SCENES::ChapterTitleEpisodeTwo, SOUNDCUE::BGM_bgm_jingle_90010) {}

void ChapterTitleSceneScript::ShowChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onStart,
                                                    std::function<void()> onFinished) {
    Show(SCENES::ChapterTitle, chapterId, std::move(owner), std::move(onStart), std::move(onFinished));
}
void ChapterTitleSceneScript::ChangeChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onFinished) {
    Change(SCENES::ChapterTitle, chapterId, std::move(owner), std::move(onFinished));
}
void ChapterTitleEpisodeTwoSceneScript::ShowChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onStart,
                                                              std::function<void()> onFinished) {
    Show(SCENES::ChapterTitleEpisodeTwo, chapterId, std::move(owner), std::move(onStart), std::move(onFinished));
}
void ChapterTitleEpisodeTwoSceneScript::ChangeChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onFinished) {
    Change(SCENES::ChapterTitleEpisodeTwo, chapterId, std::move(owner), std::move(onFinished));
}

void ChapterTitleScreen::Show(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onStart,
                              std::function<void()> onFinished) {
    // While the scene is still loading, a further call is dropped whole: neither of its callbacks
    // will run.
    if (Global::sceneController().IsLoading(scene)) return;
    // The lock goes with the word of the end, whoever has heard it.
    auto end = [lock = EventSystemController::Instance().Lock("ShowChapterTitle"),
                onFinished = Owned(owner, std::move(onFinished))]() mutable {
        onFinished();
        lock = nullptr;
    };
    // The load belongs to nobody, because its end has to come even if the caller is gone: the lock
    // hangs on it. The callbacks of the caller carry their owner themselves.
    Global::sceneController().EnsureLoaded(scene, Owner::Nobody(), [=, onStart = Owned(owner, std::move(onStart))] {
        OnLoadFinished(scene, chapterId, Owner::Nobody(), onStart, end);
    });
}

void ChapterTitleScreen::Change(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onFinished) {
    Global::transitionController().ChangeScene(scene, [=] { OnLoadFinished(scene, chapterId, owner, {}, onFinished); });
}

void ChapterTitleScreen::OnLoadFinished(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onStart,
                                        std::function<void()> onFinished) {
    // Without a ready screen, the caller is told of the end right away and can go on without a
    // card. Change passes its callback bare, so the owner is checked here.
    auto* screen = Global::sceneController().FindSceneBase<ChapterTitleScreen>(scene);
    if (screen && screen->IsInitialized()) screen->ShowChapterTitle(chapterId, std::move(owner), std::move(onStart), std::move(onFinished));
    else if (onFinished && owner.IsAlive()) onFinished();
}

// Both scenes have the same elements.
UIElementObject ChapterTitleScreen::Get(uint64_t elementOfFirstEpisode) const {
    // The low 24 bits name the element and the scene stands above them. An id of 0x5000012 becomes
    // 0x6000012 in scene 6. Elements must therefore be reached through this and not directly by
    // their constants.
    return GetElement((elementOfFirstEpisode & 0xFFFFFF) | uint64_t(scene) << 24);
}

void ChapterTitleScreen::OnInitialize() {
    jingleSheet = RowOrEmpty(Accessor::SoundCue, jingle).cueSheet;
    SoundManager::Instance().LoadResource(jingleSheet, {});
}

void ChapterTitleScreen::OnRelease() { SoundManager::Instance().UnloadResource(jingleSheet, false); }

void ChapterTitleScreen::ShowChapterTitle(uint32_t newChapterId, Owner owner, std::function<void()> onStart,
                                          std::function<void()> onFinished) {
    chapterId = newChapterId;
    onStartCallback = Owned(owner, std::move(onStart));
    onFinishedCallback = Owned(owner, std::move(onFinished));
    // The phase stays Hidden until Open, so that touches do nothing while the picture is still on
    // its way.
    phase = Phase::Hidden;
    const QUESTCHAPTER& chapter = RowOrEmpty(Accessor::QuestChapter, chapterId);
    Get(TxtLabel_Card_Number).SetDownloadMessageId(int(chapter.chapterNameId), {{"chapter", chapter.chapter}});
    Get(TxtLabel_Card_Title).SetDownloadMessageId(int(chapter.chapterTitleId));
    Get(TxtLabel_Card_Subtitle).SetDownloadMessageId(int(chapter.chapterSubTitleId));
    Get(Node_Card_Signs).SetActive(chapter.isShowZodiacSigns);
    Get(AnimGrp_uiChapterTitle_Card).SetActive(false);
    const std::string picture(chapter.chapterTitleBgTextureName);
    // Each of the three ways below ends here, so the card opens with or without a picture. One
    // left from an earlier chapter is made invisible if there is no new one.
    auto show = [this](std::shared_ptr<const Sprite> sprite) {
        Get(Img_Card_Picture).SetVisible(sprite != nullptr);
        if (sprite) Get(Img_Card_Picture).ChangeSprite(sprite);
        Open();
    };
    if (picture.empty()) return show(nullptr);
    if (HasPicture(picture)) return show(GetPicture(picture));
    Global::resourceSystem().RequestAsset(this, picture, [show](std::shared_ptr<Asset> asset, const std::string&) {
        // An asset that is missing or of another kind gives null, and the card then goes on
        // without a picture.
        const auto found = std::dynamic_pointer_cast<SpriteAsset>(asset);
        show(found ? found->sprite : nullptr);
    });
}

void ChapterTitleScreen::Open() {
    phase = Phase::In;
    waitSkipInAnim = WaitSkipInAnim;
    isSkipped = false;
    ScreenMask::ScreenMaskOn();
    Get(AnimGrp_uiChapterTitle_Card).SetActive(true);
    Get(AnimGrp_uiChapterTitle_Card).PlayAnimation("In", this, [this] {
        phase = Phase::Out;
        // The touch that cut In short must not count for Out, which can be skipped by a touch of
        // its own.
        isSkipped = false;
        Get(AnimGrp_uiChapterTitle_Card).PlayAnimation("Out", this, [this] { OnOut(); });
    });
    SoundManager::Instance().PlaySound(jingle);
    onStartCallback();
}

void ChapterTitleScreen::OnUpdate() {
    if (phase == Phase::Hidden || isSkipped) return;
    // Touches are ignored only at the start of In; Out listens from its first frame. With frames
    // of 0.5 seconds, the count goes 0.5, 0 and -0.5, so the third frame is the first to listen.
    if (phase == Phase::In && (waitSkipInAnim -= GetWorld().deltaTime) >= 0) return;
    if (!OrvaneTouch::IsTouch()) return;
    // This is set before the call, because Skip may run the end of In at once, and that clears it
    // again. Set afterwards, it would keep Out from being skipped.
    isSkipped = true;
    Get(AnimGrp_uiChapterTitle_Card).GetAnimationController().Skip(phase == Phase::In ? "In" : "Out");
}

void ChapterTitleScreen::OnOut() {
    phase = Phase::Hidden;
    if (Singleton<TutorialSystemManager>::Instance().nowPhaseId != TutorialPhase) return Close();
    // In this phase of the tutorial, the screen fades before the card is taken away. The screen
    // may be gone by the time the fade ends, hence the Ref.
    Global::transitionController().FadeOut([self = Ref(this)] {
        if (self) self->Close();
    });
}

void ChapterTitleScreen::Close() {
    ScreenMask::ScreenMaskOff();
    Get(AnimGrp_uiChapterTitle_Card).SetActive(false);
    // The music of the Quest scene is started again after each chapter but the first.
    if (chapterId != FirstChapter) ExternalSound::PlayBGMBySceneId(SCENES::Quest);
    // The callback is taken out before it is called, so it runs once. It may also start another
    // title, whose own callback is then not wiped out.
    if (const auto finished = std::exchange(onFinishedCallback, {})) finished();
}

}  // namespace Orvane
