// What a reverse rush would do now: who comes in, with which skill, and how their Zenbel helps. The player runs
// it, or not.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Battle {
class Team;
}

class BattleReverseRushDetailSceneScript : public UISceneBase {
public:
    using OnHide = std::function<void(bool isCanceled)>;

    // Below an object of the battle's own screen, if there is one. It answers once.
    void Show(SceneObject* parent, Owner owner, OnHide onHide, const Battle::Team& team);

protected:
    void OnInitialize() override;

private:
    void Apply(const Battle::Team& team);
    void Hide(bool isCanceled);

    std::shared_ptr<DialogPartsBase> card;
    OnHide onHide;
};

}  // namespace Orvane
