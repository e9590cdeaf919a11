#include "screens/menus/CommonGlobalMenuBanner.h"

#include "net/GlobalData.h"
#include "scenes/CommonGlobalMenu.h"

namespace Orvane {

using namespace UIElement::CommonGlobalMenu;

CommonGlobalMenuBanner::CommonGlobalMenuBanner(UISceneBase& scene)
    : BannerStrip(scene, 0, {.banner = Btn_BannerView_Banner, .image = Btn_BannerView_Banner, .ball = Tog_Balls_Ball,
                             .arrowLeft = Btn_BannerView_ArrowL, .arrowRight = Btn_BannerView_ArrowR,
                             .arrowLeftPicture = Img_ArrowL_Picture, .arrowRightPicture = Img_ArrowR_Picture}) {}

void CommonGlobalMenuBanner::Initialize() {
    SetBaseObjectActive(false);
    ShowArrows(false);
    GetElement(Img_Ball_Picture).SetActive(false);
    ClearBanners();
}

void CommonGlobalMenuBanner::Open() {
    if (GlobalData::Instance().storeReviewFlag || numOfBanners() == 0) return SetBaseObjectActive(false);
    UIPartsBase::Open();
    SetBaseObjectActive(true);
    GetElement(AnimGrp_uiMainmenu01_BannerView).PlayAnimation("In");
}

void CommonGlobalMenuBanner::Close() {
    UIPartsBase::Close();
    GetElement(AnimGrp_uiMainmenu01_BannerView).PlayAnimation("Out", this, [this] {
        if (!IsShow()) SetBaseObjectActive(false);
    });
}

void CommonGlobalMenuBanner::SetBaseObjectActive(bool isActive) {
    GetElement(CanvasGroup_uiMainmenu01_BannerView).SetActive(isActive);
    GetElement(AnimGrp_uiMainmenu01_BannerGround).SetActive(isActive);
    isUpdateActive = isActive;
}

void CommonGlobalMenuBanner::Setup(List<NwoBanner> banners, std::function<void()> onEnd) {
    const int countBefore = numOfBanners(), indexBefore = currentIndex;
    if (banners.empty() || GlobalData::Instance().storeReviewFlag) {
        ClearBanners();
        return onEnd();
    }
    LoadBanners(std::move(banners), [=, this](int) {
        if (waiting > 0) return;
        // A list like the one before goes on where that was.
        const int count = numOfBanners();
        ShowNextActiveBanner(indexBefore > 0 && count == countBefore ? indexBefore - 1 : CountAll() - 1, false);
        ShowArrows(count > 1);
        if (onEnd) onEnd();
    });
}

void CommonGlobalMenuBanner::Update(float deltaTime) {
    if (isUpdateActive) UpdateTimer(deltaTime);
}

}  // namespace Orvane
