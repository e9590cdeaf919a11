// When pages may end, and where the story goes on.
#include "data/MessageManager.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioBackGround.h"
#include "story/ScenarioBranch.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioCommands.h"
#include "story/ScenarioMessage.h"
#include "story/ScenarioMessageLog.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioScreenParts.h"
#include "story/ScenarioSound.h"

namespace Orvane::ScenarioCommands {
namespace {

// The pointers lead into the page's own row, and their order is that of the answers handed to the
// choice window. So a position in this list, not in `row.branch`, is what `selectedIndex` and
// `isBranchSelected` count by.
std::vector<const SCENARIOEDITORBASE_BRANCH*> GetBranches(const ScenarioInvoker& page) {
    std::vector<const SCENARIOEDITORBASE_BRANCH*> branches;
    for (const SCENARIOEDITORBASE_BRANCH& branch : page.row.branch)
        if (branch.start != 0) branches.push_back(&branch);
    return branches;
}

std::string GetAnswer(const SCENARIOEDITORBASE_BRANCH& branch) { return MessageManager::GetMessage(branch.msgId, MessageType::Scenario); }

}  // namespace

// From milliseconds to seconds: 1500 gives 1.5, and a negative number counts as no hold.
const ScenarioCommand Hold{
    .execute = [](ScenarioInvoker& page, int milliSeconds) { page.holdTime = float(std::max(milliSeconds, 0)) / 1000; },
};

const ScenarioCommand WaitPageFeed{
    .isComplete =
        [](const ScenarioInvoker& page, int) {
            const ScenarioSceneScript& scene = page.controller;
            return !page.isHolding && !scene.messagePlayer->IsPlaying() && !scene.actorController->IsPlaying() &&
                   !scene.backGround->IsPlaying() && scene.systemUI->animation.IsFinish(0);
        },
    .completed =
        [](ScenarioInvoker& page, int) {
            // The icon asks for a touch, so it stays away where the page turns without one, and
            // where answers are to be chosen instead.
            const bool turnsByItself = page.IsAutoPageFeed() || page.controller.messagePlayer->fastMode;
            if (!turnsByItself && GetBranches(page).empty()) page.controller.systemUI->SetActivePageFeedIcon(true);
        },
    .finish = [](ScenarioInvoker& page, int) { page.controller.systemUI->SetActivePageFeedIcon(false); },
};

// The pages of all answers lie one after another; each way ends at its last page and goes on where they join.
const ScenarioCommand Branch{
    .execute =
        [](ScenarioInvoker& page, int) {
            std::vector<std::string> answers;
            for (const SCENARIOEDITORBASE_BRANCH* branch : GetBranches(page)) answers.push_back(GetAnswer(*branch));
            // A page without answers leaves fast mode on and the choice closed.
            if (answers.empty()) return;
            page.controller.messagePlayer->fastMode = false;
            page.controller.branch->Open(answers);
        },
    .isComplete = [](const ScenarioInvoker& page, int) { return !page.controller.branch->IsActive(); },
    .completed =
        [](ScenarioInvoker& page, int) {
            const auto branches = GetBranches(page);
            // A negative index becomes a huge number here, so the one check below catches it as
            // well as an empty list.
            const auto selected = size_t(page.controller.branch->selectedIndex);
            if (selected >= branches.size()) return;
            const SCENARIOEDITORBASE_BRANCH& branch = *branches[selected];
            // An answer is logged the first time only; the flag stays set for this page.
            if (!std::exchange(page.isBranchSelected[selected], true))
                page.controller.messageLog->AddLog({ScenarioLogData::LogType::Branch, GetAnswer(branch)});
        // Records are counted from 1 on, pages from 0; the first page follows no branch.
            const uint32_t joined = branch.next > 1 ? branch.next - 1 : branches.back()->end;
            // For answers with records 5 to 7 and 8 to 10, the first one chosen and no `next`: the
            // story goes to page 4, and after page 6 to page 10, which is record 11, just behind
            // the last answer. With `next` 12 it would be page 11. Both targets must be set before
            // `NextPage` uses them.
            page.nextIndex = int(branch.start) - 1;
            page.controller.client->SetNextPage(int(branch.end) - 1, int(joined));
            page.controller.client->NextPage();
        },
};

// The page turns without a touch, but not before the voice has ended.
const ScenarioCommand AutoSkip{
    .isComplete = [](const ScenarioInvoker& page, int) { return !page.controller.soundPlayer->IsPlaying(ScenarioSound::Category::Voice); },
    .completed = [](ScenarioInvoker& page, int) { page.controller.client->NextPage(); },
};

}  // namespace Orvane::ScenarioCommands
