#include "battle_view/FontManager.h"

#include "engine/Log.h"

namespace Orvane {

void FontManager::RequestFontMaterialLoad() { Pending("loads the fonts' materials"); }
void FontManager::Reset() { Pending("drops the fonts' materials"); }

}  // namespace Orvane
