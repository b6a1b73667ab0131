/*
 * Runs a panel through the states Off, TurningOn, On and TurningOff. Init must come first, as it
 * finds the animation handler and builds the state machine. Show and Hide request the two turning
 * states, whose tasks wait for the animation and then move on to On or Off. Subclasses join in
 * through the empty virtual methods, and other code through the events. Hiding also answers an
 * open popup request, and reaching Off completes the task of WaitClosed.
 */
using Animator = Korvu.Engine.Animation.Animator;

namespace Quorvell.UIPanels;

/// <summary>A screen, an overlay or a popup.</summary>
public partial class UIPanel : Component
{
    public const string PanelOffState = "Off";
    public const string PanelTurningOnState = "TurningOn";
    public const string PanelOnState = "On";
    public const string PanelTurningOffState = "TurningOff";

    /// <summary>
    /// Null until Init has run. Show throws in that case, whereas Hide skips the state change.
    /// </summary>
    StateMachine? panelStateMachine;
    IPanelAnimationHandler? animationHandler;
    /// <summary>
    /// Stays null if neither transition disables input, and SetInteractable then does nothing.
    /// </summary>
    CanvasGroup? panelCanvasGroup;
    TaskCompletionSource<bool>? waitClosedCompletionSource;

    /// <summary>Raised when the panel starts to open.</summary>
    public event Action? OnPanelShown;

    /// <summary>Raised when the panel starts to close.</summary>
    public event Action? OnPanelHidden;

    /// <summary>
    /// Raised after the closing animation, when the object is already inactive. OnPanelHidden comes
    /// earlier, at the start of closing.
    /// </summary>
    public event Action? OnPanelOff;

    public PanelID PanelId => Reference.PanelId;

    public IReadOnlyList<PanelTag> PanelTags => Reference.PanelTags;

    public bool DisableInputDuringTurnOnTransitions { get; init; } = true;

    public bool DisableInputDuringTurnOffTransitions { get; init; } = true;

    /// <summary>A locked panel can be neither shown nor hidden.</summary>
    public bool Locked { get; set; }

    /// <summary>Null before the panel is shown for the first time.</summary>
    public string? CurrentState => panelStateMachine?.CurrentState?.Name;

    /// <summary>
    /// "or" belongs to the pattern, so the object must be active in both cases. Before Init the
    /// state is null and the result is false.
    /// </summary>
    public bool IsAnimating => Object.IsActive && CurrentState is PanelTurningOnState or PanelTurningOffState;

    /// <summary>
    /// A service among the parents takes precedence over the registered one.
    /// </summary>
    public UIPanelService UIPanelService => Object.GetInParents<UIPanelService>() ?? Service.Get<UIPanelService>();

    /// <summary>
    /// Set by UIPanelReference after the component has been added. PanelId and PanelTags cannot be
    /// read before that.
    /// </summary>
    internal UIPanelReference Reference { get; set; } = null!;

    bool CanDisableInput => DisableInputDuringTurnOnTransitions || DisableInputDuringTurnOffTransitions;

    public virtual void Init()
    {
        if (CanDisableInput)
            panelCanvasGroup = Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        // A handler on the object wins over an Animator. With neither, the field stays null and
        // the transitions finish without waiting.
        animationHandler = Get<IPanelAnimationHandler>()
            ?? (Get<Animator>() is { } animator ? new Animator_PanelAnimationHandler(animator) : null);
        // The machine must exist before OnInit, so that an override can already use the panel's
        // state. It takes its name from PanelId and so needs Reference.
        panelStateMachine = CreateStateMachine();
        OnInit();
    }

    public void Show()
    {
        if (Locked)
            return;
        if (panelStateMachine is null)
            throw new InvalidOperationException(
                $"{Object.Name} panel has not been initialised yet, try enabling 'initialiseImmediately'");
        // An open panel also accepts this change, so showing it again replays the opening.
        panelStateMachine.ChangeState(PanelTurningOnState);
        OnPanelShown?.Invoke();
        OnShowCalled();
    }

    public void Hide()
    {
        if (Locked)
            return;
        // A panel that is closing or off gets no second animation or event, but OnHideCalled below
        // still runs.
        if (Object.IsActiveSelf && CurrentState is not (PanelTurningOffState or PanelOffState))
        {
            panelStateMachine?.ChangeState(PanelTurningOffState);
            OnPanelHidden?.Invoke();
            // Has an effect if no button has answered the popup yet, so a caller does not wait for
            // a popup that is gone.
            visiblePopupSettings.ReportResult(PopupResult_Cancel);
        }
        OnHideCalled();
    }

    public bool HasTag(PanelTag _tag) => PanelTags.Contains(_tag);

