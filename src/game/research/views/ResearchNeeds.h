#pragma once

#include "base/Words.h"
#include "engine/widgets/ListView.h"

#include <functional>
#include <string>

class Layout;
struct TechnologyRow;

struct ResearchNeedsOptions {
    Size size;
    /// The list of the older screen has larger resource icons and other pictures, and its prerequisites look
    /// the same whether they are met or not.
    bool isOlder = false;
    // What the arrows of the lines do
    std::function<void()> toInstitute;
    std::function<void(const std::string& id)> toPrerequisite;
    std::function<void()> toSpeedUp;
};

/// What a level of a technology needs: resources, the institute, other technologies, and the end of the
/// research that runs.
class ResearchNeeds : public ListView {
public:
    explicit ResearchNeeds(ResearchNeedsOptions options);

    void createNeedItem(const TechnologyRow& level);
    /// Blinks a red outline around the first line that is not met; the running research doesn't count. False
    /// when all are met.
    bool flashFirstUnmet();

private:
    Layout& addLine(std::string name, bool isMet);
    void createCosts(const TechnologyRow& level);
    void createConditionBuilding(int lv);
    void createConditionItem(const std::string& id, int lv);
    void createResearchItem(const std::string& id);
    void showTechnology(const Layout& line, const std::string& id) const;

    ResearchNeedsOptions options_;
    Weak<Node> firstUnmet_;
};
