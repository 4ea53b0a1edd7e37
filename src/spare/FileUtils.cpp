/*
 * Maps file names to paths in the game's data folder, and reads, writes and deletes files there.
 * Loading binaries and deleting go through Exists, so an unusable name has no effect; loading text
 * by name and writing go through GetPath, which throws for such a name.
 */
#include "spare/FileUtils.h"

#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"

namespace talvenor {

std::string FileUtils::GetPath(std::string_view fileName) {
    if (fileName.empty() || !Files::StaysInside(fileName))
        throw std::invalid_argument("no file of the game's own: " + std::string(fileName));
    return Files::Data(fileName);
}

bool FileUtils::Exists(std::string_view fileName) {
    std::error_code missing;
    // With an error code, is_regular_file doesn't throw, and a failed check counts as a missing
    // file. A directory is no file here either.
    return !fileName.empty() && Files::StaysInside(fileName) &&
           std::filesystem::is_regular_file(Files::Data(fileName), missing);
}

std::optional<std::string> FileUtils::LoadBinaryFromFile(std::string_view fileName) {
    // A missing file is passed over silently; only one that exists but can't be read is logged.
    if (!Exists(fileName)) return std::nullopt;
    auto bytes = Files::Read(Files::Data(fileName));
    if (!bytes) LogError("Error when read binary file from {}", Files::Data(fileName));
    return bytes;
}

std::optional<std::string> FileUtils::LoadTextFromFile(std::string_view fileName) {
    return LoadTextFromPath(GetPath(fileName));
}

std::optional<std::string> FileUtils::LoadTextFromPath(const std::string& path) {
    LogInfo("Load Text File From : {}", path);
    auto text = Files::ReadText(path);
    if (!text) LogError("Error when read text file from {}", path);
    return text;
}

void FileUtils::WriteBinaryToFile(std::string_view fileName, std::string_view bytes) {
    Files::Write(GetPath(fileName), bytes);
}

void FileUtils::DeleteFile(std::string_view fileName) {
    // If the removal itself fails, this form of remove throws.
    if (Exists(fileName)) std::filesystem::remove(Files::Data(fileName));
}

std::string FileUtils::LoadBinariesFromTextResource(std::string_view path) {
    const auto text = Resources::Load<TextAsset>(path);
    return text ? text->text : std::string();
}

}  // namespace talvenor
