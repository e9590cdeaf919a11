// What is paid for with money, in a list of any screen that needs `SCENES::ChargePanel`:
//
//     CashPointList list{*this, VLayout_Viewport_Content, [this](const StarGemData& product) { Buy(product); }};
//     list.Show(products);
//     list.Update(GetWorld().deltaTime);    // in each frame
#pragma once

#include "screens/shop/ShopData.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class Banner;
class ChargePanelSceneScript;

class CashPointList : public Object {
public:
    CashPointList(UISceneBase& screen, uint64_t layoutId, std::function<void(const StarGemData& product)> onBuy);
    ~CashPointList() override;

    void Show(std::vector<StarGemData> products, bool resetsPosition = true);
    void Update(float deltaTime);

private:
    void MakePanels(UISceneBase& screen, uint64_t layoutId);
    void OnEvent(const UIEvent& event);
    void Fill(int panel, const StarGemData& product);
    void ShowTime(int panel, const StarGemData& product) const;

    struct Panel {
        UIElementObject row;
        std::shared_ptr<Banner> icon;  // on its way
    };
    Ref<ChargePanelSceneScript> scene;
    std::vector<Panel> panels;
    std::vector<StarGemData> products;
    ReusingLayoutController rows;
    std::function<void(const StarGemData&)> onBuy;
    float secondsShown = 0;
};

}  // namespace Orvane
