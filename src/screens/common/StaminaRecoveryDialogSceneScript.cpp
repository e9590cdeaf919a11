/*
 * Leads the player through restoring stamina of three kinds, with items, with points or by way of
 * the shop. ShowDialog stores the asker's callback in onEnd, and CheckItemAndOpenDialog picks the
 * first panel by what the player holds. Plain stamina lets several items be combined in one panel;
 * raid stamina has one item picked and then confirmed; points go straight to the confirmation.
 * Each of these ends in a request, and its success opens the last panel. A filled onEnd also means
 * that the dialog is taken, so each way out empties it.
 */
#include "screens/common/StaminaRecoveryDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/DataItem.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "scenes/StaminaRecoveryDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Item.h"
#include "tables/System.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::StaminaRecoveryDialog;

SCENE_SCRIPT(StaminaRecoveryDialogSceneScript);

namespace {

constexpr uint32_t CashPoint = ITEMNUMERIC::CashPoint;
constexpr size_t SelectableItems = 2;

int32_t Constant(uint32_t uid) { return int32_t(Accessor::Constant[uid].value); }
int32_t Ant(uint32_t uid) { return int32_t(Accessor::AntConstant[uid].value); }
// Rounds up: 50 percent of 125 is 62.5 and gives 63.
int32_t Part(int32_t whole, int32_t percent) { return int32_t(std::ceil(float(whole) * (float(percent) * 0.01f))); }
// Without a player status this is 0, and so is whatever is reckoned as a share of it.
int32_t MaxStamina() { return Global::playerStatus() ? Global::playerStatus()->maxStamina() : 0; }
int32_t CurrentStamina() { return Global::localData().GetCurrentStamina(); }

// Texts and prices of each kind of stamina.
struct Kind {
    int headline, heading, itemPrompt, useItem, usePoints, buyPoints, recovered;
};
// Indexed by the stamina type, which counts from 1, hence the empty first row. The last kind has
// no item prompt because no items are ever offered for it.
constexpr Kind Kinds[] = {
    {},
    {3081, 3082, 3090, 3116, 3088, 3089, 3092},
    {3175, 3176, 3179, 3180, 3177, 3178, 3181},
    {7205, 7205, 0, 7206, 7206, 7207, 7216},
};
int32_t GetPrice(int type) {
    return type == 1   ? Constant(CONSTANT::QuestSelectRequiredCP)
           : type == 2 ? Constant(CONSTANT::RaidStaminaRequiredGem)
                       : Ant(ANTCONSTANT::AntStaminaRequiredGem);
}

// Each icon of this scene needs an index of its own. The slots take 2 and 3, and the panels start
// at 4; they come last because their number has no fixed limit.
enum { ConfirmationIcon, PurchaseIcon, FirstSlotIcon, FirstPanelIcon = FirstSlotIcon + SelectableItems };

// With what the player has of it.
void ShowIcon(const UIElementObject& place, int index, uint32_t itemId) {
    // Points are counted by their own function, all else by item id.
    const int64_t held = itemId == CashPoint ? ItemUtility::GetCashCurrency() : ItemUtility::GetItemCount(itemId);
    IconSetSceneScript::Show(place, index, std::make_shared<Data::DataItem>(itemId, held));
}

}  // namespace

void StaminaRecoveryDialogSceneScript::ShowDialog(StaminaType staminaType, uint32_t parentSceneId, Owner owner,
                                                  std::function<void()> onDecision, std::function<void()> onReturn) {
    // One callback with a flag: true leads to onDecision, false to onReturn.
    const auto end = PromisedEither(std::move(owner), std::move(onDecision), std::move(onReturn));
    OpenOver<StaminaRecoveryDialogSceneScript>(SceneId, parentSceneId, [staminaType, end](StaminaRecoveryDialogSceneScript& dialog) {
        if (dialog.onEnd) return;  // also while the server is asked
        dialog.staminaType = staminaType;
        dialog.onEnd = end;
        dialog.CheckItemAndOpenDialog();
    });
}

