// Makes the running scenes of their files.
#pragma once

#include "engine/World.h"

namespace Orvane {

// The scenes of a content folder, still without their scripts. Each file is read once.
SceneSource ReadScenesFrom(const std::string& contentFolder);

}  // namespace Orvane
