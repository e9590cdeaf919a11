// Which script stands on a scene's first root object. A script says so itself, in its source file:
//
//     SCENE_SCRIPT(HomeSceneScript);     // of the scene "Home"
#pragma once

#include "core/SceneBase.h"

namespace Orvane::SceneScripts {

using Make = std::shared_ptr<SceneBase> (*)();

// The class name without "SceneScript", wherever that stands in it.
std::string GetSceneName(std::string className);

bool Add(std::string className, Make make);
// None for a scene without a script.
std::shared_ptr<SceneBase> Create(std::string_view sceneName);

}  // namespace Orvane::SceneScripts

#define SCENE_SCRIPT(Type)                                          \
    [[maybe_unused]] static const bool is##Type##Added = ::Orvane::SceneScripts::Add( \
        #Type, []() -> std::shared_ptr<::Orvane::SceneBase> { return std::make_shared<Type>(); })
