/*
 * Keeps an editable copy of each of the player's parties and carries out the changes the player
 * makes to units, symbols and Zenbels. `Initialize` must come first: it fills the copies and
 * resets the selection that nearly all other methods go by. The setters change the starting side's
 * selected place or Zenbel, and trade with the place that held the thing before, so that it does
 * not end up in two places. `CallApiPartySet` then sends a party and takes over the server's
 * answer, where the copy has not changed since.
 */
#include "screens/party/EditPartyDataCache.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/Owned.h"
#include "data/DataUtility.h"
#include "data/ErrorReport.h"
#include "data/LocalData.h"
#include "data/SentParties.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "screens/party/EditPartyUtility.h"
#include "tables/Zenbel.h"

namespace Orvane {
namespace {

using namespace Data;

// Null is the same as nothing, not even as another null. `SetZenbel` counts on this when a Zenbel
// is taken off while the backup side has none.
template <class T>
bool IsSame(const T* a, const T* b) {
    return a && b && a->serverId == b->serverId;
}

// Any type but Soul leads to the weapon's slot, so ask `IsWorn` first where other types may come.
std::shared_ptr<Symbol> PartyMember::* Slot(SymbolType type) {
    return type == SymbolType::Soul ? &PartyMember::soulSymbol : &PartyMember::weaponSymbol;
}
bool IsWorn(SymbolType type) { return type == SymbolType::Soul || type == SymbolType::Weapon; }

// Without a character every symbol fits, so an emptied place keeps its symbols until somebody who
// cannot bear them moves in.
void DropUnfitSymbols(PartyMember& member) {
    for (auto slot : {&PartyMember::soulSymbol, &PartyMember::weaponSymbol})
        if (!EditPartyDataCache::IsEquipableSymbol((member.*slot).get(), member.character.get())) member.*slot = nullptr;
}

}  // namespace

void EditPartyDataCache::Initialize() {
    using enum DataUtility::PartyStrengthType;
    const LocalData& local = LocalData::Instance();
    const auto shown = DataUtility::GetPartyStrengthType();
    const bool isLeague = shown == RodAttack || shown == RodDefence;
    // `selectedRodParty` counts from 1, the index from 0. If it is 0, the result is -1, and the
    // range check below turns that into the first party.
    selectPartyIndex = isLeague ? local.temporary->selectedRodParty - 1 : local.currentPartyIndex;
    if (!ListUtility::IsInRange(local.parties, selectPartyIndex)) selectPartyIndex = 0;  // the device may remember a player who had more
    renamePartyIndex = InvalidIndex;
    selectPartyMemberIndex = 0;
    editParties.clear();
    for (int i = 0; i < int(local.parties.size()); ++i) {
        editParties.push_back(std::make_shared<Party>());
        // Starts from what was last sent, even if the answer is still to come. A party of which
        // nothing is known stays as it was constructed.
        if (const auto party = local.sentParties->Latest(i)) editParties.back()->Apply(party->ConvertToServerData());
    }
    constexpr uint32_t FirstParty = 700;
    // In this phase of the tutorial the party starts with Law, and its backup side is emptied.
    if (const auto party = currentEditParty(); party && DataUtility::MatchRunningTutorialMainPhaseId(FirstParty)) {
        party->startingSideId = ArmyId::Law;
        party->backupSide()->Dissolution();
    }
    isZenbelSet = isDissolution = false;
    removeMemberIndexList.clear();
}

std::shared_ptr<Party> EditPartyDataCache::GetEditParty(int index) const {
    return index >= 0 && index < GetPartyNum() ? editParties[size_t(index)] : nullptr;
}

std::shared_ptr<PartyMember> EditPartyDataCache::GetSelectedMember() const {
    const auto party = currentEditParty();
    const Side* side = party ? party->startingSide() : nullptr;
    // The cast turns a negative index into a huge one, so this single comparison covers both ends.
    return side && size_t(selectPartyMemberIndex) < side->memberData.size() ? side->memberData[size_t(selectPartyMemberIndex)] : nullptr;
}

// --- Saving

bool EditPartyDataCache::ExistDifferentCurrentParty() const {
    const auto party = currentEditParty();
    const auto known = LocalData::Instance().sentParties->Latest(selectPartyIndex);
    return party && known && !party->Equals(*known, true);
}

// Answers with fewer or other members point to an error of ours.
static void CheckReply(const NwoParty& sent, const NwoParty& stored) {
    // Compares the ids of the units only, place by place, so another order counts as a difference
    // too. A list that is missing on either end counts as the same.
    auto isSame = [](const List<NwoPartyMember>& a, const List<NwoPartyMember>& b) {
        return a == nullptr || b == nullptr ||
               std::ranges::equal(a, b, {}, &NwoPartyMember::user_character_id, &NwoPartyMember::user_character_id);
    };
    if (isSame(sent.law, stored.law) && isSame(sent.chaos, stored.chaos)) return;
    ErrorReport::Log("PlayerId：" + StringUtility::GetProfileIdText(GlobalData::Instance().user_data.profile_id));
    ErrorReport::Error("Party Set Error");
}

// The answer is kept also when the screen has gone, or has come again. But it undoes nothing that the player has changed meanwhile.
void EditPartyDataCache::CallApiPartySet(int index, Owner owner, std::function<void(bool)> onFinished,
                                         std::function<void(int, const std::string&)> onForbiddenName) {
    const auto party = GetEditParty(index);
    if (!party) return;
    ApiPartySet api;
    api.request.party_no = index + 1;
    api.request.side_priority = int32_t(party->startingSideId);
    api.request.update_party_info = party->ConvertToServerData();
    api.request.dissolution = index == selectPartyIndex && isDissolution;
    // Taken out before sending, so that removals made while the request runs gather in a fresh
    // list and wait for the next one.
    const std::vector<int> removed = std::exchange(removeMemberIndexList[index], {});
    api.request.remove_member_index_list = removed;

    // A copy of the state that goes out. The answer is held against it to see whether the player
    // has gone on editing.
    const auto sent = std::make_shared<Party>(*party);
    auto finish = [=, answered = LocalData::Instance().sentParties->Send(index, sent),
                   onFinished = Owned(owner, std::move(onFinished))](bool isSaved) {
        // The cache may have been destroyed or made anew by now, so it is fetched again. Removals
        // that failed go before newer ones: 1 sent and 6 added meanwhile give 1, 6.
        if (EditPartyDataCache* edited = Instance(); edited && !isSaved) {
            auto& again = edited->removeMemberIndexList[index];
            again.insert(again.begin(), removed.begin(), removed.end());
        }
        // `SentParties` hears of the end first, on success and failure alike, before the caller's
        // callback runs.
        answered();
        onFinished(isSaved);
    };
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [=, onForbiddenName = Owned(owner, std::move(onForbiddenName))](ApiPartySet& done) {
            if (done.Result() == ApiCore::SUCCESS) {
                const NwoParty& stored = done.response->update.party_info;
                CheckReply(done.request.update_party_info, stored);
                const EditPartyDataCache* edited = Instance();
                const auto copy = edited ? edited->GetEditParty(stored.party_number - 1) : nullptr;
                // Any edit since the sending makes the two differ, and the copy then keeps the
                // player's version.
                if (copy && copy->Equals(*sent, true)) copy->Apply(stored);
            } else if (done.Result() == ApiPartySet::ERROR_NGWORD) {
                const auto& parties = LocalData::Instance().parties;
                // Hands back the name in `LocalData`, not the refused one. `onFinished(false)`
                // still follows.
                if (size_t(index) < parties.size()) onForbiddenName(index, parties[size_t(index)]->name);
            }
            finish(done.Result() == ApiCore::SUCCESS);
        },
        [finish] { finish(false); });
}

