/*
 * Deals the available bonus cards face down, sends the position of the one picked through the top
 * screen, and then turns up the card that the event data names as active. Control runs from OnOpen
 * and OnOpened to Choose, and on to Reveal once the call has been answered. Reveal ends in the
 * state PrePlayersBattle, whether or not there was a card to show.
 */
#include "screens/ant/BonusCardSelectSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "scenes/BonusCardSelect.h"
#include "screens/ant/BonusCard.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BonusCardSelect;

SCENE_SCRIPT(BonusCardSelectSceneScript);

void BonusCardSelectSceneScript::OnInitialize() {
    AntTopSceneScript* top = FindScreen();
    if (!top) return;
    bonusCardSelect = std::make_shared<AntPartsBonusCardSelect>(*this, *top);
    bonusCardSelect->Initialize();
}

AntPartsBonusCardSelect::AntPartsBonusCardSelect(UISceneBase& scene, AntTopSceneScript& top)
    : UIPartsBase(scene, Canvas_uiAntBonusCard), top(top) {
    OnClick(Btn_Cards_Card, [this](int card) { Choose(card); });
}

void AntPartsBonusCardSelect::OnOpen() {
    constexpr size_t Most = 5;
    // At most five cards are dealt: seven available ones give five, three give three.
    cards = int(std::min(top.eventData->GetAvailableBonusCards().size(), Most));
    isChosen = false;
    GetParent()->FillList(Btn_Cards_Card, size_t(cards), [this](int card) {
        GetElement(Node_Turn_Front, card).SetActive(false);
        GetElement(Img_Turn_Back, card).SetActive(true);
        GetElement(Btn_Cards_Card, card).PlayAnimation("Deal");
    });
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_AntBonusCardSelectStart);
}

// Without a card the battle begins all the same.
void AntPartsBonusCardSelect::OnOpened() {
    if (cards == 0) Choose(-1);
    else SoundManager::Instance().PlaySound(SOUNDCUE::SE_AntBonusCardShuffle);
}

void AntPartsBonusCardSelect::Choose(int card) {
    // The order of the two tests matters: a tap during the opening animation is refused without
    // using up the one choice. After a choice the flag blocks further taps until OnOpen clears it.
    if (!IsShowAnimationEnd() || std::exchange(isChosen, true)) return;
    // Positions are sent counting from one, so card 0 goes out as 1 and the -1 for no card as 0.
    // These parts may be gone when the answer comes, hence the check of self.
    top.CallApiSetBattleData(card + 1, [self = Ref(this), card] {
        if (self) self->Reveal(card);
    });
}

void AntPartsBonusCardSelect::Reveal(int card) {
    auto goOn = [this] { top.ChangeState(AntTopSceneScript::State::PrePlayersBattle); };
    auto* display = Global::sceneController().FindSceneBase<BonusCardSetSceneScript>(SCENES::BonusCardSet);
    const uint32_t id = top.eventData->GetActiveBonusCardId();
    // Even with nothing to turn up the state must change, or the player would be left on this
    // screen.
    if (!display || id == 0 || card < 0) return goOn();
    GetElement(Node_Turn_Front, card).SetActive(true);
    display->Duplicate(GetElement(Node_Turn_Front, card).GetSceneObject(), SceneId, card).Setup(id);
    GetElement(Btn_Cards_Card, card).PlayAnimation("Select", this, goOn);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_AntBonusCardSelect);
}

}  // namespace Orvane
