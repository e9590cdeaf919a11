#include "screens/ant/AntUtility.h"

#include "engine/Log.h"

namespace Orvane {

void AntUtility::OpenStrengthDetailDialog(const Data::Party&) { Pending("tells of what a party's strength is made"); }

}  // namespace Orvane
