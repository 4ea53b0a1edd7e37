#include "engine/describe/MessagePack.h"

#include <bit>
#include <utility>

#include "engine/describe/Description.h"
#include "engine/describe/Raw.h"

namespace talvenor {
namespace {

// The first byte of a value says what it is. Small numbers and sizes are part of it.
enum Form : uint8_t {
    kShortMap = 0x80,
    kShortList = 0x90,
    kShortText = 0xa0,
    kNil = 0xc0,
    kFalse = 0xc2,
    kTrue = 0xc3,
    kBytes8 = 0xc4,
    kBytes16 = 0xc5,
    kBytes32 = 0xc6,
    kExtension8 = 0xc7,
    kFloat = 0xca,
    kDouble = 0xcb,
    kUInt8 = 0xcc,
    kUInt16 = 0xcd,
    kUInt32 = 0xce,
    kUInt64 = 0xcf,
    kInt8 = 0xd0,
    kInt16 = 0xd1,
    kInt32 = 0xd2,
    kInt64 = 0xd3,
    kExtensionOf4 = 0xd6,
    kExtensionOf8 = 0xd7,
    kText8 = 0xd9,
    kText16 = 0xda,
    kText32 = 0xdb,
    kList16 = 0xdc,
    kList32 = 0xdd,
    kMap16 = 0xde,
    kMap32 = 0xdf,
    kNegative = 0xe0,  // and all after it
};
constexpr uint8_t kTimestamp = 0xff;  // the kind of extension that holds a date
constexpr int kDeepest = 64;
constexpr int64_t kNanoseconds = 100;  // in a tick
constexpr DateTime kLastDate{3'155'378'975'999'999'999};

/// Writes rows of values of one type that lie side by side, so that the type is looked at once for all of
/// them.
class Writer {
public:
    std::span<const uint8_t> Bytes() const { return {begin_, at_}; }

    /// What most members are is written in place, without a call.
    [[gnu::always_inline]] void Write(const Type& type, const void* values, size_t count = 1) {
        switch (type.kind) {
            case Kind::Int32:
                return Numbers<int32_t>(values, count,
                                        [](uint8_t* to, int32_t n) { return PutInteger(to, n); });
            case Kind::Float:
                return Numbers<uint32_t>(values, count,
                                         [](uint8_t* to, uint32_t bits) { return Put(to, kFloat, bits); });
            case Kind::Text:
                return Each(type, values, count, [&](const void* value) {
                    auto& text = *static_cast<const Text*>(value);
                    text.IsNull() ? PutNil() : PutText(text);
                });
            case Kind::List:
                return Each(type, values, count, [&](const void* value) {
                    type.container->isNull(value) ? PutNil() : PutElements(type, value);
                });
            default:
                return WriteOther(type, values, count);
        }
    }

private:
    void WriteOther(const Type& type, const void* values, size_t count) {
        const Type::Container* container = type.container;
        switch (type.kind) {
            case Kind::Bool:
                return Numbers<uint8_t>(values, count, [](uint8_t* to, uint8_t value) {
                    *to = value ? kTrue : kFalse;
                    return to + 1;
                });
            case Kind::Double:
                return Numbers<uint64_t>(values, count,
                                         [](uint8_t* to, uint64_t bits) { return Put(to, kDouble, bits); });
            case Kind::String:
                return Each(type, values, count,
                            [&](const void* value) { PutText(*static_cast<const std::string*>(value)); });
            case Kind::Bytes:
                return Each(type, values, count,
                            [&](const void* value) { PutBytes(*static_cast<const List<uint8_t>*>(value)); });
            case Kind::DateTime:
                return Each(type, values, count,
                            [&](const void* value) { PutDate(*static_cast<const DateTime*>(value)); });
            case Kind::Vector2:
            case Kind::Vector3:
            case Kind::Quaternion:
            case Kind::Color:
                return Each(type, values, count,
                            [&](const void* value) { PutElements(*AsList(type), value); });
            case Kind::Vector2Int:
                return Each(type, values, count, [&](const void* value) {
                    PutHeader(2, kShortList, 16, kList16);
                    Numbers<uint32_t>(value, 2,
                                      [](uint8_t* to, uint32_t number) { return Put(to, kInt32, number); });
                });
            case Kind::Record: {
                const Description& description = type.description();
                return Each(type, values, count, [&](const void* value) { PutMembers(description, value); });
            }
            case Kind::Shared: {
                const Description& description = type.description();
                return Each(type, values, count, [&](const void* value) {
                    const void* object = container->First(value);
                    object ? PutMembers(description, object) : PutNil();
                });
            }
            case Kind::Optional:
                return Each(type, values, count, [&](const void* value) {
                    const void* held = container->First(value);
                    held ? Write(*type.element, held) : PutNil();
                });
            case Kind::Grid:
                return Each(type, values, count, [&](const void* value) {
                    container->isNull(value) ? PutNil() : PutGrid(type, value);
                });
            case Kind::Map:
                return Each(type, values, count, [&](const void* value) {
                    container->isNull(value) ? PutNil() : PutMap(type, value);
                });
            case Kind::Ref:
                throw std::logic_error("a reference to an object can't be sent");
            default:
                WithInteger(type, [&]<class T>(T) { Numbers<T>(values, count, &PutInteger<T>); });
        }
    }

