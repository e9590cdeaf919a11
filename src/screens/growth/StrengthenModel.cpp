/*
 * Holds the plan for raising one unit, foretells its result and price, and sends the order. The
 * pages write their choices here and draw themselves anew on its events. The unit is a copy of the
 * player's record, so previews and bars still start from the old values when a reply has already
 * renewed that record. A sent order closes `isCanPlay`, and after a success it stays closed until
 * `ChangeCharacter` opens it, so whoever passes `onSuccess` has to see to it that `Renew` follows.
 */
#include "screens/growth/StrengthenModel.h"

#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MathUtility.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/SortTypes.h"
#include "data/StrengthenUtility.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/System.h"

namespace Orvane {

using Data::Character;
using enum Strengthening;

namespace {

// Constants are kept in thousandths: 1500 gives 1.5.
float Rate(uint32_t constant) { return float(RowOrEmpty(Accessor::Constant, constant).value) / 1000.0f; }

std::vector<uint32_t> GetBooks() {
    constexpr uint8_t OfExperience = 3;
    std::vector<uint32_t> books;
    for (const auto& item : Data::GetItemSortList(true))
        if (item->num > 0 && RowOrEmpty(Accessor::ItemConsumable, item->itemId).consumableType == OfExperience)
            books.push_back(item->itemId);
    return books;
}

// A unit learns more from the books of its own element.
int32_t GetExpOf(const ChosenItems::Entry& entry, const Character& unit) {
    // Three books of 100 points make 300, and with a constant of 1500 a matching element makes 450
    // of them. A book of `Element::All` matches every unit.
    const int64_t exp = entry.count * RowOrEmpty(Accessor::ItemConsumable, entry.itemId).value;
    const Element element = Data::DataItem(entry.itemId, 1).GetItemElement();
    const bool isOwn = element == unit.element() || element == Element::All;
    return isOwn ? Truncate(float(exp) * Rate(CONSTANT::CharacterLevelUpElementMatchBonus)) : MathUtility::ClampInt(exp);
}

}  // namespace

StrengthenModel::StrengthenModel() {
    // The test for a unit stands first, because the later ones read through it. If the highest
    // level begins at 10000 points and the unit has 9400, books worth 600 are enough. So is a
    // choice that already costs more than the player has.
    books.isEnough = [this](const ChosenItems::Entry&) {
        return !unit || unit->isMaxLevel() || !HasSulmet(Level) ||
               GetExp() >= unit->CalculateTotalExp(unit->GetMaxLevel()) - unit->characterTotalExp;
    };
    ChangeCharacter(nullptr);
}

void StrengthenModel::ChangeCharacter(const Character* newUnit) {
    // The copy is filled before `unit` is replaced, because `Renew` may hand in the present unit
    // itself. An invalid unit counts as none.
    Unit copy;
    if (newUnit && newUnit->isValid()) {
        copy = std::make_shared<Character>();
        copy->Copy(*newUnit);
    }
    unit = std::move(copy);
    material = {};
    books.Offer(GetBooks());
    // The events come only now, when unit, material and books fit together again, since listeners
    // may read all of them. This first one fires only if orders were closed.
    SwitchIsCanPlay(true);
    onChangeCharacter();
    onChangePlan();
}

void StrengthenModel::Renew() {
    const Unit own = unit ? Data::LocalData::Instance().GetOwnCharacter(unit->serverId) : nullptr;
    ChangeCharacter(own ? own.get() : unit.get());
}

void StrengthenModel::RenewUnit() {
    const Unit own = unit ? Data::LocalData::Instance().GetOwnCharacter(unit->serverId) : nullptr;
    if (!own) return;
    // Filled in place, so the pointer stays the same. Books, material and `isCanPlay` are left
    // alone, unlike in `Renew`.
    unit->Copy(*own);
    onChangeCharacter();
}

void StrengthenModel::SwitchIsCanPlay(bool isOn) {
    if (std::exchange(isCanPlay, isOn) != isOn) onSwitchCanPlay();
}

void StrengthenModel::SetPotentialMaterial(Data::DataItemAndCharacter newMaterial) {
    // A unit can't be its own material. Such a choice is dropped without an event, and the earlier
    // material stays.
    if (unit && newMaterial.validCharacter() && newMaterial.character->serverId == unit->serverId) return;
    material = std::move(newMaterial);
    onChangePlan();
}

// --- What comes of it

int32_t StrengthenModel::GetExp() const {
    int64_t sum = 0;
    if (unit)
        for (const ChosenItems::Entry& entry : books.entries) sum += GetExpOf(entry, *unit);
    return MathUtility::ClampInt(sum);
}

StrengthenModel::Unit StrengthenModel::GetPreview(Strengthening kind) const {
    const bool hasMaterial = material.validCharacter() || material.validItem();
    // With nothing planned the result is `unit` itself and not a copy, so callers must not write
    // to it.
    if (!unit || (kind == Level && GetExp() == 0) || (kind == Potential && !hasMaterial)) return unit;
    auto preview = std::make_shared<Character>();
    preview->Copy(*unit);
    if (kind == Level) preview->UpdateTotalExp(WrappingAdd(unit->characterTotalExp, GetExp()));
    if (kind == Ability && StrengthenUtility::CanAbilityUpCharacter(unit.get())) ++preview->abilityLevel;
    if (kind == Potential) {
        // A material unit passes on its potential and its id; for a doll both are 0.
        const Character* leaving = material.validCharacter() ? material.character.get() : nullptr;
        preview->potential = StrengthenUtility::GetRaisedPotential(unit->potential, leaving ? leaving->potential : 0);
        DestinyBonusUtility::Foretell(*preview, leaving ? leaving->serverId : 0);
    }
    if (kind == Rarity && StrengthenUtility::FindNextRarity(*unit)) ++preview->rarity;
    preview->UpdateStatusWithCurrentLevel();
    return preview;
}

// The bar turns round at each new level, until the highest one is full.
StrengthenModel::Bar StrengthenModel::GetExpBar(float more) const {
    if (!unit) return {};
    if (unit->isMaxLevel()) return {1, 1};
    auto getSpan = [&](int32_t level) { return float(std::max(unit->CalculateTotalExp(level + 1) - unit->CalculateTotalExp(level), 1)); };
    float now = float(unit->characterExp) + more, coming = float(GetExp()), span = getSpan(unit->level);
    // With 30 of 100 points, 150 to come and 200 points in the next level, 180 passes 100: 80 are
    // left to come, `now` falls to 0, and the bar shows 0 and 0.4. The loop never takes the span
    // of the highest level; what goes beyond is cut off at 1.
    for (int32_t next = unit->level + 1; now + coming >= span && next < unit->GetMaxLevel(); ++next) {
        coming += now - span;
        now = 0;
        span = getSpan(next);
    }
    return {std::min(now / span, 1.0f), std::min((now + coming) / span, 1.0f)};
}

// --- What it costs

int64_t StrengthenModel::GetLevelCost() const {
    const auto& levels = Accessor::ItemLevelupRarelity;
    auto row = std::ranges::find(levels, uint32_t(unit->level), &ITEMLEVELUPRARELITY::level);
    // A level without a row of its own is priced by the first row.
    if (row == levels.end()) row = levels.begin();
    int64_t sum = 0;
    for (const ChosenItems::Entry& entry : books.entries) {
        const size_t rarity = RowOrEmpty(Accessor::ItemConsumable, entry.itemId).rarelity;
        // Rarities count from 1 and the costs from 0: two books of rarity 3, at 50 each in
        // `rarelityCost[2]`, add 100. A rarity outside the row adds nothing.
        if (entry.count && row != levels.end() && rarity >= 1 && rarity <= row->rarelityCost.size())
            sum += entry.count * row->rarelityCost[rarity - 1];
    }
    return sum;
}

int64_t StrengthenModel::GetCost(Strengthening kind) const {
    if (!unit) return 0;
    switch (kind) {
        case Level: return GetLevelCost();
        case Ability: {
            const auto price = StrengthenUtility::GetAbilityUpPrice(*unit);
            return price ? price->sulmet : 0;
        }
        case Potential:
            // The potential of a material unit enters into the price, while a doll is priced
            // without it. With no material chosen the cost is 0.
            if (material.validCharacter()) return StrengthenUtility::GetPotentialUpSulmet(*unit, material.character->potential);
            return material.validItem() ? StrengthenUtility::GetPotentialUpSulmet(*unit) : 0;
        case Rarity: {
            const CHARACTERRARELITY* next = StrengthenUtility::FindNextRarity(*unit);
            return next ? next->needSulmet : 0;
        }
    }
    return 0;
}

bool StrengthenModel::HasSulmet(Strengthening kind) const { return ItemUtility::GetGameCurrency() >= GetCost(kind); }

// --- The order

int StrengthenModel::FindObstacle(Strengthening kind) const {
    constexpr int NotEnoughSulmet = 102, HighestPotential = 106, HighestRarity = 107, LevelTooLow = 108;
    // Only this kind says that nobody is chosen. For the others a missing unit costs 0 and is no
    // obstacle, and `Send` then returns without a word.
    if (kind == Ability) {
        if (!unit) return MsgId::UICharacterStrengthenTipForSelectCharacter;
        const auto price = StrengthenUtility::GetAbilityUpPrice(*unit);
        if (price && !price->HasItems()) return MsgId::UICharacterStrengthenNoEnoughResourcesDialog;
    }
    if (kind == Potential && unit && !StrengthenUtility::CanPotentialUpCharacter(unit.get())) return HighestPotential;
    if (kind == Rarity && unit) {
        if (unit->rarity >= unit->maxRarity()) return HighestRarity;
        if (!unit->isMaxLevel()) return LevelTooLow;
    }
    return HasSulmet(kind) ? 0 : NotEnoughSulmet;
}

template <class Api>
void StrengthenModel::Connect(const Api& api, std::function<void(Api&)> onSuccess) {
    // Closed before the order goes out, so that a second press ends at the first line of `Send`.
    // The success branch doesn't open it again, because the production still has to play with the
    // old unit.
    SwitchIsCanPlay(false);
    Global::networkManager().Connect(
        api, this,
        [onSuccess = std::move(onSuccess)](Api& done) {
            if (done.Result() != Api::SUCCESS) return false;
            onSuccess(done);
            return true;
        },
        [this] { SwitchIsCanPlay(true); });
}

void StrengthenModel::Send(Strengthening kind, std::function<void()> onSuccess) {
    if (!isCanPlay) return;
    if (const int text = FindObstacle(kind))
        return Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonDecide, MsgId::UICharacterStrengthenDialogTitle,
                                                                 text);
    if (!unit) return;

