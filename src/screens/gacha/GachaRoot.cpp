/*
 * Takes one visit from screen to screen: a pressed button is checked for cost and room, confirmed
 * and sent to the server, and the reply is turned into GachaData for the staging and result
 * screens. Dialogs, the request and scene changes go on in callbacks, so nothing here waits for an
 * answer. The GachaRoot itself is the shared state and must be held by a shared_ptr, since it
 * passes itself on with shared_from_this. Further down, the count and price of a button are
 * recomputed from the mode kept for its ticket.
 */
#include "screens/gacha/GachaRoot.h"

#include "assets/DownloadManager.h"
#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "screens/common/CommonErrors.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/gacha/InterruptedDraw.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

using Cost = GACHAENUMERATION;

static int32_t Constant(uint32_t uid) { return int32_t(RowOrEmpty(Accessor::GachaConstant, uid).value); }

// gachaData is made here and later filled in place, so it exists before the first draw, and
// whoever shares the pointer sees the new result.
GachaRoot::GachaRoot(uint32_t backTargetSceneId, bool readDecoration)
    : backTargetSceneId(backTargetSceneId), readDecoration(readDecoration), gachaData(std::make_shared<GachaData>()) {}

// --- From screen to screen

void GachaRoot::ChangeGachaScene(uint32_t gachaId, uint32_t backTargetSceneId, bool readDecoration) {
    // Nobody owns the new visit here; the callback made in ChangeScene holds it until the screen
    // takes it over.
    std::make_shared<GachaRoot>(backTargetSceneId, readDecoration)->ChangeSelectScene(int32_t(gachaId));
}

void GachaRoot::ExecuteGachaStaging(GachaData data) { std::make_shared<GachaRoot>()->ChangeStagingScene(std::move(data)); }

// Nobody else holds the visit while one screen has gone and the next has not come.
static void ChangeScene(std::shared_ptr<GachaRoot> visit, uint32_t sceneId) {
    // Input stays locked until the callback runs, because the lock travels inside it.
    auto lock = EventSystemController::Instance().Lock("GachaRoot");
    Global::transitionController().ChangeScene(sceneId, [=, visit = std::move(visit), lock = std::move(lock)]() mutable {
        // Released before the search, so input comes back even when no such screen is found.
        lock = nullptr;
        if (auto* screen = Global::sceneController().FindSceneBase<IGachaScreen>(sceneId)) screen->gachaRoot = visit;
    });
}

void GachaRoot::ChangeSelectScene(int32_t gachaId) {
    startGachaId = gachaId;
    startsAtNewestBox = false;
    ChangeScene(shared_from_this(), SCENES::GachaSelect);
}

void GachaRoot::ChangeSelectSceneBoxGacha() {
    // The order matters: ChangeSelectScene clears the flag, so it has to be set afterwards. The
    // screen receives this same object and so sees the later value.
    ChangeSelectScene(0);
    startsAtNewestBox = true;
}

// What it needs to be seen arrives while the staging plays.
void GachaRoot::ChangeStagingScene(GachaData data) {
    // Has to run before data is moved into gachaData. A character is fetched when both new flags
    // are set, and a prize with a character does not fetch a symbol.
    for (const GachaResultData& result : data.gachaResults)
        for (const PrizeData& prize : result.prizes) {
            if (!prize.isNew) continue;
            if (prize.character && prize.character->is_new)
                Global::downloadManager().StartDownloadCharacter(uint32_t(prize.character->char_id));
            else if (!prize.character && prize.symbol) Global::downloadManager().StartDownloadSymbol(uint32_t(prize.symbol->symbol_id));
        }
    *gachaData = std::move(data);
    // Box draws skip the staging scene and go straight to the result.
    if (gachaData->isBoxGacha) return ChangeResultScene();
    ChangeScene(shared_from_this(), SCENES::GachaStaging);
}

void GachaRoot::ChangeResultScene() { ChangeScene(shared_from_this(), SCENES::GachaResult); }

// --- Before a draw

