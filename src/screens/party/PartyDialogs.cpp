/*
 * Handles the dialogs for a new name and for the target of a copy, and the copy itself. A dialog
 * keeps its caller's callback in `decide` from opening to closing and runs it at most once, when a
 * choice is made. `CopyParty` is separate from them: it overwrites the target, after a question if
 * members stand there, and then shows a message whose end leads on to `onTold`.
 */
#include "screens/party/PartyDialogs.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "net/records/Party.h"
#include "scenes/PartyCopyDialog.h"
#include "scenes/PartyNameDialog.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(PartyNameDialogSceneScript);
SCENE_SCRIPT(PartyCopyDialogSceneScript);

// --- The name

namespace Naming = UIElement::PartyNameDialog;

PartyNameDialog::PartyNameDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Naming::Canvas_uiDialogPartyName01, Naming::AnimGrp_uiDialogPartyName01_Dialogset,
                      Naming::Btn_Dialog_BtnRETURN),
      newName(GetElement(Naming::Img_Dialog_NewName).GetComponent<InputField>()) {
    // An empty name cannot be confirmed: the button follows each change of the field.
    newName.onChanged.Add(this, [this] { GetElement(Naming::Btn_Dialog_BtnDECIDE).SetButtonInteractable(!newName.IsBlank()); });
    OnClick(Naming::Btn_Dialog_BtnDECIDE, [this] {
        // Emptying `decide` first makes a second press while the dialog closes do nothing. The
        // name is told before `Close`, because `PartyTop::GiveName` compares old and new name in
        // its closing callback.
        if (const auto onDecide = std::exchange(decide, nullptr)) onDecide(newName.GetName());
        Close();
    });
}

void PartyNameDialog::Open(const std::string& name, std::function<void(const std::string&)> onDecide, std::function<void()> onClose,
                           InfoType type) {
    // Headline and description, in the order of `InfoType`: `MorvaDefault` is entry 2 and gets
    // 6773 and 6774. A new type needs its pair at the same position. A description of 0 means
    // none, and its label is hidden.
    constexpr std::pair<int, int> Messages[] = {{1143, 1144}, {1145, 1146}, {6773, 6774}, {6775, 6776}, {3700, 0}};
    DialogPartsBase::Open();
    decide = std::move(onDecide);
    closeCallback = std::move(onClose);
    const auto [headline, description] = Messages[size_t(type)];
    GetElement(Naming::TxtLabel_Dialog_TextHeadline).SetMessageId(headline);
    GetElement(Naming::TxtLabel_Dialog_Description).SetActive(description != 0);
    if (description) GetElement(Naming::TxtLabel_Dialog_Description).SetMessageId(description);
    GetElement(Naming::Txt_Now_CurrentName).SetText(name);
    newName.Clear();
}

void PartyNameDialog::OnClose() {
    // Leaving without a decision also drops the callback, and with it whatever it has captured.
    decide = nullptr;
    DialogPartsBase::OnClose();
}

// --- The copy

namespace Copying = UIElement::PartyCopyDialog;

// They are numbered.
static constexpr uint64_t Button(int i) { return Copying::Btn_Parties_Party01 + uint64_t(i); }
// Names run in the same order as the buttons, so one index serves both.
static constexpr uint64_t Name(int i) { return Copying::Txt_Party01_Name + uint64_t(i); }

PartyCopyDialog::PartyCopyDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Copying::Canvas_uiDialogPartyCopy01, Copying::AnimGrp_uiDialogPartyCopy01_Dialogset,
                      Copying::Btn_Dialog_BtnRETURN) {
    for (int i = 0; i < ButtonNum; ++i)
        OnClick(Button(i), [this, i] {
            if (const auto onDecide = std::exchange(decide, nullptr)) onDecide(i);
            Close();
        });
}

void PartyCopyDialog::Open(std::function<void(int)> onDecide, std::function<void()> onClose, Target target, int currentIndex,
                           const std::vector<std::shared_ptr<Data::Party>>& parties) {
    DialogPartsBase::Open();
    decide = std::move(onDecide);
    closeCallback = std::move(onClose);
    GetElement(Copying::TxtLabel_Dialog_Description).SetMessageId(target == Target::Morva ? 6777 : 1147);
    for (int i = 0; i < ButtonNum; ++i) {
        // The dialog has a fixed number of buttons. With 10 parties, those of index 10 and 11 are
        // hidden; the party copied from stays visible but cannot be pressed.
        const bool exists = size_t(i) < parties.size();
        GetElement(Button(i)).SetActive(exists);
        GetElement(Button(i)).SetButtonInteractable(exists && i != currentIndex);
        GetElement(Name(i)).SetText(exists && parties[size_t(i)] ? parties[size_t(i)]->name : "");
    }
}

void PartyCopyDialog::OnClose() {
    decide = nullptr;
    DialogPartsBase::OnClose();
}

void CopyParty(std::shared_ptr<const Data::Party> source, std::shared_ptr<Data::Party> target, int copiedMessage, Owner owner,
               std::function<void()> onCopied, std::function<void()> onTold) {
    auto copy = [source, target, onCopied] {
        NwoParty party = source->ConvertToServerData();
        // The converted data carries the number of the source. Copying party 2 onto party 5 must
        // put 5 back in, or the target would be given the identity of the source.
        party.party_number = target->number;
        target->Apply(party);
        if (onCopied) onCopied();
    };
    // The name is read here, before `copy` runs, so the message calls the target what it was
    // called until then.
    auto tell = [=, name = StringSurrogateUtility::BreakTags(target->name)] {
        Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UIPartyTopCopy),
                                          MessageManager::GetMessageWithVariables(copiedMessage, {{"Name", name}}), owner, {},
                                          [onTold](DialogButton) { onTold(); });
    };
    // Without members in the target nothing is lost, so no question is asked.
    if (!target->IsExistCharacter({})) {
        copy();
        return tell();
    }
    // The first callback copies, the second then opens the message. With any other button neither
    // acts, so `onCopied` and `onTold` do not run.
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonDecidePrev, MsgId::UIPartyTopCopy, MsgId::UIPartyTopCheckCopyExecuteMessage, owner,
        [copy](DialogButton button) {
            if (button == DialogButton::Positive) copy();
        },
        [tell](DialogButton button) {
            if (button == DialogButton::Positive) tell();
        });
}

}  // namespace Orvane
