/*
 * Binds the banner strip to the elements of the global menu and decides when it may be seen. Setup
 * loads a list and waits for the last answer before it picks a banner, sets the arrows and reports
 * the end. Show counts loaded banners, so it can open the strip only after some have arrived.
 */
#include "screens/menus/CommonGlobalMenuBanner.h"

#include "net/GlobalData.h"
#include "scenes/CommonGlobalMenu.h"

namespace Orvane {

using namespace UIElement::CommonGlobalMenu;

CommonGlobalMenuBanner::CommonGlobalMenuBanner(UISceneBase& scene)
    : BannerStrip(scene, CanvasGroup_uiMainmenu01_BannerView,
                  {.banner = Btn_BannerView_Banner,
                   .image = Btn_BannerView_Banner,
                   .ball = Tog_Balls_Ball,
                   .arrowLeft = Btn_BannerView_ArrowL,
                   .arrowRight = Btn_BannerView_ArrowR,
                   .arrowLeftPicture = Img_ArrowL_Picture,
                   .arrowRightPicture = Img_ArrowR_Picture}) {
    animatedElementId = AnimGrp_uiMainmenu01_BannerView;
}

void CommonGlobalMenuBanner::Initialize() {
    ShowArrows(false);
    GetElement(Img_Ball_Picture).SetActive(false);
    ClearBanners();
}

void CommonGlobalMenuBanner::Show(bool isWanted) {
    // A wish to show is not enough: with the flag set or no banner loaded, the strip is closed
    // instead.
    if (isWanted && !GlobalData::Instance().storeReviewFlag && numOfBanners() > 0) Open();
    else Close();
}

void CommonGlobalMenuBanner::OnOpen() { GetElement(AnimGrp_uiMainmenu01_BannerGround).SetActive(true); }
void CommonGlobalMenuBanner::OnClosed() { GetElement(AnimGrp_uiMainmenu01_BannerGround).SetActive(false); }

void CommonGlobalMenuBanner::Setup(List<NwoBanner> banners, std::function<void()> onEnd) {
    // Both must be read before LoadBanners, which empties the list and sets currentIndex back to
    // 0.
    const int countBefore = numOfBanners(), indexBefore = currentIndex;
    if (banners.empty() || GlobalData::Instance().storeReviewFlag) {
        ClearBanners();
        return onEnd();
    }
    LoadBanners(std::move(banners), [=, this](int) {
        if (waiting > 0) return;
        // A list like the one before goes on where that was.
        const int count = numOfBanners();
        // The search begins one step after the given index. To go on at 2 it starts from 1; a new
        // list of five starts from 4 and wraps round to 0. If that banner has failed, the next
        // loaded one is taken.
        ShowNextActiveBanner(indexBefore > 0 && count == countBefore ? indexBefore - 1 : CountAll() - 1, false);
        ShowArrows(count > 1);
        if (onEnd) onEnd();
    });
}

void CommonGlobalMenuBanner::Update(float deltaTime) {
    // The time to the next banner stands still while the strip is hidden.
    if (IsShow()) UpdateTimer(deltaTime);
}

}  // namespace Orvane
