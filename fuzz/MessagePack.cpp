#include "engine/describe/MessagePack.h"

#include "Anything.h"
#include "engine/describe/Json.h"

using namespace talvenor;

/// Reads data, writes it, and reads what was written. The result has to be the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Result<Anything> read = FromMessagePack<Anything>({data, size});
    if (!read) return 0;
    std::vector<uint8_t> written = ToMessagePack(*read);
    Result<Anything> again = FromMessagePack<Anything>(written);
    if (!again || ToMessagePack(*again) != written) __builtin_trap();
    ToJson(*read);
    return 0;
}
