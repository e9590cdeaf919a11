/*
 * Lends copies of one panel to other screens and keeps track of them by the element they hang
 * below. Load brings the scene in and hands over its script, DuplicatePanel makes a copy and sends
 * the events of its two buttons to the receiver, and DeletePanel undoes both for one parent.
 */
#include "screens/common/ChargePanelSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "scenes/ChargePanel.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ChargePanel;

SCENE_SCRIPT(ChargePanelSceneScript);

constexpr uint64_t Buttons[] = {Btn_uiChargesPanelSet01_ChargesPanelSet, Btn_ChargesPanelSet_BtnInfo};

void ChargePanelSceneScript::Load(Owner owner, std::function<void(ChargePanelSceneScript*)> onLoaded) {
    Global::sceneController().EnsureLoaded(SceneId, std::move(owner), [onLoaded = std::move(onLoaded)] {
        onLoaded(Global::sceneController().FindSceneBase<ChargePanelSceneScript>(SceneId));
    });
}

UIElementObject ChargePanelSceneScript::DuplicatePanel(uint64_t parentElement, int duplicateIndex, Owner owner, Receiver receiver) {
    const UIElementObject panel = DuplicateObject(Btn_uiChargesPanelSet01_ChargesPanelSet, duplicateIndex);
    panel.SetParent(parentElement, false);
    panel.SetActive(true);
    panels.push_back({parentElement, duplicateIndex});
    for (uint64_t button : Buttons) {
        // An index may be used again, and a listener left from its earlier use would then answer
        // too.
        eventDistributor.RemoveListener({button, duplicateIndex});
        eventDistributor.AddListenerByDuplicateIndex(button, duplicateIndex, Owned(owner, receiver));
    }
    return panel;
}

void ChargePanelSceneScript::DeletePanel(uint64_t parentElement) {
    std::erase_if(panels, [&](const Panel& panel) {
        if (panel.parentElement != parentElement) return false;
        // The predicate also cleans up: erase_if applies it once to each panel, so listeners and
        // copy go together with the entry.
        for (uint64_t button : Buttons) eventDistributor.RemoveListener({button, panel.duplicateIndex});
        DeleteDuplicateObject(Btn_uiChargesPanelSet01_ChargesPanelSet, panel.duplicateIndex);
        return true;
    });
}

}  // namespace Orvane