    static constexpr size_t kLongestNumber = 9;
    static constexpr size_t kLongestDate = 15;

    /// Where so many bytes can be written.
    uint8_t* Room(size_t count) {
        if (static_cast<size_t>(end_ - at_) < count) [[unlikely]]
            Grow(count);
        return at_;
    }
    [[gnu::noinline]] void Grow(size_t count) {
        size_t size = at_ - begin_, room = 2 * size + count;
        auto larger = std::make_unique_for_overwrite<uint8_t[]>(room);
        std::memcpy(larger.get(), begin_, size);
        large_ = std::move(larger);
        begin_ = large_.get();
        at_ = begin_ + size;
        end_ = begin_ + room;
    }

    template <class F>
    static void Each(const Type& type, const void* values, size_t count, const F& put) {
        for (size_t i = 0; i < count; ++i) put(static_cast<const char*>(values) + i * type.size);
    }
    /// Numbers are put one behind the other without a look at the room in between.
    template <class T, class F>
    void Numbers(const void* values, size_t count, const F& put) {
        uint8_t* to = Room(count * kLongestNumber);
        for (size_t i = 0; i < count; ++i)
            to = put(to, Load<T>(static_cast<const char*>(values) + i * sizeof(T)));
        at_ = to;
    }
    template <class U>
    static uint8_t* PutBig(uint8_t* to, U number) {
        for (size_t i = 0; i < sizeof(U); ++i)
            to[i] = static_cast<uint8_t>(number >> (8 * (sizeof(U) - 1 - i)));
        return to + sizeof(U);
    }
    template <class U>
    static uint8_t* Put(uint8_t* to, uint8_t form, U number) {
        *to = form;
        return PutBig(to + 1, number);
    }
    /// In the shortest form.
    template <class T>
    static uint8_t* PutInteger(uint8_t* to, T number) {
        *to = static_cast<uint8_t>(number);
        return number < 128 && static_cast<int64_t>(number) >= -32 ? to + 1 : PutLongInteger(to, number);
    }
    template <class T>
    static uint8_t* PutLongInteger(uint8_t* to, T number) {
        if (number >= 0) {
            auto n = static_cast<uint64_t>(number);
            if (n <= UINT8_MAX) return Put(to, kUInt8, static_cast<uint8_t>(n));
            if (n <= UINT16_MAX) return Put(to, kUInt16, static_cast<uint16_t>(n));
            if (n <= UINT32_MAX) return Put(to, kUInt32, static_cast<uint32_t>(n));
            return Put(to, kUInt64, n);
        }
        auto n = static_cast<int64_t>(number);
        if (n >= INT8_MIN) return Put(to, kInt8, static_cast<uint8_t>(n));
        if (n >= INT16_MIN) return Put(to, kInt16, static_cast<uint16_t>(n));
        if (n >= INT32_MIN) return Put(to, kInt32, static_cast<uint32_t>(n));
        return Put(to, kInt64, static_cast<uint64_t>(n));
    }

