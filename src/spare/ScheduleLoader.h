#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Templates.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"

namespace talvenor {

/// Makes copies of models in advance.
class ScheduleLoader : public Component {
public:
    Map<Text, Ref<SceneObject>> Cache{kEmpty};  // by the path

    /// Loads a model. `callback` runs when it is there, or can't be had. With `IsIMMEDIATE`, it doesn't run,
    /// and a new model is cached as the template itself.
    void Load(const std::string& Path, std::function<void()> callback, bool IsIMMEDIATE = false);
    std::shared_ptr<LoadRequest<SceneObject>> Loader(const std::string& Path,
                                                     std::function<void()> callbackWhenLoaded);
    void PreLoadAllCharacter() { LoadAssetBasedOnID(8); }
    void Test() { PreLoadAllCharacter(); }
    void AlphaTest() { LoadAssetBasedOnID(0); }
    /// Calls `before`, waits for `time` seconds, and calls `after`.
    Routine WaitTime(float time, std::function<void()> before, std::function<void()> after);

private:
    /// Loads a hero by its place in the table. The last hero is left out.
    void LoadAssetBasedOnID(size_t id);
};

}  // namespace talvenor
