// The screen on which the player puts parties together. It works on copies of them (`EditPartyDataCache`), which it saves after
// each change: shown by `PartyTop`, changed by `ChooseForParty`. It leads back to where it was opened.
#pragma once

#include "screens/party/EditPartyIndex.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class PartyTop;
struct ApiPartyRestore;
namespace Data {
class Party;
}

class EditPartySceneScript : public UISceneBase, public IBackButton, public IUsingDetail {
public:
    EditPartySceneScript();
    ~EditPartySceneScript() override;

    // Nothing has changed since the server was told last.
    bool IsCurrentPartySaved() const;
    // Each tells also when the request has failed. The server may refuse a party's name.
    void CallApiPartySet(int partyIndex, Owner owner = Owner::Nobody(), std::function<void(bool isSaved)> onFinished = {},
                         std::function<void(int partyIndex, const std::string& storedName)> onForbiddenName = {});
    void CallApiPartyRestore(int partyIndex, Owner owner, std::function<void(const ApiPartyRestore* reply)> onFinished);

    void OnBackEvent() override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;
    void OnFinalize() override;
    void OnInEventPreStart() override;
    void OnOutEventPre() override;

private:
    uint32_t GetBackTarget() const;

    std::shared_ptr<PartyTop> top;
    EditPartyIndex partyIndex;
    std::shared_ptr<std::map<int, std::shared_ptr<Data::Party>>> onTheirWay;  // as they were sent, until the server answers
    bool isBackToCaller = false;
};

}  // namespace Orvane
