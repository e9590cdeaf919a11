// How characters grow by what the player has gathered, and how they are locked, released and changed.
#include "sample/Growth.h"
#include "data/CharacterBonus.h"
#include "engine/Random.h"
#include "net/api/Character.h"
#include "net/api/Party.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Symbols.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::Sample {
namespace {

using Unit = NwoCharacter;
constexpr int32_t HighestPotential = 4, HighestAbility = 5;

// Refuses an id that the player doesn't own. The reference points into `char_list`, so look the
// character up again after anything has been erased there.
Unit& FindUnit(Player& player, int32_t id) {
    auto unit = std::ranges::find(player.state.char_list, id, &Unit::id);
    if (unit == player.state.char_list.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *unit;
}
const CHARACTER& KindOf(const Unit& unit) { return Row(Accessor::Character, uint32_t(unit.char_id)); }
int32_t ValueOf(uint32_t constant) { return Row(Accessor::Constant, constant).value; }

// For row numbers that come from a request or from another table: one out of range becomes a
// refusal instead of a read past the rows.
template <class Record>
const Record& RowAt(const RowTable<Record>& table, int64_t number) {
    auto rows = Rows(table);
    if (number < 0 || number >= std::ssize(rows)) throw Refusal{ApiCore::ERROR_VALIDATION};
    return rows[number];
}
// Rarities count from 1 and rows from 0, hence the step down.
const CHARACTERRARELITY& RarityOf(const Unit& unit) { return RowAt(Accessor::CharacterRarelity, unit.rarelity - 1); }

// Price tables leave slots empty, so an item or amount of 0 costs nothing and adds nothing to the
// reply.
template <class Update>
void Pay(Player& player, uint32_t itemId, int64_t num, Update& update) {
    if (itemId && num) update.item_list.push_back(player.Spend(itemId, num));
}

// Call it after the last change to the character: it reckons the strengths anew and then copies
// the character into the reply, which doesn't see later changes.
template <class Update>
void Tell(Unit& unit, Update& update) {
    unit.strength_value_list = GetStrengths(unit);
    update.present = true;
    update.character_info = unit;
}

void Praise(Player& player, uint32_t deed, const Unit& unit) { Count(player, deed, uint32_t(unit.char_id)); }

}  // namespace

// --- Lines: a linked one shares the record of the one that it belongs to

static bool IsLinked(const CHARACTERBASE& line) {
    return line.relationType == ENUMERATION::CharacterBaseRelationTypeLink ||
           line.relationType == ENUMERATION::CharacterBaseRelationTypeLinkRoot;
}

uint32_t SharedLine(uint32_t baseId) {
    // Follows one link only. A linked line without a related one keeps its own record.
    const CHARACTERBASE& line = Row(Accessor::CharacterBase, baseId);
    return IsLinked(line) && line.relatedBaseId ? line.relatedBaseId : baseId;
}

// Adds a missing record with a bond of 1, so even a caller that only reads may make the list grow,
// and earlier references into it may then dangle. The id is taken as it is: pass it through
// `SharedLine` first where linked lines have to share.
NwoCharacterBase& FindLine(Player& player, uint32_t baseId) {
    auto& lines = player.state.character_base_list;
    auto line = std::ranges::find(lines, int32_t(baseId), &NwoCharacterBase::character_base_id);
    if (line != lines.end()) return *line;
    NwoCharacterBase& added = lines.emplace_back();
    added.character_base_id = int32_t(baseId);
    added.bond = 1;
    return added;
}

// Works out the bonus from the characters owned now, so it has to run after they were changed or
// removed. `isShown` says that the player sees the bonus with this answer, which starts it;
// otherwise a new one waits until it is shown. The result refers to the player's own list.
const NwoCharacterBase& UpdateDestiny(Player& player, uint32_t baseId, bool isShown) {
    enum { None, Waits, Is };
    const uint32_t shared = SharedLine(baseId);
    std::map<uint8_t, int32_t> potentials;  // by the forms, which differ by their sides
    for (const Unit& unit : player.state.char_list) {
        const CHARACTER& kind = KindOf(unit);
        if (SharedLine(kind.baseId) != shared) continue;
        // A form with a potential of 0 still counts as a side. Of several copies on one side the
        // best counts: 1 and 3 give 3.
        int32_t& best = potentials.try_emplace(kind.army, 0).first->second;
        best = std::max(best, unit.potential);
    }
    NwoCharacterBase& line = FindLine(player, shared);
    // Lines without such a bonus keep their record unchanged, but callers still get it to send.
    if (Row(Accessor::CharacterBase, shared).destinyBonus == 0) return line;
    int32_t sum = 0, least = HighestPotential;
    for (const auto& [army, potential] : potentials) sum += potential, least = std::min(least, potential);
    // The bonus needs forms of two different sides. Releasing one of the last two ends it, even if
    // it had been shown.
    if (potentials.size() < 2) {
        line.destiny_bonus_status = None;
        line.destiny_bonus_level = 0;
    } else if (isShown || line.destiny_bonus_status == Is) {
        line.destiny_bonus_status = Is;
        // Adds the potentials, leaving out the lowest of three: 4, 2 and 1 give 6, just as 4 and 2
        // alone do.
        line.destiny_bonus_level = potentials.size() == 3 ? sum - least : sum;
    } else {
        // The level stays as it was; it is reckoned when the bonus is shown.
        line.destiny_bonus_status = Waits;
    }
    return line;
}

namespace {

// --- Who is needed where they are

bool IsInUse(const Player& player, int32_t id) {
    // Looks through the profile, the lent characters, the parties and the presets. A new place
    // that stores a character's id has to be added here, or a release would leave the id of
    // somebody who is gone.
    const ApiUserLogin::Replace& state = player.state;
    auto stands = [id](const List<NwoPartyMember>& side) { return std::ranges::count(side, id, &NwoPartyMember::user_character_id) > 0; };
    const NwoUserProfile& profile = state.user_profile;
    const NwoLendCharacterSet& lent = state.lend_character_set;
    return std::ranges::count(
               std::array{profile.avator_character_id, profile.first_favorite_user_character_id, profile.second_favorite_user_character_id},
               uint32_t(id)) ||
           std::ranges::any_of(std::array{&lent.all, &lent.fire, &lent.water, &lent.air, &lent.earth},
                               [id](const auto* one) { return int32_t(one->user_character_id) == id; }) ||
           std::ranges::any_of(state.party_list, [&](const NwoParty& party) { return stands(party.law) || stands(party.chaos); }) ||
           std::ranges::any_of(state.morva_create_set_list, [id](const NwoFavoriteMorvaCreateSet& preset) {
               return std::ranges::count(preset.law_character_id_list, id) || std::ranges::count(preset.chaos_character_id_list, id);
           });
}

Unit TakeAway(Player& player, int32_t id) {
    // A copy, since the original is erased below and callers still need its rarity, potential and
    // line.
    const Unit unit = FindUnit(player, id);
    if (unit.is_lock || KindOf(unit).forbidSale == 1 || IsInUse(player, id))
        Refuse(ApiCharacterGoodbye::ERROR_FAVORITE, "This character is locked or needed elsewhere.");
    std::erase_if(player.state.char_list, [id](const Unit& one) { return one.id == id; });
    return unit;
}

// --- Levels

int32_t GetExp(const ITEMCONSUMABLE& book, int64_t num, const Unit& unit) {
    constexpr uint8_t AllElements = 255;
    const int64_t exp = num * book.value;
    const bool isOwn = book.type == AllElements || book.type == GetElement(unit);
    return isOwn ? int32_t(float(exp) * (float(ValueOf(CONSTANT::CharacterLevelUpElementMatchBonus)) / 1000)) : int32_t(exp);
}

void LevelUp(Player* player, const ApiCharacterLevelup::Request& request, ApiCharacterLevelup::Response& reply) {
    constexpr uint8_t OfExperience = 3;
    constexpr int64_t GreatPercent = 15, SuperPercent = 5;
    Unit& unit = FindUnit(*player, request.target_user_character_id);
    // At the highest level of the present rarity, books are refused before any are spent.
    if (unit.level >= int32_t(RarityOf(unit).lvMax) || request.use_item_list.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
    // The level before the rise sets the price of all the books, however many levels they bring.
    const ITEMLEVELUPRARELITY& prices = RowAt(Accessor::ItemLevelupRarelity, unit.level - 1);
    int32_t exp = 0;
    int64_t price = 0;
    for (const NwoItem& used : request.use_item_list) {
        const ITEMCONSUMABLE& book = Row(Accessor::ItemConsumable, used.item_id);
        if (book.consumableType != OfExperience) throw Refusal{ApiCore::ERROR_VALIDATION};
        // Books go before the later ones are checked. That works because a refusal leaves the
        // player as they were.
        reply.update.item_list.push_back(player->Spend(used.item_id, used.num));
        exp += GetExp(book, used.num, unit);
        // Each book costs coins by its own rarity, which counts from 1.
        price += used.num * prices.rarelityCost.at(size_t(book.rarelity) - 1);
    }
    Pay(*player, Coins, price, reply.update);

    // In the tutorial 100 lies above both chances, so the result is the plain one.
    const int64_t luck = request.is_tutorial ? 100 : RandomBetween(1, 100);
    reply.replace.present = true;
    // A draw of 1 to 5 is a super success (2), 6 to 20 a great one (1), and the rest plain (0).
    reply.replace.success_type = luck <= SuperPercent ? 2 : luck <= SuperPercent + GreatPercent ? 1 : 0;
    if (reply.replace.success_type == 1)
        exp = int32_t(std::ceil(float(exp) * (float(ValueOf(CONSTANT::CharacterLevelUpGreatSuccessCoefficient)) / 1000)));
    // The division comes first, so this coefficient counts in whole thousands: 2000 doubles the
    // experience.
    if (reply.replace.success_type == 2) exp *= ValueOf(CONSTANT::CharacterLevelUpSuperSuccessCoefficient) / 1000;
    player->AddExperience(unit, exp);
    Praise(*player, ACHIEVEMENTCATEGORY::CharacterBuild, unit);
    Tell(unit, reply.update);
}

// --- The element blast, the rarity, the potential

void AbilityUp(Player* player, const ApiCharacterAbilityup::Request& request, ApiCharacterAbilityup::Response& reply) {
    Unit& unit = FindUnit(*player, request.target_user_character_id);
    // Only levels 1 to 4 can rise, which also keeps the index below from going under 0.
    if (unit.ability < 1 || unit.ability >= HighestAbility) throw Refusal{ApiCore::ERROR_VALIDATION};
    // The character's own table names a row of prices for each step: going from 2 to 3 uses its
    // second entry.
    const CHARACTERABILITYUPITEM& price = RowAt(Accessor::CharacterAbilityUpItem, KindOf(unit).abilityUp[size_t(unit.ability) - 1]);
    for (const auto& item : price.needItems) Pay(*player, item.itemId, item.num, reply.update);
    Pay(*player, Coins, price.needSulmet, reply.update);
    ++unit.ability;
    Praise(*player, ACHIEVEMENTCATEGORY::CharacterAbilityUp, unit);
    Tell(unit, reply.update);
}

void RarityUp(Player* player, const ApiCharacterRarelityup::Request& request, ApiCharacterRarelityup::Response& reply) {
    constexpr int32_t LowestToRaise = 3;
    Unit& unit = FindUnit(*player, request.target_user_character_id);
    // The present rarity has to be at its highest level first, and the character's kind sets where
    // the rise ends.
    if (unit.rarelity < LowestToRaise || unit.rarelity >= KindOf(unit).maxRarelity || unit.level < int32_t(RarityOf(unit).lvMax))
        throw Refusal{ApiCore::ERROR_VALIDATION};
    // No step down here, as the next rarity is wanted: for rarity 3, row 3 holds rarity 4.
    const CHARACTERRARELITY& next = RowAt(Accessor::CharacterRarelity, unit.rarelity);
    // A first slot without an item means that this rarity can't be reached by paying.
    if (next.needItems[0].ItemId == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    Pay(*player, next.needItems[0].ItemId, next.needItems[0].num, reply.update);
    Pay(*player, Coins, next.needSulmet, reply.update);
    ++unit.rarelity;
    Praise(*player, ACHIEVEMENTCATEGORY::CharacterRarelityUp, unit);
    Tell(unit, reply.update);
}

// By a second one, which brings its own potential along, or by a doll.
void PotentialUp(Player* player, const ApiCharacterPotentialup::Request& request, ApiCharacterPotentialup::Response& reply) {
    const int32_t id = request.target_user_character_id, materialId = request.material_user_character_id;
    // This refers to a row of the tables, not to the character, so it outlives the erase in
    // `TakeAway`.
    const CHARACTERBASE& line = Row(Accessor::CharacterBase, KindOf(FindUnit(*player, id)).baseId);
    int32_t steps = 1;
    if (materialId) {
        // Linked lines may serve each other as material, but a character can't be its own.
        if (materialId == id || SharedLine(KindOf(FindUnit(*player, materialId)).baseId) != SharedLine(line.uid))
            throw Refusal{ApiCore::ERROR_VALIDATION};
        const Unit material = TakeAway(*player, materialId);
        // One step for the second copy itself and one for each of its own: a material with a
        // potential of 2 brings 3.
        steps += material.potential;
        reply.delete_.present = true;
        reply.delete_.character_info = material;
    } else {
        const uint32_t doll = RowAt(Accessor::CharacterPotentialUp, request.potentialup_type).item;
        const bool isPlatinum = doll == ITEMSTACK::PlatinumDoll;
        // The platinum doll works unless the line forbids it. Otherwise only the limited doll is
        // taken, and only for limited lines.
        if (isPlatinum ? line.disallowPlatinumdoll == 1 : doll != ITEMSTACK::LimitedDoll || line.isLimitedCharacter != 1)
            throw Refusal{ApiCore::ERROR_VALIDATION};
        Pay(*player, doll,
            ValueOf(isPlatinum ? CONSTANT::CharacterPotentialUpRequiredPlatinumdollNum
                               : CONSTANT::CharacterPotentialUpRequiredUniversalItemNum),
            reply.update);
    }
    // Looked up only now, since taking the material away may have moved the characters in the
    // list.
    Unit& unit = FindUnit(*player, id);
    if (unit.potential >= HighestPotential) throw Refusal{ApiCore::ERROR_VALIDATION};
    int64_t price = 0;
    // Each step costs what the potential before it demands, and steps beyond the highest are
    // dropped without a price. From 2 with 4 steps, entries 2 and 3 are paid and the potential
    // ends at 4.
    for (; steps > 0 && unit.potential < HighestPotential; --steps) price += RarityOf(unit).potentialSulmetList[size_t(unit.potential++)];
    Pay(*player, Coins, price, reply.update);
    Praise(*player, ACHIEVEMENTCATEGORY::CharacterPotentialUp, unit);
    Tell(unit, reply.update);
    reply.update.character_base_list.push_back(UpdateDestiny(*player, line.uid, true));
}

// --- Release

void Release(Player* player, const ApiCharacterGoodbye::Request& request, ApiCharacterGoodbye::Response& reply) {
    const auto& ids = request.target_user_character_id_list;
    // The limit below counts the hero and one more: of 10 characters, at most 8 can go at once.
    if (ids.empty() || int32_t(ids.size()) > ValueOf(CONSTANT::CharacterBulkDepartureMaxNum)) throw Refusal{ApiCore::ERROR_VALIDATION};
    // No quest begins with the hero alone.
    if (ids.size() + 1 >= player->state.char_list.size())
        Refuse(ApiCharacterGoodbye::ERROR_FAVORITE, "Somebody has to stay with your hero.");
    reply.delete_.present = reply.update.present = reply.insert.present = true;
    Gains gains;
    for (int32_t id : ids) {
        // One locked or needed character refuses the whole request. So does an id given twice, as
        // the second search finds nobody.
        const Unit unit = TakeAway(*player, id);
        for (const auto& part : RarityOf(unit).breakItems)
            if (part.ItemId) player->Give(part.ItemId, part.num, gains);
        reply.delete_.character_info_list.push_back(unit);
        // When several of one line go, `Renew` keeps only the last state of its record. Nothing is
        // shown here, so a waiting bonus goes on waiting.
        Renew(reply.update.character_base_list, UpdateDestiny(*player, KindOf(unit).baseId, false));
    }
    reply.update.item_list = std::move(gains.items);
    reply.insert.item_list = std::move(gains.newItems);
}

// --- Branches of fate

// A side has no room for the other one's people. Parties remember who stood there.
template <class Update>
void LeaveOtherSide(Player& player, const Unit& unit, int32_t formerId, Update& update) {
    const auto army = ArmyId(KindOf(unit).army);
    // Characters of neither side may stand on both, so they keep their places.
    if (army != ArmyId::Law && army != ArmyId::Chaos) return;
    for (NwoParty& party : player.state.party_list) {
        List<NwoPartyMember>& other = army == ArmyId::Law ? party.chaos : party.law;
        const auto member = std::ranges::find(other, unit.id, &NwoPartyMember::user_character_id);
        if (member == other.end()) continue;
        // The symbols leave with the character, so that the empty place holds none of them.
        member->user_character_id = member->user_weapon_symbol_id = member->user_soul_symbol_id = 0;
        // `Restore` reads this: who stood here, and in which form.
        member->restore_info = NwoPartyRestoreInfo{unit.id, formerId};
        update.party_list.push_back(party);
    }
    for (NwoFavoriteMorvaCreateSet& preset : player.state.morva_create_set_list) {
        List<int32_t>& other = army == ArmyId::Law ? preset.chaos_character_id_list : preset.law_character_id_list;
        if (std::ranges::count(other, unit.id) == 0) continue;
        // A 0 takes the place instead of an erase, so the others keep their positions.
        std::ranges::replace(other, unit.id, 0);
        update.morva_create_set_list.push_back(preset);
    }
}

// Pairs a character with the field of the line's record that holds its boost, so that one loop can
// read or raise it as `line.*form.boost`.
struct Form {
    uint32_t characterId;
    int32_t NwoCharacterBase::* boost;
};
// The root and both branches, of which the one of law has the first boost.
std::array<Form, 3> GetForms(const CHARACTERBASE& line) {
    auto armyOf = [](uint32_t id) { return ArmyId(Row(Accessor::Character, id).army); };
    uint32_t law = line.evolutionToCharacterId1, chaos = line.evolutionToCharacterId2;
    // The tables may name the two branches in either order. One that is clearly on the wrong side
    // is enough to swap them.
    if (armyOf(law) == ArmyId::Chaos || armyOf(chaos) == ArmyId::Law) std::swap(law, chaos);
    return {{{line.evoRootCharacterID, &NwoCharacterBase::boost_level_neutral},
             {law, &NwoCharacterBase::boost_level_law},
             {chaos, &NwoCharacterBase::boost_level_chaos}}};
}

void Branch(Player* player, const ApiCharacterBifurcation::Request& request, ApiCharacterBifurcation::Response& reply) {
    Unit& unit = FindUnit(*player, request.user_character_id);
    const CHARACTERBASE& line = Row(Accessor::CharacterBase, KindOf(unit).baseId);
    // 4 and 5 choose the branches in the table's own order, not by side, and 6 leads back to the
    // root. Anything else gives 0, which is refused below along with the present form.
    const uint32_t form = request.bifurcation == 4   ? line.evolutionToCharacterId1
                          : request.bifurcation == 5 ? line.evolutionToCharacterId2
                          : request.bifurcation == 6 ? line.evoRootCharacterID
                                                     : 0;
    if (line.uid != uint32_t(request.character_base_id) || form == 0 || form == uint32_t(unit.char_id))
        throw Refusal{ApiCore::ERROR_VALIDATION};
    // `OpenFateBranch` sets `evolution` on the shared record, so it has to be read there too.
    if (line.disallowFateBranch || FindLine(*player, SharedLine(line.uid)).evolution == 0)
        Refuse(ApiCharacterBifurcation::ERROR_RELEASE, "This road is not open yet. Its story opens it.");
    // From here on `KindOf(unit)` gives the new form, which the steps below rely on. The old one
    // is kept for the parties to remember.
    const int32_t before = std::exchange(unit.char_id, int32_t(form));
    TakeBoost(*player, unit);
    Praise(*player, ACHIEVEMENTCATEGORY::CharacterFateBranch, unit);
    LeaveOtherSide(*player, unit, before, reply.update);
    List<NwoLendElementCharacter> lent;  // from one place at most
    PutDownWhatIsNotMeant(*player, unit, reply.update.party_list, lent);
    if (!lent.empty()) reply.update.lend_element_character = lent[0];
    // Comes after the symbols have been looked through, so that the strengths and the copy show
    // what is left.
    Tell(unit, reply.update);
    // The new form may complete a second side, or empty one, so the bonus is reckoned again and
    // shown at once.
    reply.update.character_base_list.push_back(UpdateDestiny(*player, line.uid, true));
    if (std::ranges::count(player->state.known_character_id_list, form) == 0) player->state.known_character_id_list.push_back(form);
}

// Whoever took another form gets back the one that the party knew, and leaves the places that they have taken since.
void Restore(Player* player, const ApiPartyRestore::Request& request, ApiPartyRestore::Response& reply) {
    auto& parties = player->state.party_list;
    const auto party = std::ranges::find(parties, request.party_no, &NwoParty::party_number);
    if (party == parties.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    for (List<NwoPartyMember>* side : {&party->law, &party->chaos})
        for (NwoPartyMember& member : *side) {
            const auto unit = std::ranges::find(player->state.char_list, member.restore_info.user_character_id, &Unit::id);
            // Places that remember nobody, and those whose character has been released since, stay
            // as they are.
            if (!member.restore_info.present || unit == player->state.char_list.end()) continue;
            // The remembered form is read before the loop below, which may clear this very place.
            const int32_t former = std::exchange(unit->char_id, member.restore_info.character_id);
            // Clears the places in this party where the character stands now, on both sides, so
            // that nobody stands there twice. The number and `is_sub` belong to the place and
            // stay.
            for (List<NwoPartyMember>* other : {&party->law, &party->chaos})
                for (NwoPartyMember& place : *other)
                    if (place.user_character_id == unit->id) place = {.number = place.number, .is_sub = place.is_sub, .restore_info = {}};
            member.user_character_id = unit->id;
            // Forgotten once used, so a second restore doesn't change the form again.
            member.restore_info = {};
            TakeBoost(*player, *unit);
            // Other parties may have put the character on the side that it now leaves, and they
            // remember in turn the form just given up.
            LeaveOtherSide(*player, *unit, former, reply.update);
            PutDownWhatIsNotMeant(*player, *unit, reply.update.party_list, reply.update.lend_element_character_list);
            unit->strength_value_list = GetStrengths(*unit);
            reply.update.character_list.push_back(*unit);
            reply.update.character_base_list.push_back(UpdateDestiny(*player, KindOf(*unit).baseId, false));
        }
    reply.update.present = reply.update.party_list.present = reply.update.character_list.present = true;
    // Copied last, when both sides have been gone through.
    reply.update.party_list.push_back(*party);
}

// A sphere raises the form of its type.
void Boost(Player* player, const ApiCharacterTypeboost::Request& request, ApiCharacterTypeboost::Response& reply) {
    const CHARACTERBASE& row = Row(Accessor::CharacterBase, uint32_t(request.character_base_id));
    // Boosts stand on the line's own record, not on the shared one, and `TakeBoost` reads them
    // there.
    NwoCharacterBase& line = FindLine(*player, row.uid);
    const int32_t limit = ValueOf(CONSTANT::TypeBoostLevelUpperLimit);
    if (row.uid == 0 || request.item_list.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
    reply.update.present = true;
    for (const NwoItem& used : request.item_list) {
        const ITEMSPECIAL& sphere = Row(Accessor::ItemSpecial, used.item_id);
        // Sphere ids come in tens for each type: an offset of 0 to 9 gives type 1, and 10 to 19
        // gives type 2. Whether the item is a sphere at all is checked below.
        const uint32_t type = (used.item_id - ITEMSPECIAL::TypeSphere_Attack_S) / 10 + 1;
        const auto forms = GetForms(row);
        // Takes the first form of that type that is below the limit, in the order root, law,
        // chaos. It is sought anew for each entry, so a second form gets its turn once the first
        // is full.
        const auto raised = std::ranges::find_if(forms, [&](const Form& form) {
            return Row(Accessor::Character, form.characterId).fateBranchType == type && line.*form.boost < limit;
        });
        if (sphere.type != ITEMENUMERATION::ItemSpecialTypeTypeSphere || raised == forms.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.update.item_list.push_back(player->Spend(used.item_id, used.num));
        int32_t& level = line.*raised->boost;
        // One entry raises one form, and what goes beyond the limit is lost although it was spent:
        // level 8 with 3 spheres of 1 each and a limit of 10 ends at 10.
        level = int32_t(std::min<int64_t>(level + used.num * sphere.optionValue[1], limit));
    }
    // Each copy carries its own `boost_level`, so those of this line have to take the new one and
    // get new strengths.
    for (Unit& unit : player->state.char_list) {
        if (KindOf(unit).baseId != row.uid) continue;
        TakeBoost(*player, unit);
        unit.strength_value_list = GetStrengths(unit);
        reply.update.character_list.push_back(unit);
    }
    reply.update.character_base_list.push_back(line);
}

const Feature growth([](Game& game) {
    // Earlier versions went on with bonuses that had ended, and began none when a second copy came late.
    game.atLogin.push_back([](Player& player) {
        const auto& lines = player.state.character_base_list;
        // Counted by index because `UpdateDestiny` may add the shared record of a linked line,
        // which would break iterators.
        for (size_t i = 0; i < lines.size(); ++i)  // it may grow
            if (lines[i].destiny_bonus_status != Data::CharacterDestinyBonus::StatusEnable)
                UpdateDestiny(player, uint32_t(lines[i].character_base_id), false);
        for (Unit& unit : player.state.char_list) TakeBoost(player, unit);  // nor did they boost such a copy
    });
    game.On<ApiCharacterLevelup>(LevelUp);
    game.On<ApiCharacterAbilityup>(AbilityUp);
    game.On<ApiCharacterRarelityup>(RarityUp);
    game.On<ApiCharacterPotentialup>(PotentialUp);
    game.On<ApiCharacterGoodbye>(Release);
    game.On<ApiCharacterBifurcation>(Branch);
    game.On<ApiCharacterTypeboost>(Boost);
    game.On<ApiPartyRestore>(Restore);
    game.On<ApiCharacterChangelock>(
        [](Player* player, const ApiCharacterChangelock::Request& request, ApiCharacterChangelock::Response& reply) {
            Unit& unit = FindUnit(*player, request.target_user_character_id);
            // Flips the lock, whichever way it stands.
            unit.is_lock = !unit.is_lock;
            Tell(unit, reply.update);
        });
    game.On<ApiCharacterDisplayeddestinybonus>(
        [](Player* player, const ApiCharacterDisplayeddestinybonus::Request& request, ApiCharacterDisplayeddestinybonus::Response& reply) {
            reply.update.present = true;
            // The player has now seen the bonus, so a waiting one starts here and gets its level.
            reply.update.character_base_list = {UpdateDestiny(*player, uint32_t(request.character_base_id), true)};
        });
});

}  // namespace

// Copies the boost of the character's present form from its line. Call it whenever `char_id` or
// the line's boosts change, and before `GetStrengths`. A character that is none of the three forms
// keeps what it has.
void TakeBoost(Player& player, Unit& unit) {
    const CHARACTERBASE& line = Row(Accessor::CharacterBase, KindOf(unit).baseId);
    for (const Form& form : GetForms(line))
        if (form.characterId == uint32_t(unit.char_id)) unit.boost_level = FindLine(player, line.uid).*form.boost;
}

// Keeps one record for each line in a reply, the latest, and moves it to the end.
void Renew(List<NwoCharacterBase>& told, const NwoCharacterBase& line) {
    std::erase_if(told, [&](const NwoCharacterBase& one) { return one.character_base_id == line.character_base_id; });
    told.push_back(line);
}

// Gives nothing for a quest that opens no branch, or else the record to tell. It points into the
// player's list, so use it before another line is added.
const NwoCharacterBase* OpenFateBranch(Player& player, const QUEST& quest) {
    using Quest = QUESTENUMERATION;
    const bool opens = quest.uid == QUEST::EP2First7 || quest.biographyBonusIndex == Quest::BiographyBonusFateBranch1 ||
                       quest.biographyBonusIndex == Quest::BiographyBonusFateBranch2 ||
                       quest.biographyBonusIndex == Quest::BiographyBonusUnlockTypeChange;
    if (!opens) return nullptr;
    // One quest opens the way for the first character in the list, the others for the line that
    // they name.
    const uint32_t baseId = quest.uid == QUEST::EP2First7 ? KindOf(player.state.char_list.at(0)).baseId : quest.targetCharacterBaseId;
    NwoCharacterBase& line = FindLine(player, SharedLine(baseId));
    // Set on the shared record, where `Branch` looks, so linked lines open together. Doing it
    // again changes nothing.
    line.evolution = 1;
    return &line;
}

}  // namespace Orvane::Sample
