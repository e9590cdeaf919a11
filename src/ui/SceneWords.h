// The words that scene files may use: for the build, which checks them, and for SceneControls.cpp, which says
// what they do. content/scenes/README.md explains them.
#pragma once

#include "engine/SceneFile.h"
#include "ui/Air.h"
#include "ui/element/Type.h"

namespace Orvane {

// A control's word is the prefix of its constants, but for the two plain ones that the game hardly uses.
inline const SceneWords& GetSceneWords() {
    static const auto controls = [] {
        std::array<SceneWords::Control, std::size(UIElement::TypeNames)> made;
        for (size_t i = 0; i < made.size(); ++i) {
            const auto& [type, name, prefix] = UIElement::TypeNames[i];
            const bool isPlain = type == UIElement::Type::Button || type == UIElement::Type::Toggle;
            made[i] = {isPlain ? name : prefix, uint32_t(type), prefix};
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
        {"shrinks", "yes|no"},
        {"types", "number"},
        // all that is seen
        {"color", "color"},
        {"style", "name"},
        {"touch", "yes|no"},
        {"fills", "right|left|up|down|around"},
        {"keeps", "aspect"},
        {"atlas", "name"},
        {"air", AirKinds},
        {"movie", "name"},
        // what a node does to those below it
        {"mask", "rect|shape|hidden"},
        {"veils", "yes"},
        {"narrow", "number"},
        {"order", "number"},
        {"safe", "yes"},
        {"grows", "width|height|both"},
        // controls
        {"hold", "once|keeps"},
        {"sound", "name"},
        {"picks", "one|most"},
        {"bar", "vertical|horizontal"},
        {"opens", "list"},
        {"input", "any|digits|letters|password|lines"},
    };
    static constexpr SceneWords::Word effects[] = {
        {"fade", ""},  {"rise", ""},      {"fall", ""},   {"fromleft", ""}, {"fromright", ""}, {"pop", ""},          {"stamp", ""},
        {"draws", ""}, {"vanish", ""},    {"sink", ""},   {"lift", ""},     {"toleft", ""},    {"toright", ""},      {"shrink", ""},
        {"grow", ""},  {"settle", ""},    {"press", ""},  {"release", ""},  {"flash", ""},     {"hop", ""},          {"dim", ""},
        {"undim", ""}, {"shows", "text"}, {"pulse", ""},  {"blink", ""},    {"bob", ""},       {"breathe", ""},      {"spin", ""},
        {"flies", ""}, {"front", ""},     {"behind", ""}, {"aside", ""},    {"back", ""},      {"height", "number"},
    };
    static const SceneWords words{controls, properties, effects};
    return words;
}

}  // namespace Orvane
