#include "engine/io/Files.h"

#include <fcntl.h>
#include <unicode/ucnv.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <system_error>

namespace talvenor {
namespace {

class OpenFile {
public:
    explicit OpenFile(const std::string& name, int flags)
        : name_(name), file_(open(name.c_str(), flags, 0600)) {
        Check(file_ >= 0);
    }
    ~OpenFile() { close(file_); }
    void Write(std::string_view bytes) {
        while (!bytes.empty()) {
            ssize_t written = write(file_, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            Check(written > 0);
            bytes.remove_prefix(written);
        }
    }
    void Flush() { Check(fsync(file_) == 0); }

private:
    void Check(bool done) const {
        if (!done) throw std::system_error(errno, std::generic_category(), name_);
    }
    const std::string& name_;
    int file_;
};

}  // namespace

// Finds the content of an installed game in the folder for shared data, and that of a game that was just
// built in the checkout.
std::string Files::Content(std::string_view path) {
    static const std::string folder = [] {
        std::error_code missing;
        const auto program = std::filesystem::read_symlink("/proc/self/exe", missing);
        const std::string installed = program.parent_path().string() + "/../share/games/talvenor/";
        return std::filesystem::is_directory(installed, missing) ? installed : "content/";
    }();
    return folder + std::string(path);
}

void Files::CheckContent() {
    const std::string folder = Content("generated/Configs");
    std::error_code missing;
    if (!std::filesystem::is_directory(folder, missing))
        throw std::runtime_error("There is no " + folder +
                                 " here. Install Talvenor, or start it in the folder of its sources.");
}

std::string Files::Data(std::string_view path) {
    static const std::string folder = [] {
        const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
        const std::string own = data && *data ? std::string(data) + "/talvenor/"
                                : home        ? std::string(home) + "/.local/share/talvenor/"
                                              : "data/";
        std::error_code ignored;
        std::filesystem::create_directories(own, ignored);
        return own;
    }();
    return folder + std::string(path);
}

bool Files::StaysInside(std::string_view path) {
    if (path.starts_with('/') || path.find('\\') != path.npos || path.find('\0') != path.npos) return false;
    while (true) {
        std::string_view step = path.substr(0, path.find('/'));
        if (step == "..") return false;
        if (step.size() == path.size()) return true;
        path.remove_prefix(step.size() + 1);
    }
}

std::optional<std::string> Files::Read(const std::string& file) {
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    std::streamoff size = stream ? static_cast<std::streamoff>(stream.tellg()) : -1;
    if (size < 0 || std::filesystem::is_directory(file)) return std::nullopt;
    std::string bytes(size, '\0');
    stream.seekg(0);
    stream.read(bytes.data(), size);
    if (stream.gcount() != size) return std::nullopt;
    return bytes;
}

std::optional<std::string> Files::ReadText(const std::string& file) {
    auto text = Read(file);
    if (!text) return text;
    if (text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    if (text->starts_with("\xFF\xFE") || text->starts_with("\xFE\xFF")) {
        std::string utf8(text->size() * 2, '\0');  // two bytes become three at most
        UErrorCode error = U_ZERO_ERROR;
        int32_t size = ucnv_convert("UTF-8", "UTF-16", utf8.data(), static_cast<int32_t>(utf8.size()),
                                    text->data(), static_cast<int32_t>(text->size()), &error);
        utf8.resize(U_SUCCESS(error) ? size : 0);
        return utf8;
    }
    return text;
}

void Files::Write(const std::string& file, std::string_view bytes) {
    std::string folder = std::filesystem::path(file).parent_path().string();
    if (folder.empty()) folder = ".";
    std::filesystem::create_directories(folder);
    const std::string fresh = file + ".new";
    try {
        OpenFile out(fresh, O_WRONLY | O_CREAT | O_TRUNC);
        out.Write(bytes);
        out.Flush();
        std::filesystem::rename(fresh, file);
    } catch (...) {
        unlink(fresh.c_str());  // nobody can use an incomplete file, and a full disk needs the space
        throw;
    }
    OpenFile(folder, O_RDONLY | O_DIRECTORY).Flush();  // or else a power cut may undo the renaming
}

}  // namespace talvenor
