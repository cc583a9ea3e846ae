#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class Layout;
class QVScrollList;

struct DailyTaskPageOptions {
    bool isWideShow = false;      ///< with a lower list, for a host that has less room
    std::function<void()> close;  ///< closes the host, before a go button leads elsewhere
};

/// The day's score with its boxes, the time left and a row for each daily task. It is 888 wide, and 440 high
/// or 400 with `isWideShow`. A host embeds it and asks for a fresh record:
///
///     content.make<DailyTaskPage>(DailyTaskPageOptions{.isWideShow = true, .close = [this] { onClose(); }});
///     gDailyTaskMgr->getDailyTaskView();
class DailyTaskPage : public Node {
public:
    explicit DailyTaskPage(DailyTaskPageOptions options);

private:
    void addBox(int index);
    void createDailyTaskScroll();
    std::unique_ptr<Node> createRow(const std::string& id);
    void onRecord();
    void refresh();
    void showTimeLeft();

    DailyTaskPageOptions options_;
    Layout* page_;
    QVScrollList* list_;
    std::vector<Layout*> boxes_;
    std::optional<int> shownScore_;
    std::optional<double> listedDay_;  ///< the end of the day for which the rows were made
    /// The server's time from which on an ended day may be asked for again; nothing while an answer is
    /// awaited.
    std::optional<double> mayAskFrom_ = 0;
};
