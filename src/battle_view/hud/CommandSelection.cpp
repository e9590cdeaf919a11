/*
 * Carries one turn's choice of commands from its opening until the battle has it. When the player
 * chooses, taps change the mirrored characters, and the end of the choice hides the panels and
 * sends the mirror's selection to the model. When the AI chooses, it works on the model itself, so
 * the mirror is only brought in line and the model's state is moved on directly. Visibility, the
 * end flag and the count of hide animations are shared by both ways and decide when the turn may
 * go on. The menu below ends the choice through the fight button, and lends the player's panels to
 * the backup members while the card of the reverse rush is open.
 */
#include "battle_view/hud/CommandSelection.h"
#include "battle/actors/Character.h"

#include "assets/sound/SoundManager.h"
#include "battle/Controller.h"
#include "battle/Mirror.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/skills/Skill.h"
#include "battle_view/BattleReverseRushDetailSceneScript.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/CourseViews.h"
#include "battle_view/hud/SkillDetailViewer.h"
#include "battle_view/hud/SystemMenu.h"
#include "battle_view/hud/TeamViews.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "scenes/BattleUI.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

constexpr uint32_t SelectionBegins = 1001000;

// Null both when no direction is running and when it has no side change, so the caller tests one
// pointer.
FieldDirection* GetSideChange() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction ? direction->sideChangeDirection.get() : nullptr;
}

// Finds the same member in the model by team and member id, since a mirrored character is another
// object than the real one.
Character* GetModelCharacter(ViewModel& viewModel, const Character& mirrored) {
    return viewModel.root.model->characterController->GetCharacterById(mirrored.team.id, mirrored.memberId);
}

}  // namespace

// Asked anew at each use and tested there, as a battle may run with no screen.
BattleUISceneScript* CommandSelection::screen() const { return controller.sceneScript.Get(); }

bool CommandSelection::IsEnabled() const { return controller.viewModel.stateId() == StateId::SelectCommand; }

void CommandSelection::BeginSelection() {
    // Cleared before either way begins: SelectAutomatically may set it again before it returns.
    isSelectionEnd = false;
    // With no screen there is nobody to ask, so the AI chooses even while automatic play is off.
    if (!isAutomatic && screen()) return Show();
    SelectAutomatically();
    Hide();
}

void CommandSelection::Show() {
    if (isVisible || !screen()) return;
    isVisible = true;
    screen()->playerTeam->BeginCommandSelection();
    screen()->enemyTeam->BeginCommandSelection();
    screen()->enemyTeam->UpdateTargetSelection(true);
    screen()->systemMenu->SetButtonsInteractable(true);
    screen()->commandMenu->Show();  // first, for what is hidden takes no part in animations
    screen()->commandMenu->OnBeginCommandSelection();
    SoundManager::Instance().PlaySound(SelectionBegins);
}

void CommandSelection::Hide() {
    if (!isVisible) return;
    isVisible = false;
    if (!screen()) return;
    screen()->playerTeam->HideCommandSelection();
    screen()->enemyTeam->EndCommandSelection();
    screen()->systemMenu->SetButtonsInteractable(false);
    // Counted before the animation starts, so that a callback coming at once still finds its 1 to
    // take back. EndSelection sets isSelectionEnd right after this, but CanLeave stays false until
    // the count is 0 again.
    ++hideAnimationCount;
    // The animation may outlast this object; the reference is empty then, and the count is left
    // alone.
    screen()->commandMenu->Hide([this, self = Ref(this)] {
        if (self) --hideAnimationCount;
    });
    screen()->skillDetailViewer->Hide();
}

// Only while the choice is open: a late tap must not send it a second time.
void CommandSelection::EndSelection() {
    if (!IsEnabled() || !isVisible || isSelectionEnd) return;
    Hide();
    // Until here the choice exists on the mirror alone. It is sent before isSelectionEnd is set,
    // so the turn cannot leave without it.
    ModelMediator::SendCommandSelection(controller.viewModel);
    elementBlastSelectedCharacters.clear();
    isSelectionEnd = true;
}

