#include "engine/core/Guard.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Object.h"

namespace talvenor {
namespace {

std::vector<std::unique_ptr<Object>>& PendingDeletes() {
    static auto* graveyard = new std::vector<std::unique_ptr<Object>>;
    return *graveyard;
}

}  // namespace

std::string ReadableName(const char* typeName) {
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(typeName, nullptr, nullptr, &status),
                                                     &std::free);
    std::string name = status == 0 ? text.get() : typeName;
    for (size_t at; (at = name.find("talvenor::")) != name.npos;) name.erase(at, 10);
    return name;
}

void ReportFailure(std::string_view where) noexcept {
    try {
        std::string reason;
        try {
            throw;
        } catch (const std::exception& error) {
            reason = error.what();
        } catch (...) {
            reason = "unknown failure";
        }
        std::string line = ReadableName(std::string(where).c_str()) + ": " + reason;
        static std::unordered_map<std::string, int> seen;
        int times = ++seen[line];
        if ((times & (times - 1)) == 0)  // only the 1st, 2nd, 4th, 8th... time, to keep the log short
            LogError("{}{}", line, times > 1 ? " (" + std::to_string(times) + " times)" : "");
    } catch (...) {  // out of memory while reporting, so nothing more can be done
    }
}

void DeleteLater(std::unique_ptr<Object> object) {
    object->EndLife();
    PendingDeletes().push_back(std::move(object));
}

void DeletePending() noexcept {
    while (!PendingDeletes().empty()) {  // a destructor may add more objects
        auto dead = std::move(PendingDeletes());
        PendingDeletes().clear();
        dead.clear();
    }
}

void ThrowEmptyRef(const std::type_info& type) {
    throw std::runtime_error("used an empty reference to " + ReadableName(type.name()));
}

}  // namespace talvenor
