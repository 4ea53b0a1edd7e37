#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

namespace talvenor {

/// Finds the game's content in several folders, which are all laid out like content/handmade.
class Content {
public:
    /// Returns the folders in the order in which they are searched: the device's own files; the added
    /// folders, the latest first; what came with the game: content/handmade, then content/generated.
    static std::vector<std::string> Folders();
    /// Returns the file for a path from the first folder that has it, with one of these endings. Returns an
    /// empty text if there is none, or if the path leads out of the content.
    static std::string FileOf(std::string_view path, std::initializer_list<const char*> endings = {""});

    static void Add(const std::string& folder);
    static void Remove(const std::string& folder);
    /// Raised by Add and Remove, so that caches of content, and of what is missing, are renewed.
    static Event<void(const std::string& folder)>& OnChanged();
};

}  // namespace talvenor
