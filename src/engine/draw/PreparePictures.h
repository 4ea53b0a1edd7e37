#pragma once

#include <string>
#include <vector>

namespace talvenor {

/// Loads pictures on another thread before they are needed. Otherwise a screen with fifty new pictures would
/// freeze for a moment. Paths are those of Resources::Load<Picture>. A new list replaces the one that is
/// being loaded.
void PreparePictures(std::vector<std::string> paths);

}  // namespace talvenor
