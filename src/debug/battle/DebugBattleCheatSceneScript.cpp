/*
 * Lies over a running battle, takes a cheat and whom it is for, and holds it back as a closure
 * until the battle's model starts to run commands; then the closure acts on the characters, mostly
 * by filling a command and queueing it. The helpers at the top reach the battle through one
 * reference, so `HasBattle` has to be true before the others are used. Pages take turns through
 * `Show`, which also moves the back key. The scene makes the menu, the menu makes the target
 * selector and the other pages, and they go together when the scene is released.
 */
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/command/Command.h"
#include "battle/factors/Factor.h"
#include "battle/skills/Skill.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/SkipController.h"
#include "battle_view/hud/TeamViews.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/ElementUtility.h"
#include "data/Enumerations.h"
#include "debug/DebugMenu.h"
#include "debug/battle/BattleCheater.h"
#include "debug/battle/BattleTools.h"
#include "engine/EnumNames.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugBattleCheat.h"
#include "story/ScenarioPlayer.h"
#include "tables/Battle.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace Battle;
using namespace UIElement::DebugBattleCheat;

// --- What all pages use

static bool IsFought(const BattleSceneScript* scene) {
    // The pointers are tested before what they lead to. Both sides have to be initialized, since
    // the pages read the model as well as the view.
    return scene && scene->battleRoot && scene->viewModel && scene->battleRoot->model->isInitialized && scene->viewModel->isInitialized;
}

bool BattleTools::HasBattle() const { return IsFought(scene.Get()); }
// These three follow the reference without a test, so a caller needs `HasBattle` first.
BattleRoot& BattleTools::battle() const { return *scene->battleRoot; }
ShownViewModel& BattleTools::view() const { return *scene->viewModel; }
Battle::UI::Controller& BattleTools::hud() const { return static_cast<Battle::UI::Controller&>(*view().hud); }

bool BattleTools::IsWaitingForCommands() const {
    const bool isSameTurn = model().progress->turnCount == view().progress->turnCount;  // the next one is there as soon as this one is sent
    // The state alone doesn't tell: the model may already ask for the commands of turn 4 while the
    // selection of turn 3 is still seen.
    return isSameTurn && model().stateId() == StateId::SelectCommand && view().stateId() == StateId::SelectCommand;
}

Character* BattleTools::GetTwin(const Character& ofModel) const {
    // Team and member id tie the two together, but an id can come again in a later wave. The same
    // search in the model must therefore find this very character, or the view's holder of the id
    // is somebody else.
    auto find = [&](const Model& model) { return model.characterController->GetCharacterById(ofModel.team.id, ofModel.memberId); };
    return find(model()) == &ofModel ? find(view()) : nullptr;  // else it was an enemy of an earlier wave
}

void BattleTools::OnCheat() const { model().saveData->OnCheatDetect(); }

void BattleTools::RefreshCommands() const {
    hud().UpdateReverseRushLevel();
    if (!IsWaitingForCommands() || !hud().sceneScript) return;
    // Choices are put right before the selection begins anew, so that it doesn't start from a
    // skill that is locked or too dear. The first skill is the one fallen back on, so a member
    // needs at least one.
    for (Character* member : view().team(TeamId::Player).membersOnField)  // what was chosen may be out of reach now
        if (Skill* chosen = member->selectedSkill; chosen && (chosen->IsLocked() || !chosen->HasOwnerEnoughElement()))
            member->skills.front()->Select();
    hud().sceneScript->playerTeam->BeginCommandSelection();
    hud().sceneScript->enemyTeam->BeginCommandSelection();
}

void BattleTools::Show(BattlePage& page) {
    // The old page goes before the new one comes, so asking for the page already shown works too.
    // `OnShow` runs last, when the page is the shown one, holds the back key and has its root
    // active.
    if (shown) GetElement(shown->root).SetActive(false);
    shown = &page;
    backKey = Global::inputBackKeyController().Hold(GetElement(page.wayBack));
    GetElement(page.root).SetActive(true);
    page.OnShow();
}

