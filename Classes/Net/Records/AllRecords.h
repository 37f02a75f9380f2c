#pragma once

// The whole catalogue, for those who handle every kind of message.

#include "BattleRecords.h"
#include "DungeonRecords.h"
#include "FriendRecords.h"
#include "HeroRecords.h"
#include "LoginRecords.h"
#include "MessageView.h"
#include "PlayerRecords.h"
#include "ShopRecords.h"
#include "TaskRecords.h"
