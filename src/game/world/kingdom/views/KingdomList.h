#pragma once

#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/UiBaseNode.h"

/// A screen that is one list of the kingdom. It shows what is known, asks the server for the present state,
/// and is filled anew when that has come.
template <class Show>
class KingdomList : public UiScreen<Show> {
public:
    void refershUI() override {
        list_->clearBindItem();
        addRows(*list_);
        list_->layout(QVScrollList::Then::Stay);
    }

protected:
    explicit KingdomList(const char* title) : title_(title) {}

    virtual void request() const = 0;
    virtual void addRows(QVScrollList& list) = 0;

private:
    void build() override {
        list_ = &createListFrame(*this, title_, [this] { this->removeUI(); });
        request();
        refershUI();
    }

    const char* title_;
    QVScrollList* list_ = nullptr;
};
