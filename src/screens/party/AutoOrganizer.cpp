/*
 * Fills a party automatically with the player's units and, if wanted, their symbols and zenbels.
 * `Execute` keeps a copy of the party and lets an `Organizer` rebuild it in place; if that fails,
 * the copy is put back and the player is told. The organizer lists candidates for each side, then
 * in rounds evaluates them all and lets one join, until neither side can take more. Only then does
 * it see to the Morva leaders and the zenbels. Both sides draw on one stock of symbols, and a unit
 * that joins one side is struck from the lists of both.
 */
#include "screens/party/AutoOrganizer.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/SortTypes.h"
#include "data/SymbolUtility.h"
#include "net/GlobalData.h"
#include "screens/party/EditPartyDataCache.h"
#include "tables/Character.h"
#include "tables/System.h"

namespace Orvane::AutoOrganizer {
namespace {

using namespace Data;

// What the player wants most, and the orders that serve it.
struct Priority {
    CharacterSortType sortType, morvaSortType;
    int32_t (Character::*point)() const;
    SymbolSortType symbols;
    ZenbelSortType zenbels;
};
using Sort = CharacterSortType;
// Looked up by the first column. A sort type that isn't listed leaves the organizer without a
// priority: every unit then counts 0 points, and neither symbols nor zenbels are given.
constexpr Priority Priorities[]{
    {Sort::AutoSetTotal, Sort::AutoMorvaSetTotal, &Character::totalPoint, SymbolSortType::TotalPoint, ZenbelSortType::Total},
    {Sort::AutoSetAttack, Sort::AutoMorvaSetAttack, &Character::totalAttack, SymbolSortType::Attack, ZenbelSortType::Attack},
    {Sort::AutoSetDefense, Sort::AutoMorvaSetDefense, &Character::totalDefence, SymbolSortType::Defense, ZenbelSortType::Defense},
    {Sort::AutoSetElementPower, Sort::AutoMorvaSetElementPower, &Character::totalElementPower, SymbolSortType::ElementPower,
     ZenbelSortType::Total},
    {Sort::AutoSetAgility, Sort::AutoMorvaSetAgility, &Character::totalAgility, SymbolSortType::Agility, ZenbelSortType::Agility},
};

// The evaluation holds for one round only, since each unit that joins changes what the rest are
// worth.
struct Candidate {
    std::shared_ptr<Character> unit;
    int32_t evaluation = 0;
};

// The side is a reference into the party, so whoever joins stands there at once. The order of the
// candidates comes from sorting, not from `evaluation`, and `Evaluate` counts on it.
struct Team {
    Side& side;
    std::vector<Candidate> candidates{};  // the best first
};

bool CanLeadMorva(const Character& unit) { return !unit.Row().morvaChangeRestriction; }

// Copies the entries into a list of its own, so callers can erase what they have given away
// without touching what the player owns.
template <class T, class SortType>
std::vector<std::shared_ptr<T>> BestFirst(const OrderedMap<int32_t, std::shared_ptr<T>>& owned, SortType sortType) {
    std::vector<std::shared_ptr<T>> list;
    for (const auto& [id, entry] : owned) list.push_back(entry);
    ListUtility::ReverseSort(list, GetMulchComparison(sortType));
    return list;
}

}  // namespace

// Unlike the organizer, this falls back to total points for a sort type that isn't in the table.
std::vector<std::shared_ptr<Symbol>> GetBestSymbols(CharacterSortType sortType) {
    const auto priority = std::ranges::find(Priorities, sortType, &Priority::sortType);
    return BestFirst(LocalData::Instance().symbols, priority != std::end(Priorities) ? priority->symbols : SymbolSortType::TotalPoint);
}

// Since the list is sorted, the first symbol of the right type that the unit can wear is the best
// one. It is erased once given, so no two members get the same. If none fits, the slot stays as it
// was.
void GiveSymbols(PartyMember& member, std::vector<std::shared_ptr<Symbol>>& symbols) {
    if (!member.character) return;
    auto give = [&](SymbolType type, std::shared_ptr<Symbol>& slot) {
        const auto best = std::ranges::find_if(symbols, [&](const auto& symbol) {
            return symbol->symbolType() == type && SymbolUtility::CheckCharacterCanEquipThisSymbol(symbol->uid, member.character.get());
        });
        if (best == symbols.end()) return;
        slot = *best;
        symbols.erase(best);
    };
    give(SymbolType::Weapon, member.weaponSymbol);
    give(SymbolType::Soul, member.soulSymbol);
}

namespace {

class Organizer {
public:
    // `priority` points into the constant table, which outlives every organizer.
    Organizer(Party& organized, CharacterSortType type, uint32_t chosenOptions) : party(organized), sortType(type), options(chosenOptions) {
        const auto found = std::ranges::find(Priorities, type, &Priority::sortType);
        if (found != std::end(Priorities)) priority = found;
    }

