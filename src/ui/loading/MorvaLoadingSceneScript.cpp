/*
 * Lends copies of one loading icon to other screens, one for each pair of asking scene and index,
 * and releases them with this scene.
 */
#include "ui/loading/MorvaLoadingSceneScript.h"

#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(MorvaLoadingSceneScript);

UIPartsBase& MorvaLoadingSceneScript::Duplicate(SceneObject& parent, uint32_t askingSceneId, int duplicateIndex) {
    constexpr uint64_t template_ = UIElement::MakeId(SCENES::MorvaLoading, UIElement::Type::CanvasGroup, 0);
    const int key = UIElement::Utility::ConvertToKey(askingSceneId, duplicateIndex);
    std::unique_ptr<UIPartsBase>& icon = icons[key];
    // A copy that still exists is returned as it is, under the parent it was first given.
    // Otherwise the old entry is deleted first, because the new copy takes the same key.
    if (icon && icon->GetRoot()) return *icon;
    DeleteDuplicateObject(template_, key);  // it went with the screen that it stood in
    SceneObject* copy = DuplicateObject(template_, key).GetSceneObject();
    icon = std::make_unique<UIPartsBase>(*this, template_, key);
    icon->Initialize();
    if (copy) {
        copy->SetParent(&parent, false);
        copy->Place([](Placement& place) { place.position = {}, place.rotation = {}, place.scale = {1, 1, 1}; });
    }
    return *icon;
}

void MorvaLoadingSceneScript::OnRelease() {
    for (const auto& [key, icon] : icons) icon->Release();
}

}  // namespace Orvane
