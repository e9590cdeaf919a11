// The box of one who fights: name, hit points, element, status effects. The player's also show what its owner can do.
#pragma once

#include "battle_view/hud/SkillButtons.h"

namespace Orvane::Data {
class Character;
}

namespace Orvane::Battle::UI {

struct PanelElements;  // of one side's template

class CharacterPanel : public Object {
public:
    CharacterPanel(BattleUISceneScript& screen, const PanelElements& elements, int copy, uint64_t place);
    ~CharacterPanel() override;

    BattleUISceneScript& screen;
    const int copy;  // of its template
    Character* character = nullptr;

    virtual void UpdateWithCharacter(Character* newCharacter, bool isForce);
    void UpdateHp();
    void UpdateStatus();  // its lasting effects have changed
    void ChangeElement();
    virtual bool UpdateElementAmount(bool isShown, const Character* agent);  // whether it has changed
    virtual void SetAlive(bool) {}
    void UpdateAlive();
    void PlayElementGain() const;
    void OverGLine(bool isSmall) const;
    Vector3 GetDamagePosition() const;

protected:
    UIElementObject Get(uint64_t elementId) const { return screen.GetElement(elementId, copy); }
    void ShowDetail() const;

    const PanelElements& elements;

private:
    void UpdateBuffIcons();
    void UpdateGLine() const;
    void PlayElement() const;
    void PlayArrow(uint64_t arrow, std::string_view way) const;
    bool IsLastGiant() const;

    std::shared_ptr<Data::Character> shownData;  // somebody may turn into another
    float elementAmount = std::numeric_limits<float>::quiet_NaN();
    bool isShownAlive = true;
    struct ShownBuff {
        std::string sprite;
        int count = 0;
        bool operator==(const ShownBuff&) const = default;
    };
    std::vector<ShownBuff> shownBuffs;  // by icon
};

class PlayerCharacterPanel : public CharacterPanel {
public:
    PlayerCharacterPanel(BattleUISceneScript& screen, int copy, uint64_t place, bool isMorvaSubPart);

    void UpdateWithCharacter(Character* newCharacter, bool isForce) override;
    void SetAlive(bool isAlive) override;

    // `isSelectable`: else it only shows what the member could do.
    void ShowCommandSelection(bool isSelectable);
    void HideCommandSelection();
    void MoveTo(uint64_t place) const;
    void MoveBack() const { MoveTo(home); }

    std::deque<SkillButton> skillButtons;  // normal attack, class skill, character skill
    ElementBlastButton elementBlastButton;
    void RefreshButtons();
    bool hidesUselessSkills() const;  // a broken part of a giant has few left

private:
    void ShowSkills(bool isShown);

    const uint64_t home;
    const bool isMorvaSubPart;
    bool areSkillsShown = false;
};

class EnemyCharacterPanel : public CharacterPanel {
public:
    EnemyCharacterPanel(BattleUISceneScript& screen, int copy, uint64_t place);

    void UpdateWithCharacter(Character* newCharacter, bool isForce) override;
    bool UpdateElementAmount(bool isShown, const Character* agent) override;
    void ShowElementBlast(bool isShown);
    void SetSelected(bool isSelected) const;

private:
    void UpdateCharge() const;
};

// What a character carries, in the order of the icons; repeated effects of a kind are one entry.
struct DataBuff {
    static constexpr int OverlapLimitThreshold = 5;
    StatusEffect* statusEffect = nullptr;  // none: the correction of an Ant course
    int overlapCount = 1;
    int antRate = 0;

    bool isCounterEnabled() const;
    std::string GetSpriteName() const;
};
std::vector<DataBuff> GenerateBuffList(const Character& character);

}  // namespace Orvane::Battle::UI
