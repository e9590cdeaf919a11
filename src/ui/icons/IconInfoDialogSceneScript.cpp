/*
 * Shows one item or ability in a dialog scene laid over the calling screen. ShowDialog first gets
 * the icon pool loaded, then the dialog's own scene, and opens only after both, since Open borrows
 * an icon from that pool. The caller's callback waits in `onReturn` until the closing animation
 * has ended, and is skipped if its owner has died by then.
 */
#include "ui/icons/IconInfoDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SceneScripts.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/ZenbelAbility.h"
#include "scenes/IconInfoDialog.h"
#include "ui/icons/IconSetSceneScript.h"

namespace Orvane {

using namespace UIElement::IconInfoDialog;

SCENE_SCRIPT(IconInfoDialogSceneScript);

namespace {
constexpr int ItemHeading = 3357, AbilityHeading = 7423, CloseText = 553;
constexpr uint32_t OpenSound = 1000005;
}  // namespace

void IconInfoDialogSceneScript::ShowDialog(uint32_t itemId, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn) {
    ShowDialog(std::make_shared<Data::DataItem>(ItemUtility::GetItemData(itemId)), parentSceneId, std::move(owner), std::move(onReturn));
}

void IconInfoDialogSceneScript::ShowDialog(IconData data, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn) {
    // Copies all that it uses, as it may run only when the scene has loaded, after this call has
    // returned.
    auto open = [=] {
        auto* dialog = Global::sceneController().FindSceneBase<IconInfoDialogSceneScript>(SceneId);
        if (!dialog || !dialog->IsInitialized()) return;
        dialog->ownerSceneId = parentSceneId;
        dialog->onReturn = [owner, onReturn] {
            if (onReturn && owner.IsAlive()) onReturn();
        };
        dialog->Open(data);
    };
    IconSetSceneScript::Load(Owner::Nobody(), [open](IconSetSceneScript&) {
        if (Global::sceneController().IsLoadComplete(SceneId, true)) open();
        else Global::sceneController().LoadSceneAdditiveAutoUnload(SceneId, open);
    });
}

// Symbol fragments are refused although they are items, and data that is neither item nor ability
// gives false.
bool IconInfoDialogSceneScript::CanShow(const IconData& data) {
    const auto* item = GetIf<Data::DataItem>(data);
    return GetIf<Data::ZenbelAbility>(data) || (item && !ItemUtility::IsSymbolFragment(item->itemId));
}

// Asks the canvas and not `isOpen`, so the answer stays true while the closing animation still
// runs.
bool IconInfoDialogSceneScript::IsActive() {
    const auto* dialog = Global::sceneController().FindSceneBase<IconInfoDialogSceneScript>(SceneId);
    const SceneObject* root = dialog ? dialog->GetObject(Canvas_Dialog) : nullptr;
    return root && root->IsActive();
}

void IconInfoDialogSceneScript::OnInitialize() {
    GetElement(Canvas_Dialog).SetActive(false);
    eventDistributor.AddListenerById(Btn_Window_Close, [this](UIEvent&) { Close(); });  // and the back key
}

void IconInfoDialogSceneScript::Open(const IconData& data) {
    isOpen = true;
    GetElement(Canvas_Dialog).SetActive(true);
    GetElement(Node_Window_EmblemHolder).SetActive(false);
    const auto* ability = GetIf<Data::ZenbelAbility>(data);
    const auto* item = GetIf<Data::DataItem>(data);
    GetElement(Txt_Window_Title).SetText(ability ? ability->categoryName() : item ? item->name() : "");
    GetElement(Txt_Window_Description).SetText(ability ? ability->GetDescription() : item ? item->description() : "");
    GetElement(TxtLabel_Window_Headline).SetMessageId(ability ? AbilityHeading : ItemHeading);
    GetElement(TxtLabel_Close_Text).SetMessageId(CloseText);
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) {
        // The same host id and index are used at each opening, so the mark and status text are set
        // every time, not only when needed.
        ItemIcon& icon = icons->DuplicateItem(GetObject(Img_Window_ItemHolder), SceneId, 0);
        icon.Setup(data);
        icon.SetButtonEnabled(false);
        icon.SetStatusText("");
        icon.SetMark(IconMark::LuckyChance, item && item->itemId == ItemId::GachaOnechance);
    }
    GetElement(AnimGrp_Dialog_Dialogset).PlayAnimation("In");
    backKeys.Add(GetElement(Btn_Window_Close));
    SoundManager::Instance().PlaySound(OpenSound);
}

void IconInfoDialogSceneScript::Close() {
    // A second press during the closing animation ends here, so the animation is not started
    // twice.
    if (!std::exchange(isOpen, false)) return;
    backKeys.RemoveAll();
    GetElement(AnimGrp_Dialog_Dialogset).PlayAnimation("Out", this, [this] {
        // Opening during the "Out" animation has set `isOpen` again, and hiding the canvas now
        // would hide the new content.
        if (isOpen) return;  // again, meanwhile
        GetElement(Canvas_Dialog).SetActive(false);
        // The field is emptied before the call, so a callback that opens the dialog again can
        // store a new one without losing it.
        if (auto callback = std::exchange(onReturn, nullptr)) callback();
    });
}

void IconInfoDialogSceneScript::OnRelease() {
    // Open files its icon under this scene's id, so this gives back that icon.
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) icons->DeleteIcon(SceneId);
}

}  // namespace Orvane
