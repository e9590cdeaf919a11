// The eight who become a Morva, as a player chooses them: who may stand where, which place is filled next, and when they
// are ready. Place 0 of the leading side is that of the leader, who gives the Morva its kind.
#pragma once

#include "data/Party.h"

namespace Orvane {

struct NwoGranWarsOrganizeMorvaParty;
enum class CharacterSortType;

enum class ExecType { Quest = 0, Raid = 1, GranWarsIndividual = 2, GranWarsBrigade = 4 };  // as in `ExpectationType`

class MemberSelectData {
public:
    using Unit = std::shared_ptr<Data::Character>;
    static constexpr int LeaderIndex = 0;

    struct Slot {
        ArmyId sideId = ArmyId::All;
        int index = -1;
        bool operator==(const Slot&) const = default;
        explicit operator bool() const { return index >= 0; }
    };

    MemberSelectData();
    void Initialize(ExecType newType);  // begins anew
    // Before it, for what a guild keeps.
    void InitializeForGranWarsBrigade(const List<NwoGranWarsOrganizeMorvaParty>& parties, int currentPresetIndex);

    ExecType type{};
    const std::shared_ptr<Data::Party> editParty;  // handed on when the player decides
    std::vector<std::shared_ptr<Data::Party>> presetData;
    int presetIndex = 0;
    Slot selectSlot;

    // Some quests bring a leader of their own, who is no member of the party; others want a hero of the player's to lead.
    std::shared_ptr<Data::PartyMember> npcLeader;
    Slot npcLeaderSlot;
    Unit limitLeader;
    bool IsNpcLeader(Slot slot) const { return npcLeader && slot == npcLeaderSlot; }

    ArmyId leaderSide() const { return editParty->startingSideId; }
    std::shared_ptr<Data::PartyMember> GetEditMember(Slot slot) const;  // the leader that a quest brings among them
    Unit GetEditCharacter(Slot slot) const;
    Unit GetLeaderCharacter() const { return GetEditCharacter({leaderSide(), LeaderIndex}); }
    std::vector<Unit> GetEditCharacterList(ArmyId sideId) const;  // four of each side; nothing for an empty place

    bool IsSelectable(Slot slot) const;  // the player may say who stands there
    void SetDefaultSelectSlot();
    std::optional<Slot> FindNextEmptySlot() const;  // from the selected one on

    static bool IsSettable(const Data::Character& unit, Slot slot);
    // Each answers whether somebody has come or gone. A unit that may not stand there leaves the place empty.
    bool SetCharacterData(Slot slot, Unit unit);
    bool RemoveUnit(Slot slot);
    // Puts a unit into the selected place. If it stands in the party already, the two trade places.
    bool SelectCharacter(const Unit& unit);
    void RemoveUnitAll();  // but not a hero who must lead

    bool IsPresetEnabled(const Data::Party& preset) const;  // it has a leader, who is the hero if one must lead
    void SetPresetData(int index);
    void ChangeLeaderSide();  // a hero who must lead goes with it
    void ExecAutomaticOrganize(const std::vector<Element>& elements, CharacterSortType sortType,
                               const std::vector<Data::FateBranchType>& fateBranchTypes);

    bool IsAllowCreateDecide() const;

private:
    void SetMorvaLeader(Unit hero, ArmyId sideId);
    std::shared_ptr<Data::PartyMember> GetPartyMember(Slot slot) const;
};

}  // namespace Orvane