void CommandSelection::OnSelectSkill(Skill& skill) {
    // A skill for one friend is not selected yet: the player's panels are asked for the friend
    // first. Without a screen it is selected straight away.
    if (skill.currentData().targetType() == TargetType::FriendSingle && screen()) return screen()->playerTeam->SelectFriend(skill);
    skill.Select();
    UpdateOnSkillSelection(skill.owner);
}

void CommandSelection::OnSelectSkillTarget(Skill& skill, int memberIndex) {
    const auto& members = controller.viewModel.team(TeamId::Player).membersOnField;
    // The index counts in membersOnField: with three members 0 to 2 pass, while -1 and 3 are
    // refused. The negative ones must go first, as -1 cast to size_t would be a huge number. The
    // state is asked too, for the friend may be tapped after the choice has closed.
    if (memberIndex < 0 || size_t(memberIndex) >= members.size() || !IsEnabled()) return;
    skill.target = members[size_t(memberIndex)];
    skill.Select();
    UpdateOnSkillSelection(skill.owner);
}

void CommandSelection::OnSelectElementBlast(Character& owner) {
    if (!IsEnabled() || !owner.elementBlast) return;
    // Earlier blasts give way before this one is selected, so that it finds the element they had
    // claimed.
    ResetSelectionInhibited(*owner.elementBlast);
    owner.elementBlast->Select();
    OnSelectedElementBlast(owner);
    UpdateOnSkillSelection(owner);
}

void CommandSelection::OnSelectedElementBlast(Character& owner) {
    // Select need not have taken, so the blast itself is asked. Appending keeps the order of
    // choice, on which ResetSelectionInhibited relies.
    if (owner.elementBlast && owner.elementBlast->isSelected()) elementBlastSelectedCharacters.push_back(&owner);
}

void CommandSelection::UpdateSkillButtons(const Character& owner) {
    if (PlayerCharacterPanel* panel = screen() ? screen()->playerTeam->GetPlayerPanel(owner) : nullptr) panel->RefreshButtons();
}

// One choice changes what is left of the element for the others, so their blast buttons are
// refreshed as well; the owner has had all its buttons refreshed already. Members who have turned
// to another skill then drop out of the list, and the rest keep their order.
void CommandSelection::UpdateOnSkillSelection(const Character& owner) {
    UpdateSkillButtons(owner);
    if (screen()) screen()->playerTeam->ShowWhoIsHelped(true);
    for (const Character* member : controller.viewModel.team(TeamId::Player).membersOnField)
        if (member && member != &owner)
            if (PlayerCharacterPanel* panel = screen() ? screen()->playerTeam->GetPlayerPanel(*member) : nullptr)
                panel->elementBlastButton.Refresh();
    std::erase_if(elementBlastSelectedCharacters,
                  [](const Character* one) { return !one->elementBlast || !one->elementBlast->isSelected(); });
}

// Those of an element share what they have of it: where it does not last for all, the earliest choices give way.
void CommandSelection::ResetSelectionInhibited(Skill& elementBlast) {
    // Nobody gives way for a blast that costs nothing, or for an owner who has not enough element
    // anyway.
    if (elementBlast.elementConsumption() <= 0 || !elementBlast.HasOwnerEnoughElement()) return;
    // Walks a copy, so changes to the list cannot upset the loop. Whoever gives way here stays
    // listed until UpdateOnSkillSelection sweeps the list.
    for (Character* earlier : std::vector(elementBlastSelectedCharacters)) {
        // Asked again before each member, so that no more choices are taken back than needed. If
        // two have chosen and the element suffices once the first gives way, the second pass
        // returns and the later choice stays.
        if (elementBlast.CanConsumeElement()) return;
        const Skill* chosen = earlier->selectedSkill;
        if (earlier->status->element != elementBlast.owner.status->element || !chosen || chosen->elementConsumption() <= 0) continue;
        if (!earlier->skills.empty()) earlier->SelectSkill(earlier->skills[0]);
        // The model's character falls back to its first skill at the same time, without waiting
        // for the choice to be sent.
        if (Character* real = GetModelCharacter(controller.viewModel, *earlier); real && !real->skills.empty())
            real->SelectSkill(real->skills[0]);
        UpdateSkillButtons(*earlier);
    }
}

