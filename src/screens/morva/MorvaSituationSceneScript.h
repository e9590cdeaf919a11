// Shows one Morva closely (scene 216), over the screen that opened it: one that is there, or the one that a party would become.
//
//     if (auto* situation = Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation)) {
//         situation->host = {.owner = this, .onMorvaSet = [this] { … }, .onBack = [this] { … }};
//         situation->SetExpectation(lawUnits, chaosUnits, leader, ExpectationType::Quest);
//     }
#pragma once

#include "data/MorvaForecast.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"

namespace Orvane {

struct NwoMorvaDetailInfo;
struct NwoRaidDailyBuff;
struct NwoRaidPlateInfo;

enum class ExpectationType {
    Quest,
    Raid,
    GranWarsIndividual,
    GranWarsIndividualEntry,
    GranWarsBrigade,
    GranWarsBrigadeChangeSet,
    GranWarsBrigadeEntry,
    Favorite
};

using Data::MorvaUnits;
class MorvaModelView;
class UIButtonTogether;
struct MorvaSheet;

// What the screen below wants to hear, until it is replaced. Any may be left out.
struct MorvaSituationHost {
    Ref<const Object> owner;
    std::function<void()> onMorvaSet{};  // the party shall become this Morva
    std::function<void()> onCurrent{};   // the present one shall stay
    std::function<void()> onConfirmation{}, onGranSkillInfo{};
    std::function<void()> onBack{};               // it has closed
    uint32_t titleTableId = 0, guideTableId = 0;  // the bar that comes back when it closes; 0: none
};

class MorvaSituationSceneScript : public UISceneBase, public IBottomMenuTab, public IBackButton {
public:
    MorvaSituationSceneScript();
    ~MorvaSituationSceneScript() override;

    MorvaSituationHost host;
    Ref<UISceneBase> overrideBottomMenuTab;  // an `IBottomMenuTab` whose tabs stand below; none: only the way back

    // Each opens it. The buff and the experience matter in raids.
    void SetExpectation(const MorvaUnits& law, const MorvaUnits& chaos, std::shared_ptr<const Data::Character> leader, ExpectationType type,
                        const NwoRaidDailyBuff* dailyBuff = nullptr, int32_t totalStageRankExp = 0);
    void SetRaidSituation(const NwoRaidPlateInfo& morva, bool isShowPlayerName);
    void SetGranWarsSituation(const NwoMorvaDetailInfo& morva);
    void SetActive(bool isActive);  // hidden, it stays ready
    void Close();

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    void Open(MorvaSheet newSheet, uint32_t titleTableId, bool hasBottomMenu);
    void Show(MorvaSheet newSheet);
    void ShowForm(bool newIsOptional);
    void ShowPart(int part);
    void ShowSkill(int place) const;
    void OpenSkill(int place) const;
    void ShowTime();
    void ShowTogetherOption();
    void Tell(std::function<void()> MorvaSituationHost::* what) const;

    std::unique_ptr<MorvaSheet> sheet;  // none before it first opens
    std::function<void()> expect;       // once more; none: the Morva is there already
    std::unique_ptr<MorvaModelView> model;
    std::unique_ptr<UIButtonTogether> reBattleButton;
    int selectedPart = 0;
    bool isOpen = false, isOptionalMorva = false;
    std::optional<int64_t> endDate;  // of a raid that still goes on
    int32_t shownSeconds = 0;
};

}  // namespace Orvane
