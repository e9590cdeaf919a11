// What a character can do on its turn, and everything about it that changes in a battle.
#pragma once

#include "battle/Calculators.h"
#include "core/MtRandom.h"
#include "data/Skill.h"

namespace Orvane::Data {
class Character;
}

namespace Orvane::Battle {

// For code that treats both kinds alike: ClassSkill becomes CharacterSkill, any other type stays.
constexpr SkillType ConvertToValidType(SkillType type) { return type == SkillType::ClassSkill ? SkillType::CharacterSkill : type; }

// A skill's values as its owner's status effects modify them.
struct SkillStatus {
    // The differences are added to the row of whichever stage is current when they are read, so
    // they stay right as stages open. The cooldown and the timing below are finished values.
    int32_t requiredElementAmountDifference = 0;
    int32_t elementConsumptionDifference = 0;
    int32_t cooldownTurn = 0;
    ActionTiming timing = ActionTiming::Invalid;
    bool isModifiedTimingByActionTimingModifier = false;
    // A snapshot from the end of command selection; UpdateStatus does not renew it.
    bool isSelectableOnCommandSelection = false;
    float elementGainDifference = 0;
    // Absent means that the usual levelling applies. A list that is present but empty holds the
    // skill at its initial row.
    std::optional<std::vector<int32_t>> requiredLevels;  // in place of those in the rows

    // Reactions cost and gain nothing, and may have a timing of their own.
    bool isReaction = false;
    // Counts only between ReverseRush and Num, both excluded; otherwise the timing comes from the
    // row.
    ActionTiming overwriteActionTiming = ActionTiming::Invalid;
};

// One stage of a skill: more of them open as the element amount rises.
class ContinuousSkill {
public:
    ContinuousSkill(Skill& parent, uint32_t id, int32_t continuousCount, int32_t actionId);

    Skill& parent;
    const Data::Skill data;
    const int32_t continuousCount;  // from 1
    // From the row, or from the equipped slot when the row has 0; it stays 0 if neither gives one.
    const int32_t actionId;
    // Those from the row are shared with other stages and users, so a stage must not delete them
    // or treat their state as its own.
    std::vector<Factor*> factors;
    ActionParameterCalculatorContainer actionParameterCalculators;

    void AddFactor(Factor* factor);
    void RemoveFactor(Factor* factor);

private:
    void CreateFactorList();
    std::vector<std::pair<Factor*, int32_t>> additionalFactors;  // with the index that each was given
};

class Skill {
public:
    Skill(Character& owner, uint32_t id, int32_t equippedIndex = 0, std::shared_ptr<Data::Character> overwriteCharacterData = nullptr);
    virtual ~Skill() = default;
    // Needed after construction: until then there is no levelled row and no stage. The constructor
    // could not do it, as a virtual call there would not reach the subclasses' overrides.
    void Setup() { Initialize(); }
    virtual void Initialize();

    Model& model;
    Character& owner;
    Data::Skill data;               // at the owner's level
    // Keeps the skill's identity across levels: the factor pool and the search for equipped slots
    // go by its uid, while data may change.
    const Data::Skill initialData;  // as it was equipped
    std::vector<ContinuousSkill*> continuousSkills;
    // Zero also when the amount does not reach the first stage. The factors and the action id are
    // then still those of the first.
    int32_t continuousUseCount = 0;  // how many stages are open
    int32_t equippedIndex;
    Character* target = nullptr;  // chosen with the skill
    MtRandom random;
    int32_t cooldownTurn = 0;
    int32_t usedCount = 0;
    const std::shared_ptr<Data::Character> overwriteCharacterData;  // of whom the skill is, when not the owner
    // Set by PublishAction and cleared by the use or at the end of the turn.
    Action* actionPublished = nullptr;
    SkillStatus status;
    int32_t priorityBySameTiming = 0;

