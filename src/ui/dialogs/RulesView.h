#pragma once

#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVLabel.h"

#include <memory>
#include <optional>
#include <vector>

enum class RulesTextType {
    eNormal,
    eRichText,  ///< see `RichTextParser.h`
    eHtml,      ///< as in the language packs
};

struct RulesOptions {
    std::vector<LabelText> data;  ///< the paragraphs
    RulesTextType textType = RulesTextType::eNormal;
    Words titleName = "word_explain";
    FRAME_STYLE style = FRAME_STYLE::eMid;
    Node* parent = nullptr;     ///< null: the scene
    std::optional<int> zorder;  ///< unset: above all views
};

/// The dialog behind a feature's question mark, which explains its rules:
///
///     showRules({.data = {"arena_rule1", "arena_rule2"}});
class RulesView : public QVCommonFrame {
public:
    explicit RulesView(RulesOptions options);

private:
    void createBase() override;
    std::unique_ptr<Node> createText(const LabelText& text, float width) const;

    RulesOptions rules_;
};

RulesView& showRules(RulesOptions options);
