/*
 * Shows the characters in the icon list and opens the detail screen for the one that is touched.
 * The list and the detail take turns: the list closes first, the detail opens from its closing
 * callback, and the detail's own closing opens the list again. One icon module, made when the
 * scene starts, serves each of these openings.
 */
#include "screens/character/CharacterListSceneScript.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/MessageManager.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/icons/IconListSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(CharacterListSceneScript);

void CharacterListSceneScript::OnPreAwake() { Needs({SCENES::CharacterCard, SCENES::IconList, SCENES::IconSet}); }

void CharacterListSceneScript::OnInEventPreStart() {
    units = std::make_shared<IconListModule>(IconListKind::Character, this,
                                             IconListSettings{.settingId = ICONLISTSETTING::CharacterList,
                                                              .option = IconListOption::DisablePossession,
                                                              .allowSpecialEffect = true,
                                                              .iconListType = DataUtility::IconListType::Other});
    OpenList(true);
}

void CharacterListSceneScript::OnInEventPost() { OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterOwned); }

// Called with true when the scene starts and with false on the way back from the detail screen, so
// the bottom menu is asked for only the first time.
void CharacterListSceneScript::OpenList(bool openBottomMenu) {
    IconListSceneScript::Load(this, [this, openBottomMenu](IconListSceneScript& list) {
        list.Open(sceneId, [] { CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Party); }, {units},
                  {.openBottomMenu = openBottomMenu});
    });
}

void CharacterListSceneScript::OnClickIcon(int, const IconData& data) {
    const auto* unit = std::get_if<std::shared_ptr<Data::Character>>(&data);
    // Icons that hold something other than a character do nothing.
    if (!unit) return;
    IconListSceneScript::Load(this, [this, unit = *unit](IconListSceneScript& list) {
        // Holds the shared pointer by value, so the unit outlives the icon data it came from until
        // the detail screen has been opened.
        auto showUnit = [this, unit] {
            CharacterDetailSceneScript::Open(unit, this, {.ownerSceneId = sceneId, .onClosed = [this] { OpenList(false); }});
        };
        list.Close(showUnit, false, false);
    });
}

}  // namespace Orvane
