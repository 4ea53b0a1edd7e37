#include "Measure.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <new>
#include <vector>

namespace talvenor::measures {
namespace {

struct Measure {
    const char* name;
    double (*run)();
    const char* unit;
    double most;
};

std::vector<Measure>& All() {
    static std::vector<Measure> all;
    return all;
}

double secondsAMeasure = 2;
std::atomic<long> allocations = 0;

using Work = std::function<void()>;

double Time(const Work& work, long times) {
    auto start = std::chrono::steady_clock::now();
    for (long i = 0; i < times; ++i) work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Returns how many calls to time together, so that the cost and the resolution of the clock don't matter.
long CallsATurn(const Work& work) {
    long calls = 1;
    while (calls < 1L << 30 && Time(work, calls) < 0.001) calls *= 2;
    return calls;
}

double Median(std::vector<double>& values) {
    auto middle = values.begin() + values.size() / 2;
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

// Returns the median of the results of `turn`, which is called until the time for a measure is over, and at
// least three times.
double MedianOfTurns(const std::function<double()>& turn) {
    std::vector<double> results;
    double spent = 0;
    while (results.size() < 3 || spent < secondsAMeasure)
        spent += Time([&] { results.push_back(turn()); }, 1);
    return Median(results);
}

}  // namespace

bool Register(const char* name, double (*measure)(), const char* unit, double most) {
    All().push_back({name, measure, unit, most});
    return true;
}

double Speedup(const Work& baseline, const Work& candidate) {
    long baselineCalls = CallsATurn(baseline), candidateCalls = CallsATurn(candidate);
    return MedianOfTurns([&] {
        double slow = Time(baseline, baselineCalls) / baselineCalls;
        return slow / (Time(candidate, candidateCalls) / candidateCalls);
    });
}

double TimeOf(const Work& work) {
    long calls = CallsATurn(work);
    return MedianOfTurns([&] { return Time(work, calls) / calls; });
}

double AllocationsOf(const Work& work) {
    work();
    long before = allocations;
    work();
    return allocations - before;
}

}  // namespace talvenor::measures

void* operator new(std::size_t size) {
    talvenor::measures::allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

static bool Print(const talvenor::measures::Measure& measure) {
    try {
        const double value = measure.run();
        std::printf("%s %.4g %s\n", measure.name, value, measure.unit);
        std::fflush(stdout);
        if (value <= measure.most) return true;
        std::fprintf(stderr, "%s may be %g at most\n", measure.name, measure.most);
        return false;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s failed: %s\n", measure.name, error.what());
        return false;
    }
}

int main(int argc, char** argv) {
    using namespace talvenor::measures;
    const char* wanted = "";
    for (int i = 1; i < argc; ++i) {
        if (std::strcmp(argv[i], "--quick") == 0)
            secondsAMeasure = 0.1;
        else
            wanted = argv[i];
    }
    std::sort(All().begin(), All().end(),
              [](const Measure& a, const Measure& b) { return std::strcmp(a.name, b.name) < 0; });
    int run = 0, failed = 0;
    for (const Measure& measure : All()) {
        if (!std::strstr(measure.name, wanted)) continue;
        ++run;
        // Runs in a separate process, so that no measure uses what another one has loaded, or ends if that
        // one crashes.
        if (pid_t child = fork(); child == 0) {
            _exit(Print(measure) ? 0 : 1);
        } else {
            int status = -1;
            waitpid(child, &status, 0);
            if (WIFSIGNALED(status)) std::fprintf(stderr, "%s crashed\n", measure.name);
            failed += status != 0;
        }
    }
    if (run == 0) std::fprintf(stderr, "No measure has \"%s\" in its name.\n", wanted);
    return run == 0 || failed > 0;
}
