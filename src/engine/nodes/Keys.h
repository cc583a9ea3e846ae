#pragma once

#include "base/Signal.h"

#include <set>
#include <string>
#include <variant>
#include <vector>

struct KeyEvent;
struct TextEvent;

/// The keyboard of a desktop, and the back key of a phone.
class Keys {
public:
    /// Codes of the keys that screens know; F2 to F11 follow F1.
    static constexpr int back = 6;  ///< Escape too
    static constexpr int graveAccent = 123;
    static constexpr int f1 = 124;

    /// Once for each press of such a key.
    Signal<int> pressed;

    // --- For text entry, in the order of typing
    Signal<const std::string&> typed;  ///< any key by its name ("Backspace", "Return"), also when it repeats
    Signal<const std::string&> entered;  ///< the text that the keys made
    Signal<> entryBegins;  ///< somebody raises this to take the typing; who had it before has finished

    bool isHeld(const std::string& name) const { return held_.contains(name); }

    void feed(const KeyEvent& event);
    void feed(const TextEvent& event);
    /// Once a frame.
    void deliver();
    /// Nobody tells a window in the background that a key was let go.
    void letGoAll() { held_.clear(); }

private:
    struct Happening {
        const Signal<const std::string&>* signal;
        std::string text;
        int code;  ///< 0: none
    };

    std::vector<Happening> happenings_;
    std::set<std::string> held_;
};
