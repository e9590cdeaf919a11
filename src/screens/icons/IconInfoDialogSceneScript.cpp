/*
 * Shows one item, ability or guild emblem in a dialog laid over another screen. The static
 * ShowDialog and ShowEmblemDialog meet in Load, which brings up the icon scene, then this one, and
 * then hands the initialized screen to a callback that fills it. Open and OpenEmblem each prepare
 * their own kind of picture and share Show, which writes the texts and opens the dialog. Loading
 * can outlast the call, so what the callbacks need travels in them by value. The caller's owner
 * and callback go along as one promise, which is hung on the closing of the dialog.
 */
#include "screens/icons/IconInfoDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/ZenbelAbility.h"
#include "scenes/IconInfoDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::IconInfoDialog;

SCENE_SCRIPT(IconInfoDialogSceneScript);

namespace {

constexpr int ItemHeading = 3357, AbilityHeading = 7423, EmblemHeading = 3839, CloseText = 553;
constexpr uint32_t OpenSound = 1000005;

}  // namespace

void IconInfoDialogSceneScript::ShowDialog(uint32_t itemId, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn) {
    ShowDialog(std::make_shared<Data::DataItem>(ItemUtility::GetItemData(itemId)), parentSceneId, std::move(owner), std::move(onReturn));
}

void IconInfoDialogSceneScript::ShowDialog(IconData data, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn) {
    // The callback below takes a copy along, so the lock outlasts this function; without that
    // capture it would end on return, while the scenes may still be loading.
    const auto lock = EventSystemController::Instance().Lock("IconInfoDialog");  // until it is there
    Load(parentSceneId, std::move(owner), std::move(onReturn), [data, lock](IconInfoDialogSceneScript& screen) { screen.Open(data); });
}

void IconInfoDialogSceneScript::ShowEmblemDialog(const GuildUtility::Emblem& emblem, uint32_t parentSceneId, Owner owner,
                                                 std::function<void()> onReturn) {
    // Copied into the callback, as the caller's emblem may be gone once the scenes are there.
    Load(parentSceneId, std::move(owner), std::move(onReturn), [emblem](IconInfoDialogSceneScript& screen) { screen.OpenEmblem(emblem); });
}

void IconInfoDialogSceneScript::Load(uint32_t parentSceneId, Owner owner, std::function<void()> onReturn,
                                     std::function<void(IconInfoDialogSceneScript&)> open) {
    auto finish = [parentSceneId, open = std::move(open), end = Promised(std::move(owner), std::move(onReturn))] {
        auto* screen = Global::sceneController().FindSceneBase<IconInfoDialogSceneScript>(SceneId);
        // The dialog is made in OnInitialize, so a screen that has not got that far has nothing to
        // open.
        if (!screen || !screen->IsInitialized()) return;
        screen->ownerSceneId = parentSceneId;
        open(*screen);
        // Nobody will do as owner here: the caller's own is already bound into the promise.
        screen->dialog->WhenClosed(Owner::Nobody(), end);
    };
    // The icon scene has to come first, because Open looks it up and leaves the holder without an
    // icon if it is not found.
    IconSetSceneScript::Load(Owner::Nobody(),
                             [finish](IconSetSceneScript&) { Global::sceneController().EnsureLoaded(SceneId, Owner::Nobody(), finish); });
}

// Keeps the rule that Open relies on: the data holds an ability or an item. Empty data fails both
// tests and gives false.
bool IconInfoDialogSceneScript::CanShow(const IconData& data) {
    const auto* item = GetIf<Data::DataItem>(data);
    return GetIf<Data::ZenbelAbility>(data) || (item && !ItemUtility::IsSymbolFragment(item->itemId));
}

// A dialog that is closing still counts as active until its hide animation has ended.
bool IconInfoDialogSceneScript::IsActive() {
    const auto* screen = Global::sceneController().FindSceneBase<IconInfoDialogSceneScript>(SceneId);
    return screen && screen->dialog && !screen->dialog->IsHideAnimationEnd();
}

void IconInfoDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_Dialog, AnimGrp_Dialog_Dialogset, Btn_Window_Close);
}

// Without an ability the item is used unchecked, so data must hold one of the two. An item that
// stands for a symbol is described by the ability text of that symbol at level argument 1, not by
// its own description.
void IconInfoDialogSceneScript::Open(const IconData& data) {
    const auto* item = GetIf<Data::DataItem>(data);
    if (const auto* ability = GetIf<Data::ZenbelAbility>(data))
        Show(ability->categoryName(), ability->GetDescription(), AbilityHeading, false);
    else
        Show(item->name(), ItemUtility::IsSymbol(item->itemId) ? Data::Symbol(item->itemId, 1).abilityText() : item->description(),
             ItemHeading, false);
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) {
        ItemIcon& icon = icons->DuplicateItem(GetObject(Img_Window_ItemHolder), SceneId, 0);
        // Symbols have frames of their own.
        icon.Setup(item ? ToIconData(ItemUtility::ConvertToItemOrZenbedOrCharacter(item->itemId, 0, 1, 0)) : data);
        // The icon merely illustrates the text here, so it takes no presses and has no status
        // line.
        icon.SetButtonEnabled(false);
        icon.SetStatusText("");
        icon.SetMark(IconMark::LuckyChance, item && item->itemId == ItemId::GachaOnechance);
    }
    SoundManager::Instance().PlaySound(OpenSound);
}

void IconInfoDialogSceneScript::OpenEmblem(const GuildUtility::Emblem& emblem) {
    // The mark gives the title, and the frame steps in when there is no mark: markId 0 with
    // frameId 12 looks up row 12.
    const auto title = int(RowOrEmpty(Accessor::GuildEmblem, emblem.markId ? emblem.markId : emblem.frameId).titleMsgId);
    Show(MessageManager::GetMessage(title), "", EmblemHeading, true);
    EmblemSetSceneScript::Load(this, [this, emblem] { GuildUtility::SetEmblem(SceneId, GetElement(Node_Window_EmblemHolder), emblem); });
}

// The two holders exclude each other, so a screen that showed an emblem before is put right for an
// item, and the other way round.
void IconInfoDialogSceneScript::Show(std::string_view title, std::string_view description, int headingMessage, bool isEmblem) {
    GetElement(Img_Window_ItemHolder).SetActive(!isEmblem);
    GetElement(Node_Window_EmblemHolder).SetActive(isEmblem);
    GetElement(Txt_Window_Title).SetText(title);
    GetElement(TxtLabel_Window_Description).SetText(description);
    GetElement(TxtLabel_Window_Headline).SetMessageId(headingMessage);
    GetElement(TxtLabel_Close_Text).SetMessageId(CloseText);
    dialog->Open();
}

}  // namespace Orvane
