// The first hour as a newcomer lives it, who touches whatever stands out and expects an answer each time.
#include "FollowPointer.h"
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleUI.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/Event.h"
#include "scenes/FriendSelect.h"
#include "scenes/Quest.h"
#include "scenes/Result.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {

class FirstHour : public testing::Test {
protected:
    static bool IsSeen(uint64_t element, int copy = Play::Original) {
        auto& elements = UIElementGlobalManager::Instance();
        const UIElementObject object = copy == Play::Original ? elements.GetElement(element) : elements.GetDuplicateElement(element, copy);
        return object && object.GetSceneObject()->IsActive();
    }

    // A thumb, wherever it comes down.
    void Touch(Vector2 place) {
        Input& input = GetInput(play.client->world);
        input.FingerDown(0, place);
        play.Frames(3);
        input.FingerUp(0, place);
        play.Frame();
    }

    // What stands out, by its words or its place. Answers with nothing while there is only to watch.
    std::string TouchWhatStandsOut() {
        const Vector2 size = GetScreen(play.client->world).size;
        if (play.Shows("Touch!")) return FollowPointer(play), "the pointer";
        if (IsSeen(UIElement::Event::Btn_UIEventMain_BtnToushScreen)) return Touch({size.x / 2, size.y - 90}), "the words of a story";
        if (IsSeen(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE)) return play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE), "the orange button";
        if (Global::sceneController().FindSceneBase(SCENES::Result)) {
            using namespace UIElement::Result;
            for (uint64_t next : {Btn_BtnReBattleset_BtnNEXT, Btn_BtnRescueset_BtnNEXT, Btn_BtnNEXT_Btnpos, Btn_uiResultBootyList01_BtnNEXT})
                if (IsSeen(next)) return play.Tap(next), "Next";
            return Touch({size.x / 2, size.y - 60}), "the spoils";
        }
        for (const char* words : {"Next", "OK", "Close"})
            if (play.Shows(words) && play.Tap(words)) return words;
        switch (Global::sceneController().currentSceneId) {
            case SCENES::Home: return play.Tap(UIElement::CommonGlobalMenu::Btn_Quest_Button), "QUEST";
            case SCENES::Quest:
                if (!IsSeen(UIElement::Quest::Canvas_uiQuest01)) return play.Tap("The Night Traveller"), "a chapter";
                return play.Tap(UIElement::Quest::Btn_Content_uiQuestPanelset, 0), "a quest";
            case SCENES::FriendSelect: return play.Tap(UIElement::FriendSelect::Btn_uiquestfriend01_FriendPanelSet, 0), "a helper";
            case SCENES::Battle: return "";
            default: return Touch({size.x / 2, size.y - 60}), "the screen";
        }
    }

    static bool HasCleared(uint32_t quest) { return QuestUtility::IsClearedQuest(quest); }

    Play play;
};

}  // namespace

TEST_F(FirstHour, LeadsToTheThirdQuest) {
    play.ComeHomeAsNewcomer();
    using enum Data::LocalSaveKey;
    for (Data::LocalSaveKey key : {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsFastMode_Quest}) Data::LocalSave::SetBool(key, true);
    constexpr uint32_t Third = 12010300;
    std::string before, done;
    int unanswered = 0;
    for (int touches = 0; touches < 400 && !HasCleared(Third); ++touches) {
        play.Until([] { return EventSystemController::Instance().Enabled(); });
        play.Wait(1.2f);
        play.Until([this] { return play.Screen() != "(nothing)\n"; });  // something is on its way
        const std::string screen = play.Screen();
        unanswered = screen == before ? unanswered + 1 : 0;
        EXPECT_LT(unanswered, 3) << "No answer to" << done << "\n" << screen;
        if (unanswered >= 3) break;
        if (Global::sceneController().currentSceneId != SCENES::Battle) play.Picture("hour-" + std::to_string(1000 + touches).substr(1));
        const std::string touched = TouchWhatStandsOut();
        done += "\n" + std::to_string(touches) + " " + touched;
        before = touched.empty() ? "" : screen;
    }
    EXPECT_TRUE(HasCleared(Third)) << done << "\n" << play.Screen();
    if (std::getenv("ORVANE_PICTURES")) std::cout << done << "\n";
}

}  // namespace Orvane
