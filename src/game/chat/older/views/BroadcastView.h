#pragma once

#include "engine/text/Markup.h"
#include "game/chat/older/OlderChatMessages.h"
#include "ui/screens/BaseView.h"

#include <string>
#include <vector>

class Layout;
class RunningText;

/// The strip over which the notices of the older chat run, one after the other. It hides when there is none.
class BroadcastView : public BaseView {
public:
    explicit BroadcastView(NoticeMarquee options) : options_(std::move(options)) {}

    void init() override;
    void onOpened() override;

    /// Shows this before the next notice, and instead of the one that is running. The title may be empty.
    void playStaticMessage(const std::string& title, std::vector<RichRun> content, int count = 1);

private:
    void play();
    void replay(int times);

    const NoticeMarquee options_;
    Layout* page_ = nullptr;
    RunningText* text_ = nullptr;
    ChatRecordPtr notice_;  ///< the one of the queue that runs, or ran last
};
