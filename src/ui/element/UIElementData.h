// What a scene knows of its elements, and how an element or one of its copies is named.
#pragma once

#include "engine/SceneObject.h"
#include "ui/element/Type.h"

namespace Orvane::UIElement {

// Names an element of any screen, or one copy of it.
struct Key {
    static constexpr int OriginalObject = -1;  // the element itself

    uint64_t uniqueId = 0;
    int duplicateIndex = OriginalObject;

    auto operator<=>(const Key&) const = default;
};

namespace Utility {

constexpr uint32_t ParseSceneId(uint64_t uniqueId) { return uint32_t(uniqueId >> 24) & 0xFFFF; }
constexpr Type ParseTypeId(uint64_t uniqueId) { return Type(uint32_t(uniqueId >> 16) & 0xFF); }

// The duplicate index of a copy that one screen makes for another: the other's scene id and a number.
inline constexpr int InvalidKey = 0x7FFFFFFF;
constexpr int ConvertToKey(uint32_t sceneId, int index) {
    return sceneId < 0x10000 && index < 0x10000 ? int(sceneId * 0x10000 + uint32_t(index)) : InvalidKey;
}
constexpr int ConvertKeyToSceneId(int key) { return int(uint32_t(key) >> 16); }
constexpr int ConvertKeyToIndex(int key) { return key & 0xFFFF; }

}  // namespace Utility

}  // namespace Orvane::UIElement

namespace Orvane {

struct UIElementData {
    std::string nodePath;  // below the scene's first root object, such as "Dialog/BtnClose"
    uint64_t uniqueId = 0;
};

// Stands on a scene's first root object.
class UIElementDataContainer : public Component {
public:
    uint32_t sceneId = 0;
    std::vector<UIElementData> data;
};

}  // namespace Orvane

template <>
struct std::hash<Orvane::UIElement::Key> {
    size_t operator()(const Orvane::UIElement::Key& key) const noexcept {
        return std::hash<uint64_t>()((key.uniqueId << 20) ^ uint32_t(key.duplicateIndex));
    }
};
