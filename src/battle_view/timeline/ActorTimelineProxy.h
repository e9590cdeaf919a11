// How somebody appears, falls or strikes, made as a timeline. It loads by itself and plays once; then it has put
// everything back, is gone, and tells so.
//
//     auto& timeline = parent.AddChild("timeline").Add<ActorTimelineProxy>();
//     timeline.assetBundleName = "appear_100003.ab";
//     timeline.resourceName = "appear_100003";
//     timeline.isAutoPlay = false;
//     … once it `isLoaded`:
//     timeline.actor = &actor;
//     timeline.PlayWithCallback(this, [this] { … });
#pragma once

#include "assets/ObjectProxy.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "engine/Event.h"

namespace Orvane {

class ActorTimelineProxy : public ObjectProxy {
public:
    using ProjectionMode = GraphicUtility::ProjectionMode;

    std::string resourceName, assetBundleName;
    bool isAutoPlay = true;  // as soon as it has loaded
    bool isFlip = false;     // its actor stands on the right
    Ref<ActorProxy> actor;
    bool hideEffect = false;     // the battle's own effects wait meanwhile
    bool fixesTimeScale = false;  // it plays at the usual speed, however fast the battle is
    Event<> onBeginPlay, playEndCallback;  // the second one when it is gone; not when it never came to its end

    bool isLoaded = false;
    bool isPlaying = false;

    // Before it has loaded, it only arranges to play then, as an appearance.
    void Play(ProjectionMode projectionMode, int army, int branchNo, bool delayBind);
    void PlayWithCallback(Owner owner, std::function<void()> onEnd);
    void Skip(std::function<void()> onSkipped);

protected:
    void Initialize() override;
    void Show() override;
    void OnDestroy() override;
    virtual std::vector<TimelineBindInfo> CreateBindActorList() const;
    virtual void Destruct();  // when it has played

    std::shared_ptr<const Timeline> timeline;
    TimelineCutIn cutIn;

private:
    void OnFinish();
    void GiveBack();

    std::shared_ptr<Resource> resource;
    Ref<TimelinePlayer> player;
    float originalTimeScale = 1;
    bool isOfBattle = false;
};

}  // namespace Orvane
