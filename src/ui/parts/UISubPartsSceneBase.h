// A scene that makes copies of one part for other screens: cards, sets of icons.
#pragma once

#include "core/Ordered.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class SubPartsScene : public UISceneBase {
public:
    void DeleteDuplicateObject(uint32_t requestingSceneId);  // all that it made for that screen
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    UIPartsBase& Duplicate(uint32_t requestingSceneId);
    UIPartsBase* GetDuplicateObject(uint32_t requestingSceneId, int position) const;
    // The copies of the template, and of what it holds, have this duplicate index.
    virtual std::shared_ptr<UIPartsBase> MakeCopy(int duplicateIndex) = 0;

    void OnUpdate() override;
    void OnRelease() override;

private:
    using List = std::vector<std::shared_ptr<UIPartsBase>>;
    OrderedMap<uint32_t, List> partsDict;  // by the scene that asked for them
};

template <class Part>
class UISubPartsSceneBase : public SubPartsScene {
public:
    Part& Duplicate(uint32_t requestingSceneId) { return static_cast<Part&>(SubPartsScene::Duplicate(requestingSceneId)); }

protected:
    Part* GetDuplicateObject(uint32_t requestingSceneId, int position) const {
        return static_cast<Part*>(SubPartsScene::GetDuplicateObject(requestingSceneId, position));
    }
    std::shared_ptr<UIPartsBase> MakeCopy(int duplicateIndex) override { return std::make_shared<Part>(*this, duplicateIndex); }
};

}  // namespace Orvane
