#include "engine/draw/DrawList.h"

namespace talvenor {

void DrawList::Add(Piece piece, std::span<const Corner> corners) {
    piece.firstCorner = static_cast<uint32_t>(corners_.size());
    piece.cornerCount = static_cast<uint32_t>(corners.size());
    corners_.insert(corners_.end(), corners.begin(), corners.end());
    pieces_.push_back(piece);
}

void DrawList::Clear() {
    pieces_.clear();
    corners_.clear();
    kept_.clear();
}

}  // namespace talvenor
