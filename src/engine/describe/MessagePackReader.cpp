/*
 * Turns MessagePack bytes into a described object in one forward pass. ReadMessagePack makes a
 * Reader over the bytes and calls Read, which chooses by the kind of the type; lists, maps, grids
 * and records call Read again for their contents. All of these calls share one position in the
 * data, an allowance for elements and a nesting depth, so values must be read in exactly the order
 * in which they were written. A problem is thrown as Unreadable, gets the names of class and
 * member on its way up through ReadMembers, and leaves ReadMessagePack as text.
 */
#include <bit>
#include <utility>

#include "engine/describe/AfterReading.h"
#include "engine/describe/Description.h"
#include "engine/describe/MessagePack.h"
#include "engine/describe/MessagePackForm.h"
#include "engine/describe/Raw.h"

namespace talvenor {

namespace {

using namespace MessagePackForm;

// Counts every running ReadElements, ReadMap and ReadMembers, so a list of records uses two levels
// for each step inwards.
constexpr int kMaxDepth = 64;
// The highest tick a date may have. ReadDate derives its limit in seconds from it.
constexpr DateTime kLastDate{3'155'378'975'999'999'999};

// Carries the reason out of any depth of calls. ReadMembers catches it and throws it again with a
// prefix, so nested records give a path such as "Outer.member: Inner.member: the data ends too
// early".
struct Unreadable : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Reads values of one type that lie side by side in memory, as the writer writes them.
class Reader {
public:
    // The allowance for elements starts at the number of bytes, as even the smallest element takes
    // one byte.
    explicit Reader(std::span<const uint8_t> bytes)
        : at_(bytes.data()), end_(bytes.data() + bytes.size()), room_(bytes.size()) {}

    /// Reads values of any type. The most frequent types are inlined, and the others need a call.
    [[gnu::always_inline]] void Read(const Type& type, void* values, size_t count = 1) {
        switch (type.kind) {
            case Kind::Int32:
                return Numbers<int32_t>(values, count, [&] { return ReadInteger<int32_t>(); });
            case Kind::Float:
                return Numbers<float>(values, count, [&] { return static_cast<float>(ReadDecimal()); });
            case Kind::List:
                return EachNullable(type, values, count, [&](void* value) { ReadList(type, value); });
            default:
                return ReadOther(type, values, count);
        }
    }

private:
    void ReadOther(const Type& type, void* values, size_t count) {
        const Type::Container* container = type.container;
        switch (type.kind) {
            case Kind::Bool:
                return Numbers<bool>(values, count, [&] { return ReadBool(); });
            case Kind::Double:
                return Numbers<double>(values, count, [&] { return ReadDecimal(); });
            case Kind::Text:
                return Each(type, values, count, [&](void* value) {
                    *static_cast<Text*>(value) = TakeNil() ? Text() : Text(ReadText());
                });
            case Kind::String:
                // A std::string has no null, so nil becomes an empty text here.
                return Each(type, values, count, [&](void* value) {
                    *static_cast<std::string*>(value) = TakeNil() ? std::string_view() : ReadText();
                });
            case Kind::Bytes:
                return Each(type, values, count,
                            [&](void* value) { ReadBytes(*static_cast<List<uint8_t>*>(value)); });
            case Kind::DateTime:
                return Each(type, values, count,
                            [&](void* value) { *static_cast<DateTime*>(value) = ReadDate(); });
            case Kind::Vector2:
            case Kind::Vector3:
            case Kind::Quaternion:
            case Kind::Color:
            case Kind::Vector2Int:
                return Each(type, values, count, [&](void* value) { ReadVector(*AsList(type), value); });
            case Kind::Record: {
                const Description& description = type.description();
                // A nil record has no object to drop, so its keyed members are cleared in place.
                // ReadMembers doesn't run then, and neither do the callbacks at its end.
                return Each(type, values, count, [&](void* value) {
                    TakeNil() ? Clear(type, value) : ReadMembers(description, value);
                });
            }
            case Kind::Shared: {
                const Description& description = type.description();
                // The object must exist before its members can be read, so the container is
                // resized to one element first and the members go into that element.
                return EachNullable(type, values, count, [&](void* value) {
                    container->resize(value, 1);
                    ReadMembers(description, container->first(value));
                });
            }
            case Kind::Optional:
                return EachNullable(type, values, count, [&](void* value) {
                    container->resize(value, 1);
                    Read(*type.element, container->first(value));
                });
            case Kind::Grid:
                return EachNullable(type, values, count, [&](void* value) { ReadGrid(type, value); });
            case Kind::Map:
                return EachNullable(type, values, count, [&](void* value) { ReadMap(type, value); });
            case Kind::Ref:
                throw Unreadable("a reference to an object can't be sent");
            default:
                WithInteger(type,
                            [&]<class T>(T) { Numbers<T>(values, count, [&] { return ReadInteger<T>(); }); });
        }
    }

