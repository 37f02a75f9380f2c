/*
 * Keeps two sound switches both in memory and in local storage. init opens the database first,
 * then either reads the stored switches or, when the table isn't there yet, creates it and
 * switches both on. The setters change the member and the stored value together.
 */
#include "PlayerSettings.h"

#include "DBUtil.h"
#include "Log.h"
#include "ZRKeys.h"

bool PlayerSettings::init()
{
    engine::logInfo("CPlayer::init");
    CDBUtil* database = CDBUtil::Instance();
    database->InitDB("save.db");
    if (database->tableisExist("MyTable")) {
        _loadConfigFiles();
        return true;
    }

    database->createTable("create table MyTable(strKey, value)", "MyTable");
    database->runSqlStr("create index MyTable_strKey_index on MyTable(strKey)");
    initConfigFiles();
    return true;
}

void PlayerSettings::_loadConfigFiles()
{
    m_Music = GetBoolForZRKey(getPasswordStr(kPasswordSound), true);
    m_Effects = GetBoolForZRKey(getPasswordStr(kPasswordAudioEffect), true);
}

void PlayerSettings::initConfigFiles()
{
    // Going through the setters makes the members and the stored values agree from the start.
    setOpenSound(true);
    setOpenAudioEffect(true);
}

void PlayerSettings::setOpenSound(bool on)
{
    m_Music = on;
    SetBoolForZRKey(getPasswordStr(kPasswordSound), on);
}

void PlayerSettings::setOpenAudioEffect(bool on)
{
    m_Effects = on;
    SetBoolForZRKey(getPasswordStr(kPasswordAudioEffect), on);
}

std::string PlayerSettings::getPasswordStr(E_PLAYER_PASSWORD kind)
{
    return kind == kPasswordSound ? "Dtfg" : "DFrw";
}
