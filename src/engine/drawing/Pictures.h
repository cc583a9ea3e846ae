#pragma once

#include "base/Scope.h"
#include "engine/drawing/Picture.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Clock;
class DrawnPictures;
class Resources;

/// Pictures and sheets by name, each loaded once. A name may lack its folder and the ending ".png".
///
/// A sheet is a frame list "NAME.plist" and a picture "NAME.png". Its frames are found like pictures, and
/// before them; "#name" means a frame and nothing else.
///
/// Much of the art is made elsewhere and may be missing; that never stops a caller. `get` then answers with
/// a stand-in of the right size, drawn from the name.
class Pictures {
public:
    explicit Pictures(Resources& resources, DrawnPictures* drawn = nullptr);
    ~Pictures();

    /// Always a picture: the named one, else the fallback, else a stand-in.
    Picture get(std::string_view name, std::string_view fallback = {});
    /// The named one or nothing, for callers with a plan of their own. Stand-ins count when a table lists
    /// them.
    Picture find(std::string_view name);
    bool has(std::string_view name) const;

    /// Blocks until the frames can be used. False when there is no such sheet.
    bool loadSheet(std::string_view name);
    /// Loads sheets and pictures beside the frame loop and reports each on it, those that are there at once.
    /// A name that can't be loaded counts as loaded.
    void load(const Scope& owner, std::vector<std::string> names,
              std::function<void(int done, int all)> progress);
    /// Makes a picture of a downloaded file, beside the frame loop. It belongs to who asked; an unreadable
    /// one is empty.
    void decode(const Scope& owner, std::string file, std::function<void(Picture)> ready);
    void freeSheet(std::string_view name);
    /// A loaded sheet or picture survives `freeUnused`.
    void keep(std::string_view name);
    /// Frees what nobody holds any more. Cheap enough for every opened dialog.
    void freeUnused();

    /// Takes in what the decoding threads have finished, as far as a few milliseconds by this clock allow.
    /// The rest waits for the next frame, and so does what they finish after `seal`. The engine calls both.
    void seal();
    void deliver(const Clock& clock);
    /// Waits for the decoding threads, so that a test decides in which frame a picture arrives.
    void finishDecoding();

    struct Entry {
        std::string name;
        int width, height;
        std::size_t bytes;
        bool used;
    };
    std::vector<Entry> describe() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
