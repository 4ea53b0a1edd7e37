#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/DrawList.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace talvenor {

/// Draws lists with the graphics card.
class HardwareRenderer {
public:
    /// Returns null if our own rasteriser should draw instead. It is faster than a graphics card that the
    /// processor only emulates.
    static std::unique_ptr<HardwareRenderer> Create(SDL_Window* window);
    ~HardwareRenderer();

    void Draw(const DrawList& list);

private:
    explicit HardwareRenderer(SDL_Renderer* renderer) : renderer_(renderer) {}
    SDL_Texture* TextureOf(const Picture* picture);
    void DropOldTextures();
    void Flush();

    struct Texture {
        SDL_Texture* texture;
        int64_t lastUsed;
    };
    SDL_Renderer* renderer_;
    std::unordered_map<uint64_t, Texture> textures_;
    int64_t frame_ = 0;

    struct Vertex {
        float x, y, u, v;
        uint8_t color[4];
    };
    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
    SDL_Texture* texture_ = nullptr;
    PixelBox clip_;
};

}  // namespace talvenor
