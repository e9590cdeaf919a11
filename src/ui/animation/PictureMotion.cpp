/*
 * Holds four movers that share nothing and work out a new picture part or place in each update.
 * Circle2 turns by a fixed angle each frame, while the others go by the frame's duration.
 */
#include "ui/animation/PictureMotion.h"

#include "engine/World.h"

namespace Orvane {

void SpritSheet::OnEnable() {
    time = 0;
    Show();
}

void SpritSheet::Update() {
    Show();
    time += GetWorld().deltaTime;
}

void SpritSheet::Show() {
    const int count = Columns * Rows, passed = int(time * FramesPerSecond), shown = RunOnce ? std::min(passed, count - 1) : passed % count;
    const float width = 1 / float(Columns), height = 1 / float(Rows);
    // Rows count from the top but v from the bottom: with 5 by 5 pictures, number 7 is column 2,
    // row 1, so uv starts at (0.4, 0.6).
    if (auto* image = GetSceneObject()->Get<RawImage>())
        image->uv = {float(shown % Columns) * width, float(Rows - 1 - shown / Columns) * height, width, height};
}

void UVscroll::Update() {
    time += GetWorld().deltaTime;
    if (oneShot) time = std::min(time, lifeTime);
    const Vector2 way = scrollSpeed * time;
    // Keeps only the fraction, also when scrolling backwards: -0.3 becomes 0.7.
    if (auto* image = GetSceneObject()->Get<RawImage>()) image->uv = {way.x - std::floor(way.x), way.y - std::floor(way.y), 1, 1};
}

void Circle::Update() {
    const float step = GetWorld().deltaTime;
    speed += step * 3;
    sinking -= step * 0.1f;
    const float angle = float(GetWorld().time * double(speed));
    GetSceneObject()->SetPosition({std::sin(angle), sinking * step, std::cos(angle)});
}

void Circle2::Update() {
    if (!gObject) return;
    constexpr float DegreesEachFrame = 10.5f;
    const Quaternion turn = Quaternion::FromEuler({0, goesRight ? DegreesEachFrame : -DegreesEachFrame, 0});
    SceneObject& object = *GetSceneObject();
    const Vector3 middle = gObject->GetPosition(), place = middle + turn * (object.GetPosition() - middle);
    object.SetPosition(place);
    object.SetLocalRotation(turn * object.GetPlacement().rotation);
    // Only the limit ahead counts, so an object still beyond x = 1 after turning back does not
    // turn again.
    if (goesRight ? place.x >= 1 : place.x <= -1) goesRight = !goesRight;
}

}  // namespace Orvane
