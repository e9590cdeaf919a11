// Where Zenbel grow (scene 275). One stands on the left between its abilities; on the right, a page shares out its skill points, another raises its
// highest level, and a third changes what it wears. Whoever leads here may name it:
//
//     Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen, [zenbel] {
//         if (auto* screen = Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen)) screen->zenbel = zenbel;
//     });
#pragma once

#include "data/ZenbelStrengthenUtility.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

struct NwoItem;
class AbilityPlan;
class SkillPointPlan;
class ZenbelStrengthenCommonView;
enum class ZenbelStrengthenPage { SkillSetting, LevelLimitRelease, SetAbility, Common };

class ZenbelStrengthenSceneScript : public PagedScreen<ZenbelStrengthenPage>, public IBottomMenuTab {
public:
    std::shared_ptr<Data::Zenbel> zenbel;  // the player's own record, which replies renew; none: nobody has been chosen
    Event<> onChange;  // another one, or what has become of it
    std::vector<uint32_t> news;  // abilities that it has gained or raised, and that the player has just learnt of

    void ChooseZenbel();
    void OpenAbilities(std::optional<int> place = {});  // for one of its places, as `AbilityPlan` counts them; none: a free one
    ZenbelStrengthenCommonView* GetCommon() const;

    // --- The orders to the server. What comes of one is shown and played.
    void AllocateSkillPoints(const SkillPointPlan& plan);
    void ResetSkillPoints();
    void RaiseLevelLimit(const List<NwoItem>& items);
    void SetAbilities(const AbilityPlan& plan);

    void OnBackEvent() override;
    void ClosedDetail() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return shownTab; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnPageChanged() override;
    void LeaveScreen() override;

private:
    void Choose(std::shared_ptr<Data::Zenbel> chosen);
    void ShowTitle();
    void Teach(std::function<void()> then);  // what the page is for, on the first visit
    template <class Api>
    void Send(const Api& api, std::function<void()> onDone);
    void TellNews(ZenbelStrengthenUtility::Abilities gained, ZenbelStrengthenUtility::Abilities raised);

    int shownTab = 0;  // it stays while abilities are set
};

}  // namespace Orvane
