#include "heroes/collection/SynergySteps.h"

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"

namespace talvenor {

std::string StepsOfSynergy(const std::string& synergy) {
    std::string lines;
    for (int step = 1; step <= 5; ++step) {
        const std::string line =
            Translate("BuffDescription/BUFF_" + ToUpper(synergy) + "_" + std::to_string(step));
        if (line.find("BUFF_") != line.npos) break;  // there is no such step
        lines += (lines.empty() ? "" : "\n") + line;
    }
    return lines;
}

}  // namespace talvenor
