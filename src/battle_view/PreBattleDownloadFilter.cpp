/*
 * Fits a set of bundle names to one battle. `GetCharactersOfBattle` gathers the characters that
 * matter, from the player's party and the enemies of each wave. By them and the battle's
 * backgrounds, `Remove` takes out films and stages that belong elsewhere, leaving other names
 * alone, and `Add` puts in the bundles of the characters themselves.
 */
#include "battle_view/PreBattleDownloadFilter.h"

#include <regex>

#include "assets/AssetMap.h"
#include "core/Format.h"
#include "data/Battle.h"
#include "data/Party.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane {
namespace {

// Takes more than the character's own id: also the ids in its download lists and, if it has a
// `morvaPart`, the core character of that.
void AddCharacter(OrderedSet<uint32_t>& found, const Data::Character& character) {
    for (const auto& list : character.downloadInfoList)
        for (uint32_t uid : list) found.Add(uid);
    found.Add(character.uid);
    if (character.morvaPart) found.Add(character.morvaPart->coreCharacterId);
}

void AddParty(OrderedSet<uint32_t>& found, const Data::Party& party) {
    for (const Data::Side& side : party.sides) {
        for (const auto& member : side.memberData)
            if (member && member->character) AddCharacter(found, *member->character);
        // A support member brings in only its own id, not the further ones that `AddCharacter`
        // follows.
        if (side.supportMember) found.Add(side.supportMember->uid());
    }
}

// By its level: the first of these that is empty ends them.
std::vector<std::string_view> GetElementBlasts(const CHARACTER& row) {
    // The base name goes in even if it is empty; `IsOwnFilm` passes over such a name.
    std::vector<std::string_view> names{row.elementBlastResourceName.View()};
    for (const TableText& name : row.elementBlastResourceNamesByLevel) {
        if (name.View().empty()) break;
        names.push_back(name);
    }
    return names;
}

}  // namespace

// `own` may be null, and then only the enemies count. The id 0 is taken out once at the end,
// whichever party or list it came from.
OrderedSet<uint32_t> GetCharactersOfBattle(const Data::Battle& battle, const Data::Party* own) {
    OrderedSet<uint32_t> found;
    if (own) AddParty(found, *own);
    for (const Data::BattleWave& wave : battle.waves) AddParty(found, *wave.enemyParty);
    found.Remove(0);
    return found;
}

// "eb_movie_100003_usm.ab" is the film of "eb_100003".
bool PreBattleDownloadFilter::IsOwnFilm(std::string_view bundleName) const {
    return std::ranges::any_of(characters, [&](uint32_t uid) {
        return std::ranges::any_of(GetElementBlasts(RowOrEmpty(Accessor::Character, uid)), [&](std::string_view name) {
            // A name without "eb_" is used whole. From "eb_100003" the part after the prefix,
            // "100003", is kept, and "100003_usm" is sought in the bundle's name. An empty id must
            // not count, since "_usm" alone would fit the films of others too.
            const size_t prefix = name.find("eb_");
            const std::string id(prefix == name.npos ? name : name.substr(prefix + 3));
            return !id.empty() && bundleName.find(id + "_usm") != bundleName.npos;
        });
    });
}

void PreBattleDownloadFilter::Remove(OrderedSet<std::string>& bundleNames) const {
    static const std::regex film("eb_(movie|movie_flip)_[0-9]{6}.*usm.ab"), stage("st_[0-9]{5}");
    // Stage names are compared without ".ab", so it does not matter which of the two sides carries
    // the ending.
    auto bare = [](std::string name) { return name.ends_with(".ab") ? name.substr(0, name.size() - 3) : name; };
    std::set<std::string> ownStages;
    for (int wave = 0; wave < battle.waveCount(); ++wave) ownStages.insert(bare(battle.GetBackgroundResourceName(wave)));
    // Walks over a copy, because names are removed from the set itself on the way.
    for (const std::string& name : std::vector(bundleNames.begin(), bundleNames.end())) {
        if (std::regex_search(name, film) && !IsOwnFilm(name)) bundleNames.Remove(name);
        // "st_01001.ab" stays only if some wave has "st_01001" as its background, with or without
        // the ending.
        if (std::regex_search(name, stage) && !ownStages.contains(bare(name))) bundleNames.Remove(name);
    }
}

void PreBattleDownloadFilter::Add(OrderedSet<std::string>& bundleNames) const {
    const AssetMapManager& map = AssetMapManager::Instance();
    for (uint32_t uid : characters) {
        const CHARACTER& row = RowOrEmpty(Accessor::Character, uid);
        std::vector<std::string_view> resources{row.wholeResourceName, row.topResourceName, row.battleResourceName, row.modelResourceName,
                                                row.flipModelResourceName};
        std::ranges::copy(GetElementBlasts(row), std::back_inserter(resources));
        // A resource for which the map gives no bundle is passed over.
        for (std::string_view resource : resources)
            if (std::string bundle = map.GetAssetBundleNameByResourceName(resource); !bundle.empty()) bundleNames.Add(bundle);
        const uint32_t base = Data::GetCharacterBaseIdFromUid(uid), variation = Data::GetVariationIdFromUid(uid);
        const uint32_t related = Data::Character::GetCharacterRelatedBaseIdFromUid(uid);
        // These names are built from ids and not looked up. Base 123 with variation 4 gives
        // "ch_skill_res_000123_04.ab"; the two "se_" names use the related base id instead of the
        // character's own.
        bundleNames.Add(Format("ch_skill_res_{0:000000}_{1:00}.ab", {base, variation}));
        bundleNames.Add(Format("se_{0:000000}.ab", {related}));
        bundleNames.Add(Format("se_{0:000000}_{1:00}.ab", {related, variation}));
    }
}

}  // namespace Orvane
