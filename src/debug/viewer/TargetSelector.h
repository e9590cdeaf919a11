// Who takes the blows of the viewer's plays for others.
#pragma once

#include "battle/Types.h"
#include "engine/Object.h"

namespace Orvane::Battle {
class BattleActor;
}

namespace Orvane::Battle::Graphic {

struct TargetSelector {
    struct Scapegoats {
        Ref<BattleActor> single, team;  // the second one takes those that are meant for anybody
    };
    std::array<Scapegoats, 2> scapegoats;  // of each side, which they protect
    Scapegoats& Of(TeamId teamId) { return scapegoats[size_t(ToIndex(teamId))]; }

    static int GetTargetNumber(TargetType type);
    static TargetType ModifyTargetType(TargetType type) {
        return type == TargetType::FixedSingle || type == TargetType::ActionTarget ? TargetType::EnemySingle : type;
    }
    std::string GenerateText() const;
};

}  // namespace Orvane::Battle::Graphic
