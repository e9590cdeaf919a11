/*
 * Looks up a message id by name in a table built on the first call from MsgId.inc.
 */
#include "core/MsgId.h"

namespace Orvane::MsgId {

int FromName(std::string_view name) {
    static const std::unordered_map<std::string_view, int> ids{
#define MESSAGE_ID(name, id) {#name, id},
#include "core/MsgId.inc"
#undef MESSAGE_ID
    };
    auto found = ids.find(name);
    return found != ids.end() ? found->second : 0;
}

}  // namespace Orvane::MsgId
