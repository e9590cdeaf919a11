/*
 * Asks the player to confirm an attack on one rival and starts the battle once they agree. Opening
 * draws the rival from target and the attacks left from the shared uiData; an update about that
 * rival redraws the dialog or, if they have fallen, closes it with a notice. Agreeing writes the
 * battle into the global war data and hands the request to StartBattle, whose refusal handler
 * clears that data again.
 */
#include "scenes/GranWarsFightConfirmAttack.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "screens/common/StartBattle.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsFightCorps.h"
#include "screens/granwars/GranWarsFightPages.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsFightConfirmAttack;
using GranWarsView::MemberElements, GranWarsView::MemberPlace;

class GranWarsFightConfirmAttackSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsFightConfirmAttackSceneScript);

GranWarsFightConfirmAttackPage::GranWarsFightConfirmAttackPage(GranWarsFightSceneScript& screen, UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogConfirmAttack01, AnimGrp_uiDialogConfirmAttack01_Dialogset01b, Btn_Dialogset01b_BtnRETURN),
      screen(screen) {
    OnClick(Btn_Dialogset01b_BtnRETURN, [this] {
        if (!IsBattleStarting()) this->screen.Back();
    });
    OnClick(Btn_Dialogset01b_BtnDECIDE, [this] { Attack(); });
    // Somebody else may fell them while the player thinks.
    screen.uiData.onUpdatePlayerData.Add(this, [this](const GranWarsPlayerData& player, bool) {
        // An update counts only while the dialog is open, concerns this very rival and no battle
        // is starting. A rival who still stands is drawn afresh.
        if (!IsShow() || !target || player.isAlly || player.teamMemberId != target->teamMemberId || IsBattleStarting()) return;
        if (!HasFallen(player)) return OnOpen();
        this->screen.Back();
        GranWars::ShowNotice(MsgId::GranwarsDialogDecideTitle, MsgId::GranwarsDialogDefeated);
    });
}

void GranWarsFightConfirmAttackPage::OnOpen() {
    static constexpr MemberElements Target = WAR_MEMBER_ELEMENTS(Position, Target, 1);
    const GranWarsFightUIData& data = screen.uiData;
    GranWarsView::ShowMembers(*GetParent(), Target, {target}, MemberPlace::Force, true);
    GetElement(Target.info, 0).SetActive(false);  // the list has told all of them
    GetElement(TxtLabel_AttackCount_CountBforeText).SetNumberToText(data.attackRemain);
    // The subtraction is done in signed 64 bits, so 0 attacks left gives -1, which max turns into
    // 0.
    GetElement(TxtLabel_AttackCount_CountAfterText).SetNumberToText(std::max<int64_t>(int64_t(data.attackRemain) - 1, 0));
    GetElement(TxtLabel_Dialogset01b_TextContent)
        .SetMessageId(data.remainingTime() > data.battleLimitTime ? MsgId::GranWarsPartySeleteEnemyNotTip
                                                                  : MsgId::GranWarsPartySeleteEnemyTip);
}

void GranWarsFightConfirmAttackPage::Attack() {
    Data::GlobalGranWarsData& war = *Global::localData().dataGranWars;
    const GranWarsFightUIData& data = screen.uiData;
    ApiGranwarsfightperiodBattlestart api;
    api.request = {uint32_t(data.currentRound()), data.currentRoundData.enemyTeamId, target->teamMemberId};
    // Filled before StartBattle, since api is moved away there. beforeTheBattleData is a copy, so
    // later changes to target leave it as it was.
    war.attackTeamId = api.request.team_id;
    war.attackTeamMemberId = api.request.team_member_id;
    war.beforeTheBattleData = std::make_shared<GranWarsPlayerData>(*target);
    StartBattle(std::move(api), BattleOf<ApiGranwarsfightperiodBattlestart>(), this, [this](ApiGranwarsfightperiodBattlestart& refused) {
        Global::localData().dataGranWars->ClearBattleData();
        GranWars::Explain(refused, this, [this] { screen.Back(); });
    });
}

}  // namespace Orvane