    /// <summary>
    /// One matching tag is enough, and an empty array matches nothing.
    /// </summary>
    public bool HasTag(PanelTag[] _tags) => _tags.Any(HasTag);

    public void SetInteractable(bool _interactable)
    {
        if (panelCanvasGroup.IsAlive())
            panelCanvasGroup.IsInteractable = _interactable;
    }

    /// <summary>Only one caller can wait. A new call cancels the task of the previous call.</summary>
    public Task WaitClosed()
    {
        if (CurrentState is null or PanelOffState)
            return Task.CompletedTask;
        waitClosedCompletionSource?.TrySetCanceled();
        // EnterOff completes this source, so the wait covers the closing animation. On an open
        // panel it lasts until some later closing.
        waitClosedCompletionSource = MainThread.CreateCompletionSource<bool>();
        return waitClosedCompletionSource.Task;
    }

    protected virtual void OnInit() { }

    protected virtual void OnTurnOn() { }

    protected virtual void OnShown() { }

    protected virtual void OnTurnOff() { }

    protected virtual void OnHidden() { }

    protected virtual void OnShowCalled() { }

    protected virtual void OnHideCalled() { }

    /// <summary>
    /// Either turning state can change to the other, which lets Show interrupt a closing panel and
    /// Hide an opening one.
    /// </summary>
    StateMachine CreateStateMachine() => new StateMachine(PanelId.ToString())
        .AddState(new State(PanelOffState, (_, _) => EnterOff()))
        .AddState(new State(PanelTurningOnState, (_, _) => TurnOn().Forget()))
        .AddState(new State(PanelOnState, (_, _) => EnterOn()))
        .AddState(new State(PanelTurningOffState, (_, _) => TurnOff().Forget()))
        .AddTransition(PanelOffState, PanelTurningOnState, _name: "Turning Panel On")
        .AddTransition(PanelTurningOnState, PanelOnState, _name: "Panel Turned On")
        .AddTransition(PanelOnState, PanelTurningOffState, _name: "Panel Turning Off")
        .AddTransition(PanelOnState, PanelTurningOnState, _name: "Panel Turning On")
        .AddTransition(PanelTurningOffState, PanelOffState, _name: "Panel Turned Off")
        .AddTransition(PanelTurningOffState, PanelOnState, _name: "Panel Turning On Fro Being Turned Off")
        .AddTransition(PanelTurningOffState, PanelTurningOnState, _name: "Panel Turning On From Turning Off")
        .AddTransition(PanelTurningOnState, PanelTurningOffState, _name: "Panel Immediately Turning Off")
        .AddTransition(PanelTurningOnState, PanelTurningOnState, _name: "Panel Immediately Turn On Again")
        .AddTransition(PanelTurningOffState, PanelTurningOffState, _name: "Panel Immediately Turn Off Again")
        .AddTransition(PanelOnState, PanelOffState, _name: "Immediate Full Turn Off")
        .AddTransition(PanelOffState, PanelOnState, _name: "Immediate Full Turn On");

    async Task TurnOn()
    {
        // The object was created inactive, or was deactivated by EnterOff, so it must be active
        // before the hook and the animation run.
        Object.SetActive(true);
        if (DisableInputDuringTurnOnTransitions)
            SetInteractable(false);
        OnTurnOn();
        if (animationHandler is not null)
            await animationHandler.TurnOn();
        EnsureState(PanelOnState);
    }

    void EnterOn()
    {
        if (DisableInputDuringTurnOnTransitions)
            SetInteractable(true);
        OnShown();
    }

    async Task TurnOff()
    {
        if (DisableInputDuringTurnOffTransitions)
            SetInteractable(false);
        OnTurnOff();
        if (animationHandler is not null)
            await animationHandler.TurnOff();
        // Show may have been called while the closing animation ran. Going to Off would then
        // deactivate a panel that is opening again.
        var isTurningOnAgain = CurrentState == PanelTurningOnState;
        if (!isTurningOnAgain)
            EnsureState(PanelOffState);
    }

    void EnsureState(string state)
    {
        // If Show is called twice during the opening, two TurnOn tasks can finish. The second
        // finds the state On and does not run EnterOn again.
        if (CurrentState != state)
            panelStateMachine!.ChangeState(state);
    }

    void EnterOff()
    {
        // EnterOn restores input only if opening disables it, so without this line a panel that
        // disables input just for closing would reopen unresponsive.
        SetInteractable(true);
        Object.SetActive(false);
        OnHidden();
        OnPanelOff?.Invoke();
        // Waiting callers are released last, after OnHidden and the OnPanelOff listeners have run.
        waitClosedCompletionSource?.TrySetResult(true);
        waitClosedCompletionSource = null;
    }
}