    // Keeps the depth right when a reading method returns. If the constructor throws, the
    // destructor doesn't run and the depth stays one too high, which does no harm because the
    // error ends the whole reading.
    struct DepthGuard {
        Reader& reader;
        explicit DepthGuard(Reader& r) : reader(r) {
            if (++reader.depth_ > kMaxDepth) throw Unreadable("nested too deeply");
        }
        ~DepthGuard() { --reader.depth_; }
    };

    [[noreturn]] static void Fail(const char* wanted, uint8_t form) {
        char text[80];
        std::snprintf(text, sizeof text, "needs %s and has a value of form 0x%02x", wanted, form);
        throw Unreadable(text);
    }

    template <class F>
    static void Each(const Type& type, void* values, size_t count, const F& read) {
        for (size_t i = 0; i < count; ++i) read(static_cast<char*>(values) + i * type.size);
    }
    /// Reads values that can be null.
    template <class F>
    void EachNullable(const Type& type, void* values, size_t count, const F& read) {
        // Nil has to be looked for before `read` runs, since the readers of lists, maps and grids
        // refuse it as a wrong form.
        Each(type, values, count,
             [&](void* value) { TakeNil() ? type.container->setNull(value) : read(value); });
    }
    template <class T, class F>
    void Numbers(void* values, size_t count, const F& read) {
        for (size_t i = 0; i < count; ++i) {
            // Noted before the number is read, so that ReadMembers can tell from it which number
            // of the row has failed.
            place_ = i;
            Store<T>(static_cast<char*>(values) + i * sizeof(T), read());
        }
    }

    const uint8_t* Take(size_t count) {
        // Compares with the bytes that are left instead of moving the pointer first, because a
        // huge count from the data could carry the pointer far beyond the end. All reading goes
        // through this check, except for the places that compare with end_ themselves.
        if (count > static_cast<size_t>(end_ - at_)) throw Unreadable("the data ends too early");
        return std::exchange(at_, at_ + count);
    }
    uint8_t ReadByte() { return *Take(1); }
    bool TakeNil() {
        // At the end of the data this returns false and doesn't throw. The read that follows then
        // reports that the data ends too early.
        if (at_ == end_ || *at_ != kNil) return false;
        ++at_;
        return true;
    }
    template <class U>
    U ReadBigEndian() {
        const uint8_t* data = Take(sizeof(U));
        U number = 0;
        // The highest byte comes first: 0x01 0x02 gives 0x01, then 0x01 << 8 | 0x02 = 258. This
        // doesn't depend on the byte order of the machine.
        for (size_t i = 0; i < sizeof(U); ++i) number = static_cast<U>(number << 8 | data[i]);
        return number;
    }

    bool ReadBool() {
        uint8_t form = ReadByte();
        if (form != kFalse && form != kTrue) Fail("a truth value", form);
        return form == kTrue;
    }
    /// Calls f with a whole number, in the type in which it was written. Returns false if the value is no
    /// whole number.
    template <class F>
    bool WithNumber(uint8_t form, const F& f) {
        // These forms are the number itself as a signed byte: 0x05 is 5, 0xe0 is -32 and 0xff is
        // -1. The comma calls f and then returns true.
        if (form < kShortMap || form >= kNegative) return f(static_cast<int8_t>(form)), true;
        switch (form) {
            case kUInt8:
                return f(ReadBigEndian<uint8_t>()), true;
            case kUInt16:
                return f(ReadBigEndian<uint16_t>()), true;
            case kUInt32:
                return f(ReadBigEndian<uint32_t>()), true;
            case kUInt64:
                return f(ReadBigEndian<uint64_t>()), true;
            case kInt8:
                // Signed numbers are read as unsigned ones of the same width and then converted,
                // which restores the sign: 0x80 becomes -128. The width must match, or else the
                // sign would be lost.
                return f(static_cast<int8_t>(ReadBigEndian<uint8_t>())), true;
            case kInt16:
                return f(static_cast<int16_t>(ReadBigEndian<uint16_t>())), true;
            case kInt32:
                return f(static_cast<int32_t>(ReadBigEndian<uint32_t>())), true;
            case kInt64:
                return f(static_cast<int64_t>(ReadBigEndian<uint64_t>())), true;
            default:
                return false;
        }
    }
    template <class T>
    [[gnu::always_inline]] T ReadInteger() {
        // The short way for 0 to 127, which fit every integer type and so need no check of the
        // range.
        if (at_ != end_ && *at_ < kShortMap) return static_cast<T>(*at_++);
        return ReadLongInteger<T>();
    }
    template <class T>
    [[gnu::noinline]] T ReadLongInteger() {
        T result = 0;
        uint8_t form = ReadByte();
        bool isWhole = WithNumber(form, [&](auto number) {
            // The width in the data needn't be that of the member; only the value counts. A 5
            // written with 64 bits fits a uint8_t, while 300 doesn't, and -1 fits no unsigned
            // type.
            if (!std::in_range<T>(number)) throw Unreadable("a number is out of range");
            result = static_cast<T>(number);
        });
        if (!isWhole) Fail("a whole number", form);
        return result;
    }
    double ReadDecimal() {
        uint8_t form = ReadByte();
        if (form == kFloat) return std::bit_cast<float>(ReadBigEndian<uint32_t>());
        if (form == kDouble) return std::bit_cast<double>(ReadBigEndian<uint64_t>());
        double result = 0;
        // Whole numbers are accepted for decimals too, so the single byte 0x03 reads as 3.0. Those
        // beyond 2^53 can be rounded.
        if (!WithNumber(form, [&](auto number) { result = static_cast<double>(number); }))
            Fail("a number", form);
        return result;
    }

