#pragma once

#include <memory>

#include "engine/core/Event.h"

namespace talvenor {

/// Updates of the game from a phone's store. On a computer there are none. Code for a phone derives from
/// this, replaces Instance() and raises the events.
class AppUpdate {
public:
    /// During a flexible update, the player can go on playing.
    enum class UpdateType { FLEXIBLE, IMMEDIATE };

    virtual ~AppUpdate() = default;
    virtual void StartUpdate() {}
    virtual void CompleteUpdate() {}  // installs what has been downloaded

    UpdateType type = UpdateType::FLEXIBLE;
    Event<void()> OnUpdateAvailable, OnUpdateDownloaded;

    static std::shared_ptr<AppUpdate>& Instance() {
        static auto& instance = *new std::shared_ptr(std::make_shared<AppUpdate>());
        return instance;
    }
};

}  // namespace talvenor
