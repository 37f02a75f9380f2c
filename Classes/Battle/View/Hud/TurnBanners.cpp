/*
 * Announces a side's turn with a sliding banner over three turning flashes. `play` restarts both
 * parts, so a call during an earlier showing begins afresh.
 */
#include "TurnBanners.h"

#include "Toolkit.h"

bool TurnBanners::init()
{
    const Page page(this);
    m_RoundFlash[0] = page.picture({160, 580}).scale(0.55f).hidden();
    m_RoundFlash[1] = page.picture({292, 530}).scale(0.7f).hidden();
    m_RoundFlash[2] = page.picture({480, 600}).scale(0.7f).hidden();
    m_PlayerBanner = page.picture({}, "Player.png").scale(0.7f).hidden();
    m_EnemyBanner = page.picture({}, "EnemyIcon.png").scale(0.7f).hidden();
    return true;
}

void TurnBanners::play(Side side)
{
    _createRoundBG(side);

    Sprite* banner = side == kHeroes ? m_PlayerBanner : m_EnemyBanner;
    // The heroes' banner slides left from x 400, rests at 320 and leaves at 240; the monsters'
    // takes the opposite way.
    const Vec2 step{side == kHeroes ? -80.f : 80.f, 0};
    banner->stopAllActions();
    banner->setPosition(Vec2{320, 580} - step);
    banner->setOpacity(0);
    banner->run(sequence(show(), together(moveBy(0.2f, step), fadeIn(0.2f)), delay(0.2f),
                         together(moveBy(0.2f, step), fadeOut(0.2f)), hide()));
}

void TurnBanners::_createRoundBG(Side side)
{
    for (Sprite* flash : m_RoundFlash) {
        // The middle flash takes picture 1 of the side, the outer two share picture 2.
        flash->setPicture(fmt::format("Round{}_{}.png", static_cast<int>(side), flash == m_RoundFlash[1] ? 1 : 2));
        flash->stopAllActions();
        flash->setOpacity(0);
        flash->run(sequence(show(), together(rotateBy(0.6f, 30), fadeTo(0.6f, 100)), hide()));
    }
}
