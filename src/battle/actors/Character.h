// One combatant: a member of a party, an enemy, or one part of a Morva.
#pragma once

#include "battle/actors/Statistics.h"
#include "battle/actors/Status.h"

namespace Orvane::Battle {

struct DropItem {
    uint32_t itemId = 0;
    int32_t num = 0;
};

// What it leaves when it dies, and what when it only pretends to.
class DropItemInventory {
public:
    std::vector<DropItem> normalItems, extraItems;

    void NotifyItems(bool isExtraDrop, Character& character, Command& command) const;
    const DropItem* GetDropItem(bool isExtraDrop, int index) const;
    void MergeDropItem(DropItemInventory& sender);
};

// The character as it was at a moment of the turn, for conditions.
struct CharacterStorage {
    std::vector<Skill*> skillsContainedOptional;
    BadCondition* badCondition = nullptr;
    std::vector<StatusEffect*> statusEffects;
};

class Character {
public:
    static constexpr int InvalidIndex = -1;

    Character(Team& team, int memberIndex, int memberId);
    virtual ~Character() = default;
    void Initialize(std::shared_ptr<Data::PartyMember> memberData, bool isOnField);

    Model& model;
    Team& team;
    const int memberIndex;  // within its side
    const int memberId;     // within its team
    std::shared_ptr<Data::PartyMember> memberData;
    std::shared_ptr<Data::Character> data;
    std::shared_ptr<Data::Character> optionalCharacter;  // its other form, if any
    std::unique_ptr<Status> status;
    StatisticsContainer statistics{*this};
    std::optional<MtRandom> ownRandom;
    ActionParameterCalculatorContainer* actionParameterCalculators = nullptr;  // one for all parts of a Morva

    std::vector<Skill*> skills;  // by equipped index
    std::vector<Skill*> skillsContainedOptional;
    std::vector<Skill*> optionalSkills;  // of its other form
    std::vector<Skill*> subSkills;       // reactions and the like
    std::vector<uint32_t> followingSkillIds;  // that are being published now, each by the one before
    Skill* selectedSkill = nullptr;
    Skill* elementBlast = nullptr;
    int32_t actionSpeed = 0;

    ArmyId sideId = ArmyId::Neutral;
    bool isOnField = false;
    bool isDead = false;
    bool isEscaped = false;
    bool isPretendingDead = false;
    bool isSlave = false;  // came dead into the battle; its team does not live by it
    bool hasActedOnThisTurn = false;
    bool hasActedAfterReadyTiming = false;

    Elements* elements = nullptr;        // its own; none: it draws on its team's
    MorvaPart* morvaPart = nullptr;      // when it is one
    DownProcessor* downProcessor = nullptr;
    DropItemInventory dropItemInventory;

    // Those who want to know, in the order in which they came.
    std::vector<std::function<void(Character& character, bool isDead, Command* command)>> onDiedOrResurrectedEvent;
    std::vector<std::function<void(Character& targeted, Action& action)>> onSingleTargetedEvent;

    virtual bool isTeamCharacter() const { return false; }
    virtual MtRandom& random() { return *ownRandom; }
    bool isMorva() const { return morvaPart != nullptr; }
    bool isBehavingMorva() const { return data && data->IsVorgathSecond(); }
    std::string name() const;
    std::string anotherName() const;  // often none
    const std::string& ToString();

    // Skills.
    bool SelectSkill(Skill* skill);
    void UnselectSkill() { selectedSkill = nullptr; }
    bool IsSkillSelectable() const;
    void SwapSkill();
    void SetOptionalCharacter(const std::shared_ptr<Data::Character>& unit);  // unless it has a valid one
    void AddSubSkill(Skill* skill);
    void EquipSkillWithFactor(Factor* factor, Condition* condition);  // none: every skill
    void UnequipSkillWithFactor(Factor* factor);

    // Hit points and life. The `Cause…` side only counts.
    void TakeDamage(int32_t damageAmount, Character* causer, Character* publisher, Command* command, AttackEffectivity effectivity,
                    bool isAccumulable);
    void TakeDamageByAction(int32_t damageAmount, Character* causer, Action& action, AttackEffectivity effectivity);
    void DieInstantly(Character* causer, Command* command) { status->OnDead(causer, AsContainer(command), nullptr); }
    void TakeHeal(int32_t healAmount, Character* healer, Action* action = nullptr);
    void CauseHeal(int32_t healAmount, Character& healee, Action* action = nullptr) {
        statistics.OnHealCaused(action, healAmount, &healee);
    }
    void CauseDamage(int32_t damageAmount, Character& victim, bool isCritical, AttackEffectivity effectivity) {
        statistics.OnDamageCause(damageAmount, victim, isCritical, effectivity);
    }
    void Die(Command* command);
    void Resurrect(Command* command);
    void Escape();
    virtual void KilledEnemy(Character& victim) { statistics.OnKilledEnemy(victim); }

    bool IsAlive() const { return !isDead; }
    bool IsTargetable() const;
    bool IsActive() const { return IsActiveWithIgnoreInactivator(nullptr); }
    bool IsActiveWithIgnoreInactivator(const IInactivator* ignored) const;
    bool IsBrokenSubPart() const;
    bool IsFriend(const Character* other) const { return other && &other->team == &team; }
    bool IsEnemy(const Character* other) const { return other && &other->team != &team; }

    // Elements.
    Elements* GetElements() const;
    Elements* CreatePersonalElements();
    void ChangeElement(Element element);
    float GetElementAmount() const;
    float GetElementAmountMax() const;
    int32_t GetElementAmountTruncated() const;
    AttackEffectivity GetAttackEffectivityAgainst(const Character& other, Action* action) const;

    // What the battle tells it.
    void OnInitialized() { status->OnInitialized(); }
    void OnEnterToBattle() { status->OnEnterToBattle(); }
    void OnTurnBegin() { status->OnTurnBegin(); }
    void OnCommandSelectionEnd();
    void OnTurnEnd();
    void FinalizeTurn();
    bool OnActivateSoulSymbol(bool isActivated);
    virtual void OnSkillUsed(Skill& skill) { statistics.OnSkillUsed(skill); }
    virtual void OnActed(Action& action);
    virtual void OnActionDone(Action& action);
    void OnSingleTargeted(Action& action);
    void CalculateActionSpeed();

    // Takes on another unit's data, with or without its name.
    void OverwriteData(const std::shared_ptr<Data::Character>& newData, bool isOverwrittenName);
    void ShareParameterBetweenMorvaParts(Character& mainPart);

    void Store(StorageTiming timing);
    const CharacterStorage* GetStorage(StorageTiming timing) const;

private:
    void InitializeSkills();
    void FindElementBlast();
    static IEffectContainer* AsContainer(Command* command);

    std::optional<std::string> overwriteName, overwriteAnotherName;
    std::string description;
    std::map<StorageTiming, CharacterStorage> storageByTiming;
    std::vector<std::pair<Factor*, Condition*>> additionalFactors;  // on its skills, with the condition that chose them
};

}  // namespace Orvane::Battle
