// The kinds of elements that screens know by number, and how an element's 64-bit id is made:
// scene id << 24 | type << 16 | index.
#pragma once

#include "engine/Std.h"

namespace Orvane::UIElement {

// The numbers are part of each id that `MakeId` builds, so changing one changes the ids of all
// elements of that type. They have to fit into eight bits, which is all that `ParseTypeId` reads
// back.
enum class Type : uint32_t {
    None = 0,
    Canvas = 17,
    Image = 18,
    RawImage = 19,
    Text = 20,
    Button = 21,
    Toggle = 22,
    ScrollRect = 23,
    VerticalLayoutGroup = 24,
    HorizontalLayoutGroup = 25,
    GridLayoutGroup = 26,
    TextLabel = 27,
    Slider = 28,
    CanvasGroup = 29,
    UITween = 49,
    UIGroupContainer = 50,
    UIChange = 51,
    EventTrigger = 65,
    SpriteRenderer = 66,
    PlayableDirector = 67,
    UINode = 113,
    Swipe = 114,
    SpriteAtlasScript = 115,
    CustomButton = 116,
    CustomToggle = 117,
};

struct TypeName {
    Type type;
    std::string_view name;
    std::string_view prefix;  // of the constants made from scene files: Btn_Dialog_BtnCenter
};

// `None` has no row. Prefixes are not unique: Button and CustomButton share Btn, Toggle and
// CustomToggle share Tog, so a prefix alone does not tell the type.
inline constexpr TypeName TypeNames[] = {
    {Type::Canvas, "Canvas", "Canvas"},
    {Type::CanvasGroup, "CanvasGroup", "CanvasGroup"},
    {Type::Image, "Image", "Img"},
    {Type::RawImage, "RawImage", "RImg"},
    {Type::Text, "Text", "Txt"},
    {Type::Button, "Button", "Btn"},
    {Type::Toggle, "Toggle", "Tog"},
    {Type::ScrollRect, "ScrollRect", "ScrRect"},
    {Type::VerticalLayoutGroup, "VerticalLayoutGroup", "VLayout"},
    {Type::HorizontalLayoutGroup, "HorizontalLayoutGroup", "HLayout"},
    {Type::GridLayoutGroup, "GridLayoutGroup", "GLayout"},
    {Type::TextLabel, "TextLabel", "TxtLabel"},
    {Type::Slider, "Slider", "Sl"},
    {Type::UITween, "UITween", "Tween"},
    {Type::UIGroupContainer, "UIGroupContainer", "AnimGrp"},
    {Type::UIChange, "UIChange", "Change"},
    {Type::EventTrigger, "EventTrigger", "EvTr"},
    {Type::SpriteRenderer, "SpriteRenderer", "Sprite"},
    {Type::PlayableDirector, "PlayableDirector", "PD"},
    {Type::UINode, "UINode", "Node"},
    {Type::Swipe, "Swipe", "Sw"},
    {Type::SpriteAtlasScript, "SpriteAtlasScript", "SAtlas"},
    {Type::CustomButton, "CustomButton", "Btn"},
    {Type::CustomToggle, "CustomToggle", "Tog"},
};

constexpr uint64_t MakeId(uint32_t sceneId, Type type, uint32_t index) {
    // Scene 3, Button (21) and index 5 give 0x3150005. The casts come before the shifts, since a
    // scene id of 256 or more would lose its upper bits in 32. The index has to stay below
    // 0x10000: that value would carry into the type and turn a Button into a Toggle.
    return (uint64_t(sceneId) << 24) + (uint64_t(type) << 16) + index;
}

}  // namespace Orvane::UIElement
