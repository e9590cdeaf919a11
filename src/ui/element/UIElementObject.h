// One element of a screen, or one copy of it:
//
//     GetElement(Btn_Dialog_BtnCenter).SetText("OK");
//
// An element that is not there (an unknown id, a deleted copy, a scene that has gone) takes every call and
// does nothing; what it is asked for is none, false or 0. So does one that lacks the part that a call needs.
#pragma once

#include "ui/element/UIElementData.h"
#include "ui/event/UIEvent.h"

namespace Orvane {

class Button;
class Canvas;
class CanvasGroup;
class CustomButton;
class EventTrigger;
class Image;
class Slider;
class Swipe;
class TextGraphic;
class Toggle;
class UIAnimationController;
struct Look;
struct Sprite;
struct Variable;
namespace StringUtility {
enum class MaxDigit : uint32_t;
}

class UIElementObject {
public:
    struct Node;

    UIElementObject() = default;
    explicit UIElementObject(Node* node);

    explicit operator bool() const { return GetSceneObject() != nullptr; }
    bool operator==(const UIElementObject& other) const { return node == other.node; }

    uint64_t GetUniqueId() const { return GetKey().uniqueId; }
    int GetDuplicateIndex() const { return GetKey().duplicateIndex; }
    UIElement::Key GetKey() const;
    uint32_t GetSceneId() const { return UIElement::Utility::ParseSceneId(GetUniqueId()); }
    UIElement::Type GetType() const { return UIElement::Utility::ParseTypeId(GetUniqueId()); }

    SceneObject* GetSceneObject() const;
    template <class T>
    T* GetComponent() const {
        SceneObject* object = GetSceneObject();
        return object ? object->Get<T>() : nullptr;
    }
    // Only those that the element's type stands for.
    TextGraphic* GetText() const;
    Button* GetButton() const;
    Toggle* GetToggle() const;

    // What it shows.
    void SetText(std::string_view text) const;
    std::string GetTextString() const;
    void SetMessageId(int msgId) const;
    void SetMessageId(int msgId, const std::vector<Variable>& variables) const;
    void SetDownloadMessageId(int msgId) const;
    void SetDownloadMessageId(int msgId, const std::vector<Variable>& variables) const;
    void SetNumberToText(int64_t number, bool commaSeparate = false) const;
    void SetNumberToText(int64_t number, StringUtility::MaxDigit max) const;
    void SetColor(Color color) const;
    void SetGauge(float value) const;  // 0 … 1
    void ChangeSprite(std::shared_ptr<const Sprite> sprite) const;
    void ChangeSpriteEnable(std::string_view groupName) const;  // by the scene's own changer of that name
    void ChangeAtlasSprite(std::string_view spriteName) const;
    void SetAtlasSpriteMaterial(std::shared_ptr<Look> look) const;

    // Whether and where it is seen.
    void SetActive(bool isActive) const;
    void SetVisible(bool isVisible) const;  // stays active
    void SetCanvasGroupAlpha(float alpha) const;
    Vector3 GetPos() const;
    void SetPos(Vector3 position) const;
    Vector3 GetLocalPos() const;
    void SetLocalPos(Vector3 position) const;
    void SetLocalScale(Vector3 scale) const;
    bool IsInside(Vector2 screenPos) const;
    void ScrollToTop() const;  // where a list begins
    // Below an element of any screen.
    void SetParent(uint64_t parentId, bool worldPositionStays = true) const;
    void SetParentCopy(uint64_t parentId, int duplicateIndex) const;  // at its place and in its size

    // Whether and how it is used.
    void SetButtonEnabled(bool isEnabled) const;
    void SetButtonInteractable(bool isInteractable) const;
    void SetButtonInteractableEx(bool isInteractable) const;  // the screen hears `DisableOn` of presses meanwhile
    void SetCustomButtonLongPressEnable(bool isEnable) const;
    void SetToggleEnabled(bool isEnabled) const;
    void SetToggleInteractable(bool isInteractable) const;
    void ToggleSilently(bool isOn) const;  // the screen hears nothing
    void SetSliderValue(float value) const;
    float GetSliderValue() const;
    void SetActiveUIEvent(UIEventType eventType, bool isActive) const;  // which events it may raise

    // Animation groups. Without the group, the callback comes at once.
    void PlayAnimation(std::string_view groupID) const;
    void PlayAnimation(std::string_view groupID, Owner owner, std::function<void()> callback, bool allowDelay = false) const;
    UIAnimationController& GetAnimationController() const;  // an empty one when there is none

private:
    Ref<Node> node;
};

}  // namespace Orvane
