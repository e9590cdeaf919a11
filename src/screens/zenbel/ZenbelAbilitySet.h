// A place on a Zenbel, with the ability that stands in it. A held one tells what it does. Other screens copy it out of scene 288:
//
//     ZenbelAbilitySet& place = places.Duplicate(GetObject(Node_Content_Place), SceneId, 0);
//     place.SetupZenbelAbility(zenbel.abilities.statusAbilities[0], ZenbelAbilitySet::Special);
//     place.onClick.Add(this, [this] { … });
#pragma once

#include "data/ZenbelAbility.h"
#include "engine/Event.h"
#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

class ZenbelAbilitySet : public SubParts {
public:
    ZenbelAbilitySet(UISceneBase& scene, int duplicateIndex);

    enum Kind { Special, Additional };  // learnt, or from a kit
    void SetupZenbelAbility(const Data::ZenbelAbility& newAbility, Kind kind = Special);  // without an id: the empty place
    void SetActiveEffect(bool isOn) const;                                                // the frame of the chosen one
    bool IsEmpty() const { return !ability.isValid(); }

    Event<> onClick;

private:
    void OnUIEvent(UIEvent& event) override;

    Data::ZenbelAbility ability;
};

class ZenbelAbilitySetSceneScript : public UISubPartsSceneBase<ZenbelAbilitySet> {};

}  // namespace Orvane
