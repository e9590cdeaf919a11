// The menu that leads from each screen to the main ones. It also keeps the home notices fresh: it asks for
// them when it starts, polls from then on, and turns each reply into the states of its buttons.
#pragma once

#include "core/Record.h"
#include "engine/Event.h"
#include "ui/parts/UICommonSceneBase.h"

namespace Orvane {

class CommonMenuMain;
struct ApiHomeNotice;
struct NwoAntNotice;
struct NwoGachaDecoration;
struct NwoGachaParam;
struct NwoRaidNotice;
struct NwoRodNotice;
struct NwoZenbelNotice;

class ICommonGlobalMenu {  // a screen that closes what it has open before the menu leaves it
public:
    virtual ~ICommonGlobalMenu() = default;
    virtual void OnPressTransition() = 0;
};

class CommonGlobalMenuSceneScript : public UICommonSceneBase {
public:
    enum MenuType : uint32_t {  // scenes, but for the last ones
        All = 0,
        MorvaTop = 26,
        HomeTop = 11,
        GachaTop = 139,
        QuestTop = 208,
        TeamTop = 69,
        ShopTop = 47,
        GuildTop = 92,
        GranWarsTop = 143,
        CampTop = 130,
        AntTop = 253,
        ZenbelRoomTop = 276,
        RodTop = 314,
        SpcialQuestLink = 65536,
        WikiLink = 65537,
        ShopRecommendDialog = 65538,
    };
    using PressCallback = std::function<void(uint32_t option)>;

    bool IsActive(uint32_t sceneId) const override;
    bool IsOpen(uint32_t sceneId) const override;
    bool IsClose(uint32_t sceneId) const override;
    void Open(uint32_t sceneId, Callback onOpened = {}) override;
    void Close(uint32_t sceneId, Callback onClosed = {}) override;
    void Release() override;
    void Destroy() override;

    // One request serves all who ask meanwhile. After a failure the reply is missing or empty.
    void StartApiHomeNotice(Owner owner = Owner::Nobody(), std::function<void(const ApiHomeNotice&)> onFinished = {});
    void SetHomePollingCallback(Owner owner, std::function<void()> onFinished);  // after every poll; one at a time
    // Polling pauses while anyone holds it off.
    void SetApiHomePollingActiveImpl(bool isActive, std::string_view key);
    bool IsApiHomePollingActive() const { return pollingActiveCheckList.empty(); }
    bool ViewNextGachaButtonInfo();  // asks again in a second, unless polling stands still

    // A press runs what screens have registered for it, once, then the menu's own answer.
    void OnPressButton(MenuType menuType, uint32_t option = 0);
    void RegisterPressCallback(MenuType menuType, PressCallback action) { externalPressCallbackDict[menuType] = std::move(action); }
    void UnregisterPressCallback(MenuType menuType) { externalPressCallbackDict.erase(menuType); }
    void UnregisterPressCallbackAll() { externalPressCallbackDict.clear(); }
    void OnPressGuildButton(uint32_t option = 0);
    void OnPressAntButton(uint32_t option = 0);
    void OnPressZenbelRoomButton(uint32_t option = 0);
    void OnPressMorvaButton(uint32_t option = 0);
    void OnPressRodButton(uint32_t option = 0);
    void TransitionScene(uint32_t nextSceneId, std::function<void()> change = {});  // by default with a fade

    void SetButtonEnabled(bool enabled);
    bool IsMenuOpened() const;
    void SetSpcialQuestLinkEventId(uint32_t eventId) { spcialQuestLinkEventId = eventId; }

    std::shared_ptr<CommonMenuMain> UIGlobalMenu;

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    enum class Service : uint32_t { Raid = 6, GranWars = 7, Gacha = 8, Shop = 9, Ant = 11 };
    static bool IsRunning(Service service);
    bool RefuseUnreleased(uint32_t releaseFlag) const;

    void UpdatePolling(float deltaTime);
    void RequestApiHomePolling();
    template <class Api>
    void ApplyReply(const Api& api);
    void UpdateMaintenance();
    void UpdateRaidNotice(const Maybe<NwoRaidNotice>& notice, bool isSpecialMission);
    void UpdateRodNotice(const Maybe<NwoRodNotice>& notice);
    void UpdateAntNotice(const Maybe<NwoAntNotice>& notice);
    void UpdateZenbelNotice(const Maybe<NwoZenbelNotice>& notice);
    void UpdateGachaButtonInfo(const NwoGachaDecoration& decoration, const List<NwoGachaParam>& limitedGachaList);

    std::map<uint32_t, PressCallback> externalPressCallbackDict;
    std::map<uint32_t, Ref<UISceneBase>> screens;  // that it was opened for
    Event<const ApiHomeNotice&> onNoticeFinished;
    Event<> onPollingFinished;
    bool isNoticeSent = false;
    float pollingInterval = 300;  // seconds until the next poll; 0: none comes
    std::vector<std::string> pollingActiveCheckList;
    int32_t raidEventState = -1;  // none
    bool canEnterRaid = false, canEnterAnt = false, canEnterRod = false;
    uint32_t spcialQuestLinkEventId = 0;
    uint32_t gachaDecorationGachaId = 0;
};

}  // namespace Orvane
