/*
 * Leads one symbol through one rise, as a chain of callbacks from dialogs and parts. Decide checks
 * the price and may ask about wild fragments, then ShowNextBonuses reveals what has been drawn. A
 * symbol with bonuses passes through ChooseBonuses and ConfirmBonuses, one without goes straight
 * to Build. The steps share symbol, optionOverwrite and isBuildPlaying. Decide sets the last of
 * these, and each way out must clear it, or the player could not leave any more.
 */
#include "screens/symbol/SymbolBuildDetail.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/SymbolUtility.h"
#include "data/TutorialSystemManager.h"
#include "scenes/SymbolBuild.h"
#include "screens/growth/UpProduction.h"
#include "screens/symbol/SymbolNetworkAccess.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"

namespace Orvane {

using namespace UIElement::SymbolBuild;

namespace {

// The same bonuses can appear in four places: when revealed, on both sides of the choice, and in
// the confirmation. Each place names its node, icon and value for MakeOptionBonusIcons.
constexpr OptionBonusElements Revealed{Node_Revealed_Next, SAtlas_Next_Icon, TxtLabel_Next_Value},
    Kept{Node_Olds_Old, SAtlas_Old_Icon, TxtLabel_Old_Value}, Offered{Node_News_New, SAtlas_New_Icon, TxtLabel_New_Value},
    Chosen{Node_Bonuses_Chosen, SAtlas_Chosen_Icon, TxtLabel_Chosen_Value};

void ShowError(int text) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::SymbolDialogBuildErrorTitle, text);
}

}  // namespace

SymbolBuildDetail::Production::Production(UISceneBase& scene) : UIPartsBase(scene, Canvas_uicomUpProduction04) {
    animatedElementId = AnimGrp_uicomUpProduction04_Body;
    // Stays hidden until ShowNextBonuses opens it.
    SetActive(false);
    OnClick(Btn_uicomUpProduction04_BtnScreenTouch, [this] { Close(); });
}

SymbolBuildDetail::SymbolBuildDetail(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiSymbolCreation02, 0, Btn_uiSymbolMenu01_BtnRETURN),
      sheet(scene, SYMBOL_SHEET_ELEMENTS),
      lock(scene, Btn_uiSymbolCreation02_Btnlock),
      production(scene),
      choice(scene, Canvas_uicomUpProduction03, AnimGrp_uicomUpProduction03_Body),
      confirmation(scene, Canvas_uiDialogLastConfirmation, AnimGrp_uiDialogLastConfirmation_Dialog, Btn_Dialog_BtnRETURN) {
    OnClick(Btn_uiSymbolMenu01_BtnRETURN, [this] {
        if (!isBuildPlaying) Close();
    });
    OnClick(Btn_Footer_BtnDECIDE, [this] { Decide(); });
    choice.OnClick(Canvas_uicomUpProduction03, [] {});  // what has begun is ended
    // Both answers lead to the confirmation, and its return button leads back to the choice, so
    // the player may change sides as often as they like before Build.
    choice.CloseOnClick(Btn_LSet_BtnCONTINUATION, [this] { ConfirmBonuses(false); });
    choice.CloseOnClick(Btn_RSet_BtnCHANGE, [this] { ConfirmBonuses(true); });
    confirmation.CloseOnClick(Btn_Dialog_BtnRETURN, [this] { ChooseBonuses(); });
    confirmation.CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { Build(); });
}

// The symbol must not be null, as the sheet reads it at once. The flag is cleared first, so each
// symbol begins with its buttons free.
void SymbolBuildDetail::Show(std::shared_ptr<Data::Symbol> shown) {
    symbol = std::move(shown);
    SetBuildPlaying(false);
    sheet.ShowToRaise(*symbol);
    lock.Show(symbol.get());
    Open();
}

// --- What must be there first

