// Characters that become others, or several.
#include "battle/Mirror.h"
#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

// The callers raise the level of what this makes where it matters. An illusion's candidates stay
// as built here, since they serve for their uid, element and validity alone.
std::shared_ptr<Data::Character> CreateUnit(uint32_t uid) { return std::make_shared<Data::Character>(uid, 1, 1, 0); }

// Null when the model has no AI root, so each caller checks before it recreates a member.
AI::TeamAI* GetTeamAI(const Character& character) {
    AI::Root* root = AI::GetRoot(character.model);
    return root ? &root->GetTeamAIById(character.team.id) : nullptr;
}

// --- Becoming another for the rest of its life

// Skills with a factor of a category that it names are not for the computer.
class StatusEffectImitation : public StatusEffect {
public:
    using StatusEffect::StatusEffect;
    // Only read for its validity, uid and overwriteElement. BeginInternal builds a unit of its own
    // from them, so data shared with another character is not altered by the disguise.
    std::shared_ptr<Data::Character> sourceData;

    // A copy that holds no source data, because the original was enabled already, returns at the
    // top of BeginInternal and disguises nobody a second time.
    void CopyFrom(const StatusEffectImitation& original) {
        if (!original.enabled) sourceData = original.sourceData;  // else its bearer is another already
        twinOf = original.character;
    }
    // The new unit gets its level, skills and element before OverwriteData hands it to the bearer.
    // The level is the bearer's own, not that of the one imitated.
    void BeginInternal() override {
        if (!sourceData || !sourceData->isValid()) return;
        auto unit = CreateUnit(sourceData->uid);
        unit->UpdateStatusWithLevel(character->data->level);
        unit->EquipSkillAutomatically();
        // The element comes from the first that has one: the source's overwriteElement, the unit's
        // own, then the bearer's. A unit without a valid element on a Fire bearer thus becomes
        // Fire.
        if (IsValid(sourceData->overwriteElement)) unit->overwriteElement = sourceData->overwriteElement;
        if (!IsValid(unit->element())) unit->overwriteElement = character->data->element();
        character->OverwriteData(unit, sourceFactor->data->category == FACTORCATEGORY::Illusion);
        // twinOf is set by CopyFrom alone, and the cast to ViewModel relies on that: an effect
        // that was copied into lives on the mirror. The other branch belongs to the battle's own
        // model, where the AI must learn the new skills.
        if (twinOf) static_cast<ViewModel&>(model()).modelToViewModel->InitializeCharacter(*twinOf, *character);  // it has new skills
        else ImitateAI();
    }

private:
    Character* twinOf = nullptr;  // on the mirror: the bearer in the model
    // The member is recreated first and searched for afterwards, so that the ignored ids land on
    // the one that stands in the team from now on.
    void ImitateAI() {
        AI::TeamAI* team = GetTeamAI(*character);
        if (!team) return;
        team->RecreateMember(character->memberId);
        for (AI::CharacterAI* member : team->members) {
            if (&member->character != character) continue;
            // One factor of a named category is enough to bar the whole skill, and its id is added
            // once however many of its factors match.
            for (Skill* skill : character->skillsContainedOptional)
                if (std::any_of(skill->GetFactorList().begin(), skill->GetFactorList().end(),
                                [&](Factor* factor) { return IsIgnored(factor->data->category); }))
                    member->ignoreSkillIds.push_back(skill->id());
        }
    }
    // Compares with the first ten parameters of the factor's row. Zero marks an unused one: with
    // 5, 0, 0 and so on, category 5 is ignored, while category 0 meets the second parameter and
    // still yields false.
    bool IsIgnored(uint32_t category) const {
        for (int i = 0; i < 10; ++i)
            if (sourceFactor->data.GetUint32Parameter(i) == category) return category != 0;
        return false;
    }
};

