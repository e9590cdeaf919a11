// The commands of the table `Tutorial`, as tasks that run one after another. Each is a function in a table of kinds: most
// act once, the others are flows that end when the player, a screen or the server is ready.
#pragma once

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/Steps.h"
#include "core/TaskManager.h"
#include "core/TransitionController.h"
#include "data/TutorialSystemManager.h"

namespace Orvane::Tutorial {

class TaskBase;

struct TaskKind {
    uint32_t command = 0;        // of the row
    std::string_view name{};     // of its input lock
    uint32_t carries = 0;        // the command that says whether the player may touch the screen meanwhile
    bool locksInput = false;     // from its beginning; else only while its own flow does so
    void (*act)(TaskBase& task) = nullptr;
    Steps (*run)(TaskBase* task) = nullptr;
    bool isCancelable = true;
};
const TaskKind* FindTaskKind(uint32_t command);  // none: no such command

class TaskBase : public Task<TutorialSystemManager>, public std::enable_shared_from_this<TaskBase> {
public:
    // Consecutive rows that change factors are one task.
    struct Row {
        uint32_t command = 0, controlId = 0;
        float startDelay = 0;
        uint32_t progressType = 0;
        std::vector<Row> group{};
    };
    TaskBase(TutorialSystemManager& owner, const TaskKind& kind, Row row) : Task(&owner), kind(kind), row(std::move(row)) {}

    bool isCancelable() const override { return kind.isCancelable; }
    void Initialize() override;
    bool Execute() override;
    void Free() override;

    TutorialSystemManager& manager() const { return *owner; }
    uint32_t parameter() const { return row.controlId; }
    Owner AsOwner() const { return Owner(shared_from_this()); }
    void SetFixedLock(bool isLocked);  // keeps the player from everything, also through a change of the screen
    void SetLock(bool isLocked);

    const TaskKind& kind;
    const Row row;

private:
    Steps flow;
    std::shared_ptr<void> fixedLock, lock;
    bool isRunning = false, isInside = false;
};

class TutorialTaskManager : public TaskManager<TutorialSystemManager, TaskBase> {
public:
    explicit TutorialTaskManager(TutorialSystemManager& owner) : owner(owner) {}

    void Startup();  // reads the table anew
    void StartPhase(uint32_t phaseId);
    bool HasTasks(uint32_t phaseId) const;  // false: this player has nothing to learn there
    void Execute() override;
    void FinishedAllTask() override { owner.FinishedAllTask(); }
    void Reset();

private:
    const std::vector<TaskBase::Row>& GetRows(uint32_t phaseId) const;
    TutorialSystemManager& owner;
    std::map<uint32_t, std::vector<TaskBase::Row>> rowsOfPhase;
    bool isUpdating = false;
};

// Asks the player something over the present screen. The one that asks leaves by itself when it has its answer.
template <class Screen>
Steps AskPlayer(uint32_t sceneId) {
    Word isThere, isAnswered;
    Global::sceneController().LoadSceneAdditive(sceneId, Owner::Nobody(), isThere);
    co_yield isThere;
    auto* screen = Global::sceneController().FindSceneBase<Screen>(sceneId);
    if (!screen) co_return;
    screen->AddFinishedCallback(isAnswered);
    Global::transitionController().FadeIn({}, true);
    co_yield isAnswered;
}

}  // namespace Orvane::Tutorial
