// Whom an action aims at, and whom each of its hits strikes.
#pragma once

#include "battle/Calculators.h"
#include "core/MtRandom.h"

namespace Orvane::Battle {

class ActionTarget {
public:
    using Targets = std::vector<Character*>;

    explicit ActionTarget(Action& action) : action(action) {}
    virtual ~ActionTarget() = default;

    Action& action;
    TargetType type = TargetType::None;       // of the skill, as modified; what the command shows
    TargetType innerType = TargetType::None;  // what lists are made of: a taunt makes it a single enemy
    Character* mainTarget = nullptr;
    Character* taunter = nullptr;
    std::optional<Targets> hitTargets;  // whom the hits aim at
    std::vector<std::pair<Character*, bool>> isHitByTarget;
    Character* singleScapegoat = nullptr;
    Character* teamScapegoat = nullptr;
    std::vector<std::pair<Character*, Character*>> singleScapegoatByTarget;

    bool SelectTarget();  // false: the action cannot run
    Targets* GetTargetList() { return innerType == TargetType::None ? nullptr : GetTargetListByType(innerType); }
    Targets* GetTargetListByType(TargetType type);
    const Targets* FindTargetList(TargetType type) const;
    Character* GetActionTarget() const { return singleScapegoat ? singleScapegoat : teamScapegoat ? teamScapegoat : mainTarget; }
    bool HasSingleScapegoat(const Character* target) const;
    Character* GetTarget(Character* originalTarget) const;  // who really takes the strike
    virtual void SetSingleScapegoat(Character* character);

    // One row for each hit, one column for each target.
    struct HitGrid {
        int numberOfHits = 0, targetCount = 0;
        std::vector<Character*> cells;
        Character*& At(int hit, int column) { return cells[size_t(hit * targetCount + column)]; }
        void Resize(int hits, int columns) {
            numberOfHits = std::min(hits, MostHits);
            targetCount = columns;
            cells.assign(size_t(numberOfHits) * size_t(columns), nullptr);
        }
    };
    HitGrid grid;
    virtual void CreateTargetListByHit();
    int GetTargetCountByHit(int hitIndex);
    virtual void OnHit(int) {}

protected:
    virtual void SelectTaunter();
    virtual Character* GetSkillTarget();
    virtual Character* GetTeamTarget();
    virtual TargetType ModifyTargetType(ActionParameterCalculatorContainer& calculators, TargetType current);
    virtual std::optional<Targets> CreateTargetListInternal(TargetType type);
    virtual int32_t EstimateNumberOfHits();
    virtual int32_t CalculateNumberOfHits(Character* target);
    virtual void CloneTargetListByHit();  // clones repeat the hits

    Team& opposingTeam() const;
    Targets& StoreList(TargetType type, Targets list);

private:
    bool CreateTargetList(TargetType type);
    void CreateRandomTargetListEachHit();
    bool IsCloneEnabled() const;
    Character* ModifySelectableSingleTarget();
    std::map<TargetType, Targets> targetListByType;
};

}  // namespace Orvane::Battle
