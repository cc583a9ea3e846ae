#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;

/// A member of a rally, in one line. No list has it any more.
class ParticipantCell : public Node {
public:
    struct Options {
        std::string name;
        double endTime = 0;  ///< of his march to the rally
    };
    explicit ParticipantCell(Options options);

    void init() const;
    void onButtonCallBack() const {}

private:
    const Options options_;
    Layout& page_;
};
