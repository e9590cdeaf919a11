// The paths on which a Zenbel grows, with its points and what it learns on the way. In a scene they are copies of one row, and of one small icon:
//
//     Paths  VLayout  gap:0 pad:0 …
//       Path  Node  ZenbelPath hidden
//     Ability  Btn  bare hidden 56x56
//       Picture  SAtlas @none  center 34x34
//
//     const ZenbelPaths paths{*this, ZENBEL_PATHS_ELEMENTS};
//     paths.Show(*zenbel, plan, {ZenbelPath::Attack, …});
#pragma once

#include "engine/Object.h"
#include "screens/zenbel/SkillPointPlan.h"

namespace Orvane {

class UISceneBase;

class ZenbelPaths {
public:
    struct Elements {
        uint64_t row, icon, label, bar, now, after, number;
        uint64_t ability, picture;
    };
    ZenbelPaths(UISceneBase& scene, const Elements& elements) : scene(&scene), elements(elements) {}

    void Show(const Data::Zenbel& zenbel, const SkillPointPlan& plan, std::span<const ZenbelPath> shown);
    const Data::ZenbelAbility& GetAbility(int copy) const { return abilities.at(size_t(copy)); }  // of an icon

private:
    Ref<UISceneBase> scene;
    Elements elements;
    ZenbelStrengthenUtility::Abilities abilities;
};

#define ZENBEL_PATHS_ELEMENTS                                                                                                                           \
    {                                                                                                                                                   \
        .row = Node_Paths_Path, .icon = SAtlas_Path_Icon, .label = TxtLabel_Path_Label, .bar = Node_Path_Bar, .now = Img_Bar_Now, .after = Img_Bar_After, \
        .number = TxtLabel_Path_Number, .ability = Btn_Panel_Ability, .picture = SAtlas_Ability_Picture                                                  \
    }

}  // namespace Orvane