void CommandSelection::ReverseRush() {
    Team& side = controller.viewModel.team(TeamId::Player);
    if (!IsEnabled() || !isVisible || !side.CanReverseRush()) return;
    // Must come before EndSelection, which sends what is selected on the mirror.
    side.reverseRushes.Select();
    EndSelection();
}

void CommandSelection::SelectAutomatically() {
    AI::GetRoot(*controller.viewModel.root.model)->GetTeamAIById(TeamId::Player).SelectCommands();
    // The AI has chosen on the model, so nothing is sent; skills and targets are copied the other
    // way, onto the mirror.
    ModelMediator::SynchronizeSkillSelection(controller.viewModel);
    ModelMediator::SynchronizeTargetSelection(controller.viewModel);
    if (screen()) screen()->enemyTeam->UpdateTargetSelection(false);
    FieldDirection* sideChange = GetSideChange();
    // A side change still playing is waited for; otherwise the state moves on at once.
    if (!sideChange || !sideChange->isPlaying()) return OnSideChangeDirectionEnd();
    sideChange->onDirectionEnd.Add(this, [this](bool) {
        // The choice may have ended in another way by then, and the state must not be changed
        // twice.
        if (!isSelectionEnd) OnSideChangeDirectionEnd();
    });
}

void CommandSelection::OnSideChangeDirectionEnd() {
    isSelectionEnd = true;
    controller.viewModel.root.model->stateMachine->ChangeState(StateId::RunCommand);
}

void CommandSelection::OnAutoToggled(bool isOn) {
    isAutomatic = controller.viewModel.root.presentation.isAutomatic = isOn;
    // Switching it on during an open choice ends that choice at once. At other times the flag
    // waits for the next BeginSelection, and switching it off takes nothing back.
    if (!isOn || !IsEnabled() || !isVisible || isSelectionEnd) return;
    SelectAutomatically();
    Hide();
}

void CommandSelection::SelectSkillByAI() {
    if (!IsEnabled()) return;
    ViewModel& viewModel = controller.viewModel;
    AI::TeamAI& ai = AI::GetRoot(*viewModel.root.model)->GetTeamAIById(TeamId::Player);
    ai.SelectCommandsOnlySkillSelection();
    // All go back to their first skill, so a member for whom the AI has no usable suggestion still
    // has something selected. Places on the field may be empty.
    for (Character* member : viewModel.team(TeamId::Player).membersOnField) {
        if (!member) continue;
        member->UnselectSkill();
        if (!member->skills.empty()) member->SelectSkill(member->skills[0]);
    }
    // It named blasts that have just been unselected; the loop below fills it again.
    elementBlastSelectedCharacters.clear();
    for (AI::CharacterAI* member : ai.membersOnField) {
        Character& real = member->character;
        Character* mirrored = viewModel.modelToViewModel->ConvertCharacter(&real);
        const bool isSuggested = real.IsActive() && member->selectedSkill && real.IsSkillSelectable();
        Skill* skill = isSuggested ? viewModel.modelToViewModel->ConvertSkill(&member->selectedSkill->skill) : nullptr;
        if (skill) {
            Character* target = member->selectedSkill->skill.target;
            // The target is a character of the model too and is exchanged for its mirrored one. No
            // target clears whatever an earlier choice left.
            skill->target = target ? viewModel.modelToViewModel->ConvertCharacter(target) : nullptr;
            skill->Select();
            OnSelectedElementBlast(*mirrored);
            UpdateSkillButtons(*mirrored);
        }
        // Stands outside the condition: the AI's choice was only a suggestion, so the real
        // characters keep none of it, whether it was taken over or not.
        real.UnselectSkill();
    }
    ModelMediator::SynchronizeTargetSelection(viewModel);
    // Controller::BeginCommandSelection comes here before anything is visible; Show then updates
    // the target selection itself.
    if (!isVisible || !screen()) return;
    screen()->playerTeam->ShowWhoIsHelped(true);
    screen()->enemyTeam->UpdateTargetSelection(true);
}

