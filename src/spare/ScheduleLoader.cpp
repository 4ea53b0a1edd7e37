#include "spare/ScheduleLoader.h"

#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"
#include "foundation/ACPoolManager.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(ScheduleLoader,
         Operation<&Self::PreLoadAllCharacter>(),
         Operation<&Self::Test>(),
         Operation<&Self::AlphaTest>());

void ScheduleLoader::LoadAssetBasedOnID(size_t id) {
    const auto heroes = GameConfigManager::configHero->Records();
    if (id + 1 >= heroes.size()) return;
    std::string name = heroes[id]->name;
    std::erase(name, ' ');
    Load("Characters/" + name + "/" + name, {});
}

void ScheduleLoader::Load(const std::string& Path, std::function<void()> callback, bool IsIMMEDIATE) {
    if (!IsIMMEDIATE) {
        Loader(Path, std::move(callback));
    } else if (!Cache.Contains(Path)) {
        Cache[Path] = Resources::Load<SceneObject>(Path);
    }
}

std::shared_ptr<LoadRequest<SceneObject>> ScheduleLoader::Loader(const std::string& Path,
                                                                 std::function<void()> callbackWhenLoaded) {
    auto request = Resources::LoadAsync<SceneObject>(Path);
    request->Then(
        [self = Ref(this), Path, done = std::move(callbackWhenLoaded)](const Ref<SceneObject>& model) {
            if (!self) return;
            if (model && !self->Cache.Get(Path))
                self->Cache[Path] = ACPoolManager::instance().PopFromPool(model);
            if (done) done();
        });
    return request;
}

Routine ScheduleLoader::WaitTime(float time, std::function<void()> before, std::function<void()> after) {
    if (before) before();
    do {
        time -= Clock::FrameTime();
        co_await EndOfFrame();
    } while (time >= 0);
    if (after) after();
}

}  // namespace talvenor
