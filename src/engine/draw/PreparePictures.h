#pragma once

#include <string>
#include <vector>

namespace talvenor {

/// Reads pictures on another thread, before anybody asks for them: a screen with fifty new ones would hang
/// for a moment. Paths are those of Resources::Load<Picture>. A new list takes the place of the one under
/// way.
void PreparePictures(std::vector<std::string> paths);

}  // namespace talvenor
