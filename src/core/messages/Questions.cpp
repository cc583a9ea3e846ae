/*
 * Stores one answerer per question type and calls it through untyped pointers.
 */
#include "core/messages/Questions.h"

void Questions::keep(Key question, const Scope& owner, Answerer answerer) {
    answers_[question] = {owner.watch(), std::make_shared<const Answerer>(std::move(answerer))};
}

bool Questions::call(Key key, const void* question, void* answer) const {
    const auto found = answers_.find(key);
    // An answerer whose owner is gone counts as absent, though its entry stays until replaced.
    if (found == answers_.end() || !found->second.owner) return false;
    const auto kept = found->second.answerer;  // another may take its place while it answers
    (*kept)(question, answer);
    return true;
}