    void PutNil(size_t count = 1) {
        std::memset(Room(count), kNil, count);
        at_ += count;
    }
    /// The beginning of a list, map or text: of short ones the size is in the first byte.
    void PutHeader(size_t size, uint8_t shortForm, size_t shortSizes, uint8_t form16) {
        uint8_t* to = Room(kLongestNumber);
        *to = static_cast<uint8_t>(shortForm + size);
        if (size < shortSizes)
            at_ = to + 1;
        else
            PutLongHeader(to, size, form16);
    }
    [[gnu::noinline]] void PutLongHeader(uint8_t* to, size_t size, uint8_t form16) {
        if (size <= UINT16_MAX) {
            at_ = Put(to, form16, static_cast<uint16_t>(size));
        } else if (size <= UINT32_MAX) {
            at_ = Put(to, form16 + 1, static_cast<uint32_t>(size));
        } else {
            throw std::length_error("too much for one message");
        }
    }
    /// Texts and bytes have one more form, for sizes of 8 bits.
    void PutBody(const void* data, size_t size, uint8_t shortForm, size_t shortSizes, uint8_t form8) {
        if (size >= shortSizes && size <= UINT8_MAX)
            at_ = Put(Room(kLongestNumber), form8, static_cast<uint8_t>(size));
        else
            PutHeader(size, shortForm, shortSizes, form8 + 1);
        if (size == 0) return;
        std::memcpy(Room(size), data, size);
        at_ += size;
    }
    void PutText(const std::string& text) { PutBody(text.data(), text.size(), kShortText, 32, kText8); }
    void PutBytes(const List<uint8_t>& bytes) {
        bytes.IsNull() ? PutNil() : PutBody(bytes.data(), bytes.size(), 0, 0, kBytes8);
    }
    void PutDate(DateTime time) {
        if (time.kind == DateTime::Kind::Local) time = time.ToUtc();
        int64_t ticks = time.ticks - DateTime::kUnixEpoch;
        int64_t part = ticks % TimeSpan::kPerSecond;
        if (part < 0) part += TimeSpan::kPerSecond;
        auto seconds = static_cast<uint64_t>((ticks - part) / TimeSpan::kPerSecond);
        auto nanoseconds = static_cast<uint32_t>(part * kNanoseconds);
        uint8_t* to = Room(kLongestDate);
        if (seconds >> 34) {
            to = Put(to, kExtension8, uint8_t{12});
            to = Put(to, kTimestamp, nanoseconds);
            at_ = PutBig(to, seconds);
        } else if (nanoseconds || seconds >> 32) {
            *to = kExtensionOf8;
            at_ = Put(to + 1, kTimestamp, uint64_t{nanoseconds} << 34 | seconds);
        } else {
            *to = kExtensionOf4;
            at_ = Put(to + 1, kTimestamp, static_cast<uint32_t>(seconds));
        }
    }

    void PutMembers(const Description& type, const void* object) {
        PutHeader(type.KeyCount(), kShortList, 16, kList16);
        for (const Stretch& stretch : type.Stretches()) {
            const void* values = static_cast<const char*>(object) + stretch.offset;
            if (!stretch.type)
                PutNil(stretch.count);
            else if (stretch.whenEmpty && static_cast<const Text*>(values)->empty())
                PutText(*stretch.whenEmpty);
            else
                Write(*stretch.type, values, stretch.count);
        }
    }
    void PutElements(const Type& type, const void* list) {
        size_t count = type.container->size(list);
        PutHeader(count, kShortList, 16, kList16);
        if (count > 0) Write(*type.element, type.container->First(list), count);
    }
    void PutGrid(const Type& type, const void* grid) {
        int shape[2];
        type.container->shape(grid, shape[0], shape[1]);
        PutHeader(3, kShortList, 16, kList16);
        Numbers<int>(shape, 2, &PutInteger<int>);
        PutElements(type, grid);
    }
    void PutMap(const Type& type, const void* map) {
        size_t count = type.container->size(map);
        PutHeader(count, kShortMap, 16, kMap16);
        for (size_t i = 0; i < count; ++i) {
            Write(*type.key, type.container->keyAt(map, i));
            Write(*type.element, type.container->at(map, i));
        }
    }

