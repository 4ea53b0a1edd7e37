#include "engine/describe/MessagePack.h"

#include "Anything.h"
#include "engine/describe/Json.h"

using namespace talvenor;

/// What can be read at all is written again in the one form that we write, which reads as the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Result<Anything> read = FromMessagePack<Anything>({data, size});
    if (!read) return 0;
    std::vector<uint8_t> written = ToMessagePack(*read);
    Result<Anything> again = FromMessagePack<Anything>(written);
    if (!again || ToMessagePack(*again) != written) __builtin_trap();
    ToJson(*read);
    return 0;
}
