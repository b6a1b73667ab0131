using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The data that is needed to paint a card.</summary>
public sealed record CardFace
{
    public required int CardId { get; init; }

    public required CardSetLook CardSetLook { get; init; }

    public CardTypesEnum Type { get; init; }

    public CardRarityEnum Rarity { get; init; }

    public bool IsGold { get; init; }

    public bool IsDisciplineCard { get; init; }

    /// <summary>The kind of the card's set, such as "Fur" or "Discipline".</summary>
    public string CardSetCategory { get; init; } = "";

    /// <summary>The icon that is shown if the card has no artwork.</summary>
    public string Icon { get; init; } = "";

    public string Name { get; init; } = "";

    public string Description { get; init; } = "";

    public IReadOnlyList<(string Name, CardPassivesEnum Kind)> Keywords { get; init; } = [];

    public OverrideFrame FighterFrame { get; init; } = OverrideFrame.None;

    public bool ShowsId { get; init; }

    public bool IsLegendary => Rarity == CardRarityEnum.Legendary;

    public SKColor RibbonColor => IsLegendary ? new(196, 128, 30) : SKColor.Parse(CardSetLook.FrameColor).Darken(0.43f);
}
