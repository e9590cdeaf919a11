/*
 * Shows the shared giant model through a camera of its own, which is fitted to a place in the
 * screen's layout. `Show` notes what is wanted, and `Update` asks for the model until it has
 * loaded, then dresses, places and reveals it once. The camera is fitted anew at every `Update`,
 * whether or not a model is awaited, so `Update` has to keep running while the giant is seen.
 */
#include "screens/morva/GiantView.h"

#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"

namespace Orvane {

namespace {
// In units of the world.
constexpr float ActorPositionZ = 420, CameraDistance = 20, SightHeight = 6.2f, SightWidth = 6.5f, SightMiddle = 0.8f;
}  // namespace

GiantView::GiantView(UISceneBase& screen, uint64_t placeId) : screen(&screen), placeId(placeId) {
    SceneObject& object = screen.GetSceneObject()->GetScene().AddRoot("giant camera");
    object.Place([](Placement& place) {
        // The camera stands at z = 420 + 20 = 440 and is turned by 180 degrees, so it looks back
        // at the model at z = 420.
        place.position = {0, SightMiddle, ActorPositionZ + CameraDistance}, place.rotation = Quaternion::FromEuler({0, 180, 0});
    });
    camera = &object.Add<Camera>();
}

GiantView::~GiantView() {
    // The camera's object is a root of the screen's scene and may have gone with it already.
    if (camera) camera->GetSceneObject()->Destroy();
}

ActorManagerSceneScript* GiantView::GetModels() {
    return Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
}

void GiantView::SetActive(bool isActive) const {
    if (camera) camera->SetEnabled(isActive);  // its object follows whatever its scene does
}

// A second call before the model has loaded replaces the first: the former look is never applied
// and its `onShown` is never called.
void GiantView::Show(uint32_t newCharacterId, Look newLook) {
    characterId = newCharacterId;
    look = std::move(newLook);
    isLoading = true;
    Update();  // it may be there already
}

void GiantView::Remove() {
    // Ends the waiting as well, or the next `Update` would create the model again.
    isLoading = false;
    if (ActorManagerSceneScript* models = GetModels()) models->DestroyMorvaActor();
}

void GiantView::Update() {
    PlaceCamera();
    ActorManagerSceneScript* models = isLoading ? GetModels() : nullptr;
    if (!models) return;
    // Repeated at each `Update` until the load has ended, so it also runs again if `GetModels`
    // found nothing at first.
    models->CreateMorvaActor(characterId, {});  // unless it is that one already
    if (!models->IsActorLoadEnd()) return;
    // From here on everything happens once for each `Show`.
    isLoading = false;
    ActorProxy& actor = *models->actorProxy;
    for (int part = 0; part < int(look.rareParts.size()); ++part) actor.SetMorvaPartRarity(part, look.rareParts[size_t(part)]);
    const MORVA& morva = RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(characterId, false));
    // The kind of Morva shifts the model sideways and up or down; the depth is fixed, as the
    // camera relies on it.
    models->SetLocalPosition({morva.raidProgressPosX, morva.raidProgressPosY, ActorPositionZ});
    models->SetMorvaActorVisible(true);
    models->SetActorCamera(camera.Get());
    actor.ChangeSide(false);
    actor.SetGrayScaleMode(look.isGray);
    // Comes last, when the model is placed, visible and coloured.
    if (look.onShown) look.onShown();
}

// It sees exactly what lies behind the giant's place on the screen, whatever its shape.
void GiantView::PlaceCamera() const {
    const SceneObject* place = screen ? screen->GetObject(placeId) : nullptr;
    if (!place || !camera) return;
    const Rect area = place->GetRect();
    const Vector2 size = GetScreen(screen->GetWorld()).size;
    const Matrix4& toScreen = place->GetWorldMatrix();
    const Vector3 from = toScreen.TransformPoint({area.x, area.y, 0}),
                  to = toScreen.TransformPoint({area.x + area.width, area.y + area.height, 0});
    // The viewport is in fractions of the screen. Corners at (250, 500) and (750, 1500) on a
    // screen of 1000 by 2000 give {0.25, 0.25, 0.5, 0.5}.
    camera->viewport = {from.x / size.x, from.y / size.y, (to.x - from.x) / size.x, (to.y - from.y) / size.y};
    // The size is half the height seen, which must hold 6.2 units in height and 6.5 in width. A
    // place 500 wide and 1000 high needs 6.5 * 1000 / 500 = 13, so 6.5; one 1000 wide and 500 high
    // needs just 3.25 for its width, so 6.2 counts and gives 3.1. The lower limit of 1 avoids a
    // division by zero while the place has no width.
    camera->orthographicSize = std::max(SightHeight, SightWidth * (to.y - from.y) / std::max(1.f, to.x - from.x)) / 2;
}

}  // namespace Orvane
