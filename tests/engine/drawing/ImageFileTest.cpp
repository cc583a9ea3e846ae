/*
 * Reads PNG and JPEG bytes that were made in memory from known images. PNG must give back the same
 * pixels, JPEG close colours without transparency, and unusable bytes an error text and no image.
 */
#include "engine/drawing/ImageFile.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <string>

#include <jpeglib.h>

namespace {

// Red on the left and blue on the right, opaque above and at alpha 90 below. An odd size gives the
// middle to the second half: at width 7, columns 0 to 2 are red and 3 to 6 blue.
Image twoColors(int width, int height) {
    Image image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            std::uint8_t* pixel = image.at(x, y);
            pixel[x < width / 2 ? 0 : 2] = 200;
            pixel[3] = y < height / 2 ? 255 : 90;
        }
    return image;
}

std::string jpegOf(const Image& image) {
    jpeg_compress_struct state;
    jpeg_error_mgr errors;
    // libjpeg needs the error handler before the create call, and the colour space before
    // jpeg_set_defaults(), which chooses its settings by it.
    state.err = jpeg_std_error(&errors);
    jpeg_create_compress(&state);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // Given a null buffer, libjpeg allocates one itself, and pointer and size are final after
    // jpeg_finish_compress(). The memory comes from malloc, hence free() once it is copied.
    jpeg_mem_dest(&state, &bytes, &size);
    state.image_width = image.width;
    state.image_height = image.height;
    state.input_components = 4;
    state.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&state);
    jpeg_start_compress(&state, TRUE);
    for (int y = 0; y < image.height; ++y) {
        auto* row = const_cast<std::uint8_t*>(image.at(0, y));
        jpeg_write_scanlines(&state, &row, 1);
    }
    jpeg_finish_compress(&state);
    std::string file(reinterpret_cast<char*>(bytes), size);
    jpeg_destroy_compress(&state);
    std::free(bytes);
    return file;
}

}  // namespace

TEST(ImageFile, PngKeepsEveryPixel) {
    const Image image = twoColors(7, 5);
    const ImageResult read = readImage(writePng(image));
    ASSERT_TRUE(read) << read.error;
    EXPECT_EQ(read.image.width, 7);
    EXPECT_EQ(read.image.pixels, image.pixels);
}

TEST(ImageFile, JpegIsOpaque) {
    const ImageResult read = readImage(jpegOf(twoColors(32, 16)));
    ASSERT_TRUE(read) << read.error;
    ASSERT_EQ(read.image.width, 32);
    ASSERT_EQ(read.image.height, 16);
    EXPECT_NEAR(read.image.at(4, 8)[0], 200, 8);
    EXPECT_NEAR(read.image.at(28, 8)[2], 200, 8);
    // Row 12 had alpha 90, which a JPEG can't hold.
    EXPECT_EQ(read.image.at(4, 12)[3], 255);
}

TEST(ImageFile, BadFilesGiveAReasonAndNoPicture) {
    const std::string png = writePng(twoColors(40, 40));
    const std::string jpeg = jpegOf(twoColors(40, 40));
    // Offset 16 of a PNG is the width, after 8 bytes of signature, 4 of length and 4 of type, so
    // the damaged head claims 2147483647 columns.
    const struct {
        const char* what;
        std::string file;
    } cases[] = {
        {"empty", ""},
        {"another kind", "GIF89a\1\0\1\0"},
        {"png: head alone", png.substr(0, 8)},
        {"png: cut off", png.substr(0, png.size() / 2)},
        {"png: damaged head", std::string(png).replace(16, 4, "\x7f\xff\xff\xff")},
        {"png: too wide", writePng(Image(longestImageSide + 1, 1))},
        {"jpeg: head alone", jpeg.substr(0, 4)},
        {"jpeg: cut off", jpeg.substr(0, jpeg.size() / 2)},
        {"jpeg: too high", jpegOf(Image(1, longestImageSide + 1))},
    };
    for (const auto& [what, file] : cases) {
        const ImageResult read = readImage(file);
        EXPECT_FALSE(read) << what;
        EXPECT_FALSE(read.image) << what;
        EXPECT_NE(read.error, "") << what;
    }
}