    // False when nobody comes, or when a side loses all its members and gets none.
    bool Run(const std::vector<ArmyId>& armyIds, const std::function<bool(const Character&)>& mayCome) {
        // The former leader and the sides that had members must be noted before `Dissolution`
        // takes the party apart.
        const auto leader = party.GetMorvaLeader();
        const uint32_t excluded = Has(ExclusionLeader) && leader && leader->isValid() ? leader->character->relatedBaseId() : 0;
        std::vector<Team*> manned;
        for (Team* team : {&law, &chaos})
            if (ListUtility::Contains(armyIds, team->side.id) && CountFilled(team->side)) manned.push_back(team);
        party.Dissolution();
        for (Team* team : {&law, &chaos})
            if (ListUtility::Contains(armyIds, team->side.id)) FindCandidates(*team, mayCome);

        // Otherwise the list stays empty, and the later calls of `GiveSymbols` find nothing to
        // give.
        if (priority && !Has(SkipSymbol)) symbols = GetBestSymbols(sortType);
        // Each round seats at most one unit, because the values must be reckoned anew afterwards.
        // It ends because every `Join` fills a place and uses up a candidate.
        do {
            for (Candidate& candidate : law.candidates) candidate.evaluation = Evaluate(*candidate.unit, law, chaos);
            for (Candidate& candidate : chaos.candidates) candidate.evaluation = Evaluate(*candidate.unit, chaos, law);
            for (Team* team : {&law, &chaos})
                std::erase_if(team->candidates, [&](const Candidate& candidate) { return candidate.unit->relatedBaseId() == excluded; });
            // Null when neither side can take anybody, which can happen in the first round, as
            // that one runs unconditionally.
            if (Team* next = ChooseTeam()) Join(*next);
        } while (CanTake(law) || CanTake(chaos));
        // A place kept free for the leader counts as filled here too, so such a side isn't held to
        // be empty.
        if (!party.IsExistCharacter({}) || std::ranges::any_of(manned, [this](const Team* team) { return CountFilled(team->side) == 0; }))
            return false;

        // The starting side goes first because both may draw a new leader from the candidates, and
        // whoever is taken is lost to the other side.
        const bool isLawFirst = party.startingSideId != ArmyId::Chaos;
        PutMorvaFirst(isLawFirst ? law : chaos);
        PutMorvaFirst(isLawFirst ? chaos : law);
        if (priority && !Has(SkipZenbel)) GiveZenbels(BestFirst(LocalData::Instance().zenbels, priority->zenbels));
        return true;
    }

private:
    bool Has(OrganizeOption option) const { return options & option; }
    int32_t PointOf(const Character& unit) const { return priority ? (unit.*priority->point)() : 0; }

    // --- Who may come

    void FindCandidates(Team& team, const std::function<bool(const Character&)>& mayCome) {
        std::vector<std::shared_ptr<Character>> units;
        // Only units of the opposite army are barred, so one that belongs to neither can be a
        // candidate for both sides.
        for (const auto& [id, unit] : LocalData::Instance().characters)
            if (unit->armyId() != ToOppositeSide(team.side.id) && mayCome(*unit)) units.push_back(unit);
        const auto morvaSortType = priority ? priority->morvaSortType : Sort::AutoMorvaSetTotal;
        ListUtility::ReverseSort(units, GetMulchComparison(Has(Zodiatial) ? morvaSortType : sortType));
        std::set<uint32_t> lines;  // of each only the best
        // `insert` reports false for a base id already seen. As the units are sorted, the one that
        // gets in is the best of its kind.
        for (const auto& unit : units)
            if (lines.insert(unit->baseId()).second) team.candidates.push_back({unit});
    }

