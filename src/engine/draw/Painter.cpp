/*
 * Turns a sprite's pixel area into fractions of its texture, and adds rectangles to a mesh as
 * indexed triangles.
 */
#include "engine/draw/Painter.h"

namespace Orvane {

Rect Sprite::GetUv() const {
    const float width = float(texture->width), height = float(texture->height);
    return {area.x / width, area.y / height, area.width / width, area.height / height};
}

void Mesh::AddQuad(const Rect& rect, const Rect& uv, Color color) {
    // Taken before the corners are added, since the indices below count from it.
    const auto first = uint16_t(corners.size());
    corners.push_back({{rect.x, rect.y}, {uv.x, uv.y}, color});
    corners.push_back({{rect.XMax(), rect.y}, {uv.XMax(), uv.y}, color});
    corners.push_back({{rect.XMax(), rect.YMax()}, {uv.XMax(), uv.YMax()}, color});
    corners.push_back({{rect.x, rect.YMax()}, {uv.x, uv.YMax()}, color});
    // Two triangles share the diagonal 0-2: after four earlier corners, these are 4, 5, 6 and 4,
    // 6, 7.
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(first + corner));
}

}  // namespace Orvane
