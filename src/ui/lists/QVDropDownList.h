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
    std::optional<LabelText> topText;  ///< shown before any choice; unset: "all"
    Size size = {220, 40};             ///< the size of each row
    float interH = 0;                  ///< the gap between two rows
    ButtonOptions btn = {.images = {"an2xiala_normal.png", "an2xiala_press.png"}};
    std::string topBg, itemBg, itemSelectBg, listBg;
    int select = 0;  ///< the initial choice; `selected` reports it a moment later
};

/// Shows one choice, and the others when it is tapped. Placed by its left bottom corner, below which the list
/// hangs.
class QVDropDownList : public Node {
public:
    explicit QVDropDownList(DropDownOptions options);

    Signal<int> selected;

    void showDropDownList(bool open);
    /// Selects an entry; does nothing if it is already selected.
    void onItemSelect(int index);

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
