// From the home screen to a quest.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/QuestList.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/api/Quest.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::Quest;
using State = QuestSceneScript::State;
using Status = QUESTENUMERATION;

namespace {

struct QuestScreen : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    std::map<uint32_t, int32_t> states{{12010100, 4}, {12010200, 4}};  // others are new

    void SetUp() override {
        play.ComeHome();
        play.server.interrupt = [this](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            if (path == "/api/quest/checkchapter") return std::pair(200, std::string(R"({"result_code":"0"})"));
            if (path != "/api/quest/getlist") return std::nullopt;
            std::string quests, events;
            for (const QUEST& quest : Accessor::Quest)
                quests += (quests.empty() ? "" : ",") + JsonMapper::ToJson(NwoQuestInfo{.quest_id = int32_t(quest.uid), .state = states.contains(quest.uid) ? states[quest.uid] : 2});
            for (const SPECIALQUEST& event : Accessor::SpecialQuest)
                events += (events.empty() ? "" : ",") + JsonMapper::ToJson(NwoSpecialQuestInfo{.event_id = event.uid, .is_held_event = true, .end_date = Clock::UnixSeconds() + 86400 * int64_t(event.uid % 5)});
            return std::pair(200, R"({"result_code":"0","replace":{"quest_list":[)" + quests + R"(],"special_quest_list":[)" + events + "]}}");
        };
    }
    QuestSceneScript& Quest() { return *Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest); }
    void Open() {
        play.Tap("QUEST");
        play.IsAt(SCENES::Quest);
        play.Wait(0.5f);
    }
};

}  // namespace

TEST_F(QuestScreen, LeadsToAQuest) {
    Open();
    play.Picture("quest-main");
    play.Tap("Event");
    play.Sees("Daily Quests");
    play.Wait(0.5f);
    play.Picture("quest-event");
    play.Tap("Daily Quests");
    play.Wait(1);
    play.Picture("quest-daily");
    play.Back();
    play.Wait(1);
    play.Tap("Main");
    play.Wait(0.5f);
    play.Tap("The Night Traveller");
    play.Wait(1);
    play.Picture("quest-story");
}