// The battle is looked for at each press, not when the button is set up, so the actions can use
// the accessors without a test of their own.
void BattleTools::OnPress(uint64_t button, std::function<void()> action) {
    OnClick(button, [this, action = std::move(action)] {
        if (HasBattle()) action();
    });
}

void BattleTools::OnPressOfCopy(uint64_t button, std::function<void(int)> action) {
    OnClick(button, [this, action = std::move(action)](int copy) {
        if (HasBattle()) action(copy);
    });
}

// Places 0 to 3 are the player's and 4 to 7 the enemy's: place 5 is the enemy's index 1. An index
// beyond those on the field gives null.
Character* BattleMembers::GetMember(const Model& model, int place) {
    const auto& members = model.team(place < Places ? TeamId::Player : TeamId::Enemy).membersOnField;
    const size_t index = size_t(place % Places);
    return index < members.size() ? members[index] : nullptr;
}

void BattleMembers::Update(const Model& model, const std::function<bool(const Character&)>& isUsable) {
    screen.FillList(toggle, All, [&](int place) {
        const Character* member = GetMember(model, place);
        screen.GetElement(name, place).SetText(member ? member->name() : "");
        Toggle* control = Get(place);
        if (!control) return;
        control->SetInteractable(member && isUsable(*member));
        // A toggle that can't be used must not stay on, or `IsOn` would still count it as chosen.
        if (!control->IsInteractable()) control->SetOnSilently(false);
        // Listeners are added in the first round alone; otherwise they would pile up and one press
        // would call `onChange` several times. The flag is raised after the loop, so that all
        // eight places get theirs.
        if (!isListening)
            control->onValueChanged.Add(this, [this, place](bool) {
                if (onChange && screen.HasBattle()) onChange(place);
            });
    });
    isListening = true;
}

Toggle* BattleMembers::Get(int place) const { return screen.GetElement(toggle, place).GetToggle(); }
bool BattleMembers::IsOn(int place) const { return Get(place) && Get(place)->IsOn(); }
void BattleMembers::Set(int place, bool isOn) const {
    if (Toggle* control = Get(place)) control->SetOnSilently(isOn && control->IsInteractable());
}

// With 5 wanted but not usable and place 0 empty, `wanted` goes to 0 and then to 1, where the loop
// stops if 1 can be used. After a vain search it holds 7, which the next test turns into -1.
// Numbers outside the field, such as 8, are refused like empty places.
int BattleMembers::ChooseOne(int wanted) const {
    auto canChoose = [this](int place) { return place >= 0 && place < All && Get(place) && Get(place)->IsInteractable(); };
    for (int place = 0; place < All && !canChoose(wanted); ++place) wanted = place;
    if (!canChoose(wanted)) wanted = -1;
    for (int place = 0; place < All; ++place) Set(place, place == wanted);
    return wanted;
}

// --- The cheats

