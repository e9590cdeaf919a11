// The pictures of cut-ins, which are scenes of their own.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane::CutinPlayer {

// Turns a cut-in for whoever stands on the right: what moves below "Eb_Canvas2" comes from the other side, and who is
// shown in it still looks the right way.
void FlipCutin(const SceneObject& root);

}  // namespace Orvane::CutinPlayer
