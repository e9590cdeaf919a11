/*
 * Moves dropped items and element balls over the screen as small state machines, one entry per
 * picture. The index of an entry is also the index of its duplicated UI element, so entries are
 * not removed but go back to Idle and are used again. The two Play methods start an entry, Update
 * moves it each frame, and FixedUpdate adds the sideways drift of falling items. The end of an
 * item's animation calls OnLand; after a rest Update flies it to the counter, where OnPutAway
 * counts it. Balls wait, fly to a side and end in OnAbsorbed.
 */
#include "battle_view/hud/ItemDropPlayer.h"

#include "assets/sound/SoundManager.h"
#include "battle/Mirror.h"
#include "battle_view/hud/CharacterPanel.h"
#include "battle_view/hud/TeamViews.h"
#include "data/DropItems.h"
#include "engine/Random.h"
#include "scenes/BattleUI.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {
constexpr uint32_t Landed = 1001029, RareLanded = 1001051, Counted = 1001047;
// Works in thousandths of the range: a draw of 500 between 1 and 3 gives 2.
float Between(float first, float last) { return Lerp(first, last, float(RandomBetween(0, 1000)) / 1000); }
// In seconds. A ball arrives after 0.72 but is absorbed after 0.9, so it stays at its goal for
// 0.18.
constexpr float Rests = 0.5f, Flies = 1, BallFlies = 0.72f, BallGlows = 0.9f;
constexpr float HeightOfDrop = 0.2f, HeightOfBall = 1.45f;  // over the ground
}  // namespace

ItemDropPlayer::ItemDropPlayer(BattleUISceneScript& screen) : screen(screen) {
    // These are models for the copies and must not be seen themselves.
    for (uint64_t original : {Node_uiBattleDrops_Drop, Node_uiBattleDrops_RareDrop, CanvasGroup_uiBattleDrops_Ball})
        screen.GetElement(original).SetActive(false);
}

void ItemDropPlayer::SetItemCount(int count) {
    itemCount = count;
    screen.GetElement(TxtLabel_DropCounter_Count).SetNumberToText(count);
}

// Waiting balls and resting items count as well; it is false only when each entry is Idle.
bool ItemDropPlayer::IsPlaying() const {
    return std::ranges::any_of(drops, [](const Drop& drop) { return drop.state != Drop::State::Idle; }) ||
           std::ranges::any_of(balls, [](const Ball& ball) { return ball.state != Ball::State::Idle; });
}

UIElementObject ItemDropPlayer::GetItem(int index) const {
    // The choice rests on isRare, which therefore has to be set before this is called and must
    // stay as it is until the item is hidden.
    return screen.GetElement(drops[size_t(index)].isRare ? Node_uiBattleDrops_RareDrop : Node_uiBattleDrops_Drop, index);
}

void ItemDropPlayer::PlayItemDrop(uint32_t itemId, Vector3 worldPosition, bool isFlipped) {
    auto free = std::ranges::find(drops, Drop::State::Idle, &Drop::state);
    // Growing may move the entries in memory, so the iterator that insert returns is used, and
    // callbacks keep the index instead of a reference.
    if (free == drops.end()) free = drops.insert(free, Drop{});
    const int index = int(free - drops.begin());
    const bool isRare = Data::ItemDropIcon::IsRareDrop(itemId);
    *free = {};
    free->state = Drop::State::Falling;
    free->isRare = isRare;
    free->worldPosition = {worldPosition.x, HeightOfDrop, worldPosition.z};
    // Taken once per item, so that several from one place spread out. Flipped, it drifts the other
    // way.
    free->speed = Between(1, 3) * (isFlipped ? -1.0f : 1.0f);
    screen.DuplicateObject(isRare ? Node_uiBattleDrops_RareDrop : Node_uiBattleDrops_Drop, index).SetActive(true);
    const UIElementObject item = GetItem(index);
    item.SetPos(GetScreenPosition(free->worldPosition));
    const UIElementObject picture = screen.GetElement(isRare ? SAtlas_Icon_Picture_1 : SAtlas_Icon_Picture, index);
    for (const std::string& name : {std::string("icon/gift"), Data::ItemDropIcon::GenerateSpriteName(itemId)})
        picture.ChangeAtlasSprite(name);  // a parcel, where there is none
    screen.GetElement(isRare ? Img_RareDrop_Shadow : Img_Drop_Shadow, index).PlayAnimation("Drop");
    // Shadow and icon play side by side; the end of the icon's animation is what counts as
    // landing.
    screen.GetElement(isRare ? Node_RareDrop_Icon : Node_Drop_Icon, index).PlayAnimation("Drop", this, [this, index] { OnLand(index); });
}

void ItemDropPlayer::OnLand(int index) {
    Drop& drop = drops[size_t(index)];
    drop.state = Drop::State::Fallen;
    // The clock has run since the fall began. Starting it again makes the rest last its full time.
    drop.timeElapsed = 0;
    SoundManager::Instance().PlaySound(drop.isRare ? RareLanded : Landed);
}

