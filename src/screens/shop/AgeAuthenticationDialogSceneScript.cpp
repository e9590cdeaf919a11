/*
 * Asks for a year and a month in a chain of steps: an explanation, two lists, a confirmation, then
 * the request to the server. A refused confirmation or a validation error leads back to the lists
 * with the last choice kept. Each way out goes through End, which reports true after the server
 * has accepted the month and false otherwise. The two lists limit each other by one date, read
 * from the server's clock at initialization, so that no future month can be chosen.
 */
#include "screens/shop/AgeAuthenticationDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Promised.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Shop.h"
#include "scenes/AgeAuthenticationDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AgeAuthenticationDialog;

SCENE_SCRIPT(AgeAuthenticationDialogSceneScript);

// UsualAge only places the first choice: in 2024 the year list stands at 1994 when it first opens.
constexpr int FirstYear = 1950, UsualAge = 30, LastMonth = 12;

void AgeAuthenticationDialogSceneScript::AgeAuthentication(Owner owner, std::function<void()> onCompleted,
                                                           std::function<void()> onCanceled) {
    const auto end = PromisedEither(std::move(owner), std::move(onCompleted), std::move(onCanceled));
    OpenOver<AgeAuthenticationDialogSceneScript>(SceneId, Global::sceneController().currentSceneId,
                                                 [end](AgeAuthenticationDialogSceneScript& screen) {
                                                     // onEnd is set as long as a question runs. A second
                                                     // request meanwhile neither replaces the first
                                                     // caller nor starts the chain again.
                                                     if (screen.onEnd) return;
                                                     screen.onEnd = end;
                                                     screen.Explain();
                                                 });
}

// --- The two lists

AgeAuthenticationDialogSceneScript::Numbers::Numbers(UISceneBase& screen, const Ids& ids, int first, std::function<void()> onChosen)
    : first(first), list(screen, ids.list, [this, &screen, ids](int index, int copy) {
          // The list counts its rows from 0: with 1950 as `first`, row 44 shows 1994.
          screen.GetElement(ids.number, copy).SetNumberToText(this->first + index);
          screen.GetElement(ids.mark, copy).SetActive(this->first + index == chosen);
      }) {
    // `copy` is the drawn element, not the row, so the list must translate it. onChosen comes last
    // because LimitToPast reads `chosen`.
    screen.OnClick(ids.list.listItemId, [this, onChosen = std::move(onChosen)](int copy) {
        chosen = this->first + list.GetListIndex(copy);
        list.RedrawListView();
        onChosen();
    });
}

// Both ends count: 1950 to 2024 makes 75 rows. `chosen` is not adjusted, so `last` must not fall
// below it; LimitToPast sees to that.
void AgeAuthenticationDialogSceneScript::Numbers::SetLast(int last) { list.SetItemNum(last - first + 1, true); }

// Scrolls so that one row stays visible above the choice: 1994 gives position 43, while month 1
// would give -1 and is held at 0. onChosen is not called.
void AgeAuthenticationDialogSceneScript::Numbers::Choose(int number) {
    constexpr int Above = 1;
    chosen = number;
    list.SetListPosition(std::max(0, number - first - Above));
    list.RedrawListView();
}

void AgeAuthenticationDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogAgeAuthentication, AnimGrp_uiDialogAgeAuthentication_Dialogset,
                                               Btn_Dialog_BtnRETURN);
    dialog->CloseOnClick(Btn_Dialog_BtnRETURN, [this] { End(false); });
    dialog->CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { Confirm(); });
    // Read once, so that both limits go by the same date even if the month changes while the
    // player chooses.
    now = WebNetwork::Utility::NowServerDateTime();
    years.emplace(*this,
                  Numbers::Ids{{ScrRect_BirthAD_YearView, VLayout_Viewport_Years, Btn_Years_Year}, TxtLabel_Year_Number, Img_Year_Chosen},
                  FirstYear, [this] { LimitToPast(); });
    months.emplace(
        *this,
        Numbers::Ids{{ScrRect_BirthMonth_MonthView, VLayout_Viewport_Months, Btn_Months_Month}, TxtLabel_Month_Number, Img_Month_Chosen}, 1,
        [this] { LimitToPast(); });
    years->chosen = now.Year() - UsualAge;
    months->chosen = 1;
}

// In June 2024, choosing 2024 cuts the months to 6, and choosing September ends the years at 2023.
// The running month itself is allowed. Neither list can thus drop what the other has already
// allowed.
void AgeAuthenticationDialogSceneScript::LimitToPast() {
    months->SetLast(years->chosen < now.Year() ? LastMonth : now.Month());
    years->SetLast(months->chosen > now.Month() ? now.Year() - 1 : now.Year());
}

// --- One question after another

void AgeAuthenticationDialogSceneScript::End(bool isRegistered) {
    // Emptied before the call, so that a second End does nothing and the callee can start a new
    // question.
    if (auto call = std::exchange(onEnd, {})) call(isRegistered);
}

void AgeAuthenticationDialogSceneScript::Explain() {
    constexpr int Header = 1194, Text = 1195;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonAgeAuthRegister, Header, Text, this, {},
                                                 [this](DialogButton button) {
                                                     if (button == DialogButton::Positive) ShowInput();
                                                     else End(false);
                                                 });
}

void AgeAuthenticationDialogSceneScript::ShowInput() {
    dialog->Open();
    // The lists have no length before this, so it must come before Choose scrolls them.
    LimitToPast();
    years->Choose(years->chosen);
    months->Choose(months->chosen);
}

// The lists are closed by now, hence ShowInput opens them again when the answer is not positive.
void AgeAuthenticationDialogSceneScript::Confirm() {
    constexpr int Header = 1196, Text = 1197;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonAgeAuthRegistrate, MessageManager::GetMessage(Header),
                                      MessageManager::GetMessageWithVariables(Text, {{"Year", years->chosen}, {"Month", months->chosen}}),
                                      this, {}, [this](DialogButton button) {
                                          if (button == DialogButton::Positive) Register();
                                          else ShowInput();
                                      });
}

void AgeAuthenticationDialogSceneScript::Register() {
    constexpr int Header = 1198, Text = 1199;
    ApiShopRegisterbirthmonth api;
    api.request = {years->chosen, months->chosen};
    Global::networkManager().Connect(
        api, this,
        [this](ApiShopRegisterbirthmonth& done) {
            // The one error that the player can mend by choosing again; other failures end the
            // chain with false.
            if (done.Result() == ApiShopRegisterbirthmonth::ERROR_BIRTHMONTH_VALIDATION)
                return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, this, {},
                                                                 [this](DialogButton) { ShowInput(); });
            if (done.Result() != ApiCore::SUCCESS) return End(false);
            // Noted as soon as the server has accepted, without waiting for the player to close
            // the message.
            Global::localData().isShopAgeAuthentication = true;
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text, this, {},
                                                         [this](DialogButton) { End(true); });
        },
        [this] { End(false); });
}

}  // namespace Orvane
