#include "ui/parts/DialogScene.h"

namespace Orvane {

DialogPartsBase::DialogPartsBase(UISceneBase& scene, uint64_t rootElementId, uint64_t backKey)
    : UIPartsBase(scene, rootElementId), backKeyElementId(backKey ? backKey : rootElementId) {
    scene.eventDistributor.AddListenerById(backKeyElementId, [self = Ref(this)](UIEvent&) {
        if (self) self->Close();
    });
}

void DialogPartsBase::Open() {
    UIPartsBase::Open();
    backKeys.Add(GetElement(backKeyElementId));
}

void DialogPartsBase::Close() {
    const std::function<void()> callback = closeCallback;  // without an animation it is closed at once
    UIPartsBase::Close();
    backKeys.RemoveAll();
    if (callback) callback();
}

}  // namespace Orvane
