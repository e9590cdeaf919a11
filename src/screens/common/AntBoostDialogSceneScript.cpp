/*
 * Lets the player pick a multiplier for Ant battles or advent quests with a minus and a plus
 * button. Setup selects one of two constant BoostKind tables, and from then on SetBoostNum and
 * OnClose work through that table alone. The number lives in the dialog while it is open and goes
 * to LocalData when it closes. Setup must therefore come before the dialog can be used or closed.
 */
#include "screens/common/AntBoostDialogSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "scenes/AntBoostDialog.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Quest.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AntBoostDialog;

SCENE_SCRIPT(AntBoostDialogSceneScript);

// What differs between the two uses. The limit is a function because it comes from a table row
// that is to be read at the time of use; get and set are member pointers to the stored number of
// this kind.
struct BoostKind {
    int firstText;          // the headline, four notes, and the labels of the number, of the gains and of the cost
    int gains, cost;        // their values
    const char* name;       // of the number in these
    int32_t least;
    int32_t (*getMost)();
    int32_t (Data::LocalData::*get)() const;
    void (Data::LocalData::*set)(int32_t num);
};

static constexpr BoostKind OfAnt{MsgId::AntBoostDialogHeader,
                                 MsgId::AntBoostDialogUiDialogANTBoostNumAcquisition,
                                 MsgId::AntBoostDialogUiDialogANTBoostNumConsumption,
                                 "value",
                                 1,
                                 [] { return int32_t(RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntStaminaNumMaxBoost).value); },
                                 &Data::LocalData::antBoostNum,
                                 &Data::LocalData::SetAntBoostNum};
static constexpr BoostKind OfAdventQuests{
    MsgId::QuestConfirmationAdventBoostHeader,
    MsgId::QuestConfirmationAdventBoostMagnificationValue,
    MsgId::QuestConfirmationAdventBoostConsumptionValue,
    "Num",
    2,
    [] { return int32_t(RowOrEmpty(Accessor::QuestConstant, QUESTCONSTANT::AdventQuestBulkStartMaxNum).value); },
    &Data::LocalData::adventQuestBoostNum,
    &Data::LocalData::SetAdventQuestBoostNum};

BoostDialog::BoostDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogANTBoost, AnimGrp_uiDialogANTBoost_Dialogset, Btn_Dialog_BtnCloses) {
    OnClick(Btn_Btnset_ButtonMinus1Set, [this] { SetBoostNum(boostNum - 1); });
    OnClick(Btn_Btnset_ButtonPlus1Set, [this] { SetBoostNum(boostNum + 1); });
}

void BoostDialog::OnClose() {
    (Global::localData().*kind->set)(boostNum);
    DialogPartsBase::OnClose();
}

void BoostDialog::Setup(ConfirmationParam::Change type) {
    const bool isQuest = type == ConfirmationParam::Change::AdventQuest || type == ConfirmationParam::Change::FixedAdventQuest;
    kind = isQuest ? &OfAdventQuests : &OfAnt;
    // Seven labels take consecutive message ids, firstText to firstText + 6, in the order of this
    // list. Changing the order here or among the messages mixes up the texts. The label of the
    // cost is outside that run and is set separately.
    int text = kind->firstText;
    for (uint64_t element : {TxtLabel_Dialog_TextHeadline, Txt_Dialog_TextAttention1, Txt_Dialog_TextAttention2, Txt_Dialog_TextAttention3,
                             Txt_ItemPurchaseSet_TextAttention4, Txt_Btnset_Text, Txt_AcquisitionSet_TextAcquisition})
        GetElement(element).SetMessageId(text++);
    GetElement(Txt_ConsumptionSet_TextConsumption)
        .SetMessageId(isQuest ? MsgId::QuestConfirmationAdventBoostConsumption : MsgId::AntBoostDialogConsumption);
    // Going through SetBoostNum also brings a stored number back into range if the limit has
    // dropped since.
    SetBoostNum((Global::localData().*kind->get)());
}

void BoostDialog::SetBoostNum(int32_t num) {
    // std::clamp needs a lower bound that is not above the upper one. If the table gave 0 for
    // advent quests, most would still be 2, the number would be 2 and both buttons would be off.
    // With a most of 5, a 6 becomes 5 and plus goes off.
    const int32_t most = std::max(kind->getMost(), kind->least);
    boostNum = std::clamp(num, kind->least, most);
    GetElement(TxtLabel_Btnset_NumText).SetNumberToText(boostNum);
    GetElement(Btn_Btnset_ButtonMinus1Set).SetButtonInteractable(boostNum > kind->least);
    GetElement(Btn_Btnset_ButtonPlus1Set).SetButtonInteractable(boostNum < most);
    GetElement(Txt_AcquisitionSet_NumAcquisition).SetMessageId(kind->gains, {{kind->name, boostNum}});
    GetElement(Txt_ConsumptionSet_NumConsumption).SetMessageId(kind->cost, {{kind->name, boostNum}});
}

void AntBoostDialogSceneScript::OpenDialog(uint32_t parentSceneId, DialogType type, Owner owner, std::function<void()> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed));
    OpenOver<AntBoostDialogSceneScript>(SceneId, parentSceneId, [end, type](AntBoostDialogSceneScript& screen) {
        // A dialog that is already up keeps its kind and the number chosen so far.
        if (screen.dialog->IsShow()) return;
        screen.dialog->Setup(type);
        screen.dialog->Open();
        screen.dialog->WhenClosed(Owner::Nobody(), end);
    });
}

}  // namespace Orvane
