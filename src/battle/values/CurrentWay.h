#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

/// The rule that a service uses: the usual one, or a replacement for as long as that exists.
template <class Way>
class CurrentWay {
public:
    void Set(const Ref<Way>& way) { other_ = way; }
    Way* operator->() {
        Way* way = other_.Get();
        return way ? way : &usual_;
    }

private:
    Way usual_;
    Ref<Way> other_;
};

}  // namespace talvenor
