// The changers that scenes use. Each changes a component of its object, else the first one of that kind
// below it, seen or not; without any it changes nothing.
#pragma once

#include "engine/ui/Graphics.h"
#include "ui/animation/UIChanger.h"
#include "ui/animation/UITweener.h"

namespace Orvane {

template <class Part, class Value, Value Part::* property>
class PropertyChanger : public ComponentOf<PropertyChanger<Part, Value, property>, UIChanger> {
public:
    Value to{};

protected:
    void Change() override {
        if (Part* found = part.Find([this] { return this->GetSceneObject()->template GetBelow<Part>(); })) found->*property = to;
    }

private:
    Target<Part> part;
};

using ChangeTexture = PropertyChanger<RawImage, std::shared_ptr<Texture>, &RawImage::texture>;
using ChangeMaterial = PropertyChanger<Graphic, std::shared_ptr<Look>, &Graphic::look>;

class ChangeText : public ComponentOf<ChangeText, UIChanger> {
public:
    std::string to;

protected:
    void Change() override {
        if (auto* text = GetSceneObject()->GetBelow<TextGraphic>()) text->SetText(to);
    }
};

class ChangeSprite : public ComponentOf<ChangeSprite, UIChanger> {
public:
    std::shared_ptr<const Sprite> to;

protected:
    void Change() override;
};

// Plays a sound, after a while when it has a delay; an unknown one is left out.
class ChangeSE : public ComponentOf<ChangeSE, UIChanger> {
public:
    std::string cueName;
    float volume = 1;
    float delaySeconds = 0;

protected:
    void Change() override;

private:
    void PlayAt(double time);
};

}  // namespace Orvane
