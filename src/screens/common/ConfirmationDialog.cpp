/*
 * Runs two dialogs that show what a quest or another action costs and pass the answer to the
 * caller. OpenDialog stores the rows and the callback, and each dialog lays the rows out in its
 * own ShowRows. After the player changes how often to play or recovers stamina, GoOn asks
 * StaysAfterChange: either the same dialog returns with new numbers, or it hands its callback to
 * the other dialog and ends. The setting for playing several times is read anew at each step, so
 * the two switch as it changes.
 */
#include "screens/common/ConfirmationDialog.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/BattleOptions.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/ConfirmationNotEnougthDialog.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/quest/QuestUtility.h"
#include "screens/result/OptionDialogs.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {
namespace {

using Change = ConfirmationParam::Change;

bool IsSeveralTimes() { return Data::LocalDataTogetherOption::enableOption(); }
uint32_t SelectedQuest() { return Global::localData().temporary->currentSelectedQuestId(); }

std::string WriteRest(const ConfirmationParam& row, int64_t rest) {
    return MessageManager::GetMessageWithVariables(MsgId::UICommonConfirmationDialogAfterNumColor,
                                                   {{"Num", StringUtility::NumberToCommaSeparateStringMax(rest, row.digitType)}});
}

}  // namespace

SCENE_SCRIPT(ConfirmationDialogSceneScript);
SCENE_SCRIPT(ConfirmationNotEnougthDialogSceneScript);

ConfirmationParam ConfirmationParam::CreateItemConfirmationParam(uint32_t itemId, int64_t consumedNum) {
    return {
        ItemUtility::GetItemName(itemId), ItemUtility::GetItemCount(itemId), consumedNum, ItemUtility::GetMaxDigitByItemId(itemId), {}, {}};
}

void ConfirmationDialogBase::OnPreAwake() { Global::dialogManger().Register(kind, *this); }

void ConfirmationDialogBase::OnInitialize() {
    DialogBase::OnInitialize();
    GetElement(elements.attention).SetActive(false);
    panel->OnClick(elements.accept, [this] { CloseDialog(DialogButton::Positive); });
    panel->OnClick(elements.decline, [this] { CloseDialog(DialogButton::Negative); });
    panel->OnClick(elements.change, [this] { ChangeCount(); });
}

void ConfirmationDialogBase::OpenDialog(const std::string& newMessage, std::vector<ConfirmationParam> newRows, DialogCallback onClick,
                                        DialogCallback onClose, const std::string& underCautionText) {
    // While the dialog is showing, a further call is dropped whole: the rows stay as they are and
    // the new callbacks are never called.
    if (!isHide()) return;
    message = newMessage;
    rows = std::move(newRows);
    answered = std::move(onClick);
    hasAnswer = false;
    // ChangeCount and ShowRows look for a changeable row in the first place only. Descending order
    // puts None last, and the stable sort keeps the caller's order among equals.
    std::ranges::stable_sort(rows, std::greater(), &ConfirmationParam::changeDialogType);
    ShowRows();
    GetElement(elements.caution).SetText(underCautionText);
    // The caution appears only beside a single row or none.
    GetElement(elements.caution).SetActive(rows.size() <= 1 && !underCautionText.empty());
    Show(
        SOUNDCUE::SE_popup,
        [this](DialogButton button) {
            // Noted before the callback runs, since the closing handler below depends on it.
            hasAnswer = true;
            // Taken out before it is called, so it runs once at most and may itself set up a new
            // question. After a hand-over it is empty and nothing is called.
            if (auto call = std::exchange(answered, {})) call(button);
        },
        [this, onClose = std::move(onClose)](DialogButton button) {
            // Without an answer, as when the other dialog has taken over, the caller hears nothing
            // of the closing.
            if (hasAnswer && onClose) onClose(button);
        });
}

void ConfirmationDialogBase::OnHide() { rows.clear(); }
void ConfirmationDialogBase::OnUnloadEventPre() { Global::dialogManger().Unregister(kind); }

void ConfirmationDialogBase::ChangeCount() {
    // Rows are cleared on hiding, so the list may be empty here.
    if (rows.empty() || rows[0].changeDialogType == Change::None) return;
    // What the option dialog reports is ignored, because GoOn reads the setting itself.
    StepAside([this] { TogetherOptionDialogSceneScript::OpenDialog(this, [this](bool) { GoOn(); }); });
}

void ConfirmationDialogBase::GoOn() {
    // On false, StaysAfterChange has already opened the other dialog and given it the callback;
    // this one only has to end.
    if (!StaysAfterChange()) return End();
    ShowRows();
    ComeBack();
}

// With enough.

namespace Confirmation = UIElement::ConfirmationDialog;

ConfirmationDialogSceneScript::ConfirmationDialogSceneScript()
    : ConfirmationDialogBase(
          DialogManager::Kind::Confirmation,
          {Confirmation::Canvas_uiDialogConfirmation, Confirmation::Btn_Dialog_BtnDECIDE, Confirmation::Btn_Dialog_BtnRETURN,
           Confirmation::Btn_PossessionSet03_BtnChange, Confirmation::Txt_Content_TextRed, Confirmation::Txt_Content_TextAttention}) {}