void GachaRoot::GachaExecute(GachaPress press) {
    using enum GachaUtility::Condition;
    readDecoration = false;
    if (!press.gachaButton.present) return;
    const GachaUtility::Condition condition = GachaUtility::ConfirmationGachaCondition(press.gachaButton);
    // A box draw that is short of tickets goes on, because Confirm counts the tickets itself and
    // has its own notice for that. Other draws end here, with a dialog for two kinds of shortage.
    if (condition != Executable && !press.isBoxGacha) {
        if (condition == TicketShortage) AskForTickets(press.gachaButton);
        if (condition == CashpointShortage) AskForGems(press.gachaButton);
        return;
    }
    // Room is checked after the price, and before the player is asked to confirm or anything is
    // sent.
    const auto capacity = GachaUtility::ConfirmationBoxCapacity(press.gachaButton);
    if (capacity != GachaUtility::ResultBoxCapacityType::Vacancy) return AskAboutRoom(int(capacity));
    Confirm(press);
}

static void TellTutorial() { Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered); }

void GachaRoot::AskAboutRoom(int capacity) {
    // The capacity is the index, so the order must follow ResultBoxCapacityType. Position 0 holds
    // no message: GachaExecute comes here for a lack of room alone.
    constexpr int Messages[] = {0, MsgId::OverlimitCharacter, MsgId::OverlimitSymbol, MsgId::OverlimitCharacterAndSymbol};
    // Copied into the dialog's callback, which may run after this method has returned.
    auto leaveFor = [](uint32_t sceneId, std::function<void()> change) {
        UICommonController::Instance().LeaveScreen(sceneId, std::move(change));
    };
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonOverBoxCapacity, MsgId::OverlimitHeader, Messages[capacity], this, {}, [leaveFor](DialogButton button) {
            TellTutorial();
            if (button == DialogButton::Link1)
                leaveFor(SCENES::CharacterCustomize, [] { Global::transitionController().ChangeScene(SCENES::CharacterCustomize); });
            if (button == DialogButton::Link2)
                leaveFor(SCENES::Shop, [] { ShopScene::ChangeScene(ShopProductType::Expansion, -1, false); });
        });
}

// The player presses the button once more to draw.
static void OnClosedCashPointDialog(bool isPurchased) {
    TellTutorial();
    // Looked up when the dialog closes rather than captured, so the call goes to the screen shown
    // then, or to nobody if that is not a gacha screen.
    SceneController& scenes = Global::sceneController();
    auto* screen = scenes.FindSceneBase<IGachaScreen>(scenes.currentSceneId);
    if (isPurchased && screen) screen->OnPurchasedCashPoint();
}

void GachaRoot::AskForTickets(const NwoGachaButton& button) {
    const auto ticket = uint32_t(button.ticket_id);
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonPurchasePrev, MessageManager::GetMessage(MsgId::UICommonConfirm),
        MessageManager::GetMessageWithVariables(MsgId::UIGachaShortageTicketDialogText,
                                                {{"Ticket", ItemUtility::GetItemName(ticket)}, {"Num", ItemUtility::GetItemCount(ticket)}}),
        this, [](DialogButton answer) {
            // This callback gets no word of whether something was bought, so true is passed and
            // the screen is told whenever it runs.
            if (answer == DialogButton::Positive) ShopRecommendDialog::OpenDialog([] { OnClosedCashPointDialog(true); });
        });
}

void GachaRoot::AskForGems(const NwoGachaButton& button) {
    // Gems cannot pay for these two types, so there is nothing to offer.
    if (button.cost_type == Cost::CostTypeTicketOnly || button.cost_type == Cost::CostTypeAntCoin) return;
    CashPointUtility::OpenConfirmDialog(Global::sceneController().currentSceneId, button.cost_type == Cost::CostTypePaidCashPoint, this,
                                        OnClosedCashPointDialog);
}

