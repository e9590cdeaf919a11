// The people of a fight: those of one force beside the map, those of both teams, a Morva among them more closely, and the one
// whom the player is about to attack.
#pragma once

#include "net/records/Quest.h"
#include "screens/granwars/GranWarsView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
class Party;
}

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

class GranWarsFightMorvaInfoPage : public UIPartsBase {
public:
    GranWarsFightMorvaInfoPage(GranWarsFightSceneScript& screen, UISceneBase& scene) : UIPartsBase(scene), screen(screen) {}
    void Initialize() override {}

    // Set before it opens.
    NwoMorvaDetailInfo morva;
    std::shared_ptr<Data::Party> party;  // that has become it

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void CoverMap(bool isCovered) const;

    GranWarsFightSceneScript& screen;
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
