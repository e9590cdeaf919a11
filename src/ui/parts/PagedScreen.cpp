/*
 * Keeps one current page, a history of pages to return to and a stack of those laid over.
 * `ChangeState` puts a page in `wanted` until the screen has what it needs; `Go` then makes the
 * pages and records history, and `Leave` closes and opens them. `Back` undoes the stack first,
 * then the history.
 */
#include "ui/parts/PagedScreen.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/World.h"

namespace Orvane {

void PagedScreenBase::AddPage(int page, PageOptions options, Make make) {
    if (options.scene) NeedsForItself(options.scene);
    pages.Add(page, {options, std::move(make), nullptr});
}

UIPartsBase* PagedScreenBase::FindPage(int page) const {
    const Entry* found = pages.Find(page);
    return found ? found->parts.get() : nullptr;
}

void PagedScreenBase::MakePages() {
    for (auto& [number, page] : pages) {
        auto* scene = page.options.scene ? Global::sceneController().FindSceneBase<UISceneBase>(page.options.scene) : this;
        // A page whose scene is not found stays unmade, and each later `Go` tries it again.
        if (page.parts || !scene) continue;
        page.parts = page.make(*scene);
        page.parts->Initialize();
    }
}

// --- From page to page

void PagedScreenBase::ChangeState(int page) {
    // Only the last page asked for is kept while waiting.
    if (!HasWhatItNeeds() || !IsInitialized()) wanted = page;
    else Go(page);
}

void PagedScreenBase::Go(int page) {
    wanted.reset();
    MakePages();
    const Entry* next = pages.Find(page);
    if (!next) return;
    if (!next->parts) return TransitionController::ShowNotAvailable();
    if (next->options.isOver) {
        // Asked for again, a page moves to the top instead of standing there twice: {3, 4} becomes
        // {4, 3} for 3.
        std::erase(over, page);
        over.push_back(page);
        next->parts->Open();
        return;
    }
    if (isOpen && page == current) return;
    // With page 1 skipped by back, going 0, 1, 2 leaves {0} in the history, so back from 2 leads
    // to 0.
    if (const Entry* last = isOpen ? pages.Find(current) : nullptr; last && !last->options.isSkippedByBack) history.push_back(current);
    if (next->options.isRoot) history.clear();
    Leave(page);
}

void PagedScreenBase::Leave(int page) {
    // The stack is emptied before the pages close, so whatever their closing calls finds none laid
    // over.
    for (int one : std::exchange(over, {})) pages.Find(one)->parts->Close();
    const int last = std::exchange(current, page);
    const bool hadOne = std::exchange(isOpen, true);
    // A copy shares ownership of the parts, which keeps them alive through the calls below.
    const Entry next = *pages.Find(page);
    for (const auto& [number, other] : pages) {
        if (number == page || !other.parts) continue;
        if (!other.options.staysBelow) {
            if (hadOne && number == last) other.parts->Close();
        } else if (next.options.coversAll) {
            other.parts->Close();
        } else if (hadOne) {
            // Brings back what a page with `coversAll` had closed. On the first change nothing is
            // opened this way, only the page itself.
            other.parts->Open();
        }
    }
    next.parts->Open();
    OnPageChanged();
}

void PagedScreenBase::Back() {
    if (!over.empty()) {
        const int last = over.back();
        over.pop_back();
        return pages.Find(last)->parts->Close();
    }
    if (history.empty()) return LeaveScreen();
    const int before = history.back();
    history.pop_back();
    // Not through `Go`, which would put the page being left into the history and make back swing
    // between two pages.
    Leave(before);
}

void PagedScreenBase::OnBackEvent() {
    if (!isOpen) return;
    auto* page = dynamic_cast<IBackButton*>(FindPage(over.empty() ? current : over.back()));
    // A page that takes the key has to call `Back` itself if it wants to be left.
    if (page) page->OnBackEvent();
    else Back();
}

// --- Its life

void PagedScreenBase::OnUpdate() {
    if (wanted && HasWhatItNeeds()) Go(*wanted);
    const float deltaTime = GetWorld().deltaTime;
    for (const auto& [number, page] : pages)
        if (const auto parts = page.parts; parts && !parts->IsHideAnimationEnd()) parts->Update(deltaTime);
}

void PagedScreenBase::OnRelease() {
    for (const auto& [number, page] : pages)
        if (page.parts) page.parts->Release();
}

template <class Action>
void PagedScreenBase::ForScenes(Action&& action) const {
    for (const auto& [number, page] : pages)
        if (page.options.scene)
            if (auto* scene = Global::sceneController().FindSceneBase<UISceneBase>(page.options.scene)) action(*scene);
}

void PagedScreenBase::SetContentActive(bool isActive) {
    SetCovered(!isActive);
    // Pages may have their elements in scenes of their own, which must be covered along with this
    // one.
    ForScenes([&](UISceneBase& scene) { scene.SetCovered(!isActive); });
}

bool PagedScreenBase::RequestOpenDetail(std::function<void()> openDetail) {
    SetContentActive(false);
    openDetail();
    return true;
}

void PagedScreenBase::ClosedDetail() { SetContentActive(true); }

}  // namespace Orvane
