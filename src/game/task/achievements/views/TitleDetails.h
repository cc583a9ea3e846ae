#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/lord/title/LordTitles.h"

class Layout;

/// The panel of the titles screen that tells of one title, and puts it on or takes it off.
class TitleDetails : public Node {
public:
    explicit TitleDetails(TitleEntry title);

    const std::string& id() const { return title_.id; }

private:
    void onNodeEvent(NodeEvent event) override;
    void countDown();
    void showDuration(const Words& duration, bool hasClock);

    TitleEntry title_;
    Layout& page_;
    const bool wasWorn_;  ///< when the panel was made: the lord's manager forgets a title that has run out
};
