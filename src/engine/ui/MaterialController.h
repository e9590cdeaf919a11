// The values of its graphic's look, where tweens and timelines can move them: each frame the graphic takes them over.
//
//     image.look = std::make_shared<Look>(Look{"PartyCard", {{"flame", {1, 0.5f, 0.1f, 0}}}, flameShape});
//     auto& card = object.Add<MaterialController>();
//     card["flame"][3] = 0.8f;
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class MaterialController : public ComponentOf<MaterialController> {
public:
    std::array<float, 4>& operator[](std::string_view name);  // throws where its look has no such value

protected:
    void OnCreate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::LateManagers}; }

private:
    std::map<std::string, std::array<float, 4>, std::less<>> values;
};

}  // namespace Orvane
