using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A label for a creature's trait, with an icon for the category and a gem for the rarity. It can also show a
/// discipline.
/// </summary>
public sealed class PF_TraitDisplay : Component
{
    static readonly Dictionary<string, string> CategoryColors = new()
    {
        [AttributeTraits.Fur] = "#F2A03C", [AttributeTraits.Eyes] = "#3F97EE", [AttributeTraits.Mouth] = "#F27A94",
        [AttributeTraits.Clothes] = "#4FB35A", [AttributeTraits.Headwear] = "#F0B83A",
        [AttributeTraits.Accessory] = "#9A6ACC",
    };

    Painting badge = null!, gem = null!;
    UILocLabelTextMesh text = null!;

    internal static PF_TraitDisplay AddTo(SceneObject parent, float scale = 1)
    {
        var background = parent.AddImage(WidgetSprites.FieldBackground, "Trait");
        background.Object.LocalScale = new(scale);
        background.Area.SizeDelta = new(380, 72);
        return background.Object.Add<PF_TraitDisplay>(display =>
        {
            display.badge = background.Object.AddPainting(new Badge("paw-print", "#F2A03C"));
            display.badge.Area.Place(new(0, 0.5f), new(-6, 0), new(76, 76), new(0, 0.5f));
            display.gem = background.Object.AddPainting(new Gem(KorvuRarityEnum.Common));
            display.gem.Area.Place(new(1, 0.5f), new(6, 0), new(42, 42), new(1, 0.5f));
            (display.badge.IsRaycastTarget, display.gem.IsRaycastTarget) = (false, false);
            display.text = background.Object.AddLabel(0, TextStyle.Heading with { Size = 36 },
                Engine.Text.TextAlignment.Left);
            // Makes room for names with two lines.
            (display.text.TextMesh.LineSpacing, display.text.TextMesh.SmallestSize) =
                (-28, Theme.SmallestTextSize / scale);
        });
    }

    public void MakeClickable(Action onClick)
    {
        Get<Image>()!.IsRaycastTarget = true;
        Object.Add<Button>().OnClick += onClick;
    }

    public void Setup(string _trait, string _traitType)
    {
        var korvuService = KorvuService.instance;
        Show(new($"CardSetNameID_{korvuService.GetCardSetIDFromTrait(_trait)}"),
            new Badge(Emblems.GetCategoryIcon(_traitType), CategoryColors[_traitType]));
        gem.Artwork = new Gem(korvuService.GetTraitRarity(_trait));
        gem.Object.SetActive(true);
        text.Area.Fill(78, 4, 48, 4);
    }

    /// <summary>Shows the trait or discipline to which a card set belongs.</summary>
    public void Setup(CardSet set)
    {
        if (set.currentId >= (int)DisciplineEnum.Raderidaz)
            Setup((DisciplineEnum)set.currentId);
        else
            Setup(set.name, set.type);
    }

    /// <summary>Shows "Any trait" with the icon of a category.</summary>
    public void SetupCategory(string _traitType)
    {
        Show(LocIDs.Collection_NoTrait, new Badge(Emblems.GetCategoryIcon(_traitType), CategoryColors[_traitType]));
        HideGem();
    }

    public void Setup(DisciplineEnum discipline)
    {
        var look = GameTables.Shipped.CardSetLooks[(int)discipline];
        Show(new($"CardSetNameID_{(int)discipline}"), new Badge(look.Motif, look.FrameColor));
        HideGem();
    }

    /// <summary>
    /// The number of letters in the longer line if the name is divided into two lines as evenly as possible.
    /// </summary>
    public int LongestLineLength
    {
        get
        {
            var name = text.TextMesh.Text;
            return Enumerable.Range(1, name.Length - 1).Where(i => name[i - 1] is ' ' or '-')
                .Select(i => Math.Max(i, name.Length - i)).Append(name.Length).Min();
        }
    }

    public void HideAllIcons()
    {
        badge.Object.SetActive(false);
        gem.Object.SetActive(false);
    }

    /// <summary>Hides the gem and gives its space to the text.</summary>
    public void HideGem()
    {
        gem.Object.SetActive(false);
        text.Area.Fill(76, 4, 8, 4);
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
            Emblems.PaintBadge(canvas, new(area.MidX, area.MidY), area.Width / 2 - 4, Icon,
                Skia.Hex(HexColor), isGold: false);
    }

    sealed record Gem(KorvuRarityEnum Rarity) : Artwork
    {
        public override Vector4 Overhang => new(10);

        public override void Paint(SKCanvas canvas, SKRect area) =>
            Emblems.PaintGem(canvas, new(area.MidX, area.MidY), (CardRarityEnum)Rarity, area.Width / 2);
    }
}
