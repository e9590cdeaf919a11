// The pictures of those who act in stories, for screens that show them outside of one.
#pragma once

#include "assets/CharacterResource.h"

namespace Orvane {

// By their row of `ScenarioCharacter`. Always answers; with none when there is no such picture.
void RequestScenarioTexture(uint32_t actorId, Owner owner, CharacterResource::OnLoaded onLoaded);

}  // namespace Orvane
