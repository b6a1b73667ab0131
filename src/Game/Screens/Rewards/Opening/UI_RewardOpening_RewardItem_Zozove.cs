/*
 * Builds the face of a reward of soft currency: a heap of coins above the amount. Template lays
 * out the painting and an empty text, and SetRewardData writes the amount into it. The glow and
 * the title share one colour, so a change to GlowColor alters both.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed class UI_RewardOpening_RewardItem_Zozove : UI_RewardOpening_RewardItem
{
    static readonly SKColor GlowColor = Skia.Hex("#F6DDA4");

    public UILocLabelTextMesh zozoveAmount = null!;

    public static Template Template { get; } = CreateTemplate<UI_RewardOpening_RewardItem_Zozove>(static (item, face) =>
    {
        AddGlow(item.highlightParent!, GlowColor, hasRays: false);
        item.FlipParticle = AddParticles(item.childTransform, Color.Parse("#FFC93C"), count: 12);
        var sheet = face.AddFrame(Palette.Amber);
        sheet.IsRaycastTarget = false;
        sheet.Area.Fill(14, 14, 14, 14);
        // Coins drawn later cover earlier ones. The list therefore runs from the bottom row, 66
        // below the middle, to the single top coin, 46 above it.
        sheet.Object.AddCustomPainting(static (canvas, area) =>
        {
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
                [(-60, 66), (60, 66), (0, 52), (-34, 10), (36, 8), (0, -46)])
                canvas.DrawCoin(area.MidX + x, area.MidY + y, radius: 48);
        }, overhang: 20, "Coins").Area.Fill(left: 24, bottom: 130, right: 24, top: 30);
        item.zozoveAmount = sheet.Object.AddText("", TextStyle.LargeTitle with { Size = 92 });
        item.zozoveAmount.Area.SetAnchorsAndMargins(
            Vector2.Zero, new(1, 0), left: 24, bottom: 28, right: 24, top: -136);
    });

    public override LocID Title => LocIDs.Reward_Zozove;

    internal override SKColor TitleColor => GlowColor;

    public override void SetRewardData(RewardData reward, Action OnAllRewardsFlipped)
    {
        base.SetRewardData(reward, OnAllRewardsFlipped);
        // An amount of 45 appears as "+45", and a reward without SimpleInt as "+0".
        zozoveAmount.SetTextDirectly($"+{reward.SimpleInt?.rewardValue ?? 0}");
    }

    public override void OnFlippingStarted() => World.Audio.Play("SoftCurrencyReceive");
}
