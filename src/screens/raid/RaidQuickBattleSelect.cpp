/*
 * Lets the player gather giants from both tabs of the raid's list, as many as stamina and items
 * pay for, and carries the battle through to its result. While the panel is open, the list asks it
 * through getChoice how to mark each giant, and ShowSelection brings marks, start button and count
 * up to date after a change. A battle then runs as a chain of callbacks: question, server call,
 * picture, notice of refused giants, home notice, result, new event info, closing. isBusy covers
 * the stretches in which the choice is being acted on, and resultSetupData collects what the
 * result screen needs along the way.
 */
#include "screens/raid/RaidQuickBattleSelect.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "net/NetworkManager.h"
#include "net/api/Home.h"
#include "net/api/Raid.h"
#include "scenes/RaidTop.h"
#include "screens/ant/AntUtility.h"
#include "screens/common/CapacityOver.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidPartySelect.h"
#include "screens/raid/RaidTopSceneScript.h"
#include "screens/result/ResultSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::RaidTop;

static constexpr std::string_view PollingKey = "RaidTopQuickBattle";

RaidQuickBattleSelect::RaidQuickBattleSelect(RaidTopSceneScript& screen)
    : UIPartsBase(screen, AnimGrp_uiRaidTop01_PartySet), partySelect(std::make_shared<RaidPartySelect>(screen)), screen(screen) {
    isModal = true;
    OnClick(Btn_PartyNameSet_BtnParty, [] { Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty); });
    OnClick(Btn_PartyPanel_BtnStrength, [] {
        if (const auto party = Global::localData().currentParty()) AntUtility::OpenStrengthDetailDialog(*party);
    });
    OnClick(Btn_QuickSet_BtnAuto, [this] { OnAutoSelectMorva(); });
    OnClick(Btn_QuickSet_BtnStart, [this] { OnQuickBattle(); });
}

void RaidQuickBattleSelect::Update(float deltaTime) { partySelect->Update(deltaTime); }

void RaidQuickBattleSelect::OnRelease() {
    partySelect->Release();
    // The panel may go while a battle has the polling stopped; without this it would stay stopped
    // under this key.
    screen.SetApiHomePollingActive(true, PollingKey);
}

// --- Coming and going

void RaidQuickBattleSelect::OnOpen() {
    // Each opening starts with nothing chosen and not busy, whatever the last one ended with.
    selectMorvaDataList.clear();
    isBusy = false;
    partySelect->SetOnChange([this] { ShowSelection(); });
    screen.morvaList->CloseLogWindow();
    // Being selected is tested before the limit, so a chosen giant can still be given back when
    // the limit is reached. With a limit of 3 and three chosen, those three are Selected and the
    // others Closed.
    screen.morvaList->getChoice = [this](const RaidPlate& plate) {
        using Choice = RaidMorvaList::Choice;
        return IsSelected(plate) ? Choice::Selected : CheckSelectMorvaMax() ? Choice::Closed : Choice::Free;
    };
    ShowMode(true);
    ShowSelection();
}

void RaidQuickBattleSelect::OnClose() {
    partySelect->SetOnChange({});
    // Taken away before the redraw, so that ShowChoices no longer asks this panel for its marks.
    screen.morvaList->getChoice = {};
    screen.morvaList->ShowChoices();
    ShowMode(false);
}

// The event's news make room for the party, and the tabs below for what the choice needs.
void RaidQuickBattleSelect::ShowMode(bool isShown) {
    for (uint64_t button : {Btn_QuickSet_BtnAuto, Btn_QuickSet_BtnStart}) GetElement(button).SetActive(isShown);
    GetElement(Img_BtnQuick_Mark).SetActive(isShown);
    if (isShown) screen.eventSet->Close();
    else screen.eventSet->Open();
    if (auto* tabs = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) {
        tabs->Close(SceneId);
        tabs->Open(SceneId);  // at once: what comes next takes the back key from it
    }
    screen.OpenTitle();
    screen.ShowPeriod();
}

// --- The choice

