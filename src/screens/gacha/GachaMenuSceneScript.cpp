/*
 * Runs the menu that lies over the summoning screens and shows the tickets and gems that fit the
 * current offer. Other screens hand over buttons and the offer's data; these are stored, and a
 * flag makes the next OnUpdate draw the tickets and the currency anew. Presses go to the history,
 * the chances, the shop or back to the owning screen. What the player buys returns through
 * OnClosedCashPointDialog, which raises the same flag and tells the owner.
 */
#include "screens/gacha/GachaMenuSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "scenes/GachaMenu.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/gacha/GachaHistorySceneScript.h"
#include "screens/gacha/GachaRatioSceneScript.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaMenu;

SCENE_SCRIPT(GachaMenuSceneScript);

namespace {

struct Ticket {
    // The element ids of one ticket place. The place at index i belongs to the button at index i
    // of the offer.
    uint64_t root, icon, text, plus;
};
constexpr Ticket Tickets[] = {
    {Img_BtnGachaOver_Ticket01, SAtlas_Ticket01_IconItemAccounting, TxtLabel_Ticket01_NumTicket01, Btn_Ticket01_BtnPlus},
    {Img_BtnGachaOver_Ticket02, SAtlas_Ticket02_IconItemAccounting, TxtLabel_Ticket02_NumTicket02, Btn_Ticket02_BtnPlus}};

}  // namespace

// A menu that is loaded but not yet initialized counts as absent, because its view does not exist
// before OnInitialize.
GachaMenuSceneScript* GachaMenuSceneScript::Find() {
    auto* menu = Global::sceneController().FindSceneBase<GachaMenuSceneScript>(SceneId);
    return menu && menu->IsInitialized() ? menu : nullptr;
}

void GachaMenuSceneScript::OnInitialize() {
    view = std::make_shared<UIPartsBase>(*this, AnimGrp_uiGachaMenu01);
    view->Initialize();
    view->Open();
    GetElement(Btn_BtnGachaOver_BtnInfo).SetActive(false);
    OnClick(Btn_BtnGachaUnder_ReturnBtn, [this] {
        if (auto* screen = GetOwnerAs<IGachaMenuView>()) screen->OnPressReturnButton();
    });
    // The offer is looked at when the button is pressed, so the history opens on the tab that fits
    // the offer of that moment.
    OnClick(Btn_BtnGachaUnder_BtnHistory, [this] {
        GachaHistorySceneScript::ShowDialog(SceneId, GachaUtility::GetScheduleKind(gacha.schedule_id) == GachaUtility::ScheduleKind::Box);
    });
    OnClick(Btn_BtnGachaUnder_BtnRatio, [this] { ShowRates(); });
    OnClick(Btn_Gem_BtnPlus, [this] {
        CashPointUtility::ShowCashPointDialog(
            ownerSceneId, this, [this](bool isPurchased) { OnClosedCashPointDialog(isPurchased); }, false);
    });
    for (const Ticket& ticket : Tickets)
        OnClick(ticket.plus, [this] {
            // This callback does not say whether something was bought, so it counts as a purchase
            // and the amounts are read again. The menu may be gone by then, hence the checked
            // reference.
            ShopRecommendDialog::OpenDialog([self = Ref(this)] {
                if (self) self->OnClosedCashPointDialog(true);
            });
        });
    OnClick(Btn_BtnGachaOver_BtnInfo, [] { WebViewDialogSceneScript::Show(GlobalData::Instance().ant_box_gacha_detail); });
}

void GachaMenuSceneScript::OnUpdate() {
    // Several changes within one frame lead to one redraw, as the flag is taken down here.
    if (!std::exchange(updateGachaInfo, false)) return;
    ShowTickets();
    ShowCurrency();
}

void GachaMenuSceneScript::OnClosedCashPointDialog(bool isPurchased) {
    // Closing without a purchase changes nothing, so neither the menu nor its owner is refreshed.
    if (!isPurchased) return;
    updateGachaInfo = true;
    if (auto* screen = GetOwnerAs<IGachaScreen>()) screen->OnPurchasedCashPoint();
}

// --- The offer

void GachaMenuSceneScript::ApplyButtons(List<NwoGachaButton> newButtons) {
    // The new buttons decide the cost type and the tickets, but nothing is drawn until the next
    // OnUpdate.
    buttons = std::move(newButtons);
    updateGachaInfo = true;
}

