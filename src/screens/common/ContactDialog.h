// Leads the player to the support.
#pragma once

namespace Orvane::ContactDialog {

void OpenContactDialog();

}
