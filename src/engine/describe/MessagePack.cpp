#include "engine/describe/MessagePack.h"

#include <bit>
#include <utility>

#include "engine/describe/Description.h"
#include "engine/describe/Raw.h"

namespace talvenor {
namespace {

// The first byte of a value says what it is. Small numbers and sizes are part of it.
enum Form : uint8_t {
    kNil = 0xc0,
    kFalse = 0xc2,
    kTrue = 0xc3,
    kExtension = 0xc7,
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
    kExtension4 = 0xd6,
    kExtension8 = 0xd7,
};
constexpr uint8_t kTimestamp = 0xff;  // the kind of extension that holds a date
constexpr int kDeepest = 64;
constexpr int64_t kNanoseconds = 100;  // in a tick
constexpr DateTime kLastDate{3'155'378'975'999'999'999};

class Writer {
public:
    std::span<const uint8_t> Bytes() const { return {begin_, at_}; }

    void Write(const Type& type, const void* value) {
        const Type::Container* container = type.container;
        switch (type.kind) {
            case Kind::Int32:
                return PutWhole(Load<int32_t>(value));
            case Kind::Bool:
                return Put(Load<bool>(value) ? kTrue : kFalse);
            case Kind::Float:
                return PutNumber(kFloat, Load<uint32_t>(value));
            case Kind::Double:
                return PutNumber(kDouble, Load<uint64_t>(value));
            case Kind::Text:
                return static_cast<const Text*>(value)->IsNull() ? Put(kNil)
                                                                 : PutText(*static_cast<const Text*>(value));
            case Kind::String:
                return PutText(*static_cast<const std::string*>(value));
            case Kind::Bytes:
                return PutBytes(*static_cast<const List<uint8_t>*>(value));
            case Kind::DateTime:
                return PutDate(*static_cast<const DateTime*>(value));
            case Kind::Vector2:
            case Kind::Vector3:
            case Kind::Quaternion:
            case Kind::Color:
                return PutElements(*AsList(type), value);
            case Kind::Vector2Int:
                PutArrayHeader(2);
                PutNumber(kInt32, static_cast<uint32_t>(static_cast<const Vector2Int*>(value)->x));
                PutNumber(kInt32, static_cast<uint32_t>(static_cast<const Vector2Int*>(value)->y));
                return;
            case Kind::Record:
                return PutMembers(type.description(), value);
            case Kind::Shared:
                if (container->isNull(value)) return Put(kNil);
                return PutMembers(type.description(), container->at(value, 0));
            case Kind::Optional:
                if (container->isNull(value)) return Put(kNil);
                return Write(*type.element, container->at(value, 0));
            case Kind::List:
                if (container->isNull(value)) return Put(kNil);
                return PutElements(type, value);
            case Kind::Grid: {
                if (container->isNull(value)) return Put(kNil);
                int rows = 0, columns = 0;
                container->shape(value, rows, columns);
                PutArrayHeader(3);
                PutWhole(rows);
                PutWhole(columns);
                return PutElements(type, value);
            }
            case Kind::Map: {
                if (container->isNull(value)) return Put(kNil);
                size_t count = container->size(value);
                PutHeader(count, 0x80, 16, 0xde);
                for (size_t i = 0; i < count; ++i) {
                    Write(*type.key, container->keyAt(value, i));
                    Write(*type.element, container->at(value, i));
                }
                return;
            }
            case Kind::Ref:
                throw std::logic_error("a reference to an object can't be sent");
            default:
                WithInteger(type, [&](auto zero) { PutWhole(Load<decltype(zero)>(value)); });
        }
    }

private:
    uint8_t* Room(size_t count) {
        if (static_cast<size_t>(end_ - at_) < count) [[unlikely]]
            Grow(count);
        return std::exchange(at_, at_ + count);
    }
    __attribute__((noinline)) void Grow(size_t count) {
        size_t size = at_ - begin_, room = std::max(2 * size, size + count);
        auto larger = std::make_unique_for_overwrite<uint8_t[]>(room);
        std::memcpy(larger.get(), begin_, size);
        large_ = std::move(larger);
        begin_ = large_.get();
        at_ = begin_ + size;
        end_ = begin_ + room;
    }
    void Put(uint8_t byte) { *Room(1) = byte; }
    template <class U>
    static void StoreBig(uint8_t* to, U number) {
        for (size_t i = 0; i < sizeof(U); ++i)
            to[i] = static_cast<uint8_t>(number >> (8 * (sizeof(U) - 1 - i)));
    }
    template <class U>
    void PutNumber(uint8_t form, U number) {
        uint8_t* to = Room(1 + sizeof(U));
        *to = form;
        StoreBig(to + 1, number);
    }