// What will be paid, and what will be left. Free gems go first.
static void AddGems(std::vector<ConfirmationParam>& rows, int64_t cost, bool isPaidOnly) {
    using StringUtility::MaxDigit;
    // With 300 free gems and a cost of 500, 300 free and 200 paid ones are consumed. For a
    // paid-only price free is 0 and all 500 are paid. Both rows are listed either way.
    const int64_t held = ItemUtility::GetFreeCashCurrency(), free = isPaidOnly ? 0 : std::min(held, cost);
    auto name = [](uint32_t item) {
        return MessageManager::GetMessageWithVariables(MsgId::UIGachaConfirmationItemName,
                                                       {{"ItemName", ItemUtility::GetItemName(item, true)}});
    };
    rows.push_back({.name = name(ItemId::CashPointFree),
                    .possessionNum = held,
                    .consumedNum = free,
                    .digitType = MaxDigit::Digit9,
                    .consumedText = {}});
    rows.push_back({.name = name(ItemId::CashPointPaid),
                    .possessionNum = ItemUtility::GetCostCashCurrency(),
                    .consumedNum = cost - free,
                    .digitType = MaxDigit::Digit9,
                    .consumedText = {}});
}

// Chooses among three kinds of price: gems and tickets together, tickets, or gems. The choice
// settles both the question and the rows, and only a positive answer leads on to a request.
void GachaRoot::Confirm(const GachaPress& press) {
    const NwoGachaButton& button = press.gachaButton;
    const auto ticket = uint32_t(button.ticket_id);
    const std::string ticketName = ItemUtility::GetItemName(ticket);
    const uint32_t unitId = RowOrEmpty(Accessor::GachaSchedule, uint32_t(press.scheduleId)).unitMessageId;
    // An id of 0 means that the schedule names no unit; the empty text then picks the default unit
    // or a shorter question below.
    const std::string unit = unitId ? MessageManager::GetMessage(int(unitId), MessageType::Download) : "";

    std::string question;
    std::vector<ConfirmationParam> rows;
    auto addTickets = [&] {
        rows.push_back({.name = MessageManager::GetMessageWithVariables(MsgId::UIGachaConfirmationItemName,
                                                                        {{"ItemName", ItemUtility::GetItemName(ticket, true)}}),
                        .possessionNum = ItemUtility::GetItemCount(ticket),
                        .consumedNum = button.ticket_cost,
                        .digitType = StringUtility::MaxDigit::Digit6,
                        .consumedText = {}});
    };
    if (GachaUtility::BothCashpointAndTicketType(button.cost_type)) {
        question = MessageManager::GetMessageWithVariables(
            MsgId::UIGachaCashpointAndTicketConfirmationDialog,
            {{"CashpointNum", button.cost},
             {"ItemName", ticketName},
             {"TicketNum", button.ticket_cost},
             {"Unit", unit.empty() ? MessageManager::GetMessage(MsgId::UIGachaConfirmationDialogDefaultUnit) : unit}});
        addTickets();
        AddGems(rows, button.cost, button.cost_type == Cost::CostTypePaidCashPointAndTicket);
    } else if (button.cost_type == Cost::CostTypeTicketOnly || button.cost_type == Cost::CostTypeAntCoin || ItemUtility::HasItem(ticket)) {
        // A gem button comes here too when the player holds its ticket. RequestGachaExecute fills
        // is_use_ticket with the same HasItem test, so the question and the request agree. Holding
        // 3 tickets of 10 ends in the notice, and nothing is sent.
        if (ItemUtility::GetItemCount(ticket) < button.ticket_cost)
            return Global::dialogManger().OpenDialog(
                CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UICOmmonToTitleConfirmationHeader),
                MessageManager::GetMessageWithVariables(MsgId::UIBoxGachaSelectNumNotice, {{"ItemName", ticketName}}));
        question = unit.empty()
                       ? MessageManager::GetMessageWithVariables(MsgId::UIGachaTicketConfirmationDialog,
                                                                 {{"ItemName", ticketName}, {"Num", button.ticket_cost}})
                       : MessageManager::GetMessageWithVariables(MsgId::UIGachaItemUnitConfirmationDialog,
                                                                 {{"ItemName", ticketName}, {"Num", button.ticket_cost}, {"Unit", unit}});
        addTickets();
    } else {
        question = MessageManager::GetMessageWithVariables(MsgId::UIGachaConfirmationDialog, {{"Num", button.cost}});
        AddGems(rows, button.cost, button.cost_type == Cost::CostTypePaidCashPoint);
    }
    // press is copied, since the reference may no longer be valid when the player answers.
    Global::dialogManger().OpenConfirmationDialog(std::move(question), std::move(rows), this, [this, press](DialogButton answer) {
        TellTutorial();
        if (answer != DialogButton::Positive) return;
        // The 0 stands for no chosen item; a step-up button that offers a choice asks for it first
        // and sends its id.
        if (!GachaUtility::IsStepupGachaSelectItem(press.gachaButton)) return RequestGachaExecute(press, 0);
        OpenGachaItemSelectDialog(
            press.gachaButton, [this, press](uint32_t itemId) { RequestGachaExecute(press, itemId); }, press.rankingIdList);
    });
}