    /// Reads a size of 8, 16 or 32 bits: `place` is 0, 1 or 2.
    size_t ReadSize(int place) {
        return place == 0   ? ReadBigEndian<uint8_t>()
               : place == 1 ? ReadBigEndian<uint16_t>()
                            : ReadBigEndian<uint32_t>();
    }
    // The result points into the input and is valid only as long as those bytes are. A short form
    // holds the size itself: 0xa5 announces 5 bytes.
    std::string_view ReadText() {
        uint8_t form = ReadByte();
        size_t size = 0;
        if (form >= kShortText && form < kNil)
            size = form - kShortText;
        else if (form >= kText8 && form <= kText32)
            size = ReadSize(form - kText8);
        else
            Fail("a text", form);
        return {reinterpret_cast<const char*>(Take(size)), size};
    }
    void ReadBytes(List<uint8_t>& bytes) {
        if (TakeNil()) {
            bytes = nullptr;
        } else if (at_ != end_ && *at_ >= kBytes8 && *at_ <= kBytes32) {
            // Take checks the size against the data before the list is made, so a false size can't
            // cause a large allocation.
            size_t size = ReadSize(ReadByte() - kBytes8);
            const uint8_t* data = Take(size);
            bytes = List<uint8_t>(data, data + size);
        } else {
            // Bytes may also arrive in the form of a text, whose content is then taken as it is.
            // Any other form fails in ReadText.
            std::string_view text = ReadText();
            bytes = List<uint8_t>(text.begin(), text.end());
        }
    }

