/*
 * Hands out the managers of the running game and puts them back when it starts over. The accessors
 * hold nothing themselves; they ask the singletons each time. Starting over takes two steps:
 * SetResetFlag(true) ends promises, network and dialogs at once, and a later Reset() does the
 * rest, but only while the flag is up. Freeing pictures can also be put off, from
 * RequestLowMemoryCallback() to RunRequestedPurge(), while OnLowMemoryCallback() does it on the
 * spot.
 */
#include "core/Global.h"

#include "assets/BannerResourceManager.h"
#include "assets/DownloadManager.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/LocalFileManager.h"
#include "assets/ResourceCache.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/FontManager.h"
#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/SceneObjectSingleton.h"
#include "core/TransitionController.h"
#include "data/AchievementProgressManager.h"
#include "data/DataSupportUser.h"
#include "data/EffectDescription.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "screens/friend/OwnProfile.h"
#include "screens/shop/CashPointChargeManager.h"
#include "story/ScenarioPlayer.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/basic/ScreenMask.h"
#include "ui/event/ApplicationResumeManager.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/event/MultiTouchController.h"
#include "ui/event/UIEventController.h"

namespace Orvane::Global {
namespace {

// Marks set by one call and acted on by a later one. They are kept in a Singleton like the
// managers, not in a plain static, so they go by the same client.
struct Roots {
    bool resetFlag = false;
    bool purgeRequested = false;
};
Roots& TheRoots() { return Singleton<Roots>::Instance(); }

}  // namespace

SceneController& sceneController() { return SceneObjectSingleton<SceneController>::Instance(); }
TransitionController& transitionController() { return SceneObjectSingleton<TransitionController>::Instance(); }
DialogManager& dialogManger() { return SceneObjectSingleton<DialogManager>::Instance(); }
ResourceSystem& resourceSystem() { return SceneObjectSingleton<ResourceSystem>::Instance(); }
InputBackKeyController& inputBackKeyController() { return SceneObjectSingleton<InputBackKeyController>::Instance(); }
NetworkManager& networkManager() { return Singleton<NetworkManager>::Instance(); }
DownloadManager& downloadManager() { return Singleton<DownloadManager>::Instance(); }
Resource::LocalFileManager& localFileManager() { return Singleton<Resource::LocalFileManager>::Instance(); }
ResourceCache& resourceCache() { return Singleton<ResourceCache>::Instance(); }
BannerResourceManager& bannerResourceManager() { return Singleton<BannerResourceManager>::Instance(); }
FileStreamQueueManager& fileStreamQueueManager() { return Singleton<FileStreamQueueManager>::Instance(); }
ScenarioPlayer& scenarioPlayer() { return Singleton<ScenarioPlayer>::Instance(); }
FontManager& fontManager() { return Singleton<FontManager>::Instance(); }
UIEventController& uiEventController() { return Singleton<UIEventController>::Instance(); }
SpriteAtlasManager& spriteAtlasManager() { return Singleton<SpriteAtlasManager>::Instance(); }
UIBackGroundManager& backGroundManager() { return Singleton<UIBackGroundManager>::Instance(); }
MultiTouchController& multiTouchController() { return Singleton<MultiTouchController>::Instance(); }
ApplicationResumeManager& applicationResumeManager() { return Singleton<ApplicationResumeManager>::Instance(); }
AchievementProgressManager& achievementProgressManager() { return Singleton<AchievementProgressManager>::Instance(); }
// Returned as its base, so callers know nothing of AdvertiseAttribution and the kind can be
// exchanged here alone.
AdvertiseBase& advertise() { return Singleton<AdvertiseAttribution>::Instance(); }

Data::LocalData& localData() { return Singleton<Data::LocalData>::Instance(); }
// These two give pointers that can be null, unlike the references above, so they are tested before
// use, as UpdateDataByDateUpdate() does.
Data::QuestList* questList() { return Singleton<Data::QuestList>::Find(); }
Data::PlayerStatus* playerStatus() { return Singleton<Data::PlayerStatus>::Find(); }

Data::DataSupportUser& supportUser() { return Singleton<Data::DataSupportUser>::Instance(); }
// Only the list is emptied. The object stays, so references to it remain good.
void ResetSupportList() { supportUser().supportUserList.clear(); }
// On the way home the player is signed in anew, which renews all that comes daily.
void UpdateDataByDateUpdate() {
    localData().isCallApiToGetLoginBonusList = false;
    if (Data::QuestList* quests = questList()) quests->isShownTowerRemunerationDialogNext.clear();
}

// Only leaves a mark. The pictures go when the boot scene's Update() next reaches
// RunRequestedPurge(), so several requests before then cost one purge.
void RequestLowMemoryCallback() { TheRoots().purgeRequested = true; }

// The mark is taken down before the purge starts, so a request made during it counts for the next
// round.
void RunRequestedPurge() {
    if (std::exchange(TheRoots().purgeRequested, false)) ForgetUnusedPictures(false);
}

// Most of what nobody uses any more is freed where its last user lets it go.
void OnLowMemoryCallback() { ForgetUnusedPictures(true); }

// Raising the flag also does at once what shall not wait for Reset(). Lowering it only withdraws
// the mark and brings nothing back.
void SetResetFlag(bool reset) {
    TheRoots().resetFlag = reset;
    if (!reset) return;
    Singleton<TutorialSystemManager>::Instance().Reset();  // it would lead the player away from the title
    ForgetPromises();
    networkManager().Dispose();
    dialogManger().Release(false);
}

// Every manager goes back to its start, in this order. The quest list, the player's status and the battle
// save stay until the next login replaces them.
void Reset() {
    // Without a raised flag nothing happens, so callers need not ask first.
    if (!TheRoots().resetFlag) return;
    // Forgotten before any manager is reset, so that nothing promised since the flag went up
    // answers halfway through.
    ForgetPromises();
    // A purge still waiting is dropped, as the caches are emptied below anyway.
    TheRoots().purgeRequested = false;
    GlobalData& session = GlobalData::Instance();  // what a summoning was in the middle of
    session.isOneChance = false;
    session.cacheAchievementList = {};
    session.present_history_list = {};  // somebody else may sign in
    transitionController().Release();
    // The screen may go dark again, whatever an earlier scene had asked for.
    GetScreen(Singleton<World>::Instance()).neverSleeps = false;
    multiTouchController().Reset();
    ScreenMask::ScreenMaskRest(true);
    dialogManger().Release(true);
    inputBackKeyController().RemoveAll();
    uiEventController().Initialize();
    scenarioPlayer().Release();
    EventSystemController::Instance().Initialize();
    // Done once already when the flag was raised; this takes in what has been connected since.
    networkManager().Dispose();
    fontManager().Reset();
    bannerResourceManager().Reset();
    SoundManager::Instance().Release();
    spriteAtlasManager().Reset();
    resourceCache().UnloadAll();
    resourceSystem().Release();
    downloadManager().Reset();
    MessageUtility::Initialize();
    backGroundManager().Release();
    applicationResumeManager().Reset();
    localData().Initialize();
    OwnProfile::Instance().Forget();
    ResetSupportList();
    skillEffectDescriptionGenerator().ClearCache();
    symbolEffectDescriptionGenerator().ClearCache();
    reverseRushAbilityEffectDescriptionGenerator().ClearCache();
    bonusFlagEffectDescriptionGenerator().ClearCache();
    Singleton<TutorialSystemManager>::Instance().Reset();
    CashPointChargeManager::Reset();
    Singleton<GlobalData>::Instance().homeMissionData = nullptr;
    Singleton<GlobalData>::Instance().UpdateResVersion();
    // Lowered last. From here on another Reset() returns at its first line until
    // SetResetFlag(true) comes again.
    TheRoots().resetFlag = false;
}

}  // namespace Orvane::Global
