#pragma once

// What the source file of a screen includes to reach the shell.

#include "GameManager.h"
#include "StateCenter.h"
#include "TipLayerCenter.h"

inline CGameManager* gameManager()
{
    return CGameManager::Instance();
}

/// Exists whenever a screen does.
inline CStateCenter* stateCenter()
{
    return gameManager()->getStateCenter();
}

/// Exists whenever a screen does.
inline CTipLayerCenter* popups()
{
    return gameManager()->getTipLayerCenter();
}

/// Null until the staged load has made it. A template only so that MainMenu.h is needed where it is called.
template <class T = CMainMenu>
T* mainMenu()
{
    return gameManager()->getMainMenu<T>();
}
