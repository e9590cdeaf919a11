/*
 * Turns a target type into the characters an action reaches, and answers questions about such
 * types from a constexpr table without looking at a battle. CreateTargetList gathers candidates
 * from the teams or the given targets and passes them through Filter; the random types are
 * filtered inside SelectAtRandom before the draw. Nothing is stored here: the battle is read
 * through the character's team and model, and a draw advances the MtRandom passed in. Beside this
 * stand helpers that visit the parts of a Morva, shift an action's timing by its skill's effect,
 * and decide whether one bad condition may replace another.
 */
#include "battle/skills/TargetUtility.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/conditions/Condition.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

// Selectable and single are separate facts: the last row, FriendSingleAndBothSides, is selectable
// yet not single, since one pick brings up to 3 characters. The maximum is also the number
// CreateTargetList draws for the random types of one to three targets.
struct TargetRow {
    enum Aim { Neither, Enemy, Friend } aim;
    bool isSelectable;
    bool isSingle;
    int maximum;
};

// By `TargetType`, from `None` to `FriendSingleAndBothSides`; then the two that only factors have.
constexpr TargetRow Rows[] = {
    {TargetRow::Neither, false, false, 0},  {TargetRow::Enemy, true, true, 1},    {TargetRow::Enemy, false, false, 4},
    {TargetRow::Friend, false, true, 1},    {TargetRow::Friend, true, true, 1},   {TargetRow::Friend, false, false, 4},
    {TargetRow::Neither, false, false, 8},  {TargetRow::Enemy, false, true, 1},   {TargetRow::Enemy, false, false, 2},
    {TargetRow::Enemy, false, false, 3},    {TargetRow::Enemy, false, false, 4},  {TargetRow::Friend, false, true, 1},
    {TargetRow::Friend, false, false, 2},   {TargetRow::Friend, false, false, 3}, {TargetRow::Friend, false, false, 4},
    {TargetRow::Neither, false, true, 1},   {TargetRow::Enemy, false, false, 0},  {TargetRow::Neither, false, true, 1},
    {TargetRow::Neither, false, false, 0},  {TargetRow::Enemy, false, false, 8},  {TargetRow::Friend, false, false, 8},
    {TargetRow::Neither, false, false, 16}, {TargetRow::Friend, false, false, 4}, {TargetRow::Enemy, true, false, 3},
    {TargetRow::Friend, true, false, 3},
};
// Catches a type added without its row, but not two rows in the wrong order, as the enum value
// itself is the index.
static_assert(std::size(Rows) == size_t(TargetType::FriendSingleAndBothSides) + 1);

// A value past the table gets a row with maximum 0, in which EnemyAllExceptSkillTarget still
// counts as aimed at enemies. The cast to size_t sends a negative value the same way, because it
// wraps to a huge number.
constexpr TargetRow RowOf(TargetType type) {
    if (size_t(type) < std::size(Rows)) return Rows[size_t(type)];
    return {type == TargetType::EnemyAllExceptSkillTarget ? TargetRow::Enemy : TargetRow::Neither, false, false, 0};
}

// Both ends count, and the comparison goes by enum order, so the types of a range must stay next
// to each other in the enum.
bool IsBetween(TargetType type, TargetType first, TargetType last) { return type >= first && type <= last; }

}  // namespace

bool TargetsEnemy(TargetType type) { return RowOf(type).aim == TargetRow::Enemy; }
bool TargetsFriend(TargetType type) { return RowOf(type).aim == TargetRow::Friend; }
bool IsSelectable(TargetType type) { return RowOf(type).isSelectable; }
bool IsSingleTarget(TargetType type) { return RowOf(type).isSingle; }
int ToMaxNumberOfTargets(TargetType type) { return RowOf(type).maximum; }

