#pragma once

#include "base/Words.h"
#include "ui/prompts/SlidingNotice.h"

#include <functional>
#include <optional>
#include <string>

struct FloatMsgOptions {
    std::string id;             ///< what the message is about, or the item on it
    std::optional<double> num;  ///< the count of that item
    std::string eqId;           ///< the item on it, when the id says "new mount" or "new equipment"
    Words text1, text2;
    Words btntext;         ///< the button's caption
    bool isLabel = false;  ///< shows only `text1`
};

/// A notice with an item and two lines of text, or with one text alone.
class QVFloatMsgView : public SlidingNotice {
public:
    /// Shows a message on the scene's UI layer.
    static QVFloatMsgView& show(FloatMsgOptions options);
    explicit QVFloatMsgView(FloatMsgOptions options);

    /// Sets the button's callback. The button doesn't close the message.
    void onBtnClicked(std::function<void()> clicked) { clicked_ = std::move(clicked); }
    const std::string& getLordEQId() const { return options_.eqId; }

private:
    void createFullForm();

    FloatMsgOptions options_;
    std::function<void()> clicked_;
};
