#include "platform/UserReporting.h"

#include <fmt/core.h>

#include "engine/io/Files.h"
#include "engine/time/Clock.h"

namespace talvenor {

void UserReporting::Report(std::string_view summary, std::string_view platformVersion) {
    const std::string file = Files::Data("feedback.txt");
    Files::Write(file, Files::Read(file).value_or("") +
                           fmt::format("{} {}\n{}\n\n", Clock::UtcNow().ToText(), platformVersion, summary));
}

}  // namespace talvenor
