#pragma once

#include "StaticDB.h"

/// The kind of hero that this item is a fragment of; 0 for any other item.
inline uint16_t heroOfFragment(uint16_t itemId)
{
    const T_ItemInfo* item = CStaticDB::Instance()->getItemInfo(itemId);
    return item && item->Type == kItemFragment ? item->NameID : 0;
}
