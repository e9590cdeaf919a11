/*
 * Decides whom a skill is aimed at, who takes the blow and how the strikes are laid out.
 * SelectTarget settles the target type and main target and in most cases stores a list for that
 * type; CreateTargetListByHit later turns it into a grid of hits and targets. Lists are kept by
 * type, so a random pick is drawn once and later askers get the same characters. Those who cover
 * for others are looked up by GetTarget as each strike is made.
 */
#include "battle/actions/ActionTarget.h"

#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/command/Command.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {

Team& ActionTarget::opposingTeam() const { return *action.publisher.team.opposingTeam; }

// --- Whom

bool ActionTarget::SelectTarget() {
    using enum TargetType;
    Character& publisher = action.publisher;
    type = action.skill->currentData().targetType();
    type = ModifyTargetType(action.skill->currentContinuousSkill().actionParameterCalculators, type);
    // type keeps this outcome, while a taunter may still change innerType, which the selection
    // below goes by.
    type = innerType = ModifyTargetType(*publisher.actionParameterCalculators, type);
    // Read before SelectTaunter, which drops both when a taunter draws the skill.
    teamScapegoat = opposingTeam().status.GetScapegoat();
    singleScapegoatByTarget = opposingTeam().status.GetScapegoatByTarget();
    Character* teamTarget = GetTeamTarget();
    SelectTaunter();
    Character* skillTarget = GetSkillTarget();

    // One who can't be aimed at stands for their team.
    auto targetable = [](Character* character) {
        return !character || character->IsTargetable() ? character : character->team.GetTopTargetableMember();
    };
    switch (innerType) {
        case None:
        // For RandomEnemy1EachHit this target is provisional: the strikes draw their own, and
        // CreateRandomTargetListEachHit then replaces it. No list is made yet.
        case RandomEnemy1EachHit: mainTarget = teamTarget; return !opposingTeam().isAllDeadOnField;
        case EnemySingle:
        case EnemySingleAndBothSides:
            mainTarget = taunter;
            if (taunter) break;
            mainTarget = skillTarget ? skillTarget : teamTarget;
            if (Character* modified = ModifySelectableSingleTarget()) mainTarget = modified;
            break;
        case EnemyAll:
        case All:
        case RandomEnemy1:
        case RandomEnemy2:
        case RandomEnemy3:
        case RandomEnemy4:
        case RandomAll1:
        case EnemyAllIncludeBackup:
        case AllIncludeBackup: mainTarget = skillTarget ? skillTarget : teamTarget; break;
        case Self:
        case FriendAll:
        case RandomFriend1:
        case RandomFriend2:
        case RandomFriend3:
        case RandomFriend4:
        case FriendAllIncludeBackup:
        case FriendAllOwnSide: mainTarget = &publisher; break;
        case FriendSingle:
        case FriendSingleAndBothSides:
            mainTarget = skillTarget;
            if (Character* modified = ModifySelectableSingleTarget()) mainTarget = modified;
            break;
        case FixedSingle:
            mainTarget = targetable(skillTarget);
            if (!mainTarget) return false;
            break;
        case TargetType::ActionTarget: {
            const auto* hit = action.GetHitTargets();
            if (!hit || hit->empty()) return false;
            mainTarget = targetable(hit->front());
            break;
        }
        default: return false;
    }

    // Needs mainTarget to be set, as the list is built around it. A fresh list that comes out
    // empty ends the selection, which front() below relies on.
    if (!CreateTargetList(innerType)) return false;
    const Targets& list = targetListByType[innerType];
    switch (innerType) {
        case EnemySingle:
        case RandomEnemy1:
            mainTarget = list.front();
            action.OnSingleTarget();
            break;
        case FixedSingle: action.OnSingleTarget(); break;
        case RandomFriend1: mainTarget = list.front(); break;
        case RandomEnemy2:
        case RandomEnemy3:
        case RandomFriend2:
        case RandomFriend3:
            if (!ListUtility::Contains(list, mainTarget)) mainTarget = list.front();
            break;
        case RandomAll1:
            mainTarget = list.front();
            for (Character* character : list) {
                // Prefers the team's target, then the last enemy, then the first pick. A friend
                // followed by two enemies gives the second enemy, unless the team's target is
                // among them, which ends the search.
                if (publisher.IsEnemy(character) || character == teamTarget) mainTarget = character;
                if (character == teamTarget) break;
            }
            break;
        default: break;
    }
    return true;
}

