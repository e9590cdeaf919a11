/*
 * Keeps one queue of stagings for all screens and runs it late in each frame. PlayInTurn notes the
 * current screen and wraps the staging, so that it is passed over if that screen has gone by its
 * turn.
 */
#include "screens/common/Stagings.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SceneObjectSingleton.h"

namespace Orvane {
namespace {

class Stagings : public Component {
public:
    void Add(Steps staging) { queue.Add(std::move(staging), queue.Count() == 0); }

protected:
    // What follows begins in the same frame, so that nothing is seen between them.
    void LateUpdate() override {
        // Repeats as long as an update changes the count: when 3 become 2, the next one is started
        // right away.
        for (int before = 0; before != queue.Count() && queue.Count() > 0;) {
            before = queue.Count();
            queue.Update();
        }
    }
    Schedule WhenToRun() const override { return {.lateUpdate = Order::LateScripts}; }

private:
    EnumeratorController queue{1};
};

// Taken by value, since a coroutine outlives the call that made it.
Steps PlayOn(Ref<SceneBase> screen, bool isAnywhere, Steps staging) {
    if (screen || isAnywhere) co_yield staging;
}

}  // namespace

void PlayInTurn(Steps staging) {
    const SceneController& scenes = Global::sceneController();
    SceneBase* screen = scenes.FindSceneBase(scenes.currentSceneId);
    SceneObjectSingleton<Stagings>::Instance().Add(PlayOn(screen, !screen, std::move(staging)));
}

}  // namespace Orvane