// --- Units

void EditPartyDataCache::SetPartyMember(std::shared_ptr<Character> unit) {
    const auto party = currentEditParty();
    const auto selected = GetSelectedMember();
    // No party means no selected member either, so this check also covers `party` below.
    if (!selected) return;
    auto slotOf = [&](const Party::Position& position) { return party->GetSideById(position.armyId)->memberData[size_t(position.index)]; };
    if (unit) {
        if (const auto place = EditPartyUtility::TryGetMatchCharacter(*party, unit.get())) {
            const auto former = slotOf(*place);
            const auto previous = std::exchange(selected->character, unit);
            // With A selected and B standing in another place, choosing B puts B here and A there.
            // If the rules bar A from that side, the other place is left empty.
            former->character = EditPartyUtility::IsSettableCharacter(previous.get(), place->armyId) ? previous : nullptr;
            DropUnfitSymbols(*former);
        }
        selected->character = unit;  // also when it stood there before
        selected->restoreCharacter = nullptr;
        // The unit now has a place, so the place that still held it as its `restoreCharacter` lets
        // go of it.
        if (const auto place = EditPartyUtility::TryGetMatchCharacter(*party, unit.get(), true)) slotOf(*place)->restoreCharacter = nullptr;
    } else {
        selected->character = selected->restoreCharacter = nullptr;
        // One number tells side and slot: with four places to a side, side id 1 and slot 2 give 6.
        removeMemberIndexList[selectPartyIndex].push_back(int(party->startingSideId) * Side::MemberCapacity + selectPartyMemberIndex);
    }
    // The symbols belong to the place and stay when the unit changes, so they are tested against
    // the new one.
    DropUnfitSymbols(*selected);
}

