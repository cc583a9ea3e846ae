#include "engine/drawing/Pictures.h"

#include "base/ByName.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/PictureLoader.h"
#include "engine/drawing/Texture.h"
#include "engine/standins/StandInSheets.h"
#include "engine/standins/StandIns.h"

#include <algorithm>
#include <unordered_set>
#include <utility>

namespace {

/// A texture that is there or on its way, or the pages that some stand-in sheets share.
struct Source {
    std::string file;
    std::vector<std::shared_ptr<const Texture>> pages;
    bool kept = false;
    bool isStandInSheet = false;
    std::vector<std::function<void()>> waiting;

    bool hasArrived() const { return !pages.empty(); }
    bool isHeld() const {
        // The source itself holds each page once; a second holder is a picture somebody still has.
        return std::any_of(pages.begin(), pages.end(), [](const auto& page) { return page.use_count() > 1; });
    }
    // A source on its way counts as used, so `freeUnused` can't drop it while callers wait for it.
    bool isUsed() const { return kept || !hasArrived() || isHeld(); }
    void wakeWaiting() {
        // The list is emptied before the first call, so a callback may add a new waiter without
        // disturbing this loop.
        for (auto& call : std::exchange(waiting, {})) guarded("loaded picture", call);
    }
};

/// What is known of a file name.
struct Known {
    bool present = false;  ///< a frame, a file or a listed stand-in
    bool isFrame = false;
    std::shared_ptr<Source> source;  ///< once its picture was asked for
    Picture picture;                 ///< without the texture, so that unused ones can be told
    std::size_t page = 0;

    Picture shown() const {
        Picture shown = picture;
        // Needs a source that has arrived; before that there is no page to index.
        shown.texture = source->pages[page];
        return shown;
    }
};

/// "common/button", "button.plist" and "button.png" all mean "button.png".
std::string fileOf(std::string_view name) {
    if (name.starts_with('#')) name.remove_prefix(1);
    // Without a slash `rfind` gives npos, and adding 1 wraps to 0, so nothing is cut off.
    name.remove_prefix(name.rfind('/') + 1);
    if (name.ends_with(".plist")) name.remove_suffix(6);
    std::string file(name);
    // Only a name without a dot gets the ending: "#common/star" becomes "star.png", while
    // "sky.jpg" stays as it is.
    if (name.find('.') == name.npos) file += ".png";
    return file;
}

// The density stays 1, so the size in points equals the texture's size in texels. The caller adds
// the texture where one is wanted.
Picture wholeOf(const Texture& texture) {
    const Rect all{0, 0, float(texture.width()), float(texture.height())};
    return {.texture = {}, .part = all, .size = all.size()};
}

}  // namespace

struct Pictures::Parts {
    Parts(Resources& resources, DrawnPictures* drawn) : resources(resources), standIns(resources, drawn) {}

    PictureFiles filesOf(const std::string& file) const;
    LoadedPicture load(const std::string& file, const PictureFiles& files) const;
    Known& know(const std::string& file);
    void reportMissing(const std::string& file);
    Picture show(const std::string& file);
    Source& loadNow(const std::string& file);
    void loadBeside(const std::string& file, std::function<void()> done);
    void arrive(const std::string& file, const std::shared_ptr<Source>& source, const LoadedPicture& loaded);
    bool isMissingSheet(const std::string& file, StandInSheets& sheets) const;
    std::shared_ptr<Source> expect(const StandInSheets& sheets);
    void drawBeside(const std::shared_ptr<StandInSheets>& sheets, const std::function<void()>& eachDone);
    void arrive(const std::shared_ptr<Source>& source, const Atlas& atlas);
    template <class Which>
    void free(Which which);

    Resources& resources;
    StandIns standIns;
    ByName<Known> names;
    ByName<std::shared_ptr<Source>> sources;
    std::unordered_set<std::string> reported;
    PictureLoader loader;  // last: no thread may end a texture
};

PictureFiles Pictures::Parts::filesOf(const std::string& file) const {
    // "star.png" leads to "star.plist". A file that isn't found becomes an empty path, which
    // `load` and `loadSheet` check for.
    const std::string frameList = file.substr(0, file.rfind('.')) + ".plist";
    return {resources.find(file).value_or(""), resources.find(frameList).value_or("")};
}

