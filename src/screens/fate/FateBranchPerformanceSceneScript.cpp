// Announces that a character may choose its fate (scene 307): the two whom it may become, and its card between them.
#include "assets/sound/SoundManager.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "scenes/FateBranchPerformance.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/character/CharacterCard.h"
#include "screens/common/PictureSlot.h"
#include "screens/fate/FateBranchStagingSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranchPerformance;
using Data::Character;

// The character comes from the temporary data, which is read here and not cleared. Everything is
// filled in OnInitialize, so the view has its content when OnInEventPost opens it.
class FateBranchPerformanceSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        view = std::make_shared<UIPartsBase>(*this, AnimGrp_uiFateBranchPerformance01);
        view->Initialize();
        Show(RowOrEmpty(Accessor::CharacterBase, Data::LocalData::Instance().temporary->currentSelectedBiographyCharacterId));
    }

    void OnInEventPost() override {
        view->Open(this, [] {
            // Set before the change of scene, so the flag is already there for whatever is entered
            // next.
            Data::LocalData::Instance().temporary->isOpenFateBranch = true;
            TransitionUtility::ChangeQuestScene(TransitionController::TipsFade);
        });
    }

private:
    void Show(const CHARACTERBASE& line) {
        // Built only to lend its minRarity to the root character on the card.
        const Character second(line.evolutionToCharacterId2, 1, 1, 0);
        Character root(line.evoRootCharacterID, 1, second.minRarity(), 0);
        // These characters take their element from the player's profile, so it is written over the
        // one from the tables. Others keep their own.
        if (DataUtility::IsHeroOfEpisode2(root.baseId()) || DataUtility::IsRerirav(root.uid))
            root.overwriteElement = Element(GlobalData::Instance().user_profile.element);
        ShowForm(0, CanvasGroup_LContent_Left, Img_Bg_LEmblem, line.evolutionToCharacterId1);
        ShowForm(1, CanvasGroup_RContent_Right, Img_Bg_REmblem, line.evolutionToCharacterId2);
        // The root character is captured by value, so the card can still be set up if the callback
        // runs after Show has returned.
        Borrow<CharacterCardSceneScript>(SCENES::CharacterCard, this, [this, root](CharacterCardSceneScript& cards) {
            CharacterCard& card = cards.Duplicate(GetObject(Node_CardContent_CardPosition), SceneId, 0);
            card.Setup(&root);
            card.Open();
        });
        // The music follows the army of the root character, not that of either form.
        PlayMusicOf(root.armyId());
    }

    // Side is the index in pictures, 0 for left and 1 for right. The light takes its colour from
    // the army of the form itself, so the two sides can differ.
    void ShowForm(size_t side, uint64_t place, uint64_t light, uint32_t uid) {
        pictures[side].Show(GetObject(place), uid, PictureSlot::Party);
        GetElement(light).SetColor(GetLightOf(ArmyId(RowOrEmpty(Accessor::Character, uid).army)));
    }

    std::shared_ptr<UIPartsBase> view;
    std::array<PictureSlot, 2> pictures;
};
SCENE_SCRIPT(FateBranchPerformanceSceneScript);

}  // namespace Orvane