// --- The menu

CommandMenu::CommandMenu(BattleUISceneScript& screen)
    : screen(screen),
      rushLevels(std::make_unique<RushLevels>(
          screen, CanvasGroup_BtnChangeAttack_LvSet,
          std::array{Node_BtnChangeAttack_Glow1, Node_BtnChangeAttack_Glow2, Node_BtnChangeAttack_Glow3}, TeamId::Player)) {
    constexpr uint32_t FullyCharged = 1001004;
    rushLevels->onFull = [] { SoundManager::Instance().PlaySound(FullyCharged); };
    screen.OnClick(Btn_Bottomset_BtnFight, [this] {
        this->screen.commandSelection().EndSelection();
        SetInteractable(false);
    });
    screen.Listen(Btn_Bottomset_BtnChangeAttack, UISceneBase::OriginalObject,
                  {.click = [this] { OpenReverseRush(); }, .hold = {}, .refused = [this] { ExplainReverseRush(); }});
    // They stay off until the animation in Show has ended.
    SetInteractable(false);
}

// Defined here, where RushLevels is complete: the header only declares it, and unique_ptr needs
// the whole type to delete it.
CommandMenu::~CommandMenu() = default;

bool CommandMenu::CanReverseRush() const { return screen.playerSide().CanReverseRush(); }

void CommandMenu::SetInteractable(bool isInteractable) {
    screen.GetElement(Btn_Bottomset_BtnFight).SetButtonInteractable(isInteractable);
    // Even when the menu is on, the rush button stays off until the side can rush.
    screen.GetElement(Btn_Bottomset_BtnChangeAttack).SetButtonInteractable(isInteractable && CanReverseRush());
}

void CommandMenu::Show() {
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattle02_Bottomset);
    root.SetActive(true);
    root.PlayAnimation("All_in", this, [this] {
        // The choice may be over before the animation is; the buttons must not come back then.
        if (screen.commandSelection().isVisible) SetInteractable(true);
    });
}

void CommandMenu::Hide(std::function<void()> onHidden) {
    SetInteractable(false);
    screen.GetElement(AnimGrp_uiBattle02_Hint).SetActive(false);  // about a button that goes
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattle02_Bottomset);
    root.GetAnimationController().Stop("All_in", true, true);  // it would end later, and bring the buttons back
    root.PlayAnimation("All_out", Owner::Nobody(), std::move(onHidden));
}

void CommandMenu::HideButtons() {
    for (uint64_t button : {Btn_Bottomset_BtnFight, Btn_Bottomset_BtnChangeAttack}) screen.GetElement(button).SetActive(false);
    showsReverseRush = false;
}

void CommandMenu::OnBeginCommandSelection() {
    const Team& side = screen.playerSide();
    const ArmyId army = screen.viewModel().battleData->availableArmyId;
    // With All or Neutral no side is prescribed, so neither animation is played. Neutral still
    // shows the sign, All does not.
    const bool isFree = army == ArmyId::All || army == ArmyId::Neutral;
    screen.GetElement(Btn_Bottomset_BtnFight).SetActive(true);
    showsReverseRush = army == ArmyId::All && !side.hasMorva();
    screen.GetElement(Btn_Bottomset_BtnChangeAttack).SetActive(showsReverseRush);
    const UIElementObject only = screen.GetElement(AnimGrp_Bottomset_Army);
    only.SetActive(army != ArmyId::All && !side.hasMorva() && !DataUtility::IsQuestTutorial());
    if (!isFree) only.PlayAnimation(army == ArmyId::Law ? "Law" : "Chaos");
    if (!showsReverseRush) return;
    screen.GetElement(Img_BtnChangeAttack_Unready).SetActive(!CanReverseRush());
    screen.GetElement(Img_BtnChangeAttack_Lock).SetActive(side.status.isReverseRushLocked);
    // Plays the side opposite to the one on the field: with Law there, the button shows Chaos.
    screen.GetElement(Btn_Bottomset_BtnChangeAttack).PlayAnimation(side.sideIdOnField == ArmyId::Law ? "Chaos" : "Law");
    rushLevels->Update();
}

