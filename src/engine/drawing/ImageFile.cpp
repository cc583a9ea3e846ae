/*
 * Decodes PNG and JPEG from memory into rows of four-byte pixels and encodes such pixels as PNG.
 * `readImage` picks the decoder by the first bytes; both decoders read the header, check the size,
 * take memory for the pixels and only then decode. Errors come back as text in the result, while
 * `writePng` answers with an empty string.
 */
#include "engine/drawing/ImageFile.h"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>

namespace {

bool isPng(std::string_view file) { return file.starts_with("\x89PNG\r\n\x1a\n"); }
bool isJpeg(std::string_view file) { return file.starts_with("\xff\xd8\xff"); }

ImageResult failure(std::string why) { return {{}, std::move(why)}; }

// Empty means that the size will do. A side of 0 is refused, one of 4096 is still accepted.
std::string sizeError(std::size_t width, std::size_t height) {
    if (width > 0 && height > 0 && width <= longestImageSide && height <= longestImageSide) return {};
    return "a picture of " + std::to_string(width) + " x " + std::to_string(height);
}

/// libpng's short interface: one state, freed whatever happens.
struct Png : png_image {
    // libpng wants the structure zeroed and its version set before the first call; `png_image()`
    // does the zeroing.
    Png() : png_image() { version = PNG_IMAGE_VERSION; }
    ~Png() { png_image_free(this); }
    Png(const Png&) = delete;
    Png& operator=(const Png&) = delete;
};

ImageResult readPng(std::string_view file) {
    Png png;
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return failure(png.message);
    if (auto error = sizeError(png.width, png.height); !error.empty()) return failure(std::move(error));
    // libpng converts grey, palette and other kinds to this, so the four bytes per pixel of
    // `Image` suffice for each of them.
    png.format = PNG_FORMAT_RGBA;
    Image image(int(png.width), int(png.height));
    if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) return failure(png.message);
    return {std::move(image), {}};
}

/// libjpeg reports an error by a jump, which runs no destructors: between `setjmp` and the end of a call,
/// nothing may stand that needs one.
struct Jpeg {
    jpeg_decompress_struct state;
    jpeg_error_mgr errors;
    std::jmp_buf failed;
    char message[JMSG_LENGTH_MAX] = "";

    // The zeroed state lets the destructor run even when the creation failed: libjpeg destroys
    // nothing where it has no memory manager.
    explicit Jpeg(std::string_view file) : state() {
        state.err = jpeg_std_error(&errors);
        state.client_data = this;
        errors.error_exit = [](j_common_ptr info) { fail(info); };
        errors.emit_message = [](j_common_ptr info, int level) {
            if (level < 0) fail(info);  // a damaged file, of which libjpeg would make up the rest
        };
        if (setjmp(failed)) return;
        jpeg_create_decompress(&state);
        jpeg_mem_src(&state, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    }
    ~Jpeg() { jpeg_destroy_decompress(&state); }
    Jpeg(const Jpeg&) = delete;
    Jpeg& operator=(const Jpeg&) = delete;

    bool readHeader() {
        // A message left by the constructor means there is no usable state. The jump target is set
        // anew in each method, since jumping into a function that has returned is undefined.
        if (message[0] || setjmp(failed)) return false;
        return jpeg_read_header(&state, TRUE) == JPEG_HEADER_OK;
    }

    bool readPixels(std::uint8_t* pixels) {
        if (setjmp(failed)) return false;
        // Must stand between reading the header, which sets a default, and the start. This order
        // of bytes is an extension of libjpeg-turbo, which fills the opacity with 255.
        state.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&state);
        while (state.output_scanline < state.output_height) {
            // `output_scanline` advances with each read: at a width of 100, row 2 starts at byte
            // 800.
            JSAMPROW row = pixels + std::size_t(state.output_scanline) * state.output_width * 4;
            jpeg_read_scanlines(&state, &row, 1);
        }
        return jpeg_finish_decompress(&state);
    }

private:
    [[noreturn]] static void fail(j_common_ptr info) {
        auto* jpeg = static_cast<Jpeg*>(info->client_data);
        // The text goes into the object first, so it outlives the jump and the caller can return
        // it.
        info->err->format_message(info, jpeg->message);
        std::longjmp(jpeg->failed, 1);
    }
};

ImageResult readJpeg(std::string_view file) {
    Jpeg jpeg(file);
    if (!jpeg.readHeader()) return failure(jpeg.message);
    const auto& state = jpeg.state;
    if (auto error = sizeError(state.image_width, state.image_height); !error.empty())
        return failure(std::move(error));
    Image image(int(state.image_width), int(state.image_height));
    // A jump ends inside `readPixels`, so `image` out here is destroyed normally on failure.
    if (!jpeg.readPixels(image.pixels.data())) return failure(jpeg.message);
    return {std::move(image), {}};
}

}  // namespace

ImageResult readImage(std::string_view file) {
    if (isPng(file)) return readPng(file);
    if (isJpeg(file)) return readJpeg(file);
    return failure("neither PNG nor JPEG");
}

std::string writePng(const Image& image) {
    if (!image) return {};
    Png png;
    png.width = image.width;
    png.height = image.height;
    png.format = PNG_FORMAT_RGBA;
    std::string file;
    // An upper bound computed from width, height and format, which must be set before. Writing
    // puts the true length into `size`, and the second `resize` cuts the rest off.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    file.resize(size);
    if (!png_image_write_to_memory(&png, file.data(), &size, 0, image.pixels.data(), 0, nullptr)) return {};
    file.resize(size);
    return file;
}
