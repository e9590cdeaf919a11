// Every change of the main screen: the old screen says goodbye, the picture fades, bundles are downloaded,
// scenes are swapped, the new screen gets ready and is shown. One that is asked for meanwhile takes its place. It
// also decides which screen block is seen.
#pragma once

#include "core/Ordered.h"
#include "core/Steps.h"
#include "engine/SceneObject.h"

namespace Orvane {

class FadeController;
class ScreenBlockController;
class TipsContainer;

class TransitionController : public Component {
public:
    using Callback = std::function<void()>;

    enum TransitionType : uint32_t {
        None = 0,
        FadeInAtEnd = 1,
        FadeOutAtStart = 2,
        Fade = 3,
        Tips = 8,       // behind the tips screen
        FastTips = 16,  // with `Tips`: downloads without that screen
        Battle = 32,    // what must be downloaded is downloaded behind the tips screen
        TipsFadeOut = 26,
        TipsFade = 27,
        EventToBattle = 40,
        BattleFadeOut = 42,
    };
    enum class ScreenBlockType { Connecting, Loading };

    TransitionController();
    ~TransitionController() override;

    void Initialize();

    // `onFinished` runs when the scenes are swapped, before the new screen's own hooks. To a screen that is still to
    // come there is no change: the player hears of it and stays.
    void ChangeScene(uint32_t nextSceneId, Callback onFinished = {}, uint32_t transitionType = Fade,
                     std::vector<uint32_t> additiveSceneIds = {});
    // The next screen can then return to this one.
    void ChangeSceneForBackToCurrent(uint32_t nextSceneId, Callback onFinished = {}, uint32_t transitionType = Fade,
                                     std::vector<uint32_t> additiveSceneIds = {});
    void ResetScene(uint32_t nextSceneId, Callback onFinished = {}, uint32_t transitionType = Fade);
    // For who has to tidy up before leaving: false, and the player hears of it, where `ChangeScene` would stay.
    bool CanChangeTo(uint32_t sceneId) const;
    static void ShowNotAvailable(Owner owner = Owner::Nobody(), Callback onClosed = {});
    void Cancel();
    void Release();

    // Nothing happens, and nobody is called, before the controller is initialised.
    void FadeOut(Callback onFinish = {});
    void FadeIn(Callback onFinish = {}, bool isUnloadLoadingScene = false);
    void UnloadLoadingScenes();

    // Blocks are shown while somebody asks for them under a key.
    void RegisterScreenBlockController(ScreenBlockType type, ScreenBlockController* controller);
    void SetActiveConnecting(const std::string& key, bool active);
    void SetActiveLoading(const std::string& key, bool active);
    void SetSystemActiveLoading(bool active);
    bool IsActiveConnecting() const { return IsActiveScreenBlock(ScreenBlockType::Connecting); }
    bool IsActiveLoading() const { return IsActiveScreenBlock(ScreenBlockType::Loading); }
    bool IsTransitionFadeInFinished() const;

    bool ScreenBlockVisible = false;
    bool isTransitioning = false;
    bool isInitialized = false;
    const std::unique_ptr<FadeController> fadeController;
    std::unique_ptr<TipsContainer> tipsContainer;

protected:
    void Update() override { runner.Update(); }
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers + 2, .lateUpdate = Order::LateManagers}; }

private:
    struct Information {
        uint32_t nextSceneId = 0;
        Callback onFinished;
        std::vector<uint32_t> additiveSceneIds;
        uint32_t type = None;
        bool isReset = false;
        uint32_t lastSceneId = 0;  // which was there when it was asked for
        bool IsEmpty() const { return nextSceneId == 0 && !onFinished && additiveSceneIds.empty() && type == None && !isReset; }
    };

    void Start(Information information);
    void DecideDownload(uint32_t current, uint32_t next);

    Steps WaitForBasicUI();
    Steps Run(Information information, int number);
    Steps Change(Information information, int number);
    Steps ShowTips();
    Steps HideTips();
    Steps Download();
    Steps SwapScenes(Information information);
    Steps RunFade(bool isIn);

    ScreenBlockController* GetScreenBlock(ScreenBlockType type) const;
    bool IsActiveScreenBlock(ScreenBlockType type) const;
    void ResetScreenBlocks();

    OrderedMap<int, ScreenBlockController*> screenBlocks;
    EnumeratorController runner;
    int lastChange = 0;
    // What is left to the change under way, also by one that it has overtaken.
    uint32_t downloadType = 0;  // kinds of bundles still to be downloaded before the next scene loads
    bool fadesInAtEnd = false;
    bool isShowTips = false;
};

}  // namespace Orvane
