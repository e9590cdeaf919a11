// Where the player chooses whom others may borrow (scene 71). The choice is sent when the screen is left, whatever way.
#pragma once

#include "screens/friend/LendingPlan.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/party_set/PartySetSceneScript.h"

namespace Orvane {

class CharacterForFriendUseSceneScript : public UISceneBase, public IBackButton, public IPartySetClick, public IUsingDetailPartySet {
public:
    void OnBackEvent() override;
    void OnClickPartySetPanel(int slot) override;
    void OnClickWeaponIcon(int slot) override { ChooseSymbol(size_t(slot), Data::SymbolType::Weapon); }
    void OnClickSoulIcon(int slot) override { ChooseSymbol(size_t(slot), Data::SymbolType::Soul); }
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int slot) override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnOutEventPre() override;

private:
    void Show();
    void AskToReplace(std::function<void()> then);  // what others owe for the old ones may be lost
    void ChooseUnit(size_t slot);
    void ChooseSymbol(size_t slot, Data::SymbolType type);
    void AskToClear();
    void FillAutomatically();

    std::optional<LendingPlan> plan;  // none before the screen is entered
    std::array<std::shared_ptr<PartySet>, LendingPlan::Count> panels;
};

}  // namespace Orvane
