// Which units and symbols players use most in a quest or on a course: three rankings, each with its first ranks
// and the others below.
#pragma once

#include "screens/icons/IconListModule.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class UseRateRankingListSceneScript : public UISceneBase,
                                      public IUsingDetail,
                                      public IUsingDetailAttachedItemDetail,
                                      public IUsingDetailOpenMaxCharacterDetail {
public:
    enum class RankingType { Character, Weapon, Soul };

    // One module for each ranking, in their order. Without any in either list nothing opens.
    void Open(uint32_t owner, std::function<void()> onReturn, IconListModules top, IconListModules others);
    static std::shared_ptr<IconListModule> GenerateRankingListModule(std::vector<IconData> elements, IconListSettings settings,
                                                                     bool isPossessionEffectEnabled);
    static IconStatus GetStatus(const IconData& data);  // whether the player has it

    bool IsOpen() const { return isOpen; }
    static UseRateRankingListSceneScript* FindOpen();  // screens below it leave all to it
    void OnPressReturnButton();
    void Close(std::function<void()> onClosed, bool isRestoreScene, bool closeBottomMenu, bool resetIconStatus);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }
    bool usingMaxCharacterDetail() const override { return true; }
    bool usingDefaultMaxParameter() const override { return false; }

protected:
    void OnInitialize() override;

private:
    void MakeSlots();
    void ChangeRankingType(RankingType type);
    void ShowAgain();
    IUsingDetail* GetHost() const;

    std::array<IconListModules, 2> lists;
    std::array<int, 2> slotCounts{};
    RankingType type{};
    std::array<Vector2, 3> scrolledTo;  // by each ranking
    std::function<void()> onReturnCallback;
    std::shared_ptr<DialogPartsBase> page;
    bool isOpen = false, hasSlots = false;
};

}  // namespace Orvane
