// The message ids that code calls by name:  MessageManager::GetMessage(MsgId::UICommonYes)
#pragma once

namespace Orvane::MsgId {

#define MESSAGE_ID(name, id) inline constexpr int name = id;
#include "core/MsgId.inc"
#undef MESSAGE_ID

}  // namespace Orvane::MsgId
