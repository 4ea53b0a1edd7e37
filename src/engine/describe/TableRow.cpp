/*
 * Fills an object from text cells, pairing the fields of its description with the cells by
 * position. ReadCell chooses a parser by the kind of the field, and Put stores the result only if
 * there is one. The first failure ends the row, and fields filled before it keep their new values.
 */
#include "engine/describe/TableRow.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <string>

#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/values/DateTime.h"

namespace talvenor {
namespace {

std::string ReadText(std::string_view cell) {
    std::string text;
    for (size_t mark; (mark = cell.find("\\n")) != cell.npos; cell.remove_prefix(mark + 2)) {
        text += cell.substr(0, mark);
        text += '\n';
    }
    // Pairs are replaced before the outer quotes go: "say ""hi""" becomes "say "hi"" and then say
    // "hi". Only the part after the last break is treated this way.
    std::string last = ReplaceAll(cell, "\"\"", "\"");
    std::string_view plain = last;
    if (plain.starts_with('"')) plain.remove_prefix(1);
    if (plain.ends_with('"')) plain.remove_suffix(1);
    return text += plain;
}

std::optional<int64_t> ReadMember(const EnumNames& names, std::string_view cell) {
    // As unsigned numbers, negative values come after all others, so of -1, 0 and 2 the lowest is
    // 0.
    auto value = [](const EnumNames::Entry& entry) { return static_cast<uint64_t>(entry.value); };
    if (cell.empty()) return std::ranges::min_element(names.entries, {}, value)->value;
    size_t first = cell.find_first_not_of(' ');
    // A cell of spaces alone is an error, unlike an empty one.
    if (first == cell.npos) return std::nullopt;
    return names.ValueOfIgnoreCase(cell.substr(first, cell.find_last_not_of(' ') - first + 1));
}

// T must be the exact type of the field, because the address is cast to it unchecked.
template <class T>
bool Put(const std::optional<T>& value, void* field) {
    if (value) *static_cast<T*>(field) = *value;
    return value.has_value();
}

bool ReadCell(std::string_view cell, const Type& type, void* field) {
    switch (type.kind) {
        case Kind::Int16:
            return Put(Parse<int16_t>(cell), field);
        case Kind::Int32:
            return Put(cell.empty() ? 0 : Parse<int32_t>(cell), field);
        case Kind::Int64:
            return Put(Parse<int64_t>(cell), field);
        case Kind::Float:
            return Put(Parse<float>(cell), field);
        case Kind::Double:
            return Put(Parse<double>(cell), field);
        case Kind::Bool:
            return Put(cell == "0" ? false : cell == "1" ? true : Parse<bool>(cell), field);
        case Kind::String:
            return *static_cast<std::string*>(field) = ReadText(cell), true;
        case Kind::DateTime:
            return Put(DateTime::Parse(cell, "yyyy-MM-dd HH:mm:ss,fff"), field);
        case Kind::Enum: {
            auto member = type.names ? ReadMember(type.names(), cell) : std::nullopt;
            if (member) std::memcpy(field, &*member, type.size);  // little-endian: the lowest bytes are first
            return member.has_value();
        }
        default:
            return false;
    }
}

}  // namespace

const Field* ReadRow(const Description& record, std::span<const std::string_view> cells, void* object) {
    std::span<const Field> fields = record.Fields();
    // The count is checked before the cell is read. Cells beyond the last field are ignored.
    for (size_t i = 0; i < fields.size(); ++i)
        if (i == cells.size() || !ReadCell(cells[i], *fields[i].type, fields[i].In(object)))
            return &fields[i];
    return nullptr;
}

}  // namespace talvenor
