/*
 * Opens a colour emoji font and hands out the PNG pictures in it. Both has() and picture() rest on
 * numberOf(), whose 0 means no font, no emoji or more than one glyph alike. A font that fails to
 * load leaves font_ empty, and every later lookup then finds nothing.
 */
#include "engine/standins/Glyphs.h"

#include "engine/drawing/ImageFile.h"

#include <hb-ot.h>
#include <hb.h>

namespace {

using Blob = std::unique_ptr<hb_blob_t, decltype(&hb_blob_destroy)>;
using Face = std::unique_ptr<hb_face_t, decltype(&hb_face_destroy)>;
using Buffer = std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)>;

}  // namespace

Glyphs::Glyphs(const std::string& fontPath) {
    const Blob file(hb_blob_create_from_file_or_fail(fontPath.c_str()), hb_blob_destroy);
    if (!file) return;
    const Face face(hb_face_create(file.get(), 0), hb_face_destroy);
    // Fonts that hold only outlines count as no font, since picture() asks for PNG data alone.
    if (!hb_ot_color_has_png(face.get())) return;
    font_.reset(hb_font_create(face.get()), hb_font_destroy);
    // HarfBuzz objects may be shared between threads only while nobody changes them.
    hb_font_make_immutable(font_.get());
}

/// Shaping joins the characters of a composed emoji into one glyph.
unsigned Glyphs::numberOf(std::string_view emoji) const {
    // A single byte is plain ASCII, and emoji fonts do carry glyphs for digits.
    if (!font_ || emoji.size() < 2) return 0;
    const Buffer buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_add_utf8(buffer.get(), emoji.data(), int(emoji.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer.get());
    hb_buffer_set_flags(buffer.get(), HB_BUFFER_FLAG_REMOVE_DEFAULT_IGNORABLES);
    hb_shape(font_.get(), buffer.get(), nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
    // Glyph 0 is the font's own mark for an unknown character, so it can double as "none".
    return count == 1 ? glyphs[0].codepoint : 0;
}

Image Glyphs::picture(std::string_view emoji) const {
    const unsigned number = numberOf(emoji);
    if (number == 0) return {};
    const Blob png(hb_ot_color_glyph_reference_png(font_.get(), number), hb_blob_destroy);
    unsigned length = 0;
    const char* bytes = hb_blob_get_data(png.get(), &length);
    return readImage({bytes, length}).image;
}
