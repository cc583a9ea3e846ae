#pragma once

#include "engine/nodes/Node.h"
#include "game/city/CityMessages.h"

#include <optional>

class CityView;

/// Leads the player to a building, or to a place for one that he has not built yet.
class CityGuide {
public:
    explicit CityGuide(CityView& map) : map_(map) {}

    struct Target {
        int slot = 0;
        bool isBuilt = false;
    };
    /// The highest building of this id; else its best free place, else any. Nothing when there is none.
    static std::optional<Target> find(const std::string& build_id);
    static std::optional<int> findFreePlace(const std::string& build_id);

    void lookAt(const LookAtPlace& way);
    void open(const OpenBuildSelectView& way);
    bool lead(const LeadToBuilding& way);
    void leadToFreePlace(const LeadToFreePlace& way);
    /// What to build on a free place. The building to which an arrow has led is chosen already.
    void openPicker(int slot, const std::string& build_id = {});

    /// A bobbing arrow, one at a time. The next tap on a building or a place takes it away.
    void setQuickArrow(int slot);
    void removeFingerAnimation();

private:
    CityView& map_;
    Weak<Node> arrow_;
    std::string nextToBuild_;
};
