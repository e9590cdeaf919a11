// The title of a chapter, when the player first comes to it: its number, its name and a picture, with a jingle.
//
//     ChapterTitleSceneScript::ShowChapterTitleScene(chapterId, this, [this] { … }, [this] { … });
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ChapterTitleScreen : public UISceneBase {
public:
    void ShowChapterTitle(uint32_t newChapterId, Owner owner, std::function<void()> onStart, std::function<void()> onFinished);

protected:
    ChapterTitleScreen(uint32_t scene, uint32_t jingle) : scene(scene), jingle(jingle) {}

    // Over the present screen; a request that comes while one is loading is dropped. Nothing can be touched meanwhile.
    static void Show(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onStart, std::function<void()> onFinished);
    static void Change(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onFinished);  // as the main screen

    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    static void OnLoadFinished(uint32_t scene, uint32_t chapterId, Owner owner, std::function<void()> onStart,
                               std::function<void()> onFinished);
    UIElementObject Get(uint64_t elementOfFirstEpisode) const;
    void Open();
    void OnOut();
    void Close();

    const uint32_t scene, jingle;
    uint32_t chapterId = 0, jingleSheet = 0;
    std::function<void()> onStartCallback, onFinishedCallback;
    enum class Phase { Hidden, In, Out } phase = Phase::Hidden;
    float waitSkipInAnim = 0;
    bool isSkipped = false;  // what plays now
};

class ChapterTitleSceneScript : public ChapterTitleScreen {
public:
    ChapterTitleSceneScript();
    static void ShowChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onStart, std::function<void()> onFinished);
    static void ChangeChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onFinished);
};

// For the chapters of the second episode.
class ChapterTitleEpisodeTwoSceneScript : public ChapterTitleScreen {
public:
    ChapterTitleEpisodeTwoSceneScript();
    static void ShowChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onStart, std::function<void()> onFinished);
    static void ChangeChapterTitleScene(uint32_t chapterId, Owner owner, std::function<void()> onFinished);
};

}  // namespace Orvane
