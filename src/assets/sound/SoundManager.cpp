#include "assets/sound/SoundManager.h"

#include "engine/Log.h"

namespace Orvane {

void SoundManager::Initialize() { Pending("starts the sound"); }
void SoundManager::InitializeVolume() { Pending("sets the saved volumes"); }
void SoundManager::Release() { Pending("ends every sound"); }
void SoundManager::PlaySound(uint32_t, float) { Pending("plays a sound"); }

}  // namespace Orvane
