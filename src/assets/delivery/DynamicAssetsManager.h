#pragma once

#include "assets/delivery/WebPictures.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

/// Pictures that live data names by their addresses, such as those of offers.
class DynamicAssetsManager : public ManualSingletonMono<DynamicAssetsManager> {
public:
    static void GetTextureUrl(const std::string& url, WebPictures::Loaded callback) {
        WebPictures::Get(url, std::move(callback));
    }
};

}  // namespace talvenor
