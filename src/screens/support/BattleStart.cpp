/*
 * Takes a party and an optional helper from the press of the start button to the request that
 * begins a battle. Check looks for an obstacle, stores the helper and asks for confirmation; a
 * positive answer sends the request for a quest, or for a raid if the selected quest id is 0. From
 * a passed check onward battleStart blocks further attempts, and Cancel is the way back: it frees
 * the flag and removes the helper from the party and the temporary data. A refusal by the server
 * either leads to the common error dialog or cancels the start and explains why.
 */
#include "screens/support/BattleStart.h"

#include "core/DialogManager.h"
#include "core/MsgId.h"
#include "data/BattleOptions.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/CommonErrors.h"
#include "screens/common/StartBattle.h"
#include "screens/quest/QuestUtility.h"
#include "screens/result/ReBattleButtons.h"
#include "screens/support/SupportMemberList.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

namespace Orvane {

using Data::SupportCharacter;

// --- May they fight?

namespace {

// The message ids of the dialog that tells the player why the battle cannot start.
struct Obstacle {
    int header, text;
};

// The sides that fight need somebody of their own.
bool SideMemberEnabled(const Data::Party& party, uint32_t questId) {
    const auto sides = QuestUtility::GetEnablePartySides(&party, questId);
    // all_of is true for an empty list, so a party without any side to fight must be ruled out
    // separately.
    return !sides.empty() && std::ranges::all_of(sides, [](const Data::Side* side) {
        return std::ranges::any_of(side->memberData, [](const auto& member) { return member->isValid(); });
    });
}

constexpr int HelperOfOtherSide = 8202;

// Reports the first obstacle found, so the order of the checks decides which message the player
// sees; an empty result lets the battle go on. The helper may be null, and an invalid one counts
// as none.
std::optional<Obstacle> FindObstacle(const Data::Party& party, const SupportCharacter* support) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
    const bool hasSupport = support && support->isValid();
    if (!SideMemberEnabled(party, questId)) {
        // The sides are already known to be lacking here; the quest's first rule merely picks the
        // text that fits.
        if (quest.rules[0] == QUESTENUMERATION::RulePartyLaw) return Obstacle{6972, 6973};
        if (quest.rules[0] == QUESTENUMERATION::RulePartyChaos)
            return Obstacle{MsgId::err_INVALID_PARTY_CHAOS_Header, MsgId::err_INVALID_PARTY_CHAOS};
        return Obstacle{MsgId::err_INVALID_PARTY_Header, MsgId::err_INVALID_PARTY};
    }
    if (hasSupport && !DataUtility::IsSetCharacterAtSupportIndex(&party)) return Obstacle{7501, MsgId::err_INVALID_PARTY_SUPPORT_ONLY};
    // The helper is not among the party's own members, so their character is tested against the
    // rule separately.
    if (!QuestUtility::IsRuleConditionPassedParty(&party, questId, hasSupport) ||
        (hasSupport && !QuestUtility::IsRuleConditionPassed(support->memberData->character.get(), questId)))
        return Obstacle{7499, MsgId::err_INVALID_PARTY_RULE_CONDITION};
    // With a helper it takes a little more, as their panel says.
    const uint32_t needed = quest.requiredStrengthValue, strength = GetStrengthWith(party, support);
    // A need of 0 means no limit. For a need of 5000, a strength of exactly 5000 is enough alone
    // but not with a helper, where 5001 is the least that passes.
    if (needed != 0 && (strength < needed || (hasSupport && strength == needed))) return Obstacle{7838, MsgId::err_INVALID_PARTY_STRENGTH};
    // A neutral helper fits either army; any other must belong to the side that starts.
    if (hasSupport && support->armyId != ArmyId::Neutral && support->armyId != party.startingSideId)
        return Obstacle{MsgId::err_INVALID_PARTY_Header, HelperOfOtherSide};
    return {};
}

}  // namespace

void BattleStart::Check(std::shared_ptr<SupportCharacter> support) {
    Data::LocalData& player = Global::localData();
    const auto party = player.currentParty();
    // A second press while the first is being confirmed or sent does nothing, and neither does a
    // press without a party.
    if (battleStart || !party) return;
    if (const auto obstacle = FindObstacle(*party, support.get())) {
        // Nothing has been stored yet, so the player can change the party and try again without a
        // Cancel.
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, obstacle->header, obstacle->text);
    }
    battleStart = true;
    // Removes a helper left from an earlier try before the new one is set. With no helper chosen,
    // the lines below store null in both places.
    party->ClearSupportMember();
    if (Data::Side* side = party->startingSide()) side->supportMember = support;
    // The party's side took its own share of the pointer above, so it can be moved from here, but
    // not earlier. The requests read the helper from this place.
    player.temporary->supportCharacter = std::move(support);
    Ask();
}

void BattleStart::Cancel() {
    battleStart = false;
    Data::LocalData& player = Global::localData();
    if (const auto party = player.currentParty()) party->ClearSupportMember();
    player.temporary->supportCharacter = nullptr;
    // Comes last, so that the handler finds the flag and the helper already reset.
    onCancel();
}

// --- Does the player want it?

void BattleStart::Ask() {
    auto onClick = [this](DialogButton button) {
        // Fetched again when the button is pressed, as the dialog may have been open for a while;
        // if the party is gone, that counts as a refusal.
        const auto party = Global::localData().currentParty();
        if (button != DialogButton::Positive || !party) return Cancel();
        Global::localData().temporary->PreserveBattleMember();
        if (Global::localData().temporary->currentSelectedQuestId() != 0) CallApiQuestStart(*party);
        else CallApiRaidBattleStart(*party);
    };
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    if (questId == 0) return OpenMorvaBattleConfirmationDialog(onClick);
    QuestUtility::OpenQuestStartDialog(questId, this, onClick);
}

