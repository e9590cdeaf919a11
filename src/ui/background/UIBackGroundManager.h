// The background scenes that lie under the screens. Table `UIBackgroundSettings` says which of them a screen
// needs, and whether it wants to see them; screens that need the same one share it.
#pragma once

#include "core/Ordered.h"
#include "core/Singleton.h"

namespace Orvane {

class Image;
class UIBackGroundSceneScript;

class UIBackGroundManager : public Singleton<UIBackGroundManager> {
public:
    void Load(uint32_t sceneId);  // of the screen
    void Unload(uint32_t sceneId);
    void Load(uint32_t sceneId, uint32_t backGroundId, bool show);
    void Unload(uint32_t sceneId, uint32_t backGroundId);

    bool CheckLoaded() const;  // every background that is held
    void SetupBackGround();    // shows those that every screen holding them wants to see
    UIBackGroundSceneScript* GetCurrentView() const;  // the one that is seen
    // The picture on which both screens stand; none: they have no such.
    const Image* FindShared(uint32_t sceneId, uint32_t nextSceneId) const;
    UIBackGroundSceneScript* GetBackGroundFromSceneId(uint32_t backGroundId) const;
    void Release() { wishes.Clear(); }

private:
    // By background, then by the screen that holds it: whether that one wants to see it.
    OrderedMap<uint32_t, std::map<uint32_t, bool>> wishes;
};

}  // namespace Orvane
