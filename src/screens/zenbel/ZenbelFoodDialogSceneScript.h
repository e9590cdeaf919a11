// What the player feeds to the Zenbel: fragments of symbols, and gummies, which also hurry growth (scene 282). It lies over the Zenbel room and shows
// the bowl as it would be.
#pragma once

#include "screens/icons/ItemChooser.h"
#include "screens/zenbel/UIFoodGauge.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ZenbelFoodDialog : public DialogPartsBase {
public:
    explicit ZenbelFoodDialog(UISceneBase& scene);
    void Update(float deltaTime) override;

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void Feed();
    int32_t GetFood() const;  // of all that is chosen
    int32_t GetBoost() const;  // in seconds
    bool IsFull() const;

    ChosenItems items;  // fragments first
    size_t fragments = 0;
    ItemChooser chooser;
    UIFoodGauge gauge;
    std::optional<std::pair<ZenbelRoom::Bowl, ZenbelRoom::Bowl>> shown;
    std::shared_ptr<void> steadyFinger;  // what is held may tremble
    bool wasFull = false, isFeeding = false;
};

class ZenbelFoodDialogSceneScript : public DialogSceneScript<ZenbelFoodDialog> {
public:
    static void Open(uint32_t roomSceneId);

protected:
    void OnPreAwake() override;
    void OnUpdate() override;
};

}  // namespace Orvane