/// From any thread.
LoadedPicture Pictures::Parts::load(const std::string& file, const PictureFiles& files) const {
    return files.picture.empty() ? LoadedPicture{standIns.draw(file), {}} : loadPicture(files);
}

Known& Pictures::Parts::know(const std::string& file) {
    const auto [known, isNew] = names.try_emplace(file);
    // Looked up once per name; the answer holds until an arriving frame replaces it or `free`
    // forgets the name.
    if (isNew) known->second.present = resources.has(file) || standIns.lists(file);
    return known->second;
}

void Pictures::Parts::reportMissing(const std::string& file) {
    if (reported.insert(file).second) log::warn("missing: ", file);
}

Picture Pictures::Parts::show(const std::string& file) {
    // This reference has to outlive `loadNow`, which may enter frames in the same map and even
    // fill this very entry, when a sheet has a frame named like itself.
    Known& known = know(file);
    if (!known.source) loadNow(file);
    if (!known.source) {  // no frame of its own sheet
        known.source = sources[file];
        known.picture = wholeOf(*known.source->pages[0]);
    }
    if (known.isFrame) resources.countFrame(file, known.source->file);
    return known.shown();
}

Source& Pictures::Parts::loadNow(const std::string& file) {
    auto& source = sources[file];
    if (!source) source = std::make_shared<Source>();
    // A picture still being decoded beside is loaded here a second time, since the caller can't
    // wait. The later result is then dropped in `loadBeside`.
    if (!source->hasArrived()) arrive(file, source, load(file, filesOf(file)));
    return *source;
}

void Pictures::Parts::loadBeside(const std::string& file, std::function<void()> done) {
    const Known& known = know(file);
    if (!known.present) reportMissing(file);
    if (!known.present || known.isFrame) return done();
    auto& source = sources[file];
    if (!source) source = std::make_shared<Source>();
    if (source->hasArrived()) return done();
    source->waiting.push_back(std::move(done));
    // The first waiter starts the job, later ones only join the list. So a picture asked for twice
    // is decoded once.
    if (source->waiting.size() > 1) return;
    // The paths are looked up here, before the job is handed over; the thread receives only the
    // finished strings.
    loader.add([this, file, files = filesOf(file)] { return load(file, files); },
               [this, file, source](const LoadedPicture& loaded) {
                   // `loadNow` may have been quicker. Its texture stays, as pictures may already
                   // hold it, but the waiters must be told all the same.
                   if (!source->hasArrived()) arrive(file, source, loaded);
                   source->wakeWaiting();
               });
}

void Pictures::Parts::arrive(const std::string& file, const std::shared_ptr<Source>& source,
                             const LoadedPicture& loaded) {
    // Photographs and grounds: large, opaque, and rough enough to hide the loss.
    source->file = file;
    const auto depth = file.ends_with(".jpg") ? Texture::Depth::Opaque16 : Texture::Depth::Full;
    source->pages = {std::make_shared<Texture>(loaded.image ? loaded.image : standIns.draw(file), depth)};
    // A frame overwrites what was known under its name and so goes before a file of that name. A
    // list that says "star" enters "star.png".
    for (const SheetFrame& frame : loaded.sheet.frames)
        names[fileOf(frame.name)] = {true, true, source, frame.picture};
}

/// Adds it to the sheets if it is.
bool Pictures::Parts::isMissingSheet(const std::string& file, StandInSheets& sheets) const {
    // The order matters: a file that exists is never offered to `sheets`, so nothing is drawn in
    // its place.
    return !resources.has(file) && sheets.add(file);
}

/// Sheets that lay on other pages until now move to the new ones, where they share calls with the rest.
std::shared_ptr<Source> Pictures::Parts::expect(const StandInSheets& sheets) {
    // Needs at least one file. `loadSheet` has just added one, and `drawBeside` returns earlier
    // when there is none.
    const auto source = std::make_shared<Source>(Source{.file = sheets.files()[0], .isStandInSheet = true});
    for (const std::string& file : sheets.files()) sources[file] = source;
    return source;
}

