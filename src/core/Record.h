// Plain structs that travel: over the wire, into saves, into dumps. Each is described once.
//
//     struct NwoItem { uint32_t item_id = 0; int64_t count = 0; Text name; };    // in the header
//     RECORD(NwoItem, item_id, count, name);                                     // in its source file
//
// The description is a constant array of names, offsets and types; a walker over it is one ordinary
// function (core/Json.h has those for JSON). Records that a record holds are described before it.
//
// Absent and empty differ on the wire. `Text`, `List`, `Map` and `Maybe` can hold nothing: it compares
// equal to `nullptr`, which also assigns it, as `{}` does. Nothing always reads as empty, so a reply that
// lacks a part never needs a check.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// A thousand records hold these. What the compiler would write into each of them stands in one place.
class Text : public std::string {
public:
    Text();
    Text(std::nullptr_t);
    Text(std::string text);
    Text(std::string_view text);
    Text(const char* text);
    Text(const Text&);
    Text(Text&&) noexcept;
    Text& operator=(const Text&);
    Text& operator=(Text&&) noexcept;
    ~Text();
    friend bool operator==(const Text& text, std::nullptr_t) { return !text.present && text.empty(); }

    bool present = false;  // set: there, even when empty
};

template <class T>
class List : public std::vector<T> {
public:
    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> items) : std::vector<T>(items), present(true) {}
    List(std::vector<T> items) : std::vector<T>(std::move(items)), present(true) {}
    List(const List&) = default;
    [[gnu::noinline]] List(List&& other) noexcept : std::vector<T>(std::move(other)), present(other.present) {}
    List& operator=(const List&) = default;
    List& operator=(List&&) noexcept = default;
    [[gnu::noinline]] ~List() {}
    friend bool operator==(const List& list, std::nullptr_t) { return !list.present && list.empty(); }

    bool present = false;
};

// Keeps the order in which keys came.
template <class K, class V>
class Map : public List<std::pair<K, V>> {
public:
    using List<std::pair<K, V>>::List;

    template <class Key>
    const V* Find(const Key& key) const {
        for (auto& [k, value] : *this)
            if (k == key) return &value;
        return nullptr;
    }
    template <class Key>
    V* Find(const Key& key) {
        return const_cast<V*>(std::as_const(*this).Find(key));
    }
    template <class Key>
    V& operator[](const Key& key) {
        if (V* found = Find(key)) return *found;
        return this->emplace_back(K(key), V()).second;
    }
};

// A record that may be absent. Assign a whole record, or set `present`, to make it there.
template <class T>
class Maybe : public T {
public:
    Maybe() = default;
    Maybe(std::nullptr_t) {}
    Maybe(T record) : T(std::move(record)), present(true) {}
    friend bool operator==(const Maybe& record, std::nullptr_t) { return !record.present; }

    bool present = false;
};

// A JSON value of any kind, kept as its text.
struct JsonValue {
    std::string text = "null";
};

struct RecordInfo;

struct TypeInfo {
    enum Kind : uint8_t { Bool, Signed, Unsigned, Real, String, Json, Record, List, Map, Array, Shared };
    static constexpr uint32_t Always = ~0u;

    Kind kind{};
    uint32_t size = 0;
    uint32_t presentAt = Always;        // where its `present` is, when it can be absent
    const TypeInfo* element = nullptr;  // of lists, maps, arrays and shared records
    const TypeInfo* key = nullptr;      // of maps, whose entries start with their key
    uint32_t entrySize = 0;             // of lists and maps
    uint32_t valueAt = 0;               // in an entry of a map
    const RecordInfo& (*record)() = nullptr;
    void* (*refill)(void* container, size_t count) = nullptr;
    std::pair<void*, size_t> (*entries)(const void* container) = nullptr;
    std::shared_ptr<void> (*hold)(const void* pointer) = nullptr;  // of shared records
    void (*point)(void* pointer, const std::shared_ptr<void>& record) = nullptr;

    // New entries in place of the old; the first of them is returned. A shared record counts as one.
    void* Refill(void* container, size_t count) const;
    std::pair<void*, size_t> Entries(const void* container) const;
};

struct FieldInfo {
    std::string_view name;
    uint32_t offset;
    const TypeInfo* type;
};

struct RecordInfo {
    std::string_view name;
    std::span<const FieldInfo> fields;  // without those of its base
    const RecordInfo& (*base)() = nullptr;
    void* (*toBase)(void* record) = nullptr;
    void (*onDeserialized)(void* record) = nullptr;  // rebuilds what is not stored, where the record has such a step
    void* (*refillList)(void* list, size_t count) = nullptr;
    std::pair<void*, size_t> (*entriesOfList)(const void* list) = nullptr;
};

