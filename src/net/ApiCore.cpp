#include "net/ApiCore.h"

#include "net/Endpoint.h"

namespace Orvane {

RECORD(ResponseCore, result_code, control_code, title, text, option_messages, server_time, retrans_key, res_version,
       notice_achievement);

ResponseCore::ResponseCore() = default;
ResponseCore::~ResponseCore() = default;

ApiCore::ApiCore(const EndpointType& type) : type(&type) {}

}  // namespace Orvane
