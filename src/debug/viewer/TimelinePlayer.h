// How somebody appears or falls, as its unit's timeline shows it; a giant's emblem comes before it appears.
#pragma once

#include "battle/Types.h"
#include "core/Steps.h"
#include "engine/Object.h"
#include "ui/scenes/MultiSceneLoader.h"

namespace Orvane {
class ActorTimelineProxy;
}

namespace Orvane::Battle::Graphic {

class BattleActorViewer;

class TimelinePlayer : public Object {
public:
    enum class Type { Appear, Dead };
    explicit TimelinePlayer(BattleActorViewer& viewer) : viewer(viewer) {}

    bool Play(TeamId teamId, Type type);  // false: its unit has no such timeline
    bool Update();                        // false: it has ended

private:
    Steps Run(TeamId teamId, Type type);
    void SetTeamVisible(TeamId teamId, bool isVisible) const;

    BattleActorViewer& viewer;
    MultiSceneLoader sceneLoader;
    Steps flow;
};

}  // namespace Orvane::Battle::Graphic
