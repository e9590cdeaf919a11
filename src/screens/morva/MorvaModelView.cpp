#include "screens/morva/MorvaModelView.h"

#include "assets/CharacterResource.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/MessageUtility.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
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

namespace {
constexpr float ActorPositionZ = 420, CameraDistance = 20, SightHeight = 6.2f, SightWidth = 6.5f, SightMiddle = 0.8f;  // in units of the world
}

MorvaModelView::MorvaModelView(UISceneBase& screen) : screen(&screen) {
    SceneObject& object = screen.GetSceneObject()->GetScene().AddRoot("giant camera");
    object.Place([](Placement& place) { place.position = {0, SightMiddle, ActorPositionZ + CameraDistance}, place.rotation = Quaternion::FromEuler({0, 180, 0}); });
    camera = &object.Add<Camera>();
    screen.GetElement(AnimGrp_uiMorvaSituation_LeaderSet).SetActive(false);
    screen.OnClick(Tog_uiMorvaSituation_BtnLeader, [this] { ToggleLeader(); });
}

MorvaModelView::~MorvaModelView() {
    if (camera) camera->GetSceneObject()->Destroy();
}

ActorManagerSceneScript* MorvaModelView::GetModels() const { return Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager); }

void MorvaModelView::SetActive(bool isActive) const {
    if (camera) camera->GetSceneObject()->SetActive(isActive);
}

// --- The giant

void MorvaModelView::CreateMorvaActor(uint32_t characterId, bool newIsGray, const std::array<bool, 3>& newRareParts) {
    if (auto* icons = Global::sceneController().FindSceneBase<MorvaLoadingSceneScript>(SCENES::MorvaLoading))
        if (SceneObject* place = screen->GetObject(Node_uiMorvaSituation_Loading)) {
            loadingIcon = &icons->Duplicate(*place, SCENES::MorvaLoading, 0);
            loadingIcon->Open();
        }
    morvaId = characterId;
    isGray = newIsGray;
    rareParts = newRareParts;
    isLoading = true;
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).SetToggleInteractable(false);
    Update();  // it may be there already
}

void MorvaModelView::Update() {
    PlaceCamera();
    if (!isLoading) return;
    ActorManagerSceneScript* models = GetModels();
    if (!models) return;
    models->CreateMorvaActor(morvaId, {});  // unless it is that one already
    if (models->IsActorLoadEnd()) OnMorvaActorCreated(*models);
}

void MorvaModelView::OnMorvaActorCreated(ActorManagerSceneScript& models) {
    isLoading = false;
    ActorProxy& actor = *models.actorProxy;
    for (int part = 0; part < int(rareParts.size()); ++part) actor.SetMorvaPartRarity(part, rareParts[size_t(part)]);
    const MORVA& morva = RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(morvaId, false));
    models.SetLocalPosition({morva.raidProgressPosX, morva.raidProgressPosY, ActorPositionZ});
    models.SetMorvaActorVisible(!isLeaderView);
    models.SetActorCamera(camera.Get());
    actor.ChangeSide(false);  // towards what is told of it
    actor.SetGrayScaleMode(isGray);
    ChangeForm(isOptional);
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).SetToggleInteractable(true);
    if (loadingIcon) loadingIcon->Close();
}

void MorvaModelView::ChangeForm(bool newIsOptional) {
    isOptional = newIsOptional;
    const ActorManagerSceneScript* models = GetModels();
    if (!models || !models->actorProxy || !RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(morvaId, false)).optional_morva) return;
    models->actorProxy->AnimatorCrossFade(false, isOptional ? "Stay" : "Stay_Type2", 0, 0, 0);
}

// It sees exactly what lies behind the giant's place on the screen, whatever its shape.
void MorvaModelView::PlaceCamera() const {
    const SceneObject* place = screen->GetObject(Node_uiMorvaSituation_Giant);
    if (!place || !camera) return;
    const Rect area = place->GetRect();
    const Vector2 size = GetScreen(screen->GetWorld()).size;
    const Matrix4& toScreen = place->GetWorldMatrix();
    const Vector3 from = toScreen.TransformPoint({area.x, area.y, 0}), to = toScreen.TransformPoint({area.x + area.width, area.y + area.height, 0});
    camera->viewport = {from.x / size.x, from.y / size.y, (to.x - from.x) / size.x, (to.y - from.y) / size.y};
    camera->orthographicSize = std::max(SightHeight, SightWidth * (to.y - from.y) / std::max(1.f, to.x - from.x)) / 2;
}

// --- The leader

void MorvaModelView::CreateLeaderCharacter(uint32_t characterId, std::string_view playerName) {
    leaderId = characterId;
    // Another player's hero bears that player's name.
    const std::string own = GlobalData::Instance().user_data.name;
    const bool isOthersHero = DataUtility::IsHeroOfEpisode2(Data::GetCharacterBaseIdFromUid(characterId)) && !own.empty() && !playerName.empty() && own != playerName;
    screen->GetElement(Txt_LeaderName_Name).SetText(isOthersHero ? std::string(playerName) : MessageUtility::GetCharacterName(characterId));

    SceneObject* place = screen->GetObject(Node_LeaderSet_Position);
    if (!place) return;
    if (SceneObject* former = place->Find("Whole")) former->Destroy();
    if (LivingFigure::Show(*place, CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, characterId).wholeResourceName), false)) return;
    CharacterResource{characterId}.RequestWholeTexture(this, [this, characterId, place = Ref(place)](std::shared_ptr<const Sprite> picture) {
        if (characterId == leaderId) CharacterResource::CreateWholeTextureObject(std::move(picture), place.Get());
    });
}

void MorvaModelView::ToggleLeader() {
    const UIElementObject toggle = screen->GetElement(Tog_uiMorvaSituation_BtnLeader);
    const UIElementObject figure = screen->GetElement(AnimGrp_uiMorvaSituation_LeaderSet), name = screen->GetElement(AnimGrp_LeaderSet_LeaderName);
    toggle.SetToggleInteractable(false);
    isLeaderView = !isLeaderView;
    if (ActorManagerSceneScript* models = GetModels()) models->SetMorvaActorVisible(!isLeaderView);
    if (isLeaderView) {
        figure.SetActive(true);
        name.SetActive(true);
    }
    const std::string_view way = isLeaderView ? "In" : "Out";
    name.PlayAnimation(way);
    figure.PlayAnimation(way, this, [this, toggle, figure] {
        toggle.SetToggleInteractable(true);
        if (!isLeaderView) figure.SetActive(false);
    });
}

void MorvaModelView::HideLeader() {
    if (!std::exchange(isLeaderView, false)) return;
    screen->GetElement(AnimGrp_uiMorvaSituation_LeaderSet).SetActive(false);
    screen->GetElement(Tog_uiMorvaSituation_BtnLeader).ToggleSilently(false);
}

}  // namespace Orvane
