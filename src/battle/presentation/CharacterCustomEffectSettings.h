#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

class ChessPrefabTransformInformation;
class EffectBehaviour;
class Material;
class Renderer;

/// An effect on a part of a unit's model.
class VfxChangeInfo {
public:
    std::string path;  // of the part below the unit; the unit itself when it is empty
    VFXSettings vfxSettings;
    bool isUseSeperateUpdate = false;  // follows the part instead of hanging on it
    bool isMultipleInstance = false;   // a new one leaves those before it; otherwise it takes their place

    /// Answers the effect, or nothing without a display.
    Ref<EffectBehaviour> InitChange(Transform& unit);
    bool IsCompleted() const;
    void ForceStop();

private:
    Ref<EffectBehaviour> effectBehaviour_;  // the newest
    bool isCompleted_ = false;
};

/// Another material for a part of a unit's model, or for all of it where the part is nothing that is seen.
class MaterialChangeInfo {
public:
    std::string path;
    std::shared_ptr<Material> newMaterial;
    float materialDuration = 0;  // seconds, if somebody counts them

    void InitChange(Transform& unit);
    void Update(float deltaTime);
    void ForceStop();

private:
    Ref<Renderer> skinnedMeshRenderer_;  // the part that is seen; its own material until it has that again
    std::shared_ptr<Material> originMaterial_;
    Ref<ChessPrefabTransformInformation> model_;
    float currentTime_ = 0;
    bool isCompleted_ = true;
};

/// Changes to a unit's own model while a skill is in progress.
class CharacterCustomEffectSettings {
public:
    std::vector<MaterialChangeInfo> materialChanges;
    std::vector<VfxChangeInfo> vfxChanges;

    void InitChange(Transform& unit);
    /// For those whose materials last only so long.
    void Update(float deltaTime);
    void ForceStopAll();
};

}  // namespace talvenor
