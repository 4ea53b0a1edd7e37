#pragma once

#include <cmath>
#include <functional>

/// A measure keeps one cost in view: ./bench prints it as "name value unit".
///
///     MEASURE("codec-write", "x msgpack-cxx") {
///         Team team = SomeTeam();
///         return Speedup([&] { Keep(PlainWrite(team)); }, [&] { Keep(Write(team)); });
///     }
///
/// Prefer a ratio of two things timed side by side: a noisy machine slows both. What must hold on every
/// machine is a third argument, the most that the value may be: above it ./bench fails.
#define MEASURE(name, ...) MEASURE_AT_(name, __LINE__, __VA_ARGS__)
#define MEASURE_AT_(name, line, ...) MEASURE_NAMED_(name, line, __VA_ARGS__)
#define MEASURE_NAMED_(name, line, ...)                                                                  \
    static double measure##line();                                                                       \
    static const bool measured##line = ::talvenor::measures::Register(name, measure##line, __VA_ARGS__); \
    static double measure##line()

namespace talvenor::measures {

bool Register(const char* name, double (*measure)(), const char* unit, double most = HUGE_VAL);

/// How many times as fast `candidate` is as `baseline`: they take turns, the median of all turns counts.
double Speedup(const std::function<void()>& baseline, const std::function<void()>& candidate);

/// The median time of one call, in seconds.
double TimeOf(const std::function<void()>& work);

/// Calls of operator new during one call, after a first one has warmed things up.
double AllocationsOf(const std::function<void()>& work);

/// Makes the compiler believe that somebody looks at the value.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "m"(value) : "memory");
}

}  // namespace talvenor::measures
