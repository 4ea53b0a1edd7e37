#include "engine/draw/HardwareRenderer.h"

#include <SDL.h>

#include <algorithm>
#include <string_view>

#include "engine/core/Log.h"

namespace talvenor {
namespace {

// Colours are premultiplied by their alpha. Colours with an alpha of 0 are simply added, which makes them
// glow.
SDL_BlendMode Blending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

/// Returns what OpenGL calls the card of the current window.
std::string_view NameOfCard() {
    constexpr unsigned kRendererName = 0x1F01;  // GL_RENDERER
    auto getString = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    const char* name = getString && SDL_GL_GetCurrentContext() ? getString(kRendererName) : nullptr;
    return name ? name : "unknown card";
}

bool IsSoftwareDriver() {
    if (SDL_GetHint(SDL_HINT_RENDER_DRIVER)) return false;  // the user has chosen this one
    const std::string_view card = NameOfCard();
    for (const char* software : {"llvmpipe", "softpipe", "SwiftShader", "swrast"})
        if (card.find(software) != card.npos) return true;
    return false;
}

constexpr size_t kMaxVertices = 60000;

}  // namespace

std::unique_ptr<HardwareRenderer> HardwareRenderer::Create(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Renderer* renderer =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!renderer) return nullptr;
    if (IsSoftwareDriver() || SDL_SetRenderDrawBlendMode(renderer, Blending()) != 0) {
        SDL_DestroyRenderer(renderer);
        return nullptr;
    }
    SDL_RendererInfo info;
    if (SDL_GetRendererInfo(renderer, &info) == 0) LogInfo("Drawing with {} ({}).", info.name, NameOfCard());
    return std::unique_ptr<HardwareRenderer>(new HardwareRenderer(renderer));
}

HardwareRenderer::~HardwareRenderer() { SDL_DestroyRenderer(renderer_); }  // with its textures

SDL_Texture* HardwareRenderer::TextureOf(const Picture* picture) {
    auto [found, isNew] = textures_.try_emplace(picture->Id());
    found->second.lastUsed = frame_;
    if (!isNew) return found->second.texture;
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer_, &info);
    while ((info.max_texture_width && picture->Width() > info.max_texture_width) ||
           (info.max_texture_height && picture->Height() > info.max_texture_height))
        picture = picture->Halved().get();
    SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                             picture->Width(), picture->Height());
    if (texture) {
        SDL_UpdateTexture(texture, nullptr, picture->Pixels().data(), picture->Width() * 4);
        SDL_SetTextureBlendMode(texture, Blending());
    }
    return found->second.texture = texture;
}

void HardwareRenderer::DropOldTextures() {
    constexpr int64_t kFrames = 300;
    if (++frame_ % kFrames) return;
    std::erase_if(textures_, [&](const auto& entry) {
        if (entry.second.lastUsed > frame_ - kFrames) return false;
        if (entry.second.texture) SDL_DestroyTexture(entry.second.texture);
        return true;
    });
}

void HardwareRenderer::Flush() {
    if (!indices_.empty()) {
        const Vertex& first = vertices_.front();
        SDL_RenderGeometryRaw(renderer_, texture_, &first.x, sizeof(Vertex),
                              reinterpret_cast<const SDL_Color*>(first.color), sizeof(Vertex), &first.u,
                              sizeof(Vertex), static_cast<int>(vertices_.size()), indices_.data(),
                              static_cast<int>(indices_.size()), sizeof(int));
    }
    vertices_.clear();
    indices_.clear();
}

void HardwareRenderer::Draw(const DrawList& list) {
    DropOldTextures();
    SDL_RenderSetClipRect(renderer_, nullptr);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    const PixelBox whole{0, 0, list.Width(), list.Height()};
    clip_ = whole;
    for (const DrawList::Piece& piece : list.Pieces()) {
        SDL_Texture* texture = piece.picture ? TextureOf(piece.picture) : nullptr;
        if (piece.picture && !texture) continue;
        // Rectangles were clipped when they were recorded; only shapes may need clipping by the card.
        PixelBox clip = whole;
        auto corners = list.CornersOf(piece);
        for (const auto& corner : corners) {
            if (corner.x < piece.box.left || corner.x > piece.box.right || corner.y < piece.box.top ||
                corner.y > piece.box.bottom)
                clip = piece.box;
        }
        bool isOtherClip = !clip.Covers(clip_) || !clip_.Covers(clip);
        if (texture != texture_ || isOtherClip || vertices_.size() > kMaxVertices) {
            Flush();
            texture_ = texture;
            if (isOtherClip) {
                SDL_Rect area{clip.left, clip.top, clip.Width(), clip.Height()};
                SDL_RenderSetClipRect(renderer_, &area);
                clip_ = clip;
            }
        }
        float width = piece.picture ? piece.picture->Width() : 1,
              height = piece.picture ? piece.picture->Height() : 1;
        auto first = static_cast<int>(vertices_.size());
        auto add = [&](float x, float y, float u, float v) {
            Picture::Pixel color = piece.color;
            // Clamped, because SDL draws nothing at all if a rounding error leads out of the picture.
            vertices_.push_back({x,
                                 y,
                                 std::clamp(u / width, 0.f, 1.f),
                                 std::clamp(v / height, 0.f, 1.f),
                                 {static_cast<uint8_t>(color >> 16), static_cast<uint8_t>(color >> 8),
                                  static_cast<uint8_t>(color), static_cast<uint8_t>(color >> 24)}});
        };
        if (corners.empty()) {
            const PixelBox& box = piece.box;
            float right = piece.u + box.Width() * piece.uStep, bottom = piece.v + box.Height() * piece.vStep;
            add(box.left, box.top, piece.u, piece.v);
            add(box.right, box.top, right, piece.v);
            add(box.right, box.bottom, right, bottom);
            add(box.left, box.bottom, piece.u, bottom);
        }
        for (const auto& corner : corners) add(corner.x, corner.y, corner.u, corner.v);
        for (int i = first + 2; i < static_cast<int>(vertices_.size()); ++i)
            indices_.insert(indices_.end(), {first, i - 1, i});
    }
    Flush();
    SDL_RenderPresent(renderer_);
}

}  // namespace talvenor