    uint8_t small_[2000];
    std::unique_ptr<uint8_t[]> large_;
    uint8_t* begin_ = small_;
    uint8_t* at_ = begin_;
    uint8_t* end_ = begin_ + sizeof small_;
};

struct Unreadable : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Reads rows of values, as the writer writes them.
class Reader {
public:
    explicit Reader(std::span<const uint8_t> bytes)
        : at_(bytes.data()), end_(bytes.data() + bytes.size()), room_(bytes.size()) {}

    [[gnu::always_inline]] void Read(const Type& type, void* values, size_t count = 1) {
        switch (type.kind) {
            case Kind::Int32:
                return Numbers<int32_t>(values, count, [&] { return ReadInteger<int32_t>(); });
            case Kind::Float:
                return Numbers<float>(values, count, [&] { return static_cast<float>(ReadDecimal()); });
            case Kind::List:
                return Each(type, values, count, [&](void* value) {
                    TakeNil() ? type.container->setNull(value) : ReadList(type, value);
                });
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
                return Each(type, values, count, [&](void* value) {
                    if (TakeNil())
                        Clear(type, value);
                    else
                        ReadMembers(description, value);
                });
            }
            case Kind::Shared: {
                const Description& description = type.description();
                return Each(type, values, count, [&](void* value) {
                    if (TakeNil()) return container->setNull(value);
                    container->resize(value, 1);
                    ReadMembers(description, container->first(value));
                });
            }
            case Kind::Optional:
                return Each(type, values, count, [&](void* value) {
                    if (TakeNil()) return container->setNull(value);
                    container->resize(value, 1);
                    Read(*type.element, container->first(value));
                });
            case Kind::Grid:
                return Each(type, values, count, [&](void* value) {
                    TakeNil() ? container->setNull(value) : ReadGrid(type, value);
                });
            case Kind::Map:
                return Each(type, values, count, [&](void* value) {
                    TakeNil() ? container->setNull(value) : ReadMap(type, value);
                });
            case Kind::Ref:
                throw Unreadable("a reference to an object can't be sent");
            default:
                WithInteger(type,
                            [&]<class T>(T) { Numbers<T>(values, count, [&] { return ReadInteger<T>(); }); });
        }
    }

    struct Deeper {
        Reader& reader;
        explicit Deeper(Reader& r) : reader(r) {
            if (++reader.depth_ > kDeepest) throw Unreadable("nested too deeply");
        }
        ~Deeper() { --reader.depth_; }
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
    template <class T, class F>
    void Numbers(void* values, size_t count, const F& read) {
        for (size_t i = 0; i < count; ++i) {
            place_ = i;
            Store<T>(static_cast<char*>(values) + i * sizeof(T), read());
        }
    }

    const uint8_t* Take(size_t count) {
        if (count > static_cast<size_t>(end_ - at_)) throw Unreadable("the data ends too early");
        return std::exchange(at_, at_ + count);
    }
    uint8_t Byte() { return *Take(1); }
    bool TakeNil() {
        if (at_ == end_ || *at_ != kNil) return false;
        ++at_;
        return true;
    }
    template <class U>
    U Big() {
        const uint8_t* data = Take(sizeof(U));
        U number = 0;
        for (size_t i = 0; i < sizeof(U); ++i) number = static_cast<U>(number << 8 | data[i]);
        return number;
    }

    bool ReadBool() {
        uint8_t form = Byte();
        if (form != kFalse && form != kTrue) Fail("a truth value", form);
        return form == kTrue;
    }
    /// Calls f with a number of whatever form and type it has; false when it is none.
    template <class F>
    bool WithNumber(uint8_t form, const F& f) {
        if (form < kShortMap || form >= kNegative) return f(static_cast<int8_t>(form)), true;
        switch (form) {
            case kUInt8:
                return f(Big<uint8_t>()), true;
            case kUInt16:
                return f(Big<uint16_t>()), true;
            case kUInt32:
                return f(Big<uint32_t>()), true;
            case kUInt64:
                return f(Big<uint64_t>()), true;
            case kInt8:
                return f(static_cast<int8_t>(Big<uint8_t>())), true;
            case kInt16:
                return f(static_cast<int16_t>(Big<uint16_t>())), true;
            case kInt32:
                return f(static_cast<int32_t>(Big<uint32_t>())), true;
            case kInt64:
                return f(static_cast<int64_t>(Big<uint64_t>())), true;
            default:
                return false;
        }
    }
    template <class T>
    [[gnu::always_inline]] T ReadInteger() {
        if (at_ != end_ && *at_ < kShortMap) return static_cast<T>(*at_++);
        return ReadLongInteger<T>();
    }
    template <class T>
    [[gnu::noinline]] T ReadLongInteger() {
        T result = 0;
        uint8_t form = Byte();
        bool isWhole = WithNumber(form, [&](auto number) {
            if (!std::in_range<T>(number)) throw Unreadable("a number is out of range");
            result = static_cast<T>(number);
        });
        if (!isWhole) Fail("a whole number", form);
        return result;
    }
    double ReadDecimal() {
        uint8_t form = Byte();
        if (form == kFloat) return std::bit_cast<float>(Big<uint32_t>());
        if (form == kDouble) return std::bit_cast<double>(Big<uint64_t>());
        double result = 0;
        if (!WithNumber(form, [&](auto number) { result = static_cast<double>(number); }))
            Fail("a number", form);
        return result;
    }

