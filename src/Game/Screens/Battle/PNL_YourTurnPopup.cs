/*
 * Announces the player's turn on a cloth strip that pops in, stays for VisibleSeconds after
 * OnShown, then closes by itself and fires Au_HideTurnPopup.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

public sealed class PNL_YourTurnPopup : UIPanel
{
    const float VisibleSeconds = 0.75f;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_YourTurnPopup>(CardGame_UIPanelIds.YourTurnPopup, static panel =>
        {
            // The name "Frame" must match the one given to PopIn and PopOut below, which name the
            // object they animate.
            var strip = panel.Object.AddPainting(new ClothStrip(Palette.Rose), "Frame");
            // The strip lets taps through to what lies under it.
            strip.IsRaycastTarget = false;
            strip.Area.Place(new(0.5f), new(0, 60), new(990, 176));
            strip.Object.AddLabel(LocIDs.Gameplay_YourTurn,
                TextStyle.LargeTitle with { Size = 110 }).Area.Fill(left: 46, bottom: 2, right: 46, top: 2);
            panel.Object.Add<UIPanelTweenAnimator>(static animator => (animator.OnOpen, animator.OnClose) =
                (new(CommonTweens.PopIn("Frame")), new(CommonTweens.PopOut("Frame"))));
        });

    protected override void OnShown() => StartRoutine(CloseAfterDelay());

    IEnumerator CloseAfterDelay()
    {
        yield return Wait.Seconds(VisibleSeconds);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_HideTurnPopup());
    }
}