// A row that can be changed has a place of its own, and only the first can; the others keep their numbers.
void ConfirmationDialogSceneScript::ShowRows() {
    using namespace Confirmation;
    // The elements of one plain row. Rows beyond the last place are not shown.
    struct Place {
        uint64_t root, name, before, arrow, after;
    };
    static constexpr Place Places[] = {
        {CanvasGroup_Content_PossessionSet00, TxtLabel_PossessionSet00_PossessionItemText, TxtLabel_PossessionSet00_PossessionItemBeforeNum,
         Img_PossessionSet00_IconArrow, TxtLabel_PossessionSet00_PossessionItemAfterNum},
        {CanvasGroup_Content_PossessionSet01, TxtLabel_PossessionSet01_PossessionItemText, TxtLabel_PossessionSet01_PossessionItemBeforeNum,
         Img_PossessionSet01_IconArrow, TxtLabel_PossessionSet01_PossessionItemAfterNum},
        {CanvasGroup_Content_PossessionSet02, TxtLabel_PossessionSet02_PossessionItemText, TxtLabel_PossessionSet02_PossessionItemBeforeNum,
         Img_PossessionSet02_IconArrow, TxtLabel_PossessionSet02_PossessionItemAfterNum},
    };
    GetElement(TxtLabel_Content_TextContent).SetText(message);
    // Hidden first, and shown again below only if the first row can be changed. That row then
    // leaves the first plain place empty.
    GetElement(CanvasGroup_Content_PossessionSet03).SetActive(false);
    for (size_t i = 0; i < std::size(Places); ++i) {
        const Place& place = Places[i];
        const bool isPlain = i < rows.size() && rows[i].changeDialogType == Change::None;
        GetElement(place.root).SetActive(isPlain);
        if (!isPlain) continue;
        const ConfirmationParam& row = rows[i];
        // A row with a text of its own shows that instead of numbers, so the amount before and the
        // arrow disappear.
        const bool hasNumbers = row.consumedText.empty();
        GetElement(place.name).SetText(row.name);
        GetElement(place.before).SetActive(hasNumbers);
        GetElement(place.arrow).SetActive(hasNumbers);
        GetElement(place.before).SetNumberToText(row.possessionNum, row.digitType);
        // The rest stops at 0: with 3 held and 5 consumed it reads 0.
        GetElement(place.after)
            .SetText(hasNumbers ? WriteRest(row, std::max<int64_t>(row.possessionNum - row.consumedNum, 0)) : row.consumedText);
    }
    if (rows.empty() || rows[0].changeDialogType == Change::None) return;

    const ConfirmationParam& row = rows[0];
    // The cost is multiplied only when several times are switched on, and never for Ant. With 50
    // held, a cost of 10 and a boost of 3, the rest is 50 - 3 * 10 = 20.
    const int32_t times = IsSeveralTimes() && row.changeDialogType != Change::Ant ? Global::localData().adventQuestBoostNum() : 1;
    GetElement(CanvasGroup_Content_PossessionSet03).SetActive(true);
    GetElement(TxtLabel_PossessionSet03_PossessionItemText).SetText(row.name);
    GetElement(TxtLabel_PossessionSet03_PossessionItemBeforeNum).SetNumberToText(row.possessionNum, row.digitType);
    GetElement(TxtLabel_PossessionSet03_PossessionItemAfterNum).SetText(WriteRest(row, row.possessionNum - times * row.consumedNum));
    GetElement(TxtLabel_PossessionSet03_TextContent).SetActive(IsSeveralTimes());
    GetElement(TxtLabel_PossessionSet03_TextContent).SetMessageId(MsgId::QuestConfirmationAdventBoostMagnificationValue2, {{"Num", times}});
}

// Stays when the quest is played once or the chosen number passes the check. Otherwise the dialog
// for too little takes over, and the exchange leaves no callback behind that could answer a second
// time.
bool ConfirmationDialogSceneScript::StaysAfterChange() {
    if (!IsSeveralTimes() || QuestUtility::ConfirmOverAdventBoostSetting(SelectedQuest())) return true;
    QuestUtility::OpenQuestConfirmationNotEnougthDialog(SelectedQuest(), Owner::Nobody(), std::exchange(answered, {}));
    return false;
}

// With less than was asked for.

namespace NotEnough = UIElement::ConfirmationNotEnougthDialog;

ConfirmationNotEnougthDialogSceneScript::ConfirmationNotEnougthDialogSceneScript()
    : ConfirmationDialogBase(DialogManager::Kind::NotEnough, {NotEnough::Canvas_uiDialogConfirmation04, NotEnough::Btn_BtnSet_BtnDECIDE,
                                                              NotEnough::Btn_BtnSet_BtnRETURN, NotEnough::Btn_PossessionSet02_BtnChange,
                                                              NotEnough::Txt_PossessionSet_TextRed, NotEnough::Txt_Content_TextAttention}) {
}

