// Which of the player's parties attacks for the guild, and which defends it (scene 321): both side by side, each with the side that
// begins and the flag that it carries. The lobby shows it. What was chosen goes to the server whenever the player leaves.
#pragma once

#include "net/records/Rod.h"
#include "screens/party_set/PartyPanelView.h"
#include "screens/rod/OverRodLobby.h"

namespace Orvane {

struct RodInfo;

class RodSelectPartySceneScript : public OverRodLobby {
public:
    RodSelectPartySceneScript();
    ~RodSelectPartySceneScript() override;

    void Open(RodInfo& newInfo);  // which stays as long as this screen
    void Close();
    // While something else takes its place.
    void SetSeen(bool isSeen, Owner owner = Owner::Nobody(), std::function<void()> afterwards = {});
    // `onAnswer` also comes when the server refuses or does not answer.
    void Save(Owner owner = Owner::Nobody(), std::function<void(bool isSaved)> onAnswer = {});

    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    class Content;
    class UsedParty;

    void ShowDefenders() const;
    void ShowFlags();
    void ChooseFlag(bool isAttack);
    void Edit(bool isAttack);
    void SaveIfChanged();

    RodInfo* info = nullptr;
    std::shared_ptr<UIPartsBase> content;
    std::shared_ptr<UsedParty> attack, defence;
    bool isChanged = false;  // the server does not know it yet
};

}  // namespace Orvane
