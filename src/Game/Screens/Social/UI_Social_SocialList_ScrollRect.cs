/*
 * Adds up the drag while the page is at its top and uses the sum twice: on each drag step to place
 * the refresh icon, and on release to decide whether to refresh. Apart from that, LateUpdate
 * reports scrolling to OnScrolled. Start has to run before the first drag, as it stores the icon's
 * resting place.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Social;

/// <summary>Scrolls the friends page. Pulling the page down beyond its top refreshes the list of friends.</summary>
public sealed class UI_Social_SocialList_ScrollRect : ScrollView
{
    const float IconReturnSeconds = 0.1f, TopTolerance = 0.5f, MinReportedDistance = 2;

    internal RectTransform refreshIconRectTransform = null!;
    float refreshIconDefaultYPos, lastReportedPosition;

    // Negative while the player pulls the page down.
    float overscroll;

    public event Action? OnUserRefreshTriggered, OnScrolled;

    public float refreshTriggerTheshold { get; init; } = -150;

    public float maxRefreshIconDrag { get; init; } = -150;

    public float refreshResistance { get; set; } = 5;

    public bool ShouldRefresh() => overscroll <= refreshTriggerTheshold;

    public override void OnDragBegin(in PointerEvent pointer)
    {
        base.OnDragBegin(pointer);
        overscroll = 0;
    }

    public override void OnDrag(in PointerEvent pointer)
    {
        // Counts only while the content is at its top; once it has scrolled further, the sum goes
        // back to 0.
        overscroll = Content!.AnchoredPosition.Y <= TopTolerance ? overscroll + pointer.Delta.Y : 0;
        UpdateRefeshIconPosition();
        base.OnDrag(pointer);
    }

    public override void OnDragEnd(in PointerEvent pointer)
    {
        base.OnDragEnd(pointer);
        if (ShouldRefresh())
            OnUserRefreshTriggered?.Invoke();
        refreshIconRectTransform.MoveAnchoredPositionTo(new(0, refreshIconDefaultYPos), IconReturnSeconds);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        var scrollPosition = Content!.AnchoredPosition.Y;
        // Small steps add up, since the last reported position stays until the distance reaches 2.
        if (MathF.Abs(scrollPosition - lastReportedPosition) < MinReportedDistance)
            return;
        lastReportedPosition = scrollPosition;
        OnScrolled?.Invoke();
    }

    protected override void Start()
    {
        refreshIconDefaultYPos = refreshIconRectTransform.AnchoredPosition.Y;
        // Keeps UpdateRefeshIconPosition from dividing by zero.
        refreshResistance = MathF.Max(refreshResistance, float.Epsilon);
    }

    void UpdateRefeshIconPosition()
    {
        // The icon moves fast at first and then slows. At the trigger, -150 / 5 / -150 gives 0.2,
        // and 1 - 2^-2 = 0.75 puts it three quarters of the way; full progress needs -750.
        var iconMoveProgress = Math.Clamp(overscroll / refreshResistance / refreshTriggerTheshold, 0, 1);
        refreshIconRectTransform.AnchoredPosition = new(0,
            float.Lerp(refreshIconDefaultYPos, maxRefreshIconDrag, 1 - MathF.Pow(2, -10 * iconMoveProgress)));
    }
}
