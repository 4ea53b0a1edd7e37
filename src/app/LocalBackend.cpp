#include "app/LocalBackend.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <system_error>

#include "engine/io/Files.h"

extern char** environ;

namespace talvenor {
namespace {

std::string BesideThisProgram(const char* name) {
    const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), &SDL_free);
    return std::string(folder ? folder.get() : "") + name;
}

/// Reads one line, or what has arrived when the other side closes the pipe.
std::string ReadLine(int from) {
    std::string line;
    for (char letter; read(from, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

}  // namespace

LocalBackend::LocalBackend() {
    std::string program = BesideThisProgram("talvenor-backend"), log = Files::Data("backend.log");
    const std::string fresh = log + "." + std::to_string(getpid());  // another running game may use `log`
    std::error_code reason;
    std::filesystem::create_directories(Files::Data(""), reason);
    if (reason) throw std::runtime_error("Can't write to " + log + ": " + reason.message() + ".");
    int input[2], output[2];
    if (pipe2(input, O_CLOEXEC) || pipe2(output, O_CLOEXEC))
        throw std::runtime_error("There are too many open files.");
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, input[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC,
                                     0600);
    char* arguments[] = {program.data(), nullptr};
    const int error = posix_spawn(&process_, program.c_str(), &files, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&files);
    close(input[0]);
    close(output[1]);
    input_ = input[1];
    if (!error) url_ = ReadLine(output[0]);
    close(output[0]);
    if (!url_.empty()) {
        std::rename(log.c_str(), (log + ".old").c_str());  // the old log may say why the servers crashed
        std::rename(fresh.c_str(), log.c_str());
        return;
    }
    close(input_);
    std::string why = Files::Read(fresh).value_or("");
    std::remove(fresh.c_str());
    why.erase(0, why.size() - std::min<size_t>(why.size(), 500));
    // On a full disk, the log is empty.
    if (std::filesystem::space(Files::Data(""), reason).available < 1'000'000) why += "The disk is full.";
    if (error) {
        const bool isThere = access(program.c_str(), X_OK) == 0;
        why = (isThere ? "Can't write to " + log : "Can't run " + program) + ": " +
              std::generic_category().message(error) + ".";
    }
    throw std::runtime_error(why);
}

bool LocalBackend::IsRunning() const {
    siginfo_t ended{};
    // WNOWAIT keeps the exit status for the destructor, which waits for the process.
    return waitid(P_PID, process_, &ended, WEXITED | WNOHANG | WNOWAIT) == 0 && ended.si_pid == 0;
}

/// Waits until the backend has saved everything, because the next game may begin at once.
LocalBackend::~LocalBackend() {
    close(input_);
    waitpid(process_, nullptr, 0);
}

}  // namespace talvenor
