#pragma once

// How strong other players are, from what the server tells of them.

#include "WireRows.h"

class CStaticDB;

/// The fighting power of a hero whose fetters are not known.
uint32_t powerOf(const CStaticDB& tables, const MSG_HERO_DB& hero);

/// What the arena ranks a team by. Unlike fighting power it knows only each hero's kind and level.
uint32_t arenaPower(const CStaticDB& tables, const TeamRows& team);
