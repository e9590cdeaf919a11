// Small vectors, colours and matrices. Plain values; x to the right, y up.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct Vector2 {
    float x = 0, y = 0;
    // Exact, as for the other types here: results that differ only by rounding are unequal, and
    // NaN equals nothing.
    bool operator==(const Vector2&) const = default;
    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    // Component by component, not a dot product.
    Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vector2 may stand wherever a Vector3 is wanted, with z = 0. The way back
    // loses z and has to be asked for.
    constexpr Vector3(Vector2 v) : x(v.x), y(v.y) {}
    explicit operator Vector2() const { return {x, y}; }
    bool operator==(const Vector3&) const = default;
    Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Color {
    // Opaque white, which changes nothing when another colour is multiplied by it.
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // Scales the alpha as well. None of these operators holds the result to 0..1.
    Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    static Color Black() { return {0, 0, 0, 1}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x and y are the lower left corner
    bool operator==(const Rect&) const = default;
    float XMax() const { return x + width; }
    float YMax() const { return y + height; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    // All four edges belong to it, so a point on the common edge of two neighbours lies in both. A
    // negative width or height contains nothing.
    bool Contains(Vector2 p) const { return p.x >= x && p.x <= XMax() && p.y >= y && p.y <= YMax(); }
};

struct Quaternion {
    // The rotation that changes nothing.
    float x = 0, y = 0, z = 0, w = 1;
    bool operator==(const Quaternion&) const = default;
    Quaternion operator*(Quaternion o) const;
    Vector3 operator*(Vector3 v) const;
    // Only turns the signs, without dividing by the length, so it undoes a rotation only when the
    // length is 1.
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    static Quaternion FromEuler(Vector3 degrees);  // about z, then x, then y
    Vector3 ToEuler() const;
};
// Goes the shorter way round; t is held to 0..1, and the answer has length 1.
Quaternion Slerp(Quaternion from, Quaternion to, float t);

// Column by column, as the drawing layer takes it.
struct Matrix4 {
    // Starts as the identity. The translation stands in m[12], m[13] and m[14].
    std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    bool operator==(const Matrix4&) const = default;
    Matrix4 operator*(const Matrix4& o) const;
    Vector3 TransformPoint(Vector3 p) const;   // with division by w
    Vector3 TransformVector(Vector3 v) const;  // without the translation
    Matrix4 Inverse() const;                   // the identity when there is none
    static Matrix4 Compose(Vector3 position, Quaternion rotation, Vector3 scale);
    // The two limits of each pair must differ, since their difference is divided by.
    static Matrix4 Orthographic(float left, float right, float bottom, float top, float zNear, float zFar);
    static Matrix4 Perspective(float verticalDegrees, float aspect, float zNear, float zFar);
};

// Multiply by it to get radians, divide by it to get degrees: 180 * Degree is about 3.14159.
inline constexpr float Degree = 0.017453292f;  // in radians
// NaN fails both comparisons and comes out as it went in.
inline float Clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
template <class T>
T Lerp(T from, T to, float t) {
    // At 0 and 1 it meets the two ends without a rounding error. t is not held: from 10 to 20 with
    // t = 1.5 gives -5 + 30 = 25.
    return from * (1 - t) + to * t;
}

}  // namespace Orvane
