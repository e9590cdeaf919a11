/*
 * Draws the player's name, rank, stamina, currencies and pass days from the session data, and
 * answers the header's buttons. RefleshUserData redraws it all and keeps the server's stamina
 * together with the seconds since it changed. Update counts on from there, so stamina heals on
 * screen without a request. When the server's value rises, Update starts a gain, and
 * UpdateStaminaView runs the number and the gauge up to it over a short time. The maximum has to
 * be read before stamina is drawn, and the bonus button is set last, as it depends on both.
 */
#include "screens/menus/CommonHeader.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "scenes/CommonHeader.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

using namespace UIElement::CommonHeader;

namespace {

void Tell(int headerMessageId, int bodyMessageId) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, headerMessageId, bodyMessageId);
}

bool IsAtHome() { return Global::sceneController().currentSceneId == SCENES::Home; }

}  // namespace

// The heal span is a divisor in the stamina sums, so it is kept at 1 or more. The animation time
// is in milliseconds in the table and in seconds here: 1500 becomes 1.5.
CommonHeader::CommonHeader(UISceneBase& scene, std::function<void()> onOpenPlayerDetail)
    : UIPartsBase(scene, AnimGrp_uiHeader01),
      healSpan(std::max(1, int32_t(Accessor::Constant[CONSTANT::UserStaminaHealTime].value))),
      executeLimit(int32_t(Accessor::Constant[CONSTANT::UserStaminaRecoveryExecuteLimit].value)),
      gainTime(float(Accessor::Constant[CONSTANT::UserStaminaAnimationTime].value) / 1000) {
    isModal = true;
    // At home and on the quest screen the dialog is asked to show all items, elsewhere it is not.
    OnClick(Btn_icon03001_BtnPlus, [] {
        const bool showAllItem = IsAtHome() || Global::sceneController().currentSceneId == SCENES::Quest;
        CashPointUtility::ShowCashPointDialog(SceneId, Owner::Nobody(), {}, showAllItem);
    });
    OnClick(Btn_uiHeader01_BtnExtension, [] {
        if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
            menu->OnPressButton(CommonGlobalMenuSceneScript::ShopTop, uint32_t(ShopProductType::CashPoint));
    });
    OnClick(Btn_uiHeader01_Player01001, std::move(onOpenPlayerDetail));
    scene.eventDistributor.AddListenerById(Btn_uiHeader01_BtnPlus, [this](UIEvent&) { OnPressRecovery(); });
    // An On event sends the request. Other events, such as a press while the button is disabled,
    // only tell the player that stamina is over its maximum.
    scene.eventDistributor.AddListenerById(Btn_BtnBonusEnergy_BtnSet, [this](UIEvent& event) {
        if (event.eventType == UIEventType::On) RequestUserTimebonusRecovery();
        else Tell(MsgId::TimeBonusStaminaOverTitle, MsgId::TimeBonusStaminaOverText);
    });
    RefleshUserData();
}

// No stamina is ever -1, so the next view update finds a difference and redraws number, gauge and
// maximum even if the value is the same as before.
void CommonHeader::OnOpen() {
    currentStamina = -1;
    RefleshUserData();
}

// Update stands still during a pause, so its timer misses that time. Coming back, the elapsed
// seconds are measured from the clock again, which makes up for it.
void CommonHeader::OnAppPause(bool pause) {
    isAppPause = pause;
    if (!pause) RefleshUserData();
}

// What is shown.

void CommonHeader::RefleshUserData() {
    const GlobalData& session = GlobalData::Instance();
    // The constructor calls this too, perhaps before there is a user. Until user, profile and
    // player status are all there, the header stays as it is.
    if (!session.user_data.present || !session.user_profile.present || !Global::playerStatus()) return;
    // Must come before RefleshStamina, which compares with this maximum to fill the gauge and to
    // tell whether stamina is over.
    maxStamina = Global::playerStatus()->maxStamina();
    GetElement(Txt_Player01001_TextPlayerName).SetText(session.GetUserName());
    GetElement(TxtLabel_GageRANK01001_NumRANK).SetNumberToText(session.user_data.rank);
    SetVIPActive();
    RefleshStamina();
    RefleshItemCount();
    RefleshTimeBonus();
}

