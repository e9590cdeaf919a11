// The pool of icons, from which every screen takes its own:
//
//     IconSetSceneScript::Load(this, [this](IconSetSceneScript& icons) {
//         icons.DuplicateItem(place, SceneId, 0).Setup(reward);
//     });
//
// A screen's icons are known by its scene id and a number, and stay as they were left until that scene goes.
#pragma once

#include "screens/icons/ItemIcon.h"
#include "screens/icons/UnitIcon.h"

namespace Orvane {

enum class IconType { Unit, Item, Zenbel, Max };

// Screens whose icons of items, or of abilities, tell what they are when they are held.
class IUsingDetailAttachedItemDetail {
public:
    virtual ~IUsingDetailAttachedItemDetail() = default;
    virtual bool usingItemDetail() const = 0;
};
class IUsingDetailAttachedAbilityDetail {
public:
    virtual ~IUsingDetailAttachedAbilityDetail() = default;
    virtual bool usingAbilityDetail() const = 0;
};
// And those that let their units be seen at their highest.
class IUsingDetailOpenMaxCharacterDetail {
public:
    virtual ~IUsingDetailOpenMaxCharacterDetail() = default;
    virtual bool usingMaxCharacterDetail() const = 0;  // there is a button for it
    virtual bool usingDefaultMaxParameter() const = 0;  // from the start
};

// One place for an icon, which may show a unit or a thing.
class IconSet : public Object {
public:
    IconSet(IconSetSceneScript& pool, int key);

    // Hides the other one.
    UnitIcon& GetUnitIcon();
    ItemIcon& GetItemIcon();
    IconBase& GetIcon(IconType type);
    IconBase& Setup(const IconData& data);  // on the one that can show it
    void SetEventAllIcon(UIEventType eventType, Owner owner, std::function<void(UIEvent&)> handler);

    void SetActive(bool isActive) const { node.SetActive(isActive); }
    void SetParent(SceneObject* parent) const;
    void Release();

    const UIElementObject node;
    const int key;
    IconType currentViewType = IconType::Unit;

private:
    std::unique_ptr<UnitIcon> unit;
    std::unique_ptr<ItemIcon> item;
};

class IconSetSceneScript : public UISceneBase {
public:
    static void Load(Owner owner, std::function<void(IconSetSceneScript&)> onLoaded = {});
    static IconSetSceneScript* Find();  // none while it is not there

    // The icon of this number, made on its first use; -1: one that is free.
    IconSet& Duplicate(SceneObject* parent, uint32_t sceneId, int index);
    UnitIcon& DuplicateUnit(SceneObject* parent, uint32_t sceneId, int index) { return Duplicate(parent, sceneId, index).GetUnitIcon(); }
    ItemIcon& DuplicateItem(SceneObject* parent, uint32_t sceneId, int index) { return Duplicate(parent, sceneId, index).GetItemIcon(); }
    // An icon that is only looked at, in a place of any screen. Loads the pool when it is not there.
    static void Show(const UIElementObject& place, int index, IconData data);
    IconSet* FindIcon(uint32_t sceneId, int index) const;
    int GetAvailableIndex(uint32_t sceneId) const;
    void DeleteIcon(uint32_t sceneId);  // all of a screen's

    // What an item is, on the element's own screen; the count only where it says something.
    ItemIcon* CreateIcon(const Data::DataItem& item, const UIElementObject& parent, bool isEnabled, bool isActiveHasNum);

    void OpenDetail(IconBase& icon);

    // "HP   120": a message and a value of at least five characters.
    static std::string GetValueText(int messageId, int64_t value);

protected:
    void OnInitialize() override;
    void OnRelease() override { icons.clear(); }

private:
    std::map<int, std::shared_ptr<IconSet>> icons;
};

}  // namespace Orvane
