/*
 * Collects key and text events as they come and raises the signals for them later, in the same
 * order, when deliver() is called.
 */
#include "engine/nodes/Keys.h"

#include "base/Guard.h"
#include "engine/device/Window.h"

#include <map>
#include <utility>

namespace {

int codeOf(const std::string& name) {
    static const std::map<std::string, int> codes = {
        {"Escape", Keys::back}, {"AC Back", Keys::back}, {"`", Keys::graveAccent}, {"F1", Keys::f1},
        {"F2", Keys::f1 + 1},   {"F3", Keys::f1 + 2},    {"F4", Keys::f1 + 3},     {"F5", Keys::f1 + 4},
        {"F6", Keys::f1 + 5},   {"F7", Keys::f1 + 6},    {"F8", Keys::f1 + 7},     {"F9", Keys::f1 + 8},
        {"F10", Keys::f1 + 9},  {"F11", Keys::f1 + 10},
    };
    const auto found = codes.find(name);
    return found == codes.end() ? 0 : found->second;
}

}  // namespace

void Keys::feed(const KeyEvent& event) {
    if (!event.down) {
        held_.erase(event.key);
        return;
    }
    // A key that is already held goes out through typed again, but with code 0, so pressed is
    // raised once until the key is let go.
    const bool repeats = !held_.insert(event.key).second;
    happenings_.push_back({&typed, event.key, repeats ? 0 : codeOf(event.key)});
}

void Keys::feed(const TextEvent& event) { happenings_.push_back({&entered, event.text, 0}); }

void Keys::deliver() {
    // The list is emptied before any handler runs, so whatever a handler feeds waits for the next
    // deliver().
    for (const Happening& happening : std::exchange(happenings_, {}))
        guarded("key", [&] {
            (*happening.signal)(happening.text);
            if (happening.code) pressed(happening.code);
        });
}
