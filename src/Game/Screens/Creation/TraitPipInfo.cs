using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

/// <summary>How a tablet turns when its trait has that rarity, and where the colours of the paper moon go meanwhile.</summary>
public sealed record TraitPipInfo(KorvuRarityEnum rarity, float time, float rareColour, float epicColour, float legendaryColour)
{
    /// <summary>Plays while the player touches the tablet.</summary>
    public required TweenAnimator imgOuterGlow { get; init; }

    /// <summary>Turns the tablet over.</summary>
    public required TweenAnimator cntrCircle { get; init; }

    public required TweenAnimator imgCircleRarity { get; init; }

    public required TweenAnimator cntrOuterGlow { get; init; }

    public required SceneObject cntrPFX { get; init; }
}
