/*
 * Does the arithmetic of rotations and 4x4 matrices. An element stands at m[column * 4 + row] and
 * vectors are multiplied from the right, so in a * b the right one acts first. Rotations are
 * expected to have length 1, as FromEuler makes them; angles go in and out in degrees.
 */
#include "engine/Math.h"

namespace Orvane {

Quaternion Quaternion::operator*(Quaternion o) const {
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y + y * o.w + z * o.x - x * o.z, w * o.z + z * o.w + x * o.y - y * o.x,
            w * o.w - x * o.x - y * o.y - z * o.z};
}

Vector3 Quaternion::operator*(Vector3 v) const {
    // The rotation q * v * inverse(q), shortened for a q of length 1. For 90 degrees about z (z =
    // w = 0.707) and v = (1, 0, 0), t is (0, 1.414, 0) and the sum comes to (0, 1, 0).
    Vector3 t = Vector3(y * v.z - z * v.y, z * v.x - x * v.z, x * v.y - y * v.x) * 2;
    return v + t * w + Vector3(y * t.z - z * t.y, z * t.x - x * t.z, x * t.y - y * t.x);
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    // Half the angle, because a quaternion acts on a vector from both sides.
    auto about = [](float angle) { return std::pair(std::sin(angle * Degree / 2), std::cos(angle * Degree / 2)); };
    auto [sx, cx] = about(degrees.x);
    auto [sy, cy] = about(degrees.y);
    auto [sz, cz] = about(degrees.z);
    return Quaternion{0, sy, 0, cy} * Quaternion{sx, 0, 0, cx} * Quaternion{0, 0, sz, cz};
}

Vector3 Quaternion::ToEuler() const {
    float sinX = 2 * (w * x - y * z);
    // With x at 90 degrees up or down, y and z turn about the same axis and cannot be told apart:
    // y gets the whole turn and z gets 0. This also keeps asin away from values that rounding has
    // pushed past 1.
    if (std::abs(sinX) > 0.99999f) return {std::copysign(90.f, sinX), 2 * std::atan2(y, w) / Degree, 0};
    return {std::asin(sinX) / Degree, std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y)) / Degree,
            std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z)) / Degree};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    t = Clamp01(t);
    float dot = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    // q and -q are the same rotation; turning the sign of b takes the shorter way round.
    float sign = dot < 0 ? -1.f : 1.f;
    dot = std::abs(dot);
    float fa = 1 - t, fb = t;
    // For nearly equal rotations sin(angle) comes close to 0 and the division would fail, so the
    // plain weights stay. The normalisation at the end restores length 1.
    if (dot < 0.9995f) {
        float angle = std::acos(dot);
        fa = std::sin((1 - t) * angle) / std::sin(angle);
        fb = std::sin(t * angle) / std::sin(angle);
    }
    fb *= sign;
    Quaternion q{a.x * fa + b.x * fb, a.y * fa + b.y * fb, a.z * fa + b.z * fb, a.w * fa + b.w * fb};
    float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x / length, q.y / length, q.z / length, q.w / length};
}

Matrix4 Matrix4::operator*(const Matrix4& o) const {
    Matrix4 r;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int k = 0; k < 4; ++k) sum += m[size_t(k * 4 + row)] * o.m[size_t(column * 4 + k)];
            r.m[size_t(column * 4 + row)] = sum;
        }
    return r;
}

Vector3 Matrix4::TransformVector(Vector3 v) const {
    return {m[0] * v.x + m[4] * v.y + m[8] * v.z, m[1] * v.x + m[5] * v.y + m[9] * v.z, m[2] * v.x + m[6] * v.y + m[10] * v.z};
}

Vector3 Matrix4::TransformPoint(Vector3 p) const {
    Vector3 r = TransformVector(p) + Vector3(m[12], m[13], m[14]);
    float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
    // Compose and Orthographic give w = 1 and need no division; Perspective gives w = -z. At 0
    // there is no image, and the point comes back undivided.
    return w == 1 || w == 0 ? r : r * (1 / w);
}

Matrix4 Matrix4::Inverse() const {
    // Gauss and Jordan, on the matrix beside the identity.
    std::array<std::array<double, 8>, 4> rows{};
    for (size_t row = 0; row < 4; ++row) {
        for (size_t column = 0; column < 4; ++column) rows[row][column] = double(m[column * 4 + row]);
        rows[row][4 + row] = 1;
    }
    for (size_t column = 0; column < 4; ++column) {
        size_t pivot = column;
        // The largest entry left in the column becomes the pivot, which keeps rounding errors
        // small. If even that is 0, the matrix has no inverse.
        for (size_t row = column + 1; row < 4; ++row)
            if (std::abs(rows[row][column]) > std::abs(rows[pivot][column])) pivot = row;
        if (rows[pivot][column] == 0) return {};
        std::swap(rows[pivot], rows[column]);
        double scale = 1 / rows[column][column];
        for (double& value : rows[column]) value *= scale;
        for (size_t row = 0; row < 4; ++row) {
            if (row == column) continue;
            // Kept aside, because the loop below changes rows[row][column] itself.
            double factor = rows[row][column];
            for (size_t i = 0; i < 8; ++i) rows[row][i] -= factor * rows[column][i];
        }
    }
    Matrix4 inverse;
    for (size_t row = 0; row < 4; ++row)
        for (size_t column = 0; column < 4; ++column) inverse.m[column * 4 + row] = float(rows[row][4 + column]);
    return inverse;
}

Matrix4 Matrix4::Compose(Vector3 position, Quaternion rotation, Vector3 scale) {
    // The columns are the scaled axes after the turn: a point is scaled first, then rotated, then
    // moved.
    Vector3 x = rotation * Vector3(scale.x, 0, 0), y = rotation * Vector3(0, scale.y, 0), z = rotation * Vector3(0, 0, scale.z);
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float zNear, float zFar) {
    // Maps the box to -1..1 on each axis, where z = -zNear becomes -1 and z = -zFar becomes 1.
    // With left 0 and right 800, x = 400 gives 1 - 1 = 0.
    return {{2 / (right - left), 0, 0, 0, 0, 2 / (top - bottom), 0, 0, 0, 0, -2 / (zFar - zNear), 0, -(right + left) / (right - left),
             -(top + bottom) / (top - bottom), -(zFar + zNear) / (zFar - zNear), 1}};
}

Matrix4 Matrix4::Perspective(float verticalDegrees, float aspect, float zNear, float zFar) {
    // At 90 degrees f is 1: a point as high above the middle as it is far away lands on the upper
    // edge. The -1 below puts the distance into w.
    float f = 1 / std::tan(verticalDegrees * Degree / 2);
    return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (zFar + zNear) / (zNear - zFar), -1, 0, 0, 2 * zFar * zNear / (zNear - zFar), 0}};
}

}  // namespace Orvane