void StaminaRecoveryDialogSceneScript::OnInitialize() {
    // Makes a panel and binds its back button, which ends the whole recovery with the given
    // result. The panels are later picked by index, so the order of the calls below must stay as
    // it is.
    auto add = [this](uint64_t canvas, uint64_t frame, uint64_t back, bool isRecovered) {
        auto* panel = panels.emplace_back(std::make_shared<DialogPartsBase>(*this, canvas, frame, back)).get();
        panel->OnClick(back, [this, panel, isRecovered] {  // while it closes, another recovery may begin
            panel->Close(this, [end = std::exchange(onEnd, {}), isRecovered] { end(isRecovered); });
        });
    };
    add(Canvas_uiDialogShortage01, AnimGrp_uiDialogShortage01_Dialogset, Btn_Dialog_BtnRETURN, false);
    add(Canvas_uiDialogShortage02, AnimGrp_uiDialogShortage02_Dialogset, Btn_Dialog_BtnCloses, false);
    // The only panel whose closing counts as recovered, as it opens after the server has accepted.
    add(Canvas_uiDialogShortage03, AnimGrp_uiDialogShortage03_Dialogset, Btn_Dialog_BtnCloses_1, true);
    add(Canvas_uiDialogShortage04, AnimGrp_uiDialogShortage04_Dialogset, Btn_Dialog_BtnRETURN_1, false);
    GetElement(CanvasGroup_Dialog_Set01).SetActive(false);

    // Whether it is enough depends on all chosen items together, so the entry handed in is not
    // looked at.
    items.isEnough = [this](const ChosenItems::Entry&) { return PredictStamina() >= Constant(CONSTANT::UserStaminaRecoveryExecuteLimit); };

    panels[Confirmation]->CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { Decide(); });
    panels[ItemSelect]->OnClick(Btn_Content_Itempanel, [this](int i) {
        // The index is that of the row, which is also that of the entry, so entries must not be
        // reordered while this panel is open.
        panels[ItemSelect]->Close(this, [this, i] { OpenConfirmation(items.entries[size_t(i)].itemId); });
    });
    panels[StaminaItemSelect]->CloseOnClick(Btn_Dialog_BtnDECIDE_1, [this] { RequestRecoveryApi(); });
    // Both buttons share the same code and differ in the sign of the step. A click moves by one; a
    // long press lets hold ask for several at a time, so 5 steps on the lesser button come to -5.
    for (const auto& [button, step] : {std::pair(Btn_Slots_Slot, 1), {Btn_Slots_Less, -1}}) {
        panels[StaminaItemSelect]->OnClick(button, [this, step = step](int slot) { Choose(slot, step); });
        // Listeners are set for both slots once and for all, even if a later offer fills only one.
        for (int slot = 0; slot < int(SelectableItems); ++slot)
            eventDistributor.AddListenerByDuplicateIndex(button, slot, [this, slot, step = step](UIEvent& event) {
                if (event.eventType == UIEventType::PressLong)
                    hold.Start([this, slot, step](int steps) { return Choose(slot, step * steps); });
                if (event.eventType == UIEventType::PressExit) hold.Stop();
            });
    }
}

void StaminaRecoveryDialogSceneScript::OnUpdate() {
    // A panel that closes under the finger may bring no end of the press, so holding is stopped
    // here as well.
    if (!panels[StaminaItemSelect]->IsShow()) hold.Stop();
    hold.Update(GetWorld().deltaTime);
}

// Items first, then points, then the offer to buy some.
void StaminaRecoveryDialogSceneScript::CheckItemAndOpenDialog() {
    const uint32_t wanted =
        staminaType == RaidStamina ? ITEMENUMERATION::ConsumableTypeRaidStaminaHeal : ITEMENUMERATION::ConsumableTypeStaminaHeal;
    std::vector<uint32_t> held;
    // For ant stamina the list stays empty by this condition, which leads it on to points.
    for (const ITEMCONSUMABLE& row : Accessor::ItemConsumable)
        if (staminaType != AntStamina && row.consumableType == wanted && ItemUtility::GetItemCount(row.uid) > 0) held.push_back(row.uid);
    // Offered even when empty, so that no items of an earlier recovery remain.
    items.Offer(held);
    if (!held.empty()) return staminaType == Stamina ? OpenStaminaItemSelect() : OpenItemSelect();
    // Having exactly the price is enough for the confirmation; one point less leads to the
    // purchase.
    if (ItemUtility::GetCashCurrency() < GetPrice(staminaType)) OpenPurchase();
    else OpenConfirmation(CashPoint);
}

