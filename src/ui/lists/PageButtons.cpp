/*
 * Keeps the current page between 0 and the last one and redraws the row of buttons. Clicks pass
 * through Turn, which clamps, shows and then tells onTurned, while SetCount and GoToFirst call
 * Show directly and tell nobody.
 */
#include "ui/lists/PageButtons.h"

#include "data/MessageManager.h"

namespace Orvane {

PageButtons::PageButtons(UISceneBase& screen, const Ids& ids, int message, std::function<void(int page)> onTurned)
    : screen(&screen), ids(ids), message(message), onTurned(std::move(onTurned)) {
    // The page is worked out at the click, since it changes after construction.
    auto turnOnClick = [&](uint64_t button, std::function<int()> getPage) {
        screen.eventDistributor.AddClick(button, this, [this, getPage = std::move(getPage)] { Turn(getPage()); });
    };
    turnOnClick(ids.top, [] { return 0; });
    turnOnClick(ids.back, [this] { return page - 1; });
    turnOnClick(ids.next, [this] { return page + 1; });
    turnOnClick(ids.end, [this] { return last; });
}

void PageButtons::SetCount(int pages) {
    last = std::max(pages - 1, 0);
    Show(std::min(page, last));
}

void PageButtons::Turn(int to) {
    to = std::clamp(to, 0, last);
    // Back on page 0 asks for -1, which is clamped to 0 and ends here.
    if (to == page) return;
    Show(to);
    onTurned(to);
}

void PageButtons::Show(int newPage) {
    page = newPage;
    if (!screen) return;
    screen->GetElement(ids.row).SetActive(last > 0);
    screen->GetElement(ids.number).SetMessageId(message, {{"Num", page + 1}, {"MaxNum", last + 1}});
}

}  // namespace Orvane
