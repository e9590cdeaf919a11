// The parties as the player edits them, while the party screen is there. What they hold is shared with the player's data; the
// parties themselves are copies, until the server has taken them.
#pragma once

#include "core/Singleton.h"
#include "data/Party.h"
#include "engine/Object.h"

namespace Orvane {

class EditPartyDataCache : public DestroyableSingleton<EditPartyDataCache> {
public:
    static constexpr int InvalidIndex = -1;

    void Initialize();

    std::vector<std::shared_ptr<Data::Party>> editParties;  // as in `LocalData.parties`
    int selectPartyIndex = 0;
    int renamePartyIndex = InvalidIndex;  // of a copy that is being named
    int selectPartyMemberIndex = 0;       // in the starting side of the current party
    bool isZenbelSet = false;             // a Zenbel has just joined
    bool isDissolution = false;
    std::map<int, std::vector<int>> removeMemberIndexList;  // by party, emptied since the server last took it: side id * 4 + slot

    int GetPartyNum() const { return int(editParties.size()); }
    std::shared_ptr<Data::Party> GetEditParty(int index) const;  // none outside
    std::shared_ptr<Data::Party> currentEditParty() const { return GetEditParty(selectPartyIndex); }
    bool ExistDifferentCurrentParty() const;  // from what the server has, or is being told
    std::shared_ptr<Data::PartyMember> GetSelectedMember() const;

    // Tells also when the request has failed. The server may refuse a party's name.
    void CallApiPartySet(int partyIndex, Owner owner = Owner::Nobody(), std::function<void(bool isSaved)> onFinished = {},
                         std::function<void(int partyIndex, const std::string& storedName)> onForbiddenName = {});

    // Whoever stands elsewhere in the party changes places with the former one, where rules let them. None: empties the place.
    void SetPartyMember(std::shared_ptr<Data::Character> unit);
    void SetSymbol(Data::SymbolType type, std::shared_ptr<Data::Symbol> symbol);
    void SetZenbel(std::shared_ptr<Data::Zenbel> zenbel);

    void DropUnfitSymbolsOfHero();  // whose other figure, or element, may bear others

    struct Wearer {
        std::shared_ptr<Data::PartyMember> member;  // none: nobody wears it
        ArmyId side = ArmyId::All;
    };
    Wearer GetTargetSymbolEquipMember(const Data::Symbol* symbol) const;
    static bool IsEquipableSymbol(const Data::Symbol* symbol, const Data::Character* unit);  // without a unit: yes
    static bool CheckOrganizationZenbel(const Data::Zenbel* zenbel, ArmyId side);
    bool IsUseZenbel(const Data::Zenbel* zenbel) const;

    bool IsExistCurrentCharacter() const;
    bool IsExistCurrentRestoreCharacter() const;
    bool IsExistCurrentSymbol(Data::SymbolType type) const;
    bool IsExistCurrentZenbel() const;
    bool IsExistCurrentPartyMembers() const;  // in the starting side
};

}  // namespace Orvane