// The relation runs one way: FriendSingle contains Self, but Self falls to the default and
// contains nothing except itself.
bool Contains(TargetType type, TargetType another) {
    using enum TargetType;
    if (type == another) return true;
    switch (type) {
        case EnemyAll: return TargetsEnemy(another) && another != EnemyAllIncludeBackup;
        case FriendSingle: return another == Self;
        case FriendAll: return TargetsFriend(another) && another != FriendAllIncludeBackup;
        case All: return another != AllIncludeBackup;
        case RandomEnemy1:
        case RandomEnemy2:
        case RandomEnemy3:
        // A random type covers the single pick and the random types up to its own count:
        // RandomEnemy3 contains RandomEnemy2, but not RandomEnemy4.
        case RandomEnemy4: return another == EnemySingle || IsBetween(another, RandomEnemy1, type);
        case RandomFriend1:
        case RandomFriend2:
        case RandomFriend3:
        case RandomFriend4: return another == FriendSingle || IsBetween(another, RandomFriend1, type);
        case RandomEnemy1EachHit: return another == EnemySingle || another == RandomEnemy1;
        case EnemyAllIncludeBackup: return TargetsEnemy(another);
        case FriendAllIncludeBackup: return TargetsFriend(another);
        case AllIncludeBackup: return true;
        default: return false;
    }
}

// Adds to the enum value, so the four random types of a side must be consecutive. The clamp keeps
// the result on its side: RandomEnemy3 plus 2 stops at RandomEnemy4, and a negative number stops
// at RandomEnemy1. Other types come back unchanged.
TargetType AppendRandomTarget(TargetType type, int32_t number) {
    using enum TargetType;
    for (auto [first, last] : {std::pair{RandomEnemy1, RandomEnemy4}, std::pair{RandomFriend1, RandomFriend4}})
        if (IsBetween(type, first, last)) return TargetType(MathUtility::Clamp(int(type) + number, int(first), int(last)));
    return type;
}

