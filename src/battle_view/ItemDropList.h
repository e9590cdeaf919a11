// What has dropped in a battle so far: an icon for each kind, the most valuable first.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class UISceneBase;
namespace Battle {
class Progress;
}

void ShowItemDropList(UISceneBase& scene, uint64_t contentRoot, const Battle::Progress& progress);

}  // namespace Orvane
