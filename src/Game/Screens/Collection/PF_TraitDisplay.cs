/*
 * Puts a badge, a name and a rarity gem on one label. AddTo creates the parts, and a Setup method
 * or ShowAnyTrait then fills them through Show, which sets the badge and the name. Afterwards each
 * path decides about the gem: a trait shows it, while a discipline or the choice of any trait
 * hides it and gives its room to the text. A label can be set up again for another kind of
 * content, so each path also sets the text margins.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>A label for a discipline, or for a Korvu's trait with its category and rarity.</summary>
public sealed class PF_TraitDisplay : Component
{
    /// <summary>
    /// Holds a colour for each trait category that the label can show. Setup and ShowAnyTrait index
    /// it directly, so a category without an entry makes them throw.
    /// </summary>
    static readonly Dictionary<string, string> CategoryColors = new()
    {
        [AttributeTraits.Fur] = "#F2A03C", [AttributeTraits.Eyes] = "#3F97EE", [AttributeTraits.Mouth] = "#F27A94",
        [AttributeTraits.Clothes] = "#4FB35A", [AttributeTraits.Headwear] = "#F0B83A",
        [AttributeTraits.Accessory] = "#9A6ACC",
    };

    ArtworkImage badge = null!, gem = null!;
    UILocLabelTextMesh text = null!;

    internal static PF_TraitDisplay AddTo(SceneObject parent, float scale = 1)
    {
        var background = parent.AddImage(WidgetSprites.FieldBackground, "Trait");
        background.Object.LocalScale = new(scale);
        background.Area.SizeDelta = new(380, 72);
        return background.Object.Add<PF_TraitDisplay>(display =>
        {
            display.badge = background.Object.AddPainting(new Badge("paw-print", "#F2A03C"));
            display.badge.Area.Place(new(0, 0.5f), new(-6, 0), new(76, 76), pivot: new(0, 0.5f));
            display.gem = background.Object.AddPainting(new Gem(KorvuRarityEnum.Common));
            display.gem.Area.Place(new(1, 0.5f), new(6, 0), new(42, 42), pivot: new(1, 0.5f));
            (display.badge.IsRaycastTarget, display.gem.IsRaycastTarget) = (false, false);
            // The smallest font size is divided by the scale because the whole label is scaled
            // afterwards. At a scale of 0.5 the limit doubles, and the text still appears no
            // smaller than Theme.SmallestTextSize.
            display.text = background.Object.AddLabel(textId: 0, TextStyle.PaperTitle with { Size = 36 },
                Engine.Text.TextAlignment.Left);
            (display.text.TextMesh.LineSpacing, display.text.TextMesh.SmallestFontSize) =
                (-28, Theme.SmallestTextSize / scale);
        });
    }

    public void MakeClickable(Action onClick)
    {
        // The background must catch the pointer for the button to get clicks; the badge and the
        // gem let it through.
        Get<Image>()!.IsRaycastTarget = true;
        Object.Add<Button>().OnClick += onClick;
    }

    public void Setup(string _trait, string _traitType)
    {
        var korvuService = KorvuService.instance;
        Show(new($"CardSetNameID_{korvuService.GetCardSetIDFromTrait(_trait)}"),
            new Badge(Emblems.GetTraitCategoryIcon(_traitType), CategoryColors[_traitType]));
        // The gem is switched on explicitly, because an earlier discipline on the same label may
        // have hidden it. The right margin of 48 keeps the name clear of it.
        gem.Artwork = new Gem(korvuService.GetTraitRarity(_trait));
        gem.Object.SetActive(true);
        text.Area.Fill(left: 78, bottom: 4, right: 48, top: 4);
    }

    public void Setup(CardSet set)
    {
        // Card sets share one range of ids, in which those from Raderidaz upwards count as
        // disciplines. Lower ones are traits, whose type is their category.
        var isDiscipline = set.currentId >= (int)DisciplineEnum.Raderidaz;
        if (isDiscipline)
            Setup((DisciplineEnum)set.currentId);
        else
            Setup(set.name, set.type);
    }

    public void ShowAnyTrait(string _traitType)
    {
        Show(LocIDs.Collection_NoTrait,
            new Badge(Emblems.GetTraitCategoryIcon(_traitType), CategoryColors[_traitType]));
        HideGem();
    }

    public void Setup(DisciplineEnum discipline)
    {
        var look = GameTables.Shipped.CardSetLooks[(int)discipline];
        Show(new($"CardSetNameID_{(int)discipline}"), new Badge(look.Icon, look.FrameColor));
        HideGem();
    }

    /// <summary>The length of the longer line if the name is broken into two lines as evenly as possible.</summary>
    public int LongestLineLength
    {
        get
        {
            // A break falls after a space or hyphen, which counts towards the first line. "Big
            // Blue Eyes" has 13 characters and can break after 4 or 9, which leaves a longer line
            // of 9 either way, so the result is 9. A name without a break keeps its full length.
            // The label needs a name first, because Range throws for an empty text.
            var name = text.TextMesh.Text;
            return Enumerable.Range(1, name.Length - 1).Where(breakIndex => name[breakIndex - 1] is ' ' or '-')
                .Select(breakIndex => Math.Max(breakIndex, name.Length - breakIndex)).Append(name.Length).Min();
        }
    }

    public void HideAllIcons()
    {
        // The text margins stay as they are, and the next setup shows the badge again.
        badge.Object.SetActive(false);
        gem.Object.SetActive(false);
    }

    public void HideGem()
    {
        gem.Object.SetActive(false);
        // Without the gem the right margin shrinks from 48 to 8.
        text.Area.Fill(left: 76, bottom: 4, right: 8, top: 4);
    }

    void Show(LocID name, Badge newBadge)
    {
        badge.Artwork = newBadge;
        badge.Object.SetActive(true);
        text.Set(name);
    }

    sealed record Badge(string Icon, string HexColor) : Artwork
    {
        public override Vector4 Overhang => new(10);

        public override void Paint(SKCanvas canvas, SKRect area) =>
            Emblems.PaintBadge(canvas, new(area.MidX, area.MidY), radius: area.Width / 2 - 4, Icon,
                Skia.Hex(HexColor), isGold: false);
    }

    sealed record Gem(KorvuRarityEnum Rarity) : Artwork
    {
        public override Vector4 Overhang => new(10);

        /// <summary>
        /// The cast relies on both enums giving the same number to the same rarity.
        /// </summary>
        public override void Paint(SKCanvas canvas, SKRect area) =>
            Emblems.PaintGem(canvas, new(area.MidX, area.MidY), (CardRarityEnum)Rarity, radius: area.Width / 2);
    }
}
