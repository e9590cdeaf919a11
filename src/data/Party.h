// A party has two sides, law and chaos. One starts on the field; a side change brings in the other.
#pragma once

#include "data/PartyMember.h"
#include "data/Zenbel.h"

namespace Orvane {
struct NwoAntParty;
struct NwoFavoriteMorvaCreateSet;
struct NwoGranWarsOrganizeMorvaParty;
struct NwoGranWarsParty;
struct NwoMorvaDetailInfo;
struct NwoParty;
struct NwoQuestWave;
struct NwoRodParty;
}  // namespace Orvane

namespace Orvane::Data {

// What the server's strength lists hold in their order.
enum class PartyStrengthData { Default, AntSpecialEffect, MorvaSpecialEffect, Count };

using PartyMembers = std::vector<std::shared_ptr<PartyMember>>;
using CharacterTest = std::function<bool(const Character&)>;

class Side {
public:
    static constexpr int MemberCapacity = 4;

    Side() = default;
    Side(ArmyId id, int memberCount);
    Side(const Side& other);  // slots of its own, with the same units
    Side& operator=(const Side& other);

    ArmyId id = ArmyId::Neutral;
    PartyMembers memberData;  // every slot is there, empty or not
    std::shared_ptr<SupportCharacter> supportMember;
    uint32_t reverseRush = 0;  // row of `ReverseRush`
    std::shared_ptr<Zenbel> zenbel;

    std::shared_ptr<Character> GetCharacter(int index) const;
    // Who fights: the slots that are filled, the support member in place of the fourth.
    PartyMembers CreatePartyMembersWithSupport() const;
    std::vector<int32_t> CreateServerIdList(bool zeroFill) const;
    void SetDefaultReverseRush();
    void Dissolution();
    bool Equals(const Side& other, bool isZenbelCheck) const;
};

class Party {
public:
    static constexpr int MorvaLeaderIndex = 0;
    static constexpr int SupportMemberIndex = 3;

    Party();

    std::array<Side, 2> sides;  // law, chaos
    ArmyId startingSideId = ArmyId::Neutral;
    uint32_t teamAI = 0;
    uint32_t granSkillId = 0;
    uint32_t bonusCardId = 0;
    uint32_t bonusFlagId = 0;
    bool isValid = false;
    std::string name;
    int32_t number = 0;
    List<uint32_t> partyRankList;  // both by `PartyStrengthData`
    List<uint32_t> strengthValueList;
    uint32_t zenbelStrengthValueLaw = 0;
    uint32_t zenbelStrengthValueChaos = 0;
    std::shared_ptr<const NwoParty> updateparty;  // not stored

    // The player's own, whose units are shared with the player's data.
    void Apply(const NwoParty& source);
    void ApplyNwoUpdatePartyList(const NwoParty& source);  // keeps it until `Marge`
    void Marge();
    void ApplyMorvaPreset(const NwoFavoriteMorvaCreateSet& source);
    // Those of others.
    void ApplyGranWarsParty(const NwoGranWarsParty& source, std::string_view heroName = {});  // none: the player's own
    void ApplyMorvaGranWarsParty(const NwoGranWarsOrganizeMorvaParty& source, std::string_view heroName = {});
    void ApplyAntParty(const NwoAntParty& source);
    void ApplyRodParty(const NwoRodParty& source);
    void ApplyQuestEnemy(const NwoQuestWave& source, bool isMorvaQuest);
    void ApplyNwoMorvaDetailInfo(const NwoMorvaDetailInfo& source, bool ignoresCoreCharacter);
    // What a screen chose for one side: four units with what they wear.
    using Form = std::vector<PartyMember>;
    void ApplyFormSource(const Form& law, const Form& chaos, int32_t partyNumber, std::string partyName, ArmyId sidePriority);

    NwoParty ConvertToServerData() const;
    NwoFavoriteMorvaCreateSet ConvertToRaidPresetData() const;

    ArmyId backupSideId() const { return ToOppositeSide(startingSideId); }
    Side* GetSideById(ArmyId army);
    const Side* GetSideById(ArmyId army) const { return const_cast<Party*>(this)->GetSideById(army); }
    Side* startingSide() { return GetSideById(startingSideId); }
    const Side* startingSide() const { return GetSideById(startingSideId); }
    Side* backupSide() { return GetSideById(backupSideId()); }
    std::shared_ptr<PartyMember> GetMorvaLeader() const;
    std::shared_ptr<SupportCharacter> supportMember() const;

    // Law first, empty slots included.
    PartyMembers GetAllMembers(bool removeSupport = false) const;  // without the starting side's fourth slot
    std::vector<std::shared_ptr<Character>> GetAllCharacters() const;
    std::vector<std::shared_ptr<Character>> GetAllRestoreCharacters() const;
    struct Position {
        ArmyId armyId = ArmyId::Law;
        int index = 0;
    };
    std::optional<Position> FindCharacter(const CharacterTest& matches) const;
    std::optional<Position> FindRestoreCharacter(const CharacterTest& matches) const;
    bool IsExistCharacter(const CharacterTest& matches) const { return FindCharacter(matches).has_value(); }
    bool ExistsRestoreInfo() const;
    bool Equals(const Party& other, bool isZenbelCheck) const;
    bool Equals(const NwoParty& other) const;

    uint32_t zenbelStrengthValue() const { return zenbelStrengthValueLaw + zenbelStrengthValueChaos; }
    uint32_t GetPartyStrength(bool withoutSupport, uint32_t* boost = nullptr) const;
    uint32_t GetPartyRank() const;
    uint32_t GetPartyStrengthServerValue(PartyStrengthData target) const;
    uint32_t GetAntOpponentRank(int course, int battleProgress) const;

    void UpdateCharacterStatusWithCurrentLevel();
    void EquipSkillAutomatically();
    void SetDefaultReverseRush();
    void ClearSupportMember();
    void Dissolution();
};

}  // namespace Orvane::Data
