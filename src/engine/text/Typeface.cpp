/*
 * Opens a font file for two libraries: HarfBuzz arranges glyphs and measures them in font units,
 * FreeType turns their outlines into coverage bitmaps. Both read the same bytes, which the file
 * blob keeps in memory. Shaping yields the glyph numbers that drawing takes. Though the methods
 * are const, they change the shared buffer, face and stroker, hence one thread at a time.
 */
#include "engine/text/Typeface.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <hb.h>

#include <cmath>

namespace {

// Makes a C release function the deleter of a `unique_ptr`, chosen by type and so without a stored
// pointer.
template <auto free>
struct Free {
    template <class T>
    void operator()(T* object) const {
        free(object);
    }
};

using Blob = std::unique_ptr<hb_blob_t, Free<hb_blob_destroy>>;
using ShapeFont = std::unique_ptr<hb_font_t, Free<hb_font_destroy>>;
using Buffer = std::unique_ptr<hb_buffer_t, Free<hb_buffer_destroy>>;
using Library = std::unique_ptr<FT_LibraryRec_, Free<FT_Done_FreeType>>;
using Face = std::unique_ptr<FT_FaceRec_, Free<FT_Done_Face>>;
using Stroker = std::unique_ptr<FT_StrokerRec_, Free<FT_Stroker_Done>>;
using Glyph = std::unique_ptr<FT_GlyphRec_, Free<FT_Done_Glyph>>;

// FreeType counts in 64ths of a pixel: 1.5 becomes 96.
FT_Pos fixed26(float pixels) { return std::lround(pixels * 64); }

GlyphBitmap copyOf(const FT_BitmapGlyphRec_& drawn) {
    GlyphBitmap result;
    result.left = drawn.left;
    result.top = drawn.top;
    result.width = int(drawn.bitmap.width);
    result.height = int(drawn.bitmap.rows);
    result.coverage.reserve(std::size_t(result.width) * result.height);
    for (int y = 0; y < result.height; ++y) {
        // A row in memory may be longer than the glyph is wide. The copy is packed, as `stamp` in
        // TextImage.cpp expects.
        const std::uint8_t* row = drawn.bitmap.buffer + std::ptrdiff_t(y) * drawn.bitmap.pitch;
        result.coverage.insert(result.coverage.end(), row, row + result.width);
    }
    return result;
}

}  // namespace

/// The order matters: what is made last goes first.
struct Typeface::Parts {
    // The face reads these bytes without copying them, so they must outlive it. Stroker and face
    // in turn must go before the library.
    Blob file;
    ShapeFont shapes;
    Buffer buffer;
    Library library;
    Face face;
    Stroker stroker;
    float unit = 0;  ///< one font unit as a share of the font size
};

Typeface::Typeface(std::unique_ptr<Parts> parts) : parts_(std::move(parts)) {}
// Defined here because deleting `Parts` needs its full definition.
Typeface::~Typeface() = default;

std::unique_ptr<Typeface> Typeface::open(const std::string& path) {
    auto parts = std::make_unique<Parts>();
    parts->file.reset(hb_blob_create_from_file_or_fail(path.c_str()));
    if (!parts->file) return nullptr;

    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library)) return nullptr;
    parts->library.reset(library);

    unsigned length = 0;
    const char* bytes = hb_blob_get_data(parts->file.get(), &length);
    FT_Face face = nullptr;
    if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(bytes), FT_Long(length), 0, &face)) {
        return nullptr;
    }
    parts->face.reset(face);
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0) return nullptr;
    // With 1000 units to the em, an advance of 500 becomes 0.5.
    parts->unit = 1.0f / face->units_per_EM;

    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library, &stroker)) return nullptr;
    parts->stroker.reset(stroker);

    hb_face_t* shapeFace = hb_face_create(parts->file.get(), 0);
    parts->shapes.reset(hb_font_create(shapeFace));
    // The font holds its own reference to the face.
    hb_face_destroy(shapeFace);
    parts->buffer.reset(hb_buffer_create());
    return std::unique_ptr<Typeface>(new Typeface(std::move(parts)));
}

bool Typeface::has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    // Glyph 0 is the font's sign for a missing character.
    return hb_font_get_nominal_glyph(parts_->shapes.get(), character, &glyph) && glyph != 0;
}

float Typeface::ascent() const { return parts_->face->ascender * parts_->unit; }
// FreeType gives the descender as a negative number for depth below the base line.
float Typeface::descent() const { return -parts_->face->descender * parts_->unit; }

void Typeface::shape(std::string_view text, std::size_t from, std::size_t count,
                     std::vector<ShapedGlyph>& out) const {
    hb_buffer_t* buffer = parts_->buffer.get();
    hb_buffer_clear_contents(buffer);
    // Text around the part serves as context, for scripts whose letters join, and clusters count
    // bytes from the start of `text`.
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(from), int(count));
    hb_buffer_guess_segment_properties(buffer);
    // Keeps the clusters rising, which the shaper in TextLayout.cpp relies on.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(parts_->shapes.get(), buffer, nullptr, 0);

    unsigned length = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &length);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &length);
    for (unsigned i = 0; i < length; ++i) {
        out.push_back({infos[i].codepoint, infos[i].cluster, places[i].x_advance * parts_->unit,
                       places[i].x_offset * parts_->unit, places[i].y_offset * parts_->unit});
    }
}

GlyphBitmap Typeface::draw(const GlyphLook& look) const {
    FT_Face face = parts_->face.get();
    // At 72 dots per inch a point is a pixel. The size stays set on the shared face, so each call
    // sets it anew.
    if (FT_Set_Char_Size(face, 0, fixed26(look.size), 72, 72)) return {};
    // Light hinting leaves the horizontal alone, which suits the unrounded advances.
    if (FT_Load_Glyph(face, look.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};

    FT_Outline& outline = face->glyph->outline;
    if (look.bold) {
        const FT_Pos strength = fixed26(look.size / 20);
        FT_Outline_EmboldenXY(&outline, strength, strength / 2);
        // Emboldening grows the shape to the right and up; moving it back by half spreads this
        // over both sides, as the advance stays that of the plain letter. At size 40 it is 2
        // pixels wider and 1 higher.
        FT_Outline_Translate(&outline, -strength / 2, -strength / 4);
    }
    FT_Outline_Translate(&outline, fixed26(look.shift), 0);

    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(face->glyph, &shape)) return {};
    if (look.outline > 0) {
        FT_Stroker_Set(parts_->stroker.get(), fixed26(look.outline), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        // Keeps only the outer border, which fills as one larger shape, and frees the shape before
        // it.
        FT_Glyph_StrokeBorder(&shape, parts_->stroker.get(), false, true);
    }
    const int failed = FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true);
    // Takes ownership only now, since the conversion replaces the pointer. If it fails, this still
    // frees the unconverted shape.
    const Glyph drawn(shape);
    return failed ? GlyphBitmap{} : copyOf(*reinterpret_cast<FT_BitmapGlyph>(drawn.get()));
}
