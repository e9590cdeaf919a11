// The lists of quests, but for those of towers and biographies. What was set up before they begin they only show.
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestStates.h"

namespace Orvane {
namespace {

// One class serves several states: the state given at construction decides what OnBegin sets up
// and where the back button leads.
class QuestStateList : public QuestState {
public:
    QuestStateList(QuestSceneScript& quest, State state) : QuestState(quest), state(state) {}

    void OnBegin() override {
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(state);
        if (state == State::MainQuestList) quest.questList->Setup(quest.selectedQuestType);
        if (state == State::StoryQuestListWithoutMap) quest.questList->Setup(quest.selectedQuestType, quest.GetSelectedChapterId(), false);
        // Only the map is set up here. The list beside it was filled when the player chose a
        // point, before this state began.
        if (state == State::StoryQuestList) quest.areaMap->SetupViewStory(quest.GetSelectedChapterId(), false);
    }

    void OnBackEvent() override {
        if (IsOnMap()) return quest.ChangeState(State::AreaMapPointSelect, {Parts::AreaMap});
        constexpr QuestType OfEvents[] = {QuestType::Daily, QuestType::Special, QuestType::Material, QuestType::Bond};
        // Lists of these four types return to the top of events, the others off the map to the
        // main top.
        const bool isOfEvents = std::ranges::count(OfEvents, quest.selectedQuestType) > 0;
        quest.ChangeState(isOfEvents ? State::TopEvent : State::TopMain, {Parts::WorldMap});
    }

private:
    bool IsOnMap() const { return state == State::StoryQuestList || state == State::ExploreQuestList; }

    const State state;
};

}  // namespace

QuestStatePointer MakeQuestListState(QuestSceneScript& quest, QuestSceneScript::State state) {
    using enum QuestSceneScript::State;
    // A comparison of ranges, so the list states must stay side by side in the enumeration. A
    // state inserted between them would be taken for a list.
    const bool isMine = state >= StoryQuestList && state <= ExploreQuestList;
    return isMine ? std::make_shared<QuestStateList>(quest, state) : nullptr;
}

}  // namespace Orvane
