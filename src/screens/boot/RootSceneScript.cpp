// The script of the boot scene: brings the client up, asks for the title, and from then on moves the
// services forward that have no scene of their own.
#include "assets/BannerResourceManager.h"
#include "assets/DownloadManager.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/LocalFileManager.h"
#include "assets/sound/SoundManager.h"
#include "battle/DummyData.h"
#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/MessageUtility.h"
#include "debug/DeveloperStart.h"
#include "engine/Device.h"
#include "engine/Guard.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/ApplicationResumeManager.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/event/MultiTouchController.h"
#include "ui/event/UIEventController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

// Awakening sets up data and managers and asks for the first screen, the start readies the sound,
// and each Update() then moves the services on in a fixed order.
class RootSceneScript : public SceneBase {
protected:
    void OnPreAwake() override;
    void OnPostAwake() override;
    void OnStart() override;
    void Update() override;
    // Gives this Update() the managers' place in the order of a frame.
    Schedule WhenToRun() const override { return {.update = Order::Managers}; }
    void OnFinalize() override;
};

SCENE_SCRIPT(RootSceneScript);

void RootSceneScript::OnPreAwake() {
    constexpr int DefaultFrameRate = 60;
    GetScreen(GetWorld()).frameRate = DefaultFrameRate;
    // This warning frees pictures on the spot, while a RequestLowMemoryCallback() waits for the
    // end of Update().
    GetWorld().Service<LowMemoryWarning>().raised.Add(this, Global::OnLowMemoryCallback);
    Singleton<GlobalData>::Instance().LoadServerUrl();
    Accessor::Load(Accessor::LoadType::Resources);
    MessageUtility::Initialize();
    DummyData::ApplyPlayer();
    Global::multiTouchController().Reset();
    // The result is unused: here and twice below, the call serves only to fetch the manager before
    // the first change of scene.
    Global::dialogManger();
    Global::transitionController().Initialize();
    Global::localFileManager().LoadVersion();
    Global::fileStreamQueueManager();
    Global::inputBackKeyController();
    // Scenes opened beside this one stay, and a developer start goes its own way, so the title is
    // asked for only when neither holds. With several scenes DeveloperStart::Begin() is not even
    // called.
    if (!Global::sceneController().IsMultiScene() && !DeveloperStart::Begin()) Global::transitionController().ChangeScene(SCENES::Title);
}

void RootSceneScript::OnPostAwake() { Global::sceneController().LoadSceneGroup(SceneController::GetSceneGroupIdBySceneId(sceneId)); }

void RootSceneScript::OnStart() {
    SoundManager& sound = SoundManager::Instance();
    sound.Initialize();
    sound.InitializeVolume();
    Global::advertise().Initialize();
}

void RootSceneScript::Update() {
    constexpr std::string_view pump = "A service of the boot scene";
    // Each service has a Guarded call to itself, under a label they share.
    Guarded(pump, [] { Global::networkManager().Update(); });
    Guarded(pump, [] { Global::downloadManager().Update(); });
    Guarded(pump, [] { Global::bannerResourceManager().Update(); });
    Guarded(pump, [] { UIElementGlobalManager::Instance().Update(); });
    Guarded(pump, [] { Global::uiEventController().Update(); });
    Guarded(pump, [] { Global::spriteAtlasManager().Update(); });
    Guarded(pump, [] { Global::localFileManager().Update(); });
    Guarded(pump, [] { Global::applicationResumeManager().Update(); });
    // Comes last, so a purge requested by one of the services above still runs in the same frame.
    Guarded(pump, [] { Global::RunRequestedPurge(); });
}

// Connections end with the boot scene, because no Update() would move them on afterwards.
void RootSceneScript::OnFinalize() { Global::networkManager().Dispose(); }

}  // namespace Orvane
