#pragma once

#include "engine/drawing/DrawList.h"

#include <span>
#include <string>
#include <unordered_map>

class Texture;

/// Sends draw lists to the graphics chip.
class Painter {
public:
    struct Figures {
        int calls = 0;
        int triangles = 0;
        int lists = 0;      ///< drawn so far
        double pixels = 0;  ///< of them all
    };

    /// A texture made ready for drawing into it.
    class Target {
    public:
        explicit Target(const Texture& texture);
        ~Target();
        Target(const Target&) = delete;
        Target& operator=(const Target&) = delete;

        unsigned frame() const { return frame_; }

    private:
        unsigned frame_ = 0;
        unsigned masks_ = 0;
    };

    Painter();
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    /// How many textures a call should show at most.
    int texturesInCall() const { return texturesInCall_; }

    /// Draws parts of the window's frame anew, on black. The rest stays as it is.
    void drawFrame(const Target& frame, const DrawList& list, std::span<const DrawList::Box> parts);
    /// Draws into a texture, which begins transparent.
    void drawInto(const Texture& texture, const DrawList& list);

    /// Calls and triangles are those of the last list.
    const Figures& figures() const { return figures_; }

private:
    void draw(const Target& target, const DrawList& list, std::span<const DrawList::Box> parts);
    void setState(const DrawList::Call& call);
    unsigned programFor(const DrawList::Call& call);

    int texturesInCall_ = 1;
    unsigned plain_ = 0;
    unsigned mixed_ = 0;  ///< shows several textures
    unsigned marking_ = 0;
    std::unordered_map<std::string, unsigned> programs_;  ///< by the code of the shader; 0 where it is faulty
    unsigned white_ = 0;
    unsigned layout_ = 0;
    unsigned vertices_ = 0;
    unsigned indices_ = 0;
    Figures figures_;
};
