// The guild war's lobby (scene 143): entries, the rounds, others' wars, places and rewards. What it offers is decided by the
// period in which the player comes.
#pragma once

#include "data/GlobalGranWarsData.h"
#include "screens/granwars/GranWarsUIData.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

namespace Data {
class Character;
class Party;
}  // namespace Data

enum class GranWarsPageType {
    CommonMenu,
    EntryTeamList,
    RankingList,
    SetBattleType,
    SetSelfBattleType,
    SelectParty,
    PartyContent,
    Watch,
    RewardList,
    MorvaInfo,
    MorvaPreSetSelect,
    // Laid over them.
    EntryMemberList,
    GranSkill,
};

class GranWarsMainSceneScript : public PagedScreen<GranWarsPageType>, public IBottomMenuTab {
public:
    using PeriodType = Data::GlobalGranWarsData::PeriodType;

    GranWarsUIData uiData;
    std::shared_ptr<class GranWarsRoundList> rounds;  // for the pages that show them
    PeriodType period = PeriodType::PeriodNone;  // in which the player came
    bool isStoryAhead = false;                   // or being told: rewards wait for its end

    void ChangePage(GranWarsPageType page);  // asks for the teams that may be entered, where they are shown
    void ConfirmCancelled();                 // an entry has been taken back
    void CancelEntry();
    void EnterAlone(ApiGranwarsentryperiodSingleteamentry::Request entry);

    // Closer looks, over the page that asks. One's own lone entry can be taken back there.
    void OpenParty(const Data::Party& party, bool isOwnEntry = false);
    void OpenMorvaInfo(std::shared_ptr<Data::Party> party, bool isOwnEntry = false);
    void OpenGranSkills(std::vector<uint32_t> granSkills);
    void OpenGranSkillOf(const Data::Character* leader);

    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnUpdate() override;
    void OnPageChanged() override;
    void LeaveScreen() override;

private:
    void OnMenu(const ApiGranwarscommonMenu::Replace& menu);
    void OnTab(GranWarsPageType page);
    void TellThatPeriodIsOver();

    static constexpr int NoTab = -1;  // of the deeper pages, which have no menu but the way back
    int shownTab = 0;
    bool isBackFromWatchWar = false, hasStory = false;
};

}  // namespace Orvane
