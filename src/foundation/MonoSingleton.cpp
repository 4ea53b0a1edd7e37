#include "foundation/MonoSingleton.h"

#include <stdexcept>

#include "engine/core/Log.h"

namespace talvenor {

Ref<SceneObject> CreateTemporaryHolder(const std::type_info& manager) {
    std::string name = ReadableName(manager.name());
    if (Loop::IsQuitting()) throw std::logic_error(name + " is gone, because the program is quitting");
    return SceneObject::Create("Temp Instance of " + name);
}

}  // namespace talvenor
