// Pictures are read as for players, who see them.
#include "engine/draw/Painter.h"

[[maybe_unused]] static const int isSeen = ++Orvane::Texture::painters;
