// A round of the guild war (scene 172): the map, on which both teams stand and strike, and their people. When it has come, it
// first shows what the player has not seen yet: the opening of a phase, the own last blow, or how the round has ended.
#pragma once

#include "core/Steps.h"
#include "screens/granwars/GranWarsFightUIData.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

namespace Data {
class Party;
}
class GranWarsChatButton;
class GranWarsCutIns;
class GranWarsFightHeader;
class GranWarsFightMapPage;
class GranWarsRealTimeUpdate;
struct GranWarsSystemMessageData;

enum class GranWarsFightPageType {
    Map,
    TeamList,
    BothList,
    PartyContent,
    MorvaInfo,
    // Laid over them.
    DecideAttack,
    GranSkill,
};

class GranWarsFightSceneScript : public PagedScreen<GranWarsFightPageType>, public IBottomMenuTab {
public:
    GranWarsFightSceneScript();
    ~GranWarsFightSceneScript() override;

    GranWarsFightUIData uiData;
    GranWarsFightMapPage& GetMap() const;

    void OpenForce(uint32_t forceNumber, bool isOwn);
    void Attack(std::shared_ptr<GranWarsPlayerData> player);  // or says why not
    void OpenDetails(const GranWarsPlayerData& player);
    void OpenParty(const Data::Party& party, bool showRealHp);
    void OpenGranSkills(std::vector<uint32_t> granSkills);
    void OpenGranSkillsOf(const GranWarsPlayers& players);

    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return GetCurrentPage() == GranWarsFightPageType::BothList; }
    void OnBackEvent() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnUpdate() override;
    void OnPageChanged() override;
    void OnOutEventPre() override;
    void OnRelease() override;
    void LeaveScreen() override;

private:
    void AskForRound();
    void OnRound();
    bool TellPhaseOver();  // false: not while a battle is starting, or the screen changes

    Steps Begin();
    void Listen();  // to what the others do from now on
    Steps ShowOpening();
    std::vector<uint32_t> ListForcesWithGranSkill(bool isOwn) const;
    Steps ShowGranSkills(bool isOwn);
    Steps ShowStrike(GranWarsSystemMessageData strike, std::shared_ptr<GranWarsPlayerData> before,
                     std::shared_ptr<GranWarsPlayerData> after);
    Steps ShowLiveStrike(GranWarsSystemMessageData strike, std::function<void()> onShown);
    Steps Wait(float seconds);  // or until the player touches the screen
    void Cover(bool isCovered);

    EnumeratorController flows;
    std::unique_ptr<GranWarsRealTimeUpdate> live;
    std::shared_ptr<GranWarsFightHeader> header;
    std::shared_ptr<GranWarsCutIns> cutIns;
    std::unique_ptr<GranWarsChatButton> chat;
    bool isHurried = false, isCovered = false, isBackToLobby = false;
    int shownTab = 0;
};

}  // namespace Orvane
