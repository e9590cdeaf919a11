// How the player raises a Zenbel: points for its paths, candy for higher levels, and what it wears.
#include "core/Unicode.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Item.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::Sample {

// What it has forgotten with its points. It learns it again as well as it knew it.
struct Forgotten {
    // The value is what the ability had reached when the points were taken back; zenbel and
    // ability together are what Learn looks for.
    uint32_t zenbel = 0, ability = 0, value = 0;
};
struct Memories {
    List<Forgotten> forgotten;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Forgotten, zenbel, ability, value);
RECORD(Sample::Memories, forgotten);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

using Ability = NwoZenbelAbility;
using Kit = NwoZenbelAbilityKit;

constexpr uint32_t Candy = 2;  // a kind of special items

// Called with a player, it gives that player's own Memories to change in place: Forget adds to
// them and Learn takes out of them.
const Part<Memories> memories("zenbelMemories");

[[noreturn]] void RefuseWrong() { throw Refusal{ApiCore::ERROR_VALIDATION}; }

template <class Update>
void Tell(Player& player, const NwoZenbel& zenbel, Update& update) {
    update.present = true;
    update.update_zenbel = zenbel;
    // Settled when compiled: an update type without a party_list goes without one, so one function
    // can answer for each request here.
    if constexpr (requires { update.party_list; }) update.party_list = GetPartiesOf(player, {zenbel});
}

// Runs LearnAbilities and treats whatever stands behind the old end of the list as newly learnt.
// With 3 abilities before and 5 after, those at 3 and 4 are looked up among the forgotten. This
// relies on LearnAbilities adding at the end and leaving the order alone.
void Learn(Player& player, NwoZenbel& zenbel) {
    const size_t known = zenbel.own_ability_list.size();
    LearnAbilities(zenbel);
    auto& forgotten = memories(player).forgotten;
    for (size_t i = known; i < zenbel.own_ability_list.size(); ++i) {
        Ability& ability = zenbel.own_ability_list[i];
        const auto old = std::ranges::find_if(
            forgotten, [&](const Forgotten& one) { return one.zenbel == zenbel.zenbel_id && one.ability == ability.ability_id; });
        if (old == forgotten.end()) continue;
        // The remembered value replaces the one that LearnAbilities gave. The memory is erased
        // afterwards, so it counts once, and old must not be used after that.
        ability.value = old->value;
        forgotten.erase(old);
    }
}

// All but what its levels have taught it.
void Forget(Player& player, NwoZenbel& zenbel) {
    // LearnAbilities fills the emptied list again from level and points, so the points must
    // already be zero when Forget is called. Otherwise the abilities bought with them would come
    // straight back.
    List<Ability> before = std::exchange(zenbel.own_ability_list, {});
    LearnAbilities(zenbel);
    // The whole old entry is put back, with its value and its mark, so that what stays known does
    // not start again as something new.
    for (Ability& left : zenbel.own_ability_list) left = *std::ranges::find(before, left.ability_id, &Ability::ability_id);
    for (const Ability& ability : before) {
        if (std::ranges::count(zenbel.own_ability_list, ability.ability_id, &Ability::ability_id)) continue;
        memories(player).forgotten.push_back({zenbel.zenbel_id, ability.ability_id, ability.value});
        // A place that wore the forgotten ability becomes empty but keeps its slot number, so the
        // number of places stays the same. What it was born with stays on, since that does not
        // depend on points.
        for (Ability& worn : zenbel.equip_ability_list)
            if (worn.ability_id == ability.ability_id && !worn.is_default) worn = {.slot = worn.slot};
    }
}

// What it is born with can be worn until it is replaced.
Ability Wear(const NwoZenbel& zenbel, const Ability& wanted, int32_t slot) {
    // Ability 0 asks for an empty place.
    if (wanted.ability_id == 0) return {.slot = slot};
    // The inborn ability is looked for among what is worn now, because it need not be in
    // own_ability_list. Its value comes from there too; the one in the request is not read.
    for (const Ability& worn : zenbel.equip_ability_list)
        if (worn.is_default && wanted.is_default && worn.ability_id == wanted.ability_id)
            return {worn.ability_id, worn.value, slot, false, true};
    const auto own = std::ranges::find(zenbel.own_ability_list, wanted.ability_id, &Ability::ability_id);
    if (own == zenbel.own_ability_list.end()) RefuseWrong();
    return {own->ability_id, own->value, slot};
}

