#include "spare/ShellHelper.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <mutex>
#include <system_error>
#include <thread>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"

extern char** environ;

namespace talvenor {

DESCRIBE(ShellHelper);

namespace {

struct Reports {
    std::mutex mutex;
    std::vector<std::function<void()>> waiting;

    void Add(std::function<void()> report) {
        std::lock_guard lock(mutex);
        waiting.push_back(std::move(report));
    }
    std::vector<std::function<void()>> TakeAll() {
        std::lock_guard lock(mutex);
        return std::exchange(waiting, {});
    }
};
Reports& reports = *new Reports;  // a command may outlast every static object

void Check(int error, const std::string& what) {
    if (error != 0) throw std::system_error(error, std::generic_category(), what);
}

/// What a child process writes to one of its outputs.
struct Output {
    int ends[2];
    std::string text;

    Output() { Check(pipe2(ends, O_CLOEXEC) == 0 ? 0 : errno, "pipe"); }
    ~Output() {
        CloseChildEnd();
        close(ends[0]);
    }
    void CloseChildEnd() {
        if (ends[1] >= 0) close(ends[1]);
        ends[1] = -1;
    }
    /// Reads some bytes. Returns false at the end.
    bool Read() {
        char bytes[4096];
        ssize_t count = read(ends[0], bytes, sizeof bytes);
        if (count > 0) text.append(bytes, count);
        return count > 0 || (count < 0 && errno == EINTR);
    }
    std::vector<std::string_view> Lines() const {
        std::string_view whole = text;
        if (whole.ends_with('\n')) whole.remove_suffix(1);
        if (whole.empty()) return {};
        return Split(whole, '\n');
    }
};

struct Command {
    std::string text, folder;
    std::vector<std::string> paths;
};

/// Runs a command to its end. Reads both outputs together, because a child process that fills an unread
/// output would wait for ever.
void Run(const Command& command, Output& output, Output& errors) {
    std::string path = "PATH=";
    if (const char* now = std::getenv("PATH")) path += now;
    for (const std::string& more : command.paths) path += ':' + more;
    std::vector<char*> environment{path.data()};
    for (char** variable = environ; *variable; ++variable)
        if (!std::string_view(*variable).starts_with("PATH=")) environment.push_back(*variable);
    environment.push_back(nullptr);

    std::string shell = ShellHelper::shellApp, option = "-c", text = command.text;
    char* arguments[] = {shell.data(), option.data(), text.data(), nullptr};
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    if (!command.folder.empty()) posix_spawn_file_actions_addchdir_np(&actions, command.folder.c_str());
    posix_spawn_file_actions_adddup2(&actions, output.ends[1], STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&actions, errors.ends[1], STDERR_FILENO);
    pid_t child;
    int error = posix_spawn(&child, shell.c_str(), &actions, nullptr, arguments, environment.data());
    posix_spawn_file_actions_destroy(&actions);
    Check(error, shell);

    output.CloseChildEnd(), errors.CloseChildEnd();
    pollfd both[] = {{output.ends[0], POLLIN, 0}, {errors.ends[0], POLLIN, 0}};
    while (both[0].fd >= 0 || both[1].fd >= 0) {
        poll(both, 2, -1);
        if (both[0].revents && !output.Read()) both[0].fd = -1;
        if (both[1].revents && !errors.Read()) both[1].fd = -1;
    }
    waitpid(child, nullptr, 0);
}

void RunAndReport(const Command& command, const std::shared_ptr<ShellHelper::ShellRequest>& request) {
    try {
        Output output, errors;
        Run(command, output, errors);
        for (std::string_view line : output.Lines())
            reports.Add([=, line = ReplaceAll(line, "\\", "/")] { request->Log(0, line); });
        bool hasErrors = false;
        for (std::string_view line : errors.Lines()) {
            if (line.empty()) break;
            hasErrors = true;
            reports.Add([=, line = std::string(line)] { request->Log(1, line); });
        }
        reports.Add([=] { hasErrors ? request->Error() : request->NotifyDone(); });
    } catch (const std::exception& error) {
        reports.Add([text = std::string(error.what())] { LogError("{}", text); });
    }
}

}  // namespace

void ShellHelper::ShellRequest::Log(int type, const std::string& log) {
    onLog(type, log);
    if (type == 1) LogError("{}", log);
}

std::shared_ptr<ShellHelper::ShellRequest> ShellHelper::ProcessCommand(
    std::string cmd, std::string workDirectory, std::vector<std::string> environmentVars) {
    auto request = std::make_shared<ShellRequest>();
    Command command{std::move(cmd), std::move(workDirectory), std::move(environmentVars)};
    std::thread([command = std::move(command), request]() mutable {
        RunAndReport(command, request);
        reports.Add([request = std::move(request)] {});  // so the main thread releases it last
    }).detach();
    return request;
}

std::shared_ptr<ShellHelper::ShellRequest> ShellHelper::ProcessCMD(std::string cmd, std::string workDir) {
    return ProcessCommand(std::move(cmd), std::move(workDir), environmentVars_);
}

void ShellHelper::AddEnvironmentVars(const std::vector<std::string>& vars) {
    std::ranges::copy_if(vars, std::back_inserter(environmentVars_),
                         [](const std::string& variable) { return !Trim(variable).empty(); });
}

void ShellHelper::OnFrame() {
    for (const auto& report : reports.TakeAll()) Guarded("ShellHelper", report);
}

}  // namespace talvenor
