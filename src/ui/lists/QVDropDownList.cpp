/*
 * Shows the present choice in a top row and opens a list of all entries below it. The list is
 * built the first time it opens and afterwards only shown or hidden. A click in it closes it and
 * goes through onItemSelect, which stores the index, updates the looks in showChoice and then
 * emits selected. Entries count from 1 and 0 means no choice, while rows_ and options_.text count
 * from 0 and run parallel.
 */
#include "ui/lists/QVDropDownList.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"

#include <utility>

/// One line with its two looks.
struct QVDropDownList::Row : Node {
    Row(Size size, const LabelText& text, const std::string& image, const std::string& selectedImage) {
        setSize(size);
        const Vec2 middle = size.at(anchor::centre);
        if (!image.empty()) (ground = &make<NineSlice>(image, size))->setPosition(middle);
        if (!selectedImage.empty()) (chosen = &make<NineSlice>(selectedImage, size))->setPosition(middle);
        label = &add(createLabel(text.options({.color = QVColor::ricewhite})), 1);
        label->align(anchor::left, {10, size.height / 2});
        showChosen(false);
    }
    void showChosen(bool isChosen) {
        // Without a picture for the chosen state the ground stays visible, and the row looks the
        // same either way.
        if (!chosen) return;
        chosen->setVisible(isChosen);
        if (ground) ground->setVisible(!isChosen);
    }

    NineSlice *ground = nullptr, *chosen = nullptr;
    Label* label;
};

QVDropDownList::QVDropDownList(DropDownOptions options) : options_(std::move(options)) {
    const Size size = options_.size;
    setSize(size);
    const LabelText all = LabelOptions{.text = "word_all", .color = QVColor::green};
    auto& top = add(std::make_unique<Row>(size, options_.topText.value_or(all), options_.topBg, ""), 1);
    top.setName("top");
    top_ = top.label;
    // A list that has not been built yet counts as closed.
    const auto toggle = [this] { showDropDownList(!list_ || !list_->isVisible()); };
    top.onTouch([toggle](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) toggle();
        return TouchAnswer::Claim;
    });
    auto& button = top.add(createButton(options_.btn), 1);
    button.align(anchor::right, {size.width - 2, size.height / 2});
    button.onClicked(toggle);

    // Delayed because nobody can have connected to selected while the constructor still runs.
    if (options_.select > 0) after(0.1f, [this] { onItemSelect(options_.select); });
}

void QVDropDownList::showDropDownList(bool open) {
    if (open && !list_) createList();
    if (list_) list_->setVisible(open);
}

void QVDropDownList::createList() {
    // The gap belongs to the row's height: with a height of 40, a gap of 5 and three entries, a
    // row takes 45 and the list 135.
    const Size row{options_.size.width, options_.size.height + options_.interH};
    const Size whole{row.width, row.height * float(options_.text.size())};
    list_ = &make<ListView>(ListViewOptions{.size = whole, .bounce = false});
    list_->align(anchor::leftTop, {});
    Node& ground = list_->add(std::make_unique<Node>(), -1);  // no touch reaches what the list covers
    ground.setSize(whole);
    ground.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    if (!options_.listBg.empty())
        list_->add(std::make_unique<Sprite>(options_.listBg), -1).setPosition(whole.at(anchor::centre));
    for (const LabelText& text : options_.text) {
        auto made = std::make_unique<Row>(options_.size, text, options_.itemBg, options_.itemSelectBg);
        made->setLayoutSize(row);
        // Noted before the move, which leaves made null. The list owns the row.
        rows_.push_back(made.get());
        list_->addRow(std::move(made));
    }
    list_->clicked.connect(scope(), [this](Node&, int index) {
        // Closed first, so listeners of selected find the list already hidden.
        showDropDownList(false);
        onItemSelect(index);
    });
    // A choice made before the list existed could only change the top text; now its row is marked
    // as well.
    showChoice();
}

void QVDropDownList::onItemSelect(int index) {
    if (index == index_) return;
    // Stored before the signal, so a listener that selects the same entry again returns at once.
    // The index is not checked against the entries here.
    index_ = index;
    showChoice();
    selected(index);
}

void QVDropDownList::showChoice() {
    // Index 2 marks rows_[1] and shows options_.text[1]. An index out of range marks no row.
    for (std::size_t i = 0; i < rows_.size(); ++i) rows_[i]->showChosen(int(i) + 1 == index_);
    if (index_ < 1 || index_ > int(options_.text.size())) return;  // the text stays
    const LabelText& text = options_.text[index_ - 1];
    top_->setText(text.own ? text.own->text : text.words);
}
