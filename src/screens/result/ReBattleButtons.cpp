/*
 * Decides whether the repeat buttons can be pressed, stand there greyed out or are hidden, and
 * opens the dialog in which their option is switched. UpdateView notes in isShowDisabled whether
 * the button may be seen although it is unusable, and OpenDialog reads that later to choose
 * between a message and the dialog. The second button takes the same path, but brings its own
 * dialog and also refreshes the check boxes of two other screens.
 */
#include "screens/result/ReBattleButtons.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/BattleOptions.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "screens/result/OptionDialogs.h"
#include "screens/result/ResultUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/widgets/CustomButton.h"

namespace Orvane {

bool UIButtonReBattle::IsEnable() {
    const uint32_t quest = Data::LocalData::Instance().temporary->currentSelectedQuestId();
    const Data::QuestList* quests = Global::questList();
    // A quest whose first bonus for a first clear is 0 counts as won, since there is nothing left
    // to earn. Without a quest list, this test alone decides.
    const bool isWon = (quests && quests->IsClearedQuest(quest)) || RowOrEmpty(Accessor::Quest, quest).firstClearBonus[0].num == 0;
    return isWon && ResultUtility::IsPossibleToRestart();
}

void UIButtonReBattle::UpdateView(bool isOn, bool grayoutIfNoClear) {
    isShowDisabled = grayoutIfNoClear && ResultUtility::IsPossibleToRestart();
    const bool canBeUsed = IsEnable() && !forceHide;
    SetActive(canBeUsed || isShowDisabled);
    const UIElementObject box = GetElement(id.animCheckBox);
    box.PlayAnimation(isOn ? "On" : "Off");
    box.SetButtonInteractableEx(canBeUsed);
}

void UIButtonReBattle::OpenDialog(std::function<void()> onChanged) {
    if (isShowDisabled && !IsEnable()) {
        constexpr int NotYet = 7620, ClearFirst = 7621;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NotYet, ClearFirst);
        return;
    }
    // The answer comes later, so a copy of owner is tested first: once that screen has gone, this
    // must not be touched.
    OpenOptionDialog([this, screen = owner, onChanged = std::move(onChanged)](bool isOn) {
        if (!screen) return;
        UpdateView(isOn, false);
        if (onChanged) onChanged();
    });
}

void UIButtonReBattle::SetForceHide() {
    forceHide = true;
    SetActive(false);
}

void UIButtonReBattle::OpenOptionDialog(std::function<void(bool)> onClosed) const {
    ReBattleOptionDialogSceneScript::OpenDialog(owner.Get(), std::move(onClosed));
}

void UIButtonTogether::UpdateView(bool isOn, bool grayoutIfNoClear) {
    UIButtonReBattle::UpdateView(isOn, grayoutIfNoClear);
    // A button that is only shown greyed out must not leave its option switched on, so the stored
    // setting is cleared as well.
    if (isShowDisabled && (!IsEnable() || forceHide)) {
        Data::LocalDataTogetherOption::SetEnableOption(false);
        GetElement(id.root).SetButtonInteractable(false);
    }
    for (uint32_t sceneId : {SCENES::FriendSelect, SCENES::MorvaSituation})
        if (const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(sceneId))
            screen->GetElement(UIElement::MakeId(sceneId, UIElement::Type::CustomButton, 13)).PlayAnimation(isOn ? "On" : "Off");
}

void UIButtonTogether::OpenOptionDialog(std::function<void(bool)> onClosed) const {
    TogetherOptionDialogSceneScript::OpenDialog(owner.Get(), std::move(onClosed));
}

}  // namespace Orvane
