// Another player's party, or the own one, as it stands in the courses (scene 258). It lies over any screen, which makes room:
//
//     RequestOpenDetail([=] { PlayersBattlePartyInfoSceneScript::Open(party, this, [this] { ClosedDetail(); }); });
#pragma once

#include "data/Party.h"
#include "net/records/Ant.h"
#include "screens/common/DetailScene.h"

namespace Orvane {

class PartySet;

class PlayersBattlePartyInfoSceneScript : public DetailScene, public IUsingDetail {
public:
    // `onClosed` comes also when it cannot be shown.
    static void Open(const NwoAntParty& party, Owner owner, std::function<void()> onClosed);
    // Asks the server for the party that somebody of a ranking has now.
    static void Find(const NwoAntRankingInfo& ranked, Owner owner, std::function<void(const NwoAntParty& party)> onFound);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnOpen() override;
    void OnClosed() override { members.clear(); }

private:
    void ShowPlayer() const;
    void ShowMember(int panel);
    void ShowZenbel(int side) const;
    void OpenMember(Data::PartyMember& member, std::shared_ptr<Data::Character> Data::PartyMember::* unit);
    void OpenMember(Data::PartyMember& member, std::shared_ptr<Data::Symbol> Data::PartyMember::* symbol);

    NwoAntParty record;
    Data::Party party;
    std::vector<std::shared_ptr<PartySet>> members;
};

}  // namespace Orvane
