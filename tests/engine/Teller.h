/*
 * Appends node events and draws to a string of the test's, which several nodes can share to show
 * their order; it must outlive them.
 */
#pragma once

#include "engine/nodes/Node.h"

#include <string>
#include <utility>

/// Writes what it hears and when it is drawn: "a enter, b enter".
class Teller : public Node {
public:
    Teller(std::string name, std::string& story) : story_(story) { setName(std::move(name)); }

protected:
    void onNodeEvent(NodeEvent event) override {
        // Indexed by the event's value, so the order must match NodeEvent.
        constexpr const char* words[] = {"enter", "settle", "begin exit", "exit", "clean up"};
        tell(words[int(event)]);
    }
    void draw(Canvas&) override { tell("draw"); }

private:
    void tell(const std::string& what) { story_ += (story_.empty() ? "" : ", ") + name() + " " + what; }

    std::string& story_;
};

inline std::string told(std::string& story) { return std::exchange(story, {}); }
