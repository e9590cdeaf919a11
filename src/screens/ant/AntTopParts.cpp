#include "screens/ant/AntTopParts.h"

#include "engine/Log.h"
#include "scenes/AntTop.h"

namespace Orvane {

using namespace UIElement::AntTop;

AntPartsPlayerInfo::AntPartsPlayerInfo(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_UsereSet), top(top) {}
void AntPartsPlayerInfo::Setup() { Pending("shows how the player stands in the courses"); }

AntPartsBannerSet::AntPartsBannerSet(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_bannerSet), top(top) {}
void AntPartsBannerSet::Setup() { Pending("shows what else there is around the courses"); }

AntPartsSpBannerSet::AntPartsSpBannerSet(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_SPBannerSet), top(top) {}

}  // namespace Orvane