void ItemDropPlayer::OnPutAway(int index) {
    drops[size_t(index)].state = Drop::State::Idle;
    GetItem(index).SetActive(false);
    SoundManager::Instance().PlaySound(Counted);
    // The number rises when the item arrives, not when it drops, so that the eye can follow it.
    SetItemCount(itemCount + 1);
    screen.GetElement(AnimGrp_DropCounter_Up).PlayAnimation("Up");
}

void ItemDropPlayer::PlayAbsorbElementBall(Vector3 worldPosition, bool isFlipped) {
    auto free = std::ranges::find(balls, Ball::State::Idle, &Ball::state);
    if (free == balls.end()) free = balls.insert(free, Ball{});
    *free = {};
    free->state = Ball::State::Waiting;
    free->worldPosition = {worldPosition.x, HeightOfBall, worldPosition.z};
    free->isFlipped = isFlipped;
    // Balls that appear together set off one after another. Until then each is already seen at its
    // place.
    free->wait = Between(0.05f, 0.35f);
    const int index = int(free - balls.begin());
    const UIElementObject ball = screen.DuplicateObject(CanvasGroup_uiBattleDrops_Ball, index);
    ball.SetActive(true);
    ball.SetPos(GetScreenPosition(free->worldPosition));
    ball.PlayAnimation("In");
}

Vector3 ItemDropPlayer::GetGoal(bool isFlipped) const {
    return screen.GetElement(isFlipped ? Node_EnemySet_Place3 : Node_PlayerSet_Place2).GetPos();
}

void ItemDropPlayer::OnAbsorbed(int index) {
    Ball& ball = balls[size_t(index)];
    ball.state = Ball::State::Idle;
    screen.GetElement(CanvasGroup_uiBattleDrops_Ball, index).SetActive(false);
    const TeamView& side = ball.isFlipped ? static_cast<TeamView&>(*screen.enemyTeam) : *screen.playerTeam;
    // Places without a panel are null and passed over.
    for (const CharacterPanel* panel : side.panelsOnDisplay)
        if (panel) panel->PlayElementGain();
}

void ItemDropPlayer::Update(float deltaTime) {
    for (int i = 0; i < int(drops.size()); ++i) {
        Drop& drop = drops[size_t(i)];
        if (drop.state == Drop::State::Idle) continue;
        drop.timeElapsed += deltaTime;
        const float unit = screen.GetPixelsPerUnit();
        if (drop.state != Drop::State::PutAway) {  // the camera may move under it
            // The drift is scaled to pixels: 20 units at 1.5 pixels each shift the item by 30.
            // After landing the drift stays, so the item does not jump back.
            GetItem(i).SetPos(GetScreenPosition(drop.worldPosition) + Vector3(drop.drift * unit, 0));
            if (drop.state == Drop::State::Fallen && drop.timeElapsed >= Rests) {
                drop.state = Drop::State::PutAway;
                drop.timeElapsed = 0;
                // From here on the flight runs on the screen, so the place where the item lies is
                // kept as its start.
                drop.fallenAt = GetItem(i).GetPos();
                GetItem(i).PlayAnimation("Move");
            }
            continue;
        }
        const float way = Clamp01(drop.timeElapsed / Flies);
        // Squaring makes it start slowly and speed up: after half the time it has gone a quarter
        // of the way. The goal is asked anew each frame, as the counter may move.
        GetItem(i).SetPos(Lerp(drop.fallenAt, screen.GetElement(CanvasGroup_uiBattle02_DropCounter).GetPos(), way * way));
        if (way >= 1) OnPutAway(i);
    }
    for (int i = 0; i < int(balls.size()); ++i) {
        Ball& ball = balls[size_t(i)];
        if (ball.state == Ball::State::Idle) continue;
        ball.timeElapsed += deltaTime;
        if (ball.state == Ball::State::Waiting) {
            if (ball.timeElapsed < ball.wait) continue;
            ball.state = Ball::State::Moving;
            ball.timeElapsed = 0;
            // Projected when the ball sets off, since the camera may have moved while it waited.
            ball.start = GetScreenPosition(ball.worldPosition);
        }
        const float way = Clamp01(ball.timeElapsed / BallFlies);
        screen.GetElement(CanvasGroup_uiBattleDrops_Ball, i).SetPos(Lerp(ball.start, GetGoal(ball.isFlipped), way * way));
        if (ball.timeElapsed >= BallGlows) OnAbsorbed(i);
    }
}

void ItemDropPlayer::FixedUpdate() {
    // Speed is added once per fixed step, so the path does not depend on the frame rate: speed 2
    // gives 20 units after ten steps.
    for (Drop& drop : drops)
        if (drop.state == Drop::State::Falling) drop.drift += drop.speed;
}

}  // namespace Orvane::Battle::UI
