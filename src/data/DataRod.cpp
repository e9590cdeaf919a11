/*
 * Turns guild match records into shared members whose parties have a fixed shape. ReadRodMembers
 * copies each record into an object of its own and completes the parties that are present; the
 * guild and the practice battle are both built from its result.
 */
#include "data/DataRod.h"

#include "data/Party.h"

namespace Orvane::Data {
namespace {

void CompleteSide(List<NwoRodPartyMember>& side) {
    List<NwoRodPartyMember> places{std::vector<NwoRodPartyMember>(Side::MemberCapacity)};
    // A member's number, not its position in the list, picks the place: number 3 goes to index 2.
    // Numbers outside the side's capacity are dropped, and of two equal numbers the later wins.
    for (const NwoRodPartyMember& member : side)
        if (member.number >= 1 && member.number <= Side::MemberCapacity) places[size_t(member.number) - 1] = member;
    // Places that nobody filled get their number here.
    for (size_t i = 0; i < places.size(); ++i) places[i].number = int32_t(i) + 1;
    side = std::move(places);
}

}  // namespace

void Complete(NwoRodParty& party) {
    CompleteSide(party.law);
    CompleteSide(party.chaos);
    // Only a missing key gets -1, so an amount of 0 that was sent stays 0.
    for (const char* element : {"1", "2", "3", "4"})
        if (!party.element_amount_Dict.Find(element)) party.element_amount_Dict[element] = -1;
}

RodMembers ReadRodMembers(const List<NwoRodGuildMember>& records) {
    RodMembers members;
    for (const NwoRodGuildMember& record : records) {
        if (!record.user_id) continue;  // an empty line
        const RodMember& member = members.emplace_back(std::make_shared<NwoRodGuildMember>(record));
        for (auto* party : {&member->attack_party, &member->defense_party})
            if (party->present) Complete(*party);
    }
    return members;
}

RodGuild::RodGuild(const NwoRodGuild& record)
    : info(record.guild_info),
      members(ReadRodMembers(record.guild_member_list)),
      revivals(record.resurrection_count),
      rewardBoostValue(record.reward_boost_value) {}

RodMember RodGuild::Find(uint32_t userId) const {
    auto found = std::ranges::find(members, userId, [](const RodMember& member) { return member->user_id; });
    return found != members.end() ? *found : nullptr;
}

DataRodMockBattle::DataRodMockBattle(const List<NwoRodGuildMember>& members, bool isDataExpired, bool isResetEnabled)
    : isDataExpired(isDataExpired), isResetEnabled(isResetEnabled) {
    for (const RodMember& member : ReadRodMembers(members)) {
        // The first member with an attack party is the one borrowed. The same member may also
        // stand in the defense list, as the two tests are independent.
        if (member->attack_party.present && !attackMember) attackMember = member;
        if (member->defense_party.present) defenseMemberList.push_back(member);
    }
}

}  // namespace Orvane::Data
