#pragma once

#include <cstdlib>
#include <utility>
#include <vector>

namespace talvenor::backend {

/// Steps that features register before main() begins. Their order comes from the names of files, so none may
/// rely on it. With REVERSE_STEPS=1 in the environment they run in the opposite order, and tests notice a
/// step that does.
template <class Step>
struct Steps : std::vector<Step> {
    void Add(Step step) {
        static const bool isReversed = std::getenv("REVERSE_STEPS");
        this->insert(isReversed ? this->begin() : this->end(), std::move(step));
    }
};

}  // namespace talvenor::backend