// A kit is lent to one Zenbel at a time, and never used up.
Kit Wear(const Player& player, const NwoZenbel& zenbel, uint32_t kitId, int32_t slot) {
    if (kitId == 0) return {.slot = slot};
    int64_t others = 0;
    // Its own kits are left out of the count, because the request replaces them. With 2 of a kit
    // in hand, one worn by another leaves one to lend (2 > 1), while two worn by others leave none
    // (2 <= 2). The same kit twice in one request passes here, but CheckCategories refuses it.
    for (const NwoZenbel& other : player.state.zenbel_list)
        if (other.zenbel_id != zenbel.zenbel_id) others += std::ranges::count(other.equip_ability_kit_list, kitId, &Kit::ability_kit_id);
    if (player.Count(kitId) <= others) RefuseWrong();
    const ITEMZENBELABILITYKIT& kit = Row(Accessor::ItemZenbelAbilityKit, kitId);
    return {kitId, kit.abilityBaseId, kit.value, slot};
}

// No two worn abilities of one list may share a category. Empty places are passed over, so there
// may be several. Abilities and kits are checked by separate calls, so one of each may share a
// category.
template <class Worn>
void CheckCategories(const List<Worn>& worn) {
    std::set<uint32_t> categories;
    for (const Worn& ability : worn)
        if (ability.ability_id && !categories.insert(Row(Accessor::ZenbelAbilityBase, ability.ability_id).category).second) RefuseWrong();
}

const Feature zenbelGrowth([](Game& game) {
    game.On<ApiZenbelAllocateskillpoint>(
        [](Player* player, const ApiZenbelAllocateskillpoint::Request& request, ApiZenbelAllocateskillpoint::Response& reply) {
            NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
            const ZENBEL& kind = Row(Accessor::Zenbel, zenbel.zenbel_type_id);
            struct Path {
                // A reference into the Zenbel, so that the last loop writes through it to the
                // right field.
                int32_t& points;
                int64_t wanted;
                uint32_t status;
            };
            const Path paths[] = {{zenbel.attack_point, request.attack_point, kind.attackStatus},
                                  {zenbel.defense_point, request.defense_point, kind.defenseStatus},
                                  {zenbel.agility_point, request.agility_point, kind.agilityStatus},
                                  {zenbel.special_point, request.special_point, kind.specialStatus}};
            int64_t sum = 0;
            for (const Path& path : paths) {
                // The request names the new totals, not what is added. A path can therefore stay
                // or rise up to its limit, but never fall here; taking points back is left to the
                // reset.
                if (path.wanted < path.points || path.wanted > Row(Accessor::ZenbelStatus, path.status).ability_limit) RefuseWrong();
                sum += path.wanted;
            }
            // With a total_point of 10, the wishes 4, 3, 2 and 1 pass, while 5, 3, 2 and 1 make 11
            // and are refused. Nothing has been written up to here, so a refusal leaves all four
            // paths as they were.
            if (sum > zenbel.total_point) RefuseWrong();
            for (const Path& path : paths) path.points = int32_t(path.wanted);
            Learn(*player, zenbel);
            Tell(*player, zenbel, reply.update);
        });
    game.On<ApiZenbelResetskillpoint>(
        [](Player* player, const ApiZenbelResetskillpoint::Request& request, ApiZenbelResetskillpoint::Response& reply) {
            NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
            // Must come before Forget, which learns anew from these points.
            zenbel.attack_point = zenbel.defense_point = zenbel.agility_point = zenbel.special_point = 0;
            Forget(*player, zenbel);
            Tell(*player, zenbel, reply.update);
        });
    game.On<ApiZenbelLevellimitup>(
        [](Player* player, const ApiZenbelLevellimitup::Request& request, ApiZenbelLevellimitup::Response& reply) {
            NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
            const int32_t highest = Row(Accessor::ZenbelConstant, ZENBELCONSTANT::LevelLimit).value;
            int64_t rise = 0;
            for (const NwoItem& item : request.use_item_list) {
                const ITEMSPECIAL& candy = Row(Accessor::ItemSpecial, item.item_id);
                if (item.num < 0 || candy.type != Candy) RefuseWrong();
                // An entry with none of the candy is allowed and costs nothing, but does not raise
                // anything either.
                if (item.num == 0) continue;
                reply.update.item_list.push_back(player->Spend(item.item_id, item.num));
                // Three candies with an option value of 5 raise the limit by 15.
                rise += item.num * candy.optionValue[0];
            }
            // A rise of 0 also covers an empty list and one whose numbers are all 0.
            if (rise == 0 || zenbel.level_limit >= highest) RefuseWrong();
            // What goes beyond the highest limit is lost: 95 and a rise of 15 give 100 when 100 is
            // the highest. The sum is made in 64 bits and cut before it is narrowed.
            zenbel.level_limit = int32_t(std::min<int64_t>(zenbel.level_limit + rise, highest));
            Tell(*player, zenbel, reply.update);
        });
    game.On<ApiZenbelSetability>([](Player* player, const ApiZenbelSetability::Request& request, ApiZenbelSetability::Response& reply) {
        NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
        // The request has to name every place, the empty ones with 0, since the position in the
        // list decides the slot.
        if (request.ability_list.size() != zenbel.equip_ability_list.size() ||
            request.set_item_list.size() != zenbel.equip_ability_kit_list.size())
            RefuseWrong();
        List<Ability> abilities;
        List<Kit> kits;
        // The size before the push is the slot, so the first gets 0; a slot given in the request
        // is not read.
        for (const Ability& wanted : request.ability_list) abilities.push_back(Wear(zenbel, wanted, int32_t(abilities.size())));
        for (const uint32_t wanted : request.set_item_list) kits.push_back(Wear(*player, zenbel, wanted, int32_t(kits.size())));
        CheckCategories(abilities);
        CheckCategories(kits);
        abilities.present = kits.present = true;
        // Replaced only when both lists have passed. Wear reads the old places for the inborn
        // ability, and a refusal halfway must not leave half an outfit.
        zenbel.equip_ability_list = std::move(abilities);
        zenbel.equip_ability_kit_list = std::move(kits);
        Tell(*player, zenbel, reply.update);
    });
    game.On<ApiZenbelSetzenbelname>(
        [](Player* player, const ApiZenbelSetzenbelname::Request& request, ApiZenbelSetzenbelname::Response& reply) {
            constexpr size_t Longest = 10;
            // Counted after decoding, not in bytes, so ten letters of several bytes each still
            // fit.
            const size_t letters = Unicode::Decode(request.name).size();
            if (letters == 0 || letters > Longest) throw Refusal{ApiZenbelSetzenbelname::ERROR_NGWORD};
            NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
            zenbel.name = request.name;
            Tell(*player, zenbel, reply.update);
        });
    game.On<ApiZenbelAlreadyreadability>(
        [](Player* player, const ApiZenbelAlreadyreadability::Request& request, ApiZenbelAlreadyreadability::Response& reply) {
            NwoZenbel& zenbel = FindZenbel(*player, request.target_zenbel_id);
            for (Ability& ability : zenbel.own_ability_list) ability.is_update = false;
            Tell(*player, zenbel, reply.update);
        });
});

}  // namespace

