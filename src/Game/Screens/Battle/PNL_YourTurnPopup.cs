using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

/// <summary>Briefly shows that the player's turn has begun.</summary>
public sealed class PNL_YourTurnPopup : UIPanel
{
    const float VisibleDuration = 0.75f;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_YourTurnPopup>(CardGame_UIPanelIds.YourTurnPopup, static panel =>
        {
            var strip = panel.Object.AddPainting(new ClothStrip(Palette.Rose), "Frame");
            strip.IsRaycastTarget = false;
            strip.Area.Place(new(0.5f), new(0, 60), new(990, 176));
            strip.Object.AddLabel(LocIDs.Gameplay_YourTurn,
                TextStyle.Headline with { Size = 110 }).Area.Fill(46, 2, 46, 2);
            panel.Object.Add<UIPanelTweenAnimator>(static animator => (animator.OnOpen, animator.OnClose) =
                (new(CommonTweens.PopIn("Frame")), new(CommonTweens.PopOut("Frame"))));
        });

    protected override void OnShown() => StartRoutine(CloseLater());

    IEnumerator CloseLater()
    {
        yield return Wait.Seconds(VisibleDuration);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_HideTurnPopup());
    }
}
