/*
 * Offers the last choice of the result screen: to go on, to repeat the quest or to call for help,
 * and beside it the profile and the following of whoever helped. Setup has to come before Ask,
 * which reads the data. An answer is not returned: it is left in the screen's restartQuest,
 * callRescue or overrideTransitionSceneId, and the panel closes, which is what the screen's flow
 * waits for. Meanwhile Update counts down to a restart without the player, and exchanges the panel
 * for the one with the call for help once the wait for that is over.
 */
#include "screens/result/ResultChoices.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/BattleOptions.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Friend.h"
#include "scenes/Result.h"
#include "screens/common/CapacityOver.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/friend/FriendNetwork.h"
#include "screens/quest/QuestChecks.h"
#include "screens/quest/QuestCost.h"
#include "screens/result/AutoReBattle.h"
#include "screens/result/ResultSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

using namespace UIElement::Result;

ResultChoices::ResultChoices(ResultSceneScript& screen)
    : UIPartsBase(screen), screen(screen), profile(std::make_shared<PlayerDetailView>(screen)) {
    isModal = true;
    // These three only close. No answer is written, so the values that the screen reset in Begin
    // stand, and that means simply going on.
    for (uint64_t on : {Btn_BtnNEXT_Btnpos, Btn_BtnReBattleset_BtnNEXT, Btn_BtnRescueset_BtnCANCEL}) OnClick(on, [this] { Close(); });
    OnClick(Btn_BtnRescueset_BtnNEXT, [this] {
        this->screen.callRescue = true;
        Close();
    });
    OnClick(Btn_BtnReBattleset_BtnReBattle, [this] { AskToRestart(); });
    OnClick(Btn_RightSet_MoreBtn, [this] { RequestOpenSupportPlayerProfile(); });
    OnClick(Btn_RightSet_FollowBtn, [this] { RequestFollowSupport(); });
}

void ResultChoices::Setup(std::shared_ptr<const ResultData> newData) {
    data = std::move(newData);
    // The profile belongs to the helper of one battle. If it were kept, the next result would open
    // that of the former helper without a request.
    friendProfile = std::nullopt;
    isFriendProfileRequested = false;
    // The three sets exclude each other. All are hidden here, and Ask makes one of them the root
    // that it opens.
    for (uint64_t set : {CanvasGroup_uiResult02_BtnNEXT, CanvasGroup_uiResult02_BtnReBattleset, CanvasGroup_uiResult02_BtnRescueset})
        GetElement(set).SetActive(false);
    GetElement(CanvasGroup_PositionChSet_RightSet).SetActive(data->partyCharacterSupport != nullptr);
    GetElement(Txt_RightSet_TextPlayerName).SetText(StringSurrogateUtility::ToNameLine(data->supportUserName));
    FollowBtnStatusUpdate(data->supportFollow);
}

// Only so often may others be asked.
static int32_t GetSecondsToRescueCall(const ResultData& data) {
    // When no earlier call is known, nothing counts as elapsed and the whole wait is returned.
    // With a wait of 300 and 120 elapsed, 180 remain; at 300 the result is 0, which CanCallForHelp
    // still refuses, and at 301 it is -1 and the call is allowed.
    const bool isKnown = data.lastRescueRequestAt != ResultData::InvalidRescueTime;
    const int32_t elapsed = isKnown ? GeneralUtility::CalculateTimeDifference(data.lastRescueRequestAt, true) : 0;
    return int32_t(RowOrEmpty(Accessor::MorvaConstant, MORVACONSTANT::RescueAgainRequestRequiredTime).value) - elapsed;
}

bool ResultChoices::CanCallForHelp() const { return data->isRaidBattleAndNotWon && GetSecondsToRescueCall(*data) < 0; }

