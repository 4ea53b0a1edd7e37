#include "net/api/ShowNetworkLoadingChecker.h"

#include "net/transport/TimeOutChecker.h"
#include "ui/UIManager.h"

namespace talvenor {

void ShowNetworkLoadingChecker::Add(const RequestHeader& request, float delaySecondToShow) {
    requests_[request.RequestId] =
        GameMilliseconds(delaySecondToShow < 0 ? delaySecondToShow_ : delaySecondToShow);
}

void ShowNetworkLoadingChecker::Update() {
    int64_t now = requests_.empty() ? 0 : GameMilliseconds();
    for (const auto& [id, due] : requests_) {
        if (due >= now) continue;
        requests_.Remove(int(id));
        if (!UIManager::Instance().IsShowingLoading()) UIManager::Instance().ShowLoading();
        return;
    }
}

}  // namespace talvenor
