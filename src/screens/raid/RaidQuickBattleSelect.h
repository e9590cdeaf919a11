// Quick battles: the player chooses several giants and a party, and the server settles it all at once. Open for as long as
// giants are chosen; the party stands where the event's news were.
#pragma once

#include "screens/raid/RaidMorvaList.h"
#include "screens/raid/RaidQuickBattle.h"
#include "screens/result/ResultData.h"

namespace Orvane {

class RaidPartySelect;
class RaidTopSceneScript;

class RaidQuickBattleSelect : public UIPartsBase {
public:
    explicit RaidQuickBattleSelect(RaidTopSceneScript& screen);

    static int32_t GetSelectNum();  // how many the player can pay for
    bool IsBusy() const { return isBusy || !IsAnimationEnd(); }  // with what comes of the choice
    void OnSelectMorva(int listIndex);
    void ForgetThoseWhoLeft();
    void ShowSelection();
    void ShowSelectNum();
    void Update(float deltaTime) override;

    const std::shared_ptr<RaidPartySelect> partySelect;

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnRelease() override;

private:
    bool IsSelected(const RaidPlate& plate) const { return std::ranges::count(selectMorvaDataList, plate) > 0; }
    bool CheckSelectMorvaMax() const { return int32_t(selectMorvaDataList.size()) >= GetSelectNum(); }
    void OnAutoSelectMorva();
    void OnQuickBattle();
    void OnBattleCheckDecision();
    void CallApiRaidQuick();
    void OnFought(const ApiRaidQuick& api);
    void PlayBattle(std::function<void()> next);
    void TellRefused(const QuickDialogData& refused, std::function<void()> next);
    void CallApiHomeNotice();
    void OnResultEnd();
    void Leave(std::function<void()> afterwards = {});
    void ShowMode(bool isShown);
    void SetMenusShown(bool isShown);

    RaidTopSceneScript& screen;
    std::vector<RaidPlate> selectMorvaDataList;  // of both tabs, as they were chosen
    bool isBusy = false;
    ResultDataSetupParameter resultSetupData;
};

}  // namespace Orvane
