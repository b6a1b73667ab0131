/*
 * Builds and fills the face of a reward that shows one picture above one line of text. Template
 * lays out a violet frame with a star and an empty label, and SetRewardData later replaces both on
 * the instance. The picture follows rewardType, while the text follows whichever data object the
 * reward carries, so the two are chosen independently.
 */
namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A reward that is neither a card nor Zozove.</summary>
public sealed class UI_RewardOpening_RewardItem_Other : UI_RewardOpening_RewardItem
{
    /// <summary>The file name of a picture that shows a Korvu in samurai armour.</summary>
    const string KorvuPictureName = "peeper";

    ArtworkImage picture = null!;
    UILocLabelTextMesh label = null!;

    public static Template Template { get; } = CreateTemplate<UI_RewardOpening_RewardItem_Other>(
        static (item, front) =>
        {
            AddGlow(item.highlightParent!, CardRarityEnum.Epic);
            var frame = front.AddFrame(Palette.Violet);
            frame.IsRaycastTarget = false;
            frame.Area.Fill(left: 14, bottom: 14, right: 14, top: 14);
            item.picture = frame.Object.AddPainting(new IconArtwork("round-star"));
            // The bottom margin of 140 keeps the picture clear of the label, which spans 28 to 136
            // above the frame's lower edge.
            item.picture.Area.Fill(left: 36, bottom: 140, right: 36, top: 40);
            item.label = frame.Object.AddText("", TextStyle.Title with { Size = 46 });
            item.label.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 24, bottom: 28, right: 24, top: -136);
        });

    public override void SetRewardData(RewardData reward, Action OnAllRewardsFlipped)
    {
        base.SetRewardData(reward, OnAllRewardsFlipped);
        // A chest reward without chestItem is drawn as rarity 0, and a type without a case of its
        // own gets the same star as in the template.
        picture.Artwork = (RewardTypes)reward.rewardType switch
        {
            RewardTypes.Chest => ChestPictures.GetClosedChest(reward.chestItem?.newChestData.ChestRarity ?? 0),
            RewardTypes.Korvu => new Cutout(Cutout.LoadPicture(KorvuPictureName)),
            // Players know scrap as essence.
            RewardTypes.Scrap => new CustomArtwork(
                static (canvas, area) => canvas.DrawEssence(area.MidX, area.MidY, area.Width * 0.34f),
                DrawingOverhang: new(20)),
            RewardTypes.CardBack => new IconArtwork("card-random"),
            RewardTypes.KorvuPower => new IconArtwork("paw-print"),
            _ => new IconArtwork("round-star"),
        };
        // The first data object that is present wins: a SimpleInt of 45 gives "+45" even if a
        // chest is set too. With none of them, the label keeps its text.
        if (reward.SimpleInt is { } amount)
            label.SetTextDirectly($"+{amount.rewardValue}");
        else if (reward.chestItem is { } chest)
            label.Set(ChestPictures.GetNameId(chest.newChestData.ChestRarity));
        else if (reward.korvuItem is { } korvuItem)
        {
            // The name comes from the inventory, and the label is empty if no Korvu is found
            // there.
            var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuItem.newKorvuData.kavomariID);
            label.SetTextDirectly(korvu?.name ?? "");
        }
    }

    sealed record IconArtwork(string IconName) : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area) =>
            canvas.DrawOutlinedIcon(IconName, area.MidX, area.MidY, area.Width * 0.86f, Skia.Hex("#FFF3A8"),
                Skia.Hex("#FFB92E"), outlineWidth: 8);
    }
}
