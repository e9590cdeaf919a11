// Failures that all requests share.
#pragma once

namespace Orvane {

class ApiCore;

void LeaveToCommonErrorDialog(ApiCore& api);     // when the result function answers false
void OpenFatalErrorDialog(const ApiCore& api);  // leads to the title

}  // namespace Orvane
