#include "engine/draw/HugePages.h"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

namespace talvenor {

void UseHugePages() {
#ifdef __GLIBC__
    constexpr int kReserve = 512 << 20, kLargestBlock = 32 << 20;  // bytes; what isn't used takes no memory
    mallopt(M_TOP_PAD, kReserve);
    mallopt(M_TRIM_THRESHOLD, kReserve + kLargestBlock);
    mallopt(M_MMAP_THRESHOLD, kLargestBlock);  // or else large blocks would lie outside the reserve
    void* const start = sbrk(0);
    // A large block makes malloc get the reserve. Without "volatile", the compiler would leave it out.
    void* volatile block = std::malloc(kLargestBlock / 2);
    std::free(block);
    madvise(start, static_cast<char*>(sbrk(0)) - static_cast<char*>(start), MADV_HUGEPAGE);
    mallopt(M_TOP_PAD, 1 << 20);  // beyond the reserve, memory grows in small steps
#endif
}

}  // namespace talvenor