// Defined by RECORD, in any source file.
template <class T>
const RecordInfo& RecordOf();

namespace Described {

// Offsets behind a base class with members are left to the compiler by the standard; ours have them.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Winvalid-offsetof"

template <class T>
constexpr uint32_t PresentAt() {
    return offsetof(T, present);
}

template <class C>
void* Refill(void* container, size_t count) {
    C fresh(count);
    auto& c = *static_cast<C*>(container);
    c.swap(fresh);
    return c.data();
}
template <class C>
std::pair<void*, size_t> Entries(const void* container) {
    auto& c = *static_cast<C*>(const_cast<void*>(container));
    return {c.data(), c.size()};
}
template <class T>
void* RefillShared(void* pointer, size_t) {
    auto& p = *static_cast<std::shared_ptr<T>*>(pointer);
    p = std::make_shared<T>();
    return p.get();
}
template <class T>
std::pair<void*, size_t> EntriesShared(const void* pointer) {
    auto& p = *static_cast<const std::shared_ptr<T>*>(pointer);
    return {p.get(), p ? 1 : 0};
}

template <class T>
struct Of {
    static const TypeInfo type;
};

template <class T>
constexpr TypeInfo TypeOf(List<T>*);
template <class K, class V>
constexpr TypeInfo TypeOf(Map<K, V>*);
template <class T, size_t N>
constexpr TypeInfo TypeOf(std::array<T, N>*);
template <class T>
constexpr TypeInfo TypeOf(std::shared_ptr<T>*);

template <class T>
constexpr TypeInfo TypeOf(T*) {
    if constexpr (std::is_same_v<T, bool>) return {.kind = TypeInfo::Bool, .size = sizeof(T)};
    else if constexpr (std::is_floating_point_v<T>) return {.kind = TypeInfo::Real, .size = sizeof(T)};
    else if constexpr (std::is_enum_v<T>) return TypeOf(static_cast<std::underlying_type_t<T>*>(nullptr));
    else if constexpr (std::is_integral_v<T>)
        return {.kind = std::is_signed_v<T> ? TypeInfo::Signed : TypeInfo::Unsigned, .size = sizeof(T)};
    else return {.kind = TypeInfo::Record, .size = sizeof(T), .record = &RecordOf<T>};
}
constexpr TypeInfo TypeOf(std::string*) { return {.kind = TypeInfo::String, .size = sizeof(std::string)}; }
constexpr TypeInfo TypeOf(Text*) { return {.kind = TypeInfo::String, .size = sizeof(Text), .presentAt = PresentAt<Text>()}; }
constexpr TypeInfo TypeOf(JsonValue*) { return {.kind = TypeInfo::Json, .size = sizeof(JsonValue)}; }
template <class T>
constexpr TypeInfo TypeOf(Maybe<T>*) {
    return {.kind = TypeInfo::Record, .size = sizeof(Maybe<T>), .presentAt = PresentAt<Maybe<T>>(), .record = &RecordOf<T>};
}
template <class T>
constexpr TypeInfo TypeOf(std::vector<T>*) {
    using C = std::vector<T>;
    TypeInfo list{.kind = TypeInfo::List, .size = sizeof(C), .element = &Of<T>::type, .entrySize = sizeof(T)};
    constexpr TypeInfo element = TypeOf(static_cast<T*>(nullptr));
    if constexpr (element.kind != TypeInfo::Record || element.presentAt != TypeInfo::Always) {
        list.refill = &Refill<C>;  // a record's own description has them for its lists
        list.entries = &Entries<C>;
    }
    return list;
}
template <class T>
constexpr TypeInfo TypeOf(List<T>*) {
    TypeInfo list = TypeOf(static_cast<std::vector<T>*>(nullptr));
    list.presentAt = PresentAt<List<T>>();
    return list;
}
template <class K, class V>
constexpr TypeInfo TypeOf(Map<K, V>*) {
    using C = std::vector<std::pair<K, V>>;
    return {.kind = TypeInfo::Map,
            .size = sizeof(Map<K, V>),
            .presentAt = PresentAt<Map<K, V>>(),
            .element = &Of<V>::type,
            .key = &Of<K>::type,
            .entrySize = sizeof(std::pair<K, V>),
            .valueAt = offsetof(typename C::value_type, second),
            .refill = &Refill<C>,
            .entries = &Entries<C>};
}
template <class T, size_t N>
constexpr TypeInfo TypeOf(std::array<T, N>*) {
    return {.kind = TypeInfo::Array, .size = sizeof(T) * N, .element = &Of<T>::type, .entrySize = sizeof(T)};
}
template <class T>
constexpr TypeInfo TypeOf(std::shared_ptr<T>*) {
    return {.kind = TypeInfo::Shared,
            .size = sizeof(std::shared_ptr<T>),
            .element = &Of<T>::type,
            .refill = &RefillShared<T>,
            .entries = &EntriesShared<T>,
            .hold = [](const void* pointer) -> std::shared_ptr<void> { return *static_cast<const std::shared_ptr<T>*>(pointer); },
            .point =
                [](void* pointer, const std::shared_ptr<void>& record) {
                    *static_cast<std::shared_ptr<T>*>(pointer) = std::static_pointer_cast<T>(record);
                }};
}

template <class T>
constexpr TypeInfo Of<T>::type = TypeOf(static_cast<T*>(nullptr));

template <class T, class Base, bool inLists>
constexpr RecordInfo Make(std::string_view name, std::span<const FieldInfo> fields) {
    RecordInfo info{.name = name, .fields = fields};
    if constexpr (!std::is_void_v<Base>) {
        info.base = &RecordOf<Base>;
        info.toBase = [](void* record) -> void* { return static_cast<Base*>(static_cast<T*>(record)); };
    }
    if constexpr (requires(T& record) { record.OnDeserialized(); })
        info.onDeserialized = [](void* record) { static_cast<T*>(record)->OnDeserialized(); };
    if constexpr (inLists) {
        info.refillList = &Refill<std::vector<T>>;
        info.entriesOfList = &Entries<std::vector<T>>;
    }
    return info;
}

#pragma GCC diagnostic pop

}  // namespace Described