    uint32_t id() const { return data.uid; }
    // Counts 0 and 1 both give the first stage, 2 gives index 1. Without stages, at() throws, so
    // callers check for that first.
    ContinuousSkill& currentContinuousSkill() const { return *continuousSkills.at(size_t(std::max(continuousUseCount - 1, 0))); }
    const Data::Skill& currentData() const {
        // The first stage is made from the uid of data, so both ways lead to the same row while
        // one stage or none is open. Falling back to data also works before there are stages.
        return continuousUseCount == 0 || continuousSkills.empty() ? data : currentContinuousSkill().data;
    }
    const std::vector<Factor*>& GetFactorList() const;
    int32_t GetCurrentActionId() const { return continuousSkills.empty() ? 0 : currentContinuousSkill().actionId; }
    bool isSelected() const;
    const std::string& ToString();

    // As modified.
    int32_t requiredElementAmount() const;
    int32_t FixRequiredElementAmount(int32_t source) const;  // of any stage
    int32_t elementConsumption() const;
    float elementGain() const;
    // Not const, since it works the timing out anew and stores it in status.
    ActionTiming timing();
    void UpdateStatus();
    void UpdateActionTiming(ActionTiming source);
    bool IsElementConsumptionModified();

    // Selection.
    bool Select();
    void SelectBySkill(const Skill& source);  // as the same skill of the mirror
    // The second half adds what others with the same pool have already chosen to spend.
    bool CanSelect() { return CanSelectWithoutConsumeElement() && CanConsumeElement(); }
    bool CanSelectWithoutConsumeElement();
    bool CanConsumeElement();
    bool HasOwnerEnoughElement() const;
    bool IsLocked();
    bool IsCompletedCooldown() const;
    bool CanTarget(const Character* candidate) const;
    void OnCommandSelectionEnd() { status.isSelectableOnCommandSelection = CanSelect(); }
    void UpdateContinuousCount();

    // Running.
    Action* PublishActionWithSelection();
    Action* PublishActionWithoutSelection(bool createsCommandOnFailure, Command* currentCommand);
    virtual Action* CreateAction(bool createsCommandOnFailure);
    virtual bool IsRunnable(Action&) { return IsRunnableByOwner() && IsRunnableBySkill(); }
    void Abort();

    // Cooldown.
    virtual void OnUsed(int32_t cooldown);
    void HeatupOnSkillUsed(int32_t cooldown);
    void OnTurnEnd();
    int32_t ModifyCooldownTurn(int32_t difference);  // the change that was made
    // Needs a maximum of zero or more, as std::clamp is undefined otherwise; UpdateStatus keeps
    // the modified cooldown from going below zero.
    void SetCooldownTurn(int32_t turn) { cooldownTurn = std::clamp(turn, 0, GetMaximumCooldownTurn()); }
    int32_t GetMaximumCooldownTurn() const;
    // Changes add up until the next use: 1 and then 2 make 3.
    void ReserveModifiedCooldownTurn(int32_t difference) { differenceOfCooldownTurn += difference; }
    // Not clamped: 3 turns with -5 reserved give -2, which HeatupOnSkillUsed treats as no
    // cooldown.
    int32_t GetModifiedCooldownTurn() const { return status.cooldownTurn + differenceOfCooldownTurn; }

    virtual void AddFactor(Factor* factor);
    void RemoveFactor(Factor* factor);

    virtual bool Equals(const Skill* other) const { return other == this; }
    virtual Skill* GetSourceSkill() const { return nullptr; }
    // Null for skills that have no way of their own to be rebuilt in another model; reactions
    // override it.
    virtual Skill* ConvertForAnotherModel(ObjectConverter&) { return nullptr; }

protected:
    virtual void LevelUp();
    virtual bool UsesEquippedSlot() const { return true; }  // for the direction of its stages
    virtual bool IsRunnableByOwner();
    bool IsRunnableBySkill();
    Action* PublishAction(bool createsCommandOnFailure, Command* currentCommand);

private:
    void CreateContinuousSkills();
    bool suppressesCooldownOnThisTurnEnd = false;
    // Set while a modifier is being asked for the timing, to stop it from being asked again from
    // within.
    bool isTimingAsked = false;
    int32_t differenceOfCooldownTurn = 0;
    std::string description;
};

// Run by something else than its owner's command. It costs nothing and never cools down.
class AbstractReactionSkill : public Skill {
public:
    // Below the 0 of other skills, which tells the two apart at the same timing.
    AbstractReactionSkill(Character& owner, uint32_t id) : Skill(owner, id) { priorityBySameTiming = -1; }

