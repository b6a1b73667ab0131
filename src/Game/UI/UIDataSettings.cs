/*
 * Pairs chest rarities with icons painted in code and finds the pair for a given rarity. Each
 * default icon is a sprite of 220 by 220 whose callback draws a named figure in a light and an
 * accent colour.
 */
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.UI;

/// <summary>The icons of the chests. Currently unused.</summary>
public sealed class UIDataSettings
{
    public sealed record UIData_ChestIcons(ChestRarityEnum rarity, Sprite chestIcon);

    public List<UIData_ChestIcons> allChestIcons { get; init; } =
    [
        new(ChestRarityEnum.Wooden, CreateIcon("chest", "#F2C48E", "#A8693A")),
        new(ChestRarityEnum.Steel, CreateIcon("chest", "#F0F5FF", "#7F93B5")),
        new(ChestRarityEnum.Gold, CreateIcon("locked-chest", "#FFF0B0", "#F0A41C")),
        new(ChestRarityEnum.Platinum, CreateIcon("locked-chest", "#F4FFFF", "#45C8D8")),
    ];

    /// <summary>
    /// Returns the first match, or null if the list has no entry for the rarity.
    /// </summary>
    public UIData_ChestIcons? GetChestRarity(ChestRarityEnum rarity) =>
        allChestIcons.Find(entry => entry.rarity == rarity);

    /// <summary>
    /// The cast does not check the number, so one without an entry gives null.
    /// </summary>
    public UIData_ChestIcons? GetChestRarity(int rarity) => GetChestRarity((ChestRarityEnum)rarity);

    static Sprite CreateIcon(string iconName, string lightColor, string accentColor) =>
        new(220, 220,
            canvas => IconFigure.Paint(canvas, iconName, SKRect.Create(220, 220), SKColor.Parse(lightColor),
                SKColor.Parse(accentColor)));
}
