/*
 * Switches between main views and passes events and frame updates on to them. Both maps go by
 * scene id, and an event finds its view through the scene id within its element's id. Of the main
 * views, the current one alone is updated here.
 */
#include "screens/symbol/SymbolSceneScript.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "engine/World.h"
#include "tables/Scenes.h"

namespace Orvane {

static UIPartsBase* Find(const SymbolSceneScript::Views& views, uint32_t sceneId) {
    const auto found = views.find(sceneId);
    return found == views.end() ? nullptr : found->second.get();
}

void SymbolSceneScript::OnChangeState(uint32_t viewSceneId) {
    // An unknown id, or one with a null view, changes nothing, so the current view stays open and
    // the pointer used below is not null.
    if (!Find(viewState, viewSceneId)) return;
    // The old view closes before the new one opens. Choosing the current view again closes and
    // reopens it.
    if (currentState) currentState->Close();
    currentState = viewState[viewSceneId];
    currentState->Open();
}

UIPartsBase* SymbolSceneScript::GetView(uint32_t viewSceneId) const { return Find(addView, viewSceneId); }

void SymbolSceneScript::ReturnToHome() {
    TransitionController& transitions = Global::transitionController();
    transitions.FadeOut([&transitions] { transitions.ChangeScene(SCENES::HomeNavi, {}, TransitionController::FadeOutAtStart); });
}

void SymbolSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events) {
        const uint32_t from = UIElement::Utility::ParseSceneId(event.uniqueId);
        UIPartsBase* over = GetView(from);
        // The main view hears an event only if no additional view has that scene id. An event from
        // a scene in neither map is dropped.
        if (UIPartsBase* view = over ? over : Find(viewState, from)) view->OnUIEvent(event);
    }
}

void SymbolSceneScript::OnUpdate() {
    const float deltaTime = GetWorld().deltaTime;
    if (OnUpdateCallback) OnUpdateCallback(deltaTime);
    if (currentState) currentState->Update(deltaTime);
}

}  // namespace Orvane
