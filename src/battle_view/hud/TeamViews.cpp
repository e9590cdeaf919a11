/*
 * Keeps the panels of both sides in step with the members on the field and turns touches on them
 * into choices. TeamView::Update assigns characters to panels and fills panelsOnDisplay, which the
 * other methods index by member, so it has to run before them. PlayerTeam leads the choice of a
 * friend through a small state machine and hands the result to command selection. EnemyTeam
 * changes the target held by the player's side and then redraws the panels and the marker from it.
 * Callbacks of animations check the current state again, since it may have changed while they ran.
 */
#include "battle_view/hud/TeamViews.h"

#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/SkillDetailViewer.h"
#include "core/CountableAction.h"
#include "core/Global.h"
#include "scenes/BattleUI.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/widgets/ClickableRect.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

// Of members, then of a giant's parts.
constexpr uint64_t PlayerPlaces[] = {Node_PlayerSet_Place1, Node_PlayerSet_Place2, Node_PlayerSet_Place3, Node_PlayerSet_Place4,
                                     Node_PlayerSet_Giant1, Node_PlayerSet_Giant2, Node_PlayerSet_Giant3};
constexpr uint64_t EnemyPlaces[] = {Node_EnemySet_Place1, Node_EnemySet_Place2, Node_EnemySet_Place3, Node_EnemySet_Place4,
                                    Node_EnemySet_Giant1, Node_EnemySet_Giant2, Node_EnemySet_Giant3};
constexpr uint64_t FrontPlaces[] = {Node_Front_Place1, Node_Front_Place2, Node_Front_Place3, Node_Front_Place4,
                                    Node_Front_Giant1, Node_Front_Giant2, Node_Front_Giant3};
constexpr uint64_t ChoicePlaces[] = {Node_Front_Choice1,      Node_Front_Choice2,      Node_Front_Choice3,     Node_Front_Choice4,
                                     Node_Front_GiantChoice1, Node_Front_GiantChoice2, Node_Front_GiantChoice3};
constexpr uint32_t EnemyChosen = 1000006;
constexpr float ShowsChoiceFor = 0.4f;

// A negative line means there is none. With a line of 300, 299 hp is over it and 300 is not. A
// line of 0 is passed at exactly 0 hp, which the plain comparison would miss.
bool IsOverLine(int32_t hp, int32_t line) { return line >= 0 && (hp < line || (hp == 0 && line == 0)); }

}  // namespace

// An index below 0 or past the displayed panels gives null, so callers have to check the result.
CharacterPanel* TeamView::GetPanel(int memberIndex) const {
    return memberIndex >= 0 && size_t(memberIndex) < panelsOnDisplay.size() ? panelsOnDisplay[size_t(memberIndex)] : nullptr;
}

std::vector<CharacterPanel*> TeamView::GetMorvaPanels() const {
    return {panels[MembersMax].get(), panels[MembersMax + 1].get(), panels[MembersMax + 2].get()};
}

// Members beyond the fourth get no panel. Update cuts its own loop to the number of panels
// returned here.
std::vector<CharacterPanel*> TeamView::ChoosePanels(const std::vector<Character*>& members) const {
    std::vector<CharacterPanel*> chosen;
    for (size_t i = 0; i < std::min<size_t>(members.size(), MembersMax); ++i) chosen.push_back(panels[i].get());
    return chosen;
}

void TeamView::Update(Team& newTeam, const std::vector<Character*>& members) {
    team = &newTeam;
    // The first part's panel still holds the character of the last update, which is how a new
    // giant is noticed. This has to come before the panels are refilled below, or the two would
    // always match.
    if (team->hasMorva() && !members.empty() &&
        panels[MembersMax]->character != members.front()) {  // the parts of a new one come when it has been called out
        areSubPartsShown = false;
        root.GetAnimationController().Sample("Mrv_In", 0, true);
    }
    panelsOnDisplay = team->hasMorva() ? GetMorvaPanels() : ChoosePanels(members);
    // A giant offers three panels even if fewer members are given. With two members, panels 4 and
    // 5 stay on display and panel 6 is emptied below; the cut also keeps members[i] within range.
    panelsOnDisplay.resize(std::min(panelsOnDisplay.size(), members.size()));
    for (size_t i = 0; i < panelsOnDisplay.size(); ++i)
        if (panelsOnDisplay[i]) panelsOnDisplay[i]->UpdateWithCharacter(members[i], false);
    // Panels that are not on display lose their character, so none keeps a pointer to a member of
    // the former line-up.
    for (const auto& panel : panels)
        if (std::ranges::find(panelsOnDisplay, panel.get()) == panelsOnDisplay.end()) panel->UpdateWithCharacter(nullptr, false);
}

