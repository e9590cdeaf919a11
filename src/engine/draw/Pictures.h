// The pictures that ship inside the client, by name: "button/decide", "icon/gem". What there is stands in
// content/pictures/README.md.
#pragma once

#include "engine/draw/Painter.h"

namespace Orvane {

struct SpriteAtlas;

// A name without a picture gives a coloured tile that shows the name, so that a scene can be played
// before it is drawn.
std::shared_ptr<const Sprite> GetPicture(std::string_view name);
bool HasPicture(std::string_view name);
void ForgetUnusedPictures(bool isMemoryLow);  // only then the sheets, too, that many pictures share

// All pictures of a folder, by their names there; none when there is no such folder.
std::shared_ptr<SpriteAtlas> GetPictureAtlas(std::string_view folder);

}  // namespace Orvane
