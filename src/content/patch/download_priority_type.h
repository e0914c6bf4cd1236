#pragma once

#include "engine/core/enum.h"

// The lines of the download queue, the most urgent first: info files, packs that a screen waits for, packs fetched ahead.
ENUM(DownloadPriorityType, IMMEDIATE = 0, ASSETBUNDLE = 1, BACKGROUND = 2)