void TeamView::UpdateWithMembersOnField(Team& newTeam) { Update(newTeam, newTeam.membersOnField); }

void TeamView::OverGLine() const {
    for (CharacterPanel* panel : GetMorvaPanels()) {
        const Character* part = panel->character;
        // The hp line is consulted only when the data says IsVorgathFirst; for other Morva parts
        // the panel is told at once. Panels without a character are passed over.
        if (part && part->isMorva() && (!part->data->IsVorgathFirst() || IsOverLine(part->status->hp, part->morvaPart->data->gLineHp)))
            panel->OverGLine(false);
    }
}

void TeamView::OverSmallGLine() const {
    for (CharacterPanel* panel : GetMorvaPanels())
        if (const Character* part = panel->character;
            part && part->isMorva() && IsOverLine(part->status->hp, part->morvaPart->data->gLineHp2))
            panel->OverGLine(true);
}

void TeamView::ShowMorvaSubParts(bool isShown) {
    if (team && team->hasMorva() && team->morva->isDown()) isShown = false;  // a resumed battle may begin with it down
    // The exchange returns the former state, so the animation plays on a change only and repeated
    // calls are harmless to one that is running.
    if (std::exchange(areSubPartsShown, isShown) != isShown) root.PlayAnimation(isShown ? "Mrv_In" : "Mrv_Out");
}

// --- The player's side

PlayerTeam::PlayerTeam(BattleUISceneScript& screen) : TeamView(screen, AnimGrp_uiBattle02_PlayerSet) {
    // The last argument is false for the four members and for the first part at index 4, and true
    // for the parts at 5 and 6.
    for (int i = 0; i < MembersMax + MorvaParts; ++i)
        panels.push_back(std::make_unique<PlayerCharacterPanel>(screen, i, PlayerPlaces[i], i > MembersMax));
    for (uint64_t element : {AnimGrp_PlayerSet_Playerset02, Node_PlayerSet_Charaset, Node_uiBattle02_Front, AnimGrp_uiBattle02_Selection,
                             AnimGrp_uiBattle02_Elementset})
        screen.GetElement(element).SetActive(false);
    for (int i = 0; i < MembersMax; ++i) {
        screen.DuplicateObject(Btn_Front_Choose, i).SetActive(false);
        screen.Listen(Btn_Front_Choose, i, {.click = [this, i] { Choose(i); }, .hold = {}});
    }
    screen.GetElement(Btn_Front_Choose).SetActive(false);
    // A click on cancel takes two steps: it sets Received, and the end of the click closes the
    // selection. The back key closes it within the same call. Both are refused unless the
    // selection waits for input.
    screen.Listen(Btn_Selection_Cancel, UISceneBase::OriginalObject,
                  {.click = [this] { CancelSelection(false); },
                   .hold = {},
                   .clickEnd =
                       [this] {
                           if (selection == Selection::Received) EndSelection({});
                       },
                   .backKey = [this] { CancelSelection(true); }});
    root.GetAnimationController().Sample("Bg_In", 0, true);
}

PlayerCharacterPanel* PlayerTeam::GetPlayerPanel(const Character& member) const {
    // The cast holds because the constructor fills this team with PlayerCharacterPanel objects
    // only. The result is null when the member has no panel on display.
    return static_cast<PlayerCharacterPanel*>(GetPanel(member.memberIndex));
}

void PlayerTeam::BeginCommandSelection() {
    ShowWhoIsHelped(true);
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) static_cast<PlayerCharacterPanel*>(panel)->ShowCommandSelection(true);
    if (BattleDirection* direction = BattleDirection::Instance(); direction && direction->view.voicePlayer)
        direction->view.voicePlayer->PlayElementBlastUnlock();
    ShowBackground();
}

void PlayerTeam::ShowCommandSelectionWithoutSelection() {
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) static_cast<PlayerCharacterPanel*>(panel)->ShowCommandSelection(false);
    ShowBackground();
}

void PlayerTeam::ShowBackground() {
    // Several calls may come before the background is hidden again; the first one plays the
    // animation and the others return here.
    if (std::exchange(isBackgroundShown, true)) return;  // since the staging before
    StopAtOnce(root);
    root.PlayAnimation("Bg_In");
}

void PlayerTeam::HideCommandSelection(std::function<void()> onHidden) {
    ShowWhoIsHelped(false);
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) static_cast<PlayerCharacterPanel*>(panel)->HideCommandSelection();
    // Cleared before "Bg_Out" ends, so a selection that begins meanwhile stops that animation and
    // plays "Bg_In" instead of taking the background for shown.
    isBackgroundShown = false;
    StopAtOnce(root);
    root.PlayAnimation("Bg_Out", this, std::move(onHidden));
}

