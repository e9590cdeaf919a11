// Shows what a quest gave for its first clear, until a touch.
#pragma once

#include "net/records/Item.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class FirstClearQuestSceneScript : public UISceneBase {
public:
    enum class ShowType { QuestFirstClear, PartOneFirstClear };  // the second one congratulates before it ends
    static void ShowAsSubScene(const NwoItem& reward, bool isNewItem, ShowType type, Owner owner, std::function<void()> onFinished);

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void Show(const NwoItem& reward, bool isNewItem);
    void OnTouched();

    std::shared_ptr<DialogPartsBase> panel;
    ShowType showType{};
    std::function<void()> onFinished;
    float countDownTime = 0;  // until a touch counts
};

}  // namespace Orvane
