#include <fstream>

#include "engine/io/Files.h"
#include "engine/scene/Templates.h"
#include "engine/ui/ScreenTemplates.h"

namespace talvenor {
namespace {

/// Dialogs need no file; what else is drawn by a designer has one.
Ref<SceneObject> FindScreen(std::string_view path) {
    bool isScreen = path.starts_with("Dialogs/") ||
                    (Files::StaysInside(path) && std::ifstream(Files::Content(path) + ".json"));
    return isScreen ? ScreenTemplates::Find(path) : nullptr;
}
const bool isListening = (Templates::OnWanted().Add<&FindScreen>(), true);

}  // namespace
}  // namespace talvenor