namespace {

constexpr uint32_t FirstCheat = 4000900000;  // their rows of `Factor`
constexpr uint32_t GodWeapon[] = {FirstCheat + 1, FirstCheat + 2, FirstCheat + 18},
                   LastingGodWeapon[] = {FirstCheat + 5, FirstCheat + 6, FirstCheat + 19};
constexpr uint32_t GodArmor[] = {FirstCheat + 3, FirstCheat + 4}, LastingGodArmor[] = {FirstCheat + 7, FirstCheat + 8};
constexpr uint32_t IgnoreSkillRecast[] = {FirstCheat + 20}, Avoidance[] = {FirstCheat + 36}, AttackBoost[] = {FirstCheat + 1},
                   Resurrection[] = {FirstCheat + 40}, ExtendDeadline[] = {FirstCheat + 38};
constexpr uint32_t FirstBadCondition = FirstCheat + 21;  // in the order of `BadConditionType`

// The dropdown is filled from these rows and its choice is an index into them, so name and factor
// stay together however the rows are ordered. The closure for an effect keeps a pointer into this
// table, which outlives it.
constexpr struct {
    uint32_t factor;
    const char* name;
} ListedFactors[] = {{FirstCheat + 41, "FactorSuccessRateBoost"},
                     {FirstCheat + 39, "RemoveStatusEffect"},
                     {FirstCheat + 42, "ExtendBuff"},
                     {FirstCheat + 43, "ExtendDebuff"},
                     {FirstCheat + 36, "Avoidance"},
                     {FirstCheat + 44, "GainElementAmountLimit"},
                     {FirstCheat + 9, "CriticalRateBoost"},
                     {FirstCheat + 10, "CriticalRateReduction"},
                     {FirstCheat + 11, "Buff_Attack"},
                     {FirstCheat + 12, "Buff_Defence"},
                     {FirstCheat + 13, "Buff_Agility"},
                     {FirstCheat + 37, "Buff_Avoidance"},
                     {FirstCheat + 14, "Debuff_Attack"},
                     {FirstCheat + 15, "Debuff_Defence"},
                     {FirstCheat + 16, "Debuff_Agility"},
                     {FirstCheat + 17, "ContinuousHeal"},
                     {FirstCheat + 45, "Guts"}};

using Targets = std::vector<Character*>;
using Action = std::function<void(const Targets& targets)>;

// Bits, as a cheat can offer several: 3 is `Chosen | Party`. When a cheat is scheduled from the
// menu, a single one is passed. `DeadToo` affects nothing but who can be picked in the selector.
enum Whom { Chosen = 1, Party = 2, Enemies = 4, Everyone = 8, TeamItself = 16, DeadToo = 32 };

// Keeps whoever it is told of from acting, until the turn ends.
struct ActionCanceler final : IIndividuality {
    explicit ActionCanceler(Character& character) : character(character) {}
    Character& character;
    Individuality individuality() const override { return {&character}; }
};

// Between `Ask` and `Take` it holds the question: the callback and whether the dead are offered.
// Cancelling leads to the menu without calling back, and the next `Ask` overwrites what was left.
class TargetSelector final : public BattlePage {
public:
    explicit TargetSelector(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_targetSelector, Btn_targetSelector_Cancel),
          members(screen, Tog_targets_target, Txt_target_targetName) {
        screen.OnPress(Btn_targetSelector_allToggle, [this] { Toggle(0, BattleMembers::All); });
        screen.OnPress(Btn_targetSelector_team0Toggle, [this] { Toggle(0, BattleMembers::Places); });
        screen.OnPress(Btn_targetSelector_team1Toggle, [this] { Toggle(BattleMembers::Places, BattleMembers::All); });
        AddWayBack(screen, wayBack, [this] { this->screen.ShowMenu(); });
        screen.OnPress(Btn_targetSelector_Ok, [this] { Take(); });
    }

    void Ask(bool offersDead, std::function<void(Targets)> whenTaken) {
        // Both are set before `Show`, which calls `OnShow` at once, and that reads `takesDead`.
        onTaken = std::move(whenTaken);
        takesDead = offersDead;
        screen.Show(*this);
    }
    void OnShow() override {
        members.Update(screen.view(), [this](const Character& member) { return takesDead || member.IsTargetable(); });
    }

private:
    void Toggle(int from, int to) {
        bool isAnyOff = false;
        for (int place = from; place < to; ++place) isAnyOff |= !members.IsOn(place) && BattleMembers::GetMember(screen.view(), place);
        for (int place = from; place < to; ++place) members.Set(place, isAnyOff);
    }
    // What is seen may be a wave behind: whoever has no successor at a place is nobody.
    void Take() {
        // The toggles tell places in what is seen; the members come from the model at the same
        // places, since that is where the cheats act.
        Targets targets;
        for (int place = 0; place < BattleMembers::All; ++place)
            if (Character* member = members.IsOn(place) ? BattleMembers::GetMember(screen.model(), place) : nullptr)
                targets.push_back(member);
        // The targets are gathered first, and the menu is back before the callback adds to its
        // text. The callback is moved out before it is called, so one answer uses it up.
        screen.ShowMenu();
        if (auto take = std::exchange(onTaken, {})) take(std::move(targets));
    }