// --- The draw

void GachaRoot::RequestGachaExecute(const GachaPress& press, uint32_t itemId) {
    // A second press while a draw is under way is dropped, so the same draw is not requested
    // twice.
    if (Global::networkManager().HasRequestApi<ApiGachaExecute>()) return;
    const NwoGachaButton& button = press.gachaButton;
    Global::advertise().SendToken(Milestone::GACHA, press.gachaId);
    // Searched with find, because operator[] would enter a mode for a ticket that has none, and
    // IsMultiple or a later switch should not depend on having drawn.
    auto mode = buttonTypeDict.find(button.ticket_id);
    // The count goes along for two or more draws, or when the button has left Normal mode: ten
    // draws send 10, an ordinary single one sends 0.
    const bool isCounted = button.total_count >= 2 || (mode != buttonTypeDict.end() && mode->second != ButtonType::Normal);
    // Read before sending: the reply brings the new total, and MakeGachaData needs the old one to
    // work out the gain.
    const int64_t medals = ItemUtility::GetItemCount(ITEMSTACKEXCHANGE::GachaMedal);
    ApiGachaExecute api;
    api.request.schedule_id = press.scheduleId;
    api.request.gacha_id = press.gachaId;
    api.request.gacha_button_id = button.gacha_button_id;
    api.request.is_use_ticket = ItemUtility::HasItem(uint32_t(button.ticket_id));
    api.request.is_onechance = GlobalData::Instance().isOneChance;
    api.request.specify_discharge_id = int32_t(itemId);
    api.request.count = isCounted ? button.total_count : 0;
    // Keeps what MakeGachaData needs besides the reply, so ShowInterruptedDraw can build the same
    // result that OnDrawn would have built.
    api.onSending = [press, medals](const std::string& request) { InterruptedDraw::Keep(press, medals, request); };
    // The hold on the back key is captured by the callback and lasts as long as the callback does.
    Global::networkManager().Connect(
        api, shared_from_this(),
        [this, press, medals, backKey = Global::inputBackKeyController().Hold()](ApiGachaExecute& done) { OnDrawn(press, medals, done); });
}

static GachaData MakeGachaData(const GachaPress& press, int64_t medals, const ApiGachaExecute::Response& reply) {
    const auto& [insert, update, replace] = std::tie(reply.insert, reply.update, reply.replace);
    GachaData data;
    // Copies the press into the base part of the result, so the gacha and the button stay known
    // after the draw.
    static_cast<GachaPress&>(data) = press;
    data.gachaResults = GachaUtility::ConvertToResultDatas(replace.gacha_result_list, insert, update.item_list);
    data.productionType = replace.type_production;
    data.bookType = replace.type_book;
    data.bookColor = replace.type_book_color;
    data.nextGachaId = replace.next_gacha_id;
    data.isRetryable = replace.flag_retry;
    // item.num is the total after the draw: 120 with 100 before it gives 20. Medals can come in
    // either list, so both are searched.
    for (const auto* items : {&insert.item_list, &update.item_list})  // the first medals are new
        for (const NwoItem& item : *items)
            if (item.item_id == ITEMSTACKEXCHANGE::GachaMedal) data.gachaMedalNum = item.num - medals;
    data.bonusList = replace.bonus_list;
    data.boxResult = replace.gacha_box_result;
    data.chanceResult = replace.gacha_onechance;
    data.nextGachaParam = replace.next_gacha_param;
    return data;
}

