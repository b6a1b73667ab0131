using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Animates a button: it grows and gets brighter under the pointer, sinks when it is pressed, changes its colour while
/// it is selected, and is grey while it is disabled. A disabled button shakes when it is pressed.
/// </summary>
sealed class ButtonAnimation : Component
{
    readonly TweenData shake = CommonTweens.Shake;
    Selectable button = null!;
    (Tone? Tone, bool IsHovered) shownLook;
    Tween? pressTween, hoverTween;

    public Painting Face { get; set; } = null!;

    public Painting Base { get; set; } = null!;

    public Tone Tone { get; set; } = Tone.Gold;

    public Tone SelectedTone { get; set; } = Tone.Orange;

    public float CornerRadius { get; set; }

    public float Depth { get; set; }

    // While a panel opens, its buttons do not react, but IsInteractable stays true. So they do not turn grey.
    Tone CurrentTone => !button.IsInteractable ? Tone.Stone : button.IsSelected ? SelectedTone : Tone;

    (Tone, bool) CurrentLook => (CurrentTone, button.State == SelectableState.Hovered);

    protected override void OnCreate()
    {
        button = Get<Selectable>()!;
        button.StateChanged += OnStateChanged;
        if (button is Button clickable)
            clickable.OnDisabledClick += Shake;
    }

    protected override void OnEnable() => LateUpdate();

    protected override void LateUpdate()
    {
        if (shownLook == CurrentLook)
            return;
        shownLook = CurrentLook;
        var tone = shownLook.Tone!;
        (Face.Artwork, Base.Artwork) =
            (new ButtonFace(shownLook.IsHovered ? tone.Highlighted : tone, CornerRadius),
                new ButtonBody(tone, CornerRadius, Depth));
    }

    void Shake()
    {
        shake.Stop();
        shake.Play(Face.Object);
    }

    void OnStateChanged(SelectableState state)
    {
        if (!Enabled)
            return;
        var isPressed = state == SelectableState.Pressed;
        // Stops only these two tweens, because the screen may animate the button too.
        pressTween?.Kill();
        hoverTween?.Kill();
        pressTween = Face.RectTransform
            .MoveAnchoredTo(new(0, isPressed ? -Depth / 2 : Depth / 2), isPressed ? 0.05f : 0.22f)
            .WithEase(isPressed ? Ease.OutQuad : Ease.OutBack);
        hoverTween = Object.ScaleTo(state == SelectableState.Hovered ? 1.035f : 1, 0.18f).WithEase(Ease.OutBack);
    }
}
