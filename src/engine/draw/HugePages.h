#pragma once

namespace talvenor {

/// Lets the main thread get its memory in huge pages, because getting many small ones can take longer than
/// drawing a frame. Call it once, at the start. Memory that is freed stays with the program.
void UseHugePages();

}  // namespace talvenor
