/*
 * Presents a community message whose gift is already part of the player's balance, and acts out
 * the moment of receiving it. ShowMessage fills in the texts and shows the balance as it was
 * before the gift. Claim then starts a routine in which coins fly from the button to the balance,
 * the balance pulses and changes to the real amount, and the popup closes. Claiming changes only
 * what is displayed.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

/// <summary>Shows a message and a gift of Zozove, which the player has already received.</summary>
public sealed class PNL_CommunityMessage : UIPanel_Popup
{
    UILocLabelTextMesh headerText = null!, bodyText = null!, giftAmountText = null!, balanceText = null!;
    Button claimButton = null!;
    CoinFlight zozoveParticle = null!;
    TweenAnimator _zozoveCountPulse = null!;

    public float timeToStartPulsing { get; set; } = 0.1f;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_CommunityMessage>(Hub_UIPanelIds.CommunityMessagePopup, static panel =>
        {
            var popup = panel.AddContentRoot(new(700, 846));
            RectTransform.Of(popup).AnchoredPosition = new(0, -62);
            panel.balanceText = panel.Object.AddBalance(Skia.DrawCoin);
            panel.balanceText.ParentArea.Place(Vector2.One, new(-36, -76),
                panel.balanceText.ParentArea.SizeDelta, new(1, 0.5f));
            // AutoPlay is off because the pulse belongs to the coin flight: AnimateClaim starts
            // and stops it.
            panel._zozoveCountPulse = panel.balanceText.ParentArea.Object.Add<TweenAnimator>(
                static pulse => (pulse.Tween, pulse.AutoPlay) = (new(CommonTweens.Pulse), false));
            var scroll = popup.AddPaperScrollWithHorizontalRods(Palette.Rose);
            scroll.Area.Fill();
            var picture = scroll.Object.AddCustomPainting(PaintFestival, overhang: 12, "Picture");
            // Both edges are measured from the top of the scroll, so the picture runs from 44 to
            // 340 and is 296 high. The title band starts at 324 and so covers its lowest 16 units.
            picture.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 44, bottom: -340, right: 44, top: 44);
            foreach (var (name, x, height) in (ReadOnlySpan<(string, float, float)>)
                [("sailor", -176, 262), ("guest", 180, 300), ("hero", 0, 300)])
                picture.Object.AddCutoutPicture(name).Area.Place(new(0.5f, 0), new(x, -4), new(420, height));
            panel.headerText = scroll.Object.AddTitleOnBand(titleId: 0, Palette.Rose, textSize: 58);
            panel.headerText.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 6,
                bottom: -420, right: 6, top: 324);
            panel.bodyText = scroll.Object.AddLabel(textId: 0, TextStyle.PopupText with { Size = 43 });
            panel.bodyText.Area.Fill(left: 56, bottom: 184, right: 56, top: 440);

            panel.giftAmountText = scroll.Object.AddText("", TextStyle.Number with { Size = 72 }, TextAlignment.Left);
            panel.giftAmountText.Area.Place(Vector2.Zero, new(166, 62), new(150, 100));
            scroll.Object.AddCoin().Area.Place(Vector2.Zero, new(60, 66), new(92, 92));
            panel.claimButton = scroll.Object.AddButton(LocIDs.Claim, Tone.Gold, panel.Claim)
                .WithShortcut(Key.Enter).WithShortcut(Key.Escape);
            panel.claimButton.Area.Place(new(1, 0), new(-50, 52), new(330, 118));
            panel.zozoveParticle = panel.claimButton.Object.Add<CoinFlight>(flight =>
                flight.OnFlightFrame = () => EventManager.Fire(panel, new Au_CurrenncyFlyoutTick()));
        });

    public void ShowMessage(CommunityMessageData communityMessage)
    {
        var language = LocManager.CurrentLanguage;
        // Translations are keyed by the language's name, such as "Hindi". Only Hindi falls back to
        // the English entry; with no match, both labels keep their text.
        if (communityMessage.text.GetValueOrDefault($"{language}") is { } translation
            || (language == LocLanguages.Hindi && communityMessage.text.TryGetValue("English", out translation)))
        {
            headerText.SetTextDirectly(translation.title, language);
            bodyText.SetTextDirectly(translation.description, language);
        }
        // Rewards without a SimpleInt count as 0, so rewards of 50, none and 25 make a gift of 75.
        var giftAmount = communityMessage.unlockRewards.Sum(static reward => reward.SimpleInt?.rewardValue ?? 0);
        giftAmountText.SetTextDirectly($"{giftAmount}");
        // The gift is already in the balance, so it is subtracted for display: 500 with a gift of
        // 75 starts at 425. If the player now has less than the gift, the display starts at 0
        // instead of below it.
        var balanceBeforeGift = Math.Max(0, ServerService.User.Currency.Zozove - giftAmount);
        balanceText.SetTextDirectly(LocManager.FormatNumber(balanceBeforeGift));
        // Lays this balance over the one in the top bar, if there is a top bar. Otherwise it stays
        // where it was.
        if (World.Find<TopBar>() is { } topBar)
            balanceText.ParentArea.Object.Position = topBar.Zozove.ParentArea.Object.Position;
        claimButton.IsInteractable = true;
        ShowPopup();
        EventManager.Fire(this, new Au_TextPopupPanel());
    }

    public void Claim()
    {
        // Stops a second press from starting another flight while the first one runs. ShowMessage
        // enables the button again.
        claimButton.IsInteractable = false;
        StartRoutine(AnimateClaim());
        EventManager.Fire(this, new Au_Confirm());
    }

    /// <summary>
    /// Runs the flight and the pulse side by side: the pulse starts timeToStartPulsing seconds
    /// after the coins, and the routine then waits for the flight to end before it shows the final
    /// balance.
    /// </summary>
    IEnumerator AnimateClaim()
    {
        var flightRoutine = StartRoutine(zozoveParticle.Fly(balanceText.ParentArea.Object));
        yield return Wait.Seconds(timeToStartPulsing);
        _zozoveCountPulse.Play();
        yield return flightRoutine;
        _zozoveCountPulse.Stop();
        // The pulse can stop at any point of its swing, so the scale is put back to normal.
        balanceText.ParentArea.Object.LocalScale = Vector3.One;
        balanceText.SetTextDirectly(LocManager.FormatNumber(ServerService.User.Currency.Zozove));
        Locked = false;
        UI_ClosePopup_Confirm();
    }

    /// <summary>
    /// Paints the backdrop from back to front: outline, gradient, glow, rays, pagodas and confetti.
    /// The gradient covers the inner half of the 14 wide stroke, which leaves about 7 visible
    /// outside the edge.
    /// </summary>
    static void PaintFestival(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
    {
        using var outline = Skia.RoundRect(area, 10);
        canvas.Stroke(outline, Skia.Ink, 14);
        canvas.FillWithGradient(outline, Skia.Hex("#FFD85A"), Skia.Hex("#F2604E"));
        canvas.Save();
        // Keeps the glow, rays, pagodas and confetti inside the rounded corners. The Restore at
        // the end lifts the clip again, so it must stay paired with the Save above.
        canvas.ClipPath(outline, antialias: true);
        canvas.DrawGlow(area.MidX, area.MidY + 40, area.Width * 0.6f, Skia.Hex("#FFF9C8"), strength: 0.9f);
        canvas.DrawRays(area.MidX, area.MidY + 40, area.Width, Skia.Hex("#FFF8C0"),
            rayCount: 16, strength: 0.6f);
        foreach (var x in (ReadOnlySpan<float>)[0.18f, 0.82f])
            canvas.DrawIcon("pagoda", new(area.Left + area.Width * x, area.MidY), size: 180,
                Skia.Hex("#F2783E").WithOpacity(0.7f));
        // The fixed seed gives the same confetti on each repaint. Each piece draws its x, y and
        // angle from the sequence in that order, so an extra call in between would move the pieces
        // after it.
        var random = new Random(4);
        foreach (var color in (ReadOnlySpan<string>)["#FF5A7A", "#4FC0FF", "#FFE04A", "#6FDC7A", "#B07AF0"])
            for (var i = 0; i < 8; i++)
            {
                // Undoes the translation and rotation when the iteration ends; otherwise each
                // piece would be placed relative to the one before.
                using var restore = new SkiaSharp.SKAutoCanvasRestore(canvas);
                canvas.Translate(area.Left + random.NextSingle() * area.Width,
                    area.Top + random.NextSingle() * area.Height);
                canvas.RotateDegrees(random.Next(180));
                using var confetti = Skia.RoundRect(Skia.Rect(-10, -5, 20, 11), 2);
                canvas.FillWithGradient(confetti, Skia.Hex(color).Lighten(0.2f), Skia.Hex(color));
            }
        canvas.Restore();
    }
}
