#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

namespace talvenor {

class Description;
class Object;
struct EnumNames;

/// The kinds of members. Code that walks described objects is a switch over this.
enum class Kind : uint8_t {
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Enum,    // a whole number of `size` bytes; its names in `names`
    Text,    // Text: may be null
    String,  // std::string: never null
    Bytes,   // List<uint8_t>
    DateTime,
    Vector2,     // 2 floats
    Vector3,     // 3 floats
    Quaternion,  // 4 floats
    Vector2Int,  // 2 whole numbers
    Color,       // 4 floats
    Record,      // a described class, held by value
    Shared,      // std::shared_ptr of a described class: may be null
    Optional,    // std::optional
    List,        // List<T>, std::vector<T>, std::array<T, N>
    Map,         // Map<K, V>; keys are whole numbers, enumerations or texts
    Grid,        // Grid<T>
    Ref,         // Ref<T>: another asset, component or scene object
};

/// Describes a C++ type for code that handles values of any type. All members of that type share one
/// constant: TypeOf<T>::value.
struct Type {
    Kind kind;
    uint32_t size;
    const Type* element = nullptr;                  // of lists, grids, optionals; the values of maps
    const Type* key = nullptr;                      // of maps
    const EnumNames& (*names)() = nullptr;          // of enumerations that have names
    const Description& (*description)() = nullptr;  // of records, shared records and references

    /// Functions that access lists, maps, grids, optionals and shared records. The last two hold one element
    /// or none.
    struct Container {
        static constexpr size_t kNull = -1;

        /// Returns the number of elements, or kNull.
        size_t (*count)(const void*);
        /// Replaces the content by `count` new elements, or by null (kNull). A container that can't be null
        /// gets its default value, and a map only reserves room. Returns false if the container can't have
        /// this size.
        bool (*renew)(void*, size_t count);
        /// `first` returns the address of the first element, or null for an optional or a shared record
        /// without a value. `stride` is the distance to the next element. The elements of a map are its
        /// entries: each begins with the key, and has the value at `valueOffset`.
        void* (*first)(void*);
        uint32_t stride = 0, valueOffset = 0;
        /// For maps: returns the value of a key. Adds the key if it is new.
        void* (*valueOf)(void*, const void* key);
        /// For grids: get the number of rows and columns, and make a new grid of that size.
        void (*shape)(const void*, int& rows, int& columns);
        void (*reshape)(void*, int rows, int columns);
        /// For shared records: move the record out, and put one of the same class in its place.
        std::shared_ptr<void> (*take)(void*);
        void (*put)(void*, std::shared_ptr<void>);

        bool isNull(const void* container) const { return count(container) == kNull; }
        void setNull(void* container) const { renew(container, kNull); }
        size_t size(const void* container) const { return isNull(container) ? 0 : count(container); }
        bool resize(void* container, size_t size) const { return renew(container, size); }
        const void* First(const void* container) const { return first(const_cast<void*>(container)); }
        /// Returns the element at a place, or for a map the value of the entry there.
        void* at(void* container, size_t place) const {
            return static_cast<char*>(first(container)) + place * stride + valueOffset;
        }
        const void* at(const void* container, size_t place) const {
            return at(const_cast<void*>(container), place);
        }
        const void* keyAt(const void* map, size_t place) const {
            return static_cast<const char*>(First(map)) + place * stride;
        }
    };
    const Container* container = nullptr;

    /// Reads and writes a Ref; `set` returns false if the object is of another class.
    struct Reference {
        Object* (*get)(const void*);
        bool (*set)(void*, Object*);
    };
    const Reference* reference = nullptr;
};

/// Removes the nulls from a list of shared records. Both codecs do this after reading, so other code needn't
/// check for them.
void CloseGaps(const Type& type, void* list);

/// Returns a type that describes a vector, a quaternion, a colour or bytes as a list of numbers. Returns null
/// for other types.
const Type* AsList(const Type& type);

}  // namespace talvenor
