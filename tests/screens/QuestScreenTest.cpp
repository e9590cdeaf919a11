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

    // As if these had been cleared: the server lists them so, and what they open.
    void Clear(const std::vector<uint32_t>& quests, const std::vector<int32_t>& releases = {}) {
        for (int32_t release : releases) GlobalData::Instance().release_id_list.push_back(release);
        std::string list;
        for (const QUEST& quest : Accessor::Quest) {
            const bool isCleared = std::ranges::count(quests, quest.uid) > 0;
            const bool isOpen = std::ranges::all_of(quest.releaseFlg, [&](uint32_t id) { return id == 0 || std::ranges::count(quests, id) > 0; });
            const uint32_t state = isCleared ? Status::StatusClear : isOpen ? Status::StatusNew : Status::StatusLock;
            list += (list.empty() ? "" : ",") + JsonMapper::ToJson(NwoQuestInfo{.quest_id = int32_t(quest.uid), .state = int32_t(state)});
        }
        std::string events;
        for (const SPECIALQUEST& event : Accessor::SpecialQuest)
            events += (events.empty() ? "" : ",") + JsonMapper::ToJson(NwoSpecialQuestInfo{
                                                        .event_id = event.uid, .is_held_event = true, .end_date = Clock::UnixSeconds() + 80000 * int64_t(1 + event.uid % 5)});
        const std::string reply = R"({"result_code":"0","replace":{"quest_list":[)" + list + R"(],"special_quest_list":[)" + events + "]}}";
        play.server.interrupt = [reply](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            if (path != "/api/quest/getlist") return std::nullopt;
            return std::pair(200, reply);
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

TEST_F(QuestScreen, LeadsOverAMapToABattle) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2, 11010200, 11010300}, {14, 15, 6, 5});
    Open();
    play.Picture("quest-main");
    play.Tap("The Wall at the Gap");
    play.Wait(2);
    play.Picture("quest-map");
}

TEST_F(QuestScreen, LeadsToAQuest) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2});
    Open();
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
