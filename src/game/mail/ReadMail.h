#pragma once

struct AllSystemMailDataStruct;

/// Opens the reader that fits the mail.
void readMainMail(const AllSystemMailDataStruct& mail);
