/*
 * Answers where a unit is used by asking one collector for each place and keeping the sets of
 * server ids. The constructor settles the collectors, UpdateCache runs them, and the questions
 * read only the stored result. Changes made afterwards stay unseen until UpdateCache is called
 * again.
 */
#include "data/CharacterUsageChecker.h"

#include "data/LocalData.h"
#include "data/Party.h"
#include "net/GlobalData.h"

namespace Orvane {
namespace {

using ServerIds = CharacterUsageChecker::ServerIds;

ServerIds CollectIn(const std::vector<std::shared_ptr<Data::Party>>& parties) {
    ServerIds ids;
    for (const auto& party : parties) {
        // Both missing parties and empty positions within a party are skipped.
        if (!party) continue;
        for (const auto& character : party->GetAllCharacters())
            if (character) ids.insert(uint32_t(character->serverId));
    }
    return ids;
}

ServerIds CollectLent() {
    const auto& lent = GlobalData::Instance().lend_character_set;
    // Without a lending set from the server there is nothing to read, so no unit counts as lent.
    if (!lent.present) return {};
    return {lent.all.user_character_id, lent.fire.user_character_id, lent.water.user_character_id, lent.air.user_character_id,
            lent.earth.user_character_id};
}

ServerIds CollectAvatar() {
    const auto& profile = GlobalData::Instance().user_profile;
    return profile.present ? ServerIds{profile.avator_character_id} : ServerIds();
}

ServerIds CollectFavorites() {
    const auto& profile = GlobalData::Instance().user_profile;
    return profile.present ? ServerIds{profile.first_favorite_user_character_id, profile.second_favorite_user_character_id} : ServerIds();
}

}  // namespace

CharacterUsageChecker::CharacterUsageChecker(Sources overrides) : sources(std::move(overrides)) {
    // Merging inserts only the frames that are not there yet, so a caller's collector wins over
    // the default for the same frame.
    sources.merge(Sources{{OrganizedFrame::Party, [] { return CollectIn(Data::LocalData::Instance().parties); }},
                          {OrganizedFrame::Morva, [] { return CollectIn(Data::LocalData::Instance().morvaPresetList); }},
                          {OrganizedFrame::Support, CollectLent},
                          {OrganizedFrame::Avatar, CollectAvatar},
                          {OrganizedFrame::Home, CollectFavorites}});
    // Comes after the merge, and removes a guest collector that a caller may have passed.
    sources.erase(OrganizedFrame::Npc);  // a guest's place is no use
}

void CharacterUsageChecker::UpdateCache() {
    for (const auto& [frame, collect] : sources) {
        cache[frame] = collect();
        cache[frame].erase(0);  // an empty place
    }
}

OrganizedFrame CharacterUsageChecker::FindFrame(uint32_t serverId) {
    // The default collectors give the cache an entry for each of their frames even if nothing is
    // used, so it is empty only before the first snapshot.
    if (cache.empty()) UpdateCache();
    // The map runs in the order of the enum's numbers: a unit in both Party (512) and Support
    // (1024) is reported as Party.
    for (const auto& [frame, ids] : cache)
        if (ids.contains(serverId)) return frame;
    return OrganizedFrame::None;
}

bool CharacterUsageChecker::IsUsedIn(OrganizedFrame frame, uint32_t serverId) {
    if (cache.empty()) UpdateCache();
    // A frame without a collector gets an empty set here, and the answer is false.
    return cache[frame].contains(serverId);
}

}  // namespace Orvane
