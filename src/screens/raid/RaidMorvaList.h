// The giants on the raids' top screen: those that the player has found, and those against which others have called for help.
// One can be looked at closely, and tells what has happened to it.
#pragma once

#include "net/records/Raid.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class RaidMorvaLog;

using RaidPlate = std::shared_ptr<const NwoRaidPlateInfo>;  // the same one for as long as the event's news are the same
enum class MorvaListTab { Discover, Relief };

class RaidMorvaList : public UIPartsBase {
public:
    explicit RaidMorvaList(UISceneBase& scene);

    void Load(MorvaListTab tab);  // what the session has heard last
    void ChangeTab(MorvaListTab tab);
    void ShowTab();
    MorvaListTab selectedListTab = MorvaListTab::Discover;
    const std::vector<RaidPlate>& GetMorvaInfoList(MorvaListTab tab) const { return morva[size_t(tab)]; }
    RaidPlate GetMorvaInfo(int listIndex) const;  // of the tab that is shown
    static bool HasLeft(const NwoRaidPlateInfo& plate);
    void UpdateMorvaTime();

    void SetMorvaListSelectedItem(int listIndex);  // opens its history
    void CloseLogWindow();
    void OpenMorvaSituation(int listIndex);

    // While several are chosen.
    enum class Choice { None, Free, Selected, Closed };
    std::function<Choice(const RaidPlate&)> getChoice;
    void ShowChoices();

    std::function<void(const NwoRaidPlateInfo&)> onSituation;  // the player wants a closer look

private:
    void ShowPlate(int index, const NwoRaidPlateInfo& plate);
    void ShowLog(const RaidPlate& plate);
    void ShowSelected();
    std::string GetPlayerName(const NwoRaidPlateInfo& plate) const;

    std::array<std::vector<RaidPlate>, 2> morva;  // by tab
    std::array<RaidPlate, 2> told;                // whose history is open, or will be when its tab is shown
    RaidPlate logged;                             // whose history the window shows
    std::shared_ptr<RaidMorvaLog> log;
};

}  // namespace Orvane
