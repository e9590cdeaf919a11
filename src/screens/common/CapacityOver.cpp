/*
 * Warns the player when the boxes for characters or symbols are over their limit, and offers two
 * links out of it. CheckCharacterSymbolBox takes the kind of overflow from ItemUtility and passes
 * it on with two scene changes. OpenCapacityOverDialog picks the text for it and runs the change
 * whose link is pressed.
 */
#include "screens/common/CapacityOver.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/Shop.h"
#include "tables/Scenes.h"

namespace Orvane::ItemUtility {

bool OpenCapacityOverDialog(CapacityOverType type, std::function<void()> onFinishedToOrganize,
                            std::function<void()> onFinishedToExpansion) {
    // Indexed by the value of the type, so the order must follow the enumeration. The 0 fills the
    // place of None, which returns before the lookup.
    constexpr int messages[] = {0, MsgId::OverlimitSymbol, MsgId::OverlimitCharacter, MsgId::OverlimitCharacterAndSymbol};
    if (type == CapacityOverType::None) return false;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOverBoxCapacity, MsgId::OverlimitHeader, messages[int(type)],
                                                 Owner::Nobody(), {},
                                                 [onFinishedToOrganize = std::move(onFinishedToOrganize),
                                                  onFinishedToExpansion = std::move(onFinishedToExpansion)](DialogButton button) {
                                                     // Any other button runs neither callback, and an
                                                     // empty callback is skipped.
                                                     if (button == DialogButton::Link1 && onFinishedToOrganize) onFinishedToOrganize();
                                                     if (button == DialogButton::Link2 && onFinishedToExpansion) onFinishedToExpansion();
                                                 });
    return true;
}

bool CheckCharacterSymbolBox() {
    auto leaveFor = [](uint32_t sceneId, std::function<void()> change) {
        // Captures by copy, because the click comes after this function has returned.
        return [=] { UICommonController::Instance().LeaveScreen(sceneId, change); };
    };
    return !OpenCapacityOverDialog(
        GetCapacityOverType(),
        leaveFor(SCENES::CharacterCustomize, [] { Global::transitionController().ChangeScene(SCENES::CharacterCustomize); }),
        leaveFor(SCENES::Shop, [] { ShopScene::ChangeScene(ShopProductType::Expansion, -1, false); }));
}

}  // namespace Orvane::ItemUtility
