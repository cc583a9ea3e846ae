#pragma once

class CityMgr;

/// What other features ask of the city, and what they have it do; see `CityMessages.h`.
void answerAboutCity(CityMgr& city);
