#pragma once

#include <string>

namespace talvenor {

/// The device's own dialog for sharing texts and pictures. A computer has none: there a text is copied, a
/// picture stays where it is, and the player is told so.
class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    virtual void ShareText(const std::string& title, const std::string& text);
    /// Shares a picture through the app of this name. Returns false if the player needs that app.
    virtual bool SharePicture(const std::string& file, const std::string& app);

    static ShareSheet& Instance() {
        static ShareSheet none;
        return instance ? *instance : none;
    }
    static inline ShareSheet* instance = nullptr;
};

}  // namespace talvenor
