// What falls out of the dead: items that hop, rest a moment and fly to their counter; against other players also a
// light that feeds the elements of a side.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

class ItemDropPlayer : public Object {
public:
    explicit ItemDropPlayer(BattleUISceneScript& screen);

    void PlayItemDrop(uint32_t itemId, Vector3 worldPosition, bool isFlipped);
    void PlayAbsorbElementBall(Vector3 worldPosition, bool isFlipped);
    void SetItemCount(int count);
    bool IsPlaying() const;
    void Update(float deltaTime);
    void FixedUpdate();

private:
    struct Drop {
        enum class State { Idle, Falling, Fallen, PutAway } state = State::Idle;
        bool isRare = false;
        Vector3 worldPosition;
        float drift = 0, speed = 0;  // to the side, in units of the screen
        float timeElapsed = 0;
        Vector3 fallenAt;
    };
    struct Ball {
        enum class State { Idle, Waiting, Moving } state = State::Idle;
        Vector3 worldPosition, start;
        bool isFlipped = false;
        float wait = 0, timeElapsed = 0;
    };
    UIElementObject GetItem(int index) const;
    void OnLand(int index);
    void OnPutAway(int index);
    void OnAbsorbed(int index);
    Vector3 GetGoal(bool isFlipped) const;

    BattleUISceneScript& screen;
    std::vector<Drop> drops;
    std::vector<Ball> balls;
    int itemCount = 0;
};

}  // namespace Orvane::Battle::UI
