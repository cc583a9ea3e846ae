#pragma once

#include "engine/drawing/Canvas.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

/// Everything that one frame shows, as triangles in the order of drawing, gathered into as few calls as
/// possible. Knows no graphics chip; the `Painter` sends it there.
class DrawList final : public Canvas {
public:
    /// One call may show this many textures: sprites of different sheets alternate by depth.
    static constexpr int mostTextures = 8;

    struct Frame {
        Size screen;  ///< in points; fills the frame
        int width = 0, height = 0;
        bool rowsFromTop = false;  ///< as those of a texture; the window's begin at the bottom
        int texturesInCall = mostTextures;
    };

    struct Vertex {
        Vec2 at;      ///< -1 to 1 over the frame
        Vec2 share;   ///< of the texture's width and height
        Color color;  ///< premultiplied
        float slot;
    };

    /// In pixels of the frame, counted as its rows are.
    struct Box {
        int x = 0, y = 0, width = 0, height = 0;
        bool isEmpty() const { return width <= 0 || height <= 0; }
        Box intersection(const Box& other) const;
        friend bool operator==(const Box&, const Box&) = default;
    };

    enum class Mask : std::uint8_t { None, Marking, Inside, Outside };

    struct State {
        const Shader* shader = nullptr;
        Box clip;
        Mask mask = Mask::None;
        std::uint8_t maskNumber = 0;
        float threshold = 0;
        bool insideOnly = false;  ///< `Blend::Inside`
        bool sameAs(const State& other) const;
    };

    struct Call {
        State state;
        std::array<unsigned, mostTextures> textures{};  ///< 0 is plain white
        int textureCount = 0;
        bool clearsMasks = false;
        std::uint32_t firstIndex = 0;
        std::uint32_t indexCount = 0;
        Vec2 lowest{1, 1}, highest{-1, -1};  ///< around its triangles
    };

    /// Empty again.
    void begin(const Frame& frame);
    const Frame& frame() const { return frame_; }

    const std::vector<Vertex>& vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& indices() const { return indices_; }
    const std::vector<Call>& calls() const { return calls_; }
    /// The pixels that the call may change.
    Box reach(const Call& call) const;

    void place(const Transform& toScreen, Color tint, float opacity) override;
    const Transform& placed() const override { return placed_; }
    bool sees(const Rect& box) const override;
    void picture(const Picture& picture, const Rect& box) override;
    void triangles(const Texture& texture, std::span<const Corner> corners,
                   std::span<const std::uint16_t> indices) override;
    void fill(const Rect& box, Color color) override;
    void polygon(std::span<const Vec2> outline, Color color) override;
    void setBlend(Blend blend) override;
    void setShader(const Shader* shader) override;
    void pushClip(const Rect& box) override;
    void popClip() override;
    void beginMask(float threshold) override;
    void useMask(bool inside) override;
    void endMask() override;

private:
    Color mixed(Color color) const;
    /// The slot of the texture in a call that takes the next triangles.
    float slotFor(unsigned texture);
    void addFan(std::uint32_t first, std::size_t corners);
    void extendReach(std::uint32_t first);

    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<Call> calls_;
    std::vector<Box> clips_;
    Frame frame_;
    Transform toFrame_;
    Transform placed_;  ///< from the node to the screen
    Transform ownToFrame_;
    Color tint_;
    float opacity_ = 255;
    bool additive_ = false;
    bool clearsMasks_ = false;
    std::uint8_t lastMask_ = 0;
    State state_;
};
