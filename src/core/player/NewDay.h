#pragma once

/// An event of `gEvent`: the server's day has changed. It comes once, however many days the player was away
/// in the background.
///
/// Counts that the client keeps begin anew with it. Of the others only the server knows the new values: the
/// screens that show them ask at once, and all else waits until it is opened, so that midnight brings no
/// flood of requests. Some are asked for at once, without a mask, since the player would lose something or
/// see a false dot: the days of login with what they bring (`GiftMgr`), the reward of the cross-server arena,
/// which the next midnight replaces (`CrossArenaMgr`), the rewards for being online (`ActivityMgr`), the
/// newcomers' events while they run (`SevenDayTaskMgr`), and surprise boxes that wait to be opened
/// (`MisteryBoxMgr`).
struct NewDay {};

/// When the server's present day ends, on its clock; 0 before the login. What was told on another day had
/// another end.
double dayEnd();
