// The developers' tools: ./run --tools puts a small button on every screen, which opens a menu of them; in a battle, its cheats. Without it nobody
// reaches one. A new tool is a row of the table in DebugMenuSceneScript.cpp.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class UISceneBase;

class DebugMenuButton : public ComponentOf<DebugMenuButton> {
protected:
    void OnCreate() override;
};

// The way back from what lies over a screen: a button, and the back key while somebody holds it for that button.
void AddWayBack(UISceneBase& screen, uint64_t button, std::function<void()> goBack);

// From a tool to the home screen; to the title while nobody has signed in, or while a battle waits.
void LeaveTool();

}  // namespace Orvane
