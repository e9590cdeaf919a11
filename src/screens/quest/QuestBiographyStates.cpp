// The biographies: the list of those who have one, and the quests of one of them.
#include "engine/Log.h"
#include "screens/quest/QuestStates.h"

namespace Orvane {
namespace {

class QuestStateBiography : public QuestState {
public:
    QuestStateBiography(QuestSceneScript& quest, State state) : QuestState(quest), state(state) {}
    void OnBegin() override {
        Pending("shows the biographies");
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(state);
    }
    void OnBackEvent() override {
        if (state == State::TopBiography) quest.GoHome();
        else quest.ChangeState(State::TopBiography);
    }

private:
    const State state;
};

}  // namespace

QuestStatePointer MakeQuestBiographyState(QuestSceneScript& quest, QuestSceneScript::State state) {
    using enum QuestSceneScript::State;
    return state == TopBiography || state == BiographyQuestList ? std::make_shared<QuestStateBiography>(quest, state) : nullptr;
}

}  // namespace Orvane
