/*
 * Stands a giant model in front of a screen's background and lets a toggle swap it for the picture
 * of its leader. Creating the giant locks the toggle; once the model is shown, the callback
 * applies the view and form chosen by then and unlocks it. The leader's picture loads on its own
 * and may arrive before or after the giant. isLeaderView decides which of the two is seen, and the
 * toggle, the callback and HideLeader all go by it.
 */
#include "screens/morva/MorvaModelView.h"

#include "assets/CharacterResource.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/MessageUtility.h"
#include "net/GlobalData.h"
#include "scenes/MorvaSituation.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "ui/loading/MorvaLoadingSceneScript.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::MorvaSituation;

MorvaModelView::MorvaModelView(UISceneBase& screen) : screen(&screen), giant(screen, Node_uiMorvaSituation_Giant) {
    screen.GetElement(AnimGrp_uiMorvaSituation_LeaderSet).SetActive(false);
    screen.eventDistributor.AddListenerById(Tog_uiMorvaSituation_BtnLeader, [this](UIEvent&) { ToggleLeader(); });  // lit or not
}

// --- The giant

void MorvaModelView::CreateMorvaActor(uint32_t characterId, bool isGray, const std::array<bool, 3>& rareParts) {
    if (auto* icons = Global::sceneController().FindSceneBase<MorvaLoadingSceneScript>(SCENES::MorvaLoading))
        if (SceneObject* place = screen->GetObject(Node_uiMorvaSituation_Loading)) {
            loadingIcon = &icons->Duplicate(*place, SCENES::MorvaLoading, 0);
            loadingIcon->Open();
        }
    // Locked until OnMorvaActorCreated, as there is no model to swap before that.
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).SetToggleInteractable(false);
    giant.Show(characterId, {.isGray = isGray, .rareParts = rareParts, .onShown = [this] { OnMorvaActorCreated(); }});
}

void MorvaModelView::OnMorvaActorCreated() {
    GiantView::GetModels()->SetMorvaActorVisible(!isLeaderView);
    // ChangeForm may have come while the model was loading and could then only store the form, so
    // it is applied again here.
    ChangeForm(isOptional);
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).SetToggleInteractable(true);
    if (loadingIcon) loadingIcon->Close();
}

void MorvaModelView::ChangeForm(bool newIsOptional) {
    // Stored before the early return, so that a model which is not there yet gets the form later.
    // A giant whose row has no optional_morva keeps its animation.
    isOptional = newIsOptional;
    const ActorManagerSceneScript* models = GiantView::GetModels();
    if (!models || !models->actorProxy ||
        !RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(giant.characterId, false)).optional_morva)
        return;
    models->actorProxy->AnimatorCrossFade(false, isOptional ? "Stay" : "Stay_Type2", 0, 0, 0);
}

// --- The leader

void MorvaModelView::CreateLeaderCharacter(uint32_t characterId, std::string_view playerName) {
    // Set before the picture is requested, because the answer is compared with it.
    leaderId = characterId;
    // Another player's hero bears that player's name.
    const std::string own = GlobalData::Instance().user_data.name;
    // Both names must be known and differ; otherwise the hero goes by the character's name, as
    // everyone else does.
    const bool isOthersHero = DataUtility::IsHeroOfEpisode2(Data::GetCharacterBaseIdFromUid(characterId)) && !own.empty() &&
                              !playerName.empty() && own != playerName;
    screen->GetElement(Txt_LeaderName_Name).SetText(isOthersHero ? std::string(playerName) : MessageUtility::GetCharacterName(characterId));

    SceneObject* place = screen->GetObject(Node_LeaderSet_Position);
    if (!place) return;
    // A second call, such as a refreshed forecast, would otherwise put one figure on top of
    // another.
    if (SceneObject* former = place->Find("Whole")) former->Destroy();
    // A living figure makes the still picture needless.
    if (LivingFigure::Show(*place, CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, characterId).wholeResourceName), false))
        return;
    CharacterResource{characterId}.RequestWholeTexture(this,
                                                       [this, characterId, place = Ref(place)](std::shared_ptr<const Sprite> picture) {
                                                           // A picture that comes after the leader has changed
                                                           // is dropped.
                                                           if (characterId == leaderId)
                                                               CharacterResource::CreateWholeTextureObject(std::move(picture), place.Get());
                                                       });
}

void MorvaModelView::ToggleLeader() {
    const UIElementObject toggle = screen->GetElement(Tog_uiMorvaSituation_BtnLeader);
    const UIElementObject figure = screen->GetElement(AnimGrp_uiMorvaSituation_LeaderSet),
                          name = screen->GetElement(AnimGrp_LeaderSet_LeaderName);
    // Locked until the figure's animation ends, so that "In" and "Out" cannot overlap.
    toggle.SetToggleInteractable(false);
    isLeaderView = !isLeaderView;
    if (ActorManagerSceneScript* models = GiantView::GetModels()) models->SetMorvaActorVisible(!isLeaderView);
    if (isLeaderView) {
        figure.SetActive(true);
        name.SetActive(true);
    }
    const std::string_view way = isLeaderView ? "In" : "Out";
    name.PlayAnimation(way);
    figure.PlayAnimation(way, this, [this, toggle, figure] {
        toggle.SetToggleInteractable(true);
        // Going out, the figure stays active until its animation is over, or nobody would see it
        // leave.
        if (!isLeaderView) figure.SetActive(false);
    });
}

void MorvaModelView::HideLeader() {
    if (!std::exchange(isLeaderView, false)) return;
    screen->GetElement(AnimGrp_uiMorvaSituation_LeaderSet).SetActive(false);
    // Silently, since ToggleLeader would otherwise flip isLeaderView back.
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).ToggleSilently(false);
}

}  // namespace Orvane
