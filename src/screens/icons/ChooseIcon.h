// Lets the player choose one of their things, in the list of icons over a screen:
//
//     ChooseIcon({.kind = IconListKind::Mix, .list = {.settingId = ICONLISTSETTING::CharacterStrengthenPotentialUpResource}, .titleId = …}, this,
//                [this](const IconData& chosen) { Confirm(chosen); });
//
// The screen makes room for the list as it does for details (`IUsingDetail`), and is there again when the player has
// chosen or gone back.
#pragma once

#include "screens/icons/IconListModule.h"

namespace Orvane {

struct IconChoice {
    IconListKind kind{};
    IconListSettings list{};  // it comes back sorted as the player left it, and scrolled until they leave the screen
    std::function<IconStatus(const IconData&)> getStatus{};
    std::function<void(const IconData&)> tellWhyNot{};  // when a grey one is touched
    std::string header{}, partyName{};
    uint32_t titleId = 0;  // of `UICommonTitleGuideSettings`; 0: the screen's own stays
    std::optional<bool> canRemove{};  // the first place takes the choice back, with no data; false: there is none to take back
};
void ChooseIcon(IconChoice choice, UISceneBase* screen, std::function<void(const IconData& chosen)> onChosen);

}  // namespace Orvane
