// Things that live and end with their scene, and the references to them that others may keep.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Object;

namespace Detail {
// Outlives the object for as long as a Ref remains. Main thread only.
struct Life {
    Object* object;
    uint32_t refs;
};
}  // namespace Detail

// A Ref to it reads as absent from the moment of its destruction, also while its memory still stands.
class Object {
public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { EndLife(); }

    bool IsAlive() const { return !ended; }

protected:
    // From here on every Ref reads as absent.
    void EndLife();

private:
    template <class T>
    friend class Ref;
    friend class AnyRef;
    Detail::Life* GetLife() const;

    mutable Detail::Life* life = nullptr;
    bool ended = false;
};

class AnyRef {
public:
    AnyRef() = default;
    AnyRef(const Object* object) : life(object && object->IsAlive() ? object->GetLife() : nullptr) { Hold(); }
    AnyRef(const AnyRef& other) : life(other.life) { Hold(); }
    AnyRef(AnyRef&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
    ~AnyRef() { Release(); }
    AnyRef& operator=(AnyRef other) noexcept {
        std::swap(life, other.life);
        return *this;
    }

    Object* GetObject() const { return life ? life->object : nullptr; }
    explicit operator bool() const { return GetObject() != nullptr; }

private:
    void Hold() {
        if (life) ++life->refs;
    }
    void Release();

    Detail::Life* life = nullptr;
};

// A reference that does not own. Test it, or read it as a pointer:  if (T* found = ref.Get()) …
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : any(object), pointer(object) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return any ? pointer : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return bool(any); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    AnyRef any;
    T* pointer = nullptr;
};

// Whoever takes a callback takes its owner first, and asks it before each call:
//     void Connect(Api& api, Owner owner, std::function<void(Api&)> done);
//     Connect(api, this, [this](Api& api) { … });
// `Owner::Nobody()` is for what concerns nobody in particular and must always run. Data held by a
// shared_ptr can own a callback too, also together with an object: then both must be there.
class Owner {
public:
    Owner(const Object* object) : object(object), needsObject(true) {}
    template <class T>
    Owner(const std::shared_ptr<T>& data) : data(data), needsData(true) {}
    template <class T>
    Owner(const std::shared_ptr<T>& data, const Object* object) : object(object), data(data), needsObject(true), needsData(true) {}
    static Owner Nobody() { return Owner(); }

    bool IsAlive() const { return (!needsData || !data.expired()) && (!needsObject || object); }

private:
    Owner() = default;
    AnyRef object;
    std::weak_ptr<const void> data;
    bool needsObject = false, needsData = false;
};

}  // namespace Orvane