void PlayerTeam::UpdateElements(const Elements& elements) const {
    constexpr std::pair<uint64_t, uint64_t> parts[] = {{TxtLabel_Fire_Number, Img_Fire_Part},
                                                       {TxtLabel_Water_Number, Img_Water_Part},
                                                       {TxtLabel_Air_Number, Img_Air_Part},
                                                       {TxtLabel_Earth_Number, Img_Earth_Part}};
    for (size_t i = 0; i < std::size(parts); ++i) {
        // The whole part is written as a number and the rest fills the gauge: an amount of 2.75
        // shows 2 and a gauge of 0.75. The order of parts has to match that of elements.amounts.
        const float amount = elements.amounts[i], whole = std::trunc(amount);
        screen.GetElement(parts[i].first).SetNumberToText(int(whole));
        screen.GetElement(parts[i].second).SetGauge(amount - whole);
    }
}

void PlayerTeam::ShowElements(bool isShown) {
    if (std::exchange(areElementsShown, isShown) == isShown) return;
    const UIElementObject elements = screen.GetElement(AnimGrp_uiBattle02_Elementset);
    if (isShown) elements.SetActive(true), elements.PlayAnimation("All_in");
    else
        elements.PlayAnimation("All_out", this, [this, elements] {
            // The elements may have been shown again while "All_out" was playing; then the end of
            // that animation must not switch them off.
            if (!areElementsShown) elements.SetActive(false);
        });
}

void PlayerTeam::SetInFront(bool isInFront) {
    screen.GetElement(Node_uiBattle02_Front).SetActive(isInFront);
    for (size_t i = 0; i < panelsOnDisplay.size() && i < MembersMax; ++i)
        if (const auto* panel = static_cast<PlayerCharacterPanel*>(panelsOnDisplay[i]))
            isInFront ? panel->MoveTo(FrontPlaces[i]) : panel->MoveBack();
}

// Starts Idle, Showing, WaitsInput, then Selected or Received, and back to Idle. A call in any
// other state than Idle is ignored. The skill is kept by address until the choice is reported, so
// it has to outlive the selection.
void PlayerTeam::SelectFriend(Skill& skill) {
    if (selection != Selection::Idle) return;
    selection = Selection::Showing;
    selectedSkill = &skill;
    screen.GetElement(Node_uiBattle02_Front).SetActive(true);
    const UIElementObject dark = screen.GetElement(AnimGrp_uiBattle02_Selection);
    dark.SetActive(true);
    SwitchChoices(true);
    screen.skillDetailViewer->Show(skill, false);
    backKey = Global::inputBackKeyController().Hold(screen.GetElement(Btn_Selection_Cancel));
    // Touches count from the end of "In" onwards; until then the state is Showing, and both Choose
    // and CancelSelection refuse it.
    dark.PlayAnimation("In", this, [this] {
        if (selection == Selection::Showing) selection = Selection::WaitsInput;
    });
}

void PlayerTeam::ShowWhoIsHelped(bool isShown) const {
    // A member helps the target when its selected skill is aimed at exactly that character and
    // takes a single friend. Calling with isShown false clears the marks on the displayed panels.
    const auto helps = [](const Character* member, const Character* target) {
        const Skill* skill = member ? member->selectedSkill : nullptr;
        return skill && skill->target == target && skill->currentData().targetType() == TargetType::FriendSingle;
    };
    for (const CharacterPanel* panel : panelsOnDisplay) {
        if (!panel) continue;
        const bool isHelped = isShown && panel->character && std::ranges::any_of(team->membersOnField, [&](const Character* member) {
                                  return helps(member, panel->character);
                              });
        screen.GetElement(Img_Playerset02_Helped, panel->copy).SetActive(isHelped);
    }
}

void PlayerTeam::SwitchChoices(bool isShown, std::optional<int> except) {
    for (const Character* member : screen.playerSide().survivorsOnField) {
        const int index = member->memberIndex;
        // An empty except equals no index, so nobody is left out then. Indices from 4 on have no
        // choice button and are skipped.
        if (index >= MembersMax || index == except) continue;
        const UIElementObject prompt = screen.GetElement(Img_Choose_Prompt, index), choice = screen.GetElement(Btn_Front_Choose, index);
        // The place tables list four members and then three parts. A giant's part with index 1
        // therefore uses entry 5, and an ordinary member with index 1 uses entry 1.
        const int place = index + (member->isMorva() ? MembersMax : 0);
        if (const PlayerCharacterPanel* panel = GetPlayerPanel(*member)) isShown ? panel->MoveTo(FrontPlaces[place]) : panel->MoveBack();
        if (isShown) choice.SetParentCopy(ChoicePlaces[place], UISceneBase::OriginalObject);
        choice.SetActive(isShown);
        if (isShown) promptPulse.Play(prompt.GetAnimationController());
        else promptPulse.Stop(prompt.GetAnimationController());
    }
}

