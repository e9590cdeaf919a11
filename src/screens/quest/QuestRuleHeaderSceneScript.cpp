/*
 * Sets the rule text once, for the quest selected when the scene starts; afterwards the line is
 * only opened and closed.
 */
#include "screens/quest/QuestRuleHeaderSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "scenes/QuestRuleHeader.h"
#include "screens/quest/QuestRules.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::QuestRuleHeader;

SCENE_SCRIPT(QuestRuleHeaderSceneScript);

void QuestRuleHeaderSceneScript::OnInitialize() {
    questRuleHeader = std::make_shared<UIPartsBase>(*this, Canvas_uiHeader03);
    // Done before the early return, so the part exists even for a quest without rules.
    questRuleHeader->Initialize();
    const uint32_t quest = Global::localData().temporary->currentSelectedQuestId();
    if (!QuestUtility::IsNeedQuestRuleHeader(quest)) return;
    GetElement(TxtLabel_QuestRule001_TextRule).SetText(QuestUtility::GetRuleHeaderText(quest));
    questRuleHeader->Open();
}

void QuestRuleHeaderSceneScript::SetShown(bool isShown) {
    const auto* rules = Global::sceneController().FindSceneBase<QuestRuleHeaderSceneScript>(SceneId);
    // Callers need not know whether the scene is loaded or initialized. For a quest without rules
    // the line stays as it is.
    if (!rules || !rules->questRuleHeader || !QuestUtility::IsNeedQuestRuleHeader(Global::localData().temporary->currentSelectedQuestId()))
        return;
    if (isShown) rules->questRuleHeader->Open();
    else rules->questRuleHeader->Close();
}

}  // namespace Orvane