    BattleMembers members;
    std::function<void(Targets)> onTaken;
    bool takesDead = false;
};

class CheatMenu final : public BattlePage {
public:
    explicit CheatMenu(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_menuObject, Btn_menuObject_Hide), selector(screen) {
        screen.model().stateMachine->onChangeState.Add(this, [this](StateId state) {
            if (state != StateId::RunCommand) return;
            // The list is emptied before it is worked through: a cheat scheduled while another
            // runs waits for the next fight and can't disturb the loop.
            for (const auto& [name, run] : std::exchange(scheduled, {})) run();
            ShowScheduled();
        });
        AddCheats();
        AddSettings();
        AddPages();
    }

private:
    struct Cheat {
        const char* name;
        int whom;  // that can be asked for
        std::function<Action()> choose;  // what it does, as the menu is set now
    };

    void AddCheats() {
        auto lasts = [this](uint64_t toggle) { return Get(toggle).GetToggle() && Get(toggle).GetToggle()->IsOn(); };
        // A span doesn't own its factors and the action runs later, so it needs arrays that live
        // as long as the program, as the tables above do.
        auto give = [this](std::span<const uint32_t> factors) {
            return [this, factors](const Targets& targets) { Activate(factors, targets); };
        };
        auto always = [&](std::span<const uint32_t> factors) { return [action = Action(give(factors))] { return action; }; };
        cheats = {
            {"Full elements", Chosen | Party, [this] { return [this](const Targets& targets) { MaximizeElement(targets); }; }},
            {"God's weapon", Chosen | Party,
             [=, this] {
                 return [=, this](const Targets& targets) {
                     Activate(lasts(Tog_lasting_ToggleContinuouslyGodWeapon) ? LastingGodWeapon : GodWeapon, targets);
                 };
             }},
            {"God's armour", Chosen | Party,
             [=, this] {
                 return [=, this](const Targets& targets) {
                     Activate(lasts(Tog_lasting_ToggleContinuouslyGodArmor) ? LastingGodArmor : GodArmor, targets);
                 };
             }},
            {"Attack boost", Chosen | Party, always(AttackBoost)},
            {"No cooldowns", Chosen | Party, always(IgnoreSkillRecast)},
            {"Evade everything", Chosen | Party, always(Avoidance)},
            {"Resurrection", Chosen | Party | DeadToo, always(Resurrection)},
            {"Don't act", Chosen | Party | Enemies | Everyone,
             [this] { return [this](const Targets& targets) { CancelAction(targets); }; }},
            {"Bad condition", Chosen,
             [this] {
                 return [this](const Targets& targets) {
                     const uint32_t factor = FirstBadCondition + uint32_t(GetChoice(Img_settings_badConditionDropdown));
                     Activate({&factor, 1}, targets);
                 };
             }},
            {"Effect", Chosen, [=, this] { return give({&ListedFactors[GetChoice(Img_settings_FactorListDropdown)].factor, 1}); }},
            {"More turns", TeamItself, always(ExtendDeadline)},
        };
        screen.FillList(Node_cheats_cheat, cheats.size(), [this](int i) {
            const int whom = cheats[size_t(i)].whom;
            Get(Txt_cheat_cheatName, i).SetText(cheats[size_t(i)].name);
            Get(Btn_cheat_choose, i).SetActive(whom & Chosen);
            // The team itself shares the party's button, as no cheat offers both. The button's
            // listener tells from the same bits which one is meant.
            Get(Btn_cheat_party, i).SetActive(whom & (Party | TeamItself));
            Get(Btn_cheat_enemies, i).SetActive(whom & Enemies);
            Get(Btn_cheat_everyone, i).SetActive(whom & Everyone);
        });
        screen.OnPressOfCopy(Btn_cheat_choose, [this](int i) {
            const Cheat& cheat = cheats[size_t(i)];
            // `choose` runs at the press, before the selector opens; the targets arrive with its
            // answer. Action and targets are then kept by value until the fight.
            selector.Ask(cheat.whom & DeadToo, [this, name = cheat.name, action = cheat.choose()](Targets targets) {
                Schedule(name, [action, targets = std::move(targets)] { action(targets); });
            });
        });
        screen.OnPressOfCopy(Btn_cheat_party, [this](int i) { Schedule(i, cheats[size_t(i)].whom & TeamItself ? TeamItself : Party); });
        screen.OnPressOfCopy(Btn_cheat_enemies, [this](int i) { Schedule(i, Enemies); });
        screen.OnPressOfCopy(Btn_cheat_everyone, [this](int i) { Schedule(i, Everyone); });
    }

