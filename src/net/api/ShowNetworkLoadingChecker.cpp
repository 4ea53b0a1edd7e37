#include "net/api/ShowNetworkLoadingChecker.h"

#include <algorithm>

#include "net/transport/TimeOutChecker.h"
#include "ui/UIManager.h"

namespace talvenor {

void ShowNetworkLoadingChecker::Add(const RequestHeader& request, float secondsUntilShown, Identity owner) {
    requests_[request.RequestId] = {GameMilliseconds(secondsUntilShown), owner};
}

void ShowNetworkLoadingChecker::Remove(int requestId) {
    requests_.Remove(requestId);
    Update();
}

void ShowNetworkLoadingChecker::Clear() {
    requests_ = kEmpty;
    Update();
}

void ShowNetworkLoadingChecker::Update() {
    const int64_t now = requests_.empty() ? 0 : GameMilliseconds();
    const bool isLate = std::ranges::any_of(requests_, [now](const auto& entry) {
        return entry.second.showAt < now && talvenor::IsAlive(entry.second.owner);
    });
    if (isLate == std::exchange(isShown_, isLate)) return;
    isLate ? UIManager::Instance().ShowLoading(this) : UIManager::Instance().HideLoading(this);
}

}  // namespace talvenor
