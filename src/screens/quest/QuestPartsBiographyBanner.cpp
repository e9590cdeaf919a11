#include "screens/quest/QuestPartsBiographyBanner.h"

#include "engine/Log.h"

namespace Orvane {

QuestPartsBiographyBanner::QuestPartsBiographyBanner(UISceneBase& scene) : UIPartsBase(scene) {}
void QuestPartsBiographyBanner::Setup(int32_t) { Pending("recommends a biography"); }

}  // namespace Orvane
