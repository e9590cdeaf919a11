/*
 * Lists an event's bonus cards in a dialog and marks the finished ones. The static opener borrows
 * the scene and passes the cards on to Show, which makes one cell for each, puts a duplicate from
 * the BonusCardSet scene into it, and opens the dialog last.
 */
#include "screens/ant/BonusCardCheckSceneScript.h"

#include "scenes/BonusCardCheck.h"
#include "screens/ant/BonusCard.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BonusCardCheck;

SCENE_SCRIPT(BonusCardCheckSceneScript);

void BonusCardCheckSceneScript::OnPreAwake() { Needs({SCENES::BonusCardSet}); }

void BonusCardCheckSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogBonusCard01, AnimGrp_uiDialogBonusCard01_Dialog, Btn_Dialog_BtnCLOSE);
    dialog->Initialize();
}

void BonusCardCheckSceneScript::OpenBonusCardCheckDialog(const AntEventData& event) {
    // The callback keeps its own copy of the list, so it does not depend on the event still being
    // there once the scene is ready.
    Borrow<BonusCardCheckSceneScript>(SceneId, Owner::Nobody(),
                                      [cards = event.bonus_card_list](BonusCardCheckSceneScript& screen) { screen.Show(cards); });
}

void BonusCardCheckSceneScript::Show(const List<NwoAntBonusCard>& cards) {
    constexpr int Finished = 2;
    auto* display = Global::sceneController().FindSceneBase<BonusCardSetSceneScript>(SCENES::BonusCardSet);
    // Without the card scene there is nothing to duplicate, and a dialog that is already showing
    // keeps its contents.
    if (!display || dialog->IsShow()) return;
    FillList(Node_cardpos_BonusCardSet, cards.size(), [&](int i) {
        const NwoAntBonusCard& card = cards[size_t(i)];
        display->Duplicate(GetElement(Node_BonusCardSet_Place, i).GetSceneObject(), SceneId, i).Setup(card.bonus_card_id);
        GetElement(CanvasGroup_BonusCardSet_Finish, i).SetActive(card.status == Finished);
    });
    dialog->Open();
}

}  // namespace Orvane
