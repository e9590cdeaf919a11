/*
 * Keeps one invoker for each table row after the first and runs the open one. A page change calls
 * Finish on the page left and Initialize on the page entered; an index past the last page means
 * the story is over.
 */
#include "story/ScenarioClient.h"

#include "story/ScenarioBranch.h"
#include "story/ScenarioSceneScript.h"
#include "tables/StoryTable.h"

namespace Orvane {

void ScenarioClient::Setup(const StoryTable& editor) {
    Release();
    pages.reserve(editor.GetSize());
    // Each page keeps a reference to its row, so the rows must outlive the pages.
    for (uint32_t row = 1; row < editor.GetSize(); ++row) pages.emplace_back(parent, *editor.Find(row));
}

void ScenarioClient::Release() {
    pages.clear();
    currentPageIndex = 0;
}

void ScenarioClient::Update(float deltaTime) {
    if (ScenarioInvoker* page = GetPage()) page->Update(deltaTime);
}

ScenarioInvoker* ScenarioClient::GetPage() { return IsComplete() ? nullptr : &pages[currentPageIndex]; }

void ScenarioClient::NextPage() {
    ScenarioInvoker* page = GetPage();
    if (!page) return;
    page->Finish();
    // The override is taken out as it is read, so a page that is visited again goes on to its
    // neighbour unless it is set anew.
    const int next = std::exchange(page->nextIndex, ScenarioInvoker::DefaultNextIndex);
    currentPageIndex = next == ScenarioInvoker::DefaultNextIndex ? currentPageIndex + 1 : size_t(next);
    if (ScenarioInvoker* entered = GetPage()) entered->Initialize();
}

void ScenarioClient::SetNextPage(int index, int transitionPage) {
    if (size_t(index) < pages.size()) pages[size_t(index)].nextIndex = transitionPage;
}

bool ScenarioClient::SkipPage() {
    if (IsComplete()) return false;
    const auto stop =
        std::find_if(pages.begin() + std::ptrdiff_t(currentPageIndex) + 1, pages.end(), [](const auto& page) { return page.skipCancel; });
    if (stop == pages.end()) return false;
    // The pages in between are passed over with neither Finish nor Initialize.
    pages[currentPageIndex].Finish();
    parent.branch->Close();  // nobody answers it any more
    currentPageIndex = size_t(stop - pages.begin());
    stop->Initialize();
    return true;
}

}  // namespace Orvane