    DateTime ReadDate() {
        uint8_t form = ReadByte();
        // Only kExtension8 has a byte for its size, and it comes before the kind. The order of
        // these reads therefore matters: form, size if there is one, kind, content.
        size_t size = form == kExtensionOf4   ? 4
                      : form == kExtensionOf8 ? 8
                      : form == kExtension8   ? ReadBigEndian<uint8_t>()
                                              : 0;
        if (size == 0 || ReadByte() != kTimestamp) Fail("a date", form);
        int64_t seconds = 0;
        uint32_t nanoseconds = 0;
        if (size == 4) {
            seconds = ReadBigEndian<uint32_t>();
        } else if (size == 8) {
            auto both = ReadBigEndian<uint64_t>();
            // The upper 30 bits are the nanoseconds and the lower 34 bits are the seconds.
            nanoseconds = static_cast<uint32_t>(both >> 34);
            seconds = static_cast<int64_t>(both & ((uint64_t{1} << 34) - 1));
        } else if (size == 12) {
            nanoseconds = ReadBigEndian<uint32_t>();
            seconds = static_cast<int64_t>(ReadBigEndian<uint64_t>());
        } else {
            Fail("a date", form);
        }
        constexpr int64_t kFirst = -DateTime::kUnixEpoch / TimeSpan::kPerSecond;
        constexpr int64_t kLast = (kLastDate.ticks - DateTime::kUnixEpoch) / TimeSpan::kPerSecond;
        // The check is made in seconds, before the conversion to ticks, because the form of 12
        // bytes can hold any 64-bit number of seconds and such a number in ticks could overflow.
        if (seconds < kFirst || seconds > kLast || nanoseconds >= 1'000'000'000)
            throw Unreadable("a date is out of range");
        // The division drops what is finer than a tick: 1,550 nanoseconds become 15 ticks.
        return DateTime::FromUnixSeconds(seconds) + TimeSpan{nanoseconds / kNanoseconds};
    }

    size_t ReadListHeader() {
        uint8_t form = ReadByte();
        if (form >= kShortList && form < kShortText) return form - kShortList;
        if (form != kList16 && form != kList32) Fail("a list", form);
        // Lists have no form with an 8-bit size, hence the 1: kList16 gives place 1 and so 16
        // bits, kList32 gives place 2 and so 32 bits. ReadMapHeader does the same.
        return ReadSize(form - kList16 + 1);
    }
    size_t ReadMapHeader() {
        uint8_t form = ReadByte();
        if (form >= kShortMap && form < kShortList) return form - kShortMap;
        if (form != kMap16 && form != kMap32) Fail("a map", form);
        return ReadSize(form - kMap16 + 1);
    }
    /// Refuses data that announces more elements, in all lists together, than it has bytes. Otherwise a short
    /// message could make the reader allocate any amount of memory.
    size_t CheckedCount(size_t values) {
        // The allowance is never given back. In a message of 10 bytes, an outer list of 4 leaves 6
        // for all lists within it and after it.
        if (values > room_) throw Unreadable("the data ends too early");
        room_ -= values;
        return values;
    }

    void ReadElements(const Type& type, void* list, size_t count) {
        DepthGuard deeper(*this);
        if (count > 0) Read(*type.element, type.container->first(list), count);
    }
    void ReadList(const Type& type, void* list) {
        size_t count = CheckedCount(ReadListHeader());
        if (!type.container->resize(list, count)) throw Unreadable("a list of another length");
        ReadElements(type, list, count);
        CloseGaps(type, list);
    }
    void ReadGrid(const Type& type, void* grid) {
        // A grid is a list of three values: the rows, the columns and one flat list with all
        // cells. The cells of 2 rows and 3 columns must be exactly 6. The product is formed in 64
        // bits, where two 32-bit numbers can't overflow, and it is checked before reshape
        // allocates.
        if (ReadListHeader() != 3) throw Unreadable("Invalid T[,] format");
        auto rows = ReadInteger<int32_t>(), columns = ReadInteger<int32_t>();
        size_t count = CheckedCount(ReadListHeader());
        if (rows < 0 || columns < 0 || uint64_t(rows) * uint64_t(columns) != count)
            throw Unreadable("a grid with missing cells");
        type.container->reshape(grid, rows, columns);
        ReadElements(type, grid, count);
    }
    void ReadMap(const Type& type, void* map) {
        DepthGuard deeper(*this);
        size_t count = ReadMapHeader();
        // Each entry has a key and a value, so it uses up two elements of the allowance.
        CheckedCount(2 * count);
        type.container->resize(map, count);
        for (size_t i = 0; i < count; ++i) {
            // Room for a key of either sort, made anew for each entry. An integer key of any width
            // fits into the 64 bits, and a narrower one leaves the other bytes zero.
            int64_t number = 0;
            Text text;
            void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
            Read(*type.key, key);
            // A nil in place of a shared object is consumed here, and valueOf isn't called for its
            // key. For other types of value, Read deals with nil.
            if (type.element->kind == Kind::Shared && TakeNil()) continue;
            Read(*type.element, type.container->valueOf(map, key));
        }
    }
    /// Reads a vector. Missing numbers become zero, and surplus ones are skipped.
    void ReadVector(const Type& list, void* vector) {
        size_t count = ReadListHeader(), wanted = list.container->size(vector);
        // Clearing comes first, so numbers that the data lacks stay cleared. If 3 are wanted and 5
        // are sent, 3 are read and the loop skips 2.
        Clear(list, vector);
        Read(*list.element, vector, std::min(count, wanted));
        for (; count > wanted; --count) Skip();
    }

    // Walks the stretches in the order of their keys, where a stretch is a row of members that one
    // call of Read can fill. `key` is the first key of the current stretch, and `sent` is the
    // number of elements in the data.
    void ReadMembers(const Description& type, void* object) {
        DepthGuard deeper(*this);
        size_t sent = ReadListHeader(), key = 0;
        for (const Stretch& stretch : type.Stretches()) {
            // How many members of this stretch the data has. With 4 sent, a stretch of 3 from key
            // 3 on gets 1 and the other 2 are cleared below. The inner min keeps the unsigned
            // subtraction from wrapping once `key` is beyond `sent`.
            size_t count = std::min<size_t>(sent - std::min(sent, key), stretch.count);
            // A stretch without a type stands for keys that no member has. Their values must still
            // be skipped, or else the later members would read the wrong ones.
            if (!stretch.type) {
                for (size_t i = 0; i < count; ++i) Skip();
                key += stretch.count;
                continue;
            }
            char* values = static_cast<char*>(object) + stretch.offset;
            try {
                if (count > 0) Read(*stretch.type, values, count);
            } catch (const Unreadable& error) {
                // In a stretch from key 2 on, a failure at place 1 belongs to key 3. For a single
                // member the place is ignored, because it may come from a list inside that member.
                const Field* field = type.FindKey(static_cast<int>(key + (stretch.count > 1 ? place_ : 0)));
                throw Unreadable(std::string(type.Name()) + "." + std::string(field->name) + ": " +
                                 error.what());
            }
            for (; count < stretch.count; ++count) Clear(*stretch.type, values + count * stretch.type->size);
            key += stretch.count;
        }
        // Elements beyond the last key are skipped, so that the position is right for whatever
        // follows this object.
        for (; key < sent; ++key) Skip();
        // Runs once all members are set. Objects within this one have finished their own
        // ReadMembers by then, so their callbacks come first.
        AfterReading::RunCallbacks(type.TypeInfo(), object);
    }

    /// Sets a value to zero or null.
    static void Clear(const Type& type, void* value) {
        switch (type.kind) {
            case Kind::Text:
                *static_cast<Text*>(value) = nullptr;
                break;
            case Kind::String:
                static_cast<std::string*>(value)->clear();
                break;
            case Kind::Bytes:
                *static_cast<List<uint8_t>*>(value) = nullptr;
                break;
            case Kind::Record:
                // Goes down into nested records, and leaves members without a key as they are.
                for (const Field& field : type.description().Fields())
                    if (field.key >= 0) Clear(*field.type, field.In(value));
                break;
            case Kind::Ref:
                type.reference->set(value, nullptr);
                break;
            default:
                if (type.container)
                    type.container->setNull(value);
                else
                    std::memset(value, 0, type.size);
        }
    }

    /// Skips one value with everything in it.
    void Skip() {
        // For each first byte from 0xc0 on: how many bytes hold the size that follows, and how many bytes the
        // value takes that this size doesn't count.
        constexpr uint8_t kSizeDigits[] = {0, 0, 0, 0, 1, 2, 4, 1, 2, 4, 0, 0, 0, 0, 0, 0,
                                           0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 4, 2, 4, 2, 4};
        constexpr uint8_t kFixedBytes[] = {0, 0, 0, 0, 0, 0, 0, 1, 1,  1, 4, 8, 1, 2, 4, 8,
                                           1, 2, 4, 8, 2, 3, 5, 9, 17, 0, 0, 0, 0, 0, 0, 0};
        // Counts the values still to be skipped instead of calling itself, so deep nesting takes
        // no stack. For 0x92 0x01 0x02 the count goes from 1 to 3 at the list header, and the
        // three steps bring it to 0. A false count allocates nothing and ends with an error when
        // the bytes run out.
        for (uint64_t pending = 1; pending > 0; --pending) {
            uint8_t form = ReadByte();
            if (form < kShortMap || form >= kNegative) continue;
            if (form < kShortList) {
                pending += 2 * (form - kShortMap);
            } else if (form < kShortText) {
                pending += form - kShortList;
            } else if (form < kNil) {
                Take(form - kShortText);
            } else {
                uint64_t size = 0;
                for (int i = 0; i < kSizeDigits[form - kNil]; ++i) size = size << 8 | ReadByte();
                // The order of the tests relies on the maps having the highest forms here, with
                // the lists just below them. A map entry counts as two values.
                if (form >= kMap16)
                    pending += 2 * size;
                else if (form >= kList16)
                    pending += size;
                else
                    Take(size + kFixedBytes[form - kNil]);
            }
        }
    }

    // The next byte to read. It never passes end_.
    const uint8_t* at_;
    const uint8_t* end_;
    size_t room_;
    size_t place_ = 0;  // in the row of numbers that is being read
    int depth_ = 0;
};

}  // namespace

// Bytes after the first value are ignored. After an error the object can be partly filled, so it
// shouldn't be used; FromMessagePack returns only the failure then. Exceptions other than
// Unreadable pass through to the caller.
std::string ReadMessagePack(const Type& type, void* value, std::span<const uint8_t> bytes) {
    try {
        Reader(bytes).Read(type, value);
        return {};
    } catch (const Unreadable& error) {
        return error.what();
    }
}

}  // namespace talvenor
