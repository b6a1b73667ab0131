/*
 * Turns a tap into an OnTapAction event that carries GoToState, and shows the selection,
 * availability and alert count that its owner passes to Refresh. A tap does not change IsSelected
 * here; that waits for the next Refresh.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.MainMenu;

public sealed class UI_NavBar_Button : Component
{
    internal UILocLabelTextMesh alertsText = null!;
    internal Button button = null!;
    internal CanvasGroup canvasGroup = null!;

    public event Action<PNL_NavBar.State>? OnTapAction;

    public PNL_NavBar.State GoToState { get; internal set; }

    public bool IsSelected { get; private set; }

    public void OnTap()
    {
        // If the open screen has no button in the bar, the previous button stays selected and must lead back.
        if (IsSelected && FSM_Hub.FSM.IsInState(GoToState.ToString()))
            return;
        OnTapAction?.Invoke(GoToState);
        EventManager.Fire(this, new Au_In());
    }

    public void Refresh(bool selected, bool interactable, int alerts)
    {
        IsSelected = selected;
        button.IsInteractable = interactable;
        canvasGroup.Alpha = interactable ? 1 : 0.2f;
        // The badge is the label's parent, so the whole badge goes with the number when there are
        // no alerts.
        var badge = alertsText.Object.Parent!;
        badge.SetActive(alerts > 0);
        alertsText.SetTextDirectly($"{alerts}");
    }

    public RectTransform GetRectTransform() => RectTransform.Of(Object);
}
