#pragma once

// What each `E_Unique_Type` does at the launch, and to those whom the hero then touches for the first time.

class Hero;
class Monster;
struct T_SkillInfo;

namespace fight {

/// Whether a hero who uses that skill acts from where it stands, instead of flying.
bool staysInPlace(const T_SkillInfo& skill);

enum class AfterLaunch { Moves, Stays };

AfterLaunch applyUniqueAtLaunch(Hero& hero);
void applyUniqueOnMonster(const T_SkillInfo& skill, Monster& monster);
void applyUniqueOnMate(Hero& hero, const T_SkillInfo& skill, Hero& mate);

} // namespace fight
