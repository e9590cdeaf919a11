// The first hour as a newcomer lives it, who touches whatever stands out and expects an answer each time.
#include "FollowPointer.h"
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "data/TutorialSystemManager.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "sample/Game.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/EditPartyTopSubScene.h"
#include "scenes/Event.h"
#include "scenes/FriendSelect.h"
#include "scenes/Quest.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {

// Plays a newcomer by rule: Look waits until the screen takes touches, TouchWhatStandsOut does the
// first thing that applies and names it, and the long tests repeat this until a goal or a limit of
// touches is reached.
class FirstHour : public testing::Test {
protected:
    FirstHour() {  // with the server as players have it
        play.server.beginning = Sample::Server::Beginning::Tutorial;
        play.server.announcesMissions = true;
        play.server.Change([](Sample::Game& game) { game.isLively = true; });
    }

    static bool IsSeen(uint64_t element, int copy = Play::Original) {
        // An element that cannot be found counts as not seen, so this may be asked before its
        // scene is there.
        auto& elements = UIElementGlobalManager::Instance();
        const UIElementObject object = copy == Play::Original ? elements.GetElement(element) : elements.GetDuplicateElement(element, copy);
        return object && object.GetSceneObject()->IsActive();
    }

    // The first who is not dim: some look like members of the party. Each hour others stand there.
    static int FindHelper() {
        // A place without a helper is not dim, which ends the search: if places 0 and 1 are dim
        // and there is no third, the answer is 2.
        auto isDim = [](int place) {
            const UIElementObject helper =
                UIElementGlobalManager::Instance().GetDuplicateElement(UIElement::FriendSelect::Btn_uiquestfriend01_FriendPanelSet, place);
            return helper && !helper.GetSceneObject()->Get<Button>()->IsInteractable();
        };
        int place = 0;
        while (isDim(place)) ++place;
        return place;
    }

    // A thumb, wherever it comes down.
    void Touch(Vector2 place) {
        Input& input = GetInput(play.client->world);
        // The finger stays down for three frames, and one more frame after the release lets it
        // take effect before the caller looks.
        input.FingerDown(0, place);
        play.Frames(3);
        input.FingerUp(0, place);
        play.Frame();
    }

    // The way on, where a finger reaches it.
    std::optional<Vector2> FindOrangeButton() {
        std::optional<Vector2> found;
        // The search does not stop at a match, so of several such buttons the last one found wins.
        for (const Canvas* canvas : GetCanvases(play.client->world)) FindOrangeButton(*canvas->GetSceneObject(), found);
        return found;
    }
    void FindOrangeButton(SceneObject& object, std::optional<Vector2>& found) {
        // An inactive object ends the search for its whole branch, children included.
        if (!object.IsActive()) return;
        const auto* image = object.Get<Image>();
        const auto* button = object.Get<Selectable>();
        // The button is known by the name of its picture. The null checks have to come before that
        // name is read.
        if (button && button->IsInteractable() && image && image->sprite &&
            image->sprite->name.find("button/decide") != std::string::npos) {
            const Vector2 middle(object.GetWorldMatrix().TransformPoint(object.GetRect().Center()));
            // What lies under the finger may be a part of the button, such as its label, so the
            // parents are climbed until the button itself appears. If something else covers it,
            // the climb ends at null and the button does not count.
            const SceneObject* under = FindUnder(play.client->world, middle);
            while (under && under != &object) under = under->GetParent();
            if (under) found = middle;
        }
        for (SceneObject* child : object.GetChildren()) FindOrangeButton(*child, found);
    }

    // No dialog lies over it.
    bool IsAtRest(uint32_t screen) {
        const auto isShown = [this](const char* button) { return play.Shows(button); };
        // The scene's id alone does not tell whether a dialog lies over it, hence the look for
        // buttons that dialogs show.
        return Global::sceneController().currentSceneId == screen &&
               std::ranges::none_of(std::array{"Confirm", "BtnCLOSURE", "BtnNextPage", "BtnRDecide"}, isShown);
    }

    // Until there is something to touch.
    void Look() {
        // A wait that runs out is no failure here: the touch follows anyway, and a screen that
        // stays the same is counted by the test.
        play.Until([] { return EventSystemController::Instance().Enabled(); });
        play.Wait(1.2f);
        play.Until([this] { return play.Screen() != "(nothing)\n"; });  // something is on its way
    }

