#pragma once

#include <memory>
#include <string>
#include <vector>

#include "model/data/ItemInstance.h"
#include "model/items/ArtifactAttribute.h"

namespace talvenor {

class Picture;
struct ConfigArtifactRecord;

/// The data of an artifact for screens: either an item, or only a kind of artifact, which has no stars.
struct ArtifactModel {
    static constexpr int kMaxStars = 5;

    explicit ArtifactModel(ItemRef instance);
    explicit ArtifactModel(const ConfigArtifactRecord* record) : config(record) {}

    ItemRef itemInstance;  // null for a kind of artifact
    Text itemId;
    const ConfigArtifactRecord* config = nullptr;  // null when the table doesn't know it

    std::string artifactName() const;
    std::string artifactLocation() const;  // where it can be won
    std::shared_ptr<const Picture> artifactIcon() const, fragmentIcon() const;
    const ArtifactDesc& artifactDesc() const;

    int Star() const;
    int NextStar() const;
    ArtifactAttribute artifactAttribute() const { return artifactAttributeByStar(Star()); }
    ArtifactAttribute artifactAttributeByStar(int star) const;
    /// Returns the number of fragments that can pay for stars. The unlocked artifact itself is part of the
    /// stack, but doesn't count.
    int Fragments() const;
    /// Returns true if the player has the gold and the fragments for the next star.
    bool CanEnhance() const;

    // Several heroes can share an artifact. Their number depends on its stars.

    int Places() const { return artifactAttribute().canEquiped; }
    /// Returns the instance ids of the heroes that wear it, in the order of their places.
    std::vector<Text> Holders() const;
    bool HasFreePlace() const { return static_cast<int>(Holders().size()) < Places(); }
};

}  // namespace talvenor
