#pragma once

#include <string>
#include <unordered_map>

class DrawList;
class Shader;
class Texture;

/// Sends draw lists to the graphics chip.
class Painter {
public:
    struct Figures {
        int calls = 0;
        int triangles = 0;
    };

    Painter();
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    /// Clears the frame and draws on it.
    void drawFrame(const DrawList& list, int width, int height);
    /// The same into a texture, which begins transparent.
    void drawInto(const Texture& target, const DrawList& list);

    /// Of the last list.
    const Figures& figures() const { return figures_; }

private:
    void draw(const DrawList& list);
    unsigned programFor(const Shader& shader);

    unsigned plain_ = 0;
    unsigned marking_ = 0;
    std::unordered_map<std::string, unsigned> programs_;  ///< by the code of the shader; 0 where it is faulty
    unsigned white_ = 0;
    unsigned layout_ = 0;
    unsigned vertices_ = 0;
    unsigned indices_ = 0;
    Figures figures_;
};