// One that its data names, or whom the action aims at.
class ImitationFactor : public MirroredPlacingFactor<StatusEffectImitation> {
public:
    using MirroredPlacingFactor::MirroredPlacingFactor;
    int32_t GetTurnDuration() const override { return Infinity; }
    bool IsRemovable() const override { return false; }
    bool IsDeadRemovable() const override { return true; }
    // The fixed choice is virtual, so an illusion asks its shuffled candidates here and an
    // imitation draws from the lists. If neither gives valid data, the main target's data is
    // taken. Without that too, the effect is still made, but its begin does nothing.
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        if (!currentAction) return nullptr;
        auto* effect = arena.New<StatusEffectImitation>(*this, target);
        effect->sourceData = GetFixedTargetData(target);
        const Character* aimedAt = currentAction->targetInfo->mainTarget;
        if ((!effect->sourceData || !effect->sourceData->isValid()) && aimedAt) effect->sourceData = aimedAt->data;
        return effect;
    }
    StatusEffectLooks GetLooks(StatusEffect&) const override { return {.isOnActor = data->category == FACTORCATEGORY::Imitation}; }

protected:
    // Draws twice, first a list and then an id in it, so ids of short lists come up more often.
    // With lists of three and two ids, each of the first has a chance of 1/6 and each of the
    // second 1/4. An empty result sends CreateStatusEffect to the main target.
    virtual std::shared_ptr<Data::Character> GetFixedTargetData(Character& target) {
        const auto& lists = target.data->downloadInfoList;
        if (lists.empty()) return nullptr;
        MtRandom& random = *GetRandom(nullptr, &target);
        const auto& ids = lists[size_t(random.Range(0, int32_t(lists.size())))];
        return ids.empty() ? nullptr : CreateUnit(ids[size_t(random.Range(0, int32_t(ids.size())))]);
    }
};

// Brings back one who came dead into the battle, disguised as somebody whom its team does not have.
class IllusionFactor : public ImitationFactor {
public:
    using ImitationFactor::ImitationFactor;
    // The target must be alive again and the candidates filled before the base places the
    // disguise, because the base reaches GetFixedTargetData on the way.
    bool Activate(Character& self, Character& target) override {
        if (!currentAction || !target.isSlave || target.IsActive()) return false;
        AddCommandEffect<EffectResurrect>(&self, &target);
        target.Resurrect(&currentCommand());
        currentAction->OnAffected(target);
        // Brings the whole part of its own element's amount to one: from 0 it asks for 1 more,
        // from 3 for 2 less.
        ElementProcessor::ModifyElementAmount(*target.GetElements(), target.status->element, float(1 - target.GetElementAmountTruncated()),
                                              &target, &target, *currentEffectContainer);
        // Filled from the first target whose lists have ids. Later activations shuffle the same
        // pool again.
        if (candidates.empty())
            for (const auto& ids : target.data->downloadInfoList)
                for (uint32_t id : ids) candidates.push_back(CreateUnit(id));
        // The shuffle is the whole of the chance here. GetFixedTargetData takes the first that
        // fits and draws nothing, so asking it twice in one activation gives the same answer while
        // the team stays the same.
        if (!candidates.empty()) ListUtility::ShuffleByMtRandom(candidates, target.random());
        // One that is brought back several times would otherwise get the handler again each time.
        if (target.data->IsIllusion() && !ListUtility::Contains(watched, &target)) {
            watched.push_back(&target);
            target.onDiedOrResurrectedEvent.push_back([](Character& character, bool isDead, Command* command) {
                if (isDead && command) DownVorgathSecondWithoutIllusions(character.team, *command);
            });
        }
        return ImitationFactor::Activate(self, target);
    }

protected:
    // Chooses again for the instance that the base returns. If no candidate is free, the effect
    // keeps the data it has and the target is not noted as disguised.
    StatusEffect* GetStatusEffectInstance(Character& self, Character& target) override {
        StatusEffect* effect = ImitationFactor::GetStatusEffectInstance(self, target);
        if (!effect) return nullptr;
        if (auto disguise = GetFixedTargetData(target)) {
            // Noted after the choice, or at its first disguise the target would already count
            // against its own candidates.
            disguised.insert(target.memberIndex);
            static_cast<StatusEffectImitation*>(effect)->sourceData = disguise;
        }
        return effect;
    }
    // A candidate clashes by element or by uid with a member that counts: one that is no slave, or
    // a slave disguised before. Beside a Fire member of uid 7, a Water candidate of uid 7 and a
    // Fire one of uid 9 are passed over, and an Air one of uid 8 is taken.
    std::shared_ptr<Data::Character> GetFixedTargetData(Character& target) override {
        auto clashes = [&](const std::shared_ptr<Data::Character>& candidate) {
            return std::any_of(target.team.membersOnField.begin(), target.team.membersOnField.end(), [&](const Character* member) {
                const bool isCounted = !member->isSlave || disguised.contains(member->memberIndex);
                return isCounted && (member->status->element == candidate->element() || member->data->uid == candidate->uid);
            });
        };
        auto free = std::find_if_not(candidates.begin(), candidates.end(), clashes);
        return free != candidates.end() ? *free : nullptr;
    }

private:
    // One living illusion on the field ends the search, wherever it stands in the list, so the
    // master goes down with the last of them.
    static void DownVorgathSecondWithoutIllusions(Team& team, Command& command) {
        Character* master = nullptr;
        for (Character* survivor : team.survivorsOnField) {
            if (survivor->data->IsIllusion() && survivor->IsAlive()) return;
            if (survivor->data->IsVorgathSecond()) master = survivor;
        }
        if (master) command.SetDownCharacter(master);
    }
    std::vector<std::shared_ptr<Data::Character>> candidates;
    std::set<int> disguised;  // by their index
    std::vector<const Character*> watched;
};

