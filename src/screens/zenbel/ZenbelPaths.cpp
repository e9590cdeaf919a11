/*
 * Draws one row per growth path, with a bar for the points given and planned, and sets the
 * abilities along the bars at the points where they are reached. Show works in two passes: the
 * rows collect abilities and their places, then the icons are hung onto the bars of those rows.
 */
#include "screens/zenbel/ZenbelPaths.h"

#include "tables/Accessor.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/TextColors.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

using namespace ZenbelStrengthenUtility;

namespace {

struct Look {
    std::string_view icon;
    int label;
};
// Indexed by the numeric value of ZenbelPath, so the order has to follow that enum.
constexpr Look Looks[] = {{"icon/sword", 134}, {"icon/shield", 135}, {"icon/speed", 137}, {"icon/star", 7284}, {"icon/ascending", 133}};

}  // namespace

void ZenbelPaths::Show(const Data::Zenbel& zenbel, const SkillPointPlan& plan, std::span<const ZenbelPath> shown) {
    struct Place {
        int row;
        float at;  // 0 … 1 of the way
        bool isReached;
    };
    std::vector<Place> places;
    // abilities and places grow together, so one index fits both, and it is also the number of the
    // ability's icon.
    abilities.clear();
    scene->FillList(elements.row, shown.size(), [&](int row) {
        auto get = [&](uint64_t element) { return scene->GetElement(element, row); };
        const ZenbelPath path = shown[size_t(row)];
        const bool isLevel = path == ZenbelPath::Level;
        // The level is not part of the plan. Its bar runs to the general level limit, while the
        // text below names this Zenbel's own levelMax.
        const SkillPointPlan::Path points =
            isLevel ? SkillPointPlan::Path{.given = zenbel.level, .limit = Data::Zenbel::LevelLimit()} : plan[path];
        get(elements.icon).ChangeAtlasSprite(Looks[size_t(path)].icon);
        get(elements.label).SetMessageId(Looks[size_t(path)].label);
        get(elements.now).SetGauge(CalcFillAamount(float(points.given), float(points.limit)));
        get(elements.after).SetGauge(CalcFillAamount(float(points.Sum()), float(points.limit)));
        get(elements.number).SetText(std::to_string(points.Sum()) + " / " + std::to_string(isLevel ? zenbel.levelMax : points.limit));
        get(elements.number).SetColor(points.added ? TextColor::Gain : TextColor::Usual);
        for (const auto& [required, uid] : GetThresholds(zenbel, path)) {
            // Abilities beyond the end of the bar are left out. A negative limit becomes 0 first;
            // cast directly, -1 would turn into 4294967295 and let everything through.
            if (required > uint32_t(std::max(points.limit, 0))) continue;
            const auto owned = std::ranges::find(zenbel.ownAbilities, uid, &Data::ZenbelAbility::uid);
            // An ability not yet owned is shown with its smallest effect, an owned one with its
            // own values.
            abilities.push_back(
                owned == zenbel.ownAbilities.end() ? Data::ZenbelAbility(uid, Accessor::ZenbelAbilityBase[uid].minEffectValue) : *owned);
            // Planned points count too, so an ability lights up before the points are spent.
            places.push_back({row, float(required) / float(points.limit), points.Sum() >= int32_t(required)});
        }
    });
    scene->FillList(elements.ability, places.size(), [&](int i) {
        const Place& place = places[size_t(i)];
        const UIElementObject icon = scene->GetElement(elements.ability, i);
        if (SceneObject* object = icon.GetSceneObject()) {
            // The icon goes under its bar first, because anchors are relative to the parent. At 40
            // of 200 points it sits at 0.2 of the bar's width.
            object->SetParent(scene->GetElement(elements.bar, place.row).GetSceneObject(), false);
            object->Place([&](Placement& where) { where.anchorMin = where.anchorMax = {place.at, 0.5f}; });
        }
        scene->GetElement(elements.picture, i)
            .ChangeAtlasSprite(Accessor::ZenbelAbilityIcon[uint32_t(abilities[size_t(i)].Row().thumbnailId)].miniIconSpriteName);
        icon.PlayAnimation(place.isReached ? "Wait" : "Disabled");
    });
}

}  // namespace Orvane
