#pragma once

#include <string>

namespace talvenor {

/// The device's own way to hand something to other people. A computer has none: there the text is copied, and
/// the player is told so.
class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    virtual void ShareText(const std::string& title, const std::string& text);

    static ShareSheet& Instance() {
        static ShareSheet none;
        return instance ? *instance : none;
    }
    static inline ShareSheet* instance = nullptr;
};

}  // namespace talvenor
