// The screen on which the player puts parties together. It works on copies of them (`EditPartyDataCache`), which it saves after
// each change: shown by `PartyTop`, changed by `ChooseForParty`. It leads back to where it was opened.
#pragma once

#include "screens/party/EditPartyIndex.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class PartyTop;
struct ApiPartyRestore;

class EditPartySceneScript : public UISceneBase, public IBackButton, public IUsingDetail {
public:
    EditPartySceneScript();
    ~EditPartySceneScript() override;

    // Tells also when the request has failed.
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
    bool isBackToCaller = false;
};

}  // namespace Orvane
