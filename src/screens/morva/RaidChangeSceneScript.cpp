/*
 * Lets the player spend cores to turn a party into a Morva for the raid. The scene opens the raid
 * header and the borrowed selection screen, and switches the header between member list and
 * forecast as the selection reports it. A finished party goes through `AskForCores`, then
 * `CallApiRaidCreateMorva`, then `PlayMorvaChange`, which ends in the raid's progress screen. The
 * forecast screen shows this scene's bottom tabs, a link that is set at the start and cleared on
 * release.
 */
#include "screens/morva/RaidChangeSceneScript.h"

#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "screens/common/CapacityOver.h"
#include "screens/common/CommonErrors.h"
#include "screens/common/ItemShortageDialogSceneScript.h"
#include "screens/morva/MorvaChangeDirectionSceneScript.h"
#include "screens/morva/MorvaMemberSelectSceneScript.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(RaidChangeSceneScript);

namespace {

template <class Screen>
Screen* Find(uint32_t sceneId) {
    return Global::sceneController().FindSceneBase<Screen>(sceneId);
}

// Reached in two ways: from the item dialog before the request, and from the server's refusal
// after it.
void TellOfMissingCores() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIMorvaErrorDialogShortageMorvaCore,
                                                 MsgId::UIMorvaErrorDialogShortageMorvaCoreMessage);
}

void CloseHeader() {
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Close();
}

// Missing cores get the same message as before the request. If a Morva already exists, the player
// is sent to the top of the raid once the dialog is answered; anything else is fatal.
void Explain(ApiRaidCreatemorva& api) {
    using Api = ApiRaidCreatemorva;
    if (api.Result() == Api::ERROR_SHORTAGE_OF_MORVACORE) return TellOfMissingCores();
    if (api.Result() != Api::ERROR_ALREADY_TRANSFORM) return OpenFatalErrorDialog(api);
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk, Owner::Nobody(), [](DialogButton) {
        CloseHeader();
        Global::transitionController().ChangeScene(SCENES::RaidTop);
    });
}

}  // namespace

void RaidChangeSceneScript::OnPreAwake() {
    Needs({SCENES::RaidCommon, SCENES::MorvaMemberSelect, SCENES::IconSet, SCENES::MorvaChangeDirection, SCENES::MorvaSituation});
}

void RaidChangeSceneScript::OnInEventPreStart() {
    RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
    auto* situation = Find<MorvaSituationSceneScript>(SCENES::MorvaSituation);
    auto* select = Find<MorvaMemberSelectSceneScript>(SCENES::MorvaMemberSelect);
    // All three are needed together, so if one is missing none is opened and no link is set.
    if (!header || !situation || !select) return;
    // Has to be undone in `OnRelease`, or the forecast screen would go on pointing to this scene.
    situation->overrideBottomMenuTab = this;
    header->Open(RaidCommonSceneScript::Type::Change);
    select->OpenRaid({.owner = this,
                      .usingDetail = this,
                      .onCreate = [this](std::shared_ptr<Data::Party> party) { AskForCores(std::move(party)); },
                      .onExpectation = [this] { ShowForecast(true); },
                      .onBackExpectation = [this] { ShowForecast(false); },
                      .onBoostCount =
                          [](int nowCount, int maxCount) {
                              // The header is looked up at each call instead of being captured,
                              // because it is closed and reopened while the selection lives on.
                              if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->SetBoostCount(nowCount, maxCount);
                          }},
                     header->dailyBuffData, header->totalStageRankExp);
    // Brings header and title into the state of the member list, the same one that `ClosedDetail`
    // restores.
    ShowForecast(false);
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRaidMemberSelectPhaseId);
}

void RaidChangeSceneScript::OnRelease() {
    if (auto* situation = Find<MorvaSituationSceneScript>(SCENES::MorvaSituation)) situation->overrideBottomMenuTab = nullptr;
}

// The members have a gauge of their own for the buff of the day.
void RaidChangeSceneScript::ShowForecast(bool isShown) {
    // The buff shows in the header only during the forecast. Title and guide are set only on the
    // way back, when those of the member list have to return.
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->SetDailyBuffActive(isShown);
    if (!isShown) OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaMemberSelectMorva);
}

