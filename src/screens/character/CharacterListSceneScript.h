// Everybody whom the player has met (scene 72), in the list of icons; a touch shows them closely.
#pragma once

#include "screens/icons/IconListModule.h"

namespace Orvane {

class CharacterListSceneScript : public UISceneBase, public IIconListModule {
public:
    void OnClickIcon(int index, const IconData& data) override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;

private:
    void OpenList(bool openBottomMenu);

    std::shared_ptr<IconListModule> units;
};

}  // namespace Orvane
