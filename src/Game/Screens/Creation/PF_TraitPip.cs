/*
 * Switches the animator to the controller assigned for a rarity. A value outside the four rarities
 * keeps the current controller, while a rarity whose field is unassigned sets the controller to
 * null.
 */
using Korvu.Engine.Animation;

namespace Korvu.Game.Screens.Creation;

/// <summary>Shows the rarity of a trait with an animation. Currently unused.</summary>
public sealed class PF_TraitPip : Component
{
    public Animator animator = null!;
    public AnimatorController? commonAnimator, rareAnimator, epicAnimator, legendaryAnimator;

    public void PlayAnimation(KorvuRarityEnum rarity) => animator.Controller = rarity switch
    {
        KorvuRarityEnum.Common => commonAnimator,
        KorvuRarityEnum.Rare => rareAnimator,
        KorvuRarityEnum.Epic => epicAnimator,
        KorvuRarityEnum.Legendary => legendaryAnimator,
        _ => animator.Controller,
    };
}
