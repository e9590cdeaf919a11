// What the summoning has brought (scene 142), and the buttons that draw again. What came out of a chest is shown one by one.
#pragma once

#include "core/Steps.h"
#include "screens/gacha/GachaButtonUI.h"
#include "screens/gacha/GachaData.h"
#include "screens/gacha/GachaMenuSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

class GachaResultSceneScript : public UISceneBase, public IGachaMenuView, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    void OnPressReturnButton() override;
    void OnPurchasedCashPoint() override;

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return !isBusy; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnUpdate() override { runner.Update(); }
    void OnRelease() override { runner.Clear(); }

private:
    const GachaData& GetDrawn() const { return *gachaRoot->gachaData; }
    void PrepareNextDraw();
    void ShowPossessions() const;
    void ShowBoxInfo() const;
    void ShowButtons(bool isActive);
    void ShowPrize(int place, bool isAnimated);
    void SetupIcon(int place);

    // After it has been entered, in this order.
    Steps Run();
    Steps ShowPrizes();
    Steps ShowStories();
    Steps ShowLuckyChance();
    Steps ShowGains();
    Steps ShowGain(IconData gain, std::string text);
    Steps Wait(float seconds);  // or until the player hurries
    void TellNextStep();
    void RequestNextBox();
    void UpdateGachaInfo(const NwoGachaParam& gacha);

    void Draw(int button);
    void SwitchCounts();

    GachaPress next;  // what the buttons draw
    int32_t nextGachaId = 0;
    std::vector<PrizeData> prizes;  // of all results
    EnumeratorController runner;
    bool isBusy = false, isHurried = false;
    std::optional<GachaButtonUI> buttons;
};

}  // namespace Orvane
