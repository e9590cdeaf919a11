// The header, the global menu and the bottom menu that stand over the screens outside battles. Each decides
// by itself for which screens it is seen; this asks them, in that order, whenever a screen comes or goes.
#pragma once

#include "core/Singleton.h"
#include "ui/parts/UICommonSceneBase.h"

namespace Orvane {

class UICommonController : public Singleton<UICommonController> {
public:
    // Nothing happens while the three are not loaded.
    void ProcessInEventPreStart(uint32_t sceneId);  // of the screen that comes or goes
    void ProcessInEventPost(uint32_t sceneId);
    void ProcessOutEvent(uint32_t sceneId);

    std::vector<UICommonSceneBase*> GetScenes() const;  // those that are loaded
    template <class T>
    T* GetAs() const {
        for (UICommonSceneBase* scene : GetScenes())
            if (T* found = dynamic_cast<T*>(scene)) return found;
        return nullptr;
    }
    void RefleshItemCount();  // the player's items have changed
};

}  // namespace Orvane
