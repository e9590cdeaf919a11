// The viewer's settings: what is laid on single actors, who takes blows for whom, where state graphs turn, and the stage.
#pragma once

#include "engine/Object.h"

namespace Orvane {
class Dropdown;
class UISceneBase;
}  // namespace Orvane
namespace Orvane::Battle {
class BattleActor;
}

namespace Orvane::Battle::Graphic {

class BattleActorViewer;

class BattleActorViewerUISetting : public Object {
public:
    BattleActorViewerUISetting(UISceneBase& screen, BattleActorViewer& viewer);
    void Show();
    void Hide();
    bool isShown = false;
    std::function<void()> onHidden;

private:
    Dropdown& GetDropdown(uint64_t element) const;
    int32_t GetNumber(uint64_t element) const;  // what is no number counts as 0
    bool IsOn(uint64_t element) const;
    template <class Enum>
    Enum GetChoice(uint64_t element) const;
    BattleActor* GetActor(uint64_t element) const;  // none: nobody is there
    // A button that does this, and then shows in words what is set.
    void Listen(uint64_t button, std::function<void()> action);

    void ListenToActorSettings();
    void ListenToScapegoats();
    void ListenToBranches();
    void ListenToFields();
    void ShowBranchValue();
    void UpdateText() const;
    std::string GetBranchText() const;

    UISceneBase& screen;
    BattleActorViewer& viewer;
    std::vector<Ref<BattleActor>> actors;  // that the lists offer
};

}  // namespace Orvane::Battle::Graphic
