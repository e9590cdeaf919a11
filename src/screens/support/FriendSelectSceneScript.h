// The last screen before a quest's battle, or a raid's: the player chooses a party, and who may help it.
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/quest/BiographyQuests.h"

namespace Orvane {

class BattleStart;
class FriendSelectView;
class UIButtonTogether;

class FriendSelectSceneScript : public UISceneBase, public IBackButtonWithEnabled, public IUsingDetailPartySet {
public:
    FriendSelectSceneScript();
    ~FriendSelectSceneScript() override;

    bool BackButtonEnabled() const override;
    void OnBackEvent() override;
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;

private:
    void RequestSupportListData();
    template <class Api>
    void CallApiSupportlist(const Api& api);
    void OpenTitle();
    void OnPressPartyButton();
    void Evacuate(bool isHidden);  // makes room for another screen over this one

    std::shared_ptr<FriendSelectView> view;
    std::unique_ptr<BattleStart> battleStart;
    std::unique_ptr<UIButtonTogether> reBattleButton;
    bool isFilled = false;
    QuestUtility::FateBranchChoice fateBranch;
};

}  // namespace Orvane
