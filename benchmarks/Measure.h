#pragma once

#include <cmath>
#include <functional>

/// Defines a measure: a function that returns one value. ./bench prints it as "name value unit".
///
///     MEASURE("codec-write", "x msgpack-cxx") {
///         Team team = SomeTeam();
///         return Speedup([&] { Keep(PlainWrite(team)); }, [&] { Keep(Write(team)); });
///     }
///
/// If possible, return a ratio of two things that are timed in turns, because a busy machine slows down both.
/// A third argument is the highest value that is allowed on any machine; above it, ./bench fails.
#define MEASURE(name, ...) MEASURE_AT_(name, __LINE__, __VA_ARGS__)
#define MEASURE_AT_(name, line, ...) MEASURE_NAMED_(name, line, __VA_ARGS__)
#define MEASURE_NAMED_(name, line, ...)                                                                  \
    static double measure##line();                                                                       \
    static const bool measured##line = ::talvenor::measures::Register(name, measure##line, __VA_ARGS__); \
    static double measure##line()

namespace talvenor::measures {

bool Register(const char* name, double (*measure)(), const char* unit, double most = HUGE_VAL);

/// Returns how many times as fast `candidate` is as `baseline`. Times them in turns, and takes the median.
double Speedup(const std::function<void()>& baseline, const std::function<void()>& candidate);

/// Returns the median time of one call, in seconds.
double TimeOf(const std::function<void()>& work);

/// Returns how often one call allocates memory. A first call isn't counted, because it may fill caches.
double AllocationsOf(const std::function<void()>& work);

/// Keeps the compiler from leaving out the calculation of a value that nothing else uses.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "m"(value) : "memory");
}

}  // namespace talvenor::measures
