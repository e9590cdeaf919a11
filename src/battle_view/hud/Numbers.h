// Numbers, words and names that rise over those who fight. All of them are made with the screen and used in turn.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle {
class BattleActor;
}

namespace Orvane::Battle::UI {

struct DamageParameter {
    const Character* agent = nullptr;
    const Character* target = nullptr;
    int32_t amount = 0;
    bool isCritical = false, isMiss = false, isHeal = false;
    AttackEffectivity effectivity = AttackEffectivity::Normal;
};

class DamageVisualizer : public Object {
public:
    static constexpr int DamageNum = 32;
    explicit DamageVisualizer(BattleUISceneScript& screen);

    void ShowDamage(const DamageParameter& parameter);
    bool DecorateRepeatAttack();  // the latest number; false: none is shown
    bool IsPlaying() const;       // numbers are still rising
    void HideAll();
    void Update(float deltaTime);

private:
    struct Damage {
        enum class State { Idle, WaitTime, Begin, End } state = State::Idle;
        Vector3 position, offset;  // on the screen; the offset from where the struck one stands
        float timeElapsed = 0, rise = 0;  // how far it still makes room for a later one
        Ref<BattleActor> actor;           // that it follows
        int run = 0;                      // ends of former runs count no more
    };
    UIElementObject Get(uint64_t elementId, int index) const { return screen.GetElement(elementId, index); }
    Vector2 GetReach(int index) const;
    void Stack(int index);
    void Play(int index);
    void Finish(int index);

    BattleUISceneScript& screen;
    std::array<Damage, DamageNum> damages;
    int nextIndex = 0, current = -1;
};

class Messages : public Object {
public:
    static constexpr int MessageNum = 24;
    explicit Messages(BattleUISceneScript& screen);

    void Play(const Character& target, const std::string& message);  // the same words stand over somebody once
    bool IsPlaying() const;                                          // some are too new to have been read
    void Update(float deltaTime);

private:
    struct Message {
        const Character* target = nullptr;  // none: it is free
        Ref<BattleActor> actor;
        std::string words;
        float offsetY = 0, timeElapsed = 0;
        int run = 0;
    };
    void Place(int index) const;

    BattleUISceneScript& screen;
    std::array<Message, MessageNum> messages;
    int nextIndex = 0;
};

// What a rush has done in all.
class TotalDamage : public Object {
public:
    explicit TotalDamage(BattleUISceneScript& screen) : screen(screen) {}
    void Play(int32_t amount, std::function<void()> newOnHide);

private:
    void Finish();

    BattleUISceneScript& screen;
    std::function<void()> onHide;
    int run = 0;
};

// Who does what: the name of a skill on its owner's side.
class SkillDirection : public Object {
public:
    explicit SkillDirection(BattleUISceneScript& screen) : screen(screen) {}
    void Play(const Skill& skill);

private:
    void Hide();

    BattleUISceneScript& screen;
    std::optional<size_t> shownSide;
    std::array<std::optional<float>, 2> heights;  // where the scene has them
    int run = 0;
};

}  // namespace Orvane::Battle::UI
