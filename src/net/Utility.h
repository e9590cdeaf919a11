// The server's clock, as far as its replies tell.
#pragma once

#include "core/DateTime.h"

namespace Orvane::WebNetwork::Utility {

void SetServerTime(int64_t serverTime);  // with every reply, in Unix seconds
DateTime NowServerDateTime();            // UTC

}  // namespace Orvane::WebNetwork::Utility
