// Where the player chooses the eight who become a Morva. Other screens open it over themselves (scene 126) and are told whom the
// player chose:
//
//     select->Open({.owner = this, .onCreate = [this](std::shared_ptr<Data::Party> party) { … }});
#pragma once

#include "net/records/Raid.h"
#include "screens/morva/MemberSelectData.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class IconSetSceneScript;
class MemberSelectPresetList;
class MemberSelectUnitList;
class UnitIcon;

// What a host wants to hear; any may be left out.
struct MorvaMemberSelectHost {
    Ref<const Object> owner;
    IUsingDetail* usingDetail = nullptr;
    std::function<void(std::shared_ptr<Data::Party>)> onCreate{};  // the Morva shall come into being
    std::function<void()> onBack{};                              // without it, the way back stays the host's
    std::function<void()> onRanking{};                           // who else plays this; without it there is no button
    std::function<void()> onExpectation{}, onBackExpectation{};  // its forecast opens and closes
    std::function<void(int presetIndex, std::shared_ptr<Data::Party>)> onDecide{};
    std::function<void(int presetIndex)> onDecideCurrent{};
    std::function<void(MemberSelectData&)> onGranSkillClick{}, onPartyContent{};
    std::function<void(int nowCount, int maxCount)> onBoostCount{};  // whom the raid's buff of the day favours
};

class MorvaMemberSelectSceneScript : public UISceneBase, public IUsingDetail, public IBackButton {
public:
    void Open(MorvaMemberSelectHost newHost);  // for the selected quest
    void OpenRaid(MorvaMemberSelectHost newHost, const NwoRaidDailyBuff& buff, int32_t stageRankExp);
    // In guild wars the player only chooses among whole parties: their own, or those of the guild.
    void OpenGranWarsIndividual(MorvaMemberSelectHost newHost);
    void OpenGranWarsBrigade(MorvaMemberSelectHost newHost, const List<NwoGranWarsOrganizeMorvaParty>& parties, int currentPresetIndex,
                             bool isOnlyChange);
    void CloseAll();  // with the forecast
    void Appear();
    void Hide();

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void OnBackEvent() override;

    MemberSelectData data;

    // For its lists.
    const NwoRaidDailyBuff* GetDailyBuff() const { return dailyBuff ? &*dailyBuff : nullptr; }
    void ShowGains(UnitIcon& icon) const;  // what the day, or the quest, gives the unit
    void OnSelectListCharacter(const MemberSelectData::Unit& unit);
    void SetPresetData(int index);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnRelease() override;

private:
    using Slot = MemberSelectData::Slot;

    void Setup(ExecType type, MorvaMemberSelectHost newHost);
    bool IsFixed() const { return data.type == ExecType::GranWarsIndividual || data.type == ExecType::GranWarsBrigade; }
    void MakeSlots(IconSetSceneScript& icons);
    void ShowSlots();
    void ShowParty();  // all that depends on who is in it
    void ShowSelection();
    void ShowSides(bool atOnce);
    void ShowBoost();
    void ShowList(bool ofPresets);
    void OnSelectPosition(Slot slot);
    void ChangeLeaderSide();
    void OpenAutomaticOrganize();
    void ViewMorvaExpectation();

    template <class... Values>
    void Tell(std::function<void(Values...)> callback, std::type_identity_t<Values>... values) const {  // a copy: the host may open it anew
        if (host.owner && callback) callback(values...);
    }

    MorvaMemberSelectHost host;
    std::optional<NwoRaidDailyBuff> dailyBuff;
    int32_t totalStageRankExp = 0;
    bool isOnlyChangeMorvaSet = false;
    std::shared_ptr<UIPartsBase> page;
    std::shared_ptr<MemberSelectUnitList> unitList;
    std::shared_ptr<MemberSelectPresetList> presetList;
};

}  // namespace Orvane
