#pragma once

namespace talvenor {

class Image;

/// How a clan shows itself wherever it is named.
struct ClanBadge {
    /// An unknown one changes nothing.
    static void Show(Image& image, int badgeId);
};

}  // namespace talvenor
