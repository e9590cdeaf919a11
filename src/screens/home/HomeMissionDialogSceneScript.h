// The mission boards in a dialog over any screen: those of the home screen, and those of the player's guild.
#pragma once

#include "screens/home/GuildMissionDialogView.h"
#include "screens/home/HomeMissionDialogView.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

class HomeMissionDialogSceneScript : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    static void OpenHomeMissionDialog(std::shared_ptr<HomeMissionDataList> data, HomeMissionCallbacks callbacks);
    static void OpenHomeMissionPageDialog(uint32_t startPage, HomeMissionPages pageData, HomeMissionCallbacks callbacks);

    // Asks the server first. One of the two runs in the end; the board is the one that the guild works on, if any.
    using OnGuildMissionClosed = std::function<void(const GuildMissionBoardData* board)>;
    static void OpenGuildMissionDialog(Owner owner, OnGuildMissionClosed onClosed, std::function<void()> onNotAffiliationError);
    static void OpenLasttimeGuildMissionDialog(Owner owner, std::function<void()> onClosed, std::function<void()> onNotAffiliationError);
    static void OpenGuildMissionDialog(std::shared_ptr<const GuildMissionBoardDataList> boards, Owner owner, OnGuildMissionClosed onClosed);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return currentView != homeMissionDialog || homeMissionDialog->IsAnimationEnded(); }
    void OpenUnitDetail();  // of a guild's reward: the screen below makes room
    void ClosedUnitDetail();

    std::shared_ptr<HomeMissionDialogView> homeMissionDialog;
    std::shared_ptr<GuildMissionDialogView> guildMissionDialog;

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void DeliverUIEvents(UIEventManagement events) override;
    void OnRelease() override;

private:
    enum class BoardView { Home, Guild };
    static void LoadAndOpen(BoardView view, std::function<void(HomeMissionDialogSceneScript&)> open);
    void Show(BoardView view, std::function<void(HomeMissionDialogSceneScript&)> open);

    std::shared_ptr<UIPartsBase> currentView;
};

}  // namespace Orvane
