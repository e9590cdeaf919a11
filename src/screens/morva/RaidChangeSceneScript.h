// Where eight of the player's units become a Morva that roams in the raid (scene 29).
#pragma once

#include "screens/raid/RaidSceneBase.h"

namespace Orvane {

struct ApiRaidCreatemorva;
namespace Data {
class Party;
}

class RaidChangeSceneScript : public RaidSceneBase, public IUsingDetail {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnRelease() override;

private:
    void ShowForecast(bool isShown);
    void AskForCores(std::shared_ptr<Data::Party> party);
    void CallApiRaidCreateMorva(std::shared_ptr<Data::Party> party);
    void PlayMorvaChange(const Data::Party& party);
};

}  // namespace Orvane
