#include "screens/party/BoostInfoDialog.h"

#include "engine/Log.h"

namespace Orvane {

void BoostInfoDialog::OpenBoostInfoDialog(int32_t, int32_t) { Pending("lists the campaigns"); }

}  // namespace Orvane
