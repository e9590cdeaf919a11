/*
 * Shows one banner at a time and moves on by arrow, ball or timer. Setup clears the old list,
 * copies the banner and ball elements for the entries after the first and asks for the pictures.
 * OnBannerLoaded gathers the answers and, after the last one, picks the banner to start with. The
 * counter setup ties answers to their list, so one that belongs to a replaced list changes
 * nothing.
 */
#include "ui/common/CommonGlobalMenuBanner.h"

#include "net/GlobalData.h"
#include "scenes/CommonGlobalMenu.h"

namespace Orvane {

using namespace UIElement::CommonGlobalMenu;

constexpr float changeTime = 8;

CommonGlobalMenuBanner::CommonGlobalMenuBanner(UISceneBase& scene) : UIPartsBase(scene), bannerManager(scene) {
    OnClick(Btn_BannerView_ArrowL, [this] { ShowNextActiveBanner(currentIndex, true); });
    OnClick(Btn_BannerView_ArrowR, [this] { ShowNextActiveBanner(currentIndex, false); });
}

void CommonGlobalMenuBanner::Initialize() {
    SetBaseObjectActive(false);
    GetElement(Img_ArrowL_Picture).SetActive(false);
    GetElement(Img_ArrowR_Picture).SetActive(false);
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
        // The strip may have been opened again while Out was playing; then it has to stay visible.
        if (!IsShow()) SetBaseObjectActive(false);
    });
}

void CommonGlobalMenuBanner::SetBaseObjectActive(bool isActive) {
    GetElement(CanvasGroup_uiMainmenu01_BannerView).SetActive(isActive);
    GetElement(AnimGrp_uiMainmenu01_BannerGround).SetActive(isActive);
    isUpdateActive = isActive;
}

UIElementObject CommonGlobalMenuBanner::GetBanner(int index) const { return GetElement(Btn_BannerView_Banner, shown[size_t(index)].copy); }
UIElementObject CommonGlobalMenuBanner::GetBall(int index) const { return GetElement(Tog_Balls_Ball, shown[size_t(index)].copy); }

void CommonGlobalMenuBanner::Setup(List<NwoBanner> banners, std::function<void()> onEnd) {
    // Read before ClearBanners, which releases the banners and sets currentIndex to 0.
    const int countBefore = numOfBanners(), indexBefore = currentIndex;
    ClearBanners();
    if (banners.empty() || GlobalData::Instance().storeReviewFlag) return onEnd();
    std::ranges::stable_sort(banners, {}, &NwoBanner::priority);
    // The full count is set before the first request, so an answer given at once cannot end the
    // list early.
    waiting = int(banners.size());
    const int number = setup;
    std::vector<std::shared_ptr<Banner>> loading;
    for (int i = 0; i < int(banners.size()); ++i) {
        // The original serves as entry 0 and copy i as entry i, so three banners need two copies.
        const int copy = i == 0 ? UISceneBase::OriginalObject : i;
        if (i > 0) {
            GetParent()->DuplicateObject(Btn_BannerView_Banner, copy);
            GetParent()->DuplicateObject(Tog_Balls_Ball, copy);
        }
        shown.push_back({copy});
        GetBanner(i).SetActive(false);
        GetBall(i).SetActive(false);
        GetBall(i).ToggleSilently(false);
        GetParent()->eventDistributor.AddListenerByKey({Tog_Balls_Ball, copy}, [this, i](UIEvent&) { ShowBanner(i); });
        loading.push_back(bannerManager.RegisterBanner(Btn_BannerView_Banner, Btn_BannerView_Banner, copy));
    }
    // Requests start once all entries exist, since an answer looks itself up in shown. An answer
    // may also lead to another Setup, which raises setup and so ends this loop.
    for (int i = 0; i < int(loading.size()) && number == setup; ++i)
        loading[size_t(i)]->RequestLoad(banners[size_t(i)], this, [=, this](bool isLoaded) {
            if (number == setup) OnBannerLoaded(i, isLoaded, countBefore, indexBefore, onEnd);
        });
}

void CommonGlobalMenuBanner::OnBannerLoaded(int index, bool isLoaded, int countBefore, int indexBefore, const std::function<void()>& onEnd) {
    shown[size_t(index)].isLoaded = isLoaded;
    GetBall(index).SetActive(isLoaded);
    if (--waiting > 0) return;
    // A list like the one before goes on where that was.
    const int count = numOfBanners();
    // The search tries the entry after its start first, so the start lies one before the goal.
    // With four entries and an old index of 2 it starts from 1 and tries 2; otherwise it starts
    // from 3 and wraps to 0.
    ShowNextActiveBanner(indexBefore > 0 && count == countBefore ? indexBefore - 1 : int(shown.size()) - 1, false);
    GetElement(Img_ArrowL_Picture).SetActive(count > 1);
    GetElement(Img_ArrowR_Picture).SetActive(count > 1);
    if (onEnd) onEnd();
}

void CommonGlobalMenuBanner::ShowBanner(int index) {
    if (index < 0 || index >= int(shown.size()) || !shown[size_t(index)].isLoaded) return;
    GetBanner(index).SetActive(true);
    GetBall(index).ToggleSilently(true);
    if (currentIndex != index && currentIndex < int(shown.size())) {
        GetBanner(currentIndex).SetActive(false);
        GetBall(currentIndex).ToggleSilently(false);
    }
    currentIndex = index;
    // A press on an arrow or ball thus gives the new banner its full time too.
    autoTimer = 0;
}

void CommonGlobalMenuBanner::ShowNextActiveBanner(int from, bool leftMove) {
    const int count = int(shown.size());
    int index = from >= 0 && from < count ? from : 0;
    for (int steps = 0; steps < count; ++steps) {
        // Adding count - 1 steps left without going below zero: of three entries, 0 leads to 2.
        // The last step lands on the start again, so a sole loaded banner is still found.
        index = (index + (leftMove ? count - 1 : 1)) % count;
        if (shown[size_t(index)].isLoaded) return ShowBanner(index);
    }
}

void CommonGlobalMenuBanner::Update(float deltaTime) {
    if (isUpdateActive && (autoTimer += deltaTime) >= changeTime) ShowNextActiveBanner(currentIndex, false);
}

void CommonGlobalMenuBanner::ClearBanners() {
    ++setup;
    currentIndex = 0;
    bannerManager.Release();
    UISceneBase* scene = GetParent();
    for (const Shown& one : std::exchange(shown, {})) {
        if (!scene) continue;
        scene->eventDistributor.RemoveListener({Tog_Balls_Ball, one.copy});
        // The original is no copy to delete; it is hidden below and serves the next list.
        if (one.copy == UISceneBase::OriginalObject) continue;
        scene->DeleteDuplicateObject(Btn_BannerView_Banner, one.copy);
        scene->DeleteDuplicateObject(Tog_Balls_Ball, one.copy);
    }
    GetElement(Btn_BannerView_Banner).SetActive(false);
    GetElement(Tog_Balls_Ball).SetActive(false);
    GetElement(Tog_Balls_Ball).ToggleSilently(false);
}

}  // namespace Orvane
