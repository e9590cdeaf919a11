/*
 * Keeps editable copies of the raid presets and sends the changed ones to the server. The
 * constructor builds the copies from the latest state in the local data, the edit methods work on
 * the current one, and CallApiPresetSet compares a copy with that state before it sends. The
 * current preset is looked up without a check, so the list must never be empty.
 */
#include "screens/raid/RaidPresetCache.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/Owned.h"
#include "data/LocalData.h"
#include "data/SentParties.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "screens/morva/MemberSelectData.h"
#include "screens/party/EditPartyUtility.h"

namespace Orvane {

using Data::Party;

// Never less than one, also before the server has any to offer.
RaidPresetCache::RaidPresetCache() {
    const Data::LocalData& local = Global::localData();
    for (int i = 0; i < int(local.morvaPresetList.size()); ++i)
        parties.emplace_back(std::make_shared<Party>())->Apply(local.sentPresets->Latest(i)->ConvertToServerData());
    if (parties.empty()) parties.push_back(std::make_shared<Party>());
    // currentMember dereferences the starting side, so a preset without one gets Law here.
    for (const auto& party : parties)
        if (!party->startingSide()) party->startingSideId = ArmyId::Law;
    // The stored index may lie past the end of the list; having at least one party keeps the upper
    // bound from falling below 0.
    currentPartyIndex = std::clamp(local.currentRaidPresetIndex, 0, int(parties.size()) - 1);
}

// --- Who is in them

void RaidPresetCache::SetCharacter(std::shared_ptr<Data::Character> unit) {
    const auto edited = currentMember();
    if (const auto place = EditPartyUtility::TryGetMatchCharacter(*currentParty(), unit.get())) {
        // Kept before the swap: if A is edited and B stands elsewhere, B's place gets A, or nobody
        // when A may not stand there, and the edited place gets B.
        const auto former = edited->character;
        const bool canStandThere = former && MemberSelectData::IsSettable(*former, {place->armyId, place->index});
        currentParty()->GetSideById(place->armyId)->memberData[size_t(place->index)]->character = canStandThere ? former : nullptr;
    }
    edited->character = std::move(unit);
}

// With three presets, 3 becomes 0 and -1 becomes 2.
int RaidPresetCache::SetAdjustPartyIndex(int index) {
    const int count = int(parties.size());
    return currentPartyIndex = index < 0 ? count - 1 : index >= count ? 0 : index;
}

bool RaidPresetCache::IsAllowCreateDecide() const {
    const auto isFilled = [](const Data::Side& side) {
        return std::ranges::any_of(side.memberData, [](const auto& member) { return member->isValid(); });
    };
    return currentParty()->GetMorvaLeader()->isValid() && std::ranges::all_of(currentParty()->sides, isFilled);
}

void RaidPresetCache::Refresh() {
    for (const auto& party : parties)
        for (const auto& member : party->GetAllMembers())
            if (member->character) member->character = Global::localData().GetOwnCharacter(member->character->serverId);
}

// --- To the server

bool RaidPresetCache::ExistDifferentSelectParty(int index) const {
    const auto known = Global::localData().sentPresets->Latest(index);
    return known && ListUtility::IsInRange(parties, index) && !parties[size_t(index)]->Equals(*known, false);
}

void RaidPresetCache::CallApiPresetSet(int index, Owner owner, std::function<void(bool)> onFinish, std::function<void()> onErrorNgword) {
    if (!ExistDifferentSelectParty(index)) {
        if (onFinish) onFinish(false);
        return;
    }
    ApiUserFavoritemorvacreateset api;
    api.request.update_set_info = parties[size_t(index)]->ConvertToRaidPresetData();
    // What is handed over is a copy, so edits made while the request runs don't alter what later
    // comparisons use. Both outcomes go through finish, which tells sentPresets of the answer
    // before the caller hears of it.
    auto finish = [answered = Global::localData().sentPresets->Send(index, std::make_shared<Party>(*parties[size_t(index)])),
                   onFinish = Owned(owner, std::move(onFinish))](bool isSaved) {
        answered();
        onFinish(isSaved);
    };
    // These callbacks capture no this, since the request has no owner and may be answered after
    // the cache is gone. The caller's own callbacks are the ones bound to the owner.
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [=, onErrorNgword = Owned(owner, std::move(onErrorNgword))](ApiUserFavoritemorvacreateset& done) {
            const bool isSaved = done.Result() == ApiCore::SUCCESS;
            if (isSaved && done.response->update.update_set_info.present)
                Global::localData().ApplyNwoFavoriteMorvaCreateSet(index, done.response->update.update_set_info);
            if (done.Result() == ApiUserFavoritemorvacreateset::ERROR_NGWORD) onErrorNgword();
            finish(isSaved);
        },
        [finish] { finish(false); });
}

// Presets that equal the latest known state cause no request.
void RaidPresetCache::SaveAll() {
    for (int i = 0; i < int(parties.size()); ++i) CallApiPresetSet(i);
}

}  // namespace Orvane
