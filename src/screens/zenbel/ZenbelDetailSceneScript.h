// Shows a Zenbel closely, over any screen (scene 277): what it wears, what it lends its side, how it grows, and who it is.
#pragma once

#include "screens/common/DetailScene.h"
#include "screens/zenbel/ZenbelPaths.h"

namespace Orvane {

class ZenbelAbilitySet;
class ZenbelAnimationSet;

class ZenbelDetailSceneScript : public DetailScene {
public:
    static void Open(std::shared_ptr<Data::Zenbel> zenbel, Owner owner, std::function<void()> onClosed);  // also when it cannot be opened

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnOpen() override;
    void OnTabChanged(int tab) override;

private:
    void ShowName() const;
    void ShowValues() const;
    void ShowStep(int step) const;  // of a reverse rush
    void ShowGrowth();

    std::shared_ptr<Data::Zenbel> zenbel;
    std::optional<ZenbelPaths> paths;
    ZenbelAnimationSet* figure = nullptr;
};

}  // namespace Orvane