    // At the next fight. The battle counts as cheated from now on.
    void Schedule(const char* name, std::function<void()> cheat) {
        scheduled.emplace_back(name, std::move(cheat));
        screen.OnCheat();
        ShowScheduled();
    }
    void ShowScheduled() const {
        std::string text;
        for (const auto& [name, run] : scheduled) text += (text.empty() ? "At the next fight: " : ", ") + std::string(name);
        Get(Txt_menuObject_scheduled).SetText(text);
    }
    // For whoever stands on the field then: a reverse rush may come first.
    void Schedule(int cheat, Whom whom) {
        // `choose` is called at the press, but the teams are read in the body, when the cheat
        // runs. `TeamItself` passes the one character that stands for the player's team instead of
        // its members.
        Schedule(cheats[size_t(cheat)].name, [this, action = cheats[size_t(cheat)].choose(), whom] {
            Model& model = screen.model();
            if (whom == TeamItself) return action({model.team(TeamId::Player).teamCharacter});
            action(Targets(whom == Everyone ? model.characterController->charactersOnField
                                            : model.team(whom == Party ? TeamId::Player : TeamId::Enemy).membersOnField));
        });
    }

    // Wraps a change into a command, so that it goes through the battle's own queue. The arena
    // makes it, so nothing here deletes it. It is filled and its effect fixed before it is queued,
    // as the model may take it from then on.
    void Run(const std::function<void(Command& command)>& fill) {
        Model& model = screen.model();
        Command& command = *model.arena.New<Command>(model.stateId());
        command.timing = ActionTiming::ReadyPlayer;
        fill(command);
        command.FixCurrentEffect();
        model.commandContainer.EnqueueCommand(&command);
    }

    // One command carries all the factors for all the targets. A factor that can't be made gives
    // null and is passed over. The others may adjust the list of targets first; each target is
    // then handed in twice, as no other character takes part.
    void Activate(std::span<const uint32_t> factors, const Targets& targets) {
        Run([&](Command& command) {
            for (uint32_t uid : factors)
                if (Factor* factor = FactorFactory::CreateById(screen.model().arena, uid))
                    for (Character* target : factor->AdjustTargetList(targets))
                        factor->TryActivateSingleTargetWithoutTrigger(*target, *target, nullptr, &command);
        });
    }

    // An enemy gets all of its own element; the party all of all, once.
    void MaximizeElement(const Targets& targets) {
        Run([&](Command& command) {
            // The party is filled as a team, so its members are just noted in the loop: four
            // chosen ones lead to a single call afterwards, with the fourth. Enemies are filled
            // one by one, and those without a pool are passed over.
            Character* friendly = nullptr;
            for (Character* target : targets) {
                if (target->team.isPlayerTeam()) friendly = target;
                else if (Elements* pool = target->GetElements())
                    ElementProcessor::ModifyElementAmount(*pool, target->status->element, ElementUtility::ElementAmountMax, nullptr, target,
                                                          command);
            }
            if (friendly)
                ElementProcessor::ModifyTeamElementAmount(Element::All, ElementUtility::ElementAmountMax, nullptr, friendly, command);
        });
    }

    void CancelAction(const Targets& targets) {
        for (Character* target : targets) {
            auto& cancelers = target->status->effects().actionCanceler;
            // Chosen twice, the cheat would otherwise add a second canceler for the same
            // character. The list is changed directly, with no command.
            if (!cancelers.Any([&](IIndividuality& one) { return one.individuality().character == target; }))
                cancelers.Add(screen.model().arena.New<ActionCanceler>(*target));
        }
    }

    // --- Speed, and how giants' blasts skip themselves

