#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Runs commands beside the game, for tools of developers. Never pass it anything that comes from outside.
/// What the commands print is reported while a component of this class is active in the scene.
class ShellHelper : public Component {
public:
    class ShellRequest {
    public:
        Event<void(int type, const std::string& log)> onLog;  // 0: output, 1: an error
        Event<void()> onError;                                // the end, after errors
        Event<void()> onDone;                                 // the end without any

        void Log(int type, const std::string& log);
        void NotifyDone() { onDone(); }
        void Error() { onError(); }
    };

    /// The program that gets each command as one argument, after "-c".
    static inline std::string shellApp = "/bin/sh";

    /// Starts a command on a thread of its own. `environmentVars` are folders that are added to its PATH.
    static std::shared_ptr<ShellRequest> ProcessCommand(std::string cmd, std::string workDirectory,
                                                        std::vector<std::string> environmentVars = {});
    std::shared_ptr<ShellRequest> ProcessCMD(std::string cmd, std::string workDir);
    /// Adds folders to the PATH of the commands that ProcessCMD starts. Leaves out blank ones.
    void AddEnvironmentVars(const std::vector<std::string>& vars);

    void OnFrame() override;

private:
    std::vector<std::string> environmentVars_;
};

}  // namespace talvenor
