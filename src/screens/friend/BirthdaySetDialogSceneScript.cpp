/*
 * Lets the player pick a month and a day and hands the choice to a callback. ShowDialog opens the
 * scene and calls Show, which sets the start values; from then on each touch goes through Choose,
 * which alone changes the chosen day. Choose also fits the list of days to the month, so the
 * chosen day exists in it.
 */
#include "screens/friend/BirthdaySetDialogSceneScript.h"

#include "core/DateTime.h"
#include "core/Owned.h"
#include "data/MessageManager.h"
#include "scenes/BirthdaySetDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BirthdaySetDialog;

SCENE_SCRIPT(BirthdaySetDialogSceneScript);

// Takes the second before the next month begins and reads its day. The leap year lets February
// have 29: 1 March 2000 less one second is 29 February.
static int CountDays(int month) {
    constexpr int LeapYear = 2000;
    const DateTime next = month < 12 ? DateTime::FromDate(LeapYear, month + 1, 1) : DateTime::FromDate(LeapYear + 1, 1, 1);
    return DateTime{next.seconds - 1}.Day();
}

BirthdaySetDialog::BirthdaySetDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogBirthday01, AnimGrp_uiDialogBirthday01_Dialogset, Btn_Dialogset_BtnRETURN) {
    // List indices start at 0, months and days at 1. Each handler changes one half and keeps the
    // other.
    OnClick(Tog_Months_Month, [this](int index) { Choose({index + 1, chosen.day}); });
    OnClick(Tog_Days_Day, [this](int index) { Choose({chosen.month, index + 1}); });
    CloseOnClick(Btn_Dialogset_BtnDECIDE, [this] { onDecidedCallback(chosen); });
}

void BirthdaySetDialog::Show(Birthday birthday, std::function<void(Birthday)> onDecided) {
    constexpr int Known = 7656, NotSet = 7657;
    current = birthday;
    onDecidedCallback = std::move(onDecided);
    if (current == Birthday()) GetElement(TxtLabel_Dialogset_Current).SetMessageId(NotSet);
    else GetElement(TxtLabel_Dialogset_Current).SetMessageId(Known, {{"Month", current.month}, {"Day", current.day}});
    GetParent()->FillList(Tog_Months_Month, 12, [this](int i) { GetElement(TxtLabel_Month_Number, i).SetNumberToText(i + 1); });
    // Without a birthday the choice starts at 1 January. That differs from 0/0, so it can be
    // decided at once. current must be set by now, since Choose compares with it.
    Choose({std::max(current.month, 1), std::max(current.day, 1)});
    Open();
}

void BirthdaySetDialog::Choose(Birthday birthday) {
    const int days = CountDays(birthday.month);
    // A day beyond the month is cut down for good: from 31 January to February gives 29, and March
    // then keeps 29.
    chosen = {birthday.month, std::min(birthday.day, days)};
    GetParent()->FillList(Tog_Days_Day, size_t(days), [this](int i) { GetElement(TxtLabel_Day_Number, i).SetNumberToText(i + 1); });
    // The toggles are set from here, not by the player, so the click handlers, which call Choose,
    // should not answer.
    GetElement(Tog_Months_Month, chosen.month - 1).ToggleSilently(true);
    GetElement(Tog_Days_Day, chosen.day - 1).ToggleSilently(true);
    GetElement(Btn_Dialogset_BtnDECIDE).SetButtonInteractable(chosen != current);
}

void BirthdaySetDialogSceneScript::ShowDialog(Birthday current, uint32_t ownerSceneId, Owner owner,
                                              std::function<void(Birthday)> onDecided) {
    OpenOver<BirthdaySetDialogSceneScript>(
        SceneId, ownerSceneId,
        [current, tell = Owned(std::move(owner), std::move(onDecided))](auto& screen) { screen.dialog->Show(current, tell); });
}

}  // namespace Orvane
