using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>
/// The animations of a tablet whose trait has this rarity, and the colours of the paper screen during them.
/// </summary>
public sealed record TraitPipInfo(KorvuRarityEnum rarity, float time, float rareColour,
    float epicColour, float legendaryColour)
{
    /// <summary>Played when the player taps.</summary>
    public required TweenAnimator imgOuterGlow { get; init; }

    /// <summary>Turns the tablet over.</summary>
    public required TweenAnimator cntrCircle { get; init; }

    public required TweenAnimator imgCircleRarity { get; init; }

    public required TweenAnimator cntrOuterGlow { get; init; }

    public required SceneObject cntrPFX { get; init; }
}
