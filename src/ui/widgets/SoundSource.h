// A sound that belongs to an object: it is heard while that is active.
#pragma once

#include "assets/sound/SoundManager.h"

namespace Orvane {

class SoundSource : public ComponentOf<SoundSource> {
public:
    std::string cueName;

    void SetVolume(float newVolume) {
        volume = newVolume;
        SoundManager::Instance().ChangeVolume(handle, volume);
    }
    float GetVolume() const { return volume; }

protected:
    void OnEnable() override { handle = SoundManager::PlaySound(cueName, volume); }
    void OnDisable() override {
        if (handle.isValid()) SoundManager::Instance().Stop(std::exchange(handle, {}));
    }

private:
    float volume = 1;
    SoundHandle handle;
};

}  // namespace Orvane
