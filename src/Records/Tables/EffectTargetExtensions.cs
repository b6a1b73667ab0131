/*
 * Decides whether the player has to pick a target for an effect.
 */
using static Korvu.EffectTarget;

namespace Korvu;

public static class EffectTargetExtensions
{
    /// <summary>
    /// Unlisted targets return false, so a new one that needs a choice must be added here.
    /// </summary>
    public static bool NeedsChosenTarget(this EffectTarget target) =>
        target is Card_Enemy or Card_Player or Card_Any or Card_Any_AdjacentOfTarget
        or Hero_Any or Any_Enemy or Any_Player or Anyone or Card_Player_AdjacentOfTarget or Card_Enemy_AdjacentOfTarget;
}
