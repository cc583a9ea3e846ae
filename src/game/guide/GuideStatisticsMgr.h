#pragma once

#include <map>
#include <string>

class GuideStep;

/// Tells the server how long the actions of one record group take.
class GuideStatisticsMgr {
public:
    void addGuideStepExcute(const GuideStep& step);
    void addGuideStepOver(const GuideStep& step);

private:
    std::map<std::string, double> excute_;  ///< when each step's action has started, by the client's clock
};
