// One object of a kind for each running client. The current client owns them all: they come into
// being when first asked for, in any order, and go in the reverse order when the client ends.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ManagerStore {
public:
    ManagerStore();   // becomes the current one
    ~ManagerStore();  // gives that place back to the one before
    ManagerStore(const ManagerStore&) = delete;
    ManagerStore& operator=(const ManagerStore&) = delete;

    static ManagerStore& Current();

    template <class T>
    T& Get() {
        if (T* existing = Find<T>()) return *existing;
        RefuseWhileClosing();
        auto made = std::make_shared<T>();  // may ask for others, which then go after it
        T& object = *made;
        Keep(Slot<T>(), std::move(made));
        return object;
    }

    template <class T>
    T* Find() {
        size_t slot = Slot<T>();
        return slot < slots.size() ? static_cast<T*>(slots[slot].get()) : nullptr;
    }

    // Takes the place of the object made by default: how tests put their own in.
    template <class T>
    void Replace(std::shared_ptr<T> object) {
        Keep(Slot<T>(), std::move(object));
    }

    template <class T>
    void Drop() {
        Keep(Slot<T>(), nullptr);
    }

private:
    static size_t NextSlot();
    template <class T>
    static size_t Slot() {
        static const size_t slot = NextSlot();
        return slot;
    }
    void Keep(size_t slot, std::shared_ptr<void> object);
    void RefuseWhileClosing() const;

    std::vector<std::shared_ptr<void>> slots;
    std::vector<size_t> order;
    ManagerStore* before = nullptr;
    bool closing = false;
};

// `class MessageManager : public Singleton<MessageManager>` or `Singleton<NetworkManager>::Instance()`.
template <class T>
class Singleton {
public:
    static T& Instance() { return ManagerStore::Current().Get<T>(); }
    // For destructors and others that must not bring it into being.
    static T* Find() { return ManagerStore::Current().Find<T>(); }
};

// An object that a feature makes when it starts and drops when it ends; reading never makes it.
template <class T>
class DestroyableSingleton {
public:
    static T* Instance() { return ManagerStore::Current().Find<T>(); }
    static T& CreateInstance() { return ManagerStore::Current().Get<T>(); }
    static void DestroyInstance() { ManagerStore::Current().Drop<T>(); }
};

}  // namespace Orvane