namespace TargetUtility {
namespace {

// Edits the list in place and keeps the order of what remains. A null condition rejects nobody.
void Filter(Targets& candidates, Character& character, Condition* condition) {
    // Going backwards, an erase moves just the entries already looked at, so none is skipped.
    for (size_t i = candidates.size(); i-- > 0;) {
        Character* candidate = candidates[i];
        // The null test has to come first, since the later ones use the candidate.
        if (!candidate || (condition && !condition->IsTargetMatched(&character, candidate, nullptr)) || IsDownedMorvaSubPart(*candidate))
            candidates.erase(candidates.begin() + std::ptrdiff_t(i));
    }
}

Targets Living(const Targets& members) {
    Targets living;
    for (Character* member : members)
        if (member && member->IsAlive()) living.push_back(member);
    return living;
}

// Puts the character first, then its neighbours before and after it in membersOnField: with A, B,
// C on the field, B gives B, A, C, and A gives A, B. Somebody who is not on the field has no
// neighbours to find and gives none.
std::optional<Targets> WithBothSides(Character& character) {
    const Targets& members = character.team.membersOnField;
    auto place = std::find(members.begin(), members.end(), &character);
    if (place == members.end()) return std::nullopt;
    Targets list{&character};
    if (place != members.begin()) list.push_back(*std::prev(place));
    if (std::next(place) != members.end()) list.push_back(*std::next(place));
    return list;
}

}  // namespace

// Each pointer is tested before it is followed, so a character without a Morva gives false.
bool IsDownedMorvaSubPart(const Character& character) {
    return character.morvaPart && character.morvaPart->isSub() && character.morvaPart->morva && character.morvaPart->morva->isDown();
}

// Draws without replacement from a filtered copy, so the population stays as it was and a rejected
// candidate uses up no draw. With 2 candidates and a count of 3, the loop ends after both are
// taken; with none, the list is empty and no random number is used.
std::optional<Targets> SelectAtRandom(Character& character, const Targets& population, int count, MtRandom& random, Condition* condition) {
    if (count < 1) return std::nullopt;
    Targets left = population, chosen;
    Filter(left, character, condition);
    while (!left.empty() && int(chosen.size()) < count) {
        // Relies on Range leaving out its upper bound, because an index equal to the size would
        // point past the last entry. The pick must be copied before the erase makes its iterator
        // invalid.
        auto picked = left.begin() + random.Range(0, int32_t(left.size()));
        chosen.push_back(*picked);
        left.erase(picked);
    }
    return chosen;
}

// Applies no filter, unlike SelectAtRandom, so the caller has to pass a population that is fit to
// be picked from.
Character* SelectSingleAtRandom(const Targets& population, MtRandom& random) {
    return population.empty() ? nullptr : population[size_t(random.Range(0, int32_t(population.size())))];
}

// A case either fills the list and breaks to the Filter at the end, or returns at once; the draws
// can return directly because SelectAtRandom has filtered already. The opposing team and the
// controller are dereferenced before the switch, so both must exist even for Self.
std::optional<Targets> CreateTargetList(Character& character, TargetType type, Character* mainTarget, Condition* condition,
                                        MtRandom& random, const Targets* actionTargets) {
    using enum TargetType;
    Team& own = character.team;
    Team& enemies = *own.opposingTeam;
    const Controller& controller = *character.model.characterController;
    Targets list;
    switch (type) {
        case EnemySingle:
            if (enemies.isAllDeadOnField) return std::nullopt;
            // A main target that is no enemy is replaced by the top targetable enemy, while an
            // enemy that cannot be targeted gives way to a random survivor.
            if (!character.IsEnemy(mainTarget)) mainTarget = enemies.GetTopTargetableMember();
            else if (!mainTarget->IsTargetable()) return SelectAtRandom(character, enemies.survivorsOnField, 1, random, condition);
            if (!mainTarget) return std::nullopt;
            list = {mainTarget};
            break;
        case EnemyAll:
        // Takes the whole surviving side as EnemyAll does, so no random number is used here,
        // unlike for RandomEnemy1 to RandomEnemy3.
        case RandomEnemy4:
            if (enemies.isAllDeadOnField) return std::nullopt;
            list = enemies.survivorsOnField;
            break;
        case Self: list = {&character}; break;
        case FriendSingle:
            if (!mainTarget) return std::nullopt;
            // Should the top member be null, Filter drops it and the result is an empty list,
            // where EnemySingle would give none.
            list = {character.IsFriend(mainTarget) ? mainTarget : own.GetTopTargetableMember()};
            break;
        case FriendAll:
        // Not passed through Living, so it is left to the condition whether the fallen count.
        // FriendAllOwnSide does drop them.
        case RandomFriend4: list = own.membersOnField; break;
        case All: list = controller.survivorsOnField; break;
        case RandomEnemy1:
        case RandomEnemy2:
        case RandomEnemy3: return SelectAtRandom(character, enemies.survivorsOnField, ToMaxNumberOfTargets(type), random, condition);
        case RandomFriend1:
        case RandomFriend2:
        case RandomFriend3: return SelectAtRandom(character, own.survivorsOnField, ToMaxNumberOfTargets(type), random, condition);
        case RandomAll1: return SelectAtRandom(character, controller.charactersOnField, 1, random, condition);
        case FixedSingle:
            if (!mainTarget || !mainTarget->IsTargetable()) return std::nullopt;
            list = {mainTarget};
            break;
        case ActionTarget:
            if (!actionTargets) return std::nullopt;
            std::copy_if(actionTargets->begin(), actionTargets->end(), std::back_inserter(list),
                         [](const Character* target) { return target->IsTargetable(); });
            break;
        case EnemyAllIncludeBackup:
            if (enemies.isAllDead) return std::nullopt;
            list = Living(enemies.members);
            break;
        case FriendAllIncludeBackup: list = Living(own.members); break;
        case AllIncludeBackup: list = controller.characters; break;
        // Where the character itself stands decides the group: from the backup it reaches the
        // backup.
        case FriendAllOwnSide: list = Living(character.isOnField ? own.membersOnField : own.backupMembers); break;
        case EnemySingleAndBothSides:
        case FriendSingleAndBothSides: {
            // The neighbours are those of the main target, not of the acting character, so the
            // target must be given and be on the side the type asks for.
            if (!mainTarget || (type == EnemySingleAndBothSides ? !character.IsEnemy(mainTarget) : !character.IsFriend(mainTarget)))
                return std::nullopt;
            auto sides = WithBothSides(*mainTarget);
            if (!sides) return std::nullopt;
            list = std::move(*sides);
            break;
        }
        // RandomEnemy1EachHit and EnemyAllExceptSkillTarget end here too and give no list.
        default: return std::nullopt;
    }
    Filter(list, character, condition);
    return list;
}

Targets RemoveOverlappedMorvaCharacterFromList(const Targets& list) {
    std::vector<std::pair<Morva*, Character*>> kept;
    bool isOverlapping = false;
    for (Character* character : list) {
        if (!character->morvaPart) continue;
        auto known = std::find_if(kept.begin(), kept.end(), [&](auto& entry) { return entry.first == character->morvaPart->morva; });
        if (known == kept.end()) kept.push_back({character->morvaPart->morva, character});
        else if (character->morvaPart->isMain()) known->second = character;
        else isOverlapping = true;
    }
    if (!isOverlapping) return list;
    Targets reduced = list;
    // Characters without a part pass untouched; a part stays if it is the one kept for its Morva.
    // The order of the list is preserved.
    std::erase_if(reduced, [&](Character* character) {
        return character->morvaPart && std::none_of(kept.begin(), kept.end(), [&](auto& entry) { return entry.second == character; });
    });
    return reduced;
}

namespace {
// The individuality is consulted for the parts of a Morva alone. A character without one is judged
// just by being alive, and that only when isActiveOnly is set.
void ProcessParts(Character& character, Individuality individuality, const Process& process, bool isActiveOnly) {
    if (!character.morvaPart) {
        if (!isActiveOnly || character.IsAlive()) process(character);
        return;
    }
    // The callback runs while the parts are being iterated, so it must not add or remove any.
    for (MorvaPart* part : character.morvaPart->morva->parts) {
        Character& other = part->character;
        if (isActiveOnly && (other.isDead || IsDownedMorvaSubPart(other))) continue;
        if (individuality.Targets(&other)) process(other);
    }
}
}  // namespace

void ProcessAllMorvaParts(Character& character, const Process& process) { ProcessParts(character, {}, process, false); }
void ProcessActiveMorvaParts(Character& character, Individuality individuality, const Process& process) {
    ProcessParts(character, individuality, process, true);
}
void ProcessAllMorvaPartsWithIndividuality(Character& character, Individuality individuality, const Process& process) {
    ProcessParts(character, individuality, process, false);
}

}  // namespace TargetUtility

