/*
 * Records a frame as vertices, indices and calls for a painter to draw later. begin empties the
 * lists and place sets how a node's space reaches the frame; then each drawing method gets a
 * texture slot from slotFor, appends its corners and widens the reach of the current call. Calls
 * are shared as long as the state stays equal and a slot is free. slotFor has to run before
 * indices are added, because a new call notes where its own begin.
 */
#include "engine/drawing/DrawList.h"

#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cmath>

namespace {

// Clamped before the cast, which is undefined for values that do not fit; the half rounds to the
// nearest number.
std::uint8_t byte(float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

}  // namespace

DrawList::Box DrawList::Box::intersection(const Box& other) const {
    const int left = std::max(x, other.x), bottom = std::max(y, other.y);
    const int right = std::min(x + width, other.x + other.width);
    const int top = std::min(y + height, other.y + other.height);
    // Boxes that do not meet give a size of 0, never a negative one.
    return {left, bottom, std::max(0, right - left), std::max(0, top - bottom)};
}

bool DrawList::State::sameAs(const State& other) const {
    // Two shader objects with equal contents count as the same, so they can share a call.
    const bool sameShader = shader == other.shader || (shader && other.shader && *shader == *other.shader);
    return sameShader && clip == other.clip && mask == other.mask && maskNumber == other.maskNumber &&
           threshold == other.threshold && insideOnly == other.insideOnly;
}

void DrawList::begin(const Frame& frame) {
    vertices_.clear();
    indices_.clear();
    calls_.clear();
    clips_.clear();
    frame_ = frame;
    const float up = frame.rowsFromTop ? -1 : 1;
    // Maps the screen to -1 to 1. On a screen 500 high, y 0 becomes -1 and y 500 becomes 1; with
    // rows from the top it is the other way round.
    toFrame_ = {2 / frame.screen.width, 0, 0, up * 2 / frame.screen.height, -1, -up};
    clearsMasks_ = false;
    lastMask_ = 0;
    state_ = {.clip = {0, 0, frame.width, frame.height}};
    // Comes last, since place uses toFrame_ and, through setShader, the mask in state_.
    place({}, {}, 255);
}

void DrawList::place(const Transform& toScreen, Color tint, float opacity) {
    placed_ = toScreen;
    ownToFrame_ = toFrame_ * toScreen;
    tint_ = tint;
    opacity_ = opacity;
    setBlend(Blend::Normal);
    setShader(nullptr);
}

void DrawList::setBlend(Blend blend) {
    additive_ = blend == Blend::Additive;
    state_.insideOnly = blend == Blend::Inside;
}

void DrawList::setShader(const Shader* shader) {
    // A shader set while a mask is being marked is dropped, not kept for useMask.
    state_.shader = state_.mask == Mask::Marking ? nullptr : shader;
}

/// With premultiplied colours a point of opacity 0 adds its light and covers nothing, so additive pictures
/// need no call of their own.
Color DrawList::mixed(Color color) const {
    // The threshold looks at opacity alone, so the node's tint and opacity do not change the
    // shape.
    if (state_.mask == Mask::Marking) return {color.a, color.a, color.a, color.a};
    // Red 200 with a white tint, alpha 255 and opacity 51 gives alpha 51 and red 200 * 51 / 255 =
    // 40.
    const float alpha = color.a * std::clamp(opacity_, 0.0f, 255.0f) / 255;
    const auto channel = [&](int own, int tint) { return byte(own * tint * alpha / (255 * 255)); };
    return {channel(color.r, tint_.r), channel(color.g, tint_.g), channel(color.b, tint_.b),
            additive_ ? std::uint8_t(0) : byte(alpha)};
}

bool DrawList::sees(const Rect& box) const {
    // A node of opacity 0 shows nothing but can still mark a mask.
    if (opacity_ <= 0 && state_.mask != Mask::Marking) return false;
    const Rect onFrame = ownToFrame_.box(box);
    const Box& clip = state_.clip;
    const float left = (onFrame.x + 1) / 2 * frame_.width, right = (onFrame.right() + 1) / 2 * frame_.width;
    const float bottom = (onFrame.y + 1) / 2 * frame_.height, top = (onFrame.top() + 1) / 2 * frame_.height;
    return right > clip.x && left < clip.x + clip.width && top > clip.y && bottom < clip.y + clip.height;
}

float DrawList::slotFor(unsigned texture) {
    // A call with a shader of its own, or one that marks a mask, holds a single texture.
    const bool isPlain = !state_.shader && state_.mask != Mask::Marking;
    const int room = isPlain ? frame_.texturesInCall : 1;
    if (!calls_.empty() && !clearsMasks_ && calls_.back().state.sameAs(state_)) {
        Call& call = calls_.back();
        int slot = 0;
        while (slot < call.textureCount && call.textures[slot] != texture) ++slot;
        // The slot is either the texture's own or the next free one. With room for 8 and 8 other
        // textures in the call it is 8, which starts a new call.
        if (slot < room) {
            if (slot == call.textureCount) call.textures[call.textureCount++] = texture;
            return static_cast<float>(slot);
        }
    }
    calls_.push_back({.state = state_,
                      .textures = {texture},
                      .textureCount = 1,
                      .clearsMasks = clearsMasks_,
                      .firstIndex = static_cast<std::uint32_t>(indices_.size())});
    clearsMasks_ = false;
    return 0;
}

void DrawList::addFan(std::uint32_t first, std::size_t corners) {
    // Triangles that share the first corner: 5 corners give 0 1 2, 0 2 3 and 0 3 4, so 9 indices.
    // This fits only shapes without dents, and callers pass at least 3 corners.
    for (std::uint32_t i = 2; i < corners; ++i)
        indices_.insert(indices_.end(), {first, first + i - 1, first + i});
    calls_.back().indexCount += static_cast<std::uint32_t>(corners - 2) * 3;
    extendReach(first);
}

void DrawList::extendReach(std::uint32_t first) {
    Call& call = calls_.back();
    // Goes from the first new vertex to the end, so it must run after the corners are added and
    // before others follow.
    for (auto vertex = vertices_.begin() + first; vertex != vertices_.end(); ++vertex) {
        call.lowest = {std::min(call.lowest.x, vertex->at.x), std::min(call.lowest.y, vertex->at.y)};
        call.highest = {std::max(call.highest.x, vertex->at.x), std::max(call.highest.y, vertex->at.y)};
    }
}

DrawList::Box DrawList::reach(const Call& call) const {
    const auto pixel = [](float share, int size, int rim) {
        return static_cast<int>(std::clamp((share + 1) / 2, 0.0f, 1.0f) * size) + rim;
    };
    // The rim allows for rounding: in a frame 100 wide, shares from -0.5 to 0 are pixels 25 to 50
    // and reach from 24 up to 52. The clip cuts off what passes the frame's edge.
    const int left = pixel(call.lowest.x, frame_.width, -1), right = pixel(call.highest.x, frame_.width, 2);
    const int bottom = pixel(call.lowest.y, frame_.height, -1), top = pixel(call.highest.y, frame_.height, 2);
    return call.state.clip.intersection({left, bottom, right - left, top - bottom});
}

void DrawList::picture(const Picture& picture, const Rect& box) {
    // Only for the test of what shows. A box at x 10 with width -4 covers 6 to 10, while the
    // corners below keep the negative stretch that mirrors the picture.
    const Rect upright{std::min(box.x, box.right()), std::min(box.y, box.top()), std::abs(box.width),
                       std::abs(box.height)};
    const Rect shown = picture.shown();
    if (!picture || shown.isEmpty() || !sees(upright)) return;

    const float slot = slotFor(picture.texture->handle());
    const Color color = mixed({});
    const Vec2 stretch{box.width / picture.size.width, box.height / picture.size.height};
    const Vec2 texels{1.0f / picture.texture->width(), 1.0f / picture.texture->height()};
    const auto first = static_cast<std::uint32_t>(vertices_.size());
    for (const Vec2 corner : {Vec2{shown.x, shown.y}, Vec2{shown.right(), shown.y},
                              Vec2{shown.right(), shown.top()}, Vec2{shown.x, shown.top()}})
        vertices_.push_back(
            {ownToFrame_(box.origin() + corner * stretch), picture.texelAt(corner) * texels, color, slot});
    addFan(first, 4);
}

void DrawList::triangles(const Texture& texture, std::span<const Corner> corners,
                         std::span<const std::uint16_t> indices) {
    if (indices.empty() || (opacity_ <= 0 && state_.mask != Mask::Marking)) return;
    const float slot = slotFor(texture.handle());
    const Vec2 texels{1.0f / texture.width(), 1.0f / texture.height()};
    const auto first = static_cast<std::uint32_t>(vertices_.size());
    for (const Corner& corner : corners)
        vertices_.push_back({ownToFrame_(corner.at), corner.texel * texels, mixed(corner.color), slot});
    // The caller counts from its own first corner, so each index moves on by the vertices already
    // in the list.
    for (const std::uint16_t index : indices) indices_.push_back(first + index);
    calls_.back().indexCount += static_cast<std::uint32_t>(indices.size());
    extendReach(first);
}

void DrawList::fill(const Rect& box, Color color) {
    if (!sees(box)) return;
    const std::array<Vec2, 4> corners{Vec2{box.x, box.y}, Vec2{box.right(), box.y},
                                      Vec2{box.right(), box.top()}, Vec2{box.x, box.top()}};
    polygon(corners, color);
}

void DrawList::polygon(std::span<const Vec2> outline, Color color) {
    if (outline.size() < 3 || (opacity_ <= 0 && state_.mask != Mask::Marking)) return;
    // Texture 0 takes a slot like any other, so plain shapes can share a call with pictures.
    const float slot = slotFor(0);
    const Color shown = mixed(color);
    const auto first = static_cast<std::uint32_t>(vertices_.size());
    for (const Vec2 corner : outline) vertices_.push_back({ownToFrame_(corner), {0.5f, 0.5f}, shown, slot});
    addFan(first, outline.size());
}

void DrawList::pushClip(const Rect& box) {
    const Rect onFrame = ownToFrame_.box(box);
    const auto pixel = [](float share, int size) {
        return static_cast<int>(std::lround(std::clamp((share + 1) / 2, 0.0f, 1.0f) * size));
    };
    // Edges are rounded rather than sizes, so clips that share an edge meet without a gap.
    const int left = pixel(onFrame.x, frame_.width), bottom = pixel(onFrame.y, frame_.height);
    const Box clip{left, bottom, pixel(onFrame.right(), frame_.width) - left,
                   pixel(onFrame.top(), frame_.height) - bottom};
    clips_.push_back(state_.clip);
    state_.clip = state_.clip.intersection(clip);
}

void DrawList::popClip() {
    // Needs a pushClip before it, as an empty stack has no last clip.
    state_.clip = clips_.back();
    clips_.pop_back();
}

/// Each mask marks the frame with a number of its own, so that none has to be wiped out before the next one.
void DrawList::beginMask(float threshold) {
    // 0 stands for no mask. When the count wraps round to it, numbering starts again at 1, and old
    // marks must be cleared because they may bear the same numbers.
    if (++lastMask_ == 0) lastMask_ = 1, clearsMasks_ = true;
    state_.mask = Mask::Marking;
    state_.maskNumber = lastMask_;
    state_.threshold = threshold;
}

void DrawList::useMask(bool inside) {
    state_.mask = inside ? Mask::Inside : Mask::Outside;
    // Only marking uses the threshold. Left in the state, it would keep later drawing from sharing
    // calls after endMask.
    state_.threshold = 0;
}

void DrawList::endMask() {
    state_.mask = Mask::None;
    state_.maskNumber = 0;
}
