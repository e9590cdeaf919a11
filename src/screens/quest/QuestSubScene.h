// A scene that lends parts to the quest screen, which decides when they are open and when they hear of touches.
#pragma once

#include "screens/quest/QuestSceneScript.h"

namespace Orvane {

class QuestSubScene : public UISceneBase, public IUsingDetail {
public:
    virtual UIPartsBase* GetParts(QuestSceneScript::Parts part) const = 0;

    void DeliverUIEvents(UIEventManagement events) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    static QuestSceneScript* FindQuestScene();  // none while it is not there
};

}  // namespace Orvane
