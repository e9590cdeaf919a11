// Scenes written as text. The grammar stands in content/scenes/README.md.
//
// This reads a file and works out where everything stands. What the words mean (controls, their properties,
// the effects of animation groups) is the game's: it lists them here and makes components of them.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct SceneWords {
    struct Control {
        std::string_view word;
        uint32_t type = 0;        // elements are numbered within their type
        std::string_view prefix;  // of the constant by which the code knows one
    };
    struct Word {
        std::string_view word;
        std::string_view values;  // "number", "color", "name", "text", or the words allowed: "left|right"; or none
    };
    std::span<const Control> controls;
    std::span<const Word> properties;  // written word:value
    std::span<const Word> effects;     // of animation groups
};

struct SceneElement {
    std::string control;
    uint32_t type = 0;
    int number = -1;
    std::string constant;
};

struct SceneEffect {
    std::string word, value;  // no word: what the group does by default
    float seconds = -1;       // below 0: as long as it takes by default
    float delay = 0;
};

struct SceneGroup {
    static constexpr std::string_view Always = "Always";  // plays from the start, for ever

    std::string name;
    bool joins = false;  // it plays with the group of that name of the node above
    std::vector<SceneEffect> effects;
};

// How a node's place was written, until `SceneNode::placement` says it.
struct SceneLayout {
    struct Length {
        float value = 0;
        enum { None, Pixels, Part } unit = None;
    };
    bool placed = false;
    int edgeX = 0, edgeY = 0;  // -1: left or top, 1: right or bottom
    Length width, height;
    Vector2 offset, farOffset;  // the second one: of the right and lower edge, where it is stretched

    // Its children that have no place.
    enum { Column, Row, Grid, Draft } flow = Draft;  // Draft: a column, or several when it is too long
    int columns = 1;
    int flowEdge = -1;  // where they stand when they do not fill it
    bool spreads = false;  // each in the middle of an equal share
    float gap = 8, pad = 0;
};

struct SceneNode {
    std::string name;
    std::string where;  // "scenes/GuildSearchDialog:12"
    std::vector<SceneElement> elements;
    std::optional<std::string> text;  // shown until the code says otherwise
    uint32_t message = 0;
    std::string picture;
    std::vector<std::pair<std::string, std::string>> properties;
    std::vector<SceneGroup> groups;
    bool hidden = false;
    Placement placement;
    SceneLayout layout;
    std::vector<SceneNode> children;

    const std::string* FindProperty(std::string_view word) const;
    bool HasControl(std::string_view word) const;
};

struct SceneFile {
    uint32_t id = 0;
    SceneNode root;  // named after the scene; below it stand its canvases
};

// Where texts come from: by name, none when there is no such file.
using SceneTexts = std::function<std::optional<std::string>(const std::string& name)>;
SceneTexts ReadTextsIn(std::filesystem::path folder);

// Gives every node below the root its `placement`.
void ArrangeNodes(SceneNode& root);

// Throws std::runtime_error with a line for each thing that is wrong: "scenes/GuildSearchDialog:12: …".
SceneFile ReadSceneFile(const std::string& name, const SceneWords& words, const SceneTexts& scenes, const SceneTexts& fragments);

}  // namespace Orvane
