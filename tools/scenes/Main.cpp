// Checks every scene file and writes the constants by which the code knows its elements.
//   scene_headers CONTENT HEADERS     each scene becomes HEADERS/scenes/NAME.h
#include <iostream>
#include <sstream>

#include "ui/SceneWords.h"

using namespace Orvane;
namespace fs = std::filesystem;

// Walks the whole tree, a node's own elements before those of its children, and gathers them all
// in one map. The id is made of the scene's number, the element's type and its number, so changing
// any of these in a scene file changes the constant.
static void AddConstants(const SceneNode& node, uint32_t scene, std::map<std::string, uint64_t>& constants) {
    for (const SceneElement& element : node.elements)
        constants[element.constant] = UIElement::MakeId(scene, UIElement::Type(element.type), uint32_t(element.number));
    for (const SceneNode& child : node.children) AddConstants(child, scene, constants);
}

// Tests each child against the node right above it, as a bar further down than that has no ScrRect
// to show. The first misplaced bar ends the check of this scene.
static void CheckBars(const SceneNode& node) {
    for (const SceneNode& child : node.children) {
        if (child.FindProperty("bar") && !node.HasControl("ScrRect"))
            throw std::runtime_error(child.where + ": a bar shows the ScrRect in which it stands");
        CheckBars(child);
    }
}

static std::string WriteHeader(const SceneFile& scene) {
    // The map sorts by name, so the header doesn't change when elements only move about in the
    // scene file. The comparison in main relies on this.
    std::map<std::string, uint64_t> constants;
    AddConstants(scene.root, scene.id, constants);
    std::ostringstream header;
    header << "// Made from content/scenes/" << scene.root.name
           << ".\n#pragma once\n\n#include <cstdint>\n\nnamespace Orvane::UIElement::" << scene.root.name
           << " {\ninline constexpr uint32_t SceneId = " << scene.id << ";\n";
    // The stream stays in hexadecimal until told otherwise, so each line sets it back to decimal.
    for (const auto& [name, id] : constants)
        header << "inline constexpr uint64_t " << name << " = 0x" << std::hex << id << std::dec << ";\n";
    header << "}  // namespace Orvane::UIElement::" << scene.root.name << "\n";
    return header.str();
}

int main(int, char** arguments) {
    const fs::path content = arguments[1], headers = fs::path(arguments[2]) / "scenes";
    fs::create_directories(headers);
    std::map<uint32_t, std::string> ids;
    // One bad scene doesn't stop the others: a single run reports every scene that fails, and the
    // exit code tells of it at the end.
    bool failed = false;
    for (const auto& entry : fs::directory_iterator(content / "scenes")) {
        const std::string name = entry.path().filename();
        // A scene file has no dot in its name, so something like Home.txt is passed over.
        if (name.find('.') != name.npos) continue;
        try {
            const SceneFile scene =
                ReadSceneFile(name, GetSceneWords(), ReadTextsIn(content / "scenes"), ReadTextsIn(content / "fragments"));
            // The scene that is read first keeps the number and the second is reported.
            // Directories are read in no fixed order, so either of the two may be the one named.
            if (auto [other, isNew] = ids.emplace(scene.id, name); !isNew)
                throw std::runtime_error("scenes/" + name + ":1: the number " + std::to_string(scene.id) + " belongs to " + other->second);
            CheckBars(scene.root);
            // Left alone when nothing has changed, so that no screen is compiled for a moved button.
            const std::string text = WriteHeader(scene);
            std::ifstream old(headers / (name + ".h"));
            // A header that doesn't exist yet can't be opened and is therefore written.
            if (old && std::string(std::istreambuf_iterator<char>(old), {}) == text) continue;
            std::ofstream(headers / (name + ".h")) << text;
        } catch (const std::exception& error) {
            failed = true;
            std::istringstream lines(error.what());
            // A message may hold several lines, and each gets the folder in front: scenes/Home:1
            // becomes content/scenes/Home:1. The header of a failed scene stays as it was, because
            // the exception comes before the writing.
            for (std::string line; std::getline(lines, line);) std::cerr << "content/" << line << '\n';
        }
    }
    return failed;
}
