#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/world/marches/MarchRecords.h"

#include <functional>
#include <string>

class Layout;
class ListView;

/// A lord's army in a rally, or in the garrison of a wonder. While it is on its way it counts down and can be
/// hurried; its arrow unfolds the soldiers.
class StationArmyCell : public Node {
public:
    struct Options {
        MassParticipantDataStruct army;
        std::string massId;  ///< of the rally; empty in a garrison
        std::string wonderId;
        /// What the button to send the army home says and does; none without a text.
        std::string homeText;
        std::function<void()> sendHome;
    };
    explicit StationArmyCell(Options options);

    Signal<> resized;  ///< the soldiers have been unfolded or folded

private:
    bool isInRally() const { return !options_.massId.empty(); }
    void updateProgress();
    void hurry() const;
    void toggleSoldiers();

    Options options_;
    Layout& page_;
    Node* soldiers_ = nullptr;
    TimerId timer_ = 0;
};

/// The row of the one who leads the others.
MassParticipantDataStruct armyOf(const MassPublisherDataStruct& leader);
/// Adds a row to a list, which makes room when its soldiers unfold.
void addArmy(ListView& list, StationArmyCell::Options options);
