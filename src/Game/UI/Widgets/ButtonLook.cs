/*
 * Gives a button its artwork and its movement. LateUpdate compares the tone and the hovering with
 * the look painted last and creates new artwork only after a change, while OnStateChanged starts
 * the press and hover tweens immediately. Both rely on the Selectable that OnCreate finds on the
 * same object.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

/// <summary>Paints and animates a button.</summary>
sealed class ButtonLook : Component
{
    readonly TweenData shakeTween = CommonTweens.Shake;
    Selectable selectable = null!;
    (Tone? Tone, bool IsHovered) shownLook;
    Tween? pressTween, hoverTween;

    public ArtworkImage Face { get; set; } = null!;

    public ArtworkImage Body { get; set; } = null!;

    public Tone Tone { get; set; } = Tone.Gold;

    public Tone SelectedTone { get; set; } = Tone.Orange;

    public float CornerRadius { get; set; }

    public float PressDepth { get; set; }

    // Unlike AcceptsInput, IsInteractable stays true while a panel opens, so the buttons do not turn grey.
    Tone CurrentTone => !selectable.IsInteractable ? Tone.Stone : selectable.IsSelected ? SelectedTone : Tone;

    (Tone, bool) CurrentLook => (CurrentTone, selectable.State == SelectableState.Hovered);

    protected override void OnCreate()
    {
        selectable = Get<Selectable>()!;
        selectable.StateChanged += OnStateChanged;
        if (selectable is Button button)
            button.OnDisabledClick += Shake;
    }

    /// <summary>
    /// Paints right away, because the state may have changed while the component was disabled.
    /// </summary>
    protected override void OnEnable() => LateUpdate();

    protected override void LateUpdate()
    {
        // The shown tone is null at first, so the first call paints in any case.
        if (shownLook == CurrentLook)
            return;
        shownLook = CurrentLook;
        var tone = shownLook.Tone!;
        (Face.Artwork, Body.Artwork) =
            (new ButtonFace(shownLook.IsHovered ? tone.Highlighted : tone, CornerRadius),
                new ButtonBody(tone, CornerRadius, PressDepth));
    }

    void Shake()
    {
        // TweenData must be stopped before it is played again, so another click during a shake
        // starts it over.
        shakeTween.Stop();
        shakeTween.Play(Face.Object);
    }

    void OnStateChanged(SelectableState state)
    {
        if (!Enabled)
            return;
        var isPressed = state == SelectableState.Pressed;
        // Only these two tweens are stopped, because a screen can animate the button too.
        pressTween?.Kill();
        hoverTween?.Kill();
        // With a PressDepth of 10, the face moves to -5 in 0.05 s when pressed, and any other
        // state brings it to 5 in 0.22 s, slightly overshooting.
        pressTween = Face.RectTransform
            .MoveAnchoredPositionTo(new(0, isPressed ? -PressDepth / 2 : PressDepth / 2), isPressed ? 0.05f : 0.22f)
            .WithEase(isPressed ? Ease.OutQuad : Ease.OutBack);
        // Pressing also ends the hover state, so the button shrinks back to scale 1 while it is
        // held.
        hoverTween = Object.ScaleTo(state == SelectableState.Hovered ? 1.035f : 1, 0.18f).WithEase(Ease.OutBack);
    }
}
