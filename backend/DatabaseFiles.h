#pragma once

#include <string>

namespace talvenor::backend {

/// Makes a database ready for use, and its copy equal to it. If the disk has damaged the file, the copy takes
/// its place.
void PrepareDatabase(const std::string& file, const std::string& copy);

}  // namespace talvenor::backend