// The card asks; meanwhile those who would come in show what they can do.
void CommandMenu::OpenReverseRush() {
    if (isReverseRushOpen || !CanReverseRush()) return;
    isReverseRushOpen = true;
    hasBackupMembersShown = false;
    SetInteractable(false);
    screen.skillDetailViewer->Hide();
    auto show = [this] {
        auto* card = Global::sceneController().FindSceneBase<BattleReverseRushDetailSceneScript>(SCENES::BattleReverseRushDetail);
        // A card that is missing counts as canceled, which gives the panels back. If the answer
        // has already come, the call returns without doing anything.
        if (!card || !isReverseRushOpen) return OnReverseRushAnswered(true);
        screen.GetElement(AnimGrp_uiBattle02_RushCard).SetActive(true);
        screen.GetElement(AnimGrp_RushCard_Holder).PlayAnimation("In");
        card->Show(
            screen.GetObject(AnimGrp_RushCard_Holder), this, [this](bool isCanceled) { OnReverseRushAnswered(isCanceled); },
            screen.playerSide());
    };
    if (Global::sceneController().IsLoadComplete(SCENES::BattleReverseRushDetail, true)) show();
    else screen.LoadSceneAdditive(SCENES::BattleReverseRushDetail, this, show);
    screen.playerTeam->HideCommandSelection([this] {
        // The answer may come while the panels are still hiding; they must not go to the backup
        // members after that.
        if (isReverseRushOpen) ShowBackupMembers();
    });
}

void CommandMenu::ExplainReverseRush() {
    const Team& side = screen.playerSide();
    // Silent while the button is off for another reason, such as the menu still coming in: the
    // rush itself is possible then.
    if (!screen.commandSelection().isVisible || isReverseRushOpen || CanReverseRush()) return;
    // A lock outweighs the rest. Otherwise a side that can change lacks only the charge, and one
    // that cannot gets the third hint.
    screen.Explain(side.status.isReverseRushLocked ? Node_Hint_Locked : side.CanSideChange() ? Node_Hint_Charging : Node_Hint_Alone);
}

void CommandMenu::ShowBackupMembers() {
    hasBackupMembersShown = true;
    Team& side = screen.playerSide();
    for (const Character* member : side.backupMembers)
        for (Skill* skill : member->skills) skill->UpdateContinuousCount();  // by what there is of their elements now
    screen.playerTeam->Update(side, side.backupMembers);
    screen.playerTeam->SetInFront(true);
    screen.playerTeam->ShowCommandSelectionWithoutSelection();
}

void CommandMenu::OnReverseRushAnswered(bool isCanceled) {
    // The first answer counts; a second finds the flag cleared and returns.
    if (!std::exchange(isReverseRushOpen, false)) return;
    const UIElementObject card = screen.GetElement(AnimGrp_uiBattle02_RushCard);
    screen.GetElement(AnimGrp_RushCard_Holder).PlayAnimation("Out", this, [this, card] {
        // If the card was opened again while it went out, it stays active.
        if (!isReverseRushOpen) card.SetActive(false);
    });
    PlayerTeam& view = *screen.playerTeam;
    Team& side = screen.playerSide();
    if (hasBackupMembersShown) {
        view.HideCommandSelection();
        view.SetInFront(false);
    }
    view.Update(side, side.membersOnField);
    // OpenReverseRush hid the panels but left the selection visible, as ReverseRush and
    // EndSelection both require. Only a canceled rush opens the panels again.
    if (!isCanceled) return screen.commandSelection().ReverseRush();
    view.BeginCommandSelection();
    SetInteractable(true);
}

}  // namespace Orvane::Battle::UI
