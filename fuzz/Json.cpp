#include "engine/describe/Json.h"

#include "Anything.h"

using namespace talvenor;

/// Reads data, writes it, and reads what was written. The result has to be the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Result<Anything> read = FromJson<Anything>({reinterpret_cast<const char*>(data), size});
    if (!read) return 0;
    std::string written = ToJson(*read);
    Result<Anything> again = FromJson<Anything>(written);
    if (!again || ToJson(*again) != written) __builtin_trap();
    return 0;
}