void CommonHeader::RefleshItemCount() {
    // A negative balance is shown as 0.
    GetElement(Txt_icon02001_NumCoin)
        .SetNumberToText(std::max<int64_t>(0, ItemUtility::GetGameCurrency()), StringUtility::MaxDigit::Digit9);
    GetElement(Txt_icon03001_NumGem).SetNumberToText(ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
    GetElement(Btn_icon03001_iconGem).SetButtonEnabled(false);
}

void CommonHeader::SetVIPActive() {
    const int32_t days = shownVipDays = GlobalData::Instance().vip_days;
    const bool isFirstKind = GlobalData::Instance().vip_type == 1;
    GetElement(Img_Player01001_IconVIP).SetActive(days > 0 && isFirstKind);
    GetElement(Img_Player01001_IconVIP2).SetActive(days > 0 && !isFirstKind);
    // The button to extend shows only for the second kind of pass and only near its end. With a
    // reminder of 3 days, it is there at 3, 2 and 1 days left, but not at 4 or 0.
    GetElement(Btn_uiHeader01_BtnExtension)
        .SetActive(days > 0 && !isFirstKind && days <= int32_t(Accessor::Constant[CONSTANT::LoginBonusVipReminderDays].value));
    const UIElementObject text = GetElement(isFirstKind ? TxtLabel_IconVIP_TextDays : TxtLabel_IconVIP2_TextDays);
    if (days >= 100) text.SetMessageId(MsgId::UICommonHeaderVipMaxDays);
    else text.SetMessageId(MsgId::UICommonHeaderVipDays, {{"Days", days}});
}

void CommonHeader::RefleshStamina() {
    const NwoUser& user = GlobalData::Instance().user_data;
    staminaLastChanged = user.stamina;
    // A clock that is set back takes nothing.
    elapsedAtReflesh = std::max(0, GeneralUtility::CalculateTimeDifference(user.stamina_last_change_time, true));
    // The seconds counted so far are already within the fresh elapsed time. Without this reset
    // they would count twice.
    staminaUpdateTimer = 0;
    UpdateStaminaView();
    // When a gain has just begun, the number has not moved yet, so the view update leaves the
    // bonus button alone. The gain's end may already lie above the maximum, and then the button
    // has to be disabled now.
    if (IsStaminaOver()) RefleshTimeBonus();
}

void CommonHeader::RefleshTimeBonus() {
    const UIElementObject button = GetElement(Btn_BtnBonusEnergy_BtnSet);
    // Away from the home screen the rest counts as 0, which hides the button. The small number on
    // it appears from 2 uses on.
    const int32_t rest = IsAtHome() && Global::playerStatus() ? Global::playerStatus()->GetTimeBonusCountRest() : 0;
    button.SetActive(rest > 0);
    GetElement(Img_BtnSet_Num).SetActive(rest > 1);
    if (rest > 0) button.SetButtonInteractableEx(!IsStaminaOver());
}

// Stamina: the server's value, and a point for each span since it changed.

int32_t CommonHeader::GetCurrentStamina() const {
    const int32_t stamina = GlobalData::Instance().user_data.stamina;
    const int32_t max = Global::playerStatus() ? Global::playerStatus()->maxStamina() : 0;
    // Stamina at or above the maximum neither heals nor gets cut. Below it, with 10 of 50, a span
    // of 300 and 650 seconds gone, 650 / 300 adds 2 and gives 12. The sum is made in 64 bits so
    // that it can't overflow before it is capped.
    return stamina >= max ? stamina : int32_t(std::min<int64_t>(int64_t(stamina) + GetElapsed() / healSpan, max));
}

// With a span of 300 and 650 seconds gone, 50 belong to the current span and 250 are left. Just as
// a point comes in, this gives the full span, not 0.
int32_t CommonHeader::GetTimeToHealStamina() const { return healSpan - GetElapsed() % healSpan; }

void CommonHeader::Update(float deltaTime) {
    const Maybe<NwoUser>& user = GlobalData::Instance().user_data;
    if (isAppPause || !user.present) return;
    if (shownVipDays != GlobalData::Instance().vip_days) SetVIPActive();  // a pass has been bought, or is over
    // Has to come before RefleshStamina, which takes over the server's value and so removes the
    // difference that is looked for here. A fall, as after spending, starts no gain.
    if (staminaLastChanged < user.stamina) StartGain();
    if (staminaLastChanged != user.stamina) return RefleshStamina();

    // Noted before the timer runs down, so that the frame which ends the gain still updates the
    // view and leaves the number at its final value. Emptying the gain also takes its end out of
    // the checks against the maximum.
    const bool isGaining = gain.timer > 0;
    if (isGaining && (gain.timer -= deltaTime) <= 0) {
        gain = {};
        GetElement(AnimGrp_uiHeader01_GageEf).SetActive(false);
    }
    const int32_t secondBefore = int32_t(staminaUpdateTimer);
    staminaUpdateTimer += deltaTime;
    // The whole seconds are compared: from 1.98 to 2.03 a new one begins. The countdown and the
    // bonus button need no more than one update a second, while a running gain needs one each
    // frame.
    const bool isNewSecond = int32_t(staminaUpdateTimer) != secondBefore;
    if (isGaining || isNewSecond) UpdateStaminaView();
    if (isNewSecond) RefleshTimeBonus();
}

void CommonHeader::StartGain() {
    // Starts from the number on screen, which may itself be halfway through an earlier gain, so
    // nothing jumps.
    gain = {gainTime, gainTime, currentStamina, GlobalData::Instance().user_data.stamina};
    const UIElementObject light = GetElement(AnimGrp_uiHeader01_GageEf);
    light.SetActive(true);
    light.PlayAnimation("BonusEnergy");
}

void CommonHeader::UpdateStaminaView() {
    int32_t shown = GetCurrentStamina();
    if (gain.timer > 0) {
        // The target can move during a gain, as when a point heals. The run then starts again from
        // the number shown, in the time that is left.
        if (shown != gain.end) gain = {gain.timer, gain.timer, currentStamina, shown};
        const float left = gain.length > 0 ? std::clamp(gain.timer / gain.length, 0.0f, 1.0f) : 0;
        // The part of the way still to go is taken off the target: from 10 to 50 with a quarter of
        // the time left, 50 - 40 * 0.25 shows 40.
        shown = int32_t(float(shown) + float(gain.start - shown) * left);
    }
    if (shown != currentStamina) {
        currentStamina = shown;
        const UIElementObject number = GetElement(TxtLabel_Player01001_NumNOW);
        if (IsStaminaOver()) {
            number.SetMessageId(MsgId::UIStaminaCurrentStamina, {{"Stamina", shown}});
            RefleshTimeBonus();
        } else {
            number.SetNumberToText(shown);
        }
        GetElement(TxtLabel_Player01001_NumMAX).SetNumberToText(maxStamina);
        // A maximum of 0 would divide by zero, and stamina over the maximum fills the gauge no
        // further than its end.
        const float fill = std::min(float(shown) / float(std::max(maxStamina, 1)), 1.0f);
        GetElement(Img_Gage01001_Gagemask).SetGauge(fill);
        if (const SceneObject* gauge = GetElement(Img_Player01001_Gage01001).GetSceneObject()) {
            const Rect area = gauge->GetRect();
            // The light sits on the edge of the filled part. The point is found in the gauge's own
            // space, then turned into a world position: with x -100, width 200 and fill 0.4 it
            // lies at -20.
            GetElement(AnimGrp_uiHeader01_GageEf)
                .SetPos(gauge->GetWorldMatrix().TransformPoint({area.x + area.width * fill, area.Center().y, 0}));
        }
    }
    // The gain's end counts too, so the countdown goes as soon as a gain is bound to fill the
    // gauge, not when the number gets there.
    const bool isHealing = currentStamina < maxStamina && gain.end < maxStamina;
    const UIElementObject time = GetElement(TxtLabel_RemainingTime_NumRemainingTime);
    time.SetText(isHealing ? StringUtility::SecondsToString(GetTimeToHealStamina(), TimeToStringFormat::mss)
                           : StringUtility::GetTimeUpString(TimeToStringFormat::mmss));
    time.SetActive(isHealing);  // a full gauge says enough
    const UIElementObject recovery = GetElement(Btn_uiHeader01_BtnPlus);
    recovery.SetButtonInteractable(currentStamina < executeLimit);
    // Even when disabled, the button reports presses, so that OnPressRecovery can say why nothing
    // can be recovered.
    recovery.SetActiveUIEvent(UIEventType::DisableOn, true);
}

void CommonHeader::OnPressRecovery() {
    if (currentStamina >= executeLimit) return Tell(MsgId::UIStaminaMaxDialogHeader, MsgId::UIStaminaMaxDialogMessage);
    StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::Stamina, SCENES::HomeNavi, Owner::Nobody());
}

