/*
 * Completes abilities with what their table rows say and sums up what those in slots add to a
 * Zenbel. Each ability carries only a uid and a value from outside; `OnDeserialized` derives the
 * status type and the factors, for constructed abilities as well as for loaded ones. The container
 * relies on that status type when it adds up its totals, so its abilities must be complete before
 * `UpdateStatus` runs.
 */
#include "data/ZenbelAbility.h"

#include "core/Record.h"
#include "data/Growth.h"
#include "data/MessageManager.h"
#include "data/NumberText.h"
#include "net/records/Unit.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
RECORD(Data::ZenbelAbility, uid, value);
// The four totals are left out, as they are summed again after loading.
RECORD(Data::ZenbelAbilityContainer, statusAbilities, itemAbilities);
}  // namespace Orvane

namespace Orvane::Data {

// An empty slot, with neither an ability nor a kit, never counts as default, whatever the caller
// passes.
ZenbelAbility::ZenbelAbility(uint32_t uid, uint32_t value, bool isUpdate, bool isDefault, uint32_t abilityKitId)
    : uid(uid), value(value), abilityKitId(abilityKitId), isUpdate(isUpdate), isDefault(isDefault && (uid || abilityKitId)) {
    OnDeserialized();
}

ZenbelAbility::ZenbelAbility(const NwoZenbelAbility& ability)
    : ZenbelAbility(ability.ability_id, ability.value, ability.is_update, ability.is_default) {}

ZenbelAbility::ZenbelAbility(const NwoZenbelAbilityKit& ability)
    : ZenbelAbility(ability.ability_id, ability.value, false, ability.is_default, ability.ability_kit_id) {}

const ZENBELABILITYBASE& ZenbelAbility::Row() const { return RowOrEmpty(Accessor::ZenbelAbilityBase, uid); }

void ZenbelAbility::OnDeserialized() {
    if (!isValid()) return;
    const ZENBELABILITYBASE& row = Row();
    // The cast below needs the categories from HP to agility to have the same numbers as their
    // `StatusType`.
    bool raisesStatus = row.category >= ZENBELENUMERATION::AbilityCategoryHP && row.category <= ZENBELENUMERATION::AbilityCategoryAgility;
    statusType = raisesStatus ? StatusType(row.category) : StatusType::None;
    // Cleared first, so that a second call does not double the factors.
    factors.clear();
    for (uint32_t id : row.factors)
        if (id) factors.emplace_back(id);
}

bool ZenbelAbility::IsElementAmountCategory() const {
    uint32_t category = Row().category;
    return category >= ZENBELENUMERATION::AbilityCategoryElementAmountAll &&
           category <= ZENBELENUMERATION::AbilityCategoryElementAmountEarth;
}

int32_t ZenbelAbility::GetValue() const {
    // A value of 5 becomes 50 if it is a percentage, 500 if it is a fixed element amount, and
    // stays 5 if it is any other fixed one. The percentage is tested first, so it also decides for
    // element amounts.
    int32_t unit = Row().isFixed != 1 ? 10 : IsElementAmountCategory() ? 100 : 1;
    return WrappingMultiply(int32_t(value), unit);
}

std::string ZenbelAbility::categoryName() const { return MessageManager::GetMessage(int(Row().categoryNameId), MessageType::Download); }

std::string ZenbelAbility::GetValueString() const { return IsElementAmountCategory() ? TenthsText(value) : std::to_string(value); }

// The percent sign follows the same test of `isFixed` as the unit in `GetValue`, but the number
// shown is the unscaled one.
std::string ZenbelAbility::ToStr() const {
    std::string text = MessageManager::GetMessage(MsgId::UICommonPlus) + GetValueString();
    return Row().isFixed == 1 ? text : text + MessageManager::GetMessage(MsgId::UICommonPercent);
}

std::string ZenbelAbility::GetDescription() const {
    const ZENBELABILITYBASE& row = Row();
    auto text = [&](uint32_t effect) { return IsElementAmountCategory() ? TenthsText(effect) : std::to_string(effect); };
    return MessageManager::GetDownloadMessageWithVariables(int(row.descriptionId),
                                                           {{"Param1", text(row.minEffectValue)}, {"Param2", text(row.maxEffectValue)}});
}

ZenbelAbilityContainer::ZenbelAbilityContainer(List<NwoZenbelAbility> status, List<NwoZenbelAbilityKit> items) {
    // The vectors follow the slot numbers, whatever order the server sent. Entries with the same
    // slot keep theirs.
    std::ranges::stable_sort(status, {}, &NwoZenbelAbility::slot);
    std::ranges::stable_sort(items, {}, &NwoZenbelAbilityKit::slot);
    statusAbilities = {status.begin(), status.end()};
    itemAbilities = {items.begin(), items.end()};
    UpdateStatus();
}

void ZenbelAbilityContainer::UpdateStatus() {
    // Starts from zero, so that it can run again on the same abilities.
    hp = attack = defense = agility = 0;
    for (const auto* abilities : {&statusAbilities, &itemAbilities})
        for (const ZenbelAbility& ability : *abilities) switch (ability.statusType) {
                // The plain value is added here, not `GetValue`. An attack ability of 30 and a
                // kit's of 20 make 50.
                case StatusType::HP: hp += int32_t(ability.value); break;
                case StatusType::Attack: attack += int32_t(ability.value); break;
                case StatusType::Defense: defense += int32_t(ability.value); break;
                case StatusType::Agility: agility += int32_t(ability.value); break;
                default: break;
            }
}

}  // namespace Orvane::Data
