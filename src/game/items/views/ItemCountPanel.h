#pragma once

#include "engine/layout/Layout.h"

#include <functional>
#include <optional>
#include <string>

class QVSliderBar;

struct ItemCountOptions {
    int first = 1;  ///< where the slider begins; it is brought into the range
    int least = 1, most = 0;
    int step = 1;
    std::optional<int> cap;    ///< the count never gets higher, though the slider could
    std::optional<int> units;  ///< that one of them brings, shown on the icon

    std::function<double(int count)> priceOf;  ///< in diamonds; empty for a layout without "priceLine"
    const char* countCaption = nullptr;        ///< the text key for the layout's "countLine"
    bool showsTips = false;                    ///< a tap on the icon explains the item
    bool showsNumber = false;                  ///< the slider has its own box with the count
    bool confirmsNone = false;                 ///< "btnOk" works at 0, too
};

/// What all dialogs that ask for a count have in common: the item's icon, a slider and "btnOk", which the
/// layout includes with "itemAmount". The parts "name", "count" and "price" are filled in where it has them.
class ItemCountPanel : public Node {
public:
    ItemCountPanel(const char* layout, const std::string& id, ItemCountOptions options);

    Layout& page() const { return page_; }
    /// 0 when there is nothing to pick; the button is disabled then.
    int count() const { return count_; }
    void setCount(int count);

    Signal<int> changed, confirmed;

private:
    void setCaption(const char* line, const char* key);

    const ItemCountOptions options_;
    Layout& page_;
    QVSliderBar* slider_ = nullptr;
    int count_ = 0;
};
