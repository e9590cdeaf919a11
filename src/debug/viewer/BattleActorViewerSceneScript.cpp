// The viewer's screen: on each side who stands there and all that they can do, below them the pace and a few switches.
// While something plays, only the battle is seen.
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/SpecialActors.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/BattleUISceneScript.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "debug/DeveloperStart.h"
#include "debug/viewer/BattleActorViewer.h"
#include "debug/viewer/BattleActorViewerUISetting.h"
#include "debug/viewer/UICharacterList.h"
#include "engine/EnumNames.h"
#include "engine/LogHistory.h"
#include "engine/Paths.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "scenes/BattleActorViewer.h"
#include "scenes/BattleUI.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/MultiSceneLoader.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BattleActorViewer;
using namespace Battle::Graphic;
using Battle::BattleActor;
using Battle::OrvaneEvent;
using Battle::OrvaneEventUtility::ToEventName;

namespace {

// Holds the UI element ids of one side, so that the code below is written once and takes the side
// as a parameter. skillName and eventName are the labels inside the buttons of skill and event; a
// label and its button share the same list index.
struct SideElements {
    TeamId teamId;
    uint64_t filter, character, target, skill, skillName, event, eventName;
};
// The handlers made in Initialize keep references to these entries, so they must outlive the
// screen. Per-side arrays are indexed by ToIndex(teamId), not by the position in this table.
constexpr SideElements Sides[] = {
    {TeamId::Player, Img_mainCanvas_filterDropdownPlayer, Img_mainCanvas_m_DropdownPlayer, Img_mainCanvas_m_DropdownPlayerTarget,
     Btn_m_ScrollViewPlayerContentList_SkillPlayer, Txt_SkillPlayer_SkillNamePlayer, Btn_eventButtonScrollViewContentPlayer_EventPlayer,
     Txt_EventPlayer_EventNamePlayer},
    {TeamId::Enemy, Img_mainCanvas_filterDropdownEnemy, Img_mainCanvas_m_DropdownEnemy, Img_mainCanvas_m_DropdownEnemyTarget,
     Btn_m_ScrollViewEnemyContentList_SkillEnemy, Txt_SkillEnemy_SkillNameEnemy, Btn_eventButtonScrollViewContentEnemy_EventEnemy,
     Txt_EventEnemy_EventNameEnemy}};

}  // namespace

// Turns choices and clicks into calls on the viewer, which owns the battle, and redraws itself
// when the viewer reports a new state. The viewer and the settings exist only from the end of
// Start until OnFinalize.
class BattleActorViewerSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        // Both stay hidden while Start is running, as their handlers need a viewer; the first
        // ShowControls decides what appears.
        GetElement(Node_canvasRoot_mainCanvas).SetActive(false);
        GetElement(Btn_canvasRoot_button_battleui_show).SetActive(false);
        flow = Start();
    }

    void OnUpdate() override {
        // A finished flow is dropped so that it isn't advanced again. As the flow comes first, a
        // viewer made in this frame is already updated in it.
        if (flow && !flow.Advance()) flow = {};
        if (viewer) viewer->Update(GetWorld().deltaTime);
    }

    void OnFinalize() override {
        // The settings were built with references to this screen and to the viewer, so they go
        // before the viewer does.
        setting = nullptr;
        viewer = nullptr;
        // The log switch changes a level that outlives this screen, so the one found at
        // construction is put back.
        SetLogLevel(usualLogLevel);
        UISceneBase::OnFinalize();
    }

