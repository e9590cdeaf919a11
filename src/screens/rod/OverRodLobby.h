// A screen over the league's lobby, on which units stand. The lobby makes room with it when somebody is looked at more closely.
#pragma once

#include "screens/party_set/PartySetSceneScript.h"

namespace Orvane {

class OverRodLobby : public UISceneBase, public IUsingDetailPartySet {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    static UISceneBase* FindLobby();
};

}  // namespace Orvane