    const IInactivator* ignoreInactivator = nullptr;
    // Skips every test in IsRunnable, locks and cooldown included, not just those of the owner.
    bool isIgnoreRunnable = false;
    bool isIgnoreActionCanceled = false;

    void Initialize() override;
    void OverwriteTiming(ActionTiming timing);
    bool IsRunnable(Action& action) override { return isIgnoreRunnable || Skill::IsRunnable(action); }
    // Drops the cooldown that was passed, but the use is still counted and the owner is told.
    void OnUsed(int32_t) override { Skill::OnUsed(0); }
    Skill* ConvertForAnotherModel(ObjectConverter& converter) override;

protected:
    virtual AbstractReactionSkill* ConvertForAnotherModelInternal(ObjectConverter& converter, Character& toOwner) = 0;
    // Its stages keep the row's action id, even if that is 0.
    bool UsesEquippedSlot() const override { return false; }
    bool IsRunnableByOwner() override;
};

class ReactionSkill : public AbstractReactionSkill {
public:
    ReactionSkill(Character& owner, uint32_t id, Skill* sourceSkill);
    Skill* const sourceSkill;

    // Works in one direction: a reaction equals its source, but the source, asked the same, says
    // no. The test for null keeps a reaction without a source from equalling null.
    bool Equals(const Skill* other) const override { return other == this || (other && other == sourceSkill); }
    Skill* GetSourceSkill() const override { return sourceSkill; }

protected:
    // Stays at the row it was created with, whatever the owner's level.
    void LevelUp() override { data = initialData; }
    virtual ReactionSkill* CreateReactionSkill(Character& toOwner, Skill* toSourceSkill);
    AbstractReactionSkill* ConvertForAnotherModelInternal(ObjectConverter& converter, Character& toOwner) override;
};

// A skill that its owner also has equipped.
class ReactionSkillOwnerEquipped : public ReactionSkill {
public:
    // Starts from the source's equipped row, not its levelled one, because LevelUp below raises it
    // again.
    ReactionSkillOwnerEquipped(Character& owner, Skill& sourceSkill) : ReactionSkill(owner, sourceSkill.initialData.uid, &sourceSkill) {}

protected:
    void LevelUp() override { Skill::LevelUp(); }
    bool UsesEquippedSlot() const override { return true; }
    ReactionSkill* CreateReactionSkill(Character& toOwner, Skill* toSourceSkill) override;
};

// Converts with the owner alone, as there is no source whose counterpart could be missing.
class ReactionSkillWithoutSourceSkill : public AbstractReactionSkill {
public:
    using AbstractReactionSkill::AbstractReactionSkill;

protected:
    AbstractReactionSkill* ConvertForAnotherModelInternal(ObjectConverter& converter, Character& toOwner) override;
};

class CommanderSkill : public ReactionSkill {
public:
    using ReactionSkill::ReactionSkill;
    // Makes a CommanderAction in place of an ordinary Action; the twin in another model does the
    // same.
    Action* CreateAction(bool createsCommandOnFailure) override;

protected:
    ReactionSkill* CreateReactionSkill(Character& toOwner, Skill* toSourceSkill) override;
};

class ReverseRushSkill : public Skill {
public:
    // Starts with one stage open instead of none, so the first stage is current without a look at
    // the element amount.
    ReverseRushSkill(Character& owner, uint32_t id) : Skill(owner, id) { continuousUseCount = 1; }
    // Runs even when its owner is inactive or the skill is locked.
    bool IsRunnable(Action&) override { return true; }
    // Reaches the current stage only, so the stages must exist before a factor is lent.
    void AddFactor(Factor* factor) override { currentContinuousSkill().AddFactor(factor); }

protected:
    void LevelUp() override { data = initialData; }
    bool UsesEquippedSlot() const override { return false; }
};

}  // namespace Orvane::Battle
