/*
 * Copies bare unit panels into places on other screens and opens a unit's details when its panel
 * is held.
 */
#include "screens/party_set/ResultCharacterSetSceneScript.h"

#include "scenes/ResultCharacterSet.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ResultCharacterSet;

SCENE_SCRIPT(ResultCharacterSetSceneScript);

ResultCharacterSet::ResultCharacterSet(UISceneBase& scene, int duplicateId)
    : UnitPanel(scene, Node_ResultCharacterSetPool_uiResultCharacterSet01, Btn_uiResultCharacterSet01_Character, duplicateId) {}

std::shared_ptr<ResultCharacterSet> ResultCharacterSetSceneScript::Duplicate(int duplicateId, const UIElementObject& place) {
    // Frees the number before the new panel makes its copy under it.
    if (UnitPanel* former = Find(duplicateId)) former->Release();
    auto set = std::make_shared<ResultCharacterSet>(*this, duplicateId);
    Add(*set, place);
    return set;
}

// A plain click opens nothing here, as IsChosenByClick stays true and OnClick empty.
void ResultCharacterSetSceneScript::OnLongPress(const UIEvent&, const Data::PartyMember& member) { OpenCharacterDetail(member.character); }

}  // namespace Orvane
