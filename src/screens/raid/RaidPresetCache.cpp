#include "screens/raid/RaidPresetCache.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/Owned.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "screens/morva/MemberSelectData.h"
#include "screens/party/EditPartyUtility.h"

namespace Orvane {

using Data::Party;

// Never less than one, also before the server has any to offer.
RaidPresetCache::RaidPresetCache() {
    const Data::LocalData& local = Global::localData();
    for (const auto& stored : local.morvaPresetList) parties.emplace_back(std::make_shared<Party>())->Apply(stored->ConvertToServerData());
    if (parties.empty()) parties.push_back(std::make_shared<Party>());
    for (const auto& party : parties)
        if (!party->startingSide()) party->startingSideId = ArmyId::Law;
    currentPartyIndex = std::clamp(local.currentRaidPresetIndex, 0, int(parties.size()) - 1);
}

// --- Who is in them

void RaidPresetCache::SetCharacter(std::shared_ptr<Data::Character> unit) {
    const auto edited = currentMember();
    if (const auto place = EditPartyUtility::TryGetMatchCharacter(*currentParty(), unit.get())) {
        const auto former = edited->character;
        const bool canStandThere = former && MemberSelectData::IsSettable(*former, {place->armyId, place->index});
        currentParty()->GetSideById(place->armyId)->memberData[size_t(place->index)]->character = canStandThere ? former : nullptr;
    }
    edited->character = std::move(unit);
}

int RaidPresetCache::SetAdjustPartyIndex(int index) {
    const int count = int(parties.size());
    return currentPartyIndex = index < 0 ? count - 1 : index >= count ? 0 : index;
}

bool RaidPresetCache::IsAllowCreateDecide() const {
    const auto isFilled = [](const Data::Side& side) { return std::ranges::any_of(side.memberData, [](const auto& member) { return member->isValid(); }); };
    return currentParty()->GetMorvaLeader()->isValid() && std::ranges::all_of(currentParty()->sides, isFilled);
}

void RaidPresetCache::Refresh() {
    for (const auto& party : parties)
        for (const auto& member : party->GetAllMembers())
            if (member->character) member->character = Global::localData().GetOwnCharacter(member->character->serverId);
}

// --- To the server

bool RaidPresetCache::ExistDifferentSelectParty(int index) const {
    const auto& presets = Global::localData().morvaPresetList;
    if (!ListUtility::IsInRange(parties, index) || !ListUtility::IsInRange(presets, index)) return false;
    const auto sent = onTheirWay->find(index);
    return !parties[size_t(index)]->Equals(sent != onTheirWay->end() ? *sent->second : *presets[size_t(index)], false);
}

void RaidPresetCache::CallApiPresetSet(int index, Owner owner, std::function<void(bool)> onFinish, std::function<void()> onErrorNgword) {
    if (!ExistDifferentSelectParty(index)) {
        if (onFinish) onFinish(false);
        return;
    }
    ApiUserFavoritemorvacreateset api;
    api.request.update_set_info = parties[size_t(index)]->ConvertToRaidPresetData();
    const auto sent = (*onTheirWay)[index] = std::make_shared<Party>(*parties[size_t(index)]);
    auto arrive = [index, sent, onTheirWay = onTheirWay] {
        if (const auto last = onTheirWay->find(index); last != onTheirWay->end() && last->second == sent) onTheirWay->erase(last);
    };
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [=, onFinish = Owned(owner, onFinish), onErrorNgword = Owned(owner, std::move(onErrorNgword))](ApiUserFavoritemorvacreateset& done) {
            const bool isSaved = done.Result() == ApiCore::SUCCESS;
            arrive();
            if (isSaved && done.response->update.present) Global::localData().ApplyNwoFavoriteMorvaCreateSet(index, done.response->update.update_set_info);
            if (done.Result() == ApiUserFavoritemorvacreateset::ERROR_NGWORD) onErrorNgword();
            onFinish(isSaved);
        },
        [=, onFinish = Owned(owner, onFinish)] {
            arrive();
            onFinish(false);
        });
}

void RaidPresetCache::SaveAll() {
    for (int i = 0; i < int(parties.size()); ++i) CallApiPresetSet(i);
}

}  // namespace Orvane
