#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Picture;

/// How much the player has of something, beside its picture: a currency by its code, "GE", or an item that
/// stacks by its id. It counts up or down to a new amount. A reward is counted when its coins arrive.
class OwnedCurrency : public Component {
public:
    Text code;

    static int AmountOf(const Text& code);
    static std::shared_ptr<const Picture> IconOf(const Text& code);

    void OnEnabled() override;
    void OnFrame() override;

private:
    void Show(int amount);

    int shown_ = 0;
    float waits_ = 0;  // seconds until it counts up
};

}  // namespace talvenor
