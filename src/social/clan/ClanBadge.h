#pragma once

namespace talvenor {

class Image;

/// The picture that stands for a clan.
struct ClanBadge {
    /// Shows a badge; changes nothing if there is no such badge.
    static void Show(Image& image, int badgeId);
};

}  // namespace talvenor
