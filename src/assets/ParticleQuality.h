#pragma once

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

ENUM(QualityLevel, int, Low, Medium, High, Ultra, Auto)

/// An effect in several layers. The quality level determines how many of them are shown.
class ParticleQuality : public Component {
public:
    List<Ref<SceneObject>> Prefabs;  // the first isn't used; Low shows the second

    static int qualityLevel() { return _qualityLevel; }
    static void SetQualityLevel(int level);
    /// Sets the quality. QualityLevel::Auto keeps the current one.
    static void SetQualityLevel(QualityLevel level);
    static inline Event<void(int previous, int current)> OnQualityChanged;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnChanged(int previous, int current);

    static inline int _qualityLevel = static_cast<int>(QualityLevel::Medium);
    std::vector<Ref<SceneObject>> shown_;
};

}  // namespace talvenor
