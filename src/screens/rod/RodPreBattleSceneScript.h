// The last look before an attack in the guild league, or before practice (scene 319): both parties, what they bring, and the
// side with which the player begins. It lies over the screen that asks, which gives it the back key:
//
//     RodPreBattleSceneScript::Open({.player = model->GetUserMember(), .enemy = model->GetTarget(), .phaseEnd = model->eventInfo.state_finished_at},
//                                   this, [this] { ShowLists(); });    // left without a battle, or it never came
//     …
//     if (RodPreBattleSceneScript::GoBack()) return;
#pragma once

#include "data/DataRod.h"
#include "screens/common/StartBattle.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class UnitIcon;

class RodPreBattleSceneScript : public UISceneBase, public IUsingDetail {
public:
    struct Match {
        Data::RodMember player, enemy;  // who attacks, with that party, and who defends
        int64_t phaseEnd = 0;  // of the battles
        bool isMock = false;
    };
    static void Open(Match match, Owner owner, std::function<void()> onClosed);
    static bool GoBack();  // false: it is not open

protected:
    void OnPreAwake() override;
    void OnInitialize() override;

private:
    struct View;
    static const View Own, Rival;
    const Maybe<NwoRodParty>& GetParty(const View& view) const {
        return &view == &Own ? match.player->attack_party : match.enemy->defense_party;
    }

    void Begin(Match newMatch, std::function<void()> onClosed);
    void Show(const View& view, ArmyId firstSide);
    void ShowPlace(const View& view, int slot, int place);
    void ShowElements(const View& view, ArmyId firstSide) const;
    void ChangeSides();
    void ShowMore(const View& view);
    void ShowStrength(const View& view) const;
    void Ask();
    template <class Api>
    void Attack();
    void Explain(ApiRodBattlestart& refused);
    void Explain(ApiRodExercisebattlestart& refused);
    void Leave();

    std::shared_ptr<UIPartsBase> panel;
    std::array<Ref<UnitIcon>, 16> icons;
    Match match;
    ArmyId firstSide{};
    ArmyId chosenSide{};  // by the player, for this opponent and the next ones; practice is apart
    std::function<void()> tellClosed;  // while it is open
};

}  // namespace Orvane