// --- Symbols

bool EditPartyDataCache::IsEquipableSymbol(const Symbol* symbol, const Character* unit) {
    return symbol && (!unit || SymbolUtility::CheckCharacterCanEquipThisSymbol(symbol->uid, unit));
}

void EditPartyDataCache::DropUnfitSymbolsOfHero() {
    // Goes through all parties, not just the selected one, as the hero may stand in several.
    for (const auto& party : editParties)
        for (const Side& side : party->sides)
            for (const auto& member : side.memberData)
                if (member->character && DataUtility::IsHeroOfEpisode2(member->character->baseId())) DropUnfitSymbols(*member);
}

// Searches both sides of the current party; other parties may use the same symbol without being
// found here.
EditPartyDataCache::Wearer EditPartyDataCache::GetTargetSymbolEquipMember(const Symbol* symbol) const {
    const auto party = currentEditParty();
    if (!party || !symbol) return {};
    const auto slot = Slot(symbol->symbolType());
    for (const Side& side : party->sides)
        for (const auto& member : side.memberData)
            if (IsSame(((*member).*slot).get(), symbol)) return {member, side.id};
    return {};
}

// Null takes the symbol off. Otherwise the symbol's own type must match `type`, since the wearer
// is sought by the one and the slot chosen by the other.
void EditPartyDataCache::SetSymbol(SymbolType type, std::shared_ptr<Symbol> symbol) {
    const auto selected = GetSelectedMember();
    if (!selected || !IsWorn(type)) return;
    auto& worn = (*selected).*Slot(type);
    if (const Wearer wearer = GetTargetSymbolEquipMember(symbol.get()); wearer.member) {
        auto& theirs = (*wearer.member).*Slot(type);
        const auto previous = IsEquipableSymbol(worn.get(), wearer.member->character.get()) ? worn : nullptr;
        worn = theirs;
        // If the selected member already wears it, both references name the same slot, and it must
        // keep its symbol. Otherwise the other wearer gets the former symbol, or nothing if it
        // does not fit.
        theirs = &theirs == &worn ? worn : previous;
    } else worn = std::move(symbol);
}

// --- Zenbel

bool EditPartyDataCache::CheckOrganizationZenbel(const Zenbel* zenbel, ArmyId side) {
    if (!zenbel) return false;
    // A limit of 0 allows both sides; any other is the number of the one side allowed.
    const int limit = zenbel->Row().organizationLimit;
    return limit == 0 || limit == int(side);
}

void EditPartyDataCache::SetZenbel(std::shared_ptr<Zenbel> zenbel) {
    const auto party = currentEditParty();
    Side* side = party ? party->startingSide() : nullptr;
    if (!side) return;
    Side* backup = party->backupSide();
    const auto previous = side->zenbel;
    // The backup side has it, so the two sides trade. The former Zenbel is dropped if the backup
    // side may not have it.
    if (IsSame(backup->zenbel.get(), zenbel.get())) {
        side->zenbel = zenbel;
        backup->zenbel = CheckOrganizationZenbel(previous.get(), backup->id) ? previous : nullptr;
        isZenbelSet = true;
    } else {
        side->zenbel = zenbel;
        // Taking one off, or choosing the same again, leaves the flag as it was.
        if (zenbel && zenbel != previous) isZenbelSet = true;
    }
}

bool EditPartyDataCache::IsUseZenbel(const Zenbel* zenbel) const {
    const auto party = currentEditParty();
    return party && std::ranges::any_of(party->sides, [&](const Side& side) { return IsSame(side.zenbel.get(), zenbel); });
}

// --- What is there

bool EditPartyDataCache::IsExistCurrentCharacter() const {
    const auto member = GetSelectedMember();
    return member && member->character;
}
bool EditPartyDataCache::IsExistCurrentRestoreCharacter() const {
    const auto member = GetSelectedMember();
    return member && member->restoreCharacter;
}
bool EditPartyDataCache::IsExistCurrentSymbol(SymbolType type) const {
    const auto member = GetSelectedMember();
    // Without `IsWorn`, any other type would be answered from the weapon's slot.
    return member && IsWorn(type) && (*member).*Slot(type);
}
bool EditPartyDataCache::IsExistCurrentZenbel() const {
    const auto party = currentEditParty();
    const Side* side = party ? party->startingSide() : nullptr;
    return side && side->zenbel;
}
bool EditPartyDataCache::IsExistCurrentPartyMembers() const {
    const auto party = currentEditParty();
    const Side* side = party ? party->startingSide() : nullptr;
    return side && std::ranges::any_of(side->memberData, [](const auto& member) { return member->isValid(); });
}

}  // namespace Orvane
