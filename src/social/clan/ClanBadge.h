#pragma once

#include <string>

namespace talvenor {

class Image;
struct SharedClanInfo;

/// How a clan shows itself wherever it is named.
struct ClanBadge {
    /// An unknown one changes nothing.
    static void Show(Image& image, int badgeId);
    /// "12/24"
    static std::string Members(const SharedClanInfo& clan);
};

}  // namespace talvenor
