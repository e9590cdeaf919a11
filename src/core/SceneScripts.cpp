/*
 * Makers are kept by converted scene name, and creating a script calls the one found, or gives
 * null.
 */
#include "core/SceneScripts.h"

namespace Orvane::SceneScripts {
namespace {

std::map<std::string, Make, std::less<>>& All() {
    static std::map<std::string, Make, std::less<>> all;
    return all;
}

}  // namespace

bool Add(std::string className, Make make) {
    return All().emplace(SceneBase::ConvertTableSceneName(std::move(className)), make).second;
}

// The name is compared as it stands, so it must already have the converted form.
std::shared_ptr<SceneBase> Create(std::string_view sceneName) {
    auto found = All().find(sceneName);
    return found == All().end() ? nullptr : found->second();
}

}  // namespace Orvane::SceneScripts