int32_t RaidQuickBattleSelect::GetSelectNum() {
    const int32_t stamina = RaidUtility::CalcRaidStamina();
    const int32_t price = RowOrEmpty(Accessor::MorvaConstant, MORVACONSTANT::QuickBattleItemAmountUsed).value;
    // The lesser of what stamina and items allow: stamina 5, 7 items and a price of 2 give min(5,
    // 7 / 2) = 3. A price below 1 leaves stamina as the sole limit and avoids dividing by zero.
    return price < 1 ? stamina : int32_t(std::min<int64_t>(stamina, ItemUtility::GetItemCount(ITEMSTACK::MorvaCore) / price));
}

// Works as a switch: a chosen giant is dropped, another is added if there is room. At the limit a
// new one is ignored and nothing is redrawn.
void RaidQuickBattleSelect::OnSelectMorva(int listIndex) {
    const RaidPlate plate = screen.morvaList->GetMorvaInfo(listIndex);
    if (!plate) return;
    if (IsSelected(plate)) std::erase(selectMorvaDataList, plate);
    else if (CheckSelectMorvaMax()) return;
    else selectMorvaDataList.push_back(plate);
    ShowSelection();
}

void RaidQuickBattleSelect::ForgetThoseWhoLeft() {
    std::erase_if(selectMorvaDataList, [](const RaidPlate& plate) { return RaidMorvaList::HasLeft(*plate); });
    ShowSelection();
}

// True if there is a current party and each of its sides has at least one valid member; one side
// left empty is enough to fail.
static bool CheckPartyMember() {
    const auto party = Global::localData().currentParty();
    return party && std::ranges::all_of(party->sides, [](const Data::Side& side) {
               return std::ranges::any_of(side.memberData, [](const auto& member) { return member && member->isValid(); });
           });
}

// Also called when the party changes, since the start button depends on the party as much as on
// the giants.
void RaidQuickBattleSelect::ShowSelection() {
    const bool canFight = !selectMorvaDataList.empty() && CheckPartyMember();
    GetElement(Btn_QuickSet_BtnStart).SetButtonInteractable(canFight);
    screen.morvaList->ShowChoices();
    ShowSelectNum();
}

void RaidQuickBattleSelect::ShowSelectNum() {
    // The maximum is worked out anew at each call, so it follows stamina and items as they change.
    GetElement(TxtLabel_Period_Text)
        .SetMessageId(MsgId::UIRaidQuickBattleSelectNum, {{"Num", selectMorvaDataList.size()}, {"Max", GetSelectNum()}});
}

// Keeps what was chosen by hand and fills the rest, discovered giants before calls for help. With
// a limit of 4, one of the calls chosen, two discovered and five calls, it adds both discovered
// ones and one more call. It then goes straight to the question without the start button, so the
// party has not been checked at that point.
void RaidQuickBattleSelect::OnAutoSelectMorva() {
    for (MorvaListTab tab : {MorvaListTab::Discover, MorvaListTab::Relief})
        for (const RaidPlate& plate : screen.morvaList->GetMorvaInfoList(tab))
            if (!CheckSelectMorvaMax() && !RaidMorvaList::HasLeft(*plate) && !IsSelected(plate)) selectMorvaDataList.push_back(plate);
    if (selectMorvaDataList.empty()) return;
    ShowSelection();
    OnQuickBattle();
}

// --- The battle

void RaidQuickBattleSelect::OnQuickBattle() {
    isBusy = true;
    // Cancelling does not lead back to the choice: Leave closes the whole panel.
    RaidQuickBattleDialogSceneScript::OpenDialog(
        SceneId, RaidQuickBattleDialog::DialogType::BattleCheck, QuickDialogData(selectMorvaDataList), this,
        [this] { OnBattleCheckDecision(); }, [this] { Leave(); });
}

void RaidQuickBattleSelect::Leave(std::function<void()> afterwards) {
    // Cleared before closing; from then on IsBusy depends on the closing animation alone.
    isBusy = false;
    Close(this, std::move(afterwards));
}

void RaidQuickBattleSelect::OnBattleCheckDecision() {
    Data::LocalData& player = Global::localData();
    player.SetCurrentPartyIndex(player.currentPartyIndex, true);
    // Released for the checks below, since each may return early and the player must then be able
    // to go on choosing. It is set again just before the server is called.
    isBusy = false;
    if (!ItemUtility::CheckCharacterSymbolBox()) return;
    // Needed here although the start button checks it too, because the automatic choice comes this
    // way without that button.
    if (!CheckPartyMember())
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::err_INVALID_PARTY_Header,
                                                            MsgId::err_INVALID_PARTY);
    isBusy = true;
    CallApiRaidQuick();
}

