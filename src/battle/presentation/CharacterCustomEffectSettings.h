#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

class CCharacter;
class EffectBehaviour;
class Material;
class Renderer;

/// An effect on a part of a unit's model.
class VfxChangeInfo {
public:
    std::string path;  // of the part below the unit; the unit itself when it is empty
    VFXSettings vfxSettings;
    bool isUseSeperateUpdate = false;  // follows the part instead of hanging on it
    bool isMultipleInstance = false;   // a new effect doesn't replace earlier ones

    /// Returns the effect, or null if none is shown.
    Ref<EffectBehaviour> InitChange(Transform& unit);
    bool IsCompleted() const;
    void ForceStop();

private:
    Ref<EffectBehaviour> effectBehaviour_;  // the newest effect
    bool isCompleted_ = false;
};

/// Another material for a part of a unit's model, or for the whole model if the part has no renderer.
class MaterialChangeInfo {
public:
    std::string path;
    std::shared_ptr<Material> newMaterial;
    float materialDuration = 0;  // seconds, if Update is called

    void InitChange(Transform& unit);
    void Update(float deltaTime);
    void ForceStop();

private:
    Ref<Renderer> skinnedMeshRenderer_;  // whose own material comes back afterwards
    std::shared_ptr<Material> originMaterial_;
    Ref<CCharacter> unit_;  // whose whole model has the new material
    float currentTime_ = 0;
    bool isCompleted_ = true;
};

/// Materials and effects that change the looks of a unit for a while.
class CharacterCustomEffectSettings {
public:
    std::vector<MaterialChangeInfo> materialChanges;
    std::vector<VfxChangeInfo> vfxChanges;

    void InitChange(Transform& unit);
    /// Ends the materials after their duration. Call it in each step if they have one.
    void Update(float deltaTime);
    void ForceStopAll();
};

}  // namespace talvenor