void RenewPlaces(NwoZenbel& zenbel) {
    auto& worn = zenbel.equip_ability_list;
    auto& kits = zenbel.equip_ability_kit_list;
    // The ability places are made once. Later calls find them filled and only bring the values up
    // to date, so the player's choice stays.
    if (worn.empty()) {
        for (int32_t slot = 0; slot < Row(Accessor::ZenbelConstant, ZENBELCONSTANT::StatusAbilitySlotNum).value; ++slot)
            worn.push_back({.slot = slot});
        for (const ZENBELSET& set : Rows(Accessor::ZenbelSet))
            if (set.zenbelId == zenbel.zenbel_type_id)
                worn[0] = {set.defaultAbility[0].abilityBase, set.defaultAbility[0].value, 0, false, true};
    }
    // Kit places are only added, never taken away: with 1 there and 3 wanted, slots 1 and 2
    // follow.
    while (int32_t(kits.size()) < Row(Accessor::ZenbelConstant, ZENBELCONSTANT::ItemAbilitySlotNum).value)
        kits.push_back({.slot = int32_t(kits.size())});
    worn.present = kits.present = true;
    for (Ability& ability : worn) {
        const auto own = std::ranges::find(zenbel.own_ability_list, ability.ability_id, &Ability::ability_id);
        // What it was born with never gets weaker by being learnt: an inborn 30 stays 30 when the
        // learnt value is 20, and becomes 50 when that is 50. Other abilities take the learnt
        // value as it is.
        if (own != zenbel.own_ability_list.end()) ability.value = ability.is_default ? std::max(ability.value, own->value) : own->value;
    }
}

}  // namespace Orvane::Sample