void ActionTarget::SelectTaunter() {
    taunter = action.publisher.status->effectHandler->SelectTaunter(action.random());
    if (TargetsFriend(innerType)) taunter = nullptr;  // nor does it draw what such a skill does to enemies besides
    if (!taunter) return;
    // The taunter takes the blow in person, so nobody may stand in for them.
    teamScapegoat = nullptr;
    singleScapegoatByTarget.clear();
    // RandomEnemy1EachHit keeps its type, as its own method then draws from the taunter alone.
    if (innerType != TargetType::RandomEnemy1EachHit) innerType = TargetType::EnemySingle;
}

Character* ActionTarget::GetSkillTarget() { return action.skill->CanTarget(action.skill->target) ? action.skill->target : nullptr; }

Character* ActionTarget::GetTeamTarget() {
    AI::Root* root = AI::GetRoot(action.model);
    return root ? root->GetTeamAIById(action.publisher.team.id).GetTeamTarget(action.publisher) : nullptr;
}

TargetType ActionTarget::ModifyTargetType(ActionParameterCalculatorContainer& calculators, TargetType current) {
    type = current;  // each modifier sees what the one before has left
    calculators.targetTypeModifiers.ForEach([&](ITargetTypeModifiable& modifier) { type = modifier.ModifyTargetType(&action, nullptr); });
    // The differences are added up before they act: +2 and -1 move the type by 1, and a sum of 0
    // leaves it.
    int32_t difference = calculators.randomTargetTypeModifiers.Sum(
        [&](IRandomTargetTypeModifiable& modifier) { return modifier.GetRandomTargetCountDifference(&action, nullptr); });
    return difference == 0 ? type : AppendRandomTarget(type, difference);
}

Character* ActionTarget::ModifySelectableSingleTarget() {
    ISkillModifiable* modifier = action.publisher.status->effects().skillModifiable;
    return modifier && modifier->isModifiable() && IsSelectable(innerType)
               ? modifier->ModifySelectableSingleTarget(*action.skill, innerType)
               : nullptr;
}

// --- Lists, each made once

std::optional<ActionTarget::Targets> ActionTarget::CreateTargetListInternal(TargetType listType) {
    return TargetUtility::CreateTargetList(action.publisher, listType, mainTarget, nullptr, action.random(), action.GetHitTargets());
}

ActionTarget::Targets& ActionTarget::StoreList(TargetType listType, Targets list) { return targetListByType[listType] = std::move(list); }

const ActionTarget::Targets* ActionTarget::FindTargetList(TargetType listType) const {
    auto found = targetListByType.find(listType);
    return found != targetListByType.end() ? &found->second : nullptr;
}

bool ActionTarget::CreateTargetList(TargetType listType) {
    if (listType == TargetType::None || FindTargetList(listType)) return true;
    auto list = CreateTargetListInternal(listType);
    // Goes by the order of the enum: types past FriendSingleAndBothSides get no list from here.
    // RandomEnemy1EachHit is turned away because its list is stored with the hits.
    if (!list || listType > TargetType::FriendSingleAndBothSides || listType == TargetType::RandomEnemy1EachHit) return false;
    if (listType == TargetType::EnemySingle && singleScapegoat && !list->empty()) list->front() = singleScapegoat;
    // An empty list is stored too, so a later search finds it and does not draw again, though this
    // call says false.
    return !StoreList(listType, std::move(*list)).empty();
}

