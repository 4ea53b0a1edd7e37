#pragma once

namespace talvenor {

/// Lets the program get its memory in huge pages, because getting it in many small ones can take longer than
/// drawing a frame.
void UseHugePages();

}  // namespace talvenor
