#pragma once

#include "WireRows.h"

class CStaticDB;

/// What the arena ranks a team by. Unlike fighting power it knows only each hero's kind and level.
uint32_t arenaPower(const CStaticDB& tables, const TeamRows& team);
