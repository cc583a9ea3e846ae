#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <functional>
#include <memory>
#include <optional>
#include <unordered_map>
#include <utility>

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
    /// Registers the function that answers a question while `owner` lives. It replaces an earlier one.
    template <class Question, class Function>
    void answer(const Scope& owner, Function answer) {
        keep(&key<Question>, owner, [answer = std::move(answer)](const void* question, void* result) mutable {
            *static_cast<std::optional<typename Question::Answer>*>(result) =
                answer(*static_cast<const Question*>(question));
        });
    }
    template <class Order, class Function>
    void obey(const Scope& owner, Function obey) {
        keep(&key<Order>, owner, [obey = std::move(obey)](const void* order, void*) mutable {
            obey(*static_cast<const Order*>(order));
        });
    }

    /// Returns the answer, or nullopt if no feature answers.
    template <class Question>
    std::optional<typename Question::Answer> ask(const Question& question) const {
        std::optional<typename Question::Answer> answer;
        call(&key<Question>, &question, &answer);
        return answer;
    }
    /// Returns false if no feature obeys the order.
    template <class Order>
    bool tell(const Order& order) const {
        return call(&key<Order>, &order, nullptr);
    }

private:
    using Key = const char*;
    template <class>
    static constexpr char key = 0;
    using Answerer = std::function<void(const void* question, void* answer)>;

    struct Entry {
        Scope::Watch owner;
        std::shared_ptr<const Answerer> answerer;
    };
    void keep(Key question, const Scope& owner, Answerer answerer);
    bool call(Key key, const void* question, void* answer) const;

    std::unordered_map<Key, Entry> answers_;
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
