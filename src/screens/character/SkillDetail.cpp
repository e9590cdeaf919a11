/*
 * Draws the full card of a skill: title, description, cost, target, power, cooldown and the steps
 * of its chain. The Apply methods for characters and battles pack their input into a `Shown` and
 * give it to Show, which stores it and redraws the whole card from it. The step button changes
 * only the step in a copy of that state and goes through Show again. A gran skill has no owner,
 * cost or steps here, so it bypasses `Shown` and shares just ShowKind with the rest.
 */
#include "screens/character/SkillDetail.h"
#include "battle/actors/Character.h"

#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/Global.h"
#include "data/EffectDescription.h"
#include "data/ElementUtility.h"
#include "data/GranSkill.h"
#include "data/MessageManager.h"
#include "scenes/SkillDetail.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::SkillDetail;
using namespace MsgId;

SCENE_SCRIPT(SkillDetailSceneScript);

namespace {

constexpr int GranSkillTitle = 3052;
// Entry i belongs to step i + 1. Show walks both arrays with one index, so they must stay equally
// long.
constexpr uint64_t StepMarks[] = {Img_StepSet_Step01, Img_StepSet_Step02, Img_StepSet_Step03};
constexpr uint64_t StepLamps[] = {Img_Step01_On01, Img_Step02_On02, Img_Step03_On03};

int GetTitle(SkillType type) {
    switch (type) {
        case SkillType::ClassSkill:
        case SkillType::CharacterSkill: return UIBattleSkillDetailCharacterSkill;
        case SkillType::ElementBlast: return UIBattleSkillDetailElementBlast;
        default: return UIBattleSkillDetailNormalSkill;
    }
}

}  // namespace

// The types are grouped as in GetTitle, so that the title and the look of a card agree. A type not
// named here looks like a normal attack.
std::string_view SkillDetail::GetAnimationName(SkillType type) {
    switch (type) {
        case SkillType::ClassSkill:
        case SkillType::CharacterSkill: return "Skill";
        case SkillType::ElementBlast: return "EB";
        default: return "Attack";
    }
}

SkillDetail::SkillDetail(UISceneBase& scene, int duplicateIndex) : SubParts(scene, CanvasGroup_SkillPool_uiSkillDetail01, duplicateIndex) {
    OnClick(Btn_TSet_BtnStep, [this] {
        Shown next = shown;
        // After the last step comes the first again: a chain of three goes 1, 2, 3, 1.
        next.step = shown.step < shown.skill.CalculateContinuousUseCount() ? shown.step + 1 : 1;
        Show(next);
    });
}

// Outside a battle the differences stay 0, the step stays 1 and the general maximum stands in for
// what the owner can hold.
void SkillDetail::Apply(const Data::Skill& skill, const Data::Character& owner, bool isLevelUpPreview) {
    Show({.skill = skill,
          .element = owner.element(),
          .elementAmountMax = ElementUtility::ElementAmountMax,
          .isLevelUpPreview = isLevelUpPreview});
}

// Keeps what the battle has changed as differences, not as final values, so that Show can add them
// to whichever step of the chain is on view. A cooldown of 3 turns where the data says 5 is kept
// as -2.
SkillDetail::Shown SkillDetail::GetShown(Battle::Skill& skill) {
    const Battle::SkillStatus& status = skill.status;
    return {.skill = skill.data,
            .element = skill.owner.status->element,
            .elementAmountMax = skill.owner.GetElementAmountMax(),
            .requiredElementDifference = status.requiredElementAmountDifference,
            .elementConsumptionDifference = status.elementConsumptionDifference,
            .cooldownTurnDifference = status.cooldownTurn - skill.data->cooldownTurn,
            .isElementConsumptionModified = skill.IsElementConsumptionModified()};
}

void SkillDetail::ApplyByInitialData(Battle::Skill& skill) { Show(GetShown(skill)); }

void SkillDetail::ApplyByCurrentData(Battle::Skill& skill) {
    Shown current = GetShown(skill);
    current.step = skill.continuousUseCount;
    // The battle decides the step here, so the button no longer reacts, though a chain still shows
    // it.
    current.canStep = false;
    Show(current);
}

// Leaves `shown` alone: it still describes the last skill that went through Show.
void SkillDetail::ApplyGranSkill(const Data::GranSkill& skill) {
    ShowKind(true, GranSkillTitle, GranSkillAnimationName, skill.name(), skill.description());
    GetElement(AnimGrp_Values_AttackSet).PlayAnimation(skill.HasFactorOnAttack() ? "Basis" : "Disabled");
    GetElement(AnimGrp_Values_DefenseSet).PlayAnimation(skill.HasFactorOnDefence() ? "Basis" : "Disabled");
}

void SkillDetail::ShowKind(bool isGranSkill, int title, std::string_view animation, std::string_view name,
                           std::string_view description) const {
    GetElement(CanvasGroup_DetailSet01_TSet).SetActive(!isGranSkill);
    GetElement(CanvasGroup_DetailSet01_EBType).SetActive(isGranSkill);
    GetElement(TxtLabel_DetailSet01_TextGenre).SetMessageId(title);
    GetElement(Img_DetailSet01_PanelBG).PlayAnimation(animation);
    GetElement(Txt_DetailSet01_TextSkillName).SetText(name);
    GetElement(TxtLabel_DetailSet01_TextDescription).SetText(description);
}

