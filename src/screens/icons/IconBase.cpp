/*
 * The common ground of all icons: it turns items into icon data, sorts events to their handlers
 * and shows marks, pictures and stars. The constructor subscribes the icon to the pool's
 * distributor, OnUIEvent passes what arrives to the handlers and may then have the pool open the
 * details, and OnRelease ends the subscription. Derived kinds supply the table of marks and the
 * image of the enabled state that the shared methods work on.
 */
#include "screens/icons/IconBase.h"

#include "data/DataItem.h"
#include "engine/ui/Graphics.h"
#include "scenes/IconSet.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/atlas/SpriteAtlasScript.h"

namespace Orvane {

// An invalid entry gives empty data. The item itself is only the fallback, when there is neither
// symbol nor Zenbel.
IconData ToIconData(const Data::DataItemAll& entry) {
    if (!entry.isValid()) return {};
    if (entry.symbol) return entry.symbol;
    if (entry.zenbel) return entry.zenbel;
    return entry.item;
}

IconData ToIconData(const Data::DataItemAndCharacter& entry) {
    if (entry.validItem()) return ToIconData(*entry.item);
    if (entry.validCharacter()) return entry.character;
    if (entry.validZenbel()) return entry.zenbel;
    return {};
}

IconBase::IconBase(IconSetSceneScript& pool, uint64_t buttonId, int key) : UIPartsBase(pool, buttonId, key) {
    const UIElementObject button = GetRoot();
    // Lets a long press on a disabled icon through as well; OnUIEvent opens the details for it
    // just as for an enabled one.
    button.SetActiveUIEvent(UIEventType::DisablePressLong | UIEventType::DisablePressExit, true);
    // The listener holds a bare `this`, so it must be gone before the icon is; OnRelease sees to
    // that.
    pool.eventDistributor.AddListenerByElement(button, [this](UIEvent& event) { OnUIEvent(event); });
}

IconSetSceneScript& IconBase::GetPool() const { return static_cast<IconSetSceneScript&>(*GetParent()); }

// A handler may change the event for those that follow.
void IconBase::OnUIEvent(UIEvent& event) {
    using enum UIEventType;
    // Worked out before any handler runs, since one may add handlers or change the event.
    const bool isForDetail = event.eventType == On && onClick.IsEmpty() && onLongPress.IsEmpty();  // a press does nothing else
    if (event.eventType == On) onClick(event);
    if (event.eventType == DisableOn) onDisableClick(event);
    if (isForDetail || event.eventType == PressLong || event.eventType == DisablePressLong) {
        onLongPress(event);
        // The parent is asked for again after the handlers, because GetPool dereferences it.
        if (GetParent() && event.eventType != None && (detail || asksForDetail)) GetPool().OpenDetail(*this);
    }
    if (event.eventType == PressExit) onLongPressExit(event);
}

void IconBase::SetDetail(Detail settings) {
    detail = std::move(settings);
    onLongPress.Clear();
}

void IconBase::ResetLongPressEvent() {
    onLongPress.Clear();
    onLongPressExit.Clear();
}

// Both kinds of long press share one list, so a handler set for either hears both. Handlers for
// Disable run on DisableOn events, and types not listed here are ignored.
void IconBase::SetEvent(UIEventType eventType, Owner owner, std::function<void(UIEvent&)> handler) {
    switch (eventType) {
        case UIEventType::Disable: onDisableClick.Add(std::move(owner), std::move(handler)); break;
        case UIEventType::On: onClick.Add(std::move(owner), std::move(handler)); break;
        case UIEventType::PressLong:
        case UIEventType::DisablePressLong: onLongPress.Add(std::move(owner), std::move(handler)); break;
        case UIEventType::PressExit: onLongPressExit.Add(std::move(owner), std::move(handler)); break;
        default: break;
    }
}

// Goes through the whole table, as one mark may have several elements. For an inverse element the
// sense flips: mark on gives true != true, so it is hidden.
void IconBase::SetMark(IconMark mark, bool isOn) {
    for (const MarkElement& one : GetMarks()) {
        if (one.mark != mark) continue;
        const UIElementObject element = GetElement(one.element);
        element.SetActive(isOn != one.isInverse);
        if (!one.animation.empty()) element.PlayAnimation(one.animation);
    }
}

// Counts through the enum, so a new mark for events must stand between DropEffect and
// BulkGainEffect to be cleared.
void IconBase::ClearEventMarks() {
    for (int mark = int(IconMark::DropEffect); mark <= int(IconMark::BulkGainEffect); ++mark) SetMark(IconMark(mark), false);
}

void IconBase::SetButtonEnabled(bool isEnabled) {
    GetRoot().SetButtonEnabled(isEnabled);
    GetElement(GetEnabledImage()).SetActive(isEnabled);
}

void IconBase::SetLongPressStatus(CustomButton::LongPress mode) {
    if (auto* button = GetRoot().GetComponent<CustomButton>()) button->longPressStatus = mode;
}
void IconBase::SetContinueLongPressOnPointerExit(bool isContinued) {
    if (auto* button = GetRoot().GetComponent<CustomButton>()) button->callEventOnPointerExit = !isContinued;
}

void IconBase::SetPicture(uint64_t elementId, std::string_view name) const {
    const UIElementObject element = GetElement(elementId);
    auto* atlas = element.GetComponent<SpriteAtlasScript>();
    auto* image = element.GetComponent<Image>();
    if (!atlas || !image) return;
    const bool isThere = atlas->ChangeSprite(name);
    // A name whose sprite is not there yet keeps the image enabled but empty, so the previous
    // picture does not stay; an empty name switches the image off.
    image->SetEnabled(isThere || !name.empty());
    if (!isThere) image->sprite = nullptr;  // a late one comes by itself
}

// Prefix "Star" and rarity 3 give "Star_003", and 0 hides the stars. Outside 0 to 6 nothing
// changes, so stars shown earlier remain.
void IconBase::SetStars(uint64_t elementId, std::string_view prefix, int rarity) const {
    if (rarity < 0 || rarity > 6) return;
    GetElement(elementId).SetActive(rarity > 0);
    if (rarity > 0) SetPicture(elementId, std::string(prefix) + "_00" + std::to_string(rarity));
}

// Uses the root element and index of this icon, so other copies from the same pool keep their
// listeners.
void IconBase::OnRelease() {
    if (GetParent()) GetParent()->eventDistributor.RemoveListener({rootElementId, duplicateIndex});
}

}  // namespace Orvane
