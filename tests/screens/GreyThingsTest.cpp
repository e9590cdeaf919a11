// What is grey says why when somebody touches it, and where one finds what is missing.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "scenes/CharacterStrengthen.h"
#include "scenes/CharacterStrengthenAbilityUp.h"
#include "scenes/CharacterStrengthenLevelUp.h"
#include "scenes/CharacterStrengthenPotentialUp.h"
#include "scenes/CharacterStrengthenRarityUp.h"
#include "scenes/EditPartyTopSubScene.h"
#include "scenes/IconSet.h"
#include "screens/growth/CharacterStrengthenSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"

#include <gtest/gtest.h>

using namespace Orvane;

namespace {

// Touches greyed-out controls and checks that a message says what is missing. Enter brings a new
// player from home to a scene with the tutorial progress already moved on; a test then taps a grey
// control, and ExpectAnswer reads, pictures and closes the message. The tests of raising put a
// character straight into the screen's model, so that the grey button answers for what the
// character lacks and not for a choice nobody made.
struct GreyThings : testing::Test {
    Play play{{"Blank"}};

    // The server's beginning is chosen before ComeHome brings the player in. The tutorial progress
    // is written into the client's local data only afterwards, and still before the scene is
    // entered.
    void Enter(uint32_t scene) {
        play.server.beginning = Sample::Server::Beginning::New;
        play.ComeHome();
        Global::localData().SetTutorialProgress(TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId);
        play.GoTo(scene);
        play.Wait(1);
    }
    void ExpectAnswer(std::string_view text, const std::string& picture) {
        play.Sees(text);
        play.Wait(0.5f);
        play.Picture(picture);
        play.Tap("Close");
        // The message must be gone before the test goes on, or the next tap in a loop would meet
        // it.
        play.SeesNot(text);
        play.Wait(0.3f);
    }
};

}  // namespace

TEST_F(GreyThings, TellWhatOpensTheRoads) {
    Enter(SCENES::FateBranch);
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
    ExpectAnswer("The Two Roads", "grey-roads");
}

TEST_F(GreyThings, TellWhatRaisingTakes) {
    using namespace UIElement::CharacterStrengthen;
    Enter(SCENES::CharacterStrengthen);
    play.Tap("Choose who will grow.");
    play.Sees("Who will grow?");
    play.Wait(1);
    play.Back();
    // Back closes the list of characters alone; the scene beneath must still be there.
    play.IsAt(SCENES::CharacterStrengthen);
    play.Wait(1);
    auto* screen = Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen);
    // Takes the first character in the map's order, without going through the list that was just
    // closed.
    screen->model.ChangeCharacter(Global::localData().characters.begin()->second.get());
    const struct {
        uint64_t tab, decide;
        const char* answer;
    } cases[] = {
        {Btn_BtnSet_BtnAbilityUp, UIElement::CharacterStrengthenAbilityUp::Btn_Footer_BtnDECIDE, "Daily and material quests bring it."},
        {Btn_BtnSet_BtnPotentialUp, UIElement::CharacterStrengthenPotentialUp::Btn_Footer_BtnDECIDE, "a second copy, or a doll"},
        {Btn_BtnSet_BtnRarityUp, UIElement::CharacterStrengthenRarityUp::Btn_Footer_BtnDECIDE, "their highest level"}};
    for (const auto& one : cases) {
        play.Tap(one.tab);
        play.Wait(0.5f);
        play.Tap(one.decide);
        ExpectAnswer(one.answer, "grey-raising");
    }
}

TEST_F(GreyThings, TellWhoseLightCannotBeGiven) {
    Enter(SCENES::CharacterStrengthen);
    auto* screen = Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen);
    screen->model.ChangeCharacter(Global::localData().characters.begin()->second.get());
    play.Tap(UIElement::CharacterStrengthen::Btn_BtnSet_BtnPotentialUp);
    play.Wait(0.5f);
    play.Tap(UIElement::CharacterStrengthenPotentialUp::Btn_Material_Choose);
    play.Wait(1);
    // The icon in the material list must give the same reason as the grey decide button does.
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
    ExpectAnswer("a second copy, or a doll", "grey-material");
}