void Pictures::Parts::drawBeside(const std::shared_ptr<StandInSheets>& sheets,
                                 const std::function<void()>& eachDone) {
    const std::vector<std::string>& files = sheets->files();
    // Nothing is drawn when all sheets are there or on their way. An empty list ends here too, as
    // `all_of` is true for it. A single new sheet is enough to have the whole list drawn again, on
    // shared pages.
    if (std::all_of(files.begin(), files.end(),
                    [this](const auto& file) { return sources.contains(file); })) {
        for (const std::string& file : files) {
            const auto known = sources.find(file);  // who hears of one sheet may free the next
            // A sheet that was freed meanwhile counts as done, so the caller's count still comes
            // out.
            if (known == sources.end() || known->second->hasArrived())
                eachDone();
            else
                known->second->waiting.push_back(eachDone);
        }
        return;
    }
    const auto source = expect(*sheets);
    // This entry is the call for the last sheet; the others call directly. With three sheets,
    // `left` falls to 2 and 1 with a call each, then to 0, where `wakeWaiting` makes the third.
    source->waiting.push_back(eachDone);
    const auto left = std::make_shared<std::size_t>(files.size());
    for (std::size_t sheet = 0; sheet < files.size(); ++sheet)
        loader.add(
            [sheets, sheet] {
                sheets->draw(sheet);
                // The drawing stays in `sheets`. The empty picture only carries the news that this
                // sheet is done.
                return LoadedPicture();
            },
            [this, sheets, source, left, eachDone](const LoadedPicture&) {
                // Callbacks run one after another in `deliver`, so the counter needs no lock. The
                // atlas is taken only after the last sheet is drawn.
                if (--*left > 0) return eachDone();
                arrive(source, sheets->takeAtlas());
                source->wakeWaiting();
            });
}

void Pictures::Parts::arrive(const std::shared_ptr<Source>& source, const Atlas& atlas) {
    // `loadNow` may have given this source a page already. The atlas pages then go behind it, and
    // a frame on atlas page 0 is found on page 1.
    const std::size_t first = source->pages.size();
    for (const Atlas::Page& page : atlas.pages) source->pages.push_back(page.makeTexture());
    for (const Atlas::Frame& frame : atlas.frames) {
        Known& known = names[frame.name];
        const bool isDelivered = known.isFrame && !known.source->isStandInSheet;
        if (!isDelivered) known = {true, true, source, frame.picture, first + frame.page};
    }
}

template <class Which>
void Pictures::Parts::free(Which which) {
    std::erase_if(sources, [&](const auto& each) { return which(each.first, *each.second); });
    std::unordered_set<const Source*> staying;
    for (const auto& [file, source] : sources) staying.insert(source.get());
    // Names that never got a source go as well. `know` looks them up afresh, so a file that has
    // turned up since is noticed.
    std::erase_if(names, [&](const auto& each) { return !staying.contains(each.second.source.get()); });
}

Pictures::Pictures(Resources& resources, DrawnPictures* drawn)
    : parts_(std::make_unique<Parts>(resources, drawn)) {}
Pictures::~Pictures() = default;

Picture Pictures::get(std::string_view name, std::string_view fallback) {
    const std::string file = fileOf(name);
    if (!parts_->know(file).present) {
        parts_->reportMissing(file);
        if (!fallback.empty())
            if (const Picture other = find(fallback)) return other;
    }
    return parts_->show(file);
}

Picture Pictures::find(std::string_view name) { return has(name) ? parts_->show(fileOf(name)) : Picture(); }

bool Pictures::has(std::string_view name) const {
    const std::string file = fileOf(name);
    // Asking enters the name in the table, although this method is const.
    const Known& known = parts_->know(file);
    if (name.starts_with('#')) return known.isFrame;
    if (known.present) return true;
    const auto loaded = parts_->sources.find(file);
    return loaded != parts_->sources.end() && loaded->second->isStandInSheet;
}

