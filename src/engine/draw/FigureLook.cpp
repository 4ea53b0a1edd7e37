#include "engine/draw/FigureLook.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/io/Content.h"

namespace talvenor {

DESCRIBE(FigureThing, MEMBERS(picture, grip, size, follows));
DESCRIBE(FigureLook, MEMBERS(magic, size, hip, neck, shoulder, arm, head, headBehind, headBlinking,
                             headBeaten, torso, torsoBehind, limb, leg, below, back, right, left));

/// Returns the paths of all looks. The list is empty until it is needed, and again after the content has
/// changed.
static std::vector<std::string>& Paths() {
    static auto& paths = *new std::vector<std::string>;
    return paths;
}
static const bool isListening = (Content::OnChanged().Add([](const std::string&) { Paths().clear(); }), true);

Ref<FigureLook> FigureLook::Of(std::string_view name) {
    std::vector<std::string>& paths = Paths();
    if (paths.empty()) paths = Assets::PathsBelow("Figures");
    if (paths.empty()) return nullptr;
    std::string own = "Figures/" + std::string(name);
    if (!std::ranges::binary_search(paths, own))
        own = paths[std::hash<std::string_view>()(name) % paths.size()];
    return Assets::Load<FigureLook>(own);
}

}  // namespace talvenor
