#include "battle_view/hud/SkillButtons.h"
#include "battle/actors/Character.h"

#include "assets/sound/SoundManager.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/ElementPoints.h"
#include "battle_view/hud/SkillDetailViewer.h"
#include "battle_view/hud/TeamViews.h"
#include "scenes/BattleUI.h"
#include "tables/Skill.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

constexpr uint32_t SkillUnlocked = 1001002, ElementBlastUnlocked = 1001003;

constexpr SkillFace Faces[] = {{Node_Skills_PositionAttack1, Btn_PositionAttack1_BtnAttack1, SAtlas_BtnAttack1_Icon_1,
                                Img_BtnAttack1_Selected_1, AnimGrp_BtnAttack1_Cooling_1, TxtLabel_Cooling_Turns_1},
                               {Node_Skills_PositionAttack2, Btn_PositionAttack2_BtnAttack2, SAtlas_BtnAttack2_Icon_2,
                                Img_BtnAttack2_Selected_2, AnimGrp_BtnAttack2_Cooling_2, TxtLabel_Cooling_Turns_2},
                               {Node_Skills_PositionAttack3, Btn_PositionAttack3_BtnAttack3, SAtlas_BtnAttack3_Icon_3,
                                Img_BtnAttack3_Selected_3, AnimGrp_BtnAttack3_Cooling_3, TxtLabel_Cooling_Turns_3}};

// Those who are chosen pulse together.
void Pulse(const UIElementObject& mark, Orvane::UI::AnimationSynchronizer& pulse, bool isOn) {
    mark.SetVisible(isOn);
    if (isOn) pulse.Play(mark.GetAnimationController());
    else pulse.Stop(mark.GetAnimationController());
}

bool CanSelectNow(Skill& skill) { return skill.CanSelect() && skill.owner.IsSkillSelectable(); }

}  // namespace

SkillButton::SkillButton(PlayerCharacterPanel& panel, int skillIndex) : panel(panel), face(Faces[skillIndex]), skillIndex(skillIndex) {
    SkillDetailViewer& details = *panel.screen.skillDetailViewer;
    panel.screen.Listen(face.button, panel.copy,
                        {.click = [this] { Select(); },
                         .hold =
                             [this, &details] {
                                 if (isShown && skill) details.Show(*skill, false);
                             },
                         .release =
                             [this, &details] {
                                 if (isShown) details.Hide();
                             }});
    Get(face.selected).SetVisible(false);
    Get(face.place).SetActive(false);  // until it is shown for the first time
}

UIElementObject SkillButton::Get(uint64_t elementId) const { return panel.screen.GetElement(elementId, panel.copy); }

void SkillButton::UpdateWithSkill(Skill* newSkill) {
    if (skill != newSkill) ShowTurns(newSkill ? newSkill->cooldownTurn : 0);  // those of the former one are not this one's
    skill = newSkill;
    Get(face.button).SetActive(skill != nullptr);
    Refresh();
}

void SkillButton::Refresh() {
    if (!skill) return;
    Get(face.icon).ChangeAtlasSprite(skill->currentData()->iconName);
    if (panel.hidesUselessSkills()) Get(face.place).SetActive(CanSelectNow(*skill));
    const bool isForced = IsForced();
    const int turns = isForced ? 0 : skill->cooldownTurn;
    Get(face.cooling).SetActive(turns > 0);
    if (turns > shownTurns) ShowTurns(turns);  // that there are fewer is seen to happen
    Get(face.button).SetButtonInteractable(isForced || (isShown && CanSelectNow(*skill)));
    SetSelected(isForced || (isShown && skill->isSelected() && skill->owner.IsSkillSelectable()));
}

void SkillButton::ShowTurns(int turns) {
    shownTurns = turns;
    Get(face.turns).SetNumberToText(turns);
}

bool SkillButton::IsForced() const {
    return skill && std::ranges::any_of(skill->owner.status->statusEffects(), [this](const StatusEffect* effect) {
               return effect->enabled && effect->looks.charged && effect->looks.charged->GetSourceSkill() == skill;
           });
}

