/*
 * Reads and stores which party is in use for each kind of battle. `GetKind` maps the kind to its
 * field in `GlobalData` and to the request that saves it: league parties go by `ApiRodPartyset`,
 * the others by `ApiPartySetuse`.
 */
#include "screens/party/EditPartyIndex.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "net/api/Rod.h"

namespace Orvane {
namespace {

using Type = DataUtility::PartyStrengthType;

struct Kind {
    int32_t GlobalData::* number;  // counts from 1
    int32_t use;                  // as the server calls it; 0: a party of the guild league
};
Kind GetKind(Type type) {
    // `League` must stay 0, as `SavePartyIndex` chooses the request by it.
    enum Use { League, Quest, Raid, Ant };
    switch (type) {
        case Type::Raid: return {&GlobalData::using_party_number_raid, Raid};
        case Type::Ant: return {&GlobalData::using_party_number_ant, Ant};
        case Type::RodAttack: return {&GlobalData::using_party_number_rod_attack, League};
        case Type::RodDefence: return {&GlobalData::using_party_number_rod_defence, League};
        default: return {&GlobalData::using_party_number_quest, Quest};
    }
}

}  // namespace

// Number 3 is index 2.
int32_t EditPartyIndex::GetPartyIndex() const { return GlobalData::Instance().*GetKind(partyStrengthType).number - 1; }

void EditPartyIndex::SavePartyIndex(std::function<void()> onSaved) const {
    const Kind kind = GetKind(partyStrengthType);
    const int32_t number = Data::LocalData::Instance().currentPartyIndex + 1;
    // Set before the request goes out, and not taken back if that fails.
    GlobalData::Instance().*kind.number = number;
    auto send = [&](const auto& api) {
        // Moves the callback away, so `send` may run only once per call. `onSaved` hears of
        // success only.
        Global::networkManager().Connect(api, Owner::Nobody(), [onSaved = std::move(onSaved)](auto& done) {
            if (done.Result() == 0 && onSaved) onSaved();
        });
    };
    if (kind.use) {
        ApiPartySetuse api;
        api.request = {number, kind.use};
        return send(api);
    }
    auto& parties = Data::LocalData::Instance().rodPartyBase;
    // Attack and defence numbers are sent together, so the one not changed goes along as it is.
    if (!parties) parties = std::make_shared<NwoRodPartyBase>();
    (partyStrengthType == Type::RodAttack ? parties->attack_party_number : parties->defense_party_number) = number;
    ApiRodPartyset api;
    api.request.update_party_info = *parties;
    send(api);
}

}  // namespace Orvane
