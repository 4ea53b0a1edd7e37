#include <cstdlib>
#include <filesystem>

namespace {

/// Tests keep preferences, settings and downloads in a folder of their own and not in the player's.
struct OwnData {
    std::string folder = (std::filesystem::temp_directory_path() / "talvenor-test-XXXXXX").string();

    OwnData() {
        if (mkdtemp(folder.data())) setenv("XDG_DATA_HOME", folder.c_str(), 1);
        setenv("LC_ALL", "C", 1);   // tests run in English
        setenv("TZ", "XST-14", 1);  // far from UTC, at whose midnight the game's days begin
        // As in a company with a proxy, which can't reach the servers of this machine.
        setenv("http_proxy", "http://127.0.0.1:1", 1);
    }
    ~OwnData() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
} ownData;

}  // namespace
