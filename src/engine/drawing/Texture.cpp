/*
 * Creates, fills, reads back and deletes textures on the graphics chip, and converts pixels on the
 * way. Full textures hold premultiplied colours: `sendPremultiplied` sees to that on upload, and
 * `read` undoes it. Two counters for the whole program follow the bytes in use and the number of
 * changes. The constructors rely on `makeHandle` leaving the new texture bound.
 */
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

namespace {

std::size_t bytesOnChip = 0;  // the chip's memory is one for the whole program
std::size_t contents = 0;

void undoPremultiplying(Image& image) {
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        const unsigned alpha = image.pixels[i + 3];
        // Opaque pixels need no change, and alpha 0 would divide by zero.
        if (alpha == 255 || alpha == 0) continue;
        // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 + 64) / 128
        // = 128. The limit catches channels above their alpha, which would overflow a byte.
        for (std::size_t channel = i; channel < i + 3; ++channel)
            image.pixels[channel] =
                static_cast<std::uint8_t>(std::min(255u, (image.pixels[channel] * 255 + alpha / 2) / alpha));
    }
}

std::vector<std::uint16_t> at16Bits(const Image& image) {
    std::vector<std::uint16_t> pixels(image.pixels.size() / 4);
    for (std::size_t i = 0; i < pixels.size(); ++i) {
        const std::uint8_t* from = &image.pixels[i * 4];
        // Red keeps 5 bits, green 6 and blue 5; alpha is dropped. White becomes 31, 63, 31, that
        // is 65535.
        pixels[i] = static_cast<std::uint16_t>((from[0] >> 3) << 11 | (from[1] >> 2) << 5 | from[2] >> 3);
    }
    return pixels;
}

unsigned makeHandle() {
    Texture::countChange();
    GLuint handle = 0;
    glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    // Rows are packed without gaps. Three 16-bit pixels take 6 bytes, which the default alignment
    // of 4 would read as 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // The default filter expects mipmaps, and without them the texture would be incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return handle;
}

/// Sends the pixels as the chip wants them.
template <class Send>
void sendPremultiplied(const Image& image, Send send) {
    if (image.premultiplied) return send(image.pixels.data());
    // The caller's image is const, so a copy is converted. It lasts only for the call of `send`,
    // which must not keep the pointer.
    Image copy = image;
    premultiply(copy);
    send(copy.pixels.data());
}

}  // namespace

void premultiply(Image& image) {
    // The flag is set and tested in one step, so a second call can't darken the colours again.
    if (std::exchange(image.premultiplied, true)) return;
    for (std::uint8_t *pixel = image.pixels.data(), *end = pixel + image.pixels.size(); pixel < end;
         pixel += 4) {
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel)
            pixel[channel] = static_cast<std::uint8_t>((pixel[channel] * alpha + 127) / 255);
    }
}

Texture::Texture(const Image& image, Depth depth)
    : width_(image.width), height_(image.height), handle_(makeHandle()) {
    const std::size_t pixels = std::size_t(width_) * height_;
    if (depth == Depth::Opaque16) {
        bytes_ = pixels * 2;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGB565, width_, height_, 0, GL_RGB, GL_UNSIGNED_SHORT_5_6_5,
                     at16Bits(image).data());
    } else {
        bytes_ = pixels * 4;
        // GL copies the data during the call, so the temporary pixels may go afterwards.
        sendPremultiplied(image, [&](const std::uint8_t* data) {
            glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, data);
        });
    }
    bytesOnChip += bytes_;
}

Texture::Texture(int width, int height, Start start)
    : width_(width), height_(height), bytes_(std::size_t(width) * height * 4), handle_(makeHandle()) {
    // Without a transparent start the chip gets no data, and the content is undefined until
    // something is drawn.
    const Image clear = start == Start::Transparent ? Image(width, height) : Image();
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 clear ? clear.pixels.data() : nullptr);
    bytesOnChip += bytes_;
}

Texture::~Texture() {
    glDeleteTextures(1, &handle_);
    // Must take off exactly what the constructor added, so `bytes_` may not change in between.
    bytesOnChip -= bytes_;
}

std::size_t Texture::allBytes() { return bytesOnChip; }

std::size_t Texture::changes() { return contents; }

void Texture::countChange() { ++contents; }

void Texture::update(int x, int y, const Image& part) {
    countChange();
    glBindTexture(GL_TEXTURE_2D, handle_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    sendPremultiplied(part, [&](const std::uint8_t* data) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, data);
    });
}

Image Texture::read() const {
    Image image(width_, height_);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle_, 0);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    glDeleteFramebuffers(1, &frame);
    // The default framebuffer is bound afterwards, whichever was bound before; who draws into
    // another one has to bind it again.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // Colours of faint pixels come back only roughly, because premultiplying has rounded them to
    // few steps.
    undoPremultiplying(image);
    return image;
}