void PlayerTeam::Choose(int memberIndex) {
    if (selection != Selection::WaitsInput) return;
    selection = Selection::Selected;
    // The other panels move back at once while the chosen one stays in front for 0.4 seconds. The
    // state Selected keeps further touches and the cancel button out until EndSelection runs.
    SwitchChoices(false, memberIndex);
    screen.delayActions.Add([this, memberIndex] { EndSelection(memberIndex); }, ShowsChoiceFor);
}

void PlayerTeam::CancelSelection(bool isAtOnce) {
    if (selection != Selection::WaitsInput) return;
    selection = Selection::Received;
    if (isAtOnce) EndSelection({});
}

void PlayerTeam::EndSelection(std::optional<int> memberIndex) {
    backKey = nullptr;
    // Called without an exception, so the chosen panel that Choose left in front moves back as
    // well.
    SwitchChoices(false);
    screen.GetElement(Node_uiBattle02_Front).SetActive(false);
    screen.GetElement(AnimGrp_uiBattle02_Selection).SetActive(false);
    // Idle returns only when the viewer has finished hiding, and SelectFriend is refused until
    // then. The reference guards against this team being gone by that time.
    screen.skillDetailViewer->Hide([this, self = Ref(this)] {
        if (self) selection = Selection::Idle;
    });
    // A cancelled selection carries no index and reports nothing. Index 0 is a valid choice, which
    // is why the optional is tested and not the number.
    if (memberIndex) screen.commandSelection().OnSelectSkillTarget(*selectedSkill, *memberIndex);
}

// --- The enemies

EnemyTeam::EnemyTeam(BattleUISceneScript& screen) : TeamView(screen, AnimGrp_uiBattle02_EnemySet) {
    for (int i = 0; i < MembersMax + MorvaParts; ++i) panels.push_back(std::make_unique<EnemyCharacterPanel>(screen, i, EnemyPlaces[i]));
    screen.GetElement(AnimGrp_EnemySet_Enemyset).SetActive(false);
    screen.GetElement(AnimGrp_uiBattleWords_Marker).SetCanvasGroupAlpha(0);
    ClickableRect& area = screen.GetObject(Node_uiBattle02_EnemyArea)->Add<ClickableRect>();
    area.onClickEvent.Add(this, [this](Vector2 position) { OnFieldTapped(position); });
}

// They fill their places from the right.
std::vector<CharacterPanel*> EnemyTeam::ChoosePanels(const std::vector<Character*>& members) const {
    std::vector<CharacterPanel*> chosen;
    const int count = int(std::min<size_t>(members.size(), MembersMax));
    for (int i = 0; i < count; ++i) {
        const Character* member = members[size_t(i)];
        // Two members take panels 2 and 3, four take 0 to 3. The result stays in the order of the
        // members, so its index is still the member's.
        CharacterPanel* panel = panels[size_t(MembersMax - count + i)].get();
        // A member behaving as Morva takes panel 4, the first of the parts. Illusions at index 1
        // and 2 take panels 5 and 6; an illusion at another index keeps its ordinary panel.
        if (member && member->isBehavingMorva()) panel = panels[MembersMax].get();
        else if (member && member->data->IsIllusion() && i >= 1 && i <= 2) panel = panels[size_t(MembersMax + i)].get();
        chosen.push_back(panel);
    }
    return chosen;
}

void EnemyTeam::SetInteractable(bool interactable) {
    isInteractable = interactable;
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) screen.GetElement(Btn_Enemyset_Detail, panel->copy).SetButtonInteractable(interactable);
    screen.GetObject(Node_uiBattle02_EnemyArea)->Get<ClickableRect>()->interactable = interactable;
}

void EnemyTeam::BeginCommandSelection() {
    SetInteractable(true);
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) static_cast<EnemyCharacterPanel*>(panel)->ShowElementBlast(true);
}

void EnemyTeam::EndCommandSelection() {
    HideMarker();
    SetInteractable(false);
    for (CharacterPanel* panel : panelsOnDisplay)
        if (panel) static_cast<EnemyCharacterPanel*>(panel)->ShowElementBlast(false);
}

