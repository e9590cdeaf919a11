// The panels of both sides, what the player chooses on them, and the mark on the enemy that all shall strike.
#pragma once

#include "battle_view/hud/CharacterPanel.h"
#include "ui/animation/AnimationSynchronizer.h"

namespace Orvane::Battle::UI {

class TeamView : public Object {
public:
    static constexpr int MembersMax = 4, MorvaParts = 3;

    BattleUISceneScript& screen;
    const UIElementObject root;
    Team* team = nullptr;
    std::vector<std::unique_ptr<CharacterPanel>> panels;  // of members, then of a Morva's parts
    std::vector<CharacterPanel*> panelsOnDisplay;         // by member

    CharacterPanel* GetPanel(int memberIndex) const;
    void Update(Team& newTeam, const std::vector<Character*>& members);
    void UpdateWithMembersOnField(Team& newTeam);
    void Show() const { root.PlayAnimation("All_in"); }
    void OverGLine() const;  // a Morva's part has fallen below the line that brings it down
    void OverSmallGLine() const;
    void ShowMorvaSubParts(bool isShown);

protected:
    TeamView(BattleUISceneScript& screen, uint64_t root) : screen(screen), root(screen.GetElement(root)) {}
    virtual std::vector<CharacterPanel*> ChoosePanels(const std::vector<Character*>& members) const;
    std::vector<CharacterPanel*> GetMorvaPanels() const;

private:
    bool areSubPartsShown = false;
};

class PlayerTeam : public TeamView {
public:
    explicit PlayerTeam(BattleUISceneScript& screen);
    PlayerCharacterPanel* GetPlayerPanel(const Character& member) const;

    void BeginCommandSelection();
    void ShowCommandSelectionWithoutSelection();
    void HideCommandSelection(std::function<void()> onHidden = {});

    // The whole side's elements.
    void UpdateElements(const Elements& elements) const;
    void ShowElements(bool isShown);

    void SetInFront(bool isInFront);  // of what darkens the battle

    // Choosing a friend for a skill. Whoever has been chosen is marked until the turn begins.
    void SelectFriend(Skill& skill);
    void ShowWhoIsHelped(bool isShown) const;

    Orvane::UI::AnimationSynchronizer skillPulse{"Decide2"}, elementBlastPulse{"Decide2"};

private:
    enum class Selection { Idle, Showing, WaitsInput, Received, Selected } selection = Selection::Idle;
    void Choose(int memberIndex);
    void CancelSelection(bool isAtOnce);
    void EndSelection(std::optional<int> memberIndex);
    void SwitchChoices(bool isShown, std::optional<int> except = {});
    void ShowBackground();

    Skill* selectedSkill = nullptr;
    std::shared_ptr<void> backKey;  // while a friend is chosen
    bool areElementsShown = false, isBackgroundShown = false;
    Orvane::UI::AnimationSynchronizer promptPulse{"Active"};
};

class EnemyTeam : public TeamView {
public:
    explicit EnemyTeam(BattleUISceneScript& screen);

    bool isIgnoreAutomaticTargetSelectionOnThisWave = false;  // the player has taken the mark away
    void BeginCommandSelection();
    void EndCommandSelection();
    void SelectTarget(int memberIndex);
    void SelectTargetAutomatically();  // when the player wants that
    void UpdateTargetSelection(bool isMarkerVisible);

protected:
    std::vector<CharacterPanel*> ChoosePanels(const std::vector<Character*>& members) const override;

private:
    void SetInteractable(bool interactable);
    void OnFieldTapped(Vector2 position);
    void ShowMarker(const Character& target);
    void HideMarker();

    bool isInteractable = false;
    enum class Marker { Idle, Show, Active, Hide } marker = Marker::Idle;
    int markerRun = 0;  // of its animations: ends of former ones count no more
};

}  // namespace Orvane::Battle::UI
