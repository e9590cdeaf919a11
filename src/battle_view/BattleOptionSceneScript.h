// What a player looks up and sets during a battle: its rules, what has dropped, six settings, its missions. It is
// also the way out of the battle.
#pragma once

#include "ui/parts/DialogScene.h"
#include "ui/widgets/Tab.h"

namespace Orvane {

namespace Battle {
class Model;
}

class IOptionSettable {  // what one of the settings switches
public:
    virtual ~IOptionSettable() = default;
    virtual bool IsOptionEnabled() const = 0;
    virtual void SetOptionEnabled(bool isEnabled) = 0;
};
struct OptionSetting {
    IOptionSettable* option;
    int name, description;  // built-in messages
};

class BattleOptionSceneScript : public UISceneBase {
public:
    void InitializeByViewModel(Battle::Model& viewModel, std::vector<OptionSetting> settings);  // once, before the first `Show`
    void Show(Owner owner, std::function<void()> onHide);
    void Hide();

    bool isResigned = false;  // the player has given the battle up

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<Tab> AddTab(uint64_t toggle, uint64_t content, std::function<void()> fill);
    void ShowTitle(const std::string& title);  // none: nor its ground
    void ShowBattleInfo();
    void ShowSettings();
    void ShowMissions();
    void ConfirmResign();

    Battle::Model* viewModel = nullptr;
    std::vector<OptionSetting> settings;
    TabGroup tabGroup;
    std::shared_ptr<Tab> missionTab;
    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