ActionTarget::Targets* ActionTarget::GetTargetListByType(TargetType listType) {
    if (auto found = targetListByType.find(listType); found != targetListByType.end()) return &found->second;
    // Not stored under this type, because the answer changes once the hits are laid out and
    // hitTargets exists.
    if (listType == TargetType::SameAsSkill) return hitTargets ? &*hitTargets : GetTargetList();
    if (listType == TargetType::EnemyAllExceptSkillTarget) {
        const Targets* all = GetTargetListByType(TargetType::EnemyAll);
        if (!all) return nullptr;
        const Targets* struck = GetTargetListByType(TargetType::SameAsSkill);
        return &StoreList(listType, ListUtility::Except(*all, struck ? *struck : Targets()));
    }
    return CreateTargetList(listType) ? &targetListByType[listType] : nullptr;
}

// --- Who takes the blow

bool ActionTarget::HasSingleScapegoat(const Character* target) const {
    return std::any_of(singleScapegoatByTarget.begin(), singleScapegoatByTarget.end(), [&](auto& entry) { return entry.first == target; });
}

// A cover for this one target goes before the team's scapegoat; without either, the target takes
// the blow.
Character* ActionTarget::GetTarget(Character* originalTarget) const {
    for (auto& [covered, scapegoat] : singleScapegoatByTarget)
        if (covered == originalTarget) return scapegoat;
    return teamScapegoat ? teamScapegoat : originalTarget;
}

void ActionTarget::SetSingleScapegoat(Character* character) {
    singleScapegoat = character;
    action.command().singleScapegoat = character;
    // Otherwise a cover for this character would hand the blow on again in GetTarget.
    std::erase_if(singleScapegoatByTarget, [&](auto& entry) { return entry.first == character; });
    // Changes the lists already made; an EnemySingle list made later gets the scapegoat in
    // CreateTargetList.
    for (TargetType single : {TargetType::EnemySingle, TargetType::RandomEnemy1})
        if (auto list = targetListByType.find(single); list != targetListByType.end() && !list->second.empty())
            list->second.front() = character;
}

// --- The hits

int32_t ActionTarget::EstimateNumberOfHits() {
    // Asks for the most each calculator may add, without naming a target, because the grid needs
    // its rows before the count for each target is known.
    int32_t hits = action.skill->currentData()->numberOfHits;
    for (auto* calculators :
         {action.publisher.actionParameterCalculators, &action.skill->currentContinuousSkill().actionParameterCalculators})
        hits += calculators->appendNumberOfHitsCalculators.Sum(
            [&](IAppendableNumberOfHits& one) { return one.EstimateMaxAppendNumberOfHits(&action); });
    return hits;
}

int32_t ActionTarget::CalculateNumberOfHits(Character* target) {
    int32_t hits = action.skill->currentData()->numberOfHits;
    for (auto* calculators :
         {action.publisher.actionParameterCalculators, &action.skill->currentContinuousSkill().actionParameterCalculators})
        hits += calculators->appendNumberOfHitsCalculators.Sum(
            [&](IAppendableNumberOfHits& one) { return one.CalculateAppendNumberOfHits(&action, target); });
    return hits;
}

void ActionTarget::CreateTargetListByHit() {
    grid = {};
    const int32_t estimated = EstimateNumberOfHits();
    if (estimated < 1 || innerType == TargetType::None || innerType > TargetType::FriendSingleAndBothSides) return;
    if (innerType == TargetType::RandomEnemy1EachHit) return CreateRandomTargetListEachHit();
    const Targets* list = GetTargetListByType(innerType);
    if (!list) return;
    // Rows are hits and columns are targets. With an estimate of 3, target A due 3 hits and B due
    // 1, row 0 holds A and B, rows 1 and 2 only A.
    grid.Resize(estimated, int(list->size()));
    for (int column = 0; column < grid.targetCount; ++column) {
        Character* target = (*list)[size_t(column)];
        // Held to the rows there are, since a count above the estimate would write outside the
        // grid.
        const int32_t hits = std::min(CalculateNumberOfHits(target), grid.numberOfHits);
        for (int hit = 0; hit < hits; ++hit) grid.At(hit, column) = target;
    }
    hitTargets = *list;
    CloneTargetListByHit();
}

