/*
 * Turns names into pictures and shares the textures behind them. `know` finds out once what a name
 * stands for, `load` gives it a `Source` on first need, and `shown` adds the texture to the copy
 * that is handed out. Names of the same file meet in one `Source`. `freeUnused` tells by the
 * reference count of the texture whether somebody still holds a picture.
 */
#include "engine/Pictures.h"

#include "engine/ImageFile.h"
#include "engine/Resources.h"
#include "engine/StandIns.h"
#include "engine/Texture.h"

#include <unordered_map>
#include <utility>

namespace {

/// One texture with everything that is known by it.
struct Source {
    std::string name;
    std::shared_ptr<const Texture> texture;
    bool kept = false;

    // The source itself holds one reference, so a second one means a picture outside.
    bool isUsed() const { return texture.use_count() > 1; }
};

/// What is known of a name. Its picture has no texture of its own, so that unused textures can be told.
struct Known {
    std::string path;      ///< empty: there is no such file
    bool present = false;  ///< a file, a frame or a listed stand-in
    std::shared_ptr<Source> source;
    Picture picture;

    Picture shown() const {
        Picture shown = picture;
        if (source) shown.texture = source->texture;
        return shown;
    }
};

// Transparent, so that a `string_view` can be looked up without building a string.
struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
};

}  // namespace

struct Pictures::Parts {
    explicit Parts(Resources& resources) : resources(resources), standIns(resources) {}

    Known& know(std::string_view name);
    void load(std::string_view name, Known& known);

    Resources& resources;
    StandIns standIns;
    std::unordered_map<std::string, Known, Hash, std::equal_to<>> entries;
    std::unordered_map<std::string, std::shared_ptr<Source>> sources;
};

Known& Pictures::Parts::know(std::string_view name) {
    // "#coin.png" and "coin.png" share one entry.
    if (name.starts_with('#')) name.remove_prefix(1);
    if (const auto found = entries.find(name); found != entries.end()) return found->second;
    Known known;
    known.path = resources.find(name).value_or("");
    // Only a name without a dot gets the ending: "coin" is tried as "coin.png", "coin.jpg" is not
    // tried as "coin.jpg.png".
    if (known.path.empty() && name.find('.') == name.npos)
        known.path = resources.find(std::string(name) + ".png").value_or("");
    known.present = !known.path.empty() || standIns.lists(name);
    // Unknown names are remembered too, which spares the next search. References to entries stay
    // valid when the map grows; `get` relies on this when it looks up the fallback while holding
    // `known`.
    return entries.emplace(name, std::move(known)).first->second;
}

void Pictures::Parts::load(std::string_view name, Known& known) {
    if (known.source) return;
    auto& source = sources[known.path.empty() ? std::string(name) : known.path];
    if (!source) {
        Image image;
        if (!known.path.empty()) image = readImage(resources.read(known.path).value_or("")).image;
        // This covers a missing file as well as one that gave no image.
        if (!image) image = standIns.draw(name);
        source = std::make_shared<Source>(Source{std::string(name), std::make_shared<Texture>(image)});
    }
    known.source = source;
    known.picture.part = {0, 0, float(source->texture->width()), float(source->texture->height())};
    known.picture.size = known.picture.part.size();
}

Pictures::Pictures(Resources& resources) : parts_(std::make_unique<Parts>(resources)) {}
Pictures::~Pictures() = default;

Picture Pictures::get(std::string_view name, std::string_view fallback) {
    Known& known = parts_->know(name);
    if (!known.present && !fallback.empty())
        if (const Picture other = find(fallback)) return other;
    parts_->load(name, known);
    return known.shown();
}

Picture Pictures::find(std::string_view name) {
    Known& known = parts_->know(name);
    if (!known.present) return {};
    parts_->load(name, known);
    return known.shown();
}

bool Pictures::has(std::string_view name) const { return parts_->know(name).present; }

void Pictures::keep(std::string_view name) {
    // Works on a name that is already loaded; for another one no mark is left behind.
    if (const auto& source = parts_->know(name).source) source->kept = true;
}

void Pictures::freeUnused() {
    std::erase_if(parts_->sources,
                  [](const auto& each) { return !each.second->kept && !each.second->isUsed(); });
    // The same test as for the sources, so both maps let go together and the texture is freed.
    // Names without a source are forgotten too and will be searched for anew.
    std::erase_if(parts_->entries, [](const auto& each) {
        const Source* source = each.second.source.get();
        return !source || (!source->kept && !source->isUsed());
    });
}

void Pictures::deliver() {}

std::vector<Pictures::Entry> Pictures::describe() const {
    std::vector<Entry> all;
    for (const auto& [key, source] : parts_->sources)
        all.push_back({source->name, source->texture->width(), source->texture->height(),
                       source->texture->bytes(), source->isUsed()});
    return all;
}