bool RaidChangeSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // The header goes before the detail opens; `ClosedDetail` opens it again with the same type.
    CloseHeader();
    openDetail();
    return true;
}

void RaidChangeSceneScript::ClosedDetail() {
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Open(RaidCommonSceneScript::Type::Change);
    // Must follow the reopening, so that the header doesn't keep showing the buff over the member
    // list.
    ShowForecast(false);
}

// --- The Morva comes into being

void RaidChangeSceneScript::AskForCores(std::shared_ptr<Data::Party> party) {
    const auto leader = party->GetMorvaLeader();
    // The leader is checked here because the request reads his server id without asking again. In
    // the tutorial the check of the box is skipped altogether.
    if (!leader || !leader->isValid() || (!DataUtility::IsTutorial() && !ItemUtility::CheckCharacterSymbolBox())) return;
    constexpr uint32_t DialogTexts = 1;
    // The price comes from the constants table, so a change of balance needs no change here.
    const auto price = int32_t(Accessor::MorvaConstant[MORVACONSTANT::MorvaCoreAmountUsed].value);
    using Dialog = ItemShortageDialogSceneScript;
    // Only a decision to use the cores sends the request. A shortage brings the message, and any
    // other answer leaves the player in the selection with the party untouched.
    Dialog::QuickOpenConfirmUseItemDialog(ITEMSTACK::MorvaCore, price, DialogTexts, this, [this, party](Dialog::FinishType answer) {
        if (answer == Dialog::FinishType::DecideUseItem) CallApiRaidCreateMorva(party);
        else if (answer == Dialog::FinishType::ShortageItem) TellOfMissingCores();
    });
}

void RaidChangeSceneScript::CallApiRaidCreateMorva(std::shared_ptr<Data::Party> party) {
    ApiRaidCreatemorva api;
    // Relies on the check in `AskForCores`; a new caller has to make sure of a leader first. His
    // id is sent on its own beside the lists of both sides.
    api.request.main_core_user_character_id = party->GetMorvaLeader()->character->serverId;
    api.request.law_core_user_character_id_list = party->sides[0].CreateServerIdList(true);
    api.request.chaos_core_user_character_id_list = party->sides[1].CreateServerIdList(true);
    api.request.is_tutorial = DataUtility::IsTutorial();
    // The back key rests until the answer: whoever left would not see it come.
    Global::networkManager().Connect(api, this, [this, party, backKey = Global::inputBackKeyController().Hold()](ApiRaidCreatemorva& done) {
        // Nothing below may happen after a refusal: the missions, the saved count and the
        // milestone all belong to a Morva that really came into being.
        if (done.Result() != ApiCore::SUCCESS) return Explain(done);
        GlobalData& session = GlobalData::Instance();
        session.update_mission_list = done.response->update.special_mission_list;
        session.exist_previewhistory = true;
        // The player may never have heard that the one before was let go.
        Data::LocalSave::SetInt(Data::LocalSaveKey::MorvaCreateTreasureBoxCount, 0);
        Data::LocalSave::Save();
        Global::advertise().SendToken(Milestone::MORVA_CREATE);
        PlayMorvaChange(*party);
    });
}

// Header, selection and bottom menu are cleared away before the transformation is set up, so
// nothing of them stands over it.
void RaidChangeSceneScript::PlayMorvaChange(const Data::Party& party) {
    CloseHeader();
    if (auto* select = Find<MorvaMemberSelectSceneScript>(SCENES::MorvaMemberSelect)) select->CloseAll();
    if (auto* menu = Find<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu)) menu->Close(sceneId);
    // Captures nothing of this scene, so it can be called however late the transformation ends.
    auto goOn = [] { Global::transitionController().ChangeScene(SCENES::RaidProgress); };
    auto* direction = Find<MorvaChangeDirectionSceneScript>(SCENES::MorvaChangeDirection);
    const auto& morva = GlobalData::Instance().transform_morva_data;
    // Both ways lead to `goOn`, so a missing transformation scene costs only the animation.
    // Without data from the server a null pointer is passed.
    if (direction) direction->Setup(party, morva.present ? &morva.detail_info : nullptr, false, this, goOn);
    else goOn();
}

}  // namespace Orvane
