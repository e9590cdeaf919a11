/*
 * Passes what is asked of an element from its handle to its node, on to the scene object and then
 * to the component concerned. A null at any of these steps ends the call without effect. The node
 * also holds the element's animation controller, made when first wanted, and its event publisher,
 * used here only if there is one. New parents are looked up in the register of all screens, so
 * they may belong to another one.
 */
#include "ui/element/UIElementObject.h"

#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "ui/animation/Changers.h"
#include "ui/atlas/SpriteAtlasScript.h"
#include "ui/element/UIElementManager.h"
#include "ui/element/UIElementNode.h"
#include "ui/widgets/CustomButton.h"

namespace Orvane {

// Made on first demand, so an element that is never animated has none. Null comes back when there
// is no scene object and none was made before.
UIAnimationController* UIElementObject::Node::GetAnimation() {
    if (!animation && sceneObject) animation = std::make_unique<UIAnimationController>(*sceneObject);
    return animation.get();
}

void UIElementObject::Node::Update() {
    if (animation) animation->Update();
    if (publisher) publisher->Update();
}

// The life ends first, so that whatever the two releases set off already finds the handles absent.
void UIElementObject::Node::Release() {
    EndLife();
    if (publisher) publisher->Release();
    if (animation) animation->Release();
}

UIElementObject::UIElementObject(Node* node) : node(node) {}

UIElement::Key UIElementObject::GetKey() const { return node ? node->GetKey() : UIElement::Key{}; }

// Null for two reasons: the node has gone, or the node's own reference to its object is empty. The
// handle's bool rests on this.
SceneObject* UIElementObject::GetSceneObject() const { return node ? node->sceneObject.Get() : nullptr; }

// The type is read from the id, not from the object: a Button element that also carries a
// TextGraphic gives null here, and SetText leaves it alone.
TextGraphic* UIElementObject::GetText() const {
    const bool isText = GetType() == UIElement::Type::TextLabel || GetType() == UIElement::Type::Text;
    return isText ? GetComponent<TextGraphic>() : nullptr;
}

Button* UIElementObject::GetButton() const {
    const bool isButton = GetType() == UIElement::Type::CustomButton || GetType() == UIElement::Type::Button;
    return isButton ? GetComponent<Button>() : nullptr;
}

Toggle* UIElementObject::GetToggle() const {
    const bool isToggle = GetType() == UIElement::Type::CustomToggle || GetType() == UIElement::Type::Toggle;
    return isToggle ? GetComponent<Toggle>() : nullptr;
}

void UIElementObject::SetText(std::string_view text) const {
    if (TextGraphic* graphic = GetText()) graphic->SetText(text);
}

std::string UIElementObject::GetTextString() const {
    const TextGraphic* graphic = GetText();
    return graphic ? graphic->GetText() : "";
}

void UIElementObject::SetMessageId(int msgId) const { SetMessageId(msgId, {}); }
// The test comes before the lookup, so no message is fetched for an element that cannot show it.
void UIElementObject::SetMessageId(int msgId, const std::vector<Variable>& variables) const {
    if (GetText()) SetText(MessageManager::GetMessageWithVariables(msgId, variables));
}

void UIElementObject::SetDownloadMessageId(int msgId) const { SetDownloadMessageId(msgId, {}); }
void UIElementObject::SetDownloadMessageId(int msgId, const std::vector<Variable>& variables) const {
    if (GetText()) SetText(MessageManager::GetDownloadMessageWithVariables(msgId, variables));
}

// Without commas, 1234567 becomes "1234567". MaxDigit is an enum class and does not turn into
// bool, so the overloads cannot be mistaken for each other.
void UIElementObject::SetNumberToText(int64_t number, bool commaSeparate) const {
    SetText(commaSeparate ? StringUtility::NumberToCommaSeparateString(number) : std::to_string(number));
}
void UIElementObject::SetNumberToText(int64_t number, StringUtility::MaxDigit max) const {
    SetText(StringUtility::NumberToCommaSeparateStringMax(number, max));
}

void UIElementObject::SetColor(Color color) const {
    if (auto* graphic = GetComponent<Graphic>()) graphic->color = color;
}

// 1.3 fills the image as 1 does, and -0.2 as 0 does.
void UIElementObject::SetGauge(float value) const {
    if (auto* image = GetComponent<Image>()) image->fillAmount = Clamp01(value);
}

// A null sprite keeps the present picture instead of clearing it.
void UIElementObject::ChangeSprite(std::shared_ptr<const Sprite> sprite) const {
    if (auto* image = GetComponent<Image>(); image && sprite) image->sprite = std::move(sprite);
}

// An object may carry several changers, so its components are tried in order; the first whose
// group matches is enabled and ends the search. An empty name matches none, not even a changer
// without a group.
void UIElementObject::ChangeSpriteEnable(std::string_view groupName) const {
    SceneObject* object = GetSceneObject();
    if (!object || groupName.empty()) return;
    for (const auto& component : object->GetComponents())
        if (auto* changer = dynamic_cast<class ChangeSprite*>(component.get()); changer && changer->changeGroup == groupName)
            return changer->SetEnabled(true);
}

void UIElementObject::ChangeAtlasSprite(std::string_view spriteName) const {
    if (auto* atlas = GetComponent<SpriteAtlasScript>()) atlas->ChangeSprite(spriteName);
}

void UIElementObject::SetAtlasSpriteMaterial(std::shared_ptr<Look> look) const {
    if (auto* atlas = GetComponent<SpriteAtlasScript>()) atlas->SetSpriteMaterial(std::move(look));
}

void UIElementObject::SetActive(bool isActive) const {
    if (SceneObject* object = GetSceneObject()) object->SetActive(isActive);
}

// Switches the component, not the object. Types without a case here stay as they are.
void UIElementObject::SetVisible(bool isVisible) const {
    auto show = [&](Component* component) {
        if (component) component->SetEnabled(isVisible);
    };
    switch (GetType()) {
        case UIElement::Type::TextLabel: return show(GetText());
        case UIElement::Type::Image: return show(GetComponent<Image>());
        case UIElement::Type::Canvas: return show(GetComponent<Canvas>());
        default: return;
    }
}

void UIElementObject::SetCanvasGroupAlpha(float alpha) const {
    if (auto* group = GetComponent<CanvasGroup>()) group->alpha = alpha;
}

// The zero vector also stands for an absent element; test the handle where the difference matters.
Vector3 UIElementObject::GetPos() const {
    const SceneObject* object = GetSceneObject();
    return object ? object->GetPosition() : Vector3();
}
void UIElementObject::SetPos(Vector3 position) const {
    if (SceneObject* object = GetSceneObject()) object->SetPosition(position);
}

Vector3 UIElementObject::GetLocalPos() const {
    const SceneObject* object = GetSceneObject();
    return object ? object->GetLocalPosition() : Vector3();
}
void UIElementObject::SetLocalPos(Vector3 position) const {
    if (SceneObject* object = GetSceneObject()) object->SetLocalPosition(position);
}

void UIElementObject::SetLocalScale(Vector3 scale) const {
    if (SceneObject* object = GetSceneObject()) object->SetLocalScale(scale);
}

// The rectangle is compared in the object's own space, so the screen point is converted first. An
// object without a rectangle contains nothing.
bool UIElementObject::IsInside(Vector2 screenPos) const {
    const SceneObject* object = GetSceneObject();
    return object && object->GetPlacement().hasRect && object->GetRect().Contains(ToLocal(*object, screenPos));
}

void UIElementObject::ScrollToTop() const {
    if (auto* scroll = GetComponent<ScrollRect>()) scroll->SetNormalizedPosition({0, 1});
}

void UIElementObject::SetParent(uint64_t parentId, bool worldPositionStays) const {
    SceneObject* parent = UIElementGlobalManager::Instance().GetElement(parentId).GetSceneObject();
    if (SceneObject* object = GetSceneObject(); object && parent) object->SetParent(parent, worldPositionStays);
}

// Position and scale are reset after the move because local values count from the parent: set
// before, they would refer to the old one.
void UIElementObject::SetParentCopy(uint64_t parentId, int duplicateIndex) const {
    SceneObject* parent = UIElementGlobalManager::Instance().GetDuplicateElement(parentId, duplicateIndex).GetSceneObject();
    SceneObject* object = GetSceneObject();
    if (!object || !parent) return;
    object->SetParent(parent);
    object->SetLocalPosition({});
    object->SetLocalScale({1, 1, 1});
}

void UIElementObject::SetButtonEnabled(bool isEnabled) const {
    if (Button* button = GetButton()) button->SetEnabled(isEnabled);
}

void UIElementObject::SetButtonInteractable(bool isInteractable) const {
    if (Button* button = GetButton()) button->SetInteractable(isInteractable);
}

// The two settings run opposite: false stops the button and switches Disable events on, true frees
// it and switches them off.
void UIElementObject::SetButtonInteractableEx(bool isInteractable) const {
    SetButtonInteractable(isInteractable);
    SetActiveUIEvent(UIEventType::Disable, !isInteractable);
}

void UIElementObject::SetCustomButtonLongPressEnable(bool isEnable) const {
    if (auto* button = GetComponent<CustomButton>())
        button->longPressStatus = isEnable ? CustomButton::LongPress::Keep : CustomButton::LongPress::None;
}

void UIElementObject::SetToggleEnabled(bool isEnabled) const {
    if (Toggle* toggle = GetToggle()) toggle->SetEnabled(isEnabled);
}

void UIElementObject::SetToggleInteractable(bool isInteractable) const {
    if (Toggle* toggle = GetToggle()) toggle->SetInteractable(isInteractable);
}

// The publisher is muted just while the toggle changes. The node needs no test, as the toggle was
// found through it. Afterwards muted is false, whatever it was before.
void UIElementObject::ToggleSilently(bool isOn) const {
    Toggle* toggle = GetToggle();
    if (!toggle) return;
    UIEventPublisher* publisher = node->publisher.get();
    if (publisher) publisher->muted = true;
    toggle->SetOn(isOn);
    if (publisher) publisher->muted = false;
}

void UIElementObject::SetSliderValue(float value) const {
    if (auto* slider = GetComponent<Slider>()) slider->SetValue(value);
}
float UIElementObject::GetSliderValue() const {
    const auto* slider = GetComponent<Slider>();
    return slider ? slider->GetValue() : 0;
}

// Changes the given flag and keeps the others: with 0b011 set, switching 0b001 off leaves 0b010. A
// call made while there is no publisher is not remembered.
void UIElementObject::SetActiveUIEvent(UIEventType eventType, bool isActive) const {
    if (!node || !node->publisher) return;
    UIEventType& events = node->publisher->activeEvents;
    events = isActive ? events | eventType : events & ~eventType;
}

void UIElementObject::PlayAnimation(std::string_view groupID) const { GetAnimationController().Play(groupID); }

void UIElementObject::PlayAnimation(std::string_view groupID, Owner owner, std::function<void()> callback, bool allowDelay) const {
    GetAnimationController().Play(groupID, std::move(owner), std::move(callback), allowDelay);
}

// Elements without a controller share one empty one, so callers can use the reference untested. Do
// not keep it: the next such request clears it.
UIAnimationController& UIElementObject::GetAnimationController() const {
    if (UIAnimationController* own = node ? node->GetAnimation() : nullptr) return *own;
    struct Nothing {
        UIAnimationController controller;
    };
    UIAnimationController& empty = Singleton<Nothing>::Instance().controller;
    empty.Release();  // what somebody left there
    return empty;
}

}  // namespace Orvane