    /// In the shortest form.
    template <class T>
    void PutWhole(T number) {
        if (number >= 0) {
            if (number < 128) return Put(static_cast<uint8_t>(number));
            auto n = static_cast<uint64_t>(number);
            if (n <= UINT8_MAX) return PutNumber(kUInt8, static_cast<uint8_t>(n));
            if (n <= UINT16_MAX) return PutNumber(kUInt16, static_cast<uint16_t>(n));
            if (n <= UINT32_MAX) return PutNumber(kUInt32, static_cast<uint32_t>(n));
            return PutNumber(kUInt64, n);
        }
        auto n = static_cast<int64_t>(number);
        if (n >= -32) return Put(static_cast<uint8_t>(n));
        if (n >= INT8_MIN) return PutNumber(kInt8, static_cast<uint8_t>(n));
        if (n >= INT16_MIN) return PutNumber(kInt16, static_cast<uint16_t>(n));
        if (n >= INT32_MIN) return PutNumber(kInt32, static_cast<uint32_t>(n));
        PutNumber(kInt64, static_cast<uint64_t>(n));
    }

    /// The beginning of a list, map or text: short ones have their size in the first byte.
    void PutHeader(size_t size, uint8_t shortForm, size_t shortSizes, uint8_t form16) {
        if (size < shortSizes) return Put(static_cast<uint8_t>(shortForm + size));
        if (size <= UINT16_MAX) return PutNumber(form16, static_cast<uint16_t>(size));
        PutNumber(static_cast<uint8_t>(form16 + 1), Size32(size));
    }
    void PutArrayHeader(size_t count) { PutHeader(count, 0x90, 16, 0xdc); }
    static uint32_t Size32(size_t size) {
        if (size > UINT32_MAX) throw std::length_error("too much for one message");
        return static_cast<uint32_t>(size);
    }

    void PutText(const std::string& text) {
        if (text.size() >= 32 && text.size() <= UINT8_MAX)
            PutNumber(0xd9, static_cast<uint8_t>(text.size()));
        else
            PutHeader(text.size(), 0xa0, 32, 0xda);
        std::memcpy(Room(text.size()), text.data(), text.size());
    }
    void PutBytes(const List<uint8_t>& bytes) {
        if (bytes.IsNull()) return Put(kNil);
        if (bytes.size() <= UINT8_MAX)
            PutNumber(0xc4, static_cast<uint8_t>(bytes.size()));
        else
            PutHeader(bytes.size(), 0, 0, 0xc5);
        std::copy(bytes.begin(), bytes.end(), Room(bytes.size()));
    }
    void PutDate(DateTime time) {
        if (time.kind == DateTime::Kind::Local) time = time.ToUtc();
        int64_t ticks = time.ticks - DateTime::kUnixEpoch;
        int64_t part = ticks % TimeSpan::kPerSecond;
        if (part < 0) part += TimeSpan::kPerSecond;
        auto seconds = static_cast<uint64_t>((ticks - part) / TimeSpan::kPerSecond);
        auto nanoseconds = static_cast<uint32_t>(part * kNanoseconds);
        if (seconds >> 34) {
            PutNumber(kExtension, uint8_t{12});
            PutNumber(kTimestamp, nanoseconds);
            StoreBig(Room(8), seconds);
        } else if (nanoseconds || seconds >> 32) {
            Put(kExtension8);
            PutNumber(kTimestamp, uint64_t{nanoseconds} << 34 | seconds);
        } else {
            Put(kExtension4);
            PutNumber(kTimestamp, static_cast<uint32_t>(seconds));
        }
    }

