// The Zenbel that is raised, with what it wears and what it is worth. It stays while the pages beside it change.
#pragma once

#include "screens/zenbel/AbilityPlan.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"

namespace Orvane {

class ZenbelAbilitySet;
class ZenbelAnimationSet;

class ZenbelStrengthenCommonView : public UIPartsBase {
public:
    explicit ZenbelStrengthenCommonView(ZenbelStrengthenSceneScript& screen);

    void Show();                                                 // as it is now
    void ShowPlaces(const AbilityPlan& plan, int chosen) const;  // as it may be soon; -1: none is chosen

    // What is planned on the pages. A value that does not rise is not shown.
    struct Values {
        int32_t hp = 0, attack = 0, defence = 0, agility = 0, levelMax = 0;
    };
    void ShowPreview(const Values& after) const;

    void Celebrate(int message) const;  // over it, and it rejoices

protected:
    void OnOpen() override { Show(); }

private:
    void ShowName() const;
    void ShowLevel(const Data::Zenbel& zenbel) const;
    void ShowRareAbilities(const Data::Zenbel& zenbel) const;

    ZenbelStrengthenSceneScript& screen;
    std::array<ZenbelAbilitySet*, AbilityPlan::Places> places{};
    ZenbelAnimationSet* figure = nullptr;
};

}  // namespace Orvane
