// A piece of the story scene: made once, and used by every story.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class ScenarioSceneScript;

class ScenarioUIParts : public Object {
public:
    explicit ScenarioUIParts(ScenarioSceneScript& parent) : parent(parent) {}
    virtual void Initialize() {}  // a story begins
    virtual void Release() {}     // it has ended

protected:
    UIElementObject GetElement(uint64_t uniqueId, int duplicateIndex = UISceneBase::OriginalObject) const;
    SceneObject* GetObject(uint64_t uniqueId, int duplicateIndex = UISceneBase::OriginalObject) const {
        return GetElement(uniqueId, duplicateIndex).GetSceneObject();
    }
    static void Hide(UIPartsBase& panel) {  // however the last story has left it
        panel.Close();
        panel.SkipAnimation();
    }
    ScenarioSceneScript& parent;
};

}  // namespace Orvane
