/*
 * Lays out texts over one chain of font faces and keeps the results. `layOut` builds a key, asks
 * `Memory` for it and does the real layout only on a miss, which it then stores. `Table` owns the
 * faces that the chain points to.
 */
#include "engine/Fonts.h"

#include "engine/GlyphAtlas.h"
#include "engine/Resources.h"
#include "engine/Typeface.h"

#include <string>
#include <unordered_map>
#include <utility>

namespace {

// The two floats go first because their length is fixed. The zero byte parts font from text: font
// "ab" with text "c" and font "a" with text "bc" get different keys.
std::string keyOf(std::string_view text, std::string_view font, float size, float width) {
    std::string key;
    key.reserve(text.size() + font.size() + 2 * sizeof(float) + 1);
    key.append(reinterpret_cast<const char*>(&size), sizeof size);
    key.append(reinterpret_cast<const char*>(&width), sizeof width);
    key.append(font).append(1, '\0').append(text);
    return key;
}

}  // namespace

struct Fonts::Table {
    std::vector<std::unique_ptr<const Typeface>> faces;
    FontChain usual;
};

/// Two halves: when the newer one is full, the older one goes and takes along what nobody asked for.
struct Fonts::Memory {
    static constexpr std::size_t mostGlyphs = 60'000;
    using Layouts = std::unordered_map<std::string, std::shared_ptr<const TextLayout>>;

    std::shared_ptr<const TextLayout> find(const std::string& key) {
        if (const auto known = newer.find(key); known != newer.end()) return known->second;
        const auto known = older.find(key);
        // A hit in the older half is entered anew in the newer one. The layout is passed by value,
        // so it survives when `add` throws the older half away.
        return known == older.end() ? nullptr : add(key, known->second);
    }

    std::shared_ptr<const TextLayout> add(std::string key, std::shared_ptr<const TextLayout> layout) {
        // Checked before adding, so the newer half may pass the limit by one layout: at exactly
        // 60,000 glyphs one more still goes in.
        if (glyphs > mostGlyphs) {
            older = std::exchange(newer, {});
            glyphs = 0;
        }
        // The extra one makes empty texts count too; otherwise they could pile up without ever
        // filling the half.
        glyphs += layout->glyphs.size() + 1;
        return newer.emplace(std::move(key), std::move(layout)).first->second;
    }

    Layouts newer;
    Layouts older;
    std::size_t glyphs = 0;  ///< in the newer half
};

Fonts::Fonts(const Resources& resources)
    : table_(std::make_unique<Table>()),
      memory_(std::make_unique<Memory>()),
      atlas_(std::make_unique<GlyphAtlas>()) {
    for (const char* file : {"DejaVuSansCondensed.ttf", "Loma.ttf", "wqy-microhei.ttc"}) {
        const auto path = resources.find(file);
        auto face = path ? Typeface::open(*path) : nullptr;
        if (!face) continue;
        // The chain borrows the face and `faces` owns it; moving the owner doesn't move the face.
        table_->usual.push_back(face.get());
        table_->faces.push_back(std::move(face));
    }
}

Fonts::~Fonts() = default;

const FontChain& Fonts::chain(std::string_view) const { return table_->usual; }

const FontLook* Fonts::look(std::string_view) const { return nullptr; }

std::shared_ptr<const TextLayout> Fonts::layOut(std::string_view text, std::string_view font, float size,
                                                float width) {
    std::string key = keyOf(text, font, size, width);
    if (auto known = memory_->find(key)) return known;
    const TextRun run{.text = text, .fonts = &chain(font), .size = size};
    return memory_->add(std::move(key), std::make_shared<TextLayout>(::layOut({&run, 1}, width)));
}