void SymbolBuildDetail::Decide() {
    if (isBuildPlaying) return;
    const Data::Symbol::FragmentPayment payment = symbol->PayFragment();
    // Both shortages are tested before the flag is set, so an error leaves the detail free to be
    // closed or tried again.
    if (!payment.isEnough) return ShowError(MsgId::SymbolDialogFragmentShortage);
    if (!symbol->IsOverCostSulmet()) return ShowError(MsgId::SymbolDialogSulmetShortage);
    SetBuildPlaying(true);
    // The player's own fragments are enough, so there is nothing to ask.
    if (payment.useWildFragment == 0) return ShowNextBonuses();

    const uint32_t wild = SymbolUtility::GetWildSymbolFragmentId(symbol->uid);
    std::vector<Variable> variables = ItemUtility::GetVariablesFromItem(symbol->Row().fragment, payment.useFragment);
    variables.emplace_back("WildFragment", ItemUtility::GetItemName(wild));
    // The flag is already set, so the answer must lead somewhere: Positive goes on to the bonuses,
    // and another button clears the flag.
    const auto answer = PromisedEither(this, [this] { ShowNextBonuses(); }, [this] { SetBuildPlaying(false); });
    Global::dialogManger().OpenConfirmationDialog(MessageManager::GetMessageWithVariables(MsgId::SymbolDialogUseWildFragment, variables),
                                                  {ConfirmationParam::CreateItemConfirmationParam(wild, payment.useWildFragment)}, this, {},
                                                  [answer](DialogButton button) { answer(button == DialogButton::Positive); });
}

// Change the flag through here, as the lock button has to follow it: the lock is out of use while
// a rise is under way.
void SymbolBuildDetail::SetBuildPlaying(bool isPlaying) {
    isBuildPlaying = isPlaying;
    GetElement(Btn_uiSymbolCreation02_Btnlock).SetButtonEnabled(!isPlaying);
}

// --- The bonuses: the server has drawn the next ones already

void SymbolBuildDetail::ShowNextBonuses() {
    MakeOptionBonusIcons(*GetParent(), Revealed, symbol->nextOptionBonuses);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_Symbol_Option);
    production.Open();
    // The part closes itself once opened, or earlier by a touch. Both ways arrive here, so the
    // next step is taken from the closing.
    production.WhenClosed(this, [this] {
        if (std::ranges::any_of(symbol->optionBonus, &Data::SymbolOptionBonus::IsValid)) return ChooseBonuses();
        // Without a valid bonus there is nothing to lose, so the next ones are taken without a
        // question.
        optionOverwrite = true;
        Build();
    });
}

// Draws both sides anew each time, since it is reached from the reveal and again from the
// confirmation.
void SymbolBuildDetail::ChooseBonuses() {
    MakeOptionBonusIcons(*GetParent(), Kept, symbol->optionBonus);
    MakeOptionBonusIcons(*GetParent(), Offered, symbol->nextOptionBonuses);
    choice.Open();
}

void SymbolBuildDetail::ConfirmBonuses(bool overwrites) {
    constexpr int Raise = 8512, Refine = 8513, OthersNextTime = 8514;
    const bool isHighest = symbol->level >= symbol->maxLevel();  // then the bonuses are all that it brings
    // Kept until Build sends it. If the player returns and chooses otherwise, the new answer
    // replaces it.
    optionOverwrite = overwrites;
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(isHighest ? Refine : Raise);
    // Taking the new bonuses decides the text at each level. Only when the old ones are kept does
    // it matter whether the highest level is reached: at 10 of 10 it is OthersNextTime, at 9 the
    // ordinary text.
    GetElement(Txt_Dialog_TextAttention01)
        .SetMessageId(overwrites  ? MsgId::SymbolDialogBuildOptionOverwiteText
                      : isHighest ? OthersNextTime
                                  : MsgId::SymbolDialogBuildOptionPreservationText);
    GetElement(Txt_Dialog_TextAttention03).SetActive(overwrites);
    MakeOptionBonusIcons(*GetParent(), Chosen, overwrites ? symbol->nextOptionBonuses : symbol->optionBonus);
    confirmation.Open();
}

// --- The rise

void SymbolBuildDetail::Build() {
    // The old level is captured with the request, because after the reply the symbol is read for
    // the new one. The sheet is drawn anew in either case.
    SymbolNetworkAccess::ExecSymbolBuild(symbol->serverId, optionOverwrite, this, [this, before = symbol->level](bool isDone) {
        sheet.ShowToRaise(*symbol);
        if (!isDone) return SetBuildPlaying(false);
        PlayUpProduction({.viewType = UpProduction::SymbolLvUp, .current = before, .revised = symbol->level, .symbol = symbol}, this,
                         [this] {
                             // After a success the flag falls only here, when the rise has been
                             // played; after a failure it falls at once.
                             SetBuildPlaying(false);
                             Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::SymbolGrown);
                         });
    });
}

}  // namespace Orvane
