/*
 * Stores settings as text rows, one form for all types. Flags and whole numbers are spelled out
 * and passed to the string functions, which encode the value under its key on the way in and check
 * it on the way out. Fallbacks take the same path as text, so a missing flag or number is parsed
 * like a stored one.
 */
#include "ZRKeys.h"

#include "DBUtil.h"
#include "Numbers.h"
#include "ZRBase64.h"

void SetBoolForZRKey(std::string_view key, bool value)
{
    SetStringForZRKey(key, value ? "true" : "false");
}

bool GetBoolForZRKey(std::string_view key, bool fallback)
{
    // Any stored text other than "true" reads as false, not as the fallback.
    return GetStringForZRKey(key, fallback ? "true" : "false") == "true";
}

void SetIntegerForZRKey(std::string_view key, int value)
{
    SetStringForZRKey(key, std::to_string(value));
}

int GetIntegerForZRKey(std::string_view key, int fallback)
{
    return static_cast<int>(engine::leadingInteger(GetStringForZRKey(key, std::to_string(fallback))));
}

void SetStringForZRKey(std::string_view key, std::string_view value)
{
    CDBUtil* database = CDBUtil::Instance();
    const std::string stored = EncryptZRBase64Key(value, key);
    // The values follow the order of the question marks, which differs between the two statements.
    if (database->dateisExist(key))
        database->updateData("update MyTable set value = ? where strKey = ?", {stored, key});
    else
        database->insertData("insert into MyTable(strKey, value) values(?, ?)", {key, stored});
}

std::string GetStringForZRKey(std::string_view key, std::string_view fallback)
{
    const std::string stored =
        CDBUtil::Instance()->getDataInfo("select strKey, value from MyTable where strKey = ? order by rowid", {key});
    // Decoding answers a failed check with an empty text, which is why an empty value yields the
    // fallback.
    const std::string value = DecryptZRBase64Key(stored, key);
    return value.empty() ? std::string(fallback) : value;
}
