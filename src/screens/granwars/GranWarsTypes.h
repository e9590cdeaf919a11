// How players take part in the guild war.
#pragma once

namespace Orvane {

enum class GranWarsEntry { NotEntry, Team, Self };
enum class GranWarsBattleType { None, Party, Morva };  // as a member fights, or wishes to

}  // namespace Orvane
