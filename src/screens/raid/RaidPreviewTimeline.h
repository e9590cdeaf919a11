// One fight of the player's own giant, as its history tells it: eight knights come, the giant strikes, and as many fall as
// fell then. What each of them does stands in content/timelines.
//
//     stage->Play({.lawMemberNum = 2, .chaosMemberNum = 1}, [this] { … });
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ActorProxy;
class FieldProxy;
class TimelineDirector;
class TimelinePlayer;
struct Timeline;
struct TimelinePlay;
namespace Battle {
class BattleDirection;
}

FieldProxy& AddMorvaField(SceneObject& stage);  // where the player's own giant fights

class RaidPreviewTimeline : public Object {
public:
    struct Fight {
        bool isSpecialAttack = false;
        int lawMemberNum = 0, chaosMemberNum = 0;  // how many fell
        bool isDestroyLawCore = false, isDestroyChaosCore = false;
    };

    explicit RaidPreviewTimeline(Scene& scene);
    ~RaidPreviewTimeline() override;

    bool CheckTimelineResourceLoad() const { return isReady; }  // all is there that will come
    // Anew, whatever plays; the former one's end is not told then. Without a giant it ends with the next update.
    void Play(const Fight& fight, std::function<void()> onFinished);
    void Update();

private:
    using Sequence = std::shared_ptr<const Timeline>;
    enum class Phase { Idle, Entry, Attack, Settle };

    void CreateField();
    void CreateMorvaModel(uint32_t characterId);
    void CreateEnemyModels();
    void Request(std::string name, std::string_view usual, Sequence RaidPreviewTimeline::* sequence);
    bool IsLoaded() const;
    void SetUp();
    Ref<TimelinePlayer> AddPlayer(const Sequence& sequence, TimelinePlay play);
    void SetKilledMember();
    void StandStill();
    void Finish();

    Ref<SceneObject> stage;
    Ref<Battle::BattleDirection> direction;  // none: somebody else has one
    Ref<ActorProxy> morva;
    std::vector<Ref<ActorProxy>> knights;  // those of the law, then those of chaos
    Sequence morvaSequence, enemySequence;
    Ref<TimelinePlayer> morvaPlayer, enemyPlayer;
    int awaited = 0;
    bool isReady = false;

    Phase phase = Phase::Idle;
    Fight fight;
    std::function<void()> finishCallback;
    double enemyEntryEndTime = 0, enemyWaitEndTime = 0, morvaEndTime = 0;
};

}  // namespace Orvane
