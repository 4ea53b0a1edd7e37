#include "engine/draw/FigureLook.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/io/Content.h"

namespace talvenor {

DESCRIBE(FigureThing, Member<&FigureThing::picture>(), Member<&FigureThing::grip>(),
         Member<&FigureThing::size>(), Member<&FigureThing::follows>(), Member<&FigureThing::turn>());
DESCRIBE(FigureLook, Member<&FigureLook::skin>(), Member<&FigureLook::clothes>(), Member<&FigureLook::trim>(),
         Member<&FigureLook::size>(), Member<&FigureLook::breadth>(), Member<&FigureLook::below>(),
         Member<&FigureLook::head>(), Member<&FigureLook::behind>(), Member<&FigureLook::back>(),
         Member<&FigureLook::right>(), Member<&FigureLook::left>());

/// Empty until somebody asks, and again when content comes or goes.
static std::vector<std::string>& Paths() {
    static auto& paths = *new std::vector<std::string>;
    return paths;
}
static const bool isListening = (Content::OnChanged().Add([](const std::string&) { Paths().clear(); }), true);

Ref<FigureLook> FigureLook::Of(std::string_view name) {
    std::vector<std::string>& paths = Paths();
    if (paths.empty()) paths = Assets::Below("Figures");
    if (paths.empty()) return nullptr;
    std::string own = "Figures/" + std::string(name);
    if (!std::ranges::binary_search(paths, own))
        own = paths[std::hash<std::string_view>()(name) % paths.size()];
    return Assets::Load<FigureLook>(own);
}

}  // namespace talvenor
