// The developers' tools: ./run --tools puts a small button on every screen, which opens a menu of them. Without it nobody
// reaches one. A new tool is a row of the table in DebugMenuSceneScript.cpp.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class DebugMenuButton : public ComponentOf<DebugMenuButton> {
protected:
    void OnCreate() override;
};

}  // namespace Orvane
