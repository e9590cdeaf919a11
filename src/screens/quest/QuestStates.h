// The states of the quest screen. Where it leads from each:
//
//     tabs:  a story, an event or a place to explore -> its map, or its list; a kind of quests -> its list
//     map:   moved to -> a point -> the list of its quests; after a won quest, first what that has opened
//     list:  a quest -> away; the back key -> the map, or the tab
#pragma once

#include "screens/quest/QuestSceneScript.h"

namespace Orvane {

class QuestState : public UIStateBase {
public:
    explicit QuestState(QuestSceneScript& quest) : UIStateBase(quest), quest(quest) {}

protected:
    using State = QuestSceneScript::State;
    using Parts = QuestSceneScript::Parts;
    using QuestType = QuestSceneScript::QuestType;

    QuestSceneScript& quest;  // owns it
};

// Each group stands in a source of its own; none for a state of another group.
using QuestStatePointer = std::shared_ptr<QuestState>;
QuestStatePointer MakeQuestTopState(QuestSceneScript& quest, QuestSceneScript::State state);
QuestStatePointer MakeQuestMapState(QuestSceneScript& quest, QuestSceneScript::State state);
QuestStatePointer MakeQuestListState(QuestSceneScript& quest, QuestSceneScript::State state);
QuestStatePointer MakeQuestBiographyState(QuestSceneScript& quest, QuestSceneScript::State state);
QuestStatePointer MakeQuestTowerState(QuestSceneScript& quest, QuestSceneScript::State state);

}  // namespace Orvane
