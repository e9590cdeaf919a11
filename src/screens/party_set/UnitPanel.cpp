/*
 * Manages panels that are copied from one scene and shown inside others. A panel makes its copy
 * when constructed and deletes it on release; the scene lists panels without owning them, drops
 * dead entries at the next Add, and finds the rest by number. Events go to the panel first, then,
 * as a choice or a request for details, to the screen's interfaces, which count only while their
 * owner exists.
 */
#include "screens/party_set/UnitPanel.h"

#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

void FitInto(const UIElementObject& place, const UIElementObject& card) {
    SceneObject *parent = place.GetSceneObject(), *object = card.GetSceneObject();
    if (!parent || !object) return;
    object->SetParent(parent, false);
    const Vector2 room = parent->GetRect().Size(), size = object->GetRect().Size();
    // The smaller ratio keeps the card whole and in proportion: a card of 400 by 400 in a room of
    // 200 by 100 gets 0.25. If any side is 0 the scale stays 1, which avoids dividing by it.
    const float scale = room.x > 0 && room.y > 0 && size.x > 0 && size.y > 0 ? std::min(room.x / size.x, room.y / size.y) : 1;
    object->SetLocalScale({scale, scale, 1});
}

UnitPanel::UnitPanel(UISceneBase& scene, uint64_t rootId, uint64_t buttonId, int duplicateId)
    : UIPartsBase(scene, rootId, duplicateId), buttonId(buttonId) {
    if (duplicateId != UISceneBase::OriginalObject) scene.DuplicateObject(rootId, duplicateId);
    SetActive(true);
}

void UnitPanel::OnRelease() {
    // Only a copy is deleted; the scene's own elements stay.
    if (GetParent() && duplicateIndex != UISceneBase::OriginalObject) GetParent()->DeleteDuplicateObject(rootElementId, duplicateIndex);
}

void UnitPanel::OnUIEvent(UIEvent& event) {
    if (event.uniqueId != buttonId) return;
    // A handler may let go of this very panel, so the animation is touched only if self is still
    // there afterwards.
    const Ref self(this);
    onCharacterEvent(event.eventType, *this);
    if (self) GetElement(buttonId).GetAnimationController().Stop("Decide");
}

// Screens may still be there when the next one takes the same number.
void UnitPanelScene::Add(UnitPanel& panel, const UIElementObject& place) {
    std::erase_if(panels, [](const Ref<UnitPanel>& one) { return !one || !one->GetParent(); });
    panels.push_back(&panel);
    FitInto(place, panel.GetRoot());
}

UnitPanel* UnitPanelScene::Find(int duplicateId) const {
    const auto found = std::ranges::find_if(
        panels, [&](const Ref<UnitPanel>& one) { return one && one->GetParent() && one->duplicateId() == duplicateId; });
    return found == panels.end() ? nullptr : found->Get();
}

void UnitPanelScene::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events) {
        if (UnitPanel* panel = Find(event.index)) panel->OnUIEvent(event);
        const bool isClick = event.eventType == UIEventType::On, isChoice = isClick && IsChosenByClick();
        if (owner && isChoice) OnClick(event);
        // What gets past this is a long press, or a click where clicks choose nothing. Either asks
        // the screen who stands in the slot, and a null answer opens nothing.
        if (!owner || !usingDetail || isChoice || (!isClick && event.eventType != UIEventType::PressLong)) continue;
        if (const auto member = usingDetail->GetPartyMemberForDetail(event.index)) OnLongPress(event, *member);
    }
}

// The screen makes room first, and hears when the details have closed.
template <class Shown, class Open>
static void OpenDetail(const AnyRef& owner, IUsingDetailPartySet* screen, std::shared_ptr<Shown> shown, Open open) {
    if (!owner || !screen || !shown || !shown->isValid()) return;
    // The closure holds its own reference to what is shown, which therefore stays alive until the
    // screen has made room and calls it.
    screen->RequestOpenDetail([=] { open(shown, owner.GetObject(), [screen] { screen->ClosedDetail(); }); });
}

void UnitPanelScene::OpenCharacterDetail(std::shared_ptr<Data::Character> unit) {
    OpenDetail(owner, usingDetail, std::move(unit),
               [sceneId = sceneId](std::shared_ptr<Data::Character> shown, Owner listener, std::function<void()> onClosed) {
                   CharacterDetailSceneScript::Open(std::move(shown), std::move(listener),
                                                    {.ownerSceneId = sceneId, .onClosed = std::move(onClosed)});
               });
}
void UnitPanelScene::OpenSymbolDetail(std::shared_ptr<Data::Symbol> symbol) {
    OpenDetail(owner, usingDetail, std::move(symbol),
               [](std::shared_ptr<Data::Symbol> shown, Owner listener, std::function<void()> onClosed) {
                   SymbolPossessionDetailSceneScript::Open(std::move(shown), std::move(listener), {.onReturn = std::move(onClosed)});
               });
}

}  // namespace Orvane