    // Applies to a single place, the leader's on the starting side. `CountFilled` and `Join` both
    // ask here, so the place is counted as taken and passed over when seating.
    bool IsKeptFree(const Side& side, int index) const {
        return Has(SkipLeader) && index == Party::MorvaLeaderIndex && side.id == party.startingSideId;
    }
    int CountFilled(const Side& side) const {
        int filled = 0;
        for (int i = 0; i < Side::MemberCapacity; ++i) filled += side.GetCharacter(i) || IsKeptFree(side, i);
        return filled;
    }
    bool CanTake(const Team& team) const { return !team.candidates.empty() && CountFilled(team.side) < Side::MemberCapacity; }

    // --- Who comes next

    // A unit is worth to its side what it brings, and what it leaves to the other side: the last one whom that would still take.
    int32_t Evaluate(const Character& unit, const Team& team, const Team& other) const {
        // `last` is the index of the last candidate for whom the other side still has room. With
        // four places and one filled there, it is 4 - 1 - 1 = 2, so candidates 0 to 2 would come;
        // with a full side it is -1.
        const int filled = CountFilled(team.side), last = Side::MemberCapacity - 1 - CountFilled(other.side);
        if (filled >= Side::MemberCapacity) return 0;
        if (last < 0) return PointOf(unit);
        // The only candidate of a side that is still empty gets the highest value, so that the
        // other side doesn't take it first.
        if (filled == 0 && team.candidates.size() == 1) return std::numeric_limits<int32_t>::max();
        // If the other side would have taken this unit too, it moves on to its next candidate. Say
        // its list is worth 900, 500, 400, 300 and `last` is 2: taking the 500 leaves it index 3,
        // giving 500 + 300 = 800. A unit of 500 that it doesn't want gives 500 + 400 = 900.
        const bool isWanted = std::ranges::any_of(other.candidates | std::views::take(last + 1),
                                                  [&](const Candidate& rival) { return rival.unit->baseId() == unit.baseId(); });
        const size_t left = size_t(last + isWanted);
        // In the tutorial this unit is lifted far above ordinary points for the law side. The
        // bonus leaves room in 32 bits for the points added to it.
        const bool isHero = Has(Tutorial) && team.side.id == ArmyId::Law && unit.uid == CHARACTER::Rerirav;
        return (isHero ? 900'000'000 : PointOf(unit)) + (left < other.candidates.size() ? PointOf(*other.candidates[left].unit) : 0);
    }

    // Among equal values the first is returned, which is the better one in sorting order. The list
    // must not be empty, because callers use the result without checking it.
    static std::vector<Candidate>::iterator FindBest(Team& team) {
        return std::ranges::max_element(team.candidates, {}, &Candidate::evaluation);
    }

    Team* ChooseTeam() {
        if (!CanTake(law) || !CanTake(chaos)) return CanTake(law) ? &law : CanTake(chaos) ? &chaos : nullptr;
        const Candidate &forLaw = *FindBest(law), &forChaos = *FindBest(chaos);
        // Compares in three steps: by evaluation, then by the units' own points, and if both sides
        // want the same unit, by who is shorter of people. Law with 2 filled and 5 candidates
        // gives -7, chaos with 1 and 4 gives -5, so chaos takes it. A complete tie goes to law, as
        // the comparison is strict.
        auto choice = [&](const Team& team, const Candidate& best) {
            if (forLaw.evaluation != forChaos.evaluation) return best.evaluation;
            if (forLaw.unit->baseId() != forChaos.unit->baseId()) return PointOf(*best.unit);
            return -(CountFilled(team.side) + int32_t(team.candidates.size()));  // to the side that has fewer
        };
        return choice(chaos, forChaos) > choice(law, forLaw) ? &chaos : &law;
    }

    std::shared_ptr<Character> TakeBest(Team& team) {
        const auto best = FindBest(team);
        // Copied before the erasing, which would leave `best` pointing at something else.
        const auto unit = best->unit;
        team.candidates.erase(best);
        return unit;
    }

    // Nobody comes twice, nor in two forms.
    void ForgetLineOf(const Character& unit) {
        for (Team* team : {&law, &chaos})
            std::erase_if(team->candidates,
                          [&](const Candidate& candidate) { return DestinyBonusUtility::AreOfOneLine(unit, *candidate.unit); });
    }