void EnemyTeam::SelectTarget(int memberIndex) {
    if (!isInteractable) return;
    Team& side = screen.playerSide();
    // Choosing the marked enemy again takes the mark away, and the flag then keeps
    // SelectTargetAutomatically from setting it anew. Choosing another enemy clears the flag.
    const bool isTakenAway = side.isTargetSelected && side.targetEnemyIndex == memberIndex;
    if (isTakenAway) side.UnselectTarget();
    else side.SelectTarget(memberIndex);
    isIgnoreAutomaticTargetSelectionOnThisWave = isTakenAway;
    UpdateTargetSelection(true);
}

void EnemyTeam::SelectTargetAutomatically() {
    Team& side = screen.playerSide();
    // A target that is already set is left alone, whoever set it. Without a targetable member
    // nothing changes either.
    if (!screen.controller().IsOn(Option::SelectsTargets) || isIgnoreAutomaticTargetSelectionOnThisWave || side.isTargetSelected) return;
    const Character* target = side.opposingTeam->GetTopTargetableMember();
    if (!target) return;
    side.SelectTarget(target->memberIndex);
    UpdateTargetSelection(true);
}

static Vector3 GetMarkerPosition(const Character& target) {
    const BattleDirection* direction = BattleDirection::Instance();
    const BattleActor* actor = direction ? direction->GetActorFromCharacter(&target) : nullptr;
    // A giant's cursor belongs to one of its parts; others use index 0. Without a direction or an
    // actor the position is the origin.
    return actor ? GetScreenPosition(actor->GetTargetCursorDisplayPosition(target.isMorva() ? target.morvaPart->partIndex() : 0))
                 : Vector3();
}

void EnemyTeam::OnFieldTapped(Vector2 position) {
    if (!isInteractable || !EventSystemController::Instance().Enabled()) return;
    const Character* nearest = nullptr;
    float least = 0;
    for (const Character* member : screen.playerSide().opposingTeam->membersOnField) {
        if (!member || !member->IsTargetable()) continue;
        // Distances are compared squared, which gives the same order without a root. Of two
        // equally near enemies the earlier in the list wins, and untargetable ones are never
        // considered.
        const Vector2 way = Vector2(GetMarkerPosition(*member)) - position;
        const float distance = way.x * way.x + way.y * way.y;
        if (!nearest || distance < least) nearest = member, least = distance;
    }
    if (!nearest) return;
    SelectTarget(nearest->memberIndex);
    SoundManager::Instance().PlaySound(EnemyChosen);
}

void EnemyTeam::UpdateTargetSelection(bool isMarkerVisible) {
    const Team& side = screen.playerSide();
    // The panels lose their frame once the whole opposing field is dead, even if a target is still
    // stored. The marker depends on the target character and on whether enemies can be touched
    // now.
    const bool hasTarget = side.isTargetSelected && !side.opposingTeam->isAllDeadOnField;
    for (size_t i = 0; i < panelsOnDisplay.size(); ++i)
        if (panelsOnDisplay[i])
            static_cast<EnemyCharacterPanel*>(panelsOnDisplay[i])->SetSelected(hasTarget && side.targetEnemyIndex == int(i));
    const Character* target = side.isTargetSelected ? side.targetCharacter() : nullptr;
    if (isMarkerVisible && isInteractable && target) ShowMarker(*target);
    else HideMarker();
}

void EnemyTeam::ShowMarker(const Character& target) {
    const UIElementObject element = screen.GetElement(AnimGrp_uiBattleWords_Marker);
    marker = Marker::Show;
    element.SetPos(GetMarkerPosition(target));
    element.SetCanvasGroupAlpha(1);
    StopAtOnce(element);
    // Each animation takes its own number. If "In" started as run 1 and hiding made it 2, a late
    // end of "In" finds 1 against 2 and leaves the marker alone.
    element.PlayAnimation("In", this, [this, element, run = ++markerRun] {
        if (run != markerRun || marker != Marker::Show) return;
        marker = Marker::Active;
        element.PlayAnimation("Active");
    });
}

void EnemyTeam::HideMarker() {
    // A marker that is hidden or already leaving isn't started again, so repeated calls don't
    // restart "Out".
    if (marker == Marker::Idle || marker == Marker::Hide) return;
    marker = Marker::Hide;
    const UIElementObject element = screen.GetElement(AnimGrp_uiBattleWords_Marker);
    element.GetAnimationController().Stop("In", true, true);  // it would end later, and bring the marker back
    element.PlayAnimation("Out", this, [this, element, run = ++markerRun] {
        if (run != markerRun) return;
        marker = Marker::Idle;
        element.SetCanvasGroupAlpha(0);
    });
}

}  // namespace Orvane::Battle::UI
