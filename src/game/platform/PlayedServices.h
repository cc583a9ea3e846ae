#pragma once

class Phone;
struct PhoneCall;

/// Plays the part of a phone's services where there is none: who asks to sign in gets an account of this
/// device, and what is bought counts as paid. False for a call to anything else.
bool playService(Phone& phone, const PhoneCall& call);
