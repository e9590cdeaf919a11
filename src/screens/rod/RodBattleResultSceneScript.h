// What a battle of the guild league, or for practice, has done to the other party, and what it was worth (scene 318, over the
// battle). It reads the server's reply and the enemy team from `Data::Temporary`.
#pragma once

#include "core/Steps.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct RodFinish;

class RodBattleResultSceneScript : public UISceneBase, public IUsingDetail {
public:
    static void Show(Owner owner, std::function<void()> onEnd);
    bool IsRunning() const { return flow.Count() > 0; }

protected:
    void OnUpdate() override { flow.Update(); }
    void OnRelease() override { flow.Clear(); }
    void OnInitialize() override;

private:
    Steps Run(std::function<void()> onEnd);
    void ShowRival(const RodFinish& finish) const;
    void ShowPlaces(const RodFinish& finish);
    void ShowGains(const RodFinish& finish) const;

    EnumeratorController flow;
    Word pressed;
};

}  // namespace Orvane
