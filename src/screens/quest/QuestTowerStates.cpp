// A tower: the way there, and the list of its floors.
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestStates.h"

namespace Orvane {
namespace {

class QuestStateMoveToTower : public QuestState {
public:
    using QuestState::QuestState;
    void OnStartRunning() override { quest.ChangeState(State::TowerQuestList, {Parts::TowerBackground}); }
    bool OnUIEvent(UIEvent&) override { return true; }
};

class QuestStateTowerQuestList : public QuestState {
public:
    using QuestState::QuestState;
    void OnBegin() override {
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(State::TowerQuestList);
    }
    void OnBackEvent() override { quest.ChangeState(State::TopEvent, {Parts::WorldMap}); }
};

}  // namespace

QuestStatePointer MakeQuestTowerState(QuestSceneScript& quest, QuestSceneScript::State state) {
    if (state == QuestSceneScript::State::MoveToTowerQuestList) return std::make_shared<QuestStateMoveToTower>(quest);
    if (state == QuestSceneScript::State::TowerQuestList) return std::make_shared<QuestStateTowerQuestList>(quest);
    return nullptr;
}

}  // namespace Orvane
