namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A reward that is neither a card nor money. It consists of a picture and a text.</summary>
public sealed class UI_RewardOpening_RewardItem_Other : UI_RewardOpening_RewardItem
{
    Painting picture = null!;
    UILocLabelTextMesh label = null!;

    public static Template Template { get; } = CreateTemplate<UI_RewardOpening_RewardItem_Other>(static (item, face) =>
    {
        AddGlow(item.highlightParent!, CardRarityEnum.Epic);
        var sheet = face.AddFrame(Palette.Violet);
        sheet.IsRaycastTarget = false;
        sheet.Area.Fill(14, 14, 14, 14);
        item.picture = sheet.Object.AddPainting(new IconArtwork("round-star"));
        item.picture.Area.Fill(36, 140, 36, 40);
        item.label = sheet.Object.AddText("", TextStyle.Title with { Size = 46 });
        item.label.Area.FillPart(Vector2.Zero, new(1, 0), 24, 28, 24, -136);
    });

    public override void SetRewardData(RewardData reward, Action OnAllRewardsFlipped)
    {
        base.SetRewardData(reward, OnAllRewardsFlipped);
        picture.Artwork = (RewardTypes)reward.rewardType switch
        {
            RewardTypes.Chest => ChestPictures.GetClosedChest(reward.chestItem?.newChestData.ChestRarity ?? 0),
            RewardTypes.Korvu => new Cutout(Cutout.LoadPicture("peeper")),
            RewardTypes.Scrap => new CustomArtwork(
                static (canvas, area) => canvas.DrawEssence(area.MidX, area.MidY, area.Width * 0.34f), new(20)),
            RewardTypes.CardBack => new IconArtwork("card-random"),
            RewardTypes.KorvuPower => new IconArtwork("paw-print"),
            _ => new IconArtwork("round-star"),
        };
        if (reward.SimpleInt is { } amount)
            label.SetTextDirectly($"+{amount.rewardValue}");
        else if (reward.chestItem is { } chest)
            label.Set(ChestPictures.GetName(chest.newChestData.ChestRarity));
        else if (reward.korvuItem is { } korvuItem)
        {
            var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuItem.newKorvuData.kavomariID);
            label.SetTextDirectly(korvu?.name ?? "");
        }
    }

    sealed record IconArtwork(string Icon) : Artwork
    {
        public override Vector4 Overhang => new(20);

        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area) =>
            canvas.DrawOutlinedIcon(Icon, area.MidX, area.MidY, area.Width * 0.86f, Skia.Hex("#FFF3A8"),
                Skia.Hex("#FFB92E"), 8);
    }
}