void RaidQuickBattleSelect::CallApiRaidQuick() {
    // Starts from an empty setup. The first part is prepared before the request goes out, and
    // OnFought adds the server's answer to the same object.
    resultSetupData = {};
    resultSetupData.SetupPreApiRaidQuick();
    const auto& calls = screen.morvaList->GetMorvaInfoList(MorvaListTab::Relief);
    ApiRaidQuick api;
    // The index counts from 0, the server's number from 1: the first party is sent as 1.
    api.request.party_no = Global::localData().currentPartyIndex + 1;
    api.request.morva_id_list.present = true;
    // A giant counts as a rescue if it stands in the relief list, whichever tab is open now.
    for (const RaidPlate& plate : selectMorvaDataList)
        api.request.morva_id_list.push_back({.morva_id = plate->morva_id, .is_rescue = std::ranges::count(calls, plate) > 0});
    Global::networkManager().Connect(
        api, this,
        [this](ApiRaidQuick& done) {
            // Success and an ended event each go their own way. Other errors are told in a dialog
            // and leave the panel open with its choice, ready for another try.
            if (done.Result() == ApiCore::SUCCESS) return OnFought(done);
            if (IsEventOver(done)) return LeaveEndedEvent(done);
            Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
            isBusy = false;
        },
        [this] { isBusy = false; });
}

// Splits three ways by how many were refused. Of three chosen: none refused plays the picture and
// goes on; one refused plays it, tells of that one and goes on; all three refused means no battle
// took place, so there is no picture and no result, just the notice, the menus and the closing.
void RaidQuickBattleSelect::OnFought(const ApiRaidQuick& api) {
    resultSetupData.ApplyApiRaidQuick(api);
    screen.ShowRaidStamina();
    SetMenusShown(false);
    const auto& rejection = api.response->replace.rejection_list;
    if (!rejection.present) return PlayBattle([this] { CallApiHomeNotice(); });
    const QuickDialogData refused(rejection);
    if (refused.morvaDataList.size() < selectMorvaDataList.size())
        return PlayBattle([this, refused] { TellRefused(refused, [this] { CallApiHomeNotice(); }); });
    TellRefused(refused, [this] {
        SetMenusShown(true);
        Leave([this] { screen.morvaList->ChangeTab(screen.morvaList->selectedListTab); });  // without those who have gone
    });
}

void RaidQuickBattleSelect::PlayBattle(std::function<void()> next) {
    RaidQuickBattleSceneScript::PlayAnimation(SceneId, this, std::move(next));
}

void RaidQuickBattleSelect::TellRefused(const QuickDialogData& refused, std::function<void()> next) {
    RaidQuickBattleDialogSceneScript::OpenDialog(SceneId, RaidQuickBattleDialog::DialogType::BattleFailure, refused, this, std::move(next));
}

// The notice call belongs to the global menu, so without that menu the result is shown at once.
// The lambda is copied into the callback because this function has returned by the time the answer
// comes.
void RaidQuickBattleSelect::CallApiHomeNotice() {
    auto showResult = [this] { ResultSceneScript::ShowResultBySetupParameter(resultSetupData, SceneId, this, [this] { OnResultEnd(); }); };
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
        menu->StartApiHomeNotice(this, [showResult](const ApiHomeNotice&) { showResult(); });
    else showResult();
}

void RaidQuickBattleSelect::OnResultEnd() {
    SetMenusShown(true);
    // The event info is fetched before the panel closes; showing it and telling the news wait
    // until Leave has closed the panel.
    screen.CallApiRaidGeteventinfo([this] {
        Leave([this] {
            screen.ShowEventInfo();
            screen.TellNews();
        });
    });
}

// What happens to the player's giants is shown alone.
void RaidQuickBattleSelect::SetMenusShown(bool isShown) {
    // Home polling rests for as long as the menus are hidden, under the same key that OnRelease
    // uses.
    screen.SetApiHomePollingActive(isShown, PollingKey);
    RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
    if (header && isShown) header->Open(RaidCommonSceneScript::Type::Top);
    else if (header) header->Close();
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(isShown);
    if (isShown) return partySelect->UpdateParty();  // the tabs return when this closes
    if (auto* tabs = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) tabs->Close(SceneId);
}

}  // namespace Orvane
