/*
 * Works out what the chosen type spheres would do to the three branch forms of a unit, and sends
 * the choice to the server. Choose must come first: it fills the ids, the levels and the offered
 * spheres in the order law, neutral, chaos. GetBoost turns the chosen counts into levels, MakeForm
 * builds a unit to show from them, and Send hands the counts over.
 */
#include "screens/growth/TypeBoostPlan.h"

#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"

namespace Orvane {

using Data::Character;

constexpr size_t SizesOfSpheres = 2;

TypeBoostPlan::TypeBoostPlan() {
    spheres.isEnough = [this](const ChosenItems::Entry& sphere) {
        // The place of a sphere in the list tells its form: entries 2 and 3 give form 1, neutral.
        // The entry must therefore be the one in the list, not a copy.
        const int form = int(size_t(&sphere - spheres.entries.data()) / SizesOfSpheres);
        return levels[size_t(form)] + GetBoost(form) >= FateBranchUtility::GetHighestBoostLevel();
    };
}

void TypeBoostPlan::Choose(const Character& unit) {
    state = unit;
    const auto [law, neutral, chaos] = DataUtility::PickupBranchCharacterId(unit.baseId());
    ids = {law, neutral, chaos};
    const NwoCharacterBase* line = Data::LocalData::Instance().GetCharacterBase(unit.baseId());
    levels = line ? std::array{line->boost_level_law, line->boost_level_neutral, line->boost_level_chaos} : std::array<int32_t, Forms>{};
    std::vector<uint32_t> offered;
    for (uint32_t id : ids)
        for (bool isLarge : {false, true})
            offered.push_back(
                FateBranchUtility::GetTypeSphere(Data::FateBranchType(RowOrEmpty(Accessor::Character, id).fateBranchType), isLarge));
    spheres.Offer(offered);
}

int64_t TypeBoostPlan::GetBoost(int form) const {
    int64_t boost = 0;
    for (const ChosenItems::Entry& sphere : std::span(spheres.entries).subspan(size_t(form) * SizesOfSpheres, SizesOfSpheres)) {
        const ITEMSPECIAL& row = RowOrEmpty(Accessor::ItemSpecial, sphere.itemId);
        if (row.type == ITEMENUMERATION::ItemSpecialTypeTypeSphere) boost += sphere.count * row.optionValue[1];
    }
    return boost;
}

TypeBoostPlan::Form TypeBoostPlan::MakeForm(int form, int64_t boost) const {
    const uint32_t id = ids.at(size_t(form));
    if (id == 0) return {};
    const int64_t level = levels[size_t(form)] + boost, highest = FateBranchUtility::GetHighestBoostLevel();
    Data::CharacterState changed = state;
    changed.uid = id;
    changed.isNew = false;
    changed.strengthValueList.clear();
    changed.fateBranchTypeBoostLevel = int32_t(std::min(level, highest));
    if (id != state.uid) DestinyBonusUtility::Foretell(changed);
    // What goes beyond the highest level is cut off and flagged. With a highest of 10, level 9 and
    // a boost of 3 show 10 and are too much, while a boost of 1 fits exactly.
    Form made{std::make_shared<Character>(), changed.fateBranchTypeBoostLevel, boost > 0 && level > highest};
    made.unit->Renew(changed);
    return made;
}

void TypeBoostPlan::Send(std::function<void()> onSuccess) {
    // With no sphere chosen, or with such a request already there, nothing is sent and onSuccess
    // is not called.
    if (spheres.Count() == 0 || Global::networkManager().HasRequestApi<ApiCharacterTypeboost>()) return;
    ApiCharacterTypeboost api;
    api.request = {int32_t(Data::GetCharacterBaseIdFromUid(state.uid)), spheres.ToRecords()};
    Global::networkManager().Connect(api, this, [onSuccess = std::move(onSuccess)](ApiCharacterTypeboost& done) {
        if (done.Result() != ApiCharacterTypeboost::SUCCESS) return false;
        onSuccess();
        return true;
    });
}

}  // namespace Orvane
