// The people of a fight: those of one force beside the map, those of both teams, and the one whom the player is about to attack.
#pragma once

#include "screens/granwars/GranWarsView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GranWarsFightSceneScript;

class GranWarsFightTeamListPage : public UIPartsBase {
public:
    GranWarsFightTeamListPage(GranWarsFightSceneScript& screen, UISceneBase& scene);

    void Choose(uint32_t force, bool isOwn);  // whose people it shows, from the first one on

protected:
    void OnOpen() override;

private:
    void Show();
    void ScrollTo(const GranWarsPlayerData& player) const;
    void Turn(int step);
    void Wish();
    void TakeWishBack();

    GranWarsFightSceneScript& screen;
    GranWarsPlayers players;
    uint32_t nowForceId = 1;
    bool isShowwingOwn = true;
};

class GranWarsFightBothListPage : public UIPartsBase {
public:
    GranWarsFightBothListPage(GranWarsFightSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    void ShowForces(uint64_t mark, uint64_t look, bool isOwn) const;  // which of them stand

    GranWarsFightSceneScript& screen;
    GranWarsPlayers own, rival;
};

class GranWarsFightConfirmAttackPage : public DialogPartsBase {
public:
    GranWarsFightConfirmAttackPage(GranWarsFightSceneScript& screen, UISceneBase& scene);

    std::shared_ptr<GranWarsPlayerData> target;  // set before it opens

protected:
    void OnOpen() override;

private:
    void Attack();

    GranWarsFightSceneScript& screen;
};

}  // namespace Orvane
