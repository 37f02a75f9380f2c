#pragma once

// For source files that ask the player or the tables in every other line.

#include "Player.h"
#include "StaticDB.h"

inline CPlayer& player()
{
    return *CPlayer::Instance();
}

inline const CStaticDB& tables()
{
    return *CStaticDB::Instance();
}
