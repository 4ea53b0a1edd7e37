#include <SDL_image.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <limits>
#include <memory>
#include <nlohmann/json.hpp>
#include <thread>
#include <unordered_map>
#include <utility>

#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/draw/PreparePictures.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/MainThread.h"

namespace talvenor {
namespace {

constexpr int64_t kMaxPixels = 8192 * 8192;
constexpr std::string_view kDoubleSizeSuffix = "@2";  // added to a path for the version with twice the pixels
constexpr double kNeverDropped =
    std::numeric_limits<double>::infinity();  // never dropped: many screens need them

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

std::string FileOf(std::string_view path) { return Content::FileOf(path, {".png", ".svg", ".jpg"}); }

/// The cache of pictures. Never freed, because a picture may still be loading when the program ends.
struct Known {
    struct Entry {
        PictureRef picture;  // null where there is none
        double lastUsed = 0;
    };
    std::unordered_map<std::string, Entry> pictures;
    double lastCleanup = 0;
    int64_t lastPlainRead = -2;                          // the number of a frame
    std::unordered_map<std::string, std::string> paths;  // by the files' names
    std::unordered_map<std::string, PictureRef> missing;
};
Known& All() {
    static auto& known = *new Known;
    return known;
}
std::atomic<int> changes = 0;  // how often the content has changed
void ForgetAll(const std::string&) {
    ++changes;
    All() = {};
}
const bool isListening = (Content::OnChanged().Add<&ForgetAll>(), true);

/// Drops pictures that no page has shown for a while; they are read again when a page needs them.
void DropUnused(double now) {
    constexpr double kWhile = 300, kPause = 60;  // seconds
    if (std::abs(now - All().lastCleanup) < kPause) return;
    All().lastCleanup = now;
    std::erase_if(All().pictures, [&](const auto& known) {
        return known.second.picture.use_count() == 1 && known.second.lastUsed < now - kWhile;
    });
}

std::string PathOf(std::string_view name) { return "Pictures/" + std::string(name); }

// Returns the border of a picture. The file has entries such as {"panel": [left, bottom, right, top]}.
PictureBorder BorderOf(std::string_view name) {
    static const auto borders = [] {
        std::unordered_map<std::string, PictureBorder> all;
        auto text = Files::Read(Files::Content("handmade/Pictures/borders.json"));
        if (!text) return all;
        try {
            for (const auto& [key, sides] : nlohmann::json::parse(*text).items())
                all[key] = {sides.at(0), sides.at(1), sides.at(2), sides.at(3)};
        } catch (const std::exception& error) {
            LogError("Pictures/borders.json: {}", error.what());
        }
        return all;
    }();
    auto found = borders.find(std::string(name));
    return found == borders.end() ? PictureBorder{} : found->second;
}

PictureRef ToPicture(std::string_view name, Surface surface, std::string_view path = "") {
    if (!surface) return nullptr;
    surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (!surface) return nullptr;
    std::vector<Picture::Pixel> pixels(static_cast<size_t>(surface->w) * surface->h);
    SDL_PremultiplyAlpha(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch,
                         SDL_PIXELFORMAT_ARGB8888, pixels.data(), surface->w * 4);
    return std::make_shared<Picture>(std::string(name), surface->w, surface->h, std::move(pixels),
                                     BorderOf(name), std::string(path));
}

// Reads only the size, before the picture is decoded. A file of a few bytes can claim to hold gigabytes of
// pixels.
int64_t PixelsOfPng(std::span<const std::byte> file) {
    auto number = [&](size_t at) {
        int64_t value = 0;
        for (size_t i = 0; i < 4; ++i) value = value << 8 | std::to_integer<int64_t>(file[at + i]);
        return value;
    };
    return file.size() < 24 ? 0
                            : std::min<int64_t>(number(16), 1 << 30) * std::min<int64_t>(number(20), 1 << 30);
}
int64_t PixelsOfJpeg(std::span<const std::byte> file) {
    auto number = [&](size_t at) {
        return std::to_integer<int64_t>(file[at]) << 8 | std::to_integer<int64_t>(file[at + 1]);
    };
    for (size_t at = 2; at + 9 <= file.size(); at += 2 + number(at + 2)) {
        int marker = static_cast<int>(number(at));
        if (marker < 0xFF01) return 0;
        if (marker >= 0xFFC0 && marker <= 0xFFCF && marker != 0xFFC4 && marker != 0xFFC8 && marker != 0xFFCC)
            return number(at + 5) * number(at + 7);
    }
    return 0;
}

}  // namespace

static PictureRef ReadPicture(std::string_view path) {
    const std::string file = FileOf(path);
    if (file.empty()) return nullptr;
    PictureRef picture = ToPicture(path.substr(path.rfind('/') + 1), Surface(IMG_Load(file.c_str())), path);
    if (!picture) LogError("{} cannot be read: {}", file, IMG_GetError());
    return picture;
}

/// Reads an SVG file again, with twice as many pixels in each direction. Returns null for other files, which
/// can't be enlarged.
static PictureRef ReadLarge(const Picture& plain) {
    const std::string file = FileOf(plain.Path());
    SDL_RWops* source = file.ends_with(".svg") ? SDL_RWFromFile(file.c_str(), "rb") : nullptr;
    if (!source) return nullptr;
    Surface large(IMG_LoadSizedSVG_RW(source, plain.Width() * 2, plain.Height() * 2));
    SDL_RWclose(source);
    return ToPicture(plain.Name(), std::move(large), plain.Path());
}

PictureRef ResourceOf<Picture>::Load(std::string_view path) {
    const double now = Clock::UnscaledTime();
    DropUnused(now);
    auto& pictures = All().pictures;
    auto known = pictures.find(std::string(path));
    if (known == pictures.end()) {
        PictureRef picture;
        if (path.ends_with(kDoubleSizeSuffix)) {
            const PictureRef plain = Load(path.substr(0, path.size() - kDoubleSizeSuffix.size()));
            if (plain) picture = ReadLarge(*plain);
        } else {
            picture = ReadPicture(path);
            All().lastPlainRead = Clock::Frame();
        }
        known = pictures.try_emplace(std::string(path), std::move(picture)).first;
    }
    known->second.lastUsed = std::max(known->second.lastUsed, now);
    return known->second.picture;
}

void PreparePictures(std::vector<std::string> paths) {
    constexpr int kLarge = 1200;  // in pixels; to shrink such a picture would hold up a frame
    static std::jthread reader;
    reader = std::jthread([paths = std::move(paths)](const std::stop_token& stop) {
        const MainThread::Awaited awaited;
        for (const std::string& path : paths) {
            if (stop.stop_requested()) return;
            const int before = changes;
            if (PictureRef picture = ReadPicture(path)) {
                if (picture->Width() > kLarge) picture->Halved()->Halved();  // which are kept
                MainThread::Run([=] {
                    if (changes != before) return;  // new content may have replaced the file
                    All().pictures.try_emplace(path, picture).first->second.lastUsed = kNeverDropped;
                });
            }
        }
    });
}

/// Returns the path of the file with a name in any folder, or an empty text if there is none.
static std::string PathOfNamed(std::string_view name) {
    auto& paths = All().paths;
    if (paths.empty())  // read only when needed: the folder holds a thousand files
        for (std::string& path : Resources::PathsIn("Pictures"))
            paths.emplace(ToLower(path.substr(path.rfind('/') + 1)), std::move(path));
    auto path = paths.find(ToLower(name));
    return path == paths.end() ? "" : path->second;
}

PictureRef Pictures::Named(std::string_view name) {
    const std::string path = PathOfNamed(name);
    return path.empty() ? nullptr : ResourceOf<Picture>::Load(path);
}

PictureRef Pictures::Find(std::string_view name) {
    if (PictureRef picture = ResourceOf<Picture>::Load(PathOf(name))) return picture;
    if (PictureRef picture = Named(name)) return picture;
    PictureRef& tile = All().missing[std::string(name)];
    if (!tile) {
        LogWarning("There is no picture \"{}\".", name);
        tile = std::make_shared<Picture>(std::string(name), 100, 100, std::vector<Picture::Pixel>());
    }
    return tile;
}

/// Returns the version of a file with twice the pixels, or null while it can't be read because others are, or
/// while a page opens, which reads plain pictures.
static PictureRef LargeVersion(const std::string& path) {
    static int64_t lastUsed = -1;  // the number of a frame
    const std::string large = path + std::string(kDoubleSizeSuffix);
    const bool isKnown = All().pictures.contains(large);
    if (!isKnown && (std::exchange(lastUsed, Clock::Frame()) != Clock::Frame() - 1 ||
                     All().lastPlainRead >= Clock::Frame() - 1))
        return nullptr;
    return ResourceOf<Picture>::Load(large);
}

PictureRef Pictures::FindLarge(std::string_view name) {
    const PictureRef large = LargeVersion(PathOf(name));
    return large ? large : Find(name);
}

PictureRef Pictures::SharpFor(const PictureRef& picture, float width) {
    constexpr int kSmall = 128;  // in pixels, as most symbols are
    constexpr float kBlurred = 1.3f;
    if (picture->Width() > kSmall || width < kBlurred * static_cast<float>(picture->Width()) ||
        picture->Path().empty())
        return picture;
    const PictureRef large = LargeVersion(picture->Path());
    return large ? large : picture;
}

bool Pictures::Exists(std::string_view name) { return !FileOf(PathOf(name)).empty(); }

PictureRef Pictures::Decode(std::string_view name, std::span<const std::byte> file) {
    if (file.empty() || file.size() > INT32_MAX) return nullptr;
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    const char* kind = IMG_isPNG(source) ? "PNG" : IMG_isJPG(source) ? "JPG" : nullptr;
    int64_t pixels = !kind ? 0 : *kind == 'P' ? PixelsOfPng(file) : PixelsOfJpeg(file);
    if (pixels <= 0 || pixels > kMaxPixels) {
        SDL_RWclose(source);
        return nullptr;
    }
    return ToPicture(name, Surface(IMG_LoadTyped_RW(source, 1, kind)));
}

std::vector<std::byte> Pictures::ToPng(const Picture& picture) {
    std::vector<std::byte> file;
    if (picture.IsMissing()) return file;
    std::vector<Picture::Pixel> pixels = picture.Pixels();
    for (Picture::Pixel& pixel : pixels) {
        Picture::Pixel alpha = pixel >> 24, plain = alpha << 24;
        for (int shift = 0; shift < 24 && alpha > 0; shift += 8)
            plain |= std::min<Picture::Pixel>(255, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha)
                     << shift;
        pixel = plain;
    }
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), picture.Width(), picture.Height(), 32,
                                                       picture.Width() * 4, SDL_PIXELFORMAT_ARGB8888));
    SDL_RWops* target = SDL_AllocRW();
    if (!surface || !target) throw std::bad_alloc();
    target->type = SDL_RWOPS_UNKNOWN;
    target->hidden.unknown.data1 = &file;
    target->size = [](SDL_RWops*) -> Sint64 { return -1; };
    target->seek = [](SDL_RWops*, Sint64, int) -> Sint64 { return -1; };
    target->read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
    target->write = [](SDL_RWops* self, const void* data, size_t size, size_t count) {
        auto& bytes = *static_cast<std::vector<std::byte>*>(self->hidden.unknown.data1);
        auto* start = static_cast<const std::byte*>(data);
        bytes.insert(bytes.end(), start, start + size * count);
        return count;
    };
    target->close = [](SDL_RWops* self) {
        SDL_FreeRW(self);
        return 0;
    };
    if (IMG_SavePNG_RW(surface.get(), target, 1) != 0) file.clear();
    return file;
}

}  // namespace talvenor