void SkillButton::SetSelected(bool selected) {
    if (isSelected == selected) return;
    isSelected = selected;
    Pulse(Get(face.selected), panel.screen.playerTeam->skillPulse, selected);
}

void SkillButton::UpdateSelection() { SetSelected(skill && (skill->isSelected() || IsForced())); }

void SkillButton::Show(bool showsAlways, bool isNowSelectable) {
    if (!skill) return;
    Refresh();
    if (!showsAlways && !skill->HasOwnerEnoughElement()) {
        if (isNowSelectable) unlockedSkill = nullptr;
        return;
    }
    const bool stands = std::exchange(isShown, true);
    isSelectable = isNowSelectable;
    if (!panel.hidesUselessSkills()) Get(face.place).SetActive(true);
    StopAtOnce(Get(face.place));
    if (skill->cooldownTurn < shownTurns)
        Get(face.place).PlayAnimation("ReOn", &panel, [this] {
            if (skill) ShowTurns(skill->cooldownTurn);
        });
    if (!stands) Get(face.place).PlayAnimation("In" + std::to_string(skillIndex + 1), &panel, [this] { Refresh(); });
    if (isNowSelectable) PlayUnlockDirection();
}

void SkillButton::Hide() {
    if (!isShown) return;
    isShown = false;
    Get(face.button).SetButtonInteractable(false);
    SetSelected(false);
    StopAtOnce(Get(face.place));
    Get(face.place).PlayAnimation("Out" + std::to_string(skillIndex + 1));
}

void SkillButton::Select() {
    if (!skill || IsForced() || !isSelectable || !isShown) return;
    panel.screen.skillDetailViewer->Show(*skill, true);
    panel.screen.commandSelection().OnSelectSkill(*skill);
}

void SkillButton::PlayUnlockDirection() {
    if (!skill->HasOwnerEnoughElement() || skill->cooldownTurn > 0) {
        unlockedSkill = nullptr;
        return;
    }
    if (unlockedSkill == skill || skill->requiredElementAmount() <= 0 || !skill->owner.IsAlive()) return;
    unlockedSkill = skill;
    Get(face.place).PlayAnimation("Play");
    SoundManager::Instance().PlaySound(SkillUnlocked);
}

ElementBlastButton::ElementBlastButton(PlayerCharacterPanel& panel) : panel(panel) {
    SkillDetailViewer& details = *panel.screen.skillDetailViewer;
    panel.screen.Listen(Btn_Playerset02_BtnEB, panel.copy,
                        {.click =
                             [this] {
                                 if (isSelectable && !Unselect()) Select();
                             },
                         .hold =
                             [this, &details] {
                                 if (isShown && skill) details.Show(*skill, false);
                             },
                         .release =
                             [this, &details] {
                                 if (isShown) details.Hide();
                             }});
    Get(Btn_Playerset02_BtnEB).SetActive(false);
    Get(AnimGrp_Playerset02_EbEffect).SetActive(false);
    Get(Img_BtnEB_Selected_4).SetVisible(false);
}

UIElementObject ElementBlastButton::Get(uint64_t elementId) const { return panel.screen.GetElement(elementId, panel.copy); }

void ElementBlastButton::UpdateWithSkill(Skill* newSkill) {
    skill = newSkill;
    Hide();
}

// It appears once its owner can pay for it.
void ElementBlastButton::Show(bool isNowSelectable) {
    isSelectable = isNowSelectable;
    isShown = skill && skill->HasOwnerEnoughElement() && skill->owner.IsAlive();
    Get(Btn_Playerset02_BtnEB).SetActive(isShown);
    if (isShown) Get(SAtlas_BtnEB_Icon_4).ChangeAtlasSprite(skill->currentData()->iconName);
    Refresh();
    if (isNowSelectable) PlayUnlockDirection();
}

