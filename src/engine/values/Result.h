#pragma once

#include <optional>
#include <stdexcept>
#include <string>

namespace talvenor {

/// The result of reading outside data: a value, or the reason why there is none.
template <class T>
class [[nodiscard]] Result {
public:
    Result(T value) : value_(std::move(value)) {}
    static Result Failure(std::string reason) {
        Result result;
        result.error_ = std::move(reason);
        return result;
    }

    explicit operator bool() const { return value_.has_value(); }
    /// Returns the value. Throws the reason if there is none.
    T& operator*() {
        if (!value_) throw std::runtime_error(error_);
        return *value_;
    }
    T* operator->() { return &**this; }
    const std::string& Error() const { return error_; }

private:
    Result() = default;

    std::optional<T> value_;
    std::string error_;
};

}  // namespace talvenor
