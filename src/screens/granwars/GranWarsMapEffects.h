// What bursts, smokes and shines over the war's map. Bursts end by themselves; what lasts belongs to whoever holds it.
#pragma once

#include "engine/ui/Effect.h"

namespace Orvane {

class GranWarsMapEffects : public Object {
public:
    void Load();
    void Burst(std::string_view name, SceneObject* place) const { Add(name, place, false); }

    class Lasting {
    public:
        Lasting() = default;
        Lasting(const Lasting&) = delete;
        Lasting& operator=(const Lasting&) = delete;
        ~Lasting() { Stop(); }
        // Goes on while it is the same; none: stops.
        void Show(const GranWarsMapEffects& effects, std::string_view newName, SceneObject* place);
        void Stop();

    private:
        std::string name;
        Ref<RunningEffect> effect;
    };

private:
    RunningEffect* Add(std::string_view name, SceneObject* place, bool lasts) const;  // none before they have come

    EffectTemplates templates;
};

}  // namespace Orvane