// --- Several items at once

void StaminaRecoveryDialogSceneScript::OpenStaminaItemSelect() {
    // There are listeners and icon indices for two slots only, so further items are left out.
    items.entries.resize(std::min(items.entries.size(), SelectableItems));
    FillList(Node_Row_Slots, items.entries.size(), [this](int i) {
        const uint32_t itemId = items.entries[size_t(i)].itemId;
        GetElement(TxtLabel_Slot_ItemName, i).SetText(ItemUtility::GetItemName(itemId));
        ShowIcon(GetElement(Img_Slot_Icon, i), FirstSlotIcon + i, itemId);
    });
    // An earlier confirmation may have left the points here; 0 makes the request count as one by
    // item.
    currentItemUid = 0;
    panels[StaminaItemSelect]->Open();
    GetElement(TxtLabel_ActionSet_TextNumBefore_2).SetNumberToText(CurrentStamina());
    // A step of 0 chooses nothing, but writes the counts, buttons and prediction for the first
    // time.
    for (int i = 0; i < int(items.entries.size()); ++i) Choose(i, 0);
}

// Gives the stamina after using all chosen items, without a cap at the maximum. Each item is
// rounded before it is multiplied: with 20 now, a maximum of 125 and two items of 50 percent, it
// is 20 + 2 * 63 = 146.
int64_t StaminaRecoveryDialogSceneScript::PredictStamina() const {
    int64_t stamina = CurrentStamina();
    for (const ChosenItems::Entry& item : items.entries) {
        const ITEMCONSUMABLE row = Accessor::ItemConsumable[item.itemId];
        stamina += item.count * (row.type == ITEMENUMERATION::Percentage ? Part(MaxStamina(), row.value) : row.value);
    }
    return stamina;
}

// Changes one slot and redraws what depends on the choice. It tells whether the whole step was
// taken: asked for 5 when only 3 can be added, it returns false, which a held button gets as its
// answer.
bool StaminaRecoveryDialogSceneScript::Choose(int slot, int step) {
    const bool isDone = items.Change(size_t(slot), step) == step;
    const ChosenItems::Entry& item = items.entries.at(size_t(slot));
    GetElement(TxtLabel_Slot_Chosen, slot).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", item.count}, {"MaxNum", item.held}});
    for (int i = 0; i < int(items.entries.size()); ++i) {  // what one brings may make the other useless
        GetElement(Btn_Slots_Slot, i).SetButtonInteractable(items.CanAdd(size_t(i)));
        GetElement(Btn_Slots_Less, i).SetActive(items.entries[size_t(i)].count > 0);
    }
    GetElement(TxtLabel_ActionSet_TextNumAfter_2).SetNumberToText(PredictStamina());
    GetElement(Btn_Dialog_BtnDECIDE_1).SetButtonInteractable(items.Count() > 0);
    return isDone;
}

// --- One of several items

void StaminaRecoveryDialogSceneScript::OpenItemSelect() {
    GetElement(TxtLabel_Dialog_TextHeadline_1).SetMessageId(Kinds[staminaType].headline);
    GetElement(TxtLabel_Dialog_TextShortage).SetMessageId(Kinds[staminaType].itemPrompt);
    FillList(Btn_Content_Itempanel, items.entries.size(), [this](int i) {
        const uint32_t itemId = items.entries[size_t(i)].itemId;
        GetElement(Txt_Itempanel_ItemName, i).SetText(ItemUtility::GetItemName(itemId));
        GetElement(Txt_Itempanel_ItemText, i).SetText(ItemUtility::GetItemDescription(itemId));
        ShowIcon(GetElement(Img_Itempanel_Icon, i), FirstPanelIcon + i, itemId);
    });
    panels[ItemSelect]->Open();
}

