#include "assets/delivery/WebPictures.h"

#include <map>
#include <span>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/io/Http.h"

namespace talvenor {

static std::map<std::string, PictureRef> pictures;
static std::map<std::string, std::vector<WebPictures::Loaded>> waiting;

void WebPictures::Get(const std::string& url, Loaded done) {
    if (const auto known = pictures.find(url); known != pictures.end()) return done(known->second);
    std::vector<Loaded>& asking = waiting[url];
    asking.push_back(std::move(done));
    if (asking.size() > 1) return;
    Http::Get(url, [url](const HttpResponse& response) {
        PictureRef picture;
        if (response.IsSuccess()) picture = Pictures::Decode(url, std::as_bytes(std::span(response.body)));
        if (picture)
            pictures[url] = picture;
        else
            LogError("Load {} Failed. Reason {}", url, response.IsSuccess() ? "no picture" : response.error);
        // One of them may ask again.
        for (const Loaded& answer : std::exchange(waiting[url], {}))
            Guarded("WebPictures", [&] { answer(picture); });
    });
}

void WebPictures::Clear() { pictures.clear(); }

}  // namespace talvenor
