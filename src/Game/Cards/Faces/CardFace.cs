using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// All data for painting a card. It is collected on the main thread and can then be painted on any thread.
/// </summary>
public sealed record CardFace
{
    public required int CardId { get; init; }

    public required CardSetLook Look { get; init; }

    public CardTypesEnum Type { get; init; }

    public CardRarityEnum Rarity { get; init; }

    public bool IsGold { get; init; }

    public bool IsDiscipline { get; init; }

    /// <summary>The trait category of the card's set, or "discipline".</summary>
    public string Family { get; init; } = "";

    /// <summary>The name of the icon for the picture.</summary>
    public string Figure { get; init; } = "";

    public string Name { get; init; } = "";

    /// <summary>If empty, the card shows a paw instead.</summary>
    public string Description { get; init; } = "";

    public IReadOnlyList<(string Name, CardPassivesEnum Kind)> Keywords { get; init; } = [];

    /// <summary>The frame of the card on the board.</summary>
    public OverrideFrame Frame { get; init; } = OverrideFrame.None;

    /// <summary>Whether to show the card's id, for developers.</summary>
    public bool ShowsId { get; init; }

    public bool IsLegendary => Rarity == CardRarityEnum.Legendary;

    /// <summary>Legendary cards have golden ribbons.</summary>
    public SKColor Ribbon => IsLegendary ? new(196, 128, 30) : SKColor.Parse(Look.Frame).Darken(0.43f);
}
