// Which fields name a row of another table, a text or a number with a name: for the content builder,
// which refuses rows that lead nowhere, and for dumps.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// The table ("Skill"), a type of named numbers ("QUESTENUMERATION"), "Text" for a downloaded message or
// "BuiltInText" for one that ships inside the client. Empty: the field is no reference.
std::string_view ReferenceOf(std::string_view record, std::string_view field);

}  // namespace Orvane
