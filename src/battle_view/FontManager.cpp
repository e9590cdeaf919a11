#include "battle_view/FontManager.h"

#include "engine/Log.h"

namespace Orvane {

void FontManager::Reset() { Pending("drops the fonts' materials"); }

}  // namespace Orvane
