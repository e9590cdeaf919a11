// Owns everything that one battle makes: characters, skills, factors, status effects, actions, commands.
// Nothing is freed before the battle ends, so they hold each other by plain pointers, a dead wave's enemies
// stay readable for the view that still plays their death, and an address always means one object.
#pragma once

#include "engine/Std.h"

namespace Orvane::Battle {

class Arena {
public:
    Arena() = default;
    Arena(const Arena&) = delete;
    Arena& operator=(const Arena&) = delete;
    ~Arena() {
        for (; !owned.empty(); owned.pop_back()) owned.back().destroy(owned.back().object);
    }

    template <class T, class... Arguments>
    T* New(Arguments&&... arguments) {
        T* made = new (Allocate(sizeof(T), alignof(T))) T(std::forward<Arguments>(arguments)...);
        if constexpr (!std::is_trivially_destructible_v<T>) owned.push_back({made, [](void* object) { static_cast<T*>(object)->~T(); }});
        return made;
    }

    // For classes whose set-up asks their own virtual functions: constructed first, then set up.
    template <class T, class... Arguments>
    T* Make(Arguments&&... arguments) {
        T* made = New<T>(std::forward<Arguments>(arguments)...);
        made->Setup();
        return made;
    }

    // Rows that are being turned into factors or conditions: one that leads back to itself counts as absent.
    std::vector<std::pair<const void*, uint32_t>> underConstruction;

private:
    static constexpr size_t BlockSize = 256 * 1024;
    struct Owned {
        void* object;
        void (*destroy)(void*);
    };

    void* Allocate(size_t size, size_t alignment) {
        size_t at = (next + alignment - 1) & ~(alignment - 1);
        if (blocks.empty() || at + size > BlockSize) {
            blocks.push_back(std::make_unique_for_overwrite<std::byte[]>(std::max(size, BlockSize)));
            at = 0;
        }
        next = at + size;
        return blocks.back().get() + at;
    }

    std::vector<std::unique_ptr<std::byte[]>> blocks;
    std::vector<Owned> owned;
    size_t next = 0;
};

// Keeps a row from being built inside itself.
class UnderConstruction {
public:
    UnderConstruction(Arena& arena, const void* table, uint32_t uid) : list(arena.underConstruction), row(table, uid) {
        isRepeated = std::find(list.begin(), list.end(), row) != list.end();
        list.push_back(row);
    }
    ~UnderConstruction() { list.pop_back(); }
    UnderConstruction(const UnderConstruction&) = delete;

    bool isRepeated = false;

private:
    std::vector<std::pair<const void*, uint32_t>>& list;
    std::pair<const void*, uint32_t> row;
};

}  // namespace Orvane::Battle
