#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

class Files {
public:
    /// Returns the path of a file in content/, which is only read.
    static std::string Content(std::string_view path);
    /// Throws an error that says what to do if there is no content. Otherwise the game would go on with empty
    /// tables.
    static void CheckContent();
    /// Returns the path of a file that the game keeps on this device.
    static std::string Data(std::string_view path);

    /// Returns false if a path from outside could lead out of its folder, such as one with "..".
    static bool StaysInside(std::string_view path);

    /// Reads a file. Returns nullopt if it can't.
    static std::optional<std::string> Read(const std::string& file);
    /// Reads a text file as UTF-8, and converts it if a mark at its beginning says that it is UTF-16.
    static std::optional<std::string> ReadText(const std::string& file);
    /// Replaces a file: if the device stops in between, the old one stays whole. Only the current user may
    /// read it. Makes missing folders; throws if writing fails.
    static void Write(const std::string& file, std::string_view bytes);
};

}  // namespace talvenor
