// The prizes of a button among which the player chooses one.
#include "engine/Log.h"
#include "screens/gacha/GachaRoot.h"

namespace Orvane {

void GachaRoot::OpenGachaItemSelectDialog(const NwoGachaButton&, OnSelectItem, const List<int32_t>&) { Pending("lets the player choose a prize"); }

}  // namespace Orvane
