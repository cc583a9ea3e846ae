/*
 * Turns font names into typefaces and looks, and texts into layouts that are kept for reuse. The
 * table is read once, when `Fonts` is made, and opens the typefaces then. `layOut` first asks the
 * memory under a key of text, font, size and width; only on a miss does it fetch the chain from
 * the table, lay the text out and store the result. The table owns the typefaces, and the chains
 * merely point at them.
 */
#include "engine/text/Fonts.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "engine/GeometryFields.h"
#include "engine/Resources.h"
#include "engine/text/FontFiles.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Typeface.h"

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <utility>

namespace {

struct FontRow {
    std::vector<std::string> files;
    std::optional<float> size;
};

// Size and width go in as raw bytes of fixed length, so no rounding can make two of them equal.
// The zero byte ends the font name: without it, font "a" with text "bc" and font "ab" with text
// "c" would share a key.
std::string keyOf(std::string_view text, std::string_view font, float size, float width) {
    std::string key;
    key.reserve(text.size() + font.size() + 2 * sizeof(float) + 1);
    key.append(reinterpret_cast<const char*>(&size), sizeof size);
    key.append(reinterpret_cast<const char*>(&width), sizeof width);
    key.append(font).append(1, '\0').append(text);
    return key;
}

}  // namespace

template <>
Fields<FontRow> fieldsOf() {
    return {{"files", &FontRow::files}, {"size", &FontRow::size}};
}

template <>
Fields<TextLook> fieldsOf() {
    return {
        {"color", &TextLook::color},     {"bold", &TextLook::bold},
        {"outline", &TextLook::outline}, {"outlineWidth", &TextLook::outlineWidth},
        {"shadow", &TextLook::shadow},   {"shadowOffset", &TextLook::shadowOffset},
    };
}

/// Reads "fonts.json" and opens the font files that it names, each once.
struct Fonts::Table {
    struct Row {
        FontChain chain;
        std::optional<FontLook> look;
    };

    explicit Table(const Resources& resources) : resources(resources) {
        // The first file that parses supplies the whole table; later ones are not merged into it.
        // One that fails is logged and the next gets its turn.
        for (const std::string& path : resources.findAll("fonts.json")) {
            const JsonResult table = readJson(files::read(path).value_or(""));
            if (!table) {
                log::error(path, ": ", table.error);
                continue;
            }
            // Has to come before the other rows, since `readRow` starts each of them as a copy of
            // this one.
            usual = readRow("usual", table.data["usual"]);
            for (const auto& [name, row] : table.data.entries()) rows.emplace(name, readRow(name, row));
            return;
        }
    }

    Row readRow(const std::string& name, const Data& data) {
        FontRow row;
        TextLook letters;
        Reading reading("fonts.json, row " + name);
        readFields(data, reading, row, letters);
        reading.logProblems();
        reading.logUnknownFields();

        // A row changes only what it names. With a size alone it keeps the usual chain. Its
        // letters count only along with a size; otherwise the usual look stays as a whole.
        Row font = usual;
        if (!row.files.empty()) font.chain = chainOf(row.files);
        if (row.size) font.look = {.size = *row.size, .letters = letters};
        return font;
    }

    FontChain chainOf(const std::vector<std::string>& files) {
        FontChain chain;
        for (const std::string& file : files) {
            // A file that cannot be opened is left out, and the others keep their order. If none
            // opens, the chain is empty and does not fall back to the usual one.
            if (const Typeface* face = open(file)) chain.push_back(face);
        }
        return chain;
    }

    const Typeface* open(const std::string& file) {
        // The entry is made before the file is tried and stays null on failure. So a bad file that
        // several rows name is tried and logged just once.
        const auto [known, isNew] = faces.try_emplace(file);
        if (isNew) {
            for (const std::string& path : fontPaths(resources, file)) {
                if ((known->second = Typeface::open(path))) break;
            }
            if (!known->second) log::error("fonts.json: ", file, " is missing or damaged");
        }
        return known->second.get();
    }

    const Row& find(std::string_view name) {
        if (name.empty()) return usual;
        if (const auto row = rows.find(name); row != rows.end()) return row->second;
        log::warn("fonts.json has no font ", name);
        // Stores the usual row under the unknown name, so the warning comes once per name. A map
        // never moves its entries, so references handed out earlier stay valid.
        return rows.emplace(name, usual).first->second;
    }

    const Resources& resources;
    std::map<std::string, std::unique_ptr<const Typeface>> faces;
    Row usual;
    std::map<std::string, Row, std::less<>> rows;
};

/// Two halves: when the newer one is full, the older one goes and takes along what nobody asked for.
struct Fonts::Memory {
    static constexpr std::size_t mostGlyphs = 60'000;
    using Layouts = std::unordered_map<std::string, std::shared_ptr<const TextLayout>>;

    std::shared_ptr<const TextLayout> find(const std::string& key) {
        if (const auto known = newer.find(key); known != newer.end()) return known->second;
        const auto known = older.find(key);
        // A text found in the older half moves up, which saves it from the next change of halves.
        // `add` may drop the older half during this call; the layout survives because it is passed
        // by value.
        return known == older.end() ? nullptr : add(key, known->second);
    }

    std::shared_ptr<const TextLayout> add(std::string key, std::shared_ptr<const TextLayout> layout) {
        // Checked before adding, so the newer half may pass the limit by one layout: 59,990 and a
        // text of 30 glyphs make 60,021, and the next `add` changes the halves.
        if (glyphs > mostGlyphs) {
            older = std::exchange(newer, {});
            glyphs = 0;
        }
        // The extra 1 lets texts without glyphs count too, or they could pile up without limit.
        glyphs += layout->glyphs.size() + 1;
        return newer.emplace(std::move(key), std::move(layout)).first->second;
    }

    Layouts newer;
    Layouts older;
    std::size_t glyphs = 0;  ///< in the newer half
};

Fonts::Fonts(const Resources& resources)
    : table_(std::make_unique<Table>(resources)),
      memory_(std::make_unique<Memory>()),
      atlas_(std::make_unique<GlyphAtlas>()) {}

Fonts::~Fonts() = default;

const FontChain& Fonts::chain(std::string_view name) { return table_->find(name).chain; }

// Null if neither the row nor the usual one gives a size. The pointer leads into the table and
// lives as long as it does.
const FontLook* Fonts::look(std::string_view name) {
    const auto& look = table_->find(name).look;
    return look ? &*look : nullptr;
}

std::shared_ptr<const TextLayout> Fonts::layOut(std::string_view text, std::string_view font, float size,
                                                float width) {
    std::string key = keyOf(text, font, size, width);
    if (auto known = memory_->find(key)) return known;
    const TextRun run{.text = text, .fonts = &chain(font), .size = size};
    return memory_->add(std::move(key), std::make_shared<TextLayout>(::layOut({&run, 1}, width)));
}

// Empties both halves and the count. Layouts that callers still hold live on, and the fonts stay
// open.
void Fonts::forgetTexts() { *memory_ = {}; }