// Stamina that is given away at certain hours.

void CommonHeader::RequestUserTimebonusRecovery() {
    const UIElementObject button = GetElement(Btn_BtnBonusEnergy_BtnSet);
    // Disabled before the request goes out, so that a second press can't send another. Both
    // callbacks below enable it again.
    button.SetButtonInteractable(false);
    button.GetAnimationController().StopAll();
    Global::networkManager().Connect(
        ApiUserTimebonusrecovery(), this,
        [this, backKey = Global::inputBackKeyController().Hold()](ApiUserTimebonusrecovery& api) {
            return OnResponceUserTimebonusRecovery(api);
        },
        [button] { button.SetButtonInteractable(true); });
}

// Returns true for the results it has dealt with itself, and false for the rest, which are left to
// the caller.
bool CommonHeader::OnResponceUserTimebonusRecovery(ApiUserTimebonusrecovery& api) {
    GetElement(Btn_BtnBonusEnergy_BtnSet).SetButtonInteractable(true);
    switch (api.Result()) {
        case ApiUserTimebonusrecovery::SUCCESS:
            // The use is counted here before the button is refreshed, so that the refresh works
            // with the new count. The stamina is not touched: Update notices when the server's
            // value has risen.
            if (Data::PlayerStatus* status = Global::playerStatus()) ++status->timeBonusUseCount;
            RefleshTimeBonus();
            Tell(MsgId::TimeBonusStaminaRecoveryTitle, MsgId::TimeBonusStaminaRecoveryText);
            return true;
        case ApiUserTimebonusrecovery::ERROR_USE_TIMEBONUS:  // it was used elsewhere: the home screen is out of date
            Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose, Owner::Nobody(), {}, [](DialogButton) {
                // Runs from the dialog's callback, and asks for the home screen only from the
                // callback of the change to the blank one.
                Global::transitionController().ChangeScene(
                    SCENES::Blank, [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); },
                    TransitionController::FadeOutAtStart);
            });
            return true;
        case ApiUserTimebonusrecovery::ERROR_STAMINA_MAX:
            Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose);
            return true;
        default: return false;
    }
}

}  // namespace Orvane
