// The last look before a battle in the courses (scene 257): the player and who has come, side by side.
#pragma once

#include "screens/ant/AntSubScene.h"
#include "screens/party_set/PartyMemberIconView.h"

namespace Orvane {

class PrePlayersBattleParts : public UIPartsBase {
public:
    PrePlayersBattleParts(UISceneBase& scene, AntTopSceneScript& top);

protected:
    void OnOpen() override;
    void OnOpened() override;
    void OnRelease() override;

private:
    // Own and Enemy are the indexes 0 and 1 of the arrays below and PlayerCount is their size, so
    // it has to stay last.
    enum Player { Own, Enemy, PlayerCount };
    // Hands out a reference into top's battle, not a copy, so it shows whatever is stored there
    // later.
    const NwoAntParty& Record(Player player) const { return player == Own ? top.battle.own : top.battle.enemy; }

    void ShowPlayer(Player player);
    void ShowAvatar(Player player, uint32_t characterId);
    void ShowBonusCard() const;
    // Only the own side is asked, and sides[Own] must be filled before the first call.
    bool IsBusy() const { return sides[Own]->IsOnArmyChangeAnimation(); }
    void ChangeStartingSide();
    void OpenPartyInfo(Player player);
    void OpenStrengthDetailDialog(Player player) const;
    void Start();

    AntTopSceneScript& top;
    std::array<std::shared_ptr<PartyMemberIconViewBase>, PlayerCount> sides;
    std::array<Ref<SceneObject>, PlayerCount> pictures;
    bool isFirst = true;
};

class PrePlayersBattleSceneScript : public AntSubScene {
public:
    // Whichever part is asked for, the answer is this one. The pointer is only lent and is null
    // until prePlayersBattle has been set.
    UIPartsBase* GetParts(AntTopSceneScript::Parts) const override { return prePlayersBattle.get(); }

protected:
    void OnInitialize() override;
    void OnRelease() override;

private:
    std::shared_ptr<PrePlayersBattleParts> prePlayersBattle;
};

}  // namespace Orvane
