// A weapon or soul that a unit wears: an owned one, another player's, or one of a table.
#pragma once

#include "data/Factor.h"
#include "data/SymbolStatus.h"

namespace Orvane {
struct NwoItem;
struct NwoSymbol;
struct SYMBOL;
}  // namespace Orvane

namespace Orvane::Data {

enum class SymbolType { None = 0, Weapon = 2, Soul = 3 };

class Symbol {
public:
    static constexpr int OptionBonusNumMax = 3;
    using OptionBonuses = std::array<SymbolOptionBonus, OptionBonusNumMax>;

    explicit Symbol(uint32_t uid = 0, int32_t level = 1);

    uint32_t uid = 0;  // 0: no symbol
    int32_t serverId = 0;
    int32_t level = 1;
    bool userLock = false;
    bool isNew = false;
    int64_t createdTime = 0;
    bool forbidsMultipleActivation = false;  // of several that wear it, it works for one
    OptionBonuses optionBonus;
    OptionBonuses nextOptionBonuses;  // what the server offers for the next build
    std::vector<SymbolLimitedAbility> limitedAbilities;
    std::vector<uint32_t> strengthValueList;

    // What follows from the level.
    std::vector<Factor> factors;
    SymbolStatus status;
    int32_t price = 0;

    void ApplyNwoSymbol(const NwoSymbol& symbol);
    void ApplyNwoItem(const NwoItem& item, bool isResetServerId);  // its identity alone
    void Renew(uint32_t newUid, int32_t newLevel, const OptionBonuses& bonuses);
    void UpdateLevel(int32_t newLevel, bool isForce = false);
    void OnDeserialized();

    bool isValid() const { return uid != 0; }
    bool Equals(const Symbol& other) const { return serverId == other.serverId; }
    const SYMBOL& Row() const;

    int32_t hp() const { return status.hp.totalValue(); }
    int32_t attack() const { return status.attack.totalValue(); }
    int32_t defense() const { return status.defense.totalValue(); }
    int32_t agility() const { return status.agility.totalValue(); }
    int32_t totalPoint() const { return attack() + defense() + agility(); }

    SymbolType symbolType() const;
    int32_t rarity() const;
    int32_t maxLevel() const;
    const SYMBOLGROWTH* FindGrowthRow(int32_t atLevel) const;  // good until the table loads again
    bool HasLatentAbility() const;  // one that only a higher level brings out

    std::string name() const;
    std::string_view iconSpriteName() const;
    std::string_view cardSpriteName() const;
    std::string abilityText() const;
    std::string limitedAbilityText() const { return GetLimitedAbilityTextByLevel(level); }
    std::string GetLimitedAbilityTextByLevel(int32_t atLevel) const;

    // Selling, taking apart, and raising it by one level from the given one; 0 creates it.
    uint32_t GetSalePrice(int32_t atLevel) const;
    uint32_t GetDisassemblyFragmentNum(int32_t atLevel) const;
    uint32_t GetCostFragment(int32_t atLevel) const;
    uint32_t GetCostSulmet(int32_t atLevel) const;

    struct FragmentPayment {
        uint32_t useFragment = 0, useWildFragment = 0;
        bool isEnough = false;
    };
    FragmentPayment PayFragment() const;  // its own fragments, then those that fit every symbol
    bool IsOverCostSulmet() const;
    bool IsOverCostFragmentOnlySelf() const;

private:
    GrowthRows<SYMBOLGROWTH> FindRows(int32_t atLevel) const;
    uint32_t GetGrowthId(int32_t atLevel) const;  // 0: none
};

}  // namespace Orvane::Data
