// The roads of fate (scene 212): a character stands between the two forms that it may take. It can change between them, and on
// the other page its forms' types are boosted.
#pragma once

#include "screens/growth/TypeBoostPlan.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class FatePage { Roads, TypeBoost };

class FateBranchSceneScript : public PagedScreen<FatePage>, public IBottomMenuTab {
public:
    std::shared_ptr<Data::Character> unit;  // none: the player has still to choose
    TypeBoostPlan plan;                     // knows it in each of its forms

    void ChooseCharacter();
    void Show(std::shared_ptr<Data::Character> chosen);
    void TakeRoad(int form);  // asks the player first
    void OpenRoad(int form);  // leads to the story that does
    void ChangeSceneToPreBattle(int32_t serverId, uint32_t questId);  // with that unit's own quest, which leads back here
    void OnBackEvent() override;
    void ClosedDetail() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return int(GetCurrentPage()); }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnOutEventPost() override;
    void OnPageChanged() override;

private:
    void ShowTitle();
    void StartFateBranch(uint32_t form);

    uint32_t quest = 0;  // the line whose story led here; 0: none did
    int32_t ownerId = 0;  // who was chosen before
    bool isAsking = false;
    bool isToQuest = false;  // else the quest that the player was about to begin is forgotten
};

}  // namespace Orvane