    void PutMembers(const Description& type, const void* object) {
        PutArrayHeader(type.ByKey().size());
        for (const Field* field : type.ByKey()) {
            if (field)
                Write(*field->type, field->Written(object));
            else
                Put(kNil);
        }
    }
    void PutElements(const Type& type, const void* list) {
        size_t count = type.container->size(list);
        PutArrayHeader(count);
        if (count == 0) return;
        auto* element = static_cast<const char*>(type.container->at(list, 0));
        for (; count > 0; --count, element += type.container->stride) Write(*type.element, element);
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

class Reader {
public:
    explicit Reader(std::span<const uint8_t> bytes)
        : at_(bytes.data()), end_(bytes.data() + bytes.size()), room_(bytes.size()) {}

    void Read(const Type& type, void* value) {
        const Type::Container* container = type.container;
        if (container && TakeNil()) {
            container->setNull(value);
            return;
        }
        switch (type.kind) {
            case Kind::Bool:
                if (uint8_t form = Byte(); form == 0xc2 || form == 0xc3)
                    Store(value, form == 0xc3);
                else
                    Fail("a truth value", form);
                break;
            case Kind::Float:
                Store(value, static_cast<float>(ReadDecimal()));
                break;
            case Kind::Double:
                Store(value, ReadDecimal());
                break;
            case Kind::Text:
                if (TakeNil())
                    *static_cast<Text*>(value) = nullptr;
                else
                    *static_cast<Text*>(value) = ReadText();
                break;
            case Kind::String:
                *static_cast<std::string*>(value) = TakeNil() ? std::string_view() : ReadText();
                break;
            case Kind::Bytes: {
                auto& list = *static_cast<List<uint8_t>*>(value);
                if (TakeNil()) {
                    list = nullptr;
                } else {
                    std::span<const uint8_t> bytes = ReadBytes();
                    list = List<uint8_t>(bytes.begin(), bytes.end());
                }
                break;
            }
            case Kind::DateTime:
                *static_cast<DateTime*>(value) = ReadDate();
                break;
            case Kind::Vector2:
            case Kind::Vector3:
            case Kind::Quaternion:
            case Kind::Color: {
                auto* floats = static_cast<float*>(value);
                ReadArray(type.size / sizeof(float),
                          [&](size_t i) { floats[i] = static_cast<float>(ReadDecimal()); });
                break;
            }
            case Kind::Vector2Int: {
                auto* cell = static_cast<Vector2Int*>(value);
                ReadArray(2, [&](size_t i) { (i == 0 ? cell->x : cell->y) = ReadWhole<int32_t>(); });
                break;
            }
            case Kind::Record:
                ReadMembers(type.description(), value);
                break;
            case Kind::Shared:
                container->resize(value, 1);
                ReadMembers(type.description(), container->at(value, 0));
                break;
            case Kind::Optional:
                container->resize(value, 1);
                Read(*type.element, container->at(value, 0));
                break;
            case Kind::List: {
                size_t count = ReadCount(1);
                if (!container->resize(value, count)) throw Unreadable("a list of another length");
                ReadElements(type, value, count);
                break;
            }
            case Kind::Grid: {
                if (ReadArrayHeader() != 3) throw Unreadable("Invalid T[,] format");
                auto rows = ReadWhole<int32_t>(), columns = ReadWhole<int32_t>();
                size_t count = ReadCount(1);
                if (rows < 0 || columns < 0 || uint64_t(rows) * uint64_t(columns) != count)
                    throw Unreadable("a grid with missing cells");
                container->reshape(value, rows, columns);
                ReadElements(type, value, count);
                break;
            }
            case Kind::Map: {
                size_t count = ReadCount(2);
                Deeper deeper(*this);
                container->resize(value, count);
                for (; count > 0; --count) {
                    int64_t number = 0;
                    Text text;
                    void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
                    Read(*type.key, key);
                    Read(*type.element, container->valueOf(value, key));
                }
                break;
            }
            case Kind::Ref:
                throw Unreadable("a reference to an object can't be sent");
            default:
                WithInteger(type, [&](auto zero) { Store(value, ReadWhole<decltype(zero)>()); });
        }
    }

private:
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

    const uint8_t* Take(size_t count) {
        if (count > static_cast<size_t>(end_ - at_)) throw Unreadable("the data ends too early");
        return std::exchange(at_, at_ + count);
    }
    uint8_t Byte() { return *Take(1); }
    bool TakeNil() {
        if (at_ == end_ || *at_ != 0xc0) return false;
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

    /// Calls f with a number of whatever form and type it has; false when it is none.
    template <class F>
    bool WithWhole(uint8_t form, F&& f) {
        if (form < 0x80 || form >= 0xe0) return f(static_cast<int8_t>(form)), true;
        switch (form) {
            case 0xcc:
                return f(Big<uint8_t>()), true;
            case 0xcd:
                return f(Big<uint16_t>()), true;
            case 0xce:
                return f(Big<uint32_t>()), true;
            case 0xcf:
                return f(Big<uint64_t>()), true;
            case 0xd0:
                return f(static_cast<int8_t>(Big<uint8_t>())), true;
            case 0xd1:
                return f(static_cast<int16_t>(Big<uint16_t>())), true;
            case 0xd2:
                return f(static_cast<int32_t>(Big<uint32_t>())), true;
            case 0xd3:
                return f(static_cast<int64_t>(Big<uint64_t>())), true;
            default:
                return false;
        }
    }
    template <class T>
    T ReadWhole() {
        T result = 0;
        uint8_t form = Byte();
        bool whole = WithWhole(form, [&](auto number) {
            if (!std::in_range<T>(number)) throw Unreadable("a number is out of range");
            result = static_cast<T>(number);
        });
        if (!whole) Fail("a whole number", form);
        return result;
    }
    double ReadDecimal() {
        uint8_t form = Byte();
        if (form == 0xca) return std::bit_cast<float>(Big<uint32_t>());
        if (form == 0xcb) return std::bit_cast<double>(Big<uint64_t>());
        double result = 0;
        if (!WithWhole(form, [&](auto number) { result = static_cast<double>(number); }))
            Fail("a number", form);
        return result;
    }

    std::string_view ReadText() {
        uint8_t form = Byte();
        size_t size = 0;
        if (form >= 0xa0 && form < 0xc0)
            size = form - 0xa0;
        else if (form == 0xd9)
            size = Big<uint8_t>();
        else if (form == 0xda)
            size = Big<uint16_t>();
        else if (form == 0xdb)
            size = Big<uint32_t>();
        else
            Fail("a text", form);
        return {reinterpret_cast<const char*>(Take(size)), size};
    }
    std::span<const uint8_t> ReadBytes() {
        size_t size = 0;
        switch (at_ == end_ ? 0 : *at_) {
            case 0xc4:
                size = (++at_, Big<uint8_t>());
                break;
            case 0xc5:
                size = (++at_, Big<uint16_t>());
                break;
            case 0xc6:
                size = (++at_, Big<uint32_t>());
                break;
            default: {
                std::string_view text = ReadText();
                return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
            }
        }
        return {Take(size), size};
    }

    DateTime ReadDate() {
        uint8_t form = Byte();
        size_t size = form == 0xd6 ? 4 : form == 0xd7 ? 8 : form == 0xc7 ? Big<uint8_t>() : 0;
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

    size_t ReadArrayHeader() {
        uint8_t form = Byte();
        if (form >= 0x90 && form < 0xa0) return form - 0x90;
        if (form == 0xdc) return Big<uint16_t>();
        if (form == 0xdd) return Big<uint32_t>();
        Fail("a list", form);
    }
    size_t ReadMapHeader() {
        uint8_t form = Byte();
        if (form >= 0x80 && form < 0x90) return form - 0x80;
        if (form == 0xde) return Big<uint16_t>();
        if (form == 0xdf) return Big<uint32_t>();
        Fail("a map", form);
    }
    /// Whoever announces elements has to have a byte for each of them: all lists together never get more room
    /// than there is data.
    size_t ReadCount(size_t valuesEach) {
        size_t count = valuesEach == 2 ? ReadMapHeader() : ReadArrayHeader();
        if (count * valuesEach > room_) throw Unreadable("the data ends too early");
        room_ -= count * valuesEach;
        return count;
    }

    /// Reads the first elements of an array and skips the others.
    template <class F>
    void ReadArray(size_t wanted, F&& readOne) {
        size_t count = ReadArrayHeader();
        for (size_t i = 0; i < count; ++i) {
            if (i < wanted)
                readOne(i);
            else
                Skip();
        }
    }

    void ReadElements(const Type& type, void* list, size_t count) {
        if (count == 0) return;
        Deeper deeper(*this);
        auto* element = static_cast<char*>(type.container->at(list, 0));
        for (; count > 0; --count, element += type.container->stride) Read(*type.element, element);
    }

    void ReadMembers(const Description& type, void* object) {
        if (TakeNil()) {
            Clear(type.AsType(), object);
            return;
        }
        Deeper deeper(*this);
        size_t count = ReadArrayHeader();
        std::span<const Field* const> fields = type.ByKey();
        for (size_t key = 0; key < count; ++key) {
            const Field* field = key < fields.size() ? fields[key] : nullptr;
            if (!field) {
                Skip();
                continue;
            }
            try {
                Read(*field->type, field->In(object));
            } catch (const Unreadable& error) {
                throw Unreadable(std::string(type.Name()) + "." + std::string(field->name) + ": " +
                                 error.what());
            }
        }
        for (size_t key = count; key < fields.size(); ++key)
            if (fields[key]) Clear(*fields[key]->type, fields[key]->In(object));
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
                for (const Field* field : type.description().ByKey())
                    if (field) Clear(*field->type, field->In(value));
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
        constexpr uint8_t kBytes[] = {0, 0, 0, 0, 0, 0, 0, 1, 1,  1, 4, 8, 1, 2, 4, 8,
                                      1, 2, 4, 8, 2, 3, 5, 9, 17, 0, 0, 0, 0, 0, 0, 0};
        for (uint64_t pending = 1; pending > 0; --pending) {
            uint8_t form = Byte();
            if (form < 0x80 || form >= 0xe0) continue;
            if (form < 0x90) {
                pending += 2 * (form - 0x80);
            } else if (form < 0xa0) {
                pending += form - 0x90;
            } else if (form < 0xc0) {
                Take(form - 0xa0);
            } else {
                uint64_t size = 0;
                for (int i = 0; i < kSizeDigits[form - 0xc0]; ++i) size = size << 8 | Byte();
                if (form >= 0xde)
                    pending += 2 * size;
                else if (form >= 0xdc)
                    pending += size;
                else
                    Take(size + kBytes[form - 0xc0]);
            }
        }
    }

    const uint8_t* at_;
    const uint8_t* end_;
    size_t room_;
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
