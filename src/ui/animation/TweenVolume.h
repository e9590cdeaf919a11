// Fades the sound of its object. What can no longer be heard is switched off.
#pragma once

#include "ui/animation/UITweener.h"
#include "ui/widgets/SoundSource.h"

namespace Orvane {

class TweenVolume : public ValueTween<TweenVolume, float> {
public:
    TweenVolume() : ValueTween(1) {}
    float GetValue() const {
        const SoundSource* found = source.In(*this);
        return found ? found->GetVolume() : 0;
    }
    void SetValue(float volume) {
        SoundSource* found = source.In(*this);
        if (!found) return SetEnabled(false);
        found->SetVolume(volume);
        found->SetEnabled(volume > Heard);
    }

private:
    static constexpr float Heard = 0.01f;
    mutable Target<SoundSource> source;
};

}  // namespace Orvane
