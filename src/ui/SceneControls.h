// Makes the running scenes of their files.
#pragma once

#include "engine/SceneFile.h"
#include "engine/World.h"

namespace Orvane {

// The scenes of a content folder; each file is read once. Without their scripts they can only be looked at.
enum class SceneScripted { No, Yes };
SceneSource ReadScenesFrom(const std::string& contentFolder, SceneScripted scripted = SceneScripted::Yes);
SceneSource ReadScenesFrom(SceneTexts scenes, SceneTexts fragments, SceneScripted scripted = SceneScripted::Yes);

}  // namespace Orvane