// Ready is split by the owner's team into the two values that IsReady recognises. Fastest and
// Faster are refined by effect, and other timings pass through.
ActionTiming BattleActionTimingUtility::AdjustTimingBySkill(const Skill& skill, ActionTiming timing) {
    // Heals first, then buffs, debuffs and the others.
    auto byEffect = [&](ActionTiming heal) {
        // Counts up from the given timing, so the enum needs three further values right after both
        // Fastest and Faster: a debuff at Fastest becomes Fastest plus 2.
        switch (skill.data.effectType()) {
            case SkillEffectType::Heal: return heal;
            case SkillEffectType::Buff: return ActionTiming(int(heal) + 1);
            case SkillEffectType::Debuff: return ActionTiming(int(heal) + 2);
            default: return ActionTiming(int(heal) + 3);
        }
    };
    if (timing == ActionTiming::Ready) return skill.owner.team.isPlayerTeam() ? ActionTiming::ReadyPlayer : ActionTiming::ReadyEnemy;
    return timing == ActionTiming::Fastest || timing == ActionTiming::Faster ? byEffect(timing) : timing;
}

// Types compete within a group, where the new one needs at least the priority of the current one.
// Flame (0) cannot replace RagingFlame (1), while RagingFlame and DarkFlame (both 1) replace each
// other. Poison and Flame are in different groups, so either may overwrite the other.
bool BadConditionUtility::CanOverwrite(BadConditionType newType, BadConditionType currentType) {
    struct Priority {
        BadConditionType type;
        int group, priority;
    };
    static constexpr Priority priorities[] = {
        {BadConditionType::Poison, 0, 0},       {BadConditionType::DeadlyPoison, 0, 1}, {BadConditionType::Flame, 1, 0},
        {BadConditionType::RagingFlame, 1, 1},  {BadConditionType::DarkFlame, 1, 1},    {BadConditionType::Frostbite, 2, 0},
        {BadConditionType::AbsoluteZero, 2, 1},
    };
    auto find = [](BadConditionType type) {
        return std::find_if(std::begin(priorities), std::end(priorities), [&](auto& row) { return row.type == type; });
    };
    auto next = find(newType), current = find(currentType);
    // The tests for a type missing from the table must stay in front, as the end iterator cannot
    // be dereferenced. Such a type overwrites and is overwritten freely.
    return next == std::end(priorities) || current == std::end(priorities) || next->group != current->group ||
           next->priority >= current->priority;
}

}  // namespace Orvane::Battle