    int GetChoice(uint64_t list) const {
        auto* dropdown = Get(list).GetComponent<Dropdown>();
        return dropdown ? dropdown->GetValue() : 0;
    }
    void Fill(uint64_t list, std::vector<std::string> options) {
        auto* dropdown = Get(list).GetComponent<Dropdown>();
        if (!dropdown) return;
        dropdown->options = std::move(options);
        dropdown->SetValueSilently(0);
    }
    Slider* GetSlider(uint64_t slider) const { return Get(slider).GetComponent<Slider>(); }

    void AddSettings() {
        // Leaves out the value 0 and whatever comes from `MaxPlusOne` on. Entry 0 is thus the
        // condition with value 1, in step with `FirstBadCondition`; entry 3 gives factor
        // 4000900024.
        const auto conditions = NamesOf<BadConditionType>().subspan(1, size_t(BadConditionType::MaxPlusOne) - 1);
        Fill(Img_settings_badConditionDropdown, {conditions.begin(), conditions.end()});
        std::vector<std::string> names;
        for (const auto& listed : ListedFactors) names.emplace_back(listed.name);
        Fill(Img_settings_FactorListDropdown, std::move(names));

        if (Slider* speed = GetSlider(Sl_speed_timeScaleSlider)) {
            speed->minValue = 0.25f, speed->maxValue = 8;
            speed->SetValueSilently(screen.view().fastModeTimeScale);
            ShowSpeed();
            speed->onValueChanged.Add(this, [this](float value) {
                if (!screen.HasBattle()) return;
                screen.view().fastModeTimeScale = value;
                const Presentation& now = screen.battle().presentation;
                // The flags are those already in force; the mode is set again so that the new
                // scale counts.
                screen.view().SetFastMode(now.isFastMode, now.skipsElementBlasts);
                ShowSpeed();
            });
            screen.OnPress(Btn_speed_RestTimeScacle, [speed = Ref<Slider>(speed)] {
                // Not silent, since the listener above has to store the value and show it.
                if (speed) speed->SetValue(ShownViewModel::FastModeDefaultTimeScale);
            });
        }
        if (Slider* delay = GetSlider(Sl_skip_elementBlastAutoSkipDelaySlider)) {
            delay->maxValue = 10;
            delay->SetValueSilently(Constant::Rate(BATTLECONSTANT::SecondsToSkipElementBlastAutomatically));
            delay->onValueChanged.Add(this, [this](float) {
                if (screen.HasBattle()) ApplySkip();
            });
        }
        ShowSkip();
        screen.OnPress(Btn_skip_elementBlastAutoSkipDelayButton, [this] {
            // Goes round Manual, Auto and Fixed: from 2 it comes to 3 % 3, Manual again. `Num` has
            // to stay last for this.
            skip = Skip((int(skip) + 1) % int(Skip::Num));
            ApplySkip();
        });
    }

    void ShowSpeed() const {
        Get(Txt_settings_timeScaleText).SetText(Format("Time Scale : {0:f2}", {double(screen.view().fastModeTimeScale)}));
    }

    enum class Skip { Manual, Auto, Fixed, Num } skip = Skip::Manual;
    // A fixed delay is handed over in `Fixed` alone; going on to another mode takes it away again.
    // The text is brought up to date even when the HUD has no script.
    void ApplySkip() {
        if (screen.hud().sceneScript) {
            Battle::UI::SkipController& controller = *screen.hud().sceneScript->skipController;
            controller.skipsByItself = skip != Skip::Manual;
            controller.fixedDelaySeconds =
                skip == Skip::Fixed ? std::optional(Get(Sl_skip_elementBlastAutoSkipDelaySlider).GetSliderValue()) : std::nullopt;
        }
        ShowSkip();
    }
    void ShowSkip() const {
        Slider* delay = GetSlider(Sl_skip_elementBlastAutoSkipDelaySlider);
        if (delay) delay->SetInteractable(skip == Skip::Fixed);
        Get(Txt_settings_elementBlastAutoSkipDelayText)
            .SetText(skip == Skip::Fixed && delay ? Format("Skip EB : {0:f2} [sec]", {double(delay->GetValue())})
                     : skip == Skip::Auto         ? "Skip EB : AUTO"
                                                  : "Skip EB : Manual");
    }