// RECORD(Type, fields...). A field whose key differs from its name is written (name, "key").
#define RECORD(Type, ...) RECORD_DEFINE(Type, void, true, __VA_ARGS__)
#define RECORD_WITH_BASE(Type, Base, ...) RECORD_DEFINE(Type, Base, true, __VA_ARGS__)
#define RECORD_DEFINE(Type, Base, inLists, ...)                                                                    \
    _Pragma("GCC diagnostic push") _Pragma("GCC diagnostic ignored \"-Winvalid-offsetof\"")                        \
    template <>                                                                                                    \
    const ::Orvane::RecordInfo& ::Orvane::RecordOf<Type>() {                                                       \
        using R = Type;                                                                                            \
        static constexpr std::array<::Orvane::FieldInfo, 0 RECORD_EACH(RECORD_COUNT, __VA_ARGS__)> fields{{        \
            RECORD_EACH(RECORD_FIELD, __VA_ARGS__)}};                                                              \
        static constexpr ::Orvane::RecordInfo info = ::Orvane::Described::Make<R, Base, inLists>(#Type, fields);   \
        return info;                                                                                               \
    }                                                                                                              \
    _Pragma("GCC diagnostic pop") static_assert(true)

#define RECORD_COUNT(field) +1
#define RECORD_FIELD(field) RECORD_PICK(RECORD_PROBE field, RECORD_KEYED, RECORD_PLAIN, )(field)
#define RECORD_PROBE(...) ,
#define RECORD_PICK(...) RECORD_THIRD(__VA_ARGS__)
#define RECORD_THIRD(a, b, c, ...) c
#define RECORD_PLAIN(field) {#field, offsetof(R, field), &::Orvane::Described::Of<decltype(R::field)>::type},
#define RECORD_KEYED(field) RECORD_KEYED_FIELD field
#define RECORD_KEYED_FIELD(field, key) {key, offsetof(R, field), &::Orvane::Described::Of<decltype(R::field)>::type},

// Applies a macro to each argument, up to 340.
#define RECORD_EACH(macro, ...) __VA_OPT__(RECORD_SCAN(RECORD_EACH_STEP(macro, __VA_ARGS__)))
#define RECORD_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(RECORD_EACH_AGAIN RECORD_PARENS(macro, __VA_ARGS__))
#define RECORD_EACH_AGAIN() RECORD_EACH_STEP
#define RECORD_PARENS ()
#define RECORD_SCAN(...) RECORD_SCAN1(RECORD_SCAN1(RECORD_SCAN1(RECORD_SCAN1(__VA_ARGS__))))
#define RECORD_SCAN1(...) RECORD_SCAN2(RECORD_SCAN2(RECORD_SCAN2(RECORD_SCAN2(__VA_ARGS__))))
#define RECORD_SCAN2(...) RECORD_SCAN3(RECORD_SCAN3(RECORD_SCAN3(RECORD_SCAN3(__VA_ARGS__))))
#define RECORD_SCAN3(...) RECORD_SCAN4(RECORD_SCAN4(RECORD_SCAN4(RECORD_SCAN4(__VA_ARGS__))))
#define RECORD_SCAN4(...) __VA_ARGS__

}  // namespace Orvane
