// A place for the picture of one character at a time. One that was asked for earlier and arrives late is dropped.
//
//     portrait.Show(GetObject(Node_Window_Whole), unit->uid, PictureSlot::Whole);
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class PictureSlot : public Object {
public:
    enum Kind { Whole, Party, Top, Zenbel };

    // The one before goes at once. `onShown` comes when this one stands there, and with none when there is no such picture.
    void Show(SceneObject* place, uint32_t uid, Kind kind, std::function<void(SceneObject* picture)> onShown = {});
    void Clear();
    SceneObject* Get() const { return picture.Get(); }
    bool IsLoading() const { return isLoading; }

private:
    Ref<SceneObject> picture;
    int request = 0;
    bool isLoading = false;
};

}  // namespace Orvane
