/*
 * Lets small points fly from an element's number to a star. Fly claims free slots in points and
 * gives them staggered start times; Update, called with the time gone by, moves them and frees
 * their slots on arrival. Slot i belongs to copy i of the point's element, made in the
 * constructor.
 */
#include "battle_view/hud/ElementPoints.h"

#include "scenes/BattleUI.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {
constexpr int PointsOfOne = 3;
constexpr float Flies = 0.5f, Between = 0.09f, Rises = 60;
}  // namespace

ElementPoints::ElementPoints(BattleUISceneScript& screen) : screen(screen) {
    for (int i = 0; i < int(points.size()); ++i) screen.DuplicateObject(AnimGrp_uiBattle02_Point, i).SetActive(false);
}

void ElementPoints::Fly(Element element, const UIElementObject& star) {
    static constexpr std::pair<uint64_t, std::string_view> sources[] = {
        {TxtLabel_Fire_Number, "Fire"}, {TxtLabel_Water_Number, "Water"}, {TxtLabel_Air_Number, "Air"}, {TxtLabel_Earth_Number, "Earth"}};
    if (!IsValid(element)) return;
    // Valid elements count from 1, so the rows must keep the enum's order.
    const auto& [source, group] = sources[size_t(element) - 1];
    const UIElementObject from = screen.GetElement(source);
    if (!from || !from.GetSceneObject()->IsActive()) return;  // the player does not want to see them
    auto flying = std::ranges::count(points, true, &Point::isFlying);  // one behind the other, even to several stars
    int count = 0;
    for (int i = 0; i < int(points.size()) && count < PointsOfOne; ++i) {
        if (points[size_t(i)].isFlying) continue;
        // A negative time is a wait. With none in flight the three start at 0, -0.09 and -0.18
        // seconds, and those of a second star follow from -0.27. If fewer than three slots are
        // free, fewer points fly.
        points[size_t(i)] = {from, star, group, -Between * float(flying++), true};
        ++count;
    }
}

void ElementPoints::Update(float deltaTime) {
    for (int i = 0; i < int(points.size()); ++i) {
        Point& point = points[size_t(i)];
        if (!point.isFlying) continue;
        point.timeElapsed += deltaTime;
        if (point.timeElapsed < 0) continue;
        const UIElementObject shown = screen.GetElement(AnimGrp_uiBattle02_Point, i);
        if (!shown.GetSceneObject()->IsActive()) {
            shown.SetActive(true);
            shown.PlayAnimation(point.look);
        }
        const float way = Clamp01(point.timeElapsed / Flies);
        // Squaring makes the point gather speed, while the added arch is highest midway. After
        // 0.25 of 0.5 seconds, way is 0.5: a quarter of the distance is covered and the full rise
        // of 60 pixels is reached. Both ends are read at each step, so a moving star is still met.
        shown.SetPos(Lerp(point.from.GetPos(), point.to.GetPos(), way * way) +
                     Vector3(0, 4 * way * (1 - way) * Rises * screen.GetPixelsPerUnit()));
        if (way < 1) continue;
        shown.SetActive(false);
        point = {};
    }
}

}  // namespace Orvane::Battle::UI
