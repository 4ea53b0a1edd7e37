#include "engine/draw/Picture.h"

#include <algorithm>
#include <atomic>
#include <climits>
#include <cmath>
#include <numbers>

namespace talvenor {

static std::atomic<uint64_t> lastId = 0;  // pictures from the web are made on other threads

static std::vector<Picture::Run> FindRuns(int width, int height, const std::vector<Picture::Pixel>& pixels) {
    const auto isSeen = [](Picture::Pixel pixel) { return pixel != 0; };
    std::vector<Picture::Run> runs(pixels.empty() ? 0 : height);
    auto row = pixels.begin();
    for (Picture::Run& run : runs) {
        const auto end = row + width, first = std::find_if(row, end, isSeen);
        const auto last =
            std::find_if(std::make_reverse_iterator(end), std::make_reverse_iterator(row), isSeen);
        run = {static_cast<int>(first - row), static_cast<int>(last.base() - row)};
        row = end;
    }
    return runs;
}

static Rect Around(const std::vector<Picture::Run>& runs) {
    int left = INT_MAX, right = 0, top = INT_MAX, bottom = 0;
    for (int y = 0; y < std::ssize(runs); ++y) {
        if (runs[y].IsEmpty()) continue;
        left = std::min(left, runs[y].from), right = std::max(right, runs[y].to);
        top = std::min(top, y), bottom = y + 1;
    }
    if (left >= right) return {};
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

Picture::Picture(std::string name, int width, int height, std::vector<Pixel> pixels, PictureBorder border,
                 std::string path)
    : name_(std::move(name)),
      path_(std::move(path)),
      id_(++lastId),
      width_(width),
      height_(height),
      pixels_(std::move(pixels)),
      border_(border) {
    opaque_ = !pixels_.empty() &&
              std::all_of(pixels_.begin(), pixels_.end(), [](Pixel pixel) { return pixel >> 24 == 255; });
    runs_ = FindRuns(width_, height_, pixels_);
    seen_ = Around(runs_);
}

Picture::~Picture() = default;

const PictureRef& Picture::Greyed(float amount) const {
    if (!greyed_ || greyedBy_ != amount) {
        std::vector<Pixel> pixels = pixels_;
        auto factor = static_cast<int>(amount * 256);
        for (Pixel& pixel : pixels) {
            int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
            int grey = (red * 77 + green * 151 + blue * 28) >> 8;
            auto mix = [&](int value) { return static_cast<Pixel>(value + ((grey - value) * factor >> 8)); };
            pixel = (pixel & 0xFF000000) | mix(red) << 16 | mix(green) << 8 | mix(blue);
        }
        greyed_ = std::make_shared<Picture>(name_, width_, height_, std::move(pixels), border_);
        greyedBy_ = amount;
    }
    return greyed_;
}

const PictureRef& Picture::Halved() const {
    if (!halved_) {
        int width = std::max(1, width_ / 2), height = std::max(1, height_ / 2);
        std::vector<Pixel> pixels(static_cast<size_t>(width) * height);
        for (int y = 0; y < height; ++y) {
            const Pixel* upper = &pixels_[static_cast<size_t>(std::min(y * 2, height_ - 1)) * width_];
            const Pixel* lower = &pixels_[static_cast<size_t>(std::min(y * 2 + 1, height_ - 1)) * width_];
            for (int x = 0; x < width; ++x) {
                int left = std::min(x * 2, width_ - 1), right = std::min(x * 2 + 1, width_ - 1);
                constexpr Pixel kTwoChannels = 0x00FF00FF;  // with room for their sums
                Pixel low = 0x00020002, high = low;
                for (Pixel pixel : {upper[left], upper[right], lower[left], lower[right]})
                    low += pixel & kTwoChannels, high += pixel >> 8 & kTwoChannels;
                pixels[static_cast<size_t>(y) * width + x] =
                    (low >> 2 & kTwoChannels) | (high >> 2 & kTwoChannels) << 8;
            }
        }
        halved_ = std::make_shared<Picture>(name_, width, height, std::move(pixels));
    }
    return halved_;
}

/// Finds a hull around all that is visible in a box. If that covers too much empty space, halves the box and
/// finds a hull for each half.
static void FindHulls(const Picture& picture, Rect box, std::vector<Hull>& hulls) {
    constexpr size_t kCorners = std::tuple_size_v<Hull>;
    static const Hull kDirections = [] {
        Hull directions;
        for (size_t i = 0; i < kCorners; ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kCorners;
            directions[i] = {std::sin(angle), -std::cos(angle)};
        }
        return directions;
    }();
    const auto isSeen = [](Picture::Pixel pixel) { return pixel >> 24 >= 128; };
    Hull hull;
    std::array<float, kCorners> farthest;
    farthest.fill(-1e6f);
    float seen = 0, room = 0;
    for (int y = static_cast<int>(box.y); y < static_cast<int>(box.Top()); ++y) {
        const Picture::Pixel* row = &picture.Pixels()[static_cast<size_t>(y) * picture.Width()];
        const Picture::Pixel* end = row + static_cast<int>(box.Right());
        const Picture::Pixel* first = std::find_if(row + static_cast<int>(box.x), end, isSeen);
        if (first == end) continue;
        while (!isSeen(end[-1])) --end;
        seen += static_cast<float>(std::count_if(first, end, isSeen));
        for (size_t i = 0; i < kCorners; ++i) {
            const Vector2 place{(kDirections[i].x > 0 ? end : first) - row, y + 0.5f};
            const float away = glm::dot(place, kDirections[i]);
            if (away > farthest[i]) farthest[i] = away, hull[i] = place;
        }
    }
    if (seen == 0) return;
    for (size_t i = 0; i < kCorners; ++i) {
        const Vector2 from = hull[i], to = hull[(i + 1) % kCorners];
        room += (from.x * to.y - to.x * from.y) / 2;
    }
    constexpr float kSpare = 90;  // empty pixels that a hull may cover
    if (room - seen < kSpare) return hulls.push_back(hull);
    Rect half = box, other = box;
    if (box.width > box.height) {
        half.width = std::floor(box.width / 2);
        other = {half.Right(), box.y, box.width - half.width, box.height};
    } else {
        half.height = std::floor(box.height / 2);
        other = {box.x, half.Top(), box.width, box.height - half.height};
    }
    FindHulls(picture, half, hulls);
    FindHulls(picture, other, hulls);
}

const std::vector<Hull>& Picture::Hulls() const {
    if (hulls_.empty() && !pixels_.empty()) FindHulls(*this, seen_, hulls_);
    return hulls_;
}

}  // namespace talvenor
