using Korvu.Audio;
using Korvu.Game.UI;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

/// <summary>Says for a moment whose turn it is.</summary>
public sealed class PNL_YourTurnPopup : UIPanel
{
    const float Seconds = 0.75f;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_YourTurnPopup>(CardGame_UIPanelIds.YourTurnPopup, static panel =>
        panel.AddPrompt(LocIDs.Gameplay_YourTurn, Dyes.Rose, 60, 110));

    protected override void OnShown() => StartRoutine(Leave());

    IEnumerator Leave()
    {
        yield return Wait.Seconds(Seconds);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_HideTurnPopup());
    }
}

/// <summary>A place for what developers want to see of a match. Nothing fills it.</summary>
public sealed class PNL_GameplayDebug : UIPanel
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_GameplayDebug>(CardGame_UIPanelIds.GameplayDebug, static _ => { });
}

static class MatchPrompt
{
    /// <summary>A word on a strip of cloth that nothing stops at.</summary>
    public static void AddPrompt(this UIPanel panel, LocID text, Color dye, float height, float type)
    {
        var strip = panel.Object.AddPainting(new Strip(dye), "Frame");
        strip.RaycastTarget = false;
        strip.Area.At(new(0.5f), new(0, height), new(type * 9, type * 1.6f));
        strip.Object.AddLabel(text, TypeStyle.Headline with { Size = type }).Area.Fill(46, 2, 46, 2);
        panel.Object.Add<UIPanelTweenAnimator>(static animator => (animator.OnOpen, animator.OnClose) = (new(Motions.PopIn("Frame")), new(Motions.PopOut("Frame"))));
    }
}
