#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/lord/title/LordTitles.h"

#include <string>
#include <vector>

class Layout;
class QVScrollList;
class TitleItem;

/// The second tab of the achievements dialog: all titles on the left, the selected one on the right.
class TitleView : public Node {
public:
    /// `titleId` is selected first, unless the lord wears a title.
    TitleView(TitleLists lists, std::string titleId);

private:
    void listen();
    void fillList();
    void addGroup(const Words& caption, const std::vector<TitleEntry>& titles);
    std::string firstSelection() const;
    void selectFirst();
    /// Nothing for a title that is neither listed nor worn.
    std::optional<TitleEntry> recordOf(const std::string& id) const;
    void select(const std::string& id);
    void markItems();
    void onWornTitleChanged(const char* prompt, const std::string& id);

    TitleLists lists_;
    const std::string titleId_;
    std::string selected_;
    Layout& page_;
    QVScrollList& list_;
    std::vector<TitleItem*> items_;
};
