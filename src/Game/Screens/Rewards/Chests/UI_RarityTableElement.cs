/*
 * Forms one row of the rarity table from a gem, a name and a percentage. Template builds the row
 * and stores its elements in the fields, then PopulteRarityElement fills in the texts and
 * SetRarityLevel picks the gem. The table may change roundedDisplayValue afterwards and must then
 * call RefreshAmount, because the field doesn't update the label itself.
 */
using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>Shows how likely cards of one rarity are in a chest.</summary>
public sealed class UI_RarityTableElement : Component
{
    /// <summary>
    /// SetRarityLevel uses the position in this array as the level, so the order matters.
    /// </summary>
    static readonly Sprite[] GemSprites =
    [
        CreateGemSprite(CardRarityEnum.Common), CreateGemSprite(CardRarityEnum.Rare),
        CreateGemSprite(CardRarityEnum.Epic), CreateGemSprite(CardRarityEnum.Legendary),
    ];

    public UILocLabelBase entryLabel = null!, entryPercentageChanceLabel = null!;
    public Image rarityIcon = null!;
    public Sprite[] raritySprites = GemSprites;
    public double roundedDisplayValue;

    public static Template Template { get; } = new("Rarity", static root =>
    {
        root.Layer = Layers.UI;
        root.Add<UI_RarityTableElement>(row =>
        {
            row.rarityIcon = root.AddImage(GemSprites[0], "Gem");
            row.rarityIcon.Area.Place(anchor: new(0, 0.5f), position: new(10, 0), size: new(64));
            row.entryLabel = root.AddLabel(textId: 0, TextStyle.PaperTitle with { Size = 42 }, TextAlignment.Left);
            row.entryLabel.Area.Fill(left: 92, bottom: 4, right: 170, top: 4);
            row.entryPercentageChanceLabel =
                root.AddText("", TextStyle.PaperTitle with { Size = 46 }, TextAlignment.Right);
            row.entryPercentageChanceLabel.Area.Place(
                anchor: new(1, 0.5f), position: new(-10, 0), size: new(170, 70));
        });
    });

    public void PopulteRarityElement(RarityTableData.RarityTableEntry _entry)
    {
        entryLabel.Set(_entry.entryTitleLocID);
        // Turns a share into a percentage with one decimal: 0.1234 becomes 12.3.
        roundedDisplayValue = Math.Round(_entry.entryValue * 100, 1);
        RefreshAmount();
    }

    public void SetRarityLevel(int level)
    {
        // A level beyond the last sprite leaves the current gem in place.
        if (level < raritySprites.Length)
            rarityIcon.Sprite = raritySprites[level];
    }

    public void RefreshAmount() =>
        entryPercentageChanceLabel.SetTextDirectly(() => $"{LocManager.FormatNumber(roundedDisplayValue)}%");

    static Sprite CreateGemSprite(CardRarityEnum rarity) => new(64, 64, canvas =>
    {
        var color = Emblems.GetRarityColor(rarity);
        using var gem = Emblems.CreateGemShape(center: new(32, 32), rarity, radius: 26);
        // The stroke is centred on the edge and the gradient then covers its inner half, so 4.5 of
        // the 9 pixels remain as an outline. With the radius of 26 that still fits into the 64
        // pixel sprite.
        canvas.Stroke(gem, Skia.Ink, width: 9);
        canvas.FillWithGradient(gem, color.Lighten(0.6f), color);
        canvas.DrawBevel(gem, width: 4, SKColors.White.WithOpacity(0.7f), color.Darken(0.5f).WithOpacity(0.6f));
    });
}