static bool HasPrizes(const GachaData& data) { return std::ranges::any_of(data.gachaResults, &GachaResultData::IsValid); }

void GachaRoot::OnDrawn(const GachaPress& press, int64_t medals, ApiGachaExecute& done) {
    if (done.Result() != ApiCore::SUCCESS) {
        // A draw that failed must not be recalled later as an interrupted one.
        InterruptedDraw::Forget();
        if (done.Result() == ApiGachaExecute::ERROR_ONECHANCE_ENDED)
            GlobalData::Instance().isOneChance = false;  // the next draw is an ordinary one
        // This one error has its own dialog, which names the next box set and then starts a fresh
        // visit at the selection.
        if (done.Result() != ApiGachaExecute::ERROR_RELEASE_NEW_BOX_GACHA)
            return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
        return Global::dialogManger().OpenDialog(
            CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UICOmmonToTitleConfirmationHeader),
            MessageManager::GetMessageWithVariables(MsgId::UIBoxGachaBoxResultAutoNextBoxError, {{"Num", press.boxGachaSetNo + 1}}),
            Owner::Nobody(), [](DialogButton) { ChangeGachaScene(0, 0, false); });
    }
    if (!done.response->insert.character_list.empty()) Global::advertise().SendToken(Milestone::GACHA_CHARACTOR, press.gachaId);
    GlobalData& session = GlobalData::Instance();
    // Counts down while the chance is on: from 2 it goes to 1 and stays on, from 1 to 0 and ends.
    // Failed draws have returned above and use up none.
    if (session.isOneChance) session.isOneChance = --session.luckyChanceRemain > 0;
    GachaData data = MakeGachaData(press, medals, *done.response);
    if (HasPrizes(data)) return ChangeStagingScene(std::move(data));
    // Paid for, but nobody knows for what: the next login brings it.
    OpenFatalErrorDialog(done);
}

void GachaRoot::ShowInterruptedDraw(Owner owner, std::function<void()> otherwise) {
    InterruptedDraw::Recall(
        std::move(owner),
        [](const GachaPress& press, int64_t medals, const ApiGachaExecute::Response& reply) {
            // medals is the number held before the draw, so the gain comes out as it does in
            // OnDrawn.
            GachaData data = MakeGachaData(press, medals, reply);
            // Without a prize to show, the scene is left alone and the caller learns of it through
            // false.
            if (!HasPrizes(data)) return false;
            if (!Global::sceneController().IsLoadOutGameCommon())
                Global::sceneController().LoadOutGameCommon();  // from the result the player goes where there are menus
            ExecuteGachaStaging(std::move(data));
            return true;
        },
        std::move(otherwise));
}

// --- Buttons whose number of draws changes

bool GachaRoot::IsMultiple(const NwoGachaButton& button) { return button.total_count > Constant(GACHACONSTANT::ExecuteSingle); }

int32_t GachaRoot::CalucGachaRemainPrizeCount(const NwoGachaParam& gacha) {
    // Steps count from 1, so step 2 reads entry 1. A step below 1 or past the list counts as
    // nothing left.
    if (gacha.step < 1 || size_t(gacha.step) > gacha.box_prize_list.size()) return 0;
    const NwoGachaBoxPrize& step = gacha.box_prize_list[size_t(gacha.step) - 1];
    int32_t left = 0;
    auto add = [&](const auto& prizes) {
        for (const auto& prize : prizes) left += prize.quantity;
    };
    add(step.character_list);
    add(step.item_list);
    add(step.weapon_symbol_list);
    add(step.soul_symbol_list);
    return left;
}

// How many draws there may be; none for a button whose price cannot be divided.
static int32_t CountPossible(const NwoGachaButton& button, int32_t remainPrize) {
    // The price of one draw: 30 tickets for 10 draws make 3 each, so 50 tickets allow 16, and 12
    // remaining prizes cut that to 12. A count of 0 would divide by zero and gives no draws
    // instead.
    const int32_t cost = button.total_count > 0 ? button.ticket_cost / button.total_count : 0;
    return cost > 0 ? int32_t(std::min<int64_t>(ItemUtility::GetItemCount(uint32_t(button.ticket_id)) / cost, remainPrize)) : 0;
}

