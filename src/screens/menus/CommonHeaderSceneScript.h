// The header over the screens of the table `UICommonHeaderSettings`, and the player's own profile page, which
// opens from it.
#pragma once

#include "screens/friend/PlayerDetailView.h"
#include "screens/icons/IconListModule.h"
#include "screens/menus/CommonHeader.h"
#include "ui/parts/UICommonSceneBase.h"

namespace Orvane {

class ICommonHeader {  // a screen that makes room for the profile page itself; others are covered
public:
    virtual ~ICommonHeader() = default;
    virtual void OnPressUserProfile() = 0;
};

class CommonHeaderSceneScript : public UICommonSceneBase, public IPlayerDetail, public IPlayerDetailInput, public IIconListModule {
public:
    bool IsActive(uint32_t sceneId) const override { return HasSceneId(sceneId); }
    bool IsOpen(uint32_t sceneId) const override { return HasSceneId(sceneId); }
    bool IsClose(uint32_t sceneId) const override { return HasSceneId(sceneId); }
    void Open(uint32_t sceneId, Callback = {}) override;
    void Close(uint32_t sceneId, Callback onClosed = {}) override;
    void Release() override { screens.clear(); }
    void Destroy() override;

    void OpenCommonHeader();
    void RefleshUserData();
    void RefleshItemCount();
    static void SetActiveGlobalMenu(bool active);

    void OnPressReturnButton() override;  // the player leaves their profile

    // The player chooses a unit for the profile, from the list of their own.
    void ChooseCharacter(InputCharacterState place, std::function<void()> onOpened) override;
    void OnClickIcon(int index, const IconData& data) override;
    IconStatus GetStatus(const IconData& data) override;

    std::shared_ptr<CommonHeader> commonHeader;

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnApplicationPauseCalled(bool pause) override;

private:
    static bool HasSceneId(uint32_t sceneId);
    void OnOpenPlayerDetail();
    void OnIconListClosed();
    template <class Interface>
    void Tell(void (Interface::*what)()) {
        for (const Ref<UISceneBase>& screen : std::vector(screens))
            if (auto* listener = dynamic_cast<Interface*>(screen.Get())) (listener->*what)();
    }

    std::vector<Ref<UISceneBase>> covered;  // by the profile: what they show may lie above it
    std::vector<Ref<UISceneBase>> screens;  // those below it, from their opening of the header until they leave
    std::shared_ptr<PlayerDetailView> playerDetailView;
    InputCharacterState choosing{};
    bool isChoosing = false;
    std::map<uint32_t, std::shared_ptr<IconListModule>> lists;  // by their settings, until the profile opens again
    bool hasTakenMenu = false;  // the global one, which comes back after the profile
};

}  // namespace Orvane