void ElementBlastButton::Hide() {
    isShown = false;
    SetSelected(false);
    Get(Btn_Playerset02_BtnEB).SetActive(false);
    Get(AnimGrp_Playerset02_EbEffect).SetActive(false);
}

bool ElementBlastButton::CanPress() const {
    return skill && isShown && skill->CanSelectWithoutConsumeElement() && skill->owner.IsSkillSelectable();
}

void ElementBlastButton::Refresh() {
    if (!isShown) return;
    const bool isChosen = skill->isSelected(), isReady = CanSelectNow(*skill);
    Get(Btn_Playerset02_BtnEB).SetButtonInteractable(CanPress() || !isSelectable);
    Get(Btn_Playerset02_BtnEB).PlayAnimation(isChosen || isReady || !isSelectable ? "Active" : "Off");
    Get(AnimGrp_Playerset02_EbEffect).SetActive(isSelectable && (isChosen || isReady));
    SetSelected(isChosen);
}

void ElementBlastButton::SetSelected(bool selected) {
    if (isSelected == selected) return;
    isSelected = selected;
    Pulse(Get(Img_BtnEB_Selected_4), panel.screen.playerTeam->elementBlastPulse, selected);
    ShowAura(selected && skill);
}

// A light behind the skills: as its side shines, and in another light with each further stage of a blast that grows.
void ElementBlastButton::ShowAura(bool isOn) const {
    static constexpr Color OfLaw{0.44f, 0.63f, 1, 0.85f}, OfChaos{0.77f, 0.48f, 1, 0.85f}, Second{1, 0.42f, 0.3f, 0.9f},
        Third{1, 0.89f, 0.48f, 1};
    const UIElementObject aura = Get(AnimGrp_Charaset_Aura);
    aura.GetAnimationController().StopAll();
    aura.SetActive(isOn && !skill->owner.isMorva());
    if (!isOn) return;
    const int stage = skill->continuousUseCount;
    aura.SetColor(stage == 2 ? Second : stage >= 3 ? Third : skill->owner.team.sideIdOnField == ArmyId::Chaos ? OfChaos : OfLaw);
    if (stage >= 2) aura.PlayAnimation(stage == 2 ? "Eb_Aura01" : "Eb_Aura02");
}

void ElementBlastButton::Select() {
    if (!skill || !skill->owner.IsSkillSelectable()) return;
    Get(Btn_Playerset02_BtnEB).PlayAnimation("Decide");
    panel.screen.skillDetailViewer->Show(*skill, true);
    panel.screen.commandSelection().OnSelectElementBlast(skill->owner);
    panel.screen.elementPoints->Fly(skill->owner.status->element, Get(Btn_Playerset02_BtnEB));
    if (BattleDirection* direction = BattleDirection::Instance(); direction && direction->view.voicePlayer)
        direction->view.voicePlayer->PlayElementBlastSelect(*skill);
}

bool ElementBlastButton::Unselect() {
    if (!skill || !skill->isSelected()) return false;
    panel.skillButtons[0].Select();
    return true;
}

// Once when it can be paid, and again for each further stage.
void ElementBlastButton::PlayUnlockDirection() {
    if (std::exchange(unlockedSkill, skill) != skill) unlockedStage = -1;
    if (!skill || !skill->HasOwnerEnoughElement() || !skill->owner.IsAlive()) {
        unlockedStage = -1;
        return;
    }
    const int before = std::exchange(unlockedStage, skill->continuousUseCount);
    if (before >= unlockedStage) return;
    SoundManager::Instance().PlaySound(ElementBlastUnlocked);
    panel.screen.elementPoints->Fly(skill->owner.status->element, Get(Btn_Playerset02_BtnEB));
    if (BattleDirection* direction = BattleDirection::Instance(); direction && direction->view.voicePlayer)
        direction->view.voicePlayer->SetElementBlastUnlockedCharacter(skill->owner);
}

}  // namespace Orvane::Battle::UI
