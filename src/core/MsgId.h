// The message ids that code calls by name:  MessageManager::GetMessage(MsgId::UICommonYes)
#pragma once

#include "engine/Std.h"

namespace Orvane::MsgId {

#define MESSAGE_ID(name, id) inline constexpr int name = id;
#include "core/MsgId.inc"
#undef MESSAGE_ID

int FromName(std::string_view name);  // 0: there is none

}  // namespace Orvane::MsgId