    // --- The way to the others

    void AddPages() {
        // The pages are made together with the menu, so their constructors run while a battle is
        // there. `Pages` and `pages` have the same order, and a button's number is an index into
        // both.
        static constexpr struct {
            const char* name;
            std::unique_ptr<BattlePage> (*make)(BattleTools& screen);
        } Pages[] = {{"What happens", MakeBattleDebugger},
                     {"Skills", MakeBattleDebugSkillLocker},
                     {"Worth", MakeBattleDebugStatusViewer},
                     {"Other values", MakeBattleDebugStatusController},
                     {"Elements", MakeBattleDebugElementController}};
        for (const auto& [name, make] : Pages) pages.push_back(make(screen));
        screen.FillList(Btn_pages_page, pages.size(), [](int) {});
        for (int i = 0; i < int(pages.size()); ++i) {
            Get(Txt_page_pageName, i).SetText(Pages[i].name);
            AddWayBack(screen, pages[size_t(i)]->wayBack, [this] { screen.ShowMenu(); });
        }
        screen.OnPressOfCopy(Btn_pages_page, [this](int i) { screen.Show(*pages[size_t(i)]); });
    }

    TargetSelector selector;
    std::vector<Cheat> cheats;
    std::vector<std::pair<const char*, std::function<void()>>> scheduled;
    std::vector<std::unique_ptr<BattlePage>> pages;
};

}  // namespace

class DebugBattleCheatSceneScript : public BattleTools {
public:
    void Open() {
        // Looked up at each opening. The test comes before the menu is made, because its
        // constructor reads the model and the view.
        scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
        if (!HasBattle()) return;
        if (!menu) menu = std::make_unique<CheatMenu>(*this);
        Show(*menu);
    }
    void Close() {
        // The menu object itself stays, so what was scheduled still runs at the next fight though
        // nothing is shown.
        if (shown) GetElement(shown->root).SetActive(false);
        shown = nullptr;
        backKey.reset();
    }
    BattlePage& GetMenu() const { return *menu; }

protected:
    void OnInitialize() override {
        AddWayBack(*this, Btn_menuObject_Hide, [this] { Close(); });
        OnClick(Btn_menuObject_Tools, [this] {
            Close();
            Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::DebugMenu);
        });
        OnPress(Btn_menuObject_ExitBatle, [this] {
            Close();
            Global::scenarioPlayer().Unload();
            view().stateMachine->ChangeState(StateId::End);
        });
        Open();
    }
    void OnUpdate() override {
        if (!shown) return;
        // A battle can end under an open page; the page is then closed and not asked to update, as
        // it would read what is gone.
        if (HasBattle()) shown->Update();
        else Close();
    }
    // The pages refer to this scene and its elements, so they go while it is still there.
    void OnRelease() override { menu.reset(); }

private:
    std::unique_ptr<CheatMenu> menu;
};
SCENE_SCRIPT(DebugBattleCheatSceneScript);

// The cast is unchecked and needs this object to be the scene class above. The menu must exist
// too, which holds once `Open` has found a battle.
void BattleTools::ShowMenu() { Show(static_cast<DebugBattleCheatSceneScript*>(this)->GetMenu()); }

bool BattleCheater::CanLoad() { return IsFought(Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)); }

void BattleCheater::Load() {
    SceneController& scenes = Global::sceneController();
    if (auto* tools = scenes.FindSceneBase<DebugBattleCheatSceneScript>(SCENES::DebugBattleCheat)) {
        // A scene that is found but not ready calls `Open` itself at the end of `OnInitialize`,
        // and so will one still loading. Calling this repeatedly therefore doesn't load a second
        // one.
        if (tools->IsInitialized()) tools->Open();
    } else if (!scenes.IsLoading(SCENES::DebugBattleCheat)) {
        scenes.LoadSceneAdditiveAutoUnload(SCENES::DebugBattleCheat);
    }
}

}  // namespace Orvane