private:
    // --- Its begin

    Steps Start() {
        auto connected = DeveloperStart::Connect();
        co_yield connected;
        Global::sceneController().UnloadOutGameCommon();
        for (uint32_t sceneId : {SCENES::BattleUI, SCENES::IconSet, SCENES::SkillDetail}) sceneLoader.LoadSceneAdditive(sceneId);
        while (sceneLoader.isLoading()) co_yield nextFrame;
        // The HUD can be looked up only once its scene has loaded, and is handed to the viewer
        // only once it has initialised itself; hence the two waits, in this order.
        auto* hud = Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI);
        while (!hud->IsInitialized()) co_yield nextFrame;
        // From here to the end there is no yield, so no Update comes between the making of the
        // viewer and the wiring of its controls.
        viewer = std::make_unique<BattleActorViewer>(GetSceneObject()->GetScene().AddRoot("Stage"),
                                                     BattleData::Read(ContentFolder() + "/../sample/debug/ActorViewer.json"));
        viewer->SetScreen(*hud);
        viewer->onStateChanged = [this] { OnStateChanged(); };
        // Must come before Initialize, which fills the character dropdowns from this list.
        characterList.Generate();
        setting = std::make_unique<BattleActorViewerUISetting>(*this, *viewer);
        setting->onHidden = [this] { ShowControls(); };
        Initialize();
        // The callback tells of changes only, so the state at this moment is shown by hand.
        OnStateChanged();
    }

    Dropdown& GetDropdown(uint64_t element) const { return *GetElement(element).GetComponent<Dropdown>(); }
    void OnChoice(uint64_t element, std::function<void(int)> onChoice) {
        GetDropdown(element).onValueChanged.Add(this, std::move(onChoice));
    }
    void OnSwitch(uint64_t element, bool isOn, std::function<void(bool)> onSwitch) {
        Toggle& toggle = *GetElement(element).GetToggle();
        // Set without notifying: the switch shows the given start value but doesn't run its
        // action.
        toggle.SetOnSilently(isOn);
        toggle.onValueChanged.Add(this, std::move(onSwitch));
    }
    // Handlers cast the chosen index straight back to the enum, so this fits only enums whose
    // values run from 0 without gaps, with names in the same order.
    template <class Enum>
    void Offer(uint64_t element) const {
        const auto names = NamesOf<Enum>();
        GetDropdown(element).options.assign(names.begin(), names.end());
        GetDropdown(element).SetValueSilently(0);
    }

    void Initialize() {
        for (const SideElements& side : Sides) {
            Offer<UICharacterList::FilterType>(side.filter);
            UpdateCharacters(side);
            OnChoice(side.filter, [this, &side](int) { UpdateCharacters(side); });
            OnChoice(side.character, [this, &side](int index) { ChangeActor(side, index); });
            // An empty place is refused with false, and the buttons then stay those of the
            // character chosen before.
            OnChoice(side.target, [this, &side](int index) {
                if (viewer->SetActiveActorIndex(side.teamId, index)) UpdateButtons(side);
            });
            // The click looks up its action by index at that moment, so UpdateButtons can replace
            // the lists without registering handlers again.
            OnClick(side.skill, [this, &side](int index) { buttons[size_t(ToIndex(side.teamId))].skills[size_t(index)].onClick(); });
            OnClick(side.event, [this, &side](int index) { buttons[size_t(ToIndex(side.teamId))].events[size_t(index)].onClick(); });
        }
        Offer<BattleActorViewer::BattleType>(Img_mainCanvas_battleTypeDropdown);
        OnChoice(Img_mainCanvas_battleTypeDropdown, [this](int type) { viewer->ChangeBattleType(BattleActorViewer::BattleType(type)); });
        // Redrawn at once, without waiting for the viewer to become idle again; OnStateChanged
        // redraws once more when it does.
        OnClick(Btn_mainCanvas_ChangeSide, [this] {
            viewer->ChangeSide(TeamId::Player);
            UpdateSides();
        });
        OnClick(Btn_mainCanvas_ReverseRush, [this] { viewer->ReverseRush(TeamId::Player); });
        OnClick(Btn_mainCanvas_ShakeCamera, [this] { viewer->ShakeCamera(); });
        OnClick(Btn_mainCanvas_TitleScreen, [] { Global::transitionController().ResetScene(SCENES::Title); });
        // Opens only at rest. ShowControls then hides the main canvas because the settings are
        // shown, and onHidden calls it again to bring the canvas back.
        OnClick(Btn_mainCanvas_ShowSetting, [this] {
            if (!viewer->isIdle()) return;
            setting->Show();
            ShowControls();
        });
        OnClick(Btn_canvasRoot_button_battleui_show, [this] {
            isBattleUIEnabled = !isBattleUIEnabled;
            ShowControls();
        });

        Slider& slider = *GetElement(Sl_positionTimeScaleSlider_timeScaleSlider).GetComponent<Slider>();
        slider.minValue = 0.1f;  // what stands still would never end
        slider.maxValue = 2;
        // The handler is added before the value 1 is set, so that the start value takes the same
        // way as a drag, to the viewer and to the text. The limits come earlier still, as the text
        // prints the maximum: "Time Scale 1.0 / 2.0".
        slider.onValueChanged.Add(this, [this](float) { ChangeTimeScale(); });
        slider.SetValue(1);
        OnClick(Btn_timeScaleSlider_OnClickResetTimeScale, [&slider] { slider.SetValue(1); });
        // Only stored here. The next ShowControls reads it, which is soon enough, since the sub
        // canvas appears only during a play.
        OnSwitch(Tog_mainCanvas_SetSubCanvasEnabled, false, [this](bool isOn) { isSubCanvasEnabled = isOn; });
        // Starts switched on only if the level was Info when the screen was made. Off means
        // Warning, whatever the level was before.
        OnSwitch(Tog_mainCanvas_OnLogEnableToggleValueChanged, usualLogLevel == LogLevel::Info,
                 [](bool isOn) { SetLogLevel(isOn ? LogLevel::Info : LogLevel::Warning); });
        OnSwitch(Tog_mainCanvas_OnDamageShowToggleValueChanged, true, [](bool isOn) {
            if (auto* hud = Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI))
                hud->GetElement(UIElement::BattleUI::CanvasGroup_uiBattleWords_Numbers).SetActive(isOn);
        });
        OnSwitch(Tog_mainCanvas_OnEbSkipToggleValueChanged, false, [this](bool isOn) { viewer->SetElementBlastSkipped(isOn); });
    }

    void ChangeTimeScale() {
        const auto* slider = GetElement(Sl_positionTimeScaleSlider_timeScaleSlider).GetComponent<Slider>();
        viewer->SetTimeScale(slider->GetValue());
        GetElement(Txt_timeScaleSlider_timeScaleText)
            .SetText(Format("Time Scale {0:0.0} / {1:0.0}", {slider->GetValue(), slider->maxValue}));
    }

    // --- What is seen

    void OnStateChanged() {
        // The lists are remade whenever the viewer comes to rest, because loading may have
        // replaced the characters and skills that the old buttons point to.
        if (viewer->isIdle()) UpdateSides();
        ShowControls();
    }

    // Derives all visibility from three things: whether something plays, whether the settings are
    // open, and the HUD switch. Loading states come before Idle and don't count as playing, so the
    // controls stay up then. At rest with the HUD on, the main canvas is hidden, but the button
    // that switches back remains.
    void ShowControls() {
        const bool isQuiet = !viewer->isPlaying() && !setting->isShown;
        GetElement(Node_canvasRoot_mainCanvas).SetActive(isQuiet && !isBattleUIEnabled);
        GetElement(Node_canvasRoot_subCanvas).SetActive(viewer->isPlaying() && isSubCanvasEnabled);
        GetElement(Btn_canvasRoot_button_battleui_show).SetActive(isQuiet);
        // One slider serves both canvases. It moves to the sub canvas for a play, so the pace can
        // still be changed there if that canvas is enabled.
        GetElement(Sl_positionTimeScaleSlider_timeScaleSlider)
            .SetParent(isQuiet ? Node_mainCanvas_positionTimeScaleSlider : Node_subCanvas_positionTimeScaleSliderOfSub, false);
        // The battle's own HUD, whose buttons only show how they look.
        GetElement(EvTr_canvasRoot_Block).SetActive(isBattleUIEnabled && isQuiet);
        if (auto* hud = Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI))
            hud->GetElement(UIElement::BattleUI::Canvas_uiBattle02).SetActive(isBattleUIEnabled);
    }

    // --- Who is there

    void UpdateCharacters(const SideElements& side) {
        // Kept in the same order as the dropdown's options, since ChangeActor turns the chosen
        // index back into a uid through it.
        auto& items = shownItems[size_t(ToIndex(side.teamId))];
        items = characterList.GetItems(UICharacterList::FilterType(GetDropdown(side.filter).GetValue()));
        Dropdown& dropdown = GetDropdown(side.character);
        dropdown.options.clear();
        for (const auto& item : items) dropdown.options.push_back(item.line);
        ShowCharacter(side);
    }

    void ShowCharacter(const SideElements& side) {
        const auto& items = shownItems[size_t(ToIndex(side.teamId))];
        const Battle::Character* active = viewer->GetActiveCharacter(side.teamId);
        // A giant is looked up by its main part, even if another part is active; 0 stands for an
        // empty place.
        const uint32_t uid = viewer->GetTeamData(side.teamId).giant ? viewer->GetTeamData(side.teamId).giant
                             : active                               ? active->data->uid
                                                                    : 0;
        // A uid that the filter leaves out gives the index one past the end, which the remainder
        // turns into 0. With 5 items, a match at 3 stays 3 and a miss gives 5 % 5 = 0. The max
        // avoids dividing by zero for an empty list. Set silently, or showing a character would
        // load it anew.
        GetDropdown(side.character)
            .SetValueSilently(int(std::ranges::find(items, uid, &UICharacterList::Item::uid) - items.begin()) %
                              std::max(int(items.size()), 1));
    }

    void ChangeActor(const SideElements& side, int index) {
        // This reference points into shownItems, which UpdateCharacters overwrites, so the item
        // must not be used after the loop below has begun.
        const auto& item = shownItems[size_t(ToIndex(side.teamId))].at(size_t(index));
        UICharacterList::Remember(item.line);
        viewer->ChangeActor(side.teamId, item.uid);
        // A choice is remembered without its side, so both dropdowns are refilled if they show the
        // recent ones, not just the one that was used.
        for (const SideElements& each : Sides)
            if (UICharacterList::FilterType(GetDropdown(each.filter).GetValue()) == UICharacterList::FilterType::Recent)
                UpdateCharacters(each);
    }

    void UpdateSides() {
        for (const SideElements& side : Sides) {
            Dropdown& targets = GetDropdown(side.target);
            targets.options.clear();
            const auto& members = viewer->view->team(side.teamId).membersOnField;
            // The option index is what SetActiveActorIndex expects: a part for a giant, a place
            // otherwise. The first part gets a fixed label, the others their own names. For people
            // all four places are listed, Player_Place0 to Player_Place3, even where nobody
            // stands.
            if (viewer->GetTeamData(side.teamId).giant) {
                for (const Battle::Character* part : members) targets.options.push_back(part == members[0] ? "本体" : part->name());
            } else {
                for (int place = 0; place < 4; ++place)
                    targets.options.push_back((side.teamId == TeamId::Player ? "Player_Place" : "Enemy_Place") + std::to_string(place));
            }
            targets.SetValueSilently(viewer->GetActiveActorIndex(side.teamId));
            UpdateButtons(side);
        }
    }

    // --- What they can do

    struct ListButton {
        std::string label;
        std::function<void()> onClick;
    };
    struct Buttons {
        std::vector<ListButton> skills, events;
    };

    void UpdateButtons(const SideElements& side) {
        ShowCharacter(side);
        // Emptied first, so an empty place ends with two empty lists instead of the former
        // character's buttons.
        Buttons& made = buttons[size_t(ToIndex(side.teamId))] = {};
        const Battle::Character* character = viewer->GetActiveCharacter(side.teamId);
        BattleActor* actor = viewer->GetActiveActor(side.teamId);
        if (character) AddSkills(made.skills, side.teamId, *character);
        // Events need the actor as well, while skills need only the character. The last argument
        // tells AddEvents whether skill buttons exist already.
        if (character && actor) AddEvents(made.events, side.teamId, *character, *actor, !character->skills.empty());
        Show(side.skill, side.skillName, made.skills);
        Show(side.event, side.eventName, made.events);
    }

    void Show(uint64_t element, uint64_t label, const std::vector<ListButton>& list) {
        FillList(element, list.size(), [&](int i) { GetElement(label, i).SetText(list[size_t(i)].label); });
    }

    void AddSkills(std::vector<ListButton>& list, TeamId teamId, const Battle::Character& character) {
        // The button keeps a bare pointer to the skill, so it must not outlive the character;
        // UpdateButtons has to run after every reload.
        for (const Battle::Skill* skill : character.skills)
            list.push_back({skill->initialData.name(), [this, teamId, skill] { viewer->Play(teamId, *skill); }});
        // Only a Morva or a character of type VG gets the two timeline buttons that follow.
        if (!character.isMorva() && character.data->type() != Data::CharacterType::VG) return;
        list.push_back({"登場演出★", [this, teamId] { viewer->PlayTimeline(teamId, TimelinePlayer::Type::Appear); }});
        list.push_back({"死亡演出★", [this, teamId] { viewer->PlayTimeline(teamId, TimelinePlayer::Type::Dead); }});
    }

    void AddEvents(std::vector<ListButton>& list, TeamId teamId, const Battle::Character& character, BattleActor& actor,
                   bool isSkillListEnabled) {
        // An empty down leaves the down state alone; true begins it and false ends it. The state
        // is changed before the event is played, so the event already finds it in place.
        const auto add = [&](std::string label, OrvaneEvent event, std::optional<bool> down = {}) {
            list.push_back({std::move(label), [this, teamId, event, down] {
                                if (down) viewer->DownMorva(teamId, *down);
                                viewer->Play(teamId, std::string(ToEventName(event)));
                            }});
        };
        // This button and the mode button act on the actor directly and start no play. The Ref is
        // tested at the click, as the actor may be gone by then.
        if (dynamic_cast<Battle::BattleActorClone*>(&actor))
            list.push_back({"分身", [actor = Ref(&actor)] {
                                if (actor) ActorParameterHandler::SetClone(*actor);
                            }});
        if (dynamic_cast<Battle::BattleActorGemini*>(&actor))
            list.push_back({"モード変更", [actor = Ref(&actor)] {
                                if (actor) ActorParameterHandler::ChangeMode(*actor);
                            }});
        // Offers what the graph can do from its Stay state; without a graph or such a state
        // nothing is added.
        const StateGraph::State* stay = actor.fsm.graph ? actor.fsm.graph->Find("Stay") : nullptr;
        if (stay)
            for (const auto& [name, next] : stay->transitions)
                if (!isSkillListEnabled || name.find("Skill") == name.npos)
                    list.push_back({name, [this, teamId, name] { viewer->Play(teamId, name); }});
        // The two kinds share some labels but not the events behind them: going down plays Dead
        // for a Morva and BeginDown for a VG, where a Morva uses BeginDown to expose its core. So
        // the branches can't be merged by label.
        if (actor.isMorva()) {
            add("ダウン開始", OrvaneEvent::Dead, true);
            add("コア露出開始", OrvaneEvent::BeginDown);
            add("コア露出終了", OrvaneEvent::EndDown);
            add("ダウン終了", OrvaneEvent::ConditionNormal, false);
        } else if (character.data->type() == Data::CharacterType::VG) {
            add("ダウン開始", OrvaneEvent::BeginDown, true);
            add("ダウン復帰", OrvaneEvent::EndDown);
            add("ダウン終了", OrvaneEvent::ConditionNormal, false);
        }
    }

    Steps flow;
    MultiSceneLoader sceneLoader;
    std::unique_ptr<BattleActorViewer> viewer;
    std::unique_ptr<BattleActorViewerUISetting> setting;
    UICharacterList characterList;
    std::array<std::vector<UICharacterList::Item>, 2> shownItems;
    std::array<Buttons, 2> buttons;
    bool isBattleUIEnabled = false, isSubCanvasEnabled = false;
    // Read when the screen is constructed, before its log switch can change the level.
    const LogLevel usualLogLevel = GetLogLevel();
};
SCENE_SCRIPT(BattleActorViewerSceneScript);

}  // namespace Orvane
