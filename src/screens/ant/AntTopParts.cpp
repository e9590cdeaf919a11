/*
 * Fills three parts of the courses' top screen: the player's rank, score and stamina, the banners
 * for missions and the chest, and the countdown of a special season. The Setup methods read the
 * screen's event data and the player's local data afresh and decide which buttons are in use. Taps
 * on a button that is out of use arrive under its OutOfUse id and are answered with the reason.
 */
#include "screens/ant/AntTopParts.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/AntTop.h"
#include "screens/ant/AntMissionDialogSceneScript.h"
#include "screens/ant/AntUtility.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "ui/event/OutOfUse.h"

namespace Orvane {

using namespace UIElement::AntTop;

// --- How the player is doing

namespace {

// Made anew for each Setup and each refused tap, so that both judge by the values of that moment
// and by the same two conditions.
struct Stamina {
    const NwoUser& user = Global::localData().userData();
    const int32_t most = RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntStaminaNumMaxStamina).value;
    const int32_t recoveries = RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntStaminaTodayRecoveryLimit).value;  // a day

    // Stamina may lie above the limit: 12 of 10 is full as well, and no recovery is offered.
    bool IsFull() const { return user.ant_stamina >= most; }
    bool IsUsedUp() const { return user.ant_recovery_count >= recoveries; }
};

void TellWhyNoRecovery() {
    const Stamina stamina;
    auto tell = [](int header, const std::string& message) {
        Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(header), message);
    };
    // Both reasons can hold at once. The day's limit is told first and returns, so only one dialog
    // opens; if neither holds, none does.
    if (stamina.IsUsedUp())
        return tell(MsgId::UIAntStaminaRecoveryCountErrorHeader,
                    MessageManager::GetMessageWithVariables(MsgId::UIAntStaminaRecoveryCountErrorMessage, {{"count", stamina.recoveries}}));
    if (stamina.IsFull()) tell(MsgId::UIAntStaminaMaxErrorHeader, MessageManager::GetMessage(MsgId::UIAntStaminaMaxErrorMessage));
}

}  // namespace

AntPartsPlayerInfo::AntPartsPlayerInfo(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_UsereSet), top(top) {
    OnClick(Btn_UsereSet_iconPlus, [this] {
        using Recovery = StaminaRecoveryDialogSceneScript;
        // Drawing the top parts again brings the stamina number and the state of the plus button
        // up to date. `this->top` is the member; the bare name would be the constructor's
        // parameter, which is not captured.
        Recovery::ShowDialog(Recovery::AntStamina, SceneId, this, [this] { this->top.SetupTopParts(); });
    });
    OnClick(OutOfUse(Btn_UsereSet_iconPlus), [] { TellWhyNoRecovery(); });
}

void AntPartsPlayerInfo::Setup() {
    const AntEventData& event = *top.eventData;
    const Stamina stamina;
    GetElement(TxtLabel_UsereSet_TextPower).SetMessageId(MsgId::UIAntRank, {{"rank", AntUtility::GetRankText(event.ranking)}});
    GetElement(TxtLabel_UsereSet_TextPowernum)
        .SetMessageId(MsgId::UIAntScore, {{"point", StringUtility::NumberToCommaSeparateString(event.score)}});
    GetElement(TxtLabel_NumSet_TextHeading01NumAfter).SetNumberToText(stamina.user.ant_stamina);
    GetElement(TxtLabel_NumSet_TextHeading01Num).SetNumberToText(stamina.most);
    // In use only if both conditions are clear, the same ones TellWhyNoRecovery explains. With 3
    // of 5 stamina and a recovery left it can be tapped; at 5 of 5 it cannot.
    GetElement(Btn_UsereSet_iconPlus).SetButtonInteractableEx(!stamina.IsFull() && !stamina.IsUsedUp());
}

// --- Missions and the chest

AntPartsBannerSet::AntPartsBannerSet(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_bannerSet), top(top) {
    // Both buttons open the same dialog; Setup shows one of them, depending on whether the season
    // is a special one.
    for (uint64_t button : {Btn_bannerSet_BtnMission, Btn_bannerSet_BtnSPMission})
        OnClick(button, [this] { AntMissionDialogSceneScript::OpenAntMissionDialog(&this->top); });
    OnClick(Btn_bannerSet_BtnGacha, [this] { GachaRoot::ChangeGachaScene(uint32_t(this->top.eventData->gacha_id), SceneId, false); });
    OnClick(OutOfUse(Btn_bannerSet_BtnGacha), [] {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::SystemReleaseNotReleasedTitle,
                                                     MsgId::SystemReleaseNotReleasedMessageAnt);
    });
}

void AntPartsBannerSet::Setup() {
    const AntEventData& event = *top.eventData;
    const auto& player = Global::localData();
    GetElement(SAtlas_icon02001_iconCoin).ChangeAtlasSprite(ItemUtility::GetItemTextureName(event.reward_item_id));
    GetElement(TxtLabel_icon02001_NumCoin).SetText(ItemUtility::GetOwnedItemCountString(event.reward_item_id));
    GetElement(AnimGrp_bannerSet_QUESTIconexclamationm).SetActive(event.is_can_gacha);
    // Until that step of the tutorial is finished a tap leads to the \"not released\" message
    // instead of the chest.
    GetElement(Btn_bannerSet_BtnGacha).SetButtonInteractableEx(player.IsAntTutorialFinished(ANTTUTORIAL::AntPostBattle));
    GetElement(Btn_bannerSet_BtnMission).SetActive(!player.antData.isAntSP);
    GetElement(Btn_bannerSet_BtnSPMission).SetActive(player.antData.isAntSP);
}

// --- A special season

AntPartsSpBannerSet::AntPartsSpBannerSet(AntTopSceneScript& top)
    : UIPartsBase(top, AnimGrp_uiANTTop01_SPBannerSet), top(top), countdown(top, AntUtility::GetTimeLeftText) {}

void AntPartsSpBannerSet::OnOpen() {
    // Opening the parts outside a special season takes them off the screen again, so whoever opens
    // them need not check for it.
    if (!Global::localData().antData.isAntSP) SetActive(false);
}

// The minute that runs counts as a whole one.
void AntPartsSpBannerSet::Update(float) {
    constexpr int64_t Minute = 60;
    const auto& banners = top.eventData->sp_banner_list;
    // Only the first banner gives the time, and an empty list leaves the text alone. With 3600
    // seconds to its end date, the countdown is given an end 3660 seconds away.
    if (!banners.empty()) countdown.Show(TxtLabel_LimitedSet_TimeNum, banners[0].end_date + Minute);
}

}  // namespace Orvane
