// After a lost raid the player asks others to go on with the giant: friends, whole guilds, and whoever passes by.
#pragma once

#include "net/records/Raid.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct ApiRaidMorvarescue;
namespace Battle {
class Result;
}

class CallRescueSceneScript : public UISceneBase {
public:
    // With those whom the battle's result offers. `onEnd` comes when the player has asked or declined.
    static void Open(const Battle::Result& result, Owner owner, std::function<void()> onEnd);

protected:
    void OnInitialize() override;
    void DeliverUIEvents(UIEventManagement events) override;

private:
    enum Tab { Friend, Guild, Guest, TabCount };

    void OnToggled(const UIEvent& event);
    void Select(Tab tab, size_t index, bool isOn);
    void ChangeTab(Tab tab);
    void ShowRow(Tab tab, int index);
    void ShowChoice();

    void CallRescue();
    void OnAnswered(ApiRaidMorvarescue& api);
    std::string GetSummary() const;
    void ExitScene();

    std::shared_ptr<DialogPartsBase> panel, band;
    List<NwoMorvaRescueProfile> profiles;
    List<NwoMorvaRescueGuildData> guilds;
    std::array<std::vector<uint32_t>, TabCount> offered, chosen;  // ids; those chosen in the order in which they were
    Tab currentTab = Friend;
    std::function<void()> onEnd;
};

}  // namespace Orvane
