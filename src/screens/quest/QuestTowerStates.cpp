// A tower: the way there, and the list of its floors. What the last climb has earned is shown first.
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/QuestList.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestStates.h"
#include "screens/quest/QuestTower.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

// Both states ask for the same scenes, so the list finds them already there when the way to it
// ends.
const std::vector<uint32_t> SubScenes{SCENES::QuestTower, SCENES::RemunerationDialog, SCENES::IconSet};

// Passes straight on: as soon as it runs it changes to the list with the tower's background, and
// until then it answers true to every touch.
class QuestStateMoveToTower : public QuestState {
public:
    explicit QuestStateMoveToTower(QuestSceneScript& quest) : QuestState(quest) { requiredSubSceneIds = SubScenes; }
    void OnStartRunning() override { quest.ChangeState(State::TowerQuestList, {Parts::TowerBackground}); }
    bool OnUIEvent(UIEvent&) override { return true; }
};

// Fills the tower's parts on entry, then waits in Update for the moment when the earned rewards
// can be shown.
class QuestStateTowerQuestList : public QuestState {
public:
    explicit QuestStateTowerQuestList(QuestSceneScript& quest) : QuestState(quest) { requiredSubSceneIds = SubScenes; }

    void OnBegin() override {
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(State::TowerQuestList);
        if (auto* scene = Global::sceneController().FindSceneBase<QuestTowerSceneScript>(SCENES::QuestTower))
            scene->towerSubParts->Setup(quest.selectedEventId);
    }

    void Update(float) override {
        Data::QuestList* quests = Global::questList();
        // Checked on each update because the entrance must have ended first. The set holds the
        // events whose dialog is still due.
        if (!quest.AfterInEvent || isOpened || !quests || !quests->isShownTowerRemunerationDialogNext.contains(quest.selectedEventId))
            return;
        isOpened = true;
        if (const NwoTowerInfo* tower = quests->GetTowerEventInfo(quest.selectedEventId))
            RemunerationDialogSceneScript::OpenTowerRemunerationDialog(*tower);
        // Erased even when no tower was found, so the next visit does not ask again.
        quests->isShownTowerRemunerationDialogNext.erase(quest.selectedEventId);
    }

    // True only while the dialog is open. Going back is barred for the same time, and during the
    // entrance.
    bool OnUIEvent(UIEvent&) override { return RemunerationDialogSceneScript::isOpenDialog(); }
    void OnBackEvent() override {
        if (quest.AfterInEvent && !RemunerationDialogSceneScript::isOpenDialog()) quest.ChangeState(State::TopEvent, {Parts::WorldMap});
    }

private:
    bool isOpened = false;
};

}  // namespace

// Null means that the state is not one of the tower's.
QuestStatePointer MakeQuestTowerState(QuestSceneScript& quest, QuestSceneScript::State state) {
    if (state == QuestSceneScript::State::MoveToTowerQuestList) return std::make_shared<QuestStateMoveToTower>(quest);
    if (state == QuestSceneScript::State::TowerQuestList) return std::make_shared<QuestStateTowerQuestList>(quest);
    return nullptr;
}

}  // namespace Orvane