    // What stands out, by its words or its place. Answers with nothing while there is only to watch.
    std::string TouchWhatStandsOut() {
        const Vector2 size = GetScreen(play.client->world).size;
        // The order of these rules decides. The pointer goes before everything else, and the two
        // party screens are left before an orange button is looked for, so one that they show at
        // rest is not pressed. The comma acts first and then returns the word behind it.
        if (play.Shows("Tap!")) return FollowPointer(play), "the pointer";
        if (IsAtRest(SCENES::EditParty) || IsAtRest(SCENES::CharacterCustomize)) return play.Back(), "back";
        if (std::optional<Vector2> button = FindOrangeButton()) return Touch(*button), "the orange button";
        if (play.Shows("\"Close\"")) return play.Tap("Close"), "Close";
        if (IsSeen(UIElement::Event::Btn_UIEventMain_BtnToushScreen)) return Touch({size.x / 2, size.y - 90}), "the words of a story";
        if (Global::sceneController().FindSceneBase(SCENES::Result)) return Touch({size.x / 2, size.y - 60}), "the spoils";
        switch (Global::sceneController().currentSceneId) {
            case SCENES::Home: return play.Tap(UIElement::CommonGlobalMenu::Btn_Quest_Button), "QUEST";
            case SCENES::Quest:
                if (!IsSeen(UIElement::Quest::Canvas_uiQuest01)) return play.Tap("The Night Traveller"), "a chapter";
                return play.Tap(UIElement::Quest::Btn_Content_uiQuestPanelset, 0), "a quest";
            case SCENES::FriendSelect: {
                const int helper = FindHelper();
                constexpr int Shown = 2;
                constexpr float Step = 122;
                // Places 0 and 1 need no drag. Farther ones are brought nearer by 122 for each
                // row: place 2 by 122, place 3 by 244.
                if (helper >= Shown)
                    play.Drag(UIElement::FriendSelect::Btn_uiquestfriend01_FriendPanelSet, {0, Step * float(helper - 1)}, 1);
                return play.Tap(UIElement::FriendSelect::Btn_uiquestfriend01_FriendPanelSet, helper), "a helper";
            }
            // An empty answer means that nothing was touched, so the test does not count the next
            // look as unanswered.
            case SCENES::Battle: return "";
            case SCENES::QuestMorvaMemberSelect: return play.Shows("\"Auto\"") ? (play.Tap("Auto"), "Auto") : "";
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
    // The variable only has to be set; its value does not matter.
    const bool isForPictures = std::getenv("ORVANE_PICTURES");  // of every turn; else the computer chooses
    for (Data::LocalSaveKey key : {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsFastMode_Quest})
        Data::LocalSave::SetBool(key, !isForPictures);
    const bool isLong = std::getenv("ORVANE_EVENING");  // three evenings, to the first Morva
    const uint32_t last = isLong ? uint32_t(QUEST::EP2First6) : 12010300u;
    std::string before, done;
    int unanswered = 0;
    for (int touches = 0; touches < (isLong ? 3000 : 400) && !HasCleared(last); ++touches) {
        Look();
        const std::string screen = play.Screen();
        // Counts the touches in a row that left the screen's text as it was. After a turn of mere
        // watching, before is empty and matches no screen, so a long battle sets the count back to
        // 0.
        unanswered = screen == before ? unanswered + 1 : 0;
        EXPECT_LT(unanswered, 3) << "No answer to" << done << "\n" << screen;
        // Stops at the third, so that the failure is told once and not again for the touches that
        // remain.
        if (unanswered >= 3) break;
        // The detour over 1000 pads the number with zeros: touch 7 becomes 1007 and then hour-007.
        play.Picture("hour-" + std::to_string(1000 + touches).substr(1));
        const std::string touched = TouchWhatStandsOut();
        done += "\n" + std::to_string(touches) + " " + touched;
        before = touched.empty() ? "" : screen;
    }
    EXPECT_TRUE(HasCleared(last)) << done << "\n" << play.Screen();
    if (isForPictures) std::cout << done << "\n";
}

// Whoever ends the game while something is explained hears it again, also in the first battle, which never comes back.
TEST_F(FirstHour, ExplainsAgainWhatWasInterrupted) {
    play.ComeHomeAsNewcomer();
    std::map<uint32_t, int> explained;
    for (int touches = 0; touches < 60 && explained[TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId] < 2; ++touches) {
        Look();
        // The first meeting with a phase's explanation makes its count 1 and restarts the game;
        // from 2 on it is touched away like anything else. The count rises only while an
        // explanation is shown, as && stops before it otherwise.
        if (play.Shows("TextExplanation") && ++explained[Singleton<TutorialSystemManager>::Instance().nowPhaseId] == 1) play.Restart();
        else TouchWhatStandsOut();
    }
    // A lesson that was not met gets a count of 0 here and fails.
    for (uint32_t lesson : {TUTORIALPHASEID::Ep2_FirstScreenTutorialGuideDialogPhaseId,
                            TUTORIALPHASEID::Ep2_FirstScreenEditPartyNoticePhaseId, TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId})
        EXPECT_GE(explained[lesson], 2) << lesson << "\n" << play.Screen();
}

// Whoever turned Auto on in the first battle and ended the game there is still shown the skills when it begins anew.
TEST_F(FirstHour, TeachesTheFirstBattleAlsoWithAutoLeftOn) {
    // Set before the newcomer comes home, since the first battle lies on that way. The test has no
    // expectation of its own: it leans on ComeHomeAsNewcomer getting through.
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, true);
    play.ComeHomeAsNewcomer();
}

// The button that stands out on the party's screen must not send away whom the player has just chosen.
TEST_F(FirstHour, AutoLeavesTheHeroInFront) {
    play.ComeHomeAsNewcomer();
    Global::transitionController().ChangeScene(SCENES::EditParty);
    // Goes on until the party's screen is free: its hint is shown, no dialog lies over it and no
    // pointer asks for a tap. Twelve turns are the limit.
    for (int touches = 0; touches < 12 && (!play.Shows("Put your party together.") || !IsAtRest(SCENES::EditParty) || play.Shows("Tap!"));
         ++touches) {
        play.Wait(1);
        TouchWhatStandsOut();
    }
    play.Wait(1);
    play.Tap(UIElement::EditPartyTopSubScene::Btn_BottomBtn_BtnAuto);
    play.Wait(0.5f);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    play.Picture("auto");
    const Data::Party& party = *EditPartyDataCache::Instance()->currentEditParty();
    // An empty place is passed over by isValid before its character is read.
    EXPECT_TRUE(std::ranges::any_of(party.startingSide()->memberData, [](const auto& member) {
        return member->isValid() && DataUtility::IsHeroOfEpisode2(member->character->baseId());
    }));
}

}  // namespace Orvane
