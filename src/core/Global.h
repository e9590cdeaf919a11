// Where all code finds the client's managers and the roots of the player's data. Include the header of
// what you use; this one only names it.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class AchievementProgressManager;
class AdvertiseBase;
class ApplicationResumeManager;
class BannerResourceManager;
class BonusFlagEffectDescriptionGenerator;
class DialogManager;
class DownloadManager;
class EventCharacterDescriptionGenerator;
class FileStreamQueueManager;
class FontManager;
class InputBackKeyController;
class MultiTouchController;
class NetworkManager;
class ResourceCache;
class ResourceSystem;
class ReverseRushAbilityEffectDescriptionGenerator;
class ScenarioPlayer;
class SceneController;
class SkillEffectDescriptionGenerator;
class SpriteAtlasManager;
class SymbolEffectDescriptionGenerator;
class TransitionController;
class UIBackGroundManager;
class UIEventController;
namespace BattleSave {
class Battle;
}
namespace Data {
class Battle;
class DataSupportUser;
class LocalData;
class PlayerStatus;
class QuestList;
}  // namespace Data
namespace Resource {
class LocalFileManager;
}

namespace Global {

// Managers.
SceneController& sceneController();
TransitionController& transitionController();
DialogManager& dialogManger();
ResourceSystem& resourceSystem();
InputBackKeyController& inputBackKeyController();
NetworkManager& networkManager();
DownloadManager& downloadManager();
Resource::LocalFileManager& localFileManager();
ResourceCache& resourceCache();
BannerResourceManager& bannerResourceManager();
FileStreamQueueManager& fileStreamQueueManager();
ScenarioPlayer& scenarioPlayer();
FontManager& fontManager();
UIEventController& uiEventController();
SpriteAtlasManager& spriteAtlasManager();
UIBackGroundManager& backGroundManager();
MultiTouchController& multiTouchController();
ApplicationResumeManager& applicationResumeManager();
AchievementProgressManager& achievementProgressManager();
AdvertiseBase& advertise();

// The player's data. Those answered by pointer exist only once a reply has brought them.
Data::LocalData& localData();
Data::QuestList* questList();
Data::PlayerStatus* playerStatus();
Data::DataSupportUser& supportUser();
BattleSave::Battle& battleSaveData();
Data::Battle* battleData();
SkillEffectDescriptionGenerator& skillEffectDescriptionGenerator();
SymbolEffectDescriptionGenerator& symbolEffectDescriptionGenerator();
ReverseRushAbilityEffectDescriptionGenerator& reverseRushAbilityEffectDescriptionGenerator();
EventCharacterDescriptionGenerator& eventCharacterDescriptionGenerator();
BonusFlagEffectDescriptionGenerator& bonusFlagEffectDescriptionGenerator();

void SetBattleData(std::shared_ptr<Data::Battle> newData);
bool LoadBattleSaveData(uint32_t battleId);
void ResetSupportList();
void UpdateDataByDateUpdate();

// The low-memory purge at the end of the current frame's pump.
void RequestLowMemoryCallback();
void RunRequestedPurge();
void OnLowMemoryCallback();

// The soft restart: requested here, carried out by `Reset` when the title opens.
void SetResetFlag(bool reset);
void Reset();

}  // namespace Global
}  // namespace Orvane
