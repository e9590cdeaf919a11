// Everything that is heard, by the ids of the sound tables.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class SoundManager : public Component {
public:
    void Initialize();
    void InitializeVolume();
    void Release();
    void PlaySound(uint32_t, float = 1);
    // Sheets that are downloaded stay loaded while somebody needs them.
    void LoadResource(uint32_t cueSheetId, std::function<void(bool)> onFinish);
    void UnloadResource(uint32_t cueSheetId, bool isForce);
    static void PlaySound(std::string_view cueName, float volume = 1);
};

}  // namespace Orvane