bool Pictures::loadSheet(std::string_view name) {
    const std::string file = fileOf(name);
    if (StandInSheets sheets(parts_->standIns, parts_->resources); parts_->isMissingSheet(file, sheets)) {
        const auto known = parts_->sources.find(file);
        // One that is still on its way isn't waited for: it is drawn here and now, under a new
        // source.
        if (known != parts_->sources.end() && known->second->hasArrived()) return true;
        sheets.draw(0);
        parts_->arrive(parts_->expect(sheets), sheets.takeAtlas());
        return true;
    }
    const PictureFiles files = parts_->filesOf(file);
    // Both files are needed; a picture without a frame list is no sheet.
    if (files.picture.empty() || files.frameList.empty()) {
        parts_->reportMissing("sheet " + file);
        return false;
    }
    parts_->loadNow(file);
    return true;
}

void Pictures::load(const Scope& owner, std::vector<std::string> names,
                    std::function<void(int done, int all)> progress) {
    const int all = int(names.size());
    if (all == 0) return progress(0, 0);
    // Copies of this step go to many callbacks and share one counter. It goes on counting when the
    // owner is gone, but reports no more.
    const auto step = [owner = owner.watch(), progress = std::move(progress), done = std::make_shared<int>(0),
                       all] {
        ++*done;
        if (owner) progress(*done, all);
    };
    const auto sheets = std::make_shared<StandInSheets>(parts_->standIns, parts_->resources);
    for (const std::string& name : names) {
        const std::string file = fileOf(name);
        const std::vector<std::string>& added = sheets->files();
        // A repeated sheet must count here, because `drawBeside` reports once per file. For a
        // missing sheet named as "a.plist" and "a.png", the second name steps here and the first
        // when it is drawn: 2 of 2.
        if (std::find(added.begin(), added.end(), file) != added.end())
            step();
        else if (!parts_->isMissingSheet(file, *sheets))
            parts_->loadBeside(file, step);
    }
    // Only after the loop are all missing sheets known, so that they can share pages.
    parts_->drawBeside(sheets, step);
}

void Pictures::decode(const Scope& owner, std::string file, std::function<void(Picture)> ready) {
    const auto read = [file = std::move(file)]() -> LoadedPicture {
        ImageResult result = readImage(file);
        if (!result) log::warn("downloaded picture: ", result.error);
        return {std::move(result.image), {}};
    };
    parts_->loader.add(read, [owner = owner.watch(), ready = std::move(ready)](const LoadedPicture& loaded) {
        // Checked before the texture is made, so nothing is sent to the chip for an owner that is
        // gone.
        if (!owner) return;
        if (!loaded.image) return ready({});
        auto texture = std::make_shared<Texture>(loaded.image);
        Picture picture = wholeOf(*texture);
        // The texture enters neither table, so `freeUnused` and `describe` don't see it; it lasts
        // as long as its pictures.
        picture.texture = std::move(texture);
        ready(std::move(picture));
    });
}

void Pictures::freeSheet(std::string_view name) {
    parts_->free([wanted = fileOf(name)](const std::string& file, const Source& source) {
        // This ignores `keep` and pictures in use, which hold their texture themselves. A sheet on
        // its way stays.
        return file == wanted && source.hasArrived();
    });
}

void Pictures::keep(std::string_view name) {
    if (const auto found = parts_->sources.find(fileOf(name)); found != parts_->sources.end())
        found->second->kept = true;
}

void Pictures::freeUnused() {
    parts_->free([](const std::string&, const Source& source) { return !source.isUsed(); });
}

void Pictures::seal() { parts_->loader.seal(); }

void Pictures::deliver(const Clock& clock) { parts_->loader.deliver(clock); }

void Pictures::finishDecoding() { parts_->loader.finish(); }

std::vector<Pictures::Entry> Pictures::describe() const {
    std::vector<Entry> all;
    std::unordered_set<const Source*> seen;
    for (const auto& [file, source] : parts_->sources)
        if (seen.insert(source.get()).second)
            for (const auto& page : source->pages)
                all.push_back({source->isStandInSheet ? "stand-in sheets" : source->file, page->width(),
                               page->height(), page->bytes(), source->isHeld()});
    std::sort(all.begin(), all.end(), [](const Entry& a, const Entry& b) { return a.name < b.name; });
    return all;
}
