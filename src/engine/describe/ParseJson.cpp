/*
 * Builds a JSON tree from the events of the library's parser. Scalars go through Add and
 * containers through Open, and both ask Next for the place to fill: the root, the member just
 * named by key, or a new list element. The stack open_ tells which container that is.
 */
#include "engine/describe/ParseJson.h"

#include <nlohmann/json.hpp>
#include <string>
#include <utility>
#include <vector>

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

/// Builds the value while it is read. The library's own builder would be slow, because it compares each
/// member with all before it.
class Builder {
public:
    Json root;

    bool null() { return Add(nullptr); }
    bool boolean(bool value) { return Add(value); }
    bool number_integer(Json::number_integer_t value) { return Add(value); }
    bool number_unsigned(Json::number_unsigned_t value) { return Add(value); }
    bool number_float(Json::number_float_t value, const std::string&) { return Add(value); }
    bool string(std::string& value) { return Add(std::move(value)); }
    bool binary(Json::binary_t& value) { return Add(std::move(value)); }

    bool start_object(size_t) { return Open(Json::object()); }
    bool key(std::string& name) {
        // Appends without looking for the name, so a repeated name gets two entries. The null is a
        // placeholder that Next hands out for the value.
        open_.back()->get_ref<Json::object_t&>().emplace_back(std::move(name), nullptr);
        return true;
    }
    bool end_object() { return Close(); }
    bool start_array(size_t) { return Open(Json::array()); }
    bool end_array() { return Close(); }

    // Being a template, this throws the error with its own type instead of a base class.
    template <class Error>
    bool parse_error(size_t, const std::string&, const Error& error) {
        throw error;
    }

private:
    bool Add(Json value) {
        Next() = std::move(value);
        return true;
    }
    /// Returns the place for the next value.
    Json& Next() {
        if (open_.empty()) return root;
        if (open_.back()->is_object()) return open_.back()->get_ref<Json::object_t&>().back().second;
        return open_.back()->emplace_back();
    }
    bool Open(Json container) {
        constexpr size_t kMaxDepth = 100;
        // 100 containers may be open at once; the 101st is refused before it gets a place.
        if (open_.size() == kMaxDepth) throw Json::other_error::create(501, "nested too deeply", nullptr);
        Json& place = Next();
        place = std::move(container);
        open_.push_back(&place);
        return true;
    }
    bool Close() {
        open_.pop_back();
        return true;
    }

    // The pointers stay valid because only the innermost container grows, and nothing in it is
    // open then.
    std::vector<Json*> open_;  // the containers that the next value lies in
};

}  // namespace

Json ParseJson(std::string_view text) {
    Builder builder;
    Json::sax_parse(text, &builder);
    return std::move(builder.root);
}

}  // namespace talvenor
