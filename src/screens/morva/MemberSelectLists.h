// What the player chooses a Morva's members from: their units, or whole parties. Both stand in the same place.
#pragma once

#include "screens/icons/IconListModule.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

namespace Data {
class Party;
}
class MorvaMemberSelectSceneScript;

class MemberSelectUnitList : public UIPartsBase {
public:
    explicit MemberSelectUnitList(MorvaMemberSelectSceneScript& screen);

    void Setup();  // at each opening of the screen
    void UpdateIconAll(bool statusOnly);

protected:
    void OnOpen() override;
    void OnRelease() override;

private:
    void MakeIcons();
    void UpdateIcon(int key, bool statusOnly);
    void Sort(int sortType, bool isAscending);
    IconStatus GetStatus(const Data::Character& unit) const;

    MorvaMemberSelectSceneScript& screen;
    std::shared_ptr<IconListModule> module;  // none where only whole parties can be chosen
    std::map<int, Ref<IconSet>> icons;
    ReusingLayoutController reusingLayout;
};

class MemberSelectPresetList : public UIPartsBase {
public:
    explicit MemberSelectPresetList(MorvaMemberSelectSceneScript& screen);

    void Setup();
    void SetActiveEffect();  // marks the party that a guild war would take

private:
    void Show(int panel, const Data::Party& preset);

    MorvaMemberSelectSceneScript& screen;
};

}  // namespace Orvane
