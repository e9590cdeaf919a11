// Small things that move by themselves from the moment in which they are there.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

// Plays the raw image on its object as a sheet of equal pictures, from the upper left, whenever it is enabled.
class SpritSheet : public ComponentOf<SpritSheet> {
public:
    int Columns = 5, Rows = 5;
    float FramesPerSecond = 10;
    bool RunOnce = true;  // then the last one stays
    float RunTimeInSeconds() const { return float(Columns * Rows) / FramesPerSecond; }

protected:
    void OnEnable() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    void Show();
    float time = 0;
};

// Lets the picture of the raw image on its object run through its place; one that repeats has no end.
class UVscroll : public ComponentOf<UVscroll> {
public:
    Vector2 scrollSpeed{0.1f, 0.1f};  // lengths of the picture in a second
    bool oneShot = true;              // stops after `lifeTime`
    float lifeTime = 5;

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    float time = 0;
};

// Runs round the middle of the world, faster and faster.
class Circle : public ComponentOf<Circle> {
protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    float speed = 1, sinking = 0;
};

// Swings to and fro around another object.
class Circle2 : public ComponentOf<Circle2> {
public:
    Ref<SceneObject> gObject;

protected:
    void Update() override;
    void OnCopied(const CopyMap& copies) override { copies.Follow(gObject); }
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    bool goesRight = true;
};

}  // namespace Orvane
