// The pages of a story, and the one that is open.
#pragma once

#include "story/ScenarioInvoker.h"

namespace Orvane {

class StoryTable;

class ScenarioClient {
public:
    explicit ScenarioClient(ScenarioSceneScript& parent) : parent(parent) {}

    void Setup(const StoryTable& editor);  // its first row is no page
    void Release();
    void Update(float deltaTime);
    ScenarioInvoker* GetPage();  // none: the story is complete
    bool IsComplete() const { return currentPageIndex >= pages.size(); }

    void NextPage();
    void SetNextPage(int index, int transitionPage);  // what follows a page, for once
    void ForcedTermination() { currentPageIndex = pages.size(); }
    bool SkipPage();  // to the next one that ends skipping; false: there is none

private:
    ScenarioSceneScript& parent;
    std::vector<ScenarioInvoker> pages;
    size_t currentPageIndex = 0;
};

}  // namespace Orvane