void BattleStart::OpenMorvaBattleConfirmationDialog(DialogCallback onClick) {
    const int64_t recommended =
        RowOrEmpty(Accessor::MorvaRank, Global::localData().temporary->GetMorvaRankFromNwoMorvaDetailInfo()).recommendedLevel;
    // The warning appears strictly below this level. If 50 is recommended and the threshold is 10,
    // an average of 39 warns and 40 does not; if 5 is recommended, the result of -5 is raised to 0
    // below and nothing warns.
    const int64_t warningLevel = recommended - Accessor::QuestConstant[QUESTCONSTANT::RecommendedLevelWarningThresholdMorvaBattle].value;
    std::string message = MessageManager::GetMessage(MsgId::RaidConfirmationBattleStart) + "\n";
    if (QuestUtility::CalcPartyAverageLevel(0) < std::max<int64_t>(warningLevel, 0))
        message += MessageManager::GetMessage(MsgId::RaidConfirmationLowAverageLevel) + "\n";
    const ConfirmationParam stamina{.name = MessageManager::GetMessage(MsgId::RaidConfirmationStaminaConsumed),
                                    .possessionNum = RaidUtility::CalcRaidStamina(),
                                    .consumedNum = 1,
                                    .digitType = StringUtility::MaxDigit::Digit6,
                                    .consumedText = {}};
    Global::dialogManger().OpenConfirmationDialog(std::move(message), {stamina}, this, std::move(onClick));
}

// --- What does the server say?

namespace {

// An expired quest has a dialog of its own and skips the refresh. After other errors the quest
// data is refreshed first, and closing the dialog leaves this scene: to the home scene if the
// stamina cost has changed, otherwise to the quest scene.
void Explain(ApiQuestStart& api) {
    const int32_t result = api.Result();
    if (result == ApiQuestStart::ERROR_QUEST_EXPIRED) return QuestUtility::OpenOverQuestPeriodDialog();
    QuestUtility::RefleshTemporaryQuestData(false);
    const bool isCostChanged =
        result == ApiQuestStart::ERROR_QUEST_START_USE_STAMINA_INCREASE || result == ApiQuestStart::ERROR_QUEST_START_USE_STAMINA_DECREASE;
    // The dialog belongs to nobody and its callback holds just a flag, so it does not depend on
    // this object still being there.
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk, Owner::Nobody(), {}, [isCostChanged](DialogButton) {
        auto goOn = [isCostChanged] {
            if (isCostChanged) Global::transitionController().ChangeScene(SCENES::HomeNavi);
            else TransitionUtility::ChangeQuestScene();
        };
        Global::transitionController().ChangeScene(SCENES::Blank, goOn, TransitionController::FadeOutAtStart);
    });
}

// A raid that is over or won sends the player back to its top scene. After other errors the dialog
// just closes, and since Send has cancelled by then, a new try is possible.
void Explain(ApiRaidBattlestart& api) {
    const bool isOver = api.Result() == ApiRaidBattlestart::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME ||
                        api.Result() == ApiRaidBattlestart::ERROR_ALREADY_MORVA_DEFEATED;
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose, Owner::Nobody(), {}, [isOver](DialogButton) {
        if (isOver) Global::transitionController().ChangeScene(SCENES::RaidTop);
    });
}

}  // namespace

void BattleStart::CallApiQuestStart(const Data::Party& party) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    const auto& support = Global::localData().temporary->supportCharacter;
    ApiQuestStart api;
    api.request.quest_id = int32_t(questId);
    // 0 stands for a start without a helper.
    api.request.npc_id = support ? support->questNpcId : 0;
    api.request.is_tutorial = DataUtility::IsTutorial();
    // The cost as reckoned here; the server has its own errors for a cost that has gone up or
    // down, which Explain handles.
    api.request.use_stamina = int32_t(QuestUtility::GetQuestCostStamina(questId));
    api.request.auto_restart_flag = Data::LocalDataReBattleOption::enableOption && UIButtonReBattle::IsEnable();
    api.request.boost_count = QuestUtility::CountRuns(questId);
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::QuestStarted);
    Send(std::move(api), party);
}

void BattleStart::CallApiRaidBattleStart(const Data::Party& party) {
    ApiRaidBattlestart api;
    api.request.morva_id = Global::localData().temporary->raidTargetMorvaId();
    api.request.attack_type = Global::localData().temporary->raidAttackType;
    Send(std::move(api), party);
}

// Fills in what both requests share, so their field names must agree. The type of Api also selects
// the Explain overload and the BattleOf handed on, and another kind of battle would need both.
template <class Api>
void BattleStart::Send(Api api, const Data::Party& party) {
    api.request.party_no = party.number;
    api.request.start_side_priority = int32_t(party.startingSideId);
    // Without a helper these fields keep the values the request was created with.
    if (const auto& support = Global::localData().temporary->supportCharacter) {
        api.request.support_profile_id = int32_t(support->userProfileId);
        api.request.support_element = int32_t(support->element);
    }
    auto onRefused = [this](Api& refused) {
        // Results from this code upward are common errors, not refusals of this battle: they leave
        // through their own dialog, without Cancel, so battleStart stays set.
        if (refused.Result() >= Api::ERROR_DATE_HAS_BEEN_CHANGED) {
            LeaveToCommonErrorDialog(refused);
            return false;
        }
        // Undone before explaining, so that the start is already reset when the player closes the
        // dialog.
        Cancel();
        Explain(refused);
        return true;
    };
    StartBattle(std::move(api), BattleOf<Api>(), this, onRefused, [this] { Cancel(); });
}

}  // namespace Orvane
