using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A button in the navigation bar.</summary>
public sealed class UI_NavBar_Button : Component
{
    /// <summary>The number on the button's badge. Its parent is the badge itself.</summary>
    internal UILocLabelTextMesh alertsText = null!;

    internal Button button = null!;
    internal CanvasGroup canvasGroup = null!;

    public event Action<PNL_NavBar.State>? OnTapAction;

    public PNL_NavBar.State GoToState { get; internal set; }

    public bool IsSelected { get; private set; }

    public void OnTap()
    {
        // A screen without a button in the bar leaves the last button selected. Tapping it leads back.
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
        alertsText.Object.Parent!.SetActive(alerts > 0);
        alertsText.SetTextDirectly($"{alerts}");
    }

    public RectTransform GetRectTransform() => RectTransform.Of(Object);
}
