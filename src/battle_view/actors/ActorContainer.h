// Which actor shows which character, and who stands in which slot.
#pragma once

#include "battle_view/actors/BattleActor.h"

namespace Orvane::Data {
class CharacterResourceCache;
}

namespace Orvane::Battle {

class BattleDirection;
class Team;

// Makes the object of an actor below its slot; the id in the model's name chooses its class.
BattleActor& CreateBattleActor(uint32_t characterUid, const std::string& resourceName, SceneObject& slot);

// A character's actor, from its creation until it stands ready. All parts of a Morva share one.
class CharacterGraphic {
public:
    CharacterGraphic(BattleDirection& direction, Character& character);  // makes the actor, unless it has no resource
    ~CharacterGraphic();                                                 // and takes it along
    CharacterGraphic(const CharacterGraphic&) = delete;

    Character& character;
    Ref<BattleActor> actor;

    void Update();
    void UpdateParentTransform(SceneObject& slot);  // the stage has changed

private:
    bool isReady = false;
};
using CharacterGraphics = std::vector<std::shared_ptr<CharacterGraphic>>;  // by member

class BattleDirectionActorContainer {
public:
    using Slots = std::array<Ref<BattleActor>, 4>;  // by the character's index on its side
    struct Side {
        Slots membersOnField, membersOnBackup;
    };

    Side& GetSide(TeamId teamId) { return sides[size_t(ToIndex(teamId))]; }
    const Side& GetSide(TeamId teamId) const { return sides[size_t(ToIndex(teamId))]; }
    Slots& GetActorsOnField(TeamId teamId) { return GetSide(teamId).membersOnField; }

    void UpdateMembersOnField(const Team& team, const CharacterGraphics& graphics, bool isVisible);
    void ClearTeam(TeamId teamId) { GetSide(teamId) = {}; }
    bool IsAllActorReady() const;

    BattleActor* GetActorFromCharacter(const Character* character) const;
    // Also of whom the wave before had; none: it is no actor of this battle.
    static Character* GetCharacterFromActor(const BattleActor* actor) { return actor ? actor->character : nullptr; }

    void OnWaveChange();
    void MoveMembersOutOfScreen(TeamId teamId);
    void ForceSetNormalCondition(TeamId teamId);
    void ResetCondition(TeamId teamId);
    int GetNumberOfSurvivors(TeamId teamId) const;

private:
    std::array<Side, 2> sides;
};

}  // namespace Orvane::Battle
