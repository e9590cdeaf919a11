// Lets the player give a Zenbel another name, from any screen. The server has the last word on it.
#pragma once

#include "engine/Object.h"

namespace Orvane {

namespace Data {
class Zenbel;
}

void RenameZenbel(const Data::Zenbel& zenbel, Owner owner, std::function<void()> onRenamed);

}  // namespace Orvane
