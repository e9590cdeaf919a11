#include "SampleGame.h"
#include "net/api/Gacha.h"
#include "net/api/Party.h"

using namespace Orvane;

namespace {

struct SettledParties : SampleGame {
    SettledParties() : SampleGame(Sample::Server::Beginning::Veteran) {}
};

// The tutorial forms a first party of whoever has come, without any symbols.
TEST_F(SettledParties, OutliveTheTutorial) {
    const NwoParty first = session.party_list.at(0);
    ASSERT_NE(first.law.at(0).user_weapon_symbol_id, 0);
    ApiGachaTutorialep2 companion;
    ASSERT_EQ(Send(companion), 0);

    auto set = [&](bool isArmed) {
        ApiPartySet api;
        api.request.party_no = api.request.side_priority = 1;
        api.request.update_party_info = first;
        for (auto* side : {&api.request.update_party_info.law, &api.request.update_party_info.chaos})
            for (NwoPartyMember& member : *side)
                if (!isArmed) member.user_weapon_symbol_id = member.user_soul_symbol_id = 0;
        EXPECT_EQ(Send(api), 0);
        return api.response->update.party_info.law.at(0).user_weapon_symbol_id;
    };
    EXPECT_EQ(set(false), first.law.at(0).user_weapon_symbol_id);
    EXPECT_EQ(set(false), 0);  // later it is the player's own wish
}

}  // namespace
