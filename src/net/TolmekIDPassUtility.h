// Whether what the player typed can be an account's id and its password.
#pragma once

#include "engine/Std.h"

namespace Orvane::TolmekIDPassUtility {

bool CheckTolmekId(std::string_view id);
bool CheckPassword(std::string_view password, std::optional<std::string_view> id);  // the id must not stand in it

}  // namespace Orvane::TolmekIDPassUtility
