#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

namespace talvenor {

/// Where the game's content is found: in several folders that are all laid out like content/.
class Content {
public:
    /// First the device's own files, which were downloaded or put there by hand, then the added folders, the
    /// latest first, then the content that came with the game.
    static std::vector<std::string> Folders();
    /// The file of a path in the first folder that has it, under the first of these endings. Empty when there
    /// is none, and for a path that leads out of the content.
    static std::string FileOf(std::string_view path, std::initializer_list<const char*> endings = {""});

    static void Add(const std::string& folder);
    static void Remove(const std::string& folder);
    /// Raised by Add and Remove, so that caches of content, and of what is missing, are renewed.
    static Event<void(const std::string& folder)>& OnChanged();
};

}  // namespace talvenor
