// What a Zenbel can do: abilities that it has learned, and those of kits put into it.
#pragma once

#include "data/Factor.h"

namespace Orvane {
struct NwoZenbelAbility;
struct NwoZenbelAbilityKit;
struct ZENBELABILITYBASE;
template <class T>
class List;
}  // namespace Orvane

namespace Orvane::Data {

struct ZenbelAbility {
    uint32_t uid = 0;  // 0: none
    uint32_t value = 0;
    uint32_t abilityKitId = 0;  // the item that it came from
    bool isUpdate = false;      // newly gained or raised
    bool isDefault = false;     // what its slot has from the start

    // What its row makes of it.
    StatusType statusType = StatusType::None;  // HP, attack, defence and agility are raised directly
    std::vector<Factor> factors;

    ZenbelAbility() = default;
    ZenbelAbility(uint32_t uid, uint32_t value, bool isUpdate = false, bool isDefault = false, uint32_t abilityKitId = 0);
    explicit ZenbelAbility(const NwoZenbelAbility& ability);
    explicit ZenbelAbility(const NwoZenbelAbilityKit& ability);
    void OnDeserialized();

    bool isValid() const { return uid != 0; }
    const ZENBELABILITYBASE& Row() const;
    bool IsElementAmountCategory() const;
    int32_t GetValue() const;  // as its factors take it

    std::string categoryName() const;
    std::string GetValueString() const;
    std::string ToStr() const;
    std::string GetDescription() const;
};

// Those set in the slots of one Zenbel, and what they add to it.
struct ZenbelAbilityContainer {
    std::vector<ZenbelAbility> statusAbilities;
    std::vector<ZenbelAbility> itemAbilities;

    int32_t hp = 0;
    int32_t attack = 0;
    int32_t defense = 0;
    int32_t agility = 0;

    ZenbelAbilityContainer() = default;
    ZenbelAbilityContainer(List<NwoZenbelAbility> status, List<NwoZenbelAbilityKit> items);
    void OnDeserialized() { UpdateStatus(); }

private:
    void UpdateStatus();
};

}  // namespace Orvane::Data
