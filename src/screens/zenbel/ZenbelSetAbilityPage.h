// The page on which a Zenbel changes what it wears (scene 281): abilities that it has learnt or will learn, and kits. The places stand in the common
// view; one of them is chosen, and a touch in the list fills it.
#pragma once

#include "screens/icons/IconListModule.h"
#include "screens/zenbel/AbilityPlan.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class ZenbelSetAbilityPage : public UIPartsBase, public IIconListModule {
public:
    ZenbelSetAbilityPage(ZenbelStrengthenSceneScript& screen, UISceneBase& scene);

    void ChoosePlace(int newPlace);
    int GetPlace() const { return place; }
    AbilityPlan plan;

protected:
    void OnOpen() override;

private:
    enum Tab { Special, Additional };

    void Begin();
    void MakeIcons();
    void MakeLists();
    void Sort(int sortType, bool isAscending);
    void ShowTab();
    void Refresh();
    void Decide();
    void OnClickIcon(int index, const IconData& data) override;
    IconStatus GetStatus(const IconData& data) override;
    IconListModule* GetList() const { return lists[AbilityPlan::IsSpecial(place) ? Special : Additional].get(); }

    ZenbelStrengthenSceneScript& screen;
    int place = 0;
    std::array<std::shared_ptr<IconListModule>, 2> lists;  // by their tabs
    OrderedMap<uint32_t, int32_t> kitsOfOthers;
    std::vector<uint32_t> waitsForLevel, waitsForPoints;
    ReusingLayoutController cells;
    std::vector<Ref<IconSet>> icons;
};

}  // namespace Orvane
