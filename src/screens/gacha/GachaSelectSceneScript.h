// Where the player chooses what to summon from (scene 139): one offer at a time, with what it costs and what it may bring.
#pragma once

#include "screens/common/EventPeriod.h"
#include "screens/common/PictureSlot.h"
#include "screens/gacha/GachaButtonUI.h"
#include "screens/gacha/GachaMenuSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/ShopUtility.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"

namespace Orvane {

// Forward declarations are enough for the two views: a shared_ptr takes its deleter where the
// object is made, so this header needs no full type.
class GachaBoxView;
class GachaStepupView;
struct ApiGachaCatalog;

// The screen takes several roles by inheritance, so others can hold it as a menu view or as a user
// of details without knowing this class.
class GachaSelectSceneScript : public UISceneBase,
                               public IGachaMenuView,
                               public IUsingDetail,
                               public IUsingDetailAttachedItemDetail,
                               public IUsingDetailOpenMaxCharacterDetail {
public:
    void OnPressReturnButton() override;
    void OnPurchasedCashPoint() override;

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    // These three answers are fixed and do not depend on which offer is shown.
    bool usingItemDetail() const override { return true; }
    bool usingMaxCharacterDetail() const override { return true; }
    bool usingDefaultMaxParameter() const override { return true; }
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPre() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnUpdate() override;

private:
    void OnReceivedCatalog(const ApiGachaCatalog& done);
    int32_t FindStart(int32_t newBoxSet) const;
    // Null when the list is empty or the index is past its end, so callers must check. The pointer
    // goes into the vector and is dead once offers is refilled.
    const NwoGachaParam* GetCurrent() const { return current < offers.size() ? &offers[current] : nullptr; }
    NwoGachaParam* GetCurrent() { return current < offers.size() ? &offers[current] : nullptr; }

    void Page(int step);
    void GoTo(size_t offer, std::string_view move);
    void ShowOffer();
    void ShowPicture(const NwoGachaParam& gacha);
    void ShowBonuses(const NwoGachaParam& gacha);
    void ShowButtons();
    void ShowLuckyChance();

    void RequestApiGachaBoxUpdate();
    void SwapBoxGachaParam(int32_t before, const NwoGachaParam& chest);

    void Draw(int button);
    void SwitchCounts();
    void Introduce();

    std::vector<NwoGachaParam> offers;  // by their priorities
    // An index rather than a pointer, so it survives a refill of offers, though it may then mean
    // another offer or none.
    size_t current = 0;
    bool isCatalogThere = false, isPaging = false, isBoxUpdated = false;
    float waited = 0;
    int32_t nextBoxSetNum = 0;                 // a chest that has been opened and not announced yet
    int64_t luckyEnd = 0, luckyChances = 0;
    int32_t shownSecond = 0;
    ResourceCacheSubdivisional pictures;
    std::array<PictureSlot, 3> figures;  // of some who may come
    std::shared_ptr<GachaStepupView> steps;
    std::shared_ptr<GachaBoxView> box;
    // Empty until it is filled, which lets the screen exist before its buttons do; it must not be
    // read before that.
    std::optional<GachaButtonUI> buttons;
    // Gets *this while the screen is still being constructed. It stands last, so the members above
    // are initialized before it.
    PeriodCountdown countdown{*this, ShopUtility::ToTimeText};
};

}  // namespace Orvane