    auto tell = [onSuccess = std::move(onSuccess)](std::optional<Milestone> milestone) {
        if (milestone) Global::advertise().SendToken(*milestone);
        onSuccess();
    };
    if (kind == Level && GetExp() > 0) {
        ApiCharacterLevelup api;
        api.request = {unit->serverId, books.ToRecords(), DataUtility::IsTutorial()};
        Connect<ApiCharacterLevelup>(api, [this, tell](ApiCharacterLevelup& done) {
            successType = done.response->replace.success_type;
            // The gain has to be read before `books.Clear()`, as it is the sum of the chosen
            // books. In a great success, 101 points at a constant of 1500 make 151.5 and are
            // rounded up to 152.
            gainedExp = GetExp();
            if (successType == 1)
                gainedExp = Truncate(std::ceil(float(gainedExp) * Rate(CONSTANT::CharacterLevelUpGreatSuccessCoefficient)));
            if (successType == 2)
                gainedExp = WrappingMultiply(
                    gainedExp, RowOrEmpty(Accessor::Constant, CONSTANT::CharacterLevelUpSuperSuccessCoefficient).value / 1000);
            books.Clear();
            onChangePlan();
            tell(Milestone::CHARA_STRENGTHEN);
        });
    }
    if (kind == Ability) {
        ApiCharacterAbilityup api;
        api.request.target_user_character_id = unit->serverId;
        Connect<ApiCharacterAbilityup>(api, [tell](ApiCharacterAbilityup&) { tell({}); });
    }
    if (kind == Potential && (material.validCharacter() || material.validItem())) {
        const uint32_t baseId = unit->baseId();
        ApiCharacterPotentialup api;
        api.request.target_user_character_id = unit->serverId;
        if (material.validCharacter()) api.request.material_user_character_id = material.character->serverId;
        else api.request.potentialup_type = ItemUtility::GetPotentialUpItemType(material.item->itemId);
        // This has to come before the order: the reply renews the player's record, and what stood
        // there before could no longer be read.
        Data::LocalData::Instance().temporary->SetDestinyBonusProductionDataPre(baseId);
        Connect<ApiCharacterPotentialup>(api, [tell, baseId](ApiCharacterPotentialup&) {
            Data::LocalData::Instance().temporary->SetDestinyBonusProductionData(baseId, Data::DestinyBonusProductionTiming::PotentialUp);
            tell(Milestone::CHARA_BREAKTHROUGH);
        });
    }
    if (kind == Rarity) {
        ApiCharacterRarelityup api;
        api.request.target_user_character_id = unit->serverId;
        Connect<ApiCharacterRarelityup>(api, [tell](ApiCharacterRarelityup&) { tell(Milestone::CHARA_RARITY_UP); });
    }
}

}  // namespace Orvane
