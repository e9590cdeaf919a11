#include "screens/quest/QuestRuleHeaderSceneScript.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "scenes/QuestRuleHeader.h"
#include "screens/quest/QuestRules.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::QuestRuleHeader;

SCENE_SCRIPT(QuestRuleHeaderSceneScript);

void QuestRuleHeaderSceneScript::OnInitialize() {
    questRuleHeader = std::make_shared<UIPartsBase>(*this, Canvas_uiHeader03);
    questRuleHeader->Initialize();
    const uint32_t quest = Global::localData().currentSelectedQuestId();
    if (!QuestUtility::IsNeedQuestRuleHeader(quest)) return;
    GetElement(Txt_QuestRule001_TextRule).SetText(QuestUtility::GetRuleHeaderText(quest));
    questRuleHeader->Open();
}

}  // namespace Orvane