void ResultChoices::Ask() {
    struct {
        uint64_t set, back;
    } shown{CanvasGroup_uiResult02_BtnNEXT, Btn_BtnNEXT_Btnpos};
    // The call for help goes before the repeat: where both would be possible, only the rescue set
    // is shown.
    if (CanCallForHelp()) shown = {CanvasGroup_uiResult02_BtnRescueset, Btn_BtnRescueset_BtnCANCEL};
    else if (data->battleIdForRestart) shown = {CanvasGroup_uiResult02_BtnReBattleset, Btn_BtnReBattleset_BtnNEXT};
    rootElementId = shown.set;
    backKeyElementId = shown.back;
    secondsToRestart = AutoReBattle::IsPossible() ? AutoReBattle::SecondsToGoOn : 0;
    GetElement(AnimGrp_BtnReBattleset_Fram04).SetActive(secondsToRestart > 0);
    Open();
    // Kept for Update, which asks with it whether something has since been laid over this panel.
    backKeyPlace = Global::inputBackKeyController().TakePlace();
    // A run of automatic repeats that cannot go on tells its reason here. Closing that dialog does
    // nothing more, so the panel stays for the player to decide.
    const int reason = AutoReBattle::IsRunning() && secondsToRestart == 0 ? AutoReBattle::GetReasonToStop(*data) : 0;
    if (reason) AutoReBattle::OpenFinishDialog(reason, this, [] {});
}

void ResultChoices::CountDownToRestart(float deltaTime) {
    if (secondsToRestart <= 0 || !IsShow()) return;
    secondsToRestart -= deltaTime;
    // Rounded up, so that 0.4 seconds still read as 1 and the display reaches 0 only at the end. A
    // negative rest is shown as 0.
    const auto shown = int32_t(std::ceil(std::max(secondsToRestart, 0.0f)));
    GetElement(TxtLabel_Fram04_TextTime)
        .SetMessageId(MsgId::UIResultReBattleNextTime, {{"time", StringUtility::SecondsToString(shown, TimeToStringFormat::mss)}});
    if (secondsToRestart > 0) return;
    // The reason is asked for at the end of the countdown, not at its start. This runs once,
    // because the guard at the top returns as soon as secondsToRestart is no longer above 0.
    if (const int reason = AutoReBattle::GetReasonToStop(*data)) AutoReBattle::OpenFinishDialog(reason, this, [this] { Close(); });
    else Restart();
}

void ResultChoices::Update(float deltaTime) {
    if (!data) return;
    CountDownToRestart(deltaTime);
    const int32_t wait =
        data->isRaidBattleAndNotWon && data->lastRescueRequestAt != ResultData::InvalidRescueTime ? GetSecondsToRescueCall(*data) : 0;
    GetElement(Img_uiResult02_Fram03).SetActive(wait > 0);
    if (wait > 0)
        GetElement(TxtLabel_Fram03_TextTime)
            .SetMessageId(MsgId::UIResultRescueLimit, {{"Count", StringUtility::SecondsToString(wait, TimeToStringFormat::mss)}});
    // No page or dialog lies over it.
    const bool isSeen = IsShowAnimationEnd() && !Global::inputBackKeyController().IsCovered(backKeyPlace);
    // The rescue set replaces the present one while the player looks on. Ask runs only after the
    // panel has closed, and as it then sets the rescue set as root, this condition does not hold a
    // second time.
    if (isSeen && rootElementId != CanvasGroup_uiResult02_BtnRescueset && CanCallForHelp()) Close(this, [this] { Ask(); });
}

// --- The same quest again

void ResultChoices::AskToRestart() {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    if (QuestUtility::IsBoostQuest(questId) && QuestUtility::ConfirmOverAdventBoostSettingOnce(questId)) {
        // The plain confirmation is used when the further check passes or the option to play
        // together is off. Otherwise another dialog asks, and a yes there goes straight to
        // Restart.
        if (QuestUtility::ConfirmOverAdventBoostSetting(questId) || !Data::LocalDataTogetherOption::enableOption()) return ConfirmRestart();
        return QuestUtility::OpenQuestConfirmationNotEnougthDialog(questId, this, [this](DialogButton button) {
            if (button == DialogButton::Positive) Restart();
        });
    }
    // Nothing is restarted from here. A price in stamina opens the recovery dialog, an item that
    // is usually consumed opens a message with its name, and other kinds of price open nothing.
    for (const QUEST_CONDITIONS& price : RowOrEmpty(Accessor::Quest, questId).conditions) {
        if (price.type == QUESTENUMERATION::CostTypeStamina)
            StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::Stamina, SceneId, this);
        else if (price.type == QUESTENUMERATION::CostTypeItem && price.consumeType == QUESTENUMERATION::ItemConsumedTypeUsually)
            Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose,
                                              MessageManager::GetMessage(MsgId::UIQuestErrorItemShortageHeader),
                                              MessageManager::GetMessageWithVariables(MsgId::UIQuestErrorItemShortageMessage,
                                                                                      {{"Item", ItemUtility::GetItemName(price.id)}}));
    }
}

