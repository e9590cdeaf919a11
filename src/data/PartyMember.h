// One slot of a party's side: a unit with what it wears.
#pragma once

#include "core/Record.h"
#include "data/Character.h"
#include "data/CharacterTimeLimitedBoost.h"
#include "data/DataItem.h"
#include "data/Symbol.h"

namespace Orvane {
struct NwoMorvaCoreParam;
struct NwoPartyMember;
struct NwoQuestEnemy;
struct NwoSupportCharacter;
}  // namespace Orvane

namespace Orvane::Data {

class PartyMember {
public:
    // The player's own slots share these with the player's data; any may be missing.
    std::shared_ptr<Character> character;
    std::shared_ptr<Symbol> weaponSymbol;
    std::shared_ptr<Symbol> soulSymbol;
    std::shared_ptr<Character> restoreCharacter;   // an owned unit in the form that it had before
    std::shared_ptr<Character> optionalCharacter;  // the other core of a Morva, or a unit that a factor brings in
    std::shared_ptr<CharacterTimeLimitedBoost> timeLimitedBoost;
    std::vector<DataItem> dropItems;  // of an enemy
    std::vector<DataItem> extraDropItems;

    uint32_t uid() const { return character ? character->uid : 0; }
    bool isValid() const { return character && character->isValid(); }
    void Clear();

    // From full records of another player's unit: of a course, a league, a guild war.
    template <class Record>
    void ApplyRecord(const Record& source, std::string_view playerName, bool forceApplyUniqueName);
    void ApplyNwoSupportCharacter(const NwoSupportCharacter& source, std::string_view playerName);
    void ApplyNwoQuestEnemy(const NwoQuestEnemy& source, int32_t index, bool isMorvaQuest);
    void ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId);
    void ApplyQuestNPCCharacter(uint32_t npcId);
    NwoPartyMember ConvertToServerData() const;

    void SetOptionalCharacter(std::shared_ptr<Character> optional);  // unless it has a valid one
    void SetupTimeLimitedBoost();                                   // for the quest that the player chose

    // The same units and symbols by their server ids.
    bool Equals(const PartyMember& other) const;
    bool Equals(const NwoPartyMember& other) const;
};

// Lent for one battle by another player, or by the quest.
class SupportCharacter {
public:
    uint32_t userProfileId = 0;  // of the lender
    uint32_t questNpcId = 0;
    ArmyId armyId = ArmyId::Neutral;
    Element element = Element::None;
    std::shared_ptr<PartyMember> memberData;

    void SetForNpc(uint32_t npcId, std::shared_ptr<PartyMember> member);
    void SetForOtherPlayer(uint32_t profileId, Element chosen, std::shared_ptr<PartyMember> member);

    uint32_t uid() const { return memberData ? memberData->uid() : 0; }
    bool isRentedFromOtherUser() const { return userProfileId != 0; }
    bool isValid() const { return memberData && memberData->isValid(); }
};

}  // namespace Orvane::Data
