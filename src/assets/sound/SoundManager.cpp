#include "assets/sound/SoundManager.h"

#include "engine/Log.h"

namespace Orvane {

void SoundManager::Initialize() { Pending("starts the sound"); }
void SoundManager::InitializeVolume() { Pending("sets the saved volumes"); }
void SoundManager::Release() { Pending("ends every sound"); }
void SoundManager::PlaySound(uint32_t, float) { Pending("plays a sound"); }
void SoundManager::LoadResource(uint32_t, std::function<void(bool)>) { Pending("loads a sheet of sounds"); }
void SoundManager::UnloadResource(uint32_t, bool) { Pending("gives a sheet of sounds back"); }
void SoundManager::PlaySound(std::string_view, float) { Pending("plays a sound"); }

}  // namespace Orvane