// --- The confirmation

int32_t StaminaRecoveryDialogSceneScript::GetRecoveryValue(uint32_t itemId) const {
    if (staminaType == AntStamina) return Ant(ANTCONSTANT::AntStaminaRecoveryNum);
    const bool isRaid = staminaType == RaidStamina;
    const int32_t max = isRaid ? RaidUtility::MaxRaidStamina : MaxStamina();
    if (itemId == CashPoint) return Part(max, Constant(isRaid ? CONSTANT::RaidStaminaRecoveryRate : CONSTANT::QuestSelectGemRecovery));
    const ITEMCONSUMABLE row = Accessor::ItemConsumable[itemId];
    return row.type == ITEMENUMERATION::Percentage ? Part(max, row.value) : row.value;
}

void StaminaRecoveryDialogSceneScript::OpenConfirmation(uint32_t itemId) {
    currentItemUid = itemId;
    // The panel is shared with OpenPurchase, so the flag and both groups have to be set each time.
    isPurchase = false;
    const bool isPoints = itemId == CashPoint, isAnt = staminaType == AntStamina;
    const int32_t cost = isPoints ? GetPrice(staminaType) : 1, value = GetRecoveryValue(itemId);
    const NwoUser& user = GlobalData::Instance().user_data;
    const int32_t before = isAnt ? user.ant_stamina : staminaType == RaidStamina ? RaidUtility::CalcRaidStamina() : CurrentStamina();
    // Only raid stamina stops at its maximum. Were that 6, then 5 and a value of 3 would give 6,
    // and the text would name a recovery of 1, because it uses the difference and not the value.
    const int32_t after = staminaType == RaidStamina ? std::min(before + value, RaidUtility::MaxRaidStamina) : before + value;

    GetElement(CanvasGroup_Dialog_Set02).SetActive(true);
    GetElement(CanvasGroup_Dialog_Set03).SetActive(false);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(Kinds[staminaType].headline);
    GetElement(TxtLabel_SetShortage_TextShortage)
        .SetMessageId(isPoints ? Kinds[staminaType].usePoints : Kinds[staminaType].useItem,
                      {{"Num", cost}, {"CashPoint", cost}, {"Item", ItemUtility::GetItemName(itemId)}, {"Recovery", after - before}});
    GetElement(TxtLabel_ActionSet_TextHeading02_1).SetMessageId(Kinds[staminaType].heading);
    GetElement(TxtLabel_ActionSet_TextNumBefore_1).SetNumberToText(before);
    GetElement(TxtLabel_ActionSet_TextNumAfter_1).SetNumberToText(after);
    GetElement(Txt_TextNecessary_TextNumNecessary_1).SetMessageId(3086, {{"Num", cost}});
    ShowIcon(GetElement(Node_Set02_ItemWeaponSet01), ConfirmationIcon, itemId);

    // With a limit of 3 and one recovery used today, the row goes from 2 to 1. It is filled for
    // every kind, but its parent is shown only for ant stamina.
    const int32_t limit = Ant(ANTCONSTANT::AntStaminaTodayRecoveryLimit), rest = limit - user.ant_recovery_count;
    const UIElementObject row = GetElement(TxtLabel_ActionSet2_TextHeading02);
    if (row) row.GetSceneObject()->GetParent()->SetActive(isAnt);
    GetElement(TxtLabel_ActionSet2_TextNumBefore).SetNumberToText(rest);
    GetElement(TxtLabel_ActionSet2_TextNumAfter).SetNumberToText(rest - 1);
    GetElement(TxtLabel_Set02_TextRed).SetActive(isPoints);
    GetElement(TxtLabel_Set02_TextRed).SetMessageId(isAnt ? 7215 : 3091, {{"Count", limit}});
    panels[Confirmation]->Open();
}

