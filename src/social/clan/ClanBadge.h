#pragma once

namespace talvenor {

class Image;

/// The picture that stands for a clan.
struct ClanBadge {
    /// Changes nothing if there is no such badge.
    static void Show(Image& image, int badgeId);
};

}  // namespace talvenor
