// The tools of a running battle (scene 137), which the button of ./run --tools opens there. The cheat menu leads to the
// other pages. What they change goes through the battle's own means and marks it, so that nobody resumes it.
//
// The scene may go before the battle or after it: what the battle refers to stands in its arena, and the pages keep
// nothing of it alive.
#pragma once

#include "battle/Model.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class BattlePage;
class BattleSceneScript;
class Toggle;

namespace Battle {
class ShownViewModel;
namespace UI {
class Controller;
}
}  // namespace Battle

class BattleTools : public UISceneBase {
public:
    bool HasBattle() const;
    Battle::BattleRoot& battle() const;
    Battle::Model& model() const { return *battle().model; }
    Battle::ShownViewModel& view() const;
    Battle::UI::Controller& hud() const;
    // The model runs ahead of what is seen. Only while the player is asked for commands do both stand at the same place.
    bool IsWaitingForCommands() const;
    Battle::Character* GetTwin(const Battle::Character& ofModel) const;  // none: it isn't there yet, or any more

    void OnCheat() const;         // marks the battle
    void RefreshCommands() const;  // the buttons show what can be chosen now
    void ShowMenu();
    void Show(BattlePage& page);

    // Does nothing when the battle has gone.
    void OnPress(uint64_t button, std::function<void()> action);
    void OnPressOfCopy(uint64_t button, std::function<void(int copy)> action);

protected:
    Ref<BattleSceneScript> scene;
    BattlePage* shown = nullptr;
    std::shared_ptr<void> backKey;
};

// One at a time lies over the battle. It is made for one battle, when that is there.
class BattlePage : public Object {
public:
    BattlePage(BattleTools& screen, uint64_t root, uint64_t wayBack) : screen(screen), root(root), wayBack(wayBack) {}

    BattleTools& screen;
    const uint64_t root, wayBack;
    virtual void OnShow() {}
    virtual void Update() {}  // each frame in which it is seen

protected:
    UIElementObject Get(uint64_t element, int copy = UISceneBase::OriginalObject) const { return screen.GetElement(element, copy); }
};

std::unique_ptr<BattlePage> MakeBattleDebugger(BattleTools& screen);
std::unique_ptr<BattlePage> MakeBattleDebugElementController(BattleTools& screen);
std::unique_ptr<BattlePage> MakeBattleDebugSkillLocker(BattleTools& screen);
std::unique_ptr<BattlePage> MakeBattleDebugStatusViewer(BattleTools& screen);
std::unique_ptr<BattlePage> MakeBattleDebugStatusController(BattleTools& screen);

// A toggle for everyone on both fields, the player's four places first.
class BattleMembers : public Object {
public:
    static constexpr int Places = 4, All = 2 * Places;
    BattleMembers(BattleTools& screen, uint64_t toggle, uint64_t name) : screen(screen), toggle(toggle), name(name) {}

    std::function<void(int place)> onChange;
    static Battle::Character* GetMember(const Battle::Model& model, int place);  // none: it is empty
    void Update(const Battle::Model& model, const std::function<bool(const Battle::Character& member)>& isUsable);
    bool IsOn(int place) const;
    void Set(int place, bool isOn) const;  // as far as it can be used
    int ChooseOne(int wanted) const;       // else the first that can be used; -1: nobody can

private:
    Toggle* Get(int place) const;
    BattleTools& screen;
    const uint64_t toggle, name;
    bool isListening = false;
};

}  // namespace Orvane
