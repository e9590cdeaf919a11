// What the selected quest demands of the party, over the screens on which it is chosen. They load it with themselves.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestRuleHeaderSceneScript : public UISceneBase {
public:
    std::shared_ptr<UIPartsBase> questRuleHeader;
    static void SetShown(bool isShown);  // does nothing when the quest has no rules to tell

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
