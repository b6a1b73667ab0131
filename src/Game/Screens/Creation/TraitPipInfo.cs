using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>
/// How a tablet reveals a trait in <c>time</c> seconds. Meanwhile, the background takes on the three colours, each with
/// a strength from 0 to 1.
/// </summary>
public sealed record TraitPipInfo(KorvuRarityEnum rarity, float time, float rareColour,
    float epicColour, float legendaryColour)
{
    /// <summary>Lets the tablet glow.</summary>
    public required TweenAnimator imgOuterGlow { get; init; }

    /// <summary>Turns the tablet over.</summary>
    public required TweenAnimator cntrCircle { get; init; }

    /// <summary>Enlarges the trait's name.</summary>
    public required TweenAnimator imgCircleRarity { get; init; }

    /// <summary>Lets the whole tablet bounce.</summary>
    public required TweenAnimator cntrOuterGlow { get; init; }

    /// <summary>Stars that fly out of the tablet.</summary>
    public required SceneObject cntrPFX { get; init; }
}