// Fills the other group of the confirmation panel and sets isPurchase, by which Decide sends the
// same button to the shop and not to the server.
void StaminaRecoveryDialogSceneScript::OpenPurchase() {
    isPurchase = true;
    const int32_t price = GetPrice(staminaType);
    const int32_t recovery = staminaType == AntStamina ? Ant(ANTCONSTANT::AntStaminaRecoveryNum) : RaidUtility::MaxRaidStamina;
    GetElement(CanvasGroup_Dialog_Set02).SetActive(false);
    GetElement(CanvasGroup_Dialog_Set03).SetActive(true);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(Kinds[staminaType].headline);
    GetElement(TxtLabel_Set03_TextShortage)
        .SetMessageId(Kinds[staminaType].buyPoints, {{"Num", price}, {"CashPoint", price}, {"Recovery", recovery}});
    GetElement(Txt_TextNecessary_TextNumAfter).SetNumberToText(price);
    GetElement(Txt_TextNecessary_TextNumBefore).SetNumberToText(ItemUtility::GetCashCurrency());
    ShowIcon(GetElement(Node_Set03_ItemWeaponSet01), PurchaseIcon, CashPoint);
    GetElement(TxtLabel_Set03_TextRed)
        .SetMessageId(staminaType == AntStamina ? 7215 : 3091, {{"Count", Ant(ANTCONSTANT::AntStaminaTodayRecoveryLimit)}});
    panels[Confirmation]->Open();
}

// By the time that the gems come, the player may have opened this again.
void StaminaRecoveryDialogSceneScript::Decide() {
    if (isPurchase)
        CashPointUtility::ShowCashPointDialog(ownerSceneId, this, [end = std::exchange(onEnd, {})](bool) { end(false); }, false);
    else RequestRecoveryApi();
}

// --- The request

void StaminaRecoveryDialogSceneScript::RequestRecoveryApi() {
    const bool isByItem = currentItemUid != CashPoint;
    const int32_t recoveryType = isByItem ? ITEMENUMERATION::HealTypeItem : ITEMENUMERATION::HealTypeStarGem;
    if (staminaType == AntStamina) return Send(ApiUserAntstaminarecovery());
    if (staminaType == RaidStamina) {
        ApiUserRaidstaminarecovery api;
        api.request = {recoveryType, currentItemUid};
        return Send(api);
    }
    ApiUserRecovery api;
    api.request.recovery_type = recoveryType;
    api.request.use_item_list = items.ToRecords();
    Send(api);
}

// Until the server has answered, onEnd stays filled and keeps other requests out. On success it
// stays so until the last panel is closed; when the request fails, it is emptied and called with
// false.
template <class Api>
void StaminaRecoveryDialogSceneScript::Send(const Api& api) {
    Global::networkManager().Connect(
        api, this,
        [this](Api& done) {
            if (done.Result() != Api::SUCCESS) return false;
            GetElement(TxtLabel_Dialog_TextHeadline_2).SetMessageId(Kinds[staminaType].headline);
            GetElement(TxtLabel_Dialog_TextContent).SetMessageId(Kinds[staminaType].recovered);
            panels[PurchaseComp]->Open();
            return true;
        },
        [this] { std::exchange(onEnd, {})(false); });
}

namespace DataUtility {

// Opens the dialog again after each recovery until the value is reached. With 50 wanted and 20
// held, a recovery to 40 asks once more, and one to 55 calls onDecision. Going back in any round
// ends it through onReturn.
void StaminaRecoveryUntilSpecifiedValue(int32_t value, uint32_t sceneId, Owner owner, std::function<void()> onDecision,
                                        std::function<void()> onReturn) {
    // Everything is copied, as this runs long after the call has returned and has to hand the same
    // arguments to the next round.
    auto recovered = [=] {
        if (Global::localData().GetCurrentStamina() < value)
            StaminaRecoveryUntilSpecifiedValue(value, sceneId, owner, onDecision, onReturn);
        else if (onDecision) onDecision();
    };
    StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::Stamina, sceneId, owner, recovered, onReturn);
}

}  // namespace DataUtility

}  // namespace Orvane
