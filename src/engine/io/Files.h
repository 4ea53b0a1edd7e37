#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

class Files {
public:
    /// Where a file of the game's content lies; content is only read.
    static std::string Content(std::string_view path);
    /// Throws, with what to do about it, where there is none: a game of empty tables would be saved as such.
    static void CheckContent();
    /// Where this device keeps a file for the game.
    static std::string Data(std::string_view path);

    /// Whether a path from outside stays within the folder it is meant for: not absolute, no "..".
    static bool StaysInside(std::string_view path);

    /// None when there is no such file.
    static std::optional<std::string> Read(const std::string& file);
    /// The same as UTF-8, also when a mark at its beginning says that it is written as something else.
    static std::optional<std::string> ReadText(const std::string& file);
    /// Afterwards there is either the whole new file or, when the device stops in between, the old one. Only
    /// the player may read it. Makes missing folders; throws when the device refuses.
    static void Write(const std::string& file, std::string_view bytes);
    /// Several of one folder, by name. Each is written before the first takes its place: a full disk leaves
    /// all the old ones, and a stop hardly ever some of both.
    static void WriteTogether(const std::map<std::string, std::string>& files);
};

}  // namespace talvenor
