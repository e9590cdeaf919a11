/*
 * Runs two option dialogs on one base. Open brings up the scene of the given dialog, has Read set
 * the toggles from the local save, and shows it; the close button has Store write them back,
 * saves, and closes, after which the caller learns whether the option is on. The Together dialog
 * extends Read and Store with `boostNum`, kept in the local data. Both dialogs are bound to the
 * same key, ReBattle_Switch, so a switch set in one shows in the other.
 */
#include "screens/result/OptionDialogs.h"

#include "core/Promised.h"
#include "data/BattleOptions.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "scenes/ReBattleOptionDialog.h"
#include "scenes/TogetherOptionDialog.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/UIComponents.h"

namespace Orvane {

using Data::LocalSave;
using Data::LocalSaveKey;
namespace ReBattle = UIElement::ReBattleOptionDialog;
namespace Together = UIElement::TogetherOptionDialog;

SCENE_SCRIPT(ReBattleOptionDialogSceneScript);
SCENE_SCRIPT(TogetherOptionDialogSceneScript);

void OptionDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, canvas, animated, close);
    dialog->OnClick(close, [this] {
        // Written before the dialog closes, because closing sets off the callback that asks IsOn.
        // Store is virtual, so a derived dialog's own values are in place before Save too.
        Store();
        LocalSave::Save();
        dialog->Close();
    });
}

void OptionDialogSceneScript::Read() {
    // The value is the position among the toggles: with three of them 0, 1 or 2. A key not yet
    // saved takes the initial value, so ReBattle_PowerSave begins at 1 and the others at 0.
    for (const Choice& choice : choices)
        UIToggleMulti(*this, choice.toggles).SetValue(LocalSave::HasKey(choice.key) ? LocalSave::GetInt(choice.key) : choice.initial);
}

void OptionDialogSceneScript::Store() {
    for (const Choice& choice : choices) LocalSave::SetInt(choice.key, UIToggleMulti(*this, choice.toggles).GetValue());
}

template <class Dialog>
void OptionDialogSceneScript::Open(uint32_t sceneId, Owner owner, std::function<void(bool)> onClosed) {
    auto tell = [onClosed = std::move(onClosed)] { onClosed(Dialog::IsOn()); };
    OpenOver<Dialog>(sceneId, 0, [end = Promised(std::move(owner), std::move(tell))](Dialog& screen) {
        // By way of the base, since the Together dialog overrides Read as protected and this
        // function could not call it on a `Dialog`. The override still runs, as Read is virtual.
        OptionDialogSceneScript& options = screen;
        // A dialog already showing is not read again, or choices the player has not yet closed on
        // would be overwritten by the saved ones.
        if (!options.dialog->IsShow()) options.Read();
        options.dialog->Open();
        options.dialog->WhenClosed(Owner::Nobody(), end);
    });
}

// By themselves.

ReBattleOptionDialogSceneScript::ReBattleOptionDialogSceneScript()
    : OptionDialogSceneScript(
          ReBattle::Canvas_uiDialogReBattleOption, ReBattle::AnimGrp_uiDialogReBattleOption_Dialogset, ReBattle::Btn_Dialog_BtnCloses,
          {{LocalSaveKey::ReBattle_Switch, {ReBattle::Tog_ToggleSet_ToggleOff, ReBattle::Tog_ToggleSet_ToggleOn}},
           {LocalSaveKey::ReBattle_PowerSave, {ReBattle::Tog_ToggleSet_ToggleOff_1, ReBattle::Tog_ToggleSet_ToggleOn_1}, true},
           {LocalSaveKey::ReBattle_Defeated, {ReBattle::Tog_ToggleSet_ToggleOff_2, ReBattle::Tog_ToggleSet_ToggleOn_2}},
           {LocalSaveKey::ReBattle_MaxLevel,
            {ReBattle::Tog_ToggleSet_ToggleOff_3, ReBattle::Tog_ToggleSet_ToggleOne, ReBattle::Tog_ToggleSet_ToggleAll}},
           {LocalSaveKey::ReBattle_MaxBondLevel,
            {ReBattle::Tog_ToggleSet_ToggleOff_4, ReBattle::Tog_ToggleSet_ToggleOne_1, ReBattle::Tog_ToggleSet_ToggleAll_1}}}) {}

