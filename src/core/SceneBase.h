// The script that stands for a scene: it sits on one of the scene's root objects, and the scene's row in
// the `Scenes` table is found by its class name without "SceneScript".
//
// Around a change of the main screen its hooks run in this order:
//
//     old screen   OnOutEventPre  (fade-out)  OnOutEventPost
//     every scene that goes       OnUnloadEventPre
//     new screen   OnLoadedEventPost  OnInEventPre  IsInEventStart (each frame until true)
//                  OnInEventPreStart  (fade-in)  OnInEventPost
//
// A screen says what it needs, and is entered when all of that is there:
//
//     void OnPreAwake() override {
//         Needs({SCENES::IconSet, SCENES::PartySet});
//         Connect(ApiRaidChampionlist(), this, [this, entry = DelayEntry()](ApiRaidChampionlist& done) { … });
//     }
#pragma once

#include "engine/Event.h"
#include "engine/SceneObject.h"

namespace Orvane {

class SceneBase : public Component {
public:
    uint32_t sceneId = 0;       // 0 for a script made before the tables were loaded
    uint32_t ownerSceneId = 0;  // of the scene that opened this one as a part of it

    template <class T>
    T* GetOwnerAs() const {
        return dynamic_cast<T*>(GetOwner());
    }
    // Loaded, and its script has begun. One that is still to be built has none: there is nothing to wait for.
    virtual bool IsSceneScriptAvailable(uint32_t otherSceneId) const;

    bool HasWhatItNeeds() const;
    void WhenReady(Owner owner, std::function<void()> then);  // at once, or at the end of the frame in which it has all

    static std::string ConvertTableSceneName(std::string className);
    static std::string ConvertTableSceneName(const SceneBase* script);

    // What the scene and transition controllers call: the screen's own hook, then the common one.
    void InEventPre();
    bool IsReadyToStart();
    void InEventPreStart();
    void InEventPost();
    void OutEventPre();
    void OutEventPost();
    void UnloadEventPre();
    virtual void OnLoadedEventPost() {}

protected:
    void Needs(const std::vector<uint32_t>& sceneIds);  // they go with the main screen, or stay for the next one that needs them
    void NeedsForItself(uint32_t sceneId);              // it lays its own pages into that one, which comes anew to each main screen
    std::shared_ptr<void> DelayEntry() const { return entry; }  // until the last copy has gone, as with an answered request

    virtual void OnPreAwake() {}   // before it knows its scene id
    virtual void OnPostAwake() {}  // overrides call the base
    virtual void OnFinalize() {}
    virtual void OnFinalizeInternal() {}

    virtual void OnInEventPre() {}
    virtual bool IsInEventStart() { return true; }
    virtual void OnInEventPreStart() {}
    virtual void OnInEventPost() {}
    virtual void OnOutEventPre() {}
    virtual void OnOutEventPost() {}
    virtual void OnUnloadEventPre() {}

    // For the bases between this one and a screen.
    virtual void CommonInEventPre() {}
    virtual void CommonInEventPreStart() {}
    virtual void CommonInEventPost() {}
    virtual void CommonOutEvent() {}

    void SetOwnerSceneIdToChild(uint32_t childSceneId);

    void OnCreate() override;
    void OnDestroy() override;

private:
    SceneBase* GetOwner() const;

    void CheckAfterFrame();

    std::vector<uint32_t> needed;
    Event<> waiting;
    std::shared_ptr<void> entry = std::make_shared<int>();
};

}  // namespace Orvane
