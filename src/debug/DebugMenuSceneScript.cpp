/*
 * Lists the tools of a table in a menu scene and puts the button on the screen that opens it. A
 * tapped row either replaces the current screen or is laid over it. Replacing runs as steps that
 * the menu's OnUpdate moves on, because the game may first have to connect. The tools themselves
 * share two helpers from here, one that wires up a way back and one that leaves for the home
 * screen or the title.
 */
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/Singleton.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "debug/DebugMenu.h"
#include "debug/DeveloperStart.h"
#include "debug/battle/BattleCheater.h"
#include "engine/LogHistory.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "scenes/DebugMenu.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugMenu;

namespace {

enum class Opens { Instead, Over };  // of the screen that is there

// The position in this table is also the number of the row in the menu, for its texts as well as
// for the tap. A row that says nothing about `opens` replaces the screen.
constexpr struct Tool {
    std::string_view name, note;
    uint32_t sceneId;
    Opens opens = Opens::Instead;
} Tools[] = {
    {"Actor viewer", "Any character, enemy or Morva on its stage, and whatever it can do", SCENES::BattleActorViewer},
    {"Log", "What was written down since the start, also while something else plays", SCENES::DebugLog, Opens::Over},
    {"Introductions", "Where the figures stand when a character is promoted", SCENES::DebugCharacterPromotion},
    {"Requests", "Each request to the game's server by a button, as a player of its own", SCENES::NetworkTest},
    {"Chat", "Three users who talk in two rooms of their own", SCENES::DebugChatTest},
    {"Push messages", "Devices, notifications and forbidden words", SCENES::DebugPurchase},
    {"Rivals", "How the server found the rival of a course's battle", SCENES::DebugBattleAntCheck},
    {"Bundles", "Bring one after another, and see what is in them", SCENES::ToolBoot},
    {"Stories", "Read any of them at once", SCENES::TestScenario},
};

// The title forgets whose game it was, but not the key.
bool IsSignedIn() { return !GlobalData::Instance().auth_key.empty() && !Data::LocalData::Instance().characters.IsEmpty(); }

}  // namespace

class DebugMenuSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        backKey = Global::inputBackKeyController().Hold(GetElement(Btn_Menu_Close));
        FillList(Btn_Content_Tool, std::size(Tools), [&](int i) {
            GetElement(Txt_Tool_Name, i).SetText(std::string(Tools[i].name));
            GetElement(Txt_Tool_Note, i).SetText(std::string(Tools[i].note));
        });
        OnClick(Btn_Content_Tool, [this](int i) { Open(Tools[i]); });
        AddWayBack(*this, Btn_Menu_Close, [this] { Close(); });
    }

    void OnUpdate() override {
        // Moves the steps on once a frame and drops them when they have ended; with none under way
        // there is nothing to do.
        if (flow && !flow.Advance()) flow = {};
    }

private:
    // Lets go of the back key first, so that the menu no longer holds it while the scene is
    // unloaded.
    void Close() {
        backKey.reset();
        Global::sceneController().UnloadScene(sceneId);
    }

    void Open(const Tool& tool) {
        if (tool.opens == Opens::Instead) {
            // Only stored here; the menu stays open and OnUpdate carries the steps on.
            flow = Lead(tool.sceneId);
            return;
        }
        // The menu goes before the tool comes, so the tool lies over the screen from which the
        // menu was opened.
        Close();
        Global::sceneController().LoadSceneAdditiveAutoUnload(tool.sceneId);
    }

    // Before anybody has signed in, the texts are still to come.
    Steps Lead(uint32_t toSceneId) {
        if (!IsSignedIn()) {
            auto connected = DeveloperStart::Connect();
            co_yield connected;
        }
        // Closing has to wait until the connection is done: it unloads the scene whose OnUpdate
        // moves these steps on, and they would stop halfway.
        Close();
        Global::transitionController().ChangeScene(toSceneId);
    }

    std::shared_ptr<void> backKey;
    Steps flow;
};
SCENE_SCRIPT(DebugMenuSceneScript);

// `goBack` is moved into the listener, because it is needed long after this call has returned.
void AddWayBack(UISceneBase& screen, uint64_t button, std::function<void()> goBack) {
    screen.eventDistributor.AddListenerById(button, [goBack = std::move(goBack)](UIEvent& event) {
        // Marks events of other types as received too, though only a tap or the back key goes
        // back. `goBack` is called last, since it may unload the very screen that is listening.
        event.received = true;
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::BackKey) goBack();
    });
}

void LeaveTool() {
    // Home needs both: somebody signed in, and no battle that could be resumed. If either fails,
    // the way leads to the title.
    if (IsSignedIn() && !Global::battleSaveData().CanResume()) Global::transitionController().ChangeScene(SCENES::HomeNavi);
    else Global::transitionController().ResetScene(SCENES::Title);  // which offers the battle again
}

// Builds the button in code, on a canvas of its own, so no scene has to contain it.
void DebugMenuButton::OnCreate() {
    Singleton<LogHistory>::Instance();  // listens from now on
    SceneObject& canvas = GetSceneObject()->AddChild("Tools");
    canvas.Add<Canvas>().order = 30000;  // over everything
    SceneObject& button = canvas.AddChild("Button");
    button.Place([](Placement& place) {
        place.hasRect = true;
        place.anchorMin = place.anchorMax = place.pivot = {1, 0.5f};  // where few screens have something
        place.position = {-4, -140};
        place.sizeDelta = {48, 64};
    });
    Image& picture = button.Add<Image>();
    picture.sprite = GetPicture("icon/settings");
    // Half transparent, so that what lies beneath can still be made out.
    picture.color.a = 0.5f;
    button.Add<Button>().onClick.Add(this, [] {
        // Where the battle cheats can be loaded they take the place of the menu.
        if (BattleCheater::CanLoad()) return BattleCheater::Load();
        SceneController& scenes = Global::sceneController();
        // Does nothing if there is no such scene, or if it is loading or loaded already, so a
        // second tap doesn't lay another menu over the first.
        if (!scenes.HasScene(SCENES::DebugMenu) || scenes.IsLoading(SCENES::DebugMenu) || scenes.IsLoadComplete(SCENES::DebugMenu, false))
            return;
        scenes.LoadSceneAdditiveAutoUnload(SCENES::DebugMenu);
    });
}

}  // namespace Orvane
