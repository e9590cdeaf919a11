/*
 * Looks up a factor's opening message by the id in its row, and tells whether a trigger there is
 * nonzero.
 */
#include "data/Factor.h"

#include "data/MessageManager.h"

namespace Orvane::Data {

std::string Factor::messageOnBegin() const { return MessageManager::GetMessage(int((*this)->messageOnBegin), MessageType::Download); }

bool Factor::HasOverwriteTriggerType() const {
    return std::ranges::any_of((*this)->overwriteTriggerType, [](uint8_t trigger) { return trigger != 0; });
}

}  // namespace Orvane::Data
