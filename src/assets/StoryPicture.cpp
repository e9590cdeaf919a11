/*
 * Turns a row of `ScenarioCharacter` into a picture request: the row's asset name goes to the
 * resource system, and the answer comes back through `onLoaded`.
 */
#include "assets/StoryPicture.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"

namespace Orvane {

void RequestScenarioTexture(uint32_t actorId, Owner owner, CharacterResource::OnLoaded onLoaded) {
    const std::string name(RowOrEmpty(Accessor::ScenarioCharacter, actorId).assetName);
    if (name.empty()) return onLoaded(nullptr);
    // The callback keeps its own `name`, since it may run after this function has returned.
    Global::resourceSystem().RequestAsset(std::move(owner), name,
                                          [onLoaded = std::move(onLoaded), name](std::shared_ptr<Asset> asset, const std::string&) {
                                              onLoaded(CharacterResource::GetPictureOf(asset, name));
                                          });
}

}  // namespace Orvane
