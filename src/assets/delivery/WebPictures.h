#pragma once

#include <functional>
#include <memory>
#include <string>

namespace talvenor {

class Picture;

/// Pictures from the web, by their addresses. One download serves all who ask meanwhile; one that fails
/// answers null and is tried again with the next question.
struct WebPictures {
    using Loaded = std::function<void(const std::shared_ptr<const Picture>&)>;

    /// Answers at once when the picture is here.
    static void Get(const std::string& url, Loaded done);
    static void Clear();
};

}  // namespace talvenor
