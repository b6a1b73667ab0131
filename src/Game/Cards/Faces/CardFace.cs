using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>All that a painter has to know of a card. Read on the main thread, painted on any.</summary>
public sealed record CardFace
{
    public required int CardId { get; init; }

    public required CardSetLook Look { get; init; }

    public CardTypesEnum Type { get; init; }

    public CardRarityEnum Rarity { get; init; }

    public bool IsGold { get; init; }

    public bool IsDiscipline { get; init; }

    /// <summary>What its set belongs to: a trait category, or the disciplines.</summary>
    public string Family { get; init; } = "";

    /// <summary>The icon of who or what it shows.</summary>
    public string Figure { get; init; } = "";

    public string Name { get; init; } = "";

    /// <summary>Empty for a card that shows a paw in its place.</summary>
    public string Description { get; init; } = "";

    public IReadOnlyList<(string Name, CardPassivesEnum Kind)> Keywords { get; init; } = [];

    /// <summary>How the frame of a card on the board is shaped.</summary>
    public OverrideFrame Frame { get; init; } = OverrideFrame.None;

    /// <summary>Developers want to read the number of the card.</summary>
    public bool ShowsId { get; init; }

    public bool IsLegendary => Rarity == CardRarityEnum.Legendary;

    /// <summary>Legends have their names on gold.</summary>
    public SKColor Ribbon => IsLegendary ? new(196, 128, 30) : SKColor.Parse(Look.Frame).Shade(0.43f);
}
