/*
 * Fetches texts from the CStaticDB singleton, sparing callers its header.
 */
#include "Texts.h"

#include "StaticDB.h"

const std::string& textOf(uint16_t id)
{
    return CStaticDB::Instance()->getText(id);
}
