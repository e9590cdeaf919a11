/*
 * Turns the viewer's scapegoats into summary text and tells how many targets a target type stands
 * for.
 */
#include "debug/viewer/TargetSelector.h"

#include "battle/skills/TargetUtility.h"
#include "battle_view/actors/BattleActor.h"
#include "debug/viewer/ActorParameterHandler.h"

namespace Orvane::Battle::Graphic {

int TargetSelector::GetTargetNumber(TargetType type) {
    switch (type) {
        case TargetType::EnemyAll: return 4;
        case TargetType::RandomEnemy2: return 2;
        case TargetType::RandomEnemy3: return 3;
        case TargetType::RandomEnemy4: return 4;
        default: return 1;
    }
}

std::string TargetSelector::GenerateText() const {
    std::string text;
    const auto add = [&](std::string_view label, const Ref<BattleActor>& actor) {
        // A side without a scapegoat adds no line, so with none set the text is empty.
        if (actor) text += std::string(label) + ":" + ActorParameterHandler::NameOf(*actor) + "\r\n";
    };
    // Index 0 is the player's side and 1 the enemy's, which must agree with ToIndex in Of.
    add("player singlescapegoat", scapegoats[0].single);
    add("enemy singlescapegoat", scapegoats[1].single);
    add("player teamscapegoat", scapegoats[0].team);
    add("enemy teamscapegoat", scapegoats[1].team);
    return text;
}

}  // namespace Orvane::Battle::Graphic
