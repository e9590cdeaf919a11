/*
 * Keeps a table from scene names to factory functions, filled by Add and read by Create; the first
 * entry for a name stays.
 */
#include "ui/scenes/SceneScripts.h"

namespace Orvane::SceneScripts {
namespace {

// The local static is built on first use, so an Add that runs during static initialization finds
// it ready.
std::map<std::string, Make, std::less<>>& All() {
    static std::map<std::string, Make, std::less<>> all;
    return all;
}

}  // namespace

std::string GetSceneName(std::string className) {
    constexpr std::string_view ending = "SceneScript";
    for (size_t at; (at = className.find(ending)) != std::string::npos;) className.erase(at, ending.size());
    return className;
}

bool Add(std::string className, Make make) { return All().emplace(GetSceneName(std::move(className)), make).second; }

std::shared_ptr<SceneBase> Create(std::string_view sceneName) {
    auto found = All().find(sceneName);
    return found == All().end() ? nullptr : found->second();
}

}  // namespace Orvane::SceneScripts
