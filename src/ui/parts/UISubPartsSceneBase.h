// A scene whose template other screens copy to their places: cards, badges, sets of icons.
//
//     SkillDetail& card = skills.Duplicate(GetObject(Node_Content_Place), SceneId, 0);
//
// A copy is known by the screen that asked for it and a number, and goes with that screen.
#pragma once

#include "core/Ordered.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

// A copy of the template; the scene keeps it hidden until it is opened.
class SubParts : public UIPartsBase {
public:
    SubParts(UISceneBase& scene, uint64_t templateId, int duplicateIndex);

protected:
    void OnRelease() override;
};

class SubPartsScene : public UISceneBase {
public:
    SubPartsScene();
    void DeleteDuplicateObject(uint32_t requestingSceneId);  // all that it made for that screen
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    UIPartsBase& Duplicate(uint32_t requestingSceneId);
    UIPartsBase& Duplicate(SceneObject* parent, uint32_t requestingSceneId, int position);
    UIPartsBase* GetDuplicateObject(uint32_t requestingSceneId, int position) const;
    // The copies of the template, and of what it holds, have this duplicate index.
    virtual std::shared_ptr<UIPartsBase> MakeCopy(int duplicateIndex) = 0;

    void OnUpdate() override;
    void OnRelease() override;

private:
    using List = std::vector<std::shared_ptr<UIPartsBase>>;
    OrderedMap<uint32_t, List> partsDict;  // by the scene that asked for them; some positions may be free
};

template <class Part>
class UISubPartsSceneBase : public SubPartsScene {
public:
    Part& Duplicate(uint32_t requestingSceneId) { return static_cast<Part&>(SubPartsScene::Duplicate(requestingSceneId)); }
    // The copy of this number, below `parent`: made on its first use, and again when it went with the place where it stood.
    Part& Duplicate(SceneObject* parent, uint32_t requestingSceneId, int position) {
        return static_cast<Part&>(SubPartsScene::Duplicate(parent, requestingSceneId, position));
    }
    Part* GetDuplicateObject(uint32_t requestingSceneId, int position) const {
        return static_cast<Part*>(SubPartsScene::GetDuplicateObject(requestingSceneId, position));
    }

protected:
    std::shared_ptr<UIPartsBase> MakeCopy(int duplicateIndex) override { return std::make_shared<Part>(*this, duplicateIndex); }
};

}  // namespace Orvane
