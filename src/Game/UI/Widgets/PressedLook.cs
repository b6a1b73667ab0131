using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Animates a button: it rises and gets brighter under the pointer, sinks when it is pressed, changes its colour while
/// it is selected, and is grey while it is disabled. A disabled button shakes when it is pressed.
/// </summary>
sealed class PressedLook : Component
{
    readonly TweenData refusal = Motions.Refusal;
    Selectable button = null!;
    (Tone? Tone, bool IsLit) shown;
    Tween? sinking, swelling;

    public Painting Face { get; set; } = null!;

    public Painting Socket { get; set; } = null!;

    public Tone Tone { get; set; } = Tone.Gold;

    public Tone ChosenTone { get; set; } = Tone.Orange;

    public float Radius { get; set; }

    public float Lip { get; set; }

    // An opening panel disables its buttons for a moment. They should not turn grey because of that.
    (Tone, bool) Wanted =>
        (!button.Interactable ? Tone.Stone : button.IsSelected ? ChosenTone
            : Tone, button.State == SelectableState.Hovered);

    protected override void OnCreate()
    {
        button = Get<Selectable>()!;
        button.StateChanged += Move;
        if (button is Button key)
            key.OnDisabledClick += Refuse;
    }

    protected override void OnEnable() => LateUpdate();

    protected override void LateUpdate()
    {
        if (shown == Wanted)
            return;
        shown = Wanted;
        var tone = shown.Tone!;
        (Face.Artwork, Socket.Artwork) =
            (new KeyFace(shown.IsLit ? tone.Lit : tone, Radius), new KeySocket(tone, Radius, Lip));
    }

    void Refuse()
    {
        refusal.Stop();
        refusal.Play(Face.Object);
    }

    void Move(SelectableState state)
    {
        if (!Enabled)
            return;
        var isDown = state == SelectableState.Pressed;
        // Stops only this component's animation, because the screen may animate the button too.
        sinking?.Kill();
        swelling?.Kill();
        sinking = Face.RectTransform.MoveAnchoredTo(new(0, isDown ? -Lip / 2 : Lip / 2), isDown ? 0.05f : 0.22f)
            .With(isDown ? Ease.OutQuad : Ease.OutBack);
        swelling = Object.ScaleTo(state == SelectableState.Hovered ? 1.035f : 1, 0.18f).With(Ease.OutBack);
    }
}
