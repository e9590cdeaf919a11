// The screen on which the player picks a quest: under four tabs, on the map of a chapter, in lists. It asks the server for
// the quests first. Then it is always in one state (QuestStates.h), which shows some of its parts and knows what a touch
// does there. It opens where the player was last.
#pragma once

#include "net/records/Notice.h"
#include "screens/friend/PlayerDetailView.h"
#include "screens/menus/Banner.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/multipart/UIMultiPartsController.h"

namespace Orvane {

class QuestPartsAreaMap;
class QuestPartsBiographyBanner;
class QuestPartsCharacter;
class QuestPartsQuestList;
class QuestPartsSpecialQuestSubParts;
class QuestPartsTopList;
class QuestPartsWorldMap;
struct ApiQuestGetlist;

class QuestSceneScript : public UISceneBase,
                         public IBackButton,
                         public IBottomMenuTab,
                         public ICommonHeader,
                         public IUsingDetail,
                         public IPlayerDetail {
public:
    enum class State {
        // Four tabs, then what they lead to.
        TopMain,
        TopEvent,
        TopExplore,
        TopBiography,
        MoveToAreaMap,
        AreaMapUpdate,
        AreaMapPointSelect,
        MoveToTowerQuestList,
        StoryQuestList,
        StoryQuestListWithoutMap,
        SpecialQuestList,
        MainQuestList,
        ExploreQuestList,
        BiographyQuestList,
        TowerQuestList,
    };
    enum class Parts {
        TopList,
        QuestList,
        SpecialQuestSubParts,
        BiographyQuestList,
        BiographyCharacterList,
        BiographySubParts,
        TowerSubParts,
        WorldMap,
        AreaMap,
        TowerBackground,
        Character,
        BiographyCharacter,
    };
    // What the player is looking at. Its numbers are part of the top list's keys, and not those of the table of quests.
    enum class QuestType {
        None = 0,
        Story = 1,
        Daily = 2,
        Biography = 3,
        StoryEpTwo = 4,
        Explore = 5,
        Special = 6,
        Tutorial = 8,
        Material = 9,
        Beginner = 11,
        Bond = 12,
        Tower = 14,
    };

    QuestSceneScript();
    ~QuestSceneScript() override;

    // --- Where the player is
    void ChangeState(State state, std::initializer_list<Parts> stayParts = {});
    State GetCurrentState() const { return stateController ? stateController->GetCurrentState() : State::TopMain; }
    static constexpr bool IsTop(State state) { return state <= State::TopBiography; }
    uint32_t GetSelectedChapterId() const;  // whose map is shown; 0: none
    template <class T>
    T* GetPartsAs(Parts part) const {
        return stateController ? stateController->GetPartsAs<T>(part) : nullptr;
    }

    QuestType selectedQuestType = QuestType::None;
    uint32_t selectedSpecialQuestType = 0;  // of the event: a constant of `QUESTENUMERATION`
    uint32_t selectedEventId = 0;
    uint32_t selectedExploreChapterId = 0;
    uint32_t selectedSpecialQuestChapterId = 0;

    // --- Its parts, once the server has listed the quests
    std::shared_ptr<QuestPartsTopList> topList;
    std::shared_ptr<QuestPartsQuestList> questList;
    std::shared_ptr<QuestPartsSpecialQuestSubParts> specialQuestSubParts;
    std::shared_ptr<QuestPartsWorldMap> worldMap;
    std::shared_ptr<QuestPartsAreaMap> areaMap;
    std::shared_ptr<QuestPartsCharacter> character;
    std::shared_ptr<QuestPartsBiographyBanner> biographyBanner;
    ResourceCacheSubdivisional spriteCache;        // the events' pictures
    std::shared_ptr<BannerManager> bannerManager;  // of the event that is shown
    const NwoBanner* GetSpecialQuestBannerData(uint32_t eventId) const;  // none: the server advertises it not
    std::vector<int32_t> biographyQuestCharacterBaseIdList;

    // --- What states ask of the whole screen
    void ShowGuideMessage(State state);
    void OpenBottomMenu();
    void CloseBottomMenu();
    void SetVisibleHeaderUI(bool isVisible);
    void SetActiveAllMenu(bool isActive);
    void EvacuateUIParts(bool isHide);  // makes room for a screen over this one
    void GoHome();                      // once the player can see where they are
    void SetupBiography(uint32_t characterBaseId);
    uint32_t nextBackGroundSceneId = 0;  // 0: that of all menus
    void SetBackGroundByCharacterBaseId(uint32_t characterBaseId);
    // True: the chapter's title has been seen. Else it is shown first, and leads on by itself.
    bool CheckStoryQuestChapterTitleShown(uint32_t chapterId, bool noMap);
    void RequestPlayCharacterVoice();
    void ChangePlayerCharacter(uint32_t characterId);  // the hero looks different now
    bool AfterInEvent = false;                         // the screen has faded in
    bool skipCashClear = false;                        // whoever comes next needs to know whose biography it was

    // --- What it tells the player when a state begins to run
    enum class LocalError { None, SpecialQuestEventEnd, SpecialQuestEventEndLink } localError = LocalError::None;
    void ShowSpecialQuestEventLinkError();
    void ShowSystemReleaseInfo();
    void ShowPartyChangedByFateBranchInfo();

    // --- Away, with the selected quest
    void ChangeSceneToQuestStart();
    void ChangeSceneToFateBranch();

    void OnBackEvent() override;
    int GetFirstActiveTabIndex() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    void OnPressUserProfile() override;
    void OnPressReturnButton() override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void DeliverUIEvents(UIEventManagement events) override;
    bool DeliverUIEvent(UIEvent& event);  // to the state and its parts; false: nothing can be touched now

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;
    bool IsInEventStart() override;
    void OnInEventPost() override;
    void OnOutEventPost() override;

private:
    enum class ServerListState { Connecting, Clone, Finished };

    void RequestQuestList();
    void ApplyQuestList(const ApiQuestGetlist& reply);
    void InitializeParts();
    void InitializeStateController();
    void AttachCharacter(bool isTower, bool loadsParty);
    bool IsSpriteCacheReady() const;
    bool UpdateBackGround();

    // The first state.
    void ChangeToFirstState();
    bool ReturnToBiography();
    State OpenEvent(uint32_t eventId, LocalError whenOver);
    State OpenQuestType(QuestType type);
    State OpenLastQuest(uint32_t questId);
    State OpenLastStory(uint32_t chapterId);
    State OpenLastSpecialStory(uint32_t questId);

    void OnClickBottomMenuTab(int index);
    void MarkTabs() const;  // where something waits
    void CallApiQuestReadChapter(uint32_t chapterId);
    void ChangeSceneReadyToBattle();
    void ChangeSceneEventScenario();

    std::unique_ptr<UIMultiPartsController<State, Parts>> stateController;
    std::vector<std::shared_ptr<UIStateBase>> states;
    State requestedState = State::TopMain;
    ServerListState serverList = ServerListState::Connecting;
    BottomMenuTabs tabs;
    List<NwoBanner> specialQuestBannerList;
    int32_t biographyQuestShortcutCharacterBaseId = 0;
    uint32_t currentBackGroundSceneId = 0;
    bool isQuestStart = false;  // it leaves for the selected quest
    float waited = 0;  // for the events' pictures
    uint32_t requestPlayVoiceCharacterUId = 0;
};

}  // namespace Orvane
