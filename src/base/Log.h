#pragma once

#include "base/Text.h"

#include <functional>
#include <source_location>
#include <string>

class Scope;

/// The log: lines go to the console and to the day's file, written by a thread of their own. Safe from
/// everywhere; the parts are joined as `text::of` does it.
///
///     log::error("soldier ", id, " has no picture");
///
/// A struct, since <cmath> has a function of this name and only a type may stand beside one.
struct log {
    enum class Level { Info, Warning, Error };

    struct Line {
        Level level;
        std::string text;
        std::string place;  ///< source file and line number
    };

    /// The first part of a line; it notes where it was written.
    struct Start {
        template <class Part>
        Start(const Part& part, std::source_location place = std::source_location::current())
            : text(text::of(part)), place(place) {}
        std::string text;
        std::source_location place;
    };

    template <class... Parts>
    static void info(Start start, const Parts&... parts) {
        write(Level::Info, std::move(start), text::of(parts...));
    }
    /// Something is missing or odd, and the program copes.
    template <class... Parts>
    static void warn(Start start, const Parts&... parts) {
        write(Level::Warning, std::move(start), text::of(parts...));
    }
    /// Something that must be mended. The client reports errors to the server, and they fail a test.
    template <class... Parts>
    static void error(Start start, const Parts&... parts) {
        write(Level::Error, std::move(start), text::of(parts...));
    }

    /// Lines exactly as they are, without level and place.
    enum class Target { Console, File, Both };
    static void raw(Target target, std::string line);

    /// From now on the lines also go to "debug/<month>_<day>_<year>.txt" in this folder.
    static void openFile(const std::string& writableFolder);
    static void closeFile();
    /// Waits until all lines so far are written.
    static void flush();

    /// Errors, or warnings too, reach the listeners in `deliver`, which the frame loop calls once a frame.
    static void onError(const Scope& owner, std::function<void(const Line&)> listener,
                        Level least = Level::Error);
    static void deliver();

private:
    static void write(Level level, Start start, const std::string& rest);
};