void GachaMenuSceneScript::UpdateGachaSelectParam(const NwoGachaParam& newGacha) {
    // The redraw flag is not raised here, although ShowTickets reads the schedule from this offer.
    // ApplyButtons or UpdateCashCurrency has to ask for the redraw.
    gacha = newGacha;
    const bool isBox = GachaUtility::IsBoxGacha(gacha);
    GetElement(Btn_BtnGachaOver_BtnInfo)
        .SetActive(isBox && RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha.schedule_id)).isAntGacha == 1);
    GetElement(TxtLabel_BtnRatio_TextHistory).SetMessageId(isBox ? MsgId::UIGachaSelectBoxRatioButton : MsgId::UIGachaSelectRatioButton);
    // The step, the number of steps and the chest's number are shared through the session:
    // ShowRates and the result screen read them from there.
    GlobalData& session = GlobalData::Instance();
    session.currentBoxStep = gacha.step;
    session.currentBoxStepMax = int32_t(gacha.box_prize_list.size());
    session.currentBoxNo = gacha.box_set_no;
}

// Chests are asked about first, then step-up offers; whatever is left gets a single page. Chests
// and steps open at the player's current step, counted from 1. The lucky chances need both an
// offer that allows them and one that is running.
void GachaMenuSceneScript::ShowRates() const {
    if (GachaUtility::IsBoxGacha(gacha))
        GachaRatioSceneScript::ShowDialog(SceneId, GachaRatios::OfBoxes(gacha.box_prize_list), GlobalData::Instance().currentBoxStep);
    else if (GachaUtility::IsStepupGacha(gacha))
        GachaRatioSceneScript::ShowDialog(SceneId, GachaRatios::OfSteps(gacha.step_info.button_dict, gacha.round_count), gacha.step);
    else GachaRatioSceneScript::ShowDialog(SceneId, GachaRatios::Of(buttons, gacha.is_onechance && isExistLuckyChance));
}

void GachaMenuSceneScript::SetActiveUnderButton(bool isActive) const {
    GetElement(Btn_BtnGachaUnder_BtnHistory).SetActive(isActive);
    GetElement(Btn_BtnGachaUnder_BtnRatio).SetActive(isActive);
}
void GachaMenuSceneScript::SetActiveReturnButton(bool isActive) const { GetElement(Btn_BtnGachaUnder_ReturnBtn).SetActive(isActive); }

// --- What there is to pay with

// Those that were paid for, where only they are taken. All gems are counted by the header, which the result does not have.
void GachaMenuSceneScript::ShowCurrency() const {
    using Cost = GACHAENUMERATION;
    // The first button speaks for the whole offer. Without buttons the type is 1.
    const int32_t type = GetCostType();
    const bool isPaidOnly = type == Cost::CostTypePaidCashPoint,
               takesGems = type != Cost::CostTypeTicketOnly && type != Cost::CostTypeAntCoin;
    // Paid gems are shown on whichever screen owns the menu. Other gems appear here only over the
    // result, and not where the offer takes tickets or coins alone.
    GetElement(Img_BtnGachaOver_Gem).SetActive(isPaidOnly || (takesGems && ownerSceneId == SCENES::GachaResult));
    GetElement(Img_Gem_TextCharge).SetActive(isPaidOnly);
    GetElement(Txt_Gem_NumGem)
        .SetNumberToText(isPaidOnly ? ItemUtility::GetCostCashCurrency() : ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
}

// Two buttons for the same ticket share a place.
void GachaMenuSceneScript::ShowTickets() const {
    const bool isCoin = GetCostType() == GACHAENUMERATION::CostTypeAntCoin;
    const bool isBox = GachaUtility::GetScheduleKind(gacha.schedule_id) == GachaUtility::ScheduleKind::Box;
    for (size_t i = 0; i < std::size(Tickets); ++i) {
        // A place without a button gets id 0. That makes isFirst false, which also keeps the later
        // reads of buttons[i] within the list.
        const auto id = i < buttons.size() ? uint32_t(buttons[i].ticket_id) : 0;
        // With ticket ids 7 and 7 the first place is shown and the second hidden; with 7 and 8
        // both may be shown.
        const bool isFirst = id != 0 && (i == 0 || buttons[i - 1].ticket_id != buttons[i].ticket_id);
        const bool canBeBought = isFirst && GachaUtility::BothCashpointAndTicketType(buttons[i].cost_type);
        // Coins use the first place alone. A chest's ticket is shown even at zero, as is one that
        // gems can replace; other tickets have to be owned.
        GetElement(Tickets[i].root).SetActive(isFirst && (isCoin ? i == 0 : isBox || canBeBought || ItemUtility::HasItem(id)));
        if (!isFirst) continue;
        GetElement(Tickets[i].text).SetText(ItemUtility::GetOwnedItemCountString(id));
        GetElement(Tickets[i].icon).ChangeAtlasSprite(ItemUtility::GetItemTextureName(id));
        GetElement(Tickets[i].plus).SetActive(canBeBought);
    }
}

}  // namespace Orvane
