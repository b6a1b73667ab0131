/*
 * Shows a coin toss whose result is already fixed by the match state. OnTurnOn sets the text,
 * hides it and starts FlipCoin, which turns the coin so that it lands on the right side. When the
 * tween ends, m_coin leads to ShowText, which reveals the result and lets Update count down. After
 * k_showTextTime, Update opens the hand selection and closes this panel.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>The coin toss before a match. If the coin lands with its front up, the player begins.</summary>
public sealed class PNL_StartingPlayer : UIPanel
{
    const float k_showTextTime = 2, FlightTime = 1.5f, FlightHeight = 330;
    const int FullSpinCount = 5;

    UILocLabelTextMesh m_text = null!;
    SceneObject m_textAnimator = null!, coinFront = null!, coinBack = null!;
    Coin m_coin = null!;
    float m_timer;
    bool m_coinAnimFinished;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_StartingPlayer>(CardGame_UIPanelIds.StartingPlayer, static panel =>
        {
            panel.Object.AddScrim();
            var coinArea = panel.Object.AddArea("Coin");
            coinArea.Place(new(0.5f), new(0, 40), new(320, 320));
            panel.m_coin = coinArea.Object.Add<Coin>();
            panel.coinFront = coinArea.Object.AddCustomPainting(static (canvas, area) =>
                canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2), overhang: 40, "Own Side").Object;
            panel.coinBack = AddCoinBack(coinArea.Object).Object;
            foreach (var side in (ReadOnlySpan<SceneObject>)[panel.coinFront, panel.coinBack])
                RectTransform.Of(side).Fill();
            var cloth = panel.Object.AddPainting(new ClothStrip(Palette.Rose), "Result");
            cloth.IsRaycastTarget = false;
            cloth.Area.Place(new(0.5f), new(0, -250), new(980, 150));
            panel.m_text = cloth.Object.AddLabel(textId: 0, TextStyle.LargeTitle with { Size = 88 });
            panel.m_text.Area.Fill(left: 50, bottom: 4, right: 50, top: 4);
            panel.m_textAnimator = cloth.Object;
            panel.m_coin.OnAnimationFinishedAction += panel.ShowText;
        });

    /// <summary>
    /// The hand selection uses this too, so its small coin looks like the tossed one. Sizes follow
    /// the area's width.
    /// </summary>
    internal static ArtworkImage AddCoinBack(SceneObject coin) =>
        coin.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2);
            using var face = Skia.Circle(area.MidX, area.MidY, area.Width * 0.37f);
            canvas.FillWithGradient(face, Skia.Hex("#C9A0F0"), Skia.Hex("#7A4FB0"));
            canvas.DrawOutlinedIcon("sitting-dog", area.MidX, area.MidY, area.Width * 0.5f,
                SkiaSharp.SKColors.White, Skia.Cream, outlineWidth: 5);
        }, overhang: 40, "Other Side");

    public void ShowText()
    {
        m_coinAnimFinished = true;
        m_textAnimator.SetActive(true);
        m_textAnimator.Bounce();
        EventManager.Fire(this, new Au_CoinFlipResults());
    }

    protected override void OnTurnOn()
    {
        m_coinAnimFinished = false;
        m_timer = k_showTextTime;
        EventManager.Fire(this, new Au_CoinFlipStart());
        var isPlayerFirst = GameplayService.gameState.currentPlayer is { isActivePlayer: true };
        m_text.Set(isPlayerFirst ? LocIDs.PreBattle_FirstTurn : LocIDs.PreBattle_SecondTurn);
        // A reused panel would otherwise show the result before the coin lands.
        m_textAnimator.SetActive(false);
        FlipCoin(isPlayerFirst);
    }

    protected override void Update()
    {
        if (!m_coinAnimFinished)
            return;
        if (m_timer <= 0)
        {
            // Clearing the flag makes the change of panel happen once, even if Update still runs
            // while this one closes.
            m_coinAnimFinished = false;
            UIPanelService.Show(CardGame_UIPanelIds.HandSelection);
            UI_ClosePopup_Confirm();
        }
        m_timer -= Time.Delta;
    }

    void FlipCoin(bool isPlayerFirst)
    {
        var coinArea = m_coin.Area;
        // An even number of half turns ends with the front up, an odd one with the back: 10 give
        // cos = 1, 11 give cos = -1.
        var halfSpinCount = FullSpinCount * 2 + (isPlayerFirst ? 0 : 1);
        Tween.Start(coinArea.Object, FlightTime, progress =>
        {
            var angle = progress * halfSpinCount * MathF.PI;
            var isFrontUp = MathF.Cos(angle) >= 0;
            coinFront.SetActive(isFrontUp);
            coinBack.SetActive(!isFrontUp);
            var scale = 1 + 0.35f * MathF.Sin(progress * MathF.PI);
            // The height shrinks with the cosine to look like a turn. The minimum of 0.06 keeps a
            // thin edge visible when the coin is side on.
            coinArea.Object.LocalScale = new(scale, scale * MathF.Max(0.06f, MathF.Abs(MathF.Cos(angle))), 1);
            // The sine is 0 at both ends, so the coin rises from 40 to 370 and returns to the
            // place set in Template.
            coinArea.AnchoredPosition = new(0, 40 + FlightHeight * MathF.Sin(progress * MathF.PI));
        }).WithEase(Ease.Linear).Then(m_coin.AnimationFinished);
    }
}