// Redraws everything, since a card is used again for other steps and other skills. `shown.skill`
// remains the first of the chain, while the local `skill` moves on to the step to be drawn; the
// two must not be mixed up below.
void SkillDetail::Show(const Shown& newShown) {
    shown = newShown;
    Data::Skill skill = shown.skill;
    // Step 3 follows `next` twice. A chain that ends sooner stops at its last skill.
    for (int step = 1; step < shown.step && skill->next; ++step) skill = Data::Skill(skill->next);
    ShowKind(false, GetTitle(skill.type()), GetAnimationName(skill.type()), skill.name(),
             Global::skillEffectDescriptionGenerator().GenerateDescriptionWithTag(skill.uid));
    GetElement(SAtlas_TSet_IconSkill).ChangeAtlasSprite(skill->iconName);

    // A battle can take away more than the skill needs: 2 with a difference of -3 shows 0, not -1.
    const int32_t required = std::max(skill->requiredElementAmount + shown.requiredElementDifference, 0);
    GetElement(SAtlas_Values_IconElement).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(shown.element));
    const UIElementObject amount = GetElement(TxtLabel_IconElement_ElementNum);
    amount.SetMessageId(UIBattleOverlaysSkillDetailsElementNum, {{"ElementNum", required}});
    amount.SetColor(float(required) > shown.elementAmountMax ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});  // more than its owner can hold
    const UIElementObject consumption = GetElement(TxtLabel_IconElement_ElementCostNum);
    // The consumption appears only if the battle has changed it and this step consumes something
    // by its own data.
    consumption.SetActive(shown.isElementConsumptionModified && skill->elementConsumption > 0);
    consumption.SetMessageId(UIBattleOverlaysSkillDetailsElementConsumption,
                             {{"ElementConsumption", std::max(skill->elementConsumption + shown.elementConsumptionDifference, 0)}});

    // Level 0 means that there is no level to show.
    GetElement(TxtLabel_TSet_TextLvNum).SetActive(skill->level != 0);
    GetElement(TxtLabel_TSet_TextLvNum)
        .SetMessageId(shown.isLevelUpPreview ? UIBattleOverlaysSkillDetailsLvNumOrange : UIBattleOverlaysSkillDetailsLvNum,
                      {{"Level", skill->level}});
    const std::string target = skill.GetTargetMessage();  // none for those beside another: the skill's text names them
    GetElement(TxtLabel_Values_TextTargetNum)
        .SetText(target.empty() ? target : MessageManager::GetMessage(UIBattleOverlaysSkillDetailsTarget) + target);
    ShowPower(skill);

    // A skill that only triggers another one waits for that one.
    const Data::Skill following = skill.aiType() == SkillAIType::Trigger ? skill.GetFollowingSkill() : Data::Skill();
    // The following skill counts only if there is one. Otherwise, and for all other types, the
    // skill's own cooldown stands.
    const int32_t cooldownTurn = (following.IsValid() ? following : skill)->cooldownTurn;
    // The cooldown in the data decides whether the text is seen; the battle's difference changes
    // just the number in it.
    GetElement(TxtLabel_Values_TextTurnNum).SetActive(cooldownTurn > 0);
    GetElement(TxtLabel_Values_TextTurnNum)
        .SetMessageId(UIBattleOverlaysSkillDetailsCooldownTurn, {{"CooldownTurn", cooldownTurn + shown.cooldownTurnDifference}});

    // Counted from the first of the chain. From the local `skill` the count would leave out the
    // steps already passed.
    const int stepCount = shown.skill.CalculateContinuousUseCount();
    GetElement(Btn_TSet_BtnStep).SetActive(stepCount > 1);
    GetElement(Btn_TSet_BtnStep).SetButtonInteractable(shown.canStep);
    // At step 2 of a chain of three, three marks are seen and two lamps are lit. A single skill
    // has one of each.
    for (int i = 0; i < int(std::size(StepMarks)); ++i) {
        GetElement(StepMarks[i]).SetActive(i < stepCount);
        GetElement(StepLamps[i]).SetActive(i < shown.step);
    }
}

// Chooses the wording by the effect: healing and damage give a number, buffs and debuffs only a
// word. It reads `shown` for the preview colours, so Show must have stored the new state first.
void SkillDetail::ShowPower(const Data::Skill& skill) const {
    const UIElementObject text = GetElement(TxtLabel_Values_TextPowerNum);
    // The default case may have hidden the text for the skill shown before, and the other cases do
    // not switch it on themselves.
    text.SetActive(true);
    switch (skill.effectType()) {
        case SkillEffectType::Heal: {
            const int power = skill.CalculateTotalHealPower();
            // Healing below 1 gets a word instead of a number, whereas damage of 0 hides the text
            // altogether.
            return text.SetMessageId(
                shown.isLevelUpPreview ? UIBattleOverlaysSkillDetailsRecoveryNumOrange : UIBattleOverlaysSkillDetailsRecoveryNum,
                {{"PowerNum", power < 1 ? MessageManager::GetMessage(UIBattleOverlaysSkillDetailsPowerNone) : std::to_string(power)}});
        }
        case SkillEffectType::Buff:
        case SkillEffectType::Debuff:
            // Here the target decides, not whether the effect is called a buff or a debuff.
            return text.SetMessageId(Battle::TargetsFriend(skill.targetType()) ? UIBattleOverlaysSkillDetailsAssist
                                                                               : UIBattleOverlaysSkillDetailsBlock);
        default:
            text.SetActive(skill.CalculateTotalPower() > 0);
            text.SetMessageId(shown.isLevelUpPreview ? UIBattleOverlaysSkillDetailsPowerNumOrange : UIBattleOverlaysSkillDetailsPowerNum,
                              {{"PowerNum", skill.CalculateTotalPower()}});
    }
}

}  // namespace Orvane
