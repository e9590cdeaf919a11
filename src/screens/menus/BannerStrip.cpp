/*
 * Turns a list of banner records into a row of scene objects, a banner and a ball for each record,
 * with one banner active at a time. LoadBanners rebuilds the row and then sends the requests; an
 * answer marks its entry in `shown` as loaded or not. Arrows, swipes, balls and the timer all end
 * in ShowBanner, which ignores entries that have not loaded. `setup` numbers the lists, so that an
 * answer to a replaced one is dropped.
 */
#include "screens/menus/BannerStrip.h"

#include "ui/widgets/Swipe.h"

namespace Orvane {

BannerStrip::BannerStrip(UISceneBase& scene, uint64_t rootElementId, const Elements& elements)
    : UIPartsBase(scene, rootElementId), elements(elements), bannerManager(scene) {
    OnClick(elements.arrowLeft, [this] { ShowNextActiveBanner(currentIndex, true); });
    OnClick(elements.arrowRight, [this] { ShowNextActiveBanner(currentIndex, false); });
    if (SceneObject* strip = GetRoot().GetSceneObject())
        strip->GetOrAdd<Swipe>().action.Add(this, [this](Swipe::SwipeType way) {
            if (way == Swipe::SwipeType::Left || way == Swipe::SwipeType::Right)
                ShowNextActiveBanner(currentIndex, way == Swipe::SwipeType::Right);
        });
}

void BannerStrip::LoadBanners(List<NwoBanner> banners, std::function<void(int index)> onLoaded) {
    ClearBanners();
    std::ranges::stable_sort(banners, {}, &NwoBanner::priority);
    waiting = int(banners.size());
    // Read after ClearBanners has raised it, so that it stands for this list.
    const int number = setup;
    std::vector<std::shared_ptr<Banner>> loading;
    for (int i = 0; i < int(banners.size()); ++i) {
        // The first record uses the template itself: three records need only copies 1 and 2.
        const int copy = i == 0 ? UISceneBase::OriginalObject : i;
        if (i > 0) {
            GetParent()->DuplicateObject(elements.banner, copy);
            GetParent()->DuplicateObject(elements.ball, copy);
        }
        shown.push_back({copy});
        GetBanner(i).SetActive(false);
        GetBall(i).SetActive(false);
        GetBall(i).ToggleSilently(false);
        GetParent()->eventDistributor.AddListenerByKey({elements.ball, copy}, [this, i](UIEvent&) { ShowBanner(i); });
        loading.push_back(bannerManager.RegisterBanner(elements.banner, elements.image, copy));
    }
    for (uint64_t arrow : {elements.arrowLeft, elements.arrowRight})  // above the copies
        if (SceneObject* object = GetElement(arrow).GetSceneObject()) object->SetSiblingIndex(std::numeric_limits<int>::max());
    // The whole row exists before the first request, so an answer that comes at once finds its
    // entry. The loop stops if a callback has meanwhile put another list in place.
    for (int i = 0; i < int(loading.size()) && number == setup; ++i)
        loading[size_t(i)]->RequestLoad(banners[size_t(i)], this, [=, this](bool isLoaded) {
            if (number != setup) return;
            shown[size_t(i)].isLoaded = isLoaded;
            GetBall(i).SetActive(isLoaded);
            // Lowered before the callback, which can thus tell the last answer by a 0.
            --waiting;
            onLoaded(i);
        });
}

void BannerStrip::ShowBanner(int index) {
    if (index < 0 || index >= int(shown.size()) || !shown[size_t(index)].isLoaded) return;
    GetBanner(index).SetActive(true);
    GetBall(index).ToggleSilently(true);
    // When the current banner is shown again, this must be skipped, or it would be hidden right
    // after it was turned on.
    if (currentIndex != index && currentIndex < int(shown.size())) {
        GetBanner(currentIndex).SetActive(false);
        GetBall(currentIndex).ToggleSilently(false);
    }
    currentIndex = index;
    // A press by hand also gives the new banner its full time.
    autoTimer = 0;
}

void BannerStrip::ShowNextActiveBanner(int from, bool leftMove) {
    const int count = int(shown.size());
    int index = from >= 0 && from < count ? from : 0;
    for (int steps = 0; steps < count; ++steps) {
        // Adding count - 1 steps back without a negative remainder: of 4 banners, left from 0
        // gives (0 + 3) % 4 = 3. The last of the `count` steps comes back to the start, so a sole
        // loaded banner is shown again.
        index = (index + (leftMove ? count - 1 : 1)) % count;
        if (shown[size_t(index)].isLoaded) return ShowBanner(index);
    }
}

void BannerStrip::ShowArrows(bool isShown) {
    GetElement(elements.arrowLeftPicture).SetActive(isShown);
    GetElement(elements.arrowRightPicture).SetActive(isShown);
}

void BannerStrip::UpdateTimer(float deltaTime) {
    if ((autoTimer += deltaTime) >= changeTime) ShowNextActiveBanner(currentIndex, false);
}

void BannerStrip::ClearBanners() {
    ++setup;
    currentIndex = 0;
    bannerManager.Release();
    UISceneBase* scene = GetParent();
    for (const Shown& one : std::exchange(shown, {})) {
        if (!scene) continue;
        scene->eventDistributor.RemoveListener({elements.ball, one.copy});
        // The template stays in the scene for the next list; it is just hidden below.
        if (one.copy == UISceneBase::OriginalObject) continue;
        scene->DeleteDuplicateObject(elements.banner, one.copy);
        scene->DeleteDuplicateObject(elements.ball, one.copy);
    }
    GetElement(elements.banner).SetActive(false);
    GetElement(elements.ball).SetActive(false);
    GetElement(elements.ball).ToggleSilently(false);
}

}  // namespace Orvane
