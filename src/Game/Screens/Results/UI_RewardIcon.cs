/*
 * Builds and fills a swaying lantern that presents one level reward, or just a level number. AddTo
 * creates the object tree once and stores the changeable pieces in the component's fields, so it
 * must run before SetUpIcon, which swaps artwork and texts in those pieces according to the reward
 * type. Update then rocks the whole tree. The nested Artwork records paint the emblems and basket
 * contents that SetUpIcon picks.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Decks;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Results;

/// <summary>A lantern that carries a reward for a new level in its basket.</summary>
public sealed class UI_RewardIcon : Component
{
    /// <summary>
    /// Ordered by rarity: the clamped subType picks both the picture here and the Chests_Tier text,
    /// so the two orders must agree.
    /// </summary>
    static readonly string[] chests = ["chest-wooden", "chest-steel", "chest-gold", "chest-platinum"];

    /// <summary>
    /// The two objects are switches for visibility: itemObject holds the basket and its contents,
    /// and itemNameObject is the sign with both of its texts.
    /// </summary>
    SceneObject itemNameObject = null!, itemObject = null!;
    ArtworkImage iconBackground = null!, icon = null!, contents = null!;
    UILocLabelTextMesh amount = null!, itemName = null!, levelUpText = null!;

    /// <param name="subType">The amount of Zozove, the rarity of the card or chest, or the discipline's id.</param>
    /// <param name="spacer">If true, the lantern shows only the number of the level, without a reward.</param>
    public void SetUpIcon(XPRewardType type, int subType, int levelUnlocked, bool spacer)
    {
        levelUpText.SetTextDirectly(spacer ? $"{levelUnlocked}" : "");
        foreach (var part in (ReadOnlySpan<SceneObject>)[icon.Object, itemObject, itemNameObject])
            part.SetActive(!spacer);
        if (spacer)
        {
            iconBackground.Artwork = new SkyLantern(Palette.Orange);
            return;
        }
        (iconBackground.Artwork, icon.Artwork) = type switch
        {
            XPRewardType.Zozove => (new SkyLantern(Palette.Rose), (Artwork)new ZozoveCoin()),
            XPRewardType.Chest => (new SkyLantern(Palette.Violet), new Medal("locked-chest", Palette.Oak)),
            XPRewardType.Discipline => (new SkyLantern(Palette.Amber), CreateDisciplineMedal(subType)),
            _ => (new SkyLantern(Palette.Blue), new RarityGem((CardRarityEnum)subType)),
        };
        // Types without an arm of their own are treated as cards. The clamp keeps a chest rarity
        // inside the array: 7 gives index 3, and -1 gives index 0.
        contents.Artwork = type switch
        {
            XPRewardType.Zozove => new CoinPile(),
            XPRewardType.Chest => new Cutout(Cutout.LoadPicture(chests[Math.Clamp(subType, 0, chests.Length - 1)])),
            XPRewardType.Discipline => new PeepingSilhouette(),
            _ => new FaceDownCard(),
        };
        amount.SetTextDirectly(() => type switch
        {
            XPRewardType.Zozove => $"+{subType}",
            XPRewardType.Discipline => KorvuStringGenerator.GetCardSetName(subType),
            XPRewardType.Chest =>
                KorvuStringGenerator.GetLocID(new LocID($"Chests_Tier{Math.Clamp(subType, 0, chests.Length - 1)}")),
            _ => GetCardTextLine(lineIndex: 0),
        });
        // A card text of two lines puts the first into the amount label and the second here;
        // without a line break this label stays empty.
        itemName.SetTextDirectly(() => type switch
        {
            XPRewardType.Zozove => KorvuStringGenerator.GetLocID(LocIDs.LevelUp_Reward_Zozove),
            XPRewardType.Discipline => KorvuStringGenerator.GetLocID(LocIDs.LevelUp_Reward_Discipline),
            XPRewardType.Chest => KorvuStringGenerator.GetLocID(LocIDs.LevelUp_Reward_Chest),
            _ => GetCardTextLine(lineIndex: 1),
        });

        // The rarity and the word "card" are two lines of one text, because their order depends on the language.
        string GetCardTextLine(int lineIndex) =>
            KorvuStringGenerator.GetLocID(new LocID($"LevelUp_Reward_Card_{(CardRarityEnum)subType}")).Split('\n')
                .ElementAtOrDefault(lineIndex) ?? "";
    }

    /// <summary>
    /// The remainder keeps the sine's argument small enough for float precision as time grows. The
    /// sibling index shifts the phase by 2 per lantern, so neighbours do not swing in step, and the
    /// angle stays within 1.6 of zero.
    /// </summary>
    protected override void Update() =>
        Object.LocalAngles = new(0, 0, MathF.Sin((float)(Time.Now % 1000) * 1.3f + Object.SiblingIndex * 2) * 1.6f);

    /// <summary>
    /// An id that the table lacks gets a plum paw print instead of an error.
    /// </summary>
    internal static Medal CreateDisciplineMedal(int discipline) =>
        GameTables.Shipped.CardSetLooks.TryGetValue(discipline, out var look)
        ? new Medal(look.Icon, Color.Parse(look.FrameColor)) : new Medal("paw-print", Palette.Plum);

    internal static UI_RewardIcon AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Reward");
        return area.Object.Add<UI_RewardIcon>(rewardIcon =>
        {
            var root = area.Object;
            rewardIcon.iconBackground = root.AddPainting(new SkyLantern(Palette.Rose), "Lantern");
            rewardIcon.iconBackground.Area.Place(new(0.5f, 1), default, new(370, 330));
            rewardIcon.icon = rewardIcon.iconBackground.Object.AddPainting(new ZozoveCoin(), "Emblem");
            rewardIcon.icon.Area.Place(new(0.5f), new(0, 24), new(154));
            // This text hangs on the lantern and not in the item area, so it stays visible when
            // the reward parts are hidden.
            rewardIcon.levelUpText = rewardIcon.iconBackground.Object.AddText("", TextStyle.Number with { Size = 150 });
            rewardIcon.levelUpText.Area.Place(new(0.5f), new(0, 14), new(300, 180), new(0.5f));
            var itemArea = root.AddArea("Item");
            itemArea.Fill();
            rewardIcon.itemObject = itemArea.Object;
            rewardIcon.contents = itemArea.Object.AddCutoutPicture(chests[0]);
            rewardIcon.contents.Area.Place(new(0.5f, 1), new(0, -352), new(230, 140));
            // Added after the contents and placed over their lower part, so that they seem to lie
            // inside the basket.
            var basket = itemArea.Object.AddPainting(new Basket(), "Basket");
            basket.Area.Place(new(0.5f, 1), new(0, -446), new(220, 96));
            var sign = root.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            sign.Area.Place(new(0.5f, 1), new(0, -590), new(408, 150));
            rewardIcon.itemNameObject = sign.Object;
            rewardIcon.amount = sign.Object.AddText("", TextStyle.LargeTitle with { Size = 72 });
            rewardIcon.amount.Area.Fill(24, 54, 24, 4);
            rewardIcon.itemName =
                sign.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 40, Color = Color.Parse("#FFE6A0") });
            // The margins are left, bottom, right and top. On the 150 high sign the amount spans
            // 54 to 146 from the bottom and the name 8 to 62.
            rewardIcon.itemName.Area.Fill(24, 8, 24, 88);
        });
    }

    sealed record CoinPile : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
        {
            // Offsets are from the middle of the area's top edge. The bottom row of three comes
            // first, then two, then one, so that higher coins cover lower ones.
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
                [(-62, 104), (64, 104), (0, 100), (-34, 72), (36, 72), (0, 42)])
                canvas.DrawCoin(area.MidX + x, area.Top + y, radius: 32);
        }
    }

    sealed record PeepingSilhouette : Artwork
    {
        const float Scale = 0.34f;

        public override Vector4 Overhang => new(30, 0, 30, 130);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
        {
            // Only a band from 130 above the area's top to 104 below it is painted; the rest of
            // the figure is cut off as if the basket hid it.
            canvas.ClipRect(area with { Top = area.Top - 130, Bottom = area.Top + 104 });
            var picture = Cutout.LoadPicture("peeper");
            // Puts the picture's pixel (330, 590) at the area's middle, 94 below its top. The
            // picture's upper edge thus lies 590 * 0.34 - 94 = 106.6 above the area, within the
            // overhang of 130.
            var (pictureLeft, pictureTop) = (area.MidX - 330 * Scale, area.Top + 94 - 590 * Scale);
            new Cutout(picture) { SilhouetteColor = Color.Parse("#3A1C6E"), RimWidth = 3, OutlineWidth = 5 }
                .Paint(canvas, SkiaSharp.SKRect.Create(
                    pictureLeft, pictureTop, picture.Width * Scale, picture.Height * Scale));
            // Eye centres are in pixels of the picture, so they move with it; the radii 19 and 10
            // are not scaled.
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(184, 440), (396, 490)])
            {
                using var eye = Skia.Circle(pictureLeft + x * Scale, pictureTop + y * Scale, 19);
                canvas.FillWithGradient(eye, SkiaSharp.SKColors.White, Skia.Hex("#E8DCFF"));
                using var pupil = Skia.Circle(pictureLeft + x * Scale - 3, pictureTop + y * Scale + 2, 10);
                canvas.Fill(pupil, Skia.Ink);
            }
        }
    }

    sealed record FaceDownCard : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
        {
            // The clip is set before the rotation and so stays upright. The card would reach 16 +
            // 174 = 190 below the top, so in a 140 high area its lower part is cut off.
            canvas.ClipRect(area);
            canvas.RotateDegrees(7, area.MidX, area.Bottom);
            new CardBackArt(CardBackId: 0).Paint(
                canvas, SkiaSharp.SKRect.Create(area.MidX - 62, area.Top + 16, 124, 174));
        }
    }

    sealed record RarityGem(CardRarityEnum Rarity) : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area) =>
            Emblems.PaintGem(canvas, new(area.MidX, area.MidY), Rarity, area.Width * 0.46f);
    }

    sealed record ZozoveCoin : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area) =>
            canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2);
    }
}
