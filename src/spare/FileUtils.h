#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/describe/Json.h"

namespace talvenor {

/// Reads and writes the game's own files on this device by their names. Reading returns nothing if a file is
/// missing or can't be read; writing throws if it fails. A name that leads outside the game's folder counts
/// as missing, or is refused. But LoadTextFromPath reads any file.
class FileUtils {
public:
    static std::string GetPath(std::string_view fileName);
    static std::optional<std::string> LoadBinaryFromFile(std::string_view fileName);
    static std::optional<std::string> LoadTextFromFile(std::string_view fileName);
    static std::optional<std::string> LoadTextFromPath(const std::string& path);
    static void WriteBinaryToFile(std::string_view fileName, std::string_view bytes);
    static void WriteTextToFile(std::string_view fileName, std::string_view text) {
        WriteBinaryToFile(fileName, text);
    }
    static void DeleteFile(std::string_view fileName);
    static bool Exists(std::string_view fileName);
    /// Returns a text of the content, or an empty text if there is none.
    static std::string LoadBinariesFromTextResource(std::string_view path);

    // These convert, write and read any described object.

    template <class T>
    static std::string ToByteArray(const T& object) {
        return ToJson(object);
    }
    template <class T>
    static std::shared_ptr<T> FromByteArray(std::string_view bytes) {
        auto object = FromJson<T>(bytes);
        return object ? std::make_shared<T>(std::move(*object)) : nullptr;
    }
    template <class T>
    static void WriteObjectToFile(std::string_view fileName, const T& object) {
        WriteBinaryToFile(fileName, ToByteArray(object));
    }
    template <class T>
    static std::shared_ptr<T> LoadObjectFromFile(std::string_view fileName) {
        const auto bytes = LoadBinaryFromFile(fileName);
        return bytes ? FromByteArray<T>(*bytes) : nullptr;
    }
};

}  // namespace talvenor
