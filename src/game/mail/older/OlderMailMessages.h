#pragma once

// Screens of the older mailbox. No tap leads to them.

/// The mails by their kinds, with what the player reads or writes beside them.
struct OlderMailMain {};

// --- Drafts of another mailbox, which show samples
struct MailNewMain {};
struct SampleMail {
    int variant = 6;  ///< from 1 to 6
};
struct SampleLetter {};
struct SampleReport {};
