#include "engine/draw/DrawList.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace talvenor {

std::pair<int, int> Showing(int from, int to, float at, float step, float low, float high) {
    const auto [begin, end] = std::minmax({(low - at) / step, (high - at) / step});
    const auto within = [&](float pixels) {
        return from + static_cast<int>(std::clamp(pixels, 0.f, static_cast<float>(to - from)));
    };
    return {within(std::floor(begin)), within(std::ceil(end))};
}

void DrawList::Add(Piece piece, std::span<const Corner> corners) {
    piece.firstCorner = static_cast<uint32_t>(corners_.size());
    piece.cornerCount = static_cast<uint32_t>(corners.size());
    corners_.insert(corners_.end(), corners.begin(), corners.end());
    pieces_.push_back(piece);
}

void DrawList::Add(const DrawList& other, float size, float alpha) {
    const auto placed = [size](float at, int otherLength, int length) {
        return (at - static_cast<float>(otherLength) / 2) * size + static_cast<float>(length) / 2;
    };
    const auto across = [&](float x) { return placed(x, other.width_, width_); };
    const auto down = [&](float y) { return placed(y, other.height_, height_); };
    const auto whole = [](float pixels) { return static_cast<int>(std::lround(pixels)); };
    for (Piece piece : other.pieces_) {
        const PixelBox from = piece.box;
        piece.box = {whole(across(static_cast<float>(from.left))), whole(down(static_cast<float>(from.top))),
                     whole(across(static_cast<float>(from.right))),
                     whole(down(static_cast<float>(from.bottom)))};
        piece.box = piece.box.Common({0, 0, width_, height_});
        if (piece.box.IsEmpty()) continue;
        piece.uStep /= size, piece.vStep /= size;
        piece.u += (static_cast<float>(piece.box.left) - across(static_cast<float>(from.left))) * piece.uStep;
        piece.v += (static_cast<float>(piece.box.top) - down(static_cast<float>(from.top))) * piece.vStep;
        Picture::Pixel color = 0;
        for (int shift = 0; shift < 32; shift += 8)
            color |= static_cast<Picture::Pixel>(static_cast<float>(piece.color >> shift & 255) * alpha)
                     << shift;
        piece.color = color;
        const auto corners = other.CornersOf(piece);
        piece.firstCorner = static_cast<uint32_t>(corners_.size());
        for (const Corner& corner : corners)
            corners_.push_back({across(corner.x), down(corner.y), corner.u, corner.v});
        pieces_.push_back(piece);
    }
    keptPictures_.insert(keptPictures_.end(), other.keptPictures_.begin(), other.keptPictures_.end());
}

std::vector<PixelBox> DrawList::ChangesSince(const DrawList& earlier) const {
    if (width_ != earlier.width_ || height_ != earlier.height_) return {{0, 0, width_, height_}};
    const auto isSame = [&](const Piece& now, Piece then) {
        const auto corners = earlier.CornersOf(then);
        then.firstCorner = now.firstCorner;
        return now == then && std::ranges::equal(CornersOf(now), corners);
    };
    // Skips what is equal at the beginning and at the end: pieces that move are drawn after the ground, and
    // before what stands in front of them.
    const std::span<const Piece> now = pieces_, then = earlier.pieces_;
    const auto [begin, thenBegin] = std::mismatch(now.begin(), now.end(), then.begin(), then.end(), isSame);
    const auto [end, thenEnd] = std::mismatch(now.rbegin(), std::make_reverse_iterator(begin), then.rbegin(),
                                              std::make_reverse_iterator(thenBegin), isSame);
    std::vector<PixelBox> changes;
    for (const Piece& piece : std::span(begin, end.base())) changes.push_back(piece.box);
    for (const Piece& piece : std::span(thenBegin, thenEnd.base())) changes.push_back(piece.box);
    return changes;
}

void DrawList::Clear() {
    pieces_.clear();
    corners_.clear();
    keptPictures_.clear();
}

}  // namespace talvenor