    /// The size of what begins here: 8, 16 or 32 bits by the place of the form after the first one.
    size_t ReadSize(int place) {
        return place == 0 ? Big<uint8_t>() : place == 1 ? Big<uint16_t>() : Big<uint32_t>();
    }
    std::string_view ReadText() {
        uint8_t form = Byte();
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
            size_t size = ReadSize(Byte() - kBytes8);
            const uint8_t* data = Take(size);
            bytes = List<uint8_t>(data, data + size);
        } else {
            std::string_view text = ReadText();
            bytes = List<uint8_t>(text.begin(), text.end());
        }
    }

    DateTime ReadDate() {
        uint8_t form = Byte();
        size_t size = form == kExtensionOf4   ? 4
                      : form == kExtensionOf8 ? 8
                      : form == kExtension8   ? Big<uint8_t>()
                                              : 0;
        if (size == 0 || Byte() != kTimestamp) Fail("a date", form);
        int64_t seconds = 0;
        uint32_t nanoseconds = 0;
        if (size == 4) {
            seconds = Big<uint32_t>();
        } else if (size == 8) {
            auto both = Big<uint64_t>();
            nanoseconds = static_cast<uint32_t>(both >> 34);
            seconds = static_cast<int64_t>(both & ((uint64_t{1} << 34) - 1));
        } else if (size == 12) {
            nanoseconds = Big<uint32_t>();
            seconds = static_cast<int64_t>(Big<uint64_t>());
        } else {
            Fail("a date", form);
        }
        constexpr int64_t kFirst = -DateTime::kUnixEpoch / TimeSpan::kPerSecond;
        constexpr int64_t kLast = (kLastDate.ticks - DateTime::kUnixEpoch) / TimeSpan::kPerSecond;
        if (seconds < kFirst || seconds > kLast || nanoseconds >= 1'000'000'000)
            throw Unreadable("a date is out of range");
        return DateTime::FromUnixSeconds(seconds) + TimeSpan{nanoseconds / kNanoseconds};
    }

    size_t ReadListHeader() {
        uint8_t form = Byte();
        if (form >= kShortList && form < kShortText) return form - kShortList;
        if (form != kList16 && form != kList32) Fail("a list", form);
        return ReadSize(form - kList16 + 1);
    }
    size_t ReadMapHeader() {
        uint8_t form = Byte();
        if (form >= kShortMap && form < kShortList) return form - kShortMap;
        if (form != kMap16 && form != kMap32) Fail("a map", form);
        return ReadSize(form - kMap16 + 1);
    }
    /// Whoever announces elements has to have a byte for each of them: all lists together never get more room
    /// than there is data.
    size_t Announced(size_t values) {
        if (values > room_) throw Unreadable("the data ends too early");
        room_ -= values;
        return values;
    }

    void ReadElements(const Type& type, void* list, size_t count) {
        Deeper deeper(*this);
        if (count > 0) Read(*type.element, type.container->first(list), count);
    }
    void ReadList(const Type& type, void* list) {
        size_t count = Announced(ReadListHeader());
        if (!type.container->resize(list, count)) throw Unreadable("a list of another length");
        ReadElements(type, list, count);
    }
    void ReadGrid(const Type& type, void* grid) {
        if (ReadListHeader() != 3) throw Unreadable("Invalid T[,] format");
        auto rows = ReadInteger<int32_t>(), columns = ReadInteger<int32_t>();
        size_t count = Announced(ReadListHeader());
        if (rows < 0 || columns < 0 || uint64_t(rows) * uint64_t(columns) != count)
            throw Unreadable("a grid with missing cells");
        type.container->reshape(grid, rows, columns);
        ReadElements(type, grid, count);
    }
    void ReadMap(const Type& type, void* map) {
        Deeper deeper(*this);
        size_t count = ReadMapHeader();
        Announced(2 * count);
        type.container->resize(map, count);
        for (size_t i = 0; i < count; ++i) {
            int64_t number = 0;
            Text text;
            void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
            Read(*type.key, key);
            Read(*type.element, type.container->valueOf(map, key));
        }
    }
    /// Missing numbers are zero, further ones are skipped.
    void ReadVector(const Type& list, void* vector) {
        size_t count = ReadListHeader(), wanted = list.container->size(vector);
        Clear(list, vector);
        Read(*list.element, vector, std::min(count, wanted));
        for (; count > wanted; --count) Skip();
    }

    void ReadMembers(const Description& type, void* object) {
        Deeper deeper(*this);
        size_t sent = ReadListHeader(), key = 0;
        for (const Stretch& stretch : type.Stretches()) {
            size_t count = std::min<size_t>(sent - std::min(sent, key), stretch.count);
            if (!stretch.type) {
                for (size_t i = 0; i < count; ++i) Skip();
                key += stretch.count;
                continue;
            }
            char* values = static_cast<char*>(object) + stretch.offset;
            try {
                if (count > 0) Read(*stretch.type, values, count);
            } catch (const Unreadable& error) {
                const Field* field = type.FindKey(static_cast<int>(key + (stretch.count > 1 ? place_ : 0)));
                throw Unreadable(std::string(type.Name()) + "." + std::string(field->name) + ": " +
                                 error.what());
            }
            for (; count < stretch.count; ++count) Clear(*stretch.type, values + count * stretch.type->size);
            key += stretch.count;
        }
        for (; key < sent; ++key) Skip();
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

    /// Passes over one value with all that is in it.
    void Skip() {
        // What follows a first byte from 0xc0 on: the digits of a size, then so many bytes beside those
        // counted.
        constexpr uint8_t kSizeDigits[] = {0, 0, 0, 0, 1, 2, 4, 1, 2, 4, 0, 0, 0, 0, 0, 0,
                                           0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 4, 2, 4, 2, 4};
        constexpr uint8_t kFixedBytes[] = {0, 0, 0, 0, 0, 0, 0, 1, 1,  1, 4, 8, 1, 2, 4, 8,
                                           1, 2, 4, 8, 2, 3, 5, 9, 17, 0, 0, 0, 0, 0, 0, 0};
        for (uint64_t pending = 1; pending > 0; --pending) {
            uint8_t form = Byte();
            if (form < kShortMap || form >= kNegative) continue;
            if (form < kShortList) {
                pending += 2 * (form - kShortMap);
            } else if (form < kShortText) {
                pending += form - kShortList;
            } else if (form < kNil) {
                Take(form - kShortText);
            } else {
                uint64_t size = 0;
                for (int i = 0; i < kSizeDigits[form - kNil]; ++i) size = size << 8 | Byte();
                if (form >= kMap16)
                    pending += 2 * size;
                else if (form >= kList16)
                    pending += size;
                else
                    Take(size + kFixedBytes[form - kNil]);
            }
        }
    }

    const uint8_t* at_;
    const uint8_t* end_;
    size_t room_;
    size_t place_ = 0;  // in the row of numbers that is being read
    int depth_ = 0;
};

}  // namespace

void WriteMessagePack(const Type& type, const void* value, std::vector<uint8_t>& bytes) {
    Writer writer;
    writer.Write(type, value);
    bytes.insert(bytes.end(), writer.Bytes().begin(), writer.Bytes().end());
}

std::string ReadMessagePack(const Type& type, void* value, std::span<const uint8_t> bytes) {
    try {
        Reader(bytes).Read(type, value);
        return {};
    } catch (const Unreadable& error) {
        return error.what();
    }
}

}  // namespace talvenor