    // Call it only for a side that `CanTake`: the search for a free place has no end of its own.
    // Symbols are handed out in order of joining, so early members choose first.
    void Join(Team& team) {
        const auto unit = TakeBest(team);
        ForgetLineOf(*unit);
        int index = 0;
        while (team.side.GetCharacter(index) || IsKeptFree(team.side, index)) ++index;
        PartyMember& member = *team.side.memberData[size_t(index)];
        member.character = unit;
        GiveSymbols(member, symbols);
    }

    // Only the party screen gives them.
    void GiveZenbels(std::vector<std::shared_ptr<Zenbel>> zenbels) {
        EditPartyDataCache* edited = EditPartyDataCache::Instance();
        const auto current = edited ? edited->currentEditParty() : nullptr;
        // Without a party under edit, or before the feature is released, no zenbel is given.
        if (!current || !GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel)) return;
        // The starting side chooses first. What it gets is erased from the list, so the backup
        // side has to take another.
        for (ArmyId id : {current->startingSideId, current->backupSideId()}) {
            auto mayStand = [&](const auto& zenbel) { return EditPartyDataCache::CheckOrganizationZenbel(zenbel.get(), id); };
            const auto best = std::ranges::find_if(zenbels, mayStand);
            Side* side = party.GetSideById(id);
            if (!side || best == zenbels.end()) continue;
            side->zenbel = *best;
            zenbels.erase(best);
            edited->isZenbelSet = true;
        }
    }

    // --- Who becomes the Morva

    void PutMorvaFirst(Team& team) {
        auto& members = team.side.memberData;
        if (!Has(Zodiatial) || IsKeptFree(team.side, Party::MorvaLeaderIndex)) return;
        if (!members[0]->character || CanLeadMorva(*members[0]->character)) return;
        // The first place has just been found unfit, so this finds someone further back, the
        // foremost who can lead.
        const auto reserve =
            std::ranges::find_if(members, [](const auto& member) { return member->character && CanLeadMorva(*member->character); });
        std::shared_ptr<Character> next;
        if (reserve != members.end()) {
            next = (*reserve)->character;
            (*reserve)->Clear();
        } else next = TakeMorvaLeader(team);
        // If C can lead in A B C D, his place is cleared and the row becomes C A B D, ending at
        // the gap he left. A newcomer E in a full row gives E A B C, and D drops out. Only units
        // are swapped, so each is fitted with symbols at its new place.
        for (const auto& member : members) {  // the others move up by one, to where a place is free
            std::swap(member->character, next);
            GiveSymbols(*member, symbols);
            if (!next) break;
        }
    }

    // Goes by the values of the last round in `Run`, as nothing is evaluated again. Candidates who
    // can't lead are dropped for good on the way; null means that nobody was left.
    std::shared_ptr<Character> TakeMorvaLeader(Team& team) {
        while (!team.candidates.empty()) {
            const auto unit = TakeBest(team);
            if (!CanLeadMorva(*unit)) continue;
            ForgetLineOf(*unit);
            return unit;
        }
        return nullptr;
    }

    Party& party;
    CharacterSortType sortType;
    uint32_t options;
    const Priority* priority = nullptr;  // none: all are worth the same
    // Both are initialised through `party`, so that member has to stay declared above them.
    Team law{*party.GetSideById(ArmyId::Law)}, chaos{*party.GetSideById(ArmyId::Chaos)};
    std::vector<std::shared_ptr<Symbol>> symbols;  // the best first
};

}  // namespace

void Execute(Party& party, const std::vector<Element>& elements, CharacterSortType sortType, const std::vector<ArmyId>& armyIds,
             const std::vector<FateBranchType>& fateBranchTypes, uint32_t options, const Party* needed) {
    using ListUtility::Contains;
    // Has to be taken before `Run`, which empties the party at an early stage and may still fail
    // afterwards.
    const Party former = party;
    // A unit must match all three lists, so an empty list admits nobody. Units that already stand
    // in `needed` are left out; a null pointer lifts only that condition.
    const bool isFilled = Organizer(party, sortType, options).Run(armyIds, [&](const Character& unit) {
        return Contains(armyIds, unit.armyId()) && Contains(elements, unit.element()) && Contains(fateBranchTypes, unit.fateBranchType()) &&
               !(needed && DataUtility::InParty(*needed, unit));
    });
    if (isFilled) return;
    party = former;
    TellOfNobody();
}

void TellOfNobody() {
    constexpr int Header = 8515, Text = 8516;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text);
}

}  // namespace Orvane::AutoOrganizer