void ActionTarget::CreateRandomTargetListEachHit() {
    Targets candidates = taunter ? Targets{taunter} : opposingTeam().survivorsOnField;
    std::erase_if(candidates, [](const Character* candidate) { return TargetUtility::IsDownedMorvaSubPart(*candidate); });
    int32_t hits = CalculateNumberOfHits(nullptr);
    const IClone* clone = action.publisher.status->effects().clone;
    // Randomized clones draw a target for each of their strikes; others repeat the strikes already
    // drawn. With 3 hits and 2 clones, the first kind draws 9 targets, the second draws 3 and
    // copies them, as far as MostHits allows.
    const bool isRandomized = IsCloneEnabled() && clone->isRandomizedTarget();
    if (isRandomized) {
        action.command().isHitCountAdditionByClone = true;
        hits = MathUtility::ClampInt(int64_t(hits) * (int64_t(clone->number()) + 1));
    }
    grid.Resize(std::max(hits, 0), 1);
    if (!candidates.empty())
        for (Character*& cell : grid.cells)
            cell = candidates.size() > 1 ? TargetUtility::SelectSingleAtRandom(candidates, action.random()) : candidates.front();
    // Each struck candidate is listed once, in the order of the candidates: strikes on C, A, C
    // give A, C.
    hitTargets.emplace();
    std::copy_if(candidates.begin(), candidates.end(), std::back_inserter(*hitTargets),
                 [&](Character* candidate) { return ListUtility::Contains(grid.cells, candidate); });
    // Replaces the provisional target from SelectTarget; the command had already been given that
    // one, so it is updated as well.
    mainTarget = grid.cells.empty() ? nullptr : grid.cells.front();
    action.command().target = mainTarget;
    if (!isRandomized) CloneTargetListByHit();
    // Lets Action::CalculateHitToTargets find the list after the strikes.
    StoreList(TargetType::RandomEnemy1EachHit, *hitTargets);
}

bool ActionTarget::IsCloneEnabled() const {
    return action.publisher.status->effects().clone && action.skill->currentData().type() != SkillType::ElementBlast;
}

void ActionTarget::CloneTargetListByHit() {
    if (!IsCloneEnabled()) return;
    action.command().isHitCountAdditionByClone = true;
    // Copied first, as a vector must not be given its own range to insert.
    const std::vector<Character*> original = grid.cells;
    // Limits the copies by MostHits: if that were 20, 6 hits would leave room for 20 / 6 - 1 = 2
    // clones, 18 hits in all. The inner max avoids a division by 0.
    const int32_t clones =
        MathUtility::Clamp(action.publisher.status->effects().clone->number(), 0, MostHits / std::max(grid.numberOfHits, 1) - 1);
    // Each copy adds whole rows: 2 hits on 3 targets are 6 cells, and 2 clones make that 18 cells
    // in 6 rows.
    for (int32_t i = 0; i < clones; ++i) grid.cells.insert(grid.cells.end(), original.begin(), original.end());
    grid.numberOfHits *= clones + 1;
}

// Cells stay empty where a target gets fewer hits than others. RunNormalAttack stops at a count of
// 0 and groups the effects above 1.
int ActionTarget::GetTargetCountByHit(int hitIndex) {
    if (hitIndex >= grid.numberOfHits) return 0;
    int count = 0;
    for (int column = 0; column < grid.targetCount; ++column) count += grid.At(hitIndex, column) != nullptr;
    return count;
}

}  // namespace Orvane::Battle
