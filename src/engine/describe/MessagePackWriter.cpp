/*
 * Turns a value of any described type into MessagePack bytes and appends them to a vector. Put
 * chooses by kind how to write one value or a row of them, and containers and records lead back to
 * it for what they hold. Functions get the place of the next byte and return the place after what
 * they wrote; Room must have granted the space first. Because Room may move everything to a larger
 * buffer, an older place must not be used once a newer one was returned. The bytes belong to the
 * Writer until WriteMessagePack copies them out.
 */
#include <span>

#include "engine/describe/Description.h"
#include "engine/describe/MessagePack.h"
#include "engine/describe/MessagePackForm.h"
#include "engine/describe/Raw.h"

namespace talvenor {
namespace {

using namespace MessagePackForm;

/// Writes values of one type that lie side by side in memory, so that it has to check their type only once.
/// For speed, functions pass on the place of the next byte instead of storing it in a member.
class Writer {
public:
    // The result points into this Writer, so it ends with the Writer, and a second call overwrites
    // it, because writing starts at begin_ again.
    std::span<const uint8_t> Write(const Type& type, const void* value) {
        uint8_t* end = Put(begin_, type, value, 1);
        return {begin_, end};
    }

private:
    // Chooses once for the whole row, so a list of 1000 floats passes through this switch once.
    // Numbers reserve room for all values together. Kinds whose length depends on their content go
    // through Each and reserve room as they write.
    uint8_t* Put(uint8_t* to, const Type& type, const void* values, size_t count) {
        const Type::Container* container = type.container;
        switch (type.kind) {
            case Kind::Bool:
                return Numbers<uint8_t>(to, values, count, [](uint8_t* at, uint8_t value) {
                    *at = value ? kTrue : kFalse;
                    return at + 1;
                });
            case Kind::Float:
                // The float is loaded as its bits, because PutBig needs an integer that it can
                // shift.
                return Numbers<uint32_t>(
                    to, values, count, [](uint8_t* at, uint32_t bits) { return PutForm(at, kFloat, bits); });
            case Kind::Double:
                return Numbers<uint64_t>(
                    to, values, count, [](uint8_t* at, uint64_t bits) { return PutForm(at, kDouble, bits); });
            case Kind::Text:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    auto& text = *static_cast<const Text*>(value);
                    return text.IsNull() ? PutNil(at) : PutText(at, text);
                });
            case Kind::String:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    return PutText(at, *static_cast<const std::string*>(value));
                });
            case Kind::Bytes:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    auto& bytes = *static_cast<const List<uint8_t>*>(value);
                    // With 0 short sizes the short form is never chosen, so even empty bytes get
                    // kBytes8 and a size of 0.
                    return bytes.IsNull() ? PutNil(at)
                                          : PutBody(at, bytes.data(), bytes.size(), 0, 0, kBytes8);
                });
            case Kind::DateTime:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    return PutDate(at, *static_cast<const DateTime*>(value));
                });
            case Kind::Vector2:
            case Kind::Vector3:
            case Kind::Quaternion:
            case Kind::Color:
                // AsList describes these four kinds as arrays of floats, so each value becomes a
                // list of 2, 3 or 4 numbers.
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    return PutElements(at, *AsList(type), value);
                });
            case Kind::Vector2Int:
                // Both numbers take the full kInt32 form instead of the shortest one, so a value
                // has 1 + 5 + 5 = 11 bytes.
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    at = PutHeader(at, 2, kShortList, 16, kList16);
                    return Numbers<uint32_t>(
                        at, value, 2, [](uint8_t* a, uint32_t number) { return PutForm(a, kInt32, number); });
                });
            case Kind::Record:
            case Kind::Shared:
                return PutRecords(to, type, values, count);
            case Kind::Optional:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    const void* held = container->First(value);
                    return held ? Put(at, *type.element, held, 1) : PutNil(at);
                });
            case Kind::List:
                return Each(to, type, values, count,
                            [&](uint8_t* at, const void* value) { return PutElements(at, type, value); });
            case Kind::Grid:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    return container->isNull(value) ? PutNil(at) : PutGrid(at, type, value);
                });
            case Kind::Map:
                return Each(to, type, values, count, [&](uint8_t* at, const void* value) {
                    // PutMap couldn't tell null from empty, because size() gives 0 for both.
                    return container->isNull(value) ? PutNil(at) : PutMap(at, type, value);
                });
            case Kind::Ref:
                throw std::logic_error("a reference to an object can't be sent");
            default:
                // Whole numbers and enumerations are left. WithInteger picks T by the kind, or for
                // an enumeration by its size, and then T is signed.
                WithInteger(type, [&]<class T>(T) { to = Integers<T>(to, values, count); });
                return to;
        }
    }

    // One byte for the form and 8 for the largest number.
    static constexpr size_t kLongestNumber = 9;
    // Two bytes for kExtension8 and its size, one for kTimestamp, 4 for the nanoseconds and 8 for
    // the seconds.
    static constexpr size_t kLongestDate = 15;

    /// Makes room for `count` bytes, and returns where: `to`, or the same place in a larger buffer.
    uint8_t* Room(uint8_t* to, size_t count) {
        return static_cast<size_t>(end_ - to) >= count ? to : Grow(to, count);
    }
    // Doubling keeps copies rare while a message grows: with 1990 bytes written and 45 wanted, the
    // new buffer has 2 * 1990 + 45 = 4025. The old bytes are copied before large_ is replaced,
    // since large_ may own them.
    [[gnu::noinline]] uint8_t* Grow(uint8_t* to, size_t count) {
        size_t size = to - begin_, room = 2 * size + count;
        auto larger = std::make_unique_for_overwrite<uint8_t[]>(room);
        std::memcpy(larger.get(), begin_, size);
        large_ = std::move(larger);
        begin_ = large_.get();
        end_ = begin_ + room;
        return begin_ + size;
    }

    // Reserves nothing itself, so `put` has to ask for room.
    template <class F>
    static uint8_t* Each(uint8_t* to, const Type& type, const void* values, size_t count, const F& put) {
        for (size_t i = 0; i < count; ++i) to = put(to, static_cast<const char*>(values) + i * type.size);
        return to;
    }
    /// Writes numbers, and makes room for all of them only once.
    template <class T, class F>
    uint8_t* Numbers(uint8_t* to, const void* values, size_t count, const F& put) {
        to = Room(to, count * kLongestNumber);
        for (size_t i = 0; i < count; ++i)
            to = put(to, Load<T>(static_cast<const char*>(values) + i * sizeof(T)));
        return to;
    }
    template <class T>
    uint8_t* Integers(uint8_t* to, const void* values, size_t count) {
        return Numbers<T>(to, values, count, [](uint8_t* at, T number) { return PutInteger(at, number); });
    }

    // The format wants the highest byte first, whatever the order in memory: the uint16_t 0x1234
    // becomes 0x12, 0x34.
    template <class U>
    static uint8_t* PutBig(uint8_t* to, U number) {
        for (size_t i = 0; i < sizeof(U); ++i)
            to[i] = static_cast<uint8_t>(number >> (8 * (sizeof(U) - 1 - i)));
        return to + sizeof(U);
    }
    template <class U>
    static uint8_t* PutForm(uint8_t* to, uint8_t form, U number) {
        *to = form;
        return PutBig(to + 1, number);
    }
    /// Writes the number in its shortest form.
    template <class T>
    static uint8_t* PutInteger(uint8_t* to, T number) {
        *to = static_cast<uint8_t>(number);
        // From -32 to 127 the byte stored above is the whole number: 5 is 0x05 and -1 is 0xFF. For
        // others PutLongInteger overwrites it. The comparison with 128 uses the number's own type,
        // so it rules out a huge uint64_t that the cast would make negative.
        return number < 128 && static_cast<int64_t>(number) >= -32 ? to + 1 : PutLongInteger(to, number);
    }
    template <class T>
    [[gnu::noinline]] static uint8_t* PutLongInteger(uint8_t* to, T number) {
        // Numbers from 0 up take the unsigned forms even if T is signed: 200 becomes kUInt8 and
        // one byte. -200 is below INT8_MIN, so it becomes kInt16 and 0xFF38. For an unsigned T
        // this branch always returns.
        if (number >= 0) {
            auto n = static_cast<uint64_t>(number);
            if (n <= UINT8_MAX) return PutForm(to, kUInt8, static_cast<uint8_t>(n));
            if (n <= UINT16_MAX) return PutForm(to, kUInt16, static_cast<uint16_t>(n));
            if (n <= UINT32_MAX) return PutForm(to, kUInt32, static_cast<uint32_t>(n));
            return PutForm(to, kUInt64, n);
        }
        auto n = static_cast<int64_t>(number);
        if (n >= INT8_MIN) return PutForm(to, kInt8, static_cast<uint8_t>(n));
        if (n >= INT16_MIN) return PutForm(to, kInt16, static_cast<uint16_t>(n));
        if (n >= INT32_MIN) return PutForm(to, kInt32, static_cast<uint32_t>(n));
        return PutForm(to, kInt64, static_cast<uint64_t>(n));
    }

    uint8_t* PutNil(uint8_t* to, size_t count = 1) {
        to = Room(to, count);
        for (size_t i = 0; i < count; ++i) to[i] = kNil;
        return to + count;
    }
    /// Writes the beginning of a list, map or text. Short ones have their size in the first byte.
    uint8_t* PutHeader(uint8_t* to, size_t size, uint8_t shortForm, size_t shortSizes, uint8_t form16) {
        // Reserves enough for the longest header. The byte stored next is right only for a short
        // size: a list of 15 needs nothing more, but for one of 16 PutLongHeader overwrites it and
        // writes three bytes.
        to = Room(to, kLongestNumber);
        *to = static_cast<uint8_t>(shortForm + size);
        return size < shortSizes ? to + 1 : PutLongHeader(to, size, form16);
    }
    [[gnu::noinline]] static uint8_t* PutLongHeader(uint8_t* to, size_t size, uint8_t form16) {
        if (size <= UINT16_MAX) return PutForm(to, form16, static_cast<uint16_t>(size));
        // Relies on the 32-bit form having the number after the 16-bit form. PutBody likewise
        // expects the 16-bit form right after form8.
        if (size <= UINT32_MAX) return PutForm(to, form16 + 1, static_cast<uint32_t>(size));
        throw std::length_error("too much for one message");
    }
    /// Writes a text or bytes with their size. They have one more form than lists and maps, for sizes of 8
    /// bits.
    uint8_t* PutBody(uint8_t* to, const void* data, size_t size, uint8_t shortForm, size_t shortSizes,
                     uint8_t form8) {
        // A text of 31 bytes has its size in the first byte, one of 32 to 255 uses form8, and one
        // of 256 goes on to form8 + 1.
        if (size >= shortSizes && size <= UINT8_MAX)
            to = PutForm(Room(to, kLongestNumber), form8, static_cast<uint8_t>(size));
        else
            to = PutHeader(to, size, shortForm, shortSizes, form8 + 1);
        // Without content the data pointer may be null, which memcpy doesn't allow.
        if (size == 0) return to;
        to = Room(to, size);
        std::memcpy(to, data, size);
        return to + size;
    }
    uint8_t* PutText(uint8_t* to, const std::string& text) {
        return PutBody(to, text.data(), text.size(), kShortText, 32, kText8);
    }
    uint8_t* PutDate(uint8_t* to, DateTime time) {
        // Timestamps count from the Unix epoch in UTC. Only a local time is converted; other kinds
        // are taken as they are.
        if (time.kind == DateTime::Kind::Local) time = time.ToUtc();
        int64_t ticks = time.ticks - DateTime::kUnixEpoch;
        int64_t part = ticks % TimeSpan::kPerSecond;
        // The remainder is negative before the epoch, but the format has no negative nanoseconds.
        // Half a second before the epoch, the part changes from minus to plus half a second, and
        // seconds becomes -1.
        if (part < 0) part += TimeSpan::kPerSecond;
        auto seconds = static_cast<uint64_t>((ticks - part) / TimeSpan::kPerSecond);
        auto nanoseconds = static_cast<uint32_t>(part * kNanoseconds);
        to = Room(to, kLongestDate);
        // Seconds beyond 34 bits need the longest form. Negative ones get here too, because their
        // top bits are set as uint64_t. The size 12 counts the 4 bytes of nanoseconds and 8 of
        // seconds, not kTimestamp.
        if (seconds >> 34) {
            to = PutForm(to, kExtension8, uint8_t{12});
            return PutBig(PutForm(to, kTimestamp, nanoseconds), seconds);
        }
        // Nanoseconds stay below 2^30, so they fit above the 34 bits of the seconds in one 8-byte
        // number. Whole seconds below 2^32 take 6 bytes in all instead of 10.
        bool isLong = nanoseconds || seconds >> 32;
        *to++ = isLong ? kExtensionOf8 : kExtensionOf4;
        return isLong ? PutForm(to, kTimestamp, uint64_t{nanoseconds} << 34 | seconds)
                      : PutForm(to, kTimestamp, static_cast<uint32_t>(seconds));
    }

    /// Writes records. This function takes most of the time, because most data is in small records that
    /// mainly contain numbers.
    [[gnu::noinline]] uint8_t* PutRecords(uint8_t* to, const Type& type, const void* values, size_t count) {
        const Description& description = type.description();
        // Covers the header and a longest number for every key, so 36 bytes for 3 keys. The loops
        // for int32_t and float below rely on it and don't check for room, so the stretches
        // mustn't hold more numbers than there are keys.
        const size_t keys = description.KeyCount(), room = (keys + 1) * kLongestNumber;
        const std::span<const Stretch> stretches = description.Stretches();
        const bool isShared = type.kind == Kind::Shared;
        const size_t size = type.size;
        auto* value = static_cast<const char*>(values);
        for (auto* last = value + count * size; value != last; value += size) {
            // A shared_ptr begins with the pointer to its object.
            auto* object = isShared ? Load<const char*>(value) : value;
            to = Room(to, room);
            if (!object) {
                *to++ = kNil;
                continue;
            }
            *to = static_cast<uint8_t>(kShortList + keys);
            // A record is a list with one element per key, without names. This does the same as
            // PutHeader, but the room is already there.
            to = keys < 16 ? to + 1 : PutLongHeader(to, keys, kList16);
            for (const Stretch& stretch : stretches) {
                const char* member = object + stretch.offset;
                const char* end = member + stretch.count * sizeof(int32_t);
                if (stretch.kind == Kind::Int32) {
                    for (; member != end; member += sizeof(int32_t))
                        to = PutInteger(to, Load<int32_t>(member));
                } else if (stretch.kind == Kind::Float) {
                    for (; member != end; member += sizeof(float))
                        to = PutForm(to, kFloat, Load<uint32_t>(member));
                } else {
                    // The stretch may have used up the reserved room or moved the buffer, so the
                    // full room is ensured again before the next numbers.
                    to = Room(PutStretch(to, stretch, member), room);
                }
            }
        }
        return to;
    }
    [[gnu::noinline]] uint8_t* PutStretch(uint8_t* to, const Stretch& stretch, const void* values) {
        // A stretch without a type has no values to read. Each of its keys gets a nil, so that
        // later elements keep their places.
        if (!stretch.type) return PutNil(to, stretch.count);
        // Lists and texts skip the switch in Put. Both branches write one value whatever the count
        // says, so such a stretch must have a count of 1.
        if (stretch.kind == Kind::List) return PutElements(to, *stretch.type, values);
        if (stretch.kind != Kind::Text) return Put(to, *stretch.type, values, stretch.count);
        auto& text = *static_cast<const Text*>(values);
        return text.IsNull() ? PutNil(to) : PutText(to, text);
    }
    uint8_t* PutElements(uint8_t* to, const Type& type, const void* list) {
        const Type& element = *type.element;
        size_t count = type.container->count(list);
        if (count == Type::Container::kNull) return PutNil(to);
        to = PutHeader(to, count, kShortList, 16, kList16);
        if (count == 0) return to;
        const void* first = type.container->First(list);
        bool areRecords = element.kind == Kind::Shared || element.kind == Kind::Record;
        // Only the first address is passed on, so the elements must lie element.size bytes apart.
        // Records skip the switch in Put.
        return areRecords ? PutRecords(to, element, first, count) : Put(to, element, first, count);
    }
    // A grid of 2 rows and 3 columns becomes a list of three: 2, 3 and the list of its elements.
    // The caller has already dealt with null.
    uint8_t* PutGrid(uint8_t* to, const Type& type, const void* grid) {
        int shape[2];
        type.container->shape(grid, shape[0], shape[1]);
        to = PutHeader(to, 3, kShortList, 16, kList16);
        return PutElements(Integers<int>(to, shape, 2), type, grid);
    }
    // Keys and values alternate in memory, so neither form a row that Put could take at once.
    uint8_t* PutMap(uint8_t* to, const Type& type, const void* map) {
        size_t count = type.container->size(map);
        to = PutHeader(to, count, kShortMap, 16, kMap16);
        for (size_t i = 0; i < count; ++i) {
            to = Put(to, *type.key, type.container->keyAt(map, i), 1);
            to = Put(to, *type.element, type.container->at(map, i), 1);
        }
        return to;
    }

    // Small messages fit in here without an allocation. begin_ points into the Writer itself, so a
    // Writer must stay where it was made: a moved one would still point into the old one.
    uint8_t small_[2000];
    std::unique_ptr<uint8_t[]> large_;
    uint8_t* begin_ = small_;
    uint8_t* end_ = begin_ + sizeof small_;
};

}  // namespace

// `bytes` is touched only after the whole value is written, so it stays unchanged if Put throws,
// as it does for a Ref. Earlier content stays in front.
void WriteMessagePack(const Type& type, const void* value, std::vector<uint8_t>& bytes) {
    Writer writer;
    std::span<const uint8_t> written = writer.Write(type, value);
    bytes.insert(bytes.end(), written.begin(), written.end());
}

}  // namespace talvenor
