// The words that scene files may use, for the build, which checks them, and for SceneControls.cpp, which says
// what they do. content/scenes/README.md explains them.
#pragma once

#include "engine/SceneFile.h"
#include "ui/element/Type.h"

namespace Orvane {

// A control's word is the prefix of its constants, but for the two plain ones that the game hardly uses.
inline const SceneWords& GetSceneWords() {
    using enum UIElement::Type;
    static const auto controls = [] {
        std::array<SceneWords::Control, std::size(UIElement::TypeNames)> made;
        for (size_t i = 0; i < made.size(); ++i) {
            const auto& [type, name, prefix] = UIElement::TypeNames[i];
            made[i] = {type == Button || type == Toggle ? name : prefix, uint32_t(type), prefix};
        }
        return made;
    }();
    static constexpr SceneWords::Word properties[] = {
        // texts
        {"size", "number"},
        {"align", "left|center|right"},
        {"valign", "top|middle|bottom"},
        {"outline", "number"},
        {"font", "name"},
        {"wraps", "yes|no"},
        // what is seen
        {"color", "color"},
        {"alpha", "number"},
        {"style", "name"},
        {"keeps", "aspect"},
        {"fills", "right|left|up|down|radial"},
        {"touch", "yes|no"},
        {"mask", "rect|shape|hidden"},
        // canvases
        {"order", "number"},
        // parts of a control, by the names of the nodes below it
        {"mark", "name"},
        {"handle", "name"},
        {"bar", "name"},
        // buttons
        {"hold", "once|keeps"},
        {"sound", "number"},
    };
    static constexpr SceneWords::Word effects[] = {
        {"fade", ""},     {"rise", ""},   {"fall", ""},   {"fromleft", ""}, {"fromright", ""}, {"pop", ""},      // to come
        {"vanish", ""},   {"sink", ""},   {"lift", ""},   {"toleft", ""},   {"toright", ""},   {"shrink", ""},   // to go
        {"press", ""},    {"release", ""}, {"flash", ""}, {"gray", ""},     {"picture", "text"},                  // to answer
        {"pulse", ""},    {"blink", ""},  {"spin", ""},   {"bob", ""},                                           // to wait
    };
    static const SceneWords words{controls, properties, effects};
    return words;
}

}  // namespace Orvane