bool ReBattleOptionDialogSceneScript::IsOn() { return Data::LocalDataReBattleOption::enableOption; }

void ReBattleOptionDialogSceneScript::OpenDialog(Owner owner, std::function<void(bool)> onClosed) {
    Open<ReBattleOptionDialogSceneScript>(ReBattle::SceneId, std::move(owner), std::move(onClosed));
}

void ReBattleOptionDialogSceneScript::ForceHideDialog() {
    SceneController& scenes = Global::sceneController();
    // Store and Save sit in the button's handler, which a direct Close does not go through.
    if (auto* screen = scenes.FindSceneBase<ReBattleOptionDialogSceneScript>(ReBattle::SceneId)) screen->dialog->Close();
    else if (scenes.IsLoading(ReBattle::SceneId)) scenes.UnloadScene(ReBattle::SceneId);
}

// Several times at once.

TogetherOptionDialogSceneScript::TogetherOptionDialogSceneScript()
    : OptionDialogSceneScript(Together::Canvas_uiDialogTogetherOption01, Together::AnimGrp_uiDialogTogetherOption01_Dialogset,
                              Together::Btn_Dialog_BtnCloses,
                              {{LocalSaveKey::ReBattle_Switch, {Together::Tog_ToggleSet_ToggleOff, Together::Tog_ToggleSet_ToggleOn}}}) {}

bool TogetherOptionDialogSceneScript::IsOn() { return Data::LocalDataTogetherOption::enableOption(); }

void TogetherOptionDialogSceneScript::OpenDialog(Owner owner, std::function<void(bool)> onClosed) {
    Open<TogetherOptionDialogSceneScript>(Together::SceneId, std::move(owner), std::move(onClosed));
}

void TogetherOptionDialogSceneScript::OnInitialize() {
    // First, because the base creates `dialog`, on which the two buttons are registered.
    OptionDialogSceneScript::OnInitialize();
    dialog->OnClick(Together::Btn_Btnset_ButtonMinus1Set, [this] { SetBoostNum(boostNum - 1); });
    dialog->OnClick(Together::Btn_Btnset_ButtonPlus1Set, [this] { SetBoostNum(boostNum + 1); });
}

void TogetherOptionDialogSceneScript::Read() {
    OptionDialogSceneScript::Read();
    SetBoostNum(Global::localData().adventQuestBoostNum());
}

void TogetherOptionDialogSceneScript::Store() {
    OptionDialogSceneScript::Store();
    Global::localData().SetAdventQuestBoostNum(boostNum);
}

void TogetherOptionDialogSceneScript::SetBoostNum(int32_t num) {
    constexpr int32_t Least = 2;
    const auto most = int32_t(Accessor::QuestConstant[QUESTCONSTANT::AdventQuestBulkStartMaxNum].value);
    // The upper bound is applied last and wins if the table gives less than 2. With a maximum of
    // 5, 1 becomes 2 and 6 becomes 5; at either end the button leading further is disabled.
    boostNum = std::min(std::max(num, Least), most);
    GetElement(Together::TxtLabel_Btnset_NumText).SetNumberToText(boostNum);
    GetElement(Together::Btn_Btnset_ButtonPlus1Set).SetButtonInteractable(boostNum < most);
    GetElement(Together::Btn_Btnset_ButtonMinus1Set).SetButtonInteractable(boostNum > Least);
    GetElement(Together::TxtLabel_SortieNumSet_SortieNumAfterNum)
        .SetMessageId(MsgId::QuestConfirmationAdventBoostMagnificationValue2, {{"Num", boostNum}});
}

}  // namespace Orvane
