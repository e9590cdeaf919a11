// What the rows of skills, factors and conditions say about a battle.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {

enum class BattleType { Invalid, Quest, Raid, GranWars, Ant, Rod };
enum class TeamId { None, Player, Enemy };
// Player gives 0 and Enemy gives 1, which suits a two-entry array. None gives -1, so rule it out
// before using the result as an index.
constexpr int ToIndex(TeamId team) { return int(team) - 1; }
// Any value other than Player yields Player, so None also comes back as Player.
constexpr TeamId ToOppositeTeam(TeamId team) { return team == TeamId::Player ? TeamId::Enemy : TeamId::Player; }

// How a wave can be won without defeating everyone: a part of the enemy's Morva falls below its G-line.
enum class WinCondition { None, OverGLine, OverMainGLine };

// Values follow from the order, so an entry put in the middle renumbers those after it.
enum class TargetType {
    None,
    EnemySingle,
    EnemyAll,
    Self,
    FriendSingle,
    FriendAll,
    All,
    RandomEnemy1,
    RandomEnemy2,
    RandomEnemy3,
    RandomEnemy4,
    RandomFriend1,
    RandomFriend2,
    RandomFriend3,
    RandomFriend4,
    RandomAll1,
    RandomEnemy1EachHit,
    FixedSingle,
    ActionTarget,
    EnemyAllIncludeBackup,
    FriendAllIncludeBackup,
    AllIncludeBackup,
    FriendAllOwnSide,
    EnemySingleAndBothSides,
    FriendSingleAndBothSides,
    // The numbering jumps here from 24 to 100, and the next entry is 101.
    SameAsSkill = 100,
    EnemyAllExceptSkillTarget,
};

enum class FactorTriggerType {
    None,
    EnterToBattle,
    TurnBegin,
    BeforeHitOnSkill,
    AfterHitOnSkill,
    SelfActed,
    FriendActed,
    EnemyActed,
    StatusChangedWithoutAction,
    ActionPublished,
    DamagedEnemy,
    KilledEnemy,
    DamagedByEnemy,
    KilledByEnemy,
    SymbolActivate,
    GranSkillActivate,
    Initialized,
    ActionDone,
    BonusCardActivate,
    DownBegin,
    DownEnd,
    BonusFlagActivate,
    FriendDamagedByEnemy,
    FriendKilledByEnemy,
};

// When in a turn an action runs.
enum class ActionTiming {
    Invalid,
    ReverseRush,
    ReadyPlayer,
    ReadyEnemy,
    FastestHeal,
    FastestBuff,
    FastestDebuff,
    FastestOthers,
    FasterHeal,
    FasterBuff,
    FasterDebuff,
    FasterOthers,
    Normal,
    Slower,
    Slowest,
    // Equals 15, the number of timings above it with Invalid counted.
    Num,
    // These three name the first timing of their group: Ready is 2, Fastest 4 and Faster 8. An
    // entry added after them without a value would become 9 and collide with FasterBuff.
    Ready = ReadyPlayer,
    Fastest = FastestHeal,
    Faster = FasterHeal,
};

enum class ActivationConditionOfHit { OnlyHit, Always, OnlyMiss };

enum class ComparisonTarget {
    None,
    Owner,
    Target,
    ActionAgent,
    ActionTargets,
    OwnerTeam,
    TargetTeam,
    OwnerOpposingTeam,
    TargetOpposingTeam,
    ActionTarget,
};

enum class SkillType { NormalAttack, ClassSkill, CharacterSkill, ElementBlast, ReverseRush, Other };
enum class SkillEffectType { None, Heal, Buff, Debuff, Attack, Trigger };
// Not interchangeable with SkillEffectType by a cast: Attack is 1 here but 4 there, and Trigger is
// 100 here but 5 there.
enum class SkillAIType { Excluded, Attack, Heal, Buff, Debuff, Trigger = 100 };

}  // namespace Orvane
