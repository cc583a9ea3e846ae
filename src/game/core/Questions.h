#pragma once

#include "base/Scope.h"
#include "game/core/Services.h"

#include <functional>
#include <memory>
#include <optional>
#include <unordered_map>

/// How one feature calls another that may not be there. The struct stands in the messages of the feature
/// that answers:
///
///     struct IsGuideTaskOver { using Answer = bool; };           // taskMgr answers
///     if (ask(IsGuideTaskOver{}).value_or(true)) showPopUp();
///
///     struct UpdateTaskInfo { Data tasks; };                     // an order, nothing comes back
///     tell(UpdateTaskInfo{.tasks = info["task"]});
class Questions {
public:
    /// The newest one answers, as long as its scope lasts.
    template <class Question>
    void answer(const Scope& owner, std::function<typename Question::Answer(const Question&)> answer) {
        answers_[&key<Question>] = {owner.watch(), std::make_shared<decltype(answer)>(std::move(answer))};
    }
    template <class Order>
    void obey(const Scope& owner, std::function<void(const Order&)> obey) {
        answers_[&key<Order>] = {owner.watch(), std::make_shared<decltype(obey)>(std::move(obey))};
    }

    /// Nothing when nobody answers.
    template <class Question>
    std::optional<typename Question::Answer> ask(const Question& question) const {
        const auto kept = find(&key<Question>);
        if (!kept) return {};
        return (*static_cast<std::function<typename Question::Answer(const Question&)>*>(kept.get()))(
            question);
    }
    /// False when nobody obeys.
    template <class Order>
    bool tell(const Order& order) const {
        const auto kept = find(&key<Order>);
        if (!kept) return false;
        (*static_cast<std::function<void(const Order&)>*>(kept.get()))(order);
        return true;
    }

private:
    template <class>
    static constexpr char key = 0;

    struct Entry {
        Scope::Watch owner;
        std::shared_ptr<void> function;
    };
    std::shared_ptr<void> find(const char* key) const {
        const auto found = answers_.find(key);
        return found != answers_.end() && found->second.owner ? found->second.function : nullptr;
    }

    std::unordered_map<const char*, Entry> answers_;
};

inline constexpr Service<Questions> gQuestions;

template <class Question>
std::optional<typename Question::Answer> ask(const Question& question) {
    return gQuestions ? gQuestions->ask(question) : std::nullopt;
}
template <class Order>
bool tell(const Order& order) {
    return gQuestions && gQuestions->tell(order);
}
