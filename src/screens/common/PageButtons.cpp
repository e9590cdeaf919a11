/*
 * Turns clicks on four buttons into requests for a page. A click only asks through onPage; the
 * current page changes when Show is called with what has come. Pages count from 0 inside and from
 * 1 in the text.
 */
#include "screens/common/PageButtons.h"

#include "data/MessageManager.h"

namespace Orvane {

PageButtons::PageButtons(UISceneBase& scene, const Elements& elements, Owner owner, std::function<void(int page)> onPage)
    : scene(&scene), elements(elements) {
    auto lead = [&](uint64_t button, int (*choose)(const PageButtons&)) {
        // The click holds this object's address, so it must not be moved while the owner lives.
        // The target is worked out at the click, from the page then current.
        scene.eventDistributor.AddClick(button, owner, [this, onPage, choose] { Go(onPage, choose(*this)); });
    };
    lead(elements.first, [](const PageButtons&) { return 0; });
    lead(elements.previous, [](const PageButtons& now) { return now.page - 1; });
    lead(elements.next, [](const PageButtons& now) { return now.page + 1; });
    lead(elements.last, [](const PageButtons& now) { return now.pageCount - 1; });
}

void PageButtons::Go(const std::function<void(int page)>& onPage, int wanted) const {
    if (wanted != page && wanted >= 0 && wanted < pageCount) onPage(wanted);
}

void PageButtons::Show(int newPage, int newCount) {
    pageCount = std::max(newCount, 0);
    // Page 7 of 3 becomes page 2, shown as 3 of 3; with no pages it stays 0.
    page = std::clamp(newPage, 0, std::max(pageCount - 1, 0));
    if (!scene) return;
    scene->GetElement(elements.root).SetActive(pageCount > 1);
    scene->GetElement(elements.number)
        .SetMessageId(elements.message, {{"PageNum", page + 1}, {"PageMax", pageCount}, {"Num", page + 1}, {"MaxNum", pageCount}});
    for (uint64_t back : {elements.first, elements.previous}) scene->GetElement(back).SetButtonInteractable(page > 0);
    for (uint64_t on : {elements.next, elements.last}) scene->GetElement(on).SetButtonInteractable(page + 1 < pageCount);
}

}  // namespace Orvane
