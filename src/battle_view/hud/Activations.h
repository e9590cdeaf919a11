// What a party brings besides its members, while it takes effect: soul symbols, a Zenbel that supports a rush, the card of
// an Ant course, the flag of a Rod course, the skill of a guild war. Stagings say when.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane {
class GranSkillDialogSceneScript;
}

namespace Orvane::Battle::UI {

// Each card stands by its owner's panel. Those of both sides are made first, then each side shows its own.
class SymbolActivation : public Object {
public:
    explicit SymbolActivation(BattleUISceneScript& screen);

    void Add(const Character& owner);
    bool IsLoading() const;
    void Fade(bool isIn, std::function<void()> onEnd);
    void Slide(bool isIn, TeamId side, std::function<void()> onEnd);

private:
    BattleUISceneScript& screen;
    struct Card {
        TeamId side;
        int place;
    };
    std::vector<Card> cards;
};

class ZenbelActivation : public Object {
public:
    explicit ZenbelActivation(BattleUISceneScript& screen);
    void Show(const Zenbel& zenbel);
    void Hide();

private:
    BattleUISceneScript& screen;
};

class BonusActivation : public Object {
public:
    explicit BonusActivation(BattleUISceneScript& screen);
    void Show(const Team& team, std::function<void()> onShown);
    void Hide(std::function<void()> onHidden);

private:
    BattleUISceneScript& screen;
    UIElementObject shown;
    Ref<GranSkillDialogSceneScript> granSkill;  // while its dialog shows one
};

}  // namespace Orvane::Battle::UI