// Shows the number of times wanted beside the number possible, then the cost of the possible one.
// Without rows it sets only the headings and the accept button, and hides the cost.
void ConfirmationNotEnougthDialogSceneScript::ShowRows() {
    using namespace NotEnough;
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(MsgId::QuestConfirmationNotEnougthTitle);
    GetElement(TxtLabel_PossessionSet01_PossessionItemText).SetMessageId(MsgId::QuestConfirmationAdventBoostHeader1);
    // Accepting stays possible if the check for the items passes, even though the wanted number
    // does not.
    GetElement(Btn_BtnSet_BtnDECIDE).SetButtonInteractable(QuestUtility::ConfirmItemEnough(SelectedQuest()));
    GetElement(CanvasGroup_PossessionSet_PossessionSet02).SetActive(!rows.empty());
    if (rows.empty()) return;

    const ConfirmationParam& row = rows[0];
    // The row carries no mark for stamina, so it is known by its name. Whoever builds the rows
    // must take that name from the same message, or the recovery button stays hidden.
    const bool isStamina = row.name == MessageManager::GetMessage(MsgId::QuestConfirmationStaminaConsumed);
    const int kind = isStamina ? MsgId::QuestConfirmationAdventBoostNameStamina : MsgId::QuestConfirmationAdventBoostNameItem;
    GetElement(Btn_BtnSet_BtnCenter).SetActive(isStamina);
    GetElement(TxtLabel_Content_TextContent)
        .SetMessageId(MsgId::QuestConfirmationAdventBoostItemNotEnougthConfirm, {{"Name", MessageManager::GetMessage(kind)}});

    const int32_t wanted = Global::localData().adventQuestBoostNum();
    int32_t possible = wanted;
    // If the setting fails the check, the smallest of three limits counts. With 10 wanted, a
    // maximum of 4 for the quest and a bulk limit of 5, it is 4.
    if (!QuestUtility::ConfirmOverAdventBoostSetting(SelectedQuest()))
        possible = std::min({wanted, QuestUtility::GetMaxQuestBoostCount(SelectedQuest()),
                             int32_t(Accessor::QuestConstant[QUESTCONSTANT::AdventQuestBulkStartMaxNum].value)});
    GetElement(TxtLabel_PossessionSet01_PossessionItemBeforeNum).SetNumberToText(wanted, row.digitType);
    GetElement(TxtLabel_PossessionSet01_PossessionItemAfterNum).SetNumberToText(possible, row.digitType);

    // The cost follows the possible number, not the wanted one: with 45 held, a cost of 10 and 4
    // possible, 5 are left. With several times switched off it is the cost of one.
    const int32_t times = IsSeveralTimes() ? possible : 1;
    GetElement(TxtLabel_PossessionSet02_PossessionItemText).SetText(row.name);
    GetElement(TxtLabel_PossessionSet02_PossessionItemBeforeNum).SetNumberToText(row.possessionNum, row.digitType);
    GetElement(TxtLabel_PossessionSet02_PossessionItemAfterNum).SetText(WriteRest(row, row.possessionNum - times * row.consumedNum));
    GetElement(TxtLabel_PossessionSet02_TextContent).SetActive(IsSeveralTimes());
    GetElement(TxtLabel_PossessionSet02_TextContent).SetMessageId(MsgId::QuestConfirmationAdventBoostMagnificationValue2, {{"Num", times}});
}

// The reverse of the other dialog's test: it stays only while several times are switched on and
// the number still fails the check. Otherwise the ordinary confirmation takes over, together with
// the callback.
bool ConfirmationNotEnougthDialogSceneScript::StaysAfterChange() {
    if (IsSeveralTimes() && !QuestUtility::ConfirmOverAdventBoostSetting(SelectedQuest())) return true;
    const bool isAgain = Global::sceneController().IsLoadComplete(SCENES::Result, true);  // the battle just won, from its result
    QuestUtility::OpenQuestConfirmationDialog(SelectedQuest(), Owner::Nobody(), std::exchange(answered, {}),
                                              isAgain ? MessageManager::GetMessage(MsgId::QuestConfirmationBattleStartAgain) : "");
    return false;
}

void ConfirmationNotEnougthDialogSceneScript::OnInitialize() {
    ConfirmationDialogBase::OnInitialize();
    // Added to the three buttons that the base has bound.
    panel->OnClick(NotEnough::Btn_BtnSet_BtnCenter, [this] { RecoverStamina(); });
}

void ConfirmationNotEnougthDialogSceneScript::RecoverStamina() {
    if (rows.empty()) return;
    StepAside([this] {
        auto goOn = [this] {
            // Recovery changes what the player holds, so the rows are built anew before GoOn
            // judges and shows them.
            rows = QuestUtility::GetConfirmationParams(SelectedQuest());
            GoOn();
        };
        // Both ways out of the recovery dialog continue alike, so this one returns or hands over
        // even if nothing was recovered.
        StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::Stamina, SCENES::FriendSelect, this, goOn, goOn);
    });
}

}  // namespace Orvane
