// needs: src/engine/SceneFile.cpp src/engine/SceneLayout.cpp
// The input is a scene and, behind each line "fragment NAME", a fragment that it may use.
#include "ui/SceneWords.h"

using namespace Orvane;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    std::string scene(reinterpret_cast<const char*>(bytes), size);
    std::map<std::string, std::string> fragments;
    for (size_t at; (at = scene.rfind("\nfragment ")) != scene.npos; scene.resize(at + 1)) {
        const std::string text = scene.substr(at + 1);
        const size_t begin = std::strlen("fragment ");
        fragments[text.substr(begin, text.find_first_of(" \n", begin) - begin)] = text;
    }
    auto readScene = [&](const std::string&) { return std::optional("scene 1 Fuzz\n" + scene); };
    auto readFragment = [&](const std::string& name) {
        auto found = fragments.find(name);
        return found == fragments.end() ? std::nullopt : std::optional(found->second);
    };
    try {
        ReadSceneFile("Fuzz", GetSceneWords(), readScene, readFragment);
    } catch (const std::runtime_error&) {
    }
    return 0;
}
