#pragma once

#include "base/Signal.h"
#include "ui/widgets/QVButton.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class ListView;

struct DropDownOptions {
    std::vector<LabelText> text;       ///< the entries, from 1
    std::optional<LabelText> topText;  ///< before any choice; none: "all"
    Size size = {220, 40};             ///< of each row
    float interH = 0;                  ///< between two rows
    ButtonOptions btn = {.images = {"an2xiala_normal.png", "an2xiala_press.png"}};
    std::string topBg, itemBg, itemSelectBg, listBg;
    int select = 0;  ///< chosen from the start; that is told a moment later
};

/// Shows one choice, and the others when it is tapped. Placed by its left bottom corner, below which the list
/// hangs.
class QVDropDownList : public Node {
public:
    explicit QVDropDownList(DropDownOptions options);

    Signal<int> selected;

    void showDropDownList(bool open);
    /// Nothing when it is the present choice.
    void onItemSelect(int index);
    int getCurSelectIndex() const { return index_; }

private:
    struct Row;
    void createList();
    void showChoice();

    DropDownOptions options_;
    Label* top_ = nullptr;
    ListView* list_ = nullptr;
    std::vector<Row*> rows_;
    int index_ = 0;
};

inline std::unique_ptr<QVDropDownList> createDropDownList(DropDownOptions options) {
    return std::make_unique<QVDropDownList>(std::move(options));
}
