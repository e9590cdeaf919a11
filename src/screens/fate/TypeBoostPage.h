// The page on which spheres boost the type of each of a character's three forms (scene 327):
//
//     AddPage<TypeBoostPage>(FatePage::TypeBoost, {.scene = SCENES::FateBranchTypeBoostTop});
//     GetPage<TypeBoostPage>(FatePage::TypeBoost)->Choose(unit);
#pragma once

#include "screens/growth/TypeBoostPlan.h"
#include "screens/icons/ItemChooser.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class TypeBoostPage : public UIPartsBase {
public:
    TypeBoostPage(UISceneBase& screen, UISceneBase& scene);

    void Choose(std::shared_ptr<Data::Character> unit);  // none: nobody is shown
    void MarkTab() const;  // at the foot of the screen, when a type can be boosted
    void Initialize() override;
    void Update(float deltaTime) override;

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnRelease() override;

private:
    class Feast;

    void ShowAll();
    void ShowForm(int form);
    void ShowSpheres();
    void Decide();
    void OnBoosted(int64_t boosted);

    UISceneBase& screen;
    std::shared_ptr<Data::Character> unit;
    TypeBoostPlan plan;
    ItemChooser chooser;
    std::shared_ptr<Feast> feast;
};

}  // namespace Orvane
