#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace talvenor {

class Description;
struct Type;

/// Reads JSON into described values. Derived classes decide what a reference means, and what to do with JSON
/// that doesn't fit.
class JsonReader {
public:
    using Json = nlohmann::ordered_json;

    virtual ~JsonReader() = default;
    void Read(const Json& json, const Type& type, void* value);
    /// Sets the members that the JSON has; the others stay as they are.
    void ReadMembers(const Json& json, const Description& type, void* object);

protected:
    /// Called if the JSON does not fit a value. Unless this throws, reading goes on with the next value.
    virtual void OnBadValue(const std::string& reason) = 0;
    virtual void OnUnknownMember(std::string_view /*name*/) {}
    virtual void ReadReference(const Json& json, const Type& type, void* reference);

    /// Returns the place in the JSON that is being read, such as "perform.Interupts[0]".
    std::string Place() const;

private:
    /// A step on the way from the outermost value to the one being read.
    struct Step {
        const Step* outer;
        std::string_view member;  // empty: an element of a list
        size_t index;
        int depth;
    };
    /// Calls f while `Place` points to a member or list element inside the current value.
    template <class F>
    void Enter(std::string_view member, size_t index, const F& f);

    void ReadText(const Json& json, const Type& type, void* text);
    void ReadNumber(const Json& json, const Type& type, void* number);
    void ReadElements(const Json& json, const Type& type, void* list);
    void ReadGrid(const Json& json, const Type& type, void* grid);
    void ReadMap(const Json& json, const Type& type, void* map);

    const Step* at_ = nullptr;
};

}  // namespace talvenor