void GachaRoot::FirstButtonSetting(NwoGachaButton& button, int32_t remainPrize) {
    // Begins at the highest mode and lets UpdeteButtonSetting step down to what is possible.
    buttonTypeDict[button.ticket_id] = ButtonType::MultipleFluctuation;
    UpdeteButtonSetting(button, remainPrize);
}

void GachaRoot::SwitchButtonSetting(NwoGachaButton& button, int32_t remainPrize) {
    // Indexed by the present mode, so the entries must stand in the order of the ButtonType
    // values.
    constexpr ButtonType Next[] = {ButtonType::MultipleFixed, ButtonType::MultipleFluctuation, ButtonType::Normal};
    ButtonType& mode = buttonTypeDict[button.ticket_id];
    const bool isBeyondFixed = CountPossible(button, remainPrize) >=
                               Constant(GACHACONSTANT::ExecuteMultipleFixed) + Constant(GACHACONSTANT::ExecuteMultipleFluctuationValue);
    // Without enough for one step beyond the fixed count, MultipleFluctuation would fall straight
    // back to MultipleFixed, and the button would be stuck there. So it goes on to Normal.
    mode = mode == ButtonType::MultipleFixed && !isBeyondFixed ? ButtonType::Normal : Next[int(mode)];
    UpdeteButtonSetting(button, remainPrize);
}

// A mode only steps down, to what is possible still.
void GachaRoot::UpdeteButtonSetting(NwoGachaButton& button, int32_t remainPrize) {
    // Must be worked out before total_count changes below; a price that gives 0 leaves the button
    // as it is.
    const int32_t cost = button.total_count > 0 ? button.ticket_cost / button.total_count : 0;
    if (cost == 0) return;
    const int32_t possible = CountPossible(button, remainPrize), fixed = Constant(GACHACONSTANT::ExecuteMultipleFixed),
                  step = Constant(GACHACONSTANT::ExecuteMultipleFluctuationValue), usual = Constant(GACHACONSTANT::ExecuteMultipleNormal);
    ButtonType& mode = buttonTypeDict[button.ticket_id];
    // In this order both tests can apply in one call. Were fixed 10 and step 5, 12 possible draws
    // would turn MultipleFluctuation into MultipleFixed, and 8 would take it down to Normal.
    if (mode == ButtonType::MultipleFluctuation && possible < fixed + step) mode = ButtonType::MultipleFixed;
    if (mode == ButtonType::MultipleFixed && possible < fixed) mode = ButtonType::Normal;
    switch (mode) {
        case ButtonType::MultipleFluctuation:
            // Rounded down to whole steps and then capped: with a step of 5, 23 possible draws
            // become 20 if the limit allows. A step of 0 skips the remainder, which would divide
            // by zero.
            button.total_count = std::min(step > 0 ? possible - possible % step : possible, Constant(GACHACONSTANT::ExecuteMultipleLimit));
            break;
        case ButtonType::MultipleFixed: button.total_count = fixed; break;
        // Were the usual count 10, 7 possible draws would give 7, but 1 or 0 would leave it at 10.
        case ButtonType::Normal: button.total_count = possible >= 2 && possible < usual ? possible : usual; break;
    }
    // The price follows the count at the same rate, so the next call finds the same cost again: 3
    // * 20 = 60, and 60 / 20 = 3.
    button.ticket_cost = cost * button.total_count;
}

// Below the fixed count UpdeteButtonSetting ends in Normal whatever the mode was, so there would
// be nothing to switch to.
bool GachaRoot::IsSwitchableButton(const List<NwoGachaButton>& buttons, int32_t remainPrize) {
    return std::ranges::any_of(buttons, [&](const NwoGachaButton& button) {
        return CountPossible(button, remainPrize) >= Constant(GACHACONSTANT::ExecuteMultipleFixed);
    });
}

}  // namespace Orvane
