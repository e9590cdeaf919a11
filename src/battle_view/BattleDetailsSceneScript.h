// Who fights, closely: what they can do, what has befallen them, what they wear. Of a giant, each of its parts.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Battle {
class Character;
}

class BattleDetailsSceneScript : public UISceneBase {
public:
    void Show(Battle::Character& character, bool showsStatusOnly);

protected:
    void OnInitialize() override;

private:
    void ShowPage(int newPage);
    void ShowParts(const Battle::Character& character) const;
    void ShowPerson(const Battle::Character& character);
    void Apply(Battle::Character& character);
    void ApplySkills(Battle::Character& character);
    void ApplyStatus(const Battle::Character& character);
    void ApplySymbols(const Battle::Character& character);

    std::shared_ptr<DialogPartsBase> dialog;
    Battle::Character* shown = nullptr;
    bool isStatusOnly = false;
    std::array<int, 3> counts{};  // of what pages show that may be empty
    int page = 0;
};

}  // namespace Orvane
