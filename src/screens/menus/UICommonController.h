// The header, the global menu and the bottom menu, which stand over the screens outside battles. Each screen
// that comes or goes is announced to them, and they decide by themselves whether they are seen with it.
//
//     if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->Reopen(sceneId);
#pragma once

#include "core/Singleton.h"
#include "ui/parts/UICommonSceneBase.h"

namespace Orvane {

class UICommonController : public Singleton<UICommonController> {
public:
    // Nothing happens while one of the three is missing.
    void ProcessInEventPreStart(uint32_t sceneId);  // before the screen fades in
    void ProcessInEventPost(uint32_t sceneId);      // after it
    void ProcessOutEvent(uint32_t sceneId);

    // Those that are loaded, in this order: header, global menu, bottom menu.
    static std::vector<UICommonSceneBase*> GetScripts();
    void RunningAction(const std::function<void(UICommonSceneBase&)>& action) const;
    template <class T>
    T* GetAs() const {
        for (UICommonSceneBase* script : GetScripts())
            if (T* found = dynamic_cast<T*>(script)) return found;
        return nullptr;
    }

    // Closes the header and the global menu, then changes to a main screen. One that the player is on already
    // is loaded anew, by the blank scene. False: the player hears that it is still to come, and nothing moves.
    bool LeaveScreen(uint32_t nextSceneId, std::function<void()> change) const;

    void RefleshItemCount();  // what the player has to spend has changed
    void Release();
    void Destroy();
};

}  // namespace Orvane
