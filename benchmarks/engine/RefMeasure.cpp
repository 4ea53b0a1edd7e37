#include <algorithm>
#include <memory>
#include <random>
#include <vector>

#include "Measure.h"
#include "engine/core/Ref.h"

namespace talvenor::measures {
namespace {

struct Counter : Object {
    __attribute__((noinline)) void Count(int n) { sum += n; }  // like functions of other source files
    int sum = 0;
};

}  // namespace

// Measures the cost of the check in each reference: calls to objects that lie anywhere in memory, compared
// with calls through plain pointers.
MEASURE("ref", "x the time of a plain pointer") {
    std::vector<std::unique_ptr<Counter>> counters(1000);
    for (auto& counter : counters) counter = std::make_unique<Counter>();
    std::shuffle(counters.begin(), counters.end(), std::mt19937(1));
    std::vector<Counter*> pointers;
    std::vector<Ref<Counter>> refs;
    for (auto& counter : counters) {
        pointers.push_back(counter.get());
        refs.push_back(counter.get());
    }
    return Speedup(
        [&] {
            for (const Ref<Counter>& ref : refs) ref->Count(1);
        },
        [&] {
            for (Counter* pointer : pointers) pointer->Count(1);
        });
}

}  // namespace talvenor::measures
