#pragma once

#include <typeinfo>

namespace talvenor {

/// Corrects records of one class after a codec has read them, because their sender may have sent wrong
/// values:
///
///     static const AfterReading pairs(typeid(GiftPack), [](void* pack) { ... });
class AfterReading {
public:
    AfterReading(const std::type_info& type, void (*callback)(void* record))
        : type_(type), callback_(callback), next_(first_) {
        first_ = this;
    }
    AfterReading(const AfterReading&) = delete;

    static void RunCallbacks(const std::type_info& type, void* record) {
        for (const AfterReading* one = first_; one; one = one->next_)
            if (&one->type_ == &type) one->callback_(record);
    }

private:
    inline static const AfterReading* first_ = nullptr;

    const std::type_info& type_;
    void (*callback_)(void*);
    const AfterReading* next_;
};

}  // namespace talvenor