// --- Several of one: its skills hit as often again

struct StatusEffectClone : StatusEffect, IClone {
    using StatusEffect::StatusEffect;
    int32_t number() const override { return sourceFactor->data.GetIntParameter(Number); }
    bool isRandomizedTarget() const override { return sourceFactor->data.GetBoolParameter(IsTargetRandom); }
    void BeginInternal() override { character->status->effects().clone = this; }
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        character->status->effects().clone = nullptr;  // also when a later one had taken the place
    }
    enum { Number, IsTargetRandom };
};

// --- Its other form

class ChangeModeFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        // The target's index decides for all parts, so they change together instead of each
        // turning its own. Any mode but 0 leads back to 0.
        int32_t& modeIndex = target.status->effects().modeIndex;
        modeIndex = modeIndex == 0 ? 1 : 0;
        const bool isOptional = modeIndex != 0;
        TargetUtility::ProcessAllMorvaParts(target, [&](Character& part) {
            if (part.optionalCharacter) {  // else it stays as it is, there and back
                // The data and the skills must change in the same step, since SwapSkill is not
                // told which form is wanted.
                part.status->OverwriteStatusData(isOptional ? part.optionalCharacter : part.memberData->character);
                part.SwapSkill();
            }
            if (AI::TeamAI* team = GetTeamAI(part)) team->RecreateMember(part.memberId);
        });
        AddCommandEffect<EffectChangeMode>(&self, &target)->modeIndex = modeIndex;
        return true;
    }
};

// Prepares the other form on entering the battle, for ChangeModeFactor to switch to later. A uid
// of 0 means that there is none.
class SetOptionalCharacterFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::EnterToBattle; }
    bool Activate(Character& self, Character& target) override {
        if (data.GetUint32Parameter(0) == 0) return false;
        auto unit = CreateUnit(data.GetUint32Parameter(0));
        unit->UpdateLevel(target.data->level, true);
        unit->EquipSkillAutomatically();
        // An element that was set on the target from outside its data stays with it in the other
        // form.
        if (IsValid(target.data->overwriteElement)) unit->overwriteElement = target.data->overwriteElement;
        target.SetOptionalCharacter(unit);
        AddCommandEffect<EffectUpdateOptionalCharacter>(&self, &target)->unit = unit;
        return true;
    }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// ImitationFactor answers for duration and removability itself, so its row names no parameter for
// them.
constexpr P Nowhere{.turnDuration = -1, .unremovability = -1};
const FactorCategories disguises{
    {Category::Imitation, Makes<ImitationFactor, Nowhere>},
    {Category::Illusion, Makes<IllusionFactor, Nowhere>},
    {Category::Clone, MirroredPlaces<StatusEffectClone, P{.turnDuration = 2, .unremovability = 3, .notifiesActor = true}>, "i"},
    {Category::ChangeMode, Makes<ChangeModeFactor>},
    {Category::SetOptionalCharacter, Makes<SetOptionalCharacterFactor>},
};

}  // namespace
}  // namespace Orvane::Battle