void ResultChoices::ConfirmRestart() {
    auto answer = [this](DialogButton button) {
        if (button == DialogButton::Positive) Restart();
    };
    QuestUtility::OpenQuestConfirmationDialog(Global::localData().temporary->currentSelectedQuestId(), this, answer,
                                              MessageManager::GetMessage(MsgId::QuestConfirmationBattleStartAgain));
}

void ResultChoices::Restart() {
    // The countdown and several dialogs lead here, and the panel may have been closed in the
    // meantime. Then the answer has already been given.
    if (!IsShow()) return;
    // Makes the action for a dialog button that leads to another scene. It may run much later, so
    // it checks that this panel is still there and shown, and sets the destination before closing.
    auto leaveFor = [this, self = Ref(this)](uint32_t sceneId) {
        return [=, this] {
            if (!self || !IsShow()) return;
            screen.overrideTransitionSceneId = sceneId;
            Close();
        };
    };
    if (ItemUtility::OpenCapacityOverDialog(ItemUtility::GetCapacityOverType(), leaveFor(SCENES::CharacterCustomize),
                                            leaveFor(SCENES::Shop)))
        return;
    const Data::LocalData& player = Global::localData();
    const auto cost = int32_t(QuestUtility::GetQuestCostStamina(player.temporary->currentSelectedQuestId()));
    // With 15 stamina and a cost of 20 the recovery comes first. It leads back to ConfirmRestart,
    // so the player is asked again and Restart repeats its checks.
    if (player.GetCurrentStamina() < cost)
        return DataUtility::StaminaRecoveryUntilSpecifiedValue(cost, SceneId, this, [this] { ConfirmRestart(); }, {});
    screen.restartQuest = true;
    Close();
}

// --- Whoever helped

void ResultChoices::RequestOpenSupportPlayerProfile() {
    if (friendProfile) return profile->Open(*friendProfile, this, [this](int32_t followState) { FollowBtnStatusUpdate(followState); });
    const auto& support = Global::localData().temporary->supportCharacter;
    // The flag is tested and set in one step, so a second press during the request sends nothing.
    // The helper is tested before it, as otherwise the flag would be set with no request to clear
    // it.
    if (!support || std::exchange(isFriendProfileRequested, true)) return;
    ApiFriendSearch api;
    api.request.profile_id = support->userProfileId;
    Global::networkManager().Connect(
        api, this,
        [this](ApiFriendSearch& done) {
            isFriendProfileRequested = false;
            if (done.Result() != ApiCore::SUCCESS) return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
            if (!done.response->replace.profile_data.present) return;
            friendProfile = done.response->replace.profile_data;
            // Calls itself again, now with friendProfile filled, and so takes the first branch and
            // opens the profile. If the panel has closed meanwhile, the profile is kept but not
            // opened.
            if (IsShow()) RequestOpenSupportPlayerProfile();
        },
        [this] { isFriendProfileRequested = false; });
}

void ResultChoices::RequestFollowSupport() {
    const auto& support = Global::localData().temporary->supportCharacter;
    if (!support) return;
    NwoFriendProfile helper;
    helper.profile_id = support->userProfileId;
    FriendNetwork::ChangeFollowState(helper, this,
                                     [this](const NwoFriendProfile& changed) { FollowBtnStatusUpdate(changed.follow_state); });
}

void ResultChoices::FollowBtnStatusUpdate(int32_t followState) {
    // The kept profile follows the change, so that it opens with the present state the next time.
    // States 1 and 3 count as followed and lock the button; every other state leaves it usable.
    if (friendProfile) friendProfile->follow_state = followState;
    const bool isFollowed = followState == 1 || followState == 3;
    GetElement(Btn_RightSet_FollowBtn).SetButtonInteractable(!isFollowed);
    GetElement(TxtLabel_FollowBtn_TextFollow).SetMessageId(isFollowed ? MsgId::UIResultFollowed : MsgId::UIResultFollow);
}

}  // namespace Orvane
